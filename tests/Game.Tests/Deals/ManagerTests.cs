/*
 * Checks a manager's part in a career: hiring and replacing, tasks, wages, the cut of the player's
 * money, and the media dates that the manager or the player books. xUnit builds the class anew for
 * each test, so each one has its own TestCareer, which Dispose ends. Much of the state lies in
 * static members such as Attributes, GameManager and AchievementManager, which tests set directly
 * before they act. Add puts managers into the save without hiring them, PassWeeks moves the clock
 * and calls the payday, and results are read back from the save's tables or from those statics.
 */
namespace KEL.Tests;

public sealed class ManagerTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void Whoever_is_hired_brings_work_and_whoever_goes_takes_it_along()
    {
        var (beginner, pro, idler) = (Add(1), Add(2, "Knows a Guy", "Sticky Fingers"), Add(3, "Hands Off"));
        ManagerHiring.Hire(beginner);
        Assert.Equal((0, 1), (Tasks(), Hired()));

        // Nobody is fired in between, yet the count of hired managers stays at 1: Hire lets the
        // previous one go. The tasks come with the new manager, three for this one where the
        // beginner brought none.
        ManagerHiring.Hire(pro);
        Assert.Equal((3, 1), (Tasks(), Hired()));
        // Each trait of the hired manager becomes a flag, its name in lower case without spaces,
        // next to hasManager. The inner SELECT sorts the keys because group_concat alone promises
        // no order.
        Assert.Equal("hasManager knowsaguy stickyfingers",
            TestCareer.Read<string>("SELECT group_concat(FlagKey, ' ') FROM (SELECT FlagKey FROM PlayerFlags ORDER BY FlagKey)"));
        Assert.False(ManagerTasks.Assign(1, "another"));
        // Add stores a cut of 12.5 percent, and this manager takes 10 points more: 0.125 + 0.1 =
        // 0.225. The text shows whole percents, here 22.
        Assert.Equal((0.225f, "22% cut"), (Attributes.ManagersPart(), new ManagersItemModel(Attributes.GetManager()!).CutText));

        // One campaign still runs and has advertising, the other is complete. With the booking
        // below they show what a change of manager ends and what it keeps.
        TestCareer.Save.Execute("""
            INSERT INTO AlbumCampaigns (AlbumName, CampaignStartDate, CampaignStatus) VALUES ('Now', '2024-01-01', 'active'), ('Then', '2023-01-01', 'Complete');
            INSERT INTO ActiveAdvertising (AlbumCampaignID, ChannelID, WeekStart, WeekEnd, WeeklyCost) VALUES (1, 1, 1, 9, 50)
            """);
        Media.InsertMediaBooking(new MediaOutlets { id = 1, media = "Seven Harbours Radio" }, GameCalendar.Today.AddDays(3), "Listeners Ask Anything");
        ManagerHiring.Hire(idler);
        Assert.Equal((0, 1), (Tasks(), Hired()));
        // The active campaign goes with its advertising and the manager's logs, while the
        // completed one stays. The interview stays in the calendar too, tied to no log.
        Assert.Equal("Then 0 0 1", TestCareer.Read<string>("""
            SELECT (SELECT group_concat(AlbumName) FROM AlbumCampaigns) || ' ' || (SELECT COUNT(*) FROM ActiveAdvertising) || ' ' || (SELECT COUNT(*) FROM ManagerLogs)
                || ' ' || (SELECT COUNT(*) FROM CalendarEvents WHERE ManagerLogID IS NULL)
            """));

        ManagerHiring.Fire(idler);
        Assert.Equal((0, false), (Hired(), Attributes.hasManager()));
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM PlayerFlags WHERE FlagKey = 'hasManager'"));
    }

    [Fact]
    public void Pay_is_due_every_fourth_week_whatever_is_left()
    {
        // Money is set after hiring, so the sums below hold only what paydays take. Bills come as
        // a week divisible by four begins, so the payday is the seventh day of the week before,
        // here week 3 of year 1.
        ManagerHiring.Hire(Add(1));
        Attributes.money = 1000;
        Assert.Equal(GameCalendar.DateOf(3, 1, 7), ManagerPay.Next);
        // Three weeks lead to the first payday and cost 3 x 1000: 1000 - 3000 = -2000. The next
        // four cost 4000, which gives -6000. Wages are taken in full even when money is already
        // below zero.
        PassWeeks(3);
        Assert.Equal((-2000f, 3000f, 3000f), (Attributes.money, Finances.managerSalary, Finances.managerSalaryLY));
        PassWeeks(4);
        Assert.Equal(-6000, Attributes.money);

        // The third year has 53 weeks.
        (GameManager.week, GameManager.year) = (52, 3);
        // From week 52 the count runs over 53, 1 and 2 to week 3 of year 4. That week is the
        // fifth, so nothing is due within four weeks and 4000 within five.
        Assert.Equal(GameCalendar.DateOf(3, 4, 7), ManagerPay.Next);
        Assert.Equal((0, 4000), (ManagerPay.In(4), ManagerPay.In(5)));
    }

    /// <summary>Interviews stay booked when a manager goes, so nobody goes for nothing.</summary>
    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(2, 1, 1)]
    [InlineData(1, 3, 4)]
    [InlineData(1, 5, 5)]
    [InlineData(50, 3, 3)]
    [InlineData(51, 52, 52)]
    public void Whoever_goes_is_paid_for_the_weeks_since_the_last_payday(int hired, int weeks, int paid)
    {
        // Two cases show the rule. Hired in week 1 and gone after five weeks, the manager gets
        // 3000 at the payday of week 4 and 2000 on leaving, 5 in all. Gone after three weeks,
        // right after that payday, they still get one week more: 3 + 1 = 4.
        GameManager.week = hired;
        ManagerHiring.Hire(Add(1));
        PassWeeks(weeks);
        // Hiring a successor pays off the first manager just as firing does. The successor has id
        // 2 and is fired without a week gone by, which costs the minimum of one week, hence paid +
        // 1.
        ManagerHiring.Hire(Add(1));
        Assert.Equal(100_000 - 1000 * paid, Attributes.money);
        ManagerHiring.Fire(2);
        Assert.Equal(100_000 - 1000 * (paid + 1), Attributes.money);
    }

    [Fact]
    public void Who_asks_for_a_song_together_says_what_the_manager_gets_of_the_fee()
    {
        ManagerHiring.Hire(Add(1));
        FeatureRequest.Create(TestCareer.Read<string>("SELECT name FROM bands LIMIT 1"));
        var request = FeatureRequest.Load(TestCareer.Read<int>("SELECT rowid FROM Invites"))!;
        // The text is built before Accept, so it has to foretell the split. The manager's share is
        // then worked out from the money: the fee less what really reached the player.
        var told = new ArtistFeatureRequestViewModel(request).DescriptionText;
        var cash = Attributes.money;
        request.Accept();
        Assert.EndsWith($" Your manager gets {UIMaster.Dollars(request.Fee - (Attributes.money - cash))} of the fee.", told);
    }

    /// <summary>As a Sunday night does it: the new week has begun when the bills of the last one come.</summary>
    private static void PassWeeks(int count)
    {
        for (var i = 0; i < count; i++)
        {
            GameManager.week++;
            GameManager.weekTotal++;
            // The bills come before the year turns, so PayManagerMonthly can see a week one past
            // the last of the year. Turning the year first would show it week 1 instead.
            ManagerHub.PayManagerMonthly();
            if (GameManager.week > GameCalendar.WeeksIn(GameManager.year))
                (GameManager.week, GameManager.year) = (1, GameManager.year + 1);
        }
    }

    /// <summary>Tasks, teams and campaigns need them, and stages come slowly.</summary>
    [Theory]
    [InlineData("Artist")]
    [InlineData("Songwriter")]
    public void Better_managers_answer_whoever_has_come_further(string work)
    {
        AchievementManager.playerStats.CareerType = work;
        List<string> found = [];
        for (var stage = 1; stage <= 4; stage++)
        {
            // The stage is read from a different counter for each career, so the test has to raise
            // the one that belongs to the career type set above.
            if (work == "Artist")
                LevelsManager.LevelValue = stage;
            else
                SongwriterLevelsManager.instance.levelValue = stage;
            // LevelToFind is null when nobody is left to find. Generating a manager of the level
            // is what moves the loop on: once one exists, that level is no longer asked for.
            for (; ManagerHiring.LevelToFind is { } level; ManagerGenerator.GenerateManager(level))
                found.Add($"{stage}:{level}");
        }
        // Each stage up to 3 opens just its own level, and stage 4 opens nothing new. With levels
        // 2 and 3 deleted, the lowest one missing is asked for first, so 2 and not 3.
        Assert.Equal(["1:1", "2:2", "3:3"], found);
        TestCareer.Save.Execute("DELETE FROM Managers WHERE Level > 1");
        Assert.Equal(2, ManagerHiring.LevelToFind);
    }

    [Fact]
    public void Whoever_a_story_introduces_is_known_and_waits_to_be_hired()
    {
        // The effect does two things: it stores a manager who has been met but not hired, and it
        // writes into the outcome what the event card shows afterwards.
        var outcome = new Outcome();
        Assert.True(OutcomesManager.ApplyEffect(new EffectData { effectType = "addManager", value = 1, outcomeContext = outcome }));
        Assert.Equal((1, false), (TestCareer.Read<int>("SELECT COUNT(*) FROM Managers WHERE hasMet = 1"), Attributes.hasManager()));
        Assert.Equal("New Manager Relationship\nNot hired yet: see Contacts", EventCardDialogViewModel.GetEffectsText(outcome));
    }

    /// <summary>Nobody pays for weeks and waits for what they have to do themselves.</summary>
    [Fact]
    public void Whoever_pays_a_manager_hears_where_interviews_are_booked()
    {
        // Without a booking the payday brings the hint once. An interview nine days ahead silences
        // it.
        ManagerHiring.Hire(Add(1));
        Assert.Equal(1, Told());
        Media.InsertMediaBooking(new MediaOutlets { id = 1, media = "Seven Harbours Radio" }, GameCalendar.Today.AddDays(9), "Listeners Ask Anything");
        Assert.Equal(0, Told());
        // Those behind the songs need none.
        Db.Execute("DELETE FROM CalendarEvents");
        AchievementManager.playerStats.CareerType = "Producer";
        Assert.Equal(0, Told());

        static int Told()
        {
            // Old news is cleared so that only lines of this call count, and the week is set to 4
            // again so that each call falls on a payday.
            TurnNews.List.Clear();
            GameManager.week = 4;
            ManagerHub.PayManagerMonthly();
            return TurnNews.List.Count(line => line.Text == ManagerPay.PaidForNothing);
        }
    }

    /// <summary>Only artists are asked for features. Whoever was one when the manager came can still take the task back.</summary>
    [Fact]
    public void A_task_that_is_taken_back_leaves_no_work_behind()
    {
        // The task is assigned while the player is still an artist and has a log of work under
        // way. As a producer they still find it among the offers because it is assigned. Remove
        // deletes the log as well, and only then does the offer vanish.
        const string task = PlayerActions.CollaborationTask;
        ManagerTasks.Assign(3, task);
        CalendarService.CreateManagerLog("Reaching out to artists for feature requests", null, task);
        AchievementManager.playerStats.CareerType = "Producer";
        Assert.Contains(task, ManagerTasks.Offered.Select(offer => offer.TaskType));
        ManagerTasks.Remove(task);
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM ManagerLogs"));
        Assert.DoesNotContain(task, ManagerTasks.Offered.Select(offer => offer.TaskType));
    }

    [Theory]
    [InlineData("TV", "Interview")]
    [InlineData("TV", "Performance")]
    [InlineData("Radio", "Interview")]
    [InlineData("Radio", "Performance")]
    public void Whoever_is_invited_to_play_plays_however_few_know_them(string medium, string offer)
    {
        // Eleven steps of fame from 0 to 100 must each find an outlet. The booking names a
        // detailed action, and the catalogue's CoreAction for it has to be the kind that was asked
        // for.
        for (var known = 0; known <= 100; known += 10)
        {
            TestCareer.Save.Execute("UPDATE bandmembers SET UKPop = ?", known);
            Attributes.location = "UK";
            var booking = Media.FindEligibleMediaOutlet(new RandEvent { mediumCategory = medium, actionCategory = offer })!;
            Assert.Equal(offer, Catalogue.ExecuteScalar<string>("SELECT CoreAction FROM mediaactions WHERE Action = ?", booking.actionCategory));
        }
    }

    /// <summary>
    /// June 2024 begins on a Saturday, so the weekends are 1 and 2, 8 and 9, and so on. Monthly
    /// means the first day, and case does not matter. "Tuesdays" fits no day at all, so its list is
    /// empty.
    /// </summary>
    [Theory]
    [InlineData("Weekends", 1, 2, 8, 9, 15, 16, 22, 23, 29, 30)]
    [InlineData("monthly", 1)]
    [InlineData("friday", 7, 14, 21, 28)]
    [InlineData("Tuesdays")]
    public void Outlets_keep_to_their_days(string schedule, params int[] days) =>
        Assert.Equal(days, Enumerable.Range(1, 30).Where(day => CalendarService.Fits(new DateTime(2024, 6, day), schedule)));

    [Fact]
    public void What_is_booked_by_hand_is_played_on_its_day()
    {
        ManagerHiring.Hire(Add(1));
        (Attributes.location, Attributes.happiness, Attributes.maxHappiness, Attributes.maxHealth) = ("UK", 100, 100, 100);
        TestCareer.Save.Execute("UPDATE bandmembers SET UKPop = 0");
        var hub = new SceneObject("ManagerHub").Add<ManagerHub>();
        hub.SelectDefaultTab("Media");
        var outlets = hub.Media.Data;
        Assert.All(outlets, outlet => Assert.NotEqual("Influencer", outlet.mediaType));
        var outlet = outlets.First(outlet => outlet is { location: "UK", schedule: "daily" });

        // Confirming without a chosen day must book nothing. The first day that can be chosen lies
        // two weeks ahead.
        hub.SetBookingScreenActive(outlet, false);
        hub.OnConfirmClick();
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM CalendarEvents"));
        Assert.Equal(GameCalendar.Today.AddDays(14), hub.bookingCalendar.Days.First(day => day.Enabled).Date);
        Assert.True(hub.bookingCalendar.Days.First(day => day.Enabled).Press());
        Assert.True(hub.ConfirmButton.Press());
        Assert.DoesNotContain(outlet.id, hub.Media.Data.Select(left => left.id));
        Assert.Equal($"{outlet.media} - {hub.ActionSlider.Caption}", hub.eventNameText.Text);
        Assert.False(AchievementManager.playerStats.hasSuccessfulMediaAppearance);

        // The hub is closed before the turns are played. Twenty-one of them reach past the date 14
        // days ahead, and the appearance succeeds although nobody in the UK knows the player.
        hub.Object.DestroyNow();
        TurnTests.Play("Relax", 21);
        Assert.True(AchievementManager.playerStats.hasSuccessfulMediaAppearance);
    }

    /// <summary>Whoever could ask the same one for each day of the months to come would be known everywhere without a song.</summary>
    [Fact]
    public void An_outlet_has_one_date_with_the_player_however_far_ahead()
    {
        ManagerHiring.Hire(Add(1));
        Attributes.location = "UK";
        var interview = new RandEvent { mediumCategory = "Radio", actionCategory = "Interview" };
        // Asks anew for what the manager would offer at each call, so it shows the effect of the
        // booking. Single below calls it once per outlet and needs the same id each time.
        int? OfferOfManager() => Media.FindEligibleMediaOutlet(interview)?.media?.id;
        var hub = new SceneObject("ManagerHub").Add<ManagerHub>();
        hub.SelectDefaultTab("Media");
        var outlet = hub.Media.Data.Single(outlet => outlet.id == OfferOfManager());
        hub.SetBookingScreenActive(outlet, false);
        // The date lies about three months ahead, so the outlet is blocked by the booking itself
        // and not by its nearness, in the player's list as well as in the manager's search.
        for (var month = 0; month < 3; month++)
            hub.bookingCalendar.NextMonth();
        Assert.True(hub.bookingCalendar.Days.First(day => day.Enabled).Press());
        Assert.True(hub.ConfirmButton.Press());
        Assert.DoesNotContain(outlet.id, hub.Media.Data.Select(left => left.id));
        Assert.NotEqual(outlet.id, OfferOfManager());
    }

    /// <summary>
    /// Returns the id of a new manager who is not hired. The wage of 1000 and the cut of 12.5
    /// percent are what the expected sums in the tests rest on. The id is read before the traits go
    /// in, since each further INSERT changes the last row id.
    /// </summary>
    private static int Add(int level, params string[] traits)
    {
        TestCareer.Save.Execute("INSERT INTO Managers (FirstName, LastName, Level, Gender, CutPercentage, WeeklySalary) VALUES ('Magda', 'Sorrell', ?, 'Female', 12.5, 1000)", level);
        var id = (int)TestCareer.Save.getLastInsertRowId();
        foreach (var trait in traits)
            TestCareer.Save.Execute("INSERT INTO ManagerTraits (ManagerID, TraitID) VALUES (?, ?)", id, Catalogue.ExecuteScalar<int>("SELECT TraitID FROM Traits WHERE Name = ?", trait));
        return id;
    }

    private static int Tasks() => ManagerTasks.Count;

    private static int Hired() => TestCareer.Read<int>("SELECT COUNT(*) FROM Managers WHERE isHired = 1");

    [Fact]
    public void A_day_is_booked_once()
    {
        // Each day found is booked before the next is asked for, so the service has to see
        // bookings made since it was created. Only days within the first month must differ, and
        // more than ten of the thirty must fall there so that the comparison has weight.
        var calendar = new CalendarService(GameCalendar.Today);
        var days = new List<DateTime>();
        for (var interview = 0; interview < 30; interview++)
        {
            days.Add(calendar.GetNextAvailableDate("daily"));
            GameCalendar.Book(days[^1], new CalendarEvent { EventType = "Media", ThirdPartyType = "Media", EventName = "Interview" });
        }
        var known = days.Where(day => day < GameCalendar.Today.AddMonths(1)).ToList();
        Assert.True(known.Count > 10);
        Assert.Equal(known.Distinct(), known);
    }
}
