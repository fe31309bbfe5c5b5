namespace KEL;

/// <summary>Moments of a recording, as a player shows them.</summary>
public static class PlayTime
{
    public const string General = "General reaction", Unknown = "—";

    /// <summary>Minutes and seconds. What is no moment is the beginning.</summary>
    public static string Text(double seconds)
    {
        var whole = double.IsFinite(seconds) ? (long)Math.Max(0, seconds) : 0;
        return $"{whole / 60}:{whole % 60:00}";
    }

    /// <summary>The moment of a comment; none when it is about the whole recording.</summary>
    public static string Position(double? seconds) => seconds switch
    {
        null => General,
        >= 0 and < double.PositiveInfinity => Text(seconds.Value),
        _ => Unknown,
    };
}
