/*
 * Builds a sunset from back to front: ground, rays, a plain ring, the barred sun, then dark shapes
 * before it and the words. Draw chooses the sun's colour and position, and the dice pick palms,
 * waves, cacti or a single sign. DrawHill comes after the shapes to cover their feet, except with
 * waves, which fill the bottom themselves. The ink for the words is taken from the finished
 * picture, so the words must stay last.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A large sun cut by bars, with palms, waves, cacti or a bird before it.</summary>
internal static class LowSun
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        canvas.Paint(Brush.Fill(colours.Ground));
        var (x, y, radius) = (dice.Between(400, 600), dice.Between(440, 530), dice.Between(270, 340));
        // Takes the warmest colour that stands out from the ground, scoring red less .6 of blue:
        // orange (255, 140, 0) gets 255, pink (255, 100, 200) gets 135. If none has enough
        // contrast, Ink is the sun.
        var colour = colours.Bright.Append(colours.Light).Where(c => c.Contrast(colours.Ground) > 1.45f)
            .DefaultIfEmpty(colours.Ink).MaxBy(c => c.Red - c.Blue * .6f);
        var faint = colours.Ground.Mix(colours.Against(colours.Ground)[^1], .75);
        DrawRays(canvas, x, y, radius, faint);

        // Covers the inner ends of the rays and leaves a gap of 16 between them and the sun.
        canvas.Disc(x, y, radius + 16, Brush.Fill(colours.Ground));
        using (var sun = new SKPath())
        {
            sun.AddCircle(x, y, radius);
            canvas.Shape(sun, Brush.Fill(colour));
            s.Stipple(sun, colours.Light, new(x, y - radius), new(x, y + radius * .4f), 2600, .5f);
            canvas.Save();
            // The bars span the whole page, so without the clip they would cut the rays too. The
            // Restore below lifts it before anything else is drawn.
            canvas.ClipPath(sun, antialias: true);
            // Bars thicken from 8 to 44 on the way down. With a radius of 300 they start 24 to 267
            // below the centre, and the clip trims the last at the rim.
            for (var i = 0; i < 7; i++)
                canvas.Box(0, y + radius * (.08f + i * .135f), 1000, 8 + i * 6, Brush.Fill(colours.Ground));
            canvas.Restore();
        }

        var front = colours.Dark.Mix(colours.Ground, .25);
        var kind = dice.Index(4);
        if (kind == 1)
        {
            DrawWaves(s, front, colour);
        }
        else
        {
            if (kind == 0)
            {
                DrawPalm(canvas, dice, dice.Between(190, 330), dice.Between(300, 400), front);
                DrawPalm(canvas, dice, dice.Between(640, 800), dice.Between(370, 470), front);
            }
            else if (kind == 2)
            {
                foreach (var (at, height) in new[] { (250f, 540f), (700, 420), (880, 220) })
                    SignPainter.DrawFlat(canvas, "cactus", at, 925 - height / 2, height, front);
            }
            else
            {
                SignPainter.DrawFlat(canvas,
                    Catalogue.SignOf(s.Title) is { } sign && standing.Contains(sign) ? sign : dice.Pick("bird", "moth", "rose"), 500, 560, 560, front);
            }

            DrawHill(canvas, front);
        }

        var title = Fitter.Fit(s.Type, s.Title, 840, 130, 150);
        // Ink looks at the strip of picture behind the words, so it must run after the sun and the
        // front shapes.
        s.Write(title.At(500, 50, .5f), new Ground(s.Picture, new(80, 50, 920, 180)).Ink(colours));
        s.Write(WordSetter.ActName(s, 38, 500, 966, .5f, 800), new Ground(s.Picture, new(300, 930, 700, 975)).Ink(colours));
        return Words.Done;
    }

    /// <summary>Signs that are known by their outline alone.</summary>
    private static readonly string[] standing = ["bird", "boat", "cactus", "candle", "chair", "fish", "moth", "phone", "rose", "umbrella"];

    private static void DrawRays(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var rays = new SKPath();
        for (var i = 0; i < 36; i++)
        {
            var angle = i * 10f;
            // Turns half widths into degrees: arc length over radius is radians, and 57.3 is
            // degrees per radian. A ray is thus 28 wide at the sun and 60 at 1100, whatever the
            // sun's radius.
            float near = 14 / radius * 57.3f, far = 30 / 1100f * 57.3f;
            rays.AddPoly([Geometry.On(x, y, radius, angle - near), Geometry.On(x, y, 1100, angle - far),
                Geometry.On(x, y, 1100, angle + far), Geometry.On(x, y, radius, angle + near)]);
        }
        canvas.Shape(rays, Brush.Fill(colour));
    }

    private static void DrawPalm(SKCanvas canvas, Dice dice, float x, float top, SKColor colour)
    {
        var lean = dice.Around(0, 60);
        using var trunk = new SKPath();
        trunk.MoveTo(x - lean, 960);
        // The trunk leans by moving its foot. The top stays at x, where the leaves are fixed.
        trunk.QuadTo(x - lean * .2f, 700, x, top);
        canvas.Shape(trunk, Brush.Line(colour, 20));
        for (var i = 0; i < 9; i++)
        {
            // Nine leaves fan over 230 degrees, from -205 to 25, with a little jitter.
            var angle = -205 + i * 28.75f + dice.Around(0, 6);
            var length = dice.Between(170, 230);
            var tip = Geometry.On(x, top, length, angle);
            // Lowering the tip by 70 and raising the crest by 34 makes the leaf rise first and
            // then hang.
            tip.Y += 70;
            var crest = Geometry.On(x, top, length * .62f, angle);
            crest.Y -= 34;
            using var leaf = new SKPath();
            leaf.MoveTo(x, top - 8);
            leaf.QuadTo(crest.X, crest.Y - 20, tip.X, tip.Y);
            // The way back passes 52 lower than the way out, which gives the leaf its width.
            leaf.QuadTo(crest.X, crest.Y + 32, x, top + 12);
            leaf.Close();
            canvas.Shape(leaf, Brush.Fill(colour));
        }
    }

    private static void DrawWaves(Sleeve s, SKColor front, SKColor sun)
    {
        // The water needs a colour unlike the sun and clear of the front colour. If there is none,
        // the sun's colour is used again.
        var far = s.Colours.Bright.Where(c => c != sun && c.Contrast(front) > 1.4f).DefaultIfEmpty(sun).First();
        for (var row = 0; row < 4; row++)
        {
            // The boat goes in after the first row and before the second, so it stands in front of
            // one wave and its hull sinks behind the next.
            if (row == 1)
                SignPainter.DrawFlat(s.Canvas, "boat", s.Dice.Between(380, 640), 640, 300, front);
            using var waves = new SKPath();
            // The shift stays within one wave length of 110, so the start lies at -110 or further
            // left and the page's left edge is covered.
            var shift = s.Dice.Between(0, 110);
            var y = 690 + row * 82f;
            waves.MoveTo(-220 + shift, y);
            for (var x = -220 + shift; x < 1100; x += 110)
                waves.RQuadTo(55, 46, 110, 0);
            waves.LineTo(1300, 1100);
            waves.LineTo(-300, 1100);
            waves.Close();
            s.Canvas.Shape(waves, Brush.Fill(far.Mix(front, row * .27)));
        }
    }

    private static void DrawHill(SKCanvas canvas, SKColor colour)
    {
        using var hill = new SKPath();
        hill.MoveTo(-10, 1010);
        hill.LineTo(-10, 925);
        hill.CubicTo(300, 870, 600, 940, 1010, 900);
        hill.LineTo(1010, 1010);
        hill.Close();
        canvas.Shape(hill, Brush.Fill(colour));
    }
}
