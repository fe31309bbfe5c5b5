/*
 * Covers the sleeve with squares in one of four ways: waved, spiralled, behind or on a ball, or as
 * a floor. For cloths and floors, Fill asks a function where each point of the picture, from 0 to
 * 1, lies on the board, and the whole numbers there are the borders of the squares. The ball works
 * out its own pixels on a separate picture. Fill overwrites every pixel, so sky, ball and the
 * strip with the words must come after it.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A chequered cloth: waved, spiralled or on a ball.</summary>
internal static class Checks
{
    public static Words Draw(Sleeve s)
    {
        var (colours, dice) = (s.Colours, s.Dice);
        var count = dice.Pick(9, 11, 13);
        var (light, dark) = (dice.Chance(.65) ? colours.Light : colours.Bright.MaxBy(c => c.Contrast(colours.Dark)), colours.Dark);
        switch (dice.Index(4))
        {
            case 0:
                // Each axis is pushed aside by a sine of the other, by .045 of the side at most:
                // with 11 squares that is about half a square.
                Fill(s, light, dark, (x, y) => ((x + .045f * MathF.Sin(9 * y)) * count, (y + .045f * MathF.Sin(9 * x)) * count));
                break;
            case 1:
                Fill(s, light, dark, (x, y) => Spiral(x - .5f, y - .5f, count));
                break;
            case 2:
                if (dice.Chance(.5))
                    Fill(s, light, dark, (x, y) => (x * count, y * count));
                else
                    s.Canvas.Paint(Brush.Fill(light));
                DrawBall(s, count);
                break;
            default:
                DrawFloor(s, light, dark);
                break;
        }
        if (dice.Chance(.7) && s.HasWords)
            DrawStrip(s);
        return Words.Done;
    }

    /// <summary>A dance floor that runs to the horizon, under a sun or a ball.</summary>
    private static void DrawFloor(Sleeve s, SKColor light, SKColor dark)
    {
        var (colours, dice, canvas) = (s.Colours, s.Dice, s.Canvas);
        var horizon = dice.Between(.46f, .58f);
        // Dividing by the depth below the horizon crowds the rows towards it: with the horizon at
        // .5, the board's row is 2.3 at the bottom edge and 11.5 at y = .6. The .004 prevents a
        // division by zero, also for the points above the horizon, which the sky covers later.
        Fill(s, light, dark, (x, y) => ((x - .5f) * 1.6f / Math.Max(y - horizon, .004f) + 200, 1.15f / Math.Max(y - horizon, .004f)));
        var line = horizon * 1000;
        var sky = colours.Bright.Where(c => c != light).MaxBy(c => c.Contrast(light) * (.4f + c.Saturation()));
        // A haze over the far rows, where the squares become too small for the samples to tell
        // apart.
        canvas.Box(0, line, 1000, 90, Brush.Slope(0, line, 0, line + 90, sky, sky.Clear()));
        canvas.Box(0, 0, 1000, line + 1, Brush.Slope(0, 0, 0, line, sky.Mix(dark, .3), sky));
        if (dice.Chance(.5))
        {
            canvas.Save();
            // The sun's middle is just 30 above the horizon, so without the clip its lower half
            // would lie on the floor.
            canvas.ClipRect(new(0, 0, 1000, line));
            canvas.Disc(500, line - 30, dice.Between(170, 260), Brush.Fill(light));
            canvas.Restore();
        }
        else
        {
            SignPainter.Draw(canvas, Catalogue.SignOf(s.Title) ?? "mirrorball", 500, line * .5f, 330, new(light, dark, dark, colours.Two, colours.Three));
        }
    }

    private static (float, float) Spiral(float x, float y, int count)
    {
        // The logarithm makes rings that widen in step with their distance from the middle; the
        // lower limit keeps it finite there.
        var far = MathF.Log(Math.Max(MathF.Sqrt(x * x + y * y), .004f)) * 2.2f;
        var angle = MathF.Atan2(y, x) / MathF.Tau;
        // The angle jumps from .5 to -.5 on the left side. As count is odd, count + 1 is even, so
        // with 11 the jump is 12 squares and the colours still meet. An even count would show a
        // seam.
        return (angle * (count + 1) + far * 1.5f, far * 1.6f);
    }

    /// <summary>Four samples a pixel keep the edges clean.</summary>
    private static void Fill(Sleeve s, SKColor light, SKColor dark, Func<float, float, (float U, float V)> place)
    {
        const float side = Sleeve.Side;
        var (one, two) = (Pixels.Pack(light), Pixels.Pack(dark));
        var pixels = Pixels.Of(s.Picture);
        for (var y = 0; y < Sleeve.Side; y++)
        {
            for (var x = 0; x < Sleeve.Side; x++)
            {
                var odd = 0;
                for (var sample = 0; sample < 4; sample++)
                {
                    var (u, v) = place((x + .25f + sample % 2 * .5f) / side, (y + .25f + sample / 2 * .5f) / side);
                    // The lowest bit is right for negative squares too, where a remainder would
                    // give -1.
                    odd += ((int)MathF.Floor(u) + (int)MathF.Floor(v)) & 1;
                }
                // Three odd samples out of four, for example, mix in three quarters of the dark
                // colour.
                pixels[y * Sleeve.Side + x] = Pixels.Mix(one, two, odd / 4f);
            }
        }
    }

    private static void DrawBall(Sleeve s, int count)
    {
        var (canvas, radius) = (s.Canvas, s.Dice.Between(280, 380));
        var bright = s.Colours.Bright.MaxBy(c => c.Saturation() * c.Contrast(s.Colours.Dark));
        var (one, two) = (Pixels.Pack(bright), Pixels.Pack(s.Colours.Dark));
        using var ball = Pixels.New();
        var pixels = Pixels.Of(ball);
        for (var y = 0; y < Sleeve.Side; y++)
        {
            for (var x = 0; x < Sleeve.Side; x++)
            {
                float dx = (x / Sleeve.Unit - 500) / radius, dy = (y / Sleeve.Unit - 470) / radius;
                var off = dx * dx + dy * dy;
                if (off > 1)
                    continue;
                // Turns the distance on the picture into an angle on the ball. The factor grows
                // from about .64 near the middle to 1 at the rim, so squares look narrower towards
                // the rim.
                var swell = MathF.Asin(MathF.Sqrt(off)) / MathF.Max(MathF.Sqrt(off), .001f) / 1.57f;
                var odd = ((int)MathF.Floor(dx * swell * count * .6f + 100) + (int)MathF.Floor(dy * swell * count * .6f + 100)) & 1;
                // Distance to the rim in pixels. The outermost pixel stays clear, and the smooth
                // edge comes from the dark disc laid beneath the ball.
                var edge = MathF.Min(1, (1 - MathF.Sqrt(off)) * radius * Sleeve.Unit);
                var colour = Pixels.Mix(odd == 0 ? one : two, 0xFF000000, .55f * off * off);
                pixels[y * Sleeve.Side + x] = edge >= 1 ? colour : 0;
            }
        }

        canvas.Disc(500, 470, radius, Brush.Fill(s.Colours.Dark));
        s.Lay(ball);
        canvas.Disc(500 - radius * .4f, 470 - radius * .45f, radius * .22f, Brush.Fill(SKColors.White, .55).Blur(radius * .08f));
    }

    private static void DrawStrip(Sleeve s)
    {
        var ground = s.Colours.One;
        var ink = s.Colours.Against(ground)[0];
        s.Canvas.Box(0, 830, 1000, 170, Brush.Fill(ground));
        // The act is set first because the title gets the width that it leaves.
        var act = WordSetter.ActName(s, 36, 952, 928, 1, 320);
        var title = Fitter.Fit(s.Type, s.Title, 870 - act.TightBounds.Width, 110, 96);
        s.Write(title.At(48, 915 - title.Height / 2), ink);
        s.Write(act, ink);
    }
}
