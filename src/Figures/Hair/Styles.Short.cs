/*
 * Lays short hair as locks whose points are given in degrees round and up the head plus a lift
 * from the scalp. Layered, Swept and Spikes work out such points and pass them through Turned,
 * which turns any direction into a place on the scalp, then give the path to Strands.Lock. Layered
 * also appends a scalp cap; Swept and Spikes add locks alone.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Hair that stays above the collar.</summary>
internal static partial class Styles
{
    /// <summary>Locks lying close all round the head. Drops are degrees below the crown's rim in front, at the sides and behind.</summary>
    public sealed record Mop(float Front = 44, float Side = 46, float Back = 70, float Lift = 13, float Width = 34, float Thick = 11, float Sweep = 0,
        float Messy = 0.12f, float Point = 1, int Around = 18, int Seed = 1, float Tips = 0, float Part = 0);

    public static void Layered(Strands hair, Mop m)
    {
        var random = new Random(m.Seed);
        for (var tier = 1; tier >= 0; tier--)
        {
            for (var i = 0; i < m.Around; i++)
            {
                float around = 360f * (i + 0.5f * tier) / m.Around - 180, a = MathF.Abs(around);
                // The two ranges meet at Side, so the rim has no step at 70 degrees. With the
                // defaults the drop is 45 at 50 degrees, 46 from 70 to 90, and 58 at 120.
                var drop = a < 70 ? Mix(m.Front, m.Side, Step(30, 70, a)) : Mix(m.Side, m.Back, Step(90, 150, a));
                drop *= (tier == 0 ? 1 : 0.62f) * (1 + m.Messy * (random.NextSingle() * 2 - 1));
                float sweep = m.Sweep * Step(120, 30, a) + 30 * m.Messy * (random.NextSingle() - 0.5f),
                    lift = m.Lift + 7 * tier + 14 * m.Messy * random.NextSingle();
                var path = new List<Vector3>();
                for (var k = 0; k <= 4; k++)
                {
                    float t = k / 4f, up = 82 - drop * t;
                    // Part moves the root and fades towards the tip, while sweep and Tips grow
                    // with t squared and leave the root alone. The first point lies 14 lower, so
                    // the lock starts beneath its neighbours.
                    path.Add(Turned(around * Mix(1, 1, t) + m.Part * (1 - t) + sweep * t * t, up,
                        k == 0 ? lift - 14 : lift + 3 * MathF.Sin(t * 3.1f) + m.Tips * t * t));
                }
                hair.Lock(path, new(m.Width * (0.9f + 0.3f * random.NextSingle()), m.Thick, m.Point, 0.5f, 6, 20));
            }
        }

        hair.Shape.Append(Scalp.Cap(8));
    }

    /// <summary>Any direction round the head, also over the crown.</summary>
    public static Vector3 Turned(float around, float up, float lift)
    {
        // Past the crown the direction continues down the other side: around 20, up 110 becomes
        // 200, 70. The wrap below then makes 200 into -160, which is placed at 160 and mirrored,
        // because Scalp.At is given angles from 0 to 180.
        if (up > 90)
            (around, up) = (around + 180, 180 - up);
        around = (around % 360 + 540) % 360 - 180;
        var p = Scalp.At(MathF.Abs(around), up, lift);
        return around < 0 ? Mirror(p) : p;
    }

    /// <summary>Combed up from the forehead and back over the crown.</summary>
    public static void Swept(Strands hair, float high, float back = 60, float width = 30,
        int locks = 9, float spread = 54, float side = 0, int seed = 2, float point = 0.8f)
    {
        var random = new Random(seed);
        for (var i = 0; i < locks; i++)
        {
            float u = i / (locks - 1f) * 2 - 1, around = u * spread, shake = 0.9f + 0.2f * random.NextSingle();
            // The outer locks rise less: with high 40 the middle one peaks at 36 to 44, the
            // outermost at 23.4 to 28.6.
            var peak = high * (1 - 0.35f * u * u) * shake;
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
        for (var ring = 0; ring < rings; ring++)
        {
            var down = (ring + 0.3f) * spread / rings;
            var count = ring == 0 ? 4 : 5 + 4 * ring;
            for (var i = 0; i < count; i++)
            {
                float around = 360f * (i + 0.5f * (ring % 2)) / count, up = 90 - down;
                // Low spikes within about 78 degrees of straight ahead are left out to free the
                // face. With the defaults this touches the last ring alone, at up 28.
                if (MathF.Cos(around * MathF.PI / 180) > 0.2f && up < 36)
                    continue;
                var far = length * (0.75f + 0.5f * random.NextSingle());
                var root = Turned(around, up, 0);
                var along = Vector3.Normalize(root - Body.HeadCentre + new Vector3(12 * (random.NextSingle() - 0.5f), lean * 3, 0));
                // The root is sunk by 8 so that no gap shows. The double cross product gives the
                // facing square to the spike, and the small Z part keeps it from vanishing when
                // the spike points straight up.
                hair.Lock([root - along * 8, root + along * far * 0.5f, root + along * far], new(width, 13, 1, 0.95f, 6, 14),
                    p => Vector3.Normalize(Vector3.Cross(Vector3.Cross(along, Vector3.UnitY + new Vector3(0, 0, 0.1f)), along)));
            }
        }
    }
}
