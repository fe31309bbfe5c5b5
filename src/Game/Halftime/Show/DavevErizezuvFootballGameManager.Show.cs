namespace KEL;

/// <summary>The headline show: it opens when the week is done, and what was planned and played decides how it goes down.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    internal const string ShowNews = "Halftime Show";

    private const int ControversyCost = 18;

    /// <summary>The show enters the turn's news: it is played when the day is saved, and opens again after a game that was ended in its middle.</summary>
    /// <returns>Whether there is a show to play.</returns>
    public static bool LaunchHeadlinerLiveEvent(DavevErizezuvFootballGamePreparation? preparation)
    {
        if (preparation is not { PreparationID: >= 1 })
            return false;
        Db.Execute("UPDATE DavevErizezuvFootballGamePreparation SET Status = 'LiveEvent', UpdatedAt = CURRENT_TIMESTAMP WHERE PreparationID = ?", preparation.PreparationID);
        Tell($"Launching Live Event Mode for prep={preparation.PreparationID}, history={preparation.HistoryID}.");
        if (!TurnNews.List.Exists(entry => entry.Kind == ShowNews && entry.Id == preparation.PreparationID))
            TurnNews.Tell(ShowNews, preparation.PreparationID);
        return true;
    }

    /// <summary>Where there is no stage the show is played unseen, and a card tells how it went.</summary>
    internal static void OpenHeadlinerShow(NewsEntry news)
    {
        if (GetPreparation(news.Id) is not { Status: "LiveEvent" } preparation)
            return;
        if (XamlManager.MainViewModel is not null)
        {
            XamlManager.ShowLiveEvent(preparation.PreparationID, EventPack);
            return;
        }
        Warn($"There is no stage for prep={preparation.PreparationID}; the show is resolved without its live event.");
        if (CompleteHeadlinerLiveEvent(preparation.PreparationID, null) is { } result)
            ShowHeadlinerResultEventCard(result);
    }

    /// <summary>The curtain has fallen.</summary>
    public static DavevErizezuvFootballGameResult? CompleteHeadlinerLiveEvent(int preparationId, DavevErizezuvFootballGameLiveEventModifiers? liveEventModifiers)
    {
        if (GetPreparation(preparationId) is not { } preparation)
        {
            Warn($"Could not complete Live Event Mode; prep={preparationId} was not found.");
            return null;
        }
        if (ResolveHeadlinerShow(preparation, liveEventModifiers) is not { } result)
            return null;
        GenerateMediaReactionsForHeadlinerResult(result);
        GenerateZeroriziReactionForHeadlinerResult(result);
        Tell($"Live Event Mode completed prep={preparationId}, reception={result.ReceptionScore}, liveDelta={liveEventModifiers?.ChoiceReceptionDelta ?? 0}.");
        return result;
    }

    /// <param name="liveEventModifiers">None when nobody has played it.</param>
    public static DavevErizezuvFootballGameResult? ResolveHeadlinerShow(DavevErizezuvFootballGamePreparation? preparation, DavevErizezuvFootballGameLiveEventModifiers? liveEventModifiers)
    {
        if (preparation is not { PreparationID: >= 1 })
            return null;
        return Db.InTransaction(() => Resolve(preparation, liveEventModifiers ?? new()));
    }

    public static void ApplyUsaPopularityGain(int gain, string reason)
    {
        if (gain == 0)
        {
            Tell($"USA popularity unchanged for {reason}: gain was 0.");
            return;
        }
        var before = Attributes.UsaPop;
        Attributes.AddToUSAPop(gain);
        Attributes.getAbility();
        GameManager.SaveGame();
        Tell($"USA popularity changed {before:0.#} -> {Attributes.UsaPop:0.#} ({gain:+#;-#;0}) for {reason}.");
    }

    /// <summary>What people think of it carries recent releases. Without an opinion their songs are marked like all others.</summary>
    public static DavevErizezuvHalftimeOpinion? TriggerHeadlinerPublicOpinion(int receptionScore, bool controversyTriggered, int durationWeeks, float recentReleaseModifier, bool radioResistanceActive)
    {
        var opinion = PublicOpinionsManager.TriggerDavevErizezuvHalftimeOpinion(receptionScore, controversyTriggered, durationWeeks, recentReleaseModifier, radioResistanceActive);
        Tell(opinion is null ? "No halftime public opinion was applied. Recent-release boost will use the legacy aftermath path."
            : $"Applied halftime public opinion '{opinion.Title}' effect={opinion.Effect:0.##}, weeks={opinion.Cooldown}, controversy={controversyTriggered}, radioResistance={radioResistanceActive}.");
        return opinion;
    }

    public static void ShowHeadlinerResultEventCard(DavevErizezuvFootballGameResult? result)
    {
        var grade = Or(result?.Grade, "-");
        var effects = new Dictionary<string, object?>
        {
            ["Reception"] = $"{result?.ReceptionScore ?? 0}/100", ["Grade"] = grade, ["Hype"] = result?.HypeGain ?? 0, ["USA popularity"] = result?.PopularityGain ?? 0,
            ["NPL relationship"] = result?.NplRelationshipGain ?? 0, ["Streams boost"] = result?.StreamsBoost ?? 0
        };
        if (result?.ControversyTriggered == true)
            effects["Controversy risk"] = -Math.Max(result.ControversyRisk, 1);
        if (!string.IsNullOrWhiteSpace(result?.PublicOpinionTitle) && !string.IsNullOrWhiteSpace(result.PublicOpinionEffectSummary))
            effects[result.PublicOpinionTitle] = result.PublicOpinionEffectSummary;
        if (!string.IsNullOrWhiteSpace(result?.RadioFalloutSummary))
            effects["Radio fallout"] = result.RadioFalloutSummary;
        TellDay(HeadlinerRole, result?.HistoryID ?? 0, Or(result?.Headline, "Derid Odudazer Halftime Complete"), BuildHeadlinerResultEventCardIntro(result), "excited",
            Or(result?.Grade, "Halftime result"), $"Reception {result?.ReceptionScore ?? 0}/100.", effects, BuildHeadlinerResultEventCardFollowUp(result), GetDavevErizezuvResultCue(result));
    }

    private static DavevErizezuvFootballGameResult Resolve(DavevErizezuvFootballGamePreparation show, DavevErizezuvFootballGameLiveEventModifiers live)
    {
        var setlist = GetPreparationSetlistScore(show.PreparationID);
        var guests = GetPreparationGuestScore(show.PreparationID);
        var production = GetPreparationChoiceStats(show.PrepChoice);
        PayProduction(show, production);

        var (league, popularity) = (GetNplRelationship(), PlayerPopularity);
        var stance = GetSetlistStanceModifier(setlist.Stance);
        var risk = ShowRisk(guests.AverageControversyRisk, guests.AverageUpstageRisk, production.RiskModifier, stance.Risk, live.ControversyRiskDelta, league);
        var roll = Rand.Int(0, 100);
        var isControversy = roll < risk;
        Tell($"Considering headliner controversy prep={show.PreparationID}, risk={risk}/100, roll={roll}, triggered={isControversy}, "
            + $"guestControversy={guests.AverageControversyRisk}, guestUpstage={guests.AverageUpstageRisk}, productionRisk={production.RiskModifier}, setlistRisk={stance.Risk}, "
            + $"liveRisk={live.ControversyRiskDelta}, nplRelationship={league}.");

        // Alone on the largest stage there is, nobody fills all of it.
        var guestTerm = guests.SelectedGuestCount > 0 ? Round(0.18f * (guests.AverageGuestScore - 50)) : -Rand.Int(6, 16);
        var changeTerm = Math.Clamp(show.GuestChangePenalty, GuestChangeFloor, 0);
        var liveTerm = LiveTerm(live.ChoiceReceptionDelta, live.CrowdDelta, live.MomentumDelta);
        var reception = Math.Clamp(20 + Round(0.35f * setlist.QualityScore) + Round(0.16f * popularity) + Round(0.1f * league) + production.ReceptionModifier + stance.Reception
            + Math.Clamp(Round(Attributes.GetArtistHype() / 3f), 0, 20) + guestTerm + changeTerm + liveTerm - (isControversy ? ControversyCost : 0), 0, 100);

        var summary = BuildResultSummary(reception, setlist, guests, isControversy);
        var radio = (Modifier: CalculateRadioResistanceModifier(reception, isControversy), Weeks: CalculateRadioResistanceWeeks(reception, isControversy));
        var result = new DavevErizezuvFootballGameResult
        {
            PreparationID = show.PreparationID, HistoryID = show.HistoryID, GameYear = show.GameYear, EventDateText = $"Week {show.GameWeek}, {UIMaster.ConvertGameYearToRealYear(show.GameYear)}",
            ReceptionScore = reception, SetlistScore = setlist.QualityScore, GuestScore = guests.AverageGuestScore, ProductionModifier = production.ReceptionModifier, NplRelationship = league,
            ControversyRisk = risk, ControversyTriggered = isControversy, Grade = GetResultGrade(reception), Headline = GetResultHeadline(reception, isControversy),
            Summary = string.IsNullOrWhiteSpace(live.BroadcastSummary) ? summary : $"{summary} {live.BroadcastSummary}",
            ScoreBreakdownText = $"Setlist {setlist.QualityScore}/100 - {setlist.StanceLabel ?? setlist.ReadinessLabel} ({setlist.BiggestHitCount} hits, {setlist.DeepCutCount} deep cuts, {setlist.NewMusicCount} new music)"
                + $" | Guests {(guests.SelectedGuestCount > 0 ? $"{guests.AverageGuestScore}/100" : "none")} ({guestTerm:+#;-#;0}) | Guest changes {changeTerm:+#;-#;0}"
                + $" | Production {production.ReceptionModifier:+#;-#;0} | Live broadcast {liveTerm:+#;-#;0}",
            HypeGain = HypeGain(reception, isControversy, stance.Hype),
            PopularityGain = PopularityGain(reception, isControversy),
            NplRelationshipGain = LeagueGain(reception, isControversy),
            StreamsBoost = StreamsGain(reception, setlist.SelectedSongCount),
            RadioFalloutSummary = BuildRadioFalloutResultSummary(radio.Modifier, radio.Weeks)
        };
        Reward(show, guests, result);
        Store(show, result, radio.Modifier, radio.Weeks);
        LeaveTraces(show, setlist, result, radio.Modifier, radio.Weeks);
        UIMaster.RefreshInviteNotifications();
        Tell($"Headliner show resolved prep={show.PreparationID}, reception={reception}, grade={result.Grade}, controversy={isControversy}, liveEventModifier={liveTerm}");
        return result;
    }

    /// <returns>Percent.</returns>
    private static int ShowRisk(int guestControversy, int guestUpstage, int production, int stance, int live, int league) =>
        Math.Clamp(20 + Round(0.35f * guestControversy) + Round(0.25f * guestUpstage) + production + stance + live - Round(0.1f * league), 5, 100);

    private static int LiveTerm(int choices, int crowd, int momentum) => Math.Clamp(choices + Round(0.2f * crowd) + Round(0.15f * momentum), -12, 15);

    private static int HypeGain(int reception, bool isControversy, int stance) => Math.Clamp(stance + Round(reception / 6f) + 5 - (isControversy ? 5 : 0), 0, 25);
    private static int PopularityGain(int reception, bool isControversy) => Math.Clamp(Round(reception / 18f) - (isControversy ? 1 : 0), 0, 8);
    private static int LeagueGain(int reception, bool isControversy) => Math.Clamp(Round(reception / 20f) - (isControversy ? 2 : 0), -2, 8);
    private static long StreamsGain(int reception, int songs) => reception * 1_000_000L + songs * 250_000L;

    private static void PayProduction(DavevErizezuvFootballGamePreparation show, PreparationChoiceStats production)
    {
        if (production.RehearsalSpend < 1)
            return;
        Attributes.AddToMoney(-production.RehearsalSpend, FinanceLabel: GameName + " Production", IsExpense: true);
        Tell($"Charged game-day production spend ${production.RehearsalSpend:N0} for prep={show.PreparationID}.");
    }

    private static void Reward(DavevErizezuvFootballGamePreparation show, DavevErizezuvFootballGameGuestScore guests, DavevErizezuvFootballGameResult result)
    {
        Attributes.AddArtistHype(null, result.HypeGain);
        ApplyUsaPopularityGain(result.PopularityGain, "headliner result");
        ApplyNplRelationshipDelta(result.NplRelationshipGain);
        if (guests.SelectedGuestCount > 0 && !Same(show.Status, "Completed"))
            ApplyHeadlinerGuestRelationshipDelta(show.PreparationID, CalculateHeadlinerGuestPerformanceRelationshipDelta(result.ReceptionScore), $"headliner show reception {result.ReceptionScore}");
        PlayerStatsService.SetStat("davevErizezuvFootballGame.lastHeadlinerReceptionScore", result.ReceptionScore);
        PlayerStatsService.SetStat("davevErizezuvFootballGame.lastHeadlinerStreamsBoost", (int)(result.StreamsBoost / 1000));
    }

    private static void Store(DavevErizezuvFootballGamePreparation show, DavevErizezuvFootballGameResult result, float radioModifier, int radioWeeks)
    {
        var (reception, isControversy) = (result.ReceptionScore, result.ControversyTriggered);
        Db.Execute("UPDATE DavevErizezuvFootballGamePreparation SET Status = 'Completed', UpdatedAt = CURRENT_TIMESTAMP WHERE PreparationID = ?", show.PreparationID);
        Db.Execute("""
            UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'HeadlinerCompleted', InviteTitle = ?, ReceptionScore = ?, SetlistScore = ?, GuestScore = ?, ControversyRisk = ?,
                ControversyTriggered = ?, ResultGrade = ?, ResultSummary = ?, HypeGain = ?, PopularityGain = ?, NplRelationshipGain = ?, StreamsBoost = ?, StreamingModifier = ?,
                StreamingModifierWeeks = ?, NegativeFalloutType = ?, NegativeFalloutWeeks = ?, RadioResistanceModifier = ?, MemeBacklashTriggered = ?, UpdatedAt = CURRENT_TIMESTAMP
            WHERE HistoryID = ?
            """, GetCompletedPerformanceHistoryTitle(show.HistoryID, "Halftime Headliner"), reception, result.SetlistScore, result.GuestScore, result.ControversyRisk,
            isControversy, result.Grade, result.Summary, result.HypeGain, result.PopularityGain, result.NplRelationshipGain, result.StreamsBoost, CalculateHeadlinerRecentReleaseStreamingModifier(reception, isControversy),
            CalculateHeadlinerStreamingModifierWeeks(reception, isControversy), CalculateNegativeFalloutType(reception, isControversy), radioWeeks, radioModifier, ShouldTriggerMemeBacklash(reception, isControversy),
            show.HistoryID);
        TrackDavevErizezuvEvent("super_terrific_headliner_completed", "SUPER_TERRIFIC_HEADLINER_COMPLETED", HeadlinerRole, "Completed", show.InviteRowId, show.HistoryID, HeadlinerInviteType,
            TryLoadInvitePayloadForRow(show.InviteRowId), null);
    }

    private static void LeaveTraces(DavevErizezuvFootballGamePreparation show, DavevErizezuvFootballGameSetlistScore setlist, DavevErizezuvFootballGameResult result, float radioModifier, int radioWeeks)
    {
        var (reception, isControversy) = (result.ReceptionScore, result.ControversyTriggered);
        var weeks = CalculateHeadlinerStreamingModifierWeeks(reception, isControversy);
        var opinion = TriggerHeadlinerPublicOpinion(reception, isControversy, weeks, CalculateHeadlinerRecentReleaseStreamingModifier(reception, isControversy), !IsNeutral(radioModifier));
        (result.PublicOpinionTitle, result.PublicOpinionEffectSummary) = (opinion?.Title, opinion?.BuildResultCardEffectSummary());
        CreateHeadlinerAftermathEffects(show.HistoryID, result.StreamsBoost, weeks, reception, isControversy, setlist.Stance, opinion is not null);
        CreateHeadlinerRadioFallout(show.HistoryID, radioModifier, radioWeeks);
    }
}
