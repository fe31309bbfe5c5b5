namespace KEL;

/// <summary>All of the player's releases, as covers or as a list.</summary>
[PopupTemplate("Releasesv2")]
public sealed class Releasesv2 : SceneComponent
{
    private static readonly (string Name, string Text, Comparison<ReleaseModel> Order)[] sorts =
    [
        ("NewestToOldest", "Newest", (one, other) => other.ReleaseDate.CompareTo(one.ReleaseDate)),
        ("OldestToNewest", "Oldest", (one, other) => one.ReleaseDate.CompareTo(other.ReleaseDate)),
        ("MostToLeastStreams", "Most streams", (one, other) => other.TotalStreams.CompareTo(one.TotalStreams)),
        ("MostToLeastSales", "Most sales", (one, other) => other.TotalSales.CompareTo(one.TotalSales)),
        ("AToZ", "A to Z", (one, other) => PlainText.Alphabet.Compare(one.Title, other.Title))
    ];

    public static Releasesv2? instance { get => field.OrNone(); private set; }

    public UiText ReleaseScore { get; private set; } = null!;
    public UiText AlbumCount { get; private set; } = null!;
    public UiText SingleCount { get; private set; } = null!;
    public UiText EPCount { get; private set; } = null!;

    /// <summary>Of the two views exactly one is active.</summary>
    public AlbumGridAdapter GridView { get; private set; } = null!;

    public VersatileListAdapter ListView { get; private set; } = null!;
    public UiToggle GridButton { get; private set; } = null!;
    public UiToggle ListButton { get; private set; } = null!;

    /// <summary>Holds a toggle for each order.</summary>
    public UiElement FilterModal { get; private set; } = null!;

    public UiButton FilterModalButton { get; private set; } = null!;

    /// <summary>The search, above the releases.</summary>
    public UiElement DropdownModal { get; private set; } = null!;

    public UiButton DropdownModalButton { get; private set; } = null!;
    public UiInput SearchInputField { get; private set; } = null!;

    /// <summary>Offered until the player has joined the digital store.</summary>
    public UiButton StoreButton { get; private set; } = null!;

    public UiButton ReleaseButton { get; private set; } = null!;

    /// <summary>Stands in place of releases that can't be read; a press tries again.</summary>
    public UiButton Failure { get; private set; } = null!;

    /// <summary>Stands in place of releases while there are none.</summary>
    public UiElement Nothing { get; private set; } = null!;

