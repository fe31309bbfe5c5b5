/*
 * Plans the editions of the current year and the two after it. Both entry points go year by year
 * through GenerateFestivalInstancesForYear, which lets CreateFestivalInstance work out dates,
 * venue and weather for each active festival without an edition, saves the result and notes its
 * announcement in the calendar. Years are the career's own until GameCalendar.RealYear turns them
 * into calendar years.
 */
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>The festivals' years: when and where each edition takes place.</summary>
public static partial class FestivalManager
{
    /// <summary>
    /// Stored as the EventType of calendar rows and matched by text in IsOnStage, HasAnswered and
    /// ForgetPromoter. Changing one cuts off the rows that a career already holds.
    /// </summary>
    internal const string AnnouncementNote = "Festival Announcement", DeadlineNote = "Festival Invite Deadline",
        PromoterNote = "Festival Promoter", PerformanceDay = "Festival Performance";

    private const int YearsAhead = 2, DaysAnnounced = 60, DaysOnSale = 45;

    /// <summary>For a career that was begun without festivals: what would have been over, or begun this month, is left out.</summary>
    public static void GenerateFestivalInstances()
    {
        for (var year = 0; year <= YearsAhead; year++)
            GenerateFestivalInstancesForYear(GameManager.year + year, skipPastDates: true);
    }

    /// <summary>
    /// A career year below 1 counts as 1, so year 0 plans the years 1 to 3.
    /// </summary>
    public static void GenerateFestivalInstancesIgnoringPastDates()
    {
        for (var year = 0; year <= YearsAhead; year++)
            GenerateFestivalInstancesForYear(Math.Max(GameManager.year, 1) + year, skipPastDates: false);
    }

    /// <summary>Makes the editions that a year lacks.</summary>
    public static void GenerateFestivalInstancesForYear(int gameYear, bool skipPastDates)
    {
        // Makes a repeated call harmless: a festival with an edition in that year isn't planned
        // again.
        var planned = Db.Query<int>("SELECT FestivalID FROM FestivalInstances WHERE Year = ?", gameYear).ToHashSet();
        foreach (var festival in GetActiveFestivals().Where(festival => !planned.Contains(festival.FestivalID)))
        {
            var edition = CreateFestivalInstance(festival, gameYear);
            if (skipPastDates && IsOverThisMonth(edition.Start))
                continue;
            // Saved before the booking, because the calendar note carries the InstanceID that this
            // fills in.
            SaveFestivalInstance(edition);
            Book(StoredDate.Read(edition.AnnouncementDate)!.Value, AnnouncementNote, festival,
                " - Lineup Announcement", "Festival", edition.InstanceID, "Festival Management");
        }
    }

    /// <summary>
    /// On 10 June a start on 28 June is left out just like one in May; 2 July is kept.
    /// </summary>
    private static bool IsOverThisMonth(DateTime start)
    {
        var today = GameCalendar.Today;
        return start < today || (start.Year, start.Month) == (today.Year, today.Month);
    }

    public static FestivalInstance CreateFestivalInstance(Festival festival, int gameYear)
    {
        var start = CalculateFestivalStartDate(festival, gameYear);
        // The first day counts towards the duration: three days from Friday the 14th end on Sunday
        // the 16th, and a duration of 0 is treated as one day. Where it stays dry the draw begins
        // at RainyBelow, so no lower value can come up.
        return new FestivalInstance
        {
            FestivalID = festival.FestivalID, Year = gameYear, VenueID = DetermineVenueForInstance(festival),
            StartDate = StoredDate.Text(start), EndDate = StoredDate.Text(start.AddDays(Math.Max(festival.DurationDays, 1) - 1)),
            AnnouncementDate = StoredDate.Text(start.AddDays(-DaysAnnounced)), TicketSaleDate = StoredDate.Text(start.AddDays(-DaysOnSale)),
            WeatherCondition = Rand.Int(StaysDry(festival) ? RainyBelow : 1, 6), SpecialEvents = ""
        };
    }

    /// <summary>It has a roof, or takes place where it freezes then, or hasn't rained for months.</summary>
    private static bool StaysDry(Festival festival) =>
        festival.Room is not null || (festival.Region, festival.GetTypicalMonthAsInt()) is ("Canada" or "Africa", 12 or 1 or 2);

    /// <summary>In the middle of its month, so that it ends with a weekend.</summary>
    public static DateTime CalculateFestivalStartDate(Festival festival, int gameYear)
    {
        var month = festival.GetTypicalMonthAsInt();
        // Any other number would make the DateTime constructor below throw.
        if (month is < 1 or > 12)
        {
            Log.Warn($"[FestivalManager] Invalid month {month} for festival {festival.FestivalName}, using default month 6 (June)");
            month = 6;
        }
        var date = new DateTime(GameCalendar.RealYear(gameYear), month, 15).AddDays(Rand.Int(-7, 8));
        // Three days run from Friday to Sunday, four from Thursday to Sunday.
        var first = festival.DurationDays switch { 1 => DayOfWeek.Saturday, < 4 => DayOfWeek.Friday, _ => DayOfWeek.Thursday };
        // Moves forward by 0 to 6 days to the opening weekday. From a Saturday to a Friday that is
        // (5 - 6 + 7) % 7 = 6; without the 7 the remainder could be negative and lead backwards.
        return date.AddDays((first - date.DayOfWeek + 7) % 7);
    }

    /// <summary>
    /// A fixed venue wins over a yearly change. A festival with neither gets null.
    /// </summary>
    private static int? DetermineVenueForInstance(Festival festival) =>
        festival is { HasFixedVenue: true, FixedVenueID: { } own } ? own
        : festival.HasNewVenueEachYear
            ? Catalogue.ExecuteScalar<int?>("SELECT RecId FROM venues WHERE Capacity BETWEEN ? AND ? AND Region = ? ORDER BY RANDOM() LIMIT 1",
                festival.MinVenueCapacity, festival.MaxVenueCapacity, festival.Region)
        : null;

    /// <summary>
    /// What the ID refers to depends on ofTable: an edition for "Festival", the festival itself for
    /// "FestivalPromoter", an invite for "FestivalInvite".
    /// </summary>
    private static void Book(DateTime date, string kind, Festival festival, string what, string ofTable, int id, string purpose) =>
        GameCalendar.Book(date, new CalendarEvent
        {
            EventType = kind, EventName = festival.FestivalName + what, ThirdPartyType = ofTable, ThirdPartyID = id, Purpose = purpose
        });
}
