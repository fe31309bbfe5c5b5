/*
 * Turns the current visit into properties and commands that the view can bind to. Values are read
 * through the visit field at each access, so nothing has to be copied when IdentityChanged puts
 * another visit there. The properties announce nothing themselves: a part of the visit calls
 * Changed, and ShowAnew then announces them all and tests again the commands kept in the commands
 * list. Commands are made at first use and outlive visits, which is why their lambdas read the
 * field at each press. The activity overlay comes before the page in the title, back and refresh.
 */
using System.Collections.ObjectModel;

namespace KEL;

// What the screen shows of a visit, and its buttons. Each leads to the part whose job it is.
public sealed partial class ZorezOruziViewModel
{
    /// <summary>
    /// The three CollectionCharacter properties pass this same width, so that their scale and
    /// offsets belong to one placement.
    /// </summary>
    private const double HeroWidth = 200;

    // For pages that aren't open
    private static readonly ObservableCollection<ZorezOruziCollectionCard> noCollections = [];
    /// <summary>
    /// Shared by all screens and given out whenever a page is closed, so nothing may ever be added
    /// to these: an item would appear on each page that isn't open.
    /// </summary>
    private static readonly ObservableCollection<ZorezOruziDiscoveryArtistCard> noArtists = [];
    private static readonly ObservableCollection<ZorezOruziDiscoveryRow> noRows = [];
    private static readonly ObservableCollection<ZorezOruziShelf> noShelves = [];
    private static readonly ObservableCollection<ZorezOruziCard> noTracks = [];

    // The page in front
    public bool IsHome => visit.Pages.IsHome;
    /// <summary>
    /// Holds for an artist's page and for the player's own release too, as both are lists.
    /// ShowsCollection and IsPublicArtist tell the artist from the rest.
    /// </summary>
    public bool IsCollection => visit.Pages.IsList;
    public bool IsSection => visit.Pages.IsSection;
    public bool IsTrack => visit.Pages.IsTrack;
    public bool IsProfile => visit.Pages.IsProfile;
    public bool IsOnlineProfile => visit.Pages.IsEditor;

    /// <summary>The party is for what is played there; a form, news and figures leave the player where they are.</summary>
    public string? Place => IsActivityOpen || IsProfile || IsOnlineProfile || IsReportVisible || IsBlank ? null : "playlist";
    public string Title => IsActivityOpen ? "Activity" : visit.Pages.Title;
    public bool IsBusy => visit.Loading.IsBusy;
    public string Message => visit.Loading.Message;

    /// <summary>The home says by its empty rows that it is loading.</summary>
    public bool HasMessage => Message != "" && !(IsHome && IsBusy);

    /// <summary>The message stands above what the page shows.</summary>
    public bool ShowsMessage => HasMessage && !IsBlank && !IsActivityOpen;

    /// <summary>The page has only its message: nothing is there, or nothing could be read.</summary>
    public bool IsBlank => !IsBusy && Message != "" && visit.Pages.IsEmpty;
    public string BlankPress => IsTrack ? "Try again" : "Refresh";

    public DelegateCommand BackCommand => field ??= new(GoBack);
    /// <summary>
    /// Made through Command, so ShowAnew tests it again whenever loading begins or ends.
    /// ProfileCommand has no such test and can be pressed during a load, which GoToProfile then
    /// interrupts.
    /// </summary>
    public DelegateCommand RefreshCommand => field ??= Command(Refresh, () => !IsBusy);
    public DelegateCommand HomeCommand => field ??= Command(() => visit.Pages.Leave(visit.Pages.GoHome), () => !IsBusy);
    public DelegateCommand ProfileCommand => field ??= new(() => visit.Pages.Leave(visit.Pages.GoToProfile));
    public DelegateCommand CreateCommand => field ??= new(() => visit.Pages.Leave(Publish));
    public DelegateCommand SampleCommand => field ??= new(() => visit.Pages.Leave(MakeSample));

    /// <summary>The game's own page of the platform: what it has played of the player's songs.</summary>
    public DelegateCommand FiguresCommand => field ??= new(Show.ShowZorezOruzi);

