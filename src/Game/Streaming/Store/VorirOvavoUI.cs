namespace KEL;

/// <summary>The digital store. Records are sold once the player has joined it; before that they only stream.</summary>
[PopupTemplate("VorirOvavo", Layer = "Foremost4")]
public sealed partial class VorirOvavoUI : SceneComponent, IPlatformLists
{
    /// <summary>The release that the player pressed elsewhere; 0 once they look around in the store.</summary>
    private int cameFor;

    public static VorirOvavoUI? instance { get => field.OrNone(); private set; }

    /// <summary>Of the panels one is active.</summary>
    public UiElement SignupPanel { get; private set; } = null!;

    /// <summary>What everybody sells and films.</summary>
    public StorePanel HomePanel { get; private set; } = null!;

    public StorePanel ChartsPanel { get; private set; } = null!;

    /// <summary>The player's own records and songs.</summary>
    public StorePanel ProfilePanel { get; private set; } = null!;

    public UiElement ExpandedViewReleases { get; private set; } = null!;
    public UiButton JoinNow { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;
    /// <summary>The store belongs to this platform, and counts as it does.</summary>
    public MarketPlatform Platform { get; } = Market.Platform("ZizivEzive");

    /// <summary>A tab for each panel but the first one.</summary>
    public IReadOnlyList<StorePanel> Tabs { get; private set; } = [];

    public UiText ProfileName { get; private set; } = null!;

    /// <summary>The player's records that are out.</summary>
    public StoreShelf Releases { get; private set; } = null!;

    /// <summary>The albums that the store's listeners want most.</summary>
    public StoreShelf TopAlbums { get; private set; } = null!;

    public DelegateCommand<StoreRelease> OpenRelease => new(release => ShowRelease(release.Disc.DiscID));

    void IPlatformLists.OpenRelease(int discId) => ShowRelease(discId);

    /// <summary>Opens the page of a release if the player has joined.</summary>
    public void OpenAt(int discId)
    {
        if (discId < 1 || !GameManager.hasVorirOvavo())
            return;
        ShowRelease(discId);
        cameFor = discId;
    }

    public void OnJoinNow()
    {
        if (GameManager.hasVorirOvavo())
        {
            UIMaster.ShowPopupNoPause("Already Joined", "You have already joined Ridar Tunes.");
            return;
        }
        Db.InTransaction(() =>
        {
            DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
            RecordDeal.SellPlannedRecords();
        });
        ShowHomePanel();
    }

    public void ShowSignupPanel() => ShowOnly(SignupPanel);

    public void ShowHomePanel() => ShowPanel(HomePanel);

    public void ShowChartsPanel()
    {
        TopAlbums.Load(StoreShelf.Wanted);
        ShowPanel(ChartsPanel);
    }

    public void ShowProfilePanel()
    {
        Releases.Load(StoreShelf.Own);
        ShowPanel(ProfilePanel);
    }

    /// <summary>From a release back to its shelf, from the profile to the store, from there out of it. Who came for one release leaves from it.</summary>
    public void CloseScreen()
    {
        if (ExpandedViewReleases.Active && cameFor != currentExpandedDiscID)
            (Tabs.FirstOrDefault(panel => panel.Tab.IsOn) ?? HomePanel).Tab.Clicked.Raise();
        else if (ProfilePanel.Active)
            ShowHomePanel();
        else
            Shell.Leave(this);
    }

    protected override void Created()
    {
        instance ??= this;
        SignupPanel = new UiElement(nameof(SignupPanel), Object);
        HomePanel = new StorePanel("Home", this, ShowHomePanel).Add("New Releases").AddRows("Featured Songs")
            .Add("Popular Releases").Add("Top Music Videos").Add("Featured Music Videos");
        ChartsPanel = new StorePanel("Charts", this, ShowChartsPanel).AddRows("Top Songs");
        ProfilePanel = new StorePanel("Profile", this, ShowProfilePanel).AddRows("Player Top Songs");
        Tabs = [HomePanel, ChartsPanel, ProfilePanel];
        ExpandedViewReleases = new UiElement(nameof(ExpandedViewReleases), Object);
        ProfileName = new UiText(nameof(ProfileName), ProfilePanel) { Text = GameManager.bandName };
        Releases = new StoreShelf(nameof(Releases), ProfilePanel);
        TopAlbums = new StoreShelf(nameof(TopAlbums), ChartsPanel);
        JoinNow = SignupPanel.AddButton(nameof(JoinNow), "Join now", OnJoinNow);
        Close = Object.AddButton(nameof(Close), "", CloseScreen);
        AddReleasePage();
        AddPriceDialog();
        if (GameManager.hasVorirOvavo())
            ShowHomePanel();
        else
            ShowSignupPanel();
    }

    private void ShowPanel(StorePanel panel)
    {
        panel.Load();
        panel.Tab.Set(true, quietly: true);
        cameFor = 0;
        ShowOnly(panel);
    }

    private void ShowOnly(UiElement shown)
    {
        foreach (var panel in (UiElement[])[SignupPanel, .. Tabs, ExpandedViewReleases])
            panel.Active = panel == shown;
    }
}

/// <summary>A panel of the store, with the shelves that platforms have, too. They are read when it is looked at first.</summary>
public sealed class StorePanel : UiElement
{
    private readonly VorirOvavoUI store;
    private bool isLoaded;

