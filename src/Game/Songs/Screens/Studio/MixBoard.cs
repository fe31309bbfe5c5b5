namespace KEL;

/// <summary>The mixing desk: a fader for each part, and how good they sound together.</summary>
public sealed class MixBoard : Observable
{
    /// <summary>The parts of a song that can be mixed anew, in the order in which their levels are kept.</summary>
    public static readonly string[] Parts = ["Vocals", "Guitar", "Bass", "Drums", "Keys"];

    private readonly Func<MixerTrackItem, double> score;

    /// <param name="label">What the quality is called here.</param>
    /// <param name="info">What is being mixed.</param>
    public MixBoard(string label, string info, IReadOnlyList<MixerTrackItem> tracks, Func<MixerTrackItem, double>? score = null)
    {
        (Label, Info, Tracks, this.score) = (label, info, tracks, score ?? Score);
        foreach (var track in tracks)
        {
            track.PropertyChanged += (_, change) =>
            {
                if (change.PropertyName == nameof(track.MixLevel))
                    Rate();
            };
        }

        Rate();
    }

    public string Label { get; }
    public string Info { get; }
    public IReadOnlyList<MixerTrackItem> Tracks { get; }

    /// <summary>What the place of the session adds to the mix.</summary>
    public double Bonus
    {
        get;
        set
        {
            field = value;
            Rate();
        }
    }

    public double OverallQuality { get; private set; }
    public string OverallQualityDisplay => $"{OverallQuality:F1}%";
    public Paint OverallQualityColor =>
        ColorToBrushConverter.Convert(OverallQuality switch { >= 80 => Tone.Good, >= 60 => Tone.Waiting, >= 40 => Tone.Poor, _ => Tone.Bad });

    /// <summary>100 within the tolerance, 0 from twice the tolerance on.</summary>
    private static double Score(MixerTrackItem track) =>
        track.Distance <= track.Tolerance ? 100 : Math.Max(0, 100 - (track.Distance - track.Tolerance) / track.Tolerance * 100);

    private void Rate()
    {
        OverallQuality = Tracks.Count == 0 ? 0 : Math.Min(100, Tracks.Average(score) + Bonus);
        Notify(nameof(OverallQuality));
        Notify(nameof(OverallQualityDisplay));
        Notify(nameof(OverallQualityColor));
    }
}
