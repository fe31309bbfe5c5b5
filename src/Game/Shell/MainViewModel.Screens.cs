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

    /// <summary>Every release of the player that ever charted.</summary>
    public void NavigateToChartHistory()
    {
        Log.Info("[MainViewModel] Navigating to chart history");
        CurrentScreen = new ChartHistoryViewModel(this);
    }

    /// <summary>One release, week by week.</summary>
    public void NavigateToPlayerChartHistory(int discId)
    {
        Log.Info("[MainViewModel] Navigating to the chart history of release " + discId);
        CurrentScreen = new PlayerChartHistoryViewModel(this, discId);
    }
}
