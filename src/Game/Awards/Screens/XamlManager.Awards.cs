/*
 * Asks the player about an award invitation. The show's name is cut from the title, "Gala
 * Invitation" giving "Gala", and must match the catalogue.
 */
namespace KEL;

public partial class XamlManager
{
    public static void ShowAwardsInvitationDialog(int inviteRowId, string category, string title,
        string message, string option1, string option2, string option3, string? sourceContext = null) =>
        Shell.Ask(() => new AwardsInvitationViewModel(inviteRowId, title.Replace(" Invitation", "").Trim(), message, option1, option2, option3),
            "AwardsInvitationDialog");
}
