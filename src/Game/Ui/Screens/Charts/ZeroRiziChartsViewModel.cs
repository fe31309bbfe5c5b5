/*
 * Backs the weekly chart screen, where an area and a chart kind pick the chart to load. A change
 * of area goes on through ShowChartType, because the kinds on offer depend on the area; that
 * method announces the new kind and calls LoadChartData, so either choice ends in a reload. The
 * outcome lands in ChartEntries and HasFailed, and IsEmpty follows from both. OnBack leaves for
 * the UGUI, while ChartHistoryCommand goes to the history screen by way of the main view model.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The weekly charts, one area and one kind at a time.</summary>
public sealed partial class ZeroRiziChartsViewModel : ViewModelBase
{
    private const int LongestChart = 100;

    private static readonly string[] _areas =
        ["Global", "USA", "Latin America", "Canada", "UK", "Europe", "Africa", "South Korea", "Japan", "Oceania", "Global Excl. USA"];

    private readonly MainViewModel? _main;
    private int _currentAreaIndex;
    private int _currentChartTypeIndex;
    private bool _hasFailed;
    private IReadOnlyList<ChartEntryViewModel> _chartEntries = [];

    public ZeroRiziChartsViewModel(MainViewModel? main)
    {
        _main = main;
        BackCommand = new RelayCommand(OnBack);
        // Does nothing without a main view model.
        ChartHistoryCommand = new RelayCommand(() => _main?.NavigateToChartHistory());
        PreviousAreaCommand = new RelayCommand(() => ShowArea((_currentAreaIndex + _areas.Length - 1) % _areas.Length));
        NextAreaCommand = new RelayCommand(() => ShowArea((_currentAreaIndex + 1) % _areas.Length));
        // Steps from CurrentType, the kind on show, and not from the stored index, which may lie
        // outside the area's range. Adding the length first lets 0 wrap to the last kind: (0 + 3 -
        // 1) % 3 is 2.
        PreviousChartTypeCommand = new RelayCommand(() => ShowChartType((CurrentType + ChartTypes.Length - 1) % ChartTypes.Length));
        NextChartTypeCommand = new RelayCommand(() => ShowChartType((CurrentType + 1) % ChartTypes.Length));
        ShowAreaCommand = new DelegateCommand<string>(name => ShowArea(Array.IndexOf(_areas, name)));
        ShowChartTypeCommand = new DelegateCommand<string>(name => ShowChartType(Array.IndexOf(ChartTypes, name)));
        RetryCommand = new RelayCommand(LoadChartData);
        LoadChartData();
    }

    public event EventHandler? Closed;

    public ICommand BackCommand { get; }
    public ICommand ChartHistoryCommand { get; }
    public ICommand PreviousAreaCommand { get; }
    public ICommand NextAreaCommand { get; }
    public ICommand PreviousChartTypeCommand { get; }
    public ICommand NextChartTypeCommand { get; }
    public ICommand ShowAreaCommand { get; }
    public ICommand ShowChartTypeCommand { get; }
    public ICommand RetryCommand { get; }

    public IReadOnlyList<ChartEntryViewModel> ChartEntries
    {
        get => _chartEntries;
        set
        {
            _chartEntries = value;
            // IsEmpty is computed from the entries and has no setter to announce it, so it is
            // announced here and in HasFailed.
            Notify(nameof(ChartEntries), nameof(IsEmpty));
        }
    }

    /// <summary>The chart could not be read.</summary>
    public bool HasFailed
    {
        get => _hasFailed;
        private set
        {
            _hasFailed = value;
            Notify(nameof(HasFailed), nameof(IsEmpty));
        }
    }

    /// <summary>Nobody has charted here yet.</summary>
    public bool IsEmpty => !HasFailed && ChartEntries.Count == 0;

    public IReadOnlyList<ChartChoice> Areas => Choices(_areas, _currentAreaIndex);
    public IReadOnlyList<ChartChoice> Kinds => Choices(ChartTypes, CurrentType);
    public string CurrentAreaName => _areas[_currentAreaIndex];
    public string CurrentChartTypeName => ChartTypes[CurrentType];
    /// <summary>
    /// Follows the kind on show, so ShowChartType has to announce it together with the name.
    /// </summary>
    public string PointsColumnHeader => CurrentChartTypeName switch { "Streaming" => "Streams", "Artists" => "Points", _ => "Sales" };
    public string WeekDisplay => "Week " + GameManager.week;

    /// <summary>The world has a chart of artists, its regions have charts of streams.</summary>
    private string[] ChartTypes => CurrentAreaName switch
    {
        "Global" => ["Singles", "Albums", "Artists"],
        "Global Excl. USA" => ["Singles", "Albums"],
        _ => ["Singles", "Albums", "Streaming"]
    };

    /// <summary>
    /// The same stored index can mean different kinds: 2 is Artists in Global and Streaming in USA.
    /// Global Excl. USA has only two kinds, so Min(2, 1) shows Albums there, while the stored 2 is
    /// kept for the next area.
    /// </summary>
    private int CurrentType => Math.Min(_currentChartTypeIndex, ChartTypes.Length - 1);

    private static List<ChartChoice> Choices(string[] names, int current) => [.. names.Select((name, i) => new ChartChoice(name, i == current))];

    private void ShowArea(int index)
    {
        if (index < 0) return;
        _currentAreaIndex = index;
        Notify(nameof(CurrentAreaName), nameof(Areas));
        // Hands on the stored index, not the limited one, so that passing through an area with
        // fewer kinds doesn't lose the choice.
        ShowChartType(_currentChartTypeIndex);
    }

    private void ShowChartType(int index)
    {
        if (index < 0) return;
        _currentChartTypeIndex = index;
        Notify(nameof(CurrentChartTypeName), nameof(Kinds), nameof(PointsColumnHeader));
        LoadChartData();
    }

    private void OnBack()
    {
        Log.Info("[ZeroRiziChartsViewModel] Going back to UGUI");
        Closed?.Invoke(this, EventArgs.Empty);
        // A main view model first gives up its screen; the switch to the UGUI follows in either
        // case.
        if (_main is not null) _main.CurrentScreen = null;
        XamlManager.SwitchToUGUI();
    }

    private void Notify(params string[] names)
    {
        foreach (var name in names) OnPropertyChanged(name);
    }

    /// <summary>Opens a row and closes the one that was open.</summary>
    private static void SetupToggleCommand(ChartEntryViewModel entry, List<ChartEntryViewModel> all) => entry.ToggleExpandCommand = new RelayCommand(() =>
    {
        // Read before the loop, which closes this row too: a press on an open row gives false here
        // and leaves all rows closed.
        var opens = !entry.IsExpanded;
        foreach (var other in all) other.IsExpanded = false;
        entry.IsExpanded = opens;
    });
}

/// <summary>
/// Made anew on each read of Areas or Kinds, so IsOn tells the choice as it was at that read.
/// </summary>
public sealed record ChartChoice(string Name, bool IsOn);
