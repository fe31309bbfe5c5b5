/*
 * Holds rows for venues, tours, their shows and setlists, and a summary of a tour with its
 * takings. Venues.Find reads from Catalogue while Tours.Find reads from Db, so the two ids belong
 * to different stores, and one query can't be assumed to reach both. A show names its tour and its
 * venue by id, and Setlists_Songs ties songs to a setlist in the same way.
 */
namespace KEL;

public partial class Venues
{
    public int RecId { get; set; }
    public string? Venue { get; set; }
    public int Capacity { get; set; }
    public int Prestige { get; set; }
    public string Region { get; set; } = "";
    public string Location { get; set; } = "";
    public string? Size { get; set; }
    public string? sublocation { get; set; }

    /// <summary>
    /// Takes whole rows, so a new column needs no change to the query. The result may be null and
    /// has to be checked.
    /// </summary>
    public static Venues? Find(int id) => Catalogue.QueryFirstRecord<Venues>("SELECT * FROM venues WHERE RecId = ?", id);
}

public partial class Tours
{
    public int RecId { get; set; }
    public string? Tour { get; set; }
    public int SetlistId { get; set; }
    public int WeekBegin { get; set; }
    /// <summary>
    /// Text, although the other years of a tour are numbers. Convert it before comparing: as text,
    /// "10" sorts before "9".
    /// </summary>
    public string? YearBegin { get; set; }
    public int OpenerId1 { get; set; }
    public int OpenerId2 { get; set; }
    public int OpenerId3 { get; set; }
    public int LaunchCost { get; set; }
    public int RollingCost { get; set; }
    public int VenueSize { get; set; }
    /// <summary>
    /// A number here, but text in Venues, as is the venue's Size against VenueSize: the two can't
    /// be compared directly.
    /// </summary>
    public int Location { get; set; }
    public float Ticket1 { get; set; }
    public float Ticket2 { get; set; }
    public float Ticket3 { get; set; }
    public int PresaleWeek { get; set; }
    public int GeneralWeek { get; set; }
    public int PresaleYear { get; set; }
    public int GeneralYear { get; set; }
    public float AmtPresale { get; set; }
    public int ProductionLevel { get; set; }
    public int TourLength { get; set; }
    public bool PresaleOn { get; set; }
    public bool PastTour { get; set; }
    public int tCount { get; set; }
    public bool isScalped { get; set; }
    public float MarkupPercentage { get; set; }

    /// <summary>
    /// Accepts a missing id so that callers can pass an optional one on. In SQL, RecId = NULL is
    /// true for no row.
    /// </summary>
    public static Tours? Find(int? id) => Db.QueryFirstRecord<Tours>("SELECT * FROM tours WHERE RecId = ?", id);
}

public partial class Shows
{
    public int tourid { get; set; }
    public int week { get; set; }
    public int year { get; set; }
    public int day { get; set; }
    public int venueid { get; set; }
    public int attendance { get; set; }
    public int revenue { get; set; }
    public int cost { get; set; }
    public bool pastEvent { get; set; }
    public int RecId { get; set; }
    /// <summary>
    /// Sales are kept per channel (presale, general, scalped) and per tier from 1 to 3, so the
    /// tickets of one channel are the sum of its three tiers.
    /// </summary>
    public int PresaleTier1 { get; set; }
    public int PresaleTier2 { get; set; }
    public int PresaleTier3 { get; set; }
    public int GeneralTier1 { get; set; }
    public int GeneralTier2 { get; set; }
    public int GeneralTier3 { get; set; }
    public int tCount { get; set; }
    public float rating { get; set; }
    public bool canceled { get; set; }
    public int ScalpedTier1 { get; set; }
    public int ScalpedTier2 { get; set; }
    public int ScalpedTier3 { get; set; }
}

public partial class Setlists
{
    public int RecId { get; set; }
    public string? Setlist { get; set; }
    public float Quality { get; set; }
    public int Tracks { get; set; }
}

public partial class Setlists_Songs
{
    /// <summary>
    /// One row per pairing of a setlist with a song; RecId identifies the pairing itself, not
    /// either of them.
    /// </summary>
    public int SetlistId { get; set; }
    public int SongId { get; set; }
    public int RecId { get; set; }
}

public partial class TourData
{
    public int RecId { get; set; }
    public string? Tour { get; set; }
    public int SetlistId { get; set; }
    public int Location { get; set; }
    public int VenueSize { get; set; }
    public int TourLength { get; set; }
    public int ProductionLevel { get; set; }
    public float AmtPresale { get; set; }
    public bool isScalped { get; set; }
    public bool PastTour { get; set; }
    public float AvgRating { get; set; }
    public float PresaleRevenue { get; set; }
    public float GARevenue { get; set; }
    public float TotalCost { get; set; }

    /// <summary>What the shows that were played have brought the player.</summary>
    public float Earned { get; set; }
    public float ScalpedRevenue { get; set; }
    /// <summary>
    /// The ticket totals are long while a show's tiers are int, so assigning one to an int needs a
    /// cast.
    /// </summary>
    public long ScalpedSold { get; set; }
    public long PresaleTickets { get; set; }
    public long GATickets { get; set; }
}
