using System.Text.RegularExpressions;

namespace KEL;

/// <summary>Gives the chart screens the figures of whole entries, as the weekly charts rank them. Nothing is run here.</summary>
public static partial class RemixChartingService
{
    /// <summary>How a screen's query names album tracks; the folding replaces it by its own test.</summary>
    public const string IsAlbumTrack = "((s.Single = 0 AND s.Player = 0) OR (s.SingleReleased IS NULL AND s.Player = 1))";

    /// <summary>How a screen's query finds a song's disc by name; the folding replaces it by a join on one disc.</summary>
    public const string DiscOfSong = "LEFT JOIN Discs d ON s.Band = d.Artist AND (s.AlbumTitle = d.Title OR s.Song = d.Title OR s.DeluxeTitle = d.DeluxeAlias OR s.DeluxeTitle = d.Title)";

    private const string Region = "(Local|USA|UK|EU|CA|AF|SK|JP|OC)";

    private const string FirstDiscOfSong = """
        LEFT JOIN Discs d ON d.DiscID = (SELECT MIN(cover.DiscID) FROM Discs cover WHERE cover.Artist = s.Band AND cover.Released = 1 AND (
            cover.Title IN (s.AlbumTitle, s.Song, s.DeluxeTitle) OR EXISTS (SELECT 1 FROM songsdiscs link WHERE link.DiscID = cover.DiscID AND link.SongID = s.SongID)))
        """;

    [GeneratedRegex(@"\((s\.(?:StreamsLW|total)\w+\s*(?:\+\s*s\.(?:StreamsLW|total)\w+\s*)+)\)", RegexOptions.IgnoreCase)]
    private static partial Regex PlatformSum();

    [GeneratedRegex(Region + @"\b")]
    private static partial Regex RegionAtEnd();

    [GeneratedRegex(@"\b(d|s|dr)\.((?:SalesLW|PhysicalLW|StreamsLW\w*|TotalSales|PhysicalTotal|TotalStreams|totalRuveveriv|totalZizivEzive|totalDozuradIvudo|totalRevOdari|totalZorezOruzi|totalRudido|totalRuvozudaDid|totalDudo|CurrPoints_DIvavEdazu)(?:Local|USA|UK|EU|CA|AF|SK|JP|OC))\b", RegexOptions.IgnoreCase)]
    private static partial Regex Figure();

    /// <summary>
    /// Folds all versions of a song into the figures of its entry. A query asks for it by one of the exclusion
    /// conditions; any other comes back as it is. Its aliases are d, s and dr, and it has no WITH clause.
    /// </summary>
    public static string CombineChartQuery(string sql)
    {
        if (!sql.Contains("remix_chart_identity", StringComparison.Ordinal)) return sql;
        sql = PlatformSum().Replace(sql, RegionalSum);
        sql = Regex.Replace(sql, @"/\s*150\b", "/ 150.0");
        sql = sql.Replace(IsAlbumTrack, "NOT EXISTS (SELECT 1 FROM single_leads lead WHERE lead.SongID = s.SongID)").Replace(DiscOfSong, FirstDiscOfSong);
        foreach (var code in Regions.Codes) sql = AddPhysicalSales(AddPhysicalSales(sql, "SalesLW" + code, "PhysicalLW" + code), "TotalSales" + code, "PhysicalTotal" + code);

        var figures = Figure().Matches(sql).Select(match => (Alias: match.Groups[1].Value, Column: match.Groups[2].Value)).ToList();
        List<string> Of(string alias) => [.. figures.Where(figure => figure.Alias == alias).Select(figure => figure.Column).Distinct(StringComparer.OrdinalIgnoreCase)];
        var discs = Of("d");
        var tracks = discs.Where(column => Regex.IsMatch(column, $"^(StreamsLW|TotalStreams){Region}$", RegexOptions.IgnoreCase)).ToList();

        sql = Figure().Replace(sql, match => EntryFigure(match.Groups[1].Value, match.Groups[2].Value, tracks));
        sql = Regex.Replace(sql, @"\bFROM Discs d\b", """
            FROM Discs d LEFT JOIN version_disc_totals versionDiscs ON versionDiscs.ChartID = d.DiscID
                LEFT JOIN version_track_totals versionTracks ON versionTracks.ChartID = d.DiscID
                LEFT JOIN version_radio_totals versionRadio ON versionRadio.ChartID = d.DiscID
            """);
        sql = Regex.Replace(sql, @"\bFROM Songs s\b", "FROM Songs s LEFT JOIN version_song_totals versionSongs ON versionSongs.ChartID = s.SongID");
        return $"""
            WITH RECURSIVE {IdentityCtes},
                {BuildTotalsCte("version_disc_totals", "Discs", "Disc", "Disc", discs)},
                {BuildTotalsCte("version_song_totals", "Songs", "Song", "Song", Of("s"))},
                {BuildTotalsCte("version_track_totals", "Songs", "Song", "Disc", tracks)},
                {BuildTotalsCte("version_radio_totals", "DiscsRadio", "Disc", "Disc", Of("dr"))}
            {sql}
            """;
    }

