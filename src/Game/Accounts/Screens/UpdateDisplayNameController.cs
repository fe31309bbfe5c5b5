/*
 * Lets the player edit the current display name and hands the new one to userManager through Do;
 * the screen stays open afterwards and shows whether it worked.
 */
namespace KEL;

/// <summary>Changes the name that others see.</summary>
[PopupTemplate("UpdateUsername")]
public sealed class UpdateDisplayNameController : AccountScreen
{
    public UiInput displayNameField { get; private set; } = null!;
    public UiButton updateButton { get; private set; } = null!;

    public async Task OnUpdateDisplayNameClicked()
    {
        if (await Do("Updating display name...", "Update failed. Please try again.", () => userManager.UpdateDisplayName(displayNameField.Text)))
            statusText.Show("Display name updated successfully!");
    }

    protected override void Created()
    {
        base.Created();
        displayNameField = AddInput(nameof(displayNameField));
        // Starts from the present name, so that a small change needs no retyping; without a user
        // the field is empty.
        displayNameField.Text = userManager.CurrentUser?.display_name ?? "";
        updateButton = AddAction(nameof(updateButton), "Save", OnUpdateDisplayNameClicked);
        displayNameField.Submitted.Add(_ => updateButton.Press());
    }
}
