namespace KEL;

public partial class UIMaster
{
    public static void ShowTrendingThemes() => Shell.Open<TrendingThemesUI>(setUp: themes => themes.SetScreen());

    public static void ShowTrendingThemesHelp() => ShowMessage("TrendingThemesHelp", "Foremost2", ["Themes",
        "A song about what people long for does better than a good song about drainpipes: at 100% it is streamed twice as much as at 50%. What counts is the day on which you write it. Tastes change every second year. Only seasons come and go, and take their songs along: what everybody hums in December is an insult in February."]);
}
