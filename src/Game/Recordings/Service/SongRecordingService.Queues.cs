/*
 * Keeps at most one queue, whose player picks community tracks and has them played through the
 * callbacks given in NewZorezOruziQueue. A queue either follows the track that plays now, leaving
 * it running, or starts from a collection after stopping everything. Frame ticks the queue's
 * player. Retry times are kept per user outside the queue, so replacing or releasing a queue
 * doesn't shorten a wait.
 */
namespace KEL;

/// <summary>Continuous play: the community's tracks one after the other, from a collection, after a track, or softly as the game's radio.</summary>
public sealed partial class SongRecordingService
{
    private const string Off = "off", Shuffle = "shuffle", Recommended = "recommended";
    private const string PleaseWait = "Please wait before starting another queue.";
    private const float RadioVolume = 0.3f;

    /// <summary>Before that time, in real seconds, a user may start no other queue.</summary>
    private readonly Dictionary<string, double> _zorezOruziRetryTimes = [];
    private Queue? queue;

    /// <summary>
    /// A queue has either a Path or a seed, depending on how it was started; these are compared to
    /// recognise a repeated request for the same queue.
    /// </summary>
    private sealed record Queue(ZorezOruziCollectionQueuePlayer Player, string Uid,
        string Mode, string? Path = null, string? SeedTrack = null, string? SeedVersion = null);

    /// <summary>"off", "shuffle" or "recommended".</summary>
    public string ContinuousPlaybackMode => queue?.Mode ?? Off;
    public string ContinuousPlaybackMessage { get; private set; } = "";
    public bool ContinuousPlaybackEnabled => queue is not null;
    public bool ContinuousPlaybackAvailable => queue is null or { Player.Available: true };
    public bool CanSkipZorezOruziTrack => CanControlPlayback && queue is { Player.CanSkip: true };

    public bool IsBackgroundSoundtrack { get; private set; }
    /// <summary>
    /// The duration is zero without a clip, so this holds only while the player still has one.
    /// </summary>
    public bool BackgroundQueueExhausted => IsBackgroundSoundtrack && queue is { Player.Exhausted: true } && PlaybackDuration > 0;

    /// <summary>Chooses what follows the track that plays now.</summary>
    /// <param name="context">Where the player found the track.</param>
    public void SetZorezOruziPlaybackMode(string mode, ZorezOruziTrack seed, ZorezOruziPlaybackContext? context, string uid, Func<bool> current)
    {
        if (mode is not (Off or Shuffle or Recommended))
            throw new ArgumentException("Invalid playback mode");
        if (!IsCommunityPlayback(seed.track_id, seed.recording_version_id) || PlaybackLoading || !current() || CurrentUid != uid)
            return;
        // Switching off is let through even during the wait, since it starts no queue.
        if (mode != Off && ZorezOruziBackoff(uid))
        {
            ContinuousPlaybackMessage = PleaseWait;
            return;
        }
        // Asking again for what is still pending retries the same queue instead of replacing it.
        if (mode != Off && queue is { Player.Pending: true }
            && (queue.Mode, queue.SeedTrack, queue.SeedVersion) == (mode, seed.track_id, seed.recording_version_id))
        {
            queue.Player.Retry();
            return;
        }
        // Only the queue goes; the track plays on. Its NaturalEnd is cleared as well, so its end
        // no longer reaches the old queue, and with "off" nothing follows.
        ReleaseQueue();
        community!.NaturalEnd = null;
        if (mode == Off)
            return;
        queue = new(NewZorezOruziQueue(uid, current, null), uid, mode, SeedTrack: seed.track_id, SeedVersion: seed.recording_version_id);
        // Connected before the queue starts, so the seed's end is reported even if it comes while
        // the queue is still being prepared.
        community.NaturalEnd = queue.Player.SeedEnded;
        queue.Player.StartSeeded(new()
        {
            mode = mode, seed_track_id = seed.track_id, seed_recording_version_id = seed.recording_version_id, context = context
        });
    }

    /// <summary>Plays a collection in a random order.</summary>
    /// <param name="message">Gets what the player is told.</param>
    public void PlayZorezOruziCollection(string path, string uid, Func<bool> current, Action<string>? message)
    {
        if (ZorezOruziBackoff(uid))
        {
            message?.Invoke(PleaseWait);
            return;
        }
        if (queue is { Player.Pending: true } && queue.Path == path && queue.Uid == uid)
        {
            queue.Player.Retry();
            return;
        }
        StopPlayback();
        queue = new(NewZorezOruziQueue(uid, current, message), uid, Shuffle, Path: path);
        queue.Player.Start(path);
    }

    public void SkipZorezOruziTrack()
    {
        if (CanSkipZorezOruziTrack)
            queue!.Player.Skip();
    }

    /// <summary>The radio: new releases, softly.</summary>
    public void StartBackgroundSoundtrack(string uid, Func<bool> current)
    {
        PlayZorezOruziCollection("/zorezoruzi/collections/new-releases/playback-queues", uid, current, null);
        // The start may have been turned down because of the wait, so whether a queue exists
        // decides; without one the volume is full.
        IsBackgroundSoundtrack = queue is not null;
        _audio.Volume = IsBackgroundSoundtrack ? RadioVolume : 1;
    }

    /// <summary>The player closes what plays, and wants no radio either.</summary>
    public void DismissPlayer()
    {
        ZorezOruziBackgroundMusic.DismissForSession();
        StopPlayback();
    }

    private ZorezOruziCollectionQueuePlayer NewZorezOruziQueue(string uid, Func<bool> current, Action<string>? message)
    {
        // Declared ahead so that the callbacks can refer to the player they are made for.
        ZorezOruziCollectionQueuePlayer player = null!;
        return player = new(new ZorezOruziCollectionsApi(), uid, current, Play, Tell, () => FrameClock.Real);

        void Play(ZorezOruziTrack track, Action ended, Action<bool> done) => PlayCommunityTrack(
            track.track_id!, uid, current, done, track.title, track.artist?.display_name, unavailable: _ =>
            {
                // A report that comes after the queue was replaced or released is dropped, so it
                // can't make a newer queue skip its candidate.
                if (queue?.Player == player)
                    player.CandidateUnavailable();
            }, recordingVersionId: track.recording_version_id, naturalEnd: ended, collectionQueue: true, trackInfo: track);

        void Tell(string text)
        {
            ContinuousPlaybackMessage = text;
            message?.Invoke(text);
        }
    }

    /// <summary>Whether the server has asked this user to pause.</summary>
    private bool ZorezOruziBackoff(string uid)
    {
        // The running queue may have been given a later time since the last look, so that is
        // stored before comparing. With a retry time of 130, a start at 120 is refused and one at
        // 130 is allowed; a user without an entry counts as 0.
        RememberZorezOruziBackoff();
        return FrameClock.Real < _zorezOruziRetryTimes.GetValueOrDefault(uid);
    }

    private void RememberZorezOruziBackoff()
    {
        // The later time wins: with 130 stored, a new queue whose RetryAt is 0 leaves it at 130.
        if (queue is not null)
            _zorezOruziRetryTimes[queue.Uid] = Math.Max(_zorezOruziRetryTimes.GetValueOrDefault(queue.Uid), queue.Player.RetryAt);
    }

    private void ReleaseQueue()
    {
        // Must come first, as it reads the retry time from the queue that is about to go.
        RememberZorezOruziBackoff();
        var released = queue;
        // Cleared before Dispose, so whatever that sets off already finds no queue.
        queue = null;
        ContinuousPlaybackMessage = "";
        released?.Player.Dispose();
    }
}
