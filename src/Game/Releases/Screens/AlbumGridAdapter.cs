namespace KEL;

/// <summary>The discography as covers: an album has a row of its own, singles stand side by side.</summary>
public sealed class AlbumGridAdapter : UiElement
{
    private const int SinglesInARow = 2;

    private List<AlbumCellModal> all = [];

    public AlbumGridAdapter(SceneObject screen) : base("GridView", screen) => Singles = new SinglesGridAdapter(this);

    /// <summary>What the grid shows, cell by cell.</summary>
    public IReadOnlyList<AlbumCellModal> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>The cells as they stand: an <see cref="AlbumModel"/>, or a <see cref="SinglesRow"/>.</summary>
    public IReadOnlyList<object> Rows { get; private set => Change(ref field, value); } = [];

    /// <summary>The singles of an album that have no room on its cell.</summary>
    public SinglesGridAdapter Singles { get; }

    /// <summary>Reads the discography anew.</summary>
    public void Load()
    {
        all = GridUtil.ConvertAlbumsToFlatList(GridUtil.CreateAlbumsWithSinglesFlat());
        ResetData(all);
    }

    public IReadOnlyList<AlbumCellModal> GetData() => Data;

    /// <summary>Albums first, then singles, each in this order; equal ones keep their places.</summary>
    public void SortAlbums(Comparison<ReleaseModel> order)
    {
        all = [.. all.OrderByDescending(cell => cell.IsAlbum).ThenBy(cell => cell.Release, Comparer<ReleaseModel>.Create(order))];
        ResetData(all);
    }

    /// <summary>Keeps what has the term in its title, or in that of a single taken from it; an empty term shows all.</summary>
    public void Search(string term)
    {
        ResetData([.. all.Where(cell => HasTerm(cell.Release) || cell.Album?.Singles.Any(HasTerm) == true)]);

        bool HasTerm(ReleaseModel release) => release.Title.Holds(term);
    }

    public void OnMoreSinglesToggleClicked(AlbumModel album) => Singles.SetData(album);

    private void ResetData(IReadOnlyList<AlbumCellModal> cells)
    {
        Data = cells;
        var rows = new List<object>();
        foreach (var cell in cells)
        {
            if (cell.Album is { } album)
                rows.Add(album);
            else if (rows.LastOrDefault() is SinglesRow { Singles.Count: < SinglesInARow } row)
                rows[^1] = new SinglesRow([.. row.Singles, cell.Single!]);
            else
                rows.Add(new SinglesRow([cell.Single!]));
        }

        Rows = rows;
    }
}

public sealed record SinglesRow(IReadOnlyList<SingleModel> Singles);

/// <summary>The rest of an album's singles, over the grid.</summary>
public sealed class SinglesGridAdapter : UiElement
{
    public SinglesGridAdapter(SceneObject grid) : base("SinglesModal", grid)
    {
        Active = false;
        Close = new UiButton(nameof(Close), this) { Text = "Close" };
        Close.Clicked.Add(() => Active = false);
    }

    public string Title { get; private set => Change(ref field, value); } = "";
    public IReadOnlyList<SingleModel> Data { get; private set => Change(ref field, value); } = [];
    public UiButton Close { get; }

    public void SetData(AlbumModel album)
    {
        (Title, Data) = (album.AlbumTitle, album.MoreSingles);
        Active = true;
    }
}
