/*
 * Rubs a paper colour into a picture in place, by an amount that grows with age. Apply builds one
 * noise field and passes it to both steps; the scuffs come first and the ring is mixed over them.
 * Noise decides where the ink gives way, and Fleck breaks both marks into small specks.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>What years on a shelf do to a sleeve: scuffed edges, then the ring of the record inside.</summary>
internal static class Wear
{
    private static readonly uint paper = Pixels.Pack(SKColor.Parse("#F5EBDB"));

    public static void Apply(SKBitmap picture, Dice dice, int age)
    {
        // Full wear comes at 45 years. Below 14 the picture stays untouched, and the ring appears
        // from 23 on.
        var wear = Math.Clamp(age / 45f, .05f, 1);
        if (wear < .3f)
            return;
        var noise = new Noise(dice);
        ScuffEdges(picture, noise, wear, dice.Between(.5f, .7f));
        if (wear >= .5f)
            PressRing(picture, noise, wear, dice.Around(500, 12), dice.Around(500, 12), dice.Between(.42f, .52f));
    }

    private static void ScuffEdges(SKBitmap picture, Noise noise, float wear, float least)
    {
        var pixels = Pixels.Of(picture);
        // The widest that band can get, in a corner, so pixels farther in are skipped before the
        // costlier sums.
        var most = 3 + 46 * wear;
        for (var y = 0; y < Sleeve.Side; y++)
        {
            for (var x = 0; x < Sleeve.Side; x++)
            {
                float left = x / Sleeve.Unit, top = y / Sleeve.Unit;
                float side = Math.Min(left, 1000 - left), end = Math.Min(top, 1000 - top);
                var edge = Math.Min(side, end);
                if (edge > most)
                    continue;
                // 1 in the very corner, falling to 0 once the farther of the two edges is 160
                // units away. At full wear the band is 9 units wide along the sides and 49 in the
                // corners.
                var corner = Math.Max(0, 1 - Math.Max(side, end) / 160);
                var band = 3 + 6 * wear + 40 * wear * corner;
                if (edge > band)
                    continue;
                // Noise must exceed least to leave a scuff; corners get a bonus and so wear
                // sooner.
                var scuff = Math.Clamp((noise.At(left / 28, top / 28, 4) - least + .16f * corner) * 4, 0, 1);
                if (scuff > 0)
                    pixels[y * Sleeve.Side + x] = Pixels.Mix(pixels[y * Sleeve.Side + x], paper, wear * .55f * scuff * (1 - edge / band) * Fleck(noise, x, y));
            }
        }
    }

    private static void PressRing(SKBitmap picture, Noise noise, float wear, float middleX, float middleY, float least)
    {
        var pixels = Pixels.Of(picture);
        // Grows faster than wear: .0375 at a wear of .5 and .325 at 1. Below .35 it would be
        // negative, which the caller's limit of .5 rules out.
        var strength = (wear - .35f) * .5f * wear;
        for (var y = 0; y < Sleeve.Side; y++)
        {
            for (var x = 0; x < Sleeve.Side; x++)
            {
                float dx = x / Sleeve.Unit - middleX, dy = y / Sleeve.Unit - middleY;
                var off = Math.Abs(MathF.Sqrt(dx * dx + dy * dy) - 462) / 17;
                if (off >= 1)
                    continue;
                // Broad noise leaves parts of the ring out, so it shows as arcs.
                var arc = Math.Clamp((noise.At(x / 95f + 40, y / 95f, 2) - least) * 2.6f, 0, 1);
                pixels[y * Sleeve.Side + x] = Pixels.Mix(pixels[y * Sleeve.Side + x], paper, strength * (1 - off * off) * arc * Fleck(noise, x, y));
            }
        }
    }

    /// <summary>Ink comes off in crumbs.</summary>
    private static float Fleck(Noise noise, int x, int y) => Math.Clamp(noise.At(x / 2.3f, y / 2.3f, 2) * 2.4f - .7f, 0, 1);
}
