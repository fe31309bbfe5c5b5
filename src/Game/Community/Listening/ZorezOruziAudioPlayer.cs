namespace KEL;

/// <summary>The game's one player, as the page of a track knows it. Until something was played there is none.</summary>
public sealed class ZorezOruziAudioPlayer
{
    private static SongRecordingService? Existing => SongRecordingService.Instance;

    public bool CanControl => Existing is { CanControlPlayback: true };
    public bool IsPlaying => Existing is { PlaybackWantsToPlay: true };
    public bool IsLoading => Existing is { PlaybackLoading: true };
    public double Position => Existing?.PlaybackPosition ?? double.NaN;
    public double Duration => Existing?.PlaybackDuration ?? 0;

    /// <summary>"off", "shuffle" or "recommended".</summary>
    public string Mode => Existing?.ContinuousPlaybackMode ?? "off";
    public string QueueMessage => Existing?.ContinuousPlaybackMessage ?? "";
    public bool QueueAvailable => Existing is null or { ContinuousPlaybackAvailable: true };

    public bool IsSelected(string? track, string? version) => Existing?.IsCommunityPlayback(track, version) == true;

    /// <param name="done">Hears whether the track plays.</param>
    /// <param name="unavailable">The track can no longer be heard.</param>
    /// <param name="updated">Gets the track anew once the play has counted.</param>
    public void Play(ZorezOruziTrack track, string uid, Func<bool> current, Action<bool> done, Action unavailable, Action<ZorezOruziTrack> updated) =>
        SongRecordingService.Ensure().PlayCommunityTrack(
            track.track_id!, uid, current, done, track.title, track.artist?.display_name, _ => unavailable(), updated,
            track.recording_version_id, trackInfo: track, publishedStudioRecordingId: track.PublishedStudioRecordingId);

    public void Toggle() => SongRecordingService.Ensure().TogglePlayback();
    public void Seek(double seconds) => SongRecordingService.Ensure().SeekPlayback(seconds);
    public void Stop() => Existing?.StopPlayback();

    /// <summary>The page shows the player itself.</summary>
    public void SetInline(bool value) => Existing?.InlineCommunityPlayer = value;

    public void SetMode(string mode, ZorezOruziTrack track, ZorezOruziPlaybackContext context, string uid, Func<bool> current) =>
        SongRecordingService.Ensure().SetZorezOruziPlaybackMode(mode, track, context, uid, current);
}
