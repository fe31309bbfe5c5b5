/*
 * Builds a landscape from back to front: sky, sun, four to six ridges, then perhaps pines and
 * gulls. For each ridge Heights rolls the dice and returns a function of x, which Ridge turns into
 * a closed outline. The value t runs from 0 at the farthest ridge to 1 at the nearest and steers
 * place, height and colour. Each layer hides the lower part of what is behind it, so the order of
 * drawing makes the depth.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Ridges in flat layers under a sun.</summary>
internal static class Hills
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var low = colours.Ground.Mix(colours.Two, .55);
        canvas.Paint(Brush.Slope(0, 0, 0, 700, colours.Ground, low));
        DrawSun(s);

        var shape = dice.Index(4);
        var count = 4 + dice.Index(3);
        var (back, front) = (colours.Three.Mix(low, .45), colours.Dark.Mix(colours.Three, .12));
        var dots = dice.Chance(.5) ? colours.Two : colours.Light;
        // Peaks and weathered mountains get pines every time, waves and domes one time in four.
        var pines = shape is 1 or 3 || dice.Chance(.25);
        for (var i = 0; i < count; i++)
        {
            var t = i / (count - 1f);
            // Gaps widen towards the viewer: t of 0, .5 and 1 gives 470, 587 and 870.
            var middle = 470 + 70 * t + 330 * t * t;
            var height = Heights(dice, shape, t);
            if (i == count / 2 && Catalogue.SignOf(s.Title) is { } sign && standing.Contains(sign))
            {
                var (x, size) = (dice.Between(220, 780), dice.Between(80, 120));
                // Drawn after the ridges behind and before its own, which then covers whatever
                // reaches below the edge. It asks the same height function as the outline, so it
                // stands on the ridge.
                SignPainter.DrawFlat(canvas, sign, x, middle - height(x) - size * .36f, size, front);
            }
            using var ridge = Ridge(height, middle);
            canvas.Shape(ridge, Brush.Fill(back.Mix(front, t)));
            s.Stipple(ridge, dots, new(0, middle - 60), new(0, middle + 210), 1800, .3f * (1 - t * .5f));
        }
        if (pines)
        {
            DrawPines(canvas, dice, front.Mix(back, .18), open: true);
            DrawPines(canvas, dice, front.Black(.15), open: false);
        }
        if (dice.Chance(.5))
        {
            for (var i = 0; i < 5; i++)
                SignPainter.DrawFlat(canvas, "gull", dice.Between(180, 820), dice.Between(240, 430), dice.Between(24, 44), front, dice.Between(-14, 14));
        }

        return "top topc corner none";
    }

    private static void DrawSun(Sleeve s)
    {
        var (colours, dice) = (s.Colours, s.Dice);
        var (x, y, radius) = (dice.Between(220, 780), dice.Between(330, 480), dice.Between(70, 170));
        var colour = colours.IsDark ? colours.Light : colours.One.Mix(colours.Two, .5);
        if (dice.Chance(.33))
        {
            // Halos overlap from 3.1 radii down to 1.42, so their faint layers add up towards the
            // sun, to about .41 next to it.
            for (var halo = 5; halo > 0; halo--)
                s.Canvas.Disc(x, y, radius * (1 + .42f * halo), Brush.Fill(colour, .1));
        }

        using var sun = new SKPath();
        sun.AddCircle(x, y, radius);
        s.Canvas.Shape(sun, Brush.Fill(colour));
        s.Stipple(sun, colours.IsDark ? colours.Two : colours.One, new(x, y + radius), new(x, y - radius), 900, .55f);
    }

    /// <summary>Things that may stand on a ridge, small and far away, when the title speaks of them.</summary>
    private static readonly string[] standing = ["house", "chair", "phone", "cactus", "umbrella", "lantern", "bird", "candle"];

    /// <summary>How high a ridge rises over its middle: waves, peaks, single domes or weathered mountains.</summary>
    private static Func<float, float> Heights(Dice dice, int shape, float t)
    {
        // Rolled once per ridge and held by the returned function, so the same x gives the same
        // height however often it is asked.
        var (phase, slow, fast) = (dice.Between(0, 6.3f), dice.Between(.004f, .008f), dice.Between(.013f, .022f));
        var noise = new Noise(dice);
        var pitch = dice.Between(190, 290);
        var domes = Enumerable.Range(0, 5)
            .Select(i => (X: i * 250 + dice.Around(0, 110), Wide: dice.Between(130, 330), High: dice.Between(60, 190) * (1 - t * .45f))).ToArray();
        // The factors with t flatten the nearer ridges; peaks go from 210 down to 95. Domes are
        // half ellipses, held at 0 outside their width, and the 60 taken off sinks the gaps
        // between them below the middle line.
        return x => shape switch
        {
            0 => 38 * MathF.Sin(x * slow + phase) + 13 * MathF.Sin(x * fast + phase * 2),
            1 => (210 - 115 * t) * (Peak((x + phase * 60) / pitch, noise) - .35f) + 9 * noise.At(x / 9f, t),
            2 => domes.Max(d => d.High * MathF.Sqrt(Math.Max(0, 1 - (x - d.X) * (x - d.X) / (d.Wide * d.Wide)))) - 60,
            _ => (330 - 170 * t) * (noise.At(x / 210 + 1, t * 40, 5) - .5f),
        };
    }

    private static SKPath Ridge(Func<float, float> height, float middle)
    {
        var ridge = new SKPath();
        ridge.MoveTo(-10, 1010);
        // Steps of 6 from -10 land exactly on 1010, so the outline leaves the sleeve on both sides
        // and no edge shows.
        for (var x = -10; x <= 1010; x += 6)
            ridge.LineTo(x, middle - height(x));
        ridge.LineTo(1010, 1010);
        ridge.Close();
        return ridge;
    }

    /// <summary>Straight slopes between peaks and valleys of uneven height.</summary>
    private static float Peak(float place, Noise noise)
    {
        // Whole numbers of place * 2 are corners, even ones peaks and odd ones valleys. Place 1.25
        // gives 2.5, halfway down from peak 2 to valley 3. Floor keeps this right for places just
        // below 0.
        var step = MathF.Floor(place * 2);
        float Height(float i) => (int)i % 2 == 0 ? .55f + .45f * noise.At(i * 3.7f, 5) : .3f * noise.At(i * 2.3f, 9);
        var part = place * 2 - step;
        return Height(step) * (1 - part) + Height(step + 1) * part;
    }

    private static void DrawPines(SKCanvas canvas, Dice dice, SKColor colour, bool open)
    {
        using var pines = new SKPath();
        for (var x = -20f; x < 1020; x += dice.Between(20, 46))
        {
            // This is 0 in the middle and 1 at the sides. The open row skips x from 325 to 675 to
            // keep the view, and trees grow taller outwards.
            var aside = Math.Abs(x - 500) / 500;
            if (open && aside < .35f)
                continue;
            var height = dice.Between(55, 110) + (open ? 140 * aside * dice.Unit() : 60 * aside * dice.Unit());
            var foot = open ? 985 : 1005;
            for (var tier = 0; tier < 5; tier++)
            {
                // Five triangles overlap downwards, half widths going from .08 to .26 of the
                // height, and the last ends .02 above the foot.
                var top = foot - height * (1 - tier * .17f);
                var width = height * (.08f + .045f * tier);
                pines.AddPoly([new(x, top), new(x + width, top + height * .3f), new(x - width, top + height * .3f)]);
            }
        }
        canvas.Shape(pines, Brush.Fill(colour));
    }
}
