/*
 * Shows the current rankings and keeps them fresh. Two routines run side by side: the base class's
 * request, which Load and Ask start anew, and KeepFresh, which ticks each second for as long as
 * the view model lives. KeepFresh updates the age label and calls Ask when the rows are due and
 * the chart is in front. Fetch turns the answer into rows, notes the time in lastFetch and then
 * asks for the avatars.
 */
using System.Collections;
using System.Windows.Input;

namespace KEL;

/// <summary>The rankings as they stand now. They are asked for again by themselves while somebody looks.</summary>
public sealed class OnlineChartsV2xLiveViewModel : OnlineChartViewModel, IScopedChart
{
    private const int AutoRefreshSeconds = 20, LiveLimit = 100, StillLive = 2;
    private const string Daily = "Daily", Weekly = "Weekly";

    private readonly Routine? refreshing;
    /// <summary>
    /// The time of the last answer that had rows; null until there is one.
    /// </summary>
    private double? lastFetch;

    public OnlineChartsV2xLiveViewModel() : base(PlayerRankings.Areas)
    {
        ShowScopeCommand = new DelegateCommand<string>(ShowScope);
        RefreshCommand = new DelegateCommand(Ask);
        Load();
        refreshing = XamlRoutineRunner.Start(KeepFresh());
    }

    public ICommand ShowScopeCommand { get; }
    public ICommand RefreshCommand { get; }
    public string CurrentScopeName { get; private set; } = Weekly;
    public IReadOnlyList<ChartChoice> Scopes => ChartChoice.Of([Daily, Weekly], CurrentScopeName);
    public override string EmptyTitle => "Nothing to rank yet";
    public override string EmptyStateMessage => "No live chart data available right now.";

    /// <summary>
    /// The age is cut to whole seconds and never below 0: 2.9 seconds still read "Live now", 3.0
    /// read "Updated 3s ago".
    /// </summary>
    public string FreshnessLabel => lastFetch is not { } then ? ""
        : (int)Math.Max(0, FrameClock.Real - then) is var seconds && seconds <= StillLive ? "Live now"
        : $"Updated {seconds}s ago";

    protected override string ArtistsCountAs => "Sales";

    /// <summary>
    /// True only while the hub is the current screen and this chart is its chosen mode, since the
    /// hub keeps its other charts alive too.
    /// </summary>
    private bool IsInFront => XamlManager.MainViewModel?.CurrentScreen is OnlineChartsV2xHubViewModel hub && hub.ActiveChild == this;

    protected override IEnumerator Fetch()
    {
        // Held from before the wait, so that the rows are built for the choice that was asked for.
        var (isDaily, kind) = (CurrentScopeName == Daily, CurrentChartTypeName);
        var question = new ChartQuestion<V2xLiveResponse>($"/chartsv2/live?{PlayerRankings.Query(isDaily, kind, Region)}&limit={LiveLimit}");
        yield return question.Ask();
        if (question.Answer is not { } answer)
        {
            // What was shown is still worth reading: the label tells how old it is.
            Show(HasRows ? ChartEntries : null);
            yield break;
        }
        // A count of 0 wins over whatever list came with it. The items are put in a list because
        // they are gone through again for the avatars, pair by pair with the rows.
        var items = answer.entry_count == 0 ? [] : answer.chart?.OfType<V2xChartItem>().ToList() ?? [];
        if (items.Count > 0)
            lastFetch = FrameClock.Real;
        Show(items.Select(item => PlayerRankings.Row(item, kind, isDaily)));
        // Show makes a new list each time, so comparing it with this one tells whether the rows
        // that the avatars were meant for are still shown.
        var shown = ChartEntries;
        PlayerRankings.RequestAvatars(shown.Zip(items), () => ChartEntries == shown);
        Notify(nameof(FreshnessLabel));
    }

    protected override void Dispose(bool disposing)
    {
        // The base class stops only the request; without this the loop would go on and start new
        // ones.
        refreshing?.Stop();
        base.Dispose(disposing);
    }

    private void ShowScope(string scope)
    {
        CurrentScopeName = scope;
        Notify(nameof(CurrentScopeName), nameof(Scopes));
        Load();
    }

    private IEnumerator KeepFresh()
    {
        for (var seconds = 1; ; seconds++)
        {
            yield return Wait.RealSeconds(1);
            Notify(nameof(FreshnessLabel));
            // Out of front the count goes on past 20, so a chart that comes back after a long time
            // is asked for at the next tick.
            if (seconds < AutoRefreshSeconds || !IsInFront)
                continue;
            // The loop's own step makes this 1, so the next request is again 20 ticks away.
            seconds = 0;
            // Ask leaves the rows in place during the request, where Load would clear them.
            Ask();
        }
    }
}
