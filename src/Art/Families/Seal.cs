/*
 * Draws an emblem on a smoky ground: a coloured disc, one of four ornaments around it, and a sign
 * in the middle, with title and act as lettering. Draw chooses the colours and passes them on, and
 * the helpers share the centre X, Y. Smoke comes first because it writes over the whole picture;
 * then the ornament is laid down, the rings and inner disc cover its inner ends, and the sign goes
 * on top.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Thin rays and a sign, like a seal on black.</summary>
internal static class Seal
{
    private const float X = 500, Y = 520;

    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var pale = dice.Chance(.25);
        var ground = pale ? colours.Light : colours.Dark.Black(.35);
        var line = pale ? colours.Dark : colours.Light;
        DrawSmoke(s, ground);

        // Takes the most saturated bright colour that stands out from the ground. Colours of too
        // little contrast count as 0, and as the sort is stable, the first one wins if none
        // qualifies.
        var disc = colours.Bright.OrderByDescending(c => c.Contrast(ground) > 1.4f ? c.Saturation() : 0).First();
        canvas.Disc(X, Y, 150, Brush.Fill(disc));
        canvas.Save();
        // Shrinks all that follows about a point 30 below the centre, so the emblem's middle moves
        // from 520 to 523. The disc above keeps its radius of 150 and still fits inside the ring
        // of 178, which becomes about 160.
        canvas.Scale(.9f, .9f, X, Y + 30);
        switch (dice.Index(4))
        {
            case 0:
                DrawRays(canvas, dice, line);
                DrawStar(canvas, dice.Pick(5, 7, 9), line);
                canvas.Disc(X, Y, 300, Brush.Line(line, 2));
                break;
            case 1: DrawOrbits(canvas, dice, line, disc); break;
            case 2: DrawCorners(canvas, dice, line); break;
            default: DrawMoons(canvas, line, ground); break;
        }
        foreach (var radius in new[] { 178f, 190 })
            canvas.Disc(X, Y, radius, Brush.Line(line, 3));

        // Covers the middle of the disc, and of the star's crossing lines, to give the sign a
        // clear ground.
        canvas.Disc(X, Y, 96, Brush.Fill(ground));
        canvas.Disc(X, Y, 96, Brush.Line(line, 3));
        var sign = Catalogue.SignOf(s.Title) ?? dice.Pick("eye", "moth", "moon", "key", "flame", "rose", "candle", "star");
        SignPainter.Draw(canvas, sign, X, Y, 150, new(line, line, ground, disc, line));

        canvas.Restore();

        var title = Fitter.Fit(s.Type, s.Title, 900, 150, 112);
        // A low title is centred on y = 94, a tall one starts at 44: height 60 gives a top of 64,
        // height 140 gives 44.
        s.Write(title.At(500, 44 + Math.Max(0, 50 - title.Height / 2), .5f), line);
        s.Write(WordSetter.ActName(s, 34, 500, 970, .5f, 800), line);
        return Words.Done;
    }

    private static void DrawSmoke(Sleeve s, SKColor ground)
    {
        var noise = new Noise(s.Dice);
        var (clear, smoke) = (Pixels.Pack(ground), Pixels.Pack(ground.Mix(s.Colours.Two, .55)));
        var pixels = Pixels.Of(s.Picture);
        for (var y = 0; y < Sleeve.Side; y++)
        {
            // Only half of each row is worked out and then mirrored, which makes the smoke
            // symmetrical. The middle column is included so that an odd side leaves no hole.
            // Lengths here are pixels, not sleeve units.
            for (var x = 0; x <= Sleeve.Side / 2; x++)
            {
                var mass = noise.At(x / 95f + noise.At(x / 60f, y / 60f) * .8f, y / 120f, 4);
                var pixel = Pixels.Mix(clear, smoke, Math.Clamp((mass - .46f) * 2.3f, 0, .75f));
                pixels[y * Sleeve.Side + x] = pixels[y * Sleeve.Side + Sleeve.Side - 1 - x] = pixel;
            }
        }
    }

    private static void DrawRays(SKCanvas canvas, Dice dice, SKColor line)
    {
        // All four counts divide by 6, so the rhythm of long, middle and short rays closes evenly
        // around the circle.
        var count = dice.Pick(36, 48, 72, 96);
        var inner = dice.Between(250, 280);
        for (var i = 0; i < count; i++)
        {
            var angle = i * 360f / count - 90;
            var length = i % 6 == 0 ? 400 : i % 3 == 0 ? 330 : inner;
            var (from, to) = (Geometry.On(X, Y, 190, angle), Geometry.On(X, Y, length, angle));
            canvas.Stroke(from.X, from.Y, to.X, to.Y, Brush.Line(line, i % 3 == 0 ? 2.6f : 1.8f));
            if (i % 6 != 0)
                continue;
            using var diamond = new SKPath();
            // The diamond spans 386 to 418 and so sits over the tip of the long ray, which ends at
            // 400.
            diamond.AddPoly([Geometry.On(X, Y, 386, angle), Geometry.On(X, Y, 402, angle - 1.2f),
                Geometry.On(X, Y, 418, angle), Geometry.On(X, Y, 402, angle + 1.2f)]);
            canvas.Shape(diamond, Brush.Fill(line));
            var dot = Geometry.On(X, Y, 432, angle);
            canvas.Disc(dot.X, dot.Y, 3.4f, Brush.Fill(line));
        }
    }

    /// <summary>Wandering stars on their rings, with marks as on a clock.</summary>
    private static void DrawOrbits(SKCanvas canvas, Dice dice, SKColor line, SKColor disc)
    {
        for (var ring = 0; ring < 4; ring++)
        {
            var radius = 232f + ring * 54;
            canvas.Disc(X, Y, radius, Brush.Line(line, ring == 3 ? 3 : 1.8f));
            var at = Geometry.On(X, Y, radius, dice.Between(0, 360));
            canvas.Disc(at.X, at.Y, 11 + ring % 2 * 9, Brush.Fill(ring == 2 ? disc : line));
        }
        // Sixty marks start on the outermost ring, whose radius is 232 + 3 * 54 = 394; each fifth
        // one is longer.
        for (var angle = 0; angle < 360; angle += 6)
        {
            var (from, to) = (Geometry.On(X, Y, 394, angle), Geometry.On(X, Y, angle % 30 == 0 ? 424 : 406, angle));
            canvas.Stroke(from.X, from.Y, to.X, to.Y, Brush.Line(line, 2.4f));
        }
    }

    /// <summary>A triangle, or two squares through each other, with rays inside.</summary>
    private static void DrawCorners(SKCanvas canvas, Dice dice, SKColor line)
    {
        var corners = dice.Pick(3, 4);
        // Three corners give one round and a single triangle; four give two rounds, the second
        // square turned by 45 degrees. Each shape has a thinner twin 26 units further in.
        for (var i = 0; i < corners - 2; i++)
        {
            for (var inner = 0; inner < 2; inner++)
            {
                using var triangle = new SKPath();
                triangle.AddPoly([.. Enumerable.Range(0, corners).Select(p => Geometry.On(X, Y, 400 - inner * 26, p * 360f / corners - 90 + i * 45))]);
                canvas.Shape(triangle, Brush.Line(line, inner == 0 ? 4.5f : 1.8f));
            }
        }

        for (var angle = 0; angle < 360; angle += 5)
        {
            var (from, to) = (Geometry.On(X, Y, 204, angle), Geometry.On(X, Y, angle % 15 == 0 ? 262 : 232, angle));
            canvas.Stroke(from.X, from.Y, to.X, to.Y, Brush.Line(line, 2));
        }
    }

    /// <summary>The moon's way from new to new above, long rays below.</summary>
    private static void DrawMoons(SKCanvas canvas, SKColor line, SKColor ground)
    {
        for (var i = -3; i <= 3; i++)
        {
            var (at, size) = (Geometry.On(X, Y, 300, -90 + i * 27), 42 - Math.Abs(i) * 6f);
            canvas.Disc(at.X, at.Y, size, Brush.Fill(line));
            canvas.Save();
            using (var moon = new SKPath())
            {
                moon.AddCircle(at.X, at.Y, size - 2.5f);
                // The clip is 2.5 units smaller than the moon, so the shadow painted next leaves a
                // thin rim of the line colour all around.
                canvas.ClipPath(moon, antialias: true);
            }
            // The shadow comes from the outer side and slides further over the moon with each step
            // from the middle: shifted by 1.53, 1.01 and .49 sizes. The middle moon has none and
            // stays full.
            if (i != 0)
                canvas.Disc(at.X + Math.Sign(i) * size * (2.05f - Math.Abs(i) * .52f), at.Y, size * 1.04f, Brush.Fill(ground));
            canvas.Restore();
        }
        // Long and short rays take turns, and the one at 90 degrees, straight down, is long, so
        // both sides match.
        for (var angle = 14; angle <= 166; angle += 4)
        {
            var (from, to) = (Geometry.On(X, Y, 206, angle), Geometry.On(X, Y, angle % 8 == 2 ? 400 : 300, angle));
            canvas.Stroke(from.X, from.Y, to.X, to.Y, Brush.Line(line, angle % 8 == 2 ? 2.6f : 1.8f));
        }
    }

    /// <summary>All points in one line, without lifting the pen.</summary>
    private static void DrawStar(SKCanvas canvas, int points, SKColor line)
    {
        using var star = new SKPath();
        // Needs an odd number of points: 5 steps by 2 and visits 0, 2, 4, 1, 3. With 6 the step of
        // 3 would only go back and forth between two points.
        var step = points / 2;
        star.AddPoly([.. Enumerable.Range(0, points).Select(i => Geometry.On(X, Y, 178, i * step * 360f / points - 90))]);
        canvas.Shape(star, Brush.Line(line, 2.6f));
    }
}
