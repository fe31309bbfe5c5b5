namespace KEL;

/// <summary>All that was chosen for a tour: what it costs, and the rows it becomes.</summary>
public sealed partial class TourBooking
{
    public const int MostOpeners = 3;

    private const float DueAtBooking = 0.2f;

    public string Name { get; set; } = "";
    public int SetlistId { get; set; }

    /// <summary>Numbers of <see cref="TourNames"/>.</summary>
    public int Location { get; set; }
    public int VenueSize { get; set; }
    public int ProductionLevel { get; set; }

    public DateTime Start { get; set; }
    public int Weeks { get; set; }
    public IReadOnlyList<VenueListViewItem> Dates { get; set; } = [];

    /// <summary>Names of acts, the opening act first.</summary>
    public IReadOnlyList<string> Openers { get; set; } = [];

    /// <summary>What the opening acts ask for together.</summary>
    public int OpenerCost { get; set; }

    /// <summary>Of the floor, the lower and the upper level.</summary>
    public IReadOnlyList<float> Prices { get; set; } = [0, 0, 0];

    /// <summary>The part of the tickets that is offered before all others, from 0 to 1.</summary>
    public float PresaleShare { get; set; }

    /// <summary>Mondays of the weeks in which the sales open.</summary>
    public DateTime Presale { get; set; }
    public DateTime GeneralSale { get; set; }

    public int VenueCosts => ManagerDiscount.Apply(Dates.Sum(date => date.Rent));
    private long Production => (long)ShowMoney.ProductionCost(ProductionLevel) * Dates.Count;

    /// <summary>The part of the production that is paid before the tour.</summary>
    public int ProductionCosts => (int)(Production * DueAtBooking);

    public int LaunchCost => OpenerCost + ProductionCosts + VenueCosts;

    /// <summary>Everything together, with the production in full.</summary>
    public int ProjectedCost => (int)Math.Min(OpenerCost + VenueCosts + Production, int.MaxValue);

    /// <summary>What the evenings themselves cost: it goes off before the player earns.</summary>
    public long CostOnTheRoad => Dates.Sum(date => (long)CostOf(date));

    /// <summary>What the evenings would pay the player if every ticket were sold.</summary>
    public long EarnedSoldOut => Dates.Sum(date => (long)EarnedAt(date));

    public int CostOf(VenueListViewItem date) => ShowMoney.CostOf(ProductionLevel, date.Rent);
    public float EarnedAt(VenueListViewItem date) =>
        ShowMoney.Payout(ShowMoney.SoldOut(VenueSize, date.Capacity, Prices) - CostOf(date), Gigs.TourShare(GameCalendar.WeeksUntil(date.Date)));

    /// <summary>What each would pay with as many people as would come today.</summary>
    internal List<(DateTime Date, float Earned)> LikelyEvenings()
    {
        var (demand, tour) = (new TicketDemand(), Planned());
        return [.. from date in Dates let venue = Venues.Find(date.VenueId) where venue is not null
            select (date.Date, ShowMoney.Payout(demand.LikelyRevenue(tour, venue, SalesBetween(Presale, GeneralSale),
                SalesBetween(GeneralSale, date.Date.AddDays(1))) - CostOf(date), Gigs.TourShare(GameCalendar.WeeksUntil(date.Date))))];
    }

    /// <summary>What people gladly pay today for a ticket to any part of these halls, in the region where it is least and where it is most; 0 without halls.</summary>
    internal (float Least, float Most) TicketWorth()
    {
        var (demand, tour) = (new TicketDemand(), Planned());
        var worth = HallOfEachRegion.Select(venue => demand.WorthAt(tour, venue)).DefaultIfEmpty().ToList();
        return (worth.Min(), worth.Max());
    }

    /// <summary>Whether a bigger production would bring many more people. Bars are full without one.</summary>
    internal bool IsTooPlain => VenueSize > 0 && new TicketDemand() is var demand && Planned() is var tour && HallOfEachRegion.Any(venue => demand.IsTooPlain(tour, venue));

