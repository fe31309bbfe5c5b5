namespace KEL;

/// <summary>One week of a release on one chart.</summary>
public sealed record ChartDataPointViewModel(ChartUploadQueueEntry Entry, string DataValue)
{
    public string Position => "#" + Entry.rank;
    public string Week => "Week " + Entry.week;
    public string Region { get; } = ChartPosition.NameOf(Entry.region);
    public string RankColor => PlayerChartHistoryViewModel.GetRankColor(Entry.rank);
}
