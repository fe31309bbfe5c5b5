namespace KEL;

/// <summary>Colours of the label's screens, chosen on its hub for all careers.</summary>
/// <param name="Accent">What is chosen or filled.</param>
/// <param name="Light">What falls on a page from above.</param>
public sealed record LabelTheme(string Name, string Accent, string Light)
{
    private const string Key = "LabelModeThemeFile";

    public static readonly IReadOnlyList<LabelTheme> All =
    [
        new("Classic", "#8B5CF6", "#2E1F66"),
        new("Sunset", "#FF8A3D", "#5A2331"),
        new("Lagoon", "#22C1B5", "#123F55"),
        new("Velvet", "#F0529C", "#4F1546")
    ];

    public static event Action? Changed;

    private string File => $"LabelModeTheme.{Name}.xaml";

    /// <summary>The first one until the player has picked another.</summary>
    public static LabelTheme Current
    {
        get => All.FirstOrDefault(theme => theme.File == Prefs.Text(Key)) ?? All[0];
        set
        {
            Prefs.Set(Key, value.File);
            Prefs.Save();
            Changed?.Invoke();
        }
    }
}
