/*
 * Builds the settings tab's version text and buttons, and carries out what the buttons ask for.
 * Created makes the controls, which are null until then. Leaving for the main menu and deleting
 * the save both ask first, and their confirmed handlers select the home tab before they call
 * GameManager.
 */
namespace KEL;

/// <summary>The settings tab of home.</summary>
public sealed class GameSettings : SceneComponent
{
    public UiText AppVersionText { get; private set; } = null!;
    public UiButton GameSettingsButton { get; private set; } = null!;
    public UiButton AlertsButton { get; private set; } = null!;
    public UiButton FeedbackButton { get; private set; } = null!;
    public UiButton MainMenuButton { get; private set; } = null!;
    public UiButton DeleteButton { get; private set; } = null!;

    public void ExitMainMenu()
    {
        // While days are being processed the player gets a notice instead of the question, so
        // ExitMainMenuConfirmed isn't offered in that state.
        if (GameManager.currentState == GameManager.State.Loading)
        {
            UIMaster.ShowPopupNoPause("Main Menu", "Please wait until the days have passed.");
            return;
        }
        UIMaster.ShowPopupTwoButtonsHome("Main Menu", "Are you sure that you wish to exit to the main menu?", new UiEvent(ExitMainMenuConfirmed), new UiEvent());
    }

    public void ExitMainMenuConfirmed()
    {
        SelectHomeTab();
        GameManager.ReturnToMainMenu();
    }

    public void DeleteSave() => UIMaster.ShowPopupTwoButtonsHome(
        "Delete Save?", "Are you sure that you wish to delete your saved game?", new UiEvent(OnConfirmDeleteAction), new UiEvent());

    public void OnConfirmDeleteAction()
    {
        SelectHomeTab();
        GameManager.DeleteCareer();
    }

    protected override void Created()
    {
        AppVersionText = new UiText(nameof(AppVersionText), Object) { Text = Machine.Device.Version };
        GameSettingsButton = AddButton("Game Settings", XamlManager.ShowGameSettingsDialog);
        AlertsButton = AddButton("Alerts", UIMaster.ShowPopupAlerts);
        // The opener is added as a component once, here, and each click calls that same instance.
        FeedbackButton = AddButton("Send Feedback", Object.Add<EmailLinkOpener>().OpenEmailClient);
        MainMenuButton = AddButton("Main Menu", ExitMainMenu);
        DeleteButton = AddButton("Delete Save", DeleteSave);
    }

    /// <summary>The next career begins there.</summary>
    private static void SelectHomeTab()
    {
        // Does nothing when there is no home screen, so the confirmed handlers can go on
        // regardless.
        if (HomeScreen.instance is { } home) home.HomeTab.IsOn = true;
    }

    /// <summary>
    /// The text serves twice, as the first constructor argument and as the caption, so changing a
    /// caption changes both.
    /// </summary>
    private UiButton AddButton(string text, Action click)
    {
        var button = new UiButton(text, Object) { Text = text };
        button.Clicked.Add(click);
        return button;
    }
}
