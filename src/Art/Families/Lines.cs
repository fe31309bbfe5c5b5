/*
 * Fills the page with one of four line patterns in the first two standing colours, over the ground
 * colour. Draw paints the ground, lets the dice pick the pattern and may set a small block of
 * words on top. It returns Words.Done whether or not that block was set, so a sleeve can end up
 * without words.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Rings, bulges, nested squares and waves in two colours.</summary>
internal static class Lines
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, dice) = (s.Canvas, s.Dice);
        canvas.Paint(Brush.Fill(s.Colours.Ground));
        // Standing must hold at least two colours here, or the indexing fails.
        var (one, two) = (s.Colours.Standing[0], s.Colours.Standing[1]);
        switch (dice.Index(4))
        {
            case 0: DrawRings(s, one, two); break;
            case 1: DrawBulge(canvas, dice, one, two); break;
            case 2: DrawSquares(canvas, one, two, s.Colours.Ground); break;
            default: DrawWaves(canvas, dice, one, two); break;
        }
        if (dice.Chance(.5) && s.HasWords)
            new WordSetter(s).SetSmallBlock(.1f);
        return Words.Done;
    }

    private static void DrawRings(Sleeve s, SKColor one, SKColor two)
    {
        // Where the two ring sets cross, the blend makes a third tone: Screen lightens on a dark
        // ground and Multiply darkens on a light one.
        var mode = s.Colours.IsDark ? SKBlendMode.Screen : SKBlendMode.Multiply;
        Rings(500 - s.Dice.Between(160, 230) * .7f, 500 - s.Dice.Between(115, 165) * .7f, one);
        Rings(500 + s.Dice.Between(160, 230) * .7f, 500 + s.Dice.Between(115, 165) * .7f, two);

        void Rings(float x, float y, SKColor colour)
        {
            var pitch = s.Dice.Between(40, 50);
            // The line is half a pitch wide, so lines and gaps are equal: a pitch of 40 gives
            // radii 20, 60, 100 and bands 10 to 30, 50 to 70. The two sets roll their pitches
            // separately.
            for (var radius = pitch / 2; radius < 1100; radius += pitch)
                s.Canvas.Disc(x, y, radius, Brush.Line(colour, pitch / 2).Mode(mode));
        }
    }

    private static void DrawBulge(SKCanvas canvas, Dice dice, SKColor one, SKColor two)
    {
        var radius = dice.Between(230, 330);
        for (var i = 0; i < 46; i++)
        {
            var x = -6 + i * 22.5f;
            using var line = new SKPath();
            for (var y = -10; y <= 1010; y += 8)
            {
                float dx = (x - 500) / radius, dy = (y - 500) / radius;
                var off = MathF.Sqrt(dx * dx + dy * dy);
                // The push is nothing at the centre and fades to nothing at the rim, so the bent
                // lines join the straight ones without a kink. Halfway out, at .5, it is .75 * .5
                // * .75^1.5, about .24, which moves the point to .74 of the radius.
                var push = off < 1 && off > 0 ? .75f * off * MathF.Pow(1 - off * off, 1.5f) : 0;
                // Dividing by off gives the direction away from the centre, so a point exactly
                // there is left in place.
                var (px, py) = off > 0 ? (x + dx / off * push * radius, y + dy / off * push * radius) : (x, y);
                if (y == -10)
                    line.MoveTo(px, py);
                else
                    line.LineTo(px, py);
            }
            canvas.Shape(line, Brush.Line(Math.Abs(x - 500) < radius ? two : one, 8.5f));
        }
    }

    private static void DrawSquares(SKCanvas canvas, SKColor one, SKColor two, SKColor ground)
    {
        var side = 1215f;
        // Squares go from large to small, as each covers the middle of the one before. The first,
        // 1215 wide and not turned, covers the page, and the last is about 35 wide.
        for (var i = 0; i < 30; i++, side *= .885f)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 6.4f, 500, 500);
            // The colours repeat in fours: one, ground, two, ground.
            canvas.Box(500 - side / 2, 500 - side / 2, side, side, Brush.Fill(i % 2 == 1 ? ground : i % 4 == 0 ? one : two));
            canvas.Restore();
        }
    }

    private static void DrawWaves(SKCanvas canvas, Dice dice, SKColor one, SKColor two)
    {
        var noise = new Noise(dice);
        for (var i = 0; i < 38; i++)
        {
            using var wave = new SKPath();
            for (var x = -10; x <= 1010; x += 8)
            {
                // Lines are 28 apart. The small steps in i, .11 in the sine and .2 in the noise,
                // keep neighbours nearly alike, so they flow together.
                var y = -20 + i * 28 + 38 * MathF.Sin(x * .0095f + i * .11f) + 35 * (noise.At(x / 170f, i / 5f) * 2 - 1);
                if (x == -10)
                    wave.MoveTo(x, y);
                else
                    wave.LineTo(x, y);
            }
            // Dividing by 37, the last index, runs the mix from 0 to exactly 1.
            canvas.Shape(wave, Brush.Line(one.Mix(two, i / 37f), 13));
        }
    }
}
