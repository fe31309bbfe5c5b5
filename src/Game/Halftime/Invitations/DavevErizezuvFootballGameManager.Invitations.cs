/*
 * Passes static invitation calls on to the types that do the work, so a caller can hold a role
 * name, an invite type or a row id instead of a role object. Role names become objects through
 * InviteRole.Named and invite types through InviteRole.OfType. OfType may give null, and the
 * methods here meet that in different ways: the attendee role, an empty array, false, or no
 * action. InviteCards deals with the event cards, InviteAnswer with the reply, and GameInvite with
 * payloads and history. The two answer handlers also store their result in InviteAnswer.FollowUp.
 */
namespace KEL;

/// <summary>Doors to invitations: <see cref="InviteRole"/>, <see cref="GameInvite"/>, <see cref="InviteCards"/>, <see cref="InviteAnswer"/>.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>
    /// The namespace prefix is needed: inside this class the bare name means the string constant
    /// itself, which has no Title, so the role type can be reached only by its qualified name.
    /// </summary>
    public const string AttendeeRole = KEL.AttendeeRole.Title;
    public const string GuestPerformerRole = KEL.GuestPerformerRole.Title;
    public const string HeadlinerRole = KEL.HeadlinerRole.Title;
    /// <summary>
    /// GameName and the role title must both stay compile-time constants, since a const
    /// interpolated string accepts nothing else. The text is also the key that InviteRole.OfType
    /// looks up, so a changed title changes which role an invite type leads to.
    /// </summary>
    public const string AttendeeInviteType = $"{GameName} {AttendeeRole}";
    public const string GuestPerformerInviteType = $"{GameName} {GuestPerformerRole}";
    public const string HeadlinerInviteType = $"{GameName} {HeadlinerRole}";
    public const string PreparationInviteType = InviteCards.PreparationType;

    /// <summary>
    /// Reads InviteAnswer.OpenRow anew at each access. Copy it to a local when several steps must
    /// work on the same row.
    /// </summary>
    public static int activeInviteRowId => InviteAnswer.OpenRow;
    public static TestInviteSeed[] TestInvites => InviteRole.Attendee.Wordings;
    public static TestInviteSeed[] GuestPerformerInvites => InviteRole.GuestPerformer.Wordings;
    public static TestInviteSeed[] HeadlinerInvites => InviteRole.Headliner.Wordings;

    /// <summary>
    /// Positive is defined by exclusion: whatever WordOf returns counts as acceptance unless it is
    /// exactly "Decline", compared with case. A new kind of refusal must therefore be turned into
    /// that word by WordOf, or it will be taken for a yes.
    /// </summary>
    public static bool IsPositiveInviteResponse(string? response) => InviteAnswer.WordOf(response) != "Decline";
    public static string NormalizePositiveInviteResponse(string? response) => InviteAnswer.WordOf(response);
    /// <summary>
    /// A missing payload hands a null role to the comparison instead of throwing here.
    /// </summary>
    public static bool IsGuestPerformerPayload(DavevErizezuvInvitePayload? payload) => BigGame.Same(payload?.Role, GuestPerformerRole);
    public static bool IsHeadlinerPayload(DavevErizezuvInvitePayload? payload) => BigGame.Same(payload?.Role, HeadlinerRole);
    public static bool HandleInviteResponse(string? response) => InviteAnswer.Give(response);
    /// <summary>
    /// The row id is set by initialiser because the constructor takes just the invite and its
    /// payload. Whatever Answer returns replaces the previous FollowUp; if Answer throws, the
    /// assignment is not reached and the earlier value stays.
    /// </summary>
    public static void HandleGuestPerformerResponse(int inviteRowId, Invites invite, DavevErizezuvInvitePayload payload, string response, bool accepted) =>
        InviteAnswer.FollowUp = InviteRole.GuestPerformer.Answer(new(invite, payload) { RowId = inviteRowId }, response, accepted);
    /// <summary>
    /// Works like the guest performer's handler and writes to the same FollowUp, so of two answers
    /// handled in a row the later text is the one left.
    /// </summary>
    public static void HandleHeadlinerResponse(int inviteRowId, Invites invite, DavevErizezuvInvitePayload payload, string response, bool accepted) =>
        InviteAnswer.FollowUp = InviteRole.Headliner.Answer(new(invite, payload) { RowId = inviteRowId }, response, accepted);
    public static int CalculateDeclineNplRelationshipDelta(DavevErizezuvInvitePayload? payload) => KEL.AttendeeRole.LossByDeclining(payload);
    public static int CalculateGuestPerformerSelectionChance(DavevErizezuvInvitePayload? payload, string response) =>
        KEL.GuestPerformerRole.SelectionChance(payload, response);
    public static void ApplyGuestPerformerRelationshipDelta(DavevErizezuvInvitePayload? payload, int delta) =>
        KEL.GuestPerformerRole.ChangeRelationship(payload, delta);
    /// <summary>
    /// A null, empty or blank role goes to Book as null, meaning that the caller named none. Any
    /// other text is resolved by InviteRole.Named first, so Book receives a role object and not a
    /// string.
    /// </summary>
    public static void EnsureCalendarEventForBookedInvite(int inviteRowId, string role) =>
        GameBooking.Book(inviteRowId, string.IsNullOrWhiteSpace(role) ? null : InviteRole.Named(role));
    public static DateTime GetCalendarDate(int week, int year, int day, string? eventDateIso) => GameBooking.DateOf(week, year, day, eventDateIso);
    /// <summary>
    /// Asks for a match that ignores case, so "headliner" and "Headliner" are looked up alike.
    /// GetInviteTypeForRole gives no comparison and relies on the default of Named.
    /// </summary>
    public static string GetCalendarEventName(string? role) => InviteRole.Named(role, StringComparison.OrdinalIgnoreCase).CalendarName;
    public static void EnsurePreparationForHeadlinerInvite(int inviteRowId, Invites? invite,
        DavevErizezuvInvitePayload? payload, bool creativeControlNegotiated) =>
        ShowPreparation.Open(inviteRowId, invite, payload, creativeControlNegotiated);
    public static void InsertHeadlinerBookingNplNews(int inviteRowId, bool negotiated) => KEL.HeadlinerRole.AnnounceInLeague(inviteRowId, negotiated);
    public static void PlayDavevErizezuvInviteResponseCue(bool accepted) => InviteAnswer.PlayCue(accepted);
    public static void EnsureGameEventsSeeded() => InviteCards.Write(InviteRole.Attendee);
    public static void EnsureGuestPerformerGameEventsSeeded() => InviteCards.Write(InviteRole.GuestPerformer);
    public static void EnsureHeadlinerGameEventsSeeded() => InviteCards.Write(InviteRole.Headliner);
    public static void EnsureInviteGameEventsSeededForRow(int inviteRowId) => InviteCards.WriteFor(inviteRowId);
    public static void LaunchInviteEvent(int inviteRowId) => InviteCards.Open(inviteRowId);
    public static int ResolveInviteRowIdForLaunch(int inviteRowId) => InviteCards.RowToOpen(inviteRowId);
    public static GameEvent? LoadInviteGameEvent(int inviteRowId) => InviteCards.Load(inviteRowId);
    public static bool HasInvitePayloadVariant(int inviteRowId) => InviteCards.HasWording(inviteRowId);
    public static string GetInviteFlagForRow(int inviteRowId) => InviteCards.RoleOf(inviteRowId).Flag;
    public static string? ReplaceDavevErizezuvPlaceholders(string? text) => InviteCards.Fill(text);
    public static string? ReplaceDavevErizezuvPlaceholders(string? text, DavevErizezuvInvitePayload? payload) => InviteCards.Fill(text, payload);
    /// <summary>
    /// Option takes a wording as its first argument. The attendee and guest performer versions have
    /// none from their caller and pass an empty one, while BuildHeadlinerOption passes the invite
    /// it was given.
    /// </summary>
    public static GameOption BuildOption(string optionText, string response, bool accepted) =>
        InviteRole.Attendee.Option(new(), optionText, response, accepted);
    public static GameOption BuildGuestPerformerOption(string optionText, string response, bool accepted) =>
        InviteRole.GuestPerformer.Option(new(), optionText, response, accepted);
    public static GameOption BuildHeadlinerOption(TestInviteSeed invite, string optionText, string response, bool accepted) =>
        InviteRole.Headliner.Option(invite, optionText, response, accepted);
    /// <summary>
    /// The caller states both facts outright, whether terms were negotiated and whether preparation
    /// opens. Use this one when the preparation window may be closed.
    /// </summary>
    public static string BuildHeadlinerAcceptanceCopy(string? variantKey, bool negotiated, bool preparationWindowOpens) =>
        KEL.HeadlinerRole.FollowUp(variantKey, negotiated, preparationWindowOpens);
    /// <summary>
    /// Here the negotiated flag is worked out from the response, and preparation is taken to be
    /// open whatever the date. A null payload gives a null variant key, which FollowUp has to
    /// accept.
    /// </summary>
    public static string BuildHeadlinerResponseFollowUp(DavevErizezuvInvitePayload? payload, string response) =>
        KEL.HeadlinerRole.FollowUp(payload?.VariantKey, KEL.HeadlinerRole.IsNegotiated(response), isPreparationOpen: true);
    /// <summary>
    /// The selected flag comes from the caller; no chance is rolled here. SelectionChance is a
    /// separate call, so the roll must be settled before this text is asked for.
    /// </summary>
    public static string BuildGuestPerformerResponseFollowUp(DavevErizezuvInvitePayload? payload, string response, bool selected) =>
        KEL.GuestPerformerRole.FollowUp(payload, response, selected);
    public static void CreateInvite(TestInviteSeed invite, AttendeeInviteScore inviteScore) => GameInvite.Create(InviteRole.Attendee, invite, inviteScore);
    /// <summary>
    /// An invite type that OfType doesn't know creates an attendee invitation instead of failing,
    /// so a misspelt type shows up as the wrong role and not as an error.
    /// </summary>
    public static void CreateInvite(TestInviteSeed invite, AttendeeInviteScore inviteScore, string inviteType) =>
        GameInvite.Create(InviteRole.OfType(inviteType) ?? InviteRole.Attendee, invite, inviteScore);
    public static DavevErizezuvInvitePayload BuildInvitePayload(TestInviteSeed invite, AttendeeInviteScore score) => InviteRole.Attendee.Payload(invite, score);
    public static DavevErizezuvInvitePayload BuildGuestPerformerInvitePayload(TestInviteSeed invite, GuestPerformerInviteScore score) =>
        InviteRole.GuestPerformer.Payload(invite, score);
    public static DavevErizezuvInvitePayload BuildHeadlinerInvitePayload(TestInviteSeed invite, HeadlinerInviteScore score) =>
        InviteRole.Headliner.Payload(invite, score);
    public static DavevErizezuvInvitePayload? TryParsePayload(string? payloadJson) => GameInvite.Parse(payloadJson);
    public static DavevErizezuvInvitePayload? TryLoadInvitePayloadForRow(int inviteRowId) => GameInvite.PayloadOf(inviteRowId);
    public static int GetHistoryIdForInviteRow(int inviteRowId) => GameInvite.HistoryIdOf(inviteRowId);
    /// <summary>
    /// Without an invite nothing is written and the result is 0, which stands for no history row. A
    /// null accepted value, the default, means that no answer has been given.
    /// </summary>
    public static int RecordInviteHistory(int inviteRowId, Invites? invite,
        DavevErizezuvInvitePayload? payload, string responseStatus, bool? accepted = null) =>
        invite is null ? 0 : new GameInvite(invite, payload) { RowId = inviteRowId }.Record(responseStatus, accepted);
    /// <summary>
    /// For callers that have no Invites object at hand: title, type and creation date are passed
    /// one by one, and all of them go on unchanged.
    /// </summary>
    public static int RecordInviteHistory(int inviteRowId, string inviteTitle, DavevErizezuvInvitePayload? payload,
        string responseStatus, bool? accepted, string? inviteType, int createdWeek, int createdYear, int createdDay) =>
        GameInvite.Record(inviteRowId, inviteTitle, payload, responseStatus, accepted, inviteType, createdWeek, createdYear, createdDay);
    public static void TrackDavevErizezuvEvent(string eventName, string challengeEventType, string? role, string status, int inviteRowId,
        int historyId, string? inviteType, DavevErizezuvInvitePayload? payload, DavevErizezuvFootballGameHistory? history) =>
        InviteTracking.Track(eventName, challengeEventType, role, status, inviteRowId, historyId, inviteType, payload, history);
    /// <summary>
    /// Gives the role's Word, the form used for analytics, where GetRoleForInviteType gives its
    /// Name. The two are separate properties and shouldn't be exchanged.
    /// </summary>
    public static string NormalizeAnalyticsRole(string? role) => InviteRole.Named(role, StringComparison.OrdinalIgnoreCase).Word;
    /// <summary>
    /// An unknown or null type is read as attendee here, whereas the two priority lists below
    /// answer it with an empty array.
    /// </summary>
    public static string GetRoleForInviteType(string? inviteType) => (InviteRole.OfType(inviteType) ?? InviteRole.Attendee).Name;
    public static string GetInviteTypeForRole(string? role) => InviteRole.Named(role).InviteType;
    /// <summary>
    /// A null role from OfType yields an empty array, so callers can loop without a check. Names
    /// are copied into an array of their own, which keeps the role's list out of the caller's
    /// reach.
    /// </summary>
    public static string[] GetHigherPriorityRoles(string? inviteType) => [.. (InviteRole.OfType(inviteType)?.Higher ?? []).Select(role => role.Name)];
    public static string[] GetLowerPriorityRoles(string? inviteType) => [.. (InviteRole.OfType(inviteType)?.Lower ?? []).Select(role => role.Name)];
    public static bool HasActiveDavevErizezuvRole(string role, int gameYear) => InviteRole.Named(role).IsActive(gameYear);
    /// <summary>
    /// Comparing with true folds three outcomes into two: blocked gives true, while not blocked and
    /// unknown type both give false. An unknown type is thus let through.
    /// </summary>
    public static bool IsBlockedByHigherPriorityDavevErizezuvRole(string inviteType, int gameYear) =>
        InviteRole.OfType(inviteType)?.IsBlocked(gameYear) == true;
    public static bool HasPlayerHeadlinerBookingForYear(int gameYear) => KEL.HeadlinerRole.IsBooked(gameYear);
    public static void ReconcileDavevErizezuvRoleExclusivityForYear(int gameYear) => InviteRole.KeepHighest(gameYear);
    /// <summary>
    /// Does nothing when the type has no role. Its counterpart SupersedeDavevErizezuvRole goes
    /// through Named and takes the name of the winning role from its caller.
    /// </summary>
    public static void SupersedeLowerPriorityDavevErizezuvRoles(string? inviteType, int gameYear) => InviteRole.OfType(inviteType)?.SupersedeLower(gameYear);
    public static void SupersedeDavevErizezuvRole(string role, int gameYear, string supersededByRole) =>
        InviteRole.Named(role).GiveWay(gameYear, supersededByRole);
    public static void ProcessWeeklyInviteRollsForCurrentWeek() => GameWeek.RollInvites();
    /// <summary>
    /// Leaves the force argument at the default declared by Consider. The EnsureAnnual methods
    /// below reach the same method but make their caller choose.
    /// </summary>
    public static void EnsureTestInvitesSeeded() => InviteRole.Attendee.Consider();
    public static void EnsureGuestPerformerInvitesSeeded() => InviteRole.GuestPerformer.Consider();
    public static void EnsureHeadlinerInvitesSeeded() => InviteRole.Headliner.Consider();
    public static void EnsureAnnualAttendeeInviteConsidered(bool force) => InviteRole.Attendee.Consider(force);
    public static void EnsureAnnualGuestPerformerInviteConsidered(bool force) => InviteRole.GuestPerformer.Consider(force);
    public static void EnsureAnnualHeadlinerInviteConsidered(bool force) => InviteRole.Headliner.Consider(force);
    /// <summary>
    /// No role is passed on, so despite its name the answer is the same whichever role is being
    /// considered.
    /// </summary>
    public static bool IsInAttendeeInviteWindow(int gameYear, int currentWeek) => InviteRole.IsInvitedIn(gameYear, currentWeek);
    /// <summary>
    /// Inexperience holds the reason for a refusal, or null when there is none. Null becomes "" and
    /// the result is true; a text such as "too few shows" is copied to reason and the result is
    /// false. The out value is therefore set on both paths.
    /// </summary>
    public static bool MeetsEarlyRoleCareerEligibility(out string reason) => (reason = InviteRole.Attendee.Inexperience ?? "") == "";
    public static bool MeetsHeadlinerCareerEligibility(out string reason) => (reason = InviteRole.Headliner.Inexperience ?? "") == "";
    /// <summary>
    /// Tests for null directly, since there is no reason to hand back.
    /// </summary>
    public static bool GetHeadlinerCareerEligibility() => InviteRole.Headliner.Inexperience is null;
    /// <summary>
    /// IsResting supplies the result and both out values in one call, so the years left and the
    /// last year belong to the same answer.
    /// </summary>
    public static bool IsGuestPerformerOnRepeatCooldown(int currentGameYear, out int yearsRemaining, out int lastGuestYear) =>
        InviteRole.GuestPerformer.IsResting(currentGameYear, out yearsRemaining, out lastGuestYear);
    public static bool IsHeadlinerOnRepeatCooldown(int currentGameYear, out int yearsRemaining, out int lastHeadlinerYear) =>
        InviteRole.Headliner.IsResting(currentGameYear, out yearsRemaining, out lastHeadlinerYear);
    public static bool HasRolledAttendeeInviteThisYear(int gameYear) => InviteRole.Attendee.HasRolled(gameYear);
    public static bool HasRolledGuestPerformerInviteThisYear(int gameYear) => InviteRole.GuestPerformer.HasRolled(gameYear);
    public static bool HasRolledHeadlinerInviteThisYear(int gameYear) => InviteRole.Headliner.HasRolled(gameYear);
    /// <summary>
    /// Takes the year from the caller and not from the game clock. Pass the same year that was
    /// given to HasRolledAttendeeInviteThisYear, or the mark will be set for a different one.
    /// </summary>
    public static void MarkAttendeeInviteRolledThisYear(int year) => InviteRole.Attendee.MarkRolled(year);
    public static void MarkGuestPerformerInviteRolledThisYear(int year) => InviteRole.GuestPerformer.MarkRolled(year);
    public static void MarkHeadlinerInviteRolledThisYear(int year) => InviteRole.Headliner.MarkRolled(year);
    public static bool TryCanonicalizePendingInvite(AttendeeInviteScore score) => InviteRole.Attendee.RewriteOpen(score);
    public static bool TryCanonicalizePendingGuestPerformerInvite(GuestPerformerInviteScore score) => InviteRole.GuestPerformer.RewriteOpen(score);
    public static bool TryCanonicalizePendingHeadlinerInvite(HeadlinerInviteScore score) => InviteRole.Headliner.RewriteOpen(score);
    public static AttendeeInviteScore CalculateAttendeeInviteScore() => InviteRole.Attendee.Score();
    public static GuestPerformerInviteScore CalculateGuestPerformerInviteScore() => InviteRole.GuestPerformer.Score();
    public static HeadlinerInviteScore CalculateHeadlinerInviteScore() => InviteRole.Headliner.Score();
    /// <summary>
    /// Works from a bare number, where GetAttendeeInviteChance reads the Chance already held by a
    /// score object.
    /// </summary>
    public static int CalculateAttendeeInviteChance(int inviteScore) => AttendeeInviteScore.ChanceOf(inviteScore);
    /// <summary>
    /// No score means no chance: null gives 0, so a roll against it needs no check of its own. The
    /// headliner and attendee versions follow the same rule.
    /// </summary>
    public static int CalculateGuestPerformerInviteChance(GuestPerformerInviteScore? score) => score?.Chance ?? 0;
    public static int CalculateHeadlinerInviteChance(HeadlinerInviteScore? score) => score?.Chance ?? 0;
    public static int GetAttendeeInviteChance(AttendeeInviteScore? score) => score?.Chance ?? 0;
    public static string GetInviteReason(int score, int nplRelationship, int popularity, int previousAcceptedInvites) =>
        AttendeeInviteScore.Reason(score, nplRelationship, popularity, previousAcceptedInvites);
    public static string GetGuestPerformerInviteReason(int score, int npcRelationship, bool sameGenre) =>
        GuestPerformerInviteScore.Reason(score, npcRelationship, sameGenre);
    public static string GetHeadlinerInviteReason(int score, int nplRelationship, int popularity, int attendedInvites, int selectedGuestInvites) =>
        HeadlinerInviteScore.Reason(score, nplRelationship, popularity, attendedInvites, selectedGuestInvites);
    public static int GetHeadlinerLegacyInviteModifier() => GameHistory.LegacyModifier;
    public static Bands? PickGuestPerformerInvitingNpc() => GuestPerformerInviteScore.InvitingAct();
    /// <summary>
    /// The choice is made by the score, which carries the wording's key; the role then looks that
    /// key up. To change which text is picked, change the score's Wording and not this lookup.
    /// </summary>
    public static TestInviteSeed PickInviteSeed(AttendeeInviteScore score) => InviteRole.Attendee.Wording(score.Wording);
    public static TestInviteSeed PickGuestPerformerInviteSeed(GuestPerformerInviteScore score) => InviteRole.GuestPerformer.Wording(score.Wording);
    public static TestInviteSeed PickHeadlinerInviteSeed(HeadlinerInviteScore score) => InviteRole.Headliner.Wording(score.Wording);
    /// <summary>
    /// These four counts take no year, so they can't be narrowed to a single game by the caller.
    /// </summary>
    public static int GetPreviousAcceptedInviteCount() => GameHistory.Accepted;
    public static int GetPreviousDeclinedInviteCount() => GameHistory.Declined;
    public static int GetPreviousAttendedInviteCount() => GameHistory.Attended;
    public static int GetPreviousSelectedGuestPerformerInviteCount() => GameHistory.Guested;
    public static TestInviteSeed FindInviteSeed(string? key) => InviteRole.Attendee.Wording(key);
    public static TestInviteSeed FindGuestPerformerInviteSeed(string? key) => InviteRole.GuestPerformer.Wording(key);
    /// <summary>
    /// Declared nullable, unlike the other lookups, so use it where an unknown key has to be told
    /// apart from a known one.
    /// </summary>
    public static TestInviteSeed? TryFindGuestPerformerInviteSeed(string? key) => InviteRole.GuestPerformer.FindWording(key);
    public static TestInviteSeed FindHeadlinerInviteSeed(string? key) => InviteRole.Headliner.Wording(key);
}
