namespace KEL;

/// <summary>The entries of all tabs, in their lists.</summary>
public partial class HomeScreen
{
    /// <summary>What is due, above the one way on.</summary>
    public UiElement HomeEntries { get; private set; } = null!;

    public UiElement SettingsEntries { get; private set; } = null!;

    /// <summary>Below the entries of the world, while most of it is closed.</summary>
    public UiText ComesLater { get; private set; } = null!;

    private UiElement[] Lists => [HomeEntries, ProfileObjects, WorldObjects, LifestyleObjects, SettingsEntries];

    private void AddEntries()
    {
        HomeEntries = new UiElement(nameof(HomeEntries), HomeObjects);
        SettingsEntries = new UiElement(nameof(SettingsEntries), SettingsObjects);
        ComesLater = new UiText(nameof(ComesLater), Object)
        {
            Text = "Festivals, award shows, paid promotion and a label of your own come with your first record."
        };
        foreach (var (list, tab) in Lists.Zip(Enum.GetValues<Tab>()))
            HomeEntry.AddAll(doors.Where(door => door.Tab == tab).Select(door => door.Door), list);
    }

    /// <summary>Shows the figures as they stand, and asks the features again what they have. A tab that leads nowhere isn't offered.</summary>
    internal void RefreshEntries()
    {
        OfferNextWeek();
        Settings.RefreshAccount();
        Loop.Call(RefreshDoors);
        // Its buttons leave out what the next step leads to.
        Header.Refresh();
        Loop.Call(NextRelease.Refresh);
        Loop.Call(Promised.Refresh);
    }

    private void RefreshDoors()
    {
        ComesLater.Active = !ReleasesFeature.IsHeard();
        foreach (var list in Lists)
        {
            var isThere = HomeEntry.Refresh(list);
            if (list == HomeEntries || list == SettingsEntries)
                list.Active = isThere;
            if (list == WorldObjects)
                WorldTab.Active = isThere;
        }
    }
}
