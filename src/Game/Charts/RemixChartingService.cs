namespace KEL;

/// <summary>The charts take all versions of a song as one entry: remixes, remasters, and the same song on several singles.</summary>
public static partial class RemixChartingService
{
    public const string CountsTowardOriginal = "Counts Toward Original";

    /// <summary>What a player reads of it.</summary>
    public const string Note = $"Chart Treatment: {CountsTowardOriginal}\nReason: {SameSong}";

    private const string SameSong = "Version of the same song";
    private const string MinorEdit = "Minor edit only";

    /// <summary>The song that a single is about: the one of its title, else its first track.</summary>
    public const string LeadCtes = """
        single_candidates AS (
            SELECT d.DiscID, s.SongID, d.Title, s.Song, l.TrackNumber
            FROM Discs d JOIN songsdiscs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID
            WHERE d.DiscFormat = 'Single' AND d.Released = 1 AND s.Band = d.Artist
            UNION ALL
            SELECT d.DiscID, s.SongID, d.Title, s.Song, NULL
            FROM Discs d JOIN Songs s ON s.Band = d.Artist AND s.Song = d.Title
            WHERE d.DiscFormat = 'Single' AND d.Released = 1 AND NOT EXISTS (SELECT 1 FROM songsdiscs l WHERE l.DiscID = d.DiscID)),
        lead_songs AS (
            SELECT DiscID, SongID FROM (
                SELECT DiscID, SongID, ROW_NUMBER() OVER (PARTITION BY DiscID ORDER BY Song <> Title, COALESCE(TrackNumber, 2147483647), SongID) AS place
                FROM single_candidates)
            WHERE place = 1)
        """;

    /// <summary>The single with which tracks of the same song chart, of those in <c>single_leads</c>: the original's own, else the oldest.</summary>
    public const string Representatives = """
        SELECT RootID, DiscID FROM (
            SELECT l.RootID, l.DiscID, ROW_NUMBER() OVER (PARTITION BY l.RootID ORDER BY l.SongID <> l.RootID, l.DiscID) AS place
            FROM single_leads l JOIN Discs d ON d.DiscID = l.DiscID WHERE d.isChartEligible = 1)
        WHERE place = 1
        """;

    /// <summary>Maps every disc and every song to its chart entry, wherever that has been.</summary>
    public static readonly string IdentityCtes = IdentityOn("false");

    /// <summary>
    /// The same for one chart. A song's root is the original at the end of its chain of versions or, where that isn't out or is
    /// archived, the oldest version that is out; a single's lead song names the entry that it belongs to.
    /// </summary>
    /// <param name="isOver">SQL of whether a single has left the chart for good.</param>
    public static string IdentityOn(string isOver) => $"""
         version_edges AS (
            SELECT remixSongId AS SongID, originalSongId AS OriginalID FROM SongRemixes WHERE countsTowardOriginal = 1
            UNION SELECT remasteredSongId, originalSongId FROM SongRemasters),
        version_paths(SongID, RootID, Depth, Visited) AS (
            SELECT DISTINCT SongID, SongID, 0, ',' || SongID || ',' FROM version_edges
            UNION ALL
            SELECT p.SongID, e.OriginalID, p.Depth + 1, p.Visited || e.OriginalID || ','
            FROM version_paths p JOIN version_edges e ON e.SongID = p.RootID
            WHERE p.Depth < 32 AND instr(p.Visited, ',' || e.OriginalID || ',') = 0),
        version_chains AS MATERIALIZED (
            SELECT v.SongID, CASE WHEN o.Released = 1 THEN v.RootID
                ELSE COALESCE(MIN(CASE WHEN s.Released = 1 THEN v.SongID END) OVER (PARTITION BY v.RootID), v.RootID) END AS RootID
            FROM (SELECT SongID, RootID, ROW_NUMBER() OVER (PARTITION BY SongID ORDER BY Depth DESC, RootID) AS place FROM version_paths) v
                JOIN Songs s ON s.SongID = v.SongID LEFT JOIN Songs o ON o.SongID = v.RootID
            WHERE v.place = 1),
        version_roots AS MATERIALIZED (
            SELECT s.SongID, COALESCE(c.RootID, s.SongID) AS RootID FROM Songs s LEFT JOIN version_chains c ON c.SongID = s.SongID),
        {LeadCtes},
        single_leads AS MATERIALIZED (SELECT l.DiscID, l.SongID, r.RootID FROM lead_songs l JOIN version_roots r ON r.SongID = l.SongID),
        chart_representatives AS MATERIALIZED ({Representatives}),
        remix_chart_identity AS MATERIALIZED (
            SELECT 'Disc' AS Source, d.DiscID AS ID, 'Disc' AS ChartSource, {EntryOf(isOver)} AS ChartID FROM Discs d LEFT JOIN single_leads l ON l.DiscID = d.DiscID
            UNION ALL
            SELECT 'Song', v.SongID, CASE WHEN r.DiscID IS NULL THEN 'Song' ELSE 'Disc' END, COALESCE(r.DiscID, v.RootID)
            FROM version_roots v LEFT JOIN chart_representatives r ON r.RootID = v.RootID)
        """;

    /// <summary>
    /// The disc under which a single (alias d, its lead l) charts: of all singles of the song the original's own, else the oldest.
    /// One that has left the chart for good makes room for the next, and stays an entry of its own.
    /// </summary>
    public static string EntryOf(string isOver) => $"""
        CASE WHEN l.RootID IS NULL OR {isOver} THEN d.DiscID
            ELSE FIRST_VALUE(d.DiscID) OVER (PARTITION BY l.RootID ORDER BY {isOver} IS TRUE, d.isChartEligible IS NOT 1, l.SongID <> l.RootID, d.DiscID) END
        """;

