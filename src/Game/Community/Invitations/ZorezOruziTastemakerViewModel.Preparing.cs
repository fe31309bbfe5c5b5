/*
 * Brings an invitation to the point where it can be shown without waiting. Prepare and
 * RefreshExpiredPreparation set preparing and read the status; an invitation that arrives goes
 * through Apply, which checks it and calls Begin when its recording is new. PreparePreview then
 * takes one step per call, first a session, then the sound, and Tick repeats it until the card is
 * reserved or presented. PreparedForPresentation tells when all is there, ReservePrepared holds
 * the card, and PresentPrepared shows it and starts playback.
 */
namespace KEL;

/// <summary>How an invitation becomes ready before anybody sees it: the recording, a session to hear it in, and its sound.</summary>
public sealed partial class ZorezOruziTastemakerViewModel
{
    private const string NothingToHear = "No eligible recordings right now. Try again later.";
    /// <summary>
    /// Seconds of rest: the long one after "nothing to hear" or a final refusal that nobody waits
    /// for, the short one after a session too near its end or a sound that failed to load.
    /// </summary>
    private const double EmptyPause = 300, SoundPause = 30;

    /// <summary>The card has all that it needs: it can be shown at once.</summary>
    public bool PreparedForPresentation =>
        Alive && !IsPresented && !Busy && !preparingMedia && !storageFault && status is not null
        && assignment is not null && assignment.environment == status.environment
        && (ValidCompletion(Result) || (status.enabled && HasAssignment && ValidRecording(assignment)
            && !IsOver(assignment.expires_at) && (IsRecovering || (!IsOver(session?.expires_at) && player.Prepared))));

    public bool CanRetryPreparation => MayAsk && !reserved && !IsPresented && !preparingMedia && !storageFault;

    /// <summary>
    /// IsOver counts a missing end as over, so a session that was never opened is excluded here: it
    /// is merely not ready, not expired. Because of ExpiryMargin this turns true shortly before the
    /// real end.
    /// </summary>
    public bool CanRefreshExpiredPreparation => CanRetryPreparation && device is { pending: null }
        && assignment is not null && (IsOver(assignment.expires_at) || (session is not null && IsOver(session.expires_at)));

    /// <summary>Why it can't be shown, for the log.</summary>
    public string PreparationDiagnosticReason =>
        !Alive ? "identity-career-environment-invalid"
        : IsPresented ? "already-presented"
        : storageFault ? "storage-fault"
        : Busy || preparingMedia ? "assignment-preparation-in-progress"
        : status is null ? "status-not-ready"
        : assignment is null ? "assignment-not-ready"
        : assignment.environment != status.environment ? "environment-invalid"
        : ValidCompletion(Result) ? "result-ready"
        : !status.enabled ? "server-disabled"
        : !HasAssignment || !ValidRecording(assignment) ? "assignment-unavailable"
        : IsOver(assignment.expires_at) ? "assignment-expired"
        : IsRecovering || !IsOver(session?.expires_at) ? "preview-not-ready"
        : "session-not-ready-or-expired";

    /// <summary>
    /// Starts a new attempt. Clearing hasTriedMedia lets PreparePreview ask the player for the
    /// sound once more.
    /// </summary>
    public void Prepare(string? requestedType)
    {
        if (!CanRetryPreparation)
            return;
        (hasTriedMedia, preparing, chosenType) = (false, true, requestedType);
        ReadStatus();
    }

    /// <summary>
    /// Keeps the invitation in hand but drops its session, so that PreparePreview has to open
    /// another and load the sound for it.
    /// </summary>
    public void RefreshExpiredPreparation()
    {
        if (!CanRefreshExpiredPreparation)
            return;
        player.Stop();
        (session, sessionNeedsRefresh, hasTriedMedia, preparing) = (null, false, false, true);
        ReadStatus();
    }

    /// <returns>True once: it will be shown.</returns>
    public bool ReservePrepared() => !reserved && PreparedForPresentation && (reserved = true);

    public bool PresentPrepared()
    {
        if (!PreparedForPresentation)
            return false;
        (reserved, preparing, IsPresented) = (false, false, true);
        // IsPresented has to be set by now, since CanPlay asks for it. An invitation with a kept
        // request is shown silent: that request must be settled before playing can write anything.
        if (HasAssignment && !IsRecovering)
        {
            ShowWaveform();
            Play();
        }
        Changed();
        return true;
    }

