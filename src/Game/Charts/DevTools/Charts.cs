/*
 * Serves two popup templates with one component, which tells from its object's name whether it is
 * the week's charts or the history. Created makes the texts and buttons, then the ChartsAdapter
 * that fills them. The adapter reaches back through ChartsUMXL and the static instance, so the
 * order of steps in Created matters.
 */
namespace KEL;

/// <summary>The popups "Charts" and "ChartHistory": the week's charts, and what the player has had on them.</summary>
[PopupTemplate("Charts", Layer = "Foreground")]
[PopupTemplate("ChartHistory", Layer = "Foreground")]
public sealed class Charts : SceneComponent
{
    /// <summary>The one opened last.</summary>
    public static Charts? instance { get => field.OrNone(); private set; }

    public ChartsAdapter List { get; private set; } = null!;
    public UiButton Other { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>What the last column holds.</summary>
    public UiText chartText { get; private set; } = null!;

    public UiText chartBandName { get; private set; } = null!;
    public UiText chartNo1 { get; private set; } = null!;
    public UiText chartTop10 { get; private set; } = null!;
    public UiText chartSongs { get; private set; } = null!;
    public UiText chartFormatLabel { get; private set; } = null!;

    /// <summary>
    /// A prefix is enough, as the object's name can carry an ending: "ChartHistory(Clone)" matches,
    /// "Charts(Clone)" doesn't.
    /// </summary>
    private bool IsHistory => Object.Name.StartsWith("ChartHistory");

    public void ShowChartsModal() => Change("Charts");
    public void ShowChartHistoryModal() => Change("ChartHistory");

    protected override void Created()
    {
        // Comes first, because the adapter made below reads the popup's name and texts through
        // this instance.
        instance = this;
        UiText Text(string name) => new(name, Object);
        (chartText, chartBandName, chartNo1) = (Text(nameof(chartText)), Text(nameof(chartBandName)), Text(nameof(chartNo1)));
        (chartTop10, chartSongs, chartFormatLabel) = (Text(nameof(chartTop10)), Text(nameof(chartSongs)), Text(nameof(chartFormatLabel)));
        Other = IsHistory ? Object.AddButton(nameof(Other), "Charts", ShowChartsModal)
            : Object.AddButton(nameof(Other), "Chart history", ShowChartHistoryModal);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
        // Comes last: its constructor writes to the texts at once, and skips silently those that
        // are still null.
        List = new ChartsAdapter(Object);
    }

    private void Change(string template)
    {
        Shell.Leave(this);
        Shell.Open<Charts>(template);
    }
}
