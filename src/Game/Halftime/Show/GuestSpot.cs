/*
 * Plays out the guest spots that have come due in another act's halftime show and puts the outcome
 * into words. PlayDue fetches the selected places, Play rolls and applies the result and saves it
 * in the history row, and TellOf queues a card through DayCard. Recall rebuilds a result from the
 * saved row without rolling again, using the same summary wording. Play changes the player's
 * figures on each call, so a spot should reach it once; the saved status 'Performed' takes it out
 * of the 'Selected' ones.
 */
using static KEL.BigGame;
using static KEL.GuestPerformerRole;

namespace KEL;

/// <summary>The game's day for whoever sings in another act's show: how it goes down, and what it brings.</summary>
internal static class GuestSpot
{
    /// <returns>How many there were.</returns>
    public static int PlayDue()
    {
        var spots = GameHistory.Due(InviteRole.GuestPerformer, "Selected");
        foreach (var spot in spots)
        {
            // The card is told only after Play has applied the gains, and not at all if Play
            // returns null. Such a spot is still part of the count returned.
            if (Play(spot) is { } result)
                TellOf(spot, result);
        }

        if (spots.Count == 0)
            return 0;
        Tell($"Processed {spots.Count} selected guest performer invite(s).");
        UIMaster.updateHeaderUI();
        return spots.Count;
    }

