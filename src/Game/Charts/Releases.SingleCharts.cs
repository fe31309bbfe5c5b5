/*
 * Works out the weekly singles charts in SQL over temp tables: it pairs singles with their lead
 * songs, adds up points per chart entry, ranks them per scope and writes the places to Discs and
 * Songs. SingleChartSteps fixes the order, and each stage reads what earlier ones left in the temp
 * tables, so they must run in sequence on one connection. In points and ranks an entry is keyed by
 * IsSong and ID, 0 with a DiscID or 1 with the SongID of a root. chart_songs and chart_versions
 * are only read here and must be filled beforehand.
 */
namespace KEL;

/// <summary>Singles, and songs that lead no single. In the Americas radio counts too.</summary>
public static partial class Releases
{
    /// <summary>
    /// The order matters: the index is the bit tested in chart_songs.Recurrent, so Local is 1, USA
    /// 2 and CA 4. This must also stay above DropRecurrent, because static initializers run in
    /// textual order.
    /// </summary>
    private static readonly string[] RadioRegions = ["Local", "USA", "CA"];
    private static IEnumerable<string> AbroadRegions => Regions.Codes.Where(region => region != "USA");

    /// <summary>
    /// The tables outlive a run on the same connection, hence the DELETEs, without which last
    /// week's points and ranks would count again. The point columns follow ChartPosition.Each, and
    /// the inserts into single_points name no columns, so they must list their values in that same
    /// order.
    /// </summary>
    private static readonly string SingleTables = $"""
        CREATE TEMP TABLE IF NOT EXISTS single_leads_now (DiscID INTEGER PRIMARY KEY, SongID INTEGER, RootID INTEGER, Entry INTEGER);
        CREATE INDEX IF NOT EXISTS temp.single_leads_now_song ON single_leads_now(SongID);
        CREATE TEMP TABLE IF NOT EXISTS chart_entries_now (RootID INTEGER PRIMARY KEY, DiscID INTEGER);
        CREATE TEMP TABLE IF NOT EXISTS single_points (IsSong INTEGER, ID INTEGER, {ChartPosition.Each(s => s + " REAL")}, PRIMARY KEY (IsSong, ID)) WITHOUT ROWID;
        CREATE TEMP TABLE IF NOT EXISTS single_ranks (IsSong INTEGER, ID INTEGER, {ChartPosition.Each(s => $"Rank{s} INTEGER")}, PRIMARY KEY (IsSong, ID)) WITHOUT ROWID;
        DELETE FROM single_leads_now; DELETE FROM chart_entries_now; DELETE FROM single_points; DELETE FROM single_ranks;
        """;

    // The song that a single is about: the one of its title, else its first track.
    private const string FindLeads = """
        INSERT INTO single_leads_now (DiscID, SongID, RootID)
        SELECT DiscID, SongID, COALESCE((SELECT v.RootID FROM chart_versions v WHERE v.SongID = c.SongID), SongID) FROM (
            SELECT DiscID, SongID, ROW_NUMBER() OVER (PARTITION BY DiscID ORDER BY Song <> Title, COALESCE(TrackNumber, 2147483647), SongID) AS place FROM (
                SELECT d.DiscID, s.SongID, d.Title, s.Song, l.TrackNumber
                FROM Discs d JOIN songsdiscs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID
                WHERE d.DiscFormat = 'Single' AND d.Released = 1 AND s.Band = d.Artist
                UNION ALL
                SELECT d.DiscID, s.SongID, d.Title, s.Song, NULL
                FROM Discs d JOIN Songs s ON s.Band = d.Artist AND s.Song = d.Title
                WHERE d.DiscFormat = 'Single' AND d.Released = 1 AND NOT EXISTS (SELECT 1 FROM songsdiscs l WHERE l.DiscID = d.DiscID))) c
        WHERE place = 1;
        INSERT INTO chart_entries_now
        SELECT RootID, DiscID FROM (
            SELECT l.RootID, l.DiscID, ROW_NUMBER() OVER (PARTITION BY l.RootID ORDER BY l.SongID <> l.RootID, l.DiscID) AS place
            FROM single_leads_now l JOIN Discs d ON d.DiscID = l.DiscID WHERE d.isChartEligible = 1)
        WHERE place = 1;
        UPDATE single_leads_now SET Entry = COALESCE((SELECT e.DiscID FROM chart_entries_now e WHERE e.RootID = single_leads_now.RootID), DiscID);
        """;

