/*
 * Registers the touring activities, the booked tours that take up the calendar, the tour report
 * and the outcome that cancels a tour. Join only hands over delegates, so prices, locks and texts
 * are worked out from the state of the game when somebody asks, not when the feature joins. The
 * private methods below it supply those answers from the database and from Repertoire, Gigs and
 * ShowMoney.
 */
namespace KEL;

/// <summary>How touring joins the game.</summary>
internal sealed class ToursFeature : Feature
{
    public override void Join()
    {
        ActivityRules.Add("Book Tour with Zuvadavazi",
            new() { Opens = UIMaster.ShowZuvadaVazi, Detail = () => "You choose dates, halls and prices", Lock = LacksSetlist });
        // An objection from the goals comes before the prospect, which shows only when there is
        // none.
        ActivityRules.Add("Play Small Venues", new() { Detail = () => GoalsManager.Objection("LongTour15") ?? Prospect() });
        ActivityRules.Add("Launch Tour", new() { Due = new(10, IsTourDue, "Launch Tour", "bus"), FirstDay = item => item.LaunchTour() });
        ActivityRules.Add("Continue Tour", new() { Due = new(11, HasShowsLeft, "Continue Tour", "bus"), FirstDay = item => item.ContinueTour() });
        // Each region's rule goes by its display name, while the lambda keeps the code that
        // ProspectIn needs.
        foreach (var region in Regions.Codes)
            ActivityRules.Add(Regions.Name(region), new() { Detail = () => ProspectIn(region) });
        ActivityRules.Add("Prepare Tour", new()
        {
            Expense = _ => Finances.Tour, FirstDay = item => item.PrepareTour(),
            Duration = Gigs.LengthOfGigs, Health = Gigs.HealthOfGigs, Happiness = Gigs.HappinessOfGigs,
            Notice = path => Repertoire.WhoIsTired(path.Choice) is { } many ? $"{many} would stay away until you write a new song." : null,
            Earns = (path, row) => Gigs.LikelyFromGigs(path, row.DaysToIncrease, row.tVar)
        });

        // The last day is counted in, hence the minus one: a tour of 2 weeks ends 13 days after
        // its first day. Tours without a year to begin in are left out.
        Promises.Add((_, _) => Db.Query<Tours>("SELECT * FROM tours WHERE COALESCE(PastTour, false) = false AND YearBegin IS NOT NULL")
            .Select(tour => new Promise("Tour", tour.Tour ?? "", tour.FirstDay, tour.FirstDay.AddDays(7 * tour.TourLength - 1)) { LeavesTime = true }));

        TurnNews.Opens(TourReport.Kind, entry => TourReport.Open(entry.Id, entry.Title, entry.Text));

        OutcomesManager.Add("cancelTour", "Tour Cancelled", OutcomesManager.CancelTour, EffectText.NameAlone);
    }

    /// <summary>What lessens the pay, else why one plays there.</summary>
    private static string Prospect() => Gigs.TourShare() switch
    {
        _ when ShowMoney.TowardsAdvance(1) > 0 => "Pays back your advance first",
        _ when Repertoire.IsWorn => "New songs or new places bring more people",
        < 1 and var share => $"Your label keeps {100 * (1 - share):0}% of the pay",
        _ when LevelsManager.ReturnPopularity() >= Gigs.KnownFrom => $"Only raises fame where under {Gigs.KnownFrom}% know you",
        _ => "Pick a region and go. No planning needed"
    };

    private static string ProspectIn(string region)
    {
        // Repertoire compares regions by the text that Wear stored, which is the choice in the
        // activity's path. So it is asked with the name here, as the notice of Prepare Tour does
        // with the path's choice; popularity goes by the code.
        var (place, home) = (Regions.Name(region), region == Regions.Code(Attributes.location) ? " at home" : "");
        // The word comes capitalised to begin a sentence and is lowered here, as in "35%
        // popularity at home, but half are tired of your songs". Null means that nobody is tired,
        // and adds nothing.
        var heard = Repertoire.WhoIsTired(place) is { } many ? $", but {many.ToLowerInvariant()} are tired of your songs" : "";
        return $"{Attributes.PopularityIn(region):0}% popularity{home}{heard}";
    }

    /// <summary>
    /// Null means there is no lock; otherwise the text tells the player how many songs are needed
    /// and how many there are.
    /// </summary>
    private static string? LacksSetlist()
    {
        var songs = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Band = ?", GameManager.bandName);
        return songs >= CreateSetlist.FewestSongs ? null : $"You need {CreateSetlist.FewestSongs} songs and have {songs}";
    }

    /// <summary>
    /// Calling off a tour sets PastTour, which takes it out of this check even in the week in which
    /// it would have begun.
    /// </summary>
    private static bool IsTourDue() => IsTourBooked(GameManager.week, GameManager.year);

    /// <summary>Whether a tour begins in a week; not one that was called off.</summary>
    internal static bool IsTourBooked(int week, int year) => Db.ExecuteScalar<int>(
        "SELECT EXISTS (SELECT 1 FROM tours WHERE WeekBegin = ? AND YearBegin = ? AND COALESCE(PastTour, false) = false)", week, year) == 1;

    /// <summary>
    /// Only later days of this week count, so a show today is not left any more: one on day 5
    /// counts on day 4 but not on day 5. TourBreak.HasShowsLeft asks about a single tour in any
    /// week instead.
    /// </summary>
    private static bool HasShowsLeft() => Db.ExecuteScalar<int>(
        $"SELECT EXISTS (SELECT 1 FROM Shows WHERE Day > ? AND Week = ? AND Year = ? AND {PlayerActions.Upcoming})",
        GameManager.day, GameManager.week, GameManager.year) == 1;
}
