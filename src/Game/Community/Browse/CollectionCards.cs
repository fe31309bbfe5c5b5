/*
 * Turns collection items from the server into cards, adds them to a page's list and finds a cover
 * for each. Add filters the items, and LoadCover tries a song's cover before it falls back to an
 * artist's figure; CollectionCover takes the same two steps through LoadSongCover and LoadFigure.
 * The covers dictionary owns the scope behind a card's song cover until Release disposes it.
 * Pictures that come too late are dropped by the isWanted check given with the request.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Makes the cards of collections and of single releases, with their covers.</summary>
internal sealed class CollectionCards(CommunityVisit visit)
{
    private const int MostReleaseArtists = 2;

    private readonly Dictionary<ZorezOruziCollectionCard, ZorezOruziProfileImageScope> covers = [];

    /// <summary>All that are listed somewhere.</summary>
    private IEnumerable<ZorezOruziCollectionCard> All => [.. (visit.Home as CollectionsHome)?.Cards ?? [], .. visit.Section?.Collections ?? []];

    /// <summary>Of single releases only two have room, by different artists; whatever follows a third is left out.</summary>
    /// <param name="curtain">Waits for their covers.</param>
    public void Add(ObservableCollection<ZorezOruziCollectionCard> list, ZorezOruziCollection?[]? items, HomeCurtain? curtain = null)
    {
        // Both sets last for one call, so a collection may appear again in another row.
        var (seen, artists) = (new HashSet<string>(), new HashSet<string>());
        foreach (var item in items ?? [])
        {
            // The id is noted last, once it is known to be valid. It stays noted even if the item
            // is turned down below, so a later item with the same id is skipped too.
            if (item is null || !PlatformId.IsValid(item.collection_id) || !seen.Add(item.collection_id!))
                continue;
            if (item.item_type == "track")
            {
                if (!IsRelease(item) || artists.Contains(item.track!.artist!.artist_id!))
                    continue;
                // This ends the whole list, not only the releases. Releases by A, A and B, a
                // collection, a release by C and another collection give three cards: A, B and the
                // first collection. The second A is only passed over, as its artist is already
                // there.
                if (artists.Count == MostReleaseArtists)
                    return;
                artists.Add(item.track.artist.artist_id!);
            }
            else if (item.item_type != "collection")
            {
                continue;
            }
            var card = Make(item);
            list.Add(card);
            // Await must come before LoadCover, which can reach the curtain's End before it
            // returns: without a song cover or a snapshot, both loaders answer at once.
            curtain?.Await(card);
            LoadCover(card, curtain);
        }
    }

    /// <summary>Cards whose covers were dropped with their page get them back.</summary>
    public void Complete()
    {
        foreach (var card in All.Where(card => card is { HasCharacterCover: false, HasPreferredCover: false }))
            LoadCover(card, null);
    }

    /// <summary>A picture from the web has come.</summary>
    public void Refresh(string address)
    {
        foreach (var card in All)
            card.RefreshCover(address);
    }

    public void Release(ZorezOruziCollectionCard card)
    {
        // A card without a scope is left alone, so releasing twice does no harm. The card lets go
        // of its picture before the scope that holds it is disposed.
        if (!covers.Remove(card, out var scope))
            return;
        card.SetPreferredCover(null, null);
        scope.Dispose();
    }

    public static bool IsWithSongCover(ZorezOruziCollection? collection) => collection?.artwork_preference == "song-cover";

    /// <param name="prefers">A song's cover is wanted, not the game's picture.</param>
    /// <param name="retain">Gets what holds the picture; it ends with that.</param>
    public void LoadSongCover(ZorezOruziCollection? collection, bool prefers, Func<bool> isWanted,
        Action<ZorezOruziProfileImageScope> retain, Action<ImageSource?, Picture?> done)
    {
        if (!prefers || ZorezOruziCollectionArtwork.PreferredSongCover(collection) is not { } path)
        {
            // The empty answer matters: callers take it as the sign to ask for a figure.
            if (isWanted())
                done(null, null);
            return;
        }
        var scope = new ZorezOruziProfileImageScope(visit.Uid, isWanted, premultiply: true);
        // Handed over before Load, so the caller can already dispose the scope when the picture
        // arrives.
        retain(scope);
        scope.Load(path, image =>
        {
            if (isWanted())
                done(image?.Source, image?.Texture);
        });
    }

    /// <summary>The figure of an artist who stands for the collection.</summary>
    public void LoadFigure(ZorezOruziCollection? collection, Func<bool> isWanted, Action<ImageSource?> done)
    {
        if (!ZorezOruziCollectionArtwork.TrySnapshot(collection, visit.PictureKey, isWanted, out var snapshot))
        {
            // Answers even without a figure, since LoadCover ends the curtain's wait and
            // CollectionCover becomes ready only in this callback.
            if (isWanted())
                done(null);
            return;
        }
        ArtistAvatarRenderService.RequestAvatar(snapshot, figure =>
        {
            if (isWanted())
                done(figure);
        });
    }

    /// <summary>
    /// The track is checked first, because the later conditions read its artist without a null
    /// check.
    /// </summary>
    private static bool IsRelease(ZorezOruziCollection item) =>
        ZorezOruziTrack.IsValid(item.track) && PlatformId.IsPathGuid(item.track.artist!.artist_id)
        && TrackCards.LeadsTo(item.track, item.navigation?.screen, item.navigation?.track_id, item.navigation?.recording_version_id);

    private ZorezOruziCollectionCard Make(ZorezOruziCollection item) => new()
    {
        Collection = item, Artwork = ZorezOruziCollectionArtwork.KeyOf(item), Cover = ZorezOruziCollectionArtwork.AddressOf(item),
        OpenCommand = new DelegateCommand(() =>
        {
            if (item.item_type == "track")
                TrackPage.Open(visit, item.track, new() { Plays = true });
            else
                CuratedCollection.Open(visit, item.collection_id, item.navigation?.metadata_path, prefersSongCover: IsWithSongCover(item));
        }),
    };

    private void LoadCover(ZorezOruziCollectionCard card, HomeCurtain? curtain)
    {
        // The entry in covers is overwritten below, so an earlier scope has to be disposed here or
        // nothing would hold it any more.
        Release(card);
        var isCurrent = visit.Loading.UntilNext();
        LoadSongCover(card.Collection, IsWithSongCover(card.Collection), IsWanted, scope => covers[card] = scope, (cover, texture) =>
        {
            card.SetPreferredCover(cover, texture);
            // A wanted cover ends the curtain's wait on just one of two paths: here with a song's
            // cover, or below once the figure is answered, even with none.
            if (cover is not null)
            {
                curtain?.End();
                return;
            }
            LoadFigure(card.Collection, IsWanted, figure =>
            {
                card.SetCharacterCover(figure);
                curtain?.End();
            });
        });

        // Without a curtain only isCurrent decides, as the pattern also holds for null.
        bool IsWanted() => isCurrent() && curtain is not { IsGone: true };
    }
}
