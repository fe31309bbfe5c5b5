/*
 * Builds the home as shelves of tracks from one answer, then asks for the taxonomy to choose the
 * shelves' pictures. Read replaces Shelves and calls LoadPictures with its own isWanted, so both
 * answers lapse together. The collections stay in known, which lets a later reading pick its
 * pictures at once. Each shelf opens its full list as a ClassicCollection.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The home of the platform's first years, for a server without collections: rows of tracks.</summary>
internal sealed class ClassicHome(CommunityVisit visit) : CommunityHome(visit)
{
    private const int MostOnShelf = 20;

    private ZorezOruziCollectionInfo[] known = [];

    public ObservableCollection<ZorezOruziShelf> Shelves { get; } = [];
    public override bool HasContent => Shelves.Count > 0;
    public override IEnumerable<IList<ZorezOruziCard>> TrackLists => Shelves.Select(shelf => shelf.Tracks);

    protected override void Read()
    {
        var isWanted = Visit.Loading.Begin("Loading the community…");
        Visit.Api.Home(Visit.Uid, answer =>
        {
            if (!isWanted())
                return;
            IsOutdated = false;
            // Cleared before the answer is checked, so a failed reading leaves the home without
            // content.
            Shelves.Clear();
            if (answer is not { Succeeded: true, Value: { schema_version: 1, sections: { } sections } })
            {
                Visit.Loading.Fail(answer);
                return;
            }
            // False sorts before true, so "new-releases" comes first; the sort is stable and the
            // others keep the server's order.
            foreach (var section in sections.OfType<ZorezOruziSection>().OrderBy(section => section.collection_id != "new-releases"))
            {
                if (PlatformId.IsValid(section.collection_id) && !string.IsNullOrEmpty(section.section_id))
                    Shelves.Add(ShelfOf(section));
            }
            Visit.Loading.End(Shelves.Count > 0 ? "" : "No releases yet.");
            LoadPictures(isWanted);
        });
    }

    private ZorezOruziShelf ShelfOf(ZorezOruziSection section)
    {
        var title = section.title ?? "Community music";
        var shelf = new ZorezOruziShelf
        {
            Id = section.section_id, CollectionId = section.collection_id, Title = title, Artwork = PictureOf(section.collection_id),
            OpenCommand = new DelegateCommand(() => ClassicCollection.Open(Visit, section.collection_id!, title)),
        };
        // The limit counts before invalid tracks are dropped: of 25 tracks with 3 invalid ones
        // among the first 20, 17 get a card.
        foreach (var track in (section.tracks ?? []).Take(MostOnShelf).Where(ZorezOruziTrack.IsValid))
            shelf.Tracks.Add(Visit.TrackCards.Make(track));
        return shelf;
    }

    /// <summary>Which kind of music a collection holds decides its picture.</summary>
    private void LoadPictures(Func<bool> isWanted) => Visit.Api.Taxonomy(Visit.Uid, answer =>
    {
        if (!isWanted() || answer is not { Succeeded: true, Value.schema_version: 1 })
            return;
        known = (answer.Value.collections ?? []).OfType<ZorezOruziCollectionInfo>().ToArray();
        // Copied first, since Clear empties the collection. Adding the shelves again raises its
        // change events, by which a bound view learns of the new pictures.
        var shelves = Shelves.ToArray();
        Shelves.Clear();
        foreach (var shelf in shelves)
        {
            shelf.Artwork = PictureOf(shelf.CollectionId);
            Shelves.Add(shelf);
        }
    });

    /// <summary>
    /// Until the taxonomy has come, known is empty and the picture is "new". When an id is listed
    /// twice, the last entry counts.
    /// </summary>
    private string PictureOf(string? id) => known.LastOrDefault(collection => collection.collection_id == id) is { } collection
        ? ZorezOruziCollectionArtwork.KeyOf(collection.kind, collection.tag) : "new";
}
