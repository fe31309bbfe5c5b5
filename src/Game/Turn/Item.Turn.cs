using System.Collections;
using System.Diagnostics;

namespace KEL;

/// <summary>
/// The turn: day by day until the activity's days have passed and the calendar stands on a Monday. What each day does
/// stands in the <see cref="TurnTable"/>.
/// </summary>
public partial class Item
{
    private readonly Stopwatch turnWatch = new();

    /// <summary>The weeks that follow this one, behind what the day view says. In the final one "last week" would read as the one before.</summary>
    private string WeeksLeft => ((GameManager.finalEventDay - LoopCount - 1) / 7) switch { < 1 => "", 1 => " 1 more week left", var weeks => $" {weeks} weeks left" };

    /// <summary>A loaded career was left in the middle of an activity: its days go on.</summary>
    internal static void GoOn(RunningActivity activity)
    {
        var item = new SceneObject("Activity", UIMaster.ActiveButton).Add<Item>();
        item.Running = activity;
        var (status, place, chosen) = (activity.Status, activity.Place, activity.ChosenPlace);
        GameManager._Item = item;
        GameManager.currentState = GameManager.State.Loading;
        // What its last day has brought is still to be read.
        isDayOver = activity.LoopCount > 0 && TurnNews.List.Count > 0;
        UIMaster.showGameViewLoading();
        UIMaster.EnterTurnView();
        UIMaster.UpdateDateTextOnly("loaded");
        item.GoThere();
        if (place != "")
            PlayerActions.SetLocationPhoto(place, chosen);
        UIMaster.ShowTour();
        // Earlier games kept no line.
        UIMaster.SetStatus(status != "" ? status : item.RandomMessage());
        item.Run(item.Turn(Days()));

        // Home comes up first.
        IEnumerator Days()
        {
            yield return null;
            Rand.Seed(activity.Seed, activity.Draws);
            yield return item.PassDays(false);
        }
    }

    public IEnumerator AdvanceGamev3(bool isTestSimulation) => Turn(AllDays(isTestSimulation));

    /// <summary>Whatever ends its days, the activity's effects come once, as far as it was lived, and the player gets the menus back.</summary>
    private IEnumerator Turn(IEnumerator days)
    {
        yield return Wait.Try(days, failure =>
        {
            Log.Fault("[Item] The turn ended early", failure);
            BreakOff("");
            GameManager.tourActive = false;
        });
        // Without its database the career comes back as it was last saved.
        if (!Db.IsLost)
            FinishTurn();
    }

    private IEnumerator AllDays(bool isTestSimulation)
    {
        isTestSimulation |= ItemDescription == "_isTestSimulation";
        yield return BeginTurn(isTestSimulation);
        // Whatever has begun this turn ends first: a press in its frame, an entry between turns with its place in the list.
        yield return null;
        yield return TurnNews.UntilShown();
        NoteTurn();
        SaveDay(Rand.Place);
        yield return PassDays(isTestSimulation);
    }

    private IEnumerator PassDays(bool isTestSimulation)
    {
        if (GameManager.day > 7)
            GameManager.day = 1;
        if (!isTestSimulation)
            yield return TurnNews.Show();
        if (isDayOver)
            EndDay();
        while (LoopCount < DaysToIncrease || UIMaster.DayOfWeek(GameManager.day) != "Monday")
        {
            TurnProfiler.MarkDayIteration();
            if (!GameManager.tourActive)
                Loop.Call(BeginDay);
            var pacing = Wait.Seconds(GetDayPacingWait(waitSettings()));
            yield return Hold();
            // Until the day is over a save would hold half of it.
            GameManager.HoldSaves = true;
            if (GameManager.day == 1 && LoopCount > 0)
                TurnTable.Settle("week.result", WeekResult.GoOn);
            yield return TurnTable.Run(Place.EveryDay, Place.Monday + (GameManager.day - 1));

            isDayOver = true;
            GameManager.day++;
            GameManager.hasDay = false;
            LoopCount++;
            yield return TurnManager.OnDayAdvanced(GameManager.day, GameManager.week, GameManager.year);
            if (GameManager.day == 8)
                yield return RollOver();

            NoteTurn();
            SaveDay();
            if (isTestSimulation)
            {
                TurnNews.List.Clear();
            }
            else
            {
                using (TurnProfiler.Measure("daily.eventCheck"))
                    yield return TurnNews.Show();
            }

            EndDay();
            using (TurnProfiler.Measure("daily.pacingWait"))
                yield return pacing;
        }
    }

    /// <summary>From where it goes on after the game was closed.</summary>
    private void NoteTurn()
    {
        GameManager.loopCount = LoopCount;
        GameManager.daysToIncrease = DaysToIncrease;
        GameManager.isGameLoading = true;
    }

    /// <summary>What the day has brought has been read.</summary>
    private static void EndDay()
    {
        isDayOver = false;
        UIMaster.RequestHeaderRefresh("advanceGame-day-loop");
        UIMaster.UpdateDateTextOnly("advanceGame-day-loop");
    }

