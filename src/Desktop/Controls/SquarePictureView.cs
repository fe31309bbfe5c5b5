namespace KEL.Desktop;

using Avalonia;
using KEL.Art;
using SkiaSharp;

/// <summary>Covers and portraits: drawn once at full size, kept as a file, and made smaller for lists.</summary>
public abstract class SquarePictureView : PictureView
{
    protected override PixelSize Fit(PixelSize view)
    {
        var side = Math.Min(Math.Max(view.Width, view.Height), Pictures.Side);
        return new(side, side);
    }

    protected static Subject Drawn(string key, SKColor ground, Func<SKBitmap> draw) =>
        new(key, ground, size => PictureFiles.Get(key, size.Width, draw));
}
