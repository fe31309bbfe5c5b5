/*
 * Draws the amplifier from plain shapes, with one Draw for both the control and the window's icon.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Imaging;

namespace KEL.Desktop;

/// <summary>The game's sign: a small amplifier.</summary>
public class Logo : Control
{
    /// <summary>
    /// Only the width counts: the sign is a square of that side, whatever the height.
    /// </summary>
    public override void Render(DrawingContext context) => Draw(context, Bounds.Width);

    public static WindowIcon Icon()
    {
        var picture = new RenderTargetBitmap(new PixelSize(128, 128));
        // The context has to be closed before the bitmap is used, as that completes the drawing.
        using (var context = picture.CreateDrawingContext())
            Draw(context, 128);
        return new WindowIcon(picture);
    }

    private static void Draw(DrawingContext context, double side)
    {
        // Shapes are placed on a grid of 60 by 60: at side 128 a unit is about 2.13 pixels.
        var (unit, dark, light) = (side / 60, new SolidColorBrush(Color.Parse("#1A0F2A")), Look.Brush("Text"));
        context.DrawRectangle(Look.Brush("Spotlight"), null, new RoundedRect(new Rect(0, 0, side, side), 13 * unit));
        for (var knob = 0; knob < 4; knob++)
            Dot(dark, 18 + 8 * knob, 7.5, 1.9);
        // The dark disc comes first, or it would cover the light one.
        Dot(dark, 30, 34.5, 17.5);
        Dot(light, 30, 34.5, 6);

        void Dot(IBrush brush, double x, double y, double radius) =>
            context.DrawEllipse(brush, null, new Point(x, y) * unit, radius * unit, radius * unit);
    }
}
