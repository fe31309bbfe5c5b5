using System.Windows.Input;

namespace KEL;

/// <summary>A screen that shows one chart at a time: an area, and one of the kinds that the area has.</summary>
public abstract class ChartScreenViewModel : ViewModelBase
{
    private readonly string[] areas;
    private int currentAreaIndex;
    private int currentChartTypeIndex;

    protected ChartScreenViewModel(string[] areas)
    {
        this.areas = areas;
        PreviousAreaCommand = new DelegateCommand(() => ShowArea((currentAreaIndex + areas.Length - 1) % areas.Length));
        NextAreaCommand = new DelegateCommand(() => ShowArea((currentAreaIndex + 1) % areas.Length));
        PreviousChartTypeCommand = new DelegateCommand(() => ShowChartType((CurrentType + ChartTypes.Length - 1) % ChartTypes.Length));
        NextChartTypeCommand = new DelegateCommand(() => ShowChartType((CurrentType + 1) % ChartTypes.Length));
        ShowAreaCommand = new DelegateCommand<string>(name => ShowArea(Array.IndexOf(areas, name)));
        ShowChartTypeCommand = new DelegateCommand<string>(name => ShowChartType(Array.IndexOf(ChartTypes, name)));
        RetryCommand = new DelegateCommand(Load);
    }

    public ICommand PreviousAreaCommand { get; }
    public ICommand NextAreaCommand { get; }
    public ICommand PreviousChartTypeCommand { get; }
    public ICommand NextChartTypeCommand { get; }
    public ICommand ShowAreaCommand { get; }
    public ICommand ShowChartTypeCommand { get; }
    public ICommand RetryCommand { get; }

    public IReadOnlyList<ChartChoice> Areas => ChartChoice.Of(areas, CurrentAreaName);
    public IReadOnlyList<ChartChoice> Kinds => ChartChoice.Of(ChartTypes, CurrentChartTypeName);
    public bool HasAreas => areas.Length > 1;
    public string CurrentAreaName => areas[currentAreaIndex];
    public string CurrentChartTypeName => ChartTypes[CurrentType];

    /// <summary>What the area's columns end in.</summary>
    protected string Scope => ChartPosition.ScopeOf(CurrentAreaName);

    /// <summary>The kinds of chart that the area has. One that another area lacks gives way to that area's last.</summary>
    protected abstract string[] ChartTypes { get; }

    private int CurrentType => Math.Min(currentChartTypeIndex, ChartTypes.Length - 1);

    /// <summary>Reads the chart that is chosen.</summary>
    protected abstract void Load();

    protected void Notify(params string[] names)
    {
        foreach (var name in names)
            OnPropertyChanged(name);
    }

    private void ShowArea(int index)
    {
        if (index < 0)
            return;
        currentAreaIndex = index;
        Notify(nameof(CurrentAreaName), nameof(Areas));
        ShowChartType(currentChartTypeIndex);
    }

    private void ShowChartType(int index)
    {
        if (index < 0)
            return;
        currentChartTypeIndex = index;
        Notify(nameof(CurrentChartTypeName), nameof(Kinds));
        Load();
    }
}

/// <summary>One of several names to choose from.</summary>
public sealed record ChartChoice(string Name, bool IsOn)
{
    public static IReadOnlyList<ChartChoice> Of(IEnumerable<string> names, string chosen) => [.. names.Select(name => new ChartChoice(name, name == chosen))];
}
