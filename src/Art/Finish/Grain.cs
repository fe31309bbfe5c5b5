/*
 * Adds noise to a picture's pixels in place. The noise is made once, on first use, and shared by
 * later calls; each call starts reading it at another place, and a table by brightness sets how
 * strong it is.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>The grain of print: strongest in the middle tones, the same for red, green and blue.</summary>
internal static class Grain
{
    /// <summary>
    /// Serves as a bit mask to wrap around the noise, which needs Side to be a power of two.
    /// </summary>
    private const int Mask = Sleeve.Side * Sleeve.Side - 1;

    private static readonly Lazy<float[]> field = new(() =>
    {
        var dice = new Dice("grain");
        var noise = new float[Mask + 1];
        // Three draws added give a bell curve around 0, within about .98 either way, so strong
        // specks are rare.
        for (var i = 0; i < noise.Length; i++)
            noise[i] = (dice.Unit() + dice.Unit() + dice.Unit() - 1.5f) * .65f;
        return noise;
    });

    public static void Apply(SKBitmap picture, Dice dice, float percent)
    {
        Span<float> strength = stackalloc float[256];
        for (var i = 0; i < 256; i++)
        {
            var middle = 1 - Math.Abs(i / 127.5f - 1);
            // The factor runs from .9 in black and white to nearly 1.45 in the middle. At 10
            // percent black gets 22.95.
            strength[i] = percent / 100 * 255 * (.9f + .55f * middle);
        }

        var noise = field.Value;
        var shift = dice.Index(Mask);
        var pixels = Pixels.Of(picture);
        for (var i = 0; i < pixels.Length; i++)
        {
            var pixel = pixels[i];
            var grain = (int)(noise[(i + shift) & Mask] * strength[(int)(Pixels.Brightness(pixel) * 255)]);
            pixels[i] = 0xFF000000 | Add(pixel >> 16, grain) << 16 | Add(pixel >> 8, grain) << 8 | Add(pixel, grain);
        }
    }

    /// <summary>
    /// Takes the lowest byte and stops at the ends instead of wrapping: 250 and a grain of 20 give
    /// 255.
    /// </summary>
    private static uint Add(uint channel, int grain) => (uint)Math.Clamp((int)(channel & 255) + grain, 0, 255);
}
