/*
 * Sweeps guide lines into hair geometry and gathers it in one Shape. Lock, Cord and Curl take a
 * few points, which Smooth turns into an evenly spaced path; a ring of vertices is placed at each
 * step, turned by the path's direction and by Outward, and neighbouring rings are joined. Curl
 * winds its path first and then hands it to Lock. Each call adds to what is already there, so one
 * instance serves one style or one side of it.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>How a lock looks along its way: 0 is the root, 1 the tip.</summary>
internal sealed record Cut(float Width = 30, float Thick = 12, float Point = 1, float Root = 0.4f, int Sides = 6, float Spacing = 24)
{
    /// <summary>
    /// With the default cut the size is 0.4 at the root, full from 0.3 to 0.6, 0.75 at 0.8 and 0 at
    /// the tip. A blunt cut with Point 0.2 still ends at 0.8, which the last factor brings down to
    /// 0.44.
    /// </summary>
    public float At(float t) => Mix(Root, 1, Step(0, 0.3f, t)) * (1 - Point * MathF.Pow(Math.Clamp((t - 0.6f) / 0.4f, 0, 1), 2f)) * (t > 0.985f ? 0.55f : 1);
}

/// <summary>Collects the locks of one hair style into a mesh.</summary>
internal sealed class Strands
{
    public Shape Shape { get; } = new();

    /// <summary>A smooth line through all points, evenly spaced.</summary>
    public static List<Vector3> Smooth(IReadOnlyList<Vector3> through, float spacing)
    {
        var dense = new List<Vector3>();
        for (var i = 0; i < through.Count - 1; i++)
        {
            // A Catmull-Rom curve needs a neighbour on both sides, so the end points stand in for
            // their own missing ones.
            Vector3 a = through[Math.Max(0, i - 1)], b = through[i], c = through[i + 1], d = through[Math.Min(through.Count - 1, i + 2)];
            for (var k = 0; k < 12; k++)
            {
                float t = k / 12f, t2 = t * t, t3 = t2 * t;
                dense.Add(0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t2 + (3 * b - a - 3 * c + d) * t3));
            }
        }
        dense.Add(through[^1]);
        float length = 0;
        for (var i = 1; i < dense.Count; i++)
            length += Vector3.Distance(dense[i - 1], dense[i]);
        // A length of 290 at spacing 24 gives 12 pieces of about 24.2, so 13 points. Short lines
        // still get four pieces, which keeps n - 1 above zero for the callers.
        var pieces = Math.Max(4, (int)MathF.Round(length / spacing));
        var even = new List<Vector3> { dense[0] };
        float step = length / pieces, gone = 0;
        for (var i = 1; i < dense.Count && even.Count < pieces; i++)
        {
            var d = Vector3.Distance(dense[i - 1], dense[i]);
            // A loop, since one dense piece can hold several even points. Stopping at pieces
            // leaves room for the exact end point added last.
            while (gone + d >= step * even.Count && even.Count < pieces)
                even.Add(Vector3.Lerp(dense[i - 1], dense[i], (step * even.Count - gone) / MathF.Max(d, 1e-4f)));
            gone += d;
        }
        even.Add(dense[^1]);
        return even;
    }

    /// <summary>
    /// The downward part fades with depth: -45 becomes -22.5, and from -90 down it is zero. Right
    /// at the centre there is no direction to normalize, so up is returned.
    /// </summary>
    public static Vector3 Outward(Vector3 p)
    {
        var d = p - Body.HeadCentre;
        // Below the skull hair hangs: outwards is sideways there.
        if (d.Y < 0)
            d.Y *= MathF.Max(0, 1 + d.Y / 90);
        return d.LengthSquared() < 1 ? Vector3.UnitY : Vector3.Normalize(d);
    }

    /// <summary>A lens-shaped ribbon swept along a line, its flat side on the head.</summary>
    public void Lock(IReadOnlyList<Vector3> through, Cut cut, Func<Vector3, Vector3>? outward = null)
    {
        var path = Smooth(through, cut.Spacing);
        int n = path.Count, sides = cut.Sides;
        var rings = new int[n, sides];
        for (var i = 0; i < n; i++)
        {
            var along = Vector3.Normalize(path[Math.Min(i + 1, n - 1)] - path[Math.Max(i - 1, 0)]);
            var up = (outward ?? Outward)(path[i]);
            var side = Vector3.Cross(along, up);
            // A path running straight outwards has no usable cross product, and normalizing it
            // would give NaN.
            side = side.LengthSquared() < 1e-4f ? Vector3.UnitX : Vector3.Normalize(side);
            up = Vector3.Cross(side, along);
            float t = i / (n - 1f), size = cut.At(t);
            for (var k = 0; k < sides; k++)
            {
                float angle = MathF.Tau * k / sides, x = MathF.Cos(angle), y = MathF.Sin(angle);
                // The underside is only 0.35 as deep. The square root makes thickness shrink more
                // slowly than width: at size 0.25 the lock is a quarter as wide but half as thick.
                var thick = cut.Thick * (y > 0 ? 1 : 0.35f) * MathF.Sqrt(size);
                var p = path[i] + side * (x * cut.Width / 2 * size) + up * (y * thick);
                var normal = Vector3.Normalize(side * x / cut.Width * 2 + up * y / cut.Thick);
                // Leaning the normal towards the head's outward direction lets separate locks
                // shade more like one mass.
                normal = Vector3.Normalize(Vector3.Lerp(normal, Outward(p), 0.45f));
                rings[i, k] = Shape.Add(p, normal, new((x + 1) / 2, MathF.Max(t, 0.01f)), y < -0.1f ? 0.4f : 1);
            }
        }
        for (var i = 0; i < n - 1; i++)
        {
            for (var k = 0; k < sides; k++)
            {
                var next = (k + 1) % sides;
                Shape.Quad(rings[i, k], rings[i + 1, k], rings[i + 1, next], rings[i, next]);
            }
        }

        // A fan closes the tip; the root ring stays open.
        for (var k = 1; k < sides - 1; k++)
            Shape.Triangles.Add(new(rings[n - 1, 0], rings[n - 1, k + 1], rings[n - 1, k]));
    }

    /// <summary>A round cord: locs and braids, whose plait is drawn by its light.</summary>
    public void Cord(IReadOnlyList<Vector3> through, float radius, bool plait, float tip = 0.6f, int sides = 5, float spacing = 13)
    {
        var path = Smooth(through, spacing);
        var n = path.Count;
        var rings = new int[n, sides];
        float length = 0;
        for (var i = 0; i < n; i++)
        {
            if (i > 0)
                length += Vector3.Distance(path[i - 1], path[i]);
            var along = Vector3.Normalize(path[Math.Min(i + 1, n - 1)] - path[Math.Max(i - 1, 0)]);
            var up = Outward(path[i]);
            var side = Vector3.Cross(along, up);
            side = side.LengthSquared() < 1e-4f ? Vector3.UnitX : Vector3.Normalize(side);
            up = Vector3.Cross(side, along);
            // Odd rings bulge and even ones pinch: radius 8 gives 9.76 and 7.36. The pinched rings
            // are also darkened below, so spacing sets the length of the plait's links.
            float t = i / (n - 1f), r = radius * Mix(1, tip, Step(0.8f, 1, t)) * (plait && i % 2 == 1 ? 1.22f : 0.92f);
            for (var k = 0; k < sides; k++)
            {
                var angle = MathF.Tau * k / sides;
                var d = side * MathF.Cos(angle) + up * MathF.Sin(angle);
                var normal = Vector3.Normalize(Vector3.Lerp(d, Outward(path[i]), 0.3f));
                rings[i, k] = Shape.Add(path[i] + d * r, normal, new(0.5f, 0.5f), plait && i % 2 == 0 ? 0.45f : 1);
            }
        }
        for (var i = 0; i < n - 1; i++)
        {
            for (var k = 0; k < sides; k++)
            {
                var next = (k + 1) % sides;
                Shape.Quad(rings[i, k], rings[i + 1, k], rings[i + 1, next], rings[i, next]);
            }
        }

        for (var k = 1; k < sides - 1; k++)
            Shape.Triangles.Add(new(rings[n - 1, 0], rings[n - 1, k + 1], rings[n - 1, k]));
    }

    /// <summary>A lock wound up, as ringlets are.</summary>
    public void Curl(IReadOnlyList<Vector3> through, float radius, float turn, float width, float phase)
    {
        var path = Smooth(through, 7);
        var wound = new List<Vector3>();
        var angle = phase;
        for (var i = 0; i < path.Count; i++)
        {
            var along = Vector3.Normalize(path[Math.Min(i + 1, path.Count - 1)] - path[Math.Max(i - 1, 0)]);
            var up = Outward(path[i]);
            var side = Vector3.Normalize(Vector3.Cross(along, up));
            up = Vector3.Cross(side, along);
            // The curl leaves the root straight and reaches its full radius at 0.35 of its length.
            float t = i / (path.Count - 1f), r = radius * Step(0.05f, 0.35f, t) * (1 - 0.4f * Step(0.85f, 1, t));
            wound.Add(path[i] + (side * MathF.Cos(angle) + up * (MathF.Sin(angle) + 0.6f)) * r);
            // The 7 must match the spacing given to Smooth above, so that turn is the length of
            // one full winding. A turn of 48 advances about 52.5 degrees a step.
            angle += MathF.Tau * 7 / turn;
        }
        Lock(wound, new(width, width * 0.3f, 0.6f, 0.8f, 5, 11));
    }

    /// <summary>Both sides of the head at once.</summary>
    public void Sides(Action<Strands, int> one)
    {
        // Each side gets its own Strands, so mirroring touches only the second. The callback
        // builds on the same side both times, and the sign merely tells it which one this is.
        var left = new Strands();
        one(left, 1);
        Shape.Append(left.Shape);
        var right = new Strands();
        one(right, -1);
        Shape.Append(right.Shape.Mirrored());
    }
}
