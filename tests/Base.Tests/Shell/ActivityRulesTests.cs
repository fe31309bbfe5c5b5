/*
 * Checks which activities ActivityRules lists at each level of the menu, and with which price,
 * obstacle and notice. The tests set the static state of the game or write rows into the save of
 * TestCareer, and then build new rules from a level, a link and the path chosen so far. At picks
 * one activity by its title and returns its price and obstacle, while Shown goes through the list
 * view model to get at the order and the notice. Rules are built anew after each change, so an
 * assertion sees the state set just before it.
 */
namespace KEL.Tests;

public sealed class ActivityRulesTests : IDisposable
{
    /// <summary>
    /// Has to exist before a test touches the save, because TestCareer.Save and the attributes are
    /// static. xUnit makes a new instance for each case, so each one starts with its own career.
    /// </summary>
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Level 1 with an empty link is the top of the menu. An artist alone gets no Band Retreat, one
    /// with three members does, and Group Retreat is not listed for that band.
    /// </summary>
    [Theory]
    [InlineData("Artist", 1, "Go on Tour", true)]
    [InlineData("Artist", 1, "Band Retreat", false)]
    [InlineData("Artist", 3, "Band Retreat", true)]
    [InlineData("Artist", 3, "Group Retreat", false)]
    [InlineData("Songwriter", 1, "Go on Tour", false)]
    [InlineData("Triple Threat", 1, "Go on Tour", true)]
    [InlineData("All", 1, "Go on Tour", true)]
    public void Careers_and_bands_see_their_own_activities(string careerType, int members, string title, bool isListed)
    {
        AchievementManager.playerStats.CareerType = careerType;
        Attributes.memberCount = members;
        Assert.Equal(isListed, new ActivityRules(1, "").Activities.Any(activity => activity.Title == title));
    }

    [Fact]
    public void Prices_follow_the_way_down_and_stop_who_cannot_pay()
    {
        Attributes.money = 30_000;
        // The length multiplies the price: one week on the yacht is 20,000 and can be paid from
        // 30,000, two weeks are 40,000 and cannot. The obstacle names the full price, not what is
        // lacking.
        Assert.Equal(("$20,000", null), At(3, "Holiday", "1 Week", "Private Yacht"));
        Assert.Equal(("$40,000", "You need $40,000."), At(3, "Holiday", "2 Weeks", "Private Yacht"));
        Assert.Equal(("$3,000", null), At(3, "Recording", "Back-Alley Studio", "Album"));
        // The cabin has a price one level higher, before a length is chosen.
        Assert.Equal("$400", At(2, "Holiday", "Family Cabin").Price);
        Assert.All(new ActivityRules(3, "Writing", new("Buy Songs")).Activities, activity => Assert.Equal("Buy Song", activity.Row.Tag));
    }

    [Fact]
    public void What_a_song_needs_next_is_offered_when_its_time_has_come()
    {
        Attributes.money = 30_000;
        Assert.Equal("Write a song first.", At(1, "", "Record & Release").Obstacle);
        // Without a song these two are the whole list, and each names the step before it.
        Assert.Equal([("Record Songs", "Write a song first."), ("Schedule Release", "Record a song first.")],
            new ActivityRules(2, "Recording").Activities.Select(activity => (activity.Title, activity.Obstacle)));
        // A song that is written but not recorded opens recording and demos. Remixes need a
        // recorded one.
        TestCareer.Save.Execute("INSERT INTO Songs (Song, Band, Player, Recorded) VALUES ('One', ?, 1, 0)", TestCareer.Band);
        Assert.Null(At(2, "Recording", "Record Songs").Obstacle);
        Assert.Null(At(2, "Recording", "Demo").Obstacle);
        Assert.DoesNotContain(new ActivityRules(2, "Recording").Activities, activity => activity.Title is "Remix" or "Personal Studio");
        TestCareer.Save.Execute("UPDATE Songs SET Recorded = 1 WHERE Song = 'One'");
        Assert.Null(At(1, "", "Record & Release").Obstacle);
        Assert.Null(At(2, "Recording", "Schedule Release").Obstacle);
        Assert.Null(At(2, "Recording", "Remix").Obstacle);
        TestCareer.Save.Execute(
            "INSERT INTO Discs (Title, Artist, DiscFormat, Player, isApproved, ownsMasters, musicvideo) VALUES ('One', ?, 'Single', 1, 1, 1, 1)",
            TestCareer.Band);
        // The only disc has its video already, so none is offered. Once the column is 0 again the
        // offer returns.
        Assert.DoesNotContain(new ActivityRules(2, "Recording").Activities, activity => activity.Row.Tag == "Music Video");
        TestCareer.Save.Execute("UPDATE Discs SET musicvideo = 0 WHERE Title = 'One'");
        Assert.Equal(("$2,500", null), At(2, "Recording", "DIY Video Shoot"));
    }

    [Fact]
    public void Releasing_and_films_stand_last()
    {
        // The single parameter ?1 fills the band's name into both statements.
        TestCareer.Save.Execute("INSERT INTO Songs (Song, Band, Player, Recorded) VALUES ('One', ?1, 1, 1); INSERT INTO Discs (Title, Artist, DiscFormat, Player, isApproved, ownsMasters, musicvideo) VALUES ('One', ?1, 'Single', 1, 1, 1, 0)", TestCareer.Band);
        Assert.Equal("Schedule Release", Titles(2, "Recording")[^1]);
        Assert.Equal("Make a Music Video", Titles(1, "")[^1]);

        static List<string> Titles(int level, string link) => [.. Shown(level, link).Activities.Select(entry => entry.Title)];
    }

