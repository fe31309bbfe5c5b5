namespace KEL;

/// <summary>The charts as they were shown before.</summary>
public partial class XamlManager
{
    /// <summary>The chart screens that are switched on and off.</summary>
    public static void ShowUmxlCharts(string screenKey = UmxlScreenManager.ChartsKey) =>
        Shell.Open<UmxlScreenManager>(setUp: manager => manager.Show(screenKey));

    public static void ShowOnlineChartList() => Shell.Open<OnlineCharts>();
}

public partial class UIMaster
{
    public static void ShowChartsModal() => Shell.Open<Charts>("Charts");
    public static void ShowChartHistoryModal() => Shell.Open<Charts>("ChartHistory");
    public static void ShowChartsNavigator() => Shell.Open<ChartsNavigator>();
}
