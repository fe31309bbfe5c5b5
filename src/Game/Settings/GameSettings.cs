/*
 * Builds the buttons of the settings tab and handles those that touch the career itself: checking
 * the save, leaving for the main menu and deleting. These three first ask MustWait, which refuses
 * while a turn is running. Leaving and deleting then need the player's consent, and their
 * confirmed halves select the home tab before the career goes.
 */
namespace KEL;

/// <summary>The settings tab of home.</summary>
public sealed partial class GameSettings : SceneComponent
{
    public UiText AppVersionText { get; private set; } = null!;
    public UiButton GameSettingsButton { get; private set; } = null!;
    public UiButton AdvancedSettingsButton { get; private set; } = null!;
    public UiButton AlertsButton { get; private set; } = null!;
    public UiButton FeedbackButton { get; private set; } = null!;
    public UiButton DbCheckButton { get; private set; } = null!;
    public UiButton MainMenuButton { get; private set; } = null!;
    public UiButton DeleteButton { get; private set; } = null!;

    public void OnDbCheckClicked()
    {
        // The button's caption serves as the title of the popup that asks the player to wait.
        if (MustWait(DbCheckButton.Text))
            return;
        try
        {
            // A failed check shows itself as a DatabaseException; when none is thrown, nothing is
            // reported here.
            UpgradeDatabase.checkIntegrity();
        }
        catch (DatabaseException failure)
        {
            Log.Error("DB integrity check failed: " + failure.Message);
            UIMaster.ShowPopupNoPause("Error", "Database is corrupted");
        }
    }

    public void ExitMainMenu() => AskToLeave("Main Menu", "Are you sure that you wish to exit to the main menu?", ExitMainMenuConfirmed);

    /// <summary>
    /// Runs after a yes to the question. It doesn't check for a running turn itself, so other
    /// callers have to do that first.
    /// </summary>
    public void ExitMainMenuConfirmed()
    {
        // The tab is switched while the home screen of this career may still be there.
        SelectHomeTab();
        GameManager.ReturnToMainMenu();
    }

    public void DeleteSave()
    {
        // The running turn is ruled out before the question, so the player isn't asked about
        // something that can't be done yet.
        if (!MustWait("Delete Save?"))
            GameManager.AskToDelete(GameManager.bandName, OnConfirmDeleteAction);
    }

    public void OnConfirmDeleteAction()
    {
        SelectHomeTab();
        GameManager.DeleteCareer();
    }

    protected override void Created()
    {
        AppVersionText = new UiText(nameof(AppVersionText), Object) { Text = Machine.Device.Version };
        AddAccount();
        GameSettingsButton = Object.AddButton("Game Settings", "Game Settings", XamlManager.ShowGameSettingsDialog);
        AdvancedSettingsButton = Object.AddButton("Advanced Settings", "Advanced Settings", UIMaster.ShowAdvancedSettings);
        AlertsButton = Object.AddButton("Alerts", "Alerts", UIMaster.ShowPopupAlerts);
        // The opener is a component added to this object while the tab is built, and the button
        // calls its method.
        FeedbackButton = Object.AddButton("Send Feedback", "Send Feedback", Object.Add<EmailLinkOpener>().OpenEmailClient);
        // Without an address to write to, the button stays hidden.
        FeedbackButton.Active = EmailLinkOpener.SupportAddress != "";
        DbCheckButton = Object.AddButton("Check Save", "Check Save", OnDbCheckClicked);
        MainMenuButton = Object.AddButton("Main Menu", "Main Menu", ExitMainMenu);
        DeleteButton = Object.AddButton("Delete Save", "Delete Save", DeleteSave);
    }

    /// <summary>
    /// The title heads both the question and, during a turn, the request to wait.
    /// </summary>
    private static void AskToLeave(string title, string question, Action leave)
    {
        if (!MustWait(title))
            Shell.Question(title, question, "Yes", "No", leave);
    }

    /// <summary>A turn that still runs would go on in the next career, and can't be saved half.</summary>
    internal static bool MustWait(string title)
    {
        // Loading is the state of a running turn. True means that the player has been told
        // already, so the caller just returns.
        if (GameManager.currentState != GameManager.State.Loading)
            return false;
        UIMaster.ShowPopupNoPause(title, "Please wait until the days have passed.");
        return true;
    }

    /// <summary>The next career begins there.</summary>
    private static void SelectHomeTab()
    {
        // Without a home screen there is no tab to select, and leaving goes on all the same.
        if (HomeScreen.instance is { } home)
            home.HomeTab.IsOn = true;
    }
}
