/*
 * Checks which story cards reach the player, and when, by putting a few rows into an emptied
 * GameEvents table and looking at what the game queues. Week sets the week, runs
 * PersistentEventCheck and returns the names that Queued takes out of TurnNews.List;
 * TempEventCheck is the way in for a moment that is named by a flag. Flags and the weeks in which
 * cards were told are remembered within a test, so the order of the calls matters, and the list
 * has to be emptied after each check.
 */
namespace KEL.Tests;

public sealed class ScheduleTests : IDisposable
{
    private readonly TestCareer career = new();

    public ScheduleTests()
    {
        // Any other card in the save would compete with those of the test and change which one is
        // drawn.
        TestCareer.Save.Execute("DELETE FROM GameEvents");
        GameManager._Item = new SceneObject("Activity").Add<Item>();
        GameManager.currentState = GameManager.State.Loading;
        GameManager.day = 3;
    }

    public void Dispose() => career.Dispose();

    /// <summary>
    /// The percentage of 100 takes chance out of whether a card may come, so one that stays away
    /// does so for its requirements, its place, its text or the time since it was told. The values
    /// follow the order of the columns, not that of the parameters.
    /// </summary>
    private static void Add(string name, string? requirements, string? place = null, string text = "") => TestCareer.Save.Execute(
        "INSERT INTO GameEvents (EventName, EventText, TriggerPercentage, Requirements, Background) VALUES (?, ?, 100, ?, ?)", name, text, requirements, place);

    /// <summary>
    /// Each entry must carry a card, since Card is read without a check. Clearing the list keeps
    /// these names out of the next answer; an empty list gives an empty string.
    /// </summary>
    private static string Queued()
    {
        var names = string.Join(',', TurnNews.List.Select(entry => entry.Card!.EventName));
        TurnNews.List.Clear();
        return names;
    }

    /// <summary>
    /// Only weekTotal moves; the day and the calendar's week and year stay as the test left them.
    /// </summary>
    private static string Week(int week)
    {
        GameManager.weekTotal = week;
        GameEventsManager.PersistentEventCheck(null);
        return Queued();
    }

