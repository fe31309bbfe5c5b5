/*
 * Checks the goals and house rules that a record label sets for the player, and what meeting or
 * missing them does to goodwill. The setup signs a deal with "Empire Records" at a relationship of
 * 50, and that figure is the base of nearly all the sums asserted later. A test usually puts a
 * goal in place with Give, or trims the catalogue and lets GoalsManager choose, then causes a deed
 * or ends a week and reads the outcome from the save, the relationship or the turn news. The
 * game's state is largely static and shared, so a test sets the managers' fields before the call
 * that reads them. The last two tests cover the price and purchase of master rights.
 */
namespace KEL.Tests;

public sealed class GoalTests : IDisposable
{
    /// <summary>
    /// A field initializer runs before the constructor body, so the career and its save exist by
    /// the time the labels are added. xUnit builds a new instance for each test case, which is why
    /// row IDs can be counted on to start at 1.
    /// </summary>
    private readonly TestCareer career = new();

    public GoalTests()
    {
        NewGameSetup.AddRecordLabels();
        var label = LabelRows.InCatalogue("Empire Records")!;
        // The contract comes first and the relationship second. Relationship below reads the
        // current label's details, which need both.
        ContractManager.Begin(label, new PlayerContract { RecordLabel = label.Label });
        ContractManager.BeginRelationship(label.Recid, 50);
        Be("Professional", "Controlling");
    }

    public void Dispose() => career.Dispose();

    private static float Relationship => ContractManager.getCurrentRecordLabelDetails()!.Relationship;

    /// <summary>
    /// There is no WHERE, so all labels in the save get the same traits. Only professionalism and
    /// management vary; a test that needs another taste, budget or work ethic updates that column
    /// itself.
    /// </summary>
    private static void Be(string professionalism, string management) => TestCareer.Save.Execute(
        "UPDATE recordlabels SET WorkEthic = 'Lazy', Artistic = 'Indie', Budget = 'Frugal', Professionalism = ?, Management = ?", professionalism, management);

    /// <summary>
    /// Writes the assignment straight into the save and so skips the choice and the checks that
    /// GoalsManager makes. The catalogue's goal is returned so that a test can work out its sums
    /// from Reward instead of fixed numbers.
    /// </summary>
    private static Goal Give(string tag, int weeks = 4)
    {
        var goal = Catalogue.QueryFirstRecord<Goal>("SELECT * FROM goals WHERE Tag = ?", tag)!;
        // TimeRemaining holds text for a mandate and a number of weeks for other goals, so the
        // weeks argument has no effect on a mandate.
        TestCareer.Save.Execute("INSERT INTO AssignedGoals (GoalID, IsActive, TimeRemaining, GoalType, Tag) VALUES (?, true, ?, ?, ?)",
            goal.GoalID, goal.GoalType == "Mandate" ? "Permanent" : weeks, goal.GoalType, tag);
        return goal;
    }

    /// <summary>
    /// The number multiplies the goal's reward: 1 for met, -1 for spoiled, 0 for untouched. Pairs
    /// mark the limits: spending 20,001 spoils FrugalSpend while 20,000 does not, and "Platinum x2"
    /// meets the gold goal while "Gold" doesn't meet the platinum one. The deeds are lambdas, so
    /// building the list changes nothing in the game.
    /// </summary>
    public static TheoryData<string, Action, int> Deeds => new()
    {
        { "Practice", () => StatsHooks.Tell(new ActivityEnded("Practice", "Practice", "", 7)), 1 },
        { "EastAsiaHoliday", () => StatsHooks.Tell(new ActivityBegun("Holiday", "1 Week", "East Asia", 7, 4500)), 1 },
        { "LongHoliday", () => StatsHooks.Tell(new ActivityBegun("Holiday", "3 Weeks", "", 21, 1200)), 0 },
        { "CheapStudio", () => StatsHooks.Tell(new ActivityBegun("Recording", "", "Single", 7, 10_000)), 1 },
        { "ExpensiveStudio", () => StatsHooks.Tell(new ActivityBegun("Recording", "", "Single", 7, 99_999)), 0 },
        { "FrugalSpend", () => Attributes.AddToMoney(-20_001, Finances.Misc), -1 },
        { "FrugalSpend", () => Attributes.AddToMoney(-20_000, Finances.Misc), 0 },
        { "LavishSpend", () => Attributes.AddToMoney(-100_001, Finances.LabelDeposit), 0 },
        { "SpendXP50", () => StatsHooks.Tell(new SkillPointSpent("Ana", "Singing", 50)), 1 },
        { "ReleaseTrendySingle", () => StatsHooks.OnSongReleased(new SongReleased("Single", "Pop", 1, null, null, null) { ThemeRating = 90 }), 1 },
        { "ReleaseNonTrendySingle", () => StatsHooks.OnSongReleased(new SongReleased("Album", "Pop", 1, null, null, null) { ThemeRating = 60 }), 0 },
        { "GoldRecordUSA", () => StatsHooks.Tell(new ReleaseCertified(1, "Rain", "Single", "Platinum x2")), 1 },
        { "PlatinumRecordUSA", () => StatsHooks.Tell(new ReleaseCertified(1, "Rain", "Single", "Gold")), 0 },
        { "ObscureCollab", () => StatsHooks.Tell(new FeatureGiven("Moss", 19, "Rain", 100)), 1 },
        { "LongTour12Weeks", () => StatsHooks.Tell(new TourBooked(1, "Rain", 12, default, 100)), 1 },
        { "CheaperHome", () => StatsHooks.Tell(new HomeRented("Loft", 100, 200)), 1 },
    };

