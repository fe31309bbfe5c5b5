/*
 * Shows two kinds of discovery shelf, artists and tracks, first as short rows on the home and then
 * as a page of their own. AddDiscoveryShelves builds the rows and hands its shelf to
 * OpenDiscoverySection as a preview, so the page starts with known cards and goes on from their
 * cursor. LoadDiscoveryPage asks for one page at a time and TakeDiscoveryPage decides whether
 * another may follow. Guards against expired cursors, circles and runs of empty pages keep the
 * paging finite. Cards hold loaded pictures, which must be released before their lists are
 * cleared.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>New artists and loved tracks: a row each on the home, and a page that goes on for as long as the platform has more.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const string NewArtists = "new-artists", FanFavorites = "fan-favorites";
    /// <summary>
    /// Up to 8 entries of a shelf are looked at for the home and 50 for a page; paging gives up on
    /// the third page in a row that adds nothing.
    /// </summary>
    private const int MostOnHome = 8, MostOnPage = 50, MostEmptyPages = 2;

    /// <summary>
    /// Section ids that already have a row on the home, so a second shelf with the same id is
    /// skipped.
    /// </summary>
    private readonly Dictionary<string, ZorezOruziDiscoveryShelf> discoveryPreviews = [];
    private readonly HashSet<string> discoveryCursors = [];
    private string? discoverySectionId, discoveryCursor;
    /// <summary>
    /// The restart flag lets an expired cursor begin the section again once. EmptyDiscoverySection
    /// leaves it set, and ClearDiscoverySection takes it back.
    /// </summary>
    private bool discoveryHasMore, discoveryRestarted;
    private int discoveryEmptyPages;

    public ObservableCollection<ZorezOruziDiscoveryArtistCard> DiscoverySectionArtists { get; } = [];
    public ObservableCollection<ZorezOruziCard> DiscoverySectionTracks { get; } = [];
    public bool IsDiscoverySection => IsSection && discoverySectionId is not null;
    public bool IsArtistDiscoverySection => IsSection && discoverySectionId == NewArtists;
    public bool IsFavoriteDiscoverySection => IsSection && discoverySectionId == FanFavorites;
    public bool IsCollectionSection => IsSection && discoverySectionId is null;
    public bool CanLoadMoreDiscovery => IsDiscoverySection && discoveryHasMore && !busy;
    public DelegateCommand LoadMoreDiscoveryCommand => field ??= new(LoadDiscoveryPage, () => CanLoadMoreDiscovery);

    private void AddDiscoveryShelves(ZorezOruziDiscoveryShelf?[]? shelves)
    {
        // The new rows go right behind genres, or to the end without it. With the rows releases,
        // genres, moods, genres is at 1, so the first shelf goes to 2 and moods moves on to 3. A
        // missing row gives -1, which fails the pattern.
        var place = DiscoverySections.IndexOf(DiscoverySections.FirstOrDefault(row => row.Id == "genres")!) is >= 0 and var genres ? genres + 1 : DiscoverySections.Count;
        foreach (var shelf in (shelves ?? []).OfType<ZorezOruziDiscoveryShelf>().OrderBy(shelf => shelf.order))
        {
            // Comparing the shelf with its own id leaves the other checks to decide: it needs
            // items, and its id and item type must be one of the two known pairs.
            if (!IsShelf(shelf, shelf.section_id) || discoveryPreviews.ContainsKey(shelf.section_id!))
                continue;
            // See all appears only when there is more, the cursor is well formed, and the link
            // names this very section and its expected path.
            var row = new ZorezOruziDiscoveryRow
            {
                Id = shelf.section_id, Title = TitleOf(shelf, shelf.section_id!), Description = shelf.description, IsArtists = shelf.section_id == NewArtists, IsFavorites = shelf.section_id == FanFavorites,
                ShowSeeAll = shelf is { has_more: true, view_all: { screen: "zorezoruzi_discovery_section" } all } && PlatformId.IsPathGuid(shelf.next_cursor)
                    && all.section_id == shelf.section_id && all.metadata_path == SectionPath(shelf.section_id),
                SeeAllCommand = new DelegateCommand(() => OpenDiscoverySection(shelf.section_id!, shelf)),
            };
            // A shelf whose entries are all refused gets no row. It isn't remembered either, so a
            // later shelf with the same id still has its chance.
            if (AddDiscoveryItems(shelf, row.Artists, row.Favorites, MostOnHome) == 0)
                continue;
            discoveryPreviews[shelf.section_id!] = shelf;
            // Moving the place on keeps several shelves in their sorted order.
            DiscoverySections.Insert(place++, row);
        }
    }

    private static bool IsShelf(ZorezOruziDiscoveryShelf? shelf, string? id) =>
        shelf?.items is not null && shelf.section_id == id && (id, shelf.item_type) is (NewArtists, "artist") or (FanFavorites, "track");

    private static string TitleOf(ZorezOruziDiscoveryShelf? shelf, string id) => !string.IsNullOrWhiteSpace(shelf?.title) ? shelf.title : id == NewArtists ? "New on Zorez Oruzi" : "Crowd Favorites";

    /// <returns>How many cards have come.</returns>
    private int AddDiscoveryItems(ZorezOruziDiscoveryShelf shelf, ObservableCollection<ZorezOruziDiscoveryArtistCard> artists, ObservableCollection<ZorezOruziCard> tracks, int maximum)
    {
        // Counts by the growth of the lists, because the two add methods silently refuse entries:
        // 8 entries with one duplicate and one invalid give 6. Callers make sure through IsShelf
        // that items isn't null.
        var before = artists.Count + tracks.Count;
        foreach (var item in shelf.items!.Take(maximum).OfType<ZorezOruziDiscoveryItem>())
        {
            if (item.item_type != shelf.item_type)
                continue;
            if (item.item_type == "artist")
                AddArtist(item, artists);
            else
                AddFavorite(item, tracks);
        }
        return artists.Count + tracks.Count - before;
    }

    private void AddArtist(ZorezOruziDiscoveryItem item, ObservableCollection<ZorezOruziDiscoveryArtistCard> artists)
    {
        // The artist must have a well-formed id, and the navigation must lead to that same artist;
        // otherwise there is no card.
        if (item is not { artist: { artist_id: { } id } artist, navigation: { screen: "zorezoruzi_artist" } way } || !PlatformId.IsPathGuid(id) || way.artist_id != id)
            return;
        if (artists.Any(card => card.Artist.artist_id == id))
            return;
        var card = new ZorezOruziDiscoveryArtistCard
        {
            Artist = artist, PublicTrackCount = item.public_track_count, PortraitRecipe = new() { collection_id = id, cover = item.cover }, OpenCommand = new DelegateCommand(() => OpenArtist(id)),
        };
        artists.Add(card);
        LoadDiscoveryPortrait(card, item);
    }

    private void AddFavorite(ZorezOruziDiscoveryItem item, ObservableCollection<ZorezOruziCard> tracks)
    {
        // Everything is checked before Card is called, since Card already starts loading a cover.
        if (!ZorezOruziTrack.IsValid(item.track) || !item.track.playback_available || !PlatformId.IsPathGuid(item.track.artist!.artist_id))
            return;
        if (!LeadsTo(item.track, item.navigation?.screen, item.navigation?.track_id, item.navigation?.recording_version_id))
            return;
        // Compared by recording version, not by track, so two versions of one track can both be
        // shown.
        if (tracks.Any(shown => shown.RecordingVersionId == item.track.recording_version_id))
            return;
        var card = Card(item.track);
        // Replaces the commands that Card has set: here a tap opens the details, through the check
        // on the page in OpenDiscoveryTrack.
        card.OpenCommand = card.DetailsCommand = new DelegateCommand(() => OpenDiscoveryTrack(item.track));
        tracks.Add(card);
    }

    /// <param name="preview">What the home has shown of it already.</param>
    private void OpenDiscoverySection(string id, ZorezOruziDiscoveryShelf? preview)
    {
        if (!Alive() || !ShowCollectionCards || FrameClock.Real < retryAfter)
            return;
        SectionScrollOffset = 0;
        BeginSection(id, TitleOf(preview, id), preview?.description);
        discoverySectionId = id;
        if (preview is not null)
        {
            // The page starts with the cards of the home and goes on from the preview's cursor, so
            // the first request already asks for what follows them.
            AddDiscoveryItems(preview, DiscoverySectionArtists, DiscoverySectionTracks, MostOnHome);
            (discoveryCursor, discoveryHasMore) = (preview.next_cursor, preview.has_more && PlatformId.IsPathGuid(preview.next_cursor));
        }
        BrowseChanged();
        DiscoverySectionChanged();
        // Without a preview, as on a refresh, the first page has to be fetched. With one, a
        // request is made only if more is known to exist.
        if (preview is null || discoveryHasMore)
            LoadDiscoveryPage();
    }

    /// <summary>
    /// Passing no preview makes the section start from the first page with its default title until
    /// the answer comes.
    /// </summary>
    private void RefreshDiscoverySection() => OpenDiscoverySection(discoverySectionId!, null);

    private void LoadDiscoveryPage()
    {
        if (!Alive() || !IsDiscoverySection || busy || FrameClock.Real < retryAfter)
            return;
        var (id, sent) = (discoverySectionId!, discoveryCursor);
        var isWanted = Begin("");
        collectionsApi.Shelf(SectionPath(id), sent, uid, answer =>
        {
            // The section is compared too, as another one may have been opened while this page was
            // on its way.
            if (!isWanted() || !IsDiscoverySection || discoverySectionId != id || BrowseDisabled(answer))
                return;
            SetBusy(false);
            var hasExpired = answer.Status == 410 || answer.ErrorCode == "INVALID_CURSOR";
            // Emptying the section sets the cursor to null, so the call below asks for the first
            // page. A second expiry, or one for the first page itself, goes to the failure branch
            // instead of round again.
            if (sent is not null && hasExpired && !discoveryRestarted)
            {
                EmptyDiscoverySection();
                discoveryRestarted = true;
                LoadDiscoveryPage();
            }
            else if (answer is { Succeeded: true, Value: { schema_version: 2, shelf: { } shelf } } && IsShelf(shelf, id))
            {
                TakeDiscoveryPage(shelf, id, sent);
            }
            else
            {
                // The cursor stays unusable, so Load more is withdrawn; after other failures it
                // remains and the same page can be tried again.
                if (hasExpired)
                    discoveryHasMore = false;
                ShowFailure(answer);
                DiscoverySectionChanged();
            }
        });
    }

    private void TakeDiscoveryPage(ZorezOruziDiscoveryShelf shelf, string id, string? sent)
    {
        if (sent is not null)
            discoveryCursors.Add(sent);
        var added = AddDiscoveryItems(shelf, DiscoverySectionArtists, DiscoverySectionTracks, MostOnPage);
        // One page with a new card sets the count back to 0. Three empty ones in a row count 1, 2,
        // 3, and 3 is above the limit of 2.
        discoveryEmptyPages = added > 0 ? 0 : discoveryEmptyPages + 1;
        (SectionTitle, SectionDescription, discoveryCursor) = (TitleOf(shelf, id), shelf.description, shelf.next_cursor);
        // Lost also means that the server names a cursor already used. Paging ends then even if
        // has_more is set, and the message asks for a refresh although cards may be on show.
        var isLost = discoveryEmptyPages > MostEmptyPages || (discoveryCursor is not null && discoveryCursors.Contains(discoveryCursor));
        discoveryHasMore = shelf.has_more && !isLost && PlatformId.IsPathGuid(discoveryCursor);
        BrowseChanged();
        DiscoverySectionChanged();
        SetMessage(
            isLost ? "Refresh to see the latest music."
            : DiscoverySectionArtists.Count + DiscoverySectionTracks.Count > 0 ? ""
            : discoveryHasMore ? "More music is available. Tap Load more." : "No music here yet.");
    }

    private void OpenDiscoveryTrack(ZorezOruziTrack track)
    {
        if (!Alive() || !(IsHome || IsFavoriteDiscoverySection))
            return;
        // Clears what an earlier collection or artist page left behind before the details open.
        ForgetCollection();
        OpenTrackDetails(track);
    }

    private void DiscoverySectionChanged()
    {
        OnPropertiesChanged(nameof(IsDiscoverySection), nameof(IsArtistDiscoverySection), nameof(IsFavoriteDiscoverySection), nameof(IsCollectionSection), nameof(CanLoadMoreDiscovery));
        LoadMoreDiscoveryCommand.RaiseCanExecuteChanged();
    }

    /// <summary>The next page is the first one.</summary>
    private void EmptyDiscoverySection()
    {
        // Pictures are released while the lists still lead to their cards; after Clear they could
        // no longer be found here.
        foreach (var card in DiscoverySectionArtists)
            ReleasePortrait(card);
        foreach (var card in DiscoverySectionTracks)
            ReleaseCardCover(card);
        DiscoverySectionArtists.Clear();
        DiscoverySectionTracks.Clear();
        discoveryCursors.Clear();
        (discoveryCursor, discoveryHasMore, discoveryEmptyPages) = (null, false, 0);
    }

    private void ClearDiscoverySection()
    {
        EmptyDiscoverySection();
        (discoverySectionId, discoveryRestarted) = (null, false);
        DiscoverySectionChanged();
    }

    /// <summary>Also what the home shows of it; its rows go with the home.</summary>
    private void ClearDiscovery()
    {
        ClearDiscoverySection();
        // Goes over a copy of the keys, so releasing a portrait may change the dictionary during
        // the loop.
        foreach (var card in discoveryPortraits.Keys.ToArray())
            ReleasePortrait(card);
        // Reads the rows of the home, so callers must clear DiscoverySections after this method
        // and not before.
        foreach (var card in DiscoverySections.SelectMany(row => row.Favorites))
            ReleaseCardCover(card);
        discoveryPreviews.Clear();
    }
}
