namespace KEL;

/// <summary>The screens that home's tabs lead to. A new screen takes its line here.</summary>
public partial class HomeScreen
{
    private void AddEntries()
    {
        Add(ProfileObjects, "Songs", "Drafts, recorded and released", "\uf001", XamlManager.NavigateToSongsCatalog);
        Add(ProfileObjects, "Releases", "Your records and how they do", "\uf51f", UIMaster.ShowReleasesModal);
        Add(ProfileObjects, "Streaming", "Who listens, and where", "\uf025", Show.ShowStreamingPlatforms);
        Add(ProfileObjects, "Digital store", "Where your records are sold", "\uf290", () => Show.ShowVorirOvavo());
        Add(ProfileObjects, "Band", "Members, skills and names", "\uf0c0", UIMaster.ShowBandScreenModal);
        Add(WorldObjects, "Charts", "The biggest songs and albums", "\uf201", XamlManager.NavigateToZeroRiziCharts);

        // A tab that leads nowhere isn't offered.
        WorldTab.Active = WorldObjects.Children.Count > 0;

        static void Add(UiElement tab, string title, string detail, string icon, Action open) => _ = new HomeEntry(title, detail, icon, open, tab);
    }
}

/// <summary>One screen that home leads to. It stops the days of a running turn until it closes.</summary>
public sealed class HomeEntry : UiButton
{
    public HomeEntry(string title, string detail, string icon, Action open, SceneObject tab) : base(title, tab)
    {
        (Text, Detail, Icon) = (title, detail, icon);
        Clicked.Add(UIMaster.PauseGame);
        Clicked.Add(open);
    }

    public string Detail { get; }
    public string Icon { get; }
}
