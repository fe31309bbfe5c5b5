/*
 * Paints a wall, lays a blurred patch of window light on it and, three times in four, a plant's
 * shadow over that. MakeUneven edits the pixels before the light is drawn, so its mottling belongs
 * to the wall; the plant must follow the panes because it darkens what is already there. The panes
 * and the plant are first gathered as paths by the Add methods, then filled in one go so that one
 * brush and blur covers the whole shape.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>The light of a window on a wall, and a plant's shadow in it.</summary>
internal static class WindowLight
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var sorted = colours.Sorted;
        var wall = sorted[2].Mix(sorted[1], .35);
        canvas.Paint(Brush.Slope(100, 0, 1000, 1000, wall, wall, sorted[0].Mix(wall, .35)));
        MakeUneven(s);

        DrawPanes(s, sorted[4].Mix(colours.Two, .25), colours.One);
        if (dice.Chance(.75))
            DrawPlant(s, sorted[0].Mix(wall, .25));
        s.Bloom(43, .35f);
        return new("small corner topc", .22f);
    }

    private static void MakeUneven(Sleeve s)
    {
        var noise = new Noise(s.Dice);
        var pixels = Pixels.Of(s.Picture);
        for (var i = 0; i < pixels.Length; i++)
        {
            // The remainder is the column and the quotient the row, which needs a picture exactly
            // Side pixels wide. Noise of .7 gives .02, a faint mix of white; values under .5 mix
            // in black.
            var shade = (noise.At(i % Sleeve.Side / 70f, i / Sleeve.Side / 70f, 2) - .5f) * .1f;
            pixels[i] = Pixels.Mix(pixels[i], shade > 0 ? 0xFFFFFFFF : 0xFF000000, Math.Abs(shade));
        }
    }

    private static void DrawPanes(Sleeve s, SKColor upper, SKColor lower)
    {
        var dice = s.Dice;
        var (width, height) = (dice.Between(520, 660), dice.Between(480, 640));
        var lean = dice.Between(.12f, .38f) * dice.Pick(-1, 1);

        s.Canvas.Save();
        // The origin becomes the window's centre, and the shapes below are built around (0, 0).
        s.Canvas.Translate(dice.Around(500, 90), 470);
        s.Canvas.Skew(lean, -lean * .42f);
        using var panes = new SKPath();
        // Rolls 3 and 4 both reach the default, so the plain grid comes up two times in five.
        switch (dice.Index(5))
        {
            case 0:
                // One column with many rows reads as a blind.
                AddGrid(panes, width, height, 1, dice.Pick(9, 11, 13));
                break;
            case 1:
                AddArch(panes, width * .8f, height * 1.1f);
                break;
            // A height of 1500 around y = 470 runs past the top and bottom of the sleeve.
            case 2:
                // A door left ajar.
                AddGrid(panes, width * .34f, 1500, 1, 1);
                break;
            default:
                AddGrid(panes, width, height, dice.Pick(2, 3), dice.Pick(2, 3));
                break;
        }
        s.Canvas.Shape(panes, Brush.Slope(0, -height / 2, 0, height / 2, upper.Fade(.92), upper.Mix(lower, .6).Fade(.92)).Blur(7));
        s.Canvas.Restore();
    }

    private static void AddGrid(SKPath panes, float width, float height, int columns, int rows)
    {
        // More than five rows get slats in proportion: height 600 with 11 rows gives gaps of 22.9
        // and strips of 33.7. Gaps lie just between panes, hence the count less one.
        var bar = rows > 5 ? height / rows * .42f : 18;
        var (paneWidth, paneHeight) = ((width - bar * (columns - 1)) / columns, (height - bar * (rows - 1)) / rows);
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
                panes.AddRect(SKRect.Create(column * (paneWidth + bar) - width / 2, row * (paneHeight + bar) - height / 2, paneWidth, paneHeight));
        }
    }

    /// <summary>Two tall wings under a round head.</summary>
    private static void AddArch(SKPath panes, float width, float height)
    {
        using var whole = new SKPath();
        // The rectangle reaches half a width too low on purpose: its lower round corners are cut
        // off by the second bar below, which leaves a flat sill.
        whole.AddRoundRect(new SKRoundRect(new SKRect(-width / 2, -height / 2, width / 2, height / 2 + width / 2), width / 2));
        using var bars = new SKPath();
        bars.AddRect(SKRect.Create(-9, -height, 18, 2 * height));
        bars.AddRect(SKRect.Create(-width, height / 2, 2 * width, width));
        foreach (var part in new[] { .34f, .66f })
            bars.AddRect(SKRect.Create(-width, height * (part - .5f), 2 * width, 18));
        using var open = whole.Op(bars, SKPathOp.Difference);
        panes.AddPath(open);
    }

    private static void DrawPlant(Sleeve s, SKColor shadow)
    {
        var dice = s.Dice;
        using var plant = new SKPath();
        using var stems = new SKPath();
        if (dice.Chance(.45))
            AddFronds(dice, plant, stems);
        else
            AddTwigs(dice, plant, stems);
        // Stems are open curves to be stroked and leaves are closed shapes to be filled, so they
        // need separate paths. Multiply darkens the light and the wall alike.
        s.Canvas.Shape(stems, Brush.Line(shadow, 9, .8).Blur(7).Mode(SKBlendMode.Multiply));
        s.Canvas.Shape(plant, Brush.Fill(shadow, .8).Blur(9).Mode(SKBlendMode.Multiply));
    }

    private static void AddTwigs(Dice dice, SKPath plant, SKPath stems)
    {
        var foot = dice.Between(240, 760);
        for (var i = 0; i < 6; i++)
        {
            var (topX, topY) = (foot + (i - 2.5f) * dice.Between(50, 110), dice.Between(180, 420));
            // The control point lies a quarter of the way out, so a twig rises steeply before it
            // leans.
            var bend = foot + (topX - foot) * .25f;
            stems.MoveTo(foot, 1000);
            stems.QuadTo(bend, (1000 + topY) / 2, topX, topY);
            // Gives seven leaves, at .32, .43 and so on to .98; the last stands upright on the
            // tip.
            for (var t = .32f; t <= 1; t += .11f)
            {
                var u = 1 - t;
                // The same quadratic curve as QuadTo above, solved at t so that leaves sit on the
                // stem; change both together.
                var x = u * u * foot + 2 * u * t * bend + t * t * topX;
                var y = u * u * 1000 + u * t * (1000 + topY) + t * t * topY;
                // Picks the side from t: 32 / 11 is 2, even, and 43 / 11 is 3, odd, so leaves
                // alternate.
                AddLeaf(plant, x, y, t >= .97f ? -90 : -90 + ((int)(t * 100) / 11 % 2 == 0 ? 52 : -52) + dice.Around(0, 12));
            }
        }
    }

    /// <summary>Palm leaves that reach in from one side.</summary>
    private static void AddFronds(Dice dice, SKPath plant, SKPath stems)
    {
        var left = dice.Chance(.5);
        var (rootX, rootY) = (left ? -30f : 1030f, dice.Between(420, 980));
        for (var i = 0; i < 3; i++)
        {
            // The right-hand angles mirror the left ones about -90, so fronds lean into the
            // picture from either root.
            var turn = (left ? -62f : -118f) + (i - 1) * 34 + dice.Around(0, 8);
            var tip = Geometry.On(rootX, rootY, dice.Between(560, 760), turn);
            var (bendX, bendY) = ((rootX + tip.X) / 2, (rootY + tip.Y) / 2 - 110);
            stems.MoveTo(rootX, rootY);
            stems.QuadTo(bendX, bendY, tip.X, tip.Y);
            for (var t = .2f; t <= 1; t += .055f)
            {
                var u = 1 - t;
                var (x, y) = (u * u * rootX + 2 * u * t * bendX + t * t * tip.X, u * u * rootY + 2 * u * t * bendY + t * t * tip.Y);
                // Direction of the curve at t, from its derivative; the common factor 2 drops out
                // of the arctangent.
                var along = MathF.Atan2(u * (bendY - rootY) + t * (tip.Y - bendY), u * (bendX - rootX) + t * (tip.X - bendX)) * 180 / MathF.PI;
                foreach (var side in new[] { -1, 1 })
                    AddLeaf(plant, x, y, along + side * (58 - 30 * t), 1.55f - .7f * t, .55f);
            }
        }
    }

    private static void AddLeaf(SKPath plant, float x, float y, float turn, float length = 1, float width = 1)
    {
        using var leaf = new SKPath();
        leaf.MoveTo(0, 0);
        leaf.CubicTo(35 * length, -26 * width, 85 * length, -24 * width, 120 * length, 0);
        leaf.CubicTo(85 * length, 24 * width, 35 * length, 26 * width, 0, 0);
        leaf.Close();
        // The leaf is built along the x axis from its base, so it must be turned before it is
        // moved.
        var place = SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, y));
        plant.AddPath(leaf, in place);
    }
}
