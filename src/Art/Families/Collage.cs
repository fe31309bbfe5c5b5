/*
 * Builds a collage from back to front, so the order of the calls is the order of the layers. Four
 * torn sheets lie on the ground, then the act in grey with a paper rim, and often something over
 * its head. A last sheet covers the foot of the picture, and tapes and typed words go on top. The
 * words are set here, hence Words.Done.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Torn sheets, the act cut out in grey, and something in place of its head.</summary>
internal static class Collage
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        canvas.Paint(Brush.Fill(colours.Ground.Mix(colours.Light, .2)));
        var sheets = dice.Shuffled(colours.Against(colours.Ground));
        var places = dice.Shuffled(new SKPoint[] { new(250, 260), new(760, 250), new(240, 760), new(770, 740) });
        // Each sheet is printed in the colour of the next, the last in that of the first, so print
        // and paper come from different places in the list. The number also chooses the pattern: 1
        // has stripes, 2 has dots, 0 and 3 stay plain.
        for (var i = 0; i < 4; i++)
            LaySheet(s, places[i].X + dice.Around(0, 60), places[i].Y + dice.Around(0, 60), sheets[i], sheets[(i + 1) % 4], i);

        DrawAct(s);
        if (dice.Chance(.6))
            HideHead(s);

        LaySheet(s, dice.Between(150, 850), 985, sheets[dice.Index(4)], colours.Light, 0, 190);
        Scraps.Tape(canvas, dice.Between(150, 400), dice.Between(80, 200), dice.Around(-20, 20));
        Scraps.Tape(canvas, dice.Between(650, 880), dice.Between(500, 700), dice.Around(30, 20));
        var low = dice.Chance(.6);
        Scraps.Typed(s, s.Title, 46, 60, low ? 800 : 80, 0);
        Scraps.Typed(s, s.ActName, 32, low ? 600 : 940, low ? 925 : 920, low ? 0 : 1, 360);
        return Words.Done;
    }

    /// <summary>
    /// A height of 0 asks for one by chance. A given height takes no draw from the dice.
    /// </summary>
    private static void LaySheet(Sleeve s, float x, float y, SKColor colour, SKColor print, int pattern, float height = 0)
    {
        var dice = s.Dice;
        using var sheet = Scraps.Torn(dice, x, y, dice.Between(330, 640), height > 0 ? height : dice.Between(260, 560), dice.Around(0, 16));
        Scraps.Lay(s.Canvas, sheet, colour, dice.Between(3, 10), () =>
        {
            using var marks = new SKPath();
            if (pattern == 1)
            {
                // Slanted bars, 15 wide and 44 apart, which move 160 to the right on their way
                // down.
                for (var line = -600; line < 600; line += 44)
                    marks.AddPoly([new(x + line - 80, y - 400), new(x + line - 65, y - 400), new(x + line + 95, y + 400), new(x + line + 80, y + 400)]);
            }
            else if (pattern == 2)
            {
                for (var row = -9; row < 9; row++)
                {
                    // In odd rows above the middle the remainder is -1, so they move left instead
                    // of right. The two differ by 42, just one column, so the dots still
                    // alternate.
                    for (var column = -9; column < 9; column++)
                        marks.AddCircle(x + column * 42 + row % 2 * 21, y + row * 36, 9);
                }
            }

            s.Canvas.Shape(marks, Brush.Fill(print));
        });
    }

    private static void DrawAct(Sleeve s)
    {
        using var figure = s.Figure(500, 520, 2.7f);
        using var rim = Halftone.Silhouette(figure, SKColor.Parse("#FBF8F2"));
        // Twelve copies of the silhouette, each moved 7 units another way, make the white edge of
        // cut paper. They must lie beneath the figure.
        for (var angle = 0; angle < 360; angle += 30)
            s.Lay(rim, at: Geometry.On(0, 0, 7, angle));

        var grey = Halftone.PrintGrey(figure, s.People[0]);
        var pixels = Pixels.Of(figure);
        for (var i = 0; i < pixels.Length; i++)
        {
            var alpha = pixels[i] >> 24;
            if (alpha == 0)
                continue;
            int x = i % Sleeve.Side, y = i / Sleeve.Side;
            // The dots of the print are strongest in middle grey and disappear in pure black and
            // white.
            var screen = MathF.Sin((x + y) * 1.25f) * MathF.Sin((x - y) * 1.25f) * .09f * (1 - Math.Abs(grey[i] * 2 - 1));
            // Raises contrast and brightness a little: a grey of .5 without screen becomes .53,
            // which is 135 at full alpha. Multiplying by alpha keeps soft edges from turning too
            // bright.
            var tone = (uint)(Math.Clamp((grey[i] - .5f) * 1.15f + .53f + screen, .06f, .97f) * alpha);
            pixels[i] = alpha << 24 | tone << 16 | tone << 8 | (uint)(tone * .97f);
        }
        s.Lay(figure);
    }

    private static void HideHead(Sleeve s)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        switch (dice.Index(5))
        {
            case 0:
                Flowers.DrawBloom(s, 500, 490, 290, dice.Pick(8, 10, 12));
                break;
            case 1 or 2:
                // Pick runs just when the title has no sign of its own, so the two cases use
                // different numbers of draws.
                var sign = Catalogue.SignOf(s.Title) ?? dice.Pick("mirrorball", "moth", "lemon", "sun", "phone", "lantern", "eye", "moon");
                var others = s.Colours.Against(s.Colours.Ground);
                // The shadow goes first, slightly larger and moved to the lower right.
                SignPainter.DrawFlat(canvas, sign, 506, 488, 590, SKColors.Black.Fade(.35));
                SignPainter.Draw(canvas, sign, 500, 480, 580, new(s.Colours.One, s.Colours.Light, s.Colours.Dark, others[2], others[3]));
                break;
            default:
                using (var strip = Scraps.Torn(dice, 500, 540, 430, 118, dice.Around(0, 7), 9))
                    Scraps.Lay(canvas, strip, dice.Pick(s.Colours.One, s.Colours.Two), 6);
                break;
        }
    }
}
