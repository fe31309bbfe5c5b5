/*
 * Measures the pixels under a rectangle to tell whether words can be read there. The constructor
 * counts brightness and the three channels into histograms, from which come Unrest and the dark
 * and light ends of the ground; Ink and Contrast judge colours against those two ends. ShareOf
 * works apart from them, straight on the pixels. Rows are found by Sleeve.Side, so a picture must
 * be that many pixels wide.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>What lies under a place for words: how restless it is and which ink can be read on it.</summary>
internal readonly struct Ground
{
    public float Unrest { get; }
    private readonly float dark, light;

    public Ground(SKBitmap picture, SKRect place)
    {
        place.Inflate(8, 8);
        int left = Pixel(place.Left), right = Pixel(place.Right), top = Pixel(place.Top), bottom = Pixel(place.Bottom);
        var pixels = Pixels.Of(picture);
        Span<int> grey = stackalloc int[256], red = stackalloc int[256], green = stackalloc int[256], blue = stackalloc int[256];
        grey.Clear();
        red.Clear();
        green.Clear();
        blue.Clear();
        var count = 0;
        // Every second pixel in both directions is read, about a quarter of them all.
        for (var y = top; y <= bottom; y += 2)
        {
            for (var x = left; x <= right; x += 2)
            {
                var pixel = pixels[y * Sleeve.Side + x];
                grey[(int)(Pixels.Brightness(pixel) * 255)]++;
                red[(int)(pixel >> 16 & 255)]++;
                green[(int)(pixel >> 8 & 255)]++;
                blue[(int)(pixel & 255)]++;
                count++;
            }
        }

        // The channels count too, since two hues of equal brightness would look calm in grey
        // alone.
        Unrest = Math.Max(Math.Max(Spread(grey, count), Spread(red, count) * .8f), Math.Max(Spread(green, count) * .8f, Spread(blue, count) * .6f));
        // The tenth and ninetieth percentile stand for the two ends, so a few stray pixels don't
        // decide the contrast.
        dark = Luminance(At(grey, count, .1f));
        light = Luminance(At(grey, count, .9f));
    }

    /// <summary>The first of the palette's inks that reads well everywhere here, else the best there is.</summary>
    public SKColor Ink(Palette colours)
    {
        var inks = new[] { colours.Ink, colours.Light, colours.Dark };
        var best = inks[0];
        foreach (var ink in inks)
        {
            if (Contrast(ink) >= 4.2f)
                return ink;
            if (Contrast(ink) > Contrast(best))
                best = ink;
        }
        if (Contrast(best) >= 3.8f)
            return best;
        // No ink of the palette reaches 3.8, so stronger ones are mixed; the better is returned
        // even if it falls short as well.
        var (white, black) = (colours.Light.White(.7), colours.Dark.Black(.6));
        return Contrast(white) > Contrast(black) ? white : black;
    }

    public float Contrast(SKColor ink)
    {
        var own = ink.Luminance();
        var worst = Math.Min(Tone.Contrast(own, dark), Tone.Contrast(own, light));
        // An ink between the two ends may meet its own brightness somewhere, so its rating is
        // halved. With ends of .05 and .6, an ink of .2 has contrasts of 2.5 and 2.6 and is rated
        // 1.25.
        return own > dark && own < light ? worst / 2 : worst;
    }

    /// <summary>How much of a place has nearly this colour.</summary>
    public static float ShareOf(SKColor colour, SKBitmap picture, SKRect place)
    {
        const int Alike = 40;
        var pixels = Pixels.Of(picture);
        int like = 0, count = 0;
        for (var y = Pixel(place.Top); y <= Pixel(place.Bottom); y += 2)
        {
            for (var x = Pixel(place.Left); x <= Pixel(place.Right); x += 2)
            {
                var pixel = pixels[y * Sleeve.Side + x];
                count++;
                if (Math.Abs((int)(pixel >> 16 & 255) - colour.Red) < Alike && Math.Abs((int)(pixel >> 8 & 255) - colour.Green) < Alike
                    && Math.Abs((int)(pixel & 255) - colour.Blue) < Alike)
                {
                    like++;
                }
            }
        }
        return (float)like / count;
    }

    /// <summary>
    /// Leaves out the outermost .6 percent at both ends: of 1000 samples, the five darkest can't
    /// widen the spread.
    /// </summary>
    private static float Spread(Span<int> counts, int count) => At(counts, count, .994f) - At(counts, count, .006f);

    /// <summary>
    /// Gives the lowest level, scaled to 0 to 1, at which the running count reaches the wanted part
    /// of the samples.
    /// </summary>
    private static float At(Span<int> counts, int count, float part)
    {
        var sum = 0;
        for (var i = 0; i < 256; i++)
        {
            if ((sum += counts[i]) >= count * part)
                return i / 255f;
        }

        return 1;
    }

    private static float Luminance(float grey) => new SKColor((byte)(grey * 255), (byte)(grey * 255), (byte)(grey * 255)).Luminance();
    /// <summary>
    /// Clamping keeps a place that hangs over the edge inside the picture.
    /// </summary>
    private static int Pixel(float length) => Math.Clamp((int)(length * Sleeve.Unit), 0, Sleeve.Side - 1);
}
