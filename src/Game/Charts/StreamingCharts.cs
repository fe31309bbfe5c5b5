/*
 * Ranks songs by streams for each region and writes the places to Songs. Steps gives the order:
 * the week's input is copied, each region fills its column in stream_ranks, all columns are
 * written at once, and versions are set to 0 last.
 */
namespace KEL;

/// <summary>The hundred most streamed songs of each region. A version's streams count for its original.</summary>
internal static class StreamingCharts
{
    private static readonly string writeStreamRanks = $"""
        UPDATE Songs SET {Market.Each(r => ChartPosition.OfStreams(r).SetWhereRanked())}
        FROM stream_ranks WHERE Songs.SongID = stream_ranks.SongID
        """;

    private static readonly string hideVersions =
        $"UPDATE Songs SET {Market.Each(r => $"ChartTW{r} = 0")} WHERE SongID IN (SELECT SongID FROM chart_versions)";

    internal static IEnumerable<(string Name, Action Work)> Steps()
    {
        foreach (var step in ChartInput.CopyWeekSteps())
            yield return ("week.chart.copy", step);
        foreach (var region in Regions.Codes)
            yield return ("week.chart." + region, () => RankStreams(region));
        yield return ("week.chart.write", () => Db.Execute(writeStreamRanks));
        yield return ("week.chart.versions", () => Db.Execute(hideVersions));
    }

    /// <summary>
    /// If an original has 60 streams and its version 50, the original enters with 110. Equal sums
    /// go to the lower RootID, so no place is shared and the limit holds exactly.
    /// </summary>
    private static void RankStreams(string region) => Db.Execute($"""
        INSERT INTO stream_ranks (SongID, Rank{region})
        SELECT RootID, place FROM (
            SELECT RootID, ROW_NUMBER() OVER (ORDER BY SUM({region}) DESC, RootID) AS place FROM chart_songs GROUP BY RootID HAVING SUM({region}) > 0)
        WHERE place <= {ChartPosition.Last}
        ON CONFLICT (SongID) DO UPDATE SET Rank{region} = excluded.Rank{region}
        """);
}
