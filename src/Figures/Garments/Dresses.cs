/*
 * Makes skirts and dresses by giving a tailor a second field, Loft, for the hanging cloth. Each
 * maker sets up the tailor, assigns Own, adds the edges and only then sews, lines and fits. The
 * same hem goes to Loft, Above and Lined and has to agree in all three.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

internal static class Dresses
{
    /// <summary>The shape of a skirt that lies round the thighs.</summary>
    public const string Seated = "Seated";

    public static Morph Sit(Body body, Shape shape) => new(Seated, [.. shape.Points.Select(p =>
    {
        // Heights outside 640 to 1000 use the measures at the nearer limit.
        float y = Math.Clamp(p.Y, 640, 1000), wide = body.HipWidth[y] + 7, deep = (p.Z >= 0 ? body.HipFront[y] : body.HipBack[y]) + 7;
        var out_ = MathF.Pow(MathF.Pow(MathF.Abs(p.X) / wide, 2.15f) + MathF.Pow(MathF.Abs(p.Z) / deep, 2.15f), 1 / 2.15f);
        // Points inside the outline stay, which also keeps the division away from zero. Those
        // outside are drawn in to it: at out_ = 2 the offset is half the way back. Above 960
        // nothing moves, below 900 all of it applies.
        return out_ <= 1 ? default : new Vector3(p.X, 0, p.Z) * (1 / out_ - 1) * Step(960, 900, p.Y);
    })]);

    /// <summary>A skirt hanging from the waist, widening to its hem, with pleats that grow on the way.</summary>
    public static Field Loft(Body body, float waist, float hem, float wide, int pleats, float deep, float off = 8) => p =>
    {
        // With waist 992 and hem 700, t is 0 down to 954, 0.5 at 827 and 1 at the hem.
        var y = Math.Clamp(p.Y, hem - 60, waist);
        // The waistband lies on; below it the cloth spreads.
        var t = MathF.Max(0, (waist - 38 - y) / (waist - 38 - hem));
        // Over the hips it lies on, from there it hangs.
        var hip = MathF.Max(y, 850);
        // Max keeps the cloth from cutting into the hips where the widening is still small.
        var w = MathF.Max(body.HipWidth[hip] + off, Mix(body.HipWidth[waist] + off, wide, MathF.Pow(t, 0.85f)));
        var front = MathF.Max(body.HipFront[hip] + off + 3, Mix(body.HipFront[waist] + off, wide * 0.80f, MathF.Pow(t, 0.95f)));
        var back = MathF.Max(body.HipBack[hip] + off + 3, Mix(body.HipBack[waist] + off, wide * 0.88f, MathF.Pow(t, 0.85f)));
        var angle = MathF.Atan2(p.X, p.Z);
        // The bracket runs from -0.8 to 0.2, so pleats 10 deep go 8 in and 2 out. A whole number
        // of them closes smoothly at the back.
        var d = Body.Section(p.X, p.Z, w, p.Z >= 0 ? front : back, 2.15f) - deep * Step(0.08f, 0.7f, t) * (0.5f * MathF.Cos(angle * pleats) - 0.3f);
        return Smax(d * 0.92f, p.Y - waist, 6);
    };

    public static Sculpt Skirt(float hem = 700, float wide = 206, int pleats = 16, float deep = 10)
    {
        var t = new Tailor(false) { Off = _ => 7, Smooth = 26, Low = new(-260, hem - 50, -250), High = new(260, 1060, 250), Cell = 13, Join = 16 };
        // Own has to wait until the tailor exists, as Loft needs its Body.
        t.Own = Loft(t.Body, 992, hem, wide, pleats, deep);
        t.Edges.AddRange([t.Below(1002), t.Above(hem)]);
        return t.Tucked(t.Worn(Tailor.Divide(t.Sew().Lined(hem), p => 976 - p.Y)), 5, 885);
    }

    /// <summary>Slot 0 is the bodice, slot 1 the skirt.</summary>
    public static Sculpt Two(bool male)
    {
        var t = new Tailor(male) { Off = _ => 7, Sleeve = _ => 7, Smooth = 26, Low = new(-260, 590, -260), High = new(260, 1390, 260), Cell = 13, Join = 16 };
        t.Own = Loft(t.Body, 1000, 640, 232, 11, 13);
        t.Edges.AddRange([t.Above(640), t.Armhole(4, 50), Tailor.Neck(80, 84, 1322, 74)]);
        return t.Worn(Tailor.Divide(t.Sew().Lined(640), p => p.Y - 1000));
    }

    public static Sculpt Mini(bool male)
    {
        var t = new Tailor(male) { Off = _ => 6, Smooth = 24, Low = new(-240, 650, -240), High = new(240, 1390, 240), Cell = 13, Join = 18 };
        t.Own = Loft(t.Body, 990, 700, 150, 8, 3);
        t.Edges.AddRange([t.Above(700), Tops.Strapped(t.Body, 1188, 16, 16, 54)]);
        return t.Worn(t.Sew().Lined(700));
    }

    /// <summary>Held behind the neck, back and shoulders bare.</summary>
    public static Sculpt Halter()
    {
        var t = new Tailor(false) { Off = _ => 6, Smooth = 26, Low = new(-260, 650, -260), High = new(260, 1390, 260), Cell = 13, Join = 18 };
        t.Own = Loft(t.Body, 1000, 706, 205, 9, 14);
        // Positive is kept. At height 1300 the front keeps X from 27 to about 47, a strap on
        // either side of the neckline; 200 merely stands for no limit.
        float Top(Vector3 p)
        {
            var x = MathF.Abs(p.X);
            if (p.Z < -4)
                return 1120 - p.Y;
            var side = 96 - 0.29f * MathF.Max(0, p.Y - 1130) - x;
            return MathF.Min(MathF.Max(1128 - p.Y, side), MathF.Min(1312 - p.Y, p.Y < 1200 ? 200 : x - 0.27f * (p.Y - 1200)));
        }
        t.Edges.AddRange([t.Above(706), Top]);
        var shape = t.Sew().Lined(706);
        float Band(Vector3 p) => t.Body.Neck(p) - 4;
        // The band spans 1298 to 1318 and so overlaps the straps, which end at 1312.
        shape.Append(Mesher.Mesh(Band, new(-90, 1270, -110), new(90, 1340, 90), 9, 2).Cut(p => MathF.Min(1318 - p.Y, p.Y - 1298), true).Hemmed(3));
        return t.Worn(shape);
    }
}
