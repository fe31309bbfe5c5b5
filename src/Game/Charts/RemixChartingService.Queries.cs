/*
 * Builds the SQL text of the singles, albums and streaming charts, taking places from stored
 * columns and adding up the figures behind them. For singles, EntryTotals declares the total
 * tables, BuildTotalsCte writes each one and OfEntry refers to their columns, so the three must
 * agree on table and column names. Albums are grouped by edition instead, and streams by the root
 * song of all versions. Scopes and regions become parts of column names, so they have to be codes
 * for which such columns exist.
 */
namespace KEL;

/// <summary>Gives the chart screens the figures of whole entries, as the weekly charts rank them. Nothing is run here.</summary>
public static partial class RemixChartingService
{
    /// <summary>
    /// Expects Songs as s and supplies d. The subquery picks one disc, the released one with the
    /// lowest ID, so a song is never listed twice; a song without a disc keeps its row with NULL
    /// cover and release week.
    /// </summary>
    private const string FirstDiscOfSong = """
        LEFT JOIN Discs d ON d.DiscID = (SELECT MIN(cover.DiscID) FROM Discs cover WHERE cover.Artist = s.Band AND cover.Released = 1 AND (
            cover.Title IN (s.AlbumTitle, s.Song, s.DeluxeTitle) OR EXISTS (SELECT 1 FROM songsdiscs link WHERE link.DiscID = cover.DiscID AND link.SongID = s.SongID)))
        """;

    /// <summary>
    /// Summed over Discs only. A sales figure used in SinglesChartQuery must be listed here, or its
    /// column is missing from version_disc_totals.
    /// </summary>
    private static readonly string[] salesFigures = ["SalesLW", "PhysicalLW", "TotalSales", "PhysicalTotal"];
    /// <summary>
    /// Also the test in OfEntry: a column that starts with one of these, such as StreamsLWUSA, is
    /// read from discs and tracks together, while SalesLWUSA comes from discs alone.
    /// </summary>
    private static readonly string[] streamFigures = ["StreamsLW", "TotalStreams"];

    /// <summary>The stored singles chart of a scope: released singles, and album tracks that chart without one, each with the figures of all its versions.</summary>
    public static string SinglesChartQuery(string scope)
    {
        var (chart, track) = (ChartPosition.OfDisc(scope), ChartPosition.OfTrack(scope));
        // World scopes have no radio column in version_radio_totals, so a literal 0 takes its
        // place.
        var radio = ChartPosition.IsWorld(scope) ? "0" : OfEntry("CurrPoints_DIvavEdazu" + scope);
        string Disc(string figure) => ChartPosition.Sum(scope, region => OfEntry(figure + region));
        string Song(string figure) => ChartPosition.Sum(scope, region => $"COALESCE(versionSongs.{figure}{region}, 0)");
        // Identity is resolved for this one chart, so a single retired from it is an entry of its
        // own while the others share theirs. The halves of the UNION match by position and take
        // their names from the first, so a new column must go into both at the same place. Rows
        // are sorted by points computed here, not by the stored place, and the limit applies to
        // both halves together.
        return $"""
            WITH RECURSIVE {IdentityOn(chart.WasRetired)}, {EntryTotals(scope)}
            SELECT 'discs' AS source, d.DiscID, d.AlbumCoverId, d.PlayerAppearsOn, d.Title, d.Artist, d.{chart.ThisWeek} AS ChartTW, d.{chart.Weeks} AS ChartWk, d.{chart.LastWeek} AS ChartLW,
                {Disc("SalesLW")} + {Disc("PhysicalLW")} AS SalesLW, {chart.WeeksAtPeak("d.")} AS PeakWks, d.{chart.Peak} AS Peak, {Disc("StreamsLW")} AS StreamsLW,
                {ChartPoints.OfSingle(scope, OfEntry)} AS tCombined, {radio} AS tRadioAudience,
                {Disc("TotalSales")} + {Disc("PhysicalTotal")} + {Disc("TotalStreams")} / {Market.StreamsPerSingle}.0 AS tTotal, d.weekRelease, d.yearRelease, d.Genre, d.DiscFormat
            FROM Discs d LEFT JOIN version_disc_totals versionDiscs ON versionDiscs.ChartID = d.DiscID
                LEFT JOIN version_track_totals versionTracks ON versionTracks.ChartID = d.DiscID
                LEFT JOIN version_radio_totals versionRadio ON versionRadio.ChartID = d.DiscID
            WHERE d.{chart.ThisWeek} > 0 AND d.DiscFormat = 'Single' AND d.Released = true{DiscChartExclusion}
            UNION
            SELECT 'songs', s.SongID, d.AlbumCoverId, NULL, s.Song, s.Band, s.{track.ThisWeek}, s.{track.Weeks}, s.{track.LastWeek},
                NULL, {track.WeeksAtPeak("s.")}, s.{track.Peak}, {Song("StreamsLW")},
                {ChartPoints.OfTrack(scope, region => $"COALESCE(versionSongs.StreamsLW{region}, 0)")}, 0.0,
                {Song("TotalStreams")} / {Market.StreamsPerSingle}.0, d.weekRelease, d.yearRelease, s.Genre, 'Single'
            FROM Songs s LEFT JOIN version_song_totals versionSongs ON versionSongs.ChartID = s.SongID {FirstDiscOfSong}
            WHERE s.{track.ThisWeek} > 0 AND s.Released = true AND NOT EXISTS (SELECT 1 FROM single_leads lead WHERE lead.SongID = s.SongID){SongChartExclusion}
            ORDER BY tCombined DESC LIMIT {ChartPosition.Last}
            """;
    }

