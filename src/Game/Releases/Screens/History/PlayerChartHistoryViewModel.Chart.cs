/*
 * Turns the loaded chart weeks into what the screen draws: the line chart, its legend, the table
 * rows and a message for when there is no line. ShowChart does it in one pass and is run again
 * after loading, after a new choice of region or type, and when the screen's size or mode changes.
 * It filters the shared entries, picks a region to stand in front, builds one series per region
 * and hands the same selection to ShowFigures for the sums.
 */
namespace KEL;

/// <summary>The line chart: one chart's weeks, or all regions with the strongest one in front.</summary>
public sealed partial class PlayerChartHistoryViewModel
{
    private const double ChartHeight = 320;

    /// <summary>
    /// Keyed by region code, not by display name. Series looks a code up without a fallback, so a
    /// code added to scopes needs a color here too, or the lookup throws.
    /// </summary>
    private static readonly Dictionary<string, string> colors = new()
    {
        ["EU"] = "#3b82f6", ["Local"] = "#10b981", ["USA"] = "#f59e0b", ["UK"] = "#8b5cf6", ["CA"] = "#ef4444", ["JP"] = "#ec4899",
        ["SK"] = "#06b6d4", ["OC"] = "#84cc16", ["AF"] = "#f97316", [ChartPosition.Global] = "#9333ea", [ChartPosition.GlobalExcUSA] = "#7c3aed"
    };

    /// <summary>
    /// Starts without series, so the layout stops before it divides by anything and a zero size
    /// does no harm.
    /// </summary>
    public LineChart Chart { get; private set; } = new([], 0, 0, isRanks: false);

    /// <summary>Which line is whose.</summary>
    public IReadOnlyList<ChartSeries> ChartLegend { get; private set; } = [];

    /// <summary>The weeks behind the lines, the latest first.</summary>
    public IReadOnlyList<ChartDataPointViewModel> ChartData { get; private set; } = [];

    /// <summary>What stands in place of the chart; none while there is one.</summary>
    public string NoDataMessage { get; private set; } = "";

    public static string FormatNumber(long value) => ShortNumber.OnAxis(value);

    public static string GetRankColor(int rank) => rank switch { <= 3 => Tone.Good, <= 10 => Tone.Fair, <= 25 => Tone.Poor, _ => Tone.Bad };

    /// <summary>Draws what is selected from the weeks that were read.</summary>
    private void ShowChart()
    {
        // The selection holds a display name while entries hold codes, hence the comparison
        // through NameOf. With all regions chosen, the world charts stay out.
        var shown = entries.Where(entry => SelectedRegion == AllRegions
            ? !ChartPosition.IsWorld(entry.region) : ChartPosition.NameOf(entry.region) == SelectedRegion).ToList();
        // A region code, or null when nothing is shown. A region with best rank 5, 8 entries and 4
        // million streams scores 0.4 * 95 + 0.3 * 40 + 0.3 * 40 = 62; the highest score goes in
        // front.
        var focus = SelectedRegion == AllRegions ? GetFocusRegionByCompositeScore(shown) : shown.FirstOrDefault()?.region;
        // Grouping keeps the order of entries, which are sorted by week when weekly, so the points
        // of a line come out in the order it needs.
        var series = shown.GroupBy(entry => entry.region).Select(region => Series(region, region.Key == focus)).ToList();
        // The embedded width loses 48 for the value labels and 32 at the right: a BaseWidth of 500
        // gives 400 - 80 = 320.
        var (width, height) = IsFullScreenChartOpen ? FullScreen() : (Math.Clamp(0.8 * BaseWidth, 280, 600) - LineChart.Left - 32, ChartHeight);
        // Without weekly data an entry's week is a number of weeks, not a point in time, so no
        // line is drawn from it.
        Chart = new LineChart(IsWeekly ? series : [], width, height, IsChartPositionMode);
        ChartLegend = series;
        // Without weekly data the first key is 0 throughout, which leaves the rank alone to order
        // the rows.
        ChartData = [.. shown.OrderByDescending(entry => IsWeekly ? entry.week : 0).ThenBy(entry => entry.rank)
            .Select(entry => new ChartDataPointViewModel(entry, ValueText(entry), IsWeekly))];
        // Stays blank after a failed load, and also where peaks without weekly data fill the table
        // though no line exists.
        NoDataMessage = Chart.IsEmpty && !HasFailed && (IsWeekly || shown.Count == 0) ? GetNoDataMessage(shown.Count) : "";
        foreach (var name in (string[])[nameof(Chart), nameof(ChartLegend), nameof(ChartData), nameof(NoDataMessage), nameof(ChartTypeOptions), nameof(RegionOptions), nameof(IsChartPositionMode)])
            OnPropertyChanged(name);
        ShowFigures(shown, focus);
    }

