/*
 * Builds the analytics event for a step of an invitation and sends it under a key made of game,
 * role, id and event name. Both Step overloads end in Track: one takes its values from a history
 * row and looks up the invitation's payload, the other gets them from the caller, who may have no
 * history row yet. Track prefers the payload's details to the history's and turns a failed send
 * into a warning.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>Each step of an invitation's life is told to the backend. A repeated one is recognised by its key.</summary>
internal static class InviteTracking
{
    /// <summary>
    /// For callers that hold a history row. The payload is looked up by the row's invitation id,
    /// and the row goes along to fill what the payload lacks.
    /// </summary>
    public static void Step(string step, string status, DavevErizezuvFootballGameHistory history) =>
        Step(step, history.Role, status, history.InviteRowId, history.HistoryID, history.InviteType, GameInvite.PayloadOf(history.InviteRowId), history);

    /// <param name="step">As "invite_created".</param>
    public static void Step(string step, string? role, string status, int inviteRowId, int historyId,
        string? inviteType, DavevErizezuvInvitePayload? payload, DavevErizezuvFootballGameHistory? history = null)
    {
        // "invite_created" becomes "super_terrific_invite_created", and the same in capitals as
        // the challenge type. The name is part of the key, so renaming a step makes its repeats
        // look new.
        var name = "super_terrific_" + step;
        Track(name, name.ToUpperInvariant(), role, status, inviteRowId, historyId, inviteType, payload, history);
    }

    public static void Track(string eventName, string challengeEventType, string? role, string status, int inviteRowId, int historyId, string? inviteType,
        DavevErizezuvInvitePayload? payload, DavevErizezuvFootballGameHistory? history)
    {
        // Case is ignored here, and an unknown role counts as Attendee, so the event and its key
        // always carry a known role's word.
        var word = InviteRole.Named(Or(role, payload?.Role ?? history?.Role ?? ""), StringComparison.OrdinalIgnoreCase).Word;
        // The history id goes first: history 7 with invitation 12 gives 7, and without a history
        // row it is 12.
        var id = historyId > 0 ? historyId : inviteRowId;
        // Without an id, different invitations of one game would share a key, so nothing is sent.
        if (id < 1)
        {
            Warn($"Skipping analytics event {eventName}; no stable invite/history id.");
            return;
        }
        // Ids below 1 are sent as null, not as 0. Score, reason, league standing and popularity
        // stand only in the payload and are null without one.
        var properties = new Dictionary<string, object?>
        {
            ["challenge_event_type"] = challengeEventType, ["role"] = word, ["status"] = status,
            ["invite_row_id"] = inviteRowId < 1 ? null : inviteRowId, ["history_id"] = historyId < 1 ? null : historyId,
            ["invite_type"] = string.IsNullOrWhiteSpace(inviteType) ? history?.InviteType : inviteType,
            ["invite_variant_key"] = payload?.VariantKey ?? history?.InviteVariantKey, ["invite_title"] = payload?.InviteTitle ?? history?.InviteTitle,
            ["game_year"] = GameManager.year, ["game_week"] = GameManager.week, ["game_day"] = GameManager.day, ["game_week_total"] = GameManager.weekTotal,
            ["acquisition_source"] = "organic",
            ["inviting_npc_name"] = payload?.InvitingNpcName ?? history?.InvitingNpcName,
            ["inviting_npc_genre"] = payload?.InvitingNpcGenre ?? history?.InvitingNpcGenre,
            ["player_genre"] = payload?.PlayerGenre ?? history?.PlayerGenre,
            ["invite_score"] = payload?.InviteScore, ["invite_reason"] = payload?.InviteReason,
            ["npl_relationship_at_invite"] = payload?.NplRelationshipAtInvite, ["popularity_at_invite"] = payload?.PopularityAtInvite,
            ["npc_relationship_at_invite"] = payload?.NpcRelationshipAtInvite ?? history?.NpcRelationshipAtInvite,
            ["genre_synergy"] = payload?.GenreSynergy ?? history?.GenreSynergy, ["same_genre"] = payload?.SameGenre ?? history?.SameGenre
        };
        // An error from the send must not stop the caller: GiveWay still has a calendar entry to
        // delete after its step is tracked.
        try
        {
            AnalyticsService.Track(eventName, properties, $"super_terrific:{Or(Attributes.gameID, "unknown_game")}:{word}:{id}:{eventName}");
        }
        catch (Exception e)
        {
            Warn($"Failed to track analytics event {eventName}: {e.Message}");
        }
    }
}
