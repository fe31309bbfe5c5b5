/*
 * Shows published rankings for one day or one week, with the scope fixed when the view model is
 * made. FetchPeriods reads the list of periods, and FetchChart uses Period as an index into it to
 * get one chart. An answer counts as a chart only if it is official; its rows go to Show, and the
 * avatars are asked for afterwards.
 */
using System.Collections;

namespace KEL;

/// <summary>The rankings of one day or one week, as they were published.</summary>
public sealed class OnlineChartsV2xSnapshotViewModel : PeriodChartViewModel
{
    private readonly bool isDaily;
    private IReadOnlyList<V2xHistorySnapshot> periods = [];

    public OnlineChartsV2xSnapshotViewModel(bool isDaily) : base(PlayerRankings.Areas)
    {
        // Must come before Load, because the query depends on it.
        this.isDaily = isDaily;
        Load();
    }

    /// <summary>None where there is no official chart.</summary>
    public string? PeriodDisplay { get; private set; }

    public string ScopeLabel => isDaily ? "Daily" : "Weekly";
    public override string HeaderSubtitle => PeriodDisplay is null ? ScopeLabel : $"{ScopeLabel} · {PeriodDisplay}";
    public override string EmptyTitle => "No chart yet";

    public override string EmptyStateMessage =>
        $"No official {ScopeLabel.ToLowerInvariant()} chart published yet for {CurrentChartTypeName} / {CurrentAreaName}.\nCheck back after the next chart update.";

    protected override int PeriodCount => periods.Count;
    protected override string ArtistsCountAs => "Sales";

    private string Query => PlayerRankings.Query(isDaily, CurrentChartTypeName, Region);

    protected override IEnumerator FetchPeriods()
    {
        var question = new ChartQuestion<V2xHistoryResponse>($"/chartsv2/history?{Query}&limit=50");
        yield return question.Ask();
        // No answer leaves an empty list here rather than a failure; whether the screen shows one
        // is decided by the chart's own request.
        periods = [.. question.Answer?.snapshots?.OfType<V2xHistorySnapshot>() ?? []];
    }

    protected override IEnumerator FetchChart()
    {
        // The latest may have come out since the list was read.
        var path = Period == 0 ? "/chartsv2/latest?" + Query
            : $"/chartsv2/by-period?{Query}&period_key={Uri.EscapeDataString(periods[Period].period_key ?? "")}";
        var question = new ChartQuestion<V2xSnapshotResponse>(path);
        yield return question.Ask();
        var official = question.Answer is { IsOfficial: true } answer ? answer : null;
        // Prefers the start of the period, then the key read as a date, then the key as it came.
        // Only weekly charts get "Week of" in front.
        PeriodDisplay = official is null ? null
            : (isDaily ? "" : "Week of ") + (DateOf(official.period_start) ?? DateOf(official.period_key) ?? official.period_key);
        // Relies on IsOfficial to be true only when the answer has a list.
        var items = official?.chart!.OfType<V2xSnapshotItem>().ToList() ?? [];
        // No answer is a failure, while an answer that isn't official gives an empty chart.
        Show(question.Answer is null ? null : items.Select(item => PlayerRankings.Row(item, CurrentChartTypeName, isDaily)));
        // Kept to tell later whether these rows are still the ones on screen, since each Show
        // makes a new list.
        var shown = ChartEntries;
        PlayerRankings.RequestAvatars(shown.Zip<OnlineChartEntryViewModel, V2xChartItem>(items), () => ChartEntries == shown);
    }
}