    /// <summary>
    /// Points of all eligible singles of one song land on its Entry: singles 10 and 12 with Entry
    /// 10 and 300 and 200 points give the row (0, 10) with 500. A single without a lead song counts
    /// under its own DiscID.
    /// </summary>
    private static readonly string CountDiscPoints = $"""
        INSERT INTO single_points
        SELECT 0, COALESCE(l.Entry, d.DiscID), {ChartPosition.Each(s => $"SUM({DiscPoints(s)})")}
        FROM Discs d LEFT JOIN DiscsRadio r ON r.DiscID = d.DiscID LEFT JOIN single_leads_now l ON l.DiscID = d.DiscID
        WHERE d.DiscFormat = 'Single' AND d.Released = 1 AND d.isChartEligible = 1
        GROUP BY COALESCE(l.Entry, d.DiscID)
        """;

    /// <summary>
    /// Songs that lead a single are skipped; the others add to the disc that represents their root,
    /// or form a song row under the root when there is none. The first column is a comparison that
    /// yields IsSong as 0 or 1. On conflict the points are added, so a disc row of 500 and album
    /// tracks worth 40 make 540.
    /// </summary>
    private static readonly string CountSongPoints = $"""
        INSERT INTO single_points
        SELECT e.DiscID IS NULL, COALESCE(e.DiscID, s.RootID), {ChartPosition.Each(s => $"SUM({SongPoints(s)})")}
        FROM chart_songs s LEFT JOIN chart_entries_now e ON e.RootID = s.RootID
        WHERE NOT EXISTS (SELECT 1 FROM single_leads_now l WHERE l.SongID = s.SongID)
        GROUP BY 1, 2
        ON CONFLICT (IsSong, ID) DO UPDATE SET {ChartPosition.Each(s => $"{s} = {s} + excluded.{s}")}
        """;

    // What was retired from radio stays out of the charts in which radio counts.
    private static readonly string DropRecurrent = string.Concat(RadioRegions.Select(region => $"""
        UPDATE single_points SET {region} = 0 WHERE {region} > 0 AND (
            IsSong = 0 AND ID IN (SELECT DiscID FROM Discs WHERE DiscFormat = 'Single' AND RecurrentStatus{region} <> 0)
            OR IsSong = 1 AND ID IN (SELECT SongID FROM chart_songs WHERE Recurrent & {1 << Array.IndexOf(RadioRegions, region)}));

        """));

    /// <summary>
    /// An entry placed in any scope has a row in single_ranks and is passed over by the roll, which
    /// moves the world places of the rest to last week. Singles charting under another disc are set
    /// to 0 last, since the roll would leave NULL in their world places.
    /// </summary>
    private static readonly string WriteSingleRanks = $"""
        UPDATE Discs SET {ChartPosition.Each(s => ChartPosition.OfDisc(s).Set())}
        FROM single_ranks WHERE IsSong = 0 AND Discs.DiscID = single_ranks.ID;
        {RollGlobal("Discs", "DiscID", "Chart", 0, "DiscFormat = 'Single'")}
        UPDATE Discs SET {ChartPosition.Each(s => $"ChartTW{s} = 0")}
        WHERE DiscID IN (SELECT DiscID FROM single_leads_now WHERE Entry <> DiscID);
        """;

    /// <summary>
    /// Song rows are keyed by root, so a version of another song gets no place of its own here.
    /// </summary>
    private static readonly string WriteTrackRanks = $"""
        UPDATE Songs SET {ChartPosition.Each(s => ChartPosition.OfTrack(s).Set())}
        FROM single_ranks WHERE IsSong = 1 AND Songs.SongID = single_ranks.ID AND Songs.isChartEligible = 1;
        {RollGlobal("Songs", "SongID", "Track", 1, "true")}
        """;

    // Songs that stand behind a single, or behind the original that they are a version of.
    private static readonly string HideTracks = $"""
        UPDATE Songs SET {ChartPosition.Each(s => $"TrackTW{s} = 0")}
        WHERE (SongID IN (SELECT SongID FROM chart_versions) OR SongID IN (SELECT RootID FROM chart_entries_now))
            AND ({ChartPosition.Each(s => $"TrackTW{s} IS NOT 0", " OR ")})
        """;

    public static void CalculateSingleCharts120()
    {
        foreach (var step in SingleChartSteps()) step();
    }

