/*
 * Draws a short looping scene frame by frame and hands the frames to GifWriter. Named is the way
 * in: it knows one name, draws the picture anew at each call and disposes of the frames once the
 * file is written. Rock paints one moment from back to front, and each of its movements repeats
 * within the loop so that the end meets the start.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Moving pictures that are drawn, as GIF files.</summary>
public static class MovingPicture
{
    /// <summary>
    /// Sixteen frames of .08 seconds make a loop of 1.28 seconds.
    /// </summary>
    private const int Width = 240, Height = 180, Frames = 16;
    private const float Seconds = .08f;

    private static readonly SKColor night = new(0x14, 0x0C, 0x26), violet = new(0x8A, 0x3F, 0xFC), amber = new(0xFF, 0xA0, 0x40);

    /// <summary>None when there is no picture of that name.</summary>
    public static byte[]? Named(string name)
    {
        if (name != "Gifs/idk-rock1")
            return null;
        // The time stops at 15/16, since 1 would show the first frame twice. The list keeps the
        // bitmaps, so the ones written are the ones disposed of.
        var frames = Enumerable.Range(0, Frames).Select(frame => Rock(frame / (float)Frames)).ToList();
        var file = GifWriter.Write(frames, Seconds);
        frames.ForEach(frame => frame.Dispose());
        return file;
    }

    /// <summary>A guitarist between two beams that swing, before a crowd that jumps.</summary>
    /// <param name="time">0 to 1, and around again.</param>
    private static SKBitmap Rock(float time)
    {
        var picture = new SKBitmap(Width, Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(night);
        var swing = MathF.Sin(time * MathF.Tau);
        Beam(canvas, 50, 24 * swing, violet);
        Beam(canvas, Width - 50, -24 * swing, amber);
        // The sway goes once through the loop while the bounce peaks four times; both are back at
        // their start when time reaches 1.
        SignPainter.DrawFlat(canvas, "guitarist", Width / 2f + 5 * swing, 82 - 4 * MathF.Abs(MathF.Sin(2 * time * MathF.Tau)), 130, SKColors.Black);
        // The shift of 1.9 for each figure keeps the crowd from jumping in step.
        for (var i = 0; i < 7; i++)
            SignPainter.DrawFlat(canvas, "arms-up", 12 + 36 * i, 160 - 9 * MathF.Abs(MathF.Sin(2 * time * MathF.Tau + i * 1.9f)), 74, SKColors.Black);
        return picture;
    }

    private static void Beam(SKCanvas canvas, float from, float turn, SKColor colour)
    {
        using var cone = new SKPath();
        // The beam turns about a point above the picture and reaches 60 below it, so its end stays
        // out of sight even at 24 degrees.
        cone.AddPoly([new(from - 4, -10), new(from + 4, -10), new(from + 60, Height + 60), new(from - 60, Height + 60)]);
        using var light = Brush.Slope(0, 0, 0, Height, colour, colour.Fade(.35));
        canvas.Save();
        canvas.RotateDegrees(turn, from, -10);
        canvas.DrawPath(cone, light);
        canvas.Restore();
    }
}
