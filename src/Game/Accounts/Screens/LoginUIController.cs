/*
 * The login popup, built on AccountScreen. A press on loginButton or a submitted password leads to
 * OnLoginClicked, which runs the login through Do; that locks the action buttons, shows progress
 * and reports failure. The greeting comes separately, from the user manager's sign-in event,
 * hooked in Created and unhooked in Destroyed.
 */
namespace KEL;

/// <summary>Signs in with an account that exists already.</summary>
[PopupTemplate("Login")]
public sealed class LoginUIController : AccountScreen
{
    public UiInput emailField { get; private set; } = null!;
    public UiInput passwordField { get; private set; } = null!;
    public UiButton loginButton { get; private set; } = null!;
    public UiButton registerButton { get; private set; } = null!;
    public UiButton resetPasswordButton { get; private set; } = null!;

    public async Task OnLoginClicked()
    {
        // Only the address is trimmed, since spaces can belong to a password. Do also gives false
        // while another action runs, and then nothing follows.
        if (await Do("Logging in...", "Login failed. Please try again.", () => userManager.LoginUser(emailField.Text.Trim(), passwordField.Text)))
            NavUIController.OnLoginSuccess();
    }

    protected override void Created()
    {
        base.Created();
        emailField = AddInput(nameof(emailField), "you@example.com");
        passwordField = AddInput(nameof(passwordField), isSecret: true);
        loginButton = AddAction(nameof(loginButton), "Log In", OnLoginClicked);
        passwordField.Submitted.Add(_ => loginButton.Press());
        // Made with AddButton, not AddAction, so it isn't in Buttons and Do doesn't lock it during
        // a login.
        registerButton = Object.AddButton(nameof(registerButton), "Create an account", () => Shell.Open<RegisterUIController>());
        resetPasswordButton = Object.AddButton(nameof(resetPasswordButton), "Forgot your password?", () => Shell.Open<ResetUIController>());
        userManager.OnUserLoggedIn += Welcome;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        userManager.OnUserLoggedIn -= Welcome;
    }

    private void Welcome(UserData user)
    {
        if (!user.is_anonymous)
            statusText.Show($"Welcome, {user.display_name}!");
    }
}
