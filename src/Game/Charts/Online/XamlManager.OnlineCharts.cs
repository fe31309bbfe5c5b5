/*
 * Opens the online chart hubs in Shell; the V2x hub is built from the value that Shell passes.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToOnlineChartsV2() => Shell.Open(new OnlineChartsHubViewModel());

    public static void NavigateToOnlineChartsV2x() => Shell.Open(main => new OnlineChartsV2xHubViewModel(main));
}
