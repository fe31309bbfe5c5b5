namespace KEL;

/// <summary>What a record must have achieved before its reel is worth showing; what has no value isn't asked for.</summary>
public sealed record ResultsReelPrereq
{
    public int? MaxPeakPosition { get; init; }
    public int? MinWeeksOnChart { get; init; }
    public long? MinTotalStreams { get; init; }
    public long? MinTotalSales { get; init; }
    public float? MinWeekRevenue { get; init; }
    public bool RequireCharted { get; init; }
    public bool RequirePlayerAlbum { get; init; } = true;

    /// <returns>What is missing; none when all is there.</returns>
    internal string? MissingIn(ResultsReelData data) =>
        RequirePlayerAlbum && !data.Album.Player ? "Not a player album"
        : RequireCharted && (data.PeakPosition == ResultsReelData.Uncharted || data.WeeksOnChart < 1) ? "Album not charted"
        : data.PeakPosition > MaxPeakPosition ? "Peak not high enough"
        : data.WeeksOnChart < MinWeeksOnChart ? "Not enough weeks on chart"
        : data.TotalStreams < MinTotalStreams ? "Not enough total streams"
        : data.TotalSales < MinTotalSales ? "Not enough total sales"
        : data.WeekRevenue < MinWeekRevenue ? "Not enough weekly revenue"
        : null;
}

/// <summary>How an album did on one chart.</summary>
public sealed class ResultsReelData
{
    public const int Uncharted = 999;

    private const float PerCopy = 10, PerStream = 0.004f;

    public Discs Album { get; private set; } = new();
    public string Title => Album.Title;
    public string Artist => Album.Artist;

    /// <summary><see cref="Uncharted"/> when it never charted.</summary>
    public int PeakPosition { get; set; }

    /// <summary>The chart of the best place, as players read it.</summary>
    public string Chart { get; private set; } = "";

    public int WeeksOnChart { get; set; }
    public long TotalStreams { get; set; }
    public long TotalSales { get; set; }

    /// <summary>Streams of the last week.</summary>
    public long WeekStreams { get; set; }

    /// <summary>Of the last week.</summary>
    public float WeekRevenue { get; set; }

    /// <summary>Another edition of an album has the album's place.</summary>
    /// <param name="scope">As <see cref="ChartPosition.Scopes"/>.</param>
    internal static ResultsReelData Read(Discs album, string scope)
    {
        var position = ChartPosition.OfDisc(scope);
        var data = Db.QueryFirstRecord<ResultsReelData>($"""
            SELECT CASE WHEN charted.{position.Peak} > 0 THEN charted.{position.Peak} ELSE {Uncharted} END AS PeakPosition, MAX(COALESCE(charted.{position.Weeks}, 0), 0) AS WeeksOnChart,
                {Market.StreamsOf(scope)} AS TotalStreams, {Sum("TotalSales")} AS TotalSales, {Sum("StreamsLW")} AS WeekStreams,
                {Sum("SalesLW")} * {PerCopy} + {Sum("StreamsLW")} * {PerStream} AS WeekRevenue
            FROM Discs d JOIN Discs charted ON charted.DiscID = ?2 WHERE d.DiscID = ?1
            """, album.DiscID, SalesAdapter.EditionOf(album)) ?? new ResultsReelData { PeakPosition = Uncharted };
        (data.Album, data.Chart) = (album, ChartPosition.NameOf(scope));
        return data;

        string Sum(string column) => ChartPosition.Sum(scope, region => $"COALESCE(d.{column}{region}, 0)");
    }
}

public sealed record ResultsReelCheckResult(ResultsReelData? Data, string? FailureReason = null)
{
    public bool IsEligible => Data is not null;
}
