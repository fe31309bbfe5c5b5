namespace KEL;

/// <summary>How a release does in each region, in the world, and in the world without the USA.</summary>
public sealed class SalesAdapter(SceneObject parent) : UiElement("SalesList", parent)
{
    private static readonly string[] summed = ["SalesLW", "PhysicalLW", "TotalStreams", "StreamsLW"];

    /// <summary>All editions of a release count together; critics judge each one.</summary>
    private static readonly string ofDisc = "WITH family AS (SELECT * FROM Discs WHERE DiscID = ?1 OR ParentDiscID = ?1) " + string.Join(" UNION ALL ", Regions.Listed.Select(region => $"""
        SELECT '{region}' AS Region, SUM({Market.Units(region)}) AS Units, {string.Join(", ", summed.Select(column => $"SUM({column}{region}) AS {column}"))}, MAX(CASE WHEN DiscID = ?2 THEN Review{region} END) AS Review FROM family
        """));

    /// <summary>A single streams as its songs do, on whatever release they are heard.</summary>
    private static readonly string ofSongs = """
        WITH tracks AS (SELECT * FROM Songs WHERE SongID IN (SELECT SongID FROM songsdiscs WHERE DiscID IN (SELECT DiscID FROM Discs WHERE DiscID = ?1 OR ParentDiscID = ?1)))
        """ + string.Join(" UNION ALL ", Regions.Listed.Select(region => $" SELECT '{region}' AS Region, SUM(TotalStreams{region}) AS TotalStreams, SUM(StreamsLW{region}) AS StreamsLW FROM tracks"));

    public IReadOnlyList<SalesInfoModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>Something has been sold or streamed.</summary>
    public bool HasFigures => Data.Any(row => !row.IsEmpty);

    /// <summary>The figures behind the rows, by region.</summary>
    public IReadOnlyList<SalesAggregate> Figures { get; private set; } = [];

    public void SalesInfoUpdate(Discs discData)
    {
        var isSingle = discData.DiscFormat == "Single";
        Figures = Read(discData, isSingle);
        var places = ChartStanding.Of(RemixChartingService.GetChartDisc(discData)!.DiscID).ToDictionary(standing => standing.Scope);
        var streamsPerUnit = Market.StreamsPerCopy(discData.DiscFormat);
        Data =
        [
            .. Figures.Select(region => Row(region.Region, [region])),
            Row(ChartPosition.Global, Figures),
            Row(ChartPosition.GlobalExcUSA, [.. Figures.Skip(1)])
        ];

        SalesInfoModel Row(string scope, IReadOnlyList<SalesAggregate> regions)
        {
            var lastWeek = regions.Sum(r => r.SalesLW + r.PhysicalLW) + regions.Sum(r => r.StreamsLW) / streamsPerUnit;
            var review = discData is { Released: true, Wks: >= 1 } ? UIMaster.GetRoundedReviewScore(regions.Sum(r => r.Review) / regions.Count) : "N/A";
            return new SalesInfoModel(places.GetValueOrDefault(scope) ?? new ChartStanding { Scope = scope }, review,
                UIMaster.ConvertNumberToShortFormat((long)regions.Sum(r => r.Units)), UIMaster.ConvertNumberToShortFormat(lastWeek));
        }
    }

    /// <summary>The disc under which the figures of all editions are added up.</summary>
    public static int EditionOf(Discs disc) => disc is { isDeluxe: true, ParentDiscID: > 0 } ? disc.ParentDiscID : disc.DiscID;

    /// <summary>
    /// What a row d of <c>Discs</c> has streamed in the regions of a scope, in SQL: as its songs have, from whichever single or edition they are heard.
    /// A record of others whose songs aren't known streams by itself.
    /// </summary>
    public static string StreamsOf(string scope) => $"""
        COALESCE((SELECT SUM({ChartPosition.Sum(scope, region => $"COALESCE(heard.TotalStreams{region}, 0)")}) FROM Songs heard WHERE heard.SongID IN (
            SELECT SongID FROM songsdiscs WHERE DiscID IN (SELECT d.DiscID UNION ALL SELECT DiscID FROM Discs WHERE d.GroupDiscID > 0 AND GroupDiscID = d.GroupDiscID))),
            {ChartPosition.Sum(scope, region => $"COALESCE(d.TotalStreams{region}, 0)")})
        """;

    /// <summary>All streams of the player's released songs.</summary>
    public static long GetTotalPlayerStreams()
    {
        try
        {
            return Db.ExecuteScalar<long>($"SELECT COALESCE(SUM({Market.SumOf("TotalStreams")}), 0) FROM Songs WHERE Player = true AND Released = true AND Band = ?", GameManager.bandName);
        }
        catch (DatabaseException failure)
        {
            Log.Warn("[SalesAdapter] GetTotalPlayerStreams failed: " + failure.Message);
            return 0;
        }
    }

    private static List<SalesAggregate> Read(Discs disc, bool isSingle)
    {
        var edition = EditionOf(disc);
        var regions = Db.Query<SalesAggregate>(ofDisc, edition, disc.DiscID);
        if (!isSingle)
            return regions;
        foreach (var (region, songs) in regions.Zip(Db.Query<SalesAggregate>(ofSongs, edition)))
        {
            if (songs.TotalStreams > 0)
                region.Units += (double)(songs.TotalStreams - region.TotalStreams) / Market.StreamsPerSingle;
            if (songs.StreamsLW > 0)
                region.StreamsLW = songs.StreamsLW;
        }
        return regions;
    }
}

/// <summary>The figures of a release and its editions in one region.</summary>
public sealed class SalesAggregate
{
    public string Region { get; set; } = "";

    /// <summary>To date, with the streams that count as copies.</summary>
    public double Units { get; set; }

    public long SalesLW { get; set; }
    public long PhysicalLW { get; set; }
    public long TotalStreams { get; set; }
    public long StreamsLW { get; set; }
    public float Review { get; set; }
}

/// <summary>One row of the regional table.</summary>
/// <param name="Sales">Units to date.</param>
/// <param name="LastWeek">Units of last week.</param>
public sealed record SalesInfoModel(ChartStanding Standing, string Review, string Sales, string LastWeek)
{
    /// <summary>Nothing has happened there yet.</summary>
    public bool IsEmpty => Sales == "0" && Standing is { Position: 0, Peak: 0 };

    public string Peak => Standing.Peak == 0 ? "N/A" : "# " + Standing.Peak;
    public string PeakWeeks => Standing.WeeksAtPeak == 0 ? "" : $"{Standing.WeeksAtPeak} WKS";
    public string Current => Standing.Position == 0 ? "N/A" : "# " + Standing.Position;
}
