namespace KEL;

/// <summary>The digital store. Records are sold once the player has joined it; before that they only stream.</summary>
[PopupTemplate("VorirOvavo", Layer = "Foremost4")]
public sealed partial class VorirOvavoUI : SceneComponent
{
    public static VorirOvavoUI? instance { get => field.OrNone(); private set; }

    /// <summary>Of the panels one is active.</summary>
    public UiElement SignupPanel { get; private set; } = null!;

    public UiElement HomePanel { get; private set; } = null!;
    public UiElement ChartsPanel { get; private set; } = null!;
    public UiElement ExpandedViewReleases { get; private set; } = null!;
    public UiButton JoinNow { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;
    public UiToggle Home { get; private set; } = null!;
    public UiToggle Charts { get; private set; } = null!;

    public UiText ProfileName { get; private set; } = null!;

    /// <summary>The player's records that are out.</summary>
    public StoreShelf Releases { get; private set; } = null!;

    /// <summary>The albums that the store's listeners want most.</summary>
    public StoreShelf TopAlbums { get; private set; } = null!;

    public DelegateCommand<StoreRelease> OpenRelease => new(release => ShowRelease(release.Disc.DiscID));

    /// <summary>Opens the page of a release if the player has joined.</summary>
    public void OpenAt(int discId)
    {
        if (discId > 0 && GameManager.hasVorirOvavo()) ShowRelease(discId);
    }

    public void OnJoinNow()
    {
        if (GameManager.hasVorirOvavo())
        {
            UIMaster.ShowPopupNoPause("Already Joined", "You have already joined Ridar Tunes.");
            return;
        }
        Career.Execute("INSERT INTO DatabaseSettings (SettingName, SettingValue) SELECT 'hasDigitalSalesUnlocked', 0 WHERE NOT EXISTS (SELECT 1 FROM DatabaseSettings WHERE SettingName = 'hasDigitalSalesUnlocked')");
        Career.Execute("UPDATE DatabaseSettings SET SettingValue = ? WHERE SettingName = ?", 1, "hasDigitalSalesUnlocked");
        ShowHomePanel();
    }

    public void ShowSignupPanel() => ShowOnly(SignupPanel);

    public void ShowHomePanel()
    {
        Releases.Load(StoreShelf.Own);
        Home.Set(true, quietly: true);
        ShowOnly(HomePanel);
    }

    public void ShowChartsPanel()
    {
        TopAlbums.Load(StoreShelf.Wanted);
        Charts.Set(true, quietly: true);
        ShowOnly(ChartsPanel);
    }

    /// <summary>From a release back to its shelf, from there out of the store.</summary>
    public void CloseScreen()
    {
        if (!ExpandedViewReleases.Active) Shell.Leave(this);
        else if (Charts.IsOn) ShowChartsPanel();
        else ShowHomePanel();
    }

    protected override void Created()
    {
        instance ??= this;
        SignupPanel = new UiElement(nameof(SignupPanel), Object);
        HomePanel = new UiElement(nameof(HomePanel), Object);
        ChartsPanel = new UiElement(nameof(ChartsPanel), Object);
        ExpandedViewReleases = new UiElement(nameof(ExpandedViewReleases), Object);
        ProfileName = new UiText(nameof(ProfileName), HomePanel) { Text = GameManager.bandName };
        Releases = new StoreShelf(nameof(Releases), HomePanel);
        TopAlbums = new StoreShelf(nameof(TopAlbums), ChartsPanel);
        (Home, Charts) = (AddTab("Your records", ShowHomePanel), AddTab("Top albums", ShowChartsPanel));
        JoinNow = SignupPanel.AddButton(nameof(JoinNow), "Join now", OnJoinNow);
        Close = Object.AddButton(nameof(Close), "", CloseScreen);
        AddReleasePage();
        AddPriceDialog();
        if (GameManager.hasVorirOvavo()) ShowHomePanel();
        else ShowSignupPanel();
    }

    private void ShowOnly(UiElement shown)
    {
        foreach (var panel in (UiElement[])[SignupPanel, HomePanel, ChartsPanel, ExpandedViewReleases]) panel.Active = panel == shown;
    }

    private UiToggle AddTab(string text, Action show)
    {
        var tab = new UiToggle(text, Object) { Text = text, Group = this };
        tab.Clicked.Add(show);
        return tab;
    }
}

public sealed class StoreShelf(string name, SceneObject panel) : UiElement(name, panel)
{
    private static readonly string soldRegions = Market.Sum(r => $"(COALESCE(d.hasSales{r}, 1) = 1)");
    private static readonly string columns = $"d.DiscID, d.Title, d.Artist, d.Genre, d.DiscFormat, d.yearRelease, d.DigitalPrice, {soldRegions} AS tCount";

    public static readonly string Own = $"SELECT {columns} FROM Discs d WHERE d.Player = true AND d.Released = true AND d.Artist = ? ORDER BY d.WkRelease DESC, d.DiscID DESC";

    /// <summary>By last week's streams on the platform that the store belongs to.</summary>
    public static readonly string Wanted = $"""
        SELECT {columns} FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID
        WHERE d.Released = true AND d.DiscFormat = 'Album' AND s.isListedOnZizivEzive = 1
        GROUP BY d.DiscID ORDER BY SUM({StreamingStatsSql.SumRegions("s.StreamsLWRavarPremium")}) DESC LIMIT 12
        """;

    public IReadOnlyList<StoreRelease> Data { get; private set => Change(ref field, value); } = [];

    public string CountText { get; private set => Change(ref field, value); } = "";

    /// <summary>A record is sold in the regions where it was advertised; without any it only streams.</summary>
    public static bool IsSold(int discId) => Db.ExecuteScalar<int>($"SELECT {soldRegions} FROM Discs d WHERE d.DiscID = ?", discId) > 0;

    public void Load(string discs)
    {
        Data = [.. Db.Query<Discs>(discs, GameManager.bandName).Select((disc, i) => new StoreRelease(disc, i + 1))];
        CountText = Data.Count == 1 ? "1 record" : Data.Count + " records";
    }
}

public sealed record StoreRelease(Discs Disc, int Place)
{
    public string Price => Disc.tCount > 0 ? VorirOvavoUI.PriceText(VorirOvavoUI.PriceOf(Disc)) : VorirOvavoUI.StreamsOnly;
    public int Year { get; } = GameCalendar.RealYear(Disc.yearRelease);
    public string Detail => $"{Disc.DiscFormat} • {Year}";
    public bool IsPlayer => Disc.Artist == GameManager.bandName;
}
