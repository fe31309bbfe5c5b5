/*
 * Paints a table scene from back to front: wall, sometimes window panes, table, sometimes an
 * object on the left, stems, vase, then a bowl of fruit or loose balls. Nothing here sorts by
 * depth, so the order of calls in DrawScene decides what covers what. Draw adds a chance of an oil
 * repaint over the finished picture and returns where words may go, while DrawScene gives the bare
 * scene to other callers. The helpers share the sleeve's dice, so adding or moving a roll shifts
 * the ones after it.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A vase with flowers, fruit, and something beside them on a table.</summary>
internal static class StillLife
{
    public static Words Draw(Sleeve s)
    {
        DrawScene(s);
        if (s.Dice.Chance(.3))
            OilPaint.Repaint(s.Picture, s.Dice, .8f);
        return "top topc corner small";
    }

    public static void DrawScene(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var wall = colours.Ground.Mix(colours.Sorted[2], .25);
        canvas.Paint(Brush.Glow(260, 200, 1100, wall.White(.12), wall, wall.Black(.12)));
        if (dice.Chance(.5))
            DrawPanes(canvas, dice, wall.White(.35));
        var table = dice.Between(600, 660);
        var top = colours.Sorted[1].Mix(colours.One, .35);
        // A table too close to the wall in contrast would lose its edge, so another colour takes
        // over below 1.25.
        if (top.Contrast(wall) < 1.25f)
            top = colours.Sorted[0].Mix(colours.One, .4);
        canvas.Box(0, table, 1000, 400, Brush.Slope(0, table, 0, 1000, top, top.Black(.15)));

        // DefaultIfEmpty keeps at least one colour here, which the reads of things[0] and
        // things[^1] below depend on.
        var things = colours.Against(top).Where(c => c.Contrast(wall) > 1.2f).DefaultIfEmpty(colours.Light).ToArray();
        var (x, foot) = (dice.Between(330, 450), table + 70);
        var right = x + dice.Between(240, 290);
        if (dice.Chance(.5))
            DrawThing(s, dice.Pick("candle", "bottle", "cup"), x - dice.Between(200, 240), foot - 10, things, top);
        // Stems come before the vase so that its body covers their lower ends.
        DrawStems(s, x, foot - 235, colours.Bright);
        DrawVase(s, x, foot, things[0], things[^1]);
        if (dice.Chance(.5))
        {
            DrawBowl(s, right, foot + 20, things[Math.Min(1, things.Length - 1)]);
        }
        else
        {
            var count = 2 + dice.Index(3);
            for (var i = 0; i < count; i++)
                DrawBall(canvas, right + i * 96 - 20, foot + 10 + i % 2 * 14, 50, colours.Bright[(i + 1) % 3]);
        }
    }

    private static void DrawPanes(SKCanvas canvas, Dice dice, SKColor light)
    {
        canvas.Save();
        canvas.Translate(dice.Between(620, 700), 130);
        canvas.Skew(-.14f, .1f);
        // Two columns and two rows with bars of 12 between them: i = 3 lands at (114, 144).
        for (var i = 0; i < 4; i++)
            canvas.Box(i % 2 * 114, i / 2 * 144, 102, 132, Brush.Fill(light, .55).Blur(3));
        canvas.Restore();
    }

    private static void Shadow(SKCanvas canvas, float x, float foot, float width)
    {
        using var paint = Brush.Fill(SKColors.Black, .3).Blur(5);
        // The oval runs from a quarter width left of x to 1.75 widths right of it, as if lit from
        // the left; the shading on vase, bowl and balls must agree.
        canvas.DrawOval(x + width * .75f, foot - 2, width, width * .13f, paint);
    }

    private static void DrawVase(Sleeve s, float x, float foot, SKColor colour, SKColor stripe)
    {
        var (name, size) = s.Dice.Pick(("vase-belly", 260f), ("vase-straight", 250f), ("vase-neck", 271f));
        Shadow(s.Canvas, x, foot, size * .42f);
        DrawShaded(s.Canvas, name, x, foot, size, colour, canvas =>
        {
            if (!s.Dice.Chance(.5))
                return;
            canvas.Box(0, 58, 100, 6, Brush.Fill(stripe));
            canvas.Box(0, 70, 100, 6, Brush.Fill(stripe));
        });
    }

    /// <summary>One shape with its right part in shade; what is drawn on it is cut to it.</summary>
    private static void DrawShaded(SKCanvas canvas, string name, float x, float foot, float size, SKColor colour, Action<SKCanvas>? decorate = null)
    {
        var path = Drawing.Signs[name].Children[0].Path!;
        canvas.Save();
        // Signs are drawn on a grid of 100, so this centres the grid on x and puts the path's
        // lowest point on foot: with size 260 and a bottom at 90 the grid starts 234 above it.
        canvas.Translate(x - size / 2, foot - size * path.Bounds.Bottom / 100);
        canvas.Scale(size / 100);
        canvas.Shape(path, Brush.Fill(colour));
        canvas.ClipPath(path, antialias: true);
        // Decoration goes after the clip, which trims it to the outline, and before the shade,
        // which then darkens it too.
        decorate?.Invoke(canvas);
        canvas.Box(62, 0, 60, 100, Brush.Fill(SKColors.Black, .26));
        canvas.Restore();
    }

    private static void DrawStems(Sleeve s, float x, float y, SKColor[] colours)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        var green = SKColor.Parse("#3E6B4A").Mix(s.Colours.Three, .3);
        // With 1 all seven stems bear flowers; with 2 those at 0, 2, 4 and 6 do, and the rest get
        // leaves.
        var every = dice.Pick(1, 2);
        for (var i = 0; i < 7; i++)
        {
            // -90 points up, so the fan opens from -132 to -48 degrees; the outermost stems are
            // cut to .82 of their rolled length.
            var angle = -90 + (i - 3) * 14f;
            var length = dice.Between(250, 380) * (1 - Math.Abs(i - 3) * .06f);
            var end = Geometry.On(x, y + 30, length, angle);
            canvas.Stroke(x, y + 30, end.X, end.Y, Brush.Line(green, 7));
            if (i % every == 0)
            {
                DrawFlower(canvas, end.X, end.Y, dice.Between(48, 74),
                    colours[i % 3].Contrast(s.Colours.Ground) > 1.2f ? colours[i % 3] : s.Colours.Light, s.Colours.Dark);
            }
            else
            {
                for (var leaf = 1; leaf <= 4; leaf++)
                {
                    // Leaves sit at .55, .7, .85 and the full length, turning to alternate sides.
                    var at = Geometry.On(x, y + 30, length * (.4f + leaf * .15f), angle);
                    Flowers.DrawLeaf(canvas, at.X, at.Y, 70, angle + (leaf % 2 == 0 ? 42 : -42), green);
                }
            }
        }
    }

    private static void DrawFlower(SKCanvas canvas, float x, float y, float radius, SKColor colour, SKColor dark)
    {
        for (var i = 0; i < 7; i++)
        {
            // Petal centres at .58 plus petal size .42 reach exactly the given radius. Petals 1 to
            // 3 lie on the lower side and are darkened.
            var petal = Geometry.On(x, y, radius * .58f, i * 360 / 7f);
            canvas.Disc(petal.X, petal.Y, radius * .42f, Brush.Fill(i is > 0 and < 4 ? colour.Black(.18) : colour));
        }
        canvas.Disc(x, y, radius * .34f, Brush.Fill(dark.Mix(colour, .2)));
    }

    private static void DrawBowl(Sleeve s, float x, float foot, SKColor colour)
    {
        Shadow(s.Canvas, x, foot, 130);
        // Fruit goes in before the bowl, whose front then covers it, and casts no shadow because
        // it doesn't touch the table.
        for (var i = 0; i < 4; i++)
            DrawBall(s.Canvas, x - 84 + i * 56, foot - 82 - i % 2 * 22, 46, s.Colours.Bright[i % 3], grounded: false);
        DrawShaded(s.Canvas, "bowl", x, foot, 292, colour);
    }

    private static void DrawBall(SKCanvas canvas, float x, float foot, float radius, SKColor colour, bool grounded = true)
    {
        if (grounded)
            Shadow(canvas, x, foot, radius);
        var y = foot - radius;
        canvas.Disc(x, y, radius, Brush.Fill(colour));
        canvas.Save();
        using var ball = new SKPath();
        ball.AddCircle(x, y, radius);
        canvas.ClipPath(ball, antialias: true);
        // The inverse fill covers all but a circle shifted up and left; cut to the ball, it leaves
        // a dark crescent at the lower right.
        using var shade = new SKPath { FillType = SKPathFillType.InverseWinding };
        shade.AddCircle(x - radius * .35f, y - radius * .2f, radius * 1.05f);
        canvas.Shape(shade, Brush.Fill(SKColors.Black, .26));
        canvas.Restore();
    }

    private static void DrawThing(Sleeve s, string sign, float x, float foot, SKColor[] things, SKColor ground)
    {
        Shadow(s.Canvas, x, foot, 50);
        SignPainter.Draw(s.Canvas, sign, x, foot - 96, 200, new(things[^1], things[0], s.Colours.Dark, ground, things[0]));
    }
}
