/*
 * Runs the polling rounds of the view model. Tick asks for one page at a time; each valid page is
 * gathered in staged, and the last one makes Commit merge them into items, move the checkpoint,
 * save and set the time of the next round. Errors and invalid pages go to Fail, which either ends
 * the polling, starts the history over or waits and asks for the same page again. Timing rests on
 * due, which says when the next request is wanted, and requestFloor, before which none may start.
 */
namespace KEL;

/// <summary>Asks what is new, page by page. What is known only changes when the last page has come.</summary>
public sealed partial class ZorezOruziActivityViewModel
{
    private const int MostToasted = 512;
    private const double RequestPause = 5.2, ToastPause = 300, ShortestPoll = 300, LongestPoll = 3600;

    private readonly Dictionary<string, ZorezOruziActivityItem> staged = [];
    private readonly HashSet<string> pageCursors = [];
    private readonly List<string> toasted = [];

    /// <summary>
    /// While fetching a request is under way; syncing lasts for the whole round, including the
    /// waits between pages and before retries. Once disabled, nothing is asked until Clear.
    /// </summary>
    private bool fetching, syncing, disabled, restartRequested;

    /// <summary>Everything is read, not only what is new.</summary>
    private bool initial = true;

    /// <summary>Up to where the player was told of news in an earlier run: from there it goes on after the first reading.</summary>
    private string? restartCheckpoint;
    private string? checkpoint, pageCursor, acknowledgePoint;
    /// <summary>
    /// Clear resets due but not requestFloor, so a change of career doesn't shorten the pause
    /// between requests.
    /// </summary>
    private double due, requestFloor, toastDue;
    private int failures;

    private static double LeastPause(long status) => status == 429 ? 60 : 15;

    public void Refresh()
    {
        if (active && !disabled)
        {
            // A round under way isn't disturbed: Commit sees the flag and starts another one.
            if (IsBusy)
                restartRequested = true;
            else
                (due, Message) = (Math.Max(FrameClock.Real, requestFloor), "Checking activity…");
        }
        Notify();
    }

    public void Tick()
    {
        var now = FrameClock.Real;
        if (!active || disabled || !foreground || fetching || writing || now < Math.Max(due, requestFloor))
            return;
        if (!syncing)
        {
            // Must come before fetching is set, because StopSync resets it.
            StopSync();
            syncing = true;
        }
        (fetching, requestFloor) = (true, now + RequestPause);
        var own = generation;
        // At most one of since and cursor is sent, as Path throws on both. The first reading
        // starts with neither, a later round with the checkpoint, and each following page has only
        // its cursor.
        api!.Fetch(career, initial || pageCursor is not null ? null : checkpoint, pageCursor, answer =>
        {
            // Whatever raised the generation has already reset fetching, which may now stand for a
            // newer request.
            if (generation != own || !active || !foreground)
                return;
            fetching = false;
            if (!answer.Succeeded)
            {
                Fail(answer.Status, answer.ErrorCode, answer.RetryAfterSeconds);
            }
            else if (!IsValid(answer.Value!) || !Stage(answer.Value!))
            {
                // Passed on as a 400, so a malformed page ends the polling instead of being
                // retried.
                Fail(400, "INVALID_RESPONSE", 0);
            }
            else if (!answer.Value!.has_more)
            {
                Commit(answer.Value);
            }
            else
            {
                due = requestFloor;
                Notify();
            }
        });
        Notify();
    }

    private void StopSync()
    {
        (fetching, syncing, pageCursor) = (false, false, null);
        staged.Clear();
        pageCursors.Clear();
    }

    private void ForgetItems()
    {
        StopSync();
        initial = true;
        items.Clear();
        Rows.Clear();
        (UnreadCount, HumanEvents, VirtualEvents) = (0, 0, 0);
    }

    /// <summary>
    /// Only the last page needs the two cursors, since Commit takes them from it. One bad item
    /// rejects the whole page.
    /// </summary>
    private bool IsValid(ZorezOruziActivityPage page) =>
        page is { schema_version: 1, items: not null, unread_count: >= 0, summary: { human_events: >= 0, virtual_events: >= 0 } }
        && (page.has_more || (PlatformId.IsGuid(page.sync_cursor) && PlatformId.IsGuid(page.acknowledge_point)))
        && (initial || !page.is_backlog) && page.items.All(IsValid);

    private bool IsValid(ZorezOruziActivityItem? item)
    {
        if (item is null || !PlatformId.IsGuid(item.activity_id) || string.IsNullOrEmpty(item.revision))
            return false;
        // Id and revision are enough here, because Commit uses such an item only to remove the
        // known one.
        if (!item.available)
            return true;
        return item is { like_count: >= 0, comment_count: >= 0, fresh_event_count: >= 0 } && item.fresh_event_count <= item.new_event_count
            && (item.kind, item.author_kind) is ("likes" or "comment", "human") or ("virtual_summary", "virtual")
            && item.career_id == career && PlatformId.IsGuid(item.track_id) && PlatformId.IsGuid(item.recording_version_id);
    }

