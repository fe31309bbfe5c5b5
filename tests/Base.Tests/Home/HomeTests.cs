/*
 * Plays the time between two weeks as a player would, by pressing buttons of the home screen and
 * running commands of its pages, and checks what home shows afterwards. xUnit creates a new
 * instance of the class for each test, so each one begins with a fresh TestGame and a new career,
 * and Dispose fails a test that leaves anything in game.Errors. The game keeps its state in
 * statics such as GameManager, Attributes and XamlManager; the tests write to these or to the save
 * and then have home redraw itself. Screens change over frames, not at once: OpenActivities and
 * Ticks move the loop on by hand, and PlayOn runs it until the turn is over.
 */
namespace KEL.Tests;

/// <summary>What a player presses between two weeks.</summary>
public sealed class HomeTests : IDisposable
{
    /// <summary>
    /// A field initializer runs before the constructor's body, so the game exists when Create is
    /// called on it.
    /// </summary>
    private readonly TestGame game = new();

    public HomeTests()
    {
        game.Create(1, "Ana", "O'Hara");
        // The list belongs to the career that Create has just made, so this line can't move above
        // that call.
        GameManager.Career.firsts!.Add("Practice");
    }

    public void Dispose()
    {
        // The errors are read before the game is disposed of and compared after it, because a
        // failing assertion throws: in this order the game is closed either way. Comparing the
        // joined text rather than a count puts the messages into the test's report. A test that
        // provokes errors has to clear the list before it ends.
        var errors = string.Join('\n', game.Errors);
        game.Dispose();
        Assert.Equal("", errors);
    }

    /// <summary>
    /// A property, not a field: the instance is looked up at each use, which matters to a test that
    /// leaves the career and loads it again.
    /// </summary>
    private static HomeScreen Home => HomeScreen.instance!;
    /// <summary>
    /// Is a check as well as a shortcut. IsType accepts no derived type, so reading Hub while
    /// another page or none is open fails the test on the spot.
    /// </summary>
    private static ActivitiesViewModel Hub => Assert.IsType<ActivitiesViewModel>(XamlManager.MainViewModel!.CurrentScreen);

    /// <summary>
    /// Two ticks after the choice the turn must still be under way, which lets the test see the
    /// loading view and two buttons that refuse their press. PlayOn then ends the turn, and the
    /// last OpenActivities shows that the same button works again in week 2.
    /// </summary>
    [Fact]
    public void A_week_begins_at_home_and_ends_there()
    {
        OpenActivities();
        Choose("Practice");
        Ticks(2);
        Assert.Equal(GameManager.State.Loading, GameManager.currentState);
        Assert.True(Home.GameView.GameViewLoading.IsShown);
        Assert.NotEqual("", Home.GameView.CurrentEventText.Text);
        Assert.False(Home.ActivitiesButton.Press());
        Assert.False(Home.Settings.MainMenuButton.Press());

        PlayOn();
        Assert.Equal(2, GameManager.week);
        Assert.StartsWith("Week: <color=#FFA500>2</color> January 6, 2025", Home.Header.WeekText.Text);
        Assert.False(Home.GameView.GameViewLoading.IsShown);
        Assert.True(Experience.Left > 0);
        OpenActivities();
    }

