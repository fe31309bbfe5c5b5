/*
 * Fills the sleeve with one landscape from Scenery and softens it with a bloom. One time in four
 * DrawPrint then turns that finished picture into a print on paper and sets the words itself.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A landscape, full size or as a print on paper.</summary>
internal static class Photograph
{
    public static Words Draw(Sleeve s)
    {
        var scene = Scenery.SceneOf(s, "sea", "clouds", "mist", "road", "field");
        using (var picture = Scenery.Draw(s, scene))
            s.Lay(picture);
        s.Bloom(31, .2f);
        if (s.Dice.Chance(.25))
        {
            DrawPrint(s);
            return Words.Done;
        }
        return scene is "mist" or "clouds" ? "small none corner topc" : "top small topc corner";
    }

    private static void DrawPrint(Sleeve s)
    {
        // The copy must be taken before the paper is painted, because both use the same picture.
        using var picture = SKImage.FromBitmap(s.Picture.Copy());
        var paper = s.Colours.Light.White(.55);
        s.Canvas.Paint(Brush.Fill(paper));
        // The source is 512 wide and about 435 high, the same proportion as the 860 by 730 print,
        // so nothing is stretched.
        s.Canvas.DrawImage(picture, new SKRect(0, 512 * .08f, 512, 512 * .08f + 512 * .849f),
            new SKRect(70, 70, 930, 800), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        // Set before the title, whose width is what the act's name leaves free.
        var act = WordSetter.ActName(s, 36, 930, 900, 1, 320);
        var title = Fitter.Fit(s.Type, s.Title, 820 - act.TightBounds.Width, 120, 72);
        s.Write(title.At(70, 888 - title.Height / 2), s.Colours.Dark);
        s.Write(act, s.Colours.Dark);
    }
}
