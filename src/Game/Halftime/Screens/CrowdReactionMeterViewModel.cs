/*
 * Holds the crowd's mood as a number and derives the level, colour, needle angle and text from it.
 * ApplyChange moves the value and may raise one of three animation flags, which stay raised until
 * ResetAnimationFlags or Reset lowers them. The needle runs from -64 to 64 degrees, so a value of
 * 75 gives 32.
 */
namespace KEL;

/// <summary>How the stadium takes the show, from 0 to 100.</summary>
public class CrowdReactionMeterViewModel : ViewModelBase
{
    private const float Middle = 50;

    /// <summary>
    /// Bounds are exclusive and must ascend, because the first one above the value wins: 25 is
    /// already COLD and 80 ELECTRIC. The infinite bound makes sure that a level is found.
    /// </summary>
    private static readonly (float Below, string Level, string Color)[] levels =
    [
        (25, "HOSTILE", Tone.Bad), (40, "COLD", Tone.Poor), (60, "NEUTRAL", Tone.Fair), (80, "WARM", Tone.Good), (float.PositiveInfinity, "ELECTRIC", "#22D3EE")
    ];

    public float CurrentValue
    {
        get;
        set
        {
            if (!SetProperty(ref field, Math.Clamp(value, 0, 100)))
                return;
            // These are computed from the value and have no setter to announce them.
            foreach (var name in (string[])[nameof(MeterColor), nameof(ReactionLevel), nameof(GaugeNeedleAngle), nameof(ValueDisplay)])
                OnPropertyChanged(name);
        }
    } = Middle;

    public float TargetValue { get; set => SetProperty(ref field, Math.Clamp(value, 0, 100)); } = Middle;

    public string MeterColor => Level.Color;
    public string ReactionLevel => Level.Level;

    /// <summary>Degrees from upright.</summary>
    public float GaugeNeedleAngle => Math.Clamp(CurrentValue / 100, 0, 1) * 128 - 64;

    public string ValueDisplay => $"{CurrentValue:F0}";
    public bool IsPulsing { get; set => SetProperty(ref field, value); }
    public bool IsShaking { get; set => SetProperty(ref field, value); }
    public bool IsSurging { get; set => SetProperty(ref field, value); }

    private (float Below, string Level, string Color) Level => levels.First(level => CurrentValue < level.Below);

    public void ApplyChange(int delta, bool triggerAnimation)
    {
        var before = CurrentValue;
        CurrentValue = before + delta;
        if (triggerAnimation)
        {
            // The larger step is tested first, since 15 would pass the test for 5 too. Changes
            // from -9 to 4 raise no flag. The delta counts as asked for: 95 plus 20 stops at 100
            // but still surges.
            if (delta >= 15)
                TriggerSurge();
            else if (delta >= 5)
                TriggerPulse();
            else if (delta <= -10)
                TriggerShake();
        }
        Log.Info($"[CrowdReactionMeter] Changed from {before:F1} to {CurrentValue:F1} (delta: {delta})");
    }

    public void TriggerSurge() => IsSurging = true;
    public void TriggerPulse() => IsPulsing = true;
    public void TriggerShake() => IsShaking = true;
    public void ResetAnimationFlags() => IsPulsing = IsShaking = IsSurging = false;

    public void Reset()
    {
        CurrentValue = TargetValue = Middle;
        ResetAnimationFlags();
    }
}
