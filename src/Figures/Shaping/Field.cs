/*
 * The arithmetic that forms are modelled with: solids as distances, ways to join and carve them,
 * directions of their surfaces, and soft steps between numbers. Smin joins two forms, and Smax
 * keeps what they share, or carves one out when its distance is negated. Curve is separate: it
 * works out a table once, when made, and then only reads from it.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace KEL.Figures;

/// <summary>Signed distance in millimetres: below zero is inside.</summary>
internal delegate float Field(Vector3 p);

internal static class Fields
{
    /// <summary>Union whose seam is rounded over k millimetres.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Smin(float a, float b, float k)
    {
        // Falls from 1 where both are equal to 0 where they are k apart; beyond that the plain
        // minimum is left. With k = 12 an even seam is filled by 12 / 6 = 2 mm. k must be above 0.
        var h = MathF.Max(k - MathF.Abs(a - b), 0) / k;
        return MathF.Min(a, b) - k / 6 * h * h * h;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Smax(float a, float b, float k) => -Smin(-a, -b, k);

    public static float Egg(Vector3 p, Vector3 radii)
    {
        var q = p / radii;
        var k0 = q.Length();
        var k1 = (q / radii).Length();
        // Exact for a sphere and close to the surface, otherwise an estimate. In the very centre
        // it would divide by zero, so it gives the smallest radius as depth.
        return k1 < 1e-6f ? -MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z)) : k0 * (k0 - 1) / k1;
    }

    /// <summary>A capsule with a radius at each end.</summary>
    public static float Cone(Vector3 p, Vector3 a, Vector3 b, float ra, float rb)
    {
        // The radius is taken at the nearest place on the axis: halfway between 100 and 46 it is
        // 73.
        var t = Along(p, a, b);
        return Vector3.Distance(p, a + (b - a) * t) - (ra + (rb - ra) * t);
    }

    public static float Along(Vector3 p, Vector3 a, Vector3 b)
    {
        var ab = b - a;
        // 0 at a and 1 at b, also for points beyond the ends. The two must differ, or this divides
        // zero by zero.
        return Math.Clamp(Vector3.Dot(p - a, ab) / ab.LengthSquared(), 0, 1);
    }

    public static float Box(Vector3 p, Vector3 half, float round)
    {
        // The rounding lies within the given half size: 25 with a rounding of 2.6 has its core at
        // 22.4 and its face still at 25.
        var q = Vector3.Abs(p) - half + new Vector3(round);
        return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - round;
    }

    /// <summary>Direction of steepest ascent, measured over a step of s millimetres.</summary>
    public static Vector3 Gradient(Field f, Vector3 p, float s)
    {
        // Four corners of a tetrahedron cost less than six axis points and are as good.
        float a = f(p + new Vector3(s, -s, -s)), b = f(p + new Vector3(-s, -s, s));
        float c = f(p + new Vector3(-s, s, -s)), d = f(p + new Vector3(s, s, s));
        // Each axis adds the two corners on its positive side and takes off the other two; a field
        // that rises by 1 per millimetre gives 1.
        return new Vector3(a - b - c + d, -a - b + c + d, -a + b - c + d) / (4 * s);
    }

    public static Vector3 Normal(Field f, Vector3 p, float s = 4)
    {
        var g = Gradient(f, p, s);
        var l = g.Length();
        // Where the field is flat there is no direction, so straight up stands in for a division
        // by zero.
        return l < 1e-6f ? Vector3.UnitY : g / l;
    }

    public static float Bell(float x, float centre, float spread)
    {
        var t = (x - centre) / spread;
        // 1 at the centre, about 0.37 at one spread to either side.
        return MathF.Exp(-t * t);
    }

    public static float Step(float from, float to, float x)
    {
        // Also runs downwards when from is the larger: Step(1300, 1204, y) is 0 above 1300 and 1
        // below 1204. The two must not be equal.
        var t = Math.Clamp((x - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    public static float Mix(float a, float b, float t) => a + (b - a) * t;
    public static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);
}

/// <summary>A smooth curve through given points that never overshoots them.</summary>
internal sealed class Curve
{
    private const int Samples = 512;
    /// <summary>
    /// One entry more than there are intervals, so the last one has a right end too.
    /// </summary>
    private readonly float[] table = new float[Samples + 1];
    private readonly float from, scale;

    /// <summary>
    /// Needs two points or more, with X strictly rising.
    /// </summary>
    public Curve(params (float X, float Y)[] points)
    {
        var n = points.Length;
        var slope = new float[n];
        var secant = new float[n];
        for (var i = 0; i < n - 1; i++)
            secant[i] = (points[i + 1].Y - points[i].Y) / (points[i + 1].X - points[i].X);
        slope[0] = secant[0];
        slope[n - 1] = secant[n - 2];
        // At a peak or dip the slope is 0, which prevents overshooting. Elsewhere the harmonic
        // mean stays near the gentler side: 1 and 3 give 1.5.
        for (var i = 1; i < n - 1; i++)
            slope[i] = secant[i - 1] * secant[i] <= 0 ? 0 : 2 * secant[i - 1] * secant[i] / (secant[i - 1] + secant[i]);
        from = points[0].X;
        scale = Samples / (points[n - 1].X - from);
        var k = 0;
        for (var s = 0; s <= Samples; s++)
        {
            var x = from + s / scale;
            // x only rises, so the segment is never searched for from the start again.
            while (k < n - 2 && x > points[k + 1].X)
                k++;
            float w = points[k + 1].X - points[k].X, t = Math.Clamp((x - points[k].X) / w, 0, 1);
            float t2 = t * t, t3 = t2 * t;
            // A cubic through both ends with the slopes found above; they are multiplied by w
            // because t runs from 0 to 1 whatever the segment's width.
            table[s] = (2 * t3 - 3 * t2 + 1) * points[k].Y + (t3 - 2 * t2 + t) * w * slope[k]
                + (3 * t2 - 2 * t3) * points[k + 1].Y + (t3 - t2) * w * slope[k + 1];
        }
    }

    public float this[float x]
    {
        get
        {
            // Outside the points the end values hold. Stopping just short of 512 keeps i + 1
            // within the table.
            var s = Math.Clamp((x - from) * scale, 0, Samples - 0.001f);
            var i = (int)s;
            return table[i] + (table[i + 1] - table[i]) * (s - i);
        }
    }
}
