using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>
/// Colours that the game's texts bring along, made to fit the theme: the hue stays, but none is stronger or lighter than
/// the theme's own colours around that hue. Greys, pastels and the theme's colours come out as they are.
/// </summary>
public static class Calm
{
    private static readonly string[] tokens =
        ["Accent", "Bad", "Hype", "Orange", "Creativity", "Good", "Happiness", "Teal", "Info", "Blue", "Violet", "Purple", "Prestige"];

    /// <summary>In the order of their hue, once round and one more at either end.</summary>
    private static readonly Lazy<Tone[]> ring = new(() =>
    {
        var tones = tokens.Select(token => ToneOf(Look.Color(token))).OrderBy(tone => tone.Hue).ToArray();
        return [tones[^1] with { Hue = tones[^1].Hue - 360 }, .. tones, tones[0] with { Hue = tones[0].Hue + 360 }];
    });

    /// <summary>Lightness from 0 to 1, chroma, and hue in degrees; equal steps look equally far apart.</summary>
    private readonly record struct Tone(double Lightness, double Chroma, double Hue);

    public static Color Of(Color color)
    {
        var tone = ToneOf(color);
        var after = Array.FindIndex(ring.Value, other => other.Hue > tone.Hue);
        var (one, two) = (ring.Value[after - 1], ring.Value[after]);
        var way = (tone.Hue - one.Hue) / (two.Hue - one.Hue);
        var (lightest, strongest) = (double.Lerp(one.Lightness, two.Lightness, way), double.Lerp(one.Chroma, two.Chroma, way));

        // The paler a colour, the lighter it may be.
        lightest = double.Lerp(1, lightest, Math.Min(tone.Chroma / strongest, 1));
        if (tone.Lightness <= lightest + 0.005 && tone.Chroma <= strongest + 0.005)
            return color;
        return ColorOf(tone with { Lightness = Math.Min(tone.Lightness, lightest), Chroma = Math.Min(tone.Chroma, strongest) }, color.A);
    }

    private static Tone ToneOf(Color color)
    {
        var (r, g, b) = (Linear(color.R), Linear(color.G), Linear(color.B));
        var l = Math.Cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
        var m = Math.Cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
        var s = Math.Cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
        var (x, y) = (1.9779984951 * l - 2.4285922050 * m + 0.4505937099 * s, 0.0259040371 * l + 0.7827717662 * m - 0.8086757660 * s);
        return new(0.2104542553 * l + 0.7936177850 * m - 0.0040720468 * s, Math.Sqrt(x * x + y * y), (Math.Atan2(y, x) * 180 / Math.PI + 360) % 360);
    }

    private static Color ColorOf(Tone tone, byte alpha)
    {
        var (y, x) = Math.SinCos(tone.Hue * Math.PI / 180);
        (x, y) = (x * tone.Chroma, y * tone.Chroma);
        var l = Math.Pow(tone.Lightness + 0.3963377774 * x + 0.2158037573 * y, 3);
        var m = Math.Pow(tone.Lightness - 0.1055613458 * x - 0.0638541728 * y, 3);
        var s = Math.Pow(tone.Lightness - 0.0894841775 * x - 1.2914855480 * y, 3);
        return new(alpha, Byte(4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s),
            Byte(-1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s), Byte(-0.0041960863 * l - 0.7034186147 * m + 1.7076147010 * s));
    }

    private static double Linear(byte part) => part / 255.0 is var share && share <= 0.04045 ? share / 12.92 : Math.Pow((share + 0.055) / 1.055, 2.4);

    private static byte Byte(double linear) =>
        (byte)Math.Round(255 * Math.Clamp(linear <= 0.0031308 ? 12.92 * linear : 1.055 * Math.Pow(linear, 1 / 2.4) - 0.055, 0, 1));
}
