namespace KEL;

public partial class UIMaster
{
    public static void ShowDuvAvoziModal() => Shell.Open<YoutubeUI>();

    /// <summary>For who comes to make a video.</summary>
    public static void ShowVideoEditor() => ShowVideoEditor("");

    internal static void ShowVideoEditor(string single)
    {
        // A press on a video there leads to its single, and from there back.
        if (YoutubeUI.instance is { } open)
            open.FilmSingle(single);
        else
            Shell.Open<YoutubeUI>(setUp: platform => platform.BeginWithEditor(single));
    }

    public static void ShowVideoThemes() => Shell.Open<ThemesUI>();
    public static void ShowDirectorsModal() => Shell.Open<FeaturedArtistsModal>(FeaturedArtistsModal.Directors);
}
