/*
 * Opens the page of one recording for different visits: to play it, to read its details or
 * comments, or to follow what is heard. The public ways check their input and pass through
 * LeaveOnlineProfile to Open, which notes the visit and the way back, shows the page and asks for
 * the track. ShowTrack then builds TrackDetail from the answer. On the screen's tick
 * FollowPlayback opens the queue's next track, and BackFromTrack returns to where the player came
 * from.
 */
namespace KEL;

/// <summary>Ways to the page of one recording, and back.</summary>
public sealed partial class ZorezOruziViewModel
{
    private Page trackReturnPage;

    /// <summary>Whose page is read anew on the way back.</summary>
    private string? trackReturnArtist;

    /// <summary>What the page was opened for, and how.</summary>
    private (ZorezOruziTrack Track, TrackVisit Visit) opened;

    /// <summary>The page goes on to the next recording with the queue that plays.</summary>
    private bool followDetailPlayback = true;

    /// <summary>How a track is opened.</summary>
    private sealed record TrackVisit
    {
        public bool Plays { get; init; }
        public bool ShowsComments { get; init; }

        /// <summary>It must still be the one that is heard.</summary>
        public bool IsPlaying { get; init; }

        /// <summary>What somebody did there, and whether the news of it still count.</summary>
        public ZorezOruziActivityNavigation? Reaction { get; init; }
        /// <summary>
        /// Null for visits that don't come from the activity; Open then skips this check.
        /// </summary>
        public Func<bool>? IsReactionCurrent { get; init; }
    }

    public ZorezOruziTrackViewModel? TrackDetail { get; private set; }

    /// <summary>Opens a track and plays it.</summary>
    public void OpenTrack(ZorezOruziTrack? track) => LeaveOnlineProfile(() => Open(track, new() { Plays = true }));

    /// <summary>Opens a track; what plays goes on.</summary>
    public void OpenTrackDetails(ZorezOruziTrack? track) => LeaveOnlineProfile(() =>
    {
        TrackDetail?.PreservePlaybackOnNavigation();
        Open(track, new());
    });

    /// <summary>Shows what the player has just published.</summary>
    public void OpenPublishedTrack(ZorezOruziTrack track)
    {
        // The recording is already on the page, so it is played there without another load.
        if (Alive() && IsTrack && TrackDetail is { NeedsReload: false } shown && IsOpened(track))
            shown.Open(plays: true);
        else
            OpenTrack(track);
    }

    /// <returns>False when something else is heard by now.</returns>
    public bool OpenPlayingTrackComments(string trackId, string version)
    {
        // True means that the recording was heard at the time of the call. The page may open
        // later, and Open checks again when the answer arrives.
        if (FindPlaying(trackId, version) is not { } track)
            return false;
        LeaveOnlineProfile(() => Open(track, new() { ShowsComments = true, IsPlaying = true }));
        return true;
    }

    /// <inheritdoc cref="OpenPlayingTrackComments"/>
    public bool OpenPlayingTrackPage(string trackId, string version)
    {
        if (FindPlaying(trackId, version) is null)
            return false;
        LeaveOnlineProfile(() =>
        {
            // Asked a second time because the player may have been deciding about unsaved changes
            // while the queue went on.
            if (FindPlaying(trackId, version) is not { } track)
                return;
            TrackDetail?.PreservePlaybackOnNavigation();
            followDetailPlayback = true;
            // If the page already shows this recording, it stays as it is and merely follows the
            // queue again.
            if (!IsTrack || TrackDetail is not { NeedsReload: false } || !IsOpened(track))
                Open(track, new() { IsPlaying = true });
        });
        return true;
    }

    /// <inheritdoc cref="OpenPlayingTrackComments"/>
    public bool OpenPlayingTrackArtist(string trackId, string version)
    {
        if (FindPlaying(trackId, version)?.artist?.artist_id is not { } artist || !PlatformId.IsValid(artist))
            return false;
        LeaveOnlineProfile(() =>
        {
            // If a track by another artist is heard by now, nothing is opened.
            if (FindPlaying(trackId, version)?.artist?.artist_id != artist)
                return;
            TrackDetail?.PreservePlaybackOnNavigation();
            ShowArtist(artist);
        });
        return true;
    }

    /// <summary>Shows what listeners did with a recording of the player's.</summary>
    /// <param name="isCurrent">Whether the news still belong to who is signed in.</param>
    public void OpenActivityRecording(ZorezOruziActivityNavigation reaction, Func<bool> isCurrent)
    {
        if (!Alive() || !isCurrent() || !PlatformId.IsValid(reaction.track_id) || !PlatformId.IsGuid(reaction.recording_version_id))
            return;
        // It has no title yet, so the page's title stays empty until the answer is there.
        var track = new ZorezOruziTrack { track_id = reaction.track_id, recording_version_id = reaction.recording_version_id };
        LeaveOnlineProfile(() =>
        {
            // News with a position starts playback, news with a comment leads to the comments, and
            // both can hold at once.
            if (isCurrent())
                Open(track, new() { Plays = reaction.position_seconds is not null, ShowsComments = reaction.comment_id is not null, Reaction = reaction, IsReactionCurrent = isCurrent });
        });
    }

    /// <summary>
    /// Both parts count: the same track with another version is another recording.
    /// </summary>
    private static (string? Track, string? Version) KeyOf(ZorezOruziTrack track) => (track.track_id, track.recording_version_id);

    private bool IsOpened(ZorezOruziTrack track) => KeyOf(opened.Track) == KeyOf(track);

