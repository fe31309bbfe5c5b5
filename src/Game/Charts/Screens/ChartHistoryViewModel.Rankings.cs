/*
 * Turns the chosen area and kind of chart into one SQL query over AllDiscs, AllSongs or both, and
 * the rows it returns into list entries and counts. LoadChartHistoryData picks the query builder.
 * Each builder asks ChartPosition for the scope's peak and weeks columns and lists only what has a
 * peak above 0. All results use the same column names, because a single row type, ChartHistoryRow,
 * receives them.
 */
namespace KEL;

/// <summary>Reads what has charted, archived releases too.</summary>
public sealed partial class ChartHistoryViewModel
{
    public void LoadChartHistoryData()
    {
        Log.Info($"[ChartHistoryViewModel] Loading chart history: Area={CurrentAreaName}, Type={CurrentChartTypeName}");
        var scope = CurrentAreaName switch { "Global" => ChartPosition.Global, "Global Excl. USA" => ChartPosition.GlobalExcUSA, _ => Regions.Code(CurrentAreaName)! };
        try
        {
            // DiscHistory returns its text without an ORDER BY, because SinglesHistory uses it as
            // the first half of a UNION, where sorting may only come at the end. Albums therefore
            // adds its own. The player's name is bound as ?1, so a quote in it can't break the
            // SQL.
            var rows = Db.Query<ChartHistoryRow>(CurrentChartTypeName switch
            {
                "Streaming" => StreamingHistory(scope),
                "Albums" => DiscHistory(scope, "d.DiscFormat IN ('Album', 'EP') AND d.Released = true AND d.Artist = ?1", unitsOfStreams: 1500) + " ORDER BY tTotal DESC",
                _ => SinglesHistory(scope)
            }, GameManager.bandName);
            ChartHistoryEntries = [.. rows.Select(row => new ChartHistoryEntryViewModel(row))];
            HasFailed = false;
        }
        catch (DatabaseException failure)
        {
            Log.Error("[ChartHistoryViewModel] Error loading chart history data: " + failure.Message);
            (ChartHistoryEntries, HasFailed) = ([], true);
        }
        // Counted after the catch, so a failed read sets all three to 0 instead of keeping the
        // previous chart's numbers.
        No1Hits = ChartHistoryEntries.Count(entry => entry.PeakPosition == 1);
        Top10Hits = ChartHistoryEntries.Count(entry => entry.PeakPosition <= 10);
        TotalSongs = ChartHistoryEntries.Count;
        foreach (var name in (string[])[nameof(CurrentAreaName), nameof(Areas), nameof(CurrentChartTypeName), nameof(Kinds), nameof(ChartHistoryEntries), nameof(No1Hits), nameof(Top10Hits), nameof(TotalSongs), nameof(HasFailed), nameof(IsEmpty)])
            OnPropertyChanged(name);
    }

    private static IReadOnlyList<string> RegionsOf(string scope) => scope switch
    {
        ChartPosition.Global => Regions.Codes,
        ChartPosition.GlobalExcUSA => [.. Regions.Codes.Where(region => region != "USA")],
        _ => [scope]
    };

    /// <summary>
    /// With the scope "USA" the result is one bracketed term, with a world scope one term per
    /// region joined by plus signs. Terms need COALESCE, since a single NULL would make the whole
    /// sum NULL.
    /// </summary>
    private static string Sum(string scope, Func<string, string> term) => "(" + string.Join(" + ", RegionsOf(scope).Select(term)) + ")";

    /// <summary>The world's charts count what was bought, a region's count streams too.</summary>
    private static string DiscHistory(string scope, string condition, int unitsOfStreams)
    {
        var chart = ChartPosition.OfDisc(scope);
        // In a single region, 3,000 streams add 2 units to an album at 1,500 each, or 20 to a
        // single at 150 each. A scope of several regions adds nothing.
        var streams = RegionsOf(scope).Count > 1 ? "" : $" + COALESCE(d.TotalStreams{scope}, 0) / {unitsOfStreams}";
        return $"""
            SELECT d.Title, d.Artist, d.Genre, d.DiscFormat, d.{chart.Peak} AS ChartPeak, d.{chart.PeakWeeks} AS PeakWks, d.{chart.Weeks} AS ChartWk,
                {Sum(scope, r => $"COALESCE(d.TotalSales{r}, 0) + COALESCE(d.PhysicalTotal{r}, 0)")}{streams} AS tTotal, d.weekRelease, d.yearRelease
            FROM AllDiscs d WHERE d.{chart.Peak} > 0 AND {condition}
            """;
    }

    /// <summary>Singles, those of others that the player appears on, and album tracks that charted without one.</summary>
    private static string SinglesHistory(string scope)
    {
        var chart = ChartPosition.OfTrack(scope);
        // UNION pairs columns by position and takes their names from the first half, so the second
        // SELECT must keep the same order. The final ORDER BY sorts both halves together.
        return $"""
            {DiscHistory(scope, "d.DiscFormat = 'Single' AND (d.Released = true OR d.PlayerAppearsOn = 1) AND (d.Artist = ?1 OR d.PlayerAppearsOn = 1)", unitsOfStreams: 150)}
            UNION
            SELECT s.Song, s.Band, s.Genre, 'Single', s.{chart.Peak}, s.{chart.PeakWeeks}, s.{chart.Weeks}, {Sum(scope, r => $"COALESCE(s.TotalStreams{r}, 0)")} / 150, NULL, NULL
            FROM AllSongs s WHERE s.{chart.Peak} > 0 AND s.Released = true AND s.Player = true AND COALESCE(s.Single, 0) = 0 AND s.SingleReleased IS NULL
            ORDER BY tTotal DESC
            """;
    }

    private static string StreamingHistory(string region)
    {
        // Expects one region's code, as the platforms' totals are added up for that region alone
        // and nothing is summed across regions.
        var chart = ChartPosition.OfStreams(region);
        return $"""
            SELECT s.Song AS Title, s.Band AS Artist, s.Genre, 'Single' AS DiscFormat, s.{chart.Peak} AS ChartPeak, s.{chart.PeakWeeks} AS PeakWks, s.{chart.Weeks} AS ChartWk,
                ({string.Join(" + ", Market.Platforms.Select(platform => $"COALESCE(s.{platform.Total(region)}, 0)"))}) / 150 AS tTotal
            FROM AllSongs s WHERE s.{chart.Peak} > 0 AND s.Released = true AND (s.Band = ?1 OR s.Player = 1) ORDER BY tTotal DESC
            """;
    }
}
