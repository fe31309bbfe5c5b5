using System.Collections;
using System.Diagnostics;

namespace KEL;

/// <summary>
/// The turn: day by day, in this order, until the activity's days have passed and the calendar stands on a Monday.
/// Every step is guarded and measured under its own name, so that a failing one costs its own work and nothing else.
/// </summary>
public partial class Item
{
    private readonly Stopwatch turnWatch = new();
    private bool hasManager;
    private long listenersBefore;
    private bool checkedLongHoliday;

    /// <summary>The turn's routine; whatever ends it, the player gets the menus back.</summary>
    private IEnumerator Turn()
    {
        Exception? failure = null;
        yield return Wait.Try(AdvanceGamev3(false), e => failure = e);
        if (failure is null) yield break;
        Log.Error("[Item] The turn ended early: " + failure);
        FinishTurn();
    }

    public IEnumerator AdvanceGamev3(bool isTestSimulation)
    {
        isTestSimulation |= ItemDescription == "_isTestSimulation";
        BeginTurn(isTestSimulation);
        while (LoopCount < DaysToIncrease || UIMaster.DayOfWeek(GameManager.day) != "Monday")
        {
            TurnProfiler.MarkDayIteration();
            // Until the day is over a save would hold half of it.
            GameManager.HoldSaves = true;
            var pacing = Wait.Seconds(GetDayPacingWait(waitSettings()));
            BeginDay();
            if (GameManager.day == 5) yield return Step("week.day5.releases", FridayReleases());
            Step("daily.promo", OfferPromotion);
            Step("daily.tour", TourDay);
            yield return Step("daily.checkMediaEvents", MediaDay());
            Step("daily.holiday", HolidayEffect);

            GameManager.day++;
            GameManager.hasDay = false;
            LoopCount++;
            Step("daily.turnManagerOnDay", () => TurnManager.OnDayAdvanced(GameManager.day, GameManager.week, GameManager.year));
            Step("daily.songIdea", WritingDay);
            if (GameManager.finalEventDay == LoopCount) Step("daily.result", ActivityResult);
            yield return Step("daily.checkWednesdayEvents", CheckWednedayEvents());

            if (GameManager.day == 4) Thursday();
            if (GameManager.day == 6) yield return Saturday();
            if (GameManager.day == 8) yield return RollOver();

            GameManager.loopCount = LoopCount;
            GameManager.daysToIncrease = DaysToIncrease;
            GameManager.isGameLoading = true;
            Step("daily.saveGame", SaveDay);
            if (isTestSimulation) eventList.Clear();
            else yield return Step("daily.eventCheck", EventCheck());
            UIMaster.RequestHeaderRefresh("advanceGame-day-loop");
            UIMaster.UpdateDateTextOnly("advanceGame-day-loop");
            currentEvent = null;
            using (TurnProfiler.Measure("daily.pacingWait")) yield return pacing;
        }
        FinishTurn();
    }

    private void BeginTurn(bool isTestSimulation)
    {
        turnWatch.Restart();
        TurnProfiler.Enabled = !GameManager.isProduction || UIMaster.EnableUiRefreshPerfLogs;
        TurnProfiler.BeginTurn();
        Cloud.Crash.Key("Game Year", $"{GameManager.year}");
        Cloud.Crash.Key("Game Week", $"{GameManager.week}");
        Cloud.Crash.Key("Last Event", "Start AdvanceGamev2");
        hasManager = Attributes.hasManager();
        listenersBefore = Releases.getMonthlyListeners(GameManager.bandName);
        checkedLongHoliday = false;
        TourId = 0;
        // A card that was replaced by another dialog would keep its request for ever.
        WorkRequestManager.currentRequest = null;
        if (GameManager.week % 4 == 0)
        {
            Step("turn.fourWeekly", () => TurnManager.OnYearAdvanced(GameManager.year));
            Step("turn.streamingPresence", CheckStreamingPresence);
        }
        var hasNewRecord = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerFlags WHERE FlagKey = 'newRelease' AND IsActive = 1") > 0;
        foreach (var flag in new[] { "isTouring", "isSongwriting", "newRelease" }) GameManager.RemoveFlag(flag);
        UIMaster.EnterTurnView();
        eventList = [];
        if (hasNewRecord) GameEventsManager.TempEventCheck("newRelease", new PlaceholderContext());
        if (GameManager.day > 7) GameManager.day = 1;
        CountFirsts();
        LoopCount = 0;
        if (messageList.Count == 0) messageList.Add("Processing...");
        GameManager.TextPrintCheck = true;
        if (firstEvent) Step("turn.firstEvent", StartActivity);
        if (!GameManager.tourActive) UIMaster.SetStatus(RandomMessage());
        if (ItemTag == "Writing") GameManager.CreateNewFlag("isSongwriting");
        if (ItemTag == "Band Retreat") TellOfRetreat("bandRetreatStarted");
        if (isTestSimulation) DaysToIncrease = 1460;
    }

