/*
 * Carries the requests that change something on the server, one at a time. Write puts a request
 * into device.pending and saves it with Keep before SendPending posts it, so it can be sent again
 * under the same key when no answer comes. Post clears it after a valid reply and Refuse after a
 * final status; other outcomes leave it for a retry. If saving fails, storageFault is set and
 * nothing more is written.
 */
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>Whatever is written: kept first, then sent until it is answered.</summary>
public sealed partial class ZorezOruziTastemakerViewModel
{
    private const string RecoveryMessage = "Your saved request needs confirmation. Retry to recover it without submitting twice.";
    private const string Unconfirmed = "We couldn’t confirm the response. Retry the saved request.";

    /// <summary>What the player wants while the server still hears of their listening.</summary>
    private Action? afterObservation;

    /// <summary>A request that was kept belongs to the invitation in hand.</summary>
    private bool IsRecovering => device?.pending is { } pending && pending.kind != Assign && pending.assignment_id == assignment?.assignment_id;

    private void Write(string kind, string path, JsonObject body)
    {
        // Refuses silently while another request is open: callers that must not lose their wish go
        // through AfterObservation.
        if (!MayAsk || storageFault || device is not { pending: null })
            return;
        // The key is made once and saved with the request, so each retry carries the same one and
        // the server can tell it from a new request.
        device.pending = new() { kind = kind, path = path, key = $"{Guid.NewGuid()}", assignment_id = assignment?.assignment_id, body = body };
        if (Keep())
            SendPending();
    }

    private void SendPending()
    {
        if (!MayAsk || storageFault || device?.pending is not { } pending)
            return;
        // The request may come from an earlier run, read back from storage, so it is checked
        // before sending. A malformed one sets storageFault instead of being dropped.
        if (!ZorezOruziTastemakerApi.ValidPath(pending.path) || !PlatformId.IsGuid(pending.key) || pending.body is null)
        {
            (storageFault, message) = (true, "Your saved request could not be verified.");
        }
        else if (pending.kind != Assign && pending.assignment_id != assignment?.assignment_id)
        {
            // Replies are checked against the invitation in hand, so a request for another one has
            // to wait until its own is read.
            message = "Refresh the original assignment before retrying this request.";
        }
        else
        {
            switch (pending.kind)
            {
                case Assign: Post<TastemakerAssignment>(pending, Apply); break;
                case OpenSession: Post<TastemakerSession>(pending, TakeSession); break;
                case Observe: Post<TastemakerEvidence>(pending, heard => Credit(heard.choice_unlocked, heard.credited_listening_seconds)); break;
                case React: Post<TastemakerCompletion>(pending, Accept); break;
                case Dismiss: Post<TastemakerDismissed>(pending, _ => TakeDismissal()); break;
                default: (storageFault, message) = (true, "Your saved request type is unavailable."); break;
            }
        }
        Changed();
    }

    private void Post<T>(TastemakerPending pending, Action<T> take) where T : class
    {
        Busy = true;
        api.Post<T>(pending.path!, pending.body!, pending.key!, WhileAlive<T>(answer =>
        {
            // Taken out before the outcome is known: a failed request drops the wish, and the
            // player has to choose again.
            var next = afterObservation;
            afterObservation = null;
            if (!answer.Succeeded)
            {
                Refuse(pending, answer);
            }
            else if (!ValidReply(answer.Value))
            {
                // The request stays pending, so a retry sends the same one.
                message = Unconfirmed;
            }
            else
            {
                // Cleared and saved before the reply is taken, because take and the waiting wish
                // may write the next request, which Write refuses while one is pending.
                device!.pending = null;
                if (!Keep())
                    return;
                take(answer.Value!);
                if (next is null)
                    return;
                message = "";
                next();
            }
        }));
    }

    private void Refuse<T>(TastemakerPending pending, RecordingApiResult<T> answer) where T : class
    {
        player.Pause();
        var isFinal = IsFinal(answer.Status);
        if (isFinal)
        {
            // The same request would be refused again, so it makes room for others. After any
            // other status it is kept.
            device!.pending = null;
            Keep();
            // The server no longer knows the session: the next play asks for another.
            if (pending.kind == Observe && answer.Status is 404 or 410)
                session = null;
        }
        if (answer.ErrorCode == EnrollmentRequired)
            NeedsEnrollment = true;
        BackOff(answer);
        // Nobody waits for it, or nothing more can be done: asking again at once would bring the same answer.
        if (isFinal && (!IsPresented || pending.kind == Dismiss))
            Rest(EmptyPause);
        // A dismissal refused for good closes the card just as an accepted one does.
        if (isFinal && pending.kind == Dismiss)
            TakeDismissal();
    }

    /// <summary>Whether the server would refuse the request again.</summary>
    internal static bool IsFinal(long status) => status is 400 or 403 or 404 or 409 or 410 or 413;

    /// <summary>
    /// Doesn't send the request yet: its invitation is read first, since SendPending and ValidReply
    /// need it in hand. An Assign request has none to read and waits for the retry.
    /// </summary>
    private void Recover(TastemakerPending pending)
    {
        if (pending.kind != Assign && PlatformId.IsGuid(pending.assignment_id))
            ReadAssignment(pending.assignment_id!);
        message = RecoveryMessage;
    }

    /// <returns>False when it can't be kept: then nothing more is written.</returns>
    private bool Keep()
    {
        // Without storage the answer is false too, so Write doesn't send what couldn't be kept.
        if (journal is null || device is null)
            return false;
        try
        {
            journal.Save(device);
            return true;
        }
        catch (Exception failure) when (TastemakerJournal.IsFault(failure))
        {
            Log.Warn("[Tastemaker] " + failure.Message);
            player.Pause();
            (storageFault, message) = (true, "Your request couldn’t be saved safely. Actions are unavailable on this device.");
            return false;
        }
    }

    private void BackOff<T>(RecordingApiResult<T> answer) where T : class
    {
        // At least 60 seconds after 429, 1 after another status below 500, and 15 after a server
        // error or no status. A longer delay from the server wins.
        var pause = answer.Status switch { 429 => 60, > 0 and < 500 => 1, _ => 15 };
        Rest(Math.Max(pause, ZorezOruziWaveformViewModel.SafeDelay(answer.RetryAfterSeconds)));
        // Tried from top to bottom, so a known error code decides the message before the bare
        // status does.
        message = (answer.ErrorCode, answer.Status) switch
        {
            (EnrollmentRequired, _) => "Create your ZorezOruzi profile to comment. Your assignment and draft are preserved.",
            ("LIKE_REVISION_CONFLICT", _) => "This like changed. Refresh the assignment, then choose your action again.",
            ("PLAYBACK_REQUIRED", _) => "More confirmed preview playback is required. Resume the preview.",
            (_, 410) => "This invitation or recording is no longer available. Refresh its status.",
            (_, 429) => "Please wait before trying again.",
            _ => "ZorezOruzi couldn’t confirm this request. Retry to recover its status."
        };
    }

    /// <summary>
    /// Can lengthen the wait but not shorten it: if it lasts until 400, a rest of 15 seconds asked
    /// for at 100 changes nothing.
    /// </summary>
    private void Rest(double seconds) => PreparationRetryAt = Math.Max(PreparationRetryAt, FrameClock.Real + seconds);

    /// <summary>
    /// The invitation is let go before close is called, so whoever handles the closing finds none
    /// in hand.
    /// </summary>
    private void TakeDismissal()
    {
        player.Stop();
        assignment = null;
        close(this);
    }
}
