/*
 * Follows the simulated audience of one recording on behalf of its artist. Select sets the
 * recording, then Tick runs in every frame and lets Poll ask for the status once it is due, while
 * Start asks the platform to begin. Take and Fail turn an answer into a state, and end either in
 * GoOn, which keeps polling, or in Rest, which stops until the player acts. One request runs at a
 * time under busy, and generation sorts out answers to requests that were given up.
 */
using System.Globalization;

namespace KEL;

/// <summary>The audience that the platform makes up for a recording. Only its artist sees it, and decides when it listens.</summary>
public sealed class ZorezOruziVirtualListenersViewModel : ViewModelBase
{
    private const string NotStarted = "not_started", Checking = "checking",
        Pending = "pending", Ready = "ready", Unavailable = "unavailable", Failed = "failed";
    /// <summary>
    /// In seconds: the shortest wait between two status requests, the longest wait after repeated
    /// failures before the platform's own wish is weighed, and the pause once the daily budget is
    /// spent.
    /// </summary>
    private const double PendingPause = 10, LongestPause = 120, Day = 86_400;

    private readonly IZorezOruziListeningApi api;
    private readonly string? uid;
    private readonly Func<bool> current;
    private readonly Action? versionMismatch;
    private string track = "", version = "";
    private bool disposed, busy, polling;
    private bool visible = true;
    /// <summary>
    /// generation grows when requests are given up, and an answer with an older number is dropped.
    /// failures counts uncertain answers in a row and sets the wait.
    /// </summary>
    private int generation, failures;
    /// <summary>
    /// Both are moments on FrameClock.Real. due holds back polling and refreshing; startAllowedAt
    /// holds back the start button, and 0 means there is no wait.
    /// </summary>
    private double due, startAllowedAt;

    /// <param name="api">Ends with the audience.</param>
    /// <param name="current">Whether the page is still there, for the same account.</param>
    /// <param name="versionMismatch">The track plays another recording by now.</param>
    public ZorezOruziVirtualListenersViewModel(IZorezOruziListeningApi api, string? uid, Func<bool> current, Action? versionMismatch)
    {
        (this.api, this.uid, this.current, this.versionMismatch) = (api, uid, current, versionMismatch);
        StartCommand = new DelegateCommand(Start, () => CanStart);
        RefreshCommand = new DelegateCommand(Refresh, () => CanRefresh);
    }

    /// <summary>The audience has heard it, and says something.</summary>
    public event Action? ReactionsReady;

    public bool IsOwner { get; private set; }
    public string State { get; private set; } = "";
    public string Message { get; private set; } = "";
    public string CountsText { get; private set; } = "";
    public bool HasCounts => State == Ready;
    public bool ShowStart => IsOwner && State == NotStarted;
    /// <summary>
    /// The result changes with time alone, so Tick has to announce it when startAllowedAt passes.
    /// </summary>
    public bool CanStart => ShowStart && IsFree && FrameClock.Real >= startAllowedAt;
    public bool CanRefresh => IsOwner && IsFree && FrameClock.Real >= due;
    public DelegateCommand StartCommand { get; }
    public DelegateCommand RefreshCommand { get; }

    private bool Alive => !disposed && current();
    private bool IsFree => !busy && visible && Alive;

    public void Select(string trackId, string recordingVersionId, bool isOwner)
    {
        // Requests for the previous recording are given up before track and version change, so
        // their answers can't land on the new one.
        Abort();
        (track, version) = (trackId, recordingVersionId);
        (failures, due, startAllowedAt) = (0, 0, 0);
        Empty();
        // For anybody but the artist, or with malformed ids, this stays false and Poll never sends
        // a request.
        IsOwner = isOwner && Alive && PlatformId.IsValid(track) && PlatformId.IsGuid(version);
        Message = IsOwner ? "Loading fan reactions…" : "";
        polling = IsOwner;
        Changed();
        Poll();
    }

