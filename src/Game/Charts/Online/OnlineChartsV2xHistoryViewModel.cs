/*
 * Builds the player's chart history from many small answers. Fetch gets a token, asks for the
 * periods in which the player had entries, and then asks for the player's rows in each of these
 * periods, one after another. A CareerAggregate for each record gathers its rows into first week,
 * peak, number of periods and latest totals, and Show sorts the results into Entries. A change of
 * scope goes through Load, which stops the running routine first, so that only one at a time
 * writes to the screen.
 */
using System.Collections;
using System.Globalization;
using System.Windows.Input;

namespace KEL;

/// <summary>What the player's own records have achieved in the rankings, put together from all periods that they were in.</summary>
public sealed class OnlineChartsV2xHistoryViewModel : ChartScreenViewModel, IScopedChart
{
    /// <summary>
    /// Each period with entries costs a request of its own, so this also bounds how long loading
    /// takes: 100 periods mean up to 101 requests in a row.
    /// </summary>
    private const int MostPeriods = 100;
    private const string Daily = "Daily", Weekly = "Weekly";

    private Routine? asking;

    public OnlineChartsV2xHistoryViewModel() : base(PlayerRankings.Areas)
    {
        BackCommand = new DelegateCommand(() => Shell.Leave(this));
        ShowScopeCommand = new DelegateCommand<string>(ShowScope);
        Load();
    }

    public ICommand BackCommand { get; }
    public ICommand ShowScopeCommand { get; }
    public string CurrentScopeName { get; private set; } = Daily;
    public IReadOnlyList<ChartChoice> Scopes => ChartChoice.Of([Daily, Weekly], CurrentScopeName);
    public string PointsColumnHeader => CurrentChartTypeName == OnlineChartViewModel.Streaming ? "Streams" : "Sales";

    public IReadOnlyList<ChartHistoryEntryViewModel> Entries { get; private set; } = [];
    public int No1Hits => Entries.Count(entry => entry.PeakPosition == 1);
    /// <summary>
    /// The lower bound keeps out entries that have no peak, which would otherwise count as better
    /// than first.
    /// </summary>
    public int Top10Hits => Entries.Count(entry => entry.PeakPosition is >= 1 and <= 10);
    public int TotalSongs => Entries.Count;
    public bool IsLoading { get; private set; }
    public bool HasFailed { get; private set; }
    public bool IsEmpty => !IsLoading && !HasFailed && Entries.Count == 0;

    public string EmptyStateMessage =>
        $"No {CurrentChartTypeName.ToLowerInvariant()} chart history yet for {CurrentAreaName}.\nKeep releasing — your first chart appearance will show up here.";

    /// <summary>
    /// Artists are left out: this history is kept for records only.
    /// </summary>
    protected override string[] ChartTypes => [OnlineChartViewModel.Singles, OnlineChartViewModel.Albums, OnlineChartViewModel.Streaming];

    /// <summary>An answer to an earlier choice is dropped with the question.</summary>
    protected override void Load()
    {
        // Must come before the fields are reset, or the earlier routine could still put its
        // entries on the screen of the new choice.
        asking?.Stop();
        (Entries, HasFailed, IsLoading) = ([], false, true);
        // Tells the screen about the cleared list and the loading state before the new request
        // starts.
        Tell();
        asking = XamlRoutineRunner.Start(Fetch());
    }

    protected override void Dispose(bool disposing)
    {
        // The routine would otherwise go on asking period by period for a screen that is closed.
        asking?.Stop();
        base.Dispose(disposing);
    }

    private void ShowScope(string scope)
    {
        // Set before Load, because Fetch reads the scope to build its query.
        CurrentScopeName = scope;
        Notify(nameof(CurrentScopeName), nameof(Scopes));
        Load();
    }

    private IEnumerator Fetch()
    {
        var issuing = Cloud.Accounts.Token();
        yield return Wait.For(issuing);
        // Result is read only after success, since it throws for a task that failed or was
        // cancelled.
        var token = issuing.IsCompletedSuccessfully ? issuing.Result : null;
        if (string.IsNullOrEmpty(token))
        {
            Log.Warn("[OnlineChartsV2xHistoryVM] There is no token: the history isn't asked for");
            Show(null);
            yield break;
        }
        // Both requests share this query, so the periods and the rows in them are for the same
        // scope, chart and region.
        var query = PlayerRankings.Query(CurrentScopeName == Daily, CurrentChartTypeName, OnlineChartViewModel.RegionOf(Scope));
        var history = new ChartQuestion<V2xMeHistoryResponse>($"/chartsv2/me/history?{query}&limit={MostPeriods}", token);
        yield return history.Ask();
        if (history.Answer is null)
        {
            Show(null);
            yield break;
        }
        // The key is the pair of type and key, compared by value, so rows of one record in
        // different periods meet in the same aggregate.
        var careers = new Dictionary<(string?, string?), CareerAggregate>();
        // Becomes true as soon as one period could be read.
        var isReadable = false;
        // Drops null periods, those without an entry of the player, and those without a key, which
        // couldn't be asked for.
        var periods = history.Answer.snapshots?.Where(period => period is { my_entry_count: >= 1 } && !string.IsNullOrEmpty(period.period_key)).ToList() ?? [];
        foreach (var period in periods)
        {
            var question = new ChartQuestion<V2xMeByPeriodResponse>(
                $"/chartsv2/me/by-period?{query}&period_key={Uri.EscapeDataString(period.period_key!)}", token);
            yield return question.Ask();
            // A period without an answer is passed over and the loop goes on; it adds nothing to
            // the aggregates.
            isReadable |= question.Answer is not null;
            foreach (var item in question.Answer?.chart?.OfType<V2xMeByPeriodItem>() ?? [])
            {
                var key = (item.entity_type, item.entity_key);
                if (!careers.TryGetValue(key, out var career))
                    careers[key] = career = new();
                career.Add(item, period);
            }
        }
        // With no periods the history is empty, not failed. With three periods, one answer is
        // enough to show what was gathered, while none at all is reported as a failure.
        Show(isReadable || periods.Count == 0 ? careers.Values : null);
    }

