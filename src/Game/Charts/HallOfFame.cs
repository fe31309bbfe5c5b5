/*
 * Rebuilds the Points table from the released records in AllDiscs. Rows whose legend is 0 are
 * deleted and counted anew per artist; other rows keep their counts, but the points are worked out
 * again for the whole table.
 */
namespace KEL;

/// <summary>Who has earned a place in music's memory, the player among them.</summary>
internal static class HallOfFame
{
    /// <summary>
    /// An uncharted region holds 0, which would win the MIN, so it becomes 999: peaks of 0, 12 and
    /// 5 give 5.
    /// </summary>
    private static readonly string bestPeak = $"MIN({Market.Each(region => $"COALESCE(NULLIF(ChartPeak{region}, 0), 999)")})";

    // A record counts as long as anybody remembers it, also when it has left the shops.
    private static readonly string countPoints = $"""
        DELETE FROM Points WHERE legend = 0;
        WITH records AS (
            SELECT Artist, DiscFormat, TotalSalesLocal + TotalSalesUSA + TotalSalesUK + TotalSalesEU AS Sold, {bestPeak} AS Peak
            FROM AllDiscs WHERE Released = 1 AND Artist IS NOT NULL)
        INSERT INTO Points (artist, salesAlbum, numOneAlbum, topTenAlbum, topFortyAlbum, salesSingle, numOneSingle, topTenSingle, topFortySingle, legend)
        SELECT Artist, {CountOf("Album")}, {CountOf("Single")}, 0 FROM records GROUP BY Artist;
        UPDATE Points SET points = salesAlbum / 10000 + numOneAlbum * 100 + topTenAlbum * 10 + topFortyAlbum * 2
            + salesSingle / 40000 + numOneSingle * 25 + topTenSingle * 2.5 + topFortySingle * 0.5
        """;

    public static void Calculate() => Db.InTransaction(() => Db.Execute(countPoints));

    /// <summary>
    /// The counts overlap: an album with 500,000 sold that peaked at 1 earns 50 + 100 + 10 + 2 =
    /// 162 points.
    /// </summary>
    private static string CountOf(string format) => $"""
        COALESCE(SUM(Sold) FILTER (WHERE DiscFormat = '{format}'), 0), COUNT(*) FILTER (WHERE DiscFormat = '{format}' AND Peak = 1),
        COUNT(*) FILTER (WHERE DiscFormat = '{format}' AND Peak <= 10), COUNT(*) FILTER (WHERE DiscFormat = '{format}' AND Peak <= 40)
        """;
}
