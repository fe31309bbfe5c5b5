namespace KEL;

/// <summary>Adds the week to every release, and lets new ones into the market.</summary>
public static partial class Releases
{
    private static readonly string addWeekToDiscs = $"""
        WITH StreamSums AS MATERIALIZED (
            SELECT d.DiscID AS id, {Market.Each(r => $"SUM({Market.WeekStreams(r, "s.")}) AS Streams{r}")}
            FROM Discs d CROSS JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID CROSS JOIN Songs s ON s.SongID = l.SongID
            WHERE d.isChartEligible = true AND d.DiscID BETWEEN ? AND ? GROUP BY d.DiscID)
        UPDATE Discs SET Wks = Wks + 1,
            {Market.Each(r => $"StreamsLW{r} = COALESCE(Streams{r}, 0), TotalStreams{r} = COALESCE(TotalStreams{r}, 0) + COALESCE(Streams{r}, 0)")}
        FROM StreamSums WHERE DiscID = StreamSums.id
        """;

    /// <summary>Indexes over the weekly streams cost the pass as much as writing the streams, and no ranking is faster for them.</summary>
    internal static readonly string prepareIndexes = $"""
        CREATE INDEX IF NOT EXISTS idx_discs_Artist ON discs(Artist); CREATE INDEX IF NOT EXISTS idx_discs_DiscID ON discs(DiscID);
        CREATE INDEX IF NOT EXISTS idx_songs_Band ON songs(Band); CREATE INDEX IF NOT EXISTS idx_songs_Released ON songs(Released);
        {Market.Each(r => $"DROP INDEX IF EXISTS idx_songs_streams_{r}; DROP INDEX IF EXISTS idx_songs_stream_chart_{r};", " ")}
        """;

    /// <summary>Adds the week to every release: its songs' streams by region, and the totals.</summary>
    public static bool AddWeektoDiscs()
    {
        Slices.Run(AddWeekSteps());
        return true;
    }

    /// <summary>Adds the week to every release, in steps that each fit into a frame.</summary>
    public static IEnumerable<Action> AddWeekSteps() => Slices.Of("Discs", "DiscID", addWeekToDiscs);

    /// <summary>What came out this week takes part from the next one.</summary>
    public static void updateChartEligible() => Db.Execute($"""
        UPDATE songs SET isChartEligible = 1 WHERE Released = true AND (isChartEligible = 0 OR isChartEligible IS NULL);
        UPDATE discs SET isChartEligible = 1, {Market.Each(r => $"ChartLW{r} = ChartTW{r}, ChartTW{r} = NULL")} WHERE Released = true AND (isChartEligible = 0 OR isChartEligible IS NULL);
        UPDATE Songs SET SingleReleased = true WHERE Player = 1 AND COALESCE(SingleReleased, false) = false AND EXISTS (
            SELECT 1 FROM Discs d WHERE d.Artist = Songs.Band AND d.Title = Songs.Song AND d.DiscFormat = 'Single'
                AND d.isChartEligible = 1 AND d.Released = 1 AND d.Player = 1);
        """);
}
