/*
 * Draws a square placeholder with a picture sign on it, a frame around a disc and hills, all in
 * one muted colour. When isLost is set, a bar is struck across the sign. Each call makes a new
 * bitmap, which the caller has to dispose of.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>What stands where a picture is still on its way, or can't be had.</summary>
public static class StandIn
{
    private const int Side = 256;

    private static readonly SKColor ground = new(0x22, 0x1E, 0x2E), sign = new(0x45, 0x3E, 0x58);

    public static SKBitmap Draw(bool isLost)
    {
        var picture = new SKBitmap(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(ground);
        using var frame = Brush.Line(sign, 9);
        canvas.DrawRoundRect(68, 78, 120, 100, 16, 16, frame);
        canvas.Disc(100, 108, 10, Brush.Fill(sign));
        using var hills = new SKPath();
        hills.AddPoly([new(78, 168), new(108, 134), new(124, 150), new(148, 118), new(178, 168)]);
        canvas.Shape(hills, Brush.Fill(sign));
        if (!isLost)
            return picture;
        // The wider bar in the ground colour goes first and cuts a gap on both sides of the narrow
        // one, which would otherwise merge with the hills and frame of the same colour.
        canvas.Stroke(66, 190, 190, 66, Brush.Line(ground, 26));
        canvas.Stroke(66, 190, 190, 66, Brush.Line(sign, 9));
        return picture;
    }
}
