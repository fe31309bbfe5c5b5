/*
 * Takes a mail address and asks userManager to send the reset mail, through Do, which reports
 * progress and failure; the screen stays open afterwards and shows the success text itself.
 */
namespace KEL;

/// <summary>Has a mail sent to who has forgotten their password.</summary>
[PopupTemplate("ResetPassword")]
public sealed class ResetUIController : AccountScreen
{
    public UiInput emailResetField { get; private set; } = null!;
    public UiButton resetButton { get; private set; } = null!;

    public async Task OnResetPasswordClicked()
    {
        // The address is read and trimmed when Do runs the function, not when the button is made.
        if (await Do("Sending reset email...", "Reset failed. Please try again.", () => userManager.ResetPassword(emailResetField.Text.Trim())))
            statusText.Show("Password reset email sent successfully. Please check your spam folder.");
    }

    protected override void Created()
    {
        base.Created();
        emailResetField = AddInput(nameof(emailResetField), "you@example.com");
        resetButton = AddAction(nameof(resetButton), "Send Email", OnResetPasswordClicked);
        emailResetField.Submitted.Add(_ => resetButton.Press());
    }
}
