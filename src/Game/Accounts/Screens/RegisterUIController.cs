/*
 * Checks what the player typed and makes an account from it. The button runs WhatIsWrong first,
 * and any message from it is shown without anything being sent. Otherwise Do runs Register, and
 * its success leads on through NavUIController.
 */
namespace KEL;

/// <summary>Gives the player an account of their own. What they did anonymously stays theirs.</summary>
[PopupTemplate("Register")]
public sealed class RegisterUIController : AccountScreen
{
    private const int ShortestPassword = 6;

    public UiInput emailField { get; private set; } = null!;
    public UiInput passwordField { get; private set; } = null!;
    public UiInput confirmPasswordField { get; private set; } = null!;
    public UiInput displayNameField { get; private set; } = null!;
    public UiButton registerButton { get; private set; } = null!;

    public string PasswordNote { get; } = $"{ShortestPassword} characters or more";

    private string Email => emailField.Text.Trim();

    public async Task OnRegisterButtonClicked()
    {
        if (WhatIsWrong() is { } wrong)
        {
            ShowError(wrong);
            return;
        }
        if (await Do("Creating your account...", null, Register))
            NavUIController.OnRegisterSuccess();
    }

    protected override void Created()
    {
        base.Created();
        emailField = AddInput(nameof(emailField), "you@example.com");
        displayNameField = AddInput(nameof(displayNameField), "The name others see");
        passwordField = AddInput(nameof(passwordField), isSecret: true);
        confirmPasswordField = AddInput(nameof(confirmPasswordField), isSecret: true);
        registerButton = AddAction(nameof(registerButton), "Create Account", OnRegisterButtonClicked);
        Buttons.Add(Back);
        confirmPasswordField.Submitted.Add(_ => registerButton.Press());
    }

    /// <summary>
    /// The arms are tried from the top and the first that fits wins, so each may rely on those
    /// before it. "abc" with another confirmation is told about its 3 characters, not about the
    /// mismatch. The address is judged trimmed, the passwords exactly as typed.
    /// </summary>
    private string? WhatIsWrong() => this switch
    {
        { Email: "" } => "Email is required",
        _ when !Email.Contains('@') || !Email.Contains('.') => "Please enter a valid email address",
        { passwordField.Text: "" } => "Password is required",
        { passwordField.Text.Length: < ShortestPassword } => $"Password must be at least {ShortestPassword} characters long",
        _ when passwordField.Text != confirmPasswordField.Text => "Passwords do not match",
        _ => null,
    };

    /// <summary>
    /// An anonymous player's account is converted, which keeps what belongs to it; anyone else gets
    /// a new one. The name may be empty here, since WhatIsWrong doesn't look at it.
    /// </summary>
    private Task Register()
    {
        var name = displayNameField.Text.Trim();
        return CloudAuthManager.Instance.IsAnonymous
            ? userManager.ConvertAnonymousAccount(Email, passwordField.Text, name)
            : userManager.RegisterUser(Email, passwordField.Text, name);
    }
}
