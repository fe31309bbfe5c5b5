/*
 * Paints one of five gestures on plain paper, then scatters small drops of ink. Draw describes a
 * stroke as a function that turns t, from 0 to 1, into a point. Bristles.Paint samples it, lays
 * parallel lines along it, and breaks them where noise falls below a limit that rises along the
 * stroke. One Bristles object serves the whole picture, so its strokes share one noise.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>One gesture with a dry brush on paper.</summary>
internal static class DryBrush
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var ground = colours.Ground.Brightness() > .6f || dice.Chance(.5) ? colours.Ground : colours.Light;
        canvas.Paint(Brush.Fill(ground));
        var ink = ground.Brightness() > .5f ? colours.Dark : colours.Light;
        // Falling back to the ink keeps the array filled, so both the rolled accent and
        // accents[^1] exist.
        var accents = colours.Bright.Where(c => c != ground && c.Contrast(ground) > 1.6f).DefaultIfEmpty(ink).ToArray();
        var accent = accents[dice.Index(accents.Length)];
        var brush = new Bristles(canvas, dice);

        switch (dice.Index(5))
        {
            case 0:
                var (radius, start) = (dice.Between(270, 320), dice.Between(0, 360));
                if (dice.Chance(.7))
                    canvas.Disc(500 + dice.Around(0, 130), 500 + dice.Around(0, 130), dice.Between(34, 60), Brush.Fill(accent));
                // A sweep of 342 degrees leaves the ring open by 18. It is painted after the disc,
                // so it crosses over it.
                brush.Paint(t => Geometry.On(500, 500, radius, start + t * 342), 1900, dice.Between(90, 130), ink);
                break;
            case 1:
                var count = 3 + dice.Index(3);
                for (var i = 0; i < count; i++)
                {
                    // Four strokes lie 130 apart, at y 305, 435, 565 and 695, and are 108 wide,
                    // which leaves 22 of paper between them. The direction alternates, so the dry
                    // ends change sides.
                    var (y, way) = (240 + (i + .5f) * 520 / count, i % 2 == 0);
                    brush.Paint(t => new(way ? 90 + t * 820 : 910 - t * 820, y + 8 * MathF.Sin(t * 3)), 820, 520f / count - 22, i == count / 2 ? accent : ink);
                }
                break;
            case 2:
                for (var i = 0; i < 7; i++)
                {
                    var (x, length, top) = (110 + i * 130f, dice.Between(360, 600), dice.Between(180, 260));
                    brush.Paint(t => new(x + 6 * MathF.Sin(t * 4), top + t * length), length, dice.Between(58, 100), i == 4 ? accent : ink);
                }
                break;
            case 3:
                brush.Paint(t => new(120 + t * 760, 230 + t * 420 + 20 * MathF.Sin(t * 3)), 870, 170, ink);
                brush.Paint(t => new(860 - t * 720, 210 + t * 560), 910, 110, accent);
                canvas.Disc(dice.Between(440, 560), dice.Between(160, 230), dice.Between(40, 70), Brush.Fill(accents[^1]));
                break;
            default:
                brush.Paint(t => new(330 + 10 * t, 160 + t * 660), 660, 190, ink);
                brush.Paint(t => new(610 - 14 * t, 210 + t * 600), 600, 150, ink);
                brush.Paint(t => new(170 + t * 660, 520 - 40 * t), 660, 120, accent);
                canvas.Disc(740, 270, 74, Brush.Fill(accents[^1]));
                break;
        }
        for (var i = 0; i < 14; i++)
            canvas.Disc(dice.Between(140, 860), dice.Between(200, 800), dice.Between(1.5f, 6), Brush.Fill(ink));
        return new("small corner bot top", .22f);
    }
}

/// <summary>A stroke is a bundle of bristles that run dry one by one.</summary>
internal sealed class Bristles(SKCanvas canvas, Dice dice)
{
    private readonly Noise noise = new(dice);

    /// <summary>
    /// The length does not shape the stroke; it sets the number of samples and the scale of the
    /// gaps, so it should be near the real length of the line. It must be at least 9 to give one
    /// step, and the line must keep moving, since the normals divide by the distance between
    /// samples.
    /// </summary>
    public void Paint(Func<float, SKPoint> line, float length, float width, SKColor colour)
    {
        var steps = (int)(length / 9);
        var points = new SKPoint[steps + 1];
        var normals = new SKPoint[steps + 1];
        for (var i = 0; i <= steps; i++)
            points[i] = line(i / (float)steps);
        for (var i = 0; i <= steps; i++)
        {
            var way = points[Math.Min(i + 1, steps)] - points[Math.Max(i - 1, 0)];
            normals[i] = new(-way.Y / way.Length, way.X / way.Length);
        }

        var dryness = dice.Between(.45f, .62f);
        var row = dice.Between(0, 500);
        for (var aside = -width / 2; aside < width / 2; aside += 2.6f)
        {
            var outer = Math.Abs(aside) * 2 / width;
            var first = (int)(steps * .03f * dice.Unit());
            // Outer bristles can stop sooner: with 200 steps and a roll of 1, one in the middle
            // loses 7 steps and one at the edge 25.
            var last = steps - (int)(steps * .09f * dice.Unit() * (.4f + outer));
            // Neighbouring bristles are only .52 apart in the noise, so gaps tend to spread across
            // several of them as patches.
            var lane = row + aside / 5;
            using var bristle = new SKPath();
            var down = false;
            for (var i = first; i <= last; i++)
            {
                var t = i / (float)steps;
                // With dryness .5, the limit grows from 0 to .5 in the middle of the stroke and
                // from .12 to .62 at its edge. A bristle touches the paper again where the noise
                // is higher; clearing down makes it start a new line there instead of bridging the
                // gap.
                if (noise.At(lane, t * length / 130, 2) < dryness * t + .12f * outer * outer)
                {
                    down = false;
                    continue;
                }
                var point = new SKPoint(points[i].X + normals[i].X * aside, points[i].Y + normals[i].Y * aside);
                if (down)
                    bristle.LineTo(point);
                else
                    bristle.MoveTo(point);
                down = true;
            }
            var shade = dice.Chance(.5) ? colour.White(dice.Between(0, .1f)) : colour.Black(dice.Between(0, .1f));
            canvas.Shape(bristle, Brush.Line(shade, dice.Between(2.6f, 4.4f), .93));
        }
    }
}
