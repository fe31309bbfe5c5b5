using SkiaSharp;

namespace KEL.Desktop;

/// <summary>A picture file of the player's, cut to a square.</summary>
/// <param name="Key">Changes with the file.</param>
internal sealed record OwnPicture(string Path, string Key)
{
    private static readonly SKColor unseen = new(0x22, 0x1E, 0x2E);
    private static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly Dictionary<string, OwnPicture> known = [];

    /// <summary>What the picture looks like from afar, once it has been drawn.</summary>
    public SKColor Ground { get; private set; } = unseen;

    /// <summary>None for a file that holds no picture, or one that would take all memory.</summary>
    public static OwnPicture? Of(string path)
    {
        var key = $"{path} {File.GetLastWriteTimeUtc(path).Ticks}";
        if (known.TryGetValue(path, out var before) && before.Key == key)
            return before;
        using var head = SKCodec.Create(path);
        return head is null || !Decoders.Fits(head.Info.Size) ? null : known[path] = new(path, key);
    }

    /// <summary>On any thread: a large picture takes longer than a frame.</summary>
    public SKBitmap Draw(int side)
    {
        using var picture = SKBitmap.Decode(Path) ?? new SKBitmap(1, 1);
        using var dot = Square(picture, 1);
        Ground = dot.GetPixel(0, 0);
        return Square(picture, side);
    }

    public static SKBitmap Square(SKBitmap picture, int side)
    {
        var shorter = Math.Min(picture.Width, picture.Height);
        var part = SKRectI.Create((picture.Width - shorter) / 2, (picture.Height - shorter) / 2, shorter, shorter);
        var square = new SKBitmap(side, side, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var middle = new SKBitmap();
        picture.ExtractSubset(middle, part);
        middle.ScalePixels(square, smooth);
        return square;
    }
}
