using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Shoes are made for the left foot and mirrored. Those that leave skin bare bring it along.</summary>
internal static class Shoes
{
    /// <summary>The sole's outline seen from above: heel, middle and ball of the foot.</summary>
    private static float Outline(Vector3 p, float x, float more, float toe = 41)
    {
        float Circle(float cx, float cz, float r) => MathF.Sqrt((p.X - cx) * (p.X - cx) + (p.Z - cz) * (p.Z - cz)) - r;
        var d = Smin(Circle(x, -32, 34), Circle(x + 2, 26, 33), 60);
        return Smin(d, Circle(x + 7, 84, toe), 50) - more;
    }

    private static Shape Left(Tailor t, Field field, float high, float cell = 9, float low = -12)
    {
        var x = t.Body.Skeleton.At("LeftFoot").X;
        return Mesher.Mesh(field, new(x - 95, low, -100), new(x + 95, high, 150), cell, 2, 3);
    }

    private static Shape Both(Shape left)
    {
        left.Append(left.Mirrored());
        return left;
    }

    private static float Toe(float z) => 6 * Step(60, 125, z);

    /// <summary>Slot 0 is the shoe, slot 1 the sole.</summary>
    private static Shape Trainer(Tailor t, float high = 112)
    {
        var x = t.Body.Skeleton.At("LeftFoot").X;
        float Sole(Vector3 p) => Smax(Outline(p, x, 5), MathF.Max(p.Y - 24 - Toe(p.Z), 1 - p.Y), 9);
        float Upper(Vector3 p)
        {
            var d = Smin(t.Body.Foot(p) - 9, Cone(p, new(x, 30, -16), new(x, 140, -18), 42, 38), 18);
            // Laces and tongue raise the instep.
            d -= 2.2f * Bell(p.X, x + 3, 13) * Step(0, 30, p.Z) * Step(95, 60, p.Z) * (0.6f + 0.4f * MathF.Sin(p.Z * 0.55f));
            return Smax(d, Outline(p, x, 1.5f), 12);
        }
        var shape = Left(t, p => MathF.Min(Sole(p), Upper(p)), 150, 9).Cut(p => high - p.Y - 0.22f * p.Z, true).Hemmed(5);
        return Tailor.Divide(shape, p => p.Y - 25 - Toe(p.Z));
    }

    public static Sculpt Sneakers(bool male)
    {
        var t = Foot(male);
        return t.Worn(Both(Trainer(t)));
    }

    /// <summary>Skin shows above the shoe: as slot 0 for men, as slots 1 and 2 (left, right) for women.</summary>
    public static Sculpt Designed(bool male)
    {
        var t = Foot(male);
        var shoe = Both(Trainer(t, 96));
        var ankle = Ankle(t, 84, 150);
        var shape = new Shape();
        if (male)
        {
            shape.Append(Both(ankle), 0);
            shape.Append(shoe, 1);
        }
        else
        {
            shape.Append(shoe, 0);
            shape.Append(ankle, 1);
            shape.Append(ankle.Mirrored(), 2);
        }
        return t.Worn(shape);
    }

    private static Tailor Foot(bool male) => new(male) { Feet = true, Hands = true };

    /// <summary>The body's own skin, a hair further out.</summary>
    private static Shape Ankle(Tailor t, float from, float to, float off = 0.8f)
    {
        float Skin(Vector3 p) => t.Body.Whole(p) - off;
        return Left(t, Skin, to + 30, 12).Cut(p => MathF.Min(p.Y - from, to - p.Y));
    }

    /// <summary>Slot 0 is skin at the knee's side of the shaft, slot 1 the boot.</summary>
    public static Sculpt Boots(bool male, float high = 285, float heel = 0, float wide = 6)
    {
        var t = Foot(male);
        var shape = new Shape();
        shape.Append(Both(Ankle(t, high - 10, high + 36)), 0);
        shape.Append(Both(Boot(t, high, heel, wide)), 1);
        return Tucked(t, t.Worn(shape));
    }

    /// <summary>Below trousers a shaft lies close to the leg.</summary>
    public static Sculpt Tucked(Tailor t, Sculpt boots)
    {
        float Close(Vector3 p) => Smin(t.Body.Foot(p) - 4, t.Body.Leg(p), 20) - 1.5f;
        var moves = boots.Shape.Points.Select(p =>
        {
            var much = Step(52, 84, p.Y);
            if (much == 0 || Close(p) <= 0)
                return default;
            var q = p;
            for (var i = 0; i < 4; i++)
                q = Mesher.Onto(Close, q, 20);
            return (q - p) * much;
        });
        return boots with { Morphs = [.. boots.Morphs, new Morph("UnderTrousers", [.. moves])] };
    }

    public static Shape Boot(Tailor t, float high, float heel, float wide)
    {
        var x = t.Body.Skeleton.At("LeftFoot").X;
        float Sole(Vector3 p)
        {
            // A heel is a block; under the arch the sole stays thin.
            var under = Mix(1, 14, Step(-8, 8, p.Z) * Step(52, 36, p.Z) * Step(0, 10, heel));
            return Smax(Outline(p, x, 4), MathF.Max(p.Y - 24, under - heel - p.Y + heel * Step(-8, 6, p.Z) * 0.45f), 7);
        }
        float Shaft(Vector3 p)
        {
            var d = Smin(t.Body.Foot(p) - 9, t.Body.Leg(p, s => wide + 8 * Step(1.75f, 1.98f, s) + 4 * Step(1.6f, 1.3f, s)), 26);
            return p.Y < 40 ? Smax(d, Outline(p, x, 1.5f), 12) : d;
        }
        return Left(t, p => MathF.Min(Sole(p), Shaft(p)), high + 40, 10, -heel - 12)
            .Cut(p => high - p.Y + 14 * Bell(p.X, x + 8, 26) * Step(0, 20, p.Z), true).Hemmed(5);
    }

    /// <summary>Slot 0 is the bare foot, slot 1 the straps, slot 2 sole and heel.</summary>
    public static Sculpt Heels(bool male = false)
    {
        var t = Foot(male);
        var x = t.Body.Skeleton.At("LeftFoot").X;
        var shape = new Shape();
        shape.Append(Both(Ankle(t, 3, 150)), 0);
        float Skin(Vector3 p) => MathF.Min(t.Body.Whole(p), t.Body.Foot(p)) - 3.5f;
        float Straps(Vector3 p)
        {
            var toes = 13 - MathF.Abs(p.Z - 62 - 0.15f * (p.X - x));
            var ankle = MathF.Min(7 - MathF.Abs(p.Y - 104 + 0.12f * p.Z), p.Y - 60);
            var heel = MathF.Min(-22 - p.Z, 62 - p.Y);
            return MathF.Max(toes, MathF.Max(ankle, heel));
        }
        shape.Append(Both(Left(t, Skin, 150, 8).Cut(p => MathF.Min(Straps(p), p.Y - 3), true).Hemmed(3)), 1);
        float Sole(Vector3 p)
        {
            // Platform in front, block behind, an arch between.
            var arch = 34 * Step(-12, 4, p.Z) * Step(46, 26, p.Z);
            var taper = 7 * Step(0, -40, p.Y) * Step(10, -10, p.Z);
            return Smax(Outline(p, x, 2.5f - taper, 39), MathF.Max(p.Y - 6, -40 + arch - p.Y), 5);
        }
        shape.Append(Both(Left(t, Sole, 30, 8, -52)), 2);
        return t.Worn(shape);
    }
}
