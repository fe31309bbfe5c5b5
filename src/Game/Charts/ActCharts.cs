/*
 * Ranks artists by the week's sales plus streams converted into units, taken from eligible discs
 * and from the songs in chart_songs, which must be filled beforehand. Calculate moves the old
 * places aside, ranks anew on top of the stored history, then corrects the player's genre. It adds
 * a week to the totals at each call, so it belongs in a week's turn once.
 */
namespace KEL;

/// <summary>All artists of the world by the week's units.</summary>
internal static class ActCharts
{
    // Who has nothing on the market any more leaves the chart and keeps its records.
    private const string PrepareArtists = """
        CREATE TABLE IF NOT EXISTS artists_chart (Artist TEXT, Genre TEXT, CombinedValue REAL, RankGlobal INTEGER, ChartPeak INTEGER, PeakWks INTEGER,
            LWPos INTEGER, WoC INTEGER, CumulativeValue REAL, RawStreams REAL, RawSales REAL, PRIMARY KEY (Artist));
        UPDATE artists_chart SET LWPos = RankGlobal, RankGlobal = NULL WHERE COALESCE(LWPos, RankGlobal) IS NOT NULL;
        """;

    /// <summary>
    /// REPLACE drops the artist's old row, so peak, weeks and running total are read back through
    /// the join. With a peak of 3 held for 2 weeks, place 3 makes it 3 weeks, place 2 starts a new
    /// peak at 1, and place 5 changes neither. Ties share a place.
    /// </summary>
    private static readonly string rankArtists = $"""
        WITH artist_data AS (
            SELECT Artist, Genre, SUM(RawStreams) AS RawStreams, SUM(RawSales) AS RawSales, SUM(CombinedValue) AS CombinedValue FROM (
                SELECT Artist, Genre, Streams AS RawStreams, Sales AS RawSales, Sales + Streams / {Market.StreamsPerSingle} AS CombinedValue FROM (
                    SELECT Artist, Genre, {Market.SumOf("StreamsLW")} AS Streams, {Market.SumOf("SalesLW", "PhysicalLW")} AS Sales
                    FROM Discs WHERE isChartEligible = 1)
                UNION ALL
                SELECT Band, Genre, {Market.Sum(r => r)}, 0, {Market.Sum(r => r)} / {Market.StreamsPerSingle} FROM chart_songs)
            GROUP BY Artist),
        ranked AS (SELECT *, RANK() OVER (ORDER BY CombinedValue DESC) AS place FROM artist_data)
        INSERT OR REPLACE INTO artists_chart (Artist, Genre, CombinedValue, RankGlobal, ChartPeak, PeakWks, LWPos, WoC, CumulativeValue, RawStreams, RawSales)
        SELECT r.Artist, r.Genre, r.CombinedValue, r.place,
            CASE WHEN ac.ChartPeak IS NULL OR r.place < ac.ChartPeak THEN r.place ELSE ac.ChartPeak END,
            CASE WHEN ac.ChartPeak IS NULL OR r.place < ac.ChartPeak THEN 1 ELSE ac.PeakWks + (r.place = ac.ChartPeak) END,
            ac.LWPos, COALESCE(ac.WoC, 0) + 1, COALESCE(ac.CumulativeValue, 0) + r.CombinedValue, r.RawStreams, r.RawSales
        FROM ranked r LEFT JOIN artists_chart ac ON ac.Artist = r.Artist
        """;

    public static void Calculate()
    {
        // Must precede the ranking, which copies LWPos. An artist who drops out keeps the old
        // place there for one week, then has none.
        Db.Execute(PrepareArtists);
        Db.Execute(rankArtists);
        // Only the player records in more than one genre.
        Db.Execute("UPDATE artists_chart SET Genre = ? WHERE Artist = ?", Attributes.genre, GameManager.bandName);
    }
}