    private IEnumerable<Venues> HallOfEachRegion => Dates.DistinctBy(date => date.Location).Select(date => Venues.Find(date.VenueId)).OfType<Venues>();

    /// <summary>What would help most, if people there would like the player less for this show; else none.</summary>
    internal string? Weakness(float popularity) =>
        Planned() is var tour && ShowRating.Of(tour, popularity) < ShowRating.Least ? ShowRating.Missing(tour, popularity) : null;

    private Tours Planned() => new()
    {
        SetlistId = SetlistId,
        AmtPresale = PresaleShare, Location = Location, VenueSize = VenueSize, ProductionLevel = ProductionLevel,
        Ticket1 = Prices[0], Ticket2 = Prices[1], Ticket3 = Prices[2], OpenerId1 = IdOf(Openers.ElementAtOrDefault(0)) ?? 0,
        OpenerId2 = IdOf(Openers.ElementAtOrDefault(1)) ?? 0, OpenerId3 = IdOf(Openers.ElementAtOrDefault(2)) ?? 0,
    };

    /// <summary>Tickets are sold on Thursdays.</summary>
    internal static int SalesBetween(DateTime monday, DateTime end) => Math.Max(0, ((end - monday).Days + 3) / 7);

    /// <summary>Writes the tour with its dates, and pays what is due now.</summary>
    /// <returns>The tour's id.</returns>
    public int Book() => Db.InTransaction(() =>
    {
        Row().InsertInto(Db, "tours");
        var tour = (int)Db.getLastInsertRowId();
        foreach (var date in Dates)
            RowOf(date, tour).InsertInto(Db, "shows");
        Attributes.AddToMoney(-LaunchCost, Finances.Tour);
        StatsHooks.Tell(new TourBooked(tour, Name, Weeks, Start, ProjectedCost) { Openers = Openers, Schedule = Schedule() });
        return tour;
    });

    /// <summary>A line for each date.</summary>
    private string Schedule() => string.Concat(Dates.Select(date => $" Wk {date.Week} | {date.Region} . {date.Venue}\n"));

    private RowValues Row()
    {
        var (start, presale, general) = (GameCalendar.DayOf(TourPlan.FirstMonday(Start)), GameCalendar.DayOf(Presale), GameCalendar.DayOf(GeneralSale));
        var row = new RowValues();
        row.Add("Tour", Name);
        row.Add("SetlistId", SetlistId);
        row.Add("WeekBegin", start.Week);
        row.Add("YearBegin", start.Year);
        for (var opener = 0; opener < MostOpeners; opener++)
            row.Add($"OpenerId{opener + 1}", IdOf(Openers.ElementAtOrDefault(opener)));
        row.Add("LaunchCost", LaunchCost);
        row.Add("VenueSize", VenueSize);
        row.Add("Location", Location);
        var shares = HallSize.Of(VenueSize).Shares;
        for (var tier = 0; tier < shares.Length; tier++)
            row.Add($"Ticket{tier + 1}", shares[tier] > 0 ? Math.Round((double)Prices[tier], 4) : 0);
        row.Add("PresaleWeek", presale.Week);
        row.Add("PresaleYear", presale.Year);
        row.Add("GeneralWeek", general.Week);
        row.Add("GeneralYear", general.Year);
        row.Add("AmtPresale", Math.Round(PresaleShare, 2));
        row.Add("ProductionLevel", ProductionLevel);
        row.Add("TourLength", Weeks);
        row.Add("PastTour", false);
        return row;
    }

    private static int? IdOf(string? act) =>
        string.IsNullOrEmpty(act) ? null : Db.ExecuteScalar<int?>("SELECT rowid FROM bands WHERE name = ? LIMIT 1", act);

    private static RowValues RowOf(VenueListViewItem date, int tour)
    {
        var row = new RowValues();
        row.Add("tourid", tour);
        row.Add("week", date.Week);
        row.Add("year", date.Year);
        row.Add("day", date.Day);
        row.Add("venueid", date.VenueId);
        row.Add("pastEvent", false);
        foreach (var count in TicketCounts.Columns)
            row.Add(count, 0);
        return row;
    }
}
