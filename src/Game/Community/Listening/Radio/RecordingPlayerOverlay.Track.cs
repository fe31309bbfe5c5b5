/*
 * Builds the heart, waveform, comment preview and cover for the recording that is heard and drops
 * them when it changes. Playing, made of track, version and user, is the key: likesOf and
 * waveformOf hold the key a part was built for, and the Follow methods compare or capture it.
 * FollowComments builds on the waveform, so FollowWaveform has to run before it. Tell then
 * announces the derived values and the commands' states to the views.
 */
namespace KEL;

/// <summary>What belongs to the platform's track that is heard. It ends with the track, or when somebody else signs in.</summary>
public sealed partial class RecordingPlayerOverlay
{
    private const int AuthorLetters = 26, CommentLetters = 42;

    private (string? Track, string? Version, string? Uid) likesOf, waveformOf;
    private ZorezOruziLikesViewModel? likes;
    private ZorezOruziTimedCommentPreview? commentPreview;
    private ZorezOruziComment? shownComment;
    private ZorezOruziProfileImageScope? protectedCover;
    private string? protectedCoverUrl;

    /// <summary>
    /// Announces itself when set, so Tell doesn't list it; the values derived from it are listed
    /// there.
    /// </summary>
    public ZorezOruziWaveformViewModel? Waveform { get; private set => SetProperty(ref field, value); }
    public bool ShowWaveform => Waveform is { IsReady: true };
    public bool ShowSlider => !ShowWaveform;

    /// <summary>Only the platform's tracks have one.</summary>
    public string WaveformMessage => service.PlaybackLoading ? "Loading recording…"
        : service.PlaybackError is not null ? "Audio unavailable"
        : ShowWaveform || !IsCommunity ? ""
        : Waveform is { HasMessage: true } ? Waveform.Message
        : "Waveform unavailable";

    public bool ShowLike => likes is { IsFeatureVisible: true };
    public string HeartColor => likes?.HeartColor ?? "";
    public string LikeLabel => likes?.ToggleLabel ?? "";
    /// <summary>
    /// Made once and reads likes at each use, so views can keep the command while the heart behind
    /// it is replaced. The condition matches what Press acts on.
    /// </summary>
    public DelegateCommand LikeCommand => field ??= new(() => likes?.Press(), () => likes is { CanRetry: true } or { CanToggle: true, IsPaused: false });

    public bool ShowComment => shownComment is not null;
    /// <summary>
    /// An excerpt of the author's name followed by the position of the comment in the recording.
    /// </summary>
    public string CommentAuthor => shownComment is null ? ""
        : $"{ZorezOruziTimedCommentPreview.Excerpt(ZorezOruziCommentPresentation.PreviewAuthor(shownComment), AuthorLetters)} · {PlayTime.Position(shownComment.position_seconds)}";
    public string CommentBody => ZorezOruziTimedCommentPreview.Excerpt(shownComment?.body, CommentLetters);

    public DelegateCommand CommentsCommand => field ??= new(OpenComments, () => CanOpenTrack);
    /// <summary>
    /// Track, version and user can be null in Playing; CanOpenTrack rules that out for the
    /// command's action.
    /// </summary>
    public DelegateCommand TrackCommand =>
        field ??= new(() => XamlManager.NavigateToPlayingZorezOruziTrack(Playing.Track!, Playing.Version!, Playing.Uid!), () => CanOpenTrack && Title != "");
    public DelegateCommand ArtistCommand =>
        field ??= new(() => XamlManager.NavigateToPlayingZorezOruziArtist(Playing.Track!, Playing.Version!, Playing.Uid!), () => CanOpenArtist);

    /// <summary>
    /// Without playback this is the default with three nulls, which differs from any key a part was
    /// built for.
    /// </summary>
    private (string? Track, string? Version, string? Uid) Playing =>
        service.HasPlayback ? (service.CommunityTrackId, service.CommunityRecordingVersionId, SongRecordingService.CurrentUid) : default;
    private string? LikeProblem => likes is { IsPaused: true, HasMessage: true } ? likes.Message : null;
    private bool CanOpenTrack => PlatformId.IsValid(Playing.Track) && PlatformId.IsGuid(Playing.Version) && !string.IsNullOrEmpty(Playing.Uid) && IsCommunity;
    /// <summary>
    /// The subtitle can also show something other than the service's own text; the artist is
    /// offered when both are the same.
    /// </summary>
    private bool CanOpenArtist =>
        CanOpenTrack && PlatformId.IsValid(service.CommunityTrack!.artist?.artist_id) && Subtitle != "" && Subtitle == service.PlaybackSubtitle;
    private bool CanComment => IsExpanded && ShowWaveform && CanPlay && service.PlaybackError is null;

    private void FollowLikes(bool isVisible)
    {
        // The heart needs a track id that is a GUID as well, which CanOpenTrack doesn't ask for.
        if (!isVisible || !CanOpenTrack || !PlatformId.IsGuid(Playing.Track))
        {
            DropLikes();
            return;
        }
        if (likes is null || likesOf != Playing)
        {
            DropLikes();
            // The local copy is what the callbacks compare with; likesOf itself moves on with the
            // next recording.
            var own = likesOf = Playing;
            likes = new(new ZorezOruziLikesApi(), own.Uid, own.Track!, own.Version!, () => !service.InlineCommunityPlayer && Playing == own);
            likes.CountsChanged += state =>
            {
                // Writes the counts into the service's track, so others that read that object see
                // the new state.
                if (Playing == own && service.CommunityTrack is { } track)
                    (track.ViewerLiked, track.human_like_count, track.virtual_like_count) = (state.liked, state.human_like_count, state.virtual_like_count);
            };
        }
        likes.Tick();
    }

