/*
 * Opens the charts screen with the main view model that Shell supplies.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToZeroRiziCharts() => Shell.Open(main => new ZeroRiziChartsViewModel(main));
}
