/*
 * Keeps the full list of releases and shows a part of it, chosen by tab or by search. SetData and
 * SortAlbums replace the full list, while FilterData and SearchData only derive Data from it, so
 * narrowing never loses rows. The tabs call FilterData with their own names.
 */
namespace KEL;

/// <summary>The discography as a list: each album followed by its singles.</summary>
public sealed class VersatileListAdapter : UiElement
{
    private IReadOnlyList<ListItemModel> allItems = [];

    public VersatileListAdapter(SceneObject screen) : base("ListView", screen)
    {
        (FilterAllButton, FilterAlbumsButton, FilterSinglesButton) = (AddTab("All"), AddTab("Albums"), AddTab("Singles"));
        FilterAllButton.Set(true, quietly: true);
    }

    public UiToggle FilterAllButton { get; }
    public UiToggle FilterAlbumsButton { get; }
    public UiToggle FilterSinglesButton { get; }

    /// <summary>The rows shown now.</summary>
    public IReadOnlyList<ListItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>Stands in place of the rows when there are none of the chosen kind.</summary>
    public string NothingText { get; private set => Change(ref field, value); } = "";

    public void SetData(IReadOnlyList<ListItemModel> items) => Data = allItems = items;

    /// <summary>
    /// The sorted list becomes the full one, so later filters and searches keep this order. OrderBy
    /// is stable: items that compare as equal stay in their earlier sequence.
    /// </summary>
    public void SortAlbums(Comparison<ReleaseModel> order) => SetData([.. allItems.OrderBy(item => item.Release, Comparer<ReleaseModel>.Create(order))]);

    public void FilterData(string filterType)
    {
        Data = filterType switch
        {
            "Albums" => [.. allItems.Where(item => item.IsAlbum)],
            "Singles" => [.. allItems.Where(item => !item.IsAlbum)],
            _ => allItems
        };
        // The tab name goes into the text, so an empty "Singles" tab reads "No singles yet".
        NothingText = Data.Count == 0 ? $"No {filterType.ToLowerInvariant()} yet" : "";
    }

    /// <summary>Searches albums and singles alike.</summary>
    public void SearchData(string searchTerm)
    {
        // The search covers the full list whatever tab was chosen, so the "All" tab is marked to
        // match.
        FilterAllButton.Set(true, quietly: true);
        NothingText = "";
        Data = [.. allItems.Where(item => item.Release.Title.Holds(searchTerm))];
    }

    /// <summary>
    /// The name is also the filter key: it must match a case in FilterData, or the tab shows
    /// everything.
    /// </summary>
    private UiToggle AddTab(string name)
    {
        var tab = new UiToggle($"Filter{name}Button", this) { Text = name, Group = this };
        tab.Clicked.Add(() => FilterData(name));
        return tab;
    }
}
