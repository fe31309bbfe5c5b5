/*
 * Turns a line of points into a tube. Sweep sets a ring of points round each one and joins
 * neighbouring rings; Circle supplies round paths for it. Outwards is meant to run after Sweep, as
 * the winding of the triangles can disagree with the normals.
 */
using System.Numerics;

namespace KEL.Figures;

/// <summary>Round things along a line: chains, cables, frames.</summary>
internal static class Tube
{
    /// <summary>
    /// Needs at least two points and three sides, and the neighbours of a point must not coincide,
    /// or the direction has no length to divide by.
    /// </summary>
    public static Shape Sweep(IReadOnlyList<Vector3> path, Func<int, float> radius,
        int sides = 6, bool closed = false, float flat = 1, Func<Vector3, Vector3>? up = null)
    {
        var shape = new Shape();
        var n = path.Count;
        var rings = new int[n, sides];
        // Without up, each ring starts from the direction of the one before, so the tube doesn't
        // twist suddenly in a bend.
        var last = Vector3.UnitY;
        for (var i = 0; i < n; i++)
        {
            // A closed path wraps round to its other end; an open one uses the end point itself,
            // so its direction there comes from one side only.
            var before = path[closed ? (i + n - 1) % n : Math.Max(0, i - 1)];
            var after = path[closed ? (i + 1) % n : Math.Min(n - 1, i + 1)];
            var along = Vector3.Normalize(after - before);
            var high = up?.Invoke(path[i]) ?? last;
            // Takes out the part along the path, so the ring stands square to it. If almost
            // nothing is left, a direction square to the path replaces it.
            high -= along * Vector3.Dot(high, along);
            if (high.LengthSquared() < 1e-4f)
                high = Vector3.Cross(along, Vector3.UnitX);
            high = Vector3.Normalize(high);
            last = high;
            var side = Vector3.Cross(along, high);
            for (var k = 0; k < sides; k++)
            {
                var a = MathF.Tau * k / sides;
                var d = side * MathF.Cos(a) + high * MathF.Sin(a) * flat;
                // The normal of a flattened ring is scaled on the other axis than its points; with
                // the same scaling, light would fall wrongly on the flat sides.
                rings[i, k] = shape.Add(path[i] + d * radius(i), Vector3.Normalize(side * MathF.Cos(a) * flat + high * MathF.Sin(a)));
            }
        }
        for (var i = 0; i < (closed ? n : n - 1); i++)
        {
            for (var k = 0; k < sides; k++)
            {
                int j = (i + 1) % n, next = (k + 1) % sides;
                shape.Quad(rings[i, k], rings[i, next], rings[j, next], rings[j, k]);
            }
        }

        // Open ends are closed with fans, wound in opposite ways because they look in opposite
        // directions.
        if (!closed)
        {
            for (var k = 1; k < sides - 1; k++)
            {
                shape.Triangles.Add(new(rings[0, 0], rings[0, k + 1], rings[0, k]));
                shape.Triangles.Add(new(rings[n - 1, 0], rings[n - 1, k], rings[n - 1, k + 1]));
            }
        }

        return shape;
    }

    /// <summary>
    /// A full turn divides by count, so the start isn't repeated: 4 points give 0, 90, 180 and 270
    /// degrees. An arc divides by count - 1 to include both ends, and so needs two points or more.
    /// </summary>
    public static List<Vector3> Circle(Vector3 centre, Vector3 one, Vector3 two, int count, float from = 0, float to = MathF.Tau) =>
        [.. Enumerable.Range(0, count).Select(i => from + (to - from) * i / (to - from > 6.28f ? count : count - 1))
            .Select(a => centre + one * MathF.Cos(a) + two * MathF.Sin(a))];

    /// <summary>Faces the way its triangles do.</summary>
    public static Shape Outwards(Shape shape)
    {
        // Sums over the triangles how well their winding agrees with the normals, larger ones
        // weighing more. Below zero all are turned over together, never single ones.
        float agree = 0;
        foreach (var t in shape.Triangles)
            agree += Vector3.Dot(Vector3.Cross(shape.Points[t.B] - shape.Points[t.A], shape.Points[t.C] - shape.Points[t.A]), shape.Normals[t.A]);
        if (agree < 0)
            shape.Triangles = [.. shape.Triangles.Select(t => t with { B = t.C, C = t.B })];
        return shape;
    }
}
