namespace KEL;

/// <summary>One week of a release on one chart, or all its weeks there.</summary>
public sealed record ChartDataPointViewModel(ChartUploadQueueEntry Entry, string DataValue, bool IsWeekly)
{
    public string Position => "#" + Entry.rank;
    public string Week => IsWeekly ? "Week " + Entry.week : Entry.week == 1 ? "1 week" : Entry.week + " weeks";
    public string Region { get; } = ChartPosition.NameOf(Entry.region);
    public string RankColor => PlayerChartHistoryViewModel.GetRankColor(Entry.rank);
}
