/*
 * Shows past and current tours as rows of fixed text and lets the player cancel one.
 * getToursRevised joins the figures of the shows to their tours, ModelOf turns them into the texts
 * of a TourItemModel, and InitializeToursAccordion puts a TourRow for each under TourHistory,
 * which has to exist by then. A row's button leads through a question to CancelTour. That changes
 * the stored shows first and then refreshes the booking form, the advert and the rows, since rows
 * don't follow later changes by themselves.
 */
namespace KEL;

/// <summary>Every tour of the career with its figures, whether booked, running or over.</summary>
public sealed partial class ZuvadaVazi
{
    /// <summary>
    /// Counts the characters of label, dots and value, without the mspace tag that gives them equal
    /// width. "Tour Length:" has 12 and "4 Weeks" has 7, so getString puts 24 dots between them. A
    /// longer pair gets no dots and runs past the width.
    /// </summary>
    private const int LineWidth = 43;

    public TourList TourHistory { get; private set; } = null!;

    /// <summary>Holds a <see cref="TourRow"/> for each tour, the first one first.</summary>
    public SceneObject AccordionParent => TourHistory;

    public void InitializeToursAccordion()
    {
        // The old rows go before new ones are added to the same parent; otherwise tours would be
        // listed twice.
        foreach (var row in AccordionParent.Children)
            row.DestroyNow();
        var tours = getToursRevised();
        // No early return is needed: without tours the loop adds nothing and Latest becomes null.
        if (tours.Count == 0)
            Log.Info("No tour data available to initialize the accordion.");
        // The loop variable is new in each round, so a button cancels its own tour. CancelTour is
        // only handed over as a callback for the question.
        foreach (var tour in tours)
            new TourRow(tour, AccordionParent).Cancel.Clicked.Add(() => UIMaster.AskToCancel(tour.TourId, () => CancelTour(tour.TourId)));
        // Rows are added in the order of the query, by year and week of the start, so the last one
        // is the tour that starts latest.
        TourHistory.Latest = AccordionParent.Children.OfType<TourRow>().LastOrDefault();
    }

    /// <summary>The form keeps its choices, but a tour that was to start as early as possible now starts earlier.</summary>
    private void CancelTour(int tour)
    {
        // Comes first, because the steps below read the tours and shows again.
        TourBreak.CancelShows(tour);
        // Has to be read before ShowFirstDate overwrites FirstDatePossible. If both were week 20
        // and the cancellation frees week 10, a comparison made afterwards would be false and the
        // start would stay at week 20.
        var isEarliest = wish == FirstDatePossible;
        ShowFirstDate();
        // StartOn also draws new halls. With a date that the player picked it isn't called, so
        // that date and the planned halls stay.
        if (isEarliest)
            StartOn(FirstDatePossible);
        getZuvadavaziAdvert();
        InitializeToursAccordion();
        UIMaster.HomeUI();
        UIMaster.RequestActivitiesMenuRefresh(1, "tour-cancelled");
        XamlManager.MainViewModel?.ShowInfoToast("Your tour was canceled.");
    }

    public static List<TourItemModel> getToursRevised()
    {
        // Venues come from Catalogue and shows from Db, two separate queries, so they are joined
        // in memory by RecId. A RecId that occurs twice would make ToDictionary throw.
        var venues = Catalogue.Query<Venues>("SELECT * FROM venues").ToDictionary(venue => venue.RecId);
        // Shows at a venue that the catalogue lacks are dropped here, or the indexer below would
        // throw. There is one entry per show, so a hall played twice counts twice in the seats and
        // costs.
        var halls = Db.Query<Shows>("SELECT tourid, venueid FROM shows").Where(show => venues.ContainsKey(show.venueid))
            .ToLookup(show => show.tourid, show => venues[show.venueid]);
        // The LEFT JOIN keeps tours that have no shows. The markup is applied to the scalped sum:
        // 10 tickets at 40 with a markup of 25 give 10 * 40 * 1.25 = 500. Dividing by 100.0 keeps
        // the fraction, and a missing markup counts as 0.
        var tours = Db.Query<TourData>("""
            SELECT t.*, AVG(s.rating) AS AvgRating, SUM(s.cost) AS TotalCost, SUM(s.earned) AS Earned,
                SUM(s.PresaleTier1 * t.Ticket1 + s.PresaleTier2 * t.Ticket2 + s.PresaleTier3 * t.Ticket3) AS PresaleRevenue,
                SUM(s.GeneralTier1 * t.Ticket1 + s.GeneralTier2 * t.Ticket2 + s.GeneralTier3 * t.Ticket3) AS GARevenue,
                SUM(s.ScalpedTier1 * t.Ticket1 + s.ScalpedTier2 * t.Ticket2 + s.ScalpedTier3 * t.Ticket3) * (1 + COALESCE(t.MarkupPercentage, 0) / 100.0) AS ScalpedRevenue,
                SUM(s.ScalpedTier1 + s.ScalpedTier2 + s.ScalpedTier3) AS ScalpedSold,
                SUM(s.PresaleTier1 + s.PresaleTier2 + s.PresaleTier3) AS PresaleTickets,
                SUM(s.GeneralTier1 + s.GeneralTier2 + s.GeneralTier3) AS GATickets
            FROM tours t LEFT JOIN shows s ON s.tourid = t.RecId GROUP BY t.RecId ORDER BY t.YearBegin, t.WeekBegin
            """);
        // A lookup gives an empty sequence for an unknown key, so a tour without shows gets an
        // empty list.
        return tours.ConvertAll(tour => ModelOf(tour, [.. halls[tour.RecId]]));
    }

