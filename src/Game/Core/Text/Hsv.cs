/*
 * Converts between RGB and hue, saturation and brightness, treating the hue as a circle of six
 * parts of 60 degrees.
 */
namespace KEL;

/// <summary>A colour by its hue (in degrees), saturation and brightness (0 to 1).</summary>
public readonly record struct Hsv(float Hue, float Saturation, float Value)
{
    public Rgba Colour
    {
        get
        {
            var (sixth, saturation, value) = (Hue / 60, Saturation, Value);
            // Pure green, hue 120, gives sixth 2: Part(5) and Part(1) fall to 0 and Part(3) keeps
            // the full value.
            return new(Part(5), Part(3), Part(1));

            float Part(int from) => (from + sixth) % 6 is var at ? value - value * saturation * Math.Clamp(MathF.Min(at, 4 - at), 0, 1) : 0;
        }
    }

    public static Hsv Of(Rgba colour)
    {
        var (least, most) = (MathF.Min(colour.R, MathF.Min(colour.G, colour.B)), MathF.Max(colour.R, MathF.Max(colour.G, colour.B)));
        var span = most - least;
        // Grey has no span to divide by and gets hue 0.
        var sixth = span == 0 ? 0
            : most == colour.R ? (colour.G - colour.B) / span
            : most == colour.G ? 2 + (colour.B - colour.R) / span
            : 4 + (colour.R - colour.G) / span;
        // Adding 6 keeps the hue positive: red 1, green 0, blue 0.5 gives -0.5, then 5.5, so 330
        // degrees. Black gets saturation 0 instead of a division by zero.
        return new((sixth + 6) % 6 * 60, most == 0 ? 0 : span / most, most);
    }
}
