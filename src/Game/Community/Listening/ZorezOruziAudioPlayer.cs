namespace KEL;

public interface IZorezOruziAudioPlayer
{
    bool CanControl { get; }
    bool IsPlaying { get; }
    bool IsLoading { get; }
    double Position { get; }
    double Duration { get; }
    string? Error { get; }

    bool IsSelected(string? track, string? version);

    /// <param name="done">Hears whether the track plays.</param>
    /// <param name="unavailable">The track can no longer be heard.</param>
    /// <param name="updated">Gets the track anew once the play has counted.</param>
    void Play(ZorezOruziTrack track, string uid, Func<bool> current, Action<bool> done, Action unavailable, Action<ZorezOruziTrack> updated);
    void Toggle();
    void Seek(double seconds);
    void Stop();

    /// <summary>The page shows the player itself.</summary>
    void SetInline(bool value);
}

/// <summary>Goes on after the track.</summary>
public interface IZorezOruziContinuousPlayer
{
    /// <summary>"off", "shuffle" or "recommended".</summary>
    string Mode { get; }
    string QueueMessage { get; }
    bool QueueAvailable { get; }

    void SetMode(string mode, ZorezOruziTrack track, ZorezOruziPlaybackContext context, string uid, Func<bool> current);
}

/// <summary>The game's one player, as the page of a track knows it. Until something was played there is none.</summary>
public sealed class ZorezOruziAudioPlayer : IZorezOruziAudioPlayer, IZorezOruziContinuousPlayer
{
    private static SongRecordingService? Existing => SongRecordingService.Instance;

    public bool CanControl => Existing is { CanControlPlayback: true };
    public bool IsPlaying => Existing is { PlaybackWantsToPlay: true };
    public bool IsLoading => Existing is { PlaybackLoading: true };
    public double Position => Existing?.PlaybackPosition ?? double.NaN;
    public double Duration => Existing?.PlaybackDuration ?? 0;
    public string? Error => Existing?.PlaybackError;
    public string Mode => Existing?.ContinuousPlaybackMode ?? "off";
    public string QueueMessage => Existing?.ContinuousPlaybackMessage ?? "";
    public bool QueueAvailable => Existing is null or { ContinuousPlaybackAvailable: true };

    public bool IsSelected(string? track, string? version) => Existing?.IsCommunityPlayback(track, version) == true;

    public void Play(ZorezOruziTrack track, string uid, Func<bool> current, Action<bool> done, Action unavailable, Action<ZorezOruziTrack> updated) => SongRecordingService.Ensure().PlayCommunityTrack(
        track.track_id!, uid, current, done, track.title, track.artist?.display_name, _ => unavailable(), updated, track.recording_version_id, trackInfo: track,
        publishedStudioRecordingId: track.PublishedStudioRecordingId);

    public void Toggle() => SongRecordingService.Ensure().TogglePlayback();
    public void Seek(double seconds) => SongRecordingService.Ensure().SeekPlayback(seconds);
    public void Stop() => Existing?.StopPlayback();
    public void SetInline(bool value) => Existing?.InlineCommunityPlayer = value;

    public void SetMode(string mode, ZorezOruziTrack track, ZorezOruziPlaybackContext context, string uid, Func<bool> current) =>
        SongRecordingService.Ensure().SetZorezOruziPlaybackMode(mode, track, context, uid, current);
}
