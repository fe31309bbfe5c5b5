/*
 * Runs a tour day by day. LaunchTour, ContinueTour and PrepareTour set GameManager's finalEventDay
 * and tourTrigger, then pass through HitTheRoad, which readies the diary and sets tourActive.
 * TourDay takes one day: it counts down the rehearsals, has the day's shows or gig played by
 * PlayerActions or Gigs, and on the last day calls EndTour. The TourDiary in GameManager.Career is
 * shared with those classes, and its evenings, warnings and health decide what the player is told.
 */
using System.Collections;

namespace KEL;

/// <summary>Touring: a booked tour with its shows, or days of preparation and then a gig on most days.</summary>
public partial class Item
{
    internal const int ExhaustedBelow = 40;
    private const int LossesToWorryAbout = 3;

    /// <summary>The booked tour that is running; 0 for small gigs.</summary>
    public int TourId { get => Running.TourId; private set => Running.TourId = value; }

    private bool IsBookedTour => ItemTag != "Prepare Tour";
    /// <summary>
    /// With finalEventDay at 14 this holds when LoopCount is 13, the fourteenth day counted from 0.
    /// </summary>
    private bool IsTourOver => GameManager.finalEventDay == LoopCount + 1;

    /// <summary>The tour that was booked for this week begins.</summary>
    internal void LaunchTour()
    {
        var tour = Db.QueryFirstRecord<Tours>("SELECT * FROM tours WHERE WeekBegin = ? AND YearBegin = ? AND COALESCE(PastTour, false) = false",
            GameManager.week, GameManager.year);
        // Cleared here but not in ContinueTour, so the losses of a booked tour add up over the
        // turns it takes.
        GameManager.tourLoss = 0;
        if (tour is not null)
            GoOnTour(tour.RecId, tour.TourLength);
    }

    /// <summary>A tour that a turn has left goes on until its last show.</summary>
    internal void ContinueTour()
    {
        var save = Db;
        // Only an unplayed show in the current week carries a tour on; without one nothing starts.
        var show = save.QueryFirstRecord<Shows>($"SELECT * FROM Shows WHERE Week = ? AND Year = ? AND {PlayerActions.Upcoming}",
            GameManager.week, GameManager.year);
        if (show is null)
            return;
        // Not null, because the show found above belongs to the same tour and is not cancelled, so
        // at least its row matches.
        var last = save.QueryFirstRecord<Shows>(
            "SELECT * FROM Shows WHERE TourId = ? AND COALESCE(Canceled, false) = false ORDER BY Year DESC, Week DESC, Day DESC", show.tourid)!;
        // Taken between the first days of both weeks, so a change of year does no harm. From week
        // 10 to a last show in week 12 it is 14 days, and 14 / 7 + 1 gives 3 weeks, the current
        // one included. A last show in this week gives 1.
        var days = GameCalendar.DateOf(last.week, last.year, 1) - GameCalendar.DateOf(GameManager.week, GameManager.year, 1);
        GoOnTour(show.tourid, days.Days / 7 + 1);
    }

    private void GoOnTour(int tour, int weeks)
    {
        TourId = tour;
        GameManager.CreateNewFlag("isTouring");
        GameManager.tourTrigger = 0;
        GameManager.finalEventDay = DaysToIncrease = weeks * 7;
        HitTheRoad();
    }

    internal void PrepareTour()
    {
        // Rehearsals lengthen the tour instead of eating into it. With tVar 2 and 28 days the tour
        // lasts 42: the countdown reaches 0 on the fourteenth day, which may already bring a gig,
        // and the last day brings none, so 28 days remain for gigs.
        var preparation = (int)(tVar * 7);
        GameManager.tourTrigger = preparation;
        DaysToIncrease += preparation;
        GameManager.finalEventDay = DaysToIncrease;
        HitTheRoad();
    }

    private void HitTheRoad()
    {
        // A booked tour that goes on keeps its diary, with the evenings and warnings of earlier
        // turns. Small gigs and a different tour begin a new one.
        if (TourId == 0 || GameManager.Career.tourDiary.TourId != TourId)
            GameManager.Career.tourDiary = new TourDiary { TourId = TourId };
        // Emptied even when the diary is kept, so the setlist is judged anew in each turn.
        GameManager.Career.tourDiary.SetlistQuality = null;
        GameManager.tourActive = true;
        KELSoundManager.Instance?.PlayBackgroundMusic();
        UIMaster.SetStatus("Rehearsing...");
        UIMaster.ShowTour();
    }

