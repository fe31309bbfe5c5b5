/*
 * Reads the like state of a recording and writes the player's wish, one request at a time. Pump
 * picks the next step from the flags: resend a pending change, read, drop a wish already met, or
 * send a new change. Replies update the state and call Pump again, while failures set a due time
 * that a later Pump checks. Hearts of the same user and track share a scope, whose Owner lets one
 * of them write and whose Epoch counts confirmed writes. Stop ends the calls under way and makes
 * their late replies count for nothing.
 */
namespace KEL;

/// <summary>How the heart and the server agree.</summary>
public sealed partial class ZorezOruziLikesViewModel
{
    private const int MostAttempts = 3;
    private const double LongestPause = 30;

    private bool reading, sending, readPaused;
    private bool needsRead = true;
    /// <summary>
    /// A reply counts if generation is still what it was when its call began.
    /// </summary>
    private int generation, readAttempts, conflicts, observedEpoch;
    private double readDue;

    /// <summary>Does the one thing that comes next, if anything.</summary>
    private void Pump()
    {
        if (!IsAlive || !visible || reading || sending || disabled || forbidden)
            return;
        var now = clock();
        // A pending change goes before any read, with the write it was made with, because the
        // server may already have received it.
        if (wish.Pending is { } change)
        {
            if (!change.Paused && now >= change.Due && Acquire())
                Send(change);
        }
        else if (needsRead)
        {
            // ReadNotBefore is shared, so a 429 to one heart holds back the reads of the others in
            // its scope too.
            if (now < scope.ReadNotBefore)
                Say("Please wait before refreshing likes.");
            else if (!readPaused && now >= readDue)
                Read();
        }
        else if (!wish.HasIntent || !available || state is null)
        {
            Release();
        }
        else if (state.liked == wish.Desired)
        {
            (wish.HasIntent, conflicts) = (false, 0);
            Release();
            Say("");
        }
        else if (Acquire())
        {
            // The change is stored in the shared wish before it is sent, so a heart that joins the
            // wish later can finish it.
            Send(wish.Pending = new(wish.Desired, new(version, state.revision!.Value)));
        }
        else
        {
            Say("Finishing your other like change…");
        }
    }

    private bool Acquire()
    {
        // An owner that is no longer alive doesn't block; this heart takes its place.
        if (scope.Owner is { IsAlive: true } other && other != this)
            return false;
        scope.Owner = this;
        return true;
    }

    private void Release()
    {
        if (scope.Owner == this)
            scope.Owner = null;
    }

    private void Read()
    {
        reading = true;
        readAttempts++;
        // Both are captured now: generation tells whether the reply is still wanted, epoch whether
        // another heart's write was confirmed meanwhile.
        var (own, epoch) = (generation, scope.Epoch);
        Changed();
        api.Read(track, version, uid, result =>
        {
            if (!IsAlive || generation != own)
                return;
            reading = false;
            if (result is { Succeeded: true, Value: { } found } && found.IsAbout(track, version))
                Take(found, epoch);
            else if (!IsFinal(result))
                WaitToRead(result);
            Changed();
        });
    }

    private void Take(ZorezOruziLikesState found, int epoch)
    {
        if (scope.Epoch == epoch)
        {
            observedEpoch = epoch;
            Apply(found);
            // Without a wish of the player, Desired follows the server; with one, it must survive
            // the read.
            if (!wish.HasIntent)
                wish.Desired = IsLiked;
            Say("");
        }
        else
        {
            // Another heart has changed it meanwhile.
            (readAttempts, needsRead) = (0, true);
        }
        Pump();
    }

    private void WaitToRead(RecordingApiResult<ZorezOruziLikesState> result)
    {
        // Failed reads wait 2 and then 4 seconds; the third pauses, and Retry opens after 8, or
        // later if the server asks for more.
        readDue = clock() + Pause(readAttempts, result.RetryAfterSeconds);
        if (result.Status == 429)
            scope.ReadNotBefore = Math.Max(scope.ReadNotBefore, readDue);
        readPaused = readAttempts >= MostAttempts;
        Say(readPaused ? "Likes could not be loaded. Tap Retry." : "Likes are temporarily unavailable. Retrying…");
    }

    private void Apply(ZorezOruziLikesState found)
    {
        (state, available) = (found, true);
        (needsRead, readPaused, disabled, readAttempts) = (false, false, false, 0);
        CountsChanged?.Invoke(found);
    }

