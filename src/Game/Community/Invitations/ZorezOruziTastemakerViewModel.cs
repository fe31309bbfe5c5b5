namespace KEL;

/// <summary>
/// An invitation to hear a part of somebody's song and to react to it. It is made ready unseen, so that it can be shown at once.
/// All that it writes is kept on the disk first, one thing at a time, and sent with the same key until the server has answered.
/// </summary>
public sealed partial class ZorezOruziTastemakerViewModel : ViewModelBase, IFullScreenDialog
{
    private const string Assign = "assign", OpenSession = "session", Observe = "observe", React = "complete", Dismiss = "dismiss";
    private const double ExpiryMargin = 2;

    private readonly ITastemakerApi api;
    private readonly ITastemakerPlayer player;
    private readonly Func<bool> current;
    private readonly Func<string, ITastemakerJournal> journals;
    private readonly Action<ZorezOruziTastemakerViewModel> close;
    private readonly Action<Action<string?>> enroll;
    private readonly string? viewer;

    private TastemakerStatus? status;
    private TastemakerAssignment? assignment;
    private TastemakerSession? session;
    private ITastemakerJournal? journal;
    private TastemakerDeviceState? device;
    private ZorezOruziProfileImageScope? images;

    private bool preparing, preparingMedia, hasTriedMedia, reserved, storageFault, disposed;
    private bool foreground = true;

    /// <summary>The session was taken from a request that was kept: it can be told of, but not heard.</summary>
    private bool sessionNeedsRefresh;
    private string? chosenType;
    private string message = "Connecting to ZorezOruzi…";

    /// <param name="current">Whether account, career and save are still those that it was made for.</param>
    /// <param name="journals">By the kind of credits.</param>
    /// <param name="close">Takes the card away.</param>
    /// <param name="enroll">Makes the player's artist, and answers with its id or none.</param>
    /// <param name="viewer">Who sees the recording's cover.</param>
    public ZorezOruziTastemakerViewModel(
        ITastemakerApi api, ITastemakerPlayer player, Func<bool> current, Func<string, ITastemakerJournal> journals,
        Action<ZorezOruziTastemakerViewModel> close, Action<Action<string?>> enroll,
        ZorezOruziWaveformViewModel? waveform = null, string? viewer = null)
    {
        (this.api, this.player, this.current, this.journals, this.close, this.enroll, Waveform, this.viewer) =
            (api, player, current, journals, close, enroll, waveform, viewer);
        Waveform?.SetVisible(false);
        AddCommands();
    }

    public ZorezOruziWaveformViewModel? Waveform { get; }
    public TastemakerAssignment? Assignment => assignment;

    /// <summary>How the player has reacted, once the server has taken it.</summary>
    public TastemakerCompletion? Result { get; private set; }
    public ImageSource? CoverSource { get; private set; }
    public bool IsPresented { get; private set; }
    public bool Busy { get; private set; }

    /// <summary>The card was closed, whoever did it.</summary>
    internal bool IsGone => disposed;

    /// <summary>Nothing is asked for before this moment.</summary>
    public double PreparationRetryAt { get; private set; }

    private bool Alive => !disposed && current();
    private bool MayAsk => Alive && !Busy && IsRested;
    private bool IsRested => FrameClock.Real >= PreparationRetryAt;

    /// <summary>Shows the card without any preparation.</summary>
    public void Open(string? requestedType)
    {
        (chosenType, IsPresented) = (requestedType, true);
        ReadStatus();
    }

    /// <summary>The application has gone into the background, or come back.</summary>
    public void SetForeground(bool value)
    {
        if (foreground == value)
            return;
        foreground = value;
        if (!value)
        {
            Suspend();
        }
        else if (IsPresented)
        {
            Waveform?.SetVisible(true);
            ReadStatus();
        }
        Changed();
    }

    /// <summary>Sends what was kept, or finds out how things stand.</summary>
    public void Retry()
    {
        if (!MayAsk)
            return;
        if (device?.pending is not null)
            SendPending();
        else if (PlatformId.IsGuid(assignment?.assignment_id))
            ReadAssignment(assignment!.assignment_id!);
        else
            ReadStatus();
    }

