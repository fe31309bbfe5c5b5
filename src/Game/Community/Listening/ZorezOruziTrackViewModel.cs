/*
 * Ties the game's one player to the waveform, likes, comments and virtual listeners of one
 * recording. The constructor wires the parts by callbacks, Open loads them and may start the
 * sound, and Tick then drives them and announces the player's state anew. The parts get IsAlive,
 * which turns false when the page is disposed, the recording has been invalidated or the page is
 * no longer current. Seeks from the commands, the waveform and the comments come together in Seek,
 * which acts just while the player holds this recording.
 */
namespace KEL;

/// <summary>The page of one recording: its player, its waveform with what was said at which moment, its likes and comments.</summary>
public sealed partial class ZorezOruziTrackViewModel : ViewModelBase
{
    private const double Jump = 10;

    private readonly ZorezOruziTrack track;
    private readonly string? uid;
    private readonly Func<bool> current;
    private readonly ZorezOruziAudioPlayer player = new();
    private ZorezOruziProfileImageScope? coverImages;
    private bool disposed;
    private bool valid = true, visible = true;

    /// <summary>A moment to go to as soon as the recording plays.</summary>
    private double? activitySeek;

    /// <param name="current">Whether the page is still shown to this account.</param>
    public ZorezOruziTrackViewModel(ZorezOruziTrack track, string? uid, Func<bool> current)
    {
        (this.track, this.uid, this.current) = (track, uid, current);
        blocks = new(new ZorezOruziProfilesApi(), uid, IsAlive);
        Waveform = new(new ZorezOruziListeningApi(), uid, IsAlive, Seek, Invalidate);
        VirtualListeners = new(new ZorezOruziListeningApi(), uid, IsAlive, Invalidate);
        Likes = new(new ZorezOruziLikesApi(), uid, TrackId, RecordingVersionId, IsAlive);
        // The position is NaN while the player can't be steered from here, so that the place of
        // another recording isn't passed on as this one's.
        Comments = new(new ZorezOruziCommentsApi(), uid, TrackId, RecordingVersionId, Length, IsAlive, () => CanSeek ? player.Position : double.NaN, Seek);
        MarkerPreview = new(new ZorezOruziCommentsApi(), uid, TrackId, RecordingVersionId, Length, IsAlive);
        Likes.RecordingUnavailable += LikeRecordingUnavailable;
        Likes.CountsChanged += LikeCountsChanged;
        Comments.MarkersChanged += SyncMarkers;
        Comments.RecordingUnavailable += CheckAvailability;
        Comments.BlockRequested += Block;
        Comments.ArtistRequested += ShowArtist;
        VirtualListeners.ReactionsReady += Comments.RefreshVisibility;
        PlayCommand = new DelegateCommand(Play, () => CanPlay);
        BackwardCommand = new DelegateCommand(() => Seek(player.Position - Jump), () => CanSeek);
        ForwardCommand = new DelegateCommand(() => Seek(player.Position + Jump), () => CanSeek);
        ContinuousModeCommand = new DelegateCommand(mode => SetMode(mode as string), _ => CanSeek);
        ArtistCommand = new DelegateCommand(() => ShowArtist(track.artist?.artist_id));
        RefreshCommand = new DelegateCommand(Refresh, IsAlive);
        ReloadCommand = new DelegateCommand(GoBackToPlatform);
        UndoBlockCommand = new DelegateCommand(() => SetBlock(blockedParticipant, false), () => CanUndoBlock);
    }

    /// <summary>
    /// Like the other required members it is set after the constructor has run, so the constructor
    /// may use it in callbacks but not call it.
    /// </summary>
    public required Action<string?> OpenArtist { get; init; }

    /// <summary>The recording is no longer the one that was opened: a fresh home follows.</summary>
    public required Action Reload { get; init; }
    public required Action<ZorezOruziTrack> Updated { get; init; }

    /// <summary>The sound goes on when the page closes.</summary>
    public bool KeepsPlayback { get; set; }

    /// <summary>Whether sound that goes on still belongs to the career.</summary>
    public required Func<bool> PlaybackContext { get; init; }

    /// <summary>Where the track was found: a queue that begins here goes on from there.</summary>
    public required ZorezOruziPlaybackContext QueueContext { get; init; }

    /// <summary>Tells for which career the player comments.</summary>
    public required Action<Action<string?>> ResolveCommentCareer { get; init; }
    public required Func<bool> CommentAuthorContext { get; init; }

    /// <summary>The view shows the field for comments, once.</summary>
    public bool FocusCommentsOnOpen { get; set => SetProperty(ref field, value); }

    public ZorezOruziWaveformViewModel Waveform { get; }
    public ZorezOruziCommentsViewModel Comments { get; }
    public ZorezOruziMarkerPreviewViewModel MarkerPreview { get; }
    public ZorezOruziVirtualListenersViewModel VirtualListeners { get; }
    public ZorezOruziLikesViewModel Likes { get; }

