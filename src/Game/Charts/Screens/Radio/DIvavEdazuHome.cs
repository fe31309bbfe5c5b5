namespace KEL;

/// <summary>The network's lists. One that nobody is on is left out.</summary>
public sealed class DIvavEdazuHome : UiElement
{
    public DIvavEdazuHome(SceneObject screen, Action<RadioHomeModel> open) : base(nameof(DIvavEdazuHome), screen) =>
        OnButtonClick = new DelegateCommand<RadioHomeModel>(open);

    public IReadOnlyList<RadioHomeModel> Data
    {
        get;
        private set
        {
            if (Change(ref field, value))
                Notify(nameof(First));
        }
    } = [];

    /// <summary>The list that is on the air while none is chosen.</summary>
    public RadioHomeModel? First => Data.Count > 0 ? Data[0] : null;

    public DelegateCommand<RadioHomeModel> OnButtonClick { get; }

    public void RetrieveRadioCharts() => Data = [.. Read()];
    public void RetrievePlayerCharts() =>
        Data = [.. Read().Select(list => list with { Own = list.Singles.Find(single => single.Artist == GameManager.bandName) }).Where(list => list.Own is not null)];

    private static IEnumerable<RadioHomeModel> Read() =>
        from list in Catalogue.Query<RadioPlaylists>("SELECT * FROM radioplaylists ORDER BY sortId")
        let singles = Radio.getTop40Songs(list.location, list.style)
        where singles.Count > 0
        select new RadioHomeModel(list, singles);
}

public sealed record RadioHomeModel(RadioPlaylists List, List<Discs> Singles)
{
    private static readonly string[] grounds = ["E4572E", "F2A541", "2E86AB", "3B8E6E", "8C4A9E", "C73E5C", "4C5FA8", "D9803B"];
    private static readonly string[] shapes = ["FFE8C7", "1F2A44", "FFD166", "0B3C49", "F7D6E0"];

    public string title => List.playlist ?? "";

    /// <summary>The list of a region's most played singles, of whatever style.</summary>
    public bool IsTop40 => string.IsNullOrEmpty(List.style);

    /// <summary>The player's best single on it, where lists are read for it.</summary>
    public Discs? Own { get; init; }

    /// <summary>Who leads it.</summary>
    public string Artist => Lead.Artist;

    public Discs Lead => Singles[0];

    /// <summary>Who talks in the studio: the list's own presenter, always the same, and whose song leads it.</summary>
    public IReadOnlyList<string> OnAir => [title, Artist];

    public string Detail => $"{Regions.Name(List.location)} · " + Own switch
    {
        null => $"No. 1: {Artist}",
        { tPos: > DIvavEdazuCharts.Top } when IsTop40 => $"Also on the air: {Own.Title}",
        _ => $"No. {Own.tPos}: {Own.Title}"
    };

    // Each list has its own look, in every career the same.
    public string BackColor => grounds[List.sortId % grounds.Length];
    public string ShapeColor => shapes[List.sortId % shapes.Length];
    public int Layout => List.sortId % 3 + 1;
}
