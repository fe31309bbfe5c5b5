/*
 * Paints a full-size picture, turns it into an oil painting and shows it small in a frame on pale
 * paper. Draw uses the sleeve itself as a workshop: the scene goes on the canvas, OilPaint reworks
 * s.Picture, and a copy is kept before paper covers everything. The copy then returns through a
 * clipped opening, and SetWords adds the text, which is why the answer is Words.Done.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A small oil on paper, all type in one quiet face.</summary>
internal static class Framed
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        switch (dice.Index(3))
        {
            case 0:
                using (var picture = Scenery.Draw(s, dice.Pick("sea", "mist", "field")))
                    s.Lay(picture);
                break;
            case 1:
                StillLife.DrawScene(s);
                break;
            default:
                canvas.Paint(Brush.Fill(colours.Dark.Black(.45)));
                for (var i = 0; i < 9; i++)
                    Flowers.DrawBloom(s, dice.Between(160, 840), dice.Between(220, 860), dice.Between(110, 190), dice.Pick(8, 10));
                break;
        }
        OilPaint.Repaint(s.Picture, dice, .8f);

        // This has to be taken before the paper is painted, which wipes the full-size picture from
        // the sleeve.
        using var painting = SKImage.FromBitmap(s.Picture.Copy());
        var arched = dice.Chance(.4);
        canvas.Paint(Brush.Fill(colours.Light.White(.35)));
        var frame = arched ? new SKRect(230, 290, 770, 900) : new SKRect(190, 300, 810, 870);
        using var opening = new SKPath();
        if (arched)
        {
            opening.MoveTo(frame.Left, frame.Bottom);
            opening.LineTo(frame.Left, frame.Top + 270);
            // The oval is as wide as the frame, 540, so its half turn starts at Top + 270, just
            // where the line before ended. Another frame width needs both numbers changed.
            opening.ArcTo(new SKRect(frame.Left, frame.Top, frame.Right, frame.Top + 540), 180, 180, false);
            opening.LineTo(frame.Right, frame.Bottom);
            opening.Close();
        }
        else
        {
            opening.AddRect(frame);
        }

        canvas.Save();
        canvas.ClipPath(opening, antialias: true);
        // The square takes the frame's longer side, so the picture fills the opening undistorted.
        // The arched frame is 540 by 610: the side is 610 and 35 is cut off left and right.
        var side = Math.Max(frame.Width, frame.Height);
        canvas.DrawImage(painting, SKRect.Create(frame.MidX - side / 2, frame.MidY - side / 2, side, side),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        canvas.Restore();
        canvas.Shape(opening, Brush.Line(colours.Two, 4));
        SetWords(s);
        return Words.Done;
    }

    private static void SetWords(Sleeve s)
    {
        var (canvas, colours) = (s.Canvas, s.Colours);
        var (upright, italics) = (new TypeStyle(Typefaces.Get("GFS Didot"), Spacing: .02f), new TypeStyle(Typefaces.Get("GFS Didot Italic")));
        // Must stay the same mix as the paper painted in Draw, or the contrast below is measured
        // against the wrong colour.
        var paper = colours.Light.White(.35);
        var accent = colours.One.Contrast(paper) > 3 ? colours.One : colours.Dark;
        s.Write(WordSetter.Line(upright, s.ActName, 44, 500, 118, .5f, 820), colours.Dark);
        canvas.Stroke(450, 142, 550, 142, Brush.Line(colours.Dark, 2));
        var title = Fitter.Fit(italics, s.Title, 820, 100, 70);
        s.Write(title.At(500, 214 - title.Height / 2, .5f), accent);
        s.Write(WordSetter.Line(upright with { Spacing = .1f }, s.Cover.Year.ToString(), 28, 500, 950, .5f), colours.Dark);
    }
}
