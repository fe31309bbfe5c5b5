/*
 * Creates, reads and records invitations, tying a row of Invites to its history row through the
 * invite's row id. Create settles precedence between roles, adds the invite, records it as pending
 * and reports it to InviteTracking. Later changes go through the Record methods, which end in a
 * single upsert keyed on InviteRowId, so recording the same invitation again updates its history.
 * RemoveExtra and CloseSuperseded end an invitation that gave way to another.
 */
using System.Text.Json;
using static KEL.BigGame;

namespace KEL;

/// <summary>An invitation is a row of <c>Invites</c>, whose payload tells why it came, and one of the feature's history from its first day to the end of the show.</summary>
internal sealed record GameInvite(Invites Row, DavevErizezuvInvitePayload? Payload)
{
    /// <summary>
    /// Record and RecordAnswer use this id, not the row's own. A copy made by a with expression
    /// that swaps Row keeps the old RowId unless it is set too.
    /// </summary>
    public int RowId { get; init; } = Row.rowid;

    /// <summary>Refused while the year has a higher role; else lower ones give way.</summary>
    public static void Create(InviteRole role, TestInviteSeed wording, AttendeeInviteScore score)
    {
        var year = GameManager.year;
        // Asked before anything is written, so a refused invitation leaves no row behind.
        if (role.IsBlocked(year))
        {
            Tell($"{role.InviteType} invite skipped; higher-priority Derid Odudazer role already active for year {year}.");
            return;
        }
        // Done before the new row exists, so this step can't meet the invitation about to be made.
        role.SupersedeLower(year);
        var payload = role.Payload(wording, score);
        var row = Invites.Add(role.InviteType, wording.Title, Write(payload));
        // The history needs the row id, hence the order. Accepted is null here, which leaves the
        // response columns empty.
        var history = Record(row, wording.Title, payload, "Pending", null, role.InviteType, GameManager.week, year, GameManager.day);
        InviteTracking.Step("invite_created", payload.Role, "Pending", row, history, role.InviteType, payload);
    }

    /// <summary>
    /// Text that is missing or isn't valid JSON gives null, the latter with a warning, so callers
    /// must be ready for no payload.
    /// </summary>
    public static DavevErizezuvInvitePayload? Parse(string? payloadJson)
    {
        if (string.IsNullOrEmpty(payloadJson))
            return null;
        try
        {
            return JsonSerializer.Deserialize<DavevErizezuvInvitePayload>(payloadJson, Json.Plain);
        }
        catch (JsonException e)
        {
            Warn("Failed to parse invite payload: " + e.Message);
            return null;
        }
    }

    /// <summary>
    /// Uses the same options as Parse; the two must change together, or stored payloads may no
    /// longer read back.
    /// </summary>
    public static string Write(DavevErizezuvInvitePayload payload) => JsonSerializer.Serialize(payload, Json.Plain);

    /// <summary>
    /// Ids start at 1, so 0 or less means no invitation and the database isn't asked.
    /// </summary>
    public static DavevErizezuvInvitePayload? PayloadOf(int rowId) =>
        rowId <= 0 ? null : Parse(Db.ExecuteScalar<string>("SELECT String2 FROM Invites WHERE rowid = ? LIMIT 1", rowId));

    public static string? TypeOf(int rowId) => rowId < 1 ? null : Db.ExecuteScalar<string>("SELECT InviteType FROM Invites WHERE rowid = ?", rowId);

    public static int HistoryIdOf(int rowId) => rowId <= 0 ? 0
        : Db.ExecuteScalar<int>("SELECT COALESCE(HistoryID, 0) FROM DavevErizezuvFootballGameHistory WHERE InviteRowId = ? LIMIT 1", rowId);

    /// <param name="accepted">None while it isn't answered.</param>
    /// <returns>The history's id.</returns>
    public int Record(string status, bool? accepted = null) =>
        Record(RowId, string.IsNullOrEmpty(Row.String1) ? GameName + " Invitation" : Row.String1,
            Payload, status, accepted, Row.InviteType, Row.Week, Row.Year, Row.Day);

