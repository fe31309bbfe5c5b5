/*
 * Chooses a ground, inks to stand against it and one motif, and draws it with one CrayonPen.
 * Motifs are given in units of their own; the pen's Lean or At says how these land on the sleeve
 * and holds until the next such call, so it has to come before the drawing. Draw, Fill and Coil
 * each turn their shape into a row of points, which the private Draw shakes and covers with
 * strands. CrayonFace puts a head together from a person's features with the same pen and dice.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>What a child draws with crayons: the act, the title's thing, a cat, houses, flowers or a knot.</summary>
internal static class Crayon
{
    public static Words Draw(Sleeve s)
    {
        var (colours, dice) = (s.Colours, s.Dice);
        // Dark palettes get light paper three times in four. For the others the dice aren't asked
        // at all.
        var ground = colours.IsDark && dice.Chance(.75) ? colours.Light : colours.Ground;
        s.Canvas.Paint(Brush.Fill(ground));
        // At least four inks are needed: the first draws lines, and Redraw takes three more from
        // the rest.
        var inks = colours.Against(ground);
        var pen = new CrayonPen(s.Canvas, dice);

        // A title with a sign gets it at once in 70 of 100 cases. Otherwise seven numbers are
        // dealt: two each for the sign and the act, one each for cat, houses and the last case.
        var kind = Catalogue.SignOf(s.Title) != null && dice.Chance(.7) ? 0 : dice.Index(7);
        switch (kind)
        {
            case 0 or 1:
                DrawSign(s, pen, inks[0], new(inks[1], inks[2], inks[0], inks[3], inks[2]));
                break;
            case 2 or 3:
                DrawAct(s, pen, inks);
                break;
            case 4:
                DrawCat(pen, dice, inks);
                break;
            case 5:
                DrawHouses(pen, dice, inks);
                break;
            default:
                if (dice.Chance(.5))
                {
                    // Neither Lean nor At has been called here, so the pen neither moves nor bends
                    // the coils, and they keep to their rectangles.
                    pen.Coil(SKRect.Create(200, 180, 600, 600), 44, 7, inks[0]);
                    // The inner coil takes the second ink if that can be told from the ground, or
                    // else the first.
                    pen.Coil(SKRect.Create(320, 300, 360, 360), 20, 11, inks[1].Contrast(ground) > 1.8f ? inks[1] : inks[0]);
                    break;
                }
                pen.Lean(500, 520, dice);
                Redraw(pen, "crayon-flowers", inks, dice.Shuffled(inks[1..]), 0, 1);
                break;
        }
        return "small corner bot none";
    }

    private static void DrawSign(Sleeve s, CrayonPen pen, SKColor line, SignColours colours)
    {
        var size = s.Dice.Between(5.4f, 7);
        pen.Lean(500, 480, s.Dice);
        // Parts that are partly clear are left out. The others must be paths, not groups, since
        // their Path is used without a check.
        foreach (var part in Drawing.Signs[s.Sign].Children.Where(p => p.Opacity == 1))
        {
            // A sign's middle is at 50, 50, so taking away 50 sizes puts it at 500, 480.
            using var shape = Placed(part.Path!, 500 - 50 * size, 480 - 50 * size, size);
            // Areas are coloured in first and then get an outline in the line's ink; parts that
            // are lines themselves keep the colour of their role.
            if (!part.IsLine)
                pen.Fill(shape, 9, colours[part.Role]);
            pen.Draw(shape, part.IsLine ? Math.Max(9, part.Stroke * size) : 11, part.IsLine ? colours[part.Role] : line);
        }
    }

    /// <summary>Everybody in the act, side by side like a school photograph.</summary>
    private static void DrawAct(Sleeve s, CrayonPen pen, SKColor[] inks)
    {
        var people = s.People.Take(s.Dice.Pick(1, 3, 3)).ToArray();
        var size = people.Length switch { 1 => 2.5f, 2 => 1.75f, _ => 1.3f };
        for (var i = 0; i < people.Length; i++)
        {
            // Shares 840 units evenly around the middle: three people stand at 220, 500 and 780,
            // two at 290 and 710.
            var x = 500 + (i - (people.Length - 1) / 2f) * 840 / people.Length;
            new CrayonFace(pen, s.Dice, people[i], inks).Draw(x, 490 + s.Dice.Around(0, 30), size * s.Dice.Between(.9f, 1.06f));
        }
    }

    /// <summary>Striped as in the file, of one colour, or spotted.</summary>
    private static void DrawCat(CrayonPen pen, Dice dice, SKColor[] inks)
    {
        var dealt = dice.Shuffled(inks[1..]);
        // 0 keeps the stripes of the file, 1 fills the body with one colour, 2 adds spots; the
        // last two leave out the "second" parts at the end.
        var coat = dice.Index(3);
        pen.Lean(500, 520, dice);
        if (coat == 1)
        {
            // Relies on the body being the first child. The place and scale equal those of Redraw
            // at x = 0 and size 1, so colour and outline meet.
            using (var body = Placed(Drawing.Signs["crayon-cat"].Children[0].Path!, 0, 0, 10))
                pen.Fill(body, 9, dealt[0]);
        }

        if (coat == 2)
        {
            for (var i = 0; i < 9; i++)
                pen.Coil(SKRect.Create(330 + i % 3 * 110 + dice.Around(0, 20), 530 + i / 3 * 105 + dice.Around(0, 20), 62, 54), 6, 9, dealt[0]);
        }

        Redraw(pen, "crayon-cat", inks, dealt, 0, 1, without: coat == 0 ? "" : "second");
    }

    private static void DrawHouses(CrayonPen pen, Dice dice, SKColor[] inks)
    {
        var count = dice.Pick(1, 1, 2, 3);
        for (var i = 0; i < count; i++)
        {
            // Two houses are .6 to .86 of full size, three .4 to .58, so that they fit side by
            // side.
            var size = count == 1 ? 1 : dice.Between(.8f, 1.15f) * 1.5f / count;
            var middle = (i + .5f) * 1000 / count;
            // Called for each house, so that each leans in its own way.
            pen.Lean(500, 800, dice);
            // A second house stands under the first one's sun.
            Redraw(pen, "crayon-house", inks, dice.Shuffled(inks[1..]), middle - 500 * size, size, without: i == 0 ? "" : "second");
        }
    }

    /// <summary>A drawing of the file, its colours dealt anew.</summary>
    private static void Redraw(CrayonPen pen, string drawing, SKColor[] inks, SKColor[] dealt, float x, float size, string without = "")
    {
        var colours = new SignColours(inks[0], dealt[0], inks[0], dealt[1], dealt[2]);
        foreach (var part in Drawing.Signs[drawing].Children.Where(p => p.Role != without))
        {
            // Keeps the height 820 in place at every size, so small and large houses stand on the
            // same ground: at size .5 the drawing starts at 410, and its point 82 lands at 410 +
            // 410.
            using var shape = Placed(part.Path!, x, 820 * (1 - size), size * 10);
            // A part with turns lends just its bounds to a scribble; its own outline isn't drawn.
            // Strokes don't shrink with size, as all come from the same crayon.
            if (part.Turns > 0)
                pen.Coil(shape.Bounds, part.Turns, part.Stroke * 10, colours[part.Role]);
            else
                pen.Draw(shape, part.Stroke * 10, colours[part.Role]);
        }
    }

    private static SKPath Placed(SKPath path, float x, float y, float scale)
    {
        // The file's path is shared by all pictures, so the copy is transformed, and the caller
        // disposes of it.
        var placed = new SKPath(path);
        var place = SKMatrix.CreateScaleTranslation(scale, scale, x, y);
        placed.Transform(in place);
        return placed;
    }
}

/// <summary>Somebody as a child sees them: hair, glasses, beard and mouth tell who it is.</summary>
internal sealed class CrayonFace(CrayonPen pen, Dice dice, Person person, SKColor[] inks)
{
    /// <summary>
    /// The hair's colour is drawn from the dice when the face is made, before anything in Draw.
    /// </summary>
    private readonly SKColor line = inks[0], hair = inks[1 + dice.Index(2)], warm = inks[^2];

    /// <summary>In units of a head that is 200 high.</summary>
    public void Draw(float x, float y, float size)
    {
        var width = dice.Between(74, 96);
        pen.At(x, y, size);
        // Long hair goes first, so that the outline of the head lies over it. Everybody gets curls
        // or short hair on top as well.
        if (person.Cut.Name is "long" or "wavy" or "braids" or "locs" or "side" or "fringe" or "wolf" or "bob" or "ringlets" or "curtain" or "asym")
            DrawLongHair(width);
        Oval(0, 0, width, 100, 15, line);
        if (person.Cut.IsCurly)
            DrawCurls(width);
        else
            DrawShortHair(width);
        DrawEyes(width);

        Line(9, line, dice.Pick<SKPoint[]>([new(2, -4), new(-12, 24), new(6, 26)], [new(-8, 18), new(0, 25), new(9, 18)], [new(-2, -14), new(-2, 22)]));
        switch (dice.Index(4))
        {
            case 0: Line(13, warm, new(-30, 50), new(-12, 64), new(14, 65), new(32, 48)); break;
            case 1: pen.Coil(SKRect.Create(-18, 44, 36, 26), 6, 9, warm); break;
            case 2: Line(13, warm, new(-24, 57), new(24, 55)); break;
            default: Line(11, warm, new(-28, 46), new(28, 46), new(16, 66), new(-14, 67), new(-28, 46)); break;
        }
        if (person.Beard != null)
        {
            // Eleven strokes that follow the jaw: the middle one runs from 80 to 112, the outer
            // ones from 55 to about 80.
            for (var i = -5; i <= 5; i++)
                Line(8, hair, new(i * width / 6.4f, 80 - Math.Abs(i) * 5), new(i * width / 6 + dice.Around(0, 4), 112 - i * i * 1.3f));
        }
        else if (dice.Chance(.5))
        {
            // Red cheeks are for faces without a beard, and for half of those.
            foreach (var side in new[] { -1, 1 })
                pen.Coil(SKRect.Create(side * width * .62f - 14, 22, 28, 22), 5, 8, warm);
        }

        Line(14, inks[^1], new(-width - 30, 190), new(-width, 138), new(-26, 122), new(-22, 100));
        Line(14, inks[^1], new(width + 30, 190), new(width, 138), new(26, 122), new(22, 100));
    }

    private void DrawEyes(float width)
    {
        // 3 means glasses, and then no draw is made. Otherwise 0 gives dots, 1 closed eyes and 2
        // open ones.
        var kind = person.Glasses != null ? 3 : dice.Index(3);
        foreach (var side in new[] { -1, 1 })
        {
            var x = side * width * .42f;
            if (kind == 0)
            {
                pen.Coil(SKRect.Create(x - 7, -22, 14, 18), 5, 9, line);
            }
            else if (kind == 1)
            {
                Line(11, line, new(x - 14, -12), new(x, -22), new(x + 14, -12));
            }
            else
            {
                Oval(x, -14, kind == 3 ? 26 : 16, kind == 3 ? 22 : 12, 9, line);
                pen.Coil(SKRect.Create(x - 6, -20, 12, 12), 4, 8, kind == 3 ? line : warm);
            }
            // Multiplying by the side mirrors the tilt, so both brows are 6 units lower at the
            // nose.
            if (kind != 3)
                Line(10, hair, new(x - 16, -38 + side * 3), new(x + 16, -38 - side * 3));
        }
        // The bridge runs between the inner edges of the lenses, each 26 wide from its middle.
        if (kind == 3)
            Line(9, line, new(-width * .42f + 26, -16), new(width * .42f - 26, -16));
    }

    private void DrawLongHair(float width)
    {
        var length = dice.Between(60, 150);
        foreach (var side in new[] { -1, 1 })
        {
            // Six strands a side, each further out than the last. They share one length, and just
            // their ends stray sideways.
            for (var i = 0; i < 6; i++)
                Line(11, hair, new(side * (10 + i * 6), -106 + i * 3), new(side * (width * .8f + i * 6), -66), new(side * (width + i * 7), 0), new(side * (width + i * 7) + dice.Around(0, 9), length));
        }
    }

    private void DrawCurls(float width)
    {
        // Eleven coils from beside one ear over the top to the other. Angles are negative above
        // the middle because y grows downwards.
        for (var angle = -205f; angle <= 25; angle += 23)
        {
            var at = new SKPoint((width + 10) * MathF.Cos(angle * MathF.PI / 180), 92 * MathF.Sin(angle * MathF.PI / 180) - 16);
            pen.Coil(SKRect.Create(at.X - 27, at.Y - 27, 54, 54), 7, 9, hair);
        }
    }

    private void DrawShortHair(float width)
    {
        var high = person.Cut.IsHigh ? 55 : 18;
        for (var i = -6; i <= 6; i++)
        {
            var x = i * width / 7.4f;
            // The point of the head's oval above x. As x reaches at most 6/7.4 of the width, the
            // root never gets a negative number. Each hair starts 26 inside this edge.
            var top = -100 * MathF.Sqrt(1 - x * x / (width * width));
            Line(12, hair, new(x + dice.Around(0, 5), top + 26), new(x * 1.12f + dice.Around(0, 6), top - high - dice.Between(0, 14)));
        }
    }

    /// <summary>
    /// Width and height are measured from the middle, so they are half of the oval's size.
    /// </summary>
    private void Oval(float x, float y, float width, float height, float thickness, SKColor colour)
    {
        using var oval = new SKPath();
        oval.AddOval(new(x - width, y - height, x + width, y + height));
        pen.Draw(oval, thickness, colour);
    }

    private void Line(float thickness, SKColor colour, params SKPoint[] points)
    {
        using var path = new SKPath();
        path.MoveTo(points[0]);
        // The inner points only pull the curve. Each piece ends halfway to the next of them, which
        // keeps the joins smooth, and the last piece ends on the last point. Two points skip this
        // loop and get a straight line.
        for (var i = 1; i < points.Length - 1; i++)
            path.QuadTo(points[i], i == points.Length - 2 ? points[i + 1] : new((points[i].X + points[i + 1].X) / 2, (points[i].Y + points[i + 1].Y) / 2));
        if (points.Length == 2)
            path.LineTo(points[1]);
        pen.Draw(path, thickness, colour);
    }
}

/// <summary>A crayon's line: a few trembling strands that break where the paper is low.</summary>
internal sealed class CrayonPen(SKCanvas canvas, Dice dice)
{
    private readonly Noise noise = new(dice);
    /// <summary>
    /// From the drawing's units to the sleeve's. The canvas itself isn't transformed, so whatever
    /// goes to it must pass through here first.
    /// </summary>
    private SKMatrix hand = SKMatrix.Identity;
    /// <summary>
    /// How far slow noise may push a line off its course, in units of the sleeve; it is added after
    /// hand and so doesn't grow with the size.
    /// </summary>
    private float drift;

    /// <summary>No drawing comes out twice the same: it leans, is stretched, faces either way and goes astray.</summary>
    public void Lean(float x, float y, Dice dice)
    {
        var (wide, high) = (dice.Between(.84f, 1.1f) * dice.Pick(-1, 1), dice.Between(.86f, 1.08f));
        // Read from the bottom up: the point moves to the origin, is scaled, skewed and turned
        // there, and moves back, so x, y itself stays in place. A negative width mirrors the
        // drawing.
        hand = SKMatrix.CreateTranslation(x, y)
            .PreConcat(SKMatrix.CreateRotationDegrees(dice.Around(0, 4)))
            .PreConcat(SKMatrix.CreateSkew(dice.Around(0, .1f), 0))
            .PreConcat(SKMatrix.CreateScale(wide, high))
            .PreConcat(SKMatrix.CreateTranslation(-x, -y));
        drift = 46;
    }

    /// <summary>What follows is drawn around a point, in units of its own.</summary>
    public void At(float x, float y, float size)
    {
        hand = SKMatrix.CreateScaleTranslation(size, size, x, y);
        drift = 20;
    }

    public void Draw(SKPath path, float width, SKColor colour)
    {
        using var measure = new SKPathMeasure(path);
        // A measure starts on the first contour, so the body runs before NextContour is asked.
        do
        {
            var length = measure.Length;
            // About one point for every 5 units on the sleeve: a length of 100 at size 2.5 gives
            // 50. Two is the least, as the next step divides by the number less one.
            var points = new SKPoint[Math.Max(2, (int)(length * Math.Abs(hand.ScaleY) / 5))];
            for (var i = 0; i < points.Length; i++)
                points[i] = measure.GetPosition(length * i / (points.Length - 1));
            Draw(points, width, colour);
        }
        while (measure.NextContour());
    }

    /// <summary>To and fro over a shape, not quite to its edge.</summary>
    public void Fill(SKPath path, float width, SKColor colour)
    {
        var box = path.TightBounds;
        var (reach, step) = ((box.Width + box.Height) / 2, dice.Between(10, 14));
        var points = new List<SKPoint>();
        // Strokes run along (.6, -.8) and move on along (.8, .6), at right angles to it. Turning
        // side round each time starts a stroke where the last one ended, so the crayon never
        // leaves the paper.
        for (float along = -reach, side = -1; along < reach; along += step, side = -side)
        {
            // The step makes points 10 units apart whatever the reach: with 200 it is .05, and .05
            // * 200 = 10.
            for (var part = -1f; part <= 1; part += 10 / reach)
                points.Add(new(box.MidX + along * .8f + side * part * reach * .6f, box.MidY + along * .6f - side * part * reach * .8f));
        }

        using var edge = new SKPath(path);
        // The clip has to be moved by hand here, while the points get it in Draw. It doesn't
        // follow the drift, so colour and outline may part a little.
        edge.Transform(in hand);
        canvas.Save();
        canvas.ClipPath(edge, antialias: true);
        Draw([.. points], width, colour);
        canvas.Restore();
    }

    /// <summary>A scribble that fills an oval.</summary>
    public void Coil(SKRect oval, int turns, float width, SKColor colour)
    {
        var points = new SKPoint[turns * 26];
        var start = dice.Between(0, 6.3f);
        for (var i = 0; i < points.Length; i++)
        {
            var angle = i / 26f * MathF.Tau;
            // The reach swings between .32 and 1 out of step with the turns, and the lean turns
            // the whole slowly, so the rounds cross and fill the oval instead of repeating. None
            // leaves the oval before the pen adds its shaking.
            var reach = .32f + .68f * MathF.Abs(MathF.Sin(angle * .37f + start));
            var lean = angle * .061f + start;
            var (x, y) = (MathF.Cos(angle) * reach, MathF.Sin(angle) * (.62f + .36f * MathF.Sin(angle * .13f)));
            points[i] = new(oval.MidX + oval.Width / 2 * (x * MathF.Cos(lean) - y * MathF.Sin(lean)),
                oval.MidY + oval.Height / 2 * (x * MathF.Sin(lean) + y * MathF.Cos(lean)));
        }
        Draw(points, width, colour);
    }

    /// <summary>
    /// Overwrites the points it is given, so callers must pass an array of their own; a second pass
    /// with the same one would move it twice.
    /// </summary>
    private void Draw(SKPoint[] points, float width, SKColor colour)
    {
        for (var i = 0; i < points.Length; i++)
        {
            var point = hand.MapPoint(points[i]);
            // The noise depends on the place and changes slowly, so neighbouring points move
            // together and lines that meet stay close. The 40 reads it elsewhere for y, so that
            // both directions wander on their own.
            points[i] = new(point.X + drift * (noise.At(point.X / 210, point.Y / 210) - .5f),
                point.Y + drift * (noise.At(point.X / 210 + 40, point.Y / 210) - .5f));
        }
        // A strand for every 2 units of width, rounded up: a width of 9 gives 5, and thin lines
        // still get 2.
        for (var strand = 0; strand < Math.Max(2, width / 2); strand++)
        {
            var (aside, across) = (dice.Around(0, .45f * width), dice.Around(0, .45f * width));
            // Another stretch of the noise for each strand, so that their gaps don't fall
            // together.
            var seed = dice.Between(0, 900);
            using var line = new SKPath();
            var down = false;
            for (var i = 0; i < points.Length; i++)
            {
                // Low noise lifts the crayon. The next point that isn't skipped then begins with
                // MoveTo, which leaves the gap open.
                if (noise.At(seed + i * .22f, strand * 3) < .24f)
                {
                    down = false;
                    continue;
                }
                var point = new SKPoint(points[i].X + aside + dice.Around(0, 1.6f), points[i].Y + across + dice.Around(0, 1.6f));
                if (down)
                    line.LineTo(point);
                else
                    line.MoveTo(point);
                down = true;
            }
            canvas.Shape(line, Brush.Line(colour, dice.Between(1.6f, 3.4f), dice.Between(.55f, .95f)));
        }
    }
}
