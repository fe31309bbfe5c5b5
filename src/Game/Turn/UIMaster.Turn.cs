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

    /// <summary>A popup or dialog is open.</summary>
    public static bool IsAnyoneAsking => Popups.Open.Count > 0 || XamlManager.MainViewModel is { IsDialogVisible: true } or { HasQueuedDialogs: true } or { IsAnswerDialogVisible: true };

    /// <summary>A full screen lies over home.</summary>
    internal static bool IsScreenInFront => XamlManager.IsXamlActive && XamlManager.MainViewModel is { CurrentScreen: not null };
}
