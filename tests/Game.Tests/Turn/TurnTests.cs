/*
 * Plays whole turns of a test career without the markup layer and checks what they leave in static
 * state, database and log. Play builds an Item, lets an optional setUp change it, processes it and
 * runs the loop until the game is Running again. Because setUp comes before ProcessItem, a
 * coroutine started there is already waiting when the turn begins. Tour results arrive through a
 * static hook, log errors through a handler that lives as long as the test's instance.
 */
using System.Collections;

namespace KEL.Tests;

public sealed partial class TurnTests : IDisposable
{
    /// <summary>
    /// Filled by a hook that is set once for the class and not removed, so a result stays from test
    /// to test; read it only after a turn that ends a tour.
    /// </summary>
    private static TourEnded? lastTour;
    private readonly TestCareer career = new();
    private readonly List<string> errors = [];

    static TurnTests() => StatsHooks.On<TourEnded>(tour => lastTour = tour);

    public TurnTests() => Log.Written += Collect;

    public void Dispose()
    {
        Log.Written -= Collect;
        career.Dispose();
    }

    private void Collect(LogLevel level, string line)
    {
        // These turns run without the markup layer; an invitation that opens its page says so.
        if (level == LogLevel.Error && !line.StartsWith("[Shell] Without the markup layer"))
            errors.Add(line);
    }

    [Fact]
    public void Turns_end_on_Mondays()
    {
        // Days round up to whole weeks: 8 days from a Monday end on the Monday two weeks on. A
        // later pass starts on day 1, because the pass before was asserted to end there.
        foreach (var (days, weeks) in new[] { (1, 1), (7, 1), (8, 2), (14, 2) })
        {
            var before = GameManager.weekTotal;
            Play("Relax", days);
            Assert.Equal((1, before + weeks), (GameManager.day, GameManager.weekTotal));
        }
        Assert.Empty(errors);
    }

    [Fact]
    public void Years_have_the_weeks_of_their_calendar()
    {
        Play("Relax", 7 * 53);
        // 53 weeks after week 1 of year 1 would be week 54; 2024 has 52, which leaves week 2 of
        // year 2. 371 days from January 1, 2024 give the same Monday.
        Assert.Equal((2, 2), (GameManager.year, GameManager.week));
        Assert.Equal(new DateTime(2025, 1, 6), GameCalendar.Today);

        // 2026 has a week more.
        (GameManager.week, GameManager.year) = (52, 3);
        Play("Relax", 7);
        Assert.Equal((3, 53), (GameManager.year, GameManager.week));
        Play("Relax", 7);
        Assert.Equal((4, 1), (GameManager.year, GameManager.week));
        Assert.Empty(errors);
    }

    /// <summary>It takes place in the studio: whoever leaves for a holiday doesn't hear it.</summary>
    [Theory]
    [InlineData("Relax", "The Last Note Is a Chair"), InlineData("Holiday", null)]
    public void A_finished_record_has_its_story_once(string activity, string? first)
    {
        // With this one story left, a turn can tell it or none. The flag is raised once, before
        // the loop, and the second pass expects null for both activities.
        TestCareer.Save.Execute("DELETE FROM GameEvents WHERE EventName <> 'The Last Note Is a Chair'");
        GameManager.CreateNewFlag("newRelease");
        foreach (var story in new[] { first, null })
        {
            GameEventsManager.LeaveCareer();
            Play(activity, 7);
            Assert.Equal(story, GameEventsManager.currentEvent?.EventName);
        }
    }

    [Fact]
    public void A_shot_video_comes_out_the_week_after()
    {
        var song = TestCareer.RecordedSong("Rain");
        TestCareer.Save.Execute("INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Genre, Player, isApproved, Released, ownsMasters) VALUES (5, 'Rain', ?, 'Single', 'Pop', 1, 1, 1, 1)", TestCareer.Band);
        TestCareer.Save.Execute("INSERT INTO songsdiscs (SongID, DiscID) VALUES (?, 5)", song);
        // A story could call the shoot off.
        TestCareer.Save.Execute("DELETE FROM GameEvents");
        Play("Music Video", 7, item => (item.finalEvent, item.tVar, item.ItemCost) = (true, 60, -2500));
        // After the shoot the video exists but isn't out, and its cost is booked with its negative
        // sign; the next turn releases it.
        Assert.Equal((false, -2500f), (TestCareer.Read<bool>("SELECT Released FROM musicvideos WHERE Player = 1"), Finances.musicvideoExpenses));
        Play("Relax", 7);
        Assert.True(TestCareer.Read<long>("SELECT ViewsLW FROM musicvideos WHERE Player = 1 AND Released = 1") > 0);
        Assert.Empty(errors);
    }

