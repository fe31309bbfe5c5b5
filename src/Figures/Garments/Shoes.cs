using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

internal static class Shoes
{
    /// <summary>The sole's outline seen from above: heel, middle and ball of the foot.</summary>
    private static float Outline(Vector3 p, float x, float more)
    {
        float Circle(float cx, float cz, float r) => MathF.Sqrt((p.X - cx) * (p.X - cx) + (p.Z - cz) * (p.Z - cz)) - r;
        float d = Smin(Circle(x, -32, 34), Circle(x + 2, 26, 33), 60);
        return Smin(d, Circle(x + 7, 84, 41), 50) - more;
    }

    public static Sculpt Sneakers(bool male)
    {
        var t = new Tailor(male) { Feet = true, Hands = true };
        float x = t.Body.Skeleton.At("LeftFoot").X;
        float Sole(Vector3 p)
        {
            float side = Outline(p, x, 5), up = MathF.Max(p.Y - 24 - 6 * Step(60, 125, p.Z), 1 - p.Y);
            return Smax(side, up, 9);
        }
        float Upper(Vector3 p)
        {
            float d = t.Body.Foot(p) - 9;
            d = Smin(d, Cone(p, new(x, 30, -16), new(x, 140, -18), 42, 38), 18);
            return Smax(d, Outline(p, x, 1.5f), 12);
        }
        float Both(Vector3 p) => MathF.Min(Sole(p), Upper(p));
        var shape = Mesher.Mesh(Both, new(x - 75, -12, -90), new(x + 80, 150, 150), 10, 2, 3);
        shape = shape.Cut(p => 112 - p.Y - 0.22f * p.Z, true).Hemmed(5);
        shape = Tailor.Divide(shape, p => p.Y - 25 - 6 * Step(60, 125, p.Z));
        shape.Append(shape.Mirrored());
        return t.Worn(shape);
    }
}