    /// <returns>The history's id.</returns>
    public int RecordAnswer(string status, bool accepted, string answer)
    {
        // The status goes into the history, the answer only to the tracking; the two may differ.
        var history = Record(status, accepted);
        InviteTracking.Step("invite_responded", Payload?.Role ?? InviteRole.Attendee.Name, answer, RowId, history, Row.InviteType, Payload);
        return history;
    }

    /// <summary>One row for each invitation: what it says is written anew, what came of it stays.</summary>
    public static int Record(int rowId, string title, DavevErizezuvInvitePayload? payload, string status,
        bool? accepted, string? inviteType, int createdWeek, int createdYear, int createdDay)
    {
        // The date of the game follows the year the invitation was made, not the current one, so a
        // later update keeps it on the same game. Without a valid year the current one is used.
        var date = DateIn(createdYear > 0 ? createdYear : GameManager.year);
        (string Column, object? Value)[] row =
        [
            ("InviteRowId", rowId), ("GameYear", date.GameYear), ("GameWeek", date.GameWeek), ("GameDay", date.GameDay), ("EventDateIso", date.EventDateIso),
            ("Role", string.IsNullOrEmpty(payload?.Role) ? InviteRole.Attendee.Name : payload.Role), ("InviteType", inviteType),
            ("InviteVariantKey", payload?.VariantKey), ("InviteTitle", title), ("ResponseStatus", status),
            ("Accepted", accepted), ("CreatedWeekTotal", payload?.CreatedWeekTotal ?? GameManager.weekTotal),
            ("CreatedWeek", createdWeek), ("CreatedYear", createdYear), ("CreatedDay", createdDay),
            ("ResponseWeekTotal", accepted is null ? null : GameManager.weekTotal), ("ResponseWeek", accepted is null ? null : GameManager.week),
            ("ResponseYear", accepted is null ? null : GameManager.year), ("ResponseDay", accepted is null ? null : GameManager.day),
            ("InvitingNpcName", payload?.InvitingNpcName), ("InvitingNpcGenre", payload?.InvitingNpcGenre), ("PlayerGenre", payload?.PlayerGenre),
            ("NpcRelationshipAtInvite", payload?.NpcRelationshipAtInvite ?? 0), ("GenreSynergy", payload?.GenreSynergy ?? 0), ("SameGenre", payload?.SameGenre)
        ];
        // Columns, placeholders and values come from the same list and so stay in step.
        // InviteRowId must remain its first entry, since Skip(1) keeps the conflict key out of the
        // update. Columns not listed, such as ReceptionScore, survive it; listed ones are
        // overwritten, so a call without accepted also empties the response columns.
        Db.Execute($"""
            INSERT INTO DavevErizezuvFootballGameHistory ({string.Join(", ", row.Select(cell => cell.Column))}, UpdatedAt)
            VALUES ({string.Join(", ", row.Select(_ => "?"))}, CURRENT_TIMESTAMP)
            ON CONFLICT (InviteRowId) DO UPDATE SET {string.Join(", ", row.Skip(1).Select(cell => $"{cell.Column} = excluded.{cell.Column}"))}, UpdatedAt = CURRENT_TIMESTAMP
            """, row.Select(cell => cell.Value).ToArray());
        // Looked up by invite, since the row may have been updated rather than inserted.
        return HistoryIdOf(rowId);
    }

    public static void RemoveExtra(Invites invite)
    {
        // A history that is no longer pending keeps its outcome.
        Db.Execute("UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Superseded', UpdatedAt = CURRENT_TIMESTAMP WHERE InviteRowId = ? AND ResponseStatus = 'Pending'", invite.rowid);
        var payload = Parse(invite.String2);
        // The payload's role comes first, then the one that fits the invite type, and attendee
        // when neither is known.
        InviteTracking.Step("invite_superseded", Or(payload?.Role, (InviteRole.OfType(invite.InviteType) ?? InviteRole.Attendee).Name),
            "Superseded", invite.rowid, HistoryIdOf(invite.rowid), invite.InviteType, payload);
        CloseSuperseded(invite.rowid);
    }

    /// <summary>The row stays: SQLite would give its id to the next invitation, whose history would then be mixed up with this one's.</summary>
    public static void CloseSuperseded(int rowId) =>
        Db.Execute("UPDATE Invites SET PlayerAccepts = false, PlayerResponse = 'Superseded' WHERE rowid = ?", rowId);
}
