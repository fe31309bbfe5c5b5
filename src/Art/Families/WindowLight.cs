using SkiaSharp;

namespace KEL.Art;

/// <summary>The light of a window on a wall, and a plant's shadow in it.</summary>
static class WindowLight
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

    static void MakeUneven(Sleeve s)
    {
        var noise = new Noise(s.Dice);
        var pixels = Pixels.Of(s.Picture);
        for (var i = 0; i < pixels.Length; i++)
        {
            var shade = (noise.At(i % Sleeve.Side / 70f, i / Sleeve.Side / 70f, 2) - .5f) * .1f;
            pixels[i] = Pixels.Mix(pixels[i], shade > 0 ? 0xFFFFFFFF : 0xFF000000, Math.Abs(shade));
        }
    }

    static void DrawPanes(Sleeve s, SKColor upper, SKColor lower)
    {
        var dice = s.Dice;
        var (width, height) = (dice.Between(520, 660), dice.Between(480, 640));
        int columns = dice.Pick(2, 3), rows = dice.Pick(2, 3);
        var (paneWidth, paneHeight) = ((width - 18 * (columns - 1)) / columns, (height - 18 * (rows - 1)) / rows);
        var lean = dice.Between(.12f, .38f) * dice.Pick(-1, 1);

        s.Canvas.Save();
        s.Canvas.Translate(500, 470);
        s.Canvas.Skew(lean, -lean * .42f);
        using var panes = new SKPath();
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                panes.AddRect(SKRect.Create(column * (paneWidth + 18) - width / 2, row * (paneHeight + 18) - height / 2, paneWidth, paneHeight));
        s.Canvas.Shape(panes, Brush.Slope(0, -height / 2, 0, height / 2, upper.Fade(.92), upper.Mix(lower, .6).Fade(.92)).Blur(7));
        s.Canvas.Restore();
    }

    static void DrawPlant(Sleeve s, SKColor shadow)
    {
        var dice = s.Dice;
        var foot = dice.Between(240, 760);
        using var plant = new SKPath();
        using var stems = new SKPath();
        for (var i = 0; i < 6; i++)
        {
            var (topX, topY) = (foot + (i - 2.5f) * dice.Between(50, 110), dice.Between(180, 420));
            var bend = foot + (topX - foot) * .25f;
            stems.MoveTo(foot, 1000);
            stems.QuadTo(bend, (1000 + topY) / 2, topX, topY);
            for (var t = .32f; t <= 1; t += .11f)
            {
                var u = 1 - t;
                var x = u * u * foot + 2 * u * t * bend + t * t * topX;
                var y = u * u * 1000 + u * t * (1000 + topY) + t * t * topY;
                AddLeaf(plant, x, y, t >= .97f ? -90 : -90 + ((int)(t * 100) / 11 % 2 == 0 ? 52 : -52) + dice.Around(0, 12));
            }
        }
        s.Canvas.Shape(stems, Brush.Line(shadow, 9, .8).Blur(7).Mode(SKBlendMode.Multiply));
        s.Canvas.Shape(plant, Brush.Fill(shadow, .8).Blur(9).Mode(SKBlendMode.Multiply));
    }

    static void AddLeaf(SKPath plant, float x, float y, float turn)
    {
        using var leaf = new SKPath();
        leaf.MoveTo(0, 0);
        leaf.CubicTo(35, -26, 85, -24, 120, 0);
        leaf.CubicTo(85, 24, 35, 26, 0, 0);
        leaf.Close();
        var place = SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, y));
        plant.AddPath(leaf, in place);
    }
}
