/*
 * Ranks singles and loose songs together for each scope, passing the work from step to step
 * through temporary tables. Leads and versions are found first, then points are counted in
 * single_points, ranked into single_ranks and written back to Discs and Songs. IsSong tells the
 * two kinds of ID apart: 0 with a DiscID, 1 with a SongID. The tables chart_songs and
 * chart_versions must be filled beforehand, and the steps must run in order on one connection,
 * because SQLite shows temporary tables only to the connection that made them.
 */
namespace KEL;

/// <summary>Singles, and songs that lead no single. In the Americas radio counts too.</summary>
public static class SingleCharts
{
    /// <summary>
    /// The tables outlive a run on the same connection, so they are emptied here; otherwise last
    /// week's leads and ranks would mix with the new ones. IsSong belongs to the key because a disc
    /// and a song may have the same number.
    /// </summary>
    private static readonly string tables = $"""
        CREATE TEMP TABLE IF NOT EXISTS single_leads (DiscID INTEGER PRIMARY KEY, SongID INTEGER, RootID INTEGER);
        CREATE INDEX IF NOT EXISTS temp.single_leads_song ON single_leads(SongID);
        CREATE TEMP TABLE IF NOT EXISTS single_entries (DiscID INTEGER PRIMARY KEY, RootID INTEGER, {ChartPosition.Each(s => s + " INTEGER")});
        CREATE TEMP TABLE IF NOT EXISTS chart_representatives (RootID INTEGER PRIMARY KEY, DiscID INTEGER);
        CREATE TEMP TABLE IF NOT EXISTS single_points (IsSong INTEGER, ID INTEGER, {ChartPosition.Each(s => s + " REAL")}, PRIMARY KEY (IsSong, ID)) WITHOUT ROWID;
        CREATE TEMP TABLE IF NOT EXISTS single_ranks (IsSong INTEGER, ID INTEGER, {ChartPosition.Each(s => $"Rank{s} INTEGER")}, PRIMARY KEY (IsSong, ID)) WITHOUT ROWID;
        DELETE FROM single_leads; DELETE FROM single_entries; DELETE FROM chart_representatives; DELETE FROM single_points; DELETE FROM single_ranks;
        """;

    /// <summary>
    /// A lead song that is a version is filed under its original's RootID, any other under its own
    /// SongID. The later statements read single_leads, so it must be filled first. Only roots with
    /// at least two singles get rows in single_entries; a lone single needs no joining.
    /// </summary>
    private static readonly string findLeads = $"""
        INSERT INTO single_leads (DiscID, SongID, RootID)
        WITH {RemixChartingService.LeadCtes}
        SELECT DiscID, SongID, COALESCE((SELECT v.RootID FROM chart_versions v WHERE v.SongID = lead_songs.SongID), SongID) FROM lead_songs;
        INSERT INTO chart_representatives {RemixChartingService.Representatives};
        INSERT INTO single_entries
        SELECT d.DiscID, l.RootID, {ChartPosition.Each(s => RemixChartingService.EntryOf(ChartPosition.OfDisc(s).IsRetired))}
        FROM single_leads l JOIN Discs d ON d.DiscID = l.DiscID
        WHERE l.RootID IN (SELECT RootID FROM single_leads GROUP BY RootID HAVING COUNT(*) > 1);
        """;

    /// <summary>
    /// The left join keeps singles that have no radio row. Their missing columns count as 0, since
    /// a single NULL would make the whole sum NULL.
    /// </summary>
    private static readonly string countDiscPoints = $"""
        INSERT INTO single_points
        SELECT 0, d.DiscID, {ChartPosition.Each(s => $"SUM({ChartPoints.OfSingle(s, column => $"COALESCE({column}, 0)")})")}
        FROM Discs d LEFT JOIN DiscsRadio r ON r.DiscID = d.DiscID
        WHERE d.DiscFormat = 'Single' AND d.Released = 1 AND d.isChartEligible = 1
        GROUP BY d.DiscID
        """;

    /// <summary>
    /// Songs that lead a single themselves are left out. The others go to the single that
    /// represents their root, or stand as a song under the RootID if there is none. If disc 7 has
    /// 100 points and a version of its song brings 40, the conflict clause makes that 140.
    /// </summary>
    private static readonly string countSongPoints = $"""
        INSERT INTO single_points
        SELECT e.DiscID IS NULL, COALESCE(e.DiscID, s.RootID), {ChartPosition.Each(s => $"SUM({ChartPoints.OfTrack(s, region => "s." + region)})")}
        FROM chart_songs s LEFT JOIN chart_representatives e ON e.RootID = s.RootID
        WHERE NOT EXISTS (SELECT 1 FROM single_leads l WHERE l.SongID = s.SongID)
        GROUP BY 1, 2
        ON CONFLICT (IsSong, ID) DO UPDATE SET {ChartPosition.Each(s => $"{s} = {s} + excluded.{s}")}
        """;

    // An entry's own row says whether it was retired. Tracks go with their single.
    private static readonly string dropRecurrent = $"""
        UPDATE single_points SET {ChartPosition.Each(s => $"{s} = CASE WHEN {ChartPosition.OfDisc(s).IsRetired} THEN 0 ELSE {s} END")}
        FROM Discs d WHERE IsSong = 0 AND d.DiscID = ID;
        UPDATE single_points SET {ChartPosition.Each(s => $"{s} = CASE WHEN c.Retired & {ChartInput.RetiredBit(s)} THEN 0 ELSE single_points.{s} END")}
        FROM chart_songs c WHERE IsSong = 1 AND c.SongID = ID AND c.Retired > 0;
        """;

