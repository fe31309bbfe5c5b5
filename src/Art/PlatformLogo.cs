using SkiaSharp;

namespace KEL.Art;

/// <summary>The sign of a streaming platform, in white on its colour.</summary>
internal static class PlatformLogo
{
    /// <summary>The sign of each platform; another name gets a star.</summary>
    private static readonly Dictionary<string, string> signs = new()
    {
        ["Ruveveriv"] = "cactus", ["ZizivEzive"] = "umbrella", ["DozuradIvudo"] = "boat", ["RevOdari"] = "lantern",
        ["ZorezOruzi"] = "sun", ["Rudido"] = "key", ["RuvozudaDid"] = "moth", ["Dudo"] = "mirrorball",
    };

    public static void Draw(SKCanvas canvas, string platform, SKColor colour)
    {
        canvas.Paint(Brush.Slope(0, 0, 0, 1000, colour, colour.Mix(SKColors.Black, .3)));
        SignPainter.DrawFlat(canvas, signs.GetValueOrDefault(platform, "star"), 500, 500, 620, SKColors.White);
    }
}
