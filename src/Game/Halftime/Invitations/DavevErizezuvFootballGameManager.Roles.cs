/*
 * Ranks the three roles and keeps the player to one of them a year. A role is active through an
 * unanswered Invites row or a history row with an active status, and HasActiveDavevErizezuvRole
 * checks both. New invitations ask IsBlockedByHigherPriorityDavevErizezuvRole first and then
 * supersede what ranks below; ReconcileDavevErizezuvRoleExclusivityForYear applies the same
 * ranking to a whole year. Superseding closes the invitation, marks the history row and removes
 * its calendar event.
 */
namespace KEL;

/// <summary>The three ways to be at the game. The player has one of them a year, the highest.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>
    /// These names are stored in the history's Role column, and one query below spells out
    /// 'Headliner', so a renamed role needs both changed with it.
    /// </summary>
    public const string AttendeeRole = "Attendee";
    public const string GuestPerformerRole = "Guest Performer";
    public const string HeadlinerRole = "Headliner";

    public const string AttendeeInviteType = $"{GameName} {AttendeeRole}";
    public const string GuestPerformerInviteType = $"{GameName} {GuestPerformerRole}";
    public const string HeadlinerInviteType = $"{GameName} {HeadlinerRole}";
    public const string PreparationInviteType = GameName + " Preparation";

    private static readonly object[] inviteTypes = [AttendeeInviteType, GuestPerformerInviteType, HeadlinerInviteType];

    /// <summary>
    /// 'Superseded' is absent, so setting that status is what frees a role.
    /// </summary>
    private const string IsActiveStatus = "ResponseStatus IN ('Pending', 'Accept', 'Selected', 'AcceptedWithCreativeControl')";

    public static string GetRoleForInviteType(string? inviteType) => inviteType switch
    {
        GuestPerformerInviteType => GuestPerformerRole,
        HeadlinerInviteType => HeadlinerRole,
        _ => AttendeeRole
    };

    public static string GetInviteTypeForRole(string? role) => role switch
    {
        GuestPerformerRole => GuestPerformerInviteType,
        HeadlinerRole => HeadlinerInviteType,
        _ => AttendeeInviteType
    };

    /// <summary>
    /// Must mirror GetLowerPriorityRoles: a pair listed in one belongs in the other, reversed.
    /// Unknown types get an empty list and so are not blocked.
    /// </summary>
    public static string[] GetHigherPriorityRoles(string? inviteType) => inviteType switch
    {
        AttendeeInviteType => [GuestPerformerRole, HeadlinerRole],
        GuestPerformerInviteType => [HeadlinerRole],
        _ => []
    };

    public static string[] GetLowerPriorityRoles(string? inviteType) => inviteType switch
    {
        HeadlinerInviteType => [AttendeeRole, GuestPerformerRole],
        GuestPerformerInviteType => [AttendeeRole],
        _ => []
    };

    /// <summary>An open invitation to it, or a place that was taken.</summary>
    public static bool HasActiveDavevErizezuvRole(string role, int gameYear) => Db.ExecuteScalar<bool>($"""
        SELECT EXISTS (SELECT 1 FROM Invites WHERE InviteType = ?1 AND PlayerResponse IS NULL AND Year = ?3)
            OR EXISTS (SELECT 1 FROM DavevErizezuvFootballGameHistory WHERE GameYear = ?3 AND Role = ?2 AND {IsActiveStatus})
        """, GetInviteTypeForRole(role), role, gameYear);

    public static bool IsBlockedByHigherPriorityDavevErizezuvRole(string inviteType, int gameYear) =>
        GetHigherPriorityRoles(inviteType).Any(role => HasActiveDavevErizezuvRole(role, gameYear));

    /// <summary>
    /// Narrower than being active in one way, since a pending invitation is no booking, and wider
    /// in another: 'LiveEvent' and 'HeadlinerCompleted' still count once the show is under way or
    /// done.
    /// </summary>
    public static bool HasPlayerHeadlinerBookingForYear(int gameYear) => Db.ExecuteScalar<bool>("""
        SELECT EXISTS (SELECT 1 FROM DavevErizezuvFootballGameHistory
            WHERE GameYear = ? AND Role = 'Headliner' AND (Accepted = 1 OR ResponseStatus IN ('Accept', 'LiveEvent', 'HeadlinerCompleted')))
        """, gameYear);

    public static void ReconcileDavevErizezuvRoleExclusivityForYear(int gameYear)
    {
        // Checked from the top down. An active headliner clears both lower roles, so the guest
        // performer needs a look only when there is none.
        if (HasActiveDavevErizezuvRole(HeadlinerRole, gameYear))
            SupersedeLowerPriorityDavevErizezuvRoles(HeadlinerInviteType, gameYear);
        else if (HasActiveDavevErizezuvRole(GuestPerformerRole, gameYear))
            SupersedeLowerPriorityDavevErizezuvRoles(GuestPerformerInviteType, gameYear);
    }

    public static void SupersedeLowerPriorityDavevErizezuvRoles(string? inviteType, int gameYear)
    {
        foreach (var role in GetLowerPriorityRoles(inviteType))
            SupersedeDavevErizezuvRole(role, gameYear, GetRoleForInviteType(inviteType));
    }

    /// <summary>The role gives way to a higher one: its open invitation goes, its place too.</summary>
    public static void SupersedeDavevErizezuvRole(string role, int gameYear, string supersededByRole)
    {
        // SELECT * leaves out SQLite's implicit rowid, so it is asked for by name; the updates
        // below depend on it.
        var invites = Db.Query<Invites>("SELECT *, rowid AS rowid FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL AND Year = ?", GetInviteTypeForRole(role), gameYear);
        foreach (var invite in invites)
        {
            var history = GetHistoryIdForInviteRow(invite.rowid);
            // An invitation with an active history row is tracked in the second loop, where the
            // row's details are at hand. Reporting it here too would count it twice.
            if (history < 1)
                TrackSuperseded(role, invite.rowid, history, invite.InviteType, TryParsePayload(invite.String2), null);
            CloseSuperseded(invite.rowid);
        }
        // Closing the Invites row doesn't touch its history, so a pending invitation turns up here
        // again. One such invitation is told as 1 invite and 1 history row.
        var places = Db.Query<DavevErizezuvFootballGameHistory>($"SELECT * FROM DavevErizezuvFootballGameHistory WHERE GameYear = ? AND Role = ? AND {IsActiveStatus}", gameYear, role);
        foreach (var place in places)
        {
            Db.Execute("UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Superseded', UpdatedAt = CURRENT_TIMESTAMP WHERE HistoryID = ?", place.HistoryID);
            TrackSuperseded(place.Role, place.InviteRowId, place.HistoryID, place.InviteType, TryLoadInvitePayloadForRow(place.InviteRowId), place);
            // ThirdPartyID holds the history id, and the event type keeps other kinds of events
            // with the same number from being deleted.
            Db.Execute("DELETE FROM CalendarEvents WHERE EventType = ? AND ThirdPartyID = ?", EventPack, place.HistoryID);
        }
        if (invites.Count + places.Count > 0)
            Tell($"Superseded {invites.Count} pending invite(s) and {places.Count} active history row(s) for {role}; higher role is {supersededByRole}.");
    }

    /// <summary>The row stays: SQLite would give its id to the next invitation, whose history would then be mixed up with this one's.</summary>
    private static void CloseSuperseded(int inviteRowId) => Db.Execute("UPDATE Invites SET PlayerAccepts = false, PlayerResponse = 'Superseded' WHERE rowid = ?", inviteRowId);

    private static void TrackSuperseded(string role, int inviteRowId, int historyId, string? inviteType, DavevErizezuvInvitePayload? payload, DavevErizezuvFootballGameHistory? history) =>
        TrackDavevErizezuvEvent("super_terrific_invite_superseded", "SUPER_TERRIFIC_INVITE_SUPERSEDED", role, "Superseded", inviteRowId, historyId, inviteType, payload, history);
}
