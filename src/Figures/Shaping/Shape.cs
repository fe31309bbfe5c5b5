/*
 * Holds a mesh as parallel lists, where one index names a point's place, normal, edge distance,
 * light and detail, and Triangles refers to points by that index. Add and Append extend the five
 * point lists together, and code that grows one list alone breaks the others. Mirrored and Cut
 * build a new shape, while Seamless, Faceted, Shaded, Lined and Hemmed change this one and return
 * it for chaining. Hemmed and Cut read the normals, so Shaded or Faceted should come before them.
 */
using System.Numerics;

namespace KEL.Figures;

/// <summary>A mesh while it is being sculpted, in millimetres.</summary>
internal sealed class Shape
{
    public List<Vector3> Points = [];
    public List<Vector3> Normals = [];
    /// <summary>Distance to the nearest hem, 255 where there is none near.</summary>
    public List<float> Edge = [];
    /// <summary>1 in the open, 0 in a fold.</summary>
    public List<float> Light = [];
    /// <summary>Two numbers 0..1 whose meaning is the material's: along and across a lock of hair, for instance.</summary>
    public List<Vector2> Detail = [];
    public List<Corner> Triangles = [];

    /// <summary>
    /// A, B and C index the point lists, and their order gives the triangle its front.
    /// Workshop.Make checks the highest Slot against the number of materials.
    /// </summary>
    public readonly record struct Corner(int A, int B, int C, int Slot = 0);

    public int Add(Vector3 point, Vector3 normal = default, Vector2 detail = default, float light = 1, float edge = 255)
    {
        Points.Add(point);
        Normals.Add(normal);
        Detail.Add(detail);
        Light.Add(light);
        Edge.Add(edge);
        return Points.Count - 1;
    }

    public void Quad(int a, int b, int c, int d, int slot = 0)
    {
        // Splits along the shorter diagonal, which avoids slivers; a tie takes a to c. The corners
        // must go round the quad in order, and both splits keep that winding.
        if (Vector3.DistanceSquared(Points[a], Points[c]) <= Vector3.DistanceSquared(Points[b], Points[d]))
        {
            Triangles.Add(new(a, b, c, slot));
            Triangles.Add(new(a, c, d, slot));
        }
        else
        {
            Triangles.Add(new(a, b, d, slot));
            Triangles.Add(new(b, c, d, slot));
        }
    }

    /// <summary>
    /// Pass another shape, not this one: Triangles grows while the other's triangles are being
    /// read. A slot that is given replaces the slots of the added triangles, and null keeps them.
    /// </summary>
    public void Append(Shape other, int? slot = null)
    {
        // Taken before the points are added. With 100 points here, the other's corner 3 becomes
        // 103.
        var at = Points.Count;
        Points.AddRange(other.Points);
        Normals.AddRange(other.Normals);
        Edge.AddRange(other.Edge);
        Light.AddRange(other.Light);
        Detail.AddRange(other.Detail);
        foreach (var t in other.Triangles)
            Triangles.Add(new(t.A + at, t.B + at, t.C + at, slot ?? t.Slot));
    }

    /// <summary>Too narrow for a seam beside its hem.</summary>
    public Shape Seamless()
    {
        // Caps the distance: 255 becomes 8.5, and 3 stays 3.
        for (var i = 0; i < Edge.Count; i++)
            Edge[i] = MathF.Min(Edge[i], 8.5f);
        return this;
    }

    public Shape Mirrored()
    {
        var copy = new Shape();
        copy.Append(this);
        for (var i = 0; i < copy.Points.Count; i++)
        {
            copy.Points[i] = Fields.Mirror(copy.Points[i]);
            copy.Normals[i] = Fields.Mirror(copy.Normals[i]);
        }
        // A reflection turns the winding round, so B and C change places to keep the fronts
        // outside.
        copy.Triangles = [.. copy.Triangles.Select(t => t with { B = t.C, C = t.B })];
        return copy;
    }

    /// <summary>
    /// Lists the points that share a triangle side with each point, without repeats. A point that
    /// no triangle uses gets an empty array, which Mesher.Settle checks for before dividing.
    /// </summary>
    public int[][] Neighbours()
    {
        var lists = new List<int>[Points.Count];
        for (var i = 0; i < lists.Length; i++)
            lists[i] = [];
        void Link(int a, int b)
        {
            if (!lists[a].Contains(b))
                lists[a].Add(b);
            if (!lists[b].Contains(a))
                lists[b].Add(a);
        }
        foreach (var t in Triangles)
        {
            Link(t.A, t.B);
            Link(t.B, t.C);
            Link(t.C, t.A);
        }
        return [.. lists.Select(l => l.ToArray())];
    }

