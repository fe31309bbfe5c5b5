using SkiaSharp;

namespace KEL.Art;

/// <summary>A line in large letters, for posters and the like.</summary>
public static class Headline
{
    /// <summary>In the middle of a clear picture; one that is too long becomes smaller.</summary>
    /// <param name="outline">How far a dark edge reaches around the letters.</param>
    public static SKBitmap Draw(string text, float size, SKColor colour, bool isItalic, bool glows, float outline, int width, int height)
    {
        using var drawn = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(drawn);
        var style = new TypeStyle(Typefaces.Get(isItalic ? "Inter Display Black Italic" : "Inter Display Black"));
        using var line = WordSetter.Line(style, text, size, width / 2f, (height + style.Face.CapHeight * size) / 2, .5f, width);
        if (glows)
        {
            foreach (var reach in new[] { .1f, .04f })
            {
                using var light = Brush.Fill(colour, .8).Blur(size * reach);
                canvas.DrawPath(line, light);
            }
        }

        if (outline > 0)
            canvas.Shape(line, Brush.Line(SKColors.Black, 2 * outline, .8));
        using var ink = Brush.Fill(colour);
        canvas.DrawPath(line, ink);
        var straight = new SKBitmap(drawn.Info.WithAlphaType(SKAlphaType.Unpremul));
        using var pixels = drawn.PeekPixels();
        pixels.ReadPixels(straight.Info, straight.GetPixels(), straight.RowBytes);
        return straight;
    }
}
