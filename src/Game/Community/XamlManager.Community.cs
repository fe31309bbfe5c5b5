namespace KEL;

public partial class XamlManager
{
    public static void NavigateToZorezOruzi() => Shell.Open(main => new ZorezOruziViewModel(main));

    /// <summary>Opens what the platform has played of one of the player's releases.</summary>
    public static void NavigateToZorezOruzi(int disc)
    {
        NavigateToZorezOruzi();
        (MainViewModel?.CurrentScreen as ZorezOruziViewModel)
            ?.OpenCareerRelease(disc, Db.ExecuteScalar<string>("SELECT Title FROM Discs WHERE DiscID = ?", disc) ?? "");
    }

    /// <summary>Opens the player's own page there.</summary>
    public static void NavigateToZorezOruziProfile() => ReturnToZorezOruzi()?.ProfileCommand.Execute();

    /// <summary>Shows what the player has just published.</summary>
    /// <param name="recordingId">The take that it was made from.</param>
    /// <returns>False when it isn't that, or somebody else is signed in by now.</returns>
    public static bool NavigateToPublishedZorezOruziTrack(ZorezOruziPublishedRecording? published, string recordingId, string uid)
    {
        if (published?.Matches(recordingId) != true || SongRecordingService.CurrentUid != uid || ReturnToZorezOruzi() is not { } platform)
            return false;
        SongRecordingService.Instance?.Overlay.Expand();
        published.track!.PublishedStudioRecordingId = recordingId;
        platform.OpenPublishedTrack(published.track);
        return true;
    }

    /// <summary>Shows what is said of the recording that plays.</summary>
    /// <returns>False when something else plays by now.</returns>
    public static bool NavigateToZorezOruziComments(string trackId, string recordingVersionId) =>
        IsHeard(trackId, recordingVersionId) && ReturnToZorezOruzi()?.OpenPlayingTrackComments(trackId, recordingVersionId) == true;

    /// <inheritdoc cref="NavigateToZorezOruziComments"/>
    public static bool NavigateToPlayingZorezOruziTrack(string trackId, string version, string uid) =>
        IsHeardBy(uid, trackId, version) && ReturnToZorezOruzi()?.OpenPlayingTrackPage(trackId, version) == true;

    /// <inheritdoc cref="NavigateToZorezOruziComments"/>
    public static bool NavigateToPlayingZorezOruziArtist(string trackId, string version, string uid) =>
        IsHeardBy(uid, trackId, version) && PlatformId.IsValid(SongRecordingService.Instance!.CommunityTrack!.artist?.artist_id)
        && ReturnToZorezOruzi()?.OpenPlayingTrackArtist(trackId, version) == true;

    private static bool IsHeardBy(string uid, string trackId, string version) =>
        uid != "" && SongRecordingService.CurrentUid == uid && PlatformId.IsValid(trackId) && PlatformId.IsGuid(version) && IsHeard(trackId, version);

    private static bool IsHeard(string trackId, string version) => SongRecordingService.Instance is { CommunityTrack: { } track } player
        && player.IsCommunityPlayback(trackId, version) && (track.track_id, track.recording_version_id) == (trackId, version);

    /// <summary>The platform as it is open already, else a new visit.</summary>
    internal static ZorezOruziViewModel? ReturnToZorezOruzi()
    {
        if (MainViewModel is not { } main)
            return null;
        if (main.ReturnTo<ZorezOruziViewModel>() is { } open)
            return open;
        NavigateToZorezOruzi();
        return main.CurrentScreen as ZorezOruziViewModel;
    }
}