    /// <summary>A day of a tour: its shows, what they do to the player, and on the last one the end.</summary>
    internal IEnumerator TourDay()
    {
        if (!GameManager.tourActive)
            yield break;
        // Stands before the countdown, so the warning can come during rehearsals too.
        TurnTable.Settle("tour.exhaustion", WarnOfExhaustion);
        if (GameManager.tourTrigger > 0)
            GameManager.tourTrigger--;
        // Tested again after the decrement, so the day on which the countdown reaches 0 is already
        // played.
        if (GameManager.tourTrigger > 0)
            yield break;

        // Done on day 1, while the whole week can still be rearranged, and before PlayShows looks
        // up today's shows.
        if (IsBookedTour && GameManager.day == 1)
            TurnTable.Settle("tour.evenings", PlayerActions.LeavePromisedEvenings);
        PlayerActions.SetLocationPhoto(IsBookedTour ? "Tour" : "Small Tour", ActivityRules.PlaceOf(Path.SecondChoice));
        UIMaster.SetStatus("On Tour..." + WeeksLeft);
        UIMaster.ShowTour();
        if (IsBookedTour)
            yield return PlayShows();
        else if (!IsTourOver)
            yield return PlayGig(Path);

        // The player may have cancelled it during the show, or be about to.
        yield return Hold();
        if (GameManager.tourActive && IsTourOver)
            TurnTable.Settle("tour.end", EndTour);
    }

    /// <summary>On a small tour the player is asked whether to go on. A booked one says it once, then only in passing.</summary>
    private void WarnOfExhaustion()
    {
        // Speaks once a week at most, and not on the last day, when nothing is left to cancel.
        if (GameManager.day != 7 || Attributes.health >= ExhaustedBelow || IsTourOver)
            return;
        const string warning = "You are suffering from exhaustion. You might consider canceling the tour.";
        if (!IsBookedTour)
            AskWhetherToCancel();
        else if (GameManager.Career.tourDiary.Warnings++ == 0)
            TurnNews.TellMessage("Health", warning, weight: NewsWeight.Day);
        else
            TurnNews.TellLine("heart", warning);
    }

    /// <summary>Who has answered, be it a story's doctor, is asked again only when half as well.</summary>
    private void AskWhetherToCancel()
    {
        var diary = GameManager.Career.tourDiary;
        // A story that offered cancelTour since the week this tour began counts as a question
        // asked at a health of 40, so the next one waits until health is below 20. LoopCount / 7
        // is the number of full weeks since the start.
        if (diary.HealthWhenAsked is null && Db.ExecuteScalar<int>("""
            SELECT COUNT(*) FROM EventHistory h JOIN GameEvents e ON e.Id = h.EventID WHERE h.GameWeekTriggered >= ? AND e.Options LIKE '%"cancelTour"%'
            """, GameManager.weekTotal - LoopCount / 7) > 0)
        {
            diary.HealthWhenAsked = ExhaustedBelow;
        }
        // Before any question HealthWhenAsked is null, the comparison is false and the question
        // goes out. Once asked at 36, the player is asked again only below 18.
        if (Attributes.health >= diary.HealthWhenAsked / 2)
            return;
        diary.HealthWhenAsked = Attributes.health;
        QueueEvent("Cancel Tour");
    }

    private static IEnumerator PlayShows()
    {
        var losses = GameManager.tourLoss;
        PlayerActions.getNextTour(0);
        yield return PlayerActions.getTourEventV2();
        var evenings = GameManager.Career.tourDiary.Evenings;
        // PlayShow raises tourLoss. Comparing it with the count from before today ties the message
        // to the day the third loss happens; otherwise it would return daily while the count stays
        // at 3.
        if (losses == GameManager.tourLoss || GameManager.tourLoss != LossesToWorryAbout || evenings.FindLast(evening => evening.Earned < 0) is not { } lost)
            yield break;
        // Three evenings can lose money while the tour as a whole is ahead, so this sentence
        // depends on the sum.
        var inAll = evenings.Sum(evening => evening.EarnedInAll) < 0 ? "You're losing money from this tour. " : "";
        TurnNews.TellMessage("Tour Performance",
            $"{inAll}This is the third show you've taken a loss: {lost.Venue} cost you {UIMaster.Dollars(-lost.Earned)}.", weight: NewsWeight.Day);
    }