    /// <summary>A label and its value, joined by dots to lines of one width.</summary>
    public static string getString(string tField, string tValue) =>
        $"<mspace=0.49em>{tField}{new string('.', Math.Max(LineWidth - tField.Length - tValue.Length, 0))}{tValue}</mspace>";

    public static string GetLocationName(int location) => TourNames.Of(TourNames.Places, location);
    public static string GetVenueSizeName(int venueSize) => TourNames.Of(TourNames.Sizes, venueSize);
    public static string tProduction(int level) => TourNames.Of(TourNames.Productions, level);

    /// <summary>Label and manager have theirs.</summary>
    private static float PlayersShare => Gigs.TourShare() * (1 - Attributes.ManagersPart());

    /// <summary>
    /// Runs several queries of its own for one tour, so the time to open the history grows with the
    /// number of tours.
    /// </summary>
    private static TourItemModel ModelOf(TourData tour, List<Venues> halls)
    {
        // Summed as long, because Sum over int throws once the total passes the range of int.
        var seats = halls.Sum(hall => (long)hall.Capacity);
        var revenue = tour.PresaleRevenue + tour.GARevenue + tour.ScalpedRevenue;
        // A past tour shows what its shows recorded. Otherwise the cost of each show is taken from
        // the revenue so far and Payout gets the rest: 50,000 from ten shows at 2,000 leaves
        // 30,000.
        var earned = tour.PastTour ? tour.Earned
            : ShowMoney.Payout((int)(revenue - halls.Sum(hall => (float)ShowMoney.CostOf(tour.ProductionLevel, ShowMoney.Rent(hall)))), PlayersShare);
        var title = Db.ExecuteScalar<string>("SELECT Setlist FROM Setlists WHERE RecId = ?", tour.SetlistId);
        if (title is null)
            Log.Info("Setlist doesn't exist");
        // Only the player's songs are listed, in the order in which they were added to the setlist
        // table.
        var setlist = Db.Query<string>(
            "SELECT s.Song FROM Setlists_Songs l JOIN Songs s ON s.SongID = l.SongId WHERE l.SetlistId = ? AND s.player = true ORDER BY l.RecId",
            tour.SetlistId);
        // AmtPresale works as a fraction: 5,000 seats at 0.2 offer 1,000 in the presale, and 400
        // sold then read as 40%.
        var offered = seats * tour.AmtPresale;
        // What presale and general sale left over, shown only for scalped tours. Of 5,000 seats
        // with 1,000 and 1,500 sold, 2,500 remain; if 2,000 of these were sold on, 500 are unsold.
        var resold = seats - tour.PresaleTickets - tour.GATickets;
        // Counts shows that aren't canceled, including those still to come. Ten shows with four
        // canceled read "Canceled after 6 of 10 shows". Detail tests for equality first, so a tour
        // with no shows at all isn't called canceled.
        var played = halls.Count - Db.ExecuteScalar<int>("SELECT COUNT(*) FROM shows WHERE tourid = ? AND canceled = true", tour.RecId);
        var start = Tours.Find(tour.RecId)!.FirstDay;
        // A tour that starts today can still be canceled. The scalper texts are left empty for
        // other tours, which is what Lines filters on.
        return new TourItemModel
        {
            TourId = tour.RecId,
            CanBeCancelled = !tour.PastTour && GameManager.currentState != GameManager.State.Loading && start >= GameCalendar.Today,
            TourName = tour.Tour ?? "",
            Location = getString("Location:", GetLocationName(tour.Location)),
            TourLength = getString("Tour Length:", tour.TourLength + " Weeks"),
            VenueSize = getString("Venue Size:", GetVenueSizeName(tour.VenueSize)),
            AverageRating = getString("Average Rating:", MathF.Round(tour.AvgRating) + "%"),
            ProductionCosts = getString("Production Costs:", tProduction(tour.ProductionLevel)),
            PresaleSold = getString("Presale Sold:", Percent(tour.PresaleTickets, offered)),
            PresaleRevenue = getString("Presale Revenue:", UIMaster.Dollars(tour.PresaleRevenue)),
            GATicketsSold = getString("GA Tickets Sold:", tour.isScalped ? "100%%" : Percent(tour.GATickets, seats)),
            TotalScalpedTickets = tour.isScalped ? getString("Total Scalped Tickets:", Count(resold)) : "",
            UnsoldScalpedTickets = tour.isScalped ? getString("Unsold Scalped Tickets:", Count(resold - tour.ScalpedSold)) : "",
            ScalpedRevenue = tour.isScalped ? getString("Scalped Revenue:", UIMaster.Dollars(tour.ScalpedRevenue)) : "",
            TotalCosts = getString("Total Costs:", UIMaster.Dollars(tour.TotalCost)),
            TotalRevenue = getString(tour.PastTour ? "Total Revenue:" : "Estimated Revenue:", UIMaster.Dollars(revenue)),
            ArtistEarnings = getString(tour.PastTour ? "Artist Earnings:" : "Projected Earnings:", UIMaster.Dollars(earned)),
            SetlistTitle = title ?? "",
            Detail = $"{GameCalendar.Text(start)} • " + (played == halls.Count ? title
                : played == 0 ? "Canceled before the first show" : $"Canceled after {played} of {halls.Count} shows"),
            SetlisContent = string.Join('\n', setlist.Select((song, number) => $"{number + 1}. {song}"))
        };

        // Gives 0% when nothing was on offer, in place of a division by zero. The fraction is
        // rounded to two places first, so 333 of 1,000 becomes 0.33 and then 33%.
        static string Percent(long sold, double of) => (of <= 0 ? 0 : Math.Round(sold / of, 2) * 100).ToString("n0") + "%";
        static string Count(long number) => number.ToString("n0");
    }
}