    // The home
    public bool ShowCollectionCards => visit.Home is CollectionsHome;
    /// <summary>
    /// At most one of this and ShowFlatCollections holds. With a ClassicHome both are false and
    /// only Sections has rows. The kind of home can change during a visit, when LacksCollections
    /// replaces it.
    /// </summary>
    public bool ShowDiscoverySections => visit.Home is CollectionsHome { IsGrouped: true };
    public bool ShowFlatCollections => visit.Home is CollectionsHome { IsGrouped: false };
    public ObservableCollection<ZorezOruziCollectionCard> Collections => (visit.Home as CollectionsHome)?.Collections ?? noCollections;
    public ObservableCollection<ZorezOruziDiscoveryRow> DiscoverySections => (visit.Home as CollectionsHome)?.Rows ?? noRows;
    public ObservableCollection<ZorezOruziShelf> Sections => (visit.Home as ClassicHome)?.Shelves ?? noShelves;
    /// <summary>
    /// Kept by the home object, so the position survives a look at other pages and starts anew with
    /// another home.
    /// </summary>
    public double HomeScrollOffset { get => visit.Home.Scroll; set => visit.Home.Scroll = value; }
    public double DiscoveryCardWidth => 108;
    /// <summary>
    /// Half the usable width after 60 units are taken off, kept within 108 and 160. Without safe
    /// areas a width of 360 gives 150, while 400 would give 170 and is held at 160. LayoutChanged
    /// announces it when the screen size changes.
    /// </summary>
    public double FeaturedCardWidth => Math.Clamp((ScreenWidth - SafeAreaLeft - SafeAreaRight - 60) * 0.5, 108, 160);
    /// <summary>
    /// Without safe areas a height of 800 gives 672 / 3.5 - 88 = 104. A height of 600 would give
    /// about 47 and is raised to 52; 1000 would give about 161 and is held at 140.
    /// </summary>
    public double CoverTileSize => Math.Clamp((ScreenHeight - SafeAreaTop - SafeAreaBottom - 128) / 3.5 - 88, 52, 140);

    /// <summary>The home appears when all of it is there.</summary>
    public bool ShowsHome => !IsBusy && !IsBlank;

    /// <summary>New releases on the home, the collection's tracks on its page.</summary>
    public bool HasMainAction => !IsActivityOpen && ((IsHome && ShowCollectionCards && !IsBusy && visit.Home.HasContent) || ShowShufflePlay);
    public DelegateCommand PlayNewReleasesCommand => field ??= new(StartSceneShuffle);

    // All of one row of it
    public string SectionTitle => visit.Section?.Title ?? CollectionSection.Unnamed;
    public string? SectionDescription => visit.Section?.Description;
    public bool HasSectionDescription => !string.IsNullOrEmpty(SectionDescription);
    public ObservableCollection<ZorezOruziCollectionCard> SectionCollections => visit.Section?.Collections ?? noCollections;
    public ObservableCollection<ZorezOruziDiscoveryArtistCard> DiscoverySectionArtists => visit.Section?.Artists ?? noArtists;
    public ObservableCollection<ZorezOruziCard> DiscoverySectionTracks => visit.Section?.Tracks ?? noTracks;
    /// <summary>
    /// The page is tested as well as the kind of section, because the visit keeps its section while
    /// a list or track is in front.
    /// </summary>
    public bool IsCollectionSection => IsSection && visit.Section is CollectionSection;
    public bool IsDiscoverySection => IsSection && visit.Section is DiscoverySection;
    public bool IsArtistDiscoverySection => IsSection && visit.Section is DiscoverySection { IsArtists: true };
    public bool IsFavoriteDiscoverySection => IsSection && visit.Section is DiscoverySection { IsArtists: false };
    public bool CanLoadMoreDiscovery => IsSection && visit.Section is DiscoverySection { CanLoadMore: true };
    public DelegateCommand LoadMoreDiscoveryCommand => field ??= Command(() => (visit.Section as DiscoverySection)?.LoadMore(), () => CanLoadMoreDiscovery);
    /// <summary>
    /// Reads 0 without a section, and a value set then is dropped.
    /// </summary>
    public double SectionScrollOffset { get => visit.Section?.Scroll ?? 0; set => visit.Section?.Scroll = value; }

    // A list of tracks
    public bool ShowsCollection => IsCollection && !IsPublicArtist;
    public string CollectionTitle => visit.List?.Title ?? "Collection";
    public ObservableCollection<ZorezOruziCard> CollectionTracks => visit.List?.Tracks ?? noTracks;
    public double CollectionScrollOffset { get => visit.List?.Scroll ?? 0; set => visit.List?.Scroll = value; }
    /// <summary>
    /// Asks the list alone, not the page in front, so it can still hold while a track is shown over
    /// the list.
    /// </summary>
    public bool CanLoadMore => visit.List is { CanLoadMore: true };
    public DelegateCommand LoadMoreCommand => field ??= Command(() => visit.List?.LoadMore(), () => CanLoadMore);

