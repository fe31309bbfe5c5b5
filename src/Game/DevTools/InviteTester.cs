/*
 * Four commands pass straight to the game's own debug entry points. ShowLatestInvite does its own
 * lookup: it takes the newest invitation without a response from Db, picks a random text of the
 * same type from Catalogue, fills in the names and opens the popup.
 */
namespace KEL;

/// <summary>Files invitations, and shows the latest one that waits as a plain question.</summary>
public sealed class InviteTester : DeveloperTool
{
    public void FeatureRequest() => UIMaster.DebugForceFeatureRequestInvite();
    public void WorkRequest() => WorkRequestManager.DebugForceWorkRequestInvite();
    public void AwardPerformance() => UIMaster.DebugForceAwardPerformanceInvite();
    public void AwardNominationAndPerformance() => UIMaster.DebugForceAwardNominationAndPerformanceInvite();

    public void ShowLatestInvite()
    {
        var invite = Db.QueryFirstRecord<Invites>("SELECT rowid AS rowid, * FROM Invites WHERE PlayerResponse IS NULL ORDER BY rowid DESC LIMIT 1");
        // With no open invitation this second query isn't run; a type without a text ends in the
        // same warning.
        if (invite is null || Catalogue.QueryFirstRecord<invitationevents>("SELECT * FROM invitationevents WHERE InviteType = ? ORDER BY RANDOM() LIMIT 1",
            invite.InviteType) is not { } text)
        {
            Log.Warn("[InviteTester] Nothing waits that has a text.");
            return;
        }
        var who = invite.String1 ?? "";
        UIMaster.ShowInvitePopup(invite.rowid, string.IsNullOrWhiteSpace(text.InviteCategory) ? text.InviteType ?? "" : text.InviteCategory,
            Fill(text.InviteTitle), Fill(text.InviteText), text.Option1 ?? "", text.Option2 ?? "", text.Option3 ?? "");

        // All three marks take String1: with "X", "[Artist] at [Award Show]" becomes "X at X".
        string Fill(string? template) => (template ?? "").Replace("[Award Show]", who).Replace("[awardshow]", who).Replace("[Artist]", who);
    }
}