    /// <summary>All singles of a song count as one, on each chart the first that can still be there.</summary>
    private static readonly string joinVersions = $"""
        INSERT OR REPLACE INTO single_points
        SELECT 0, e.DiscID, {ChartPosition.Each(s => $"SUM(CASE WHEN v.{s} = e.DiscID THEN p.{s} END)")}
        FROM single_entries e JOIN single_entries v ON v.RootID = e.RootID JOIN single_points p ON p.IsSong = 0 AND p.ID = v.DiscID GROUP BY e.DiscID
        """;

    /// <summary>
    /// Ranked singles get their new positions, then RollGlobal moves on those that are in no
    /// ranking. The last update must follow both: where several singles share a song, it sets this
    /// week's position to 0 on each chart that another of them represents.
    /// </summary>
    private static readonly string writeSingleRanks = $"""
        UPDATE Discs SET {ChartPosition.Each(s => ChartPosition.OfDisc(s).Set())}
        FROM single_ranks WHERE IsSong = 0 AND Discs.DiscID = single_ranks.ID;
        {RollGlobal("Discs", "DiscID", "Chart", "DiscFormat = 'Single'", "SELECT ID FROM single_ranks WHERE IsSong = 0")}
        UPDATE Discs SET {ChartPosition.Each(s => $"ChartTW{s} = CASE WHEN e.{s} = e.DiscID THEN ChartTW{s} ELSE 0 END")}
        FROM single_entries e WHERE Discs.DiscID = e.DiscID;
        """;

    /// <summary>
    /// Songs and singles were ranked in one list, so their places interlock: a song at 3 means that
    /// no single holds 3 unless they tie.
    /// </summary>
    private static readonly string writeTrackRanks = $"""
        UPDATE Songs SET {ChartPosition.Each(s => ChartPosition.OfTrack(s).Set())}
        FROM single_ranks WHERE IsSong = 1 AND Songs.SongID = single_ranks.ID AND Songs.isChartEligible = 1;
        {RollGlobal("Songs", "SongID", "Track", "true", "SELECT ID FROM single_ranks WHERE IsSong = 1")}
        """;

    // Songs that stand behind a single, or behind the original that they are a version of.
    private static readonly string hideTracks = $"""
        UPDATE Songs SET {ChartPosition.Each(s => $"TrackTW{s} = 0")}
        WHERE (SongID IN (SELECT SongID FROM chart_versions) OR SongID IN (SELECT RootID FROM chart_representatives))
            AND ({ChartPosition.Each(s => $"TrackTW{s} IS NOT 0", " OR ")})
        """;

    /// <summary>
    /// Runs the whole calculation in one go, for callers that don't spread the steps out.
    /// </summary>
    public static void Calculate()
    {
        foreach (var step in Steps())
            step();
    }

    /// <summary>
    /// Enumerating runs nothing; the caller must invoke each action before it goes on to the next,
    /// as each relies on the tables its predecessors left.
    /// </summary>
    public static IEnumerable<Action> Steps()
    {
        yield return () =>
        {
            Db.Execute(tables);
            Db.Execute(findLeads);
        };
        yield return () =>
        {
            // Discs come first so that songs can add to their rows. Retired entries are set to 0
            // before versions are joined, or their points would flow into the single that stands
            // for the song.
            Db.Execute(countDiscPoints);
            Db.Execute(countSongPoints);
            Db.Execute(dropRecurrent);
            Db.Execute(joinVersions);
        };
        yield return () =>
        {
            foreach (var scope in ChartPosition.Scopes)
                Rank(scope);
        };
        yield return () => Db.Execute(writeSingleRanks);
        yield return () => Db.Execute(writeTrackRanks);
        yield return () => Db.Execute(hideTracks);
        yield return ChartNews.TellOfPlayersSingles;
        yield return ChartNews.TellOfNewPeaks;
    }

    /// <summary>
    /// Equal points share a place and the next one is skipped: 9, 7, 7, 5 gives 1, 2, 2, 4. The
    /// threshold is the score at the last place, so ties there all get in and the chart can be
    /// longer than ChartPosition.Last. With fewer rows the threshold is 0. The upsert lets each
    /// scope fill its own column of a row that another scope began.
    /// </summary>
    private static void Rank(string scope) => Db.Execute($"""
        INSERT INTO single_ranks (IsSong, ID, Rank{scope})
        SELECT IsSong, ID, RANK() OVER (ORDER BY {scope} DESC) FROM single_points
        WHERE {scope} > 0 AND {scope} >= COALESCE((SELECT {scope} FROM single_points ORDER BY {scope} DESC LIMIT 1 OFFSET {ChartPosition.Last - 1}), 0)
        ON CONFLICT (IsSong, ID) DO UPDATE SET Rank{scope} = excluded.Rank{scope}
        """);

    /// <summary>Who left the world's charts keeps its last position as last week's.</summary>
    public static string RollGlobal(string table, string id, string family, string which, string ranked) => $"""
        UPDATE {table} SET {family}LWGlobal = {family}TWGlobal, {family}TWGlobal = NULL, {family}LWGlobalExcUSA = {family}TWGlobalExcUSA, {family}TWGlobalExcUSA = NULL
        WHERE isChartEligible = 1 AND {which}
            AND ({family}LWGlobal IS NOT NULL OR {family}TWGlobal IS NOT NULL OR {family}LWGlobalExcUSA IS NOT NULL OR {family}TWGlobalExcUSA IS NOT NULL)
            AND {id} NOT IN ({ranked});
        """;
}
