using System.Windows.Input;

namespace KEL;

/// <summary>The bar below the label's hub, its releases and its shop.</summary>
public sealed class LabelHubNavBarViewModel
{
    private LabelHubNavBarViewModel(params NavigationItem[] items) => Items = items;

    public IReadOnlyList<NavigationItem> Items { get; }

    /// <param name="home">Leaves the label.</param>
    public static LabelHubNavBarViewModel ConfigureForLabelHub(Action home) => new(
        new("Home", "house", home),
        new("World", "earth-americas", () => LeaveForWorld(home)),
        new("Releases", "music", XamlManager.NavigateToLabelReleases),
        new("Label Hub", "building", null));

    /// <param name="labelHub">Goes back to the hub.</param>
    public static LabelHubNavBarViewModel ConfigureForReleases(Action home, Action labelHub) => new(
        new("Home", "house", home),
        new("World", "earth-americas", () => LeaveForWorld(home)),
        new("Releases", "music", null),
        new("Label Hub", "building", labelHub));

    private static void LeaveForWorld(Action home)
    {
        home();
        HomeScreen.instance!.WorldTab.IsOn = true;
    }
}

/// <param name="Open">None for the screen that the bar stands on.</param>
public sealed record NavigationItem(string Text, string Icon, Action? Open)
{
    public bool IsActive => Open is null;
    public ICommand Command { get; } = new DelegateCommand(() => Open?.Invoke());
}
