/*
 * Draws the yearly invitations to the game for three roles. ProcessWeeklyInviteRollsForCurrentWeek
 * leads into one EnsureAnnual method per role, and these share a path: take the score, let Rewrite
 * refresh an open invitation and stop there, else ask Obstacle for a reason not to roll, then
 * roll, store the year and create the invitation if the roll is won. Attempt runs that path in one
 * transaction. That a year was rolled is remembered in two places, a player stat and the history
 * table, and HasRolled accepts either.
 */
namespace KEL;

/// <summary>
/// Whom the league invites: in the five weeks before the game each role is rolled once. While an invitation is open it isn't
/// rolled again, but written anew to fit the player as they stand now.
/// </summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>
    /// Counted back from the week of the game, which itself lies outside the window.
    /// </summary>
    private const int InviteWindowWeeksBeforeGame = 5;
    private const int EarlyRoleMinCareerLevel = 5;
    private const int HeadlinerMinCareerLevel = 8;
    private const int HeadlinerVeteranCareerLevel = 7;
    /// <summary>
    /// Counts only together with level 7: the long career makes up for the one level missing to 8.
    /// </summary>
    private const int HeadlinerVeteranCareerYears = 10;
    private const int HeadlinerMinCareerYears = 5;
    private const int GuestPerformerRepeatCooldownYears = 4;
    private const int HeadlinerRepeatCooldownYears = 7;

    /// <summary>
    /// These stats hold just the last year rolled, not a list of years. Under a changed key the
    /// stored year is no longer found, and HasRolled has only the history to go by, which knows
    /// nothing of lost rolls.
    /// </summary>
    private const string AttendeeRollStat = "davevErizezuvFootballGame.attendeeInviteLastRolledYear";
    private const string GuestPerformerRollStat = "davevErizezuvFootballGame.guestPerformerInviteLastRolledYear";
    private const string HeadlinerRollStat = "davevErizezuvFootballGame.headlinerInviteLastRolledYear";

    public static void ProcessWeeklyInviteRollsForCurrentWeek()
    {
        // Comes first, so that the scores and checks below read the state it leaves. The three
        // rolls then have a transaction each: when one fails, the next still runs.
        ReconcileDavevErizezuvRoleExclusivityForYear(GameManager.year);
        EnsureAnnualAttendeeInviteConsidered(force: false);
        EnsureAnnualGuestPerformerInviteConsidered(force: false);
        EnsureAnnualHeadlinerInviteConsidered(force: false);
    }

    /// <summary>
    /// Takes the weekly path for one role, without the reconciling. Calling it again in the same
    /// year rolls nothing new: an open invitation is rewritten, and a year already rolled stops at
    /// Obstacle.
    /// </summary>
    public static void EnsureTestInvitesSeeded() => EnsureAnnualAttendeeInviteConsidered(force: false);
    public static void EnsureGuestPerformerInvitesSeeded() => EnsureAnnualGuestPerformerInviteConsidered(force: false);
    public static void EnsureHeadlinerInvitesSeeded() => EnsureAnnualHeadlinerInviteConsidered(force: false);

    /// <param name="force">For developers: whatever stands against it, the roll is won.</param>
    public static void EnsureAnnualAttendeeInviteConsidered(bool force)
    {
        // Called before the score is taken and outside Attempt, so a failed roll doesn't take this
        // step back with it.
        TurnTable.Settle("halftime.attendee", () => ProcessDueAcceptedAttendeeInvites());
        Attempt("Could not consider attendee invite: ", () =>
        {
            var score = CalculateAttendeeInviteScore();
            // The order matters. An open invitation ends the method even when force is set; force
            // only passes over Obstacle. Skip logs the reason and returns true, which is what lets
            // it stand in the condition.
            if (TryCanonicalizePendingInvite(score) || !force && Obstacle(AttendeeRole) is { } reason && Skip("Attendee", reason))
                return;
            var isWon = Roll("Attendee", score, CalculateAttendeeInviteChance(score.Score), force);
            // Stored whether the roll was won or lost, else a lost one would be repeated every
            // week of the window. It shares the transaction with CreateInvite, so if creating
            // fails the year counts as not rolled.
            MarkAttendeeInviteRolledThisYear(GameManager.year);
            if (isWon)
                CreateInvite(PickInviteSeed(score), score);
        });
    }

    public static void EnsureAnnualGuestPerformerInviteConsidered(bool force) => Attempt("Could not seed guest performer invite: ", () =>
    {
        // The score also settles which act does the inviting, so the chance, the wording and the
        // log line speak of the same one.
        var score = CalculateGuestPerformerInviteScore();
        if (TryCanonicalizePendingGuestPerformerInvite(score) || !force && Obstacle(GuestPerformerRole) is { } reason && Skip("Guest performer", reason))
            return;
        var isWon = Roll("Guest performer", score, CalculateGuestPerformerInviteChance(score), force, " npc=" + score.InvitingNpcName);
        MarkGuestPerformerInviteRolledThisYear(GameManager.year);
        if (isWon)
            CreateInvite(PickGuestPerformerInviteSeed(score), score, GuestPerformerInviteType);
    });

    public static void EnsureAnnualHeadlinerInviteConsidered(bool force) => Attempt("Could not seed headliner invite: ", () =>
    {
        var score = CalculateHeadlinerInviteScore();
        if (TryCanonicalizePendingHeadlinerInvite(score) || !force && Obstacle(HeadlinerRole) is { } reason && Skip("Headliner", reason))
            return;
        // The chance can be 0 here, and then only force wins.
        var isWon = Roll("Headliner", score, CalculateHeadlinerInviteChance(score), force);
        MarkHeadlinerInviteRolledThisYear(GameManager.year);
        if (isWon)
            CreateInvite(PickHeadlinerInviteSeed(score), score, HeadlinerInviteType);
    });

    /// <summary>
    /// From five weeks before the game, but not before week 1, up to the week before it. With the
    /// game in week 6 that is weeks 1 to 5; in week 3, weeks 1 and 2; in week 1 no week fits.
    /// </summary>
    public static bool IsInAttendeeInviteWindow(int gameYear, int currentWeek)
    {
        var game = GetDavevErizezuvFootballGameDate(gameYear).GameWeek;
        return currentWeek >= Math.Max(1, game - InviteWindowWeeksBeforeGame) && currentWeek < game;
    }

    /// <summary>
    /// The reason is empty exactly when the player is eligible, and the result is read from it.
    /// </summary>
    public static bool MeetsEarlyRoleCareerEligibility(out string reason)
    {
        var level = GetPlayerCareerLevel();
        reason = level >= EarlyRoleMinCareerLevel ? "" : $"career level {level} < required {EarlyRoleMinCareerLevel}.";
        return reason == "";
    }

    public static bool MeetsHeadlinerCareerEligibility(out string reason)
    {
        var (level, years) = (GetPlayerCareerLevel(), GetPlayerCareerYears());
        // Two tests follow each other: level 8, or level 7 with 10 years, and then at least 5
        // years in either case. Level 7 with 9 years fails the first, level 9 with 4 years fails
        // the second, level 7 with 10 years passes both.
        var isKnown = level >= HeadlinerMinCareerLevel || level >= HeadlinerVeteranCareerLevel && years >= HeadlinerVeteranCareerYears;
        reason = !isKnown ? $"career level {level} < required {HeadlinerMinCareerLevel} (or {HeadlinerVeteranCareerLevel} with {HeadlinerVeteranCareerYears}+ career years)."
            : years < HeadlinerMinCareerYears ? $"career age {years} yr < required {HeadlinerMinCareerYears} yr." : "";
        return reason == "";
    }

    public static bool GetHeadlinerCareerEligibility() => MeetsHeadlinerCareerEligibility(out _);

    /// <summary>
    /// Being selected is enough to start the rest, even if the performance isn't recorded. A guest
    /// of year 10 has 1 year left in year 13 and is free in year 14.
    /// </summary>
    public static bool IsGuestPerformerOnRepeatCooldown(int currentGameYear, out int yearsRemaining, out int lastGuestYear) =>
        IsOnCooldown("Role = 'Guest Performer' AND ResponseStatus IN ('Selected', 'Performed')", GuestPerformerRepeatCooldownYears, currentGameYear, out yearsRemaining, out lastGuestYear);

    /// <summary>
    /// Only a completed show starts this rest. After a show in year 10 the player is free again in
    /// year 17.
    /// </summary>
    public static bool IsHeadlinerOnRepeatCooldown(int currentGameYear, out int yearsRemaining, out int lastHeadlinerYear) =>
        IsOnCooldown("Role = 'Headliner' AND ResponseStatus = 'HeadlinerCompleted'", HeadlinerRepeatCooldownYears, currentGameYear, out yearsRemaining, out lastHeadlinerYear);

    public static bool HasRolledAttendeeInviteThisYear(int gameYear) => HasRolled(AttendeeRollStat, AttendeeRole, gameYear);
    public static bool HasRolledGuestPerformerInviteThisYear(int gameYear) => HasRolled(GuestPerformerRollStat, GuestPerformerRole, gameYear);
    public static bool HasRolledHeadlinerInviteThisYear(int gameYear) => HasRolled(HeadlinerRollStat, HeadlinerRole, gameYear);

    public static void MarkAttendeeInviteRolledThisYear(int year) => PlayerStatsService.SetStat(AttendeeRollStat, year);
    public static void MarkGuestPerformerInviteRolledThisYear(int year) => PlayerStatsService.SetStat(GuestPerformerRollStat, year);
    public static void MarkHeadlinerInviteRolledThisYear(int year) => PlayerStatsService.SetStat(HeadlinerRollStat, year);

    /// <summary>
    /// The wording is picked anew from the present score, so the title of an open invitation can
    /// change from week to week. The same holds for the headliner's below.
    /// </summary>
    public static bool TryCanonicalizePendingInvite(AttendeeInviteScore score) =>
        Rewrite(AttendeeInviteType, _ => BuildInvitePayload(PickInviteSeed(score), score));

    /// <summary>It keeps its wording.</summary>
    public static bool TryCanonicalizePendingGuestPerformerInvite(GuestPerformerInviteScore score) => Rewrite(GuestPerformerInviteType, invite =>
        BuildGuestPerformerInvitePayload(TryFindGuestPerformerInviteSeed(TryParsePayload(invite.String2)?.VariantKey) ?? PickGuestPerformerInviteSeed(score), score));

    public static bool TryCanonicalizePendingHeadlinerInvite(HeadlinerInviteScore score) =>
        Rewrite(HeadlinerInviteType, _ => BuildHeadlinerInvitePayload(PickHeadlinerInviteSeed(score), score));

    /// <summary>What is done is done whole; a failure costs only this roll, and the next look tries again.</summary>
    private static void Attempt(string failure, Action work)
    {
        try
        {
            // The work is a lambda so that its early return ends the transaction normally, without
            // an error.
            Db.InTransaction(work);
        }
        catch (Exception e)
        {
            // The exception ends here; callers get no sign of the failure beyond this warning.
            Warn(failure + e.Message);
        }
    }

    /// <summary>Why the role isn't rolled now; none when it is.</summary>
    private static string? Obstacle(string role)
    {
        // The first obstacle found is the one that gets logged, so the order decides what the log
        // says, not whether the role is rolled.
        var year = GameManager.year;
        if (!IsInAttendeeInviteWindow(year, GameManager.week))
            return "not in invite window.";
        if (!(role == HeadlinerRole ? MeetsHeadlinerCareerEligibility(out var reason) : MeetsEarlyRoleCareerEligibility(out reason)))
            return reason;
        // Only the two stage roles are held back by another promise; an attendee is invited all
        // the same.
        if (role != AttendeeRole && PromisedElsewhere(year) is { } promise)
            return $"the player has promised that day to {promise.Name}.";
        if (role == GuestPerformerRole && IsGuestPerformerOnRepeatCooldown(year, out var rest, out var last))
            return $"guest cooldown active after year {last}. Years remaining: {rest}.";
        if (role == HeadlinerRole && IsHeadlinerOnRepeatCooldown(year, out rest, out last))
            return $"headline cooldown active after year {last}. Years remaining: {rest}.";
        var isRolled = role switch
        {
            GuestPerformerRole => HasRolledGuestPerformerInviteThisYear(year),
            HeadlinerRole => HasRolledHeadlinerInviteThisYear(year),
            _ => HasRolledAttendeeInviteThisYear(year)
        };
        return isRolled ? "already considered this year." : null;
    }

    /// <summary>
    /// Returns true in all cases, for use inside the conditions above.
    /// </summary>
    private static bool Skip(string name, string reason)
    {
        Tell($"{name} invite roll skipped; {reason}");
        return true;
    }

    private static bool Roll(string name, AttendeeInviteScore score, int chance, bool force, string more = "")
    {
        var roll = Rand.Int(0, 100);
        // A forced roll is logged as 0, while naturalSuccess still tells what the drawn number
        // would have brought.
        Tell($"{name} invite roll year={GameManager.year} score={score.Score} chance={chance} roll={(force ? 0 : roll)} naturalSuccess={roll < chance} autoMeet=False reason={score.InviteReason}{more}");
        return force || roll < chance;
    }

    /// <summary>
    /// The stat covers lost rolls, which leave no history row; the history covers invitations that
    /// came about without the stat being set.
    /// </summary>
    private static bool HasRolled(string stat, string role, int gameYear) => PlayerStatsService.GetInt(stat, 0) == gameYear
        || Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory WHERE GameYear = ? AND Role = ?", gameYear, role) > 0;

    private static bool IsOnCooldown(string appearances, int years, int currentGameYear, out int yearsRemaining, out int lastYear)
    {
        // Only earlier years count, so an appearance in the current year doesn't start the rest.
        // Without any, MAX is null and becomes 0, which means no rest below.
        lastYear = Db.ExecuteScalar<int>($"SELECT COALESCE(MAX(GameYear), 0) FROM DavevErizezuvFootballGameHistory WHERE {appearances} AND GameYear < ?", currentGameYear);
        yearsRemaining = lastYear > 0 ? Math.Max(lastYear + years - currentGameYear, 0) : 0;
        return yearsRemaining > 0;
    }

    /// <summary>The newest open invitation of a type says what is true now; others of the type go.</summary>
    private static bool Rewrite(string inviteType, Func<Invites, DavevErizezuvInvitePayload> write)
    {
        // No answer yet is what makes an invitation open. Newest first, so index 0 is the one that
        // is kept.
        var open = Db.Query<Invites>("SELECT *, rowid AS rowid FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL ORDER BY rowid DESC", inviteType);
        if (open.Count == 0)
            return false;
        // The old row is handed over so that the guest performer's payload can keep the variant
        // stored in it.
        var payload = write(open[0]);
        // The row in memory follows the table, since it is passed on to the history below.
        open[0].String1 = payload.InviteTitle;
        Db.Execute("UPDATE Invites SET String1 = ?, String2 = ? WHERE rowid = ?", payload.InviteTitle, WritePayload(payload), open[0].rowid);
        RecordInviteHistory(open[0].rowid, open[0], payload, "Pending");
        foreach (var invite in open.Skip(1))
            RemoveExtraPendingInvite(invite);
        return true;
    }

    private static void RemoveExtraPendingInvite(Invites invite)
    {
        // Only a history still pending is changed; one with another outcome keeps it.
        Db.Execute("UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Superseded', UpdatedAt = CURRENT_TIMESTAMP WHERE InviteRowId = ? AND ResponseStatus = 'Pending'", invite.rowid);
        var payload = TryParsePayload(invite.String2);
        TrackSuperseded(Or(payload?.Role, GetRoleForInviteType(invite.InviteType)), invite.rowid, GetHistoryIdForInviteRow(invite.rowid), invite.InviteType, payload, null);
        // Gives the row a response, so the query in Rewrite no longer finds it.
        CloseSuperseded(invite.rowid);
    }
}
