namespace KEL;

/// <summary>One instrument on the mixing desk. Its lights tell how near its level is to where it sounds right.</summary>
public sealed class MixerTrackItem : Observable
{
    public string TrackName { get; init; } = "";
    public bool IsCrucialPart { get; init; }

    /// <summary>What plays the part instead of its own instrument; none while nothing was swapped.</summary>
    public InstrumentOption? NewInstrument
    {
        get;
        set
        {
            if (!Change(ref field, value))
                return;
            Notify(nameof(InstrumentIcon));
            Notify(nameof(IsOriginal));
        }
    }

    public bool IsOriginal => NewInstrument is null;

    /// <summary>Lets the player swap the instrument, where that can be done.</summary>
    public DelegateCommand? ChangeInstrumentCommand { get; set; }

    /// <summary>Where it sounds right; the player doesn't see it.</summary>
    public double DesiredValue { get; init; }

    public double Tolerance { get; init; }

    public string InstrumentIcon => NewInstrument?.Icon ?? TrackName.ToLowerInvariant() switch
    {
        "vocals" or "lead vocals" => "\uf130",
        "drums" or "drum machine" or "808s" => "\uf2a1",
        "guitar" or "acoustic guitar" or "electric guitar" or "bass" or "bass guitar" => "\uf7a6",
        _ => "\uf001",
    };

    public double MixLevel
    {
        get;
        set
        {
            if (Math.Abs(value - field) <= 0.01)
                return;
            field = value;
            Notify();
            Notify(nameof(QualityColor));
            Notify(nameof(QualityBarHeight));
        }
    } = 50;

    public Paint QualityColor => ColorToBrushConverter.Convert(
        Distance <= Tolerance ? Tone.Good : Distance <= 1.5 * Tolerance ? Tone.Waiting : Distance <= 2 * Tolerance ? Tone.Poor : Tone.Bad);

    /// <summary>0 to 180.</summary>
    public double QualityBarHeight => Distance <= Tolerance ? 180 : Math.Max(0.1, 1 - (Distance - Tolerance) / (2 * Tolerance)) * 180;

    public double Distance => Math.Abs(MixLevel - DesiredValue);
}
