namespace KEL;

/// <summary>Where the player is between turns: the header, the game view, and a tab for each part of a career.</summary>
public partial class HomeScreen : SceneComponent
{
    public static HomeScreen? instance { get => field.OrNone(); private set; }

    public HeaderBar Header { get; private set; } = null!;
    public GameView GameView { get; private set; } = null!;

    public UiToggle HomeTab { get; private set; } = null!;
    public UiToggle ProfileTab { get; private set; } = null!;
    public UiToggle WorldTab { get; private set; } = null!;
    public UiToggle LifestyleTab { get; private set; } = null!;
    public UiToggle SettingsTab { get; private set; } = null!;

    /// <summary>What each tab shows below the header: the groups hold a <see cref="HomeEntry"/> for each screen they lead to.</summary>
    public UiElement HomeObjects { get; private set; } = null!;
    public UiElement ProfileObjects { get; private set; } = null!;
    public UiElement WorldObjects { get; private set; } = null!;
    public UiElement LifestyleObjects { get; private set; } = null!;
    public UiElement SettingsObjects { get; private set; } = null!;
    public GameSettings Settings { get; private set; } = null!;

    protected override void Created()
    {
        instance ??= this;
        Header = new HeaderBar(Object);
        (HomeTab, HomeObjects) = AddTab("Home", "\uf015");
        (ProfileTab, ProfileObjects) = AddTab("Profile", "\uf007");
        (WorldTab, WorldObjects) = AddTab("World", "\uf0ac");
        (LifestyleTab, LifestyleObjects) = AddTab("Lifestyle", "\uf004");
        (SettingsTab, SettingsObjects) = AddTab("Settings", "\uf013");
        GameView = new GameView(HomeObjects);
        new PersonCard(Header, ProfileObjects);
        AddWeekButtons();
        AddEntries();
        Settings = SettingsObjects.Add<GameSettings>();
        HomeTab.IsOn = true;
    }

    private (UiToggle, UiElement) AddTab(string name, string icon)
    {
        var group = new UiElement(name + "Objects", Object) { Active = false };
        var tab = new TabToggle(name + "Tab", icon, Object) { Text = name, Group = this };
        tab.Changed.Add(isOn =>
        {
            group.Active = isOn;
            if (isOn && GameManager.isGameActive)
                RefreshDoors();  // what was done on a page may have opened others
        });
        return (tab, group);
    }
}

public sealed class TabToggle(string name, string icon, SceneObject parent) : UiToggle(name, parent)
{
    public string Icon => icon;
}
