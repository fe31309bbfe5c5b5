/*
 * Creates invitations, keeps each one's history row up to date and reports its steps to analytics.
 * CreateInvite sets the order: refuse or supersede by role, build the payload, add the Invites
 * row, record history under that row's id, then track the event and tell the player. The payload
 * travels as JSON and is read back from String2, so later steps need just the row id.
 * RecordInviteHistory can be called again for the same row and then updates it. Dates come from
 * the shared GameManager clock.
 */
using System.Text.Json;

namespace KEL;

/// <summary>An invitation is a row of <c>Invites</c>, and one of the feature's history from its first day to the end of the show.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    public static void CreateInvite(TestInviteSeed invite, AttendeeInviteScore inviteScore) => CreateInvite(invite, inviteScore, AttendeeInviteType);

    /// <summary>Refused while the year has a higher role; else lower ones give way.</summary>
    public static void CreateInvite(TestInviteSeed invite, AttendeeInviteScore inviteScore, string inviteType)
    {
        var year = GameManager.year;
        // This check has to come before lower roles are superseded. With a headliner place active,
        // a guest performer invitation stops here and an open attendee invitation stays untouched;
        // the other way round it would be closed for nothing.
        if (IsBlockedByHigherPriorityDavevErizezuvRole(inviteType, year))
        {
            Tell($"{inviteType} invite skipped; higher-priority Derid Odudazer role already active for year {year}.");
            return;
        }
        SupersedeLowerPriorityDavevErizezuvRoles(inviteType, year);
        var payload = BuildPayload(invite, inviteScore, inviteType);
        // The row must exist first: its id is the key of the history row, and the history id in
        // turn goes into the tracked event.
        var row = Invites.Add(inviteType, invite.Title, WritePayload(payload));
        // "Pending" is one of the active statuses, so from here on the role counts as taken for
        // the year. The null leaves the response columns empty.
        var history = RecordInviteHistory(row, invite.Title, payload, "Pending", null, inviteType, GameManager.week, year, GameManager.day);
        TrackDavevErizezuvEvent("super_terrific_invite_created", "SUPER_TERRIFIC_INVITE_CREATED", payload.Role, "Pending", row, history, inviteType, payload, null);
        TellOfInvite(row);
    }

    public static DavevErizezuvInvitePayload BuildInvitePayload(TestInviteSeed invite, AttendeeInviteScore score) => BuildPayload(invite, score, AttendeeRole, _ => { });

    /// <summary>
    /// The guest performer's score alone carries details of the inviting act, so they are added to
    /// the shared fields by callback. The other two roles pass a callback that does nothing.
    /// </summary>
    public static DavevErizezuvInvitePayload BuildGuestPerformerInvitePayload(TestInviteSeed invite, GuestPerformerInviteScore score) => BuildPayload(invite, score, GuestPerformerRole, payload =>
    {
        (payload.InvitingNpcName, payload.InvitingNpcGenre, payload.PlayerGenre) = (score.InvitingNpcName, score.InvitingNpcGenre, score.PlayerGenre);
        (payload.NpcRelationshipAtInvite, payload.GenreSynergy, payload.SameGenre) = (score.NpcRelationship, score.GenreSynergy, score.SameGenre);
    });

    public static DavevErizezuvInvitePayload BuildHeadlinerInvitePayload(TestInviteSeed invite, HeadlinerInviteScore score) => BuildPayload(invite, score, HeadlinerRole, _ => { });

    public static DavevErizezuvInvitePayload? TryParsePayload(string? payloadJson)
    {
        // Null means no usable payload, whether the text is missing, is malformed JSON or is the
        // JSON literal null. Callers must check for it; malformed text also leaves a warning.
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

    public static DavevErizezuvInvitePayload? TryLoadInvitePayloadForRow(int inviteRowId) =>
        inviteRowId <= 0 ? null : TryParsePayload(Db.ExecuteScalar<string>("SELECT String2 FROM Invites WHERE rowid = ? LIMIT 1", inviteRowId));

    /// <summary>
    /// 0 stands for no history. Callers test for values below 1, so a non-positive row id can be
    /// answered without a query.
    /// </summary>
    public static int GetHistoryIdForInviteRow(int inviteRowId) =>
        inviteRowId <= 0 ? 0 : Db.ExecuteScalar<int>("SELECT COALESCE(HistoryID, 0) FROM DavevErizezuvFootballGameHistory WHERE InviteRowId = ? LIMIT 1", inviteRowId);

    /// <param name="accepted">None while it isn't answered.</param>
    public static int RecordInviteHistory(int inviteRowId, Invites? invite, DavevErizezuvInvitePayload? payload, string responseStatus, bool? accepted = null) => invite is null ? 0
        : RecordInviteHistory(inviteRowId, string.IsNullOrEmpty(invite.String1) ? GameName + " Invitation" : invite.String1, payload, responseStatus, accepted, invite.InviteType, invite.Week, invite.Year, invite.Day);

    /// <summary>One row for each invitation: what it says is written anew, what came of it stays.</summary>
    public static int RecordInviteHistory(int inviteRowId, string inviteTitle, DavevErizezuvInvitePayload? payload, string responseStatus, bool? accepted, string? inviteType, int createdWeek, int createdYear, int createdDay)
    {
        // The game's date follows the year the invitation was made, so an answer given later
        // doesn't move it to another game. A year of 0 or less falls back to the current one,
        // though CreatedYear is stored as passed.
        var date = GetDavevErizezuvFootballGameDate(createdYear > 0 ? createdYear : GameManager.year);
        (string Column, object? Value)[] row =
        [
            ("InviteRowId", inviteRowId), ("GameYear", date.GameYear), ("GameWeek", date.GameWeek), ("GameDay", date.GameDay), ("EventDateIso", date.EventDateIso),
            ("Role", string.IsNullOrEmpty(payload?.Role) ? AttendeeRole : payload.Role), ("InviteType", inviteType), ("InviteVariantKey", payload?.VariantKey), ("InviteTitle", inviteTitle),
            ("ResponseStatus", responseStatus), ("Accepted", accepted),
            ("CreatedWeekTotal", payload?.CreatedWeekTotal ?? GameManager.weekTotal), ("CreatedWeek", createdWeek), ("CreatedYear", createdYear), ("CreatedDay", createdDay),
            ("ResponseWeekTotal", accepted is null ? null : GameManager.weekTotal), ("ResponseWeek", accepted is null ? null : GameManager.week),
            ("ResponseYear", accepted is null ? null : GameManager.year), ("ResponseDay", accepted is null ? null : GameManager.day),
            ("InvitingNpcName", payload?.InvitingNpcName), ("InvitingNpcGenre", payload?.InvitingNpcGenre), ("PlayerGenre", payload?.PlayerGenre),
            ("NpcRelationshipAtInvite", payload?.NpcRelationshipAtInvite ?? 0), ("GenreSynergy", payload?.GenreSynergy ?? 0), ("SameGenre", payload?.SameGenre)
        ];
        // Names, placeholders and values all come from the one array, so a new column needs a
        // single entry there. InviteRowId must stay first: Skip(1) leaves the conflict key out of
        // the update. Every listed column is overwritten, so a repeated call must bring the
        // original creation date and payload again, and a null accepted value clears the response
        // columns. Columns outside the list keep their values.
        Db.Execute($"""
            INSERT INTO DavevErizezuvFootballGameHistory ({string.Join(", ", row.Select(cell => cell.Column))}, UpdatedAt)
            VALUES ({string.Join(", ", row.Select(_ => "?"))}, CURRENT_TIMESTAMP)
            ON CONFLICT (InviteRowId) DO UPDATE SET {string.Join(", ", row.Skip(1).Select(cell => $"{cell.Column} = excluded.{cell.Column}"))}, UpdatedAt = CURRENT_TIMESTAMP
            """, row.Select(cell => cell.Value).ToArray());
        // Looked up by row id because an update inserts nothing, so the last inserted id could
        // belong to another row.
        return GetHistoryIdForInviteRow(inviteRowId);
    }

    /// <summary>One step of an invitation's life, told to the backend. A repeated one is recognised by its key.</summary>
    public static void TrackDavevErizezuvEvent(string eventName, string challengeEventType, string? role, string status, int inviteRowId, int historyId, string? inviteType,
        DavevErizezuvInvitePayload? payload, DavevErizezuvFootballGameHistory? history)
    {
        var word = NormalizeAnalyticsRole(Or(role, payload?.Role ?? history?.Role ?? ""));
        // The history id is preferred: history 12 and row 40 give 12, history 0 and row 40 give
        // 40, and with neither the event is dropped. Repeats must pass the same ids, or their keys
        // will differ.
        var id = historyId > 0 ? historyId : inviteRowId;
        if (id < 1)
        {
            Warn($"Skipping analytics event {eventName}; no stable invite/history id.");
            return;
        }
        // Payload values win and the history row fills gaps where it has the same field. Score,
        // reason, popularity and league relationship have no such fallback and are null without a
        // payload.
        var properties = new Dictionary<string, object?>
        {
            ["challenge_event_type"] = challengeEventType, ["role"] = word, ["status"] = status,
            ["invite_row_id"] = inviteRowId < 1 ? null : inviteRowId, ["history_id"] = historyId < 1 ? null : historyId,
            ["invite_type"] = string.IsNullOrWhiteSpace(inviteType) ? history?.InviteType : inviteType,
            ["invite_variant_key"] = payload?.VariantKey ?? history?.InviteVariantKey, ["invite_title"] = payload?.InviteTitle ?? history?.InviteTitle,
            ["game_year"] = GameManager.year, ["game_week"] = GameManager.week, ["game_day"] = GameManager.day, ["game_week_total"] = GameManager.weekTotal,
            ["acquisition_source"] = "organic",
            ["inviting_npc_name"] = payload?.InvitingNpcName ?? history?.InvitingNpcName, ["inviting_npc_genre"] = payload?.InvitingNpcGenre ?? history?.InvitingNpcGenre,
            ["player_genre"] = payload?.PlayerGenre ?? history?.PlayerGenre,
            ["invite_score"] = payload?.InviteScore, ["invite_reason"] = payload?.InviteReason,
            ["npl_relationship_at_invite"] = payload?.NplRelationshipAtInvite, ["popularity_at_invite"] = payload?.PopularityAtInvite,
            ["npc_relationship_at_invite"] = payload?.NpcRelationshipAtInvite ?? history?.NpcRelationshipAtInvite,
            ["genre_synergy"] = payload?.GenreSynergy ?? history?.GenreSynergy, ["same_genre"] = payload?.SameGenre ?? history?.SameGenre
        };
        // A failed report is logged and swallowed, so CreateInvite still goes on to tell the
        // player.
        try
        {
            // Game, role word, id and event name form the key. No date is in it, so the same step
            // sent a week later has the same key.
            AnalyticsService.Track(eventName, properties, $"super_terrific:{Or(Attributes.gameID, "unknown_game")}:{word}:{id}:{eventName}");
        }
        catch (Exception e)
        {
            Warn($"Failed to track analytics event {eventName}: {e.Message}");
        }
    }

    public static string NormalizeAnalyticsRole(string? role) => Same(role, GuestPerformerRole) ? "guest_performer" : Same(role, HeadlinerRole) ? "headliner" : "attendee";

    /// <summary>
    /// Uses the same options as TryParsePayload, so that what is written can be read back.
    /// </summary>
    private static string WritePayload(DavevErizezuvInvitePayload payload) => JsonSerializer.Serialize(payload, Json.Plain);

    /// <summary>
    /// Type and score class must agree. A headliner type with a plain attendee score falls to the
    /// last case and gets a payload whose Role is "Attendee".
    /// </summary>
    private static DavevErizezuvInvitePayload BuildPayload(TestInviteSeed invite, AttendeeInviteScore score, string inviteType) => (inviteType, score) switch
    {
        (GuestPerformerInviteType, GuestPerformerInviteScore guest) => BuildGuestPerformerInvitePayload(invite, guest),
        (HeadlinerInviteType, HeadlinerInviteScore headliner) => BuildHeadlinerInvitePayload(invite, headliner),
        _ => BuildInvitePayload(invite, score)
    };

    private static DavevErizezuvInvitePayload BuildPayload(TestInviteSeed invite, AttendeeInviteScore score, string role, Action<DavevErizezuvInvitePayload> add)
    {
        var payload = new DavevErizezuvInvitePayload
        {
            VariantKey = invite.Key, Role = role, EventName = GameName, InviteTitle = invite.Title, CreatedWeekTotal = GameManager.weekTotal, InviteScore = score.Score,
            NplRelationshipAtInvite = score.NplRelationship, PopularityAtInvite = score.Popularity, InviteReason = score.InviteReason
        };
        // Runs after the shared fields are filled, so the callback could also replace one of them.
        add(payload);
        return payload;
    }
}
