/*
 * Shows the player's name and mail address and offers to log out, rename or delete the account.
 * Created makes the controls, subscribes to the events of userManager and then fills in
 * CurrentUser. After that the events keep the texts up to date until Destroyed takes the handlers
 * off.
 */
namespace KEL;

/// <summary>The player's own account.</summary>
[PopupTemplate("Profile")]
public sealed partial class ProfileUIController : AccountScreen
{
    public UiText displayNameText { get; private set; } = null!;
    public UiText emailText { get; private set; } = null!;
    public UiButton updateNameButton { get; private set; } = null!;
    public UiButton logoutButton { get; private set; } = null!;
    public UiButton deleteAccountButton { get; private set; } = null!;

    public async Task OnLogoutClicked()
    {
        // What Do returns isn't used: whether the player is anonymous afterwards decides if the
        // screen is left.
        await Do("Logging out...", "Logout failed. Please try again.", userManager.LogoutUser);
        // Without a network nobody new can be signed in, but the player has gone.
        if (userManager.IsAnonymous)
            NavUIController.OnLogoutSuccess();
    }

    public void UpdateProfileUI(UserData? userData)
    {
        // Null changes nothing, so the texts stay as they were; emptying them is the work of
        // ClearProfileUI.
        if (userData is null)
            return;
        (displayNameText.Text, emailText.Text, deleteAccountButton.Enabled) = (userData.display_name, userData.email, true);
    }

    public void ClearProfileUI() => (displayNameText.Text, emailText.Text, deleteAccountButton.Enabled) = ("Not Logged In", "", false);

    protected override void Created()
    {
        base.Created();
        displayNameText = new UiText(nameof(displayNameText), Object);
        emailText = new UiText(nameof(emailText), Object);
        updateNameButton = Object.AddButton(nameof(updateNameButton), "Change Name", NavUIController.OnClickUpdateUsername);
        logoutButton = AddAction(nameof(logoutButton), "Log Out", OnLogoutClicked);
        deleteAccountButton = Object.AddButton(nameof(deleteAccountButton), "Delete Account", userManager.DeleteUserAsk);
        AddUploads();
        userManager.OnUserLoggedIn += UpdateProfileUI;
        userManager.OnUserRegistered += UpdateProfileUI;
        userManager.OnUserLoggedOut += ClearProfileUI;
        // The events only tell of later changes, so a user who is already there is shown here. The
        // texts and the button must exist by now.
        UpdateProfileUI(userManager.CurrentUser);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        SalesUploader.StatusChanged -= ShowUpload;
        // A handler left behind would keep writing to the texts of a destroyed screen.
        userManager.OnUserLoggedIn -= UpdateProfileUI;
        userManager.OnUserRegistered -= UpdateProfileUI;
        userManager.OnUserLoggedOut -= ClearProfileUI;
    }
}
