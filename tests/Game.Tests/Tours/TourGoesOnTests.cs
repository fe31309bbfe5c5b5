/*
 * Resumes a half-played tour and checks how it is carried to its end, and how many gigs a small
 * tour gives. LeaveInItsThirdWeek books five weeks in Japan from week 10, marks the first two as
 * played and sets the clock to week 12. The tests then play on through TurnTests.Play or an Item
 * of their own, and compare shows, followers and event counts in the career's database with what
 * was there before.
 */
namespace KEL.Tests;

public sealed class TourGoesOnTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>A tour may be left in any week, as the game may be: the rest of its shows are played.</summary>
    [Fact]
    public void A_tour_that_was_left_is_played_to_its_end()
    {
        var tour = LeaveInItsThirdWeek();
        // Both are taken before playing on. IS NOT 1 also counts shows whose pastEvent is NULL,
        // which a plain comparison would miss.
        var (fans, left) = (Followers(), TestCareer.Read<int>("SELECT COUNT(*) FROM shows WHERE tourid = ? AND pastEvent IS NOT 1", tour));
        Assert.True(left > 3);

        TurnTests.Play("Continue Tour", 7, item => item.ContinueTour());

        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM shows WHERE tourid = ? AND pastEvent IS NOT 1", tour));
        // Five weeks from week 10 are weeks 10 to 14, so the career goes on in week 15 with the
        // tour marked as past.
        Assert.Equal((15, 1), (GameManager.week, TestCareer.Read<int>("SELECT PastTour FROM tours WHERE RecId = ?", tour)));
        // Japan alone may have gained ten followers or more for each show that was left: with 8
        // shows left, at least 80. The index fits because Followers lists the regions in the order
        // of Regions.Codes.
        Assert.Equal(["JP"], Regions.Codes.Where((_, region) => Followers()[region] >= fans[region] + 10 * left));
    }

    /// <summary>It ends like any other, with its report, even if somebody wants to go home before its last week is over.</summary>
    [Fact]
    public void A_tour_whose_shows_are_played_cannot_be_cancelled()
    {
        var tour = LeaveInItsThirdWeek();
        // Without shows after day 4 of the last week, some days of the tour remain when the last
        // show is over. The cancellation is tried in just those days.
        Db.Execute("DELETE FROM shows WHERE week = 14 AND day > 4");
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.lastMenu) = ("Continue Tour", true);
        item.ProcessItem();
        // News is answered on each pass, so that no open question holds up the turn. The loop ends
        // when the game is back in its running state.
        Assert.True(Loop.RunUntil(() =>
        {
            TurnNews.Answer();
            if (GameManager.tourActive && !TourBreak.HasShowsLeft(tour))
                PlayerActions.CancelTour();
            return GameManager.currentState == GameManager.State.Running;
        }));
        // The flag shows that the tour ended as a finished one in spite of the attempts to cancel
        // it.
        Assert.True(GameManager.IsFlagUp("hasToured"));
    }

    /// <summary>What happens on a stage isn't told of a day without a show.</summary>
    [Fact]
    public void Each_weeks_story_comes_on_the_day_of_a_show()
    {
        // With the other events gone, Encore is the only one that can come, and at 100 percent
        // luck has no say in it.
        Db.Execute("DELETE FROM GameEvents");
        Db.Execute(
            """INSERT INTO GameEvents (EventName, EventText, TriggerPercentage, Requirements) VALUES ('Encore', 'Once more.', 100, '[{"playedToday": 1}]')""");
        var tour = LeaveInItsThirdWeek();
        var weeks = TestCareer.Read<int>("SELECT COUNT(DISTINCT week) FROM shows WHERE tourid = ? AND pastEvent IS NOT 1", tour);

        TurnTests.Play("Continue Tour", 7, item => item.ContinueTour());
        // One event for each week with shows, however many shows the week has.
        Assert.Equal(weeks, TestCareer.Read<int>("SELECT TriggerCount FROM EventHistory"));

        // A week without a show must leave the count as it was.
        TurnTests.Play("Relax", 7);
        Assert.Equal(weeks, TestCareer.Read<int>("SELECT TriggerCount FROM EventHistory"));
    }

    /// <summary>Luck decides on each day of a small tour, but what was promised holds for every length.</summary>
    [Fact]
    public void A_small_tour_has_as_many_gigs_as_its_page_promises()
    {
        foreach (var length in Catalogue.Query<menulevels>("SELECT * FROM menulevels WHERE Tag = 'Prepare Tour' AND lastMenu = 1"))
        {
            // Played twice, as the number of gigs depends on luck.
            for (var tour = 0; tour < 2; tour++)
            {
                TurnTests.Play(length.Tag!, length.DaysToIncrease, item => (item.tVar, item.Path) = (length.tVar, new MenuPath("UK", "Bars & Clubs")));
                // Compared with the promise for one tour, so the diary may not carry over evenings
                // from the tour before.
                var gigs = GameManager.Career.tourDiary.Evenings.Count;
                // The page gives a range as text. Split at spaces, a form like "3 - 5 gigs" has
                // the least in part 0 and the most in part 2.
                var promised = Gigs.LengthOfGigs(length).Split(' ');
                Assert.InRange(gigs, int.Parse(promised[0]), int.Parse(promised[2]));
            }
        }
    }

    private static int LeaveInItsThirdWeek()
    {
        var start = GameCalendar.DateOf(10, 1, 1);
        var tour = new TourBooking
        {
            Name = "Tide", Start = start, Weeks = 5, Prices = [15, 15, 15], Dates = TourPlan.Draw("Japan", TourNames.Sizes[0], start, 5),
            Presale = GameCalendar.DateOf(2, 1, 1), GeneralSale = GameCalendar.DateOf(3, 1, 1)
        }.Book();
        // Each show gets 100 sold tickets, so that there is somebody to win as a fan. Weeks 10 and
        // 11 count as played, and week 12 is the third.
        Db.Execute("UPDATE shows SET GeneralTier1 = 100, pastEvent = CASE WHEN week < 12 THEN 1 ELSE pastEvent END WHERE tourid = ?", tour);
        (GameManager.week, GameManager.weekTotal) = (12, 12);
        return tour;
    }

    /// <summary>
    /// One sum for each region, in the order of Regions.Codes. COALESCE gives 0 where there is
    /// nothing to add up.
    /// </summary>
    private static List<float> Followers() =>
        [.. Regions.Codes.Select(code => TestCareer.Read<float>($"SELECT COALESCE(SUM(CoreFollowers{code}), 0) FROM bandmembers"))];
}
