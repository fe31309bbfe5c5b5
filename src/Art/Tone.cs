/*
 * Mixes, shades and measures colours. Mixing and scaling round and clamp each channel through
 * Byte, while Contrast rests on Luminance, which reads a table of linear light built once for the
 * 256 values of a channel.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Arithmetic on colours.</summary>
internal static class Tone
{
    /// <summary>
    /// The result is opaque whatever the alpha of the two colours, since only red, green and blue
    /// are handed on.
    /// </summary>
    public static SKColor Mix(this SKColor from, SKColor to, double part) => new(
        Blend(from.Red, to.Red, part), Blend(from.Green, to.Green, part), Blend(from.Blue, to.Blue, part));

    public static SKColor White(this SKColor colour, double part) => colour.Mix(SKColors.White, part);
    public static SKColor Black(this SKColor colour, double part) => colour.Mix(SKColors.Black, part);
    /// <summary>
    /// Replaces the alpha rather than scaling it: a half-clear colour faded by 1 comes out opaque.
    /// </summary>
    public static SKColor Fade(this SKColor colour, double opacity) => colour.WithAlpha((byte)Math.Round(255 * Math.Clamp(opacity, 0, 1)));

    public static SKColor Times(this SKColor colour, double red, double green, double blue) =>
        new(Byte(colour.Red * red), Byte(colour.Green * green), Byte(colour.Blue * blue));

    /// <summary>How bright a colour looks, 0 to 1.</summary>
    public static float Brightness(this SKColor colour) =>
        (colour.Red * .299f + colour.Green * .587f + colour.Blue * .114f) / 255;

    public static float Saturation(this SKColor colour)
    {
        float high = Math.Max(colour.Red, Math.Max(colour.Green, colour.Blue));
        float low = Math.Min(colour.Red, Math.Min(colour.Green, colour.Blue));
        return high == 0 ? 0 : (high - low) / high;
    }

    public static float Luminance(this SKColor colour) =>
        .2126f * linear[colour.Red] + .7152f * linear[colour.Green] + .0722f * linear[colour.Blue];

    public static float Contrast(this SKColor one, SKColor other) => Contrast(one.Luminance(), other.Luminance());

    /// <summary>
    /// Takes two luminances in either order and gives 1 for equal ones, up to 21 for black on
    /// white.
    /// </summary>
    public static float Contrast(float one, float other) =>
        (Math.Max(one, other) + .05f) / (Math.Min(one, other) + .05f);

    /// <summary>The colour at a place from 0 to 1 on an even ramp.</summary>
    public static SKColor Ramp(ReadOnlySpan<SKColor> colours, double place)
    {
        var at = Math.Clamp(place, 0, 1) * (colours.Length - 1);
        // At place 1 the last pair must be used, or step + 1 would lie past the end. With three
        // colours, place .75 gives at 1.5 and step 1, an even mix of the second and third. At
        // least two colours are needed.
        var step = Math.Min((int)at, colours.Length - 2);
        return colours[step].Mix(colours[step + 1], at - step);
    }

    private static byte Blend(byte from, byte to, double part) => Byte(from + (to - from) * part);
    private static byte Byte(double value) => (byte)Math.Clamp(Math.Round(value), 0, 255);

    private static readonly float[] linear = [.. Enumerable.Range(0, 256).Select(i =>
        i / 255.0 <= .03928 ? (float)(i / 255.0 / 12.92) : (float)Math.Pow((i / 255.0 + .055) / 1.055, 2.4))];
}
