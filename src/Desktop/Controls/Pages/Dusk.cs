using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Platform;

namespace KEL.Desktop;

/// <summary>The stage fades into the dark behind the column. A little grain keeps the fade free of bands.</summary>
internal sealed class Dusk : Control
{
    private const int Rows = 128;

    /// <summary>Before the column, and where it is dark, as a share of the column.</summary>
    private const double Before = 180, Dark = 0.8;

    private WriteableBitmap? grain;

    public Dusk() => RenderOptions.SetBitmapInterpolationMode(this, BitmapInterpolationMode.None);

    public override void Render(DrawingContext context)
    {
        var column = Column.In(Bounds.Size);
        var (from, to) = (column.Left - Before, column.Left + column.Width * Dark);
        var scaling = TopLevel.GetTopLevel(this)?.RenderScaling ?? 1;
        var width = (int)((to - from) * scaling);
        if (width < 1)
            return;
        if (grain?.PixelSize.Width != width)
        {
            grain?.Dispose();
            grain = Draw(width);
        }
        context.FillRectangle(Look.Brush("Ink"), new Rect(to, 0, Bounds.Width - to, Bounds.Height));
        for (var top = 0.0; top < Bounds.Height; top += Rows / scaling)
            context.DrawImage(grain, new Rect(from, top, to - from, Rows / scaling));
    }

    private static unsafe WriteableBitmap Draw(int width)
    {
        var (ink, dice) = (Look.Color("Ink"), new Random(1));
        var picture = new WriteableBitmap(new PixelSize(width, Rows), new Vector(96, 96), PixelFormat.Bgra8888, AlphaFormat.Premul);
        using var pixels = picture.Lock();
        for (var row = 0; row < Rows; row++)
        {
            var line = (byte*)pixels.Address + row * pixels.RowBytes;
            for (var column = 0; column < width; column++, line += 4)
            {
                var part = (column + 0.5) / width;
                // The dark colours below differ by some thirty steps: the grain is as coarse as one of them.
                var dark = Math.Clamp(part * part * (3 - 2 * part) + (dice.NextDouble() + dice.NextDouble() - 1) / 60, 0, 1);
                (line[0], line[1], line[2], line[3]) = (Round(ink.B * dark), Round(ink.G * dark), Round(ink.R * dark), Round(255 * dark));
            }
        }
        return picture;

        byte Round(double value) => (byte)(value + dice.NextDouble());
    }
}