    /// <summary>
    /// An Action can't be serialized by xUnit, so the cases are listed when the test runs and not
    /// at discovery.
    /// </summary>
    [Theory]
    [MemberData(nameof(Deeds), DisableDiscoveryEnumeration = true)]
    public void What_the_player_does_reaches_goals_or_spoils_them(string tag, Action deed, int outcome)
    {
        // One that keeps its hands off asks for nothing new, which the same deed might reach too.
        Be("Professional", "Hands Off");
        var goal = Give(tag);
        deed();

        // A reward of 5, for example, would give 55, 50 or 45 for the outcomes 1, 0 and -1.
        Assert.Equal(50 + outcome * goal.Reward, Relationship);
        // Met and spoiled goals are both closed; only an untouched one stays active. The ID is 1
        // because Give made the first assignment in a new save, and the hands-off label adds none.
        Assert.Equal(outcome == 0 ? 1 : 0, TestCareer.Read<int>("SELECT IsActive FROM AssignedGoals WHERE AssignmentID = 1"));
    }

    [Fact]
    public void Time_runs_out_unless_the_player_is_on_tour()
    {
        // Both goals have one week left but end in opposite ways: Practice is a task and counts as
        // missed when time runs out, while FrugalSpend is a restraint and counts as kept.
        var (missed, kept) = (Give("Practice", 1), Give("FrugalSpend", 1));
        // With a tour on, the end of the week must not use up that last week, or the relationship
        // would already move here.
        GameManager.tourActive = true;
        GoalsManager.EndWeek();
        Assert.Equal(50, Relationship);

        GameManager.tourActive = false;
        GoalsManager.EndWeek();
        Assert.Equal(50 - missed.Reward + kept.Reward, Relationship);
        // Both old goals are closed, so these are new ones, one of either type. The inner ORDER BY
        // gives group_concat a fixed order to join in.
        Assert.Equal("Long Term Short Term",
            TestCareer.Read<string>("SELECT group_concat(GoalType, ' ') FROM (SELECT GoalType FROM AssignedGoals WHERE IsActive = 1 ORDER BY GoalType)"));
        Assert.True(GoalsManager.hasNewGoal);
    }

    /// <summary>A goal's last week is as good as any other. Nobody is asked for anything new while they are too far away to read it.</summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(14, false)]
    public void Practice_in_the_last_week_is_in_time(int days, bool isMet)
    {
        Give("Practice", 1);
        TurnTests.Play("Practice", days);
        Assert.Equal(isMet, TestCareer.Read<bool>("SELECT isCompleted FROM AssignedGoals WHERE AssignmentID = 1"));
        // New goals must carry the week in which the turn ended, not one that passed during a
        // 14-day activity. The check also passes if there are none.
        Assert.All(GoalsManager.Active("Short Term"), goal => Assert.Equal(GameManager.weekTotal, goal.WeekAssigned));
    }

