namespace KEL;

/// <summary>Ranks the area and kind that are shown.</summary>
public sealed partial class ZeroRiziChartsViewModel
{
    private const long SilverSingle = 200_000, SilverAlbum = 60_000;

    /// <summary>Units from which a release has gone gold, platinum and diamond.</summary>
    private static readonly Dictionary<(string Kind, string Area), long[]> AwardBounds = new()
    {
        [("Singles", "USA")] = [500_000, 1_000_000, 10_000_000],
        [("Singles", "EU")] = [500_000, 1_000_000],
        [("Singles", "UK")] = [400_000, 600_000],
        [("Singles", "Local")] = [50_000, 100_000],
        [("Singles", "CA")] = [40_000, 80_000],
        [("Singles", "JP")] = [200_000, 400_000],
        [("Singles", "OC")] = [70_000, 150_000],
        [("Albums", "UK")] = [100_000, 300_000]
    };

    public static AwardLevel CalculateAwardLevel(double totalUnits, string kind, string area)
    {
        var level = AwardBounds.TryGetValue((kind, area), out var bounds) ? (AwardLevel)bounds.Count(bound => totalUnits >= bound) : AwardLevel.None;
        return level == AwardLevel.None && area == "UK" && totalUnits > (kind == "Albums" ? SilverAlbum : SilverSingle) ? AwardLevel.Silver : level;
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
                SetupToggleCommand(entry, entries);
            }

            ChartEntries = entries;
            HasFailed = false;
            Log.Info($"[ZeroRiziChartsViewModel] Loaded {entries.Count} {kind} chart entries");
        }
        catch (Exception e)
        {
            Log.Fault("[ZeroRiziChartsViewModel] Error loading chart data", e);
            ChartEntries = [];
            HasFailed = true;
        }
    }

    private static List<ChartEntryViewModel> Artists() => [.. Db.Query<ArtistCharts>(
        $"SELECT * FROM artists_chart WHERE RankGlobal <= {ChartPosition.Last} ORDER BY RankGlobal LIMIT {ChartPosition.Last}").Select(row => new ChartEntryViewModel
        {
            CurrentRank = row.RankGlobal,
            LastWeekRank = row.LWPos,
            PeakRank = row.ChartPeak,
            WeeksAtPeak = row.PeakWks,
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

    private static List<ChartEntryViewModel> Streaming(string area) => [.. Db.Query<Songs>(RemixChartingService.StreamingChartQuery(area)).Select((row, i) => new ChartEntryViewModel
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
