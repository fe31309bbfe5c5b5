namespace KEL;

/// <summary>Ranks the area and kind that are shown.</summary>
public sealed partial class ZeroRiziChartsViewModel
{
    private static readonly string[] Platforms =
        ["RuveverivPremium", "RavarPremium", "DozuradIvudoPremium", "RevOdariPremium", "ZorezOruzi", "Rudido", "RuvozudaDid", "Dudo"];
    private static readonly string[] AllTimePlatforms =
        ["Ruveveriv", "ZizivEzive", "DozuradIvudo", "RevOdari", "ZorezOruzi", "Rudido", "RuvozudaDid", "Dudo"];
    private static readonly string[] World = ["USA", "Local", "CA", "UK", "EU", "AF", "SK", "JP", "OC"];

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

    public static AwardLevel CalculateAwardLevel(double totalUnits, string kind, string area) =>
        AwardBounds.TryGetValue((kind, area), out var bounds) ? (AwardLevel)bounds.Count(bound => totalUnits >= bound) : AwardLevel.None;

    public void LoadChartData()
    {
        var (area, kind) = (GetDiscLocationCode(CurrentAreaName), CurrentChartTypeName);
        Log.Info($"[ZeroRiziChartsViewModel] Loading charts: Area={CurrentAreaName}, Type={kind}");
        try
        {
            var entries = kind switch
            {
                "Artists" => Artists(),
                "Streaming" => Streaming(area),
                "Albums" => Discs(BuildAlbumsQuery(area), kind, area),
                _ => Discs(RemixChartingService.CombineChartQuery(BuildSinglesQuery(area)), kind, area)
            };
            foreach (var entry in entries) SetupToggleCommand(entry, entries);
            ChartEntries = entries;
            HasFailed = false;
            Log.Info($"[ZeroRiziChartsViewModel] Loaded {entries.Count} {kind} chart entries (expected up to 100)");
        }
        catch (Exception e)
        {
            Log.Error($"[ZeroRiziChartsViewModel] Error loading chart data: {e.Message}\n{e.StackTrace}");
            ChartEntries = [];
            HasFailed = true;
        }
    }

    private static string GetDiscLocationCode(string areaName) => areaName switch
    {
        "Latin America" => "Local",
        "Canada" => "CA",
        "Europe" => "EU",
        "Africa" => "AF",
        "South Korea" => "SK",
        "Japan" => "JP",
        "Oceania" => "OC",
        _ => areaName
    };

