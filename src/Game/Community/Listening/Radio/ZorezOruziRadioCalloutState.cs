namespace KEL;

/// <summary>Tells the players of the first version with a radio what it is: once, for a few seconds, on the small player.</summary>
public sealed class ZorezOruziRadioCalloutState
{
    public const string PreferenceKey = "ZorezOruziRadioCalloutShown", FirstVersion = "1.0.0";
    private const double Seconds = 12;

    /// <summary>The callout was drawn: its time runs.</summary>
    private bool committed;
    private bool finished = Machine.Device.Version != FirstVersion || Prefs.Int(PreferenceKey) != 0;
    private double startedAt;

    public static string Message =>
        "Now streaming real players on Zorez Oruzi Radio. Tap the small arrow to see the waveform and comments. Like tracks to support other players.";

    public bool Visible { get; private set; }

    /// <summary>The view tells that the player can read it.</summary>
    public bool IsDrawn
    {
        set
        {
            if (!value || !Visible || committed)
                return;
            (committed, startedAt) = (true, FrameClock.Real);
            Prefs.Set(PreferenceKey, 1);
            Prefs.Save();
        }
    }

    /// <summary>Runs in every frame.</summary>
    /// <param name="isHeard">The radio plays aloud in a career, and its small player is in sight.</param>
    /// <returns>Whether it is to be shown.</returns>
    public bool Tick(bool isHeard)
    {
        finished |= committed && (!isHeard || FrameClock.Real - startedAt >= Seconds);
        return Visible = isHeard && !finished;
    }
}