    [Fact]
    public void A_label_that_loves_luxury_asks_only_for_what_can_be_paid()
    {
        Attributes.money = 99_999;
        GameManager.webstoreLevelsUnlocked = 3;
        TestCareer.Save.Execute("UPDATE recordlabels SET Budget = 'Lavish'");
        // With only this trait's goals left, the result can be compared as an exact list. Three
        // webstore levels are enough for Hoodie; Nobody_asks_for_what_can_t_be_done shows that one
        // level is not.
        Catalogue.Execute("DELETE FROM goals WHERE LabelTrait <> 'Lavish'");
        GoalsManager.CheckGoals();
        Assert.Equal(["Hoodie", "MoreExpensiveHome"], TestCareer.Save.Query<string>("SELECT Tag FROM AssignedGoals ORDER BY Tag"));
    }

    /// <summary>
    /// Pairs a goal with the SQL that makes it possible. The statement for HitCover changes
    /// nothing, so there the money that the test hands out afterwards is what makes the difference.
    /// </summary>
    public static TheoryData<string, string> Means => new()
    {
        { "HitCover", "UPDATE SavedState SET Id = Id" },
        { "PopularCollab", "UPDATE bands SET company = 'Empire Records'" },
        { "BrowseDuvAvozi", "INSERT INTO Discs (Title, Artist, Player) VALUES ('Rain', 'The O''Haras', 1)" },
        { "CheaperHome", "UPDATE Inventory SET ItemTitle = 'Loft' WHERE Category = 'Home'" },
    };

    /// <summary>A goal that is missed costs goodwill: none is given that can't be done at all.</summary>
    [Theory]
    [MemberData(nameof(Means))]
    public void A_goal_waits_for_whoever_has_the_means(string tag, string means)
    {
        TestCareer.Save.Execute("UPDATE recordlabels SET Artistic = 'Commercial', Professionalism = 'Petty'; UPDATE bands SET company = 'Independent'");
        // Only this goal can be chosen now, so a count of 0 means that it was held back and not
        // that another took its place.
        Catalogue.Execute("DELETE FROM goals WHERE Tag <> ?", tag);
        GoalsManager.CheckGoals();
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM AssignedGoals"));

        TestCareer.Save.Execute(means);
        // The money is raised for all cases, after the first check has shown that the goal is
        // withheld without the means.
        Attributes.money = 200_000;
        GoalsManager.CheckGoals();
        Assert.True(TestCareer.Read<int>("SELECT COUNT(*) FROM AssignedGoals") > 0);
    }

    /// <summary>The week of a songwriter or producer has no tours to choose from.</summary>
    [Theory]
    [InlineData("Songwriter", 0)]
    [InlineData("Producer", 0)]
    [InlineData("Triple Threat", 1)]
    public void Only_who_sings_is_sent_on_tour(string career, int goals)
    {
        AchievementManager.playerStats.CareerType = career;
        Attributes.money = 200_000;
        // Two tags stay in the catalogue. The songwriter and the producer must get neither, and
        // the singer gets exactly one; the count doesn't tell which.
        Catalogue.Execute("DELETE FROM goals WHERE Tag NOT IN ('ScheduleTourWithZuvadavazi', 'Shirt')");
        GoalsManager.CheckGoals();
        Assert.Equal(goals, TestCareer.Read<int>("SELECT COUNT(*) FROM AssignedGoals"));
    }

