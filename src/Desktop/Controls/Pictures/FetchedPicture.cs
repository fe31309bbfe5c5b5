/*
 * Keeps a bitmap copy of a Picture's pixels and cuts squares of any asked size from it. Callers go
 * through Of, which hands back the copy it made before as long as the picture's Version is the
 * same, and otherwise makes a new one in its place.
 */
using System.Runtime.CompilerServices;
using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>A picture from the web, cut to a square for as long as the game keeps it.</summary>
internal sealed class FetchedPicture
{
    /// <summary>
    /// Holds its keys weakly, so an entry doesn't keep its picture in memory.
    /// </summary>
    private static readonly ConditionalWeakTable<Picture, FetchedPicture> known = [];
    private static int count;

    private readonly SKBitmap whole;
    private readonly int version;

    private FetchedPicture(Picture picture)
    {
        var info = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, picture.Premultiplied ? SKAlphaType.Premul : SKAlphaType.Unpremul);
        using var pixels = SKImage.FromPixelCopy(info, picture.Pixels);
        whole = SKBitmap.FromImage(pixels);
        version = picture.Version;
        // Scaling the middle square down to one pixel blends its colours into a single one.
        using var dot = OwnPicture.Square(whole, 1);
        Ground = dot.GetPixel(0, 0);
    }

    public int Id { get; } = ++count;

    /// <summary>What the picture looks like from afar.</summary>
    public SKColor Ground { get; }

    public static FetchedPicture Of(Picture picture)
    {
        if (known.TryGetValue(picture, out var made) && made.version == picture.Version)
            return made;
        made = new(picture);
        known.AddOrUpdate(picture, made);
        return made;
    }

    public SKBitmap Draw(int side) => OwnPicture.Square(whole, side);
}