    public StorePanel(string title, VorirOvavoUI store, Action show) : base(title + "Panel", store.Object)
    {
        this.store = store;
        Tab = new UiToggle(title, store.Object) { Text = title, Group = store };
        Tab.Clicked.Add(show);
    }

    public UiToggle Tab { get; }
    public IReadOnlyList<PlatformSection> Sections { get; private set => Change(ref field, value); } = [];

    internal StorePanel Add(string formatType) => Add(new GeneralDiscAdapter(store, this, formatType));
    internal StorePanel AddRows(string formatType) => Add(new MultiRowDiscAdapter(store, this, formatType));

    internal void Load()
    {
        if (isLoaded)
            return;
        isLoaded = true;
        foreach (var section in Sections)
            section.Load();
    }

    private StorePanel Add(PlatformSection section)
    {
        Sections = [.. Sections, section];
        return this;
    }
}

public sealed class StoreShelf(string name, SceneObject panel) : UiElement(name, panel)
{
    private static readonly string soldRegions = Market.Sum(r => $"(COALESCE(d.hasSales{r}, 1) = 1)");
    private static readonly string columns = $"d.DiscID, d.Title, d.Artist, d.Genre, d.DiscFormat, d.yearRelease, d.DigitalPrice, {soldRegions} AS tCount";

    public static readonly string Own =
        $"SELECT {columns} FROM Discs d WHERE d.Player = true AND d.Released = true AND d.Artist = ? ORDER BY d.WkRelease DESC, d.DiscID DESC";

    /// <summary>By last week's streams on the platform that the store belongs to.</summary>
    public static readonly string Wanted = $"""
        SELECT {columns} FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID
        WHERE d.Released = true AND d.DiscFormat = 'Album' AND s.isListedOnZizivEzive = 1
        GROUP BY d.DiscID ORDER BY SUM({StreamingStatsSql.SumRegions("s.StreamsLWRavarPremium")}) DESC LIMIT 12
        """;

    public IReadOnlyList<StoreRelease> Data { get; private set => Change(ref field, value); } = [];

    public string CountText { get; private set => Change(ref field, value); } = "";

    /// <summary>Without a region in which it is sold a record only streams.</summary>
    public static bool IsSold(int discId) => Db.ExecuteScalar<int>($"SELECT {soldRegions} FROM AllDiscs d WHERE d.DiscID = ?", discId) > 0;

    /// <summary>The player sells one of their records for which this holds.</summary>
    internal static bool HasSold(string condition) =>
        Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Discs d WHERE d.Artist = ? AND {condition} AND ({soldRegions}) > 0)", GameManager.bandName) == 1;

    public void Load(string discs)
    {
        Data = [.. Db.Query<Discs>(discs, GameManager.bandName).Select((disc, i) => new StoreRelease(disc, i + 1))];
        CountText = Data.Count == 1 ? "1 record" : Data.Count + " records";
    }
}

public sealed record StoreRelease(Discs Disc, int Place)
{
    public string Price => Disc.tCount > 0 ? VorirOvavoUI.PriceText(DigitalPrice.Of(Disc)) : VorirOvavoUI.StreamsOnly;
    public int Year { get; } = GameCalendar.RealYear(Disc.yearRelease);
    public string Detail => $"{Disc.DiscFormat} • {Year}";
    public bool IsPlayer => Disc.Artist == GameManager.bandName;
}
