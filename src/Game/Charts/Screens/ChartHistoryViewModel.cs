/*
 * Shows the player's charted releases for one area and one kind of chart, with the counts drawn
 * from them. The base class holds the choice and calls Load whenever it changes; Load reads the
 * rows through ChartHistory, wraps each in an entry and announces the results. The constructor has
 * to load once itself, since the base constructor only sets up commands. After a database failure
 * the list is empty and HasFailed is set until a later load succeeds.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>Every release of the player that has ever been on a chart, one area and one kind at a time.</summary>
public sealed class ChartHistoryViewModel : ChartScreenViewModel
{
    private readonly MainViewModel? main;

    public ChartHistoryViewModel(MainViewModel? main)
        : base(["USA", "Latin America", "Canada", "UK", "Europe", "Africa", "South Korea", "Japan", "Oceania", "Global", "Global Excl. USA"])
    {
        this.main = main;
        BackCommand = new DelegateCommand(() => Shell.Leave(this));
        LoadChartHistoryData();
    }

    public ICommand BackCommand { get; }

    public IReadOnlyList<ChartHistoryEntryViewModel> ChartHistoryEntries { get; private set; } = [];
    public string ArtistName => GameManager.bandName == "" ? "Artist" : GameManager.bandName;
    public int No1Hits { get; private set; }
    public int Top10Hits { get; private set; }
    public int TotalSongs { get; private set; }
    public bool HasFailed { get; private set; }
    /// <summary>
    /// A failed read also leaves 0 songs, so HasFailed is checked first to keep an error from
    /// looking like a career without hits.
    /// </summary>
    public bool IsEmpty => !HasFailed && TotalSongs == 0;

    /// <summary>Singles that the player only wrote or produced are listed by their streams alone.</summary>
    public string Missing => CurrentChartTypeName == "Streaming" ? "Your songs are listed here once they've been on this chart."
        : AchievementManager.playerStats.IsOnStage ? "Your records are listed here once they've been on this chart."
        : "To see songs that acts asked you for, choose a region, then press Streaming.";

    /// <summary>
    /// The base class limits the chosen index to this array's length but keeps the index itself.
    /// Streaming (2) in a region shows as Albums (1) in a world area, and is Streaming again on the
    /// next region.
    /// </summary>
    protected override string[] ChartTypes => ChartPosition.IsWorld(Scope) ? ["Singles", "Albums"] : ["Singles", "Albums", "Streaming"];

    public void LoadChartHistoryData()
    {
        Log.Info($"[ChartHistoryViewModel] Loading chart history: Area={CurrentAreaName}, Type={CurrentChartTypeName}");
        try
        {
            ChartHistoryEntries = [.. ChartHistory.Read(Scope, CurrentChartTypeName).Select(row => new ChartHistoryEntryViewModel(row))];
            HasFailed = false;
        }
        catch (DatabaseException failure)
        {
            Log.Error("[ChartHistoryViewModel] Error loading chart history data: " + failure.Message);
            (ChartHistoryEntries, HasFailed) = ([], true);
        }
        No1Hits = ChartHistoryEntries.Count(entry => entry.PeakPosition == 1);
        Top10Hits = ChartHistoryEntries.Count(entry => entry.PeakPosition <= 10);
        TotalSongs = ChartHistoryEntries.Count;
        // These properties don't announce their own changes, so any new one that depends on the
        // loaded rows must be added here. The base class has already announced the area and kind.
        Notify(nameof(ChartHistoryEntries), nameof(No1Hits), nameof(Top10Hits), nameof(TotalSongs), nameof(HasFailed), nameof(IsEmpty), nameof(Missing));
    }

    protected override void Load() => LoadChartHistoryData();
}