    /// <summary>The stored albums chart of a scope. A deluxe edition counts with its standard edition, and without it once that has left the chart.</summary>
    public static string AlbumsChartQuery(string scope, int places = ChartPosition.Last)
    {
        var chart = ChartPosition.OfDisc(scope);
        string Sum(string figure) => ChartPosition.Sum(scope, region => $"COALESCE({figure}{region}, 0)");
        // Only the week's figures pass through here; tTotal is a plain sum over all editions.
        string Week(string figures) => ChartPosition.OfEditions(chart.WasRetired, figures);
        // An album without GroupDiscID forms its own group. Editions 40 and 41 with GroupDiscID 40
        // make one row with DiscID 40, which stays as long as one of them has a place. The CASE
        // gives NULL for a deluxe edition, so its title is used only when no standard title
        // exists. NULLIF keeps an unset peak from winning: peaks 0 and 7 give 7.
        return $"""
            SELECT COALESCE(GroupDiscID, DiscID) AS GroupID, MAX(AlbumCoverId) AS AlbumCoverId, MAX(PlayerAppearsOn) AS PlayerAppearsOn, MIN(DiscID) AS DiscID,
                COALESCE(MAX(CASE WHEN COALESCE(isDeluxe, 0) = 0 THEN Title END), MAX(Title)) AS Title, Artist, Genre, 'Album' AS DiscFormat,
                MAX({chart.ThisWeek}) AS ChartTW, MAX({chart.Weeks}) AS ChartWk, MAX({chart.LastWeek}) AS ChartLW, MAX({chart.WeeksAtPeak()}) AS PeakWks, MIN(NULLIF({chart.Peak}, 0)) AS Peak,
                {Week($"{Sum("SalesLW")} + {Sum("PhysicalLW")}")} AS SalesLW, {Week(Sum("StreamsLW"))} AS StreamsLW, {Week(ChartPoints.OfAlbum(scope))} AS tCombined,
                SUM({Market.Units(scope)}) AS tTotal
            FROM Discs d WHERE DiscFormat IN ('Album', 'EP') AND Released = true
            GROUP BY GroupID HAVING MAX({chart.ThisWeek}) > 0 ORDER BY MAX({chart.ThisWeek}) LIMIT {places}
            """;
    }

