namespace KEL.Desktop;

using SkiaSharp;

/// <summary>A picture file of the player's, cut to a square.</summary>
/// <param name="Key">Changes with the file.</param>
/// <param name="Ground">What the picture looks like from afar.</param>
internal sealed record OwnPicture(string Path, string Key, SKColor Ground)
{
    private static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly Dictionary<string, OwnPicture> known = [];

    /// <summary>None for a file that holds no picture.</summary>
    public static OwnPicture? Of(string path)
    {
        var key = $"{path} {File.GetLastWriteTimeUtc(path).Ticks}";
        if (known.TryGetValue(path, out var before) && before.Key == key)
            return before;
        using var picture = SKBitmap.Decode(path);
        if (picture is null)
            return null;
        using var dot = Square(picture, 1);
        return known[path] = new(path, key, dot.GetPixel(0, 0));
    }

    public SKBitmap Draw(int side)
    {
        using var picture = SKBitmap.Decode(Path);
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
