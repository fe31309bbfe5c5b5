namespace KEL;

public partial class UIMaster
{
    public static void ShowTrendingThemes() => Shell.Open<TrendingThemesUI>(setUp: themes => themes.SetScreen());

    public static void ShowTrendingThemesHelp() => ShowMessage("TrendingThemesHelp", "Foremost2", ["Themes",
        "A song about what people long for does better than a good song about drainpipes. With a theme at 100%, it is streamed twice as much as with one at 50%. The day you write the song counts. Tastes change every second year. Seasonal themes are the exception: they come and go, and take their songs with them. What everybody hums in December is an insult in February."]);
}