    /// <summary>The sums of some columns over all members of each entry.</summary>
    public static string BuildTotalsCte(string name, string table, string source, string target, List<string> columns)
    {
        var sums = columns.Count == 0 ? "COUNT(*) AS unused" : string.Join(", ", columns.Select(column => $"SUM(COALESCE(member.{column}, 0)) AS {column}"));
        var isRadio = table == "DiscsRadio";
        var release = isRadio ? "eligible" : "member";
        return $"{name} AS (SELECT ci.ChartID, {sums} FROM {table} member JOIN remix_chart_identity ci ON ci.Source = '{source}' AND ci.ID = member.{source}ID"
            + (isRadio ? " JOIN Discs eligible ON eligible.DiscID = member.DiscID" : "")
            + $" WHERE ci.ChartSource = '{target}' AND {release}.Released = 1 AND {release}.isChartEligible = 1"
            + (source == "Song" && target == "Disc" ? " AND NOT EXISTS (SELECT 1 FROM single_leads lead WHERE lead.SongID = member.SongID)" : "")
            + " GROUP BY ci.ChartID)";
    }

    /// <summary>The stored streaming chart of a region with this week's streams of all versions.</summary>
    public static string StreamingChartQuery(string region)
    {
        if (!Regions.Codes.Contains(region)) throw new ArgumentException("Unknown streaming chart region", nameof(region));
        return $"""
            WITH RECURSIVE {IdentityCtes}, activity AS (
                SELECT r.RootID, SUM(COALESCE(member.StreamsLW{region}, 0)) AS StreamsLW, SUM(COALESCE(member.TotalStreams{region}, 0)) AS TotalStreams
                FROM version_roots r JOIN Songs member ON member.SongID = r.SongID WHERE member.Released = 1 AND member.isChartEligible = 1 GROUP BY r.RootID)
            SELECT s.SongID, s.Feature1, s.Feature2, s.Feature3, s.Song, s.Band, s.ChartTW{region} AS ChartTW, s.ChartWk{region} AS ChartWk, s.ChartLW{region} AS ChartLW,
                a.StreamsLW, s.ChartPeakWks{region} AS PeakWks, s.ChartPeak{region} AS Peak, a.StreamsLW / 150.0 AS SES, a.TotalStreams / 150.0 AS tTotal,
                d.DiscID, d.AlbumCoverId AS tCount, d.weekRelease, d.yearRelease, s.Genre
            FROM activity a JOIN Songs s ON s.SongID = a.RootID LEFT JOIN Discs d ON d.DiscID = (
                SELECT MIN(cover.DiscID) FROM songsdiscs link JOIN Discs cover ON cover.DiscID = link.DiscID WHERE link.SongID = s.SongID AND cover.Released = 1)
            WHERE s.ChartTW{region} > 0 AND a.StreamsLW > 0 ORDER BY a.StreamsLW DESC LIMIT 100
            """;
    }

    private static string RegionalSum(Match sum)
    {
        var prefix = sum.Value.Contains("StreamsLW", StringComparison.OrdinalIgnoreCase) ? "StreamsLW" : "TotalStreams";
        return "(" + string.Join(" + ", RegionAtEnd().Matches(sum.Value).Select(match => match.Value).Distinct().Select(code => $"s.{prefix}{code}")) + ")";
    }

    private static string AddPhysicalSales(string sql, string digital, string physical) =>
        sql.Contains("d." + physical, StringComparison.Ordinal) ? sql : Regex.Replace(sql, $@"\bd\.{digital}\b", $"(d.{digital} + d.{physical})");

    private static string EntryFigure(string alias, string column, List<string> tracks)
    {
        if (alias == "s") return $"COALESCE(versionSongs.{column}, 0)";
        var total = $"COALESCE({(alias == "dr" ? "versionRadio" : "versionDiscs")}.{column}, 0)";
        if (alias == "d" && tracks.Contains(column, StringComparer.OrdinalIgnoreCase)) total = $"({total} + COALESCE(versionTracks.{column}, 0))";
        return $"(CASE WHEN d.DiscFormat = 'Single' THEN {total} ELSE COALESCE({alias}.{column}, 0) END)";
    }
}
