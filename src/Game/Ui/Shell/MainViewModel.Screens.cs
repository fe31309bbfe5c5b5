namespace KEL;

/// <summary>One method for each full screen. Who calls them has brought the markup layer to the front.</summary>
public partial class MainViewModel
{
    public void NavigateToActivities()
    {
        Log.Info("[MainViewModel] Navigating to Activities");
        CurrentScreen = new ActivitiesViewModel(ActivitiesViewModel.ConsumePendingReturnState());
    }

    public void NavigateToZeroRiziCharts()
    {
        Log.Info("[MainViewModel] Navigating to ZeroRizi charts");
        CurrentScreen = new ZeroRiziChartsViewModel(this);
    }
}