    /// <summary>The stored streaming chart of a region with this week's streams of all versions.</summary>
    public static string StreamingChartQuery(string region)
    {
        // Column names can't be bound as parameters, so the region goes into the text itself; any
        // other name, null included, ends here with an exception.
        if (!Regions.Codes.Contains(region))
            throw new ArgumentException("Unknown streaming chart region", nameof(region));
        // Streams of released, eligible versions are added to their root: 900 for song 5 and 600
        // for its remix 6 show as 1,500 on song 5, beside the stored place of song 5. Roots
        // without a place or without streams this week drop out. The cover's ID is returned under
        // the name tCount.
        return $"""
            WITH RECURSIVE {IdentityCtes}, activity AS (
                SELECT r.RootID, SUM(COALESCE(member.StreamsLW{region}, 0)) AS StreamsLW, SUM(COALESCE(member.TotalStreams{region}, 0)) AS TotalStreams
                FROM version_roots r JOIN Songs member ON member.SongID = r.SongID WHERE member.Released = 1 AND member.isChartEligible = 1 GROUP BY r.RootID)
            SELECT s.SongID, s.Feature1, s.Feature2, s.Feature3, s.Song, s.Band, s.ChartTW{region} AS ChartTW, s.ChartWk{region} AS ChartWk, s.ChartLW{region} AS ChartLW,
                a.StreamsLW, {ChartPosition.OfStreams(region).WeeksAtPeak("s.")} AS PeakWks, s.ChartPeak{region} AS Peak, a.StreamsLW / {Market.StreamsPerSingle}.0 AS SES, a.TotalStreams / {Market.StreamsPerSingle}.0 AS tTotal,
                d.DiscID, d.AlbumCoverId AS tCount, d.weekRelease, d.yearRelease, s.Genre
            FROM activity a JOIN Songs s ON s.SongID = a.RootID LEFT JOIN Discs d ON d.DiscID = (
                SELECT MIN(cover.DiscID) FROM songsdiscs link JOIN Discs cover ON cover.DiscID = link.DiscID WHERE link.SongID = s.SongID AND cover.Released = 1)
            WHERE s.ChartTW{region} > 0 AND a.StreamsLW > 0 ORDER BY a.StreamsLW DESC LIMIT {ChartPosition.Last}
            """;
    }

    /// <summary>The sums of some columns over all members of each entry.</summary>
    public static string BuildTotalsCte(string name, string table, string source, string target, List<string> columns)
    {
        // An empty list, as for radio in world scopes, still needs something to select, or the SQL
        // would be invalid.
        var sums = columns.Count == 0 ? "COUNT(*) AS unused" : string.Join(", ", columns.Select(column => $"SUM(COALESCE(member.{column}, 0)) AS {column}"));
        var isRadio = table == "DiscsRadio";
        // For radio rows, release and eligibility are read from the joined disc.
        var release = isRadio ? "eligible" : "member";
        // The source serves both as the identity's kind and as the prefix of the key column, so
        // Disc joins on DiscID. From Song to Disc it gathers tracks that chart with a single,
        // leaving out lead songs, whose singles are summed in version_disc_totals. Grouping gives
        // one row per entry, so the LEFT JOINs in SinglesChartQuery don't multiply rows.
        return $"{name} AS (SELECT ci.ChartID, {sums} FROM {table} member JOIN remix_chart_identity ci ON ci.Source = '{source}' AND ci.ID = member.{source}ID"
            + (isRadio ? " JOIN Discs eligible ON eligible.DiscID = member.DiscID" : "")
            + $" WHERE ci.ChartSource = '{target}' AND {release}.Released = 1 AND {release}.isChartEligible = 1"
            + (source == "Song" && target == "Disc" ? " AND NOT EXISTS (SELECT 1 FROM single_leads lead WHERE lead.SongID = member.SongID)" : "")
            + " GROUP BY ci.ChartID)";
    }

    /// <summary>What the versions of an entry add up to: its singles, the songs that lead none, and the radio.</summary>
    private static string EntryTotals(string scope)
    {
        // Pairs each figure with each region: StreamsLW and TotalStreams over USA and CA give four
        // columns, from StreamsLWUSA to TotalStreamsCA.
        List<string> Of(IEnumerable<string> figures) => [.. from figure in figures from region in ChartPosition.RegionsOf(scope) select figure + region];
        // SinglesChartQuery joins all four tables by name, so the radio one is declared even when
        // it has no columns to sum.
        return string.Join(", ",
            BuildTotalsCte("version_disc_totals", "Discs", "Disc", "Disc", Of([.. salesFigures, .. streamFigures])),
            BuildTotalsCte("version_song_totals", "Songs", "Song", "Song", Of(streamFigures)),
            BuildTotalsCte("version_track_totals", "Songs", "Song", "Disc", Of(streamFigures)),
            BuildTotalsCte("version_radio_totals", "DiscsRadio", "Disc", "Disc", ChartPosition.IsWorld(scope) ? [] : ["CurrPoints_DIvavEdazu" + scope]));
    }

    /// <summary>A figure of a single with all its versions; what is streamed of tracks without a single counts with it.</summary>
    private static string OfEntry(string column) =>
        column.StartsWith("CurrPoints", StringComparison.Ordinal) ? $"COALESCE(versionRadio.{column}, 0)"
        : streamFigures.Any(column.StartsWith) ? $"(COALESCE(versionDiscs.{column}, 0) + COALESCE(versionTracks.{column}, 0))"
        : $"COALESCE(versionDiscs.{column}, 0)";
}
