/*
 * Carries chart standings, certifications, reviews and star counts, and the entries of a chart
 * upload queue. An AssignedReview joins a disc to a review through DiscID and ReviewID and has its
 * own rating, while Ratings keeps only counts by star. ChartUploadQueueEntry stands apart, with
 * text ids and a synced mark that the uploading code has to maintain.
 */
namespace KEL;

public partial class ArtistCharts
{
    public string Artist { get; set; } = "";
    public string Genre { get; set; } = "";
    public string? Gender { get; set; }
    /// <summary>
    /// An int ends at 2,147,483,647, which large totals can pass, hence long.
    /// </summary>
    public long CombinedValue { get; set; }
    public int RankGlobal { get; set; }
    public int ChartPeak { get; set; }
    public int PeakWks { get; set; }
    public int LWPos { get; set; }
    public int WoC { get; set; }
    public long CumulativeValue { get; set; }
    public long RawStreams { get; set; }
    public long RawSales { get; set; }
}

public partial class Certs
{
    public string? DiscTitle { get; set; }
    public string DiscFormat { get; set; } = "";
    public string? Cert { get; set; }
    public int Year { get; set; }
    public int Week { get; set; }
    public string Location { get; set; } = "";
}

public partial class HoF
{
    public string artist { get; set; } = "";
    public float points { get; set; }
}

public partial class Reviews
{
    public int ID { get; set; }
    public string? Review { get; set; }
    public string? Reaction { get; set; }
}

public partial class AssignedReview
{
    public int DiscID { get; set; }
    public int ReviewID { get; set; }
    public int Rating { get; set; }
    public string? Username { get; set; }
    public string? Date { get; set; }
}

public partial class Ratings
{
    public int ID { get; set; }
    public int DiscID { get; set; }
    /// <summary>
    /// No average is stored. It comes from the five counts: 3 five-star and 1 one-star ratings give
    /// (15 + 1) / 4 = 4. With no ratings the divisor is 0, so check that first.
    /// </summary>
    public int FiveStarCount { get; set; }
    public int FourStarCount { get; set; }
    public int ThreeStarCount { get; set; }
    public int TwoStarCount { get; set; }
    public int OneStarCount { get; set; }
}

public partial class ChartUploadQueueEntry
{
    public int? id { get; set; }
    public string game_id { get; set; } = "";
    /// <summary>
    /// Both this and song_id may be null, and nothing here demands that one is set.
    /// </summary>
    public string? disc_id { get; set; }
    public string? song_id { get; set; }
    public string region { get; set; } = "";
    public string chart_type { get; set; } = "";
    public int week { get; set; }
    public int rank { get; set; }
    public long? streams { get; set; }
    public long? sales { get; set; }
    public int weeks_since_release { get; set; }
    public int game_week_turn { get; set; }
    /// <summary>
    /// Starts as false and can also be null, so a test needs == true or == false, and null matches
    /// neither.
    /// </summary>
    public bool? synced { get; set; } = false;

    /// <summary>What shops sold in a region, beside its <see cref="sales"/>; the world's sales include it.</summary>
    public long? physical { get; set; }
}
