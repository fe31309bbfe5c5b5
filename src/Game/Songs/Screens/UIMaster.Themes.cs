namespace KEL;

public partial class UIMaster
{
    public static void ShowTrendingThemes() => Shell.Open<TrendingThemesUI>(setUp: themes => themes.SetScreen());

    public static void ShowTrendingThemesHelp() => ShowMessage("TrendingThemesHelp", "Foremost2", ["Themes",
        "A song about what people long for does better than a good song about drainpipes. Some themes have their season: what everybody hums in December is an insult in February. A record that follows the fashion is judged on the day it comes out."]);
}
