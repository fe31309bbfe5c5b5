/*
 * Feeds the small player from SongRecordingService: its texts, flags and progress are read from
 * the service at each access. Tick, run in every frame, decides whether the player shows, drives
 * the callout, lets likes, waveform, comments and cover follow, and tells the view at intervals.
 * Play, skip, close and seek go to the service, while collapsing is state of this object.
 * HomeScreen owns the place into which Tick puts this object as content.
 */
namespace KEL;

/// <summary>The small player at home, for whatever the one player plays: the radio, or a recording of the player's own.</summary>
public sealed partial class RecordingPlayerOverlay(SongRecordingService service) : ViewModelBase
{
    /// <summary>More often nobody sees a difference.</summary>
    private const double Pause = 0.1;

    private readonly ZorezOruziRadioCalloutState callout = new();

    /// <summary>The radio was on in the frame before.</summary>
    private bool backgroundSession;

    /// <summary>Where the player was when the view was told last.</summary>
    private double position;
    /// <summary>
    /// Negative infinity makes the elapsed time infinite, so the next visible frame tells the view
    /// at once.
    /// </summary>
    private double toldAt = double.NegativeInfinity;

    public bool IsShown { get; private set => SetProperty(ref field, value); }
    public bool IsCollapsed { get; private set; }
    public bool IsExpanded => !IsCollapsed;

    public string Brand => IsCommunity ? "ZorezOruzi Radio" : "Song Studio";
    public string Title => service.PlaybackTitle ?? "";
    public string Subtitle => LikeProblem ?? (service.PlaybackLoading ? "Loading recording…" : service.PlaybackError ?? service.PlaybackSubtitle ?? "");
    public bool IsCommunity => service.CommunityTrack is not null;

    /// <summary>By whom the cover is. Takes are the player's own.</summary>
    public string? Act => IsCommunity ? service.PlaybackSubtitle : GameManager.bandName;
    public string? CoverAddress => ZorezOruziViewModel.SafeCover(service.PlaybackCoverUrl);
    public ImageSource? CoverSource { get; private set; }

    public bool CanPlay => service.CanControlPlayback;
    public bool IsPlaying => service.PlaybackWantsToPlay;
    public string PlayLabel => IsPlaying ? "Pause" : "Play";
    public string PlayGlyph => IsPlaying ? "pause" : "play";
    public bool ShowSkip => IsCollapsed && service.ContinuousPlaybackEnabled;
    /// <summary>
    /// At least 1, even while the service reports 0; Progress tests the raw duration and stays 0
    /// then.
    /// </summary>
    public double Duration => Math.Max(1, service.PlaybackDuration);
    public double Progress => service.PlaybackDuration > 0 ? Math.Clamp(service.PlaybackPosition / service.PlaybackDuration, 0, 1) : 0;
    public string Clock => $"{PlayTime.Text(service.PlaybackPosition)} / {PlayTime.Text(service.PlaybackDuration)}";

    /// <summary>In seconds. Who changes it goes there.</summary>
    public double Position
    {
        get => position;
        // The field isn't changed here: Tick copies the service's position into it. The comparison
        // keeps a view that writes back the value it was just told from causing a seek.
        set
        {
            if (CanPlay && value != position)
                service.SeekPlayback(value);
        }
    }

    public ZorezOruziRadioCalloutState? Callout { get; private set => SetProperty(ref field, value); }

    public DelegateCommand PlayCommand => field ??= new(service.TogglePlayback, () => CanPlay);
    public DelegateCommand SkipCommand => field ??= new(service.SkipZorezOruziTrack, () => service.CanSkipZorezOruziTrack);
    public DelegateCommand CloseCommand => field ??= new(service.DismissPlayer);
    public DelegateCommand CollapseCommand => field ??= new(() => SetCollapsed(!IsCollapsed));

    private bool ShouldShow => service is { HasPlayback: true, InlineCommunityPlayer: false } && !Shell.IsOpen;

    private static bool IsInCareer => GameManager.IsPlaying && Attributes.gameID != "";

    public void Expand() => SetCollapsed(false);

    /// <summary>Runs in every frame.</summary>
    public void Tick()
    {
        var isVisible = ShouldShow;
        // Collapses only in the frame in which the background soundtrack begins, so that a player
        // who expands it afterwards isn't overruled in the next frame.
        if (service.IsBackgroundSoundtrack && !backgroundSession)
            SetCollapsed(true);
        backgroundSession = service.IsBackgroundSoundtrack;
        // Runs before the early return, because a callout that was drawn ends for good once it is
        // no longer heard, and it learns of that only through this call.
        Callout = callout.Tick(isVisible && IsCollapsed && IsInCareer && service is { HasFocus: true, IsAudibleZorezOruziPlayback: true }) ? callout : null;
        // After the player disappears one more pass runs, with isVisible false and IsShown still
        // true, so that the calls below learn of it once.
        if (!isVisible && !IsShown)
            return;
        FollowLikes(isVisible);
        FollowWaveform(isVisible && IsExpanded);
        FollowComments(isVisible && IsExpanded);
        FollowCover(isVisible);
        // A player that has just appeared is told at once, later ones after 0.1 s of real time: at
        // 60 frames a second, about every sixth frame.
        if (isVisible && (!IsShown || FrameClock.Real - toldAt >= Pause))
        {
            (toldAt, position) = (FrameClock.Real, service.PlaybackPosition);
            Tell();
        }
        if (isVisible)
            HomeScreen.instance?.RecordingPlayer.Content = this;
        // Set last, since the tests above need the value of the frame before.
        IsShown = isVisible;
    }

    protected override void Dispose(bool disposing)
    {
        DropLikes();
        DropWaveform();
        DropCover();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Only two properties are announced here; resetting toldAt makes the next visible frame call
    /// Tell for the others.
    /// </summary>
    private void SetCollapsed(bool value)
    {
        if (IsCollapsed == value)
            return;
        (IsCollapsed, toldAt) = (value, double.NegativeInfinity);
        OnPropertiesChanged(nameof(IsCollapsed), nameof(IsExpanded));
    }
}

public sealed partial class HomeScreen
{
    /// <summary>The small player stands above the tabs.</summary>
    public RecordingPlayerPlace RecordingPlayer => field ??= new(Object);
}

public sealed class RecordingPlayerPlace(SceneObject home) : UiElement("RecordingPlayer", home)
{
    public RecordingPlayerOverlay? Content { get; set => Change(ref field, value); }
}
