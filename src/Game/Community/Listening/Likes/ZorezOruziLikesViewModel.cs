/*
 * Presents the like state of one recording to the views and takes presses on its heart. The wish
 * lives in a scope shared by user and track, so it can outlast this object and be seen by other
 * hearts of the same version. Toggle and Retry change the wish or its counters and then call Pump,
 * which does the talking to the server. Tick has to be called regularly, since waits that have run
 * out and writes by other hearts are noticed there. Dispose gives up ownership and leaves the
 * scope.
 */
namespace KEL;

/// <summary>The heart of a recording. It knows at once what the player wants, and tells the server until that has agreed.</summary>
public sealed partial class ZorezOruziLikesViewModel : ViewModelBase
{
    /// <summary>The platform's own.</summary>
    internal const string PlatformHue = "#FF6500";

    private readonly ZorezOruziLikesApi api;
    private readonly string? uid;
    private readonly string track, version;
    private readonly Func<bool> current;
    private readonly Func<double> clock;
    private readonly LikeWishes scope;
    private readonly LikeWishes.Wish wish;
    private ZorezOruziLikesState? state;
    /// <summary>
    /// Refresh can lift disabled, but it leaves forbidden and invalidated hearts as they are.
    /// </summary>
    private bool disposed, invalidated, available, disabled, forbidden;
    private bool visible = true;

    /// <summary>What other hearts and the clock change.</summary>
    private (bool Desired, bool CanRetry) shown;

    /// <param name="api">Ends with the heart.</param>
    /// <param name="current">Whether it still belongs to who is signed in. Without one it never does.</param>
    /// <param name="clock">Real seconds.</param>
    /// <param name="loadsNow">Otherwise it asks at the first <see cref="Tick"/>.</param>
    public ZorezOruziLikesViewModel(ZorezOruziLikesApi api, string? uid, string track,
        string version, Func<bool>? current, Func<double>? clock = null, bool loadsNow = false)
    {
        // The heart disposes this api, so it must not be shared with another one.
        ArgumentNullException.ThrowIfNull(api);
        (this.api, this.uid, this.track, this.version, this.current, this.clock) =
            (api, uid, track, version, current ?? (() => false), clock ?? (() => FrameClock.Real));
        scope = LikeWishes.Of(uid, track);
        wish = scope.Join(version);
        // Writes confirmed before now are no news; a first read is due anyway.
        observedEpoch = scope.Epoch;
        ToggleCommand = new DelegateCommand(Toggle, () => CanToggle);
        RetryCommand = new DelegateCommand(Retry, () => CanRetry);
        // An earlier heart left a change unconfirmed, and Pump will send it again.
        if (wish.Pending is not null)
            Message = "Confirming your last like change…";
        if (loadsNow)
            Pump();
    }

    /// <summary>Newer counts have come.</summary>
    public event Action<ZorezOruziLikesState>? CountsChanged;

    /// <summary>The recording is gone, or another one is played in its place.</summary>
    public event Action? RecordingUnavailable;

    public bool IsAvailable => available && !disposed && !disabled && !forbidden && !invalidated;
    public bool IsFeatureVisible => visible && !disposed && !disabled && !forbidden && !invalidated;
    public bool IsLiked => state is { liked: true };
    /// <summary>
    /// Answers with the wish while there is one, so a second press turns back the first even before
    /// the server has replied.
    /// </summary>
    public bool DesiredLiked => wish.HasIntent ? wish.Desired : IsLiked;
    /// <summary>
    /// Counts a wish that waits between attempts as busy, but not a failed read that waits without
    /// a wish.
    /// </summary>
    public bool IsBusy => reading || sending || (wish.HasIntent && !IsPaused);
    /// <summary>
    /// Paused means the automatic attempts are used up and the player has to press.
    /// </summary>
    public bool IsPaused => wish.Pending is { Paused: true } || readPaused;
    public string Message { get; private set; } = "";
    public bool HasMessage => Message != "";
    public string StatusText => Message;
    /// <summary>
    /// Label, glyph and colour follow the last state from the server, not the wish, so they change
    /// once it has confirmed.
    /// </summary>
    public string ToggleLabel => IsLiked ? "Unlike" : "Like";
    public string HeartGlyph => IsLiked ? "♥" : "♡";
    public string HeartColor => HeartOf(IsLiked);
    public long HumanLikeCount => state?.human_like_count ?? 0;
    public long VirtualLikeCount => state?.virtual_like_count ?? 0;

    internal static string HeartOf(bool isLiked) => isLiked ? PlatformHue : "#999999";

    public string TotalLikeCountText
    {
        get
        {
            if (state is null)
                return ZorezOruziCountDisplay.Unknown + " likes";
            // Added as decimal, because the sum of two long counts can exceed the range of long.
            var total = (decimal)HumanLikeCount + VirtualLikeCount;
            return ZorezOruziCountDisplay.CompactTotal(total) + (total == 1 ? " like" : " likes");
        }
    }

