namespace KEL;

/// <summary>One of the two chart screens that are switched on and off. Area, kind and rows are those of the screens that players see.</summary>
public abstract class ChartsScreen : SceneComponent, IUmxlScreen
{
    public abstract ChartScreenViewModel Picker { get; }
    public UiButton Back { get; private set; } = null!;

    protected IUmxlSwitch Switch { get; private set; } = null!;

    /// <summary>On an object of its own, which the switch shows and hides.</summary>
    public static TScreen Add<TScreen>(string key, SceneComponent owner) where TScreen : ChartsScreen, new() =>
        new UiElement(key, owner.Object) { Active = false }.Add<TScreen>(screen => screen.Switch = (IUmxlSwitch)owner);

    public void RefreshData() => Picker.RetryCommand.Execute(null);
    public void OnScreenShown() => RefreshData();
    public void OnScreenHidden() { }

    protected override void Created() => Back = Object.AddButton(nameof(Back), "", () => Switch.HideAll());
}

/// <summary>The weekly charts.</summary>
public sealed class ChartsController : ChartsScreen
{
    public ZeroRiziChartsViewModel Model { get; } = new(null);
    public override ChartScreenViewModel Picker => Model;
    public UiButton ChartHistory { get; private set; } = null!;

    protected override void Created()
    {
        base.Created();
        ChartHistory = Object.AddButton(nameof(ChartHistory), "Chart history", () => Switch.Show(UmxlScreenManager.HistoryKey));
    }
}

/// <summary>What the player has had on the charts.</summary>
public sealed class ChartsHistoryController : ChartsScreen
{
    public ChartHistoryViewModel Model { get; } = new(null);
    public override ChartScreenViewModel Picker => Model;
    public UiButton ChartsTab { get; private set; } = null!;

    protected override void Created()
    {
        base.Created();
        ChartsTab = Object.AddButton(nameof(ChartsTab), "Charts", () => Switch.Show(UmxlScreenManager.ChartsKey));
    }
}