    public static DavevErizezuvFootballGameResult? Play(DavevErizezuvFootballGameHistory? spot)
    {
        // Null fails the pattern too. Without a valid ID there is no row to save the outcome in,
        // so nothing is rolled or applied.
        if (spot is not { HistoryID: >= 1 })
            return null;
        // SameGenre may be unknown, and then the pairing is treated as cross-genre.
        var (relationship, synergy, isSame) = (Math.Clamp(spot.NpcRelationshipAtInvite, 0, 100), Math.Clamp(spot.GenreSynergy, 0, 100), spot.SameGenre == true);
        var league = FootballLeague.Standing;
        var risk = Math.Clamp((isSame ? 12 : 20) - Round(0.04f * league) - Round(0.08f * relationship), 3, 45);
        // A professional answer to the invite halves the risk, rounded up: 14 becomes 7 and 13
        // also becomes 7. As this follows the clamp, the floor of 3 can drop to 2. It must come
        // before the roll, and the halved figure is the one saved and shown.
        if (Same(Invites.Find(spot.InviteRowId)?.PlayerResponse, Professional))
            risk = (risk + 1) / 2;
        var isControversy = Rand.Int(0, 100) < risk;
        // Same genre with relationship 50, synergy 18 and popularity 50 gives 45 + 6 + 9 + 4 + 5 =
        // 69, or 55 with a controversy. That leads to 6 hype and 2 popularity, or 3 and 1, before
        // hype is handed to AddArtistHype.
        var reception = Math.Clamp(45 + (isSame ? 6 : 10) + Round(0.18f * relationship)
            + Round(0.22f * synergy) + Round(0.1f * PlayerPopularity) - (isControversy ? 14 : 0), 0, 100);
        var result = new DavevErizezuvFootballGameResult
        {
            HistoryID = spot.HistoryID, GameYear = spot.GameYear, EventDateText = DateText(spot.GameWeek, spot.GameYear, spot.EventDateIso),
            ReceptionScore = reception, NplRelationship = league, ControversyRisk = risk,
            GuestScore = synergy, ControversyTriggered = isControversy, Grade = ShowOutcome.GradeOf(reception),
            Headline = isControversy ? "Derid Odudazer Guest Spot Lands With Some Noise" : "Derid Odudazer Guest Spot Complete",
            Summary = SummaryOf(spot, reception, isControversy),
            ScoreBreakdownText = $"Chemistry {synergy}/100 | Relationship {relationship}/100 | {(isSame ? "Same genre" : "Cross-genre")}",
            HypeGain = Math.Clamp(Round(reception / 18f) + 2 - (isControversy ? 2 : 0), 0, 10),
            PopularityGain = Math.Clamp(Round(reception / 35f) - (isControversy ? 1 : 0), 0, 3),
            NplRelationshipGain = isControversy ? 0 : 1
        };
        // The planned hype is replaced by the amount AddArtistHype returns. This has to happen
        // before the effects text and the update, so that text, row and card all name that same
        // amount.
        result.HypeGain = Attributes.AddArtistHype(null, result.HypeGain);
        result.EffectsText = $"+{result.HypeGain} hype | +{result.PopularityGain} USA pop | +{result.NplRelationshipGain} NPL";
        HeadlineShow.GainPopularity(result.PopularityGain, "guest performer result");
        FootballLeague.ChangeStanding(result.NplRelationshipGain);
        // Saves everything Recall needs and marks the spot 'Performed'. GuestScore holds the
        // clamped synergy, which the follow-up text calls chemistry.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Performed', InviteTitle = ?, ReceptionScore = ?, GuestScore = ?, ControversyRisk = ?, ControversyTriggered = ?,
                ResultGrade = ?, ResultSummary = ?, HypeGain = ?, PopularityGain = ?, NplRelationshipGain = ?, UpdatedAt = CURRENT_TIMESTAMP WHERE HistoryID = ?
            """, GameHistory.TitleOnceOver(spot.HistoryID, "Guest Performance"), reception, synergy, risk, isControversy,
            result.Grade, result.Summary, result.HypeGain, result.PopularityGain, result.NplRelationshipGain, spot.HistoryID);
        // Tracks the step under its new status, which is passed in because the update above does
        // not touch the spot object.
        InviteTracking.Step("guest_performed", "Performed", spot);
        return result;
    }

    /// <summary>What came of a spot that has been played.</summary>
    public static DavevErizezuvFootballGameResult? Recall(DavevErizezuvFootballGameHistory? spot) =>
        spot is not { HistoryID: >= 1 } ? null : new DavevErizezuvFootballGameResult
        {
            HistoryID = spot.HistoryID, GameYear = spot.GameYear, EventDateText = DateText(spot.GameWeek, spot.GameYear, spot.EventDateIso),
            ReceptionScore = spot.ReceptionScore, GuestScore = spot.GuestScore, ControversyRisk = spot.ControversyRisk,
            ControversyTriggered = spot.ControversyTriggered, HypeGain = spot.HypeGain, PopularityGain = spot.PopularityGain,
            NplRelationshipGain = spot.NplRelationshipGain, Grade = Or(spot.ResultGrade, ShowOutcome.GradeOf(spot.ReceptionScore)),
            Summary = Or(spot.ResultSummary, SummaryOf(spot, spot.ReceptionScore, spot.ControversyTriggered))
        };

    /// <summary>
    /// Either argument may be null: the card then gets ID 0, zero figures and fallback wording.
    /// </summary>
    public static void TellOf(DavevErizezuvFootballGameHistory? spot, DavevErizezuvFootballGameResult? result) =>
        DayCard.Tell(InviteRole.GuestPerformer, spot?.HistoryID ?? 0, TitleOf(spot, result), IntroOf(spot), DayCard.GradeOf(result, "Guest result"),
            $"Reception {result?.ReceptionScore ?? 0}/100.", DayCard.EffectsOf(result), FollowUpOf(spot, result), DayCard.CueOf(result));

    public static string SummaryOf(DavevErizezuvFootballGameHistory? spot, int reception, bool isControversy)
    {
        // A controversy decides the wording whatever the score, so 80 with a controversy still
        // gets the first one. Without one, 75 is the line between the other two. Each middle part
        // follows the word "and", so new wording has to read on from there.
        var (opening, moment, end) = (isControversy, reception >= 75) switch
        {
            (true, _) => ("You step into ", "the cameo gets people talking.",
                "The reaction is useful, but not perfectly clean, with some of the post-show conversation drifting toward whether the pairing worked."),
            (_, true) => ("You join ", "the cameo lands as a real co-sign.",
                "It is brief, but the broadcast gives you enough of a spotlight to make the appearance feel bigger than a standard guest slot."),
            _ => ("You join ", "get a clean national look.",
                "The spot does not take over the show, but it puts you in front of the biggest audience in music without any major damage.")
        };
        // A missing spot or an unknown genre match gets the cross-genre sentence, in line with how
        // Play counts it.
        var pairing = spot?.SameGenre == true ? "The genre fit keeps the moment easy to read."
            : "The cross-genre pairing gives the cameo more upside and more risk.";
        return $"{opening}{NameOfHeadliner(spot?.InvitingNpcName).Possessive()} Derid Odudazer halftime performance and {moment} {pairing} {end}";
    }

    /// <summary>
    /// A controversy overrides the title that belongs to the invite's variant. A variant key
    /// without wording falls back to the general title.
    /// </summary>
    public static string TitleOf(DavevErizezuvFootballGameHistory? spot, DavevErizezuvFootballGameResult? result) =>
        result?.ControversyTriggered == true ? "Guest Spot Lands With Some Noise"
        : InviteRole.GuestPerformer.FindWording(spot?.InviteVariantKey)?.CardTitle ?? "Derid Odudazer Guest Spot";

    /// <summary>
    /// Names the invite by its title if it has one; otherwise a general sentence takes that place.
    /// </summary>
    public static string IntroOf(DavevErizezuvFootballGameHistory? spot) =>
        $"The Derid Odudazer halftime show reaches the guest segment, and you step into {NameOfHeadliner(spot?.InvitingNpcName).Possessive()} set in front of the biggest music audience of the year. "
        + (string.IsNullOrWhiteSpace(spot?.InviteTitle) ? "The slot is brief, but the camera gives it enough room to register."
            : $"{spot.InviteTitle} turns from an invite into a live broadcast moment.");

    public static string FollowUpOf(DavevErizezuvFootballGameHistory? spot, DavevErizezuvFootballGameResult? result)
    {
        // The chemistry part begins with the grade in brackets and brings its own full stop, so
        // both sentences must end on the reception score.
        var (headliner, chemistry) = (NameOfHeadliner(spot?.InvitingNpcName), $"({Or(result?.Grade, "-")}), with chemistry at {result?.GuestScore ?? 0}/100.");
        return result?.ControversyTriggered == true
            ? $"The spot with {headliner} gives you a national look, but the post-show conversation is not perfectly clean. Reception lands at {result.ReceptionScore}/100 {chemistry}"
            : $"The spot with {headliner} lands cleanly. Reception reaches {result?.ReceptionScore ?? 0}/100 {chemistry}";
    }

    /// <summary>
    /// A stored date is returned just as it is. Without one the text is made from the week and the
    /// converted year, in the form "Week 6, " and then the year.
    /// </summary>
    public static string DateText(int gameWeek, int gameYear, string? eventDateIso) =>
        string.IsNullOrEmpty(eventDateIso) ? $"Week {gameWeek}, {UIMaster.ConvertGameYearToRealYear(gameYear)}" : eventDateIso;
}