    private void Send(LikeWishes.Change change)
    {
        sending = true;
        change.Attempts++;
        var own = generation;
        Changed();
        api.Write(track, change.Liked, change.Write, uid, result =>
        {
            // The pending change and the owner are shared with other hearts, so both are checked
            // again before the reply may touch them.
            if (!IsAlive || generation != own || wish.Pending != change || scope.Owner != this)
                return;
            sending = false;
            // A success that is about another recording, shows the other wish or has an older
            // revision is treated like a failed attempt and sent again.
            if (result is { Succeeded: true, Value: { } found } && found.IsAbout(track, version) && found.liked == change.Liked && found.revision >= change.Write.expected_revision)
                Confirm(found);
            else if (result is { Status: 409, ErrorCode: "LIKE_REVISION_CONFLICT" })
                LookAgain(result);
            else if (!IsFinal(result))
                WaitToSend(change, result);
            Changed();
        });
    }

    private void Confirm(ZorezOruziLikesState found)
    {
        wish.Pending = null;
        Apply(found);
        // Raising Epoch makes the other hearts of the scope read again; observing it here spares
        // this heart the same trigger.
        observedEpoch = ++scope.Epoch;
        (needsRead, readDue) = (true, clock());
        Release();
        Say("");
        Pump();
    }

    /// <summary>The player has changed it on another device: what they want now still holds.</summary>
    private void LookAgain(RecordingApiResult<ZorezOruziLikesState> result)
    {
        wish.Pending = null;
        Release();
        // Attempts start anew with the next change, so conflicts are counted apart. The first two
        // read again at once; the third pauses for at least 8 seconds.
        conflicts++;
        (available, needsRead, readAttempts, readPaused) = (false, true, 0, conflicts >= MostAttempts);
        readDue = clock() + (readPaused ? Pause(conflicts, result.RetryAfterSeconds) : 0);
        Say(readPaused ? "Your like changed elsewhere. Tap Retry to refresh it." : "Refreshing your latest like…");
        Pump();
    }

    private void WaitToSend(LikeWishes.Change change, RecordingApiResult<ZorezOruziLikesState> result)
    {
        // The change stays pending while paused, so Retry resends the same write rather than a new
        // one.
        change.Due = clock() + Pause(change.Attempts, result.RetryAfterSeconds);
        change.Paused = change.Attempts >= MostAttempts;
        Say(change.Paused ? "We couldn’t confirm your like change. Tap Retry."
            : result.Status == 429 ? "Please wait before changing your like again."
            : "Confirming your like change. Retrying…");
    }

    /// <summary>
    /// Doubles from 2 seconds up to 30: attempts 1, 3 and 5 give 2, 8 and 30. A longer wait asked
    /// by the server wins, even above 30, and a value that isn't finite counts as 0.
    /// </summary>
    private static double Pause(int attempts, double wanted) =>
        Math.Max(double.IsFinite(wanted) ? wanted : 0, Math.Min(LongestPause, Math.Pow(2, Math.Max(1, attempts))));

    /// <summary>Whether the answer leaves nothing to try.</summary>
    private bool IsFinal(RecordingApiResult<ZorezOruziLikesState> result)
    {
        // A revision conflict is taken out by Send before it gets here. Codes not listed, such as
        // another 404, are retried.
        switch (result.Status, result.ErrorCode)
        {
            case (401, _):
                Forbid("Reconnect to ZorezOruzi to update likes.");
                return true;
            case (403, _):
                Forbid("Likes are unavailable for this account.");
                return true;
            case (404, "LIKES_DISABLED"):
                (available, disabled, state, reading, sending) = (false, true, null, false, false);
                Release();
                Say("");
                return true;
            case (404, "NOT_FOUND") or (409, "RECORDING_VERSION_MISMATCH"):
                UnavailableCode = result.ErrorCode;
                Invalidate("This recording is no longer available.", isGone: true);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Leaves the pending change and the wish in the scope. Refresh does not lift this.
    /// </summary>
    private void Forbid(string reason)
    {
        (state, forbidden, available) = (null, true, false);
        Stop();
        Say(reason);
    }

    private void Invalidate(string reason, bool isGone)
    {
        if (disposed || invalidated)
            return;
        (state, invalidated, available) = (null, true, false);
        Stop();
        // A recording that is gone can't be liked, so the shared wish is dropped; after a change
        // of account it is kept.
        if (isGone)
            (wish.Pending, wish.HasIntent) = (null, false);
        Say(reason);
        if (isGone)
            RecordingUnavailable?.Invoke();
    }

    private void Stop()
    {
        // Raised before Cancel, so a reply that Cancel might bring about is already stale. Those
        // replies no longer reset the flags, so that is done here.
        generation++;
        api.Cancel();
        (reading, sending) = (false, false);
        Release();
    }
}
