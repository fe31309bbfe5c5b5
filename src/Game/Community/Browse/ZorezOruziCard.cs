/*
 * Keeps what a list shows of one recording and works out its texts, icons and labels from Track
 * or, for a song without one, from the card's own fields. The derived properties are computed on
 * each read and announce nothing themselves, so the Update, Set, Refresh and Bind methods name
 * those that depend on what they change. The plain setters notify nobody. Likes live in a view
 * model that cards of the same recording can share: BindLikes subscribes to it, and each change is
 * copied into Track before the card announces it.
 */
using System.ComponentModel;
using System.Globalization;
using System.Windows.Input;

namespace KEL;

/// <summary>A recording in a list: a track of the platform, or a song of the player's own that needn't be published.</summary>
public sealed class ZorezOruziCard : Observable
{
    public const string NoteGlyph = "\uf001", PlayGlyph = "\uf04b", PauseGlyph = "\uf04c", OwnSongGlyph = "\uf1de";

    private const double LongestSeconds = 86_400;
    private static readonly string[] grounds = ["#613D63", "#345F6A", "#685034", "#3D506F", "#63433B", "#41604C"];

    /// <summary>
    /// Set only by BindLikes, which keeps the subscription in step with it.
    /// </summary>
    private ZorezOruziLikesViewModel? likes;

    public string TrackId { get; set; } = "";
    public string? RecordingVersionId { get; set; }

    /// <summary>None for a song that is only in the player's career.</summary>
    public ZorezOruziTrack? Track { get; set; }
    public string? Title { get; set; }
    public string? Subtitle { get; set; }

    /// <summary>The cover as the platform hands it to those who are signed in.</summary>
    public ImageSource? CoverSource { get; set; }

    /// <summary>An address that anybody may fetch.</summary>
    public string? Cover { get; set; }
    public string? Plays { get; set; }

    /// <summary>What a song of the player's own was streamed in the career.</summary>
    public long? LocalPlayCount { get; set; }
    public DelegateCommand? LikeCommand { get; private set; }
    public string Icon { get; set; } = NoteGlyph;
    public bool CanPlay { get; set; }
    public ICommand? OpenCommand { get; set; }
    public ICommand? DetailsCommand { get; set; }
    public ICommand? ArtistCommand { get; set; }
    public ICommand? ReportCommand { get; set; }
    public ICommand? PlayCommand { get; set; }

    /// <summary>The player of the platform holds this recording.</summary>
    public bool IsSelected { get; private set; }
    public bool IsPlaying { get; private set; }

    public bool HasCoverSource => CoverSource is not null;
    public bool IsCommunity => Track is not null;
    public string? ArtistName => Track?.artist?.display_name ?? Subtitle;
    public bool CanLikeRecording => Track is not null && PlatformId.IsGuid(TrackId) && PlatformId.IsGuid(RecordingVersionId);
    /// <summary>
    /// The "or" belongs to the pattern, so CanLikeRecording is needed in both cases: to retry a
    /// change, or to toggle while nothing is paused.
    /// </summary>
    public bool CanLike => CanLikeRecording && likes is { CanRetry: true } or { CanToggle: true, IsPaused: false };

    /// <summary>The count is only told: nobody can press it now.</summary>
    public bool ShowsLikes => IsCommunity && !CanLike;
    /// <summary>
    /// Paused is asked first, so a change that waits for a retry is offered as such whether the
    /// track is to be liked or not.
    /// </summary>
    public string LikeActionLabel => likes switch { { IsPaused: true } => "Retry like change", { DesiredLiked: true } => "Unlike track", _ => "Like track" };
    public string HeartColor => ZorezOruziLikesViewModel.HeartOf(Track?.ViewerLiked == true);
    public string LikeCountText => Track?.TotalLikeCount is { } count ? ZorezOruziCountDisplay.CompactTotal(count) : ZorezOruziCountDisplay.Unknown;

    /// <summary>
    /// The platform's counts come first, then the career's streams, then the text in Plays; with
    /// none of them the count is shown as unknown.
    /// </summary>
    public string CompactPlays =>
        Track is not null ? ZorezOruziPlayCountDisplay.CompactText(Track)
        : LocalPlayCount is not null ? ZorezOruziCountDisplay.Compact(LocalPlayCount) + " career streams"
        : Plays ?? ZorezOruziCountDisplay.Unknown + " plays";

    public string PlaysAccessibilityLabel => Track is not null ? ZorezOruziPlayCountDisplay.AccessibilityText(Track)
        : ZorezOruziCountDisplay.ExactLabel(LocalPlayCount, "career streams");
    public string LikesAccessibilityLabel =>
        Track?.TotalLikeCount is { } count ? count.ToString("N0") + " likes" : "likes unavailable";
    public string StatisticsAccessibilityLabel => $"{PlaysAccessibilityLabel}; {LikesAccessibilityLabel}";
    /// <summary>
    /// The card's own icon stays until the recording is selected; from then on the sign shows what
    /// a press does, pause while it plays and play while it rests.
    /// </summary>
    public string PlaybackIcon => !IsSelected ? Icon : IsPlaying ? PauseGlyph : PlayGlyph;
    public string PlaybackLabel => IsSelected && IsPlaying ? "Pause recording" : "Play recording";
    public string ArtworkInitial => string.IsNullOrWhiteSpace(Title) ? "♪" : InitialOf(Title);

