namespace KEL;

/// <summary>The page of one recording.</summary>
/// <param name="current">Whether the page is still shown to this account.</param>
[Later]
public sealed class ZorezOruziTrackViewModel(ZorezOruziTrack track, string? uid, Func<bool> current) : ViewModelBase
{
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
    public bool FocusCommentsOnOpen { get; set; }
    public string? Title => track.title;

    /// <summary>The recording is no longer current.</summary>
    public bool NeedsReload => uid is null || !current();
    public DelegateCommand RefreshCommand { get; } = new(() => { });

    public void Open(bool plays) { }
    public void SetVisible(bool visible) { }
    public void Tick() { }
    public void PreservePlaybackOnNavigation() => KeepsPlayback = true;
    public void FocusActivityComment(string comment, double? position) { }
}
