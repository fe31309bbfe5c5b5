using System.Collections;

namespace KEL;

/// <summary>The release, its weeks on the charts, and what they add up to.</summary>
public sealed partial class PlayerChartHistoryViewModel
{
    private List<ChartUploadQueueEntry> entries = [];

    /// <summary>An entry for each chart that a release has been on: its best place, and its weeks there.</summary>
    private static string Reached => string.Join(" UNION ALL ", scopes.Select(scope => $"""
        SELECT '{scope}' AS region, ChartPeak{scope} AS rank, COALESCE(ChartWk{scope}, 0) AS week, CASE WHEN ChartTW{scope} > 0 THEN ?2 ELSE 0 END AS game_week_turn,
            {Market.StreamsOf(scope)} AS streams, {ChartPosition.Sum(scope, r => $"COALESCE(TotalSales{r}, 0) + COALESCE(PhysicalTotal{r}, 0)")} AS sales
        FROM AllDiscs d WHERE DiscID = ?1 AND ChartPeak{scope} > 0
        """));

    public Discs Disc { get; private set; } = new();
    public Lineup Act => field ??= new Lineup(Disc.Artist ?? "");
    public int Year { get; private set; }
    public bool HasFailed { get; private set; }

    /// <summary>Only the player's newer releases are followed week by week. Of others it is known how far they came, and for how long.</summary>
    public bool IsWeekly { get; private set; }

    public string PageTitle => IsWeekly ? "Week by week" : "On the charts";

    /// <summary>What the sums leave out.</summary>
    public string Counted =>
        IsWeekly ? $"Only weeks in a chart's top {SalesUploader.LowestPlace} count here{(Disc.GroupDiscID > 0 ? ", and only this edition" : "")}." : "";

    public string PeakPosition { get; private set; } = "N/A";
    public int WeeksOnChart { get; private set; }
    public string TotalSales { get; private set; } = "0";
    public string TotalStreams { get; private set; } = "0";

    /// <summary>This week against last week, on the chart in front; none with less than two weeks.</summary>
    public RankMove? Trend { get; private set; }

    public string ArtistStatus { get; private set; } = "";

    /// <summary>The chart that the status speaks of.</summary>
    public string FocusRegion { get; private set; } = "";

    /// <summary>More streams or sales than a tenth above last week's, or a better place.</summary>
    public bool IsTrending { get; private set; }

    private void LoadDiscInfoFromDatabase()
    {
        if (Discs.FindInAll(targetDiscId) is { } disc)
            (Disc, Year) = (disc, GameCalendar.RealYear(disc.yearRelease));
        else
            Log.Warn("[PlayerChartHistoryViewModel] No disc found with ID: " + targetDiscId);
    }

    private void LoadChartData()
    {
        try
        {
            entries = Db.Query<ChartUploadQueueEntry>("SELECT * FROM chart_upload_queue WHERE disc_id = ? ORDER BY week, id", $"{targetDiscId}")
                .DistinctBy(entry => (entry.week, entry.region)).ToList();
            foreach (var entry in entries)
                entry.sales += entry.physical ?? 0;
            IsWeekly = entries.Count > 0;
            if (!IsWeekly)
                entries = Db.Query<ChartUploadQueueEntry>(Reached, targetDiscId, GameManager.weekTotal);
            HasFailed = false;
        }
        catch (DatabaseException failure)
        {
            Log.Error("[PlayerChartHistoryViewModel] Error loading chart data: " + failure.Message);
            (entries, HasFailed) = ([], true);
        }
        OnPropertyChanged(nameof(HasFailed));
        ShowChart();
        if (CloudAuthManager.HasServer && Disc.Player && Attributes.gameID != "")
            XamlRoutineRunner.Start(AskServer());
    }

    /// <summary>The server may know weeks that this career's own list lacks. Without its answer the list stands alone.</summary>
    private IEnumerator AskServer()
    {
        var question = new ChartQuestion<ChartHistoryResponse>($"/getCharts?game_id={Uri.EscapeDataString(Attributes.gameID)}&disc_id={targetDiscId}");
        yield return question.Ask();
        var told = (question.Answer?.charts ?? []).Where(entry => entry.disc_id == targetDiscId)
            .Select(entry => entry.Read(Disc.WkRelease)).Where(entry => scopes.Contains(entry.region)).ToList();
        if (isClosed || told.Count == 0)
            yield break;
        entries = [.. (IsWeekly ? entries : []).Concat(told).DistinctBy(entry => (entry.week, entry.region)).OrderBy(entry => entry.week)];
        IsWeekly = true;
        ShowChart();
    }

    /// <summary>Sums leave out the world where its regions are shown: they are in it already.</summary>
    private void ShowFigures(List<ChartUploadQueueEntry> shown, string? front)
    {
        PeakPosition = shown.Count == 0 ? "N/A" : "#" + shown.Min(entry => entry.rank);
        WeeksOnChart = IsWeekly ? shown.Select(entry => entry.week).Distinct().Count() : shown.Select(entry => entry.week).DefaultIfEmpty().Max();
        TotalSales = FormatNumber(shown.Sum(entry => entry.sales ?? 0));
        TotalStreams = FormatNumber(shown.Sum(entry => entry.streams ?? 0));

        var latest = shown.Where(entry => entry.region == front).TakeLast(2).Reverse().ToList();
        FocusRegion = front is null ? "" : ChartPosition.NameOf(front);
        var isOnChart = latest.Count > 0 && latest[0].game_week_turn == GameManager.weekTotal;
        ArtistStatus = latest.Count == 0 ? "No Chart Data"
            : isOnChart && !IsWeekly ? "On the chart now"
            : isOnChart ? $"#{latest[0].rank} This Week"
            : IsWeekly ? $"Not in the top {SalesUploader.LowestPlace} now" : "Off the chart now";
        Trend = isOnChart && latest is [var now, var before] ? new RankMove(now.rank, before.rank) : null;
        IsTrending = isOnChart && latest is [var last, var earlier]
            && (last.streams > 1.1 * earlier.streams || last.sales > 1.1 * earlier.sales || last.rank < earlier.rank);
        foreach (var name in (string[])[nameof(IsWeekly), nameof(PageTitle), nameof(Counted), nameof(PeakPosition), nameof(WeeksOnChart), nameof(TotalSales), nameof(TotalStreams), nameof(ArtistStatus), nameof(FocusRegion), nameof(Trend), nameof(IsTrending)])
            OnPropertyChanged(name);
    }
}