    /// <summary>
    /// Must not be null, though the type allows it: the exclamation mark checks nothing at run
    /// time.
    /// </summary>
    public string TrackId => track.track_id!;
    public string RecordingVersionId => track.recording_version_id!;
    public string? Title => track.title;
    public string? Genre => track.genre;
    public string Artist => track.artist?.display_name ?? "Community artist";
    public string ArtistHandle => ZorezOruziHandles.Label(track.artist?.handle);
    public bool HasArtistHandle => ArtistHandle != "";
    public string? Cover => ZorezOruziViewModel.SafeCover(track.cover_url);
    public ImageSource? CoverSource { get; private set; }
    public string DisplayPlays => ZorezOruziPlayCountDisplay.DetailText(track);
    public string Message { get; private set; } = "";
    public bool HasMessage => Message != "";

    /// <summary>The recording is no longer current.</summary>
    public bool NeedsReload => !valid;

    public bool Selected => player.IsSelected(TrackId, RecordingVersionId);
    public bool IsPlaying => Selected && player.IsPlaying;
    /// <summary>
    /// Doesn't ask for Selected, since Play is also what brings this recording into the player.
    /// </summary>
    public bool CanPlay => IsAlive() && !player.IsLoading;
    public bool CanSeek => IsAlive() && Selected && player.CanControl;
    public string PlayLabel => Selected && player.IsLoading ? "Loading…" : IsPlaying ? "Pause" : "Play";
    public string PositionText => PlayTime.Text(PlayedSeconds);
    public string DurationText => PlayTime.Text(Length);
    public bool ShowContinuousControls => player.QueueAvailable;
    public bool IsModeOff => player.Mode == "off";
    public bool IsModeShuffle => player.Mode == "shuffle";
    public bool IsModeRecommended => player.Mode == "recommended";
    public string QueueMessage => player.QueueMessage;

    public DelegateCommand PlayCommand { get; }
    public DelegateCommand BackwardCommand { get; }
    public DelegateCommand ForwardCommand { get; }

    /// <summary>Gets what follows the track: "off", "shuffle" or "recommended".</summary>
    public DelegateCommand ContinuousModeCommand { get; }
    public DelegateCommand ArtistCommand { get; }
    public DelegateCommand RefreshCommand { get; }
    public DelegateCommand ReloadCommand { get; }
    public DelegateCommand UndoBlockCommand { get; }

    private double Length => track.duration_seconds ?? 0;
    /// <summary>
    /// The player may be at work on another track, whose place must not move this page's waveform.
    /// </summary>
    private double PlayedSeconds => Selected ? player.Position : 0;

    /// <param name="plays">Begins to play, if it doesn't already.</param>
    public void Open(bool plays)
    {
        if (!IsAlive())
            return;
        LoadCover();
        Waveform.Select(TrackId, RecordingVersionId);
        Comments.RefreshVisibility();
        Likes.Refresh();
        // An answer that comes back within the calls above can end in Invalidate, so the check is
        // repeated.
        if (!IsAlive())
            return;
        RefreshCommentAuthor();
        // Play toggles a recording that the player already holds, so calling it on one that plays
        // would pause it.
        if (plays && !(Selected && (player.IsPlaying || player.IsLoading)))
            Play();
    }

    public void SetVisible(bool value)
    {
        if (!value)
            MarkerPreview.Close();
        visible = value;
        Waveform.SetVisible(value);
        VirtualListeners.SetVisible(value);
        Likes.SetVisible(value);
        if (Selected)
            player.SetInline(value);
    }

    /// <summary>Runs several times a second.</summary>
    public void Tick()
    {
        if (disposed)
            return;
        // Stands before the test for visible, so that a hidden page is disposed of too once it is
        // no longer current.
        if (!current())
        {
            Dispose();
            return;
        }
        if (!visible)
            return;
        if (IsAlive())
        {
            // Waits until writes are allowed again; RefreshCommentAuthor then notes the new
            // revision, so this runs once per change.
            if (!ZorezOruziGuestRecoveryRuntime.BlocksWrites && ZorezOruziGuestRecoveryRuntime.IdentityRevision != authorIdentityRevision)
                RefreshCommentAuthor();
            if (activitySeek is { } moment && CanSeek)
            {
                // Cleared first so that the jump happens once and later ticks don't pull the
                // player back.
                activitySeek = null;
                Seek(moment);
            }
            Waveform.Tick(PlayedSeconds, CanSeek);
            MarkerPreview.Tick();
            Comments.Tick();
            VirtualListeners.Tick();
            Likes.Tick();
        }
        // Repeated in each visible tick, because the player may take up this recording at a moment
        // that this page isn't told of.
        if (Selected)
            player.SetInline(true);
        // The page doesn't listen to the player, so play state, position and commands are
        // announced again here.
        Changed();
    }

    public void PreservePlaybackOnNavigation() => KeepsPlayback = true;

    /// <summary>Shows a comment that the player was told of, and goes to its moment.</summary>
    public void FocusActivityComment(string comment, double? position) => Comments.FocusActivityComment(comment, position, moment =>
    {
        // A comment without a moment keeps the one that is already waiting.
        if (IsAlive())
            activitySeek = moment ?? activitySeek;
    });

