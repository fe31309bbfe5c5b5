/*
 * Covers a picture with three passes of strokes, from broad to fine, painted straight into its own
 * bitmap. Colours come from a copy made first and directions from a blurred grey version, so
 * strokes already laid don't influence later ones. The picture must be Sleeve.Side pixels square,
 * as both arrays are indexed that way.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Paints a picture again in strokes of the colour beneath. They follow edges, elsewhere a slow wind.</summary>
internal static class OilPaint
{
    private const int Side = Sleeve.Side;

    public static void Repaint(SKBitmap picture, Dice dice, float size = 1, float more = 1)
    {
        var source = Pixels.Of(picture).ToArray();
        var grey = Pixels.Grey(picture);
        Pixels.Blur(grey, Side, 2.2f);
        var noise = new Noise(dice);
        using var canvas = new SKCanvas(picture);
        using var brush = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };

        foreach (var (count, width) in new[] { (900, 46f), (2600, 24f), (4200, 12f) })
        {
            for (var i = 0; i < count * more; i++)
            {
                int x = dice.Index(Side), y = dice.Index(Side);
                var (slopeX, slopeY) = Slope(grey, x, y);
                var detail = MathF.Sqrt(slopeX * slopeX + slopeY * slopeY);
                // Applies to the finest pass alone, which gathers where there is detail. Flat
                // places keep about 18% of its strokes; from a detail of about .032 on they all
                // stay.
                if (width < 20 && dice.Unit() > .18f + detail * 26)
                    continue;
                // The angle is at right angles to the slope, so a stroke runs along an edge: a
                // slope of (1, 0) gives 90 degrees, a vertical stroke. In flat parts noise that
                // changes over about 150 pixels sets the direction.
                var angle = detail > .012f ? MathF.Atan2(slopeX, -slopeY) : noise.At(x / 150f, y / 150f) * 7;
                DrawStroke(canvas, brush, dice, source[y * Side + x], x, y, angle, width * size * Sleeve.Unit, i % 3 == 0);
            }
        }
    }

    /// <summary>
    /// Draws one stroke centred on the point, 1.1 to 2.3 times as long as wide before its round
    /// ends, in a slightly lighter or darker shade. A ridge adds a thin pale line above the middle,
    /// like light on thick paint.
    /// </summary>
    private static void DrawStroke(SKCanvas canvas, SKPaint brush, Dice dice, uint pixel, int x, int y, float angle, float width, bool ridge)
    {
        var colour = (SKColor)(pixel | 0xFF000000);
        colour = dice.Chance(.5) ? colour.White(dice.Between(0, .07f)) : colour.Black(dice.Between(0, .07f));
        var half = width * dice.Between(1.1f, 2.3f) / 2;
        var (dx, dy) = (MathF.Cos(angle) * half, MathF.Sin(angle) * half);
        brush.Color = colour;
        brush.StrokeWidth = width;
        canvas.DrawLine(x - dx, y - dy, x + dx, y + dy, brush);
        if (!ridge)
            return;
        brush.Color = colour.White(.22).Fade(.55);
        brush.StrokeWidth = Math.Max(.8f, width * .1f);
        canvas.DrawLine(x - dx, y - dy - width * .4f, x + dx, y + dy - width * .4f, brush);
    }

    private static (float X, float Y) Slope(float[] grey, int x, int y)
    {
        // At the picture's border the missing neighbour is replaced by the pixel itself.
        int left = Math.Max(x - 1, 0), right = Math.Min(x + 1, Side - 1), top = Math.Max(y - 1, 0), bottom = Math.Min(y + 1, Side - 1);
        return (grey[y * Side + right] - grey[y * Side + left], grey[bottom * Side + x] - grey[top * Side + x]);
    }
}
