/*
 * Paints a card sleeve with one of four prints and, in its middle, a round hole of radius 235
 * through which a record shows. Draw picks the card and the inks that can be read on it, then
 * prints rings, bars, rays or the title. DrawRecord comes last and covers whatever the print left
 * in the middle. It clips to the hole, so grooves, shine, label and shadow cannot spill onto the
 * card.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Plain card with a hole that shows the record's label.</summary>
internal static class PlainSleeve
{
    private static readonly SKColor card = SKColor.Parse("#C8A77C"), vinyl = SKColor.Parse("#121014");

    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var ground = dice.Pick(card, colours.Ground, colours.Light.White(.2), colours.One);
        canvas.Paint(Brush.Fill(ground));
        if (ground.Brightness() > .55f)
            DrawFibres(canvas, dice, ground);

        // Never empty: Dark steps in when no colour stands out enough, so the indexing below is
        // sound.
        var inks = colours.Against(ground).Where(c => c.Contrast(ground) > 1.5f).DefaultIfEmpty(colours.Dark).ToArray();
        // Takes the first or second ink; the Min falls back to the first when there is just one.
        var ink = inks[Math.Min(inks.Length - 1, dice.Index(2))];
        switch (dice.Index(4))
        {
            case 0:
                // Radii run from 290 to 474, so the inner ring, 18 thick, begins at 281, clear of
                // the hole. Two inks alternate if there are two.
                for (var i = 0; i < 5; i++)
                    canvas.Disc(500, 500, 290 + i * 46, Brush.Line(inks[i % Math.Min(2, inks.Length)], 18));
                break;
            case 1:
                // The outer two bars take the chosen ink, the inner two the last one; the gap from
                // 248 to 752 is left for the hole.
                foreach (var y in new[] { 60f, 164, 752, 856 })
                    canvas.Box(0, y, 1000, 84, Brush.Fill(y is 60 or 856 ? ink : inks[^1]));
                break;
            case 2:
                Portrait.DrawRays(canvas, 500, 500, 24, 7.5f, Brush.Fill(ink));
                break;
            default:
                canvas.Save();
                canvas.RotateDegrees(-4, 60, 930);
                var title = Fitter.Fit(new(Typefaces.Get("Bebas Neue Bold"), LetterCase.Capitals), s.Title, 700, 150, 150);
                s.Write(title.At(62, 936 - title.Height), inks[0], .88);
                canvas.Restore();
                break;
        }
        DrawRecord(s, ground);
        return Words.Done;
    }

    /// <summary>
    /// Short strokes at random places and angles, lighter or darker than the card at random.
    /// </summary>
    private static void DrawFibres(SKCanvas canvas, Dice dice, SKColor ground)
    {
        for (var i = 0; i < 420; i++)
        {
            var (x, y) = (dice.Between(0, 1000), dice.Between(0, 1000));
            var end = Geometry.On(x, y, dice.Between(6, 26), dice.Between(0, 360));
            canvas.Stroke(x, y, end.X, end.Y, Brush.Line(dice.Chance(.5) ? ground.Black(.3) : ground.White(.5), 1.3f, .35));
        }
    }

    private static void DrawRecord(Sleeve s, SKColor ground)
    {
        var (canvas, colours) = (s.Canvas, s.Colours);
        using var hole = new SKPath();
        hole.AddCircle(500, 500, 235);
        canvas.Save();
        canvas.ClipPath(hole, antialias: true);
        canvas.Disc(500, 500, 235, Brush.Fill(vinyl));
        // Grooves from 172 to 232, starting just outside the label's radius of 168.
        for (var radius = 172f; radius < 235; radius += 5)
            canvas.Disc(500, 500, radius, Brush.Line(vinyl.White(.13), 1.6f));
        using (var shine = new SKPath())
        {
            // Two opposite wedges, 26 degrees wide. They reach 300 from the middle, past the hole,
            // and the clip cuts them to its edge.
            foreach (var angle in new[] { 25f, 205 })
                shine.AddPoly([new(500, 500), Geometry.On(500, 500, 300, angle), Geometry.On(500, 500, 300, angle + 26)]);
            canvas.Shape(shine, Brush.Fill(SKColors.White, .14).Blur(6));
        }

        // The label must stand out from the vinyl and differ from the card, or the record would
        // seem to have a hole of card colour.
        var label = colours.Bright.Where(c => c.Contrast(vinyl) > 2.5f && c != ground).DefaultIfEmpty(colours.Light).First();
        var head = colours.Three == label ? colours.Two : colours.Three;
        canvas.Disc(500, 500, 168, Brush.Fill(label));
        canvas.Save();
        // A second clip inside the first: the same disc in another colour shows only above 428, as
        // the label's head. It must be lifted before the text is set lower down.
        canvas.ClipRect(new SKRect(300, 300, 700, 428));
        canvas.Disc(500, 500, 168, Brush.Fill(head));
        canvas.Restore();
        SetLabel(s, colours.Against(label)[0], label);
        canvas.Disc(500, 500, 13, Brush.Fill(vinyl.White(.1)));

        // Inverse winding fills everything outside the circle. That circle lies 12 lower than the
        // hole, so the blurred shadow is deepest along the upper rim, as if the card lay above the
        // record. It has to be painted before the clip is restored.
        using var rim = new SKPath { FillType = SKPathFillType.InverseWinding };
        rim.AddCircle(500, 512, 235);
        canvas.Shape(rim, Brush.Fill(SKColors.Black, .6).Blur(9));
        canvas.Restore();
    }

    private static void SetLabel(Sleeve s, SKColor ink, SKColor label)
    {
        var canvas = s.Canvas;
        // Small text needs more contrast than the palette promises, so under 3 the ink becomes
        // vinyl on a bright label and white on a dark one.
        if (ink.Contrast(label) < 3)
            ink = label.Brightness() > .5f ? vinyl : SKColors.White;
        var bold = new TypeStyle(Typefaces.Get("Inter Display Bold"), Spacing: -.01f);
        var title = Fitter.Fit(bold, s.Title, 220, 74, 42);
        s.Write(title.At(500, 530, .5f), ink);
        // Hangs from the fitted title's height, so a title of two lines pushes the act's name
        // down.
        s.Write(WordSetter.Line(new(Typefaces.Get("Inter Display Medium")), s.ActName, 21, 500, 530 + title.Height + 30, .5f, 190), ink);
        s.Write(WordSetter.Line(bold, "A", 26, 385, 509), ink);
        s.Write(WordSetter.Line(bold, "45", 26, 615, 509, 1), ink);
    }
}