    private IEnumerator BeginTurn(bool isTestSimulation)
    {
        turnWatch.Restart();
        TurnProfiler.Enabled = !GameManager.isProduction || UIMaster.EnableUiRefreshPerfLogs;
        TurnProfiler.BeginTurn();
        CrashBreadcrumbs.SetKey("Game Year", $"{GameManager.year}");
        CrashBreadcrumbs.SetKey("Game Week", $"{GameManager.week}");
        CrashBreadcrumbs.SetKey("Last Event", "Start AdvanceGamev2");
        TurnTable.Settle("turn.before",
            () => (Running.HasManager, Running.ListenersBefore) = (Attributes.hasManager(), Releases.getMonthlyListeners(GameManager.bandName)));
        // A card that was replaced by another dialog would keep its request for ever.
        WorkRequestManager.currentRequest = null;
        if (GameManager.week % 4 == 0)
        {
            yield return TurnManager.OnYearAdvanced(GameManager.year);
            TurnTable.Settle("turn.streamingPresence", CheckStreamingPresence);
        }
        var hasNewRecord = false;
        TurnTable.Settle("turn.flags", () =>
        {
            hasNewRecord = GameManager.IsFlagUp("newRelease");
            foreach (var flag in new[] { "isTouring", "isSongwriting", "isVacationing", "isFilmingVideo", "newRelease" })
                GameManager.RemoveFlag(flag);
        });
        UIMaster.EnterTurnView();
        LoopCount = 0;
        if (messageList.Count == 0)
            messageList.Add("Processing...");
        if (UIMaster.ChartAlertsSetting == "")
            UIMaster.ChartAlertsSetting = "Latest Album/Single";
        GameManager.TextPrintCheck = true;
        TurnTable.Settle("turn.firstEvent", StartActivity);
        // A tour says here how long it takes. One that couldn't set out takes its week, or it would be due for ever.
        DaysToIncrease = Math.Max(DaysToIncrease, 1);
        if (hasNewRecord)
            TurnTable.Settle("turn.newRelease", TellOfNewRecord);
        TurnTable.Settle("turn.lastCalls", Invitations.AskInTime);
        if (!GameManager.tourActive)
            UIMaster.SetStatus(RandomMessage());
        if (isTestSimulation)
            DaysToIncrease = 1460;
    }

    /// <summary>It takes place at home or in the studio: nobody who has just left for a tour or a holiday is there.</summary>
    private static void TellOfNewRecord()
    {
        if (!GameManager.tourActive && !GameManager.IsFlagUp("isVacationing"))
            GameEventsManager.TempEventCheck("newRelease", new PlaceholderContext());
    }

    /// <summary>The activity's effects; then the menus are the player's again.</summary>
    private void FinishTurn()
    {
        isDayOver = IsHurried = false;
        StatsHooks.Tell(new ActivityEnded(ItemTag, ItemDescription, Running.Choice, DaysToIncrease));
        var stats = AchievementManager.playerStats;
        GameManager.HoldSaves = true;
        TurnTable.Settle("turn.effects", () =>
        {
            Attributes.AddToHealth(AddToHealth);
            Attributes.AddToCreativity(AddToCreativity);
            Attributes.AddToHappiness(AddToHappiness);
            if (AddToMoney != 0)
                Attributes.AddToMoney(AddToMoney);
        });
        TurnTable.Settle("turn.addWeek", Releases.AddWeek);
        GameManager.adRewardReset = 0;
        GameManager.recentTags.Clear();
        GameManager.genreLearnedThisWeek = false;
        if (AdsManager.IsInitialized)
            Loop.Call(SongCreditRewards.Ensure().BeginTurn);
        stats.TurnsTaken++;
        GameManager.isGameLoading = false;
        GameManager.currentState = GameManager.State.Running;
        GameManager.Career.activity = null;
        // What was broken off has no days left either.
        GameManager.daysToIncrease = GameManager.loopCount;
        TurnNews.KeepLines();
        SaveDay();
        CrashBreadcrumbs.SetKey("Last Event", "Advance Finished");
        TurnTable.Settle("turn.stateChecks", () => GameEventsManager.GetStateChecks());

        // From here on the menus may be rebuilt, which destroys the button that carries this item.
        UIMaster.LeaveTurnView();
        Loop.Call(() => UIMaster.FlushDeferredUiRefreshes("advanceGame-complete"));
        Loop.Call(UIMaster.HomeUI);
        if (HomeScreen.instance is { LastWeek.WasGood: true } home)
            home.GameView.Pose = "thumbsUp";
        UIMaster.showGameViewActive();
        Log.Info($"[PERF][AdvanceGame] complete total={turnWatch.ElapsedMilliseconds}ms state={GameManager.currentState}");
        TurnProfiler.EndTurnAndReport();
    }

    private string RandomMessage() => messageList.Count == 0 ? "Processing..." : messageList[Rand.Int(0, messageList.Count)];

    /// <summary>What is open holds the turn.</summary>
    private static IEnumerator Hold()
    {
        if (TurnNews.IsHeld)
            yield return Wait.Until(() => !TurnNews.IsHeld);
    }
}
