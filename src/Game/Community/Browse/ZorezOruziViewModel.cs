using System.Collections;

namespace KEL;

/// <summary>
/// The music platform. It shows one page at a time: what can be browsed stands in this folder, tracks and their player in
/// Listening, artists and the player's own profile in Profiles.
/// </summary>
public sealed partial class ZorezOruziViewModel : ViewModelBase
{
    private const float TickSeconds = 0.15f;

    private readonly MainViewModel? main;
    private readonly ZorezOruziApi api = new();
    private readonly ZorezOruziCollectionsApi collectionsApi = new();
    private readonly Func<bool> current = BuildContext();
    private string? uid = SongRecordingService.CurrentUid;
    private bool disposed, busy;
    private bool viewVisible = true;
    private Routine? clock;

    /// <summary>Rises with each load and each way to another page. Answers to an older one are dropped.</summary>
    private int request;

    /// <summary>Before this real time nothing is asked.</summary>
    private double retryAfter;

    public ZorezOruziViewModel(MainViewModel? main)
    {
        this.main = main;
        InitializeCareerStats();
        Activity.PropertyChanged += WatchActivity;
        OnGlobalScreenSizeChanged += LayoutChanged;
        ResourceImageConverter.OnImageLoaded += OnImageLoaded;
        ZorezOruziHttp.Ensure().Monitor(this, IdentityChanged);
        LoadProfile();
        if (string.IsNullOrEmpty(uid))
            Connect();
        else
            LoadHome();
        clock = ZorezOruziHttp.Ensure().Run(Ticking());
    }

    public bool IsBusy => busy;
    public string Message { get; private set; } = "";

    /// <summary>The home says by its empty rows that it is loading.</summary>
    public bool HasMessage => Message != "" && !(IsHome && busy);

    /// <summary>It stands above what the page shows.</summary>
    public bool ShowsMessage => HasMessage && !IsBlank && !IsActivityOpen;

    /// <summary>Whether the same career is still played, in the same save.</summary>
    internal static Func<bool> BuildContext()
    {
        var (career, save) = (Attributes.gameID, GameManager.PlayerDataService);
        return () => Attributes.gameID == career && GameManager.PlayerDataService == save;
    }

    /// <summary>An address of a picture that may be fetched without telling anybody who asks.</summary>
    public static string? SafeCover(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && address is { Scheme: "https", UserInfo: "" } && !address.Host.Equals(ZorezOruziProfileImageScope.Host?.Host, StringComparison.OrdinalIgnoreCase) ? url : null;

    /// <summary>The view tells.</summary>
    public bool IsInSight { set => SetCommunityVisible(value); }

    /// <summary>Whether the screen can be seen. While it can't, nothing on it is kept up to date.</summary>
    public void SetCommunityVisible(bool visible)
    {
        if (disposed)
            return;
        viewVisible = visible;
        clock?.Stop();
        clock = visible ? ZorezOruziHttp.Ensure().Run(Ticking()) : null;
        if (!visible)
            ClearRowLikes();
        TrackDetail?.SetVisible(visible);
        if (!visible)
            SongRecordingService.Instance?.InlineCommunityPlayer = false;
        OnPropertyChanged(nameof(ShowMiniPlayer));
    }

    public override void ComeBack()
    {
        if (IsHome && mayHavePublished)
            LoadHome();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed || !disposing)
            return;
        disposed = true;
        clock?.Stop();
        ClearDiscovery();
        ReleaseCollectionCovers();
        request++;
        LeaveCommunity();
        ResetCareerStats(isOver: true);
        Activity.PropertyChanged -= WatchActivity;
        Activity.CloseCommand.Execute();
        ZorezOruziHttp.Ensure().Unmonitor(this);
        collectionsApi.Dispose();
        api.Dispose();
        OnGlobalScreenSizeChanged -= LayoutChanged;
        ResourceImageConverter.OnImageLoaded -= OnImageLoaded;
        if (!ShowCollectionCards)
            SongRecordingService.Instance?.StopPlayback();
        ForgetPortrait();
        base.Dispose(disposing);
    }

    /// <summary>Answers are only taken while this holds.</summary>
    private bool Alive() => !disposed && current() && uid == SongRecordingService.CurrentUid;

    private IEnumerator Ticking()
    {
        while (true)
        {
            TickCommunity();
            yield return Wait.RealSeconds(TickSeconds);
        }
    }

    private void TickCommunity()
    {
        if (!Alive())
        {
            ClearRowLikes();
            ClearTrackCoverScopes();
            collectionsApi.Cancel();
            api.Cancel();
            return;
        }
        OnPropertiesChanged(nameof(DiscoveryInvitationLabel));
        RefreshBrowsePlayback();
        RefreshRowLikes();
        PruneTrackCoverScopes();
        TickHomeArtwork();
        TickPortraits();
        FollowPlayback();
        TickCareerStats();
        if (IsProfile)
            ProfileCatalog?.Tick();
        TrackDetail?.Tick();
        if (IsOnlineProfile)
            OnlineProfile?.Tick();
    }

    private void SetBusy(bool value)
    {
        busy = value;
        OnPropertiesChanged(nameof(IsBusy), nameof(HasMessage), nameof(CanLoadMore), nameof(HasMainAction), nameof(ShowsMessage), nameof(IsBlank), nameof(ShowsHome));
        DiscoverySectionChanged();
        foreach (var command in (ReadOnlySpan<DelegateCommand>)[ShufflePlayCommand, HomeCommand, RefreshCommand, LoadMoreCommand])
            command.RaiseCanExecuteChanged();
    }

    private void SetMessage(string text)
    {
        Message = text;
        OnPropertiesChanged(nameof(Message), nameof(HasMessage), nameof(ShowsMessage), nameof(IsBlank), nameof(ShowsHome));
    }

    /// <summary>Begins a load.</summary>
    /// <returns>Whether its answer is still wanted.</returns>
    private Func<bool> Begin(string message)
    {
        var own = ++request;
        SetBusy(true);
        SetMessage(message);
        return () => Alive() && request == own;
    }

    private void ShowFailure<T>(RecordingApiResult<T> answer) where T : class => SetMessage(Failure(answer.Status, answer.ErrorCode, answer.RetryAfterSeconds));

    /// <summary>What the player is told of a call that failed. The server may want to be left alone for a while.</summary>
    private string Failure(long status, string? code, double retry)
    {
        if (status == 429)
            retry = Math.Max(5, retry);
        if (retry > 0)
            retryAfter = FrameClock.Real + retry;
        // Without a network there is no token either.
        if (!Machine.Device.IsOnline)
            status = 0;
        return (status, code) switch
        {
            (401, _) => "Your connection expired. Reopen ZorezOruzi to try again.",
            (429, _) => "ZorezOruzi is busy. Please wait a moment, then refresh.",
            (_, "ZOREZORUZI_DISABLED") => "ZorezOruzi is unavailable right now.",
            (404, _) => "This collection is no longer available. Go back and refresh.",
            (0, _) => "Couldn’t connect. Check your connection and refresh.",
            _ => "Couldn’t load ZorezOruzi. Refresh to try again.",
        };
    }
}
