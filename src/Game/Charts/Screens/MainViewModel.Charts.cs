namespace KEL;

public partial class MainViewModel
{
    /// <summary>Every release of the player that ever charted.</summary>
    public void NavigateToChartHistory() => Shell.Open(new ChartHistoryViewModel(this));
}