    /// <param name="careers">None when there was no answer.</param>
    private void Show(IEnumerable<CareerAggregate>? careers)
    {
        var isStreaming = CurrentChartTypeName == OnlineChartViewModel.Streaming;
        // The newest debut comes first; records of the same week are ordered by the better peak.
        // The year and week here are those of the first charted period that Add found, not a
        // release date from the server.
        Entries =
        [
            .. (careers ?? []).Select(career => career.Row(isStreaming)).OrderByDescending(row => row.yearRelease)
                .ThenByDescending(row => row.weekRelease).ThenBy(row => row.ChartPeak)
                .Select(row => new ChartHistoryEntryViewModel(row) { HasRealYear = true, IsDaily = CurrentScopeName == Daily })
        ];
        (HasFailed, IsLoading) = (careers is null, false);
        Tell();
    }

    private void Tell() => Notify(nameof(Entries), nameof(No1Hits), nameof(Top10Hits), nameof(TotalSongs),
        nameof(IsLoading), nameof(HasFailed), nameof(IsEmpty), nameof(EmptyStateMessage), nameof(PointsColumnHeader));

    /// <summary>One record over all periods.</summary>
    internal sealed class CareerAggregate
    {
        /// <summary>
        /// One row that Add keeps changing and Row hands out itself, not as a copy.
        /// </summary>
        private readonly ChartHistoryRow row = new();
        private long sales, streams;
        private string latest = "";

        /// <summary>
        /// Takes one period's result. The first week, the peak and the totals don't depend on the
        /// order in which periods arrive; the title and artist are those of the last call.
        /// </summary>
        public void Add(V2xMeByPeriodItem item, V2xMeHistorySnapshot period)
        {
            (row.Title, row.Artist) = (item.title, item.band_name);
            // Keeps the earliest period. A year of 0 means that none is set yet, and a key that
            // can't be read changes nothing. Pairs compare by year and then by week, so (2025, 52)
            // comes before (2026, 1).
            if (TryParsePeriodKey(period.period_key) is var (year, week) && (row.yearRelease == 0 || (year, week).CompareTo((row.yearRelease, row.weekRelease)) < 0))
                (row.yearRelease, row.weekRelease) = (year, week);
            // A better position starts the count at the peak again, and an equal one adds to it:
            // 5, 3, 3, 7 give a peak of 3 held for 2 periods. Positions below 1 are ignored, and a
            // peak of 0 means none yet.
            if (item.position > 0 && (row.ChartPeak == 0 || item.position < row.ChartPeak))
                (row.ChartPeak, row.PeakWks) = (item.position, 1);
            else if (item.position > 0 && item.position == row.ChartPeak)
                row.PeakWks++;
            // Counts periods, which are days in the daily scope and weeks in the weekly one.
            row.ChartWk++;
            var time = string.IsNullOrEmpty(period.snapshot_at) ? period.period_key! : period.snapshot_at;
            // Lifetime figures are running totals, so those of the latest period replace the
            // earlier ones instead of being added. The times are compared as text, which needs a
            // format that sorts by date; on a tie the later call wins.
            if (string.CompareOrdinal(time, latest) >= 0)
                (latest, sales, streams) = (time, item.lifetime_units_sold, item.lifetime_streams);
        }

        /// <summary>
        /// Call it after the last Add: the total is worked out here from the sales and streams
        /// gathered so far.
        /// </summary>
        public ChartHistoryRow Row(bool isStreaming)
        {
            row.tTotal = PlayerRankings.PointsOf(sales, streams, isStreaming);
            return row;
        }

        /// <summary>"2026-W07" or "2026-02-14".</summary>
        public static (int Year, int Week)? TryParsePeriodKey(string? key)
        {
            // "2026-W07" splits into "2026" and "07" and gives (2026, 7). Once the key has this
            // shape, parts that aren't numbers give null and the date form isn't tried.
            if (key?.Split("-W") is [{ Length: > 0 } before, var after])
                return int.TryParse(before, out var year) && int.TryParse(after, out var week) ? (year, week) : null;
            // A day becomes its ISO week, so daily and weekly keys can be compared: "2026-02-14"
            // gives (2026, 7). The ISO year can differ from the calendar's: "2027-01-01" gives
            // (2026, 53). A null key ends here as null too.
            return DateTime.TryParseExact(key, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
                ? (ISOWeek.GetYear(date), ISOWeek.GetWeekOfYear(date)) : null;
        }
    }
}