    /// <summary>A question is for what hurts: a tenth of the cash, or what the rent is paid with.</summary>
    [Theory]
    [InlineData(3_000_000, 50_000, "Modern House", false)]
    [InlineData(20_000, 1_900, "Studio", false)]
    [InlineData(20_000, 2_100, "Studio", true)]
    [InlineData(15_000, 4_000, "Modern House", true)]
    [InlineData(500, 390, "Studio", false)]
    public void Only_what_hurts_is_asked_about(float money, float price, string home, bool isAsked)
    {
        // The move comes first, so that nothing it does to the cash can change the sum under test.
        // A tenth of 20,000 is 2,000: 1,900 passes and 2,100 is asked about. A large share is not
        // enough by itself, as 390 out of 500 goes unasked.
        PlayerActions.MoveTo(home);
        Attributes.money = money;
        Assert.Equal(isAsked, Purse.Own.IsDear(price));
    }

    /// <summary>Rent runs on while somebody writes for eight weeks. Gigs pay for a small one.</summary>
    [Theory]
    [InlineData(-500, "Studio", 3, "Writing", "Your bills over 8 weeks come to $1,200.")]
    [InlineData(1_199, "Studio", 3, "Writing", "Your bills over 8 weeks come to $1,200.")]
    [InlineData(1_200, "Studio", 3, "Writing", null)]
    [InlineData(-500, "Studio", 5, "Tour", null)]
    [InlineData(10_000, "Modern House", 5, "Tour", "Your bills over 10 weeks come to $120,000.")]
    public void Long_activities_tell_of_bills_that_nobody_can_pay(float money, string home, int level, string link, string? told)
    {
        // The studio costs 150 a week, so eight weeks are 1,200: 1,199 brings the notice and 1,200
        // does not. The house costs 12,000 a week, which makes 120,000 over ten weeks, and there
        // the gigs of a small tour do not silence it.
        PlayerActions.MoveTo(home);
        Attributes.money = money;
        var notice = Shown(level, link, new("USA", "Bars & Clubs")).Notice;
        // When told is null the last assertion looks for an empty text and passes with any notice,
        // so this one decides.
        Assert.Equal(told is not null, notice.Contains("Your bills over"));
        Assert.Contains(told ?? "", notice);
    }

    private static ActivityListViewModel Shown(int level, string link, MenuPath? path = null)
    {
        var list = new ActivityListViewModel();
        // The commands do nothing, since the tests read titles and notices and press nothing.
        list.Show(level, link, path ?? new(), "", _ => new DelegateCommand(() => { }));
        return list;
    }

    /// <summary>
    /// Both tours are two weeks away. The second case crosses the new year: from week 51 over week
    /// 52 to week 1 of year 2.
    /// </summary>
    [Theory]
    [InlineData(1, 3, 1)]
    [InlineData(51, 1, 2)]
    public void Nothing_runs_into_the_next_tour(int week, int weekBegin, int yearBegin)
    {
        GameManager.week = week;
        TestCareer.Save.Execute("INSERT INTO tours (WeekBegin, YearBegin, PastTour) VALUES (?, ?, 0)", weekBegin, yearBegin);
        var rules = new ActivityRules(3, "Holiday", new("Family Cabin"));
        Assert.Contains("Next Tour begins in 2 weeks", rules.Notice);
        // Two weeks of holiday fit exactly before the tour, but a tour called 2 Weeks does not.
        Assert.Equal("Your next tour begins before this ends.", At(5, "Tour", "2 Weeks").Obstacle);
        Assert.Equal(["1 Week", "2 Weeks"], rules.Activities.Where(activity => activity.Obstacle is null).Select(activity => activity.Title));
    }

    [Fact]
    public void Halls_open_with_popularity_where_they_stand()
    {
        // Each region has its own popularity: 19 in Japan opens only the smallest halls, while 95
        // in Canada opens two more kinds.
        TestCareer.Save.Execute("UPDATE bandmembers SET JPPop = 19, CAPop = 95");
        Assert.Equal(["Bars & Clubs"], Halls("Japan"));
        Assert.Equal(["Bars & Clubs", "Medium Halls", "Large Halls"], Halls("Canada"));

        static IEnumerable<string> Halls(string region) => new ActivityRules(4, "Tour", new(region)).Activities.Select(activity => activity.Title);
    }

    /// <summary>Beside its price a small tour says what reaches the player, not what the gigs pay.</summary>
    [Theory]
    [InlineData(1f, 0, "averages $")]
    [InlineData(0.02f, 0, "earns only $")]
    [InlineData(1f, 1_000_000, "earns no cash")]
    public void What_a_label_takes_is_seen_before_a_small_tour(float share, int advance, string text)
    {
        (Attributes.recordLabel, Attributes.kType, ContractManager.playerContract.TourRoyalties, Attributes.recoupedAdvancesLeft) =
            ("Somebody", "360 Deal", share, advance);
        // A full share with no advance left gives an average, and a share of 0.02 still pays a
        // little. With a million of the advance left to recoup, even the full share brings no
        // cash.
        var tour = new ActivityRules(5, "Tour", new("USA", "Bars & Clubs")).Activities.Single(activity => activity.Title == "4 Weeks");
        Assert.StartsWith(text, new ActivityItemViewModel(tour, new DelegateCommand(() => { })).EarningsText);
    }

    /// <summary>
    /// Single throws when the title is missing or listed twice, so each call also proves that the
    /// activity is offered exactly once.
    /// </summary>
    private static (string Price, string? Obstacle) At(int level, string link, string title, string chosen = "")
    {
        var activity = new ActivityRules(level, link, new(chosen)).Activities.Single(activity => activity.Title == title);
        return (activity.PriceText, activity.Obstacle);
    }
}
