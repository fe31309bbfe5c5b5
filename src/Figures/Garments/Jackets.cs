/*
 * Builds an open jacket in layers: the jacket itself, lapels, collar and, if wanted, a shirt
 * below. Sew sets up one tailor and reuses its field and body for lapels and collar, so that these
 * follow the jacket's width. The opening of the Cut steers the jacket's front, the lapels and the
 * shirt alike, so a change there moves all three.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Jackets stand open over a shirt of their own, so that one object dresses the whole torso.</summary>
internal static class Jackets
{
    public sealed record Cut(float Hem, float Off = 19, float Loose = 10, float Sleeve = 14,
        Func<float, float>? Open = null, float Lapel = 34, float LapelTo = 1050, bool Piped = false)
    {
        /// <summary>
        /// Half the width of the gap at height y; the default narrows to 3 between 1010 and 1035.
        /// It is worked out on construction, so a "with" copy that changes Open keeps the former
        /// Opening.
        /// </summary>
        public Func<float, float> Opening { get; } = Open ?? (y => 3 + 44 * Step(1035, 1290, y) + 26 * Step(1010, 800, y));
    }

    public static readonly Cut Tuxedo = new(806);
    public static readonly Cut Leather = new(938, 20, 8, 18, y => 30 + 34 * Step(1240, 940, y) + 10 * Step(1200, 1290, y), 42, 1120, true);
    public static readonly Cut Open = new(846, 19, 12, 16, y => 34 + 14 * Step(1240, 860, y), 30, 1090);

    /// <summary>Slot 0 is the shirt below, slot 1 the jacket.</summary>
    public static Sculpt Sew(bool male, Cut cut, bool shirt = true, float collarUp = 0)
    {
        var t = new Tailor(male)
        {
            Off = y => cut.Off + cut.Loose * Step(1120, cut.Hem, y),
            Sleeve = s => cut.Sleeve + 7 * Step(0.1f, 0.5f, s) - 4 * Step(1.2f, 2, s) + 1.8f * MathF.Sin(s * 24) * Bell(s, 1, 0.25f)
        };
        // Behind Z = 10 the large value means no cut, which leaves the back whole.
        float Front(Vector3 p) => p.Z < 10 ? 200 : MathF.Abs(p.X) - cut.Opening(p.Y);
        t.Edges.AddRange([p => p.Y - cut.Hem - 10 * Step(60, 0, MathF.Abs(p.X)) * Step(0, 20, p.Z), t.SleeveTo(418), Tailor.Neck(70, 62, 1326), Front]);
        var jacket = t.Sew();

        // Lapels: a second layer of the jacket along its opening.
        float Outer(Vector3 p) => t.Field(p) - 5.5f;
        float Lapel(Vector3 p)
        {
            // Starts 3 inside the opening, so the lapel covers the jacket's edge.
            var x = MathF.Abs(p.X) - cut.Opening(p.Y) + 3;
            // The short range of heights makes the notch: on the Tuxedo 34 shrinks to about 21.
            var wide = cut.Lapel * Step(cut.LapelTo - 30, cut.LapelTo + 110, p.Y) * (p.Y > 1206 && p.Y < 1222 ? 0.62f : 1);
            return MathF.Min(MathF.Min(x, wide - x), MathF.Min(p.Y - cut.LapelTo, MathF.Min(Tailor.Neck(70, 62, 1326)(p), p.Z - 14)));
        }
        var lapels = Mesher.Mesh(Outer, new(-150, cut.LapelTo - 20, 0), new(150, 1330, 190), 9, 2, 5).Cut(Lapel, true).Hemmed(4);

        // The collar stands round the back of the neck.
        float Stand(Vector3 p) => MathF.Min(t.Body.Neck(p) - 17 - 6 * Step(1330, 1290, p.Y), t.Body.Torso(p) - cut.Off - 4);
        // The mesh box below ends at 1350, so a collarUp over 32 would be cut off by it.
        float Ring(Vector3 p) => MathF.Min(MathF.Min(1318 + collarUp - p.Y, p.Y - 1262),
            MathF.Min(104 - 30 * Step(-30, 10, p.Z) - MathF.Sqrt(p.X * p.X + (p.Z + 14) * (p.Z + 14)), 34 - p.Z));
        var collar = Mesher.Mesh(Stand, new(-130, 1240, -140), new(130, 1350, 70), 9, 2, 5).Cut(Ring, true).Hemmed(4);
        if (!cut.Piped)
        {
            lapels.Seamless();
            collar.Seamless();
        }
        jacket.Append(collar);

        var shape = new Shape();
        if (shirt)
            shape.Append(Shirt(male, cut), 0);
        // The jacket stays in slot 1 even without a shirt, so the order of materials holds.
        shape.Append(lapels, 1);
        shape.Append(jacket, 1);
        return t.Worn(shape);
    }

    /// <summary>Only what shows between the lapels, and a collar.</summary>
    private static Shape Shirt(bool male, Cut cut)
    {
        var t = new Tailor(male) { Off = _ => 8 };
        // The shirt reaches 46 beyond the opening, under the jacket, so no gap shows at the edge.
        t.Edges.AddRange([t.Above(MathF.Min(cut.Hem + 60, 945)), p => cut.Opening(p.Y) + 46 - MathF.Abs(p.X),
            p => p.Z - 6, p => MathF.Min(Tailor.Neck(60, 58)(p), Tops.V(p, 1300, 1262, 20))]);
        var shape = t.Sew().Seamless();
        shape.Append(Tops.Collar(t, 10, 34, 1254, 22));
        // Starts 20 above the shirt's lower edge, whichever limit applies: 886 over 866 for the
        // Tuxedo.
        shape.Append(Tops.Placket(t, MathF.Min(cut.Hem + 80, 965), 1250));
        return shape;
    }
}
