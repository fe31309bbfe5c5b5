namespace KEL;

public partial class UIMaster
{
    public static void ShowTrendingThemes() => Shell.Open<TrendingThemesUI>(setUp: themes => themes.SetScreen());

    public static void ShowTrendingThemesHelp() => ShowMessage("TrendingThemesHelp", "Foremost2", ["Themes",
        "The more a theme is in fashion, the more its songs are streamed: twice as much at 100% as at 50%. The day you write the song counts. Tastes change every second year. Seasonal themes are the exception: their songs are streamed more in season, and less when it ends. Seasons follow the north, where most people listen. What everybody hums in December is an insult in February."]);
}
