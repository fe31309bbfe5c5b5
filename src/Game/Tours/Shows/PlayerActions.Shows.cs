/*
 * Plays the shows of a booked tour and settles their money. getTourEventV2 runs PlayShow for each
 * of today's unplayed shows; that rates the evening, picks a story, sets tickets against costs,
 * marks the row as played and then pays through Reward. The result gathers in an Evening, which
 * Remember adds to the career's diary; small gigs use the same EveningOf and Remember.
 * LeavePromisedEvenings has to move clashing shows before they are played, while getNextTour only
 * fills the day view.
 */
using System.Collections;

namespace KEL;

/// <summary>The evenings of a booked tour.</summary>
public static partial class PlayerActions
{
    /// <summary>
    /// NULL counts as false in both columns, so a row where neither was ever set is still upcoming.
    /// </summary>
    internal const string Upcoming = "COALESCE(pastEvent, false) = false AND COALESCE(canceled, false) = false";

    /// <summary>The setlist as the public of this turn takes it: worked out at its first show.</summary>
    public static float currentSetlistQuality { get => Diary.SetlistQuality ?? 0; set => Diary.SetlistQuality = value; }

    public static bool IsSetlistQualtiySet => Diary.SetlistQuality is not null;

    internal static TourDiary Diary => GameManager.Career.tourDiary;

    /// <summary>Plays today's shows one after the other, and shows each until its count is over.</summary>
    public static IEnumerator getTourEventV2()
    {
        // The list is fixed before the loop, since PlayShow sets pastEvent and so changes what
        // this condition matches. The order by RecId matters too: EarlierShows.Complete pairs
        // evenings with shows by position, in that order within a day.
        var today = Db.Query<int>($"SELECT RecId FROM shows WHERE week = ? AND year = ? AND day = ? AND {Upcoming} ORDER BY RecId",
            GameManager.week, GameManager.year, GameManager.day);
        foreach (var show in today)
        {
            Evening? evening = null;
            TurnTable.Settle("tour.show", () => evening = PlayShow(show));
            UIMaster.ShowWayOut();
            if (evening is not null && HomeScreen.instance is { } home)
                yield return home.GameView.Tour.Play(evening);
            // The player can cancel while an evening is on display; the remaining shows of today
            // then stay unplayed.
            if (!GameManager.tourActive)
                yield break;
        }
    }

    /// <summary>Nobody is in two halls: a show of this week whose evening is promised to others moves to a free one.</summary>
    internal static void LeavePromisedEvenings()
    {
        var (week, year) = (GameManager.week, GameManager.year);
        var promised = Promises.Between(GameCalendar.DateOf(week, year, 1), GameCalendar.DateOf(week, year, 7))
            .Where(promise => promise.IsEvening).ToLookup(promise => GameCalendar.DayOf(promise.From).Day);
        foreach (var evening in promised)
        {
            // Read anew for each promise, because the move before may have filled a free day.
            var shows = Db.Query<int>($"SELECT day FROM shows WHERE week = ? AND year = ? AND {Upcoming}", week, year);
            // Takes the nearest day with neither show nor promise. The sort is stable, so the
            // earlier day wins a tie: with the only show and the only promise on day 4, days 3 and
            // 5 are equally near and 3 is taken. A full week gives 0, which is no day, and the
            // show stays.
            var free = Enumerable.Range(1, 7).Where(day => !shows.Contains(day) && !promised.Contains(day))
                .OrderBy(day => Math.Abs(day - evening.Key)).FirstOrDefault();
            if (free == 0 || !shows.Contains(evening.Key))
                continue;
            Db.Execute($"UPDATE shows SET day = ? WHERE week = ? AND year = ? AND day = ? AND {Upcoming}", free, week, year, evening.Key);
            TurnNews.TellLine("ticket",
                $"You're booked on {UIMaster.DayOfWeek(evening.Key)}: {evening.First().Name}. That day's show moves to {UIMaster.DayOfWeek(free)}.");
        }
    }

