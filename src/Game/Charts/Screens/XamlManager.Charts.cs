namespace KEL;

public partial class XamlManager
{
    public static void NavigateToZeroRiziCharts() => Shell.Open(main => new ZeroRiziChartsViewModel(main));

    /// <summary>The chart screens that are switched on and off.</summary>
    public static void ShowUmxlCharts(string screenKey = UmxlScreenManager.ChartsKey) => Shell.Open<UmxlScreenManager>(setUp: manager => manager.Show(screenKey));
}

public partial class MainViewModel
{
    /// <summary>Every release of the player that ever charted.</summary>
    public void NavigateToChartHistory() => Shell.Open(new ChartHistoryViewModel(this));
}
