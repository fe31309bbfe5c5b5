namespace KEL;

/// <summary>The chart weeks that the backend keeps of a career.</summary>
public sealed class ChartHistoryResponse
{
    public List<ChartEntry>? charts { get; set; }
}

/// <summary>One week of one release on one chart.</summary>
public sealed class ChartEntry
{
    public int disc_id { get; set; }
    public string region { get; set; } = "";
    public int week { get; set; }
    public int rank { get; set; }
    public long streams { get; set; }
    public long sales { get; set; }
    public int weeks_since_release { get; set; }

    /// <param name="release">The week in which the record came out.</param>
    internal ChartUploadQueueEntry Read(int release) => new()
    {
        region = region is "US" or "United States" ? "USA" : Regions.Code(region) ?? region, week = week, rank = rank,
        streams = streams, sales = sales, game_week_turn = release + weeks_since_release
    };
}