    /// <returns>False for a page that leads back to an earlier one.</returns>
    private bool Stage(ZorezOruziActivityPage page)
    {
        foreach (var item in page.items!)
            staged[item.activity_id!] = item;
        pageCursor = page.has_more ? page.next_cursor : null;
        // Add is false for a cursor already seen, so pages that lead from A to B and back to A end
        // in Fail, not in an endless round.
        return !page.has_more || (PlatformId.IsGuid(pageCursor) && pageCursors.Add(pageCursor!));
    }

    private void Commit(ZorezOruziActivityPage page)
    {
        // With a checkpoint from an earlier run, the first reading fills items silently and
        // doesn't adopt the new sync cursor. The round after it asks from the old checkpoint, so
        // that what happened in between can still be told.
        var (mayToast, isRestart) = (!initial && !page.is_backlog, initial && !string.IsNullOrEmpty(restartCheckpoint));
        if (initial)
            items.Clear();
        foreach (var (id, item) in staged)
        {
            if (item.available && item.like_count + item.comment_count > 0)
                items[id] = item;
            else
                items.Remove(id);
        }
        (checkpoint, restartCheckpoint, acknowledgePoint) = (isRestart ? restartCheckpoint : page.sync_cursor, null, page.acknowledge_point);
        (UnreadCount, HumanEvents, VirtualEvents) = (page.unread_count, page.summary!.human_events, page.summary.virtual_events);
        // Has to run before StopSync, which empties staged.
        if (mayToast)
            ToastNews();
        StopSync();
        (initial, failures) = (false, 0);
        if (!isRestart)
            Save();
        // A recommended 0 becomes 300 seconds and 7200 becomes 3600, before the jitter is added.
        due = Math.Max(FrameClock.Real + Math.Clamp(page.recommended_poll_seconds, ShortestPoll, LongestPoll) + Math.Max(0, jitter()), requestFloor);
        Message = items.Count > 0 ? "" : "No activity yet. Reactions to your recordings will appear here.";
        Rebuild();
        if (isRestart || restartRequested)
        {
            restartRequested = false;
            Refresh();
        }
        Notify();
    }

    /// <summary>The player hears once of each reaction, and not all the time.</summary>
    private void ToastNews()
    {
        if (panel || FrameClock.Real < toastDue)
            return;
        // The revision is part of the key, so an activity already told of counts as news again
        // once it changes.
        var news = staged.Values.Where(item => item is { available: true, author_kind: "human", fresh_event_count: > 0, new_event_count: > 0 })
            .Select(item => $"{item.activity_id}|{item.revision}").Except(toasted).ToArray();
        // If the toast is refused nothing is marked as told, and a later round that brings the
        // same items can try again.
        if (news.Length == 0 || !toast("New player reactions on your ZorezOruzi recordings. Open ZorezOruzi activity to see them."))
            return;
        toasted.AddRange(news);
        toasted.RemoveRange(0, Math.Max(0, toasted.Count - MostToasted));
        toastDue = FrameClock.Real + ToastPause;
    }

    private void Save() => save(new() { checkpoint = checkpoint, toasted = [.. toasted] });

    private void Fail(long status, string? code, double retryAfter)
    {
        var now = FrameClock.Real;
        if (status is 400 or 403 or 404)
        {
            (disabled, acknowledgePoint) = (true, null);
            ForgetItems();
            Tell(status == 400 ? "Activity could not be loaded. Try again next session." : "Activity is unavailable for this career.");
        }
        else if ((status, code) == (410, "CURSOR_EXPIRED"))
        {
            (checkpoint, acknowledgePoint, restartCheckpoint) = (null, null, null);
            ForgetItems();
            due = Math.Max(requestFloor, now + RequestPause);
            Save();
            Tell("Refreshing activity history…");
        }
        else
        {
            failures = Math.Min(6, failures + 1);
            // Successive failures wait 15, 30, 60, 120, 240 and then 300 seconds, unless the
            // status or the server asks for more: a first 429 waits at least 60.
            var pause = Math.Max(Math.Max(LeastPause(status), retryAfter), Math.Min(300, 15 * Math.Pow(2, failures - 1)));
            due = now + pause + Math.Max(0, jitter());
            // Raising the floor too keeps Refresh from cutting the pause short.
            requestFloor = Math.Max(requestFloor, due);
            Tell("Activity is temporarily unavailable. It will retry automatically.");
        }
    }
}