    public bool IsV2Collection => IsCollection && Curated is not null;
    public bool ShowShufflePlay => IsCollection && Curated is { CanShuffle: true };
    /// <summary>
    /// While something loads the button stays visible but can't be pressed, since only the command
    /// tests IsBusy.
    /// </summary>
    public DelegateCommand ShufflePlayCommand => field ??= Command(() => Curated?.Shuffle(), () => ShowShufflePlay && !IsBusy);
    public string CollectionArtwork => ZorezOruziCollectionArtwork.KeyOf(Curated?.Known);
    public string? CollectionCover => ZorezOruziCollectionArtwork.AddressOf(Curated?.Known);
    public bool IsCollectionArtworkReady => Curated?.Cover is { IsReady: true };
    public ImageSource? CollectionPreferredCover => Curated?.Cover?.Song;
    public ImageSource? CollectionCharacterCover => Curated?.Cover?.Figure;
    public bool HasCollectionCharacterCover => CollectionCharacterCover is not null;
    public double CollectionCharacterScale => ZorezOruziCollectionArtwork.Placement(Curated?.Known, HeroWidth).Scale;
    public double CollectionCharacterX => ZorezOruziCollectionArtwork.Placement(Curated?.Known, HeroWidth).X;
    public double CollectionCharacterY => ZorezOruziCollectionArtwork.Placement(Curated?.Known, HeroWidth).Y;
    /// <summary>
    /// None for an artist's page or any other kind of list. The artwork, cover and shuffle
    /// properties all go through here, so they fall back together.
    /// </summary>
    private CuratedCollection? Curated => visit.List as CuratedCollection;

    // An artist
    public bool IsPublicArtist => IsCollection && Artist is not null;
    public ZorezOruziArtistCatalog? PublicArtistCatalog => Artist?.Catalog;
    public string? PublicArtistAvatar => Artist?.AvatarAddress;
    public ImageSource? PublicAvatar => Artist?.Avatar;
    public ImageSource? PublicCover => Artist?.Cover;
    public string? PublicBio => Artist?.Bio;
    public string? PublicHandle => Artist?.Handle;
    private ArtistPage? Artist => visit.List as ArtistPage;

    // The player's own page
    public string ArtistName => visit.Profile.Figure?.Name ?? OwnProfile.Unnamed;
    public ImageSource? Portrait => visit.Profile.Figure?.Portrait;
    public ImageSource? ProfileBanner => visit.Profile.Figure?.Banner;

    /// <summary>The figure stands before the banner.</summary>
    public bool ShowPortrait => visit.Profile.Figure is { IsBeforeBanner: true };
    public ZorezOruziArtistCatalog? ProfileCatalog => visit.Profile.Catalog;
    public ObservableCollection<ZorezOruziCard> TopTracks => visit.Profile.TopTracks;
    public ObservableCollection<ZorezOruziCard> Albums => visit.Profile.Releases;
    public ImageSource? OwnAvatar => visit.Profile.Avatar;
    public ImageSource? OwnCover => visit.Profile.Cover;
    public string? OwnBio => visit.Profile.Bio;
    public string? OwnHandle => visit.Profile.Handle;
    public bool HasOwnAvatar => OwnAvatar is not null;
    /// <summary>
    /// The avatar of the online profile comes first and the career figure's portrait stands in for
    /// it; none when both are missing. ProfileCover chooses between cover and banner in the same
    /// way.
    /// </summary>
    public ImageSource? ProfileFace => OwnAvatar ?? Portrait;
    public ImageSource? ProfileCover => OwnCover ?? ProfileBanner;
    public bool CanShowOwnProfileEdit => visit.Profile.CanEdit;
    public ZorezOruziProfilesViewModel? OnlineProfile => visit.Profile.Editor;
    public DelegateCommand OnlineProfileCommand => field ??= new(() => visit.Profile.Edit());

    // A track, and what plays meanwhile
    public ZorezOruziTrackViewModel? TrackDetail => visit.Track?.Detail;
    /// <summary>
    /// Playback moves on without a call to Changed, so Ticking announces the mini player's
    /// properties at each tick. A new one has to be added to its list there, or it is only renewed
    /// by the next ShowAnew.
    /// </summary>
    public bool ShowMiniPlayer => visit.Player.IsShown;
    public ZorezOruziCard? MiniLikeCard => visit.Hearts.Mini;
    public string MiniTitle => visit.Player.Title;
    public string MiniSubtitle => visit.Player.Subtitle;
    public string MiniPlayIcon => visit.Player.IsPlaying ? ZorezOruziCard.PauseGlyph : ZorezOruziCard.PlayGlyph;
    public string MiniPlayLabel => visit.Player.IsPlaying ? "Pause" : "Play";
    public bool CanToggleMiniPlayer => visit.Player.CanToggle;
    public bool CanOpenMiniTrack => visit.Player.CanOpenTrack;
    public bool CanOpenMiniArtist => visit.Player.CanOpenArtist;
    public DelegateCommand MiniPlayCommand => field ??= Command(() => visit.Player.Toggle(), () => CanToggleMiniPlayer);
    public DelegateCommand MiniDetailsCommand => field ??= Command(() => visit.Player.OpenTrack(), () => CanOpenMiniTrack);
    public DelegateCommand MiniArtistCommand => field ??= Command(() => visit.Player.OpenArtist(), () => CanOpenMiniArtist);

