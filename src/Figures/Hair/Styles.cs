using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>The builders behind all hair styles. Lengths hang from the middle of the head, in millimetres.</summary>
internal static class Styles
{
    /// <summary>Hair combed from a parting over the skull, hanging side by side from there.</summary>
    public sealed record Comb(float Length, float Part = 0, int Locks = 11, float Radius = 128, int Layers = 2, float Shorter = 0.72f,
        float Front = 1, float Wave = 0, float Width = 34, float Point = 1, float Lift = 15, float Flip = 0, int Seed = 1, float Ragged = 0);

    public static void Combed(Strands hair, Comb c)
    {
        hair.Sides((s, side) => Comb1(s, c with { Part = c.Part * side, Seed = c.Seed + (side > 0 ? 0 : 50) }));
        hair.Shape.Append(Scalp.Cap(9));
    }

    /// <summary>One side of it.</summary>
    public static void Comb1(Strands s, Comb c)
    {
        var random = new Random(c.Seed);
        for (int layer = c.Layers - 1; layer >= 0; layer--)
            for (int i = 0; i < c.Locks; i++)
            {
                float u = (i + 0.5f * layer) / (c.Locks - 1f);
                if (u > 1) continue;
                float lift = c.Lift + 8 * layer, shift = c.Part * (1 - 0.8f * u);
                float length = c.Length * Mix(c.Front, 1, Step(0, 0.5f, u)) * (layer == 0 ? 1 : c.Shorter) * (1 - c.Ragged * random.NextSingle());
                var path = new List<Vector3>
                {
                    Turned(Mix(2, 120, u) - shift, Mix(39, 88, MathF.Sqrt(u)), lift - 13 - 5 * layer),
                    Turned(Mix(20, 150, u) - shift * 0.5f, Mix(41, 64, u), lift),
                    Scalp.At(Mix(44, 168, u), Mix(29, 38, u), lift + 2),
                    Scalp.At(Mix(63, 177, u), 6, lift + 2),
                };
                Hang(path, Mix(66, 178, u), c.Radius + 5 * layer, length, c.Wave, c.Flip, u * 5 + layer);
                s.Lock(path, new(c.Width * (0.9f + 0.25f * random.NextSingle()), 11, c.Point, Spacing: c.Wave > 0 ? 17 : 24));
            }
    }

    /// <summary>From the skull down, on a cylinder round the neck; shoulders push it outwards.</summary>
    private static void Hang(List<Vector3> path, float around, float radius, float length, float wave = 0, float flip = 0, float phase = 0)
    {
        float a = around * MathF.PI / 180, from = path[^1].Y - Body.HeadCentre.Y;
        int steps = Math.Max(1, (int)MathF.Ceiling((from + length) / 55));
        for (int i = 1; i <= steps; i++)
        {
            float t = (float)i / steps, y = Mix(from, -length, t);
            if (y > from - 8) continue;
            // Round the jaw the hair draws in a little, over the shoulders it opens.
            float r = radius * (1 - 0.05f * Bell(y, -95, 50)) + 26 * Step(-215, -300, y) + wave * MathF.Sin(y / 24 + phase) + flip * t * t;
            float deep = Mix(0.92f, 0.86f, Step(0, -100, y));
            path.Add(Body.HeadCentre + new Vector3(MathF.Sin(a) * r, y, MathF.Cos(a) * r * deep - 12 * Step(-60, -240, y) * MathF.Max(0, -MathF.Cos(a))));
        }
    }

    /// <summary>Blunt or ragged locks over the forehead.</summary>
    public static void Fringe(Strands hair, float length, float width = 26, int locks = 9, float sweep = 0, float spread = 52, float point = 0.5f, int seed = 3)
    {
        var random = new Random(seed);
        for (int i = 0; i < locks; i++)
        {
            float u = i / (locks - 1f) * 2 - 1, around = u * spread;
            float down = length * (1 - 0.12f * u * u) * (1 + 0.10f * (random.NextSingle() - 0.5f));
            Vector3 Place(float a, float up, float lift) { var p = Scalp.At(MathF.Abs(a), up, lift); return a < 0 ? Mirror(p) : p; }
            hair.Lock(
            [
                Place(around * 0.5f, 76, 10),
                Place(around * 0.8f + sweep * 0.3f, 52, 19),
                Place(around + sweep * 0.7f, 34, 20),
                Place(around + sweep, 34 - down * 0.5f, 18),
                Place(around + sweep * 1.1f, 34 - down, 14),
            ], new(width * (0.9f + 0.3f * random.NextSingle()), 9, point, 0.8f, 6, 16));
        }
    }