    /// <summary>Plays the gig of a small tour, which two days of three bring.</summary>
    private static IEnumerator PlayGig(MenuPath path)
    {
        Evening? gig = null;
        TurnTable.Settle("tour.gig", () =>
        {
            // A promise for today rules out a gig whatever the roll; gig then stays null and there
            // is nothing to show.
            if (Rand.Int(0, 3) == 0 || Promises.On(GameCalendar.Today) is not null)
                return;
            // A small tour gets this flag with its first gig, not during rehearsals, while
            // GoOnTour sets it for a booked one at once.
            GameManager.CreateNewFlag("isTouring");
            gig = Gigs.PlayGig(path);
        });
        if (gig is not null && HomeScreen.instance is { } home)
            yield return home.GameView.Tour.Play(gig);
    }

    private void EndTour()
    {
        GameManager.tourActive = IsHurried = false;
        GameManager.RemoveFlag("isTouring");
        // Cards about empty rooms are over.
        GameManager.CreateNewFlag("hasToured");
        UIMaster.ShowTour();
        // A booked tour goes uncheered only if it had evenings and all were empty; a small one
        // when Repertoire.Wear reports true for the chosen songs. The closing text, the sound and
        // the statistics all follow from this.
        var isCheered = IsBookedTour ? !IsUnseen : !Repertoire.Wear(Path.Choice);
        var end = GameManager.NewEventDetails(IsBookedTour ? isCheered ? "Conclude Tour v2" : "Empty Halls"
            : isCheered ? "Conclude Tour"
            : "Old Songs");
        // PastTour takes the tour out of the query in LaunchTour and frees its songs from
        // LiveBand.SongsOnTour.
        if (IsBookedTour)
            Db.Execute("UPDATE tours SET GeneralOn = false, PresaleOn = false, PastTour = true WHERE RecId = ?", TourId);
        var tour = Db.ExecuteScalar<string>("SELECT Tour FROM tours WHERE RecId = ?", TourId);
        // Add is true only when the entry is new, so the hint about being forgotten comes once in
        // a career. The name is tested first, so a named tour does not use up that entry.
        var isFirst = tour is null && GameManager.Career.firsts?.Add("Gigs") == true;
        TurnNews.Tell(TourReport.Kind, TourId, tour ?? (isFirst ? "Your First Gigs" : "On Tour"),
            end?.eventText + (isFirst ? " In weeks without gigs, people can forget you." : ""));
        if (isCheered)
            KELSoundManager.PlayWithNews(IsBookedTour ? NewsSound.BigCheer : NewsSound.ShortCheer);
        if (IsBookedTour)
            FireTourCompletedAnalytics();
        StatsHooks.Tell(new TourEnded(TourWeeks(), IsBookedTour, isCheered));
    }

    /// <summary>Nobody came to any of its shows.</summary>
    private static bool IsUnseen => GameManager.Career.tourDiary.Evenings is { Count: > 0 } evenings && evenings.TrueForAll(evening => evening.Visitors == 0);

    /// <summary>A booked tour may have taken several turns.</summary>
    private int TourWeeks() => Db.ExecuteScalar<int?>("SELECT TourLength FROM tours WHERE RecId = ?", TourId) ?? GameManager.finalEventDay / 7;

    /// <summary>Small gigs have no shows to report.</summary>
    private void FireTourCompletedAnalytics()
    {
        // Only played shows count, so a hall whose evening never took place is not reported as
        // visited.
        var shows = Db.Query<Shows>("SELECT * FROM Shows WHERE TourId = ? AND pastEvent = true", TourId);
        var venues = shows.Select(show => show.venueid).Distinct().Select(Venues.Find).OfType<Venues>().ToList();
        StatsHooks.OnTourCompleted(TourId, shows.Count, shows.Sum(show => show.attendance), shows.Sum(show => show.revenue),
            Named(venues.Select(venue => venue.Region)), Named(venues.Select(venue => venue.Location)));

        static List<string> Named(IEnumerable<string?> names) => names.Where(name => !string.IsNullOrEmpty(name)).Distinct().ToList()!;
    }
}
