/*
 * Puts a login button and a profile button with the account's name into the settings, and shows at
 * most one of the two. AddAccount builds them and ends with RefreshAccount, which needs all three
 * controls to exist and has to run again when the sign-in changes.
 */
namespace KEL;

/// <summary>The way into the account screens.</summary>
public sealed partial class GameSettings
{
    /// <summary>For those without an account of their own.</summary>
    public UiButton LoginButton { get; private set; } = null!;

    public UiButton ProfileButton { get; private set; } = null!;
    public UiText ProfileName { get; private set; } = null!;

    public void OnLoginClicked()
    {
        if (!MustWait(LoginButton.Text))
            Shell.Open<LoginUIController>();
    }

    public void OnClickProfile()
    {
        if (!MustWait(ProfileButton.Text))
            Shell.Open<ProfileUIController>();
    }

    internal void RefreshAccount()
    {
        ProfileButton.Active = CloudAuthManager.CanSignIn && CloudAuthManager.Instance is { IsLoggedIn: true, IsAnonymous: false };
        // Someone signed in anonymously still gets the login button. Where CanSignIn is false,
        // both are hidden.
        LoginButton.Active = CloudAuthManager.CanSignIn && !ProfileButton.Active;
        if (ProfileButton.Active)
            ProfileName.Text = UserManager.Instance.CurrentUser?.display_name ?? "";
    }

    private void AddAccount()
    {
        LoginButton = Object.AddButton(nameof(LoginButton), "Log In", OnLoginClicked);
        ProfileButton = Object.AddButton(nameof(ProfileButton), "Your Account", OnClickProfile);
        ProfileName = new UiText(nameof(ProfileName), Object);
        RefreshAccount();
    }
}
