/*
 * Turns the items of a discovery shelf into cards and looks after the portraits of the artists
 * among them. Add sends each item to AddArtist or AddFavorite, which skip what is incomplete,
 * leads elsewhere or is shown already. An artist's card gets an entry in portraits that says
 * whether its figure is still waited for; Tick has to run again and again, so that an overdue
 * figure gives way to the picture. Release removes the entry, and figures or pictures that come
 * after that are ignored.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Makes the cards of new artists and of loved tracks. Artists are shown as their figure; where that can't be drawn soon, by their picture.</summary>
internal sealed class DiscoveryCards(CommunityVisit visit)
{
    public const string NewArtists = "new-artists", FanFavorites = "fan-favorites";
    private const double Patience = 12;

    private readonly Dictionary<ZorezOruziDiscoveryArtistCard, Portrait> portraits = [];

    private sealed class Portrait
    {
        public ZorezOruziProfileImageScope? Avatar { get; set; }
        public bool WaitsForFigure { get; set; } = true;

        /// <summary>From this real time on nobody waits for the figure any more.</summary>
        public double Due { get; } = FrameClock.Real + Patience;
    }

    /// <summary>
    /// The id and the item type must fit together: "new-artists" with "artist" or "fan-favorites"
    /// with "track". Other pairs are refused, even if section_id matches.
    /// </summary>
    public static bool IsShelf(ZorezOruziDiscoveryShelf? shelf, string? id) =>
        shelf?.items is not null && shelf.section_id == id && (id, shelf.item_type) is (NewArtists, "artist") or (FanFavorites, "track");

    public static string TitleOf(ZorezOruziDiscoveryShelf? shelf, string id) => !string.IsNullOrWhiteSpace(shelf?.title) ? shelf.title
        : id == NewArtists ? "New on Zorez Oruzi"
        : "Crowd Favorites";

    /// <returns>How many cards have come.</returns>
    public int Add(ZorezOruziDiscoveryShelf shelf, ObservableCollection<ZorezOruziDiscoveryArtistCard> artists,
        ObservableCollection<ZorezOruziCard> tracks, int maximum)
    {
        var before = artists.Count + tracks.Count;
        // Take comes before the nulls are dropped, so they count towards the maximum: of 50 items
        // with 3 nulls, at most 47 become cards.
        foreach (var item in shelf.items!.Take(maximum).OfType<ZorezOruziDiscoveryItem>())
        {
            if (item.item_type != shelf.item_type)
                continue;
            if (item.item_type == "artist")
                AddArtist(item, artists);
            else
                AddFavorite(item, tracks);
        }
        // Counts what was really added, without refused items and duplicates. DiscoverySection
        // tells an empty page by it.
        return artists.Count + tracks.Count - before;
    }

    public void Release(ZorezOruziDiscoveryArtistCard card)
    {
        card.SetAvatar(null);
        card.SetCharacter(null);
        // Without its entry the card no longer passes IsShown, which stops a figure or picture
        // that is still on its way.
        if (portraits.Remove(card, out var portrait))
            portrait.Avatar?.Dispose();
    }

    public void Tick()
    {
        foreach (var (card, portrait) in portraits)
        {
            // A card made when the clock stood at 100 is due at 112. LoadAvatar changes the entry
            // but not the dictionary, so it may be called while this is being walked.
            if (portrait.WaitsForFigure && portrait.Due <= FrameClock.Real)
                LoadAvatar(card, portrait);
        }
    }

    private void AddArtist(ZorezOruziDiscoveryItem item, ObservableCollection<ZorezOruziDiscoveryArtistCard> artists)
    {
        // The navigation must lead to the same artist that the item describes, or no card is made.
        if (item is not { artist: { artist_id: { } id } artist, navigation: { screen: "zorezoruzi_artist" } way } || !PlatformId.IsPathGuid(id) || way.artist_id != id)
            return;
        if (artists.Any(card => card.Artist.artist_id == id))
            return;
        var card = new ZorezOruziDiscoveryArtistCard
        {
            Artist = artist, PublicTrackCount = item.public_track_count, PortraitRecipe = new() { collection_id = id, cover = item.cover },
            OpenCommand = new DelegateCommand(() => ArtistPage.Open(visit, id)),
        };
        artists.Add(card);
        LoadPortrait(card, item);
    }

    private void AddFavorite(ZorezOruziDiscoveryItem item, ObservableCollection<ZorezOruziCard> tracks)
    {
        if (!ZorezOruziTrack.IsValid(item.track) || !item.track.playback_available || !PlatformId.IsPathGuid(item.track.artist!.artist_id))
            return;
        if (!TrackCards.LeadsTo(item.track, item.navigation?.screen, item.navigation?.track_id, item.navigation?.recording_version_id))
            return;
        // Compares recording versions and not tracks, so two versions of one track may both be
        // shown.
        if (tracks.Any(shown => shown.RecordingVersionId == item.track.recording_version_id))
            return;
        var card = visit.TrackCards.Make(item.track);
        card.OpenCommand = card.DetailsCommand;
        tracks.Add(card);
    }

    private void LoadPortrait(ZorezOruziDiscoveryArtistCard card, ZorezOruziDiscoveryItem item)
    {
        // The entry is stored before the figure is requested, because IsWanted looks it up and
        // would refuse a figure that comes at once.
        var portrait = portraits[card] = new();
        if (ZorezOruziCollectionArtwork.TryArtistSnapshot(item, visit.PictureKey, IsWanted, out var snapshot))
            ArtistAvatarRenderService.RequestAvatar(snapshot, Take);
        else
            LoadAvatar(card, portrait);

        bool IsWanted() => portrait.WaitsForFigure && IsShown(card, portrait);

        void Take(ImageSource? figure)
        {
            if (!IsWanted())
                return;
            // Set before anything is shown, so neither Tick nor a second figure acts on this card
            // again.
            portrait.WaitsForFigure = false;
            if (figure is null)
                LoadAvatar(card, portrait);
            else
                card.SetCharacter(figure);
        }
    }

    /// <summary>
    /// Compares the entry itself: a released card yields null here, which is never the portrait
    /// that was asked about.
    /// </summary>
    private bool IsShown(ZorezOruziDiscoveryArtistCard card, Portrait portrait) => visit.IsAlive && portraits.GetValueOrDefault(card) == portrait;

    private void LoadAvatar(ZorezOruziDiscoveryArtistCard card, Portrait portrait)
    {
        // From here on a late figure is refused, so it can't replace the picture. The check below
        // keeps a second call from loading the picture twice.
        portrait.WaitsForFigure = false;
        if (portrait.Avatar is not null)
            return;
        portrait.Avatar = new(visit.Uid, () => IsShown(card, portrait), premultiply: true);
        portrait.Avatar.Load(card.Artist.avatar_url, image => card.SetAvatar(image?.Source));
    }
}