    /// <summary>Tells the server that the player doesn't want it, as far as that is possible now.</summary>
    public void CloseInvitation()
    {
        if (HasAssignment && !storageFault && IsRested)
        {
            if (SendingObservation && afterObservation is null)
            {
                AfterObservation(CloseInvitation);
                return;
            }
            if (!Busy && device is { pending: null })
            {
                player.Pause();
                message = "Closing invitation…";
                Write(Dismiss, ZorezOruziTastemakerApi.Assignment(assignment!.assignment_id) + "/dismiss", []);
                Changed();
                return;
            }
        }
        Suspend();
        close(this);
    }

    /// <summary>The recording was replaced by another.</summary>
    public void RecordingUnavailable()
    {
        player.Stop();
        if (assignment is not null)
            (assignment.availability, assignment.recording) = ("unavailable", null);
        message = "This recording is no longer available. Refresh its status or skip the invitation.";
        Changed();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        (disposed, afterObservation) = (true, null);
        api.Dispose();
        player.Stop();
        images?.Dispose();
        Waveform?.Dispose();
        base.Dispose(disposing);
    }

    private void Suspend()
    {
        afterObservation = null;
        player.Pause();
        Report("paused");
        Waveform?.SetVisible(false);
    }

    private void ReadStatus()
    {
        if (!MayAsk || storageFault)
            return;
        Busy = true;
        api.Get<TastemakerStatus>(ZorezOruziTastemakerApi.Root + "/status", WhileAlive<TastemakerStatus>(TakeStatus));
        Changed();
    }

    private void TakeStatus(RecordingApiResult<TastemakerStatus> answer)
    {
        if (!answer.Succeeded || !ValidStatus(answer.Value))
        {
            BackOff(answer);
            return;
        }
        if (status is not null && status.environment != answer.Value!.environment)
            Forget();
        status = answer.Value!;
        if (journal is null && !OpenJournal(status.environment!))
            return;
        if (device!.pending is { } pending)
        {
            if (preparing && pending.kind == Assign)
                SendPending();
            else
                Recover(pending);
        }
        else if (Result is not null)
        {
            return;
        }
        else if (PlatformId.IsGuid(status.active_assignment?.assignment_id))
        {
            ReadAssignment(status.active_assignment!.assignment_id!);
        }
        else if (!status.enabled || !status.eligible)
        {
            message = status.reason_code == "NO_ELIGIBLE_RECORDINGS" ? NothingToHear : "ZorezOruzi Discovery invitations aren’t available right now.";
        }
        else
        {
            Write(Assign, ZorezOruziTastemakerApi.Root + "/assignments", new()
            {
                ["card_type"] = (chosenType ?? device.next_card) == TastemakerAssignment.DropACosign
                    ? TastemakerAssignment.DropACosign : TastemakerAssignment.TootOrBoot
            });
        }
    }

    /// <summary>Other credits are meant now, and with them other invitations.</summary>
    private void Forget()
    {
        player.Stop();
        images?.Dispose();
        (assignment, session, Result, journal, device, images, CoverSource, reportedPlaying) = (null, null, null, null, null, null, null, false);
        Reactions.Clear();
        Waveform?.SetVisible(false);
    }

    private bool OpenJournal(string environment)
    {
        try
        {
            journal = journals(environment);
            device = journal.Load();
            return true;
        }
        catch (Exception failure) when (TastemakerJournal.IsFault(failure))
        {
            Log.Warn("[Tastemaker] " + failure.Message);
            (storageFault, message) = (true, "Your saved request could not be read. Discovery actions are unavailable on this device.");
            return false;
        }
    }

    private Action<RecordingApiResult<T>> WhileAlive<T>(Action<RecordingApiResult<T>> take) where T : class => answer =>
    {
        if (!Alive)
            return;
        Busy = false;
        take(answer);
        Changed();
    };
}
