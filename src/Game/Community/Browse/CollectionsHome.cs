/*
 * Builds the home from one answer, either as a flat list of collection cards or as rows of
 * collections, new artists and favorite tracks. Read hands a valid answer to Show, which releases
 * the old cards, makes new ones through CollectionCards and DiscoveryCards, and decides IsGrouped.
 * While covers load, the curtain field holds the HomeCurtain that waits for them; Tick and
 * TakePicture pass events on to it, and Interrupt drops it. Dispose finds what to release by
 * walking the lists, so it must run before they are cleared.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The home as rows of collections, new artists and loved tracks; or as one flat list of collections.</summary>
internal sealed class CollectionsHome(CommunityVisit visit) : CommunityHome(visit)
{
    public const int MostOnShelf = 8;
    private const string Nothing = "No collections yet.", FreshReleases = "fresh-releases";

    private HomeCurtain? curtain;

    public ObservableCollection<ZorezOruziCollectionCard> Collections { get; } = [];
    public ObservableCollection<ZorezOruziDiscoveryRow> Rows { get; } = [];

    /// <summary>The home has rows, not one flat list.</summary>
    public bool IsGrouped { get; private set; }
    public override bool HasContent => Collections.Count + Rows.Count > 0;
    public override IEnumerable<IList<ZorezOruziCard>> TrackLists => Rows.Select(row => row.Favorites);
    public IEnumerable<ZorezOruziCollectionCard> Cards => [.. Collections, .. Rows.SelectMany(row => row.Items)];

    /// <summary>
    /// For fresh releases laid out "two-up", release_items replace the items. Only null falls back
    /// to items; an empty array stays and leaves the row without cards.
    /// </summary>
    public static ZorezOruziCollection?[]? ItemsOf(ZorezOruziDiscoverySection section) =>
        HasReleases(section) ? section.release_items ?? section.items : section.items;

    public override void Interrupt()
    {
        curtain?.Drop();
        curtain = null;
    }

    public override void Tick() => curtain?.Tick();
    public override void TakePicture(string address) => curtain?.Take(address);

    public override void Dispose()
    {
        // Only what the cards hold is released. The lists stay filled, and Show empties them
        // itself.
        Interrupt();
        foreach (var card in Cards)
            Visit.CollectionCards.Release(card);
        foreach (var card in Rows.SelectMany(row => row.Artists))
            Visit.DiscoveryCards.Release(card);
        foreach (var card in Rows.SelectMany(row => row.Favorites))
            Visit.TrackCards.Release(card);
    }

    protected override void Read()
    {
        Visit.CollectionsApi.Cancel();
        var isWanted = Visit.Loading.Begin("Loading collections…");
        Visit.CollectionsApi.Home(Visit.Uid, answer =>
        {
            if (!isWanted() || !Visit.Pages.IsHome || Visit.LacksCollections(answer))
                return;
            // A home that announces the layout "sections" but sends none is treated as a failure,
            // not shown as a flat list.
            if (answer is { Succeeded: true, Value: { schema_version: 2 } home } && (home.sections is not null || (home.collections is not null && home.home_layout != "sections")))
                Show(home);
            else
                Visit.Loading.Fail(answer);
        });
    }

    private void Show(ZorezOruziCollectionsHome home)
    {
        // This also drops the curtain of an earlier reading, before a new one takes its place in
        // the field.
        Dispose();
        Collections.Clear();
        Rows.Clear();
        IsOutdated = false;
        curtain = new(Visit, this);
        if (home.sections is null)
            Visit.CollectionCards.Add(Collections, home.collections, curtain);
        else
            AddRows(home.sections);
        AddShelves(home.discovery_shelves);
        // An empty array of sections still makes the home grouped, and so does one shelf added to
        // a flat answer. The message then counts rows: five collections and no shelf are judged by
        // the five, with one shelf by that one row.
        IsGrouped = home.sections is not null || Rows.Count > 0;
        Visit.Loading.Say((IsGrouped ? Rows.Count : Collections.Count) > 0 ? "" : Nothing);
        // Comes last, after the cards were announced with Await, so a home without cards gets its
        // End too.
        curtain.End();
    }

    private void AddRows(ZorezOruziDiscoverySection?[] sections)
    {
        // Of sections with the same id the first stays. False sorts before true, which puts the
        // fresh releases on top and leaves the others in the server's order.
        foreach (var section in sections.OfType<ZorezOruziDiscoverySection>().Where(section => PlatformId.IsValid(section.section_id))
            .DistinctBy(section => section.section_id).OrderBy(section => section.section_id != FreshReleases))
        {
            var (id, title) = (section.section_id!, section.title ?? CollectionSection.Unnamed);
            // "See all" shows only when the server's link names this id and exactly this path,
            // because the command opens the section by its id and ignores the link.
            var path = CommunitySection.PathOf(id);
            var row = new ZorezOruziDiscoveryRow
            {
                Id = id, Title = title, Description = section.description, IsFeatured = section.layout == "featured" || HasReleases(section),
                ShowSeeAll = section is { has_more: true, view_all: { screen: "zorezoruzi_section" } all } && all.section_id == id && all.metadata_path == path,
                SeeAllCommand = new DelegateCommand(() => CollectionSection.Open(Visit, id, title, section.description)),
            };
            Visit.CollectionCards.Add(row.Items, ItemsOf(section), curtain);
            // Add may turn down all items, and a row without cards is left out.
            if (row.Items.Count > 0)
                Rows.Add(row);
        }
    }

    /// <summary>Adds shelves behind the rows of genres.</summary>
    private void AddShelves(ZorezOruziDiscoveryShelf?[]? shelves)
    {
        var seen = new HashSet<string>();
        // With rows new, genres and moods, genres is at 1 and place starts at 2; two shelves go to
        // 2 and 3 and moods moves to 4. Without genres, IndexOf gives -1 and the shelves go to the
        // end.
        var place = Rows.IndexOf(Rows.FirstOrDefault(row => row.Id == "genres")!) is >= 0 and var genres ? genres + 1 : Rows.Count;
        foreach (var shelf in (shelves ?? []).OfType<ZorezOruziDiscoveryShelf>().OrderBy(shelf => shelf.order))
        {
            // RowOf is asked last, since it makes cards.
            if (!DiscoveryCards.IsShelf(shelf, shelf.section_id) || seen.Contains(shelf.section_id!) || RowOf(shelf, shelf.section_id!) is not { } row)
                continue;
            // Noted only once a row was made, so an empty shelf doesn't keep out a later one with
            // the same id.
            seen.Add(shelf.section_id!);
            Rows.Insert(place++, row);
        }
    }

    /// <returns>None when it would be empty.</returns>
    private ZorezOruziDiscoveryRow? RowOf(ZorezOruziDiscoveryShelf shelf, string id)
    {
        var row = new ZorezOruziDiscoveryRow
        {
            Id = id, Title = DiscoveryCards.TitleOf(shelf, id), Description = shelf.description,
            IsArtists = id == DiscoveryCards.NewArtists, IsFavorites = id == DiscoveryCards.FanFavorites,
            ShowSeeAll = shelf is { has_more: true, view_all: { screen: "zorezoruzi_discovery_section" } all } && PlatformId.IsPathGuid(shelf.next_cursor)
                && all.section_id == id && all.metadata_path == CommunitySection.PathOf(id),
            SeeAllCommand = new DelegateCommand(() => DiscoverySection.Open(Visit, id, shelf)),
        };
        // Add fills the row's artists or favorites and returns a count, which is 0 when nothing
        // was usable.
        return Visit.DiscoveryCards.Add(shelf, row.Artists, row.Favorites, MostOnShelf) > 0 ? row : null;
    }

    private static bool HasReleases(ZorezOruziDiscoverySection section) => section is { section_id: FreshReleases, release_layout: "two-up" };
}