    /// <summary>What the week no longer offers costs no goodwill, and whoever comes back finds it as it was.</summary>
    [Fact]
    public void Goals_wait_while_the_career_does_not_offer_them()
    {
        // One week is the tightest case: if the clock ran while the goal is on hold, EndWeek below
        // would count it as missed and lower the relationship.
        var tour = Give("ScheduleTourWithZuvadavazi", 1);
        ChangeTo("Songwriter");
        Assert.Contains(TurnNews.List,
            news => news.Text.StartsWith("Empire Records puts this goal on hold while you can't meet it: \"Book a tour.", StringComparison.Ordinal));
        // The held goal gives up its place, and another of the same type fills it at once.
        var other = Assert.Single(GoalsManager.Active(tour.GoalType!));
        Assert.NotEqual(tour.Tag, other.Tag);
        GoalsManager.EndWeek();
        Assert.Equal(50, Relationship);

        ChangeTo("Artist");
        // Coming back doesn't push out the replacement. The held goal returns only when that place
        // is free, which is why the other one is completed next.
        Assert.Equal(other.AssignmentID, Assert.Single(GoalsManager.Active(tour.GoalType!)).AssignmentID);
        GoalsManager.MarkGoalAsCompleted(other.Tag);
        // "is var again" matches whatever it is given and only names the goal, so both values can
        // be compared in one go. The 1 shows that no week was lost on hold.
        Assert.Equal((tour.Tag, 1), Assert.Single(GoalsManager.Active(tour.GoalType!)) is var again ? (again.Tag, again.TimeRemaining) : default);
        Assert.Contains(TurnNews.List, news => news.Text.StartsWith("Empire Records asks for this goal again: \"Book a tour.", StringComparison.Ordinal)
            && news.Text.EndsWith("You have 1 week left for it.", StringComparison.Ordinal));

        // Another label knows nothing of it.
        ChangeTo("Producer");
        // The tour goal is on hold again at this point. A NULL in isCompleted marks a goal that is
        // neither met nor missed, and the end of the contract must leave none of those behind.
        ContractManager.EndCurrentContract();
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM AssignedGoals WHERE isCompleted IS NULL"));

        static void ChangeTo(string career)
        {
            // FollowCareer takes no argument, so the new career has to be set before it is called.
            AchievementManager.playerStats.CareerType = career;
            GoalsManager.FollowCareer();
        }
    }

    /// <summary>Careers outlive the goals that labels set.</summary>
    [Fact]
    public void A_goal_that_is_no_more_makes_room_for_another()
    {
        // With 20 weeks left, time can't be what closes this goal; only its missing catalogue
        // entry can.
        var gone = Give("ScheduleTourWithZuvadavazi", 20);
        Catalogue.Execute("DELETE FROM goals WHERE Tag = ?", gone.Tag);
        GoalsManager.EndWeek();
        Assert.NotEqual(gone.Tag, Assert.Single(GoalsManager.Active(gone.GoalType!)).Tag);
    }

    /// <summary>Each of the next Sunday's bills counts by itself.</summary>
    [Theory]
    [InlineData("Modern House", 1)]
    [InlineData("Mansion", 0)]
    public void Small_bills_are_asked_for_while_no_single_one_is_large(string home, int goals)
    {
        // The placeholder belongs to the first statement. FrugalSpend breaks above 20,000, as
        // Deeds shows, and the manager's 3,000 stays under that by itself, so the home decides
        // between the two cases.
        TestCareer.Save.Execute("""
            UPDATE Inventory SET ItemTitle = ? WHERE Category = 'Home';
            INSERT INTO Managers (FirstName, LastName, Level, Gender, WeeklySalary, CutPercentage, isHired) VALUES ('Lou', 'Marsh', 1, 'Female', 3000, 10, 1)
            """, home);
        GameManager.week = 3;
        Catalogue.Execute("DELETE FROM goals WHERE Tag <> 'FrugalSpend'");
        GoalsManager.CheckGoals();
        Assert.Equal(goals, TestCareer.Read<int>("SELECT COUNT(*) FROM AssignedGoals"));
    }

    /// <summary>
    /// Checks the catalogue's data, not code: it selects goals that clash with a rule, such as a
    /// holiday goal from a label whose trait isn't Lazy. AND binds tighter than OR in SQL, so each
    /// tag is tied to its own trait. Mandates are left out.
    /// </summary>
    [Fact]
    public void No_label_asks_for_what_its_own_rules_forbid() => Assert.Empty(Catalogue.Query<int>("""
        SELECT GoalID FROM goals WHERE GoalType <> 'Mandate'
            AND ((Tag LIKE '%Holiday' OR Tag = 'RelaxAwhile') AND LabelTrait <> 'Lazy' OR Tag = 'DeluxeAlbum' AND LabelTrait <> 'Commercial' OR Tag = 'CheapStudio' AND LabelTrait <> 'Frugal')
        """));

