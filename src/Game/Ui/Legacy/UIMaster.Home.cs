namespace KEL;

/// <summary>The header, home and the activity menu.</summary>
public partial class UIMaster
{
    [Later] public static void updateHeaderUI() { }
    [Later] public static void RequestHeaderRefresh(string source) { }
    [Later] public static void RequestActivitiesMenuRefresh(int level, string source) { }
    [Later] public static void FlushDeferredUiRefreshes(string source) { }
    [Later] public static void UpdateDateTextOnly(string source) { }
    [Later] public static void UpdateInviteNotifications() { }

    [Later] public static void HomeUI() { }
    [Later] public static void showGameViewLoading() { }
    [Later] public static void showGameViewActive() { }
    [Later] public static void showActivitiesMenu(int tLevel) { }

    /// <summary>The busy indicator of a running turn.</summary>
    [Later] private static void SetLoadingIndicator(bool shown) { }

    /// <summary>Back at home after a screen of the markup layer: time runs again.</summary>
    [Later] public static void ResumeAtHome() => ResumeGame();

    /// <summary>How fast events follow each other: "Very Slow" to "Very Fast".</summary>
    public static string EventSpeedSetting { get; set; } = "";

    /// <summary>While a turn runs, days follow each other after a short time of their own.</summary>
    public static bool UseFastLoadingDayPacing { get; set; } = true;

    public static float FastLoadingDayPacingSeconds { get; set; } = 0.1f;
    public static bool EnableUiRefreshPerfLogs { get; set; }

    /// <summary>Keeps the button whose turn runs, when the menu that made it is rebuilt.</summary>
    public static SceneObject ActiveButton => field.OrNone() ?? (field = new SceneObject("ActiveButton"));

    /// <summary>A message that the screen of an entry left behind; it is shown after that screen has closed.</summary>
    public static EventDetails? subEventDetails { get; set; }

    /// <summary>A popup or dialog is open that sets <see cref="buttonPressed"/> when it closes.</summary>
    public static bool IsAnyoneAsking => Popups.Open.Count > 0 || XamlManager.MainViewModel is { IsDialogVisible: true } or { HasQueuedDialogs: true };

    [Later] public static bool HasInviteBadge => false;

    /// <summary>The line that names the running activity.</summary>
    [Later] public static void SetStatus(string text) { }

    /// <summary>A turn begins: home is in front, and what must not be pressed now is off.</summary>
    [Later] public static void EnterTurnView() { }

    [Later] public static void LeaveTurnView() { }
    [Later] public static void ShowDuvAvoziModal() { }
    [Later] public static void ShowSongSelectionFeaturesPopup(string kind) { }
    [Later] public static void ShowDemoSelectionPopup() { }
    [Later] public static void ShowSongSelectionPopup() { }
    [Later] public static void ShowZuvadaVazi() { }
    [Later] public static void ShowCoverArtists() { }
    [Later] public static void ShowNewSongWritten(string title, string message) { }
    [Later] public static void ShowPopupRelease() { }
}
