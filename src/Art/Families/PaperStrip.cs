/*
 * Fills the sleeve with one of three pictures, then covers the left 190 units with a paper strip
 * that carries the text. The picture must come first, because it paints the whole square. All the
 * text is set here, so the result is Words.Done.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A paper strip down the side with an upright title, a picture behind it.</summary>
internal static class PaperStrip
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        DrawPicture(s);

        var paper = dice.Pick(colours.Light, colours.One, colours.Two, colours.Light.White(.75));
        var ink = colours.Against(paper)[0];
        canvas.Box(190, 0, 26, 1000, Brush.Slope(190, 0, 216, 0, SKColors.Black.Fade(.35), SKColors.Black.Clear()));
        canvas.Box(0, 0, 190, 1000, Brush.Fill(paper));
        // The head box must differ from the paper, so Dark steps in when the paper is One.
        var head = paper == colours.One ? colours.Dark : colours.One;
        canvas.Box(0, 0, 190, 96, Brush.Fill(head));
        var bold = new TypeStyle(Typefaces.Get("Inter Display Bold"));
        s.Write(WordSetter.Line(bold, s.Cover.Format == CoverFormat.Single ? "45" : "33", 62, 95, 70, .5f), colours.Against(head)[0]);

        canvas.Save();
        // After the shift and the quarter turn, x runs down the page from 126 and negative y runs
        // right from the left edge. The title thus starts 82 units in and, at most 96 high, ends
        // by 178, inside the strip; its length of 690 ends at 816, above the ring.
        canvas.Translate(0, 126);
        canvas.RotateDegrees(90);
        var title = Fitter.Fit(bold with { Spacing = -.02f }, s.Title, 690, 96, 92);
        s.Write(title.At(0, -82 - title.Height), ink);
        s.Write(WordSetter.Line(new(Typefaces.Get("Inter Display Medium")), s.ActName, 32, 2, -32, 0, 690), ink);
        canvas.Restore();

        canvas.Disc(95, 908, 42, Brush.Line(ink, 3));
        s.Write(WordSetter.Line(bold, "BL", 30, 95, 908, .5f), ink);
        s.Write(WordSetter.Line(bold, (100 + dice.Index(900)).ToString(), 20, 95, 932, .5f), ink);
        return Words.Done;
    }

    private static void DrawPicture(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        switch (dice.Index(3))
        {
            case 0:
                using (var picture = Scenery.Draw(s, dice.Pick("clouds", "sea", "mist")))
                    s.Lay(picture);
                break;
            case 1:
                Glow.DrawBlots(s, colours.Ground);
                var radius = dice.Between(170, 230);
                // 595 is the middle of the part that the strip leaves free, 190 to 1000.
                canvas.Disc(595, 480, radius, Brush.Slope(0, 480 - radius, 0, 480 + radius, colours.Light, colours.One));
                break;
            default:
                canvas.Paint(Brush.Slope(0, 0, 0, 1000, colours.Ground, colours.Ground.Mix(colours.Two, .5)));
                using (var figure = s.Figure(590, 500, 2.7f, forPrint: true))
                    s.Lay(figure);
                // Runs on the whole sleeve after the figure is laid, so the ground and the figure
                // share the same four tones.
                Pixels.Map(s.Picture, .86f, colours.Dark, colours.One, colours.Two.Mix(colours.Light, .4), colours.Light);
                break;
        }
    }
}