    /// <summary>Hair drawn tight to a knot; what follows from there is the style's own.</summary>
    public static void Drawn(Strands hair, Vector3 knot, int locks = 13, float width = 30, float lift = 9)
    {
        hair.Sides((s, _) =>
        {
            for (int i = 0; i < locks; i++)
            {
                float u = i / (locks - 1f), around = Mix(3, 176, u);
                float start = around < 60 ? 38 : around < 100 ? Mix(34, 6, (around - 60) / 40) : Mix(2, -34, (around - 100) / 76);
                var root = Scalp.At(around, start, lift - 6);
                var path = new List<Vector3> { root };
                for (int k = 1; k < 4; k++)
                {
                    var d = Vector3.Lerp(root, knot, k / 4f) - Body.HeadCentre;
                    float up = MathF.Asin(Math.Clamp(d.Y / d.Length(), -1, 1)) * 180 / MathF.PI;
                    path.Add(Scalp.At(MathF.Atan2(MathF.Max(0, d.X), d.Z) * 180 / MathF.PI, up, lift + 1.5f * k));
                }
                path.Add(Vector3.Lerp(path[^1], knot, 0.75f));
                s.Lock(path, new(width, 6, 0.35f, 0.9f, 6, 22));
            }
        });
        hair.Shape.Append(Scalp.Cap(8));
    }

