using System.Windows.Input;

namespace KEL;

/// <summary>The weekly charts, one area and one kind at a time.</summary>
public sealed partial class ZeroRiziChartsViewModel : ChartScreenViewModel
{
    private readonly MainViewModel? main;
    private bool hasFailed;
    private IReadOnlyList<ChartEntryViewModel> chartEntries = [];

    public ZeroRiziChartsViewModel(MainViewModel? main)
        : base(["Global", "USA", "Latin America", "Canada", "UK", "Europe", "Africa", "South Korea", "Japan", "Oceania", "Global Excl. USA"])
    {
        this.main = main;
        BackCommand = new DelegateCommand(() => Shell.Leave(this));
        ChartHistoryCommand = new DelegateCommand(() => this.main?.NavigateToChartHistory());
        LoadChartData();
    }

    public ICommand BackCommand { get; }
    public ICommand ChartHistoryCommand { get; }

    public IReadOnlyList<ChartEntryViewModel> ChartEntries
    {
        get => chartEntries;
        set
        {
            chartEntries = value;
            Notify(nameof(ChartEntries), nameof(Own), nameof(Podium), nameof(IsEmpty));
        }
    }

    public IReadOnlyList<string> Podium => IPodiumEntry.Podium(ChartEntries);

    /// <summary>The player's first row, to which the list scrolls; none when it lies further down than a hundred places.</summary>
    public ChartEntryViewModel? Own => ChartEntries.Take(ChartPosition.Last + 1).FirstOrDefault(row => row.IsPlayerEntry);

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

    public string PointsColumnHeader => CurrentChartTypeName switch
    {
        "Streaming" => "Streams",
        "Artists" => "Points",
        "Singles" when ChartPoints.RadioRegions.Contains(Scope) => "Points",
        _ => "Sales"
    };
    public string WeekDisplay => "Week " + GameManager.week;

    /// <summary>The world has a chart of artists, its regions have charts of streams.</summary>
    protected override string[] ChartTypes => Scope switch
    {
        ChartPosition.Global => ["Singles", "Albums", "Artists"],
        ChartPosition.GlobalExcUSA => ["Singles", "Albums"],
        _ => ["Singles", "Albums", "Streaming"]
    };

    protected override void Load()
    {
        Notify(nameof(PointsColumnHeader));
        LoadChartData();
    }

    /// <summary>Opens a row and closes the one that was open.</summary>
    private static void SetupToggleCommand(ChartEntryViewModel entry, List<ChartEntryViewModel> all) => entry.ToggleExpandCommand = new DelegateCommand(() =>
    {
        var opens = !entry.IsExpanded;
        foreach (var other in all)
            other.IsExpanded = false;
        entry.IsExpanded = opens;
    });
}
