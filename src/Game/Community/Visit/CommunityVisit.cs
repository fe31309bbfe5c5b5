namespace KEL;

/// <summary>
/// A stay on the music platform, for one account and one career: who signs in or out gets another. Each part of it has one job.
/// An answer that comes after its end is dropped.
/// </summary>
internal sealed class CommunityVisit : IDisposable
{
    public const string Connecting = "Connecting to ZorezOruzi…";

    private readonly Func<bool> isCareerCurrent;
    private readonly Action changed;
    private bool isOver;

    /// <param name="uid">None until somebody is signed in: pages can be opened, and wait.</param>
    /// <param name="changed">Something here is to be shown anew.</param>
    /// <param name="leave">Leaves the platform.</param>
    public CommunityVisit(MainViewModel? main, string? uid, Func<bool> isCareerCurrent, Action changed, Action leave)
    {
        (Main, Uid, this.isCareerCurrent, this.changed) = (main, uid, isCareerCurrent, changed);
        (Loading, Pages, CollectionCards, DiscoveryCards, TrackCards) = (new(this), new(this, leave), new(this), new(this), new(this));
        (Hearts, Player, Report, Streams, Profile) = (new(this), new(this), new(this), new(this), new(this));
        Home = new CollectionsHome(this);
    }

    public MainViewModel? Main { get; }
    public string? Uid { get; }
    public bool IsSignedIn => !string.IsNullOrEmpty(Uid);
    public ZorezOruziApi Api { get; } = new();
    public ZorezOruziCollectionsApi CollectionsApi { get; } = new();

    public CommunityLoading Loading { get; }
    public CommunityPages Pages { get; }

    public CommunityHome Home { get; private set; }
    public CommunitySection? Section { get; private set; }
    public CommunityList? List { get; private set; }
    public TrackPage? Track { get; private set; }
    public OwnProfile Profile { get; }

    public CollectionCards CollectionCards { get; }
    public DiscoveryCards DiscoveryCards { get; }
    public TrackCards TrackCards { get; }
    public TrackHearts Hearts { get; }
    public MiniPlayer Player { get; }
    public TrackReport Report { get; }
    public CareerStreams Streams { get; }

    /// <summary>The screen can be seen. While it can't, nothing on it is kept up to date.</summary>
    public bool IsVisible
    {
        get;
        set
        {
            field = value;
            if (!value)
            {
                Hearts.Clear();
                SongRecordingService.Instance?.InlineCommunityPlayer = false;
            }
            Track?.Detail?.SetVisible(value);
        }
    } = true;

    /// <summary>Opens the page again that waits for somebody to sign in; none when the home does as well.</summary>
    public Action<CommunityVisit>? WaitingPage => Pages.IsProfile ? next => next.Pages.GoToProfile() : List?.Reopen;

    /// <summary>Answers are only taken while this holds.</summary>
    public bool IsAlive => !isOver && isCareerCurrent() && Uid == SongRecordingService.CurrentUid;

    /// <summary>Figures that were drawn for one account and career aren't shown to another.</summary>
    public string PictureKey => $"{Uid}|{Attributes.gameID}";

    public void Changed() => changed();

    public void Tick()
    {
        if (!IsAlive)
        {
            Hearts.Clear();
            TrackCards.ReleaseCovers();
            CollectionsApi.Cancel();
            Api.Cancel();
            return;
        }
        Player.Tick();
        Hearts.Tick();
        TrackCards.Tick();
        Home.Tick();
        DiscoveryCards.Tick();
        Track?.Tick();
        Streams.Tick();
        Profile.Tick();
    }

    /// <summary>Whatever is still on its way for the page comes too late.</summary>
    public void Interrupt()
    {
        Home.Interrupt();
        List?.Interrupt();
        Loading.Stop();
        CollectionsApi.Cancel();
        Api.Cancel();
    }

    public void Show(CommunitySection section)
    {
        Section?.Dispose();
        Section = section;
        Forget();
        Pages.Show(CommunityPage.Section);
    }

    public void Show(CommunityList list)
    {
        Forget();
        List = list;
        Pages.Show(CommunityPage.List);
    }

    public void Show(TrackPage track)
    {
        Track?.Dispose();
        Track = track;
        Pages.Show(CommunityPage.Track);
    }

    /// <summary>The list that was open last: a collection, a release or an artist.</summary>
    public void Forget()
    {
        List?.Dispose();
        List = null;
    }

    public void CloseTrack()
    {
        Track?.Dispose();
        Track = null;
    }

    /// <summary>Whether the server has just said that it has no collections. Then the home of the platform's first years comes instead.</summary>
    public bool LacksCollections<T>(RecordingApiResult<T> answer) where T : class
    {
        if (answer is not { Status: 404, ErrorCode: "COLLECTION_BROWSE_V2_DISABLED" })
            return false;
        Interrupt();
        Forget();
        Section?.Dispose();
        Section = null;
        Home.Dispose();
        Home = new ClassicHome(this);
        Pages.Show(CommunityPage.Home);
        Home.Load();
        return true;
    }

    /// <summary>A picture from the web has come.</summary>
    public void TakePicture(string address)
    {
        if (!IsAlive)
            return;
        CollectionCards.Refresh(address);
        Home.TakePicture(address);
        foreach (var card in TrackCards.All)
            card.RefreshCover(address);
    }

    public void Dispose()
    {
        if (isOver)
            return;
        if (IsVisible)
            SongRecordingService.Instance?.InlineCommunityPlayer = false;
        Interrupt();
        isOver = true;
        Hearts.Clear();
        Track?.Dispose();
        List?.Dispose();
        Section?.Dispose();
        Home.Dispose();
        Profile.Dispose();
        Streams.Dispose();
        TrackCards.ReleaseCovers();
        CollectionsApi.Dispose();
        Api.Dispose();
        Changed();
    }
}