    private void DropLikes()
    {
        likes?.Dispose();
        likes = null;
    }

    /// <summary>
    /// Hiding keeps the waveform and merely tells it so; another recording or user drops it.
    /// </summary>
    private void FollowWaveform(bool isVisible)
    {
        // Runs even when hidden, so a waveform of an earlier recording isn't kept.
        if (waveformOf != Playing)
            DropWaveform();
        if (Waveform is null && isVisible && CanOpenTrack)
        {
            var own = waveformOf = Playing;
            Waveform = new(new ZorezOruziListeningApi(), own.Uid, () => Playing == own, service.SeekPlayback);
            Waveform.Select(own.Track!, own.Version!);
        }
        Waveform?.SetVisible(isVisible);
        if (isVisible)
            Waveform?.Tick(service.PlaybackPosition, CanPlay);
    }

    private void DropWaveform()
    {
        // The preview was built with this waveform's duration, so the two go together.
        commentPreview?.Dispose();
        Waveform?.Dispose();
        (commentPreview, Waveform, shownComment) = (null, null, null);
    }

    private void FollowComments(bool isVisible)
    {
        // CanComment includes ShowWaveform, so a waveform with a duration exists wherever isShown
        // is true.
        var isShown = isVisible && CanComment;
        if (isShown && commentPreview is null)
        {
            var own = waveformOf;
            commentPreview = new(new ZorezOruziCommentsApi(), own.Uid, own.Track!, own.Version!, Waveform!.DurationSeconds, () => Playing == own);
            commentPreview.MarkersChanged += SyncCommentMarkers;
        }
        commentPreview?.SetVisible(isShown);
        // Looked up anew at each call, as the position moves; hidden means no comment, though the
        // preview is kept.
        shownComment = isShown ? commentPreview!.At(service.PlaybackPosition) : null;
    }

    /// <summary>
    /// Turns each marker into one for the timeline, with its count as label and a command that
    /// seeks.
    /// </summary>
    private void SyncCommentMarkers() => Waveform?.SetMarkers(commentPreview?.Markers.Select(marker => new ZorezOruziTimelineMarker
    {
        PositionSeconds = marker.start_seconds, Label = $"{marker.count}", Command = new DelegateCommand(() => SeekCommentMarker(marker)),
    }));

    /// <summary>Goes to what was said there; what isn't known here is read on the track's page.</summary>
    private void SeekCommentMarker(ZorezOruziCommentMarker marker)
    {
        // A marker's command can be pressed after the recording or the list of markers has
        // changed, so everything is checked again at the press.
        if (IsCollapsed || service.InlineCommunityPlayer || !CanPlay || Playing != waveformOf || commentPreview?.Markers.Contains(marker) != true)
            return;
        var comment = commentPreview.In(marker);
        // A known comment gives its exact position: for a marker that starts at 30 with a comment
        // at 32, playback goes to 32. Without one it goes to 30 and the comments open.
        service.SeekPlayback(comment?.position_seconds ?? marker.start_seconds);
        if (comment is null)
            OpenComments();
    }

    private void OpenComments()
    {
        if (CanOpenTrack)
            XamlManager.NavigateToZorezOruziComments(Playing.Track!, Playing.Version!);
    }

    private void FollowCover(bool isVisible)
    {
        // A cover whose address isn't a song cover path counts as none here.
        var url = isVisible && ZorezOruziProfileImageScope.TrySongCoverPath(service.PlaybackCoverUrl, out _) ? service.PlaybackCoverUrl : null;
        // Also keeps CoverSource untouched when there was no such cover before and there is none
        // now.
        if (url == protectedCoverUrl)
            return;
        // Must come before the new address is stored, because DropCover clears it. It also removes
        // the old picture while the new one loads.
        DropCover();
        protectedCoverUrl = url;
        if (url is null)
            return;
        var uid = SongRecordingService.CurrentUid;
        var scope = protectedCover = new(uid, () => service.HasPlayback && SongRecordingService.CurrentUid == uid, premultiply: true);
        scope.Load(url, image =>
        {
            // An image that arrives after the cover was replaced or dropped is ignored.
            if (protectedCover == scope)
                CoverSource = image?.Source;
        });
    }

    private void DropCover()
    {
        protectedCover?.Dispose();
        (protectedCover, protectedCoverUrl, CoverSource) = (null, null, null);
    }

    /// <summary>
    /// Announces everything at once without comparing. A new value derived from these parts has to
    /// be added here, or its views won't hear of changes.
    /// </summary>
    private void Tell()
    {
        OnPropertiesChanged(
            nameof(Brand), nameof(Title), nameof(Subtitle), nameof(IsCommunity), nameof(Act), nameof(CoverAddress), nameof(CoverSource),
            nameof(CanPlay), nameof(IsPlaying), nameof(PlayLabel), nameof(PlayGlyph), nameof(ShowSkip), nameof(Duration), nameof(Position),
            nameof(Progress), nameof(Clock), nameof(ShowWaveform), nameof(ShowSlider), nameof(WaveformMessage), nameof(ShowLike), nameof(HeartColor),
            nameof(LikeLabel), nameof(ShowComment), nameof(CommentAuthor), nameof(CommentBody));
        // The conditions of the commands depend on the service and the parts above, which don't
        // notify the commands themselves.
        foreach (var command in (ReadOnlySpan<DelegateCommand>)[PlayCommand, SkipCommand, LikeCommand, CommentsCommand, TrackCommand, ArtistCommand])
            command.RaiseCanExecuteChanged();
    }
}