    private static List<ChartEntryViewModel> Artists() => [.. Db.Query<ArtistCharts>(
        $"SELECT * FROM artists_chart WHERE RankGlobal <= {LongestChart} ORDER BY RankGlobal LIMIT {LongestChart}").Select(row => new ChartEntryViewModel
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
        IsPlayerEntry = row.Band == GameManager.bandName
    })];

    private static List<ChartEntryViewModel> Discs(string sql, string kind, string area) => [.. Db.Query<Discs>(sql).Take(LongestChart).Select((row, i) => new ChartEntryViewModel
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
        IsPlayerEntry = row.Artist == GameManager.bandName || row.PlayerAppearsOn,
        AlbumArtDisplay = row.Artist == GameManager.bandName && GridUtil.GetDiscCoverPath(row.DiscID) is var path && File.Exists(path) ? ResourceImageConverter.Convert(path) : null
    })];

    private static string[] RegionsOf(string area) => area switch { "Global" => World, "Global Excl. USA" => World[1..], _ => [area] };
    private static string Suffix(string area) => area == "Global Excl. USA" ? "GlobalExcUSA" : area;
    private static string Sum(IEnumerable<string> terms) => "(" + string.Join(" + ", terms) + ")";

    /// <summary>
    /// Released singles, and album tracks that chart without one. The Americas count radio and weigh streams anew,
    /// everybody else counts units.
    /// </summary>
    private static string BuildSinglesQuery(string area)
    {
        var (regions, x) = (RegionsOf(area), Suffix(area));
        var isRegion = regions.Length == 1;
        var hasRadio = area is "USA" or "Local" or "CA";
        string Discs(string column) => isRegion ? $"d.{column}{area}" : Sum(regions.Select(r => $"d.{column}{r}"));
        var sales = isRegion ? Discs("SalesLW") : $"({Discs("SalesLW")} + {Discs("PhysicalLW")})";
        var allSales = isRegion ? Discs("TotalSales") : $"({Discs("TotalSales")} + {Discs("PhysicalTotal")})";
        var radio = isRegion ? $"COALESCE(dr.CurrPoints_DIvavEdazu{area}, 0)" : "0";
        var streams = Sum(regions.SelectMany(r => Platforms.Select(platform => $"s.StreamsLW{platform}{r}")));
        var allStreams = Sum(regions.SelectMany(r => AllTimePlatforms.Select(platform => $"s.total{platform}{r}")));
        var points = hasRadio
            ? $"COALESCE({Discs("StreamsLW")} / 1000000.0 * 6.4, 0.0) + COALESCE({sales} / 750.0, 0.0) + {radio} * 1.4"
            : $"COALESCE({sales}, 0) + COALESCE({Discs("StreamsLW")} / 150, 0)";
        var trackPoints = hasRadio ? $"COALESCE({streams} / 1000000.0 * 6.4, 0.0)" : $"COALESCE({streams} / 150, 0)";
        return $"""
            SELECT 'discs' AS source, d.DiscID, d.AlbumCoverId, d.PlayerAppearsOn, d.Title, d.Artist, d.ChartTW{x} AS ChartTW, d.ChartWk{x} AS ChartWk, d.ChartLW{x} AS ChartLW,
                {sales} AS SalesLW, d.PeakWks{x} AS PeakWks, d.ChartPeak{x} AS Peak, {Discs("StreamsLW")} AS StreamsLW, {points} AS tCombined, {radio} AS tRadioAudience,
                {allSales} + COALESCE({Discs("TotalStreams")} / 150, 0) AS tTotal, d.weekRelease, d.yearRelease, d.Genre, d.DiscFormat
            FROM Discs d {(isRegion ? "LEFT JOIN DiscsRadio dr ON dr.DiscID = d.DiscID" : "")}
            WHERE d.ChartTW{x} > 0 AND d.DiscFormat = 'Single' AND d.Released = true{RemixChartingService.DiscChartExclusion}
            UNION
            SELECT 'songs', s.SongID, d.AlbumCoverId, NULL, s.Song, s.Band, s.TrackTW{x}, s.TrackWk{x}, s.TrackLW{x},
                NULL, s.PeakWks{x}, s.TrackPeak{x}, {streams}, {trackPoints}, 0.0,
                COALESCE({allStreams} / 150, 0), d.weekRelease, d.yearRelease, s.Genre, 'Single'
            FROM Songs s {RemixChartingService.DiscOfSong}
            WHERE s.TrackTW{x} > 0 AND s.Released = true AND {RemixChartingService.IsAlbumTrack}{RemixChartingService.SongChartExclusion}
            ORDER BY tCombined DESC LIMIT {LongestChart}
            """;
    }

    /// <summary>A deluxe edition counts with its standard edition.</summary>
    private static string BuildAlbumsQuery(string area)
    {
        var (regions, x) = (RegionsOf(area), Suffix(area));
        string All(string column) => Sum(regions.Select(r => $"COALESCE({column}{r}, 0)"));
        var sales = $"{All("SalesLW")} + {All("PhysicalLW")}";
        return $"""
            SELECT COALESCE(GroupDiscID, DiscID) AS GroupID, MAX(AlbumCoverId) AS AlbumCoverId, MAX(PlayerAppearsOn) AS PlayerAppearsOn, MIN(DiscID) AS DiscID,
                MAX(CASE WHEN COALESCE(isDeluxe, 0) = 0 THEN Title END) AS Title, Artist, Genre, 'Album' AS DiscFormat,
                MAX(ChartTW{x}) AS ChartTW, MAX(ChartWk{x}) AS ChartWk, MAX(ChartLW{x}) AS ChartLW, MAX(PeakWks{x}) AS PeakWks, MIN(NULLIF(ChartPeak{x}, 0)) AS Peak,
                SUM({sales}) AS SalesLW, SUM({All("StreamsLW")} / 1500) AS StreamsLW, SUM({sales} + {All("StreamsLW")} / 1500) AS tCombined,
                SUM({All("TotalSales")} + {All("PhysicalTotal")} + {All("TotalStreams")} / 1500) AS tTotal
            FROM Discs WHERE DiscFormat IN ('Album', 'EP') AND Released = true
            GROUP BY GroupID ORDER BY tCombined DESC LIMIT {LongestChart}
            """;
    }
}