    public void SetVisible(bool value)
    {
        if (visible == value)
            return;
        visible = value;
        if (!visible)
        {
            // Must come before Abort, which clears busy. A request cut off by hiding, even a
            // start, is followed by a status request when the view returns, so a start isn't sent
            // twice.
            polling |= busy;
            Abort();
        }
        Changed();
        Poll();
    }

    /// <summary>Runs in every frame.</summary>
    public void Tick()
    {
        if (Alive)
        {
            if (startAllowedAt > 0 && FrameClock.Real >= startAllowedAt)
            {
                // Set back to 0 so that the change is announced once and not in every frame.
                startAllowedAt = 0;
                Changed();
            }
            Poll();
        }
        else if (IsOwner)
        {
            // The page or account is gone. Empty clears IsOwner, so this branch runs once.
            Abort();
            Empty();
            Changed();
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        disposed = true;
        // Answers that arrive later are dropped, and the listeners of ReactionsReady are let go
        // below.
        generation++;
        api.Dispose();
        Empty();
        ReactionsReady = null;
        Changed();
        base.Dispose(disposing);
    }

    private void Refresh()
    {
        // Polling may have stopped in a resting state; this wakes it, but Poll still waits for
        // due.
        polling = true;
        Poll();
    }

    private void Poll()
    {
        if (!IsFree || !IsOwner || !polling || FrameClock.Real < due)
            return;
        Ask(isStart: false);
    }

    private void Start()
    {
        if (!CanStart)
            return;
        // The answer to the start decides whether polling goes on.
        polling = false;
        Ask(isStart: true);
    }

    private void Ask(bool isStart)
    {
        busy = true;
        Changed();
        // Abort and Dispose raise generation, so the number still fits if this request wasn't
        // given up meanwhile.
        var own = generation;
        if (isStart)
            api.StartVirtual(track, version, uid, Answer);
        else
            api.VirtualStatus(track, version, uid, Answer);

        void Answer(RecordingApiResult<ZorezOruziVirtualListeners> answer)
        {
            // A dropped answer leaves busy alone, since a newer request may be under way by then.
            if (!Alive || !visible || generation != own)
                return;
            busy = false;
            if (answer is { Succeeded: true, Value: { } found })
                Take(found, answer.RetryAfterSeconds);
            else
                Fail(answer, isStart);
        }
    }

    private void Take(ZorezOruziVirtualListeners found, double retryAfter)
    {
        // Checked before anything else, so that figures of another recording are never shown.
        // Letter case in the id doesn't matter.
        if (!version.Equals(found.recording_version_id, StringComparison.OrdinalIgnoreCase))
        {
            Mismatch();
            return;
        }
        // An unknown schema or a negative count makes the whole answer unusable, whatever its
        // status says.
        if (found is not { schema_version: 1, virtual_listen_count: >= 0, virtual_skip_count: >= 0, virtual_replay_count: >= 0 })
        {
            Rest(Unavailable, "Fan reactions are unavailable.");
            return;
        }
        failures = 0;
        // Rest overwrites State, so the old value is kept for the comparison under Ready.
        var before = State;
        switch (found.status)
        {
            case NotStarted:
                Rest(NotStarted, "Get reactions to this recording.");
                break;
            case Pending:
                // The longest of three waits wins: the minimum, the one in the body and the one
                // that came with the answer. If SafeDelay leaves 4 and 25 as they are, the next
                // request comes after 25 seconds.
                due = FrameClock.Real + Math.Max(PendingPause,
                    Math.Max(ZorezOruziWaveformViewModel.SafeDelay(found.retry_after_seconds), ZorezOruziWaveformViewModel.SafeDelay(retryAfter)));
                GoOn(Pending, "Preparing virtual fan reactions. You can keep listening.");
                break;
            case Ready:
                CountsText = string.Create(CultureInfo.CurrentCulture,
                    $"{found.virtual_listen_count:N0} simulated listens · {found.virtual_skip_count:N0} skips · {found.virtual_replay_count:N0} replays");
                Rest(Ready, "See their comments on the timeline.");
                // Raised on the way into Ready, so a refresh that finds the same state doesn't
                // announce the reactions again. Select empties State, so the next recording can
                // raise it anew.
                if (before != Ready)
                    ReactionsReady?.Invoke();
                break;
            case Unavailable:
                Rest(Unavailable, "There aren’t enough distinct moments in this recording to generate reactions.");
                break;
            case Failed:
                Rest(Failed, "Reactions couldn’t be prepared for this recording.");
                break;
            default:
                Rest(Unavailable, "Fan reactions are unavailable.");
                break;
        }
    }

    private void Fail(RecordingApiResult<ZorezOruziVirtualListeners> answer, bool isStart)
    {
        var wanted = ZorezOruziWaveformViewModel.SafeDelay(answer.RetryAfterSeconds);
        switch (answer.Status, answer.ErrorCode)
        {
            case (409, "RECORDING_VERSION_MISMATCH"):
                Mismatch();
                break;
            case (429, "VIRTUAL_BUDGET_EXHAUSTED"):
                // Refreshing is held back along with starting, for a day or longer if the platform
                // asks for it. This case must stand before the general one for 429, which would
                // retry within minutes.
                due = startAllowedAt = FrameClock.Real + Math.Max(Day, wanted);
                Rest(NotStarted, "Fan reactions have reached today’s limit. Please try later.");
                break;
            case (var status, _) when status == 429 || ApiAnswer.IsUncertain(status):
                // The wait doubles with each failure in a row: 10, 20, 40 and 80 seconds, then 160
                // cut to 120. A longer wish of the platform wins over that, and a usable answer
                // starts the count again.
                due = FrameClock.Real + Math.Max(wanted, Math.Min(LongestPause, PendingPause * Math.Pow(2, Math.Min(4, failures++))));
                if (isStart)
                    startAllowedAt = due;
                // An uncertain start isn't repeated: the state becomes Checking and polling asks
                // for the status instead. An uncertain status request keeps the state it had.
                GoOn(isStart ? Checking : State, "Reactions are taking a moment. Checking again shortly.");
                break;
            case (401, _):
                Rest(Unavailable, "Reconnect to see fan reactions.");
                break;
            default:
                Rest(Unavailable, answer.ErrorCode == "DURATION_UNAVAILABLE"
                    ? "Reactions need a completed recording." : "Fan reactions aren’t available for this recording.");
                break;
        }
    }

    private void Mismatch()
    {
        CountsText = "";
        Rest(Unavailable, "This recording changed. Reopen it to see current reactions.");
        // Called last, when state and message already tell of the change.
        versionMismatch?.Invoke();
    }

    private void GoOn(string state, string message) => Become(state, message, isPolling: true);

    private void Rest(string state, string message) => Become(state, message, isPolling: false);

    private void Become(string state, string message, bool isPolling)
    {
        (State, Message, polling) = (state, message, isPolling);
        Changed();
    }

    private void Abort()
    {
        // Besides cancelling, the new number makes sure that an answer which still gets through is
        // ignored.
        generation++;
        api.Cancel();
        busy = false;
    }

    /// <summary>
    /// Leaves track, version and the waits untouched; Select sets those itself.
    /// </summary>
    private void Empty() => (IsOwner, busy, polling, State, Message, CountsText) = (false, false, false, "", "", "");

    /// <summary>
    /// State, busy and visibility have no notifications of their own, so whoever changes them calls
    /// this afterwards.
    /// </summary>
    private void Changed()
    {
        OnPropertiesChanged(nameof(IsOwner), nameof(State), nameof(HasCounts), nameof(CountsText),
            nameof(ShowStart), nameof(CanStart), nameof(CanRefresh), nameof(Message));
        StartCommand.RaiseCanExecuteChanged();
        RefreshCommand.RaiseCanExecuteChanged();
    }
}