    /// <summary>Normals from the triangles, weighted by their area.</summary>
    public Shape Faceted()
    {
        var sum = new Vector3[Points.Count];
        foreach (var t in Triangles)
        {
            // The cross product is twice as long as the triangle's area, so adding it without
            // normalizing gives the weighting.
            var n = Vector3.Cross(Points[t.B] - Points[t.A], Points[t.C] - Points[t.A]);
            sum[t.A] += n;
            sum[t.B] += n;
            sum[t.C] += n;
        }
        // Unused points and sums that cancel out have no direction, and normalizing zero would
        // give NaN, so they point up.
        for (var i = 0; i < sum.Length; i++)
            Normals[i] = sum[i].LengthSquared() < 1e-12f ? Vector3.UnitY : Vector3.Normalize(sum[i]);
        return this;
    }

    /// <summary>
    /// Reads the field at the points as they are now, so it must run again after points move.
    /// </summary>
    public Shape Shaded(Field f, float step = 4, float reach = 80)
    {
        for (var i = 0; i < Points.Count; i++)
        {
            var n = Fields.Normal(f, Points[i], step);
            Normals[i] = n;
            Light[i] = Openness(f, Points[i], n, reach);
        }
        return this;
    }

    /// <summary>How open the surroundings are, from five looks along the normal.</summary>
    public static float Openness(Field f, Vector3 p, Vector3 n, float reach = 80)
    {
        float closed = 0, weight = 1, total = 0;
        for (var i = 1; i <= 5; i++)
        {
            var h = reach * i / 5;
            // In the open a distance field reads h at height h, which adds nothing. A reading of 8
            // at h = 16 adds half the weight; if the other four looks are open, the result is 1 -
            // 0.5 / 3.05, about 0.84. reach must be above zero, since h divides.
            closed += weight * Math.Clamp((h - f(p + n * h)) / h, 0, 1);
            total += weight;
            weight *= 0.75f;
        }
        return Math.Clamp(1 - closed / total, 0, 1);
    }

    /// <summary>Keeps what lies where c is above zero, splitting triangles exactly on the line.</summary>
    public Shape Cut(Field c, bool hem = false)
    {
        // A value of exactly zero counts as outside, here and in Split.
        var value = new float[Points.Count];
        for (var i = 0; i < value.Length; i++)
            value[i] = c(Points[i]);
        var result = new Shape();
        var kept = new Dictionary<int, int>();
        var split = new Dictionary<(int, int), int>();
        int Keep(int i)
        {
            // Points are copied when first needed and then reused, so triangles that shared a
            // point still share it, and points outside are left behind.
            if (kept.TryGetValue(i, out var at))
                return at;
            // With hem, c must measure distance, because its value becomes the distance to the new
            // edge wherever that is nearer.
            at = result.Add(Points[i], Normals[i], Detail[i], Light[i], hem ? MathF.Min(Edge[i], value[i]) : Edge[i]);
            return kept[i] = at;
        }
        int Split(int a, int b)
        {
            // The smaller index goes first, so that both triangles at an edge find the same new
            // point and no crack opens.
            var key = a < b ? (a, b) : (b, a);
            if (split.TryGetValue(key, out var at))
                return at;
            (var inside, var outside) = value[a] > 0 ? (a, b) : (b, a);
            float lo = 0, hi = 1;
            // Halves the interval twelve times, down to 1/4096 of the edge, with lo kept inside
            // and hi outside. This follows a curved c, where mixing the two end values would miss
            // the line.
            for (var i = 0; i < 12; i++)
            {
                var m = (lo + hi) / 2;
                if (c(Vector3.Lerp(Points[inside], Points[outside], m)) > 0)
                    lo = m;
                else
                    hi = m;
            }
            var t = (lo + hi) / 2;
            var n = Vector3.Lerp(Normals[inside], Normals[outside], t);
            at = result.Add(Vector3.Lerp(Points[inside], Points[outside], t), n.LengthSquared() > 0 ? Vector3.Normalize(n) : n,
                Vector2.Lerp(Detail[inside], Detail[outside], t), Fields.Mix(Light[inside], Light[outside], t),
                hem ? 0 : Fields.Mix(Edge[inside], Edge[outside], t));
            return split[key] = at;
        }
        foreach (var t in Triangles)
        {
            bool a = value[t.A] > 0, b = value[t.B] > 0, d = value[t.C] > 0;
            var inside = (a ? 1 : 0) + (b ? 1 : 0) + (d ? 1 : 0);
            if (inside == 0)
                continue;
            if (inside == 3)
            {
                result.Triangles.Add(new(Keep(t.A), Keep(t.B), Keep(t.C), t.Slot));
                continue;
            }
            // Turn the triangle so that its odd corner comes first.
            var odd = inside == 1;
            // The odd corner is the one inside when one is inside, or the one outside when two
            // are. With A and B inside, the triangle becomes (C, A, B), and the part kept is the
            // quad from the split on CA over A and B to the split on CB. Turning, unlike swapping,
            // keeps the winding.
            var (p, q, r) = a == odd ? (t.A, t.B, t.C) : b == odd ? (t.B, t.C, t.A) : (t.C, t.A, t.B);
            int pq = Split(p, q), pr = Split(p, r);
            if (odd)
                result.Triangles.Add(new(Keep(p), pq, pr, t.Slot));
            else
                result.Quad(pq, Keep(q), Keep(r), pr, t.Slot);
        }
        // The points stay in the lists, as removing them would shift the indices of the rest.
        result.Triangles.RemoveAll(t => t.A == t.B || t.B == t.C || t.C == t.A);
        return result;
    }