    private void CountFirsts()
    {
        var stats = AchievementManager.playerStats;
        if (ItemDescription == "Relax for Awhile")
        {
            stats.RelaxAtHome = true;
            AchievementManager.CheckAchievements("Relax");
        }
        if (ItemDescription is "Band Retreat" or "Group Retreat")
        {
            stats.BandRetreat = true;
            AchievementManager.CheckAchievements("Retreat");
        }
    }

    /// <summary>The activity's effects, once; then the menus are the player's again.</summary>
    private void FinishTurn()
    {
        StatsHooks.Tell(new ActivityEnded(ItemTag, ItemDescription, Choice, DaysToIncrease));
        var stats = AchievementManager.playerStats;
        if (ItemDescription == "Relax for Awhile") stats.TimesRelaxedInAYear++;
        GameManager.HoldSaves = true;
        Attributes.AddToHealth(AddToHealth);
        Attributes.AddToCreativity(AddToCreativity);
        Attributes.AddToHappiness(AddToHappiness);
        if (AddToMoney != 0) Attributes.AddToMoney(AddToMoney);
        Step("turn.addWeek", Releases.AddWeek);
        GameManager.adRewardReset = 0;
        GameManager.recentTags.Clear();
        GameManager.genreLearnedThisWeek = false;
        stats.TurnsTaken++;
        GameManager.isGameLoading = false;
        GameManager.currentState = GameManager.State.Running;
        Step("turn.finalSave", SaveDay);
        Cloud.Crash.Key("Last Event", "Advance Finished");
        Step("turn.stateChecks", () => GameEventsManager.GetStateChecks());

        // From here on the menus may be rebuilt, which destroys the button that carries this item.
        UIMaster.LeaveTurnView();
        UIMaster.FlushDeferredUiRefreshes("advanceGame-complete");
        UIMaster.HomeUI();
        UIMaster.showGameViewActive();
        Log.Info($"[PERF][AdvanceGame] complete total={turnWatch.ElapsedMilliseconds}ms state={GameManager.currentState}");
        TurnProfiler.EndTurnAndReport();
    }

    private string RandomMessage() => messageList.Count == 0 ? "Processing..." : messageList[Rand.Int(0, messageList.Count)];

    /// <summary>The wish is noted first, so that letting go of the saves writes one.</summary>
    private static void SaveDay()
    {
        GameManager.SaveGame();
        GameManager.HoldSaves = false;
    }

    private void Queue(string text, string title, string? category = null, bool input = false) =>
        eventList.Add(new EventDetails { eventText = text, eventTitle = title, eventCategory = category ?? title, requiresInput = input });

    /// <summary>Draws what an activity's tag has to tell; there may be nothing.</summary>
    private void QueueEvent(string tag, bool final = false, bool first = false)
    {
        if (GameManager.NewEventDetails(tag, final, first) is { } entry) eventList.Add(entry);
    }

    /// <summary>One step of the turn. Its failure is logged, and the turn goes on.</summary>
    private static void Step(string name, Action work)
    {
        using var scope = TurnProfiler.Measure(name);
        try
        {
            work();
        }
        catch (Exception e)
        {
            Log.Error($"[Turn] {name} failed: {e}");
        }
    }

    private static IEnumerator Step(string name, IEnumerator work)
    {
        using var scope = TurnProfiler.Measure(name);
        yield return Wait.Try(work, e => Log.Error($"[Turn] {name} failed: {e}"));
    }
}