    [Fact]
    public void A_deluxe_edition_planned_by_an_old_career_comes_out()
    {
        TestCareer.Save.Execute("""
            INSERT INTO Discs (Title, DeluxeAlias, Artist, DiscFormat, Genre, Player, isDeluxe, isDeluxeApproved, Released, ReleaseDateUNIX) VALUES ('Weather', 'Weather Again', ?, 'Album', 'Pop', 1, 1, 1, 0, ?)
            """, TestCareer.Band, GameCalendar.ToSeconds(new(2024, 1, 5)));
        // The same text in DeluxeTitle and DeluxeAlias is the link made here between song and
        // edition; no songsdiscs row is added.
        TestCareer.Save.Execute("UPDATE Songs SET DeluxeTitle = 'Weather Again' WHERE SongID = ?", TestCareer.RecordedSong("Snow"));
        Play("Relax", 7);
        Assert.Equal("1 1", TestCareer.Read<string>("SELECT Released || ' ' || (SELECT Released FROM Songs) FROM Discs"));
        Assert.Empty(errors);
    }

    [Fact]
    public void A_tour_ends_with_its_last_week_and_leaves_the_next_one_alone()
    {
        TestCareer.Save.Execute("""
            INSERT INTO tours (RecId, WeekBegin, YearBegin, TourLength, PastTour) VALUES (1, 1, 1, 2, 0), (2, 9, 1, 1, 0);
            INSERT INTO shows (tourid, week, year, day, venueid) VALUES (1, 1, 1, 3, 1), (1, 2, 1, 5, 1), (2, 9, 1, 5, 1)
            """);
        Play("Launch Tour", 0, item => item.firstEvent = true);
        // The item brings 0 days, so the length comes from the tours row: begun in week 1 and two
        // weeks long, it ends at week 3.
        Assert.Equal((3, false), (GameManager.week, GameManager.tourActive));
        // Nobody had a ticket.
        Assert.Equal(new TourEnded(2, IsBooked: true, IsCheered: false), lastTour);
        Assert.Equal("1", TestCareer.Read<string>("SELECT group_concat(RecId) FROM tours WHERE PastTour = 1"));

        (GameManager.week, GameManager._Item) = (9, null);
        UIMaster.CancelTourConfirm(showMessage: false);
        // Giving up in week 9 may touch only that week's tour; a canceled show of tour 1 would put
        // a second id into the answer.
        Assert.Equal("2", TestCareer.Read<string>("SELECT group_concat(DISTINCT tourid) FROM shows WHERE canceled = 1"));
        Assert.Empty(errors);
    }

    [Fact]
    public void Who_wants_to_go_on_is_asked_once_a_tour()
    {
        TestCareer.Save.Execute("DELETE FROM GameEvents");
        Play("Prepare Tour", 28, item =>
        {
            (item.finalEvent, item.Path) = (true, new("USA", "Bars & Clubs"));
            item.Run(StayTired());
        });
        Assert.Single(GameManager.Career.toldEvents["Cancel Tour"]);

        static IEnumerator StayTired()
        {
            yield return Wait.Until(() =>
            {
                // The condition does the work: each check puts health back to 30, so the reason to
                // ask lasts until loopCount passes 22, and still only one entry may be told.
                Attributes.health = 30;
                return GameManager.loopCount > 22;
            });
        }
    }

    /// <summary>Eight weeks of bars are also two. One that is given up takes no more out of the player than its days did.</summary>
    [Fact]
    public void A_small_tour_counts_for_the_weeks_it_took()
    {
        Item tour = null!;
        Play("Prepare Tour", 56, item => SetOut(item));
        Assert.Equal(new TourEnded(10, IsBooked: false, IsCheered: true), lastTour);
        var stats = AchievementManager.playerStats;
        Assert.Equal((true, true, -20f), (stats.hasCompletedBarsAndClubsTwoWeeks, stats.hasCompletedBarsAndClubsEightWeeks, tour.AddToHealth));

        var week = GameManager.weekTotal;
        Play("Prepare Tour", 56, item => SetOut(item).Run(GiveUp(7)));
        // Seven of 56 days would be -2.5 of the full -20; the turn leaves -2. It is written into
        // the item itself, which SetOut has kept in tour.
        Assert.Equal((-2f, false, false), (tour.AddToHealth, GameManager.tourActive, GameManager.IsFlagUp("isTouring")));
        Assert.InRange(GameManager.weekTotal - week, 1, 2);
        // After a finished tour and one dropped at 7 there is one entry; dropping the next at 49
        // makes two.
        Assert.Single(GameManager.Career.toursSinceNewSong);

        // By then the bars have heard the songs.
        Play("Prepare Tour", 56, item => SetOut(item).Run(GiveUp(49)));
        Assert.Equal(2, GameManager.Career.toursSinceNewSong.Count);
        Assert.Empty(errors);

        Item SetOut(Item item)
        {
            (item.tVar, item.AddToHealth, item.finalEvent, item.Path) = (2, -20, true, new("USA", "Bars & Clubs"));
            return tour = item;
        }

        static IEnumerator GiveUp(int day)
        {
            yield return Wait.Until(() => GameManager.tourActive && GameManager.loopCount == day);
            PlayerActions.CancelTour();
        }
    }
}
