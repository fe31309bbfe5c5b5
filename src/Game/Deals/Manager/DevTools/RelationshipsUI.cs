/*
 * Shows the acts whom the player knows and the managers on two tabs of one popup. Created builds
 * panels, tabs, list and sort toggles, then Open fills the list from the database and ShowArtists
 * turns on the first tab. Closest is worked out from the rows that the list holds, not from a new
 * query, while ManagersAdapter reads its own rows.
 */
namespace KEL;

/// <summary>Whom the player knows: other acts, and managers to hire.</summary>
[PopupTemplate("Relationships")]
public sealed class RelationshipsUI : SceneComponent
{
    public UiToggle ArtistsButton { get; private set; } = null!;
    public UiToggle ManagersButton { get; private set; } = null!;
    public UiElement ArtistsPanel { get; private set; } = null!;
    public UiElement ManagersPanel { get; private set; } = null!;
    public ListViewRelationships List { get; private set; } = null!;
    public ManagersAdapter Managers { get; private set; } = null!;

    /// <summary>Whom the player gets on with best.</summary>
    public IReadOnlyList<string> Closest => [.. List.Data.OrderByDescending(act => act.value).Take(5).Select(act => act.artist)];

    /// <summary>One for each column that sorts the list.</summary>
    public UiElement Sorting { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;

    /// <summary>
    /// The inner join leaves out a relationship whose band has no row. The status text is worked
    /// out from the value here, so the two belong to the same reading.
    /// </summary>
    public void Open() => List.Data = [.. Db.Query<KnownAct>("""
        SELECT bands.name, bands.genre, relationships.relationValue FROM relationships JOIN bands ON relationships.bandRowid = bands.rowid ORDER BY bands.name
        """).Select(act => new Relationships(act.name, act.genre, act.relationValue, UIMaster.getRelationshipStatus(act.relationValue, false)))];

    public void ShowArtists() => ArtistsButton.IsOn = true;

    protected override void Created()
    {
        // Both panels start hidden and follow the Changed event of their tab. They are made before
        // the tabs, whose handlers hold on to them.
        ArtistsPanel = new UiElement(nameof(ArtistsPanel), Object) { Active = false };
        ManagersPanel = new UiElement(nameof(ManagersPanel), Object) { Active = false };
        (ArtistsButton, ManagersButton) = (AddTab("Artists", ArtistsPanel), AddTab("Managers", ManagersPanel));
        // Sorting and List must exist before AddSorting, which puts its toggles into the one and
        // groups them by the other.
        Sorting = new UiElement(nameof(Sorting), ArtistsPanel);
        List = new ListViewRelationships(ArtistsPanel);
        AddSorting("Name", List.SortByartist);
        AddSorting("Genre", List.SortBygenre);
        AddSorting("Relationship", List.SortByrelation);
        AddSorting("Value", List.SortByvalue);
        Managers = new ManagersAdapter(ManagersPanel);
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
        Open();
        ShowArtists();
    }

    private UiToggle AddTab(string name, UiElement panel)
    {
        var tab = new UiToggle(name, Object) { Text = name, Group = this };
        tab.Changed.Add(isOn => panel.Active = isOn);
        return tab;
    }

    private void AddSorting(string name, Action sort)
    {
        var column = new UiToggle(name, Sorting) { Text = name, Group = List };
        column.Clicked.Add(sort);
    }

    private sealed class KnownAct
    {
        public string name { get; set; } = "";
        public string genre { get; set; } = "";
        public float relationValue { get; set; }
    }
}