    /// <summary>
    /// Both limits are inclusive: 50,000 is still frugal and 20,000 is already lavish. The trigger
    /// tells whether the cost was low or high, not whether the rule was kept, so "Low" is praise
    /// for FrugalRecord and blame for LavishRecord.
    /// </summary>
    [Theory]
    [InlineData("FrugalRecord", 50_000, 0, "Low")]
    [InlineData("FrugalRecord", 50_001, -5, "High")]
    [InlineData("LavishRecord", 20_000, 0, "High")]
    [InlineData("LavishRecord", 19_999, -5, "Low")]
    public void Rules_are_kept_or_cost_goodwill_every_time(string tag, int cost, int change, string trigger)
    {
        Give(tag);
        // Warning takes the cost as a positive number before the money is spent; CheckMandate
        // below takes the negative change in money.
        Assert.Equal(change < 0, GoalsManager.Warning(cost, tag) != "");
        // A broken mandate stays in force, so the second round costs as much as the first: 50,
        // then 45, then 40.
        for (var i = 1; i <= 2; i++)
        {
            GoalsManager.CheckMandate(tag, -cost);
            Assert.Equal(50 + change * i, Relationship);
            Assert.Equal(change < 0 ? i : 0, TurnNews.List.Count(news => news.Text.EndsWith("Relationship -5.", StringComparison.Ordinal)));
        }
        var note = TestCareer.Save.QueryFirstRecord<AssignedLabelNote>("SELECT * FROM AssignedLabelNotes")!;
        Assert.Equal(trigger, Catalogue.ExecuteScalar<string>("SELECT ActionTrigger FROM labelfeedback WHERE FeedbackID = ?", note.FeedbackID));
        // Two checks leave a single note, whereas the news gets one entry per breach.
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM AssignedLabelNotes"));

        Be("Professional", "Hands Off");
        GoalsManager.CheckMandate(tag, tag == "FrugalRecord" ? 1_000_000 : 0);
        Assert.Equal(50 + change * 2, Relationship);
    }

    [Fact]
    public void Studios_that_break_a_rule_say_so_in_their_list()
    {
        Give("FrugalRecord");
        var studios = new ActivityRules(3, "Recording", new MenuPath(RecordingSession.CollaborateOnWrittenSongs)).Activities;
        // Without one studio above the limit, the next check would never see a price that needs a
        // detail.
        Assert.Contains(studios, studio => studio.Price > 50_000);
        Assert.All(studios, studio => Assert.Equal(studio.Price > 50_000, studio.Detail is not null));
    }

    [Fact]
    public void A_week_of_filming_is_judged_like_a_directors_video()
    {
        Give("FrugalFilm");
        foreach (var cost in (int[])[25_000, 500_000])
            StatsHooks.Tell(new ActivityBegun("Music Video", "", "", 7, cost));
        // One of the two costs breaks the rule, and 50 - 5 = 45. If both did, 40 would be left.
        Assert.Equal(45, Relationship);
    }

    [Fact]
    public void A_small_label_asks_for_small_sums_and_says_so_before()
    {
        TestCareer.Save.Execute("UPDATE recordlabels SET Budget = 'Lavish'");
        var small = Catalogue.ExecuteScalar<int>("SELECT Recid FROM recordlabels WHERE Size = 'Regional' LIMIT 1");
        // The limits shrink with the label: 400 here against 20,000 for LavishRecord at the usual
        // one, and a quality of 30 against 60.
        Assert.Contains("Never record for less than $400. People can hear it.", GoalsManager.RulesOf(small));
        Assert.Contains("Release nothing with a quality below 30.", GoalsManager.RulesOf(small));
        Give("LavishRecord");
        // The current label has to change before the check, since CheckMandate is told only the
        // tag and the sum. Spending 425 is above the small label's 400 but would break the larger
        // label's rule.
        Attributes.recordLabelID = small;
        ContractManager.BeginRelationship(small, 50);
        GoalsManager.CheckMandate("LavishRecord", -425);
        Assert.Equal(50, Relationship);
    }

    /// <summary>A year is judged at its end, however young the deal is; what was planned before it is judged, too. Whoever signs hears of both.</summary>
    [Fact]
    public void Whoever_signs_hears_which_rules_are_broken_already()
    {
        var label = Attributes.recordLabelID;
        // "?1" uses the first parameter again, so both discs belong to the player's band. 59.7 is
        // shown as 59: rounding it to 60 would make the disc look as if it kept the rule. 60
        // itself passes.
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Released, ReleaseDateString, Quality) VALUES ('Rain', ?, 0, '2024. 11. 29', 59.7), ('Sun', ?1, 0, '2024. 11. 29', 60)", TestCareer.Band);
        Assert.Equal("This will break their house rules: \"Rain\" (quality 59)", GoalsManager.WarningOfDeal(label));
        Assert.Contains("Release nothing with a quality below 60. \"Rain\" (quality 59) will break it.", GoalsManager.RulesOf(label));
        Assert.Contains("Relax at home at least 12 times a year. Holidays don't count. We check for pillow marks. 0 so far, with 52 weeks left this year.", GoalsManager.RulesOf(label));

