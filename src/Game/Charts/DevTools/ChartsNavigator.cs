/*
 * Holds the weekly charts and the player's history as two child screens and shows one at a time.
 * Created adds both, inactive, with this component as their switch, so their buttons come back to
 * Show and HideAll here. HideAll also closes the popup.
 */
namespace KEL;

/// <summary>The simpler switch between the two chart screens. It reads the one it shows anew, also when that is in sight already.</summary>
[PopupTemplate("ChartsNavigator", Layer = "Foreground")]
public sealed class ChartsNavigator : SceneComponent, IUmxlSwitch
{
    private UmxlScreenEntry chartsView = null!, chartHistoryView = null!;

    public ChartsController Charts { get; private set; } = null!;
    public ChartsHistoryController History { get; private set; } = null!;

    public void ShowCharts() => Show(chartsView, chartHistoryView, Charts);
    public void ShowChartHistory() => Show(chartHistoryView, chartsView, History);

    public bool Show(string key)
    {
        // Any key but HistoryKey leads to the charts, so an unknown key is never refused.
        if (key == UmxlScreenManager.HistoryKey)
            ShowChartHistory();
        else
            ShowCharts();
        return true;
    }

    public void HideAll()
    {
        chartsView.Hide();
        chartHistoryView.Hide();
        Shell.Leave(this);
    }

    protected override void Created()
    {
        Charts = ChartsScreen.Add<ChartsController>(UmxlScreenManager.ChartsKey, this);
        History = ChartsScreen.Add<ChartsHistoryController>(UmxlScreenManager.HistoryKey, this);
        (chartsView, chartHistoryView) = (new(UmxlScreenManager.ChartsKey, Charts.Object), new(UmxlScreenManager.HistoryKey, History.Object));
        // Both screens start inactive; without this the popup would open empty.
        ShowCharts();
    }

    private static void Show(UmxlScreenEntry shown, UmxlScreenEntry hidden, ChartsScreen screen)
    {
        hidden.Hide();
        // Showing an inactive screen refreshes it through OnScreenShown; one already active is
        // just asked to read again.
        if (shown.root!.Active)
            screen.RefreshData();
        else
            shown.Show();
    }
}
