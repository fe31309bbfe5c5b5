/*
 * Checks what the player is told while the days pass: messages that wait for an answer, lines that
 * don't, and the week's summary on the home screen. Most tests put news in through TurnNews or
 * call a single step of Item, then read TurnNews.List, TurnNews.Lines or the home screen. Those
 * that need real days start a rest with Begin and drive the loop, either by Ticks, which answers
 * nothing, or by PlayOn, which answers until the activity is over. Each test has a career of its
 * own from the constructor, since the news and the career are static.
 */
namespace KEL.Tests;

public sealed class TurnNewsTests : IDisposable
{
    private readonly TestGame game = new();

    public TurnNewsTests()
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Save.Execute("DELETE FROM FestivalInstances");  // nobody else has news
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The title of the message now open, or null when there is none.
    /// </summary>
    private static string? Message => Scene.First<MessagePopup>()?.Title.Text;

    private static void Begin(int days)
    {
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.DaysToIncrease, item.lastMenu) = ("Relax", days, true);
        item.ProcessItem();
    }

    /// <summary>
    /// Lets frames pass without answering anything, so whatever is open stays open. Ticks(20) is 2
    /// seconds at 0.1 each.
    /// </summary>
    private static void Ticks(int count)
    {
        for (var i = 0; i < count; i++)
            Loop.Tick(0.1);
    }

    /// <summary>
    /// Answer is called in each frame. The loop ends only in a frame where nothing was left to
    /// answer and the activity is over, so no message is left behind for the assertions.
    /// </summary>
    private static void PlayOn() => Assert.True(Loop.RunUntil(() => !TurnNews.Answer() && GameManager.currentState == GameManager.State.Running));

    [Fact]
    public void What_is_told_between_turns_waits_for_dialogs_and_survives_a_kill()
    {
        XamlManager.NavigateToZeroRiziCharts();
        UIMaster.ShowPopup("First", "");
        TurnNews.TellMessage("Second", "");
        TurnNews.TellMessage("Third", "");
        // Time enough for the second message to appear, if the open popup didn't hold it back.
        Ticks(20);
        Assert.Equal("First", Message);
        TurnNews.Answer();
        Ticks(5);
        Assert.Equal("Second", Message);

        // No save comes before the restart, so the messages must have been stored when they were
        // told. "Second" was on screen but not answered and therefore comes again.
        game.Start();
        game.Load(1);
        foreach (var title in new[] { "Second", "Third", null })
        {
            Ticks(5);
            Assert.Equal(title, Message);
            TurnNews.Answer();
        }
        // Now all have been answered, and none may return with the save.
        game.Start();
        game.Load(1);
        Ticks(5);
        Assert.Null(Message);
    }

    [Fact]
    public void Whatever_is_open_holds_the_days()
    {
        Begin(14);
        foreach (var open in new Action[]
        {
            () => UIMaster.ShowPopupNoPause("Wait", ""), XamlManager.NavigateToZeroRiziCharts, () => XamlManager.MainViewModel!.ShowAnswerDialog("Wait", "")
        })
        {
            // Clears what the activity itself has brought, so that only the thing opened next can
            // hold the days.
            Assert.True(Loop.RunUntil(() => !TurnNews.Answer()));
            open();
            // A day that has begun ends first.
            Ticks(30);
            // Read after 30 ticks, when the day under way is over. From here on the count must
            // stand still for another 50.
            var day = GameManager.loopCount;
            Ticks(50);
            Assert.Equal(day, GameManager.loopCount);
            // Answer runs in each frame, but the part after && lets only a higher loopCount end
            // the wait: having answered something isn't enough, the days must really go on.
            Assert.True(Loop.RunUntil(() => TurnNews.Answer() | GameManager.loopCount > day && GameManager.loopCount > day, frames: 500));
        }
        PlayOn();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Lines_ask_for_nothing_and_stay_for_the_week()
    {
        TurnNews.TellLine("music", "Before");
        Ticks(10);
        // A line told before any activity has begun isn't on the view yet. It appears under Monday
        // once the week runs.
        Assert.Empty(HomeScreen.instance!.GameView.Lines);
        Begin(7);
        Assert.True(Loop.RunUntil(() => GameManager.loopCount == 1));
        Assert.Contains(HomeScreen.instance.GameView.Lines, line => line is { Day: "Mon", Text: "Before" });
        for (var i = 1; i < 4; i++)
            TurnNews.TellLine("music", $"Line {i}");
        // One day is over by now, so the new lines belong to Tuesday. The view lists the newest
        // first, hence 3, 2, 1.
        Assert.True(Loop.RunUntil(() => TurnNews.Lines.Any(line => line.Text == "Line 3")));
        Assert.StartsWith("Tue Line 3, Tue Line 2, Tue Line 1, ",
            string.Join(", ", HomeScreen.instance.GameView.Lines.Select(line => $"{line.Day} {line.Text}")));
        // When the week is over, its lines are found under LastWeek.
        PlayOn();
        Assert.Contains(HomeScreen.instance.LastWeek.Lines, line => line is { Day: "Mon", Text: "Before" });
    }

    [Fact]
    public void What_follows_from_a_message_is_read_after_it()
    {
        Begin(7);
        Assert.True(Loop.RunUntil(() => GameManager.loopCount == 1));
        TurnNews.TellLine("music", "Before");
        // The message divides the news: what was told before it is read at once, what was told
        // after it waits until it has been answered.
        TurnNews.TellMessage("A new stage", "Stage");
        TurnNews.TellLine("music", "After");
        Assert.True(Loop.RunUntil(() => Message == "A new stage"));
        Assert.Equal((true, false), (TurnNews.Lines.Any(line => line.Text == "Before"), TurnNews.Lines.Any(line => line.Text == "After")));
        PlayOn();
        // TurnNews.Lines runs from old to new and takes the answered message in with its text, not
        // its title. The view runs the other way round and leaves the message out.
        Assert.Equal(["Before", "Stage", "After"], Told(TurnNews.Lines));
        Assert.Equal(["After", "Before"], Told(HomeScreen.instance!.GameView.Lines));

        // Leaves out whatever else the week has to tell, which this test doesn't foresee.
        static IEnumerable<string> Told(IEnumerable<NewsEntry> lines) => lines.Select(line => line.Text).Where(text => text is "Before" or "Stage" or "After");
    }

    /// <summary>What moves between two weeks belongs to the one that follows.</summary>
    [Fact]
    public void A_weeks_money_is_told_by_where_it_came_from()
    {
        // Read before the two transfers, which are made before the activity begins and still have
        // to count towards its weeks.
        var money = Attributes.money;
        Attributes.AddToMoney(-300, Finances.LabelDeposit);
        Attributes.AddToMoney(40, Finances.LabelWithdrawal);
        Begin(14);
        PlayOn();
        Assert.Equal("Last 2 weeks", HomeScreen.instance!.LastWeek.Title);
        var parts = HomeScreen.instance.LastWeek.Parts;
        Assert.Contains(new WeekPart("To your label", -300), parts);
        Assert.Contains(new WeekPart("From your label", 40), parts);
        Assert.Contains(parts, part => part is { Name: "Home", IsLoss: true });
        // The parts must add up to the whole change, so no movement of money may go without a
        // name. The tolerance of 1 allows for rounding.
        Assert.Equal(Attributes.money - money, parts.Sum(part => part.Amount), 1f);
    }

    /// <summary>Who is away for weeks still hears of the greatest moment, though it was in the first, and many things happened since.</summary>
    [Fact]
    public void Several_weeks_tell_the_greatest_first()
    {
        // Position 15 is the best the single reaches. It falls to 40 below, so the first week's
        // place has to be remembered to be found at the end.
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, Released, DiscFormat, ChartTWSK) VALUES ('Tide', ?, 1, 1, 'Single', 15)",
            GameManager.bandName);
        TurnNews.TellLine("cloud", "It rains.");
        TurnNews.TellLine("award", "Gold.", NewsWeight.Great);
        TurnNews.TellLine("sack-dollar", "Somebody bought a song.", NewsWeight.Lasting);
        // KeepLines and GoOn close the first week without ending the time away; what follows is
        // added to it.
        TurnNews.KeepLines();
        WeekResult.GoOn();
        TestCareer.Save.Execute("UPDATE Discs SET ChartTWSK = 40");
        // 29 ordinary lines, enough to push the first week's out if only age counted.
        for (var i = 1; i < 30; i++)
            TurnNews.TellLine("cloud", $"It rains for {i} hours.");
        TurnNews.KeepLines();
        var weeks = HomeScreen.instance!.LastWeek;
        weeks.Refresh();
        // Weight comes before age: the great line, then the lasting one, then the latest of the
        // ordinary ones. "It rains." from the first week gives way.
        Assert.Equal(["Gold.", "Somebody bought a song.", "It rains for 29 hours."], weeks.Highlights.Select(line => line.Text));
        // Lines from an earlier week carry its number, those of the current week their day.
        Assert.Equal(["Wk 52", "Wk 52", "Mon"], weeks.Highlights.Select(line => line.Day));
        Assert.Equal((15, "South Korea"), (weeks.Best!.Position, weeks.Best.Chart));
    }

    /// <summary>What home and questions warn of on Monday is what the week's log names on Sunday.</summary>
    [Fact]
    public void A_weeks_bills_are_those_that_were_foreseen()
    {
        TestGame.Save.Execute("""
            INSERT OR REPLACE INTO PlayerStudio (StudioID, CurrentLevel, MonthlyMaintenanceCost) VALUES (1, 1, 400);
            INSERT INTO Managers (FirstName, LastName, Gender, Level, isHired, WeeklySalary, CutPercentage) VALUES ('Mo', 'Reed', 'Female', 1, 1, 50, 0);
            INSERT INTO ActiveAdvertising (AlbumCampaignID, ChannelID, WeekStart, WeekEnd, WeeklyCost, Status) VALUES (1, 1, 1, 99, 70, 'active')
            """);
        (GameManager.currentWebstoreLevel, GameManager.week) = (1, 3);
        // Asked before the week is played, so that it is a forecast and not a sum of what has been
        // paid.
        var bills = Bills.In(1);
        // Keeps the comparison below from passing on a forecast that has missed the bills: the
        // total must be above 219, of which the advertising makes 70 and the manager 50.
        Assert.True(bills > 99 + 70 + 50);
        Begin(7);
        PlayOn();
        Assert.Contains(GameManager.Career.dayLines, line => line.Text.Contains($"paid ${bills:N0} in bills"));
    }

    [Fact]
    public void A_weeks_followers_and_costs_are_one_line()
    {
        // One below the step at 25, so that the two points added further down cross it.
        TestCareer.Save.Execute("UPDATE bandmembers SET USAPop = 24");
        GameManager.Career.followersLastWeek = Attributes.Followers;
        Attributes.AddToCoreFollowersLocal(1200);
        // PayCosts is what makes a payment a bill of the week. The two add up to 300 + 150 = 450
        // in one line.
        Item.PayCosts(() => Attributes.AddToMoney(-300));
        Item.PayCosts(() => Attributes.AddToMoney(-150));
        Item.TellOfWeek();
        Assert.Equal("You won 1.2K followers and paid $450 in bills this week. Followers are the first to buy your new records.", TurnNews.List.Last().Text);
        var told = TurnNews.List.Count;
        // Telling uses up what was counted: a second call with nothing new adds no line.
        Item.TellOfWeek();
        Assert.Equal(told, TurnNews.List.Count);

        // The audience is counted in steps, of which the next begins at 25: the week tells of as many as the player then has more.
        var before = Attributes.Followers;
        // From 24 to 26, past the step at 25, so the line opens with the share of people instead
        // of the plain count.
        Attributes.AddToPopularity("USA", 2);
        Item.TellOfWeek();
        var won = Attributes.Followers - before;
        Assert.Equal($"25% of people in the USA know you now: you won {ShortNumber.Count(won)} followers this week.", TurnNews.List.Last().Text);
        // Back to 24. The same number of followers goes as came, and the line measures it against
        // the count before the loss, which is before + won.
        Attributes.AddToPopularity("USA", -2);
        Item.TellOfWeek();
        Assert.Equal($"Fewer than 25% of people in the USA know you now: you lost {ShortNumber.Count(won)} of your {ShortNumber.Count(before + won)} followers this week.",
            TurnNews.List.Last().Text);
    }

    /// <summary>Whoever slides into debt hears of it when it happens, not every week.</summary>
    [Fact]
    public void Debts_are_told_when_they_begin()
    {
        // 100 to -200 is told, -500 is not, since the debt was there already. 50 ends it, so -250
        // is the start of a new one and is told again.
        foreach (var cash in new[] { 100, -200, -500, 50, -250 })
        {
            Attributes.money = cash;
            Item.TellOfDebt();
        }
        Assert.Equal(["Your money is gone: you owe $200.", "Your money is gone: you owe $250."], TurnNews.List.Select(line => line.Text));
    }

    /// <summary>A story gives its hero some followers. Whoever has done nothing yet doesn't hear that they leave.</summary>
    [Fact]
    public void Nobody_loses_followers_they_never_won()
    {
        TestCareer.Save.Execute("UPDATE bandmembers SET USAPop = 3");
        GameManager.Career.followersLastWeek = Attributes.Followers;
        // The first loss comes before anything was won: no line, and nothing is counted for the
        // week either.
        Lose();
        Assert.Equal((0, 0), (TurnNews.List.Count, GameManager.Career.weekFollowers));
        // Ten followers won are enough for later losses to be told.
        Attributes.AddToCoreFollowersLocal(10);
        Item.TellOfWeek();
        Lose();
        // The line about the loss is cut to its first 22 characters, up to "of your ", because the
        // total after it isn't fixed here. The other line is shorter than 99 and stays whole.
        Assert.Equal(["You won 10 followers this week. Followers are the first to buy your new records.", "You lost 1.2K of your "],
            TurnNews.List.Select(line => line.Text[..Math.Min(line.Text.Length, line.Text.StartsWith("You lost") ? 22 : 99)]));

        // Who has come further has won some, also in a career that began before this was remembered.
        (GameManager.Career.firsts, LevelsManager.LevelValue) = ([], 2);
        // The memory of firsts is empty again, but the level of 2 shows that the career has moved
        // on, so this loss is told as the third line.
        Lose();
        Assert.Equal(3, TurnNews.List.Count);

        static void Lose()
        {
            Attributes.AddToPopularity("USA", -1);
            Item.TellOfWeek();
        }
    }

    /// <summary>Nobody hears of people who forget after a week of gigs, and it is said who does.</summary>
    [Theory]
    [InlineData("USA", "at home")]
    [InlineData("UK", "in the UK")]
    public void Who_plays_is_not_forgotten(string region, string where)
    {
        // Only the one region knows the player, so a loss can come from nowhere else.
        TestCareer.Save.Execute($"UPDATE bandmembers SET {string.Join(", ", Regions.Codes.Select(code => $"{code}Pop = 0"))}, {region}Pop = 20");
        Attributes.location = "USA";
        (GameManager.weekTotal, GameManager.Career.tourDiary.LastWeek) = (9, 8);
        // Last week had a gig, as LastWeek is 8 and weekTotal 9. One call might leave popularity
        // alone by chance; a hundred would hardly do so.
        for (var week = 0; week < 100; week++)
            Item.LosePopularity();
        Assert.Equal(20, Attributes.PopularityIn(region));
        // A baseline one lower makes the next telling a win. Without one, the loss further down
        // would be kept quiet, as for a player who has never won a follower.
        GameManager.Career.followersLastWeek = Attributes.Followers - 1;
        Item.TellOfWeek();
        // The gig is now two weeks back and no longer protects, so the loop ends once some region
        // has forgotten.
        GameManager.weekTotal++;
        while (GameManager.Career.weekForgotten.Count == 0)
            Item.LosePopularity();
        Item.TellOfWeek();
        // The region where the player is, here the USA, is called home; another goes by its name.
        Assert.EndsWith($" followers. In weeks without gigs, some people {where} forget you.", TurnNews.List.Last().Text);
    }

    [Fact]
    public void A_failing_step_is_undone_and_costs_only_itself()
    {
        // The step changes the save and the news and then throws. Both changes must be taken back,
        // and the exception must not reach the test.
        TurnTable.Settle("test", () =>
        {
            TestGame.Save.Execute("DELETE FROM bandmembers");
            TurnNews.TellMessage("Nobody is left", "");
            throw new InvalidOperationException("as planned");
        });
        Assert.Equal((1, 0), (TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM bandmembers"), TurnNews.List.Count));

        // Takes away two tables, so that steps of a real turn fail too. The week must still end on
        // Monday of week 2 and charge its costs.
        TestGame.Save.Execute("DROP TABLE ManagerLogs; ALTER TABLE musicvideos RENAME TO lost");
        var money = Attributes.money;
        Begin(7);
        PlayOn();
        Assert.Equal((1, 2), (GameManager.day, GameManager.week));
        Assert.True(Attributes.money < money, "The rent is due all the same.");
        Assert.Contains(game.Errors, error => error.Contains("[Turn]"));
        // These errors were provoked on purpose, so they are removed once they have been checked.
        game.Errors.Clear();
    }

    [Fact]
    public void Only_appearances_are_played_as_such()
    {
        // Outlet and action come from the catalogue, so the event names a radio station and an
        // action that exist there.
        var outlet = Catalogue.ExecuteScalar<int>("SELECT id FROM media WHERE medium = 'Radio' LIMIT 1");
        var action = Catalogue.ExecuteScalar<string>("SELECT Action FROM mediaactions WHERE MediaType = 'Radio' LIMIT 1");
        var today = CalendarUtility.DateTimeToUnixEpoch(UIMaster.ConvertToDateTime(1, 1, 1));
        // The two events differ only in ThirdPartyType. The same outlet id and action must cost 1
        // health as "Media", 50 to 49, and nothing as "Festival".
        foreach (var (kind, toll) in new[] { ("Festival", 0), ("Media", 1) })
        {
            TestGame.Save.Execute("DELETE FROM CalendarEvents; INSERT INTO CalendarEvents (EventDate, EventType, ThirdPartyID, ThirdPartyType, EventName) VALUES (?, ?, ?, ?, 'Today')", today, action, outlet, kind);
            Attributes.health = 50;
            // The check is a sequence of steps that does its work as it is advanced, so the empty
            // loop is needed to run it to the end.
            var steps = Item.CheckMediaEvents();
            while (steps.MoveNext())
            {
            }
            Assert.Equal(50 - toll, Attributes.health);
        }
    }
}