    public string PlayerLikeCountText => "Player likes: " + ZorezOruziCountDisplay.Exact(state?.human_like_count);
    public string FanLikeCountText => "Fan likes: " + ZorezOruziCountDisplay.Exact(state?.virtual_like_count);

    public bool CanToggle => IsAlive && visible && available && !disabled && !forbidden;

    /// <summary>
    /// Being paused isn't enough: the wait must be over too. After a third failed send without a
    /// longer wait from the server, this turns true 8 seconds later.
    /// </summary>
    public bool CanRetry => IsAlive && visible && IsPaused && !reading && !sending && !disabled && !forbidden
        && ((wish.Pending is { } change && clock() >= change.Due) || (needsRead && clock() >= readDue && clock() >= scope.ReadNotBefore));

    /// <summary>Why the recording is no longer there.</summary>
    public string? UnavailableCode { get; private set; }
    public DelegateCommand ToggleCommand { get; }
    public DelegateCommand RetryCommand { get; }

    /// <summary>A press on a heart: tries again what has failed, else likes or no longer likes.</summary>
    public void Press()
    {
        // CanToggle can be true during a pause. Without the check below, a press before the retry
        // is due would flip the wish.
        if (CanRetry)
            RetryCommand.Execute();
        else if (CanToggle && !IsPaused)
            ToggleCommand.Execute();
    }

    private bool IsAlive => !disposed && !invalidated && current();

    /// <summary>Runs in every frame.</summary>
    public void Tick()
    {
        if (disposed)
            return;
        // The wish is kept, as the recording itself is still there.
        if (!invalidated && !current())
            Invalidate("Your account changed. Reopen this recording.", isGone: false);
        if (!visible || invalidated)
            return;
        // Another heart has confirmed a write. A read under way compares epochs itself, and a
        // pending change leads to a read once confirmed.
        if (scope.Epoch != observedEpoch && !reading && !sending && wish.Pending is null)
            needsRead = true;
        Pump();
        if (shown != (DesiredLiked, CanRetry))
            Changed();
    }

    public void SetVisible(bool value)
    {
        if (disposed || visible == value)
            return;
        visible = value;
        if (visible)
        {
            Pump();
        }
        else
        {
            // Cancels the calls and frees the scope for other hearts. A pending change stays in
            // the wish and goes out again when shown.
            Stop();
            needsRead = true;
        }
        Changed();
    }

    /// <summary>Asks for the newest counts.</summary>
    public void Refresh()
    {
        if (!IsAlive || !visible || forbidden)
            return;
        (disabled, readAttempts, needsRead, readPaused) = (false, 0, true, false);
        // Before its due time a pending change keeps its pause and its count, so refreshing can't
        // shorten the wait. The due time for reads isn't moved either.
        if (wish.Pending is { } change && clock() >= change.Due)
            (change.Paused, change.Attempts) = (false, 0);
        Pump();
        Changed();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        (disposed, available, state) = (true, false, null);
        // Late replies become stale before the api goes.
        generation++;
        api.Dispose();
        (reading, sending) = (false, false);
        Release();
        // Comes after Release, so the scope isn't left with this heart as its owner.
        scope.Leave(uid, track, version, clock());
        (CountsChanged, RecordingUnavailable) = (null, null);
        base.Dispose(disposing);
    }

    private void Toggle()
    {
        if (!CanToggle)
            return;
        (wish.Desired, wish.HasIntent) = (!DesiredLiked, true);
        Say(wish.Desired ? "Liking this recording…" : "Removing your like…");
        Pump();
    }

    private void Retry()
    {
        if (!CanRetry)
            return;
        // Attempts start again at 0, but the change keeps its write and its due time.
        if (wish.Pending is { } change)
            (change.Attempts, change.Paused) = (0, false);
        (readPaused, readAttempts, conflicts) = (false, 0, 0);
        Pump();
    }

    private void Say(string text)
    {
        if (Message == text)
            return;
        Message = text;
        Changed();
    }

    private void Changed()
    {
        // Recorded before the events, so a listener that causes another Tick doesn't set off the
        // same announcement again.
        shown = (DesiredLiked, CanRetry);
        OnPropertiesChanged(nameof(IsAvailable), nameof(IsFeatureVisible), nameof(IsLiked), nameof(DesiredLiked), nameof(IsBusy),
            nameof(IsPaused), nameof(HasMessage), nameof(Message), nameof(StatusText), nameof(ToggleLabel), nameof(HeartGlyph), nameof(HeartColor),
            nameof(TotalLikeCountText), nameof(HumanLikeCount), nameof(VirtualLikeCount),
            nameof(PlayerLikeCountText), nameof(FanLikeCountText), nameof(CanToggle), nameof(CanRetry));
        ToggleCommand.RaiseCanExecuteChanged();
        RetryCommand.RaiseCanExecuteChanged();
    }
}