    protected override void Dispose(bool disposing)
    {
        if (disposed)
            return;
        DropCover();
        disposed = true;
        generation++;
        // With a queue mode on, the sound goes on for the queue; Selected keeps a page from
        // stopping another track.
        if (Selected && !KeepsPlayback && player.Mode == "off")
            player.Stop();
        player.SetInline(false);
        DisposeParts();
        profiles.Dispose();
        metadata.Dispose();
        blocks.Dispose();
        base.Dispose(disposing);
    }

    private bool IsAlive() => !disposed && valid && current();

    /// <summary>
    /// Runs a second time when a page is disposed after Invalidate, so a part must bear a second
    /// Dispose, as the waveform does by its disposed flag.
    /// </summary>
    private void DisposeParts()
    {
        foreach (var part in (ReadOnlySpan<ViewModelBase>)[MarkerPreview, Comments, Waveform, VirtualListeners, Likes])
            part.Dispose();
    }

    private void Play()
    {
        if (!CanPlay)
            return;
        // CanSeek means that the player already holds this recording, so it is paused or resumed
        // instead of loaded anew.
        if (CanSeek)
        {
            player.Toggle();
        }
        else
        {
            // With KeepsPlayback the sound hangs on PlaybackContext, which can stay true after the
            // page has closed; IsAlive would end with it. uid must not be null here.
            player.Play(track, uid!, KeepsPlayback ? PlaybackContext : IsAlive, isThere =>
            {
                if (!IsAlive())
                    return;
                Say(isThere ? "" : "Couldn’t play this recording. Try again.");
                Tick();
            }, Invalidate, TakeFresh);
            player.SetInline(visible);
        }
        Tick();
    }

    private void Seek(double seconds)
    {
        if (!CanSeek || !double.IsFinite(seconds))
            return;
        // Ten seconds back from 4 asks for -6 and goes to 0. With a player duration of 180 and a
        // track length of 200, 190 goes to 180.
        player.Seek(Math.Clamp(seconds, 0, Math.Min(player.Duration, track.duration_seconds ?? player.Duration)));
    }

    private void SetMode(string? mode)
    {
        if (!CanSeek || mode is null)
            return;
        // Gets PlaybackContext and not IsAlive, as the queue is to go on without this page.
        player.SetMode(mode, track, QueueContext, uid!, PlaybackContext);
        Changed();
    }

    private void ShowArtist(string? id)
    {
        if (IsAlive())
            OpenArtist(id);
    }

    private void Refresh()
    {
        if (!IsAlive())
            return;
        CheckAvailability();
        Comments.RefreshVisibility();
        Likes.Refresh();
        RefreshCommentAuthor();
    }

    private void GoBackToPlatform()
    {
        // Doesn't use IsAlive: it is false after Invalidate, and that is when the player needs
        // this way out.
        if (!disposed && current())
            Reload();
    }

    private void LoadCover()
    {
        // Comes before the checks, so a missing or refused address also takes the old picture
        // away.
        DropCover();
        if (!IsAlive() || !ZorezOruziProfileImageScope.TrySongCoverPath(track.cover_url, out _))
            return;
        var scope = coverImages = new(uid, IsAlive, premultiply: true);
        scope.Load(track.cover_url, image =>
        {
            // A picture from an earlier scope may arrive after a newer load has begun.
            if (!IsAlive() || coverImages != scope)
                return;
            CoverSource = image?.Source;
            OnPropertyChanged(nameof(CoverSource));
        });
    }

    private void DropCover()
    {
        coverImages?.Dispose();
        (coverImages, CoverSource) = (null, null);
        OnPropertiesChanged(nameof(CoverSource), nameof(Cover));
    }

    private void SyncMarkers()
    {
        MarkerPreview.Invalidate();
        // The command and the preview read their comments when they are used, not now, so the
        // preview gets the rows present at that moment.
        Waveform.SetMarkers(Comments.Markers.Select(marker => new ZorezOruziTimelineMarker
        {
            PositionSeconds = marker.start_seconds, WindowEndSeconds = marker.end_seconds,
            Label = $"{marker.count}", Command = new DelegateCommand(() => Comments.SeekMarker(marker)),
            Preview = (from, to, count) => MarkerPreview.Open(from, to, count, Comments.Comments.Select(row => row.Comment)),
        }));
    }

    private void Say(string text)
    {
        Message = text;
        OnPropertiesChanged(nameof(Message), nameof(HasMessage));
    }

    private void Changed()
    {
        OnPropertiesChanged(
            nameof(Selected), nameof(IsPlaying), nameof(CanPlay), nameof(CanSeek), nameof(PlayLabel),
            nameof(PositionText), nameof(DurationText), nameof(NeedsReload), nameof(CanUndoBlock), nameof(IsModeOff),
            nameof(IsModeShuffle), nameof(IsModeRecommended), nameof(QueueMessage), nameof(ShowContinuousControls));
        // ArtistCommand and ReloadCommand have no condition and so are left out.
        foreach (var command in (ReadOnlySpan<DelegateCommand>)[ContinuousModeCommand, PlayCommand, BackwardCommand, ForwardCommand, UndoBlockCommand, RefreshCommand])
            command.RaiseCanExecuteChanged();
    }
}