    /// <summary>It comes out on the next Friday, before what is planned for later.</summary>
    [Fact]
    public void Home_shows_a_record_that_its_label_approved_after_its_day()
    {
        // Today is a Monday here: four days on is Friday, and 18 days on, 14 + 4, is the Friday
        // two weeks later. The record that was due ten days ago is therefore expected on the
        // nearest Friday, ahead of the planned one.
        foreach (var (title, days) in new[] { ("Late", -10), ("Planned", 18) })
        {
            Db.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Player, isApproved, Released, ReleaseDateUNIX) VALUES (?, ?, 'Single', 1, 1, 0, ?)",
                title, GameManager.bandName, GameCalendar.ToSeconds(GameCalendar.Today.AddDays(days)));
        }
        // The rows were written straight into the save, past the game, so home has to be told to
        // read them.
        Home.NextRelease.Refresh();
        Assert.Equal(("Late", "Single out in 4 days"), (Home.NextRelease.Title, Home.NextRelease.Detail));
        Home.GameView.LookAhead();
        Assert.Equal("Late comes out on Friday", Home.GameView.Ahead);

        // On a page a record can be taken back, as when its deal is canceled.
        XamlManager.NavigateToSongwritingCamps();
        // No Refresh follows this deletion: leaving the page has to bring home up to date by
        // itself.
        TestGame.Save.Execute("DELETE FROM Discs WHERE Title = 'Late'");
        Shell.Leave(XamlManager.MainViewModel!.CurrentScreen!);
        Assert.Equal("Planned", Home.NextRelease.Title);
    }

    /// <summary>
    /// Goes down two levels and up again. preMenuVariable1 holds the lodge while its lengths are on
    /// show and must be empty one level up, so that no choice is carried along that the player has
    /// taken back.
    /// </summary>
    [Fact]
    public void Back_leads_up_the_activities_and_then_home()
    {
        OpenActivities();
        Choose("Take a Holiday");
        Choose("Lakeside Lodge");
        Assert.Equal("Lakeside Lodge", GameManager.preMenuVariable1);
        Assert.Equal("$1,800", Hub.Activities.Single(entry => entry.Title == "2 Weeks").CostText);
        // The money goes while the lengths are on show, so the list one level up has to come back
        // with something locked in it. First throws if nothing there is disabled.
        Attributes.money = 0;
        Hub.GoBackCommand.Execute();
        Assert.Equal("Take a Holiday", Hub.Title);
        Assert.Equal("", GameManager.preMenuVariable1);
        var locked = Hub.Activities.First(entry => !entry.IsEnabled);
        Assert.NotEqual("", locked.LockedMessage);
        // The command is run directly, so no greyed button stands in its way: the view model
        // itself has to refuse, and the unchanged title shows that it did.
        Hub.ActivityClickCommand.Execute(locked);
        Assert.Equal("Take a Holiday", Hub.Title);
        Hub.GoBackCommand.Execute();
        Assert.Equal("Plan your week", Hub.Title);

        Hub.GoBackCommand.Execute();
        Ticks(2);
        Assert.Equal(XamlManager.UIMode.UGUI, XamlManager.CurrentMode);
        Assert.Null(XamlManager.MainViewModel!.CurrentScreen);
        Assert.True(Home.ActivitiesButton.TakesPresses);
    }

    /// <summary>
    /// Nothing but the way back from the page tells home of the lost creativity. The expected text
    /// is made from the attribute itself, rounded to a whole number, so the test needs no start
    /// value.
    /// </summary>
    [Fact]
    public void Home_shows_what_a_page_has_taken()
    {
        OpenActivities();
        Attributes.AddToCreativity(-5);
        Hub.GoBackCommand.Execute();
        Ticks(2);
        Assert.Equal($"<sprite=0> {Attributes.creativity:0}", Home.Header.CreativityText.Text);
    }

    /// <summary>
    /// The list opens at level 1, the holiday leads to 2 and the cabin to 3. Going back passes 2
    /// and then 1, and home has to stay hidden at both.
    /// </summary>
    [Fact]
    public void The_legacy_list_leads_into_a_week_too()
    {
        UIMaster.showActivitiesMenu(1);
        new ScreenTransition("Home", "Activities").TransitionScreens();
        TestGame.Press(Activity("Take a Holiday"));
        TestGame.Press(Activity("Family Cabin"));
        Assert.Equal(3, UIMaster.currentMenuLevel);
        for (var level = 2; level > 0; level--)
        {
            TestGame.Press(ActivityMenu.instance!.BackButton_Activities);
            Ticks(1);
            Assert.Equal((level, true), (UIMaster.currentMenuLevel, Views.IsHidden("Main", "Home")));
        }
        TestGame.Press(Activity("Take a Holiday"));
        // So much of it isn't paid by one press.
        Attributes.money = 1_000;
        // With $1,000 the press on "1 Week" may only ask: the money is untouched and the list
        // still visible. Yes then pays $400, which leaves 600.
        TestGame.Press(Activity("Family Cabin"));
        TestGame.Press(Activity("1 Week"));
        Assert.Equal((1_000f, false), (Attributes.money, Views.IsHidden("Main", "Activities")));
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Assert.Equal(600, Attributes.money);
        PlayOn();
        Assert.True(Views.IsHidden("Main", "Activities"));
        Assert.False(Views.IsHidden("Main", "Home"));

        // Finds the button anew for each press, since the list has other contents at each level.
        // Single fails if a text is missing or there twice.
        static ActivityButton Activity(string title) =>
            ActivityMenu.instance!.itemsMenu.Children.OfType<ActivityButton>().Single(button => button.Text == title);
    }

    /// <summary>
    /// No turn runs here, the state is merely set. While it is Loading the header has to keep its
    /// old text, and the flush after it brings the new sum. Levels 2 and 1 are both requested, and
    /// 1, the later request, has to win.
    /// </summary>
    [Fact]
    public void Refreshes_of_a_running_turn_happen_once_at_its_end()
    {
        var before = Home.Header.MoneyText.Text;
        GameManager.currentState = GameManager.State.Loading;
        Attributes.money += 1234;
        for (var i = 0; i < 3; i++)
            UIMaster.RequestHeaderRefresh("test");
        UIMaster.RequestActivitiesMenuRefresh(2, "test");
        UIMaster.RequestActivitiesMenuRefresh(1, "test");
        Assert.Equal(before, Home.Header.MoneyText.Text);

        GameManager.currentState = GameManager.State.Running;
        UIMaster.FlushDeferredUiRefreshes("test");
        Assert.Equal("$" + UIMaster.FormatMoney(Attributes.money), Home.Header.MoneyText.Text);
        Assert.Equal(1, UIMaster.currentMenuLevel);
    }

    /// <summary>Rehearsals make gigs longer than as many weeks at home.</summary>
    [Fact]
    public void The_first_gigs_of_a_length_say_how_long_they_are()
    {
        // Four weeks of writing are played before the tour of four weeks, which must still explain
        // itself: the same time spent on something else doesn't count as knowing it. Begin alone
        // then silences the sentence, without the turn being played.
        Assert.Equal("", Weeks(2, "Writing").Decides);
        Assert.StartsWith("You'll be busy until ", Weeks(2, "Prepare Tour").Decides);
        Weeks(4, "Writing").Begin();
        PlayOn();
        Assert.StartsWith("You'll be busy until ", Weeks(4, "Prepare Tour").Decides);
        Weeks(4, "Prepare Tour").Begin();
        Assert.Equal("", Weeks(4, "Prepare Tour").Decides);

        // Needs the tag besides the description, because "2 Weeks" and "4 Weeks" exist for writing
        // as well as for tours.
        static Activity Weeks(int weeks, string tag) =>
            new(Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ? AND Tag = ?", $"{weeks} Weeks", tag)!);
    }

    /// <summary>
    /// Each case puts one duty into week 1 of year 1, where a new career stands: a tour to launch,
    /// a show of a tour, or a camp. The switch below has no arm for "camp" and lets its default
    /// stand for it.
    /// </summary>
    [Theory]
    [InlineData("tours", "Launch Tour")]
    [InlineData("shows", "Continue Tour")]
    [InlineData("camp", "Attend Songwriting Camp")]
    public void What_is_due_this_week_takes_the_place_of_the_activities(string due, string text)
    {
        TestGame.Save.Execute("INSERT INTO Invites (InviteType, String1, Week, Year) VALUES ('Feature Request', 'The Rest', 1, 1)");
        // Home is drawn once before anything is due, so that the second call has to exchange the
        // buttons of a screen that is already there.
        UIMaster.HomeUI();
        TestGame.Save.Execute(due switch
        {
            "tours" => "INSERT INTO tours (WeekBegin, YearBegin, TourLength) VALUES (1, 1, 1)",
            "shows" => "INSERT INTO Shows (Day, Week, Year, TourId) VALUES (5, 1, 1, 1)",
            _ => "INSERT INTO SongwritingCampAttendance (CampID, AttendeeType, AttendeeName, ScheduledWeek, ScheduledYear, DateScheduled) VALUES (1, 'Player', 'Ana', 1, 1, '')",
        });
        UIMaster.HomeUI();
        Assert.Equal((false, true, text), (Home.ActivitiesButton.Active, Home.StartButton.Active, Home.StartButton.Text));
        TestGame.Press(Home.HomeEntries.Children.OfType<HomeEntry>().Single(entry => entry is { Text: "Invitations", Count: 1 }));
        Assert.Equal("The Rest", Assert.Single(Hub.Invites).Subtitle);
        Assert.False(Hub.Activities.Single(entry => entry.Title == "Practice").IsEnabled);
        // The invitations still open the page although the week is taken. Recording, remixing and
        // remastering could be asked for from there, so each must refuse by itself and leave no
        // dialog open.
        foreach (var session in new Action[]
        {
            () => XamlManager.ShowRecordingPopup(), () => XamlManager.ShowRemixingPopup(), XamlManager.ShowRemasteringPopup
        })
        {
            session();
            Assert.Null(XamlManager.MainViewModel!.ActiveDialog);
        }
        Hub.GoBackCommand.Execute();
        Ticks(2);

        TestGame.Press(Home.StartButton);
        // A camp shows its details first, and its week begins with that page's command. The tour
        // and the show begin with the press on the start button.
        if (due == "camp")
            Assert.IsType<CampDetailsViewModel>(XamlManager.MainViewModel!.CurrentScreen).StartCampCommand.Execute();
        Assert.Equal((GameManager.State.Loading, due == "tours"), (GameManager.currentState, GameManager._Item!.ItemTag == "Launch Tour"));
        PlayOn();
        Assert.Equal((1, true), (GameManager.day, GameManager.week > 1));
    }

    /// <summary>A table that is gone and a festival without a day, which no play brings, stand for whatever home can't read.</summary>
    [Fact]
    public void What_home_cannot_show_costs_neither_the_week_nor_the_career()
    {
        // The missing table strikes while the turn is played, the festival row when the career is
        // loaded again. The turn still has to count once and put the loading view away.
        TestGame.Save.Execute("""
            DROP TABLE Certs;
            INSERT INTO FestivalLineupInstances (InstanceID, SlotID, IsPlayer) SELECT InstanceID, 1, 1 FROM FestivalInstances WHERE IsCompleted = 0 LIMIT 1
            """);
        OpenActivities();
        Choose("Practice");
        PlayOn();
        Assert.Equal((2, 1, false), (GameManager.week, AchievementManager.playerStats.TurnsTaken, Home.GameView.GameViewLoading.IsShown));
        Assert.Contains(game.Errors, line => line.Contains("no such table: Certs"));
        TestGame.Leave();
        // Emptied before loading, so that the error looked for below can come only from what
        // follows.
        game.Errors.Clear();
        game.Load(1);
        OpenActivities();
        Assert.Contains(game.Errors, line => line.Contains(nameof(FestivalManager)));
        game.Errors.Clear();
    }

    /// <summary>
    /// Home offers to start a tour of no length, and a camp with an id for which no camp was added
    /// here. Whether the press leaves the player in the week or not, exactly one turn must be
    /// counted at the end. The number is how many errors each case may report.
    /// </summary>
    [Theory]
    [InlineData("INSERT INTO tours (WeekBegin, YearBegin, TourLength) VALUES (1, 1, 0)", 0)]
    [InlineData("INSERT INTO SongwritingCampAttendance (CampID, AttendeeType, AttendeeName, ScheduledWeek, ScheduledYear, DateScheduled) VALUES (9999, 'Player', 'Ana', 1, 1, '')", 1)]
    public void What_is_due_but_cannot_begin_leaves_the_week_to_the_player(string due, int errors)
    {
        TestGame.Save.Execute(due);
        UIMaster.HomeUI();
        TestGame.Press(Home.StartButton);
        Ticks(2);
        if (GameManager.currentState == GameManager.State.Running)
        {
            OpenActivities();
            Choose("Practice");
        }
        PlayOn();
        Assert.Equal((2, 1, errors), (GameManager.week, AchievementManager.playerStats.TurnsTaken, game.Errors.Count));
        game.Errors.Clear();
    }

    [Fact]
    public void Home_tells_who_counts_on_the_player()
    {
        var saturday = GameCalendar.DateOf(GameManager.week + 1, GameManager.year, 6);
        TestGame.Save.Execute(
            "INSERT INTO Invites (InviteType, String1, DayString, Week, Year, PlayerAccepts) VALUES ('Award Performance', 'The Lanterns', 'Saturday', ?, ?, 1)",
            GameManager.week + 1, GameManager.year);
        foreach (var (day, name) in new[] { (saturday, "Harbour FM"), (saturday.AddDays(60), "Late Night") })
            GameCalendar.Book(day, new CalendarEvent { EventType = "Interview", ThirdPartyType = "Media", EventName = name });
        UIMaster.HomeUI();
        // Both stand on the same Saturday, so the names are sorted before they are compared. The
        // second one says "Same day" instead of repeating the date, and the interview 60 days
        // later isn't shown.
        Assert.Equal(["Harbour FM", "The Lanterns"], Home.Promised.Days.Select(day => day.Name).Order());
        Assert.Equal([GameCalendar.ShortText(saturday), "Same day"], Home.Promised.Days.Select(day => day.Day));

        // What is booked on a page is there as soon as the page closes.
        XamlManager.NavigateToSongwritingCamps();
        GameCalendar.Book(saturday.AddDays(-1), new CalendarEvent { EventType = "Interview", ThirdPartyType = "Media", EventName = "Low Tide Radio" });
        Shell.Leave(XamlManager.MainViewModel!.CurrentScreen!);
        Assert.Equal("Low Tide Radio", Home.Promised.Days[0].Name);

        // Interviews, which the manager's calendar has too, push no tour off the page.
        TestGame.Save.Execute("INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength) VALUES ('Far Away', ?, ?, 4)", GameManager.week + 6, GameManager.year);
        UIMaster.HomeUI();
        // More than three things lie ahead, but three are expected. Of the two on Saturday the
        // interview gives way, so the tour six weeks on keeps its place.
        Assert.Equal(["Low Tide Radio", "The Lanterns", "Far Away"], Home.Promised.Days.Select(day => day.Name));
    }

    [Fact]
    public void The_rows_of_the_finances_make_up_their_totals()
    {
        var start = Attributes.money;
        // One amount for each row that is to appear: "Session" ends up under "Albums, studio",
        // while the missing label and "Sample Licensing" fall under "Other". Income is 5,970 and
        // expenses are -3,890, together the 2,080 by which the money has grown.
        foreach (var (amount, label) in new (float, string?)[] { (5000, "Tour"), (900, "Label Withdrawal"), (70, null), (-1000, "Label Deposit"), (-1800, "Holiday"), (-300, "Promotion"), (-750, "Session"), (-40, "Sample Licensing") })
            Attributes.AddToMoney(amount, label);
        var finances = Shell.Open<FinancesUI>()!;
        foreach (var rows in new[] { finances.Income, finances.Expenses })
            Assert.Equal(rows[^1], new FinanceRow("Total", rows.SkipLast(1).Sum(row => row.Year), rows.SkipLast(1).Sum(row => row.Career)));
        Assert.Equal(["Tours", "Label", "Other"], finances.Income.SkipLast(1).Where(row => row.Year != 0).Select(row => row.Name));
        Assert.Equal(["Albums, studio", "Label", "Holidays", "Promotion", "Other"],
            finances.Expenses.SkipLast(1).Where(row => row.Year != 0).Select(row => row.Name));
        Assert.Equal(Attributes.money - start, finances.Income[^1].Year + finances.Expenses[^1].Year);
    }

    /// <summary>Large sums lose their cents, each on its own.</summary>
    [Fact]
    public void What_rounding_leaves_is_no_money_from_elsewhere()
    {
        // One total is moved 3 below and the other 3 above what was earned, a gap such as sums of
        // large floats leave. It may show neither as a row of its own nor in the total.
        Attributes.AddToMoney(5_000_000, "Tour");
        (Finances.totalIncome, Finances.totalIncomeLY) = (Finances.totalIncome - 3, Finances.totalIncomeLY + 3);
        Assert.Equal([("Tours", 5_000_000f, 5_000_000f), ("Total", 5_000_000, 5_000_000)],
            Shell.Open<FinancesUI>()!.Income.Where(row => row.Career != 0).Select(row => (row.Name, row.Year, row.Career)));
    }

    [Fact]
    public void Another_career_brings_other_activities()
    {
        OpenActivities();
        // The career is changed through the card's own steps: its first option, the new career,
        // Yes to the question, then closing. The test doesn't reopen the activities, so their list
        // has to follow by itself.
        Hub.CareerDecisionCommand.Execute();
        var card = Assert.IsType<EventCardDialogViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        card.SelectOptionCommand.Execute(card.Options[0]);
        card.SelectOptionCommand.Execute(card.CardChoicesOptions.Single(option => option.Text == "Songwriter"));
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        card.CloseDialogCommand.Execute();
        Assert.Equal("Songwriter", Hub.CurrentCareerPath);
        Assert.DoesNotContain(Hub.Activities, entry => entry.Title == "Go on Tour");
    }

    /// <summary>
    /// The state is Loading, as while days pass. Both a page and the band screen have to stop the
    /// clock with the press itself, and let it run again within two ticks of closing.
    /// </summary>
    [Fact]
    public void Screens_stop_the_days_until_they_close()
    {
        GameManager.currentState = GameManager.State.Loading;
        TestGame.Press(Home.WorldTab);
        TestGame.Press(Home.WorldObjects.Children.OfType<HomeEntry>().Single(entry => entry.Text == "Charts"));
        Assert.Equal(0, FrameClock.Scale);
        Ticks(2);
        Assert.IsType<ZeroRiziChartsViewModel>(XamlManager.MainViewModel!.CurrentScreen).BackCommand.Execute(null);
        Ticks(2);
        Assert.Equal(1, FrameClock.Scale);

        TestGame.Press(Home.ProfileTab);
        TestGame.Press(Home.ProfileObjects.Children.OfType<HomeEntry>().Single(entry => entry.Text == "Band"));
        Assert.Equal(0, FrameClock.Scale);
        TestGame.Press(BandScreen.instance!.Back);
        Ticks(2);
        Assert.Equal(1, FrameClock.Scale);
    }

    [Fact]
    public void An_act_that_asks_for_a_feature_gets_its_single()
    {
        // The act needs a label, for the second invitation below, and a space in its name, because
        // the name is split there into first and last name to make a friend of the act.
        var (name, company) = (TestGame.Save.ExecuteScalar<string>("SELECT name FROM bands WHERE company <> '' AND name LIKE '% %' LIMIT 1")!,
            "SELECT company FROM bands WHERE name = ?");
        for (var i = 0; i < 2; i++)
            TestGame.Save.Execute("INSERT INTO Invites (InviteType, String1, Week, Year) VALUES ('Feature Request', ?, 1, 1)", name);
        // With no fame at all the fee falls to its least. The relation of 95 then takes a quarter
        // off: 10,000 becomes 7,500.
        foreach (var region in Regions.Codes)
            TestGame.Save.Execute($"UPDATE bandmembers SET {region}Pop = 0");
        TestGame.Save.Execute("INSERT INTO Songwriters (SongwriterID, FirstName, LastName, hasMet) SELECT 77, substr(?1, 1, instr(?1, ' ') - 1), substr(?1, instr(?1, ' ') + 1), 1; INSERT INTO relationships (songwriterRowid, relationValue) VALUES (77, 95)", name);
        UIMaster.HomeUI();
        Assert.Equal("2", Home.SpecialNotifyText.Text);
        OpenActivities();

        Hub.InviteClickCommand.Execute(Hub.Invites[0]);
        var cash = Attributes.money;
        var request = Assert.IsType<ArtistFeatureRequestViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        // The usual least fee, less a friend's quarter.
        Assert.StartsWith("$7,500", request.FeatureFeeText);
        request.AcceptCommand.Execute();
        Assert.True(Attributes.money > cash);
        Assert.Equal(1, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Artist = ? AND Title = ? AND PlayerAppearsOn = 1",
            name, request.SongTitle + " feat. Ana O'Hara"));
        XamlManager.MainViewModel.CloseAnswerDialogCommand.Execute();

        // The player joins the act's own label, so the second, identical invitation now comes from
        // a labelmate.
        Attributes.recordLabel = TestGame.Save.ExecuteScalar<string>(company, name)!;
        Hub.InviteClickCommand.Execute(Assert.Single(Hub.Invites));
        request = Assert.IsType<ArtistFeatureRequestViewModel>(XamlManager.MainViewModel.ActiveDialog);
        Assert.Equal("Labelmate Fee Waived", request.FeatureFeeText);
        request.DeclineCommand.Execute();
        Assert.False(Hub.HasInvites || UIMaster.HasInviteBadge);
    }

    [Fact]
    public void Closed_screens_are_forgotten()
    {
        var closed = Open();
        // Frames run between the collections, so that work still waiting in the loop can let go of
        // the models. Fifty frames without success fail the test.
        Assert.True(Loop.RunUntil(() =>
        {
            GC.Collect();
            return !closed.Any(model => model.IsAlive);
        }, frames: 50));

        // Without inlining, the strong references to the models stay in this method's own frame
        // and are gone when it returns. In the caller's frame they could keep the models alive.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static WeakReference[] Open()
        {
            OpenActivities();
            WeakReference[] opened = [new(Hub), new(new CatalogSongItemViewModel(new Songs(), "", ""))];
            Hub.GoBackCommand.Execute();
            return opened;
        }
    }

    /// <summary>
    /// Two ticks let the change of screens finish. Checking the mode here makes a press that led
    /// nowhere fail at once, not at some later line.
    /// </summary>
    private static void OpenActivities()
    {
        TestGame.Press(Home.ActivitiesButton);
        Ticks(2);
        Assert.Equal(XamlManager.UIMode.Xaml, XamlManager.CurrentMode);
    }

    private static void Choose(string title) => Hub.ActivityClickCommand.Execute(Hub.Activities.Single(entry => entry.Title == title));

    private static void Ticks(int count)
    {
        for (var i = 0; i < count; i++)
            Loop.Tick(0.1);
    }

    /// <summary>Closes every message with its first button until the week is over.</summary>
    private static void PlayOn() => Assert.True(Loop.RunUntil(() =>
    {
        // Messages are answered before each look at the state, since one that waits for a press
        // would keep the turn from ending.
        TurnNews.Answer();
        return GameManager.currentState == GameManager.State.Running;
    }), "The turn never ended");
}
