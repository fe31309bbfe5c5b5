/*
 * Shows the seasonal themes, those in fashion and those out of it, each list in a TrendsAdapter of
 * its own. Created builds the adapters, tabs and buttons; SetScreen then fills the lists from the
 * database.
 */
namespace KEL;

/// <summary>What people want to hear songs about, and what they have heard enough of.</summary>
[PopupTemplate("TrendingThemes", Layer = "Foremost")]
public sealed class TrendingThemesUI : SceneComponent
{
    public TrendsAdapter _TrendingThemesAdapter_ActiveTrends { get; private set; } = null!;
    public TrendsAdapter _TrendingThemesAdapter_Trendy { get; private set; } = null!;
    public TrendsAdapter _TrendingThemesAdapter_NotTrendy { get; private set; } = null!;
    public UiToggle TrendyTab { get; private set; } = null!;
    public UiToggle NotTrendyTab { get; private set; } = null!;
    public UiButton Help { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>
    /// Needs the adapters from Created, as they are null until then. Calling it again reads the
    /// lists anew.
    /// </summary>
    public void SetScreen()
    {
        _TrendingThemesAdapter_ActiveTrends.RetrieveSeasonalTrends();
        // True lists ratings from 80 up, false those up to 60; a theme at 70 appears in neither
        // list.
        _TrendingThemesAdapter_Trendy.RetrieveDataAndUpdate(true);
        _TrendingThemesAdapter_NotTrendy.RetrieveDataAndUpdate(false);
    }

    public void ShowHelp() => UIMaster.ShowTrendingThemesHelp();

    protected override void Created()
    {
        _TrendingThemesAdapter_ActiveTrends = new TrendsAdapter(Object);
        _TrendingThemesAdapter_Trendy = new TrendsAdapter(Object);
        _TrendingThemesAdapter_NotTrendy = new TrendsAdapter(Object);
        // Both tabs share this one object as their group, which is what ties them together.
        var tabs = new object();
        TrendyTab = new UiToggle(nameof(TrendyTab), Object) { Text = "In fashion", Group = tabs, IsOn = true };
        NotTrendyTab = new UiToggle(nameof(NotTrendyTab), Object) { Text = "Out of fashion", Group = tabs };
        Help = Object.AddButton(nameof(Help), "", ShowHelp);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}