    /// <summary>
    /// Null, [{}] and an entry that isn't an object set no condition, while broken JSON keeps the
    /// card away. Bounds are inclusive: a career stage of 1 fits a minimum and a maximum of 1. A
    /// flag that was never set counts as down. A card that asks for the flag key misses the weekly
    /// check and comes only when that moment is triggered. The last two rows differ only in
    /// {"week": 1}, with which the card comes although the cash of 200,000 isn't there.
    /// </summary>
    [Theory]
    [InlineData(null, true, false)]
    [InlineData("null", true, false)]
    [InlineData("[{}]", true, false)]
    [InlineData("", false, false)]
    [InlineData("[{", false, false)]
    [InlineData("""["text"]""", true, false)]
    [InlineData("""[{"cashMin": 100000}]""", true, false)]
    [InlineData("""[{"cashMin": 100001}]""", false, false)]
    [InlineData("""[{"healthMax": "50"}]""", false, false)]
    [InlineData("""[{"creativityMin": 20, "creativityMax": 80}]""", true, false)]
    [InlineData("""[{"creativityMin": 81, "creativityMax": 90}]""", false, false)]
    [InlineData("""[{"careerStageMin": 1, "careerStageMax": 1}]""", true, false)]
    [InlineData("""[{"careerStageMax": 0}]""", false, false)]
    [InlineData("""[{"careerTypeAny": ["Producer", "Artist"]}]""", true, false)]
    [InlineData("""[{"careerType": "artist"}]""", false, false)]
    [InlineData("""[{"day": 1}]""", false, false)]
    [InlineData("""[{"yearMin": 1}]""", true, false)]
    [InlineData("""[{"yearMin": 9}]""", false, false)]
    [InlineData("""[{"ownsLabel": 0}]""", true, false)]
    [InlineData("""[{"ownsLabel": 1}]""", false, false)]
    [InlineData("""[{"activity": "Holiday"}]""", true, false)]
    [InlineData("""[{"activity": "Start Camp"}]""", false, false)]
    [InlineData("""[{"activeFlags": ["up"]}]""", true, false)]
    [InlineData("""[{"activeFlags": ["up", "down"]}]""", false, false)]
    [InlineData("""[{"dontLaunchIfFlagActive": ["up"]}]""", false, false)]
    [InlineData("""[{"dontLaunchIfFlagActive": ["down", "unknown"]}]""", true, false)]
    [InlineData("""[{"activeFlags": ["key"]}]""", false, true)]
    [InlineData("""[{"activeFlags": ["key"]}, {"dontLaunchIfFlagActive": ["up"]}]""", false, false)]
    [InlineData("""[{"activeFlags": ["key"]}, {"dontLaunchIfFlagActive": ["down"]}]""", false, true)]
    [InlineData("""[{"activeFlags": ["key"]}, {"cashMin": 200000}]""", false, false)]
    [InlineData("""[{"activeFlags": ["key"]}, {"cashMin": 200000}, {"week": 1}]""", false, true)]
    public void Cards_come_when_they_fit(string? requirements, bool weekly, bool triggered)
    {
        GameManager._Item!.ItemTag = "Holiday";
        GameEventsManager.SetFlag("up", true);
        GameEventsManager.SetFlag("down", false);
        Add("Card", requirements);
        Assert.Equal(weekly ? "Card" : "", Week(1));
        // Week has emptied the list, so what Queued returns after this comes from the triggered
        // moment alone.
        Assert.Equal(triggered, GameEventsManager.TempEventCheck("key", null));
        Assert.Equal(triggered ? "Card" : "", Queued());
        // A flag left up would let the card through the weekly check as well, as the rows with the
        // flag up show.
        Assert.Equal(0, TestCareer.Read<int>("SELECT IsActive FROM PlayerFlags WHERE FlagKey = 'key'"));
    }

    /// <summary>
    /// The levels are 8 as a songwriter, 5 as a producer and 1 as an artist. A card that names
    /// several careers goes by the highest level among them; one that names none goes by the
    /// player's own career, which gives 1 for a Triple Threat.
    /// </summary>
    [Theory]
    [InlineData("Triple Threat", """["Artist", "Triple Threat"]""", 1)]
    [InlineData("Triple Threat", """["Songwriter", "Triple Threat"]""", 8)]
    [InlineData("Triple Threat", """["Producer", "Triple Threat"]""", 5)]
    [InlineData("Triple Threat", """["Songwriter", "Producer", "Triple Threat"]""", 8)]
    [InlineData("Triple Threat", null, 1)]
    [InlineData("Producer", null, 5)]
    public void Fame_is_that_of_the_career_a_card_speaks_to(string career, string? named, int stage)
    {
        AchievementManager.playerStats.CareerType = career;
        (SongwriterLevelsManager.instance.levelValue, ProducerLevelsManager.instance.levelValue) = (8, 5);
        var cards = named is null ? "" : $$"""{"careerTypeAny": {{named}}}, """;
        for (var asked = 1; asked <= 10; asked++)
            Add($"{asked}", $$"""[{{cards}}{"careerStageMin": {{asked}}}]""");
        // No card repeats while another fits, so ten weeks bring up each card that fits, and the
        // number of different names is the level: at 5, the cards 1 to 5 take turns.
        Assert.Equal(stage, Enumerable.Range(1, 10).Select(Week).Distinct().Count());
    }

    [Fact]
    public void Nothing_repeats_within_three_years_while_another_card_fits()
    {
        GameEventsManager.SetFlag("isSongwriting", true);
        // Every second card asks for a flag that is up, so cards with and without a condition have
        // to share one rota.
        for (var i = 0; i < 40; i++)
            Add("Card " + i, i % 2 == 0 ? null : """[{"activeFlags": ["isSongwriting"]}]""");
        var told = Enumerable.Range(1, 40).Select(i => Week(3 * i)).ToList();
        Assert.Equal(40, told.Distinct().Count());
        // The second round starts in week 123, 120 weeks after the first card and so within three
        // years of 52 weeks. All cards are resting by then, and the one told longest ago comes
        // first, which gives the same order again.
        Assert.Equal(told, Enumerable.Range(41, 40).Select(i => Week(3 * i)));
    }