    /// <summary>Invitations to comment aren't shown: this one is given back.</summary>
    public void RetirePreparedComment()
    {
        // One of three ways out: an open request is sent first, as a dismissal can't be written
        // beside it; a finished invitation is simply closed; any other is dismissed on the server.
        if (!MayAsk || IsPresented || reserved || !IsComment || storageFault)
            return;
        if (device?.pending is not null)
            SendPending();
        else if (Result is not null)
            close(this);
        else
            DismissInvitation();
    }

    private void DismissInvitation()
    {
        if (CanDismiss)
            Write(Dismiss, ZorezOruziTastemakerApi.Assignment(assignment!.assignment_id) + "/dismiss", []);
    }

    /// <summary>
    /// Also true for an invitation that expired or became unavailable, as long as it is neither
    /// completed nor dismissed.
    /// </summary>
    private bool CanDismiss => MayAsk && !storageFault && device is { pending: null }
        && PlatformId.IsGuid(assignment?.assignment_id) && assignment!.state is not ("completed" or "dismissed");

    /// <summary>Too late to begin with it.</summary>
    private static bool IsOver(DateTimeOffset? end) => end is not { } moment || (moment - DateTimeOffset.UtcNow).TotalSeconds <= ExpiryMargin;

    private void ReadAssignment(string id)
    {
        if (!Alive || Busy)
            return;
        Busy = true;
        api.Get<TastemakerAssignment>(ZorezOruziTastemakerApi.Assignment(id), WhileAlive<TastemakerAssignment>(answer =>
        {
            if (!answer.Succeeded)
            {
                // What was begun for an invitation that nobody knows any more would be in the way of every other one.
                if (answer.Status is 404 or 410 && device?.pending?.assignment_id == id)
                {
                    device.pending = null;
                    Keep();
                }
                BackOff(answer);
                return;
            }
            // The order matters: Apply puts the invitation in hand and may clear the session,
            // TakeUpPending then rebuilds the session from a kept request, and PreparePreview
            // decides by both.
            Apply(answer.Value!);
            TakeUpPending();
            PreparePreview();
        }));
    }

    private void TakeUpPending()
    {
        if (device?.pending is not { } pending || assignment is null)
            return;
        // The path of a kept observation splits at its slashes into seven parts, the sixth being
        // the session id. The session is rebuilt from it because ValidReply compares the answer's
        // session_id with the one held. It is marked for refresh, so nothing plays with it.
        if (pending.kind == Observe && assignment.state == "active" && pending.path?.Split('/') is { Length: 7 } parts && PlatformId.IsGuid(parts[5]))
        {
            session = new() { schema_version = 1, assignment_id = assignment.assignment_id, session_id = parts[5], preview = assignment.preview };
            sessionNeedsRefresh = true;
        }
        else if (assignment.state == "dismissed")
        {
            // A dismissed invitation has no use for the request, and while it stays pending Write
            // refuses any other.
            device.pending = null;
            Keep();
        }
    }

    private void Apply(TastemakerAssignment found)
    {
        // The server has nothing to offer. The rest is at least 300 seconds, or longer if
        // SafeDelay gives more, and the invitation in hand stays as it is.
        if (found is { schema_version: 1, state: "unavailable", assignment_id: null })
        {
            Rest(Math.Max(EmptyPause, ZorezOruziWaveformViewModel.SafeDelay(found.retry_after_seconds)));
            message = NothingToHear;
            return;
        }
        if (found.schema_version != 1 || !IsKnown(found))
        {
            message = "This assignment could not be verified.";
            return;
        }
        // Remembered because assignment is overwritten below, while the comparison that decides on
        // Begin needs the old one.
        var before = assignment;
        // What the player reads of an invitation stays as it was first written.
        if (IsHeld(found.assignment_id))
            (found.presentation, found.reactions) = (before!.presentation, before.reactions);
        if (found.state == "completed")
        {
            // Must come before Accept: ValidCompletion compares the result's assignment_id with
            // the invitation in hand.
            assignment = found;
            Accept(found.result);
        }
        else if (!IsPlayable(found) || found.recording is null)
        {
            // Taken over all the same, so that its present state replaces the one held before.
            assignment = found;
            player.Stop();
            message = "This invitation is no longer available. You can close it and try again later.";
        }
        else if (!ValidRecording(found))
        {
            message = "This recording’s preview could not be verified.";
        }
        else
        {
            (assignment, Result, message) = (found, null, "");
            if (ValidStatus(found.reward_status))
                status = found.reward_status;
            // Reading the same recording again keeps the session, the draft and the running sound.
            // Another invitation, or the same one with another recording version, starts afresh.
            if (before?.assignment_id != found.assignment_id || before?.recording?.recording_version_id != found.recording.recording_version_id)
                Begin(found);
            PreparePreview();
        }
    }

