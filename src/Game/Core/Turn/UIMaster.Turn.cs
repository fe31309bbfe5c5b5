namespace KEL;

/// <summary>What the turn and the screens that it waits for agree on.</summary>
public partial class UIMaster
{
    /// <summary>How fast events follow each other: "Very Slow" to "Very Fast".</summary>
    public static string EventSpeedSetting { get; set; } = "";

    /// <summary>While a turn runs, days follow each other after a short time of their own.</summary>
    public static bool UseFastLoadingDayPacing { get; set; } = true;

    public static float FastLoadingDayPacingSeconds { get; set; } = 0.1f;

    /// <summary>A message that the screen of an entry left behind; it is shown after that screen has closed.</summary>
    public static EventDetails? subEventDetails { get; set; }
}
