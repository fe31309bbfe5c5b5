using System.Collections;

namespace KEL;

/// <summary>A chart that all players share: the server is asked with each choice, and an answer to an earlier one is dropped.</summary>
public abstract class OnlineChartViewModel(string[] areas) : ChartScreenViewModel(areas)
{
    public const string Singles = "Singles", Albums = "Albums", Streaming = "Streaming", Artists = "Artists";

    private Routine? asking;

    public IReadOnlyList<OnlineChartEntryViewModel> ChartEntries { get; private set; } = [];

    /// <summary>The player's first row, to which the list scrolls.</summary>
    public OnlineChartEntryViewModel? Own => ChartEntries.Take(ChartPosition.Last + 1).FirstOrDefault(row => row.IsPlayerEntry);

    /// <summary>Who stands for the first three.</summary>
    public IReadOnlyList<string> Podium => IPodiumEntry.Podium(ChartEntries);

    public bool IsLoading { get; private set; }

    /// <summary>The server can't be reached, or says nothing that makes sense.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>The server has no such chart.</summary>
    public bool IsEmpty => !IsLoading && !HasFailed && ChartEntries.Count == 0;

    public bool IsWaiting => IsLoading && ChartEntries.Count == 0;
    public bool HasRows => ChartEntries.Count > 0;

    /// <summary>The rows have the figure that the chart goes by.</summary>
    public bool HasPoints => ChartEntries is [{ SalesDisplay: not "" }, ..];

    public virtual string EmptyTitle => "Nobody is on this chart yet";
    public virtual string EmptyStateMessage => "It fills up as soon as players release records here.";

    public string PointsColumnHeader => CurrentChartTypeName switch { Streaming => "Streams", Artists => ArtistsCountAs, _ => "Sales" };

    protected string Region => RegionOf(Scope);

    protected override string[] ChartTypes => [Singles, Albums, Streaming, Artists];
    protected virtual string ArtistsCountAs => "Points";

    /// <summary>A region, or the world, as the server calls it.</summary>
    public static string RegionOf(string scope) => scope switch { "USA" => "US", ChartPosition.GlobalExcUSA => "GlobalExc", _ => scope };

    /// <summary>Asks for the chart that is chosen and ends with <see cref="Show"/>.</summary>
    protected abstract IEnumerator Fetch();

    /// <summary>What was shown belongs to another choice.</summary>
    protected override void Load()
    {
        ChartEntries = [];
        HasFailed = false;
        Notify(nameof(PointsColumnHeader));
        Ask();
    }

    protected void Ask()
    {
        asking?.Stop();
        IsLoading = true;
        Tell();
        asking = XamlRoutineRunner.Start(Fetch());
    }

    /// <param name="entries">None when there was no answer.</param>
    protected void Show(IEnumerable<OnlineChartEntryViewModel>? entries)
    {
        var open = ChartEntries.FirstOrDefault(entry => entry.IsExpanded);
        (ChartEntries, HasFailed, IsLoading) = (OnlineChartEntryViewModel.Listed(entries ?? []), entries is null, false);
        if (open is not null)
            ChartEntries.FirstOrDefault(entry => entry.SongTitle == open.SongTitle && entry.Username == open.Username)?.IsExpanded = true;
        Tell();
    }

    protected override void Dispose(bool disposing)
    {
        asking?.Stop();
        base.Dispose(disposing);
    }

    private void Tell() => Notify(nameof(ChartEntries), nameof(Own), nameof(Podium), nameof(IsLoading), nameof(HasFailed),
        nameof(IsEmpty), nameof(IsWaiting), nameof(HasRows), nameof(HasPoints), nameof(EmptyStateMessage));
}