/// <summary>One tour in words.</summary>
public sealed class TourItemModel
{
    public required int TourId { get; init; }

    /// <summary>It hasn't begun. While days pass it can only be looked at.</summary>
    public required bool CanBeCancelled { get; init; }

    public required string TourName { get; init; }
    public required string Location { get; init; }
    public required string TourLength { get; init; }
    public required string VenueSize { get; init; }
    public required string AverageRating { get; init; }
    public required string ProductionCosts { get; init; }
    public required string PresaleSold { get; init; }
    public required string PresaleRevenue { get; init; }
    public required string GATicketsSold { get; init; }

    /// <summary>Empty for a tour without scalpers, as are the next two.</summary>
    public required string TotalScalpedTickets { get; init; }
    public required string UnsoldScalpedTickets { get; init; }
    public required string ScalpedRevenue { get; init; }
    public required string TotalCosts { get; init; }
    public required string TotalRevenue { get; init; }
    public required string ArtistEarnings { get; init; }
    public required string SetlistTitle { get; init; }

    /// <summary>When it begins, and the setlist, or how far a tour has come that was canceled.</summary>
    public required string Detail { get; init; }

    public required string SetlisContent { get; init; }

    /// <summary>
    /// Keeps the order of the array. getString wraps its text in a tag and so isn't empty; only the
    /// three scalper lines can drop out, leaving 11 of 14. A new text has to be added here to be
    /// among them.
    /// </summary>
    public IEnumerable<string> Lines => new[]
    {
        Location, TourLength, VenueSize, AverageRating, ProductionCosts, PresaleSold, PresaleRevenue, GATicketsSold,
        TotalScalpedTickets, UnsoldScalpedTickets, ScalpedRevenue, TotalCosts, TotalRevenue, ArtistEarnings
    }.Where(line => line != "");
}

public sealed class TourList(SceneObject app) : UiElement(nameof(ZuvadaVazi.TourHistory), app)
{
    /// <summary>The one that is seen first.</summary>
    public TourRow? Latest { get; set => Change(ref field, value); }
}

/// <summary>A tour that opens in place.</summary>
public sealed class TourRow : UiToggle
{
    public TourRow(TourItemModel tour, SceneObject list) : base(tour.TourName, list)
    {
        Tour = tour;
        // The button is made for past tours too, only inactive, so a handler can be attached
        // without a check for null. Its state stays as it was when the row was built.
        Cancel = new UiButton(nameof(Cancel), this) { Text = "Cancel Tour", Active = tour.CanBeCancelled };
    }

    public TourItemModel Tour { get; }
    public UiButton Cancel { get; }
}
