/*
 * Composes the picture of an act on a square of 1000 units: a ground in two colours, the people,
 * and last a fade in the upper colour over the bottom. Bands, and people with pictures of their
 * own, also get a lamp behind them when the ground is dark. People are either painted by
 * PersonPainter through DrawPeople or given as bitmaps. Colours and pattern follow from the act's
 * seed alone, so the ground is the same in all three ways of drawing.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>An act before a ground in two colours of its genre.</summary>
internal static class Portrait
{
    /// <summary>
    /// Entry n - 1 holds the spots for n people, from one to five, in the order of painting: those
    /// in front, with the larger scales, come last.
    /// </summary>
    private static readonly (float X, float Y, float Scale)[][] places =
    [
        [(500, 455, 2.62f)],
        [(318, 470, 1.92f), (678, 520, 1.98f)],
        [(215, 440, 1.52f), (785, 450, 1.52f), (500, 560, 1.78f)],
        [(330, 385, 1.36f), (690, 375, 1.36f), (195, 640, 1.5f), (585, 665, 1.58f)],
        [(180, 400, 1.22f), (500, 345, 1.22f), (820, 400, 1.22f), (325, 650, 1.42f), (675, 655, 1.42f)],
    ];

    /// <summary>Draws in thousandths of the side.</summary>
    public static void Draw(SKCanvas canvas, Act act, bool forPrint = false)
    {
        var dice = new Dice(act.Seed ^ 0x6E0D);
        var (upper, lower) = GroundsOf(act);
        DrawGround(canvas, dice, upper, lower);
        var people = act.People();
        var air = people.Length > 1 ? LightFromBehind(canvas, people.Length, upper, lower) : shadow;
        // The side of the light comes from the same dice after DrawGround, so a ground that draws
        // more or fewer numbers changes it as well.
        DrawPeople(canvas, forPrint ? [.. people.Select(p => p.ForPrint())] : people, dice.Chance(.3), air);
        canvas.Box(0, 620, 1000, 380, Brush.Slope(0, 620, 0, 1000, upper.Clear(), upper.Fade(.42)));
    }

    /// <summary>Somebody who has a picture of their own, cut out, before the act's ground.</summary>
    public static void Draw(SKCanvas canvas, Act act, SKBitmap person)
    {
        var (upper, lower) = GroundsOf(act);
        DrawGround(canvas, new Dice(act.Seed ^ 0x6E0D), upper, lower);
        LightFromBehind(canvas, 1, upper, lower);
        using var picture = SKImage.FromBitmap(person);
        canvas.DrawImage(picture, SKRect.Create(0, 0, 1000, 1000), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        canvas.Box(0, 620, 1000, 380, Brush.Slope(0, 620, 0, 1000, upper.Clear(), upper.Fade(.42)));
    }

    /// <summary>A band whose people have pictures of their own, before the act's ground.</summary>
    public static void Draw(SKCanvas canvas, Act act, IReadOnlyList<SKBitmap> people)
    {
        var (upper, lower) = GroundsOf(act);
        DrawGround(canvas, new Dice(act.Seed ^ 0x6E0D), upper, lower);
        var air = LightFromBehind(canvas, people.Count, upper, lower);
        foreach (var (at, person) in people.Index())
        {
            // Spots follow the order of the list, so its last people stand in front; DrawPeople
            // instead moves the first one there.
            var (x, y, scale) = places[people.Count - 1][at];
            // Figures have smaller heads than what is drawn: closer, they fill the picture as well.
            var side = 1220 * Pictures.AroundPeople * scale / places[0][0].Scale;
            if (at >= people.Count - Front(people.Count))
                canvas.Disc(x, y, 300 * scale, Brush.Glow(x, y, 300 * scale, air, air.Clear()));
            using var picture = SKImage.FromBitmap(person);
            canvas.DrawImage(picture, SKRect.Create(x - side / 2, y - 35 - side / 2, side, side),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        canvas.Box(0, 620, 1000, 380, Brush.Slope(0, 620, 0, 1000, upper.Clear(), upper.Fade(.42)));
    }

    public static (SKColor Upper, SKColor Lower) GroundsOf(Act act)
    {
        // Dice of its own, so the colours can be had without drawing a ground and come out the
        // same each time.
        var dice = new Dice(act.Seed ^ 0xB00C);
        var grounds = Catalogue.Genre(act.Genre).People.Grounds;
        var pair = grounds[dice.Index(grounds.Length)];
        return dice.Chance(.4) ? (pair[1], pair[0]) : (pair[0], pair[1]);
    }

    private static readonly SKColor shadow = new(20, 10, 24, 56);

    /// <summary>
    /// On a dark ground hair and clothes would sink into it: there a lamp stands behind the act. Returns what lies
    /// between the rows: a soft shadow, or lit haze.
    /// </summary>
    private static SKColor LightFromBehind(SKCanvas canvas, int people, SKColor upper, SKColor lower)
    {
        // How far the ground falls short of .42, which also sets the strength of the lamp. A
        // brightness of .12 gives .3, so the glow starts at .3 * 2.1 = .63 and the haze returned
        // has .42. Even on black, .42 * 2.1 stays below 1.
        var dark = .42f - upper.Mix(lower, .35).Brightness();
        if (dark <= 0)
            return shadow;
        var lamp = (upper.Brightness() > lower.Brightness() ? upper : lower).White(.42);
        canvas.Disc(500, 470, 760, Brush.Glow(500, 470, 760, lamp.Fade(dark * 2.1), lamp.Fade(dark * 1.5), lamp.Clear()));
        foreach (var (x, y, scale) in places[people - 1])
            canvas.Disc(x, y, 210 * scale, Brush.Glow(x, y, 210 * scale, lamp.Fade(dark * 1.6), lamp.Fade(dark * 1.2), lamp.Clear()));
        return lamp.Fade(dark * 1.4);
    }

    /// <param name="people">The first, who leads the others, stands in front.</param>
    /// <param name="between">Lies behind those in front, so that a band doesn't run together.</param>
    public static void DrawPeople(SKCanvas canvas, Person[] people, bool lightFromRight, SKColor? between = null)
    {
        // A new array, so the caller's keeps its order: A, B, C becomes B, C, A, and A is painted
        // last, over the others. There must be at least one person.
        people = [.. people.Skip(1), people[0]];
        var (places, air) = (Portrait.places[people.Length - 1], between ?? shadow);
        for (var i = 0; i < people.Length; i++)
        {
            var (x, y, scale) = places[i];
            // Somebody alone with a hat or high hair is drawn lower and smaller, to leave room
            // above: the crown at -108 goes from 455 - 108 * 2.62 = 172 to 485 - 108 * 2.36 = 230.
            if (people.Length > 1)
            {
                // The glow falls on those painted before, who stand behind.
                if (i >= people.Length - Front(people.Length))
                    canvas.Disc(x, y, 300 * scale, Brush.Glow(x, y, 300 * scale, air, air.Clear()));
            }
            else if (people[i].Hat != null || people[i].Cut.IsHigh)
            {
                (y, scale) = (y + 30, 2.36f);
            }

            PersonPainter.Draw(canvas, people[i], x, y, scale, lightFromRight);
        }
    }

    /// <summary>How many stand before the others.</summary>
    private static int Front(int people) => people < 4 ? 1 : 2;

    private static void DrawGround(SKCanvas canvas, Dice dice, SKColor a, SKColor b)
    {
        canvas.Paint(Brush.Slope(0, 0, 0, 1000, a, a.Mix(b, .75)));
        // Seven grounds can come up: 0 to 5 have a case, and 6 falls to the default.
        switch (dice.Index(7))
        {
            case 0:
                canvas.Disc(500, 470, 360, Brush.Fill(b));
                break;
            case 1:
                using (var cone = new SKPath())
                {
                    cone.AddPoly([new(dice.Between(300, 700), -60), new(930, 1000), new(70, 1000)]);
                    canvas.Shape(cone, Brush.Slope(0, 0, 0, 1000, b.Fade(.75), b.Fade(.2)));
                }
                break;
            case 2:
                DrawRays(canvas, 500, 500, 12, dice.Between(0, 30), Brush.Fill(b, .55));
                break;
            case 3:
                for (var y = 0; y < 1000; y += 120)
                    canvas.Box(0, y, 1000, 58, Brush.Fill(b, .42));
                break;
            case 4:
                DrawWindow(canvas, dice.Between(300, 520), b);
                break;
            case 5:
                for (var row = 0; row <= 21; row++)
                {
                    // Dots stand 48 apart, with odd rows moved by half a step, and grow from a
                    // radius of 2 at the top to 20 in row 21.
                    for (var column = 0; column <= 21; column++)
                        canvas.Disc(column * 48 + row % 2 * 24, row * 48, 2 + 18 * row / 21f, Brush.Fill(b, .6));
                }

                break;
            default:
                canvas.Paint(Brush.Glow(500, 420, 720, b, b.Clear()));
                break;
        }
    }

    /// <summary>Every second of so many rays from a point.</summary>
    public static void DrawRays(SKCanvas canvas, float x, float y, int count, float turn, SKPaint paint)
    {
        using var rays = new SKPath();
        // A count of 12 gives six rays of 30 degrees with gaps as wide; an odd count would join
        // the last ray to the first. Their length of 1600 is more than the picture's diagonal of
        // 1414.
        for (var i = 0; i < count; i += 2)
        {
            rays.MoveTo(x, y);
            rays.LineTo(Geometry.On(x, y, 1600, turn + i * 360f / count));
            rays.LineTo(Geometry.On(x, y, 1600, turn + (i + 1) * 360f / count));
            rays.Close();
        }
        canvas.Shape(rays, paint);
    }

    private static void DrawWindow(SKCanvas canvas, float x, SKColor light)
    {
        canvas.Save();
        canvas.Translate(x, 70);
        canvas.Skew(.16f, .06f);
        for (var row = 0; row < 3; row++)
        {
            // Steps of 236 and 226 with panes of 216 by 206 leave bars of 20 between them.
            for (var column = 0; column < 2; column++)
                canvas.Box(column * 236, row * 226, 216, 206, Brush.Fill(light, .5));
        }

        canvas.Restore();
    }
}