    /// <summary>
    /// Triggered cards keep the same rule as weekly ones: six cards for one moment give six
    /// tellings, and weeks 7 to 12 repeat their order.
    /// </summary>
    [Fact]
    public void A_moment_is_told_in_another_way_each_time()
    {
        for (var i = 0; i < 6; i++)
            Add("Card " + i, """[{"activeFlags": ["newSingle"]}]""");
        var told = Enumerable.Range(1, 6).Select(Moment).ToList();
        Assert.Equal(6, told.Distinct().Count());
        Assert.Equal(told, Enumerable.Range(7, 6).Select(Moment));

        static string Moment(int week)
        {
            GameManager.weekTotal = week;
            return GameEventsManager.TempEventCheck("newSingle", null) ? Queued() : "";
        }
    }

    /// <summary>
    /// Five weeks are enough to bring up five cards, and Distinct drops the repeats where fewer
    /// fit. A week without a card would show up as an empty name.
    /// </summary>
    [Theory]
    [InlineData("isVacationing", "Park")]
    [InlineData("isTouring", "Park, Stage")]
    [InlineData("isSongwriting", "Desk, Home, Park, Stage, Stairs")]
    public void Stories_come_where_the_player_is(string flag, string told)
    {
        GameEventsManager.SetFlag(flag, true);
        foreach (var (name, place) in new[] { ("Desk", "office"), ("Home", "home"), ("Park", "park"), ("Stage", "stage"), ("Stairs", "stairwell") })
            Add(name, null, place);
        // A card in the park fits in each row, and yet Due is expected in none. Apart from the
        // name it differs from Park only in its text, so the text has to keep it out.
        Add("Due", null, "park", "It has to be done by Wednesday.");
        Assert.Equal(told, string.Join(", ", Enumerable.Range(1, 5).Select(Week).Distinct().Order()));
    }

    /// <summary>
    /// The same card in two weeks shows that the other doesn't fit at all: if it did, it would come
    /// second, as the one not told yet. In the Mansion, Stairs is turned away by its background,
    /// since it has no requirements.
    /// </summary>
    [Theory]
    [InlineData("Loft", "Stairs")]
    [InlineData("Mansion", "Hedge")]
    public void Stories_are_about_the_home_that_the_player_lives_in(string home, string told)
    {
        PlayerActions.MoveTo(home);
        Add("Stairs", null, "stairwell");
        Add("Hedge", """[{"livesInHouse": 1}]""", "home");
        Assert.Equal(told, Week(1));
        Assert.Equal(told, Week(2));
    }

    /// <summary>
    /// A player without a band counts as the voice, whatever the job. With a second member the
    /// roles decide: a drummer beside a singer doesn't get the story, a singer beside a drummer
    /// does.
    /// </summary>
    [Theory]
    [InlineData("Drummer", null, "Throat")]
    [InlineData("Drummer", "Singer", "")]
    [InlineData("Singer", "Drummer", "Throat")]
    public void Stories_about_a_voice_are_for_whoever_sings(string job, string? other, string told)
    {
        Attributes.job = job;
        if (other is not null)
        {
            Attributes.memberCount = 2;
            TestCareer.Save.Execute("INSERT INTO bandmembers (name, player, role) VALUES ('Mate', 0, ?)", other);
        }
        Add("Throat", """[{"sings": 1}]""");
        Assert.Equal(told, Week(1));
    }

