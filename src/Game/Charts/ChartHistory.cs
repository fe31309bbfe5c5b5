namespace KEL;

/// <summary>What the player has ever had on the charts, archived releases too.</summary>
public static class ChartHistory
{
    /// <param name="kind">"Singles", "Albums" or, of a region, "Streaming".</param>
    public static List<ChartHistoryRow> Read(string scope, string kind) => Db.Query<ChartHistoryRow>(kind switch
    {
        "Streaming" => Streaming(scope),
        "Albums" => Discs(scope, "d.DiscFormat IN ('Album', 'EP') AND d.Released = true AND d.Artist = ?1") + " ORDER BY tTotal DESC",
        _ => Singles(scope)
    }, GameManager.bandName);

    /// <summary>Other editions of an album have no place of their own: what they sell is the album's.</summary>
    private static string Discs(string scope, string condition)
    {
        var chart = ChartPosition.OfDisc(scope);
        var copies = ChartPosition.Sum(scope, r => $"COALESCE(edition.TotalSales{r}, 0) + COALESCE(edition.PhysicalTotal{r}, 0)");
        return $"""
            SELECT d.Title, d.Artist, d.Genre, d.DiscFormat, d.{chart.Peak} AS ChartPeak, {chart.WeeksAtPeak("d.")} AS PeakWks, d.{chart.Weeks} AS ChartWk,
                {Market.Units(scope)} + (SELECT TOTAL({copies}) FROM Discs edition WHERE d.GroupDiscID > 0 AND edition.ParentDiscID = d.DiscID) AS tTotal, d.weekRelease, d.yearRelease
            FROM AllDiscs d WHERE d.{chart.Peak} > 0 AND {condition}
            """;
    }

    /// <summary>Singles, those of others that the player appears on, and album tracks that charted without one.</summary>
    private static string Singles(string scope)
    {
        var chart = ChartPosition.OfTrack(scope);
        return $"""
            {Discs(scope, "d.DiscFormat = 'Single' AND (d.Released = true OR d.PlayerAppearsOn = 1) AND (d.Artist = ?1 OR d.PlayerAppearsOn = 1)")}
            UNION
            SELECT s.Song, s.Band, s.Genre, 'Single', s.{chart.Peak}, {chart.WeeksAtPeak("s.")}, s.{chart.Weeks},
                {ChartPosition.Sum(scope, r => $"COALESCE(s.TotalStreams{r}, 0)")} / {Market.StreamsPerSingle}, NULL, NULL
            FROM AllSongs s WHERE s.{chart.Peak} > 0 AND s.Released = true AND s.Player = 1 AND COALESCE(s.Single, 0) = 0 AND s.SingleReleased IS NULL
            ORDER BY tTotal DESC
            """;
    }

    private static string Streaming(string region)
    {
        var chart = ChartPosition.OfStreams(region);
        // The plus keeps SQLite from looking for released songs first, which are nearly all.
        return $"""
            SELECT s.Song AS Title, s.Band AS Artist, s.Genre, 'Single' AS DiscFormat, s.{chart.Peak} AS ChartPeak, {chart.WeeksAtPeak("s.")} AS PeakWks, s.{chart.Weeks} AS ChartWk,
                ({string.Join(" + ", Market.Platforms.Select(platform => $"COALESCE(s.{platform.Total(region)}, 0)"))}) / {Market.StreamsPerSingle} AS tTotal
            FROM AllSongs s WHERE s.{chart.Peak} > 0 AND +s.Released = true AND (s.Band = ?1 OR s.Player = 1) ORDER BY tTotal DESC
            """;
    }
}

public sealed class ChartHistoryRow
{
    public string? Title { get; set; }
    public string? Artist { get; set; }
    public string? Genre { get; set; }
    public string? DiscFormat { get; set; }
    public int ChartPeak { get; set; }
    public int PeakWks { get; set; }
    public int ChartWk { get; set; }
    public double tTotal { get; set; }
    public int weekRelease { get; set; }
    public int yearRelease { get; set; }
}