    // A report
    public bool IsReportVisible => visit.Report.IsOpen;
    public bool CanReport => visit.Report.CanSend;
    public string? ReportTitle => visit.Report.Title;
    public DelegateCommand CloseReportCommand => field ??= new(() => visit.Report.Close());

    /// <summary>Gets the reason.</summary>
    public DelegateCommand SubmitReportCommand
    {
        get
        {
            // Command takes only actions without a parameter, so this one is built and added by
            // hand. Left out of the list, it wouldn't be tested again when CanReport changes. A
            // parameter that isn't a string reaches Send as null.
            if (field is null)
                commands.Add(field = new(reason => visit.Report.Send(reason as string), _ => CanReport));
            return field;
        }
    }

    // What the player's songs were streamed in the career
    public string CareerSyncStatus => visit.Streams.Status;
    public bool HasCareerSyncStatus => CareerSyncStatus != "";

    /// <summary>Beside the songs of the player's own release: whether their figures have reached the platform.</summary>
    public bool ShowsCareerSync => visit.List is CareerRelease && HasCareerSyncStatus;
    public bool CanReconcileCareerSync => visit.Streams.CanReconcile;

    /// <summary>The player says that this save is the right one.</summary>
    public DelegateCommand ReconcileCareerSyncCommand => field ??= Command(ZorezOruziCareerStatsRuntime.ReconcileCurrentSave, () => CanReconcileCareerSync);

    // What listeners did lies over the page
    public ZorezOruziActivityViewModel Activity => ZorezOruziActivityRuntime.Model;
    /// <summary>
    /// The model is shared and doesn't belong to the visit, so another account signing in doesn't
    /// close it here. WatchActivity passes on changes of IsOpen and HasUnread; Dispose closes it
    /// with the screen.
    /// </summary>
    public bool IsActivityOpen => Activity.IsOpen;
    public bool HasNews => Activity is { IsOpen: true, HasUnread: true };
    public ZorezOruziTastemakerInboxViewModel TastemakerActivity => ZorezOruziTastemakerRuntime.Inbox;
    public string DiscoveryInvitationLabel => ZorezOruziTastemakerRuntime.DiscoveryInvitationLabel;

    public DelegateCommand OpenActivityCommand => field ??= new(() =>
    {
        Activity.OpenCommand.Execute();
        TastemakerActivity.Refresh();
    });

    public DelegateCommand TastemakerCommand => field ??= new(() =>
    {
        ZorezOruziTastemakerRuntime.RequestPreparation(null);
        // Say changes the message only: a running load goes on, and its own closing message may
        // replace this one.
        visit.Loading.Say("Tastemaker invitations may replace an upcoming game event when a preview is ready.");
    });

    private void GoBack()
    {
        // The activity lies over the page, so the first press closes it and leaves the page
        // beneath as it was.
        if (IsActivityOpen)
            Activity.CloseCommand.Execute();
        else
            visit.Pages.GoBack();
    }

    private void Refresh()
    {
        // Without an account there is nothing to load, so refreshing tries to connect again.
        // Connect sets IsBusy, which keeps the button off until an answer ends it.
        if (IsActivityOpen)
            Activity.RefreshCommand.Execute();
        else if (visit.IsSignedIn)
            visit.Pages.Refresh();
        else
            Connect();
    }

    private void Publish()
    {
        // Tested here and not by the command, because the profile editor may be asked first and
        // the visit can end before this runs. The press then does nothing.
        if (!visit.IsAlive || ZorezOruziGuestRecoveryRuntime.BlocksWrites)
            return;
        // Marked before the picker opens, whether or not a song is published in the end. ComeBack
        // or ReturnTo then loads the home again.
        visit.Home.IsOutdated = true;
        main?.ShowPublishSongPicker();
    }

    private void MakeSample()
    {
        // IsOutdated is left alone, so making a sample doesn't cause the home to load again.
        if (visit.IsAlive)
            main?.ShowSampleCreationDialog(-1, "", "", 0);
    }
}
