/*
 * Registers the player's songs with the studio, then starts or keeps the sync for the studio
 * career that comes back. Look calls Register when there is no sync or the song ids have changed;
 * the answer leads to Connect, or to Postpone when it fails or lacks a song. Neither path clears
 * the dirty flag, so Look runs again once the waits are over.
 */
namespace KEL;

public sealed partial class ZorezOruziCareerStatsRuntime
{
    /// <summary>The start of the game's own clock, in Unix seconds: what waits may have to wait for the next start.</summary>
    private readonly double began = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() / 1000.0 - FrameClock.Real;

    /// <summary>The studio must know the songs before their figures can be kept.</summary>
    private void Register(ZorezOruziCareerStatsCapture save)
    {
        var songs = bound.Database!.Query<StudioSyncSong>(
            "SELECT SongID AS song_id, Song AS title FROM Songs WHERE Player = 1 AND Band = ? ORDER BY SongID", GameManager.bandName).ToArray();
        // Holds back both Look and the sync's Tick until the answer is here or Unbind resets it.
        registering = true;
        var own = generation;
        SongRecordingService.Ensure().Sync(new() { career_id = bound.Career, songs = songs }, bound.Uid!, result =>
        {
            // An answer for an earlier binding must not touch the present one, whose flags Unbind
            // has already reset.
            if (generation != own || !IsCurrent)
                return;
            registering = false;
            // Songs 1, 2 and 3 with only 1 and 3 confirmed count as not registered; extra ids do
            // no harm.
            var isRegistered = result is { Succeeded: true, Value.registered_song_ids: { } known }
                && PlatformId.IsSame(result.Value.career_id, bound.Career) && songs.All(song => known.Contains(song.song_id));
            if (isRegistered)
                Connect(IdsOf(save));
            else
                Postpone(result);
        });
    }

    private void Connect(string ids)
    {
        var found = SongRecordingService.Ensure().StudioCareer(bound.Uid, bound.Environment, bound.Career);
        if (!PlatformId.IsGuid(found))
        {
            // Stays set until Unbind, so this binding doesn't register again.
            registrationStopped = true;
            Tell("Career stream sync is unavailable for this save.");
            return;
        }
        // A sync is tied to its scope, which holds the studio career. When just the songs have
        // changed, the running sync is kept.
        if (!PlatformId.IsSame(found, studio))
        {
            sync?.Dispose();
            sync = null;
        }
        (registeredIds, studio) = (ids, found);
        sync ??= Begin(new(bound.Uid!, bound.Career, found!));
        sync.RequestRefresh();
        (dirty, due) = (true, FrameClock.Real + 1);
        Tell(null);
    }

    private ZorezOruziCareerStatsSync Begin(ZorezOruziCareerStatsScope scope)
    {
        var own = generation;
        // The sync counts as alive while the generation is unchanged, so Unbind also cuts off its
        // late answers. Its clock gives Unix seconds, which still mean the same after a restart.
        var begun = new ZorezOruziCareerStatsSync(scope, () => generation == own && IsCurrent, Capture, () => began + FrameClock.Real);
        begun.Changed += () => Changed?.Invoke();
        begun.Synced += () =>
        {
            Synced?.Invoke(scope.Uid, scope.LocalCareerId);
            Changed?.Invoke();
        };
        return begun;
    }

    private void Postpone(RecordingApiResult<StudioSyncResponse> result)
    {
        var isTemporary = result.Uncertain || result.Status == 429 || ApiAnswer.IsUncertain(result.Status);
        registrationStopped = !isTemporary;
        // The wait is at least 60 seconds: a wanted 20 becomes 60, a wanted 300 stays 300.
        registerAt = FrameClock.Real + Math.Max(ScanPause, result.RetryAfterSeconds);
        Tell(isTemporary ? "Career stream sync is waiting for your connection." : "Career stream sync is unavailable for this save.");
    }
}
