/*
 * Loads the pages and markers of a thread and decides what each answer does to it.
 * RefreshVisibility empties the thread and starts the first page and the markers side by side;
 * LoadMore goes on from cursor. Each callback remembers the generation it was sent in, and Empty
 * raises that number, so late answers change nothing. Failures go through Fail, which leaves,
 * reloads or clears the thread, and Wait sets the time before which nothing more is asked.
 */
namespace KEL;

/// <summary>How the comments come, and what happens when they don't.</summary>
public sealed partial class ZorezOruziCommentsViewModel
{
    private const int MostOnPage = 50;

    /// <summary>
    /// The ids already shown, since pages can overlap when the thread changes between two requests.
    /// </summary>
    private readonly HashSet<string> seen = [];
    private ZorezOruziProfileImageScope? images;
    private bool loading;

    /// <summary>Answers to an older one are dropped.</summary>
    private int generation;

    /// <summary>Before this real time nothing is asked.</summary>
    private double retryAt;
    private string? cursor;

    private bool MayAsk => FrameClock.Real >= retryAt;

    /// <summary>Loads the thread from its beginning: somebody may have written, or was blocked.</summary>
    public void RefreshVisibility()
    {
        if (!Alive)
            return;
        // This comes before the checks, so the old thread is gone even when the refresh is then
        // refused.
        Empty();
        FocusOn(null);
        MarkerMessage = "";
        // Without a finite, positive duration no position or marker could be checked.
        if (duration is not (> 0 and < double.PositiveInfinity))
        {
            Say(NoDuration);
        }
        else if (!MayAsk)
        {
            Say("Please wait before refreshing comments.");
        }
        else
        {
            // Read after Empty has raised it, so the images belong to the new thread and stop
            // counting with it.
            var own = generation;
            images = new(uid, () => Alive && generation == own, premultiply: true);
            LoadPage(null);
            LoadMarkers();
            // LoadPage has already called Changed, so the call below is only for the refused
            // cases.
            return;
        }
        Changed();
    }

    private void Refresh()
    {
        if (CanRefresh)
            RefreshVisibility();
    }

    private void LoadMore()
    {
        if (CanLoadMore)
            LoadPage(cursor);
    }

    private void LoadPage(string? sent)
    {
        if (!Alive || IsBusy || !MayAsk)
            return;
        loading = true;
        Changed();
        var own = generation;
        api.List(track, version, sent, uid, answer =>
        {
            // An old answer mustn't touch loading either, because that flag may now belong to a
            // newer request.
            if (!Alive || generation != own)
                return;
            loading = false;
            // Only a later page starts the thread over. The same code on a first page is an
            // ordinary failure, otherwise it could reload without end.
            if (sent is not null && answer.ErrorCode == "CURSOR_EXPIRED")
            {
                RefreshVisibility();
                return;
            }
            if (!answer.Succeeded)
            {
                Fail(answer);
            }
            else if (answer.Value is { } other && other.recording_version_id != version)
            {
                // This code counts as closing, so the thread is emptied and RecordingUnavailable
                // is raised, just as if the server had refused.
                Fail(409, "RECORDING_VERSION_MISMATCH", 0);
            }
            else if (answer.Value is { schema_version: 1, comments: not null } page)
            {
                Show(page, sent);
                FindFocus();
            }
            else
            {
                IsAvailable = false;
                Say("Comments could not be loaded for this recording. Refresh to try again.");
            }
            Changed();
        });
    }

    private void Show(ZorezOruziCommentPage page, string? sent)
    {
        IsAvailable = true;
        foreach (var comment in page.comments!.Take(MostOnPage))
        {
            // Validity is tested first, so an invalid comment doesn't use up its id, and the id is
            // known to be there when it is added.
            if (CommentRules.IsValid(comment, track, version, duration) && seen.Add(comment.comment_id!))
                Add(comment);
        }
        // A next cursor equal to the one just sent would fetch the same page again and again, so
        // it is taken as the end.
        cursor = page.has_more && page.next_cursor != sent ? page.next_cursor : null;
        // The message about the storage fault has to stay, so nothing below may replace it.
        if (storageFault)
            return;
        // The first that applies wins: a waiting comment, then an unknown author. An empty list
        // with a cursor means that this page held nothing to show but another may.
        Say(HasPending ? "Your last comment is awaiting confirmation. Retry it with the same text and moment."
            : authorFailed ? UnknownAuthor
            : HasComments || string.IsNullOrEmpty(cursor) ? "" : "More comments are available. Tap Load more.");
    }

