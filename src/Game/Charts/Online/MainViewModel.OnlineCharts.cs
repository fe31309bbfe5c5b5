/*
 * Opens a new screen with the player's own ranking history on each call.
 */
namespace KEL;

public partial class MainViewModel
{
    public void NavigateToOnlineChartsV2xHistory() => Shell.Open(new OnlineChartsV2xHistoryViewModel());
}