    /// <summary>
    /// A venue's name can itself be a size, such as Medium Halls; Lantern Hall counts as a hall
    /// through its Size.
    /// </summary>
    [Theory]
    [InlineData("Bars & Clubs", "", "Jukebox")]
    [InlineData("Medium Halls", "", "Row G")]
    [InlineData("Lantern Hall", "Large Halls", "Row G")]
    public void Stories_about_seats_are_for_those_who_play_in_halls(string hall, string size, string told)
    {
        Add("Row G", """[{"hallMin": 1}]""");
        GameManager.Career.tourDiary.Evenings.Add(new Evening { Venue = hall, Size = size });
        // Added only where Row G mustn't come. If both fitted, either could be told in week 1.
        if (told == "Jukebox")
            Add("Jukebox", null);
        Assert.Equal(told, Week(1));
    }

    /// <summary>
    /// Both entries of a requirement have to hold: with one act the label is owned, but the minimum
    /// of two isn't met, so Wish comes in both weeks.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "Wish")]
    [InlineData(2, "Quarrel, Wish")]
    public void Stories_of_a_label_are_about_its_acts(int acts, string told)
    {
        PlayerLabelManager.Instance.Found("Night Heron", ["Pop"], "USA", "vinyl");
        for (var i = 1; i <= acts; i++)
            TestCareer.Save.Execute("INSERT INTO bands (name, company) VALUES (?, 'Night Heron')", $"Act {i}");
        Add("Wish", """[{"ownsLabel": 1}, {"signedActsMin": 1}]""");
        Add("Quarrel", """[{"ownsLabel": 1}, {"signedActsMin": 2}]""");
        Assert.Equal(told, string.Join(", ", Enumerable.Range(1, 2).Select(Week).Distinct().Order()));

        // The two placeholders need two different acts. With fewer, the card can't be prepared and
        // the call returns false; with two, either may be named first, hence the sorting.
        var quarrel = new GameEvent { EventName = "Quarrel", EventText = "[SignedAct] and [OtherSignedAct]" };
        Assert.Equal(acts == 2, GameEventsManager.PrepareEventForCardView(quarrel, null));
        if (acts == 2)
            Assert.Equal(["Act 1", "Act 2"], quarrel.EventText.Split(" and ").Order());
    }

    [Fact]
    public void Each_week_has_one_story_and_not_always_on_the_same_day()
    {
        Add("Card", null);
        Assert.Equal([2, 3, 4, 5, 6, 7, 8], Mornings().Distinct().Order());
        // Nobody is on a festival's stage and at the dentist's at home.
        GameCalendar.Book(GameCalendar.DateOf(GameManager.week, GameManager.year, 6), new CalendarEvent { EventType = "Festival Performance" });
        // The day of these mornings runs one ahead of the calendar, so the booking on day 6 takes
        // away 7. The loop moves weekTotal but neither week nor year, so this one booking stands
        // in the way in all 52 rounds.
        Assert.Equal([2, 3, 4, 5, 6, 8], Mornings().Distinct().Order());

        // Goes through 52 weeks of seven mornings with days from 2 to 8: morning 6 is day 8 of
        // week 1, morning 7 is day 2 of week 2. CheckWednedayEvents is called on each of them,
        // whatever its name says, and may queue 52 stories in all.
        List<int> Mornings()
        {
            var days = new List<int>();
            for (var morning = 0; morning < 52 * 7; morning++)
            {
                (GameManager.weekTotal, GameManager.day) = (morning / 7 + 1, morning % 7 + 2);
                GameManager._Item!.CheckWednedayEvents();
                if (Queued() != "")
                    days.Add(GameManager.day);
            }
            Assert.Equal(52, days.Count);
            return days;
        }
    }

    /// <summary>
    /// The round without finalEvent goes first, so the second begins with the flag still up and
    /// shows that coming home takes it down.
    /// </summary>
    [Fact]
    public void A_holiday_is_known_as_long_as_it_lasts()
    {
        (GameManager.currentState, GameManager.day) = (GameManager.State.Running, 1);
        foreach (var comesHome in new[] { false, true })
        {
            TurnTests.Play("Holiday", 7, item => item.finalEvent = comesHome);
            Assert.Equal(!comesHome, GameManager.IsFlagUp("isVacationing"));
        }
    }

