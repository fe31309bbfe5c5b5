/*
 * Loads the older home as rows of tracks, and then the track list behind a row. LoadClassicHome
 * fills Sections from one answer and then asks for the taxonomy, which may change the pictures of
 * rows already on show. OpenCollection and LoadCollection serve the newer collections too and hand
 * over to their methods when those are in use. Answers arrive in callbacks that ask isWanted
 * first, so a late one changes nothing. The cursor, the busy state and CollectionTracks are shared
 * with the newer collection page.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The home of the platform's first years, for a server without collections: rows of tracks, and a list of each.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const int MostOnShelf = 20;

    /// <summary>
    /// Filled by LoadTaxonomy and not emptied when the home is read again, so rows built later find
    /// their pictures at once.
    /// </summary>
    private readonly Dictionary<string, ZorezOruziCollectionInfo> taxonomy = [];

    public ObservableCollection<ZorezOruziShelf> Sections { get; } = [];

    private void LoadClassicHome()
    {
        var isWanted = Begin("Loading the community…");
        api.Home(uid, answer =>
        {
            if (!isWanted())
                return;
            SetBusy(false);
            mayHavePublished = false;
            Sections.Clear();
            if (answer is not { Succeeded: true, Value: { schema_version: 1, sections: { } sections } })
            {
                ShowFailure(answer);
                return;
            }
            // False sorts before true, so new-releases comes first; the sort is stable and leaves
            // the others in the server's order.
            foreach (var section in sections.OfType<ZorezOruziSection>().OrderBy(section => section.collection_id != "new-releases"))
            {
                if (PlatformId.IsValid(section.collection_id) && !string.IsNullOrEmpty(section.section_id))
                    Sections.Add(ShelfOf(section));
            }
            SetMessage(Sections.Count > 0 ? "" : "No releases yet.");
            LoadTaxonomy(isWanted);
        });
    }

    private ZorezOruziShelf ShelfOf(ZorezOruziSection section)
    {
        var title = section.title ?? "Community music";
        var shelf = new ZorezOruziShelf
        {
            Id = section.section_id, CollectionId = section.collection_id, Title = title, Artwork = Artwork(section.collection_id!),
            OpenCommand = new DelegateCommand(() => OpenCollection(section.collection_id, title)),
        };
        // The cut comes before the check: if 3 of the first 20 tracks are invalid, the row gets 17
        // cards even when more follow.
        foreach (var track in (section.tracks ?? []).Take(MostOnShelf).Where(ZorezOruziTrack.IsValid))
            shelf.Tracks.Add(Card(track));
        return shelf;
    }

    /// <summary>Which kind of music a collection holds decides its picture.</summary>
    private void LoadTaxonomy(Func<bool> isWanted) => api.Taxonomy(uid, answer =>
    {
        // A failure here shows no message, since the rows already stand; they keep the pictures
        // they have.
        if (!isWanted() || answer is not { Succeeded: true, Value.schema_version: 1 })
            return;
        taxonomy.Clear();
        foreach (var collection in (answer.Value.collections ?? []).OfType<ZorezOruziCollectionInfo>())
        {
            if (PlatformId.IsValid(collection.collection_id))
                taxonomy[collection.collection_id!] = collection;
        }
        var shelves = Sections.ToArray();
        // Taking the rows out and adding them again raises collection changes, so a bound list
        // reads the new pictures.
        Sections.Clear();
        foreach (var shelf in shelves)
        {
            shelf.Artwork = Artwork(shelf.CollectionId!);
            Sections.Add(shelf);
        }
    });

    private string Artwork(string collection) => taxonomy.TryGetValue(collection, out var known) ? ZorezOruziCollectionArtwork.KeyOf(known.kind, known.tag) : "new";

    private void OpenCollection(string? id, string title)
    {
        if (!Alive() || !PlatformId.IsValid(id))
            return;
        if (ShowCollectionCards)
        {
            OpenV2Collection(id);
            return;
        }
        InvalidateBrowse();
        SetBusy(false);
        // ForgetCollection clears the id and title, so it must run before they are set. Busy must
        // have ended too, or LoadCollection would return at once.
        ForgetCollection();
        (collectionId, CollectionTitle) = (id, title);
        SetPage(Page.Collection);
        LoadCollection(isNew: true);
    }

    /// <param name="isNew">From the first track on.</param>
    private void LoadCollection(bool isNew)
    {
        if (IsV2Collection)
        {
            if (isNew)
                ReopenCollection();
            else
                LoadV2Tracks();
            return;
        }
        if (!Alive() || !PlatformId.IsValid(collectionId) || busy || FrameClock.Real < retryAfter)
            return;
        if (isNew)
        {
            CollectionTracks.Clear();
            cursor = null;
        }
        var sent = cursor;
        var isWanted = Begin("Loading tracks…");
        api.Collection(collectionId!, sent, uid, answer =>
        {
            if (!isWanted())
                return;
            SetBusy(false);
            // The cursor has expired, so the list starts again from the first track. Without the
            // check on sent, a 410 for the first page would ask for that page again and again.
            if (answer.Status == 410 && sent is not null)
            {
                LoadCollection(isNew: true);
                return;
            }
            if (answer is not { Succeeded: true, Value: { tracks: not null } page })
            {
                ShowFailure(answer);
                return;
            }
            AppendTracks(page.tracks);
            // A server that answers cursor "a" with "a" again would never end; the list stops
            // there instead.
            cursor = page.has_more && page.next_cursor != sent ? page.next_cursor : null;
            // SetBusy ran before the cursor changed, so whether there is more has to be announced
            // again.
            OnPropertyChanged(nameof(CanLoadMore));
            LoadMoreCommand.RaiseCanExecuteChanged();
            SetMessage(CollectionTracks.Count > 0 ? "" : CanLoadMore ? "More recordings are available. Tap Load more." : "No releases yet.");
        });
    }
}
