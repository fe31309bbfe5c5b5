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
        hair.Sides((s, side) =>
        {
            var random = new Random(c.Seed + (side > 0 ? 0 : 50));
            for (int layer = c.Layers - 1; layer >= 0; layer--)
                for (int i = 0; i < c.Locks; i++)
                {
                    float u = (i + 0.5f * layer) / (c.Locks - 1f);
                    if (u > 1) continue;
                    float lift = c.Lift + 8 * layer, shift = c.Part * side * (1 - 0.8f * u);
                    float length = c.Length * Mix(c.Front, 1, Step(0, 0.5f, u)) * (layer == 0 ? 1 : c.Shorter) * (1 - c.Ragged * random.NextSingle());
                    var path = new List<Vector3>
                    {
                        Scalp.At(Mix(2, 120, u) + shift, Mix(42, 88, MathF.Sqrt(u)), lift - 13 - 5 * layer),
                        Scalp.At(Mix(20, 150, u) + shift * 0.5f, Mix(48, 64, u), lift),
                        Scalp.At(Mix(44, 168, u), Mix(34, 38, u), lift + 2),
                        Scalp.At(Mix(63, 177, u), 6, lift + 2),
                    };
                    Hang(path, Mix(66, 178, u), c.Radius + 5 * layer, length, c.Wave, c.Flip, u * 5 + layer);
                    s.Lock(path, new(c.Width * (0.9f + 0.25f * random.NextSingle()), 11, c.Point));
                }
        });
        hair.Shape.Append(Scalp.Cap(9));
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
            if (!near.TryGetValue(((int)MathF.Floor(p.X / Cell), (int)MathF.Floor(p.Y / Cell), (int)MathF.Floor(p.Z / Cell)), out var list)) return d < 0 ? d : MathF.Max(d, 0) + 1;
            foreach (var b in list) d = Smin(d, Vector3.Distance(p, b) - ball, 6);
            return d;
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
        for (int i = 0; i < shape.Points.Count; i++) shape.Detail[i] = new(0.5f, 0.5f);
        return shape;
    }
}
