using System.Collections;
using System.ComponentModel;

namespace KEL;

/// <summary>The music platform's screen. What it shows and does is the job of a <see cref="CommunityVisit"/>, a new one for each account.</summary>
public sealed partial class ZorezOruziViewModel : ViewModelBase
{
    private const float TickSeconds = 0.15f;

    private readonly MainViewModel? main;
    private readonly Func<bool> current = BuildContext();
    private readonly List<DelegateCommand> commands = [];
    private CommunityVisit visit;
    private Routine? clock;
    private bool disposed;

    public ZorezOruziViewModel(MainViewModel? main)
    {
        this.main = main;
        visit = NewVisit(SongRecordingService.CurrentUid);
        Activity.PropertyChanged += WatchActivity;
        OnGlobalScreenSizeChanged += LayoutChanged;
        ResourceImageConverter.OnImageLoaded += TakePicture;
        ZorezOruziHttp.Ensure().Monitor(this, IdentityChanged);
        visit.Profile.ReadFigure();
        Begin();
        clock = ZorezOruziHttp.Ensure().Run(Ticking());
    }

    /// <summary>The view tells.</summary>
    public bool IsInSight { set => SetCommunityVisible(value); }

    /// <summary>Whether the same career is still played, in the same save.</summary>
    internal static Func<bool> BuildContext()
    {
        var (career, save) = (Attributes.gameID, GameManager.PlayerDataService);
        return () => Attributes.gameID == career && GameManager.PlayerDataService == save;
    }

    /// <summary>An address of a picture that may be fetched without telling anybody who asks.</summary>
    public static string? SafeCover(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && address is { Scheme: "https", UserInfo: "" }
        && !address.Host.Equals(ZorezOruziProfileImageScope.Host?.Host, StringComparison.OrdinalIgnoreCase) ? url : null;

    /// <summary>Whether the screen can be seen. While it can't, nothing on it is kept up to date.</summary>
    public void SetCommunityVisible(bool visible)
    {
        if (disposed)
            return;
        clock?.Stop();
        visit.IsVisible = visible;
        clock = visible ? ZorezOruziHttp.Ensure().Run(Ticking()) : null;
        ShowAnew();
    }

    /// <summary>Opens a track and plays it.</summary>
    public void OpenTrack(ZorezOruziTrack? track) => TrackPage.Open(visit, track, new() { Plays = true });

    /// <summary>Opens a track; what plays goes on.</summary>
    public void OpenTrackDetails(ZorezOruziTrack? track) => TrackPage.OpenDetails(visit, track);

    /// <summary>Shows what the player has just published.</summary>
    public void OpenPublishedTrack(ZorezOruziTrack track)
    {
        if (visit.IsAlive && visit.Track?.Shows(track) == true)
            visit.Track.Detail!.Open(plays: true);
        else
            OpenTrack(track);
    }

    /// <returns>False when something else is heard by now.</returns>
    public bool OpenPlayingTrackComments(string trackId, string version) => visit.Player.OpenComments(trackId, version);

    /// <inheritdoc cref="OpenPlayingTrackComments"/>
    public bool OpenPlayingTrackPage(string trackId, string version) => visit.Player.OpenPage(trackId, version);

    /// <inheritdoc cref="OpenPlayingTrackComments"/>
    public bool OpenPlayingTrackArtist(string trackId, string version) => visit.Player.OpenArtist(trackId, version);

    /// <summary>Shows what listeners did with a recording of the player's.</summary>
    /// <param name="isCurrent">Whether the news still belong to who is signed in.</param>
    public void OpenActivityRecording(ZorezOruziActivityNavigation reaction, Func<bool> isCurrent)
    {
        if (!visit.IsAlive || !isCurrent() || !PlatformId.IsValid(reaction.track_id) || !PlatformId.IsGuid(reaction.recording_version_id))
            return;
        var track = new ZorezOruziTrack { track_id = reaction.track_id, recording_version_id = reaction.recording_version_id };
        TrackPage.Open(visit, track, new()
        {
            Plays = reaction.position_seconds is not null, ShowsComments = reaction.comment_id is not null,
            Reaction = reaction, IsReactionCurrent = isCurrent
        });
    }

    public void OpenArtist(string? id) => ArtistPage.Open(visit, id);

    /// <summary>Shows the songs of one of the player's releases.</summary>
    public void OpenCareerRelease(int disc, string title) => CareerRelease.Open(visit, disc, title);

    /// <summary>Plays all new releases, in any order.</summary>
    public void StartSceneShuffle() => CuratedCollection.ShuffleNew(visit);

    public override void ComeBack()
    {
        if (IsHome && visit.Home.IsOutdated)
            visit.Home.Load();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed || !disposing)
            return;
        disposed = true;
        clock?.Stop();
        visit.Dispose();
        Activity.PropertyChanged -= WatchActivity;
        Activity.CloseCommand.Execute();
        ZorezOruziHttp.Ensure().Unmonitor(this);
        OnGlobalScreenSizeChanged -= LayoutChanged;
        ResourceImageConverter.OnImageLoaded -= TakePicture;
        if (!ShowCollectionCards)
            SongRecordingService.Instance?.StopPlayback();
        base.Dispose(disposing);
    }

