/*
 * Ranks albums and EPs in each scope by the week's units, summed over the editions of a release.
 * Calculate empties its temporary tables, counts the units, ranks scope by scope into album_ranks,
 * and only then writes all places to Discs together.
 */
namespace KEL;

/// <summary>Albums and EPs. All editions of a release count together, on its main disc.</summary>
public static class AlbumCharts
{
    /// <summary>Places of the longest chart, the albums of the USA.</summary>
    public const int LongChart = 200;

    private static readonly string tables = $"""
        CREATE TEMP TABLE IF NOT EXISTS album_units (GroupID INTEGER PRIMARY KEY, {ChartPosition.Each(s => s + " REAL")});
        CREATE TEMP TABLE IF NOT EXISTS album_ranks (DiscID INTEGER PRIMARY KEY, {ChartPosition.Each(s => $"Rank{s} INTEGER")});
        DELETE FROM album_units; DELETE FROM album_ranks;
        """;

    /// <summary>
    /// A disc without a group forms its own. Values go in by position, in the order of
    /// ChartPosition.Scopes, as the table was created. A retired release with no newer edition that
    /// counts gets NULL, which the ranking leaves out.
    /// </summary>
    private static readonly string countAlbumUnits = $"""
        INSERT INTO album_units
        SELECT COALESCE(GroupDiscID, DiscID), {ChartPosition.Each(s => ChartPosition.OfEditions(ChartPosition.OfDisc(s).IsRetired, ChartPoints.OfAlbum(s)))}
        FROM Discs WHERE DiscFormat IN ('Album', 'EP') AND isChartEligible = 1 GROUP BY COALESCE(GroupDiscID, DiscID)
        """;

    private static readonly string writeRanks = $"""
        UPDATE Discs SET {ChartPosition.Each(s => ChartPosition.OfDisc(s).Set())}
        FROM album_ranks WHERE Discs.DiscID = album_ranks.DiscID;
        {SingleCharts.RollGlobal("Discs", "DiscID", "Chart", "DiscFormat IN ('Album', 'EP')", "SELECT DiscID FROM album_ranks")}
        """;

    public static void Calculate()
    {
        Db.Execute(tables);
        Db.Execute(countAlbumUnits);
        foreach (var scope in ChartPosition.Scopes)
        {
            // Equal units go to the lower GroupID first, so 500, 500 and 300 give 1, 2 and 3. A
            // release already ranked in another scope has its row, and only this scope's column is
            // set.
            Db.Execute($"""
                INSERT INTO album_ranks (DiscID, Rank{scope})
                SELECT GroupID, ROW_NUMBER() OVER (ORDER BY {scope} DESC, GroupID) FROM album_units WHERE {scope} > 0 ORDER BY {scope} DESC, GroupID LIMIT {(scope == "USA" ? LongChart : ChartPosition.Last)}
                ON CONFLICT (DiscID) DO UPDATE SET Rank{scope} = excluded.Rank{scope}
                """);
        }

        Db.Execute(writeRanks);
    }
}
