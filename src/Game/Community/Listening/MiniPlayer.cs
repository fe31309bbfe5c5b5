/*
 * Connects the visit's pages with the recording that the shared playback service plays. Tick
 * copies the service's track into playing and marks the cards; Play and Toggle steer the service,
 * then call Tick and tell the visit. The methods that open pages go through Find, which answers
 * with the track if that very recording is still heard. They ask again inside the action given to
 * Leave, as playback may have moved on by then.
 */
namespace KEL;

/// <summary>What plays while the player browses, and the ways from there to its pages.</summary>
internal sealed class MiniPlayer(CommunityVisit visit)
{
    /// <summary>
    /// As of the last Tick, so it can lag behind the service; Find checks it against the service
    /// before it is used.
    /// </summary>
    private ZorezOruziTrack? playing;

    /// <summary>The page of a track has a player of its own.</summary>
    public bool IsShown => visit.IsVisible && !visit.Pages.IsTrack && SongRecordingService.Instance is { HasPlayback: true, CommunityTrack: not null };
    public string Title => SongRecordingService.Instance?.PlaybackTitle ?? "";
    /// <summary>
    /// Loading hides an old error, and an error hides the normal subtitle.
    /// </summary>
    public string Subtitle => SongRecordingService.Instance is not { } player ? ""
        : player.PlaybackLoading ? "Loading recording…"
        : player.PlaybackError ?? player.PlaybackSubtitle ?? "";
    public bool IsPlaying => SongRecordingService.Instance is { PlaybackWantsToPlay: true };
    public bool CanToggle => SongRecordingService.Instance is { CanControlPlayback: true };
    /// <summary>
    /// Needs a Tick first, since playing is null until then.
    /// </summary>
    public bool CanOpenTrack => IsShown && Find(playing?.track_id, playing?.recording_version_id) is not null;
    /// <summary>
    /// While loading or after an error the subtitle shows a status instead, so the way to the
    /// artist is closed.
    /// </summary>
    public bool CanOpenArtist => CanOpenTrack && PlatformId.IsValid(playing?.artist?.artist_id)
        && SongRecordingService.Instance is { PlaybackLoading: false, PlaybackError: null };

    /// <summary>The recording that is heard, when it is this one.</summary>
    public ZorezOruziTrack? Find(string? trackId, string? version) =>
        visit.IsAlive && PlatformId.IsValid(trackId) && PlatformId.IsGuid(version) && SongRecordingService.Instance is { CommunityTrack: { } track } player
        && player.IsCommunityPlayback(trackId, version) && TrackPage.KeyOf(track) == (trackId, version) ? track : null;

    /// <summary>Plays a track where it is listed, or holds it.</summary>
    public void Play(ZorezOruziTrack track)
    {
        if (!visit.IsAlive || !track.playback_available)
            return;
        var player = SongRecordingService.Ensure();
        // The same recording is toggled if it can be controlled or is still loading. If neither
        // holds, as may be after a failure, it is started anew.
        if (player.IsCommunityPlayback(track.track_id, track.recording_version_id) && player is not { CanControlPlayback: false, PlaybackLoading: false })
        {
            player.TogglePlayback();
        }
        else
        {
            // The callbacks can arrive after the visit has ended, so each goes through WhileAlive.
            player.PlayCommunityTrack(
                track.track_id!, visit.Uid!, ZorezOruziViewModel.BuildContext(),
                plays => WhileAlive(() => visit.Loading.Say(plays ? "" : "Couldn’t play this recording. Try again.")),
                track.title, track.artist?.display_name, gone => WhileAlive(() => Drop(gone)),
                fresh => WhileAlive(() => visit.TrackCards.Update(fresh)), track.recording_version_id, trackInfo: track);
        }
        // Tick comes first, so listeners to Changed already see the new playing track and the
        // marked cards.
        Tick();
        visit.Changed();
    }

    public void Toggle()
    {
        if (CanToggle)
            SongRecordingService.Instance!.TogglePlayback();
        Tick();
        visit.Changed();
    }

    /// <summary>
    /// Empty text stands in for missing ids because OpenPage takes no null.
    /// </summary>
    public void OpenTrack() => OpenPage(playing?.track_id ?? "", playing?.recording_version_id ?? "");
    public void OpenArtist() => OpenArtist(playing?.track_id ?? "", playing?.recording_version_id ?? "");

    /// <returns>False when something else is heard by now.</returns>
    public bool OpenComments(string trackId, string version)
    {
        if (Find(trackId, version) is not { } track)
            return false;
        TrackPage.Open(visit, track, new() { ShowsComments = true, IsPlaying = true });
        return true;
    }

    /// <inheritdoc cref="OpenComments"/>
    public bool OpenPage(string trackId, string version)
    {
        if (Find(trackId, version) is null)
            return false;
        // True means that leaving was requested, not that a page has opened: the action may still
        // find another recording and do nothing.
        visit.Pages.Leave(() =>
        {
            if (Find(trackId, version) is not { } track)
                return;
            // Called before the page changes, so that leaving the old track page doesn't end what
            // is heard.
            visit.Track?.Detail?.PreservePlaybackOnNavigation();
            visit.Track?.Follows = true;
            // A page that already shows this track is kept instead of being opened again.
            if (visit.Track?.Shows(track) != true)
                TrackPage.Open(visit, track, new() { IsPlaying = true });
        });
        return true;
    }

    /// <inheritdoc cref="OpenComments"/>
    public bool OpenArtist(string trackId, string version)
    {
        if (Find(trackId, version)?.artist?.artist_id is not { } artist || !PlatformId.IsValid(artist))
            return false;
        visit.Pages.Leave(() =>
        {
            // Compares the artist as well, so a track whose artist changed meanwhile doesn't open
            // the page asked for before.
            if (Find(trackId, version)?.artist?.artist_id != artist)
                return;
            visit.Track?.Detail?.PreservePlaybackOnNavigation();
            ArtistPage.Open(visit, artist);
        });
        return true;
    }

    /// <summary>Marks on all cards which recording plays.</summary>
    public void Tick()
    {
        var player = SongRecordingService.Instance;
        playing = player?.CommunityTrack;
        // While this is set, RecordingPlayerOverlay's heart doesn't count as current and its
        // comment markers don't seek. A playing track implies a player, hence no null check.
        if (visit.IsVisible && playing is not null)
            player!.InlineCommunityPlayer = true;
        // Cards that don't match are updated too, which clears the mark of the recording played
        // before.
        foreach (var card in visit.TrackCards.All)
            card.UpdatePlayback(player?.IsCommunityPlayback(card.TrackId, card.RecordingVersionId) == true, IsPlaying);
    }

    private void Drop(string gone)
    {
        visit.TrackCards.Remove(gone);
        visit.Loading.Say("This recording isn’t available. Refresh ZorezOruzi.");
    }

    private void WhileAlive(Action act)
    {
        if (visit.IsAlive)
            act();
    }
}
