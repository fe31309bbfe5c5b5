namespace KEL;

/// <summary>How a release does in each region, in the world, and in the world without the USA.</summary>
public sealed class SalesAdapter(SceneObject parent) : UiElement("SalesList", parent)
{
    /// <summary>All editions of a release count together; critics judge each one. A single streams as its songs do, on whatever release they are heard.</summary>
    private static readonly string figures = string.Join(" UNION ALL ", Regions.Listed.Select(region => $"""
        SELECT '{region}' AS Region, SUM({Market.Units(region)}) AS Units, SUM(COALESCE(SalesLW{region}, 0) + COALESCE(PhysicalLW{region}, 0)) AS SalesLW,
            COALESCE(NULLIF((SELECT SUM(StreamsLW{region}) FROM Songs WHERE d.DiscFormat = 'Single' AND SongID IN (SELECT SongID FROM songsdiscs WHERE DiscID = ?1)), 0), SUM(StreamsLW{region})) AS StreamsLW,
            MAX(CASE WHEN DiscID = ?2 THEN Review{region} END) AS Review
        FROM Discs d WHERE DiscID = ?1 OR ParentDiscID = ?1
        """));

    public IReadOnlyList<SalesInfoModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>Something has been sold or streamed.</summary>
    public bool HasFigures => Data.Any(row => !row.IsEmpty);

    /// <summary>The figures behind the rows, by region.</summary>
    public IReadOnlyList<SalesAggregate> Figures { get; private set; } = [];

    public void SalesInfoUpdate(Discs discData)
    {
        Figures = Db.Query<SalesAggregate>(figures, EditionOf(discData), discData.DiscID);
        var places = (discData.DiscFormat == "Single" ? RemixChartingService.StandingsOf(discData) : ChartStanding.Of(EditionOf(discData)))
            .ToDictionary(standing => standing.Scope);
        var streamsPerUnit = Market.StreamsPerCopy(discData.DiscFormat);
        Data =
        [
            .. Figures.Select(region => Row(region.Region, [region])),
            Row(ChartPosition.Global, Figures),
            Row(ChartPosition.GlobalExcUSA, [.. Figures.Skip(1)])
        ];

        SalesInfoModel Row(string scope, IReadOnlyList<SalesAggregate> regions)
        {
            var lastWeek = regions.Sum(r => r.SalesLW) + regions.Sum(r => r.StreamsLW) / streamsPerUnit;
            var review = discData is { Released: true, Wks: >= 1 } ? UIMaster.GetRoundedReviewScore(regions.Sum(r => r.Review) / regions.Count) : "N/A";
            return new SalesInfoModel(places.GetValueOrDefault(scope) ?? new ChartStanding { Scope = scope }, review,
                UIMaster.ConvertNumberToShortFormat((long)regions.Sum(r => r.Units)), UIMaster.ConvertNumberToShortFormat(lastWeek));
        }
    }

    /// <summary>The disc under which the figures of all editions are added up.</summary>
    public static int EditionOf(Discs disc) => disc is { isDeluxe: true, ParentDiscID: > 0 } ? disc.ParentDiscID : disc.DiscID;

    public static long GetTotalPlayerStreams() => OwnRecords.Streams();
}

/// <summary>The figures of a release and its editions in one region.</summary>
public sealed class SalesAggregate
{
    public string Region { get; set; } = "";

    /// <summary>To date, with the streams that count as copies.</summary>
    public double Units { get; set; }

    /// <summary>Copies of last week.</summary>
    public long SalesLW { get; set; }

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