    private void Add(ZorezOruziComment comment)
    {
        var row = Row(comment);
        Comments.Add(row);
        if (comment.author!.avatar_url is { Length: > 0 } avatar)
        {
            images?.Load(avatar, image =>
            {
                // The picture can arrive after its row was removed.
                if (Comments.Contains(row))
                    row.SetImage(image);
            });
        }
    }

    private void LoadMarkers()
    {
        var own = generation;
        api.Markers(track, version, uid, answer =>
        {
            if (!Alive || generation != own)
                return;
            if (!answer.Succeeded)
            {
                // Missing markers don't harm the comments, so only a closing answer goes on to
                // Fail. Fail waits once more with the same delay, which doesn't add up because
                // Wait keeps the later time.
                MarkerMessage = "Comment markers are temporarily unavailable.";
                Wait(answer.RetryAfterSeconds);
                if (IsClosing(answer.Status, answer.ErrorCode))
                    Fail(answer);
            }
            else if (answer.Value is { } other && other.recording_version_id != version)
            {
                Fail(409, "RECORDING_VERSION_MISMATCH", 0);
            }
            else if (CommentRules.Markers(answer.Value, version, duration) is { } found)
            {
                // The old markers are replaced only after the new answer has passed its checks.
                Markers.Clear();
                foreach (var marker in found)
                    Markers.Add(marker);
                MarkerMessage = "";
                MarkersChanged?.Invoke();
            }
            else
            {
                MarkerMessage = "Comment markers could not be loaded for this recording.";
            }
            Changed();
        });
    }

    /// <summary>After such an answer there is no thread any more.</summary>
    private static bool IsClosing(long status, string? code) => status is 401 or 403 or 404 || code is "RECORDING_VERSION_MISMATCH" or "DURATION_UNAVAILABLE";

    private void Fail<T>(RecordingApiResult<T> answer, bool isAboutOne = false) where T : class =>
        Fail(answer.Status, answer.ErrorCode, answer.RetryAfterSeconds, isAboutOne);

    /// <param name="isAboutOne">The call was about one comment, which may have gone by itself.</param>
    private void Fail(long status, string? code, double delay, bool isAboutOne = false)
    {
        // The delay is noted before any branch, so the refresh below may itself be refused until
        // it has passed.
        Wait(delay);
        if (status == 429)
        {
            Say("You’ve reached the comment limit. Please try again later.");
        }
        else if (status == 404 && isAboutOne && code != "COMMENTS_DISABLED")
        {
            RefreshVisibility();
            // Said after the refresh, because RefreshVisibility may set a message of its own.
            Say("That comment is no longer available.");
        }
        else if (!IsClosing(status, code))
        {
            Say(code switch
            {
                "INVALID_COMMENT" => "Use between 1 and 1,000 characters without control characters.",
                "INVALID_POSITION" => "Play this song to choose a valid moment.",
                _ => "Comments couldn’t be updated. Please try again.",
            });
        }
        else
        {
            // This also raises the generation: when page and markers both fail this way, the
            // second answer is dropped and the event isn't raised twice.
            Empty();
            // Codes come before the status, so a 401 with COMMENTS_DISABLED still says that
            // comments aren't available yet.
            Say((status, code) switch
            {
                (_, "COMMENTS_DISABLED") => "Comments are not available yet.",
                (_, "DURATION_UNAVAILABLE") => NoDuration,
                (401, _) => "Reconnect to ZorezOruzi to view comments.",
                _ => "Comments are unavailable for this recording.",
            });
            if (code is "RECORDING_VERSION_MISMATCH" or "NOT_FOUND")
                RecordingUnavailable?.Invoke();
        }
    }

    private void Wait(double seconds)
    {
        // A wait is never shortened. At time 100 with retryAt 130, 10 seconds leave 130 and 60
        // seconds make it 160; zero or less changes nothing.
        if (seconds > 0)
            retryAt = Math.Max(retryAt, FrameClock.Real + seconds);
    }

    /// <summary>Whatever is still on its way belongs to what was shown before.</summary>
    private void Empty()
    {
        // Raised before the cancelling, so that a callback set off by Cancel already counts as
        // old.
        generation++;
        if (!disposed)
            api.Cancel();
        (loading, writing, IsAvailable, reportTarget, cursor) = (false, false, false, null, null);
        seen.Clear();
        Comments.Clear();
        Markers.Clear();
        images?.Dispose();
        images = null;
        // Tells whoever draws the markers that they are gone, even if no new ones follow.
        MarkersChanged?.Invoke();
    }
}