    /// <summary>
    /// Yields the steps without running them; the caller has to invoke each in the order given.
    /// </summary>
    private static IEnumerable<Action> SingleChartSteps()
    {
        yield return () =>
        {
            Career.Execute(SingleTables);
            // Needs chart_versions. If single 8 leads remix 6 and single 10 leads its original 5,
            // both have root 5; the original's own single sorts first despite its higher ID, so 10
            // becomes the Entry of both. Only eligible singles can represent a root; without one,
            // each single keeps itself as Entry.
            Career.Execute(FindLeads);
        };
        yield return () =>
        {
            Career.Execute(CountDiscPoints);
            Career.Execute(CountSongPoints);
            // Comes after both counts, which would otherwise add points again, and before the
            // ranking, which takes only points above 0. World points were summed from the regional
            // figures already and stay as they are.
            Career.Execute(DropRecurrent);
        };
        yield return () =>
        {
            foreach (var scope in ChartPosition.Scopes) RankSingles(scope);
        };
        yield return () => Career.Execute(WriteSingleRanks);
        yield return () => Career.Execute(WriteTrackRanks);
        // Has to follow the rolls: IS NOT 0 also matches the NULLs they leave, while rows that are
        // already 0 are not written again.
        yield return () => Career.Execute(HideTracks);
        // Last, because it reads the stored places; singles that chart under another disc are 0 by
        // now and go unreported.
        yield return TellOfPlayersSingles;
    }

    /// <summary>
    /// Ties share a place and leave a gap: 90, 70, 70 and 50 points rank 1, 2, 2 and 4, so a tie at
    /// the end can store more than ChartLength rows. The first scope that places an entry inserts
    /// its row and later ones fill in their own column; a scope without a place stays NULL. The
    /// outer WHERE also keeps SQLite from reading ON CONFLICT as a join condition.
    /// </summary>
    private static void RankSingles(string scope) => Career.Execute($"""
        INSERT INTO single_ranks (IsSong, ID, Rank{scope})
        SELECT IsSong, ID, place FROM (SELECT IsSong, ID, RANK() OVER (ORDER BY {scope} DESC) AS place FROM single_points WHERE {scope} > 0) WHERE place <= {ChartLength}
        ON CONFLICT (IsSong, ID) DO UPDATE SET Rank{scope} = excluded.Rank{scope}
        """);

    /// <summary>Who left the world's charts keeps its last position as last week's.</summary>
    private static string RollGlobal(string table, string id, string family, int isSong, string which) => $"""
        UPDATE {table} SET {family}LWGlobal = {family}TWGlobal, {family}TWGlobal = NULL, {family}LWGlobalExcUSA = {family}TWGlobalExcUSA, {family}TWGlobalExcUSA = NULL
        WHERE isChartEligible = 1 AND {which}
            AND ({family}LWGlobal IS NOT NULL OR {family}TWGlobal IS NOT NULL OR {family}LWGlobalExcUSA IS NOT NULL OR {family}TWGlobalExcUSA IS NOT NULL)
            AND {id} NOT IN (SELECT ID FROM single_ranks WHERE IsSong = {isSong});
        """;

    /// <summary>
    /// Radio regions use a scale of their own: 5,000,000 streams, 7,500 copies and 10 radio points
    /// give 32 + 10 + 14 = 56. The world scopes add up plain copies, also for those regions, so
    /// radio never enters them. The text expects Discs as d and DiscsRadio as r.
    /// </summary>
    private static string DiscPoints(string scope) => scope switch
    {
        ChartPosition.Global => string.Join(" + ", Regions.Codes.Select(Copies)),
        ChartPosition.GlobalExcUSA => string.Join(" + ", AbroadRegions.Select(Copies)),
        _ when RadioRegions.Contains(scope) =>
            $"COALESCE(d.StreamsLW{scope}, 0) / 1000000.0 * 6.4 + (COALESCE(d.SalesLW{scope}, 0) + COALESCE(d.PhysicalLW{scope}, 0)) / 750.0 + 1.4 * COALESCE(r.CurrPoints_DIvavEdazu{scope}, 0)",
        _ => Copies(scope)
    };

    /// <summary>
    /// 150 streams weigh as much as one copy: 1,500 streams, 20 sales and 5 physical copies give
    /// 35. Dividing by 150.0 keeps fractions that integer division would drop.
    /// </summary>
    private static string Copies(string region) => $"COALESCE(d.StreamsLW{region}, 0) / 150.0 + COALESCE(d.SalesLW{region}, 0) + COALESCE(d.PhysicalLW{region}, 0)";

    /// <summary>
    /// Uses the stream weights of DiscPoints, because songs are added to discs and ranked against
    /// them: 3,000,000 gives 19.2 in a radio region and 20,000 elsewhere.
    /// </summary>
    private static string SongPoints(string scope) => scope switch
    {
        ChartPosition.Global => $"({string.Join(" + ", Regions.Codes.Select(region => "s." + region))}) / 150.0",
        ChartPosition.GlobalExcUSA => $"({string.Join(" + ", AbroadRegions.Select(region => "s." + region))}) / 150.0",
        _ when RadioRegions.Contains(scope) => $"s.{scope} / 1000000.0 * 6.4",
        _ => $"s.{scope} / 150.0"
    };
}