    /// <summary>The recording that is heard, when it is this one.</summary>
    private ZorezOruziTrack? FindPlaying(string? trackId, string? version) =>
        Alive() && PlatformId.IsValid(trackId) && PlatformId.IsGuid(version) && SongRecordingService.Instance is { CommunityTrack: { } track } player
        && player.IsCommunityPlayback(trackId, version) && KeyOf(track) == (trackId, version) ? track : null;

    private void Open(ZorezOruziTrack? track, TrackVisit visit)
    {
        if (!Alive() || track is null || !PlatformId.IsValid(track.track_id))
            return;
        // A visit for details alone turns following off, so the page stays when the queue moves
        // on.
        followDetailPlayback = visit.Plays || visit.IsPlaying;
        // Set before SetPage, because the title is read from it until TrackDetail exists.
        opened = (track, visit);
        // Kept when one track leads to another: from a collection to track A and on to B, Back
        // still returns to the collection. The online profile is replaced by the home. It has to
        // be read before SetPage changes the page and clears the artist.
        if (!IsTrack)
            (trackReturnPage, trackReturnArtist) = (IsOnlineProfile ? Page.Home : page, IsPublicArtist ? publicArtist : null);
        CloseTrack();
        InvalidateBrowse();
        SetPage(Page.Track);
        var isWanted = Begin("Loading recording…");
        api.Track(track.track_id!, uid, answer =>
        {
            // A check that is null gives null here, not false, so visits without news pass.
            if (!isWanted() || !IsTrack || visit.IsReactionCurrent?.Invoke() == false)
                return;
            SetBusy(false);
            // Opened for what is heard, so the page isn't shown if playback moved on during the
            // load.
            if (visit is { IsPlaying: true, Plays: false } && FindPlaying(track.track_id, track.recording_version_id) is null)
            {
                SetMessage("Playback moved to another recording. Open its comments again.");
                return;
            }
            // The first problem found is the one told. Whether the answer is usable comes first,
            // since the later cases read its value. If version A was asked for and B comes back,
            // the player reads that the recording changed.
            var problem =
                !answer.Succeeded || !ZorezOruziTrack.IsValid(answer.Value) || !answer.Value.playback_available || !PlatformId.IsGuid(answer.Value.recording_version_id) ? "This recording isn’t available. Go back and refresh ZorezOruzi."
                : KeyOf(answer.Value) != KeyOf(track) ? "This recording changed. Go back and select its current version."
                : visit.Reaction is { } reaction && reaction.artist_id != answer.Value.artist!.artist_id ? "This recording is no longer available."
                : "";
            // Without a problem this is empty and takes away the loading text.
            SetMessage(problem);
            if (problem == "")
                ShowTrack(answer.Value!, track.PublishedStudioRecordingId, visit);
            else if (visit.Reaction is not null)
                Activity.Refresh();
        });
    }

    private void ShowTrack(ZorezOruziTrack track, string? studioRecording, TrackVisit visit)
    {
        // Carried over from the track that was asked for to the object that came with the answer.
        track.PublishedStudioRecordingId = studioRecording;
        // Held from now on, so that the comment author's context stops being valid once another
        // career is played.
        var career = Attributes.gameID;
        // The queue belongs to the public artist if one is set, otherwise to the collection, and
        // with neither to the track's own artist. The artist id and the collection id are
        // therefore not both given.
        TrackDetail = new(track, uid, IsShown)
        {
            OpenArtist = OpenArtist, Reload = GoHome, Updated = UpdateTrack,
            KeepsPlayback = visit.ShowsComments || !visit.Plays || ShowCollectionCards || SongRecordingService.Instance is { ContinuousPlaybackEnabled: true } || studioRecording is not null,
            PlaybackContext = BuildContext(),
            QueueContext = new() { collection_id = publicArtist is null ? collectionId : null, artist_id = publicArtist ?? (collectionId is null ? track.artist!.artist_id : null) },
            ResolveCommentCareer = done => ZorezOruziProfilesViewModel.ResolveCurrentCareer(uid, IsShown, done),
            CommentAuthorContext = () => IsShown() && Attributes.gameID == career,
            FocusCommentsOnOpen = visit.ShowsComments,
        };
        OnPropertiesChanged(nameof(TrackDetail), nameof(Title));
        // Told before Open, so a page that loaded while the screen was hidden knows that when it
        // starts.
        TrackDetail.SetVisible(viewVisible);
        TrackDetail.Open(visit.Plays);
        if (visit.Reaction is { comment_id: { } comment } reaction)
            TrackDetail.FocusActivityComment(comment, reaction.position_seconds);

        bool IsShown() => Alive() && IsTrack;
    }

    /// <summary>The queue that plays has gone on to another track: so does the page.</summary>
    private void FollowPlayback()
    {
        // Busy keeps the next ticks, 0.15 seconds apart, from starting the load anew while it
        // runs.
        if (!IsTrack || !followDetailPlayback || busy || SongRecordingService.Instance is not { ContinuousPlaybackEnabled: true, CommunityTrack: { } playing })
            return;
        // Open notes the track before it loads, so one that fails counts as opened and isn't asked
        // for again at the next tick.
        if (!IsOpened(playing))
            Open(playing, new() { IsPlaying = true });
    }

    private void BackFromTrack()
    {
        InvalidateBrowse();
        SetBusy(false);
        SetMessage("");
        // Leaving for the track ran ClearPublicArtist, so the artist's page is opened again
        // instead of just shown as it was left.
        if (trackReturnPage == Page.Collection && trackReturnArtist is not null)
            OpenArtist(trackReturnArtist);
        else
            ReturnTo(trackReturnPage);
    }

    private void CloseTrack()
    {
        // Open and SetPage may both call this on one way; the second call finds nothing to do.
        if (TrackDetail is null)
            return;
        TrackDetail.Dispose();
        TrackDetail = null;
        OnPropertyChanged(nameof(TrackDetail));
    }
}
