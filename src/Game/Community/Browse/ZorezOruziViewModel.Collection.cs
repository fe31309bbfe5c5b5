/*
 * Opens a collection of the newer kind, pages through its tracks, picks its cover and starts its
 * shuffled playback. OpenV2Collection clears the old page, shows a placeholder that has just the
 * id, and lets ShowCollection replace it when the detail arrives; LoadV2Tracks then follows the
 * cursor. The cover is chosen separately, with a generation number that makes older cover loads
 * unwanted. ForgetCollection resets the state of the page and has to run before a new id is set.
 * Most properties here are computed, so BrowseChanged must follow a change of their sources.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>One collection: its cover, its tracks, and all of them shuffled.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const double HeroWidth = 200;

    /// <summary>
    /// Cursors already sent for this collection. LoadV2Tracks stops when the server names one of
    /// them again.
    /// </summary>
    private readonly HashSet<string> catalogCursors = [];

    /// <summary>Where the next tracks are; none at the list's end.</summary>
    private string? cursor;
    private string? collectionId;

    /// <summary>What the server says of the collection. Until then its id alone is known.</summary>
    private ZorezOruziCollection? activeCollection;

    /// <summary>None where it can't be shuffled.</summary>
    private ZorezOruziCollectionPlayback? collectionPlayback;
    private ZorezOruziProfileImageScope? collectionHeroCoverScope;
    /// <summary>
    /// Raised by DropHeroCover; a cover load that remembers an older number is no longer wanted.
    /// </summary>
    private int collectionHeroArtworkGeneration;
    /// <summary>
    /// Outlives ForgetCollection on purpose of the flow: opening the same collection again passes
    /// no preference, and this keeps the one from the card.
    /// </summary>
    private bool preferCollectionSongCover;

    /// <summary>New releases are to be shuffled as soon as somebody is signed in.</summary>
    private bool sceneShuffleRequested;

    public ObservableCollection<ZorezOruziCard> CollectionTracks { get; } = [];
    public string CollectionTitle { get; private set; } = "Collection";
    /// <summary>
    /// True as soon as OpenV2Collection has set its placeholder, before the server has answered.
    /// The older collection page leaves activeCollection empty and so stays false.
    /// </summary>
    public bool IsV2Collection => IsCollection && activeCollection is not null && ShowCollectionCards;

    /// <summary>Beside the songs of the player's own release: whether their figures have reached the platform.</summary>
    public bool ShowsCareerSync => careerDisc > 0 && HasCareerSyncStatus;
    public bool CanLoadMore => !busy && !string.IsNullOrEmpty(cursor);
    public string CollectionArtwork => ZorezOruziCollectionArtwork.KeyOf(activeCollection);
    public string? CollectionCover => ZorezOruziCollectionArtwork.AddressOf(activeCollection);
    public ImageSource? CollectionPreferredCover { get; private set; }
    public ImageSource? CollectionCharacterCover { get; private set; }
    public bool HasCollectionCharacterCover => CollectionCharacterCover is not null;
    /// <summary>
    /// Worked out anew at each read from activeCollection and the hero width of 200, as are X and
    /// Y; BrowseChanged tells the view to read them.
    /// </summary>
    public double CollectionCharacterScale => ZorezOruziCollectionArtwork.Placement(activeCollection, HeroWidth).Scale;
    public double CollectionCharacterX => ZorezOruziCollectionArtwork.Placement(activeCollection, HeroWidth).X;
    public double CollectionCharacterY => ZorezOruziCollectionArtwork.Placement(activeCollection, HeroWidth).Y;

    /// <summary>It is decided which picture stands above the tracks.</summary>
    public bool IsCollectionArtworkReady { get; private set; }
    /// <summary>
    /// A playback is kept only after ShowCollection has checked it, so a shown button has a path to
    /// send.
    /// </summary>
    public bool ShowShufflePlay => IsV2Collection && collectionPlayback is not null;
    public DelegateCommand ShufflePlayCommand => field ??= new(ShuffleCollection, () => ShowShufflePlay && !busy);

    /// <summary>New releases on the home, the collection's tracks on its page.</summary>
    public bool HasMainAction => !IsActivityOpen && ((IsHome && ShowCollectionCards && !busy && HasHome) || ShowShufflePlay);
    public DelegateCommand PlayNewReleasesCommand => field ??= new(StartSceneShuffle);

    /// <summary>Plays all new releases, in any order.</summary>
    public void StartSceneShuffle()
    {
        if (!Alive())
            return;
        if (!ShowCollectionCards)
        {
            SetMessage(CantShuffle);
            return;
        }
        // Without a user id the wish is just remembered and nothing opens. InvalidateBrowse drops
        // it, so moving to another page in the meantime cancels it.
        sceneShuffleRequested = string.IsNullOrEmpty(uid);
        if (!sceneShuffleRequested)
            OpenV2Collection("new-releases", shuffleOnLoad: true);
    }

    private const string CantShuffle = "Shuffle playback is unavailable. Choose a song to play.";

    private static string CollectionPath(string? id) => "/zorezoruzi/v2/collections/" + PlatformId.Escape(id);

    private void OpenV2Collection(string? id, string? metadataPath = null, bool shuffleOnLoad = false, bool preferSongCover = false)
    {
        if (!Alive() || !ShowCollectionCards || !PlatformId.IsValid(id) || FrameClock.Real < retryAfter)
            return;
        // A card may bring its own path, but it has to equal the one built from the id; null means
        // that the caller has none to compare.
        var path = CollectionPath(id);
        // Only what needs no escaping is a path of the platform.
        if ((metadataPath ?? path) != path || path.Contains('%'))
        {
            SetMessage("This collection is unavailable.");
            return;
        }
        // Recorded only on the way in from another page. Opening again from the collection page
        // keeps where it was entered from.
        if (!IsV2Collection)
            collectionFromSection = IsSection;
        // Must be read before ForgetCollection clears collectionId, or the same collection would
        // look like a new one and lose its preference.
        if (!IsV2Collection || collectionId != id)
            preferCollectionSongCover = preferSongCover;
        InvalidateBrowse();
        SetBusy(false);
        ForgetCollection();
        collectionId = id;
        // The placeholder makes IsV2Collection true, which the page and the callback below both
        // depend on.
        activeCollection = new() { collection_id = id };
        SetPage(Page.Collection);
        // The page opens without a request, since there is no user to ask for yet.
        if (string.IsNullOrEmpty(uid))
        {
            SetMessage(Connecting);
            return;
        }
        var isWanted = Begin("Loading collection…");
        collectionsApi.Detail(path, uid, answer =>
        {
            if (!isWanted() || !IsV2Collection || BrowseDisabled(answer))
                return;
            SetBusy(false);
            // The id in the answer must be the one asked for; a detail of another collection
            // counts as a failure.
            if (answer is { Succeeded: true, Value: { schema_version: 2, tracks: not null, collection: { } collection } detail } && collection.collection_id == id)
                ShowCollection(detail, shuffleOnLoad);
            else
                ShowFailure(answer);
        });
    }

    /// <summary>
    /// The id is read before the call, so it survives ForgetCollection clearing the field.
    /// </summary>
    private void ReopenCollection() => OpenV2Collection(collectionId);

    private void ShowCollection(ZorezOruziCollectionDetail detail, bool shuffleOnLoad)
    {
        activeCollection = detail.collection!;
        CollectionTitle = activeCollection.title ?? "Collection";
        // Playback is accepted only as a POST with mode shuffle to this collection's own queue
        // path. Otherwise it stays null and the shuffle button is hidden.
        collectionPlayback = detail.playback is { method: "POST", mode: "shuffle" } playback && playback.path == $"/zorezoruzi/collections/{collectionId}/playback-queues" ? playback : null;
        // Needs the new activeCollection, because the cover load remembers that very object and
        // compares against it later.
        RestoreCollectionHeroCover();
        AppendTracks(detail.tracks);
        // A cursor is of no use without the expected tracks path, so the list then ends with the
        // first page.
        cursor = detail.has_more && HasOwnTracksPath ? detail.next_cursor : null;
        BrowseChanged();
        SetBusy(false);
        SetMessage(CollectionTracks.Count > 0 ? "" : "No recordings here yet.");
        if (!shuffleOnLoad)
            return;
        if (ShowShufflePlay)
            ShuffleCollection();
        else
            SetMessage(CantShuffle);
    }

    private bool HasOwnTracksPath => activeCollection?.tracks_path == CollectionPath(collectionId) + "/tracks";

    /// <summary>
    /// Looks at no more than the first 50 entries of an answer and skips invalid tracks and those
    /// whose id is already listed. Overlapping pages therefore add no second card, and a page may
    /// add none at all.
    /// </summary>
    private void AppendTracks(ZorezOruziTrack?[]? tracks)
    {
        foreach (var track in (tracks ?? []).Take(MostOnPage))
        {
            if (ZorezOruziTrack.IsValid(track) && CollectionTracks.All(card => card.TrackId != track.track_id))
                CollectionTracks.Add(Card(track));
        }
    }

    private void LoadV2Tracks()
    {
        if (!Alive() || busy || FrameClock.Real < retryAfter || string.IsNullOrEmpty(cursor) || !HasOwnTracksPath)
            return;
        var sent = cursor;
        var isWanted = Begin("Loading tracks…");
        collectionsApi.Tracks(activeCollection!.tracks_path!, sent, uid, answer =>
        {
            if (!isWanted() || !IsV2Collection || BrowseDisabled(answer))
                return;
            // The cursor is no longer good, so the whole collection is read again from its detail.
            // OpenV2Collection ends the busy state itself.
            if (answer.Status == 410 || answer.ErrorCode == "CURSOR_EXPIRED")
            {
                ReopenCollection();
                return;
            }
            if (answer is { Succeeded: true, Value: { tracks: not null } page })
            {
                AppendTracks(page.tracks);
                catalogCursors.Add(sent);
                // Remembering the sent cursors also stops longer circles: after A leads to B, an
                // answer to B that names A again ends the list. Comparing with the last cursor
                // alone would miss that.
                cursor = page.has_more && !catalogCursors.Contains(page.next_cursor ?? "") ? page.next_cursor : null;
                SetMessage(CollectionTracks.Count > 0 ? "" : "No recordings here yet.");
            }
            else
            {
                ShowFailure(answer);
            }
            SetBusy(false);
        });
    }

    /// <summary>Reads the cover above the tracks anew.</summary>
    private void RestoreCollectionHeroCover()
    {
        if (!IsV2Collection)
            return;
        DropHeroCover();
        // Taken after DropHeroCover has raised the number, so this load is the current one until
        // the next drop.
        var (shown, generation) = (activeCollection, collectionHeroArtworkGeneration);
        LoadPreferredCollectionCover(shown, preferCollectionSongCover, IsWanted, scope => collectionHeroCoverScope = scope, (cover, _) =>
        {
            CollectionPreferredCover = cover;
            // The character picture is asked for only when no preferred cover came. Both ways end
            // in Finish, which marks the artwork as ready even with no picture, so the page
            // doesn't wait for ever.
            if (cover is null)
                LoadCollectionCharacter(shown, IsWanted, Finish);
            else
                Finish(null);
        });

        bool IsWanted() => Alive() && IsV2Collection && activeCollection == shown && collectionHeroArtworkGeneration == generation;

        void Finish(ImageSource? figure)
        {
            (CollectionCharacterCover, IsCollectionArtworkReady) = (figure, true);
            BrowseChanged();
        }
    }

    private void DropHeroCover()
    {
        // Raised before the scope is disposed, so whatever still answers for the old cover already
        // finds itself unwanted.
        collectionHeroArtworkGeneration++;
        collectionHeroCoverScope?.Dispose();
        (collectionHeroCoverScope, CollectionPreferredCover, CollectionCharacterCover, IsCollectionArtworkReady) = (null, null, null, false);
    }

    private void ShuffleCollection()
    {
        if (!Alive() || !ShowShufflePlay || busy || FrameClock.Real < retryAfter)
            return;
        // InvalidateBrowse raises request, so a message about playback that comes after moving on
        // isn't shown on the next page.
        var own = request;
        SongRecordingService.Ensure().PlayZorezOruziCollection(collectionPlayback!.path!, uid!, BuildContext(), text =>
        {
            if (Alive() && request == own && IsV2Collection)
                SetMessage(text);
        });
    }

    /// <summary>The collection page belongs to nobody: no collection, artist or release.</summary>
    private void ForgetCollection()
    {
        // Clears page state only; it neither cancels requests nor ends the busy state, which
        // callers do through InvalidateBrowse and SetBusy.
        DropHeroCover();
        (activeCollection, collectionPlayback, collectionId, cursor, publicArtist, careerDisc) = (null, null, null, null, null, 0);
        CollectionTitle = "Collection";
        CollectionScrollOffset = 0;
        CollectionTracks.Clear();
        catalogCursors.Clear();
    }
}
