namespace KEL;

/// <summary>How a platform's songs and releases are read. Songs and releases find each other by their links, never by titles.</summary>
internal static class PlatformSql
{
    private const string Links = "(SELECT DiscID, SongID FROM AllSongsDiscs UNION ALL SELECT DiscID, SongID FROM AllSongsDiscsNPCs)";

    public static string LastWeek(MarketPlatform platform) => StreamingStatsSql.SumRegions("s." + platform.Weekly);
    public static string AllTime(MarketPlatform platform) => StreamingStatsSql.SumRegions("s.total" + platform.Name);

    /// <summary>How many songs a release of the alias d holds.</summary>
    public const string Tracks =
        "(SELECT COUNT(*) FROM (SELECT SongID FROM AllSongsDiscs WHERE DiscID = d.DiscID UNION SELECT SongID FROM AllSongsDiscsNPCs WHERE DiscID = d.DiscID)) AS tracks";

    /// <summary>What a row shows of the release that <see cref="Of"/> joined.</summary>
    public const string Release =
        "COALESCE(d.Title, a.Title) AS Title, COALESCE(d.Genre, a.Genre) AS Genre, COALESCE(d.DiscFormat, a.DiscFormat) AS DiscFormat, COALESCE(d.yearRelease, a.yearRelease) AS yearRelease";

    /// <summary>Joins the release of this id, as d while it lives and as a from the archive: of the view of both SQLite would read all releases first.</summary>
    public static string Of(string disc) => $"LEFT JOIN Discs d ON d.DiscID = {disc} LEFT JOIN DiscsArchive a ON a.DiscID = {disc}";

    /// <summary>Songs with the release that they first came out on.</summary>
    /// <param name="picked">SELECT ... FROM ... AS ranked songs, with SongID, Song, Band and figures. A LIMIT at its end keeps their order.</param>
    public static string WithReleases(string picked) => $"""
        SELECT s.*, {Release} FROM (SELECT s.*,
            (SELECT MIN(DiscID) FROM (SELECT DiscID FROM AllSongsDiscs WHERE SongID = s.SongID UNION ALL SELECT DiscID FROM AllSongsDiscsNPCs WHERE SongID = s.SongID) l
                WHERE EXISTS (SELECT 1 FROM AllDiscs x WHERE x.DiscID = l.DiscID AND x.Released = true)) AS DiscID FROM ({picked}) s) s {Of("s.DiscID")}
        """;

    /// <summary>Releases that hold a song of the act which is listed on the platform.</summary>
    /// <param name="formats">Quoted, as of an IN.</param>
    /// <param name="isPopular">What was heard last week, the most first, else all from the newest on.</param>
    public static string ReleasesOf(MarketPlatform platform, string formats, bool isPopular = false)
    {
        var heard = $"(SELECT SUM({LastWeek(platform)}) FROM songsdiscsNPCs l JOIN Songs s ON s.SongID = l.SongID WHERE l.DiscID = d.DiscID)";
        return $"""
            SELECT d.DiscID, d.Title, d.Artist AS Band, d.Genre, d.DiscFormat, d.yearRelease, {Tracks} FROM AllDiscs d
            WHERE d.Released = true AND d.DiscFormat IN ({formats}) AND d.DiscID IN
                (SELECT l.DiscID FROM AllSongs s JOIN {Links} l ON l.SongID = s.SongID WHERE s.Band = ? AND s.{platform.Listed} = 1)
                {(isPopular ? $"AND {heard} > 0 ORDER BY {heard} DESC," : "ORDER BY")} d.WkRelease DESC, d.DiscID DESC
            """;
    }

    public static string TracksOf(MarketPlatform platform) => $"""
        SELECT s.SongID, s.Song, s.Band, s.Genre, {AllTime(platform)} AS Streams FROM AllSongs s
        JOIN (SELECT SongID, MIN(TrackNumber) AS Place FROM
            (SELECT SongID, TrackNumber FROM AllSongsDiscs WHERE DiscID = ?1 UNION ALL SELECT SongID, TrackNumber FROM AllSongsDiscsNPCs WHERE DiscID = ?1) GROUP BY SongID) l
            ON l.SongID = s.SongID
        WHERE s.{platform.Listed} = 1 ORDER BY l.Place, s.AlbumOrder, s.SongID
        """;
}
