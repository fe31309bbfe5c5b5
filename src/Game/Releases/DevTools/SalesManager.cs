/*
 * Fills a sales table for one record, a row for each of four regions, with totals above it. The
 * query is put together once from the region codes, which are also the endings of the column names
 * in Discs. Show runs it, turns streams into units at the rate of the record's format, and writes
 * every figure as text.
 */
namespace KEL;

/// <summary>How a record does in the four regions that the game began with.</summary>
public sealed class SalesManager(SceneObject parent) : UiElement("SalesTable", parent)
{
    /// <summary>
    /// Each code must match the ending of a set of columns in Discs, or the whole query fails.
    /// </summary>
    private static readonly string[] regions = ["USA", "Local", "UK", "EU"];

    /// <summary>
    /// One SELECT for each region turns the columns of a single record into rows. All of them use
    /// ?1, so the ID is passed once.
    /// </summary>
    private static readonly string figures = string.Join(" UNION ALL ", regions.Select(region => $"""
        SELECT '{region}' AS Region, TotalSales{region} AS Sales, TotalStreams{region} AS Streams, SalesLW{region} AS SalesLW, StreamsLW{region} AS StreamsLW, ChartPeak{region} AS Peak,
            PeakWks{region} AS PeakWks, ChartTW{region} AS Place, RecurrentStatus{region} AS IsOver, Review{region} AS Review, Cert{region} AS Cert, Video{region} AS Video
        FROM Discs WHERE DiscID = ?1
        """));

    /// <summary>
    /// The property names match the aliases in the query.
    /// </summary>
    private sealed class Figures
    {
        public string Region { get; set; } = "";
        public long Sales { get; set; }
        public long Streams { get; set; }
        public long SalesLW { get; set; }
        public long StreamsLW { get; set; }
        public int Peak { get; set; }
        public int PeakWks { get; set; }
        public int Place { get; set; }
        public bool IsOver { get; set; }
        public float Review { get; set; }
        public string? Cert { get; set; }
        public float Video { get; set; }
    }

    public IReadOnlyList<Sales> saleLocations { get; private set => Change(ref field, value); } = [];
    public string TotalSales { get; private set => Change(ref field, value); } = "";
    public string TotalStreams { get; private set => Change(ref field, value); } = "";

    public void Show(Discs disc)
    {
        var streamsPerUnit = Market.StreamsPerCopy(disc.DiscFormat);
        var rows = Db.Query<Figures>(figures, disc.DiscID);
        // The division is whole and made region by region, so the total equals the sum of the rows
        // shown. At 100 streams a unit, two regions with 199 streams each add 1 + 1 = 2 units, not
        // 3.
        TotalSales = Whole(rows.Sum(row => row.Sales + row.Streams / streamsPerUnit));
        TotalStreams = Whole(rows.Sum(row => row.Streams));
        // A peak of 4 with PeakWks 2 reads "4 (3)", and without further weeks just "4". "RS"
        // replaces "N/A" only for a record off the chart whose recurrent status is set.
        saleLocations = [.. rows.Select(row => new Sales(Regions.Name(row.Region),
            Whole(row.Sales + row.Streams / streamsPerUnit), Whole(row.SalesLW + row.StreamsLW / streamsPerUnit),
            BasicListAdapter.Place(row.Peak) + (row is { Peak: > 0, PeakWks: > 0 } ? $" ({row.PeakWks + 1})" : ""),
            row is { Place: 0, IsOver: true } ? "RS" : BasicListAdapter.Place(row.Place),
            disc is { Released: true, Wks: > 0 } ? GameManager.getReviews(row.Review) : "N/A",
            string.IsNullOrEmpty(row.Cert) ? "N/A" : row.Cert,
            disc.musicvideo ? GameManager.getReviews(row.Video) : ""))];
    }

    private static string Whole(long number) => number.ToString("n0");
}

/// <summary>A row of the table: units to date and of last week, places, the critics' word, the award, and what they say of the video if there is one.</summary>
public sealed record Sales(string Region, string sales, string lwsales, string peak, string curr, string reviews, string cert, string video);
