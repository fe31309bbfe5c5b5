/*
 * Makes paints and draws with them in one expression. Fill, Line, Slope and Glow create a paint,
 * Blur and Mode change that same paint and hand it on, and the canvas methods draw with it and
 * then dispose it. A paint given to one of those is therefore spent and must not be used twice.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Short names for what is drawn all the time.</summary>
internal static class Brush
{
    public static SKPaint Fill(SKColor colour, double opacity = 1) => new() { Color = colour.Fade(opacity), IsAntialias = true };

    /// <summary>
    /// Round caps reach half the width beyond both ends: a stroke of width 4 is 4 units longer than
    /// its two points are apart.
    /// </summary>
    public static SKPaint Line(SKColor colour, float width, double opacity = 1) => new()
    {
        Color = colour.Fade(opacity), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
    };

    /// <summary>Blurs what is painted; the length is in the canvas's own units.</summary>
    public static SKPaint Blur(this SKPaint paint, float deviation)
    {
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, deviation);
        return paint;
    }

    public static SKPaint Mode(this SKPaint paint, SKBlendMode mode)
    {
        paint.BlendMode = mode;
        return paint;
    }

    /// <summary>
    /// Without positions the colours spread evenly, three of them at 0, 0.5 and 1; Clamp carries
    /// the end colours on beyond both points.
    /// </summary>
    public static SKPaint Slope(float x0, float y0, float x1, float y1, params SKColor[] colours) => new()
    {
        IsAntialias = true, IsDither = true,
        Shader = SKShader.CreateLinearGradient(new(x0, y0), new(x1, y1), colours, SKShaderTileMode.Clamp),
    };

    public static SKPaint Glow(float x, float y, float radius, params SKColor[] colours) => new()
    {
        IsAntialias = true, IsDither = true,
        Shader = SKShader.CreateRadialGradient(new(x, y), radius, colours, SKShaderTileMode.Clamp),
    };

    /// <summary>
    /// Keeps red, green and blue, so a gradient towards it fades without changing its hue.
    /// </summary>
    public static SKColor Clear(this SKColor colour) => colour.WithAlpha(0);

    public static void Paint(this SKCanvas canvas, SKPaint paint)
    {
        using (paint)
            canvas.DrawPaint(paint);
    }

    /// <summary>
    /// Only the paint is disposed here; the path stays the caller's.
    /// </summary>
    public static void Shape(this SKCanvas canvas, SKPath path, SKPaint paint)
    {
        using (paint)
            canvas.DrawPath(path, paint);
    }

    public static void Disc(this SKCanvas canvas, float x, float y, float radius, SKPaint paint)
    {
        using (paint)
            canvas.DrawCircle(x, y, radius, paint);
    }

    public static void Box(this SKCanvas canvas, float x, float y, float width, float height, SKPaint paint)
    {
        using (paint)
            canvas.DrawRect(x, y, width, height, paint);
    }

    public static void Stroke(this SKCanvas canvas, float x0, float y0, float x1, float y1, SKPaint paint)
    {
        using (paint)
            canvas.DrawLine(x0, y0, x1, y1, paint);
    }
}
