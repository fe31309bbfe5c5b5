/*
 * Shows the comments between the start and end of one marker and steps through them. Open reuses a
 * recent result for the same marker or calls Begin, which starts from the comments the thread
 * already has and requests a page if they fall short. Read sends the request, Take merges the
 * page, and Fail sets how long to wait or closes off the recording. Open and Close raise
 * generation, which makes answers to earlier requests count for nothing. Tick must keep running,
 * as it ends the wait and closes the preview when the page is gone.
 */
namespace KEL;

/// <summary>What was said around one moment of a recording, a comment at a time.</summary>
/// <param name="api">Ends with the preview.</param>
/// <param name="current">Whether the page is still there, for the same account.</param>
public sealed class ZorezOruziMarkerPreviewViewModel(ZorezOruziCommentsApi api, string? uid,
    string track, string version, double duration, Func<bool> current) : ViewModelBase
{
    private const int Most = 200;
    /// <summary>
    /// Both in seconds: how long a loaded marker can be reopened without a request, and the least
    /// wait after a failure.
    /// </summary>
    private const double Lifetime = 60, ShortestPause = 10;

    private readonly List<ZorezOruziComment> items = [];
    /// <summary>
    /// Cursors already sent for this marker, so that a repeated one ends the paging.
    /// </summary>
    private readonly HashSet<string> cursors = [];
    /// <summary>
    /// invalid stops further reading until Open is called again; fetched says that the items are a
    /// finished result which may be reused.
    /// </summary>
    private bool disposed, fetched, invalid;
    private int generation, index;
    private double start, end, lastLoaded, retryAt;
    private long groupCount;
    private string? cursor;

    public bool IsOpen { get; private set; }
    public bool IsBusy { get; private set; }
    public string Message { get; private set; } = "";
    public bool HasMessage => Message != "";
    public bool HasComment => Shown is not null;
    /// <summary>
    /// The marker's count can be lower than what is loaded: with a count of 3 and 5 items it says
    /// 5.
    /// </summary>
    public string Summary => $"{Math.Max(groupCount, items.Count)} comments near {PlayTime.Position(start)}";
    public string Author => Shown is null ? "" : ZorezOruziCommentPresentation.PreviewAuthor(Shown);
    public string Body => Shown?.body ?? "";
    public string Timestamp => Shown is null ? "" : PlayTime.Position(Shown.position_seconds);
    /// <summary>
    /// The first of 20 items with another page to come reads "1 / 20+".
    /// </summary>
    public string CountText =>
        items.Count == 0 ? "0 loaded" : $"{index + 1} / {items.Count}{(HasNextPage ? "+" : "")}";
    /// <summary>
    /// Going back stays among loaded items, so it works during a request or a wait, when CanNext is
    /// false.
    /// </summary>
    public bool CanPrevious => IsOpenNow && index > 0;
    public bool CanNext => MayRead && (index < items.Count - 1 || (items.Count < Most && HasNextPage));
    public bool CanRetry => MayRead && HasMessage;

    /// <summary>The view brings it into sight, and takes this back.</summary>
    public bool IsFocused { get; set => SetProperty(ref field, value); }

    public DelegateCommand PreviousCommand => field ??= new(ShowPrevious, () => CanPrevious);
    public DelegateCommand NextCommand => field ??= new(ShowNext, () => CanNext);
    public DelegateCommand CloseCommand => field ??= new(Close);
    public DelegateCommand RetryCommand => field ??= new(() => Read(advance: false), () => CanRetry);

    /// <summary>
    /// Null when the list is empty, which the texts above turn into empty strings.
    /// </summary>
    private ZorezOruziComment? Shown => items.ElementAtOrDefault(index);
    private bool HasNextPage => !string.IsNullOrEmpty(cursor);
    private bool Alive => !disposed && current();
    private bool IsOpenNow => Alive && IsOpen;
    private bool MayRead => IsOpenNow && !IsBusy && !invalid && FrameClock.Real >= retryAt;

    /// <param name="count">How many comments the marker stands for.</param>
    /// <param name="known">What the thread has loaded already.</param>
    public void Open(double from, double to, long count, IEnumerable<ZorezOruziComment> known)
    {
        // Written as a negated whole so that NaN, which fails each comparison, is refused as well.
        if (!Alive || !(from >= 0 && from <= to && to <= duration))
            return;
        var isSame = (start, end) == (from, to);
        // Opening the same marker again during its request leaves that request running.
        if (!(IsOpen && IsBusy && isSame))
        {
            api.Cancel();
            (invalid, IsBusy, IsOpen, retryAt, groupCount) = (false, false, true, 0, count);
            generation++;
            // Loaded at 100 seconds and reopened at 150, the marker shows what it has; at 160 it
            // is loaded anew.
            if (!(isSame && fetched && FrameClock.Real - lastLoaded < Lifetime))
                Begin(from, to, known);
        }
        Changed();
        IsFocused = true;
    }

    public void Close()
    {
        if (disposed)
            return;
        api.Cancel();
        (IsBusy, IsOpen) = (false, false);
        // Cancel alone isn't relied on: an answer that still arrives finds another generation and
        // is dropped.
        generation++;
        Changed();
    }

    /// <summary>The comments have changed.</summary>
    public void Invalidate()
    {
        Close();
        Forget();
    }

    /// <summary>Runs in every frame.</summary>
    public void Tick()
    {
        if (!IsOpen)
            return;
        // Nothing announces that current has turned false, so it is polled here.
        if (!Alive)
        {
            Invalidate();
        }
        else if (retryAt > 0 && FrameClock.Real >= retryAt)
        {
            // Reset so that the end of the wait is announced once and not in each later frame.
            retryAt = 0;
            Changed();
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        // Must come before disposed is set, because Close returns early once it is.
        Invalidate();
        disposed = true;
        api.Dispose();
        base.Dispose(disposing);
    }

    private void Begin(double from, double to, IEnumerable<ZorezOruziComment> known)
    {
        Forget();
        (start, end, Message) = (from, to, "");
        cursors.Clear();
        // Add filters by start and end, so both have to be set by now.
        Add(known);
        // With a count of 3, three known comments are shown without a request and two lead to one.
        // An empty list asks even if the count is 0.
        if (items.Count == 0 || items.Count < groupCount)
            Read(advance: false);
        else
            (fetched, lastLoaded) = (true, FrameClock.Real);
    }

    private void Forget()
    {
        items.Clear();
        (index, cursor, fetched) = (0, null, false);
    }

    private void ShowPrevious()
    {
        if (!CanPrevious)
            return;
        index--;
        Changed();
    }

    private void ShowNext()
    {
        if (!CanNext)
            return;
        // At the last loaded item the index stays put; Take moves it when the page has come.
        if (index >= items.Count - 1)
        {
            Read(advance: true);
            return;
        }
        index++;
        Changed();
    }

    /// <param name="advance">Shows the first comment that has come.</param>
    private void Read(bool advance)
    {
        if (!MayRead)
            return;
        (IsBusy, Message) = (true, items.Count > 0 ? "Loading more comments…" : "Loading comments…");
        Changed();
        var (own, sent) = (generation, cursor);
        api.Window(track, version, start, end, sent, uid, answer =>
        {
            // No flag needs lowering here: whoever raised generation has already set IsBusy to
            // false.
            if (!IsOpenNow || generation != own)
                return;
            IsBusy = false;
            if (!answer.Succeeded)
            {
                Fail(answer);
            }
            else if (answer.Value is { schema_version: 1, comments: not null } page && page.recording_version_id == version)
            {
                Take(page, sent, advance);
            }
            else
            {
                // A page of another recording version or schema can't be mixed with these items,
                // so they go and reading stops until the next Open.
                Forget();
                (invalid, Message) = (true, "This recording changed. Reopen it to view comments.");
            }
            Changed();
        });
    }

    private void Take(ZorezOruziCommentPage page, string? sent, bool advance)
    {
        // The selection is kept by id, since its index may no longer fit once the list is rebuilt.
        var (before, selected) = (items.Count, Shown?.comment_id);
        if (sent is null)
        {
            // What the thread knew comes again.
            items.Clear();
            (before, IsFocused) = (0, true);
        }
        else
        {
            cursors.Add(sent);
        }
        Add(page.comments!);
        // When advancing from 20 items to 25, index 20 is shown. If nothing was added the selected
        // comment stays, and if it is gone the first one is shown.
        index = advance && items.Count > before ? before : Math.Max(0, items.FindIndex(comment => comment.comment_id == selected));
        // Paging ends at the last page, at the limit of items, or when the server returns a cursor
        // already used, which would otherwise go round in circles.
        cursor = page.has_more && items.Count < Most && !cursors.Contains(page.next_cursor ?? "") ? page.next_cursor : null;
        (fetched, lastLoaded) = (true, FrameClock.Real);
        Message = items.Count > 0 ? "" : HasNextPage ? "No timed comments on this page. Tap Next to continue." : "No comments remain at this moment.";
    }

    private void Fail(RecordingApiResult<ZorezOruziCommentPage> answer)
    {
        // These answers won't change by trying again, so the items are dropped. Other failures
        // keep them and allow a retry.
        invalid = answer.Status is 401 or 403 or 404 || answer.ErrorCode == "RECORDING_VERSION_MISMATCH";
        if (invalid)
            Forget();
        // A delay of 30 seconds is kept, one of 3 becomes 10.
        retryAt = FrameClock.Real + Math.Max(ShortestPause, ZorezOruziWaveformViewModel.SafeDelay(answer.RetryAfterSeconds));
        Message = invalid ? "Comments are unavailable for this recording." : "Couldn’t load these comments. Try again.";
    }

    private void Add(IEnumerable<ZorezOruziComment> comments)
    {
        // Pages and the thread's comments can overlap, so an id that is already there is skipped.
        // Both the comments looked at and those kept are limited.
        foreach (var comment in comments.Take(Most))
        {
            if (items.Count < Most && IsHere(comment) && items.All(item => item.comment_id != comment.comment_id))
                items.Add(comment);
        }
    }

    /// <summary>The moment at which one marker ends belongs to the next, but the last one ends with the recording.</summary>
    private bool IsHere(ZorezOruziComment comment) => comment.IsTimed && CommentRules.IsValid(comment, track, version, duration)
        && comment.position_seconds >= start && (comment.position_seconds < end || (comment.position_seconds == end && end == duration));

    private void Changed()
    {
        OnPropertiesChanged(
            nameof(IsOpen), nameof(IsBusy), nameof(HasComment), nameof(HasMessage), nameof(Message), nameof(Summary), nameof(Author),
            nameof(Body), nameof(Timestamp), nameof(CountText), nameof(CanPrevious), nameof(CanNext), nameof(CanRetry));
        foreach (var command in (ReadOnlySpan<DelegateCommand>)[PreviousCommand, NextCommand, RetryCommand])
            command.RaiseCanExecuteChanged();
    }
}
