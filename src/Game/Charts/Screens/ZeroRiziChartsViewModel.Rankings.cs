/*
 * Fills the charts screen: LoadChartData reads the chosen scope and kind, lets Artists, Streaming
 * or Discs turn database rows into entries, then marks them and gives each its toggle command.
 * Streaming and Discs number rows by their place in the query result, so the queries must deliver
 * them sorted, while Artists takes the stored rank. CalculateAwardLevel serves these two as well.
 * A failed read leaves an empty list and sets HasFailed.
 */
namespace KEL;

/// <summary>Ranks the area and kind that are shown.</summary>
public sealed partial class ZeroRiziChartsViewModel
{
    /// <summary>
    /// The number of bounds reached becomes the enum value: with bounds of 10, 20 and 30, a total
    /// of 25 reaches two and yields (AwardLevel)2. The members of AwardLevel must therefore follow
    /// the bounds in number and order. A kind and area without bounds give None.
    /// </summary>
    public static AwardLevel CalculateAwardLevel(double totalUnits, string kind, string area)
    {
        var level = Certificates.OnCharts.TryGetValue((kind, area), out var bounds) ? (AwardLevel)bounds.Count(bound => totalUnits >= bound) : AwardLevel.None;
        // Silver exists only for the UK and only where no higher level was reached. Its bound must
        // be exceeded, while the others need only be met.
        return level == AwardLevel.None && area == "UK"
            && totalUnits > (kind == "Albums" ? Certificates.SilverAlbumOnCharts : Certificates.SilverSingleOnCharts) ? AwardLevel.Silver : level;
    }

    public void LoadChartData()
    {
        var (scope, kind) = (Scope, CurrentChartTypeName);
        Log.Info($"[ZeroRiziChartsViewModel] Loading charts: Area={CurrentAreaName}, Type={kind}");
        try
        {
            var entries = kind switch
            {
                "Artists" => Artists(),
                "Streaming" => Streaming(scope),
                "Albums" => Discs(RemixChartingService.AlbumsChartQuery(scope, AlbumCharts.LongChart), kind, scope),
                _ => Discs(RemixChartingService.SinglesChartQuery(scope), kind, scope)
            };
            var works = WorkForOthers.OnCharts();
            foreach (var entry in entries)
            {
                entry.Mark = works.Contains((entry.SongTitle, entry.ArtistName)) ? "Yours" : "";
                // The command keeps this very list, so opening one row can close the others of the
                // same load.
                SetupToggleCommand(entry, entries);
            }

            // Assigned only once the rows are complete, because the setter notifies the screen at
            // once.
            ChartEntries = entries;
            HasFailed = false;
            Log.Info($"[ZeroRiziChartsViewModel] Loaded {entries.Count} {kind} chart entries");
        }
        catch (Exception e)
        {
            Log.Fault("[ZeroRiziChartsViewModel] Error loading chart data", e);
            // Rows of the area shown before must not stay under the new heading.
            ChartEntries = [];
            HasFailed = true;
        }
    }

    /// <summary>
    /// Takes no scope, since only the global scope offers this kind. Sales beyond the range of an
    /// int are clamped instead of wrapping round.
    /// </summary>
    private static List<ChartEntryViewModel> Artists() => [.. Db.Query<ArtistCharts>(
        $"SELECT * FROM artists_chart WHERE RankGlobal <= {ChartPosition.Last} ORDER BY RankGlobal LIMIT {ChartPosition.Last}")
        .Select(row => new ChartEntryViewModel
        {
            CurrentRank = row.RankGlobal,
            LastWeekRank = row.LWPos,
            PeakRank = row.ChartPeak,
            // A single week isn't told, as on the other charts.
            WeeksAtPeak = row.PeakWks > 1 ? row.PeakWks : 0,
            WeeksOnChart = row.WoC,
            Points = row.CombinedValue,
            SongTitle = row.Artist,
            ArtistName = row.Genre,
            Genre = row.Genre,
            IsArtist = true,
            WeeklySalesChange = int.CreateSaturating(row.RawSales),
            WeeklyStreamsChange = row.RawStreams,
            TotalSales = row.CumulativeValue,
            IsPlayerEntry = row.Artist == GameManager.bandName
        })];

    /// <summary>
    /// Streamed songs are judged by the bounds for singles, as streaming has no award kind of its
    /// own here.
    /// </summary>
    private static List<ChartEntryViewModel> Streaming(string area) =>
        [.. Db.Query<Songs>(RemixChartingService.StreamingChartQuery(area)).Select((row, i) => new ChartEntryViewModel
        {
            CurrentRank = i + 1,
            LastWeekRank = row.ChartLW,
            PeakRank = row.Peak,
            WeeksAtPeak = row.PeakWks,
            WeeksOnChart = row.ChartWk,
            Points = row.StreamsLW,
            SongTitle = row.Song ?? "",
            ArtistName = row.Band ?? "",
            Genre = row.Genre ?? "",
            AwardLevel = CalculateAwardLevel(row.tTotal, "Singles", area),
            WeeklyStreamsChange = row.StreamsLW,
            TotalSales = (long)row.tTotal,
            HasSales = false,
            IsPlayerEntry = row.Band == GameManager.bandName
        })];

    private static List<ChartEntryViewModel> Discs(string sql, string kind, string area) => [.. Db.Query<Discs>(sql).Select((row, i) => new ChartEntryViewModel
    {
        CurrentRank = i + 1,
        LastWeekRank = row.ChartLW,
        PeakRank = row.Peak,
        WeeksAtPeak = row.PeakWks,
        WeeksOnChart = row.ChartWk,
        Points = row.tCombined,
        SongTitle = row.Title,
        ArtistName = row.Artist,
        Genre = row.Genre,
        Format = row.DiscFormat,
        AwardLevel = CalculateAwardLevel(row.tTotal, kind, area),
        WeeklySalesChange = row.SalesLW,
        WeeklyStreamsChange = row.StreamsLW,
        WeeklyRadioAudienceChangeMillions = row.tRadioAudience,
        TotalSales = (long)row.tTotal,
        IsPlayerEntry = row.Artist == GameManager.bandName || row.PlayerAppearsOn
    })];
}
