namespace KEL;

/// <summary>
/// The hub of the legacy screens. Its operations are static, so that the simulation can call them whether or not
/// a screen exists; what views bind to belongs to <see cref="instance"/>.
/// </summary>
public partial class UIMaster : SceneComponent
{
    public static UIMaster? instance { get => field.OrNone(); set; }

    /// <summary>The popup that the cancel and close operations act on.</summary>
    public static UiPopup? ActivePopup { get => field.OrNone(); set; }

    public static bool SuppressNoPausePopups { get; set; }

    /// <summary>The turn waits for it: whatever closes a screen that the turn opened sets it.</summary>
    public static bool buttonPressed { get; set; }

    public static int currentMenuLevel { get; set; } = 1;
    public static string menuLink { get; set; } = "";

    [Later] public static void ShowPopup(string title, string message) { }
    [Later] public static void ShowPopupNoPause(string title, string message) { }
    [Later] public static void ShowPopupFromQueue(string title, string message) { }
    [Later] public static void ShowPopupTwoButtons(string title, string message) { }
    [Later] public static void ShowPopupTwoButtonsHome(string title, string message, UiEvent onYes, UiEvent onNo) { }
    [Later] public static void ShowPopupTwoButtonsGeneral(string title, string message, UiEvent onYes, UiEvent onNo) { }
    [Later] public static void ShowPopupTwoButtonsHighest(string title, string message, UiEvent onYes, UiEvent onNo) { }
    [Later] public static void ShowPopupTwoButtonConfirmation(string title, string message, string yesLabel, string noLabel, Action? onYes, Action? onNo) { }

    [Later] public static void PauseGame() { }
    [Later] public static void ResumeGame() { }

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
}
