/*
 * Fetches the pages of the server's queue, one request at a time. Send posts body until a usable
 * answer has named the queue, and from then on asks for the page at cursor. Take puts the playable
 * tracks into the queue shared with the player and calls Next; Refuse either leaves a retry for
 * Tick to send or fails the player. Begin has to set path and body before the first Send.
 */
namespace KEL;

/// <summary>How its tracks come from the server.</summary>
public sealed partial class ZorezOruziCollectionQueuePlayer
{
    private const int MostAttempts = 3;
    private const double PatienceWhenBusy = 60;

    private readonly HashSet<string> cursors = [];
    private string path = "";

    /// <summary>While the server hasn't made the queue.</summary>
    private ZorezOruziCollectionPlayRequest? body;
    private string? queueId, cursor;
    private bool sending, retryPending;
    private int generation, attempts;

    /// <summary>Before this time nothing is asked again.</summary>
    public double RetryAt { get; private set; }

    /// <summary>Takes up a queue that has failed.</summary>
    public void Retry()
    {
        if (!IsAlive || sending || !failed || (body is null && cursor is null) || clock() < RetryAt)
            return;
        (failed, attempts) = (false, 0);
        Send();
    }

    private void Send()
    {
        if (!IsAlive || sending || failed)
            return;
        (sending, retryPending) = (true, false);
        attempts++;
        // Dispose raises generation too, so an answer that comes after it is dropped.
        var own = ++generation;
        var sent = cursor;
        if (body is not null)
            api.Play(path, body, uid, Answered);
        else
            api.QueueTracks(queueId!, cursor, uid, Answered);

        void Answered(RecordingApiResult<ZorezOruziCollectionQueue> result)
        {
            if (!IsAlive || generation != own || !sending)
                return;
            sending = false;
            if (IsUsable(result))
                Take(result.Value!, sent);
            else
                Refuse(result, own);
        }
    }

    /// <summary>
    /// While body is set the queue's id isn't known yet, so any valid one will do; later pages must
    /// name the same queue. A page that isn't exhausted needs a next cursor, because a null cursor
    /// counts as the end.
    /// </summary>
    private bool IsUsable(RecordingApiResult<ZorezOruziCollectionQueue> result) =>
        result is { Succeeded: true, Value: { tracks: not null } page } && PlatformId.IsValid(page.queue_id) && (body is not null || page.queue_id == queueId)
        && (page.exhausted || !string.IsNullOrEmpty(page.next_cursor));

    private void Take(ZorezOruziCollectionQueue page, string? sent)
    {
        if (body is null && sent is not null)
        {
            cursors.Add(sent);
            pages++;
        }
        (body, queueId, cursor, attempts) = (null, page.queue_id, page.exhausted ? null : page.next_cursor, 0);
        foreach (var track in page.tracks!)
        {
            // seen.Add comes last, so a track that can't be played now isn't marked and may still
            // be taken from a later page.
            if (ZorezOruziTrack.IsValid(track) && track.playback_available && PlatformId.IsGuid(track.recording_version_id) && seen.Add(track.track_id!))
                tracks.Enqueue(track);
        }
        if (cursor is not null && cursors.Contains(cursor))
            Fail("Couldn’t continue this queue. Start playback again.");
        else
            Next();
    }

    private void Refuse(RecordingApiResult<ZorezOruziCollectionQueue> result, int own)
    {
        var (now, wait) = (clock(), result.RetryAfterSeconds);
        if (wait > 0)
            RetryAt = Math.Max(RetryAt, now + wait);
        // Includes 2xx answers that IsUsable turned down. Without a wait from the server, a failed
        // first request gives 2 + 1 * 0.07 = 2.07 seconds and a failed second one 4.14; a 429
        // gives 60.
        if (result.Uncertain || result.Status is 429 or (>= 200 and < 300))
        {
            // Those who failed together don't come back together.
            RetryAt = now + (result.Status == 429 ? (wait > 0 ? wait : PatienceWhenBusy) : Math.Max(wait, Math.Pow(2, attempts) + own % 7 * 0.07));
            // The third failure falls through to Fail, but RetryAt stays set and holds Retry back
            // until then.
            if (attempts < MostAttempts)
            {
                retryPending = true;
                return;
            }
        }
        if (result is { Status: 404, ErrorCode: "PLAYBACK_QUEUES_DISABLED" or "ZOREZORUZI_DISABLED" })
            Available = false;
        Fail(result.Status switch
        {
            401 => "Please sign in again to continue playback.",
            403 => "Playback is restricted for this account.",
            _ => Available ? "Couldn’t load the queue. Choose a playback mode to try again." : "Continuous playback is unavailable.",
        });
    }
}
