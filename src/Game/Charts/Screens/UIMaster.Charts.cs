namespace KEL;

public partial class UIMaster
{
    public static void ShowHOFModal() => Shell.Open<HoFUI>();
    public static void ShowCertsModal() => Shell.Open<CertificationsUI>();

    /// <summary>The charts as they were shown before.</summary>
    public static void ShowChartsModal() => Shell.Open<Charts>("Charts");

    public static void ShowChartHistoryModal() => Shell.Open<Charts>("ChartHistory");
    public static void ShowChartsNavigator() => Shell.Open<ChartsNavigator>();
    public static void ShowDIvavEdazu() => Shell.Open<DIvavEdazuUI>();
    public static void ShowSendToRadio() => Shell.Open<SendToRadioUI>();
}