    /// <summary>Stands in place of releases whose titles lack what was searched for.</summary>
    public UiElement NothingFound { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;
    public DelegateCommand<AlbumModel> OpenMoreSingles => new(album => GridView.OnMoreSinglesToggleClicked(album));

    public void ShowGridView()
    {
        (GridView.Active, ListView.Active, FilterModal.Active) = (true, false, false);
        GridButton.Set(true, quietly: true);
    }

    public void ShowListView()
    {
        (GridView.Active, ListView.Active, FilterModal.Active) = (false, true, false);
        ListButton.Set(true, quietly: true);
    }

    /// <summary>How the critics have received the player's records so far.</summary>
    internal static string ScoreText(int score) => $"Review Average: <color={UIMaster.ScoreColor(score)}>{UIMaster.GetRoundedReviewScore(score)}</color>";

    /// <summary>Each album is followed by its singles; one that is on several records stands there once.</summary>
    public static List<ListItemModel> ConvertGridDataToListData(IEnumerable<AlbumCellModal> cells) =>
        [.. cells.SelectMany(cell => cell.Album is { } album
            ? [cell, .. album.Singles.Select(single => new ListItemModel(null, single))] : (ListItemModel[])[cell])
            .DistinctBy(row => row.Release.DiscID)];

    protected override void Created()
    {
        instance ??= this;
        AddHeader();
        GridView = new AlbumGridAdapter(Object);
        ListView = new VersatileListAdapter(Object);
        AddPanels();
        AddNextSteps();
        Load();
        ShowGridView();
    }

    private void AddHeader()
    {
        ReleaseScore = new UiText(nameof(ReleaseScore), Object);
        AlbumCount = new UiText(nameof(AlbumCount), Object);
        SingleCount = new UiText(nameof(SingleCount), Object);
        EPCount = new UiText(nameof(EPCount), Object);
        GridButton = new UiToggle(nameof(GridButton), Object) { Text = "Covers", Group = this };
        GridButton.Clicked.Add(ShowGridView);
        ListButton = new UiToggle(nameof(ListButton), Object) { Text = "List", Group = this };
        ListButton.Clicked.Add(ShowListView);
        Close = Object.AddButton(nameof(Close), "", Hide);
    }

    private void AddPanels()
    {
        DropdownModal = new UiElement(nameof(DropdownModal), Object) { Active = false };
        DropdownModalButton = Object.AddButton(nameof(DropdownModalButton), "Search", ShowDropdownModal);
        SearchInputField = new UiInput(nameof(SearchInputField), DropdownModal) { Placeholder = "Title" };
        SearchInputField.Changed.Add(Search);

        FilterModal = new UiElement(nameof(FilterModal), Object) { Active = false };
        FilterModalButton = Object.AddButton(nameof(FilterModalButton), "Sort", () => FilterModal.Active = !FilterModal.Active);
        foreach (var sort in sorts)
            new UiToggle(sort.Name, FilterModal) { Text = sort.Text, Group = FilterModal }.Clicked.Add(() => ApplySort(sort.Order));
    }

    /// <summary>Closing the search shows everything again.</summary>
    private void ShowDropdownModal()
    {
        DropdownModal.Active = !DropdownModal.Active;
        if (!DropdownModal.Active)
            SearchInputField.Text = "";
    }

    private void Search(string term)
    {
        GridView.Search(term);
        ListView.SearchData(term);
        NothingFound.Active = term != "" && GridView.Data.Count == 0;
    }

    private void AddNextSteps()
    {
        StoreButton = Object.AddButton(nameof(StoreButton), "Sell your records", () => Show.ShowVorirOvavo(onJoined: () => StoreButton.Active = false));
        ReleaseButton = Object.AddButton(nameof(ReleaseButton), "Release a record", () =>
        {
            Hide();
            XamlManager.ShowReleaseWizardPopup();
        });
        ReleaseButton.Active = GameManager.currentState != GameManager.State.Loading;
        Failure = Object.AddButton(nameof(Failure), "Try again", Load);
        Nothing = new UiElement(nameof(Nothing), Object);
        NothingFound = new UiElement(nameof(NothingFound), Object) { Active = false };
    }

    private void Load()
    {
        try
        {
            GridView.Load();
            ListView.SetData(ConvertGridDataToListData(GridView.GetData()));
            ShowScore();
            ShowCounts();
            StoreButton.Active = GridView.Data.Count > 0 && !GameManager.hasVorirOvavo();
            Nothing.Active = GridView.Data.Count == 0;
            Failure.Active = false;
        }
        catch (DatabaseException failure)
        {
            Log.Error("[Releasesv2] The releases could not be read: " + failure.Message);
            (Failure.Active, Nothing.Active, StoreButton.Active) = (true, false, false);
        }
    }

    private void ApplySort(Comparison<ReleaseModel> order)
    {
        GridView.SortAlbums(order);
        ListView.SortAlbums(order);
        Search(SearchInputField.Text);
        FilterModal.Active = false;
    }

    private void ShowScore()
    {
        var score = Releases.GetReleaseScore();
        ReleaseScore.Active = score > 0;
        ReleaseScore.Text = ScoreText(score);
    }

    private void ShowCounts()
    {
        var counts = Db.QueryFirstRecord<Discs>("""
            SELECT SUM(DiscFormat = 'Album' AND COALESCE(isDeluxe, 0) = 0) AS AlbumCount, SUM(DiscFormat = 'Single') AS SingleCount, SUM(DiscFormat = 'EP') AS EPCount
            FROM discs WHERE Player = true
            """)!;
        (AlbumCount.Text, SingleCount.Text, EPCount.Text) = ($"{counts.AlbumCount}", $"{counts.SingleCount}", $"{counts.EPCount}");
    }

    private void Hide() => Shell.Leave(this);
}
