/*
 * Plays the preview of a presented invitation and tells the server what is heard. Tick runs every
 * frame: before presentation it moves the preparation on, afterwards it handles expiry, feeds the
 * waveform and lets Listen report. Play starts or pauses the sound, or first asks for a session.
 * Report turns a playback state into a kept Observe request, and a wish made while that is on its
 * way waits in AfterObservation until a valid answer comes.
 */
namespace KEL;

/// <summary>Listening: the server credits what it hears of, and unlocks the reactions.</summary>
public sealed partial class ZorezOruziTastemakerViewModel
{
    /// <summary>
    /// Seconds from a report to the next "playing" one: a report at clock 100 lets the next go out
    /// from 102.
    /// </summary>
    private const double ObservationPause = 2;

    /// <summary>
    /// The first is set while the last written report said "playing", so that a stop is reported
    /// once. The second keeps an expiry from being handled again in each frame, until Begin clears
    /// it.
    /// </summary>
    private bool reportedPlaying, isToldOver;
    private double observeAt;
    /// <summary>
    /// What the last frame showed. The position is cut to whole seconds, so 3.2 and 3.9 count as
    /// equal and steady playback raises Changed about once a second.
    /// </summary>
    private (bool Plays, long Second, bool IsRested) told;

    public bool HasAssignment => assignment is { state: "active", recording: not null };

    /// <summary>The server is being told what the player hears.</summary>
    public bool SendingObservation => Busy && device?.pending is { kind: Observe };

    private bool IsExpired => assignment is not null && assignment.expires_at <= DateTimeOffset.UtcNow;

    /// <summary>Runs in every frame.</summary>
    public void Tick()
    {
        if (!Alive)
            return;
        if (!IsPresented)
        {
            PreparePreview();
            return;
        }
        if (HasAssignment && IsExpired && !isToldOver)
        {
            isToldOver = true;
            player.Stop();
            message = "This invitation expired. Close it or refresh to recover its status.";
            Changed();
        }
        Waveform?.Tick(player.Position, HasAssignment && player.Ready);
        if (HasAssignment && foreground)
            Listen();
        var now = (player.Playing, (long)player.Position, IsRested);
        if (now != told)
            Changed();
        told = now;
    }

    /// <summary>Chooses a moment of the preview.</summary>
    public void Seek(double seconds)
    {
        if (!CanEdit)
            return;
        if (assignment!.preview!.Holds(seconds))
        {
            player.Pause();
            player.Seek(seconds);
            device!.position = seconds;
            Keep();
            // A written "seeking" clears reportedPlaying, so Listen adds no "paused" for this
            // stop. If the report is dropped because another request is open, Listen still sends
            // "paused" later.
            Report("seeking");
        }
        else
        {
            message = "Choose a moment inside the assigned preview: " + PreviewLabel;
        }

        Changed();
    }

    private void Listen()
    {
        if (player.Playing)
        {
            // A position outside the preview isn't taken over: the last one inside it stays. It is
            // saved along with the next written request, not in each frame.
            if (assignment!.preview!.Holds(player.Position))
                device!.position = player.Position;
            if (FrameClock.Real >= observeAt)
                Report("playing");
        }
        else if (reportedPlaying)
        {
            Report("paused");
        }
    }

    private bool CanPlay => IsPresented && CanEdit && !IsExpired && foreground && IsRested;

    private void Play()
    {
        if (!CanPlay)
            return;
        if (player.Playing)
        {
            player.Pause();
            Report("paused");
        }
        else if (session is not null && !sessionNeedsRefresh && !(session.expires_at <= DateTimeOffset.UtcNow))
        {
            player.Play(assignment!, session, isPlaying =>
            {
                if (!Alive)
                    return;
                if (isPlaying)
                {
                    observeAt = FrameClock.Real;
                    // Goes by what the player does now, not by what the callback said.
                    Report(player.Playing ? "playing" : "paused");
                }
                else
                {
                    message = "Couldn’t play this preview. Try again.";
                }

                Changed();
            });
        }
        else if (SendingObservation)
        {
            // No usable session, and an observation still open: Write would refuse to ask for one,
            // so Play runs again after the answer.
            AfterObservation(Play);
        }
        else
        {
            AskForSession();
        }

        Changed();
    }

    private void Report(string state)
    {
        // A report that can't go out now is dropped, not queued. Listen makes up for it, since
        // reportedPlaying and observeAt change only below this check.
        if (!IsPresented || session is null || !HasAssignment || !MayAsk || device is not { pending: null } || !assignment!.preview!.Holds(player.Position))
            return;
        reportedPlaying = state == "playing";
        observeAt = FrameClock.Real + ObservationPause;
        Write(Observe, ZorezOruziTastemakerApi.Session(assignment.assignment_id, session.session_id) + "/observations",
            new() { ["event_id"] = $"{Guid.NewGuid()}", ["state"] = state, ["position_seconds"] = player.Position });
    }

    /// <summary>Runs at once, or when the server has heard of the listening so far. Only one wish waits.</summary>
    private void AfterObservation(Action action)
    {
        if (afterObservation is not null)
            return;
        if (!SendingObservation)
        {
            action();
            return;
        }
        // While a wish waits CanEdit is false, which blocks further actions. Post clears it, and
        // drops the wish if the request fails.
        afterObservation = action;
        player.Pause();
        message = "Finishing playback confirmation…";
        Changed();
    }
}