    /// <summary>Closes the opening at a hem with a lining, so that nobody looks up a skirt.</summary>
    public Shape Lined(float hem)
    {
        // A side met a second time is removed again, so what is left are sides with a triangle on
        // one side only, in the direction that triangle runs them. They are gathered before any
        // triangle is added.
        var open = new Dictionary<(int, int), (int From, int To, int Slot)>();
        foreach (var t in Triangles)
        {
            foreach (var (a, b) in new[] { (t.A, t.B), (t.B, t.C), (t.C, t.A) })
            {
                var key = a < b ? (a, b) : (b, a);
                if (!open.Remove(key))
                    open[key] = (a, b, t.Slot);
            }
        }

        var rings = new Dictionary<int, int[]>();
        var middle = Add(new(0, hem + 14, 0), Vector3.UnitY, default, 0.3f);
        // A column of five points from the hem inwards: the point itself, three copies raised by
        // 14 and drawn in towards the axis x = z = 0, and the shared middle. Columns are kept by
        // point, so that neighbouring sides join up.
        int[] Ring(int i) => rings.TryGetValue(i, out var ring) ? ring : rings[i] = [i, .. new[] { 0.97f, 0.66f, 0.33f }.Select(part =>
            Add(Points[i] * new Vector3(part, 1, part) + new Vector3(0, 14, 0), Vector3.UnitY, Detail[i], 0.3f)), middle];
        foreach (var (from, to, slot) in open.Values)
        {
            // Leaves other openings alone, such as those at a neck or sleeve: both ends must lie
            // within 12 of the hem's height.
            if (MathF.Abs(Points[from].Y - hem) > 12 || MathF.Abs(Points[to].Y - hem) > 12)
                continue;
            int[] f = Ring(from), t = Ring(to);
            // to comes before from, against the direction of the existing triangle, so that the
            // lining continues its winding.
            for (var k = 0; k < 3; k++)
                Quad(t[k], f[k], f[k + 1], t[k + 1], slot);
            Triangles.Add(new(t[3], f[3], middle, slot));
        }
        return this;
    }

    /// <summary>Folds open edges inwards, so that cloth shows a thickness.</summary>
    public Shape Hemmed(float depth)
    {
        // Finds open sides as Lined does, but at any height.
        var open = new Dictionary<(int, int), (int From, int To, int Slot)>();
        foreach (var t in Triangles)
        {
            foreach (var (a, b) in new[] { (t.A, t.B), (t.B, t.C), (t.C, t.A) })
            {
                var key = a < b ? (a, b) : (b, a);
                if (!open.Remove(key))
                    open[key] = (a, b, t.Slot);
            }
        }

        var rings = new Dictionary<int, int[]>();
        int[] Ring(int i)
        {
            if (rings.TryGetValue(i, out var ring))
                return ring;
            var n = Normals[i];
            // Two rows behind the edge, against the normal: a depth of 4 puts them 2 and 4 back,
            // with the same numbers as Edge and less light further in. Needs normals of length 1;
            // a zero normal would fold onto the edge itself.
            return rings[i] = [i, Add(Points[i] - n * depth * 0.5f, n, Detail[i], 0.35f, depth * 0.5f), Add(Points[i] - n * depth, n, Detail[i], 0.1f, depth)];
        }
        foreach (var (from, to, slot) in open.Values)
        {
            int[] f = Ring(from), t = Ring(to);
            for (var k = 0; k < 2; k++)
                Quad(t[k], f[k], f[k + 1], t[k + 1], slot);
        }
        return this;
    }
}
