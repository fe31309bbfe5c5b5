/*
 * Builds the home from the server's collections and holds the steps that the other pages share.
 * LoadHome picks the newer or the older home; ShowCollectionsHome releases the old cards and then
 * fills either the flat list or rows, with the discovery shelves added to them. When an answer
 * says that the newer kind is turned off, BrowseDisabled resets the state and loads the older home
 * instead. InvalidateBrowse makes outstanding work unwanted, ResetCollections also empties the
 * lists, and BrowseChanged announces the computed properties. Links from the server are followed
 * only if they match the ids and paths expected here.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The home: rows of collections, new artists and loved tracks.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const int MostReleaseArtists = 2;

    /// <summary>The server has no collections: the home is the one of the platform's first years.</summary>
    private bool v2Disabled;

    /// <summary>The home has rows, not one flat list.</summary>
    private bool groupedHome;

    public ObservableCollection<ZorezOruziCollectionCard> Collections { get; } = [];
    public ObservableCollection<ZorezOruziDiscoveryRow> DiscoverySections { get; } = [];
    public bool ShowCollectionCards => !v2Disabled;
    public bool ShowDiscoverySections => ShowCollectionCards && groupedHome;
    public bool ShowFlatCollections => ShowCollectionCards && !groupedHome;
    public double DiscoveryCardWidth => 108;
    /// <summary>
    /// Half of what is left after 60 for spacing, kept from 108 to 160. Without safe areas, a width
    /// of 320 gives 130, while 400 gives 170 and is cut to 160.
    /// </summary>
    public double FeaturedCardWidth => Math.Clamp((ScreenWidth - SafeAreaLeft - SafeAreaRight - 60) * 0.5, 108, 160);
    /// <summary>
    /// Sized so that about three and a half rows fit, each with 88 beside the cover. Without safe
    /// areas, a height of 800 gives 672 / 3.5 - 88 = 104; a height of 600 gives about 47 and is
    /// raised to 52.
    /// </summary>
    public double CoverTileSize => Math.Clamp((ScreenHeight - SafeAreaTop - SafeAreaBottom - 128) / 3.5 - 88, 52, 140);

    /// <summary>It was read once: a visit may begin on another page.</summary>
    private bool HasHome => Collections.Count + DiscoverySections.Count + Sections.Count > 0;

    /// <summary>Everything appears together.</summary>
    public bool ShowsHome => !busy && !IsBlank;

    private IEnumerable<ZorezOruziCollectionCard> BrowseCards => [.. Collections, .. DiscoverySections.SelectMany(row => row.Items), .. SectionCollections];

    private void LoadHome()
    {
        if (!Alive() || busy || FrameClock.Real < retryAfter)
            return;
        if (ShowCollectionCards)
            LoadCollectionsHome();
        else
            LoadClassicHome();
    }

    private void LoadCollectionsHome()
    {
        collectionsApi.Cancel();
        var isWanted = Begin("Loading collections…");
        collectionsApi.Home(uid, answer =>
        {
            if (!isWanted() || !IsHome || BrowseDisabled(answer))
                return;
            // Either sections or a flat list will do. A home that calls its layout sections but
            // brings none is a failure, even if it has a flat list.
            if (answer is { Succeeded: true, Value: { schema_version: 2 } home } && (home.sections is not null || (home.collections is not null && home.home_layout != "sections")))
            {
                ShowCollectionsHome(home);
                return;
            }
            SetBusy(false);
            ShowFailure(answer);
        });
    }

    private void ShowCollectionsHome(ZorezOruziCollectionsHome home)
    {
        mayHavePublished = false;
        ReleaseCollectionCovers();
        // ClearDiscovery finds covers through the rows, so the rows are cleared only afterwards.
        ClearDiscovery();
        Collections.Clear();
        DiscoverySections.Clear();
        // Must come before the cards are added, because AddCard starts loading artwork;
        // EndHomeArtwork closes the same batch once they are all in.
        var artwork = BeginHomeArtwork();
        if (home.sections is null)
            AddCollectionCards(Collections, home.collections);
        else
            AddSections(home.sections);
        AddDiscoveryShelves(home.discovery_shelves);
        // Decided after the shelves are in, as a flat answer with at least one discovery row also
        // counts as grouped.
        groupedHome = home.sections is not null || DiscoverySections.Count > 0;
        BrowseChanged();
        SetMessage(groupedHome ? DiscoverySections.Count > 0 ? "" : NoCollections : Collections.Count > 0 ? "" : NoCollections);
        EndHomeArtwork(artwork);
    }

    private const string NoCollections = "No collections yet.";

    private void AddSections(ZorezOruziDiscoverySection?[] sections)
    {
        // Of sections with the same id the first one stays. Fresh releases go to the front, and
        // the stable sort keeps the rest in the server's order.
        foreach (var section in sections.OfType<ZorezOruziDiscoverySection>().Where(section => PlatformId.IsValid(section.section_id)).DistinctBy(section => section.section_id).OrderBy(section => section.section_id != FreshReleases))
        {
            var (id, title) = (section.section_id!, section.title ?? "Collections");
            var path = SectionPath(id);
            var row = new ZorezOruziDiscoveryRow
            {
                Id = id, Title = title, Description = section.description, IsFeatured = section.layout == "featured" || HasReleases(section),
                ShowSeeAll = section is { has_more: true, view_all: { screen: "zorezoruzi_section" } all } && all.section_id == id && all.metadata_path == path,
                SeeAllCommand = new DelegateCommand(() => OpenSection(id, path, title, section.description)),
            };
            AddCollectionCards(row.Items, ItemsOf(section));
            // A section without a usable card leaves no empty row behind.
            if (row.Items.Count > 0)
                DiscoverySections.Add(row);
        }
    }

    private static bool HasReleases(ZorezOruziDiscoverySection section) => section is { section_id: FreshReleases, release_layout: "two-up" };

    /// <summary>
    /// Release items are used only for the two-up layout and fall back to the plain items when they
    /// are null; an empty array doesn't fall back.
    /// </summary>
    private static ZorezOruziCollection?[]? ItemsOf(ZorezOruziDiscoverySection section) => HasReleases(section) ? section.release_items ?? section.items : section.items;

    /// <summary>Of single releases only two have room, by different artists; whatever follows a third is left out.</summary>
    private void AddCollectionCards(ObservableCollection<ZorezOruziCollectionCard> list, ZorezOruziCollection?[]? items)
    {
        // Both sets belong to one call, so the same collection may appear in two rows.
        var (seen, artists) = (new HashSet<string>(), new HashSet<string>());
        foreach (var item in items ?? [])
        {
            if (item is null || !PlatformId.IsValid(item.collection_id) || !seen.Add(item.collection_id!))
                continue;
            if (item.item_type == "track")
            {
                // A second release by an artist already shown is skipped before the limit is
                // tested, so it doesn't end the list.
                if (!IsRelease(item) || artists.Contains(item.track!.artist!.artist_id!))
                    continue;
                // With tracks by A, A, B, C and then a collection, A and B get cards, the second A
                // is skipped, and C ends the list, so the collection isn't added either.
                if (artists.Count == MostReleaseArtists)
                    return;
                artists.Add(item.track.artist.artist_id!);
            }
            else if (item.item_type != "collection")
            {
                continue;
            }
            AddCard(list, item);
        }
    }

    private static bool IsRelease(ZorezOruziCollection item) =>
        ZorezOruziTrack.IsValid(item.track) && PlatformId.IsPathGuid(item.track.artist!.artist_id) && LeadsTo(item.track, item.navigation?.screen, item.navigation?.track_id, item.navigation?.recording_version_id);

    /// <summary>Whether a card really opens the track that it shows.</summary>
    private static bool LeadsTo(ZorezOruziTrack track, string? screen, string? id, string? version) =>
        PlatformId.IsPathGuid(track.track_id) && PlatformId.IsPathGuid(track.recording_version_id) && (screen, id, version) == ("zorezoruzi_track", track.track_id, track.recording_version_id);

    private void AddCard(ObservableCollection<ZorezOruziCollectionCard> list, ZorezOruziCollection item)
    {
        var card = new ZorezOruziCollectionCard
        {
            Collection = item, Artwork = ZorezOruziCollectionArtwork.KeyOf(item), Cover = ZorezOruziCollectionArtwork.AddressOf(item),
            OpenCommand = new DelegateCommand(() =>
            {
                if (item.item_type == "track")
                    OpenTrack(item.track);
                else
                    OpenV2Collection(item.collection_id, item.navigation?.metadata_path, preferSongCover: IsWithSongCover(item));
            }),
        };
        list.Add(card);
        LoadArtworkOf(card);
    }

    private static bool IsWithSongCover(ZorezOruziCollection? collection) => collection?.artwork_preference == "song-cover";

    /// <summary>Whether the server has just said that it has no collections. Then the older home comes instead.</summary>
    private bool BrowseDisabled<T>(RecordingApiResult<T> answer) where T : class
    {
        // This asks and acts at once. On true the home has already been reset and is loading
        // again, so a callback must return without touching the page.
        if (answer is not { Status: 404, ErrorCode: "COLLECTION_BROWSE_V2_DISABLED" })
            return false;
        ResetCollections();
        // Has to follow ResetCollections, which sets the flag back to false; the other way round
        // LoadHome would ask for the collections again.
        v2Disabled = true;
        // LoadHome returns while busy, so the request that has just failed must be ended first.
        SetBusy(false);
        SetPage(Page.Home);
        LoadHome();
        return true;
    }

    /// <summary>Whatever is still on its way for these pages comes too late.</summary>
    private void InvalidateBrowse()
    {
        StopHomeArtwork();
        DropHeroCover();
        sceneShuffleRequested = false;
        // Work that remembered the old number, such as the message callback of ShuffleCollection,
        // sees that it is out of date. Busy isn't ended here, so callers that start a new load do
        // that themselves.
        request++;
        collectionsApi.Cancel();
        api.Cancel();
        BrowseChanged();
    }

    private void ResetCollections()
    {
        // Comes before the rows are cleared, for it releases their covers.
        ClearDiscovery();
        StopHomeArtwork();
        ReleaseCollectionCovers();
        collectionsApi.Cancel();
        Collections.Clear();
        DiscoverySections.Clear();
        SectionCollections.Clear();
        ForgetCollection();
        (groupedHome, collectionFromSection, v2Disabled, preferCollectionSongCover) = (false, false, false, false);
        (sectionId, sectionPath, HomeScrollOffset, SectionScrollOffset) = (null, null, 0, 0);
        BrowseChanged();
    }

    private void BrowseChanged()
    {
        // These properties are mostly computed from fields and raise nothing themselves. A new one
        // that depends on the same state belongs in this list, or the view keeps its old value.
        OnPropertiesChanged(
            nameof(ShowCollectionCards), nameof(ShowDiscoverySections), nameof(ShowFlatCollections), nameof(IsSection), nameof(SectionTitle), nameof(SectionDescription), nameof(HasSectionDescription),
            nameof(IsV2Collection), nameof(IsCollectionArtworkReady), nameof(CollectionCover), nameof(CollectionArtwork), nameof(ShowShufflePlay),
            nameof(CollectionCharacterCover), nameof(HasCollectionCharacterCover), nameof(CollectionCharacterScale), nameof(CollectionCharacterX), nameof(CollectionCharacterY),
            nameof(CollectionPreferredCover), nameof(CollectionTitle), nameof(Title), nameof(HasMainAction), nameof(ShowsCareerSync));
        ShufflePlayCommand.RaiseCanExecuteChanged();
    }

    private void LayoutChanged() => OnPropertiesChanged(nameof(CoverTileSize), nameof(FeaturedCardWidth));

    /// <summary>A track as every list of the platform shows it.</summary>
    private ZorezOruziCard Card(ZorezOruziTrack track)
    {
        var card = new ZorezOruziCard
        {
            Track = track, TrackId = track.track_id!, RecordingVersionId = track.recording_version_id, Title = track.title,
            Subtitle = ZorezOruziHandles.ArtistLabel(track.artist?.display_name, track.artist?.handle), Cover = SafeCover(track.cover_url), Plays = ZorezOruziPlayCountDisplay.Text(track),
            CanPlay = track.playback_available, Icon = track.playback_available ? ZorezOruziCard.PlayGlyph : ZorezOruziCard.NoteGlyph,
            OpenCommand = new DelegateCommand(() => OpenTrack(track)), DetailsCommand = new DelegateCommand(() => OpenTrackDetails(track), Alive),
            PlayCommand = new DelegateCommand(() => PlayTrackInline(track), () => Alive() && track.playback_available),
            ArtistCommand = new DelegateCommand(() => OpenArtist(track.artist?.artist_id)),
        };
        // Set after the card exists, because the command hands over the card itself.
        card.ReportCommand = new DelegateCommand(() => OpenReport(card));
        // Starts loading the cover right away, so a card that is dropped later should go through
        // ReleaseCardCover.
        LoadCardCover(card, track);
        return card;
    }
}
