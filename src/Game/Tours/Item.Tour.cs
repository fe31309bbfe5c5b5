/*
 * Starts a tour, runs it day by day and ends it. LaunchTour and ContinueTour go through GoOnTour,
 * while PrepareTour sets up small gigs; these leave tourActive, tourTrigger and finalEventDay in
 * GameManager for TourDay to read. TourDay counts down the preparation, handles exhaustion, lets
 * PlayGig fill the days of small gigs and calls EndTour on the last day. Until a tour has been
 * started, TourDay returns at once.
 */
using System.Collections;

namespace KEL;

/// <summary>Touring: a booked tour with its shows, or days of preparation and then a gig on most days.</summary>
public partial class Item
{
    private const int ExhaustedBelow = 40;

    /// <summary>The booked tour that is running; 0 for small gigs.</summary>
    public int TourId { get => Running.TourId; private set => Running.TourId = value; }

    /// <summary>The tour that was booked for this week begins.</summary>
    internal void LaunchTour()
    {
        var tour = Db.QueryFirstRecord<Tours>("SELECT * FROM tours WHERE WeekBegin = ? AND YearBegin = ? AND COALESCE(PastTour, false) = false", GameManager.week, GameManager.year);
        // Cleared even when no tour begins this week.
        GameManager.tourLoss = 0;
        if (tour is not null) GoOnTour(tour.RecId, tour.TourLength);
    }

    /// <summary>A tour that a turn has left goes on until its last show.</summary>
    internal void ContinueTour()
    {
        var save = Db;
        var show = save.QueryFirstRecord<Shows>("SELECT * FROM Shows WHERE Week = ? AND Year = ? AND COALESCE(Canceled, false) = false", GameManager.week, GameManager.year);
        if (show is null) return;
        var last = save.QueryFirstRecord<Shows>("SELECT * FROM Shows WHERE TourId = ? AND COALESCE(Canceled, false) = false ORDER BY Year DESC, Week DESC, Day DESC", show.tourid)!;
        // Both dates are the first day of their week, so the difference is whole weeks, and the 1
        // counts the current week too: from week 10 to a last show in week 12 is 14 days, which
        // makes 3 weeks.
        var days = GameCalendar.DateOf(last.week, last.year, 1) - GameCalendar.DateOf(GameManager.week, GameManager.year, 1);
        GoOnTour(show.tourid, days.Days / 7 + 1);
    }

    private void GoOnTour(int tour, int weeks)
    {
        TourId = tour;
        GameManager.CreateNewFlag("isTouring");
        UIMaster.SetStatus("Rehearsing...");
        GameManager.tourActive = true;
        // Without preparation the first TourDay is already on the road.
        GameManager.tourTrigger = 0;
        GameManager.finalEventDay = DaysToIncrease = weeks * 7;
    }

    internal void PrepareTour()
    {
        UIMaster.SetStatus("Rehearsing...");
        GameManager.tourActive = true;
        // The cast drops part of a day: a tVar of 1.5 gives 10 days.
        var preparation = (int)(tVar * 7);
        GameManager.tourTrigger = preparation;
        // Preparation comes on top of the days already set, so it takes none from the gigs: 14
        // days and 7 of preparation end on day 21.
        DaysToIncrease += preparation;
        GameManager.finalEventDay = DaysToIncrease;
    }

    internal void TourDay()
    {
        if (!GameManager.tourActive) return;
        var isBooked = ItemTag != "Prepare Tour";
        // LoopCount runs one behind: a tour of 21 days ends when it is 20.
        var isLastDay = GameManager.finalEventDay == LoopCount + 1;
        var isExhausted = GameManager.day == 7 && Attributes.health < ExhaustedBelow && !isLastDay;
        if (isBooked) UIMaster.OfferCancelTour(true);
        else if (isExhausted) QueueEvent("Cancel Tour");
        // A trigger of 7 makes six calls stop below; the seventh brings it to 0 and goes on.
        if (GameManager.tourTrigger > 0) GameManager.tourTrigger--;
        if (GameManager.tourTrigger > 0) return;

        PlayerActions.SetLocationPhoto(isBooked ? "Tour" : "Small Tour");
        if (isBooked && isExhausted) TurnNews.TellMessage("Health", "You are suffering from exhaustion. You might consider canceling the tour.");
        // Whole weeks, rounded down: of 21 days, LoopCount 7 leaves 2, 8 leaves 1 and 15 leaves 0,
        // the last week.
        var weeks = (GameManager.finalEventDay - LoopCount) / 7;
        UIMaster.SetStatus("On Tour... " + weeks switch { 0 => "last week", 1 => "1 more week left", _ => $"{weeks} weeks left" });
        if (!isBooked && !isLastDay) PlayGig();
        if (isLastDay) EndTour(isBooked);
    }

    /// <summary>
    /// Raises the flag before the gig, since RegionOfTour finds no region without it.
    /// </summary>
    private void PlayGig()
    {
        if (Rand.Int(0, 3) == 0) return;
        GameManager.CreateNewFlag("isTouring");
        if (PlayerActions.tourEvent() is { } gig) TurnNews.TellMessage("On Tour", gig);
    }

    /// <summary>
    /// TourId stays set, because the analytics and TourWeeks still look the tour up by it.
    /// </summary>
    private void EndTour(bool isBooked)
    {
        GameManager.tourActive = false;
        GameManager.RemoveFlag("isTouring");
        UIMaster.OfferCancelTour(false);
        QueueEvent(isBooked ? "Conclude Tour v2" : "Conclude Tour");
        if (isBooked) FireTourCompletedAnalytics();
        StatsHooks.Tell(new TourEnded(TourWeeks(), isBooked));
    }

    /// <summary>A booked tour may have taken several turns.</summary>
    private int TourWeeks() => Db.ExecuteScalar<int?>("SELECT TourLength FROM tours WHERE RecId = ?", TourId) ?? GameManager.finalEventDay / 7;

    /// <summary>Small gigs have no shows to report.</summary>
    private void FireTourCompletedAnalytics()
    {
        var shows = Db.Query<Shows>("SELECT * FROM Shows WHERE TourId = ? AND pastEvent = true", TourId);
        // A hall played twice is looked up once, and one that isn't found is dropped.
        var venues = shows.Select(show => show.venueid).Distinct()
            .Select(id => Catalogue.QueryFirstRecord<Venues>("SELECT * FROM Venues WHERE RecId = ?", id)).OfType<Venues>().ToList();
        StatsHooks.OnTourCompleted(TourId, shows.Count, shows.Sum(show => show.attendance), shows.Sum(show => show.revenue),
            Named(venues.Select(venue => venue.Region)), Named(venues.Select(venue => venue.Location)));

        static List<string> Named(IEnumerable<string?> names) => names.Where(name => !string.IsNullOrEmpty(name)).Distinct().ToList()!;
    }
}