    private void Begin(TastemakerAssignment found)
    {
        (session, isToldOver) = (null, false);
        player.Stop();
        LoadCover(found.recording!.cover_url);
        BindDraft(found);
        AddReactions(found);
        // Before presentation nothing is shown or played here; PresentPrepared does both later.
        if (!IsPresented)
            return;
        ShowWaveform();
        // With a request still open there is nothing to play yet: asking for a session would be
        // refused by Write.
        if (foreground && device is { pending: null })
            Play();
    }

    private void LoadCover(string? address)
    {
        images?.Dispose();
        CoverSource = null;
        if (viewer is null)
            return;
        // The callback compares this scope with the field, so a cover that arrives late for an
        // earlier invitation is ignored.
        var scope = images = new(viewer, () => Alive, premultiply: true);
        scope.Load(address, cover =>
        {
            if (!Alive || images != scope || cover is null)
                return;
            CoverSource = cover.Source;
            OnPropertiesChanged(nameof(CoverSource), nameof(HasCoverSource));
        });
    }

    private void ShowWaveform()
    {
        if (Waveform is null || assignment is not { recording: { } recording, preview: { } preview })
            return;
        Waveform.SetPreviewWindow(preview.start_seconds, preview.end_seconds);
        Waveform.SetVisible(foreground);
        Waveform.Select(recording.track_id!, recording.recording_version_id!);
    }

    /// <summary>
    /// Takes at most one step per call and is harmless to repeat: the first check stops it once the
    /// card is reserved, presented, expired, recovering or already loading sound.
    /// </summary>
    private void PreparePreview()
    {
        if (!preparing || reserved || IsPresented || preparingMedia || !MayAsk || storageFault || IsRecovering || !HasAssignment || IsOver(assignment!.expires_at))
            return;
        if (session is null || sessionNeedsRefresh || session.expires_at <= DateTimeOffset.UtcNow)
        {
            AskForSession();
        }
        else if (IsOver(session.expires_at))
        {
            // Not expired yet, but too close to its end to begin with. It is dropped,
            // PreparationRetryAt moves at least 30 seconds ahead, and a later pass asks for
            // another.
            session = null;
            Rest(SoundPause);
        }
        else if (!player.Prepared && !hasTriedMedia)
        {
            // preparingMedia is cleared by the callback, hasTriedMedia is not: a sound that failed
            // isn't asked for again in each frame, but after Prepare or RefreshExpiredPreparation.
            preparingMedia = hasTriedMedia = true;
            player.Prepare(assignment, session, isReady =>
            {
                if (!Alive)
                    return;
                preparingMedia = false;
                if (!isReady)
                {
                    Rest(SoundPause);
                    message = "The preview is not ready. A normal game event can continue.";
                }
                Changed();
            });
        }
    }

    /// <summary>
    /// The old session is given up before the new one is there, so nothing is reported under it
    /// meanwhile. The answer comes back through TakeSession.
    /// </summary>
    private void AskForSession()
    {
        (session, sessionNeedsRefresh) = (null, false);
        Write(OpenSession, ZorezOruziTastemakerApi.Assignment(assignment!.assignment_id) + "/play-sessions", []);
    }

    /// <summary>
    /// Goes on where the session was missing: with Play on a presented card, otherwise with loading
    /// the sound.
    /// </summary>
    private void TakeSession(TastemakerSession opened)
    {
        session = opened;
        Credit(opened.choice_unlocked, opened.credited_listening_seconds);
        if (IsPresented)
            Play();
        else
            PreparePreview();
    }

    /// <summary>
    /// The server's figures replace those held and aren't added: 4 seconds followed by an answer of
    /// 6 makes 6, not 10.
    /// </summary>
    private void Credit(bool isUnlocked, double heard) => (assignment!.choice_unlocked, assignment.credited_listening_seconds) = (isUnlocked, heard);
}
