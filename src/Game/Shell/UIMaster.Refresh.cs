/*
 * Runs refreshes of the header and the activities menu at once, or holds them back while the game
 * loads. Each kind has one pending slot: a later request replaces the earlier one and raises its
 * count, so a flush draws once, with the latest level. Whoever ends the loading has to call
 * FlushDeferredUiRefreshes, as nothing here watches for it. ForgetDeferredRefreshes empties both
 * slots without drawing.
 */
using System.Diagnostics;

namespace KEL;

/// <summary>Refreshes asked for while a turn runs wait for its end, and run once.</summary>
public partial class UIMaster
{
    /// <summary>
    /// Source and Level are those of the last request, Count is how many it stands for. The header
    /// has no levels and passes 0.
    /// </summary>
    private sealed record Pending(string Source, int Level, int Count);

    private static Pending? pendingHeaderRefresh;
    private static Pending? pendingActivitiesRefresh;

    /// <summary>
    /// When off, requests are carried out at once even during loading.
    /// </summary>
    public static bool DeferUiRefreshesDuringLoading { get; set; } = true;
    public static bool EnableUiRefreshPerfLogs { get; set; }

    public static bool ShouldDeferUiRefresh() => DeferUiRefreshesDuringLoading && IsLoading;
    /// <summary>
    /// Only a word for the log: "legacy-immediate" marks a refresh that ran during loading because
    /// deferring is off.
    /// </summary>
    public static string GetRefreshMode() => DeferUiRefreshesDuringLoading || !IsLoading ? "immediate" : "legacy-immediate";

    /// <summary>
    /// Any one of the three signs is enough: either state, or the flag alone.
    /// </summary>
    private static bool IsLoading => GameManager.currentState is GameManager.State.Loading or GameManager.State.LoadingSave || GameManager.isGameLoading;

    public static void RequestHeaderRefresh(string source)
    {
        if (!ShouldDeferUiRefresh())
        {
            ExecuteHeaderRefresh(source, GetRefreshMode());
            return;
        }
        // Requests from a, b and c leave one entry with source c and count 3.
        pendingHeaderRefresh = new Pending(source, 0, (pendingHeaderRefresh?.Count ?? 0) + 1);
        UiRefreshLog.Write($"[PERF][HeaderRefresh] deferred source={source} {UiRefreshLog.Now} deferredCount={pendingHeaderRefresh.Count}");
    }

    public static void RequestActivitiesMenuRefresh(int level, string source)
    {
        if (!ShouldDeferUiRefresh())
        {
            ExecuteActivitiesMenuRefresh(level, source, GetRefreshMode());
            return;
        }
        // The last level wins: after requests for 1 and then 3, the flush shows 3.
        pendingActivitiesRefresh = new Pending(source, level, (pendingActivitiesRefresh?.Count ?? 0) + 1);
        UiRefreshLog.Write(
            $"[PERF][ActivitiesRefresh] deferred source={source} {UiRefreshLog.Now} level={level} deferredCount={pendingActivitiesRefresh.Count}");
    }

    public static void FlushDeferredUiRefreshes(string source)
    {
        // Taken out and cleared before anything is drawn, so that a request made during the
        // drawing stays for the next flush instead of being wiped.
        var (header, activities) = (pendingHeaderRefresh, pendingActivitiesRefresh);
        ForgetDeferredRefreshes();
        var start = $"flush source={source} state={GameManager.currentState}";
        if (header is not null)
        {
            UiRefreshLog.Write($"[PERF][HeaderRefresh] {start} lastDeferredSource={header.Source} deferredCount={header.Count}");
            // Goes past RequestHeaderRefresh, which would put it back in the slot if the game were
            // still loading.
            ExecuteHeaderRefresh(source, "deferred-flush");
        }
        if (activities is not null)
        {
            UiRefreshLog.Write(
                $"[PERF][ActivitiesRefresh] {start} lastDeferredSource={activities.Source} level={activities.Level} deferredCount={activities.Count}");
            ExecuteActivitiesMenuRefresh(activities.Level, source, "deferred-flush");
        }
        if (header is null && activities is null)
            UiRefreshLog.Write($"[PERF][UiRefresh] {start} nothingPending=true mode={GetRefreshMode()}");
    }

    /// <summary>
    /// Doesn't ask whether to defer, so the date can move on while a turn runs.
    /// </summary>
    public static void UpdateDateTextOnly(string source)
    {
        var start = Stopwatch.GetTimestamp();
        ShowDate();
        UiRefreshLog.Write($"[PERF][DateTextRefresh] source={source} {UiRefreshLog.Now} took={UiRefreshLog.Milliseconds(start)}");
    }

    /// <summary>A career that ends takes its requests with it.</summary>
    internal static void ForgetDeferredRefreshes() => pendingHeaderRefresh = pendingActivitiesRefresh = null;

    private static void ExecuteHeaderRefresh(string source, string mode)
    {
        var start = Stopwatch.GetTimestamp();
        updateHeaderUI();
        UiRefreshLog.Write($"[PERF][HeaderRefresh] executed source={source} mode={mode} {UiRefreshLog.Now} took={UiRefreshLog.Milliseconds(start)}");
    }

    private static void ExecuteActivitiesMenuRefresh(int level, string source, string mode)
    {
        var start = Stopwatch.GetTimestamp();
        // Without a menu nothing is drawn, though the timing is still logged.
        ActivityMenu.instance?.Show(level, MenuPath.Last);
        UiRefreshLog.Write(
            $"[PERF][ActivitiesRefresh] executed source={source} mode={mode} {UiRefreshLog.Now} level={level} took={UiRefreshLog.Milliseconds(start)}");
    }
}
