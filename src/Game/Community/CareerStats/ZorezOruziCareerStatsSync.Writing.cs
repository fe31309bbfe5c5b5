/*
 * Compares the save with the acknowledged figures and sends what differs. Plan picks the songs,
 * Begin puts the write into the journal and Send passes it on; Confirm then takes over the stored
 * figures. Other answers end in Retry, which keeps the pending write, or in a conflict or
 * rejection, which drops it. Changes to the journal go through Commit, and when that fails the
 * step stops there. One write is pending at a time.
 */
namespace KEL;

/// <summary>What the server gets.</summary>
public sealed partial class ZorezOruziCareerStatsSync
{
    private const string Regression = "CAREER_STREAMS_REGRESSION";

    private void Plan()
    {
        // A pending write must be settled first, since its songs and key belong together.
        if (!IsAlive || busy || journal.pending is not null)
            return;
        if (Capture() is not { } save)
            return;
        var acknowledged = journal.acknowledged.ToDictionary(song => song.song_id);
        var (changes, hasSkipped) = (new List<ZorezOruziCareerStatsWriteSong>(), false);
        foreach (var song in save.Songs.OrderBy(song => song.song_id))
        {
            // A song needs an acknowledged revision and a place in the last reading; otherwise it
            // waits while the others go ahead.
            if (!acknowledged.TryGetValue(song.song_id, out var known) || !received.ContainsKey(song.song_id))
            {
                hasSkipped = true;
                continue;
            }
            // Known streams may not fall or become unknown: with 120 acknowledged, both 119 and
            // null stop the plan. The player's explicit word doesn't lift this.
            if (known.career_zorezoruzi_streams is { } streams && !(song.career_zorezoruzi_streams >= streams))
            {
                Conflict(Regression, isRejected: false);
                return;
            }
            // An older save shows itself by a release that the server knows otherwise, before this one has written anything.
            if (!explicitReconcile && known.revision != "0" && song.career_released != known.career_released && (initial || readChanged))
            {
                // Unlike falling streams, this can be overruled by the player's explicit
                // reconciling.
                Conflict("RESTORED_RELEASE_STATE", isRejected: false);
                return;
            }
            // A song at revision "0" is sent even if its values match, because the server has no
            // figures of it yet.
            if (known.revision == "0" || !song.HasValuesOf(known))
                changes.Add(new() { song_id = song.song_id, career_released = song.career_released, career_zorezoruzi_streams = song.career_zorezoruzi_streams, expected_revision = known.revision });
        }
        // An open conflict holds back all writing until the player has spoken.
        if (HasConflict && !explicitReconcile)
        {
            Tell(ConflictStatus);
            return;
        }
        (initial, explicitReconcile, readChanged) = (false, false, false);
        if (changes.Count > 0)
        {
            Begin(save, changes, hasSkipped);
        }
        else if (!HasConflict || Commit(Settle))
        {
            dirty = false;
            Tell(hasSkipped ? "Waiting for songs to finish registering." : "Career streams are synced.");
        }
    }

    private static void Settle(ZorezOruziCareerStatsJournal next) => (next.conflict_code, next.needs_reconciliation) = (null, false);

    /// <summary>What the save holds; none when it can't be read now.</summary>
    private ZorezOruziCareerStatsCapture? Capture()
    {
        ZorezOruziCareerStatsCapture save;
        try
        {
            // A reading that was handed in comes before a new one.
            save = prepared ?? capture();
        }
        catch (Exception reason) when (reason is InvalidOperationException or DatabaseException)
        {
            (dirty, captureDue) = (true, clock() + CapturePause);
            Tell("Waiting for the current save to finish loading.");
            return null;
        }
        if (save.SaveRevisionToken != "" && save.Songs.All(song => song.IsValid) && CareerStatsRules.AreDistinct(save.Songs))
            return save;
        // An empty token, an invalid song or a repeated id pauses the sync, whereas a save that
        // can't be read yet is tried again.
        paused = true;
        Tell("Career streams could not be read from this save.");
        return null;
    }

    private void Begin(ZorezOruziCareerStatsCapture save, List<ZorezOruziCareerStatsWriteSong> changes, bool hasSkipped)
    {
        var write = new ZorezOruziCareerStatsWrite
        {
            career_id = scope.LocalCareerId, idempotency_key = $"{Guid.NewGuid()}", songs = changes.Take(CareerStatsRules.MostSongs).ToArray()
        };
        // The write is in the journal before it leaves, so that the same songs and key are still
        // known if the answer is lost. The same commit settles an earlier conflict.
        var isKept = Commit(next =>
        {
            Settle(next);
            (next.pending, next.pending_save_token, next.retry_attempts, next.retry_not_before) = (write, save.SaveRevisionToken, 0, 0);
        });
        if (!isKept)
            return;
        // With 120 changes, 50 go now and dirty stays set for the other 70; skipped songs keep it
        // set too.
        dirty = hasSkipped || changes.Count > CareerStatsRules.MostSongs;
        Send(write);
    }

    private void Send(ZorezOruziCareerStatsWrite write)
    {
        busy = true;
        // A new number also shuts out the late answer of an earlier request.
        var own = ++generation;
        Tell("Syncing career streams…");
        api.Write(write, scope.Uid, result =>
        {
            if (generation != own || !IsAlive)
                return;
            busy = false;
            if (!result.Succeeded)
                Fail(result, isWrite: true);
            else if (IsConfirmed(result.Value!, write))
                Confirm(result.Value!.songs!);
            else
                Retry(isWrite: true, 0);
        });
    }

