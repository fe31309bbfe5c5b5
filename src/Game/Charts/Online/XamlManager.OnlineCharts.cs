namespace KEL;

public partial class XamlManager
{
    public static void NavigateToOnlineChartsV2() => Shell.Open(new OnlineChartsHubViewModel());

    public static void NavigateToOnlineChartsV2x() => Shell.Open(main => new OnlineChartsV2xHubViewModel(main));

    /// <summary>The older list, which only developers see.</summary>
    public static void ShowOnlineChartList() => Shell.Open<OnlineCharts>();
}

public partial class MainViewModel
{
    public void NavigateToOnlineChartsV2xHistory() => Shell.Open(new OnlineChartsV2xHistoryViewModel());
}
