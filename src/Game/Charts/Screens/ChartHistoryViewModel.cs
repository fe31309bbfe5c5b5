using System.Windows.Input;

namespace KEL;

/// <summary>Every release of the player that has ever been on a chart, one area and one kind at a time.</summary>
public sealed partial class ChartHistoryViewModel : ViewModelBase
{
    private static readonly string[] areas =
        ["USA", "Latin America", "Canada", "UK", "Europe", "Africa", "South Korea", "Japan", "Oceania", "Global", "Global Excl. USA"];

    private readonly MainViewModel? main;
    private int currentAreaIndex;
    private int currentChartTypeIndex;

    public ChartHistoryViewModel(MainViewModel? main)
    {
        this.main = main;
        BackCommand = new RelayCommand(OnBack);
        PreviousAreaCommand = new RelayCommand(() => ShowArea((currentAreaIndex + areas.Length - 1) % areas.Length));
        NextAreaCommand = new RelayCommand(() => ShowArea((currentAreaIndex + 1) % areas.Length));
        PreviousChartTypeCommand = new RelayCommand(() => ShowChartType((CurrentType + ChartTypes.Length - 1) % ChartTypes.Length));
        NextChartTypeCommand = new RelayCommand(() => ShowChartType((CurrentType + 1) % ChartTypes.Length));
        ShowAreaCommand = new DelegateCommand<string>(name => ShowArea(Array.IndexOf(areas, name)));
        ShowChartTypeCommand = new DelegateCommand<string>(name => ShowChartType(Array.IndexOf(ChartTypes, name)));
        RetryCommand = new RelayCommand(LoadChartHistoryData);
        LoadChartHistoryData();
    }

    public event EventHandler? Closed;

    public ICommand BackCommand { get; }
    public ICommand PreviousAreaCommand { get; }
    public ICommand NextAreaCommand { get; }
    public ICommand PreviousChartTypeCommand { get; }
    public ICommand NextChartTypeCommand { get; }
    public ICommand ShowAreaCommand { get; }
    public ICommand ShowChartTypeCommand { get; }
    public ICommand RetryCommand { get; }

    public IReadOnlyList<ChartHistoryEntryViewModel> ChartHistoryEntries { get; private set; } = [];
    public string ArtistName => GameManager.bandName == "" ? "Artist" : GameManager.bandName;
    public int No1Hits { get; private set; }
    public int Top10Hits { get; private set; }
    public int TotalSongs { get; private set; }
    public bool HasFailed { get; private set; }
    public bool IsEmpty => !HasFailed && TotalSongs == 0;

    public IReadOnlyList<ChartChoice> Areas => [.. areas.Select((name, i) => new ChartChoice(name, i == currentAreaIndex))];
    public IReadOnlyList<ChartChoice> Kinds => [.. ChartTypes.Select((name, i) => new ChartChoice(name, i == CurrentType))];
    public string CurrentAreaName => areas[currentAreaIndex];
    public string CurrentChartTypeName => ChartTypes[CurrentType];

    private bool IsWorld => CurrentAreaName is "Global" or "Global Excl. USA";
    private string[] ChartTypes => IsWorld ? ["Singles", "Albums"] : ["Singles", "Albums", "Streaming"];
    private int CurrentType => Math.Min(currentChartTypeIndex, ChartTypes.Length - 1);

    private void ShowArea(int index)
    {
        if (index < 0) return;
        currentAreaIndex = index;
        LoadChartHistoryData();
    }

    private void ShowChartType(int index)
    {
        if (index < 0) return;
        currentChartTypeIndex = index;
        LoadChartHistoryData();
    }

    private void OnBack()
    {
        Closed?.Invoke(this, EventArgs.Empty);
        Shell.Leave(this);
    }
}