    /// <summary>The colour that a recording has on every screen.</summary>
    public string ArtworkColor => ColorOf(TrackId is { Length: > 0 } id ? id : Title);
    public string RankText => Track?.rank?.ToString() ?? "";

    /// <summary>
    /// A length of 185.4 seconds becomes 185,400 milliseconds and reads "3:05". None, zero, a
    /// negative one or more than 86,400 seconds reads as unknown.
    /// </summary>
    public string DurationText => Track?.duration_seconds is > 0 and <= LongestSeconds and var seconds
        ? TimeSpan.FromMilliseconds(Math.Round(seconds * 1000)).ToString(@"m\:ss")
        : ZorezOruziCountDisplay.Unknown;

    /// <summary>The first letter of a name, however many signs it is written with.</summary>
    public static string InitialOf(string name) => StringInfo.GetNextTextElement(name.Trim()).ToUpperInvariant();

    /// <summary>
    /// The remainder picks one of the six colours, so the same identity gets the same one each
    /// time: a hash of 14 gives 14 % 6 = 2, the third colour. The hash must not be negative, as it
    /// becomes an index.
    /// </summary>
    internal static string ColorOf(string? identity) => grounds[ZorezOruziCoverPalette.Hash(identity) % grounds.Length];

    /// <summary>Shares the heart of the recording with all its other cards.</summary>
    public void BindLikes(ZorezOruziLikesViewModel? shared)
    {
        // Binding the same model again must not subscribe twice.
        if (likes == shared)
            return;
        // The old model may live on with other cards; without this it would go on changing this
        // one. Binding null only detaches.
        likes?.PropertyChanged -= LikesChanged;
        likes = shared;
        likes?.PropertyChanged += LikesChanged;
        // Made anew for each model, since it holds that model's Press. CanLike is asked whenever
        // the command is queried, not just now.
        LikeCommand = likes is null ? null : new DelegateCommand(likes.Press, () => CanLike);
        RefreshLikes();
    }

    public void SetViewerLiked(bool liked)
    {
        if (Track is null || Track.ViewerLiked == liked)
            return;
        Track.ViewerLiked = liked;
        Notify(nameof(HeartColor));
    }

    public void UpdatePlayback(bool selected, bool playing)
    {
        if ((selected, playing) == (IsSelected, IsPlaying))
            return;
        (IsSelected, IsPlaying) = (selected, playing);
        Notify(nameof(IsSelected), nameof(IsPlaying), nameof(PlaybackIcon), nameof(PlaybackLabel));
    }

    public void UpdateArtwork(string? url)
    {
        // Track keeps the address as it came, while Cover gets only what SafeCover lets through.
        // The signed-in picture belongs to the old address and is dropped below.
        Track?.cover_url = url;
        Cover = ZorezOruziViewModel.SafeCover(url);
        SetProtectedCover(null);
        Notify(nameof(Cover));
    }

    /// <summary>Takes over the counts of a newer copy of the same recording.</summary>
    public void UpdatePlays(ZorezOruziTrack? fresh)
    {
        // Both ids must match, so the counts of another version of the track are not taken over.
        if (fresh is null || Track is null || fresh.track_id != TrackId || fresh.recording_version_id != RecordingVersionId)
            return;
        Track.CopyPlayCountsFrom(fresh);
        Plays = ZorezOruziPlayCountDisplay.Text(Track);
        Notify(nameof(Plays), nameof(CompactPlays), nameof(LikeCountText), nameof(HeartColor),
            nameof(PlaysAccessibilityLabel), nameof(LikesAccessibilityLabel), nameof(StatisticsAccessibilityLabel));
    }

    /// <summary>The picture of an address has come.</summary>
    public void RefreshCover(string? url)
    {
        // A picture for an address that the card has since given up is ignored. Null matches a
        // card without a cover, which is how HomeCurtain has it drawn again after clearing Cover.
        if (url == Cover)
            Notify(nameof(Cover));
    }

    public void SetProtectedCover(ImageSource? source)
    {
        CoverSource = source;
        Notify(nameof(CoverSource), nameof(HasCoverSource));
    }

    private void LikesChanged(object? sender, PropertyChangedEventArgs change) => RefreshLikes();

    private void RefreshLikes()
    {
        // While the model has nothing available, the likes that came with Track stay as they are.
        if (likes is { IsAvailable: true } && Track is not null)
            (Track.ViewerLiked, Track.human_like_count, Track.virtual_like_count) = (likes.IsLiked, likes.HumanLikeCount, likes.VirtualLikeCount);
        // CanLike and ShowsLikes are opposites for a track, so both are announced together, along
        // with every text that contains the count.
        Notify(nameof(LikeCommand), nameof(CanLike), nameof(ShowsLikes), nameof(LikeActionLabel), nameof(HeartColor),
            nameof(LikeCountText), nameof(LikesAccessibilityLabel), nameof(StatisticsAccessibilityLabel));
        // Buttons ask CanLike again only when the command tells them to.
        LikeCommand?.RaiseCanExecuteChanged();
    }
}
