/*
 * Builds a triangle mesh where a field passes through zero, with negative values taken as inside.
 * Mesh runs the steps in order: Nets samples the field on a grid and joins one point per crossed
 * cell into quads, IsClean judges the result, Settle pulls the points onto the surface and evens
 * them out, and Shape.Shaded fills in normals and light last, since both depend on where the
 * points end up. Onto is the shared step that moves a single point towards the surface.
 */
using System.Numerics;

namespace KEL.Figures;

/// <summary>Turns a field into an even mesh on its surface.</summary>
internal static class Mesher
{
    /// <summary>
    /// low and high must enclose the surface: where it runs out of the box, the mesh is left open.
    /// cell is the grid spacing and also scales the cap on the steps in Settle.
    /// </summary>
    public static Shape Mesh(Field f, Vector3 low, Vector3 high, float cell, int rounds = 3, float normalStep = 4)
    {
        // Where the surface only just touches a plane of the grid, two sheets may share an edge. Another grid cures it.
        var shape = Nets(f, low, high, cell);
        // At shift 2 the low corner lies 0.26, 0.42 and 0.34 of a cell lower, and the box still
        // reaches high. After seven shifts the last mesh is taken as it is.
        for (var shift = 1; shift < 8 && !IsClean(shape); shift++)
            shape = Nets(f, low - new Vector3(0.13f, 0.21f, 0.17f) * cell * shift, high, cell);
        Settle(shape, f, cell, rounds);
        return shape.Shaded(f, normalStep);
    }

    private static Shape Nets(Field f, Vector3 low, Vector3 high, float cell)
    {
        const int Block = 4;
        // Rounds up to whole blocks with at least one cell to spare: 10 cells give 10 / 4 + 1 = 3
        // blocks, so 12 cells, and exactly 8 also give 12.
        int Count(float span) => ((int)MathF.Ceiling(span / cell) / Block + 1) * Block;
        int nx = Count(high.X - low.X), ny = Count(high.Y - low.Y), nz = Count(high.Z - low.Z);
        int sx = 1, sy = nx + 1, sz = sy * (ny + 1);
        var value = new float[sz * (nz + 1)];
        // NaN marks a grid point not sampled yet, so blocks share the points on their common sides
        // without asking the field twice.
        Array.Fill(value, float.NaN);
        var shape = new Shape();
        var vertex = new int[value.Length];
        var active = new List<(int X, int Y, int Z)>();
        for (var bz = 0; bz < nz; bz += Block)
        {
            for (var by = 0; by < ny; by += Block)
            {
                for (var bx = 0; bx < nx; bx += Block)
                {
                    var centre = low + new Vector3(bx + Block / 2, by + Block / 2, bz + Block / 2) * cell;
                    // A block's corners lie 2 * sqrt(3), about 3.46 cells, from its centre. Beyond
                    // 7.6 cells the field would have to change by more than about 2.2 per unit of
                    // length to reach zero inside the block, so fields must stay below that slope.
                    if (MathF.Abs(f(centre)) > 7.6f * cell)
                        continue;
                    active.Add((bx, by, bz));
                    for (var z = bz; z <= bz + Block; z++)
                    {
                        for (var y = by; y <= by + Block; y++)
                        {
                            for (var x = bx; x <= bx + Block; x++)
                            {
                                var i = x + y * sy + z * sz;
                                if (float.IsNaN(value[i]))
                                    value[i] = f(low + new Vector3(x, y, z) * cell);
                            }
                        }
                    }
                }
            }
        }

        // Bit 0 of a corner's number is its x, bit 1 its y and bit 2 its z, which is how pa and pb
        // are read back below. Corner 5 is (1, 0, 1).
        Span<int> corner = [0, sx, sy, sx + sy, sz, sz + sx, sz + sy, sz + sx + sy];
        Span<(int, int)> edges = [(0, 1), (2, 3), (4, 5), (6, 7), (0, 2), (1, 3), (4, 6), (5, 7), (0, 4), (1, 5), (2, 6), (3, 7)];
        foreach (var (bx, by, bz) in active)
        {
            for (var z = bz; z < bz + Block; z++)
            {
                for (var y = by; y < by + Block; y++)
                {
                    for (var x = bx; x < bx + Block; x++)
                    {
                        var i = x + y * sy + z * sz;
                        var sum = Vector3.Zero;
                        var crossings = 0;
                        foreach (var (a, b) in edges)
                        {
                            float va = value[i + corner[a]], vb = value[i + corner[b]];
                            if (va < 0 == vb < 0)
                                continue;
                            // The ends differ in sign here, so the divisor isn't zero. With va =
                            // -1 and vb = 3, t is -1 / -4 = 0.25, a quarter of the way from a to
                            // b.
                            var t = va / (va - vb);
                            var pa = new Vector3(a & 1, a >> 1 & 1, a >> 2);
                            var pb = new Vector3(b & 1, b >> 1 & 1, b >> 2);
                            sum += Vector3.Lerp(pa, pb, t);
                            crossings++;
                        }
                        // The cell's point is the mean of its crossings. Its index is stored plus
                        // one, so that 0 can mean a cell without a point.
                        if (crossings > 0)
                            vertex[i] = shape.Add(low + (new Vector3(x, y, z) + sum / crossings) * cell) + 1;
                    }
                }
            }
        }

        var diagonals = new HashSet<(int, int)>();
        // Joins the points of the four cells around one crossed grid edge. flip means that the
        // edge's lower end is inside; otherwise b and d change places, so that both cases run
        // counterclockwise seen from outside.
        void Face(int a, int b, int c, int d, bool flip)
        {
            if (a == 0 || b == 0 || c == 0 || d == 0)
                return;
            if (!flip)
                (b, d) = (d, b);
            (a, b, c, d) = (a - 1, b - 1, c - 1, d - 1);
            // Two quads that share two sides may not share a diagonal too: a flap would be left between them.
            var shorter = Vector3.DistanceSquared(shape.Points[a], shape.Points[c]) <= Vector3.DistanceSquared(shape.Points[b], shape.Points[d]);
            if (diagonals.Contains(shorter ? (a, c) : (b, d)))
                shorter = !shorter;
            // Stored in both directions, so that the test above finds the diagonal from whichever
            // end a later quad names it.
            foreach (var pair in shorter ? new[] { (a, c), (c, a) } : [(b, d), (d, b)])
                diagonals.Add(pair);
            shape.Triangles.Add(shorter ? new(a, b, c) : new(a, b, d));
            shape.Triangles.Add(shorter ? new(a, c, d) : new(b, c, d));
        }
        foreach (var (bx, by, bz) in active)
        {
            // Faces reach back to the cells at x - 1, y - 1 and z - 1, which don't exist at index
            // 0.
            for (var z = Math.Max(bz, 1); z < bz + Block; z++)
            {
                for (var y = Math.Max(by, 1); y < by + Block; y++)
                {
                    for (var x = Math.Max(bx, 1); x < bx + Block; x++)
                    {
                        var i = x + y * sy + z * sz;
                        var inside = value[i] < 0;
                        if (!float.IsNaN(value[i + sx]) && value[i + sx] < 0 != inside)
                            Face(vertex[i], vertex[i - sy], vertex[i - sy - sz], vertex[i - sz], inside);
                        if (!float.IsNaN(value[i + sy]) && value[i + sy] < 0 != inside)
                            Face(vertex[i], vertex[i - sz], vertex[i - sz - sx], vertex[i - sx], inside);
                        if (!float.IsNaN(value[i + sz]) && value[i + sz] < 0 != inside)
                            Face(vertex[i], vertex[i - sx], vertex[i - sx - sy], vertex[i - sy], inside);
                    }
                }
            }
        }

        return shape;
    }

