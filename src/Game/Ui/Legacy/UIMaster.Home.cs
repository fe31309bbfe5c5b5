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
}
