/*
 * Connects the cards and the mini player to the shared SongRecordingService. PlayTrackInline
 * starts a recording or toggles the one that is loaded, and its callbacks update or remove cards
 * as the platform reports back. RefreshBrowsePlayback then copies the playing track into
 * miniNavigationTrack, marks the cards and announces the mini player's properties. Those are
 * computed from the service on reading, so a change in playback shows up on screen after that
 * call.
 */
namespace KEL;

/// <summary>What plays while the player browses.</summary>
public sealed partial class ZorezOruziViewModel
{
    /// <summary>
    /// The service's track as of the last RefreshBrowsePlayback. The details and artist commands go
    /// by it, and it is null while no community track is loaded.
    /// </summary>
    private ZorezOruziTrack? miniNavigationTrack;

    /// <summary>The page of a track has a player of its own.</summary>
    public bool ShowMiniPlayer => viewVisible && !IsTrack && SongRecordingService.Instance is { HasPlayback: true, CommunityTrack: not null };
    public string MiniTitle => SongRecordingService.Instance?.PlaybackTitle ?? "";
    /// <summary>
    /// Loading goes before an error, and an error before the usual subtitle.
    /// </summary>
    public string MiniSubtitle => SongRecordingService.Instance is not { } player ? "" : player.PlaybackLoading ? "Loading recording…" : player.PlaybackError ?? player.PlaybackSubtitle ?? "";
    public string MiniPlayIcon => IsMiniPlaying ? ZorezOruziCard.PauseGlyph : ZorezOruziCard.PlayGlyph;
    public string MiniPlayLabel => IsMiniPlaying ? "Pause" : "Play";
    public bool CanToggleMiniPlayer => SongRecordingService.Instance is { CanControlPlayback: true };
    public bool CanOpenMiniTrack => ShowMiniPlayer && FindPlaying(miniNavigationTrack?.track_id, miniNavigationTrack?.recording_version_id) is not null;
    /// <summary>
    /// The artist needs more than the track page does: a valid id, and playback that is neither
    /// loading nor failed.
    /// </summary>
    public bool CanOpenMiniArtist => CanOpenMiniTrack && PlatformId.IsValid(miniNavigationTrack?.artist?.artist_id) && SongRecordingService.Instance is { PlaybackLoading: false, PlaybackError: null };

    public DelegateCommand MiniPlayCommand => field ??= new(ToggleMiniPlayer, () => CanToggleMiniPlayer);
    public DelegateCommand MiniDetailsCommand => field ??= new(() => OpenPlayingTrackPage(miniNavigationTrack?.track_id ?? "", miniNavigationTrack?.recording_version_id ?? ""), () => CanOpenMiniTrack);
    public DelegateCommand MiniArtistCommand => field ??= new(() => OpenPlayingTrackArtist(miniNavigationTrack?.track_id ?? "", miniNavigationTrack?.recording_version_id ?? ""), () => CanOpenMiniArtist);

    private static bool IsMiniPlaying => SongRecordingService.Instance is { PlaybackWantsToPlay: true };

    /// <summary>Plays a track where it is listed, or holds it.</summary>
    private void PlayTrackInline(ZorezOruziTrack track)
    {
        if (!Alive() || !track.playback_available)
            return;
        var player = SongRecordingService.Ensure();
        // Playback starts afresh for another recording, and also for the same one if it can't be
        // controlled and isn't loading, as after a failure. Otherwise the tap toggles it, even
        // while it loads.
        if (!player.IsCommunityPlayback(track.track_id, track.recording_version_id) || player is { CanControlPlayback: false, PlaybackLoading: false })
        {
            // The callbacks may come after the page has closed or the account has changed, so each
            // of them checks Alive first. A successful start also clears an older message.
            player.PlayCommunityTrack(
                track.track_id!, uid!, BuildContext(), plays => SayWhileAlive(plays ? "" : "Couldn’t play this recording. Try again."), track.title, track.artist?.display_name,
                Drop, fresh =>
                {
                    if (Alive())
                        UpdateTrack(fresh);
                }, track.recording_version_id, trackInfo: track);
        }
        else
        {
            player.TogglePlayback();
        }
        RefreshBrowsePlayback();

        void Drop(string gone)
        {
            if (!Alive())
                return;
            // The id alone decides here, so cards with other versions of the track leave the lists
            // too.
            RemoveTrack(gone);
            SetMessage("This recording isn’t available. Refresh ZorezOruzi.");
        }
    }

    private void SayWhileAlive(string text)
    {
        if (Alive())
            SetMessage(text);
    }

    private void ToggleMiniPlayer()
    {
        // Checked again because playback may have ended since the button was last told whether it
        // can be used.
        if (CanToggleMiniPlayer)
            SongRecordingService.Instance!.TogglePlayback();
        RefreshBrowsePlayback();
    }

    /// <summary>Marks on all cards which recording plays.</summary>
    private void RefreshBrowsePlayback()
    {
        var player = SongRecordingService.Instance;
        miniNavigationTrack = player?.CommunityTrack;
        // Tells the service that this view shows a player for the community track; with the view
        // hidden or nothing loaded, the setting is left as it is.
        if (viewVisible && miniNavigationTrack is not null)
            player!.InlineCommunityPlayer = true;
        // Cards that don't match are updated as well, so that the one that played before loses its
        // mark.
        foreach (var card in LiveTrackCards)
            card.UpdatePlayback(player?.IsCommunityPlayback(card.TrackId, card.RecordingVersionId) == true, IsMiniPlaying);
        OnPropertiesChanged(
            nameof(ShowMiniPlayer), nameof(MiniTitle), nameof(MiniSubtitle), nameof(MiniPlayIcon), nameof(MiniPlayLabel), nameof(CanToggleMiniPlayer), nameof(CanOpenMiniTrack), nameof(CanOpenMiniArtist));
        foreach (var command in (ReadOnlySpan<DelegateCommand>)[MiniPlayCommand, MiniDetailsCommand, MiniArtistCommand])
            command.RaiseCanExecuteChanged();
    }
}