    /// <summary>Leaves out discs that are not their own chart entry (alias d).</summary>
    public const string DiscChartExclusion =
        " AND NOT EXISTS (SELECT 1 FROM remix_chart_identity ci WHERE ci.Source = 'Disc' AND ci.ID = d.DiscID AND (ci.ChartSource <> 'Disc' OR ci.ChartID <> d.DiscID)) ";

    /// <summary>Leaves out songs that are not their own chart entry (alias s).</summary>
    public const string SongChartExclusion =
        " AND NOT EXISTS (SELECT 1 FROM remix_chart_identity ci WHERE ci.Source = 'Song' AND ci.ID = s.SongID AND (ci.ChartSource <> 'Song' OR ci.ChartID <> s.SongID)) ";

    private static readonly string bestEver = $"""
        WITH RECURSIVE links(Made, Source) AS (SELECT remixSongId, originalSongId FROM SongRemixes WHERE countsTowardOriginal = 1 UNION SELECT remasteredSongId, originalSongId FROM SongRemasters),
            family(SongID) AS (SELECT ?1 UNION SELECT CASE WHEN Made = SongID THEN Source ELSE Made END FROM family JOIN links ON SongID IN (Made, Source)),
            places(Place) AS (
                SELECT {ChartPosition.BestEver(ChartPosition.OfTrack)} FROM AllSongs WHERE SongID IN (SELECT SongID FROM family)
                UNION SELECT {ChartPosition.BestEver(ChartPosition.OfStreams, Regions.Codes)} FROM AllSongs WHERE SongID IN (SELECT SongID FROM family)
                UNION SELECT {ChartPosition.BestEver(ChartPosition.OfDisc)} FROM AllDiscs WHERE DiscFormat = 'Single' AND DiscID IN (
                    SELECT DiscID FROM AllSongsDiscs WHERE SongID IN (SELECT SongID FROM family) UNION SELECT DiscID FROM AllSongsDiscsNPCs WHERE SongID IN (SELECT SongID FROM family)))
        SELECT COALESCE(MIN(Place), 0) FROM places WHERE Place > 0
        """;

    /// <summary>The discs under which a single charts, in the order of the charts; none before it is out.</summary>
    private static readonly string entriesOf = $"""
        WITH RECURSIVE {IdentityCtes}, entries AS (
            SELECT d.DiscID, json_array({ChartPosition.Each(s => EntryOf(ChartPosition.OfDisc(s).WasRetired))}) AS OnEach
            FROM single_leads l JOIN Discs d ON d.DiscID = l.DiscID WHERE l.RootID = (SELECT RootID FROM single_leads WHERE DiscID = ?1))
        SELECT value FROM entries, json_each(OnEach) WHERE DiscID = ?1
        """;

    /// <summary>The chart treatment of a remix that is being made.</summary>
    public static RemixChartingDecision Evaluate(RemixTempData? remixData, int existingRemixCount) => remixData is null
        ? new RemixChartingDecision(CountsTowardOriginal, MinorEdit, false, 1)
        : new RemixChartingDecision(CountsTowardOriginal, SameSong, false, CalculatePromotionalReturnMultiplier(existingRemixCount, false));

    /// <summary>Each remix of a song makes promoting the next one worth less.</summary>
    public static double CalculatePromotionalReturnMultiplier(int existingRemixCount, bool isSeparateChartEntry) =>
        existingRemixCount < 1 ? 1 : Math.Max(0.25, Math.Pow(isSeparateChartEntry ? 0.93 : 0.85, existingRemixCount));

    /// <summary>For a single the disc that carries its chart entry; any other disc is its own.</summary>
    public static Discs? GetChartDisc(Discs? release)
    {
        if (release is not { DiscFormat: "Single" })
            return release;
        return Db.QueryFirstRecord<Discs>($"WITH RECURSIVE {IdentityCtes} SELECT d.* FROM Discs d JOIN remix_chart_identity ci ON d.DiscID = ci.ChartID WHERE ci.Source = 'Disc' AND ci.ID = ? AND ci.ChartSource = 'Disc' LIMIT 1", release.DiscID) ?? release;
    }

    /// <summary>Where a single stands on each chart: with all versions of its song, or for itself once it has left that chart for good.</summary>
    public static IEnumerable<ChartStanding> StandingsOf(Discs single)
    {
        var entries = ChartPosition.Scopes.Zip(Db.Query<int>(entriesOf, single.DiscID)).ToDictionary();
        return entries.Count == 0 ? ChartStanding.Of(single.DiscID)
            : entries.Values.Distinct().SelectMany(ChartStanding.Of).Where(standing => entries[standing.Scope] == standing.DiscID);
    }

    /// <summary>The disc whose cover a release shows: a remastered album wears its original's.</summary>
    public static Discs GetArtworkSource(Discs release)
    {
        if (release.DiscFormat == "Single")
            return GetChartDisc(release)!;
        return Db.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE DiscID IN (SELECT originalAlbumDiscId FROM SongRemasters WHERE remasteredAlbumDiscId = ?) LIMIT 1", release.DiscID) ?? release;
    }

    /// <summary>The best place that a song has ever had, with all versions that chart as one: on a single, as an album's track, among the streams. 0 while it never charted.</summary>
    public static int BestEver(int songId) => Db.ExecuteScalar<int>(bestEver, songId);

    /// <summary>How a remix stands on the charts; empty for any other song.</summary>
    public static string GetReleaseLabel(int songId) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM SongRemixes WHERE remixSongId = ?", songId) > 0 ? Note : "";
}

public sealed record RemixChartingDecision(string Treatment, string Reason, bool IsSeparateChartEntry, double PromotionalReturnMultiplier);