    /// <summary>
    /// Equal counts, distinct ids and a match for each stored song together prove that everything
    /// sent was stored. The revision must have grown: with "9" expected, "10" passes and "9"
    /// doesn't.
    /// </summary>
    private bool IsConfirmed(ZorezOruziCareerStatsResponse answer, ZorezOruziCareerStatsWrite write) =>
        CareerStatsRules.IsAbout(answer, scope) && !answer.has_more && answer.songs!.Length == write.songs!.Length && answer.songs.All(stored =>
            write.songs.FirstOrDefault(song => song.song_id == stored.song_id) is { } sent
            && stored.HasValuesOf(sent) && CareerStatsRules.Compare(stored.revision!, sent.expected_revision!) > 0);

    private void Confirm(ZorezOruziCareerStatsSong[] stored)
    {
        var known = journal.acknowledged.ToDictionary(song => song.song_id);
        foreach (var song in stored)
        {
            // A revision that isn't newer than the known one leaves the known song in place.
            if (!known.TryGetValue(song.song_id, out var before) || CareerStatsRules.Compare(song.revision!, before.revision!) > 0)
                known[song.song_id] = song;
        }

        // Taking the figures and dropping the write in one commit keeps the journal from showing
        // one without the other.
        var isKept = Commit(next =>
        {
            next.acknowledged = Sorted(known.Values);
            Drop(next);
        });
        if (!isKept)
            return;
        // The server is read again and the save planned again, which also picks up changes that
        // didn't fit into this write.
        refresh = dirty = true;
        Synced?.Invoke();
        Changed?.Invoke();
    }

    /// <summary>
    /// Clears the retry count and wait too, as both belonged to the dropped write.
    /// </summary>
    private static void Drop(ZorezOruziCareerStatsJournal next) =>
        (next.pending, next.pending_save_token, next.retry_attempts, next.retry_not_before) = (null, null, 0, 0);

    /// <summary>The server and this save disagree.</summary>
    /// <param name="isRejected">What was sent is given up.</param>
    private void Conflict(string code, bool isRejected)
    {
        // The player's word is used up by a new conflict and has to be given again.
        explicitReconcile = false;
        if (!Disagree(code, isRejected))
            return;
        // A rejected write may rest on outdated revisions, so the server is read before the next
        // plan.
        refresh |= isRejected;
        Tell(code == Regression ? "This save has fewer career streams than the synced save. Open a newer save or let this career catch up, then review it."
            : ConflictStatus);
    }

    private bool Disagree(string code, bool isRejected) => Commit(next =>
    {
        (next.conflict_code, next.needs_reconciliation) = (code, true);
        if (isRejected)
            Drop(next);
    });

    private void Fail(RecordingApiResult<ZorezOruziCareerStatsResponse> result, bool isWrite)
    {
        // A write answered with a status from 200 to 399 may have been stored although it didn't
        // succeed here. It is retried, not dropped.
        if (result.Uncertain || result.Status == 429 || (isWrite && result.Status is >= 200 and < 400))
        {
            Retry(isWrite, result.RetryAfterSeconds);
            return;
        }
        // For a reading nothing is given up: the conflict is noted and a pending write stays.
        if (result is { Status: 409, ErrorCode: "CAREER_STATS_REVISION_CONFLICT" or Regression or "IDEMPOTENCY_CONFLICT" })
        {
            Conflict(result.ErrorCode, isWrite);
            return;
        }
        if (isWrite)
        {
            // Any other refusal of a write drops it and leaves a conflict in the journal; a
            // refused reading just pauses.
            explicitReconcile = false;
            if (!Disagree(result.ErrorCode ?? "SYNC_REJECTED", isRejected: true))
                return;
        }
        paused = true;
        Tell((result.Status, result.ErrorCode) switch
        {
            (404, "CAREER_STATS_DISABLED" or "ZOREZORUZI_DISABLED") => "Career stream syncing is not available yet.",
            (401, _) => "Sign in again to sync career streams.",
            (403 or 410, _) or (_, "CAREER_OWNERSHIP_CONFLICT") => "Career stream syncing is not available for this career.",
            (_, "CAREER_REGISTRATION_REQUIRED" or "SONG_NOT_REGISTERED") => "Waiting for this career and its songs to finish registering.",
            _ => "Career streams could not be synced. Try syncing again.",
        });
    }

    private void Retry(bool isWrite, double wanted)
    {
        // Tries at writing are counted in the journal and those at reading in memory. The pause
        // doubles from 2 seconds at the first try to 32 at the fifth and 256 from the eighth on,
        // plus up to 0.6 seconds that depend on the scope.
        var attempts = isWrite ? journal.retry_attempts + 1 : ++readAttempts;
        // Careers that failed together don't come back together.
        var pause = Math.Min(300, Math.Pow(2, Math.Min(8, attempts))) + store.Scope[0] % 7 / 10.0;
        var isKept = Commit(next =>
        {
            if (isWrite)
                next.retry_attempts = attempts;
            // The longer wait wins: at the third try the pause is about 8 seconds, but a wanted 90
            // makes it 90. A wait that isn't finite counts as 0.
            next.retry_not_before = clock() + Math.Max(pause, double.IsFinite(wanted) ? wanted : 0);
        });
        if (!isKept)
            return;
        // A reading has to be asked for again, while a write is still pending in the journal.
        refresh |= !isWrite;
        Tell("Career streams will retry when the connection is ready.");
    }
}
