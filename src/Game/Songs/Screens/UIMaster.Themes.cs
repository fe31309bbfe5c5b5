/*
 * Opens the themes window, whose lists SetScreen fills during set-up, and shows the help text that
 * the window's Help button asks for.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowTrendingThemes() => Shell.Open<TrendingThemesUI>(setUp: themes => themes.SetScreen());

    public static void ShowTrendingThemesHelp() => ShowMessage("TrendingThemesHelp", "Foremost2", ["Themes",
        "At 100%, a song gets twice the streams it gets at 50%. The day you write it counts. Seasonal themes lose their extra streams when the season ends: what everybody hums in December is an insult in February."]);
}