    /// <summary>
    /// Two cards can't avoid repeats in eight weeks. Four tellings each show that neither is
    /// preferred while both rest.
    /// </summary>
    [Fact]
    public void Cards_that_all_rest_take_turns()
    {
        Add("One", null);
        Add("Other", null);
        Assert.Equal(4, Enumerable.Range(1, 8).Select(Week).Count(card => card == "One"));
    }

    [Fact]
    public void What_was_chosen_comes_back_after_four_weeks_at_home()
    {
        Add("Sequel", """[{"activeFlags": ["chainEgg"]}, {"day": 1}]""");
        GameManager.weekTotal = 40;
        GameEventsManager.SetFlag("chainEgg", true);
        GameEventsManager.StartChain("chainEgg");
        Add("Other Sequel", """[{"activeFlags": ["chainHorse"]}, {"day": 1}]""");
        GameEventsManager.SetFlag("chainHorse", true);
        GameEventsManager.StartChain("chainHorse");
        // Both chains start in week 40, so 43 is too early. On tour nothing comes, not even in 44
        // and 45, when the four weeks are over. Back home the sequels follow one a week in the
        // order of their start, and week 48 is empty because each is told once.
        Assert.Equal("", Week(43));
        GameEventsManager.SetFlag("isTouring", true);
        Assert.Equal(["", "", "", "", ""], Enumerable.Range(41, 5).Select(Week));
        GameEventsManager.SetFlag("isTouring", false);
        Assert.Equal(["Sequel", "Other Sequel", ""], Enumerable.Range(46, 3).Select(Week));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_story_goes_on_with_whom_it_began(bool isForgotten)
    {
        const string People = """[{"Name": "[Contact]", "Gender": "Female"}]""";
        Add("Sequel", """[{"activeFlags": ["chainDesk"]}, {"day": 1}]""");
        // Sequel is the only row in the table, so an update without a condition reaches it alone.
        TestCareer.Save.Execute("UPDATE GameEvents SET People = ?, Options = ?", People, Choice("\"effects\": {\"hireSongwriter\": 0}"));
        Play(new()
        {
            EventName = "First", People = People, Options = Choice("\"newFlag\": \"chainDesk\", \"effects\": {\"introducedToSongwriter\": \"Office\"}")
        });
        var name = GameEventsManager.context.GetValue<string>("Contact")!;
        // A second songwriter makes the choice a real one: the sequel has to hire the person whom
        // the first card introduced.
        SongwriterGenerator.GenerateSongwriter(1, "Somebody Else");
        if (isForgotten)
            TestCareer.Save.Execute("UPDATE Songwriters SET isDeleted = 1 WHERE FirstName || ' ' || LastName = ?", name);

        GameManager.weekTotal += 4;
        GameEventsManager.PersistentEventCheck(null);
        // Read from the list itself and not through Queued, because the card is played below. If
        // its person is deleted, no card comes and the chain's flag goes down with it.
        var sequel = TurnNews.List.SingleOrDefault()?.Card;
        Assert.Equal(isForgotten, sequel is null);
        Assert.Equal(!isForgotten, GameManager.IsFlagUp("chainDesk"));
        if (sequel is null)
            return;
        Play(sequel);
        Assert.Equal([name], TestCareer.Save.Query<string>("SELECT FirstName || ' ' || LastName FROM Songwriters WHERE isHired = 1"));

        static string Choice(string outcome) => $$"""[{"optionText": "Go on", "successPercentage": 100, "positiveOutcome": { {{outcome}} } }]""";

        // Preparing comes first, because HandlePlayerChoice is given no card and acts on the one
        // prepared last. Option 0 is the only one and succeeds at 100 percent.
        static void Play(GameEvent card)
        {
            Assert.True(GameEventsManager.PrepareEventForCardView(card, null));
            OutcomesManager.HandlePlayerChoice(0);
        }
    }
}