    private static bool IsClean(Shape shape)
    {
        // Two neighbours with the same winding run their shared side in opposite directions, so a
        // direction that turns up twice means that too many triangles meet there.
        var once = new HashSet<(int, int)>();
        return shape.Triangles.All(t => once.Add((t.A, t.B)) && once.Add((t.B, t.C)) && once.Add((t.C, t.A)));
    }

    /// <summary>Moves points onto the surface, then evens their spacing on it.</summary>
    private static void Settle(Shape shape, Field f, float cell, int rounds)
    {
        var p = shape.Points;
        // Repeated, because one step of Onto is exact only where the field is linear, and its
        // length is capped.
        for (var step = 0; step < 3; step++)
        {
            for (var i = 0; i < p.Count; i++)
                p[i] = Onto(f, p[i], cell);
        }

        // Points move below but triangles don't change, so the links hold for all rounds.
        var near = shape.Neighbours();
        // New places are gathered here first, so that each mean reads places of the same round and
        // the order of points doesn't matter.
        var next = new Vector3[p.Count];
        for (var round = 0; round < rounds; round++)
        {
            for (var i = 0; i < next.Length; i++)
            {
                if (near[i].Length == 0)
                {
                    next[i] = p[i];
                    continue;
                }
                var mean = Vector3.Zero;
                foreach (var j in near[i])
                    mean += p[j];
                var move = (mean / near[i].Length - p[i]) * 0.5f;
                var n = Fields.Normal(f, p[i], 2);
                // Takes away the part of the move along the normal, so that points slide over the
                // surface instead of shrinking the shape.
                next[i] = p[i] + move - n * Vector3.Dot(move, n);
            }
            for (var i = 0; i < next.Length; i++)
                p[i] = Onto(f, next[i], cell);
        }
    }

    /// <summary>
    /// One Newton step along the gradient. With d = 1 and a gradient of length 2, the point moves 2
    /// * 1 / 4 = 0.5, over which a linear field falls by exactly 1.
    /// </summary>
    public static Vector3 Onto(Field f, Vector3 p, float most)
    {
        var d = f(p);
        if (MathF.Abs(d) < 0.02f)
            return p;
        var g = Fields.Gradient(f, p, 1.5f);
        var l = g.LengthSquared();
        // With a gradient shorter than 0.2 there is no reliable direction, and d / l would blow
        // up, so the point stays.
        if (l < 0.04f)
            return p;
        return p - g * Math.Clamp(d / l, -most, most);
    }
}
