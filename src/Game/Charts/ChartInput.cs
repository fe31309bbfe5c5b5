/*
 * Prepares temporary tables of the week's streams per eligible song, with each song's root version
 * and its retirement from charts. CopyWeekSteps hands out the work as actions that do nothing
 * until called. They must run in order, since the first creates and empties the tables that the
 * later ones fill.
 */
namespace KEL;

/// <summary>
/// The week's figures in narrow tables. A row of songs has some 850 columns; every chart ranks from these copies,
/// so that the wide tables are read once a week.
/// </summary>
internal static class ChartInput
{
    private static readonly string chartTables = $"""
        CREATE TEMP TABLE IF NOT EXISTS chart_versions (SongID INTEGER PRIMARY KEY, RootID INTEGER);
        CREATE TEMP TABLE IF NOT EXISTS chart_songs (SongID INTEGER PRIMARY KEY, RootID INTEGER, Band TEXT, Genre TEXT, Retired INTEGER, {Market.Each(r => r + " INTEGER")});
        CREATE TEMP TABLE IF NOT EXISTS stream_ranks (SongID INTEGER PRIMARY KEY, {Market.Each(r => $"Rank{r} INTEGER")});
        DELETE FROM chart_versions; DELETE FROM chart_songs; DELETE FROM stream_ranks;
        INSERT INTO chart_versions WITH RECURSIVE {RemixChartingService.IdentityCtes} SELECT SongID, RootID FROM version_chains WHERE RootID <> SongID;
        """;

    /// <summary>
    /// chart_versions holds only songs whose root is another, hence the fallback to the song's own
    /// ID. The last two parameters are the slice's first and last SongID, both included.
    /// </summary>
    private static readonly string copySongs = $"""
        INSERT INTO chart_songs
        SELECT s.SongID, COALESCE(v.RootID, s.SongID), s.Band, s.Genre,
            {ChartPosition.Each(scope => $"{RetiredBit(scope)} * COALESCE({ChartPosition.OfTrack(scope).IsRetired}, 0)", " + ")},
            {Market.Each(r => $"COALESCE(s.StreamsLW{r}, 0)")}
        FROM Songs s LEFT JOIN chart_versions v ON v.SongID = s.SongID
        WHERE s.Released = true AND s.isChartEligible = 1 AND s.SongID BETWEEN ? AND ?
        """;

    /// <summary>
    /// One bit per scope, so a song retired in the first and third scopes has 1 + 4 = 5. The scope
    /// must be one of ChartPosition.Scopes.
    /// </summary>
    public static int RetiredBit(string scope) => 1 << Array.IndexOf(ChartPosition.Scopes, scope);

    public static IEnumerable<Action> CopyWeekSteps()
    {
        yield return () => Db.Execute(chartTables);
        foreach (var slice in Slices.Of("Songs", "SongID", copySongs))
            yield return slice;
    }
}
