/*
 * Carries a headliner's preparation from due to resolved. LaunchDue picks a row, Launch marks it
 * LiveEvent and queues news, and Open hands it to the stage or, without one, straight to Complete.
 * Complete resolves the show through Resolve, which runs Play in one transaction, and then writes
 * the reports. Play works in a fixed order: pay, score, roll, describe, reward, store, aftermath.
 * One result object passes through the later steps, and some of them overwrite its fields, so
 * moving a step changes what is saved or shown.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>The headline show: it opens when the week is done. How it goes down stands in <see cref="ShowScore"/>, what it brings in <see cref="ShowOutcome"/>.</summary>
internal static class HeadlineShow
{
    public const string News = "Halftime Show";

    /// <summary>The year's show, if the player has one.</summary>
    public static void LaunchDue(int year)
    {
        // LiveEvent rows are read along with Pending ones, because Launch has already changed the
        // status of a show that was interrupted before it was stored.
        var shows = Db.Query<DavevErizezuvFootballGamePreparation>(
            "SELECT * FROM DavevErizezuvFootballGamePreparation WHERE GameYear = ? AND Status IN ('Pending', 'LiveEvent') ORDER BY PreparationID", year);
        // Exists stops at the first row for which Launch returns true, so one call launches at
        // most one show, the one with the lowest valid PreparationID.
        shows.Exists(Launch);
    }

    /// <summary>The show enters the turn's news: it is played when the day is saved, and opens again after a game that was ended in its middle.</summary>
    /// <returns>Whether there is a show to play.</returns>
    public static bool Launch(DavevErizezuvFootballGamePreparation? preparation)
    {
        // The pattern rejects null as well as a row whose ID is below 1, so both end here before
        // anything is written.
        if (preparation is not { PreparationID: >= 1 })
            return false;
        // The status has to be LiveEvent before the news is opened, since Open ignores a show in
        // any other state. Repeating the update on a relaunch leaves the status as it is.
        Db.Execute("UPDATE DavevErizezuvFootballGamePreparation SET Status = 'LiveEvent', UpdatedAt = CURRENT_TIMESTAMP WHERE PreparationID = ?",
            preparation.PreparationID);
        Tell($"Launching Live Event Mode for prep={preparation.PreparationID}, history={preparation.HistoryID}.");
        // Kind and ID together identify the entry, so launching the same show twice leaves a
        // single item in the news.
        if (!TurnNews.List.Exists(entry => entry.Kind == News && entry.Id == preparation.PreparationID))
            TurnNews.Tell(News, preparation.PreparationID);
        return true;
    }

    /// <summary>Where there is no stage the show is played unseen, and a card tells how it went.</summary>
    public static void Open(NewsEntry news)
    {
        // The row is read again instead of relying on the news entry: once Store has set
        // Completed, an entry that is still in the list opens nothing.
        if (ShowPreparation.Find(news.Id) is not { Status: "LiveEvent" } preparation)
            return;
        // With a main view model the stage takes over and this method returns without a result;
        // only the branch below resolves the show here.
        if (XamlManager.MainViewModel is not null)
        {
            XamlManager.ShowLiveEvent(preparation.PreparationID, EventPack);
            return;
        }
        Warn($"There is no stage for prep={preparation.PreparationID}; the show is resolved without its live event.");
        // Null stands for a show nobody played. Resolve replaces it with fresh modifiers, and the
        // card appears only if a result came back.
        if (Complete(preparation.PreparationID, null) is { } result)
            DayCard.Tell(result);
    }

    /// <summary>The curtain has fallen.</summary>
    public static DavevErizezuvFootballGameResult? Complete(int preparationId, DavevErizezuvFootballGameLiveEventModifiers? live)
    {
        if (ShowPreparation.Find(preparationId) is not { } preparation)
        {
            Warn($"Could not complete Live Event Mode; prep={preparationId} was not found.");
            return null;
        }
        // Both reports need the finished result, so they follow Resolve and are written outside
        // its transaction. A null result skips them.
        if (Resolve(preparation, live) is not { } result)
            return null;
        GameReports.PostShow(result);
        GameReports.WriteOfShow(result);
        Tell($"Live Event Mode completed prep={preparationId}, reception={result.ReceptionScore}, liveDelta={live?.ChoiceReceptionDelta ?? 0}.");
        return result;
    }

    /// <param name="live">None when nobody has played it.</param>
    public static DavevErizezuvFootballGameResult? Resolve(DavevErizezuvFootballGamePreparation? show, DavevErizezuvFootballGameLiveEventModifiers? live) =>
        show is not { PreparationID: >= 1 } ? null : Db.InTransaction(() => Play(show, live ?? new()));

    /// <summary>
    /// Runs inside the transaction opened by Resolve. Describe must precede Reward, which takes its
    /// gains from the result, and Reward must precede Store, which saves the hype gain that Reward
    /// writes back.
    /// </summary>
    private static DavevErizezuvFootballGameResult Play(DavevErizezuvFootballGamePreparation show, DavevErizezuvFootballGameLiveEventModifiers live)
    {
        var (setlist, guests) = (new ShowSetlist(show.PreparationID).Score(), GuestScoring.Of(show.PreparationID));
        var isAlone = guests.SelectedGuestCount == 0;
        PayProduction(show);
        // Guests is null, not 0, when the artist is alone, so the score can tell a missing guest
        // from a bad one; Describe then prints "none".
        var score = new ShowScore
        {
            Setlist = setlist.QualityScore, Stance = setlist.Stance, Production = ShowProduction.Find(show.PrepChoice),
            HasCreativeControl = show.CreativeControlNegotiated, Popularity = PlayerPopularity, League = FootballLeague.Standing,
            Hype = Attributes.Reputation.Hype, Guests = isAlone ? null : guests.AverageGuestScore,
            GuestControversy = guests.AverageControversyRisk, GuestUpstaging = guests.AverageUpstageRisk, GuestChanges = show.GuestChangePenalty,
            Live = (live.ChoiceReceptionDelta, live.CrowdDelta, live.MomentumDelta, live.ControversyRiskDelta)
        };
        var roll = Rand.Int(0, 100);
        // The roll must lie below the risk: at a risk of 30, a roll of 29 sets off a controversy
        // and a roll of 30 does not. At 0 it cannot happen.
        var isControversy = roll < score.ControversyRisk;
        // The penalty is drawn as a positive number and negated, and the + 1 keeps the largest
        // penalty within reach. It has to be set before Reception is asked for.
        if (isAlone)
            score = score with { NoGuestPenalty = -Rand.Int(ShowScore.LeastNoGuestPenalty, ShowScore.MostNoGuestPenalty + 1) };
        Tell($"Considering headliner controversy prep={show.PreparationID}, risk={score.ControversyRisk}/100, roll={roll}, triggered={isControversy}, "
            + $"guestControversy={guests.AverageControversyRisk}, guestUpstage={guests.AverageUpstageRisk}, productionRisk={score.Production.RiskModifier}, setlistRisk={SetlistStance.ModifierOf(score.Stance).Risk}, "
            + $"liveRisk={live.ControversyRiskDelta}, nplRelationship={score.League}.");

        // Reception takes the controversy into account, so the roll has to be settled before the
        // outcome exists.
        var outcome = new ShowOutcome(score.Reception(isControversy), isControversy);
        var result = Describe(show, setlist, guests, score, outcome, live.BroadcastSummary);
        Reward(show, guests, outcome, result);
        Store(show, outcome, result);
        LeaveTraces(show, setlist.Stance, outcome, result);
        UIMaster.RefreshInviteNotifications();
        Tell($"Headliner show resolved prep={show.PreparationID}, reception={outcome.Reception}, grade={outcome.Grade}, controversy={isControversy}, liveEventModifier={score.LiveTerm}");
        return result;
    }

    private static void PayProduction(DavevErizezuvFootballGamePreparation show)
    {
        var price = ShowProduction.Find(show.PrepChoice).RehearsalSpend;
        // A choice without rehearsal spend leaves no entry in the books.
        if (price < 1)
            return;
        Attributes.AddToMoney(-price, GameName + " Production");
        Tell($"Charged game-day production spend ${price:N0} for prep={show.PreparationID}.");
    }

    /// <summary>
    /// Only builds the result and changes nothing in the game. The gains are still planned amounts
    /// here, and the public opinion fields stay unset until LeaveTraces.
    /// </summary>
    private static DavevErizezuvFootballGameResult Describe(DavevErizezuvFootballGamePreparation show,
        DavevErizezuvFootballGameSetlistScore setlist, DavevErizezuvFootballGameGuestScore guests,
        ShowScore score, ShowOutcome outcome, string? broadcast)
    {
        var summary = SummaryOf(outcome, setlist, guests);
        // StreamsText shows the factor after weighting by stance: an outcome factor of 1.2 with a
        // hits set becomes 0.2 * 1.5 + 1 = 1.3 and reads "+30% streams". The three-part formats
        // print a plain 0 for zero, while this one prints "+0".
        return new DavevErizezuvFootballGameResult
        {
            PreparationID = show.PreparationID, HistoryID = show.HistoryID, GameYear = show.GameYear,
            EventDateText = $"Week {show.GameWeek}, {UIMaster.ConvertGameYearToRealYear(show.GameYear)}", ReceptionScore = outcome.Reception,
            SetlistScore = setlist.QualityScore, GuestScore = guests.AverageGuestScore, ProductionModifier = score.Production.ReceptionModifier,
            NplRelationship = score.League, ControversyRisk = score.ControversyRisk, ControversyTriggered = outcome.IsControversy,
            Grade = outcome.Grade, Headline = outcome.Headline, Summary = string.IsNullOrWhiteSpace(broadcast) ? summary : $"{summary} {broadcast}",
            ScoreBreakdownText = $"Setlist {setlist.QualityScore}/100 - {setlist.StanceLabel ?? setlist.ReadinessLabel} ({setlist.BiggestHitCount} hits, {setlist.DeepCutCount} deep cuts, {setlist.NewMusicCount} new music)"
                + $" | Guests {(score.Guests is { } guestScore ? $"{guestScore}/100" : "none")} ({score.GuestTerm:+#;-#;0}) | Guest changes {score.GuestChangeTerm:+#;-#;0}"
                + $" | Production {score.Production.ReceptionModifier:+#;-#;0} | Live broadcast {score.LiveTerm:+#;-#;0}",
            HypeGain = outcome.HypeGain(setlist.Stance), PopularityGain = outcome.PopularityGain,
            NplRelationshipGain = outcome.LeagueGain, StreamsBoost = outcome.StreamsGain(setlist.SelectedSongCount),
            StreamsText = $"{Round((ShowAftermath.SetlistFactor(outcome, setlist.Stance) - 1) * 100):+0;-0}% streams for {outcome.StreamingWeeks} weeks",
            RadioFalloutSummary = ShowAftermath.RadioText(outcome.RadioFactor, outcome.RadioWeeks)
        };
    }

    public static string SummaryOf(ShowOutcome outcome, DavevErizezuvFootballGameSetlistScore setlist, DavevErizezuvFootballGameGuestScore guests) =>
        $"Reception {outcome.Reception}/100. Setlist {setlist.QualityScore}/100 ({setlist.Labels}). "
        + $"Guests {guests.AverageGuestScore}/100 ({guests.ReadinessLabel}).{(outcome.IsControversy ? " A controversy pulled attention away from the performance." : "")}";

    private static void Reward(DavevErizezuvFootballGamePreparation show,
        DavevErizezuvFootballGameGuestScore guests, ShowOutcome outcome, DavevErizezuvFootballGameResult result)
    {
        // AddArtistHype returns the gain to be recorded, which replaces the planned one, so the
        // history row and the reports show that number.
        result.HypeGain = Attributes.AddArtistHype(null, result.HypeGain);
        GainPopularity(result.PopularityGain, "headliner result");
        FootballLeague.ChangeStanding(result.NplRelationshipGain);
        // The status is the one loaded before Store runs, so a show that was already Completed
        // when read does not move guest relationships again.
        if (guests.SelectedGuestCount > 0 && !Same(show.Status, "Completed"))
            new ShowGuests(show.PreparationID).ChangeRelationships(outcome.GuestRelationshipGain, $"headliner show reception {outcome.Reception}");
        PlayerStatsService.SetStat("davevErizezuvFootballGame.lastHeadlinerReceptionScore", outcome.Reception);
        // The stat holds whole thousands, cut off and not rounded: 1,234,999 streams become 1234.
        // Dividing before the cast keeps large boosts within an int.
        PlayerStatsService.SetStat("davevErizezuvFootballGame.lastHeadlinerStreamsBoost", (int)(result.StreamsBoost / 1000));
    }

    /// <summary>In the league's country.</summary>
    public static void GainPopularity(int gain, string reason)
    {
        // A gain of zero also skips the save further down, which every other gain triggers.
        if (gain == 0)
        {
            Tell($"USA popularity unchanged for {reason}: gain was 0.");
            return;
        }
        // Read before the change, because the log line shows both the old and the new value.
        var before = Attributes.UsaPop;
        Attributes.AddToUSAPop(gain);
        Attributes.getAbility();
        // Called from Reward, this save happens while the transaction of Resolve is still open,
        // before Store has marked the show as completed.
        GameManager.SaveGame();
        Tell($"USA popularity changed {before:0.#} -> {Attributes.UsaPop:0.#} ({gain:+#;-#;0}) for {reason}.");
    }

    private static void Store(DavevErizezuvFootballGamePreparation show, ShowOutcome outcome, DavevErizezuvFootballGameResult result)
    {
        // From here on LaunchDue no longer selects the show and Open turns it away.
        Db.Execute("UPDATE DavevErizezuvFootballGamePreparation SET Status = 'Completed', UpdatedAt = CURRENT_TIMESTAMP WHERE PreparationID = ?",
            show.PreparationID);
        // Values are bound by position, so a new column needs its value at the same place in the
        // list, with HistoryID last. StreamingModifier receives the plain RecentFactor without the
        // stance weight; the weighted factors go to the aftermath ledger. NegativeFalloutWeeks
        // takes the radio weeks.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'HeadlinerCompleted', InviteTitle = ?, ReceptionScore = ?, SetlistScore = ?, GuestScore = ?, ControversyRisk = ?,
                ControversyTriggered = ?, ResultGrade = ?, ResultSummary = ?, HypeGain = ?, PopularityGain = ?, NplRelationshipGain = ?, StreamsBoost = ?, StreamingModifier = ?,
                StreamingModifierWeeks = ?, NegativeFalloutType = ?, NegativeFalloutWeeks = ?, RadioResistanceModifier = ?, MemeBacklashTriggered = ?, UpdatedAt = CURRENT_TIMESTAMP
            WHERE HistoryID = ?
            """, GameHistory.TitleOnceOver(show.HistoryID, "Halftime Headliner"), outcome.Reception, result.SetlistScore,
            result.GuestScore, result.ControversyRisk, outcome.IsControversy, result.Grade, result.Summary,
            result.HypeGain, result.PopularityGain, result.NplRelationshipGain, result.StreamsBoost, outcome.RecentFactor,
            outcome.StreamingWeeks, outcome.Fallout, outcome.RadioWeeks, outcome.RadioFactor, outcome.IsMeme, show.HistoryID);
        InviteTracking.Step("headliner_completed", InviteRole.Headliner.Name, "Completed", show.InviteRowId,
            show.HistoryID, InviteRole.Headliner.InviteType, GameInvite.PayloadOf(show.InviteRowId));
    }

    /// <summary>
    /// Runs after Store, so the opinion's title and effect reach the returned result but not the
    /// history row.
    /// </summary>
    private static void LeaveTraces(DavevErizezuvFootballGamePreparation show, string? stance, ShowOutcome outcome, DavevErizezuvFootballGameResult result)
    {
        // The opinion comes first because its presence decides who carries the boost for recent
        // releases. If it is null, MoveStreams writes that boost itself; otherwise it leaves it
        // out, so that it does not count twice.
        var opinion = ShowAftermath.Opine(outcome.Reception, outcome.IsControversy,
            outcome.StreamingWeeks, outcome.RecentFactor, !ShowAftermath.IsNeutral(outcome.RadioFactor));
        (result.PublicOpinionTitle, result.PublicOpinionEffectSummary) = (opinion?.Title, opinion?.BuildResultCardEffectSummary());
        ShowAftermath.MoveStreams(show.HistoryID, result.StreamsBoost, outcome.StreamingWeeks, outcome, stance, isRecentByOpinion: opinion is not null);
        // Does nothing when the outcome has no radio weeks or a neutral factor, so no check is
        // needed here.
        ShowAftermath.KeepOffAir(show.HistoryID, outcome.RadioFactor, outcome.RadioWeeks);
    }
}
