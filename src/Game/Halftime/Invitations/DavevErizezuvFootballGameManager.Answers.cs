/*
 * Turns the player's answer to a halftime invitation into its consequences. HandleInviteResponse
 * finds the waiting invite, reduces the answer to a known word, stores it and passes it to the
 * handler for the payload's role. The handlers change relationships and hype, write the history,
 * and book the calendar for a role that was won. They share activeInviteRowId, which says which
 * invite is being answered, and lastInviteResponseFollowUpText, which Apply copies to the card's
 * outcome afterwards. The history must be written before the calendar and the preparation, since
 * both look it up by invite row.
 */
namespace KEL;

/// <summary>The player's answer, and what it means for each role.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    private const int GuestHype = 3;
    private const string ShowPromise = "Halftime Show";

    /// <summary>
    /// Anything that does not normalize to Decline counts as accepted, so "Professional" and
    /// "CreativeControl" are acceptances too.
    /// </summary>
    public static bool IsPositiveInviteResponse(string? response) => NormalizePositiveInviteResponse(response) != "Decline";

    /// <summary>
    /// Reduces the input to four words. "Accepted" becomes "Accept", and an unknown word becomes
    /// "Decline", so a misspelt answer turns the offer down.
    /// </summary>
    public static string NormalizePositiveInviteResponse(string? response) =>
        Same(response, "Accept") || Same(response, "Accepted") ? "Accept" : Same(response, "Professional") ? "Professional" : Same(response, "CreativeControl") ? "CreativeControl" : "Decline";

    public static bool IsGuestPerformerPayload(DavevErizezuvInvitePayload? payload) => Same(payload?.Role, GuestPerformerRole);
    public static bool IsHeadlinerPayload(DavevErizezuvInvitePayload? payload) => Same(payload?.Role, HeadlinerRole);

    /// <returns>False when no invitation waits.</returns>
    public static bool HandleInviteResponse(string? response)
    {
        // Cleared first because the attendee handler sets no text of its own; otherwise Apply
        // would show the follow-up of an earlier answer.
        lastInviteResponseFollowUpText = "";
        // Without a launched card the newest waiting invite is answered, which is what an id of 0
        // asks for.
        var row = activeInviteRowId > 0 ? activeInviteRowId : ResolveInviteRowIdForLaunch(0);
        if (row < 1 || Invites.Find(row) is not { } invite)
        {
            Warn("Could not resolve invite row for response.");
            return false;
        }
        var word = NormalizePositiveInviteResponse(response);
        var accepted = IsPositiveInviteResponse(response);
        // An attendee seat is exempt from this check. For the stage roles, a promise on the day of
        // the game blocks the offer if it is in the evening or not brief; promises of the
        // ShowPromise kind are passed over, so a halftime booking does not block another.
        var elsewhere = accepted && invite.InviteType != AttendeeInviteType ? PromisedElsewhere(invite.Year) : null;
        // Word and flag change together, before anything is stored, so the invite, the history and
        // the relationships all see a refusal, with the same cost as one the player chose.
        if (elsewhere is not null)
            (word, accepted) = ("Decline", false);
        Invites.Answer(row, accepted, word);
        var payload = TryParsePayload(invite.String2);
        // The first two handlers need a payload and get it because its role has just matched. What
        // is left goes to the attendee handler, which also takes null.
        if (IsGuestPerformerPayload(payload))
            HandleGuestPerformerResponse(row, invite, payload!, word, accepted);
        else if (IsHeadlinerPayload(payload))
            HandleHeadlinerResponse(row, invite, payload!, word, accepted);
        else
            HandleAttendeeResponse(row, invite, payload, word, accepted);
        // Must follow the handler, which assigns the text afresh. The reason is put in front, and
        // the handler's decline text follows it.
        if (elsewhere is not null)
            lastInviteResponseFollowUpText = $"You have promised that day already: {elsewhere.Name}. {lastInviteResponseFollowUpText}";
        UIMaster.RefreshInviteNotifications();
        PlayDavevErizezuvInviteResponseCue(accepted);
        // Forgets the answered invite, so that a later response looks for one that still waits
        // instead of answering this one twice.
        activeInviteRowId = 0;
        return true;
    }

    /// <summary>
    /// Accepting is only a bid for the slot: a roll decides whether the player is selected. The
    /// inviting artist's relationship changes either way, while league standing, hype, the calendar
    /// entry and the story depend on being selected.
    /// </summary>
    public static void HandleGuestPerformerResponse(int inviteRowId, Invites invite, DavevErizezuvInvitePayload payload, string response, bool accepted)
    {
        if (!accepted)
        {
            ApplyGuestPerformerRelationshipDelta(payload, -3);
            Record(inviteRowId, invite, payload, "Decline", accepted, "Decline");
            lastInviteResponseFollowUpText = "Your team passes on the guest performer slot. The halftime producers move on.";
            TellWorldOfAnswer(payload, false, false, inviteRowId);
            return;
        }
        SupersedeLowerPriorityDavevErizezuvRoles(GuestPerformerInviteType, invite.Year);
        // With an invite score of 70, "Accept" gives 80, so a roll of 79 wins and 80 loses.
        // "Professional" gives 74.
        var chance = CalculateGuestPerformerSelectionChance(payload, response);
        var roll = Rand.Int(0, 100);
        // Applied before the result counts, so a lost roll still improves the relationship: by 2
        // for "Professional", by 5 otherwise. The professional answer trades some chance and
        // warmth for its calmer wording.
        ApplyGuestPerformerRelationshipDelta(payload, Same(response, "Professional") ? 2 : 5);
        var selected = roll < chance;
        if (selected)
        {
            ApplyNplRelationshipDelta(2);
            Attributes.AddArtistHype(null, GuestHype);
        }
        Tell($"Guest performer selection roll chance={chance} roll={roll} selected={selected}");
        var status = selected ? "Selected" : "NotSelected";
        // The status keeps the result of the roll, while the tracked answer is "Accept" for any
        // accepted word. The id returned is needed by the event below, and the row by the calendar
        // booking.
        var history = Record(inviteRowId, invite, payload, status, accepted, "Accept");
        if (selected)
        {
            TrackDavevErizezuvEvent("super_terrific_guest_selected", "SUPER_TERRIFIC_GUEST_SELECTED", payload.Role, status, inviteRowId, history, invite.InviteType, payload, null);
            EnsureCalendarEventForBookedInvite(inviteRowId, GuestPerformerRole);
            GenerateZeroriziPreEventStoryForInvite(inviteRowId, payload, creativeControlNegotiated: false);
        }
        lastInviteResponseFollowUpText = BuildGuestPerformerResponseFollowUp(payload, response, selected);
        // Selected is passed for both flags, so a lost roll is reported here as not accepted. The
        // event below reports the same case as accepted but not selected.
        SendDavevErizezuvInviteVedizaEvent(payload, selected, selected, lastInviteResponseFollowUpText);
        if (!selected)
            SendDavevErizezuvInviteZeroRiziEvent(payload, true, false, lastInviteResponseFollowUpText, 0, inviteRowId, 0);
    }

    /// <summary>
    /// Accepting as headliner takes effect at once, without a roll. Asking for creative control
    /// brings less: league standing rises by 6 instead of 10, and hype by 8 instead of 12.
    /// Declining costs 5 standing.
    /// </summary>
    public static void HandleHeadlinerResponse(int inviteRowId, Invites invite, DavevErizezuvInvitePayload payload, string response, bool accepted)
    {
        if (!accepted)
        {
            ApplyNplRelationshipDelta(-5);
            Record(inviteRowId, invite, payload, "Decline", accepted, "Decline");
            lastInviteResponseFollowUpText = "Your team declines the headliner offer. The league moves on to another halftime plan.";
            TellWorldOfAnswer(payload, false, false, inviteRowId);
            return;
        }
        var negotiated = IsCreativeControl(response);
        SupersedeLowerPriorityDavevErizezuvRoles(HeadlinerInviteType, invite.Year);
        ApplyNplRelationshipDelta(negotiated ? 6 : 10);
        Attributes.AddArtistHype(null, negotiated ? 8 : 12);
        var status = negotiated ? "AcceptedWithCreativeControl" : "Accept";
        Tell("Headliner invite accepted response=" + status);
        // Has to come before the calls below: the preparation fetches the history id by invite
        // row, and the calendar stops with a warning when there is no history row.
        var history = Record(inviteRowId, invite, payload, status, accepted, status);
        TrackDavevErizezuvEvent("super_terrific_headliner_accepted", "SUPER_TERRIFIC_HEADLINER_ACCEPTED", payload.Role, status, inviteRowId, history, invite.InviteType, payload, null);
        EnsurePreparationForHeadlinerInvite(inviteRowId, invite, payload, negotiated);
        EnsureCalendarEventForBookedInvite(inviteRowId, HeadlinerRole);
        GenerateZeroriziPreEventStoryForInvite(inviteRowId, payload, negotiated);
        // Comes after the preparation has been stored, because the news takes its year from there.
        InsertHeadlinerBookingNplNews(inviteRowId, negotiated);
        lastInviteResponseFollowUpText = BuildHeadlinerResponseFollowUp(payload, response);
        SendDavevErizezuvInviteVedizaEvent(payload, true, true, lastInviteResponseFollowUpText);
    }

    /// <summary>The better the offer, the more the league minds.</summary>
    public static int CalculateDeclineNplRelationshipDelta(DavevErizezuvInvitePayload? payload) => payload switch
    {
        null => -1,
        { NplRelationshipAtInvite: > 69 } or { InviteScore: > 74 } => -3,
        { NplRelationshipAtInvite: < 35, InviteScore: < 50 } => -1,
        _ => -2
    };

    /// <returns>Percent.</returns>
    public static int CalculateGuestPerformerSelectionChance(DavevErizezuvInvitePayload? payload, string response)
    {
        // A missing payload or a score of 4 or less starts at 5, and a high score is cut to 90
        // before the bonus is added.
        var chance = payload is { InviteScore: > 4 } ? Math.Min(payload.InviteScore, 90) : 5;
        // The clamp leaves room for luck at the top: a score of 95 is cut to 90, "Accept" makes it
        // 100, and the result is 95. With no payload, "Professional" gives 5 + 4 = 9.
        return Math.Clamp(chance + (Same(response, "Accept") ? 10 : Same(response, "Professional") ? 4 : 0), 5, 95);
    }

    /// <summary>
    /// Does nothing when the payload names no inviting artist, since there is then nobody whose
    /// relationship could change.
    /// </summary>
    public static void ApplyGuestPerformerRelationshipDelta(DavevErizezuvInvitePayload? payload, int delta)
    {
        if (string.IsNullOrEmpty(payload?.InvitingNpcName))
            return;
        PlayerActions.updateRelationship(delta, payload.InvitingNpcName);
        Tell($"Guest performer NPC relationship changed by {delta} for {payload.InvitingNpcName}");
    }

    /// <summary>The day of the game stands in the calendar, once for each role that was taken.</summary>
    public static void EnsureCalendarEventForBookedInvite(int inviteRowId, string role)
    {
        // The history row supplies the date and the id that ties the calendar entry to this
        // invite, so nothing can be booked without it.
        if (Db.QueryFirstRecord<DavevErizezuvFootballGameHistory>("SELECT * FROM DavevErizezuvFootballGameHistory WHERE InviteRowId = ? LIMIT 1", inviteRowId) is not { } history)
        {
            Warn($"Could not add calendar event; no history row found for invite {inviteRowId}.");
            return;
        }
        role = Or(role, history.Role);
        var date = GetCalendarDate(history.GameWeek, history.GameYear, history.GameDay, history.EventDateIso);
        // Removes an earlier entry for the same history and role before booking, so a repeated
        // call replaces the entry instead of doubling it.
        Db.Execute("DELETE FROM CalendarEvents WHERE EventType = ? AND ThirdPartyID = ? AND ThirdPartyType = ?", EventPack, history.HistoryID, role);
        GameCalendar.Book(date, new CalendarEvent { EventType = EventPack, ThirdPartyID = history.HistoryID, ThirdPartyType = role, EventName = GetCalendarEventName(role), Purpose = "Booked as " + role });
        Tell($"Calendar event booked: {GetCalendarEventName(role)} ({role}) on {date:yyyy-MM-dd} history={history.HistoryID}");
    }

    /// <summary>
    /// Offers the bookings as promises to whoever checks for clashes. The role stored in
    /// ThirdPartyType decides whether the day is brief, which holds for an attendee and not for a
    /// performer. The kind ShowPromise is what PromisedElsewhere uses to leave these out.
    /// </summary>
    internal static IEnumerable<Promise> Booked(DateTime from, DateTime to) => GameCalendar.Booked(from, to).Where(row => row.EventType == EventPack).Select(row =>
    {
        var day = GameCalendar.FromSeconds(row.EventDate);
        return new Promise(ShowPromise, row.EventName, day, day) { IsBrief = row.ThirdPartyType == AttendeeRole, IsEvening = true };
    });

    /// <summary>What keeps the player from being on the game's stage; none when they are free.</summary>
    private static Promise? PromisedElsewhere(int gameYear) =>
        GameDay(gameYear) is var day ? Promises.Between(day, day).Find(promise => (promise.IsEvening || !promise.IsBrief) && promise.Kind != ShowPromise) : null;

    /// <summary>
    /// A stored date that can be read wins and loses its time of day; otherwise the date is worked
    /// out from week, year and day.
    /// </summary>
    public static DateTime GetCalendarDate(int week, int year, int day, string? eventDateIso) =>
        StoredDate.Read(eventDateIso)?.Date ?? GameCalendar.DateOf(week, year, day);

    public static string GetCalendarEventName(string? role) =>
        Same(role, HeadlinerRole) ? GameName + " Halftime Headliner" : Same(role, GuestPerformerRole) ? GameName + " Guest Performance" : GameName;

    /// <summary>
    /// Creates the preparation for an accepted show, or refreshes the one this invite already has.
    /// An invite without a year of at least 1 falls back to the current game year.
    /// </summary>
    public static void EnsurePreparationForHeadlinerInvite(int inviteRowId, Invites? invite, DavevErizezuvInvitePayload? payload, bool creativeControlNegotiated)
    {
        var date = GetDavevErizezuvFootballGameDate(invite is { Year: >= 1 } ? invite.Year : GameManager.year);
        // One row is kept per InviteRowId. On a second call the date, history id and creative
        // control are renewed and the Created columns keep their first values. A "Completed"
        // status survives, and any other goes back to "Pending". The arguments are matched by
        // position, so a new column needs its placeholder and its value in the same place.
        Db.Execute("""
            INSERT INTO DavevErizezuvFootballGamePreparation (HistoryID, InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Status, CreativeControlNegotiated,
                CreatedWeekTotal, CreatedWeek, CreatedYear, CreatedDay, UpdatedAt)
            VALUES (?, ?, ?, ?, ?, ?, 'Pending', ?, ?, ?, ?, ?, CURRENT_TIMESTAMP)
            ON CONFLICT (InviteRowId) DO UPDATE SET HistoryID = excluded.HistoryID, GameYear = excluded.GameYear, GameWeek = excluded.GameWeek, GameDay = excluded.GameDay,
                EventDateIso = excluded.EventDateIso, CreativeControlNegotiated = excluded.CreativeControlNegotiated, UpdatedAt = excluded.UpdatedAt,
                Status = CASE Status WHEN 'Completed' THEN Status ELSE 'Pending' END
            """, GetHistoryIdForInviteRow(inviteRowId), inviteRowId, date.GameYear, date.GameWeek, date.GameDay, date.EventDateIso, creativeControlNegotiated,
            payload?.CreatedWeekTotal ?? GameManager.weekTotal, invite?.Week ?? GameManager.week, invite?.Year ?? GameManager.year, invite?.Day ?? GameManager.day);
    }

    public static void InsertHeadlinerBookingNplNews(int inviteRowId, bool negotiated)
    {
        // A year of 0 or less means no usable preparation year, and the news is then filed under
        // the current year.
        var year = GetPreparationGameYearForInvite(inviteRowId);
        var artist = Or(GameManager.bandName, "The halftime artist");
        InsertNplNews($"headliner-booking-{inviteRowId}", year > 0 ? year : GameManager.year, "Halftime", null, null, artist + " booked for Derid Odudazer halftime show",
            $"{artist}'s team accepted the {GameName} halftime platform" + (negotiated ? " after negotiating extra creative control for the show." : ", giving the NPL title-game broadcast its headline music slot."), 70);
    }

    /// <summary>
    /// Follows the answer and not the result: a guest who accepts and loses the roll still hears
    /// the positive cue, while a clash with another promise gives the negative one.
    /// </summary>
    public static void PlayDavevErizezuvInviteResponseCue(bool accepted) =>
        PlayDavevErizezuvCue(accepted ? DavevErizezuvSoundCue.ReactionSmallPositive : DavevErizezuvSoundCue.ReactionLightNegative);

    private static void HandleAttendeeResponse(int inviteRowId, Invites invite, DavevErizezuvInvitePayload? payload, string response, bool accepted)
    {
        // Accepting brings 3. Declining costs 1 to 3, depending on the relationship and score in
        // the payload, and 1 without a payload.
        ApplyNplRelationshipDelta(accepted ? 3 : CalculateDeclineNplRelationshipDelta(payload));
        Record(inviteRowId, invite, payload, response, accepted, response);
        if (accepted)
            EnsureCalendarEventForBookedInvite(inviteRowId, AttendeeRole);
        SendDavevErizezuvInviteVedizaEvent(payload, accepted, accepted, null);
    }

    /// <returns>The history's id.</returns>
    private static int Record(int inviteRowId, Invites invite, DavevErizezuvInvitePayload? payload, string status, bool accepted, string answer)
    {
        var history = RecordInviteHistory(inviteRowId, invite, payload, status, accepted);
        // An invite without a payload is tracked as an attendee's. Answer can differ from the
        // status in the history, as with "Accept" and "NotSelected".
        TrackDavevErizezuvEvent("super_terrific_invite_responded", "SUPER_TERRIFIC_INVITE_RESPONDED", payload?.Role ?? AttendeeRole, answer, inviteRowId, history, invite.InviteType, payload, null);
        return history;
    }

    /// <summary>
    /// Sends the text as it stands in lastInviteResponseFollowUpText, so the caller has to set that
    /// first.
    /// </summary>
    private static void TellWorldOfAnswer(DavevErizezuvInvitePayload payload, bool accepted, bool selected, int inviteRowId)
    {
        SendDavevErizezuvInviteVedizaEvent(payload, accepted, selected, lastInviteResponseFollowUpText);
        SendDavevErizezuvInviteZeroRiziEvent(payload, accepted, selected, lastInviteResponseFollowUpText, 0, inviteRowId, 0);
    }

    /// <summary>From the card's choice. The text that follows is known only now.</summary>
    internal static bool Apply(EffectData data)
    {
        if (!HandleInviteResponse(data.textValue))
            return false;
        // A blank text leaves the follow-up already on the card in place. An attendee's answer
        // normally ends here, since its handler writes none.
        if (!string.IsNullOrWhiteSpace(lastInviteResponseFollowUpText) && data.outcomeContext is { } outcome)
            outcome.FollowUpText = lastInviteResponseFollowUpText;
        return true;
    }
}
