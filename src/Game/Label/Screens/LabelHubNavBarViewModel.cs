using System.Windows.Input;

namespace KEL;

/// <summary>The bar below the label's hub, its releases and its shop.</summary>
public sealed class LabelHubNavBarViewModel
{
    private LabelHubNavBarViewModel(params NavigationItem[] items) => Items = items;

    public IReadOnlyList<NavigationItem> Items { get; }

    /// <param name="home">Leaves the label.</param>
    public static LabelHubNavBarViewModel ConfigureForLabelHub(Action home) => new(
        new("Home", "house", () => Leave(home, HomeScreen.instance!.HomeTab)),
        new("World", "earth-americas", () => Leave(home, HomeScreen.instance!.WorldTab)),
        new("Releases", "music", XamlManager.NavigateToLabelReleases),
        new("Label Hub", "building", null));

    /// <param name="labelHub">Goes back to the hub.</param>
    public static LabelHubNavBarViewModel ConfigureForReleases(Action home, Action labelHub) => new(
        new("Home", "house", () => Leave(home, HomeScreen.instance!.HomeTab)),
        new("World", "earth-americas", () => Leave(home, HomeScreen.instance!.WorldTab)),
        new("Releases", "music", null),
        new("Label Hub", "building", labelHub));

    /// <summary>The label may have been founded from another tab than the one that is asked for.</summary>
    private static void Leave(Action home, UiToggle tab)
    {
        home();
        tab.IsOn = true;
    }
}

/// <param name="Open">None for the screen that the bar stands on.</param>
public sealed record NavigationItem(string Text, string Icon, Action? Open)
{
    public bool IsActive => Open is null;
    public ICommand Command { get; } = new DelegateCommand(() => Open?.Invoke());
}
