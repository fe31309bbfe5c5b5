/*
 * Paints flowers over the whole sleeve in one of three layouts picked by dice: one large bloom, a
 * scattered field or a bunch on stems. Draw works from back to front, ground and leaves before
 * blooms, since later shapes cover earlier ones. DrawBloom builds a flower from rings of
 * DrawPetal; petals and leaves are shaped at the origin, pointing right, and the canvas moves and
 * turns them. The returned Words name places for the text, or are Words.Done where the layout has
 * dealt with it.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>One bloom, a bunch or a field of them.</summary>
internal static class Flowers
{
    private static readonly SKColor green = SKColor.Parse("#2F6B4A");

    /// <summary>
    /// The order is the order of painting, so the big bloom near the middle comes last and lies
    /// over its neighbours.
    /// </summary>
    private static readonly (float X, float Y, float Radius)[] field =
        [(390, 930, 140), (960, 470, 120), (730, 210, 170), (230, 260, 215), (860, 800, 200), (140, 720, 170), (560, 560, 250)];

    private static readonly (float X, float Y, float Radius)[] bunch =
        [(480, 170, 120), (840, 470, 125), (190, 500, 130), (330, 300, 150), (690, 280, 165), (520, 450, 205)];

    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        canvas.Paint(Brush.Fill(colours.Ground));
        var leaf = green.Mix(colours.Three, .45);
        switch (dice.Index(3))
        {
            case 0:
                var petals = dice.Pick(8, 10, 12);
                // Nine leaves 40 degrees apart go once round, and at 430 or more they reach beyond
                // the bloom's radius of 350.
                for (var i = 0; i < 9; i++)
                    DrawLeaf(canvas, 500, 480, dice.Between(430, 540), i * 40 + dice.Around(0, 8), leaf);
                DrawBloom(s, 500, 480, 350, petals);
                return "small corner bot";
            case 1:
                for (var i = 0; i < 26; i++)
                    DrawLeaf(canvas, dice.Between(0, 1000), dice.Between(0, 1000), dice.Between(190, 330), dice.Between(0, 360), leaf.Mix(colours.Dark, dice.Between(0, .3f)));
                foreach (var (x, y, radius) in field)
                    DrawBloom(s, x, y, radius, dice.Pick(8, 10));
                // The plate must follow the blooms, which would cover it. Without words it is left
                // out, and the answer is still Words.Done.
                if (s.HasWords)
                    DrawPlate(s);
                return Words.Done;
            default:
                foreach (var (x, y, _) in bunch)
                {
                    using var stem = new SKPath();
                    stem.MoveTo(x, y);
                    // The stems meet at 1040, below the sleeve's edge at 1000, so their common end
                    // is out of sight.
                    stem.QuadTo((x + 500) / 2, 760, 500, 1040);
                    canvas.Shape(stem, Brush.Line(leaf.Black(.15), 13));
                }
                // Turns run from -180 to 0 in steps of 18. As y grows downwards, -90 points up,
                // and the leaves fan over the upper half.
                for (var i = 0; i < 11; i++)
                    DrawLeaf(canvas, 500, 640, dice.Between(270, 400), -180 + i * 18 + dice.Around(0, 6), leaf);
                foreach (var (x, y, radius) in bunch)
                    DrawBloom(s, x, y, radius, dice.Pick(8, 10));
                return "bot corner small";
        }
    }

    /// <summary>Three rings of petals, each half a petal on, and a sunflower's middle.</summary>
    public static void DrawBloom(Sleeve s, float x, float y, float radius, int petals)
    {
        var (colours, dice) = (s.Colours, s.Dice);
        var choices = dice.Shuffled(new[] { colours.One, colours.Two, colours.Three, colours.Light });
        var (from, to) = (choices[0], choices[1]);
        var turn = dice.Between(0, 360);
        var rings = new[] { 1f, .73f, .46f };
        for (var ring = 0; ring < 3; ring++)
        {
            // With 8 petals a step is 45 degrees: the middle ring is turned by 22.5, the inner one
            // by a whole step, so it lines up with the outer ring again.
            for (var i = 0; i < petals; i++)
                DrawPetal(s.Canvas, x, y, radius * rings[ring], turn + (i + ring * .5f) * 360 / petals, 360f / petals, from.Mix(to, ring / 2f), colours.Dark);
        }

        s.Canvas.Disc(x, y, radius * .2f, Brush.Fill(colours.Dark));
        for (var i = 1; i <= 26; i++)
        {
            // Turning by the golden angle keeps the seeds from forming spokes, and the square root
            // spreads them evenly by area: seed 1 lies at .036 of the radius, seed 26 at .185.
            var seed = Geometry.On(x, y, radius * .185f * MathF.Sqrt(i / 26f), i * 137.5f);
            s.Canvas.Disc(seed.X, seed.Y, radius * .017f, Brush.Fill(colours.Two));
        }
    }

    private static void DrawPetal(SKCanvas canvas, float x, float y, float length, float turn, float spread, SKColor colour, SKColor dark)
    {
        // PI / 360 halves the angle and makes it radians. For 8 petals tan 22.5 is .41, so half is
        // .52 of the length; the 1.25 makes neighbours overlap, and the cap takes effect below 8
        // petals.
        var half = length * MathF.Tan(Math.Min(spread, 50) * MathF.PI / 360) * 1.25f;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        using var petal = new SKPath();
        petal.MoveTo(0, 0);
        petal.CubicTo(length * .35f, -half * .9f, length * .62f, -half * 1.25f, length * .9f, -half * .55f);
        petal.QuadTo(length * 1.04f, 0, length * .9f, half * .55f);
        petal.CubicTo(length * .62f, half * 1.25f, length * .35f, half * .9f, 0, 0);
        petal.Close();
        canvas.Shape(petal, Brush.Glow(0, 0, length, colour.Mix(dark, .55), colour, colour));

        // The clip keeps shade and veins inside the petal. It is lifted before the outline, which
        // would otherwise lose its outer half.
        canvas.Save();
        canvas.ClipPath(petal, antialias: true);
        canvas.Box(0, 0, length * 1.1f, half * 2, Brush.Fill(dark, .18));
        for (var vein = -2; vein <= 2; vein++)
        {
            using var line = new SKPath();
            line.MoveTo(length * .2f, 0);
            line.QuadTo(length * .55f, vein * half * .34f, length * .86f, vein * half * .26f);
            canvas.Shape(line, Brush.Line(colour.Mix(dark, .4), 1.6f, .5));
        }
        canvas.Restore();
        canvas.Shape(petal, Brush.Line(colour.Mix(dark, .7), 2.5f, .8));
        canvas.Restore();
    }

    public static void DrawLeaf(SKCanvas canvas, float x, float y, float length, float turn, SKColor colour)
    {
        var half = length * .2f;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        using var leaf = new SKPath();
        leaf.MoveTo(0, 0);
        leaf.CubicTo(length * .3f, -half * 1.4f, length * .75f, -half, length, 0);
        leaf.CubicTo(length * .75f, half, length * .3f, half * 1.4f, 0, 0);
        leaf.Close();
        canvas.Shape(leaf, Brush.Fill(colour));
        // Shade and side veins are cut to the leaf by this clip; the midrib follows once it is
        // lifted.
        canvas.Save();
        canvas.ClipPath(leaf, antialias: true);
        canvas.Box(0, 0, length, half * 2, Brush.Fill(colour.Black(.3), .7));
        for (var vein = 1; vein <= 5; vein++)
        {
            var at = length * vein * .15f;
            canvas.Stroke(at, 0, at + length * .16f, -half, Brush.Line(colour.White(.25), 2, .6));
            canvas.Stroke(at, 0, at + length * .16f, half, Brush.Line(colour.White(.25), 2, .6));
        }
        canvas.Restore();
        canvas.Stroke(0, 0, length * .96f, 0, Brush.Line(colour.White(.25), 2.6f, .7));
        canvas.Restore();
    }

    private static void DrawPlate(Sleeve s)
    {
        var (dark, light) = (s.Colours.Dark, s.Colours.Light);
        s.Canvas.Box(150, 392, 700, 216, Brush.Fill(dark));
        using (var line = Brush.Line(light, 3))
            s.Canvas.DrawRect(166, 408, 668, 184, line);
        var title = Fitter.Fit(s.Type, s.Title, 600, 104, 96);
        // Half the height is taken off, so a taller title starts higher and stays clear of the
        // act's name below.
        s.Write(title.At(500, 486 - title.Height / 2, .5f), light);
        s.Write(WordSetter.ActName(s, 34, 500, 574, .5f, 600), light);
    }
}