        // The current week still counts, so week 48 leaves five. Seven rests can still become 12,
        // while six can only reach 11, and that is when the warning appears.
        GameManager.week = 48;
        AchievementManager.playerStats.TimesRelaxedInAYear = 7;
        Assert.DoesNotContain("rest", GoalsManager.WarningOfDeal(label));
        AchievementManager.playerStats.TimesRelaxedInAYear = 6;
        Assert.Equal("This will break their house rules: \"Rain\" (quality 59), too little rest this year", GoalsManager.WarningOfDeal(label));
        // Other traits bring other rules: the quality and rest warnings go, and the one about
        // awards takes their place.
        TestCareer.Save.Execute("UPDATE recordlabels SET Artistic = 'Commercial', WorkEthic = 'Hardworking'");
        Assert.Equal("This will break their house rules: a year without awards", GoalsManager.WarningOfDeal(label));
    }

    [Fact]
    public void Before_the_year_ends_a_label_reminds_of_what_it_asks_for()
    {
        Give("Relax12WeeksOrMore");
        // The loop counts with the game's own week, so EndWeek sees weeks 30 to 52 in turn. The
        // text includes the 13 weeks, so the reminder with that number must come exactly once.
        for (GameManager.week = 30; GameManager.week <= 52; GameManager.week++)
            GoalsManager.EndWeek();
        Assert.Single(TurnNews.List, news => news.Text.Contains("0 so far, with 13 weeks left this year."));
    }

    [Fact]
    public void A_label_names_the_record_it_speaks_of_and_never_thinks_less_than_nothing()
    {
        Give("CriticalAcclaim");
        // 3 is less than the 5 points that a broken spending rule costs, so a plain subtraction
        // could go below zero.
        TestCareer.Save.Execute("UPDATE recordlabels SET Relationship = 3");
        StatsHooks.OnSongReleased(new SongReleased("EP", "Pop", 1, null, null, null) { Title = "Rain", Quality = 59 });
        Assert.Equal(0, Relationship);
        Assert.Contains("'Rain'", TestCareer.Read<string>("SELECT Note FROM AssignedLabelNotes"));
    }

    [Fact]
    public void A_record_that_breaks_a_rule_is_warned_of_as_soon_as_it_can_be_judged()
    {
        Give("CriticalAcclaim");
        Give("NoDeluxeAlbums");
        // 70 and 49 average 59.5, just under the required 60, while "Rain" alone passes with 70.
        int[] songs = [TestCareer.RecordedSong("Rain", 70), TestCareer.RecordedSong("Fog", 49)];
        Assert.Equal($"This breaks a house rule of {Attributes.recordLabel}: \"Release nothing with a quality below 60.\"",
            GoalsManager.WarningOfRecord(songs, "EP"));
        Assert.Equal("", GoalsManager.WarningOfRecord(songs[..1], "EP"));
        // The same song that passed as an EP is warned of here because of the format alone.
        Assert.Contains("No deluxe editions.", GoalsManager.WarningOfRecord(songs[..1], "Deluxe Album"));
        // As long as one song isn't recorded, the quality can't be judged, so the same selection
        // that was warned of above now gives an empty text.
        TestCareer.Save.Execute("UPDATE Songs SET Recorded = 0 WHERE Song = 'Fog'");
        Assert.Equal("", GoalsManager.WarningOfRecord(songs, "EP"));
    }

    [Fact]
    public void Nobody_asks_for_what_can_t_be_done()
    {
        GameManager.webstoreLevelsUnlocked = 1;
        foreach (var (taste, budget) in new[] { ("Indie", "Frugal"), ("Commercial", "Lavish") })
        {
            TestCareer.Save.Execute("UPDATE recordlabels SET Artistic = ?, Budget = ?", taste, budget);
            // Mandates depend on the label's traits, so they are created after the update.
            GoalsManager.CreateMandates();
            for (var i = 0; i < 60; i++)
            {
                GoalsManager.CheckGoals();
                // Closing the goals makes room for new ones in the next round. The rows stay, so
                // the checks after the loops cover the goals of all 120 rounds.
                TestCareer.Save.Execute("UPDATE AssignedGoals SET IsActive = 0, isCompleted = 0");
            }
        }
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM AssignedGoals WHERE Tag IN ('Vinyl', 'Hoodie', 'WatchAd')"));
        // Long-term goals must last whole blocks of four weeks, from 24 to 48 with both ends
        // included: 24 or 28 is fine, 26 is not.
        Assert.Equal(0, TestCareer.Read<int>(
            "SELECT COUNT(*) FROM AssignedGoals WHERE GoalType = 'Long Term' AND (TimeRemaining % 4 <> 0 OR TimeRemaining NOT BETWEEN 24 AND 48)"));
    }

    /// <summary>
    /// The last case is held at int.MaxValue, 2,147,483,647, so that a huge price doesn't overflow
    /// into a negative one.
    /// </summary>
    [Theory]
    [InlineData(95, 2_000_000, 70, 30, 12, 945_000_000)]
    [InlineData(45, 800_000, 40, 60, 1, 600_000)]
    [InlineData(55, 3_000_000, 40, 60, 1, 1_250_000)]
    [InlineData(95, 2_000_000, 95, 1, 40, int.MaxValue)]
    public void Masters_cost_what_fame_and_success_make_them_worth(float popularity, long sales, int quality, int weeks, int tracks, int price) =>
        Assert.Equal(price, CatalogueRights.PriceOfDisc(popularity, sales, quality, weeks, tracks));

    [Fact]
    public void Masters_are_bought_back_from_a_former_label()
    {
        var label = LabelRows.InCatalogue("Empire Records")!;
        // The three songs stand for three states: "Rain" is released on a disc, "Fog" is recorded
        // but not out, and "Hail" is waiting for its release.
        var (onDisc, _, pending) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Fog"), TestCareer.RecordedSong("Hail"));
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 0, RecordCompanyId = ?", label.Recid);
        // In SQLite the first "=" assigns and the second compares, so the matching song gets 1 and
        // the others 0.
        TestCareer.Save.Execute("UPDATE Songs SET Released = SongID = ?, isPendingRelease = SongID = ?", onDisc, pending);
        TestCareer.Save.Execute("INSERT INTO Discs (DiscID, Title, DiscFormat, Artist, Player, Released, RecordCompanyId, ownsMasters, Quality, tracks, Wks) VALUES (9, 'Rain', 'Single', ?, 1, 1, ?, 0, 40, 1, 60)",
            TestCareer.Band, label.Recid);
        TestCareer.Save.Execute("INSERT INTO songsdiscs (SongID, DiscID) VALUES (?, 9)", onDisc);
        // The contract is inactive, yet its royalties still set what the disc earns: the label is
        // a former one, and its share lasts until the masters are bought.
        TestCareer.Save.Execute(
            "INSERT INTO Contracts (ContractID, Active, Royalties, StreamRoyalties) VALUES (8, 0, 0.15, 0.15); UPDATE Discs SET ContractID = 8");
        TestCareer.Save.Execute($"UPDATE Songs SET ContractID = 8, {Market.Platforms[0].Weekly}USA = 1000000");
        Attributes.money = 10_000_000;
        Assert.Equal(360, Royalties.GetWeekIncome(9), 0.1);

        var rights = new CatalogueRightsAdapter(new UiElement()) { selectedLabel = label.Label };
        rights.RetrieveDataAndUpdate();
        // The disc has a row of its own, while loose songs share one row.
        Assert.Equal(["Rain", "Unreleased Songs"], rights.Data.Select(row => row.song));
        for (var i = 0; i < 2; i++)
            rights.UpdateItemSelectedState(i, true);
        // The total must be read before confirming, which sets it back to 0 and empties the list.
        var price = rights.TotalCost;
        rights.SeleectionConfirmed();

        Assert.Equal((10_000_000 - price, 0L, 0), (Attributes.money, rights.TotalCost, rights.Data.Count));
        // Owning the masters doubles the week's income from 360 to 720.
        Assert.Equal(720, Royalties.GetWeekIncome(9), 0.1);
        // In the order of SongID: "Rain" came with its disc and "Fog" with the unreleased songs,
        // but "Hail" stays with the label because its release is pending.
        Assert.Equal("1 1 0", TestCareer.Read<string>("SELECT group_concat(ownsMasters, ' ') FROM (SELECT ownsMasters FROM Songs ORDER BY SongID)"));
    }
}