    private CommunityVisit NewVisit(string? uid) => new(main, uid, current, ShowAnew, () => Shell.Leave(this));

    private void Begin()
    {
        if (visit.IsSignedIn)
            visit.Home.Load();
        else
            Connect();
    }

    private void Connect()
    {
        visit.Loading.Begin(CommunityVisit.Connecting);
        ZorezOruziHttp.Ensure().Connect(this, IsWanted, next =>
        {
            if (!IsWanted())
                return;
            if (string.IsNullOrEmpty(next))
                visit.Loading.End("Couldn’t connect. Please try again.");
            else
                IdentityChanged(next);
        });

        bool IsWanted() => !disposed && current();
    }

    /// <summary>Somebody else is signed in: nothing of what was shown is theirs.</summary>
    private void IdentityChanged(string? next)
    {
        if (disposed || next == visit.Uid)
            return;
        var reopen = visit.IsSignedIn || string.IsNullOrEmpty(next) ? null : visit.WaitingPage;
        var isVisible = visit.IsVisible;
        visit.Dispose();
        SongRecordingService.Instance?.StopPlayback();
        visit = NewVisit(next);
        visit.IsVisible = isVisible;
        if (ZorezOruziGuestRecoveryRuntime.Busy)
        {
            visit.Loading.Say(CommunityVisit.Connecting);
            return;
        }
        if (current())
            visit.Profile.ReadFigure();
        if (reopen is not null)
            reopen(visit);
        else
            Begin();
    }

    private IEnumerator Ticking()
    {
        while (true)
        {
            visit.Tick();
            // The player goes on by itself.
            OnPropertiesChanged(
                nameof(DiscoveryInvitationLabel), nameof(ShowMiniPlayer), nameof(MiniLikeCard), nameof(MiniTitle), nameof(MiniSubtitle),
                nameof(MiniPlayIcon), nameof(MiniPlayLabel), nameof(CanToggleMiniPlayer), nameof(CanOpenMiniTrack), nameof(CanOpenMiniArtist));
            foreach (var command in (ReadOnlySpan<DelegateCommand>)[MiniPlayCommand, MiniDetailsCommand, MiniArtistCommand])
                command.RaiseCanExecuteChanged();
            yield return Wait.RealSeconds(TickSeconds);
        }
    }

    private void TakePicture(string address) => visit.TakePicture(address);

    private void LayoutChanged() => OnPropertiesChanged(nameof(CoverTileSize), nameof(FeaturedCardWidth));

    private void WatchActivity(object? sender, PropertyChangedEventArgs change)
    {
        if (change.PropertyName is nameof(ZorezOruziActivityViewModel.HasUnread) or nameof(ZorezOruziActivityViewModel.IsOpen))
            ShowAnew();
    }

    private DelegateCommand Command(Action execute, Func<bool> canExecute)
    {
        var command = new DelegateCommand(execute, canExecute);
        commands.Add(command);
        return command;
    }

    private void ShowAnew()
    {
        OnPropertyChanged("");
        foreach (var command in commands.ToArray())
            command.RaiseCanExecuteChanged();
    }
}
