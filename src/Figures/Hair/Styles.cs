/*
 * Combs long hair from a parting and lets it fall over the shoulders. Combed calls CombedSide for
 * each side; that sets four points on the skull, and Hang continues the path downwards, passing
 * every new point through Over to keep it off both bodies. Hang also serves the cords and ringlets
 * of this class. Fringe stands apart and adds only the locks over the forehead.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>The builders behind all hair styles. Lengths hang from the middle of the head, in millimetres.</summary>
internal static partial class Styles
{
    /// <summary>Hair combed from a parting over the skull, hanging side by side from there.</summary>
    public sealed record Comb(float Length, float Part = 0, int Locks = 11, float Radius = 128, int Layers = 2, float Shorter = 0.72f,
        float Front = 1, float Wave = 0, float Width = 34, float Point = 1, float Lift = 15, float Flip = 0, int Seed = 1, float Ragged = 0);

    public static void Combed(Strands hair, Comb c)
    {
        // Part changes sign with the side, so the parting moves one way across the whole head
        // instead of opening or closing. The other seed keeps the sides from being mirror images.
        hair.Sides((s, side) => CombedSide(s, c with { Part = c.Part * side, Seed = c.Seed + (side > 0 ? 0 : 50) }));
        hair.Shape.Append(Scalp.Cap(9));
    }

    /// <summary>One side of it.</summary>
    public static void CombedSide(Strands s, Comb c)
    {
        var random = new Random(c.Seed);
        for (var layer = c.Layers - 1; layer >= 0; layer--)
        {
            for (var i = 0; i < c.Locks; i++)
            {
                var u = (i + 0.5f * layer) / (c.Locks - 1f);
                if (u > 1)
                    continue;
                // The shift fades towards the back and along the lock. With Part 20 and u 0 the
                // root goes from 2 to -18, across the middle, hence Turned; the second point goes
                // from 20 to 10, and the third stays at 44.
                float lift = c.Lift + 8 * layer, shift = c.Part * (1 - 0.8f * u);
                var length = c.Length * Mix(c.Front, 1, Step(0, 0.5f, u)) * (layer == 0 ? 1 : c.Shorter) * (1 - c.Ragged * random.NextSingle());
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
    }

    /// <summary>From the skull down, on a cylinder round the neck; shoulders push it outwards.</summary>
    private static void Hang(List<Vector3> path, float around, float radius, float length, float wave = 0, float flip = 0, float phase = 0)
    {
        float a = around * MathF.PI / 180, from = path[^1].Y - Body.HeadCentre.Y;
        // One step covers at most 55. From 12 above the head's centre with length 200 there are
        // four, ending at -41, -94, -147 and -200. Points less than 8 below the start are skipped
        // so the path does not bunch up.
        var steps = Math.Max(1, (int)MathF.Ceiling((from + length) / 55));
        for (var i = 1; i <= steps; i++)
        {
            float t = (float)i / steps, y = Mix(from, -length, t);
            if (y > from - 8)
                continue;
            // Round the jaw the hair draws in a little, over the shoulders it opens.
            var r = radius * (1 - 0.05f * Bell(y, -95, 50)) + 26 * Step(-215, -300, y) + wave * MathF.Sin(y / 24 + phase) + flip * t * t;
            var deep = Mix(0.92f, 0.86f, Step(0, -100, y));
            var p = Body.HeadCentre + new Vector3(MathF.Sin(a) * r, y, MathF.Cos(a) * r * deep - 12 * Step(-60, -240, y) * MathF.Max(0, -MathF.Cos(a)));
            // Up to 1.7 radians, about 97 degrees from the front, hair slides forwards off the
            // body, beyond that backwards.
            path.Add(Over(p, a < 1.7f ? 1 : -1));
        }
    }

    /// <summary>Blunt or ragged locks over the forehead.</summary>
    public static void Fringe(Strands hair, float length, float width = 26, int locks = 9, float sweep = 0, float spread = 52, float point = 0.5f, int seed = 3)
    {
        var random = new Random(seed);
        for (var i = 0; i < locks; i++)
        {
            float u = i / (locks - 1f) * 2 - 1, around = u * spread;
            // length acts in degrees here, as down is taken from the starting height of 34. With
            // length 40 the middle lock drops about 32 and ends near 2, the outer ones drop about
            // 28.
            var down = 0.80f * length * (1 - 0.12f * u * u) * (1 + 0.10f * (random.NextSingle() - 0.5f));
            Vector3 Place(float a, float up, float lift)
            {
                var p = Scalp.At(MathF.Abs(a), up, lift);
                return a < 0 ? Mirror(p) : p;
            }
            hair.Lock(
            [
                Place(around * 0.5f, 76, 10),
                Place(around * 0.8f + sweep * 0.3f, 52, 19),
                Place(around + sweep * 0.7f, 34, 20),
                Place(around + sweep, 34 - down * 0.5f, 18),
                Place(around + sweep * 1.1f, 34 - down, 14),
            ], new(width * (1.15f + 0.3f * random.NextSingle()), 9, point, 0.9f, 6, 16));
        }
    }

    /// <summary>Hair lies on shoulders and chest: it slides forwards or back until it is outside, clothes included.</summary>
    private static Vector3 Over(Vector3 p, int side)
    {
        if (p.Y > 1345)
            return p;
        float Near(Vector3 q) => MathF.Min(Body.Man.Covered(q, 0, _ => 0, null), Body.Woman.Covered(q, 0, _ => 0, null));
        // The nearer of the two bodies decides, so one mesh of hair suits both. The search gives
        // up after 60 steps, 180 in all, and keeps the point it has reached.
        for (var i = 0; i < 60 && Near(p) < 24; i++)
            p.Z += 3 * side;
        return p;
    }
}
