using System.Collections;

namespace KEL;

/// <summary>Puts a cover into an image of a legacy screen: from the web, a file or the shipped ones. A plain sleeve stands in for what can't be had.</summary>
public static class CoverArtLoader
{
    private const string DefaultCover = "Covers/Default_Cover";

    /// <param name="done">Hears of no picture where there is none.</param>
    public static void LoadCoverArt(string? place, UiImage? target, Action<Picture?>? done = null) => XamlRoutineRunner.Start(Load(place, target, done));

    private static IEnumerator Load(string? place, UiImage? target, Action<Picture?>? done)
    {
        var source = ResourceImageConverter.Convert(place, "nullonerror");
        if (source is null && ResourceImageConverter.IsDownloading(place))
        {
            yield return Wait.Until(() => !ResourceImageConverter.IsDownloading(place));
            source = ResourceImageConverter.Convert(place, "nullonerror");
        }
        if (target is not null)
            target.Picture = source?.Picture ?? Assets.Picture(DefaultCover);
        done?.Invoke(source?.Picture);
    }
}