    /// <summary>Where the tour goes next, for the day view.</summary>
    public static void getNextTour(int nextDay)
    {
        if (HomeScreen.instance is not { } home)
            return;
        var panel = home.GameView.Tour;
        panel.BandName.Text = GameManager.bandName;
        // Day 8 is the first day of the next week, so on day 7 the view already looks past this
        // week, over the end of a year too.
        var (week, year, _) = GameCalendar.DayOf(GameManager.day >= 7 ? GameCalendar.DateOf(GameManager.week, GameManager.year, 8) : GameCalendar.Today);
        var show = Db.QueryFirstRecord<Shows>(
            $"SELECT * FROM shows WHERE (year > ?1 OR year = ?1 AND week >= ?2) AND {Upcoming} ORDER BY year, week, day LIMIT 1", year, week);
        if (show is null)
        {
            (panel.Dates.Text, panel.NextStop.Text) = ("0 dates remaining on tour", "Next stop: None");
            return;
        }
        if (Tours.Find(show.tourid) is not { } tour || Venues.Find(show.venueid) is not { } venue)
            return;
        panel.TourName.Text = tour.Tour ?? "";
        var dates = Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM shows WHERE tourid = ? AND {Upcoming}", tour.RecId);
        panel.Dates.Text = $"{dates} date(s) remaining on tour".WithPlurals();
        panel.NextStop.Text = $"Next stop: {venue.Venue} in {venue.sublocation}";
    }

    private static Evening? PlayShow(int id)
    {
        var show = Db.QueryFirstRecord<Shows>("SELECT * FROM shows WHERE RecId = ?", id);
        var tour = Tours.Find(show?.tourid);
        if (show is null || tour is null || Venues.Find(show.venueid) is not { } venue)
        {
            Log.Warn($"[Tour] The show {id} has no hall or no tour");
            return null;
        }
        var code = Regions.Code(venue.Location);
        if (code is null)
            Log.Error("Error with location " + venue.Location);

        // A hall without a region code counts as unknown territory: its show is still played and
        // recorded, but Reward is skipped, so no ticket money, popularity or followers are booked.
        var popularity = code is null ? 0 : Attributes.PopularityIn(code);
        var rating = ShowRating.Of(tour, popularity);
        // When no story fits, a blank one stands in, so the evening is still played and settled.
        var story = Gigs.StoryOf(rating, popularity, show.Sold()) ?? new RandEvent();
        Attributes.getAttributesTour(story);
        // With a production of 10,000 and a rent of 1,000 this is 8,800, four fifths of both. It
        // is owed however few tickets were sold, so net can be negative.
        var cost = ShowMoney.CostOf(tour.ProductionLevel, ShowMoney.Rent(venue));
        var net = TicketMoney(tour, show) - cost;
        var evening = EveningOf(story);
        (evening.Venue, evening.Place, evening.Size) = (venue.Venue ?? "", venue.sublocation ?? venue.Region, venue.Size ?? "");
        (evening.Visitors, evening.Capacity) = (show.Sold(), venue.Capacity);

        // The show counts as played before anything is paid: an error in between never pays twice.
        Db.Execute("UPDATE shows SET attendance = ?, cost = ?, revenue = ?, pastEvent = true, rating = ROUND(?, 2) WHERE RecId = ?",
            evening.Visitors, cost, net, rating, id);
        // A net of 10,000 leaves 4,000 for the artist, and a share of one half makes that 2,000. A
        // net of -5,000 costs 2,000 whatever the share is.
        var payout = ShowMoney.Payout(net, Gigs.TourShare());
        if (payout < 0)
            GameManager.tourLoss++;
        if (code is not null)
            Reward(evening, venue, code, payout, Gigs.GainIn(story, code));
        // Must follow Reward, which fills in what the evening earned. A played show whose earned
        // is NULL would be reckoned afresh by EarlierShows.Complete.
        Db.Execute("UPDATE shows SET earned = ? WHERE RecId = ?", evening.EarnedInAll, id);
        // Popularity is read again here, so what Reward has just added raises the floor for
        // merchandise.
        Gigs.SellMerch(evening, evening.Visitors, code is null ? 0 : Attributes.PopularityIn(code), venue.Location);
        Attributes.AddArtistHype(null, HypeOf(rating));

        // The row was marked as played above, so this show is included and the first one of a tour
        // gives 1.
        var number = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM shows WHERE tourid = ? AND pastEvent = true", tour.RecId);
        StatsHooks.OnTourShowCompleted(venue.Venue, evening.Visitors, venue.Location, venue.Region, tour.RecId, number);
        UIMaster.updateHeaderUI();
        return Remember(evening);
    }