    /// <summary>What the screen leaves for the lines, beside its edges, the labels and the way back.</summary>
    private (double Width, double Height) FullScreen()
    {
        // A screen of 1000 by 500 without safe areas leaves 980 by 420 here. The margins are then
        // 117.6, 40 and 88, and the result is 822.4 by 292.
        var (across, down) = (ScreenWidth - SafeAreaLeft - SafeAreaRight - 20, ScreenHeight - SafeAreaTop - SafeAreaBottom - 80);
        var (left, top, foot) = (Math.Max(60, 0.12 * across), Math.Max(40, 0.08 * down), Math.Max(88, SafeAreaBottom + 80));
        return (Math.Max(200, across - left - 40), Math.Max(160, down - top - foot));
    }

    private string GetNoDataMessage(int weeks) =>
        weeks > 0 ? "One week on the chart so far.\nThe line starts with the second week."
        : SelectedRegion == AllRegions ? "No chart data available for any region.\nThis release hasn't charted yet."
        : $"No {(IsChartPositionMode ? "chart positions" : "streaming/sales data")} available for {SelectedRegion}.\nThis release hasn't charted in this region.";

    private ChartSeries Series(IGrouping<string, ChartUploadQueueEntry> region, bool isFocus)
    {
        var marker = region.Key switch
        {
            "UK" => MarkerType.Square,
            "Local" => MarkerType.Triangle,
            "JP" or "SK" => MarkerType.Diamond,
            _ => MarkerType.Circle
        };
        var dashes = region.Key switch { "Local" => "4,2", "EU" => "2,1", _ => null };
        return new ChartSeries(ChartPosition.NameOf(region.Key), colors[region.Key], marker,
            dashes, isFocus, [.. region.Select(entry => (entry.week, ValueOf(entry)))]);
    }

    /// <summary>
    /// Missing sales or streams count as 0, so such a week still gets a point on the line.
    /// </summary>
    private double ValueOf(ChartUploadQueueEntry entry) =>
        SelectedChartType switch { SalesType => entry.sales ?? 0, StreamsType => entry.streams ?? 0, _ => entry.rank };

    /// <summary>
    /// Sales are named only if there are some, and then only when they are chosen or there are no
    /// streams. A week without sales shows its streams even in the sales view.
    /// </summary>
    private string ValueText(ChartUploadQueueEntry entry) => entry.sales > 0 && (SelectedChartType == SalesType || (entry.streams ?? 0) == 0)
        ? FormatNumber(entry.sales ?? 0) + " sales" : FormatNumber(entry.streams ?? 0) + " streams";

    /// <summary>Where the release did best: by its place, its weeks and its numbers.</summary>
    private string? GetFocusRegionByCompositeScore(List<ChartUploadQueueEntry> entries) => entries.GroupBy(entry => entry.region).MaxBy(region =>
        0.4 * Math.Max(0, 100 - region.Min(entry => entry.rank))
        + 0.3 * Math.Min(100, 5 * region.Count())
        + 0.3 * Math.Min(100, region.Sum(entry => (double)(SelectedChartType == SalesType ? entry.sales ?? 0 : entry.streams ?? 0)) / 100_000))?.Key;
}
