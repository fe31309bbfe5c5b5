/*
 * Gathers hair at a knot and shapes what leaves it. Drawn lays locks over the scalp towards the
 * knot; Tail or Bun then starts from the same point, so the callers have to pass an equal position
 * to both. Tail closes with a band from Tie, while Bun covers its middle with a ball of its own.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Ponytails, pigtails and buns.</summary>
internal static partial class Styles
{
    /// <summary>Hair drawn tight to a knot; what follows from there is the style's own.</summary>
    public static void Drawn(Strands hair, Vector3 knot, int locks = 13, float width = 30, float lift = 9)
    {
        hair.Sides((s, _) =>
        {
            for (var i = 0; i < locks; i++)
            {
                float u = i / (locks - 1f), around = Mix(3, 176, u);
                // The hairline falls from 38 over the forehead to -34 at the nape. The middle one
                // of 13 locks has around 89.5 and starts at about 13.
                var start = around < 60 ? 38 : around < 100 ? Mix(34, 6, (around - 60) / 40) : Mix(2, -34, (around - 100) / 76);
                var root = Scalp.At(around, start, lift - 6);
                var path = new List<Vector3> { root };
                for (var k = 1; k < 4; k++)
                {
                    // A straight line to the knot would cut through the head. So each point on it
                    // is turned into angles as seen from the head's centre and laid back on the
                    // scalp; Max keeps it on this half when the knot is beyond the middle.
                    var d = Vector3.Lerp(root, knot, k / 4f) - Body.HeadCentre;
                    var up = MathF.Asin(Math.Clamp(d.Y / d.Length(), -1, 1)) * 180 / MathF.PI;
                    path.Add(Scalp.At(MathF.Atan2(MathF.Max(0, d.X), d.Z) * 180 / MathF.PI, up, lift + 1.5f * k));
                }
                path.Add(Vector3.Lerp(path[^1], knot, 0.75f));
                s.Lock(path, new(width, 6, 0.35f, 0.9f, 6, 22));
            }
        });
        hair.Shape.Append(Scalp.Cap(8));
    }

    public static void Tail(Strands hair, Vector3 knot, float length, float width = 34,
        int locks = 7, float wave = 0, float back = 45, float out_ = 0, bool plait = false)
    {
        for (var i = 0; i < locks; i++)
        {
            var a = MathF.Tau * i / locks;
            var side = new Vector3(MathF.Cos(a) * 17, 0, MathF.Sin(a) * 12);
            var path = new List<Vector3> { knot + side * 0.2f, knot + side * 0.7f + new Vector3(out_ * 0.4f, 22, -back * 0.6f) };
            var steps = Math.Max(3, (int)(length / 55));
            for (var k = 1; k <= steps; k++)
            {
                var t = (float)k / steps;
                var sway = wave * MathF.Sin(t * 6 + 0.4f);
                // The ring of locks narrows from about 1.5 to 0.4 of side at the tip. sway is
                // equal for all locks at the same t, so the tail swings as one.
                path.Add(knot + side * (1.5f - 1.1f * t * t) + new Vector3(out_ * (0.5f + 0.5f * t) + sway, 18 - length * t, -back * (1 - 0.45f * t)));
            }
            if (plait)
                continue;
            // The locks face away from an upright axis behind the knot. Height cancels out, and
            // the small constant keeps the vector from becoming zero on the axis.
            hair.Lock(path, new(width, 13, 0.9f, 0.6f),
                p => Vector3.Normalize(p - knot - new Vector3(0, p.Y - knot.Y, -back * 0.8f) + side * 0.3f + new Vector3(0.01f, 0.02f, 0)));
        }
        if (plait)
        {
            var spine = new List<Vector3> { knot, knot + new Vector3(0, 16, -back * 0.8f) };
            for (var k = 1; k <= 6; k++)
                spine.Add(knot + new Vector3(out_ * k / 6f, 8 - length * k / 6f, -back * (1 - 0.06f * k)));
            hair.Cord(spine, 17, true, 0.5f, 7, 17);
        }
        Tie(hair, knot, 15);
    }

    public static void Tie(Strands hair, Vector3 at, float radius)
    {
        float Band(Vector3 p) => Egg(p - at, new(radius, radius * 0.8f, radius));
        hair.Shape.Append(Mesher.Mesh(Band, at - new Vector3(radius + 8), at + new Vector3(radius + 8), radius * 0.55f, 1));
    }

    /// <summary>Coiled locks round a knot.</summary>
    public static void Bun(Strands hair, Vector3 at, float radius, Vector3? axis = null, int turns = 3)
    {
        var up = Vector3.Normalize(axis ?? at - Body.HeadCentre);
        // The slight X tilt keeps the cross product from vanishing when the bun points straight
        // back along Z.
        var side = Vector3.Normalize(Vector3.Cross(up, Vector3.UnitZ + new Vector3(0.01f, 0, 0)));
        var front = Vector3.Cross(side, up);
        for (var k = 0; k < turns; k++)
        {
            // The turns follow a ball: with three, the heights are 0.15, 0.46 and 0.77 of radius
            // and the widths about 0.99, 0.90 and 0.68. Max spares a single turn the division by
            // zero.
            float high = radius * (0.15f + 0.62f * k / MathF.Max(1, turns - 1)),
                r = radius * MathF.Sqrt(MathF.Max(0.08f, 1 - MathF.Pow(high / radius * 0.95f, 2)));
            var path = new List<Vector3>();
            for (var i = 0; i <= 10; i++)
            {
                // Ten steps of 1 / 9.5 go about 19 degrees past a full round, so the ends overlap.
                // Each turn starts 1.3 radians further on, which keeps the joints apart.
                var a = MathF.Tau * i / 9.5f + k * 1.3f;
                path.Add(at + (side * MathF.Cos(a) + front * MathF.Sin(a)) * r * (1 - 0.05f * i / 10) + up * (high + 1.2f * i));
            }
            var middle = at + up * radius * 0.3f;
            hair.Lock(path, new(radius * 0.85f, radius * 0.28f, 0.5f, 0.6f, 6, radius * 0.45f), p => Vector3.Normalize(p - middle));
        }
        float Core(Vector3 p) => Vector3.Distance(p, at + up * radius * 0.35f) - radius * 0.82f;
        hair.Shape.Append(Detailed(Mesher.Mesh(Core, at - new Vector3(radius * 1.6f), at + new Vector3(radius * 1.6f), radius * 0.4f, 1)));
    }
}
