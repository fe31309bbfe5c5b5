/*
 * Builds the picture in layers on one bitmap: a dark slope of violets, then the glow of each lamp,
 * then four blurred beams from the top edge. One paint serves them all, so its shader and blend
 * mode carry over from step to step until they are replaced. The caller owns the bitmap.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Lamps in violet haze: a ground for pictures of somebody.</summary>
public static class PurpleLights
{
    private const int Width = 2048, Height = 1024;

    /// <summary>Where each lamp hangs, how far it shines, and its colour.</summary>
    private static readonly (float X, float Y, float Reach, uint Colour)[] lamps =
    [
        (180, 120, 900, 0xC03B2BD9), (1020, 60, 820, 0xB08B2BE8), (1830, 200, 940, 0xB0D42BB0), (560, 980, 760, 0x905A1FD0), (1480, 1000, 800, 0x802B4BE0),
    ];

    public static SKBitmap Draw()
    {
        var picture = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateLinearGradient(new(0, 0), new(Width, Height),
            [new(0x14, 0x0B, 0x3A), new(0x2A, 0x0E, 0x5C), new(0x12, 0x08, 0x30)], SKShaderTileMode.Clamp);
        canvas.DrawPaint(paint);
        // Screen only ever lightens, so glows add up where they overlap; the beams are drawn with
        // it too.
        paint.BlendMode = SKBlendMode.Screen;
        foreach (var (x, y, reach, colour) in lamps)
        {
            paint.Shader = SKShader.CreateRadialGradient(new(x, y), reach, [new(colour), new SKColor(colour).WithAlpha(0)], SKShaderTileMode.Clamp);
            canvas.DrawPaint(paint);
        }
        foreach (var (x, lean) in new[] { (240f, 260f), (700f, 90f), (1180f, -120f), (1700f, -320f) })
            DrawBeam(canvas, paint, x, lean);
        return picture;
    }

    /// <param name="lean">How far it goes sideways on its way down.</param>
    private static void DrawBeam(SKCanvas canvas, SKPaint paint, float x, float lean)
    {
        using var cone = new SKPath();
        // Starts above the edge so that the blurred top stays out of sight. With x 240 and lean
        // 260 the foot runs from 310 to 690.
        cone.AddPoly([new(x - 14, -20), new(x + 14, -20), new(x + lean + 190, Height), new(x + lean - 190, Height)]);
        paint.Shader = SKShader.CreateLinearGradient(new(x, 0), new(x + lean, Height),
            [new(0xB9, 0x8C, 0xFF, 0x60), new(0xB9, 0x8C, 0xFF, 0)], SKShaderTileMode.Clamp);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 26);
        paint.MaskFilter = soft;
        canvas.DrawPath(cone, paint);
        // The paint outlives this method but the blur doesn't, so it is taken off before it is
        // disposed.
        paint.MaskFilter = null;
    }
}