    /// <summary>Money, popularity and followers, in this order. The fuller the hall, the more people talk about it.</summary>
    private static void Reward(Evening evening, Venues venue, string code, float payout, float gain)
    {
        var (cash, popularity) = (Attributes.money, Attributes.PopularityIn(code));
        // Worked out before the payment, because it is limited by the advance still owed at that
        // moment.
        evening.ToAdvance = ShowMoney.TowardsAdvance(payout);
        Attributes.AddToMoney(payout, Finances.Tour, Recoupment.SharedIncome);
        // The difference in cash, not the payout, so whatever AddToMoney holds back is left out.
        evening.Earned = Attributes.money - cash;
        // A gain of 2 in a half-full hall adds 1. The lower bound of 1 avoids dividing by a
        // capacity of zero.
        Attributes.AddToPopularity(venue.Location, gain * evening.Visitors / Math.Max(venue.Capacity, 1));
        Diary.PopularityWon += Attributes.PopularityIn(code) - popularity;
        // At least a tenth of the visitors, rounded down, count before public opinion scales them.
        // The popularity passed on is the one from before the show.
        var fans = (int)(Math.Max(evening.Visitors / 10, FansOfGig(evening, popularity)) * PublicOpinionsManager.FollowerGain());
        evening.Fans = (int)Attributes.AddToCoreFollowers(venue.Location, fans);
    }

    /// <summary>A hall that was booked wins no fewer people than one of a small tour that is as full. But one in ten has only come for the bar.</summary>
    private static float FansOfGig(Evening evening, float popularity)
    {
        var (least, most) = HallSize.Of(evening.Size).Takings;
        var usualSeats = Catalogue.ExecuteScalar<float>("SELECT AVG(Capacity) FROM venues WHERE Size = ?", evening.Size);
        // The seats at which a small tour's hall would be as full: 400 visitors at a popularity of
        // 50 stand for 800 seats, but never more than the hall has. The result scales the usual
        // followers of a gig by seats against the average hall of that size.
        var seats = Math.Min(evening.Capacity, evening.Visitors * 100 / Math.Max(popularity, 1));
        return Math.Min(0.9f * evening.Visitors, (least + most) / 2f / Gigs.TakingsAFan * seats / usualSeats);
    }

    private static int TicketMoney(Tours tour, Shows show)
    {
        var markup = tour.isScalped ? tour.MarkupPercentage / 100 + 1 : 0;
        // Scalped tickets bring nothing unless the tour is scalped. Presale is cut to whole
        // dollars by itself and the rest together, so 100.60 and 200.70 make 300, not 301.
        return Sum(show.Presale()) + (int)(Exact(show.General()) + Exact(show.Scalped()) * markup);

        int Sum(int[] tickets) => (int)Exact(tickets);
        float Exact(int[] tickets) => tour.Prices().Zip(tickets, (price, count) => price * count).Sum();
    }

    /// <summary>
    /// Only a rating below 25 can cost hype.
    /// </summary>
    private static int HypeOf(float rating) => rating switch
    {
        >= 75 => Rand.Int(2, 6),
        >= 50 => Rand.Int(1, 3),
        >= 25 => Rand.Int(0, 2),
        _ => Rand.Int(-1, 2)
    };

    internal static Evening EveningOf(RandEvent story) => new()
    {
        Day = UIMaster.DayOfWeek(GameManager.day), Story = story.RecId, Text = $"{UIMaster.DayOfWeek(GameManager.day)}'s Gig: {story.eventText}"
    };

    internal static Evening Remember(Evening evening)
    {
        // Evenings must be added in the order they are played, since EarlierShows.Complete finds a
        // show's evening by its position.
        Diary.Evenings.Add(evening);
        Diary.LastWeek = GameManager.weekTotal;
        return evening;
    }
}
