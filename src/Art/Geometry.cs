using SkiaSharp;

namespace KEL.Art;

internal static class Geometry
{
    /// <summary>The point at a distance and an angle in degrees, clockwise from the right.</summary>
    public static SKPoint On(float x, float y, float distance, float degrees)
    {
        var angle = degrees * MathF.PI / 180;
        return new(x + distance * MathF.Cos(angle), y + distance * MathF.Sin(angle));
    }
}
