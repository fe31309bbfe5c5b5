using System.Windows.Input;

namespace KEL;

/// <summary>The weekly charts, one area and one kind at a time.</summary>
public sealed partial class ZeroRiziChartsViewModel : ViewModelBase
{
    private const int LongestChart = 100;

    private static readonly string[] areas =
        ["Global", "USA", "Latin America", "Canada", "UK", "Europe", "Africa", "South Korea", "Japan", "Oceania", "Global Excl. USA"];

    private readonly MainViewModel? main;
    private int currentAreaIndex;
    private int currentChartTypeIndex;
    private bool hasFailed;
    private IReadOnlyList<ChartEntryViewModel> chartEntries = [];

    public ZeroRiziChartsViewModel(MainViewModel? main)
    {
        this.main = main;
        BackCommand = new RelayCommand(OnBack);
        ChartHistoryCommand = new RelayCommand(() => this.main?.NavigateToChartHistory());
        PreviousAreaCommand = new RelayCommand(() => ShowArea((currentAreaIndex + areas.Length - 1) % areas.Length));
        NextAreaCommand = new RelayCommand(() => ShowArea((currentAreaIndex + 1) % areas.Length));
        PreviousChartTypeCommand = new RelayCommand(() => ShowChartType((CurrentType + ChartTypes.Length - 1) % ChartTypes.Length));
        NextChartTypeCommand = new RelayCommand(() => ShowChartType((CurrentType + 1) % ChartTypes.Length));
        ShowAreaCommand = new DelegateCommand<string>(name => ShowArea(Array.IndexOf(areas, name)));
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
        get => chartEntries;
        set
        {
            chartEntries = value;
            Notify(nameof(ChartEntries), nameof(IsEmpty));
        }
    }

    /// <summary>The chart could not be read.</summary>
    public bool HasFailed
    {
        get => hasFailed;
        private set
        {
            hasFailed = value;
            Notify(nameof(HasFailed), nameof(IsEmpty));
        }
    }

    /// <summary>Nobody has charted here yet.</summary>
    public bool IsEmpty => !HasFailed && ChartEntries.Count == 0;

    public IReadOnlyList<ChartChoice> Areas => Choices(areas, currentAreaIndex);
    public IReadOnlyList<ChartChoice> Kinds => Choices(ChartTypes, CurrentType);
    public string CurrentAreaName => areas[currentAreaIndex];
    public string CurrentChartTypeName => ChartTypes[CurrentType];
    public string PointsColumnHeader => CurrentChartTypeName switch { "Streaming" => "Streams", "Artists" => "Points", _ => "Sales" };
    public string WeekDisplay => "Week " + GameManager.week;

    /// <summary>The world has a chart of artists, its regions have charts of streams.</summary>
    private string[] ChartTypes => CurrentAreaName switch
    {
        "Global" => ["Singles", "Albums", "Artists"],
        "Global Excl. USA" => ["Singles", "Albums"],
        _ => ["Singles", "Albums", "Streaming"]
    };

    private int CurrentType => Math.Min(currentChartTypeIndex, ChartTypes.Length - 1);

    private static List<ChartChoice> Choices(string[] names, int current) => [.. names.Select((name, i) => new ChartChoice(name, i == current))];

    private void ShowArea(int index)
    {
        if (index < 0) return;
        currentAreaIndex = index;
        Notify(nameof(CurrentAreaName), nameof(Areas));
        ShowChartType(currentChartTypeIndex);
    }

    private void ShowChartType(int index)
    {
        if (index < 0) return;
        currentChartTypeIndex = index;
        Notify(nameof(CurrentChartTypeName), nameof(Kinds), nameof(PointsColumnHeader));
        LoadChartData();
    }

    private void OnBack()
    {
        Closed?.Invoke(this, EventArgs.Empty);
        Shell.Leave(this);
    }

    private void Notify(params string[] names)
    {
        foreach (var name in names) OnPropertyChanged(name);
    }

    /// <summary>Opens a row and closes the one that was open.</summary>
    private static void SetupToggleCommand(ChartEntryViewModel entry, List<ChartEntryViewModel> all) => entry.ToggleExpandCommand = new RelayCommand(() =>
    {
        var opens = !entry.IsExpanded;
        foreach (var other in all) other.IsExpanded = false;
        entry.IsExpanded = opens;
    });
}

public sealed record ChartChoice(string Name, bool IsOn);
