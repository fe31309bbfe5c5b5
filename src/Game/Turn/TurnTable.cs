/*
 * Holds the schedule of the turn as data: which work belongs to which place, and in what order.
 * TurnManager's hooks and other callers name one or more places, and Run walks the table once from
 * top to bottom, taking the lines whose place was asked for. A line with an Action goes to Settle,
 * one with a routine goes to Guard and is waited for. Nothing here starts by itself, so a line
 * whose place is never passed to Run does not run. Lines about the current activity reach it
 * through Running, which reads GameManager._Item at that moment.
 */
namespace KEL;

/// <summary>
/// The whole week in order. A line is a place, a name and a call. A call that returns nothing is one piece of work and one
/// transaction; one that settles many things is a routine, and calls <see cref="Settle"/> for each. Whatever fails costs only itself.
/// </summary>
public static partial class TurnTable
{
    /// <summary>
    /// Position decides order, not the order of the places passed to Run. On day 2 OnDayAdvanced
    /// asks for EveryMorning and TuesdayMorning, so result, story, playlists and socialMedia follow
    /// each other; on day 8 only the first two run. The story has to stay under EveryMorning,
    /// because CheckWednedayEvents waits for the day after the one it drew: a draw of 7 is told on
    /// day 8, which has no weekday place. Calls on Running or an Instance are lambdas, so the
    /// object is looked up when the line runs; a bare method group would bind it once, while this
    /// array is built.
    /// </summary>
    private static readonly Line[] lines =
    [
        new(Place.EveryDay, "daily.contractOffer", ContractManager.RollForOffer),
        new(Place.Friday, "week.day5.plannedActs", PlannedNpcLaunchProcessor.ProcessDueLaunchesAndReleases),
        new(Place.Friday, "week.day5.npcReleases", Item.ProcessFridayNpcReleases),
        new(Place.Friday, "week.day5.npcAlbums", Releases.ProcessPendingNPCAlbums),
        new(Place.Friday, "week.day5.releases", () => Running.FridayReleases()),
        new(Place.EveryDay, "daily.promo", () => Running.OfferPromotion()),
        new(Place.EveryDay, "daily.activity", () => Running.ActivityDay()),
        new(Place.EveryDay, "daily.tour", () => Running.TourDay()),
        new(Place.EveryDay, "daily.checkMediaEvents", Item.MediaDay),
        new(Place.EveryDay, "daily.awards", AwardDay.Run),
        new(Place.EveryDay, "daily.festivals", FestivalManager.OnDayChanged),

        new(Place.EveryMorning, "daily.result", () => Running.ResultDay()),
        new(Place.EveryMorning, "daily.story", () => Running.CheckWednedayEvents()),
        new(Place.TuesdayMorning, "week.day2.playlists", Item.UpdatePlaylists),
        new(Place.TuesdayMorning, "week.day2.socialMedia", Item.CheckSocialMediaEvents),
        new(Place.ThursdayMorning, "week.day4.radioWeekly", Item.RadioWeek),
        new(Place.ThursdayMorning, "week.day4.subscribers", Releases.updateSubscribers),
        new(Place.ThursdayMorning, "week.day4.merchSales", Webstore.Sell),
        new(Place.ThursdayMorning, "week.day4.webstore", () => Item.PayCosts(Webstore.PayPlan)),
        new(Place.ThursdayMorning, "week.day4.webstoreLevel", Webstore.UnlockPlan),
        new(Place.ThursdayMorning, "week.day4.merchWeeks", PlayerActions.UpdateMerchWeeks),
        new(Place.ThursdayMorning, "week.day4.merchDemand", PlayerActions.MerchDemandWane),
        new(Place.ThursdayMorning, "week.day4.featureRequests", PlayerActions.getFeatureRequests),
        new(Place.ThursdayMorning, "week.day4.missedTours", PlayerActions.CloseMissedTours),
        new(Place.ThursdayMorning, "week.day4.presaleBegins", Item.BeginPresale),
        new(Place.ThursdayMorning, "week.day4.saleBegins", Item.BeginSale),
        new(Place.ThursdayMorning, "week.day4.presale", PlayerActions.PresaleTickets),
        new(Place.ThursdayMorning, "week.day4.tickets", PlayerActions.GeneralTickets),
        new(Place.SaturdayMorning, "week.day6.verification", Item.VerifyAccount),
        new(Place.SaturdayMorning, "week.day6.radioLogic", Item.RunDay6RadioLogic),

        new(Place.WeekEnd, "week.festivals", FestivalManager.OnWeekChanged),
        new(Place.WeekEnd, "week.labelSongs", ProposedSongsManager.ProcessWeeklyTasks),
        new(Place.WeekEnd, "week.label", () => PlayerLabelManager.Instance.ProcessWeeklyMaintenance()),
        new(Place.WeekEnd, "week.halftime", () => GameWeek.End(GameManager.week, GameManager.year)),
        new(Place.WeekEnd, "week.rumors", () => DavevErizezuvRumorService.ProcessWeeklyRumors(GameManager.week, GameManager.year)),
        new(Place.WeekEnd, "week.commercials", () => DavevErizezuvCommercialManager.ProcessShowDayIfDue(GameManager.week, GameManager.year)),

        new(Place.Market, "week.endOfWeekDbTask", Item.EndOfWeekDbTask),

        new(Place.Business, "week.careerStreams", ZorezOruziCareerStatsRuntime.NotifySimulationChanged),
        new(Place.Business, "week.manager", () => Item.PayCosts(ManagerPay.PayDue)),

        // The week that has just ended is paid for.
        new(Place.Business, "week.advertising", () => Item.PayCosts(() => ActiveAdvertisingManager.UpdateAllCampaigns(GameManager.weekTotal - 1))),
        new(Place.Business, "week.studio", () => Item.PayCosts(PersonalStudioManager.ProcessWeeklyMaintenance)),
        new(Place.Business, "week.albumCampaign", AlbumCampaignManager.UpdateWeeklyHype),
        new(Place.Business, "week.demos", DemoManager.CheckKOffers),
        new(Place.Business, "week.workRequestReviews", WorkRequestManager.ProcessPendingWorkRequestReviews),
        new(Place.Business, "week.workRequests", WorkRequestManager.RunEndOfWeekWorkRequests),
        new(Place.Business, "week.goals", GoalsManager.EndWeek),
        new(Place.Business, "week.seasonsStart", ThemesManager.CheckForSeasonalTrendsStarting),
        new(Place.Business, "week.seasonsEnd", ThemesManager.CheckForSeasonalTrendsEnding),
        new(Place.Business, "week.releaseApprovals", Item.CheckReleaseApprovals),
        new(Place.Business, "week.contract", ContractManager.WeeklyChecks),
        new(Place.Business, "week.playlists", () => PlaylistManager.ApplyScoreDecay(0.1f)),
        new(Place.Business, "week.streamingMonth", RuveverivWrapped.AddCurrentMonthStreams),
        new(Place.Business, "week.recap", WrappedUI.Tell),
        new(Place.Business, "week.listeners", () => Running.CheckListeners()),
        new(Place.Business, "week.resultsUpload", SalesUploader.UploadResults),
        new(Place.Business, "week.chartPositions", SalesUploader.QueueChartPositionsForUpload),
        new(Place.Business, "week.chartsUpload", SalesUploader.UploadDueCharts),
        new(Place.Business, "week.careerLevel", Item.CheckCareerLevel),
        new(Place.Business, "week.careerTrend", CareerTrendManager.CheckForNewTrend),
        new(Place.Business, "week.opinionCooldown", PublicOpinionsManager.CooldownCheck),
        new(Place.Business, "week.recluse", () =>
        {
            // Business lines carry no condition of their own, so the rhythm is tested inside the
            // work. IsWeekOfMonth(0) compares 0 with GameManager.week % 4 as it stands when the
            // line runs: weeks 4, 8 and 12 pass, while week 5 leaves 1 and does nothing. In the
            // other weeks the line is still settled and still takes its frame in Run.
            if (TurnManager.IsWeekOfMonth(0))
                PublicOpinionsManager.MonthlyRecluseOpinionCheck();
        }),
        new(Place.Business, "week.fourWeekly", Item.FourthWeek),
        new(Place.Business, "week.opinions", PublicOpinionsManager.WeeklyOpinionCheck),
        new(Place.Business, "week.recentEvents", Item.AgeRecentEvents),
        new(Place.Business, "week.royalties", Item.PayRoyalties),
        new(Place.Business, "week.platformDeals", PlatformDeals.EndOverdue),
        new(Place.Business, "week.firstRecord", ReleasesFeature.TellOfFirstWeek),
        new(Place.Business, "week.bills", () => Item.PayCosts(PlayerActions.Inventory)),
        new(Place.Business, "week.popularity", Item.LosePopularity),
        new(Place.Business, "week.labelActs", Attributes.NPCPopularityChange),
        new(Place.Business, "week.labelCharts", Releases.TellOfLabelCharts),
        new(Place.Business, "week.hype", Attributes.HypePrestigeChanges),
        new(Place.Business, "week.declines", PlayerActions.UpdateRecentDeclines),
        new(Place.Business, "week.worldState", FeedReports.EndWeek),
        new(Place.Business, "week.nextStep", NextStage.TellOfDone),
        new(Place.Business, "week.debt", Item.TellOfDebt),
        new(Place.Business, "week.summary", Item.TellOfWeek),

        new(Place.FourthWeek, "fourthWeek.festivals", FestivalManager.OnYearChanged),
        new(Place.FourthWeek, "fourthWeek.camps", () => CampManager.Instance.OnYearChanged(GameManager.year)),

        new(Place.YearEnd, "year.finances", Finances.yearReset),
        new(Place.YearEnd, "year.releases", Releases.EndOfYearReleaseCheck),
        new(Place.YearEnd, "year.themes", Item.ShuffleThemes),
        new(Place.YearEnd, "year.age", Item.GrowOlder),

        new(Place.NewWeek, "week.camps", CampManager.ProcessWeek),
        new(Place.NewWeek, "week.marketplace", MarketplaceManager.ProcessWeek),
    ];
}
