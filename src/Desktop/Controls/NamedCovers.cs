namespace KEL.Desktop;

using KEL.Engine;
using SkiaSharp;

/// <summary>The pictures that the cover list names, such as "Covers/Hard Rock_AnyGender_03", for whoever loads pictures by name.</summary>
public static class NamedCovers
{
    public const string Start = "Covers/";

    /// <summary>None for a name that belongs to no cover. Safe on any thread; the first time it takes as long as drawing.</summary>
    public static Picture? Load(string name)
    {
        if (!name.StartsWith(Start, StringComparison.Ordinal))
            return null;
        using var cover = PictureFiles.Get(name, () => KEL.Art.Pictures.CoverNamed(name));
        using var pixels = cover.Copy(SKColorType.Rgba8888);
        return new Picture(pixels.Width, pixels.Height, pixels.Bytes) { Name = name };
    }
}
