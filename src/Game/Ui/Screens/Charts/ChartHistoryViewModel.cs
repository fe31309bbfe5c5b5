/*
 * Backs the screen of the player's chart history: a choice of area and chart kind, the entries
 * found for it and their totals. The commands change one of the two indexes and then call
 * LoadChartHistoryData, which the constructor also runs once and RetryCommand repeats. The lists
 * of areas and kinds are computed from the indexes on each read, so they need no upkeep of their
 * own. Closed is raised on the way back to the weekly charts.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>Every release of the player that has ever been on a chart, one area and one kind at a time.</summary>
public sealed partial class ChartHistoryViewModel : ViewModelBase
{
    private static readonly string[] _areas =
        ["USA", "Latin America", "Canada", "UK", "Europe", "Africa", "South Korea", "Japan", "Oceania", "Global", "Global Excl. USA"];

    private readonly MainViewModel? _main;
    private int _currentAreaIndex;
    private int _currentChartTypeIndex;

    public ChartHistoryViewModel(MainViewModel? main)
    {
        _main = main;
        BackCommand = new RelayCommand(OnBack);
        // Adding the length before the modulo keeps the index from going negative: from 0, (0 + 11
        // - 1) % 11 is 10, the last area.
        PreviousAreaCommand = new RelayCommand(() => ShowArea((_currentAreaIndex + _areas.Length - 1) % _areas.Length));
        NextAreaCommand = new RelayCommand(() => ShowArea((_currentAreaIndex + 1) % _areas.Length));
        PreviousChartTypeCommand = new RelayCommand(() => ShowChartType((CurrentType + ChartTypes.Length - 1) % ChartTypes.Length));
        NextChartTypeCommand = new RelayCommand(() => ShowChartType((CurrentType + 1) % ChartTypes.Length));
        // IndexOf gives -1 for an unknown name, which ShowArea ignores.
        ShowAreaCommand = new DelegateCommand<string>(name => ShowArea(Array.IndexOf(_areas, name)));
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
    /// <summary>
    /// A failed read doesn't count as an empty history.
    /// </summary>
    public bool IsEmpty => !HasFailed && TotalSongs == 0;

    public IReadOnlyList<ChartChoice> Areas => [.. _areas.Select((name, i) => new ChartChoice(name, i == _currentAreaIndex))];
    public IReadOnlyList<ChartChoice> Kinds => [.. ChartTypes.Select((name, i) => new ChartChoice(name, i == CurrentType))];
    public string CurrentAreaName => _areas[_currentAreaIndex];
    public string CurrentChartTypeName => ChartTypes[CurrentType];

    private bool IsWorld => CurrentAreaName is "Global" or "Global Excl. USA";
    private string[] ChartTypes => IsWorld ? ["Singles", "Albums"] : ["Singles", "Albums", "Streaming"];
    /// <summary>
    /// The stored index can lie beyond the kinds of an area: Streaming is 2, but Global has two
    /// kinds, so Min(2, 1) shows Albums. The stored 2 stays, and a return to USA shows Streaming
    /// again unless another kind was chosen meanwhile.
    /// </summary>
    private int CurrentType => Math.Min(_currentChartTypeIndex, ChartTypes.Length - 1);

    private void ShowArea(int index)
    {
        if (index < 0) return;
        _currentAreaIndex = index;
        LoadChartHistoryData();
    }

    private void ShowChartType(int index)
    {
        if (index < 0) return;
        _currentChartTypeIndex = index;
        LoadChartHistoryData();
    }

    /// <summary>The weekly charts lead here, and take the player back.</summary>
    private void OnBack()
    {
        Log.Info("[ChartHistoryViewModel] Going back to ZeroRizi Charts");
        Closed?.Invoke(this, EventArgs.Empty);
        // The weekly charts are reached through the main view model; without one the UGUI takes
        // over.
        if (_main is not null) _main.NavigateToZeroRiziCharts();
        else XamlManager.SwitchToUGUI();
    }
}
