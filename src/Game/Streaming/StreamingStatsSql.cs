namespace KEL;

/// <summary>
/// Who is heard on Ruveveriv. A listener is counted over the last computed week and the four before it; a featured act is
/// credited with the whole song, as its own act is.
/// </summary>
public static class StreamingStatsSql
{
    private const int StreamsAListener = 20;

    private static readonly string[] credits = ["Band", "Feature1", "Feature2", "Feature3"];

    private static readonly string Window =
        $"({RuveverivCurrentWeek} + COALESCE(StreamsLastWk, 0) + COALESCE(StreamsTwoWksAgo, 0) + COALESCE(StreamsThreeWksAgo, 0) + COALESCE(StreamsFourWksAgo, 0))";

    /// <summary>A song's Ruveveriv streams of the last computed week.</summary>
    public static string RuveverivCurrentWeek => SumRegions("StreamsLWRuveverivPremium");

    /// <summary>Moves the window on by a week, in the statement that writes the new one: each value is read as it was before.</summary>
    public static string RuveverivHistoryAssignments => $"""
        StreamsFourWksAgo = COALESCE(StreamsThreeWksAgo, 0), StreamsThreeWksAgo = COALESCE(StreamsTwoWksAgo, 0),
        StreamsTwoWksAgo = COALESCE(StreamsLastWk, 0), StreamsLastWk = {RuveverivCurrentWeek}
        """;

    /// <summary>One row for each song and each act on it.</summary>
    public static string ListenerWindowByArtist =>
        string.Join(" UNION ALL ", credits.Select(credit => $"SELECT {credit} AS Artist, {Window} AS WindowStreams FROM songs WHERE {credit} IS NOT NULL"));

    /// <summary>Reads each song once: the act is looked for in its credits.</summary>
    public static string MonthlyListenersQuery =>
        $"SELECT COALESCE(SUM({Window}), 0) / {StreamsAListener} AS EstimatedMonthlyListeners FROM songs WHERE ? IN ({string.Join(", ", credits)})";

    public static string WorldRankQuery => $"""
        SELECT YourRank, TotalStreams FROM (
            SELECT Artist, SUM(WindowStreams) AS TotalStreams, ROW_NUMBER() OVER (ORDER BY SUM(WindowStreams) DESC, Artist ASC) AS YourRank
            FROM ({ListenerWindowByArtist}) GROUP BY Artist)
        WHERE Artist = ?
        """;

    public static string TopArtistsQuery => $"""
        SELECT Artist, SUM(WindowStreams) / {StreamsAListener} AS TotalStreams FROM ({ListenerWindowByArtist})
        GROUP BY Artist HAVING SUM(WindowStreams) >= {StreamsAListener} ORDER BY SUM(WindowStreams) DESC, Artist ASC LIMIT 10
        """;

    public static string SumRegions(string columnPrefix) => Market.SumOf(columnPrefix);
}
