/*
 * Runs the close of a week around the big game: weekly invite rolls come first, and from the game
 * week on the game is played and everything tied to it is settled. ProcessShowDayIfDue is the
 * entry point and fixes the order. Accepted places are read from the history table, their gains
 * are applied, the outcome is written back to the same row, and a card is queued through TurnNews,
 * which OpenDay later shows. The status in the row is what keeps a place from being settled twice,
 * so gains, row update and card belong together.
 */
using System.Collections;
using System.Text.Json;

namespace KEL;

/// <summary>The end of each week, and above all of the one with the game: it is played, and everybody has their day.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>
    /// Kind given to the queued entries. DayCard.News holds the same text, so cards from either
    /// place carry one kind.
    /// </summary>
    internal const string DayNews = "Big Game";

    /// <summary>
    /// These three amounts are used in three places: the gains themselves, the list on the card and
    /// the columns of the history row. Changing them here keeps all three in step.
    /// </summary>
    private const int AttendedNplRelationshipDelta = 5;
    private const int AttendedArtistHypeDelta = 5;
    private const int AttendedUsaPopularityDelta = 1;

    /// <summary>What a week missed is made up for in the next one of the year.</summary>
    /// <param name="week">The week that ends.</param>
    public static IEnumerator ProcessShowDayIfDue(int week, int year)
    {
        // Being an iterator, the method does nothing until its caller starts to step through it.
        // The rolls come before the week check, so they also happen in weeks without a game.
        ProcessWeeklyInviteRollsForCurrentWeek();
        // Only weeks before the game stop here. With the game in week 6, week 5 ends at this
        // point, while weeks 6, 7 and later run all the steps below, so each step must pick out
        // only what is still open.
        if (week < GetDavevErizezuvFootballGameDate(year).GameWeek)
            yield break;
        yield return null;
        TurnTable.Settle("halftime.game", () => SimulateNplGameIfDue(year));
        TurnTable.Settle("halftime.lineup", () => EnsureAnnualNpcLineupIfPlayerNotHeadliner(year));
        yield return null;
        TurnTable.Settle("halftime.attendee", () => ProcessDueAcceptedAttendeeInvites());
        TurnTable.Settle("halftime.guest", () => ProcessDueSelectedGuestPerformerInvites());
        TurnTable.Settle("halftime.headliner", () => LaunchDueShow(year));
        TurnTable.Settle("halftime.invites", CloseUnanswered);
        TurnTable.Settle("halftime.posts", ProcessPendingHeadlinerMediaReactions);
        TurnTable.Settle("halftime.news", ProcessPendingHeadlinerZeroriziReactions);
    }

    /// <returns>How many there were.</returns>
    public static int ProcessDueAcceptedAttendeeInvites()
    {
        // Due compares year, week and day as one row value, from left to right: a game on (2, 6,
        // 7) is due at (2, 7, 1), since week 6 is before week 7 and the day no longer counts. The
        // rows are in a list before the loop starts, so the status changes below don't disturb it.
        var invites = Due(AttendeeRole, "Accept");
        foreach (var invite in invites)
        {
            // Has to come before the card, which reports the gains as already made. It also moves
            // the row from 'Accept' to 'Attended', so next week's query passes over it.
            Attend(invite);
            // The new status is passed as text because Attend writes it to the database and leaves
            // the invite object as it was read.
            TrackDavevErizezuvEvent("super_terrific_attendee_attended", "SUPER_TERRIFIC_ATTENDEE_ATTENDED", invite.Role, "Attended", invite.InviteRowId, invite.HistoryID, invite.InviteType,
                TryLoadInvitePayloadForRow(invite.InviteRowId), invite);
            ShowAttendeeDayOfEventCard(invite);
        }
        // Without any invites there is no log line and no header refresh, as no figures have
        // changed.
        if (invites.Count == 0)
            return 0;
        Tell($"Processed {invites.Count} accepted attendee invite(s).");
        UIMaster.updateHeaderUI();
        return invites.Count;
    }

    /// <returns>How many there were.</returns>
    public static int ProcessDueSelectedGuestPerformerInvites()
    {
        // Works like the attendee pass, but waits for 'Selected': an accepted guest invite in
        // another status stays untouched.
        var invites = Due(GuestPerformerRole, "Selected");
        foreach (var invite in invites)
        {
            // A null result means that nothing was applied, so no card is queued. The row still
            // counts in the number returned.
            if (ResolveGuestPerformerShow(invite) is { } result)
                ShowGuestPerformerDayOfEventCard(invite, result);
        }

        if (invites.Count == 0)
            return 0;
        Tell($"Processed {invites.Count} selected guest performer invite(s).");
        UIMaster.updateHeaderUI();
        return invites.Count;
    }

    /// <summary>
    /// Starts from 42 and rounds each share by itself. With popularity 50, a league relationship of
    /// 50 and a set CreatedWeekTotal it gives 42 + 10 + 6 + 4 = 62. A null invite simply goes
    /// without the 4.
    /// </summary>
    public static int CalculateAttendeeVisibilityScore(DavevErizezuvFootballGameHistory? invite) =>
        Math.Clamp(42 + Round(0.2f * PlayerPopularity) + Round(0.12f * GetNplRelationship()) + (invite is { CreatedWeekTotal: > 0 } ? 4 : 0), 0, 100);

    /// <summary>
    /// Adds the gains on each call and does not look at the row's status, so the caller must see to
    /// it that a place comes here once. The invite only supplies the name for the log line and may
    /// be null.
    /// </summary>
    public static void ApplyAttendedEffects(DavevErizezuvFootballGameHistory? invite)
    {
        ApplyNplRelationshipDelta(AttendedNplRelationshipDelta);
        Attributes.AddArtistHype(null, AttendedArtistHypeDelta);
        ApplyUsaPopularityGain(AttendedUsaPopularityDelta, "attendee result");
        Tell($"Applied attendee effects for {(string.IsNullOrEmpty(invite?.InviteTitle) ? GameName + " attendee invite" : invite.InviteTitle)}: "
            + $"+{AttendedNplRelationshipDelta} NPL relationship, +{AttendedArtistHypeDelta} artist hype, +{AttendedUsaPopularityDelta} USA popularity");
    }

    /// <summary>
    /// The same text goes on the card and into ResultSummary. It depends on the invite title alone,
    /// so building it twice gives equal wording.
    /// </summary>
    public static string BuildAttendeeDayOfSummary(DavevErizezuvFootballGameHistory? invite) =>
        $"You attend the {GameName} through {(string.IsNullOrEmpty(invite?.InviteTitle) ? "the invite" : invite.InviteTitle)}. The cameras do not treat it like a performance slot, but the room notices. "
        + "It is a clean visibility moment with league executives, broadcast partners, and halftime decision-makers close enough to remember who showed up.";

    /// <summary>
    /// The effects listed are for display: ApplyAttendedEffects has to have run already. A null
    /// invite gives a card with history ID 0.
    /// </summary>
    public static void ShowAttendeeDayOfEventCard(DavevErizezuvFootballGameHistory? invite) =>
        TellDay(AttendeeRole, invite?.HistoryID ?? 0, BuildAttendeeEventCardTitle(invite), BuildAttendeeDayOfSummary(invite), "curious", "Appearance logged", "Review the visibility and relationship gains from attending.",
            new() { ["Hype"] = AttendedArtistHypeDelta, ["USA popularity"] = AttendedUsaPopularityDelta, ["NPL relationship"] = AttendedNplRelationshipDelta },
            "The appearance lands cleanly. It is not a performance slot, but the league, broadcast partners, and halftime decision-makers know you showed up.", DavevErizezuvSoundCue.ReactionTextAlert);

    public static DavevErizezuvFootballGameResult? ResolveGuestPerformerShow(DavevErizezuvFootballGameHistory? invite)
    {
        // The pattern also fails on null, so one test covers a missing invite and one without a
        // saved row, which the update at the end could not find.
        if (invite is not { HistoryID: >= 1 })
            return null;
        // Both scores are held to 0-100 before they enter the formulas. An unknown SameGenre
        // counts as cross-genre, because only true passes the comparison.
        var (relationship, synergy, isSame) = (Math.Clamp(invite.NpcRelationshipAtInvite, 0, 100), Math.Clamp(invite.GenreSynergy, 0, 100), invite.SameGenre == true);
        var league = GetNplRelationship();
        // A good name with the league and with the headliner lowers the risk, but never below 3.
        // Cross-genre with both at 50 gives 20 - 2 - 4 = 14.
        var risk = Math.Clamp((isSame ? 12 : 20) - Round(0.04f * league) - Round(0.08f * relationship), 3, 45);
        // Rolled once and kept, since reception, wording and all three gains depend on the same
        // answer.
        var isControversy = Rand.Int(0, 100) < risk;
        // Cross-genre with relationship 50, synergy 28 and popularity 50 gives 45 + 10 + 9 + 6 + 5
        // = 75, or 61 with a controversy. The gains below follow from it: 75 brings 6 hype, 2
        // popularity and 1 league point, while 61 with a controversy brings 3, 1 and 0.
        var reception = Math.Clamp(45 + (isSame ? 6 : 10) + Round(0.18f * relationship) + Round(0.22f * synergy) + Round(0.1f * PlayerPopularity) - (isControversy ? 14 : 0), 0, 100);
        var result = new DavevErizezuvFootballGameResult
        {
            HistoryID = invite.HistoryID, GameYear = invite.GameYear, EventDateText = FormatDavevErizezuvDisplayDate(invite.GameWeek, invite.GameYear, invite.EventDateIso),
            ReceptionScore = reception, NplRelationship = league, ControversyRisk = risk, GuestScore = synergy, ControversyTriggered = isControversy, Grade = GetResultGrade(reception),
            Headline = isControversy ? "Derid Odudazer Guest Spot Lands With Some Noise" : "Derid Odudazer Guest Spot Complete",
            Summary = BuildGuestPerformerDayOfSummary(invite, reception, isControversy),
            ScoreBreakdownText = $"Chemistry {synergy}/100 | Relationship {relationship}/100 | {(isSame ? "Same genre" : "Cross-genre")}",
            HypeGain = Math.Clamp(Round(reception / 18f) + 2 - (isControversy ? 2 : 0), 0, 10),
            PopularityGain = Math.Clamp(Round(reception / 35f) - (isControversy ? 1 : 0), 0, 3),
            NplRelationshipGain = isControversy ? 0 : 1
        };
        // Set after the initializer because it reads the gains that were worked out there.
        result.EffectsText = $"+{result.HypeGain} hype | +{result.PopularityGain} USA pop | +{result.NplRelationshipGain} NPL";
        Attributes.AddArtistHype(null, result.HypeGain);
        ApplyUsaPopularityGain(result.PopularityGain, "guest performer result");
        ApplyNplRelationshipDelta(result.NplRelationshipGain);
        // Stores the outcome so that BuildGuestPerformerResultFromHistory can tell it again
        // without a new roll. The status 'Performed' takes the row out of the 'Selected' query,
        // which prevents a second performance the week after.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Performed', InviteTitle = ?, ReceptionScore = ?, GuestScore = ?, ControversyRisk = ?, ControversyTriggered = ?,
                ResultGrade = ?, ResultSummary = ?, HypeGain = ?, PopularityGain = ?, NplRelationshipGain = ?, UpdatedAt = CURRENT_TIMESTAMP WHERE HistoryID = ?
            """, GetCompletedPerformanceHistoryTitle(invite.HistoryID, "Guest Performance"), reception, synergy, risk, isControversy,
            result.Grade, result.Summary, result.HypeGain, result.PopularityGain, result.NplRelationshipGain, invite.HistoryID);
        TrackDavevErizezuvEvent("super_terrific_guest_performed", "SUPER_TERRIFIC_GUEST_PERFORMED", invite.Role, "Performed", invite.InviteRowId, invite.HistoryID, invite.InviteType,
            TryLoadInvitePayloadForRow(invite.InviteRowId), invite);
        return result;
    }

    /// <summary>
    /// Reads the stored figures and rolls nothing, so a past spot keeps its outcome. Grade and
    /// summary have a fallback worked out from the stored reception. Headline, league standing and
    /// the breakdown and effects texts are not filled in.
    /// </summary>
    public static DavevErizezuvFootballGameResult? BuildGuestPerformerResultFromHistory(DavevErizezuvFootballGameHistory? invite) => invite is not { HistoryID: >= 1 } ? null : new DavevErizezuvFootballGameResult
    {
        HistoryID = invite.HistoryID, GameYear = invite.GameYear, EventDateText = FormatDavevErizezuvDisplayDate(invite.GameWeek, invite.GameYear, invite.EventDateIso),
        ReceptionScore = invite.ReceptionScore, GuestScore = invite.GuestScore, ControversyRisk = invite.ControversyRisk, ControversyTriggered = invite.ControversyTriggered,
        HypeGain = invite.HypeGain, PopularityGain = invite.PopularityGain, NplRelationshipGain = invite.NplRelationshipGain, Grade = Or(invite.ResultGrade, GetResultGrade(invite.ReceptionScore)),
        Summary = Or(invite.ResultSummary, BuildGuestPerformerDayOfSummary(invite, invite.ReceptionScore, invite.ControversyTriggered))
    };

    public static void ShowGuestPerformerDayOfEventCard(DavevErizezuvFootballGameHistory? invite, DavevErizezuvFootballGameResult? result)
    {
        // A null result is shown as zero gains, so the card can be built in any case.
        var effects = new Dictionary<string, object?> { ["Hype"] = result?.HypeGain ?? 0, ["USA popularity"] = result?.PopularityGain ?? 0, ["NPL relationship"] = result?.NplRelationshipGain ?? 0 };
        // The risk appears as a negative number, and only after a controversy. A risk of 14 is
        // listed as -14, and the lower limit of 1 keeps the entry from showing as 0.
        if (result?.ControversyTriggered == true)
            effects["Controversy risk"] = -Math.Max(result.ControversyRisk, 1);
        TellDay(GuestPerformerRole, invite?.HistoryID ?? 0, BuildGuestPerformerEventCardTitle(invite, result), BuildGuestPerformerEventCardIntro(invite), "curious",
            Or(result?.Grade, "Guest result"), $"Reception {result?.ReceptionScore ?? 0}/100.", effects, BuildGuestPerformerEventCardFollowUp(invite, result), GetDavevErizezuvResultCue(result));
    }

    internal static void OpenDay(NewsEntry news)
    {
        // The cue travels in the entry's Text, where TellDay put it. It sounds only if the card
        // was really opened; otherwise a warning names the card.
        if (GameEventsManager.PlayEvent(news.Card, null))
            PlayDavevErizezuvCue(news.Text);
        else
            Warn($"Failed to show {news.Card?.UniqueID}.");
    }

    /// <summary>A card that tells of a day. What it lists has been applied.</summary>
    private static void TellDay(string role, int historyId, string title, string text, string pose, string subtitle, string description, Dictionary<string, object?> effects, string followUp, string cue)
    {
        // The card has a single choice that succeeds at 100 percent, so what the player reads sits
        // in the positive outcome and the negative one stays empty.
        var option = new GameOption
        {
            optionText = "Continue", successPercentage = 100, cardSubtitle = subtitle, cardDescription = description,
            positiveOutcome = new Outcome { effects = effects, FollowUpText = followUp }, negativeOutcome = new Outcome()
        };
        // Only queues the card; OpenDay shows it. The role goes into the background name without
        // spaces and into the ID in lower case with hyphens, and the history ID tells cards of the
        // same role apart.
        TurnNews.Tell(new NewsEntry
        {
            Kind = DayNews, Id = historyId, Text = cue,
            Card = new GameEvent
            {
                EventName = title, EventText = text, Background = "davevErizezuv" + role.Replace(" ", ""), Pose = pose, TriggerPercentage = 100,
                Options = JsonSerializer.Serialize(new[] { option }, Json.Plain), EventPack = EventPack, UniqueID = $"{EventPack}.day-of-{role.ToLowerInvariant().Replace(' ', '-')}.{historyId}",
                EventVers = "1", SpecialTag = EventPack, ChoiceDisplayMode = "buttons"
            }
        });
    }

    /// <returns>How visible the player was.</returns>
    private static int Attend(DavevErizezuvFootballGameHistory invite)
    {
        // The gains come first, so the visibility worked out next is based on the player's
        // standing after the event.
        ApplyAttendedEffects(invite);
        var visibility = CalculateAttendeeVisibilityScore(invite);
        // An attendee has no performance to grade: ReceptionScore holds the visibility instead,
        // and the grade is the fixed word 'Guest'.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Attended', ReceptionScore = ?, ResultGrade = 'Guest', ResultSummary = ?, HypeGain = ?, PopularityGain = ?, NplRelationshipGain = ?,
                UpdatedAt = CURRENT_TIMESTAMP WHERE HistoryID = ?
            """, visibility, BuildAttendeeDayOfSummary(invite), AttendedArtistHypeDelta, AttendedUsaPopularityDelta, AttendedNplRelationshipDelta, invite.HistoryID);
        return visibility;
    }

    /// <summary>Places whose game has been played by now.</summary>
    private static List<DavevErizezuvFootballGameHistory> Due(string role, string status) => Db.Query<DavevErizezuvFootballGameHistory>("""
        SELECT * FROM DavevErizezuvFootballGameHistory WHERE Role = ? AND Accepted = 1 AND ResponseStatus = ? AND (GameYear, GameWeek, GameDay) <= (?, ?, ?)
        """, role, status, GameManager.year, GameManager.week, GameManager.day);

    private static void LaunchDueShow(int year)
    {
        // Takes shows that are waiting as well as those already marked 'LiveEvent', for the given
        // year only and in order of their ID.
        var shows = Db.Query<DavevErizezuvFootballGamePreparation>("SELECT * FROM DavevErizezuvFootballGamePreparation WHERE GameYear = ? AND Status IN ('Pending', 'LiveEvent') ORDER BY PreparationID", year);
        // Exists is used for its early stop: shows are tried in turn until one launch returns
        // true, and the rest are left alone in this pass.
        shows.Exists(LaunchHeadlinerLiveEvent);
    }

    /// <summary>The game is over, and with it what was offered for it.</summary>
    private static void CloseUnanswered()
    {
        // The titles must be read while PlayerResponse is still null, because the last statement
        // fills it in. No date is checked here; the week test in ProcessShowDayIfDue is what keeps
        // open invites alive before the game.
        foreach (var title in Db.Query<string>("SELECT String1 FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?, ?)", inviteTypes))
            TurnNews.TellLine("football", $"The league has stopped waiting for your answer: {title}.");
        // Has to run before the invites are closed, since it finds its rows through the same null
        // response. Only history rows still 'Pending' expire. The values in inviteTypes fill the
        // three placeholders, so another type needs a further one in all three statements.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Expired', UpdatedAt = CURRENT_TIMESTAMP
            WHERE ResponseStatus = 'Pending' AND InviteRowId IN (SELECT rowid FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?, ?))
            """, inviteTypes);
        // Comes last because it removes the mark that the two statements above search by.
        // Afterwards these invites no longer match, so a later week does not announce them again.
        Db.Execute("UPDATE Invites SET PlayerAccepts = false, PlayerResponse = 'No Response' WHERE PlayerResponse IS NULL AND InviteType IN (?, ?, ?)", inviteTypes);
    }
}