    public static void Tail(Strands hair, Vector3 knot, float length, float width = 34, int locks = 7, float wave = 0, float back = 45, float out_ = 0, bool plait = false)
    {
        for (int i = 0; i < locks; i++)
        {
            float a = MathF.Tau * i / locks;
            var side = new Vector3(MathF.Cos(a) * 17, 0, MathF.Sin(a) * 12);
            var path = new List<Vector3> { knot + side * 0.2f, knot + side * 0.7f + new Vector3(out_ * 0.4f, 22, -back * 0.6f) };
            int steps = Math.Max(3, (int)(length / 55));
            for (int k = 1; k <= steps; k++)
            {
                float t = (float)k / steps;
                float sway = wave * MathF.Sin(t * 6 + 0.4f);
                path.Add(knot + side * (1.5f - 1.1f * t * t) + new Vector3(out_ * (0.5f + 0.5f * t) + sway, 18 - length * t, -back * (1 - 0.45f * t)));
            }
            if (plait) continue;
            hair.Lock(path, new(width, 13, 0.9f, 0.6f), p => Vector3.Normalize(p - knot - new Vector3(0, p.Y - knot.Y, -back * 0.8f) + side * 0.3f + new Vector3(0.01f, 0.02f, 0)));
        }
        if (plait)
        {
            var spine = new List<Vector3> { knot, knot + new Vector3(0, 16, -back * 0.8f) };
            for (int k = 1; k <= 6; k++) spine.Add(knot + new Vector3(out_ * k / 6f, 8 - length * k / 6f, -back * (1 - 0.06f * k)));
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
        var side = Vector3.Normalize(Vector3.Cross(up, Vector3.UnitZ + new Vector3(0.01f, 0, 0)));
        var front = Vector3.Cross(side, up);
        for (int k = 0; k < turns; k++)
        {
            float high = radius * (0.15f + 0.62f * k / MathF.Max(1, turns - 1)), r = radius * MathF.Sqrt(MathF.Max(0.08f, 1 - MathF.Pow(high / radius * 0.95f, 2)));
            var path = new List<Vector3>();
            for (int i = 0; i <= 10; i++)
            {
                float a = MathF.Tau * i / 9.5f + k * 1.3f;
                path.Add(at + (side * MathF.Cos(a) + front * MathF.Sin(a)) * r * (1 - 0.05f * i / 10) + up * (high + 1.2f * i));
            }
            var middle = at + up * radius * 0.3f;
            hair.Lock(path, new(radius * 0.85f, radius * 0.28f, 0.5f, 0.6f, 6, radius * 0.45f), p => Vector3.Normalize(p - middle));
        }
        float Core(Vector3 p) => Vector3.Distance(p, at + up * radius * 0.35f) - radius * 0.82f;
        hair.Shape.Append(Detailed(Mesher.Mesh(Core, at - new Vector3(radius * 1.6f), at + new Vector3(radius * 1.6f), radius * 0.4f, 1)));
    }

    /// <summary>Small balls on an egg: tight curls.</summary>
    public static Shape Coils(Vector3 centre, Vector3 radii, int count, float ball, float cell, Func<Vector3, bool>? keep = null, int seed = 5)
    {
        var random = new Random(seed);
        var balls = new List<Vector3>();
        for (int i = 0; i < count; i++)
        {
            // Evenly spread over a sphere, a little shaken.
            float y = 1 - 2 * (i + 0.5f) / count, a = i * 2.39996f, r = MathF.Sqrt(1 - y * y);
            var p = centre + new Vector3(MathF.Cos(a) * r, y, MathF.Sin(a) * r) * radii * (0.96f + 0.08f * random.NextSingle());
            if (keep?.Invoke(p) ?? true) balls.Add(p);
        }
        var near = new Dictionary<(int, int, int), List<Vector3>>();
        const float Cell = 40;
        foreach (var b in balls)
            for (int x = -1; x <= 1; x++) for (int y = -1; y <= 1; y++) for (int z = -1; z <= 1; z++)
            {
                var key = ((int)MathF.Floor(b.X / Cell) + x, (int)MathF.Floor(b.Y / Cell) + y, (int)MathF.Floor(b.Z / Cell) + z);
                if (!near.TryGetValue(key, out var list)) near[key] = list = [];
                list.Add(b);
            }
        float Field(Vector3 p)
        {
            float d = Egg(p - centre, radii - new Vector3(ball * 0.3f));
            if (near.TryGetValue(((int)MathF.Floor(p.X / Cell), (int)MathF.Floor(p.Y / Cell), (int)MathF.Floor(p.Z / Cell)), out var list))
                foreach (var b in list) d = Smin(d, Vector3.Distance(p, b) - ball, 6);
            // The face stays free.
            return Smax(d, -Egg(p - Body.HeadCentre - new Vector3(0, -52, 128), new(84, 122, 116)), 14);
        }
        var far = radii + new Vector3(ball * 1.6f);
        var shape = Mesher.Mesh(Field, centre - far, centre + far, cell, 1);
        for (int i = 0; i < shape.Points.Count; i++)
        {
            // Each ball keeps some of its own roundness, the whole keeps one side of shadow.
            shape.Normals[i] = Vector3.Normalize(Vector3.Lerp(shape.Normals[i], Vector3.Normalize((shape.Points[i] - centre) / radii), 0.45f));
            shape.Light[i] = Mix(0.5f, 1, shape.Light[i]);
            shape.Detail[i] = Vector2.Zero;
        }
        return shape;
    }

    public static Shape Detailed(Shape shape)
    {
        for (int i = 0; i < shape.Points.Count; i++) shape.Detail[i] = Vector2.Zero;
        return shape;
    }

    /// <summary>Locks lying close all round the head. Drops are degrees below the crown's rim in front, at the sides and behind.</summary>
    public sealed record Mop(float Front = 44, float Side = 46, float Back = 70, float Lift = 13, float Width = 34, float Thick = 11, float Sweep = 0,
        float Messy = 0.12f, float Point = 1, int Around = 18, int Seed = 1, float Tips = 0, float Part = 0);

    public static void Layered(Strands hair, Mop m)
    {
        var random = new Random(m.Seed);
        for (int tier = 1; tier >= 0; tier--)
            for (int i = 0; i < m.Around; i++)
            {
                float around = 360f * (i + 0.5f * tier) / m.Around - 180, a = MathF.Abs(around);
                float drop = a < 70 ? Mix(m.Front, m.Side, Step(30, 70, a)) : Mix(m.Side, m.Back, Step(90, 150, a));
                drop *= (tier == 0 ? 1 : 0.62f) * (1 + m.Messy * (random.NextSingle() * 2 - 1));
                float sweep = m.Sweep * Step(120, 30, a) + 30 * m.Messy * (random.NextSingle() - 0.5f), lift = m.Lift + 7 * tier + 14 * m.Messy * random.NextSingle();
                var path = new List<Vector3>();
                for (int k = 0; k <= 4; k++)
                {
                    float t = k / 4f, up = 82 - drop * t;
                    path.Add(Turned(around * Mix(1, 1, t) + m.Part * (1 - t) + sweep * t * t, up, k == 0 ? lift - 14 : lift + 3 * MathF.Sin(t * 3.1f) + m.Tips * t * t));
                }
                hair.Lock(path, new(m.Width * (0.9f + 0.3f * random.NextSingle()), m.Thick, m.Point, 0.5f, 6, 20));
            }
        hair.Shape.Append(Scalp.Cap(8));
    }

    /// <summary>Any direction round the head, also over the crown.</summary>
    public static Vector3 Turned(float around, float up, float lift)
    {
        if (up > 90) (around, up) = (around + 180, 180 - up);
        around = (around % 360 + 540) % 360 - 180;
        var p = Scalp.At(MathF.Abs(around), up, lift);
        return around < 0 ? Mirror(p) : p;
    }

    /// <summary>Combed up from the forehead and back over the crown.</summary>
    public static void Swept(Strands hair, float high, float back = 60, float width = 30, int locks = 9, float spread = 54, float side = 0, int seed = 2, float point = 0.8f)
    {
        var random = new Random(seed);
        for (int i = 0; i < locks; i++)
        {
            float u = i / (locks - 1f) * 2 - 1, around = u * spread, shake = 0.9f + 0.2f * random.NextSingle();
            float peak = high * (1 - 0.35f * u * u) * shake;
            hair.Lock(
            [
                Turned(around, 33 - 6 * u * u, 1),
                Turned(around * 0.95f + side * 0.2f, 44, 10 + peak * 0.75f),
                Turned(around * 0.85f + side * 0.5f, 62, 12 + peak),
                Turned(around * 0.75f + side * 0.8f, 62 + back * 0.5f, 12 + peak * 0.6f),
                Turned(around * 0.7f + side, 62 + back, 9 + peak * 0.12f),
            ], new(width, 12, point, 0.7f, 6, 18));
        }
    }

    /// <summary>Stiff tips standing away from the head.</summary>
    public static void Spikes(Strands hair, float length, float width = 28, float spread = 75, int rings = 4, float lean = 20, int seed = 4)
    {
        var random = new Random(seed);
        for (int ring = 0; ring < rings; ring++)
        {
            float down = (ring + 0.3f) * spread / rings;
            int count = ring == 0 ? 4 : 5 + 4 * ring;
            for (int i = 0; i < count; i++)
            {
                float around = 360f * (i + 0.5f * (ring % 2)) / count, up = 90 - down;
                if (MathF.Cos(around * MathF.PI / 180) > 0.2f && up < 36) continue;
                float far = length * (0.75f + 0.5f * random.NextSingle());
                var root = Turned(around, up, 0);
                var along = Vector3.Normalize(root - Body.HeadCentre + new Vector3(12 * (random.NextSingle() - 0.5f), lean * 3, 0));
                hair.Lock([root - along * 8, root + along * far * 0.5f, root + along * far], new(width, 13, 1, 0.95f, 6, 14), p => Vector3.Normalize(Vector3.Cross(Vector3.Cross(along, Vector3.UnitY + new Vector3(0, 0, 0.1f)), along)));
            }
        }
    }

    /// <summary>Cords hung as combed hair is: locs and braids.</summary>
    public static void Corded(Strands hair, float length, float radius, bool plait, int side = 9, int layers = 2, float spread = 126, int seed = 6, float front = 1)
    {
        var random = new Random(seed);
        hair.Sides((s, _) =>
        {
            for (int layer = 0; layer < layers; layer++)
                for (int i = 0; i < side; i++)
                {
                    float u = (i + 0.5f * layer) / (side - 1f);
                    if (u > 1) continue;
                    float lift = 8 + radius + 9 * layer;
                    var path = new List<Vector3>
                    {
                        Scalp.At(Mix(2, 120, u), Mix(39, 88, MathF.Sqrt(u)), lift - 9),
                        Scalp.At(Mix(24, 150, u), Mix(41, 62, u), lift),
                        Scalp.At(Mix(46, 168, u), Mix(29, 36, u), lift),
                        Scalp.At(Mix(64, 177, u), 6, lift),
                    };
                    Hang(path, Mix(67, 178, u), spread + 6 * layer, length * Mix(front, 1, Step(0, 0.4f, u)) * (layer == 0 ? 1 : 0.86f) * (0.9f + 0.2f * random.NextSingle()));
                    s.Cord(path, radius, plait);
                }
        });
        hair.Shape.Append(Scalp.Cap(8));
    }

    /// <summary>Wound locks instead of straight ones.</summary>
    public static void Ringlets(Strands hair, float length, float radius = 13, float turn = 42, int side = 8, int layers = 2, float width = 17)
    {
        hair.Sides((s, sign) =>
        {
            for (int layer = 0; layer < layers; layer++)
                for (int i = 0; i < side; i++)
                {
                    float u = (i + 0.5f * layer) / (side - 1f);
                    if (u > 1) continue;
                    var path = new List<Vector3>
                    {
                        Scalp.At(Mix(4, 120, u), Mix(40, 88, MathF.Sqrt(u)), 4),
                        Scalp.At(Mix(24, 150, u), Mix(43, 62, u), 17 + 8 * layer),
                        Scalp.At(Mix(48, 168, u), Mix(29, 36, u), 20 + 8 * layer),
                        Scalp.At(Mix(65, 177, u), 6, 21 + 8 * layer),
                    };
                    Hang(path, Mix(68, 178, u), 136 + 8 * layer, length * (layer == 0 ? 1 : 0.7f));
                    s.Curl(path, radius, turn, width, u * 9 + layer * 2 + sign);
                }
        });
        // A straight layer below closes the gaps between the curls.
        hair.Sides((s, _) => Comb1(s, new(length * 0.62f, Layers: 1, Locks: 8, Radius: 112, Lift: 7, Width: 42)));
        hair.Shape.Append(Scalp.Cap(11));
    }

    /// <summary>Rows plaited close to the head, straight back.</summary>
    public static Shape Rows(float deep = 7, float apart = 17)
    {
        float Ridge(Vector3 p)
        {
            var q = p - Body.HeadCentre;
            float row = MathF.Abs(MathF.Sin(q.X / apart * MathF.PI + 0.001f)), knot = 0.72f + 0.28f * MathF.Abs(MathF.Sin((q.Z + q.Y * 0.4f) / 9));
            return deep * row * knot * Step(4, 22, Scalp.Grows(p));
        }
        var shape = Scalp.Cap(3, 0, 7, Ridge);
        for (int i = 0; i < shape.Points.Count; i++)
        {
            float row = MathF.Abs(MathF.Sin((shape.Points[i].X) / apart * MathF.PI));
            shape.Light[i] = Mix(0.35f, 1, Step(0.2f, 0.6f, row));
            shape.Detail[i] = Vector2.Zero;
        }
        return shape;
    }

    /// <summary>Straight sides, flat on top.</summary>
    public static Shape FlatTop(float high)
    {
        float Block(Vector3 p)
        {
            var q = p - Body.HeadCentre;
            float box = Box(q - new Vector3(0, 40 + high / 2, -4), new(102 + 0.08f * high, 110 + high / 2, 104 + 0.06f * high), 70);
            return Smin(Scalp.Skull(p) - 4, Smax(box, 62 - q.Y, 12), 14);
        }
        var shape = Mesher.Mesh(Block, new(-170, 1400, -170), new(170, 1800, 170), 10, 2, 6).Cut(p => Scalp.Grows(p) - 2);
        for (int i = 0; i < shape.Points.Count; i++) shape.Detail[i] = Vector2.Zero;
        return shape;
    }
}
