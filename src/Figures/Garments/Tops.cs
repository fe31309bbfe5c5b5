/*
 * Builds the garments of the upper body. A garment method sets up a Tailor with how far cloth
 * stands off torso and arms, adds edges as fields that are above zero where cloth stays, then
 * calls Sew to mesh and cut and Worn to rig. Edges must be in place before Sew, which cuts with
 * those it finds. Tops reaching below the waist end with Belted, which adds a morph to the worn
 * Sculpt. ButtonUp appends collar and placket between Sew and Worn, so they are rigged with the
 * shirt.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

internal static class Tops
{
    /// <summary>Off the body by so much, hanging loose below the bust.</summary>
    public static Func<float, float> Hanging(float near, float loose, float hem) => y => near + loose * Step(1150, hem, y);

    public static Sculpt Tee(bool male, float loose = 0, float sleeve = 0, float hem = 0)
    {
        // With loose 14 a woman's tee stands 12.2 off the torso at 1150 and 36.2 at 890, while its
        // sleeve widens from 11 at the shoulder to 37 at the elbow.
        var t = new Tailor(male) { Off = Hanging(8 + loose * 0.3f, (male ? 12 : 10) + loose, 890), Sleeve = s => 11 + (12 + loose) * s };
        t.Edges.AddRange([t.Above((male ? 872 : 885) - hem), t.SleeveTo((male ? 142 : 128) + sleeve), Tailor.Neck(74 + loose * 0.3f, 70)]);
        return t.Belted(t.Worn(t.Sew()));
    }

    public static Sculpt LongSleeve(bool male)
    {
        // Sleeves gather a little at elbow and wrist.
        var t = new Tailor(male)
        {
            Off = Hanging(7, male ? 9 : 5, 890),
            Sleeve = s => 10 + 4 * Step(0, 0.5f, s) + 1.6f * MathF.Sin(s * 26) * Bell(s, 1, 0.22f) + 3 * Bell(s, 1.75f, 0.16f) - 4 * Step(1.82f, 1.95f, s),
        };
        // AlongArm gives 232 at the elbow and 208 for each unit beyond, so 425 ends the sleeve at
        // an s of about 1.93.
        t.Edges.AddRange([t.Above(male ? 870 : 890), t.SleeveTo(425), Tailor.Neck(66, 62)]);
        return t.Belted(t.Worn(t.Sew()));
    }

    public static Sculpt Tank(bool male)
    {
        // The arm is joined in though no sleeve stays, so that the cloth blends over the shoulder
        // before Armhole cuts the arm away.
        var t = new Tailor(male) { Off = Hanging(6, 10, 890), Sleeve = _ => 6 };
        t.Edges.AddRange([t.Above(870), t.Armhole(2, 54), Tailor.Neck(84, 96, 1330, 84)]);
        return t.Belted(t.Worn(t.Sew()));
    }

    /// <summary>A short top with broad straps.</summary>
    public static Sculpt Crop(float hem = 1040)
    {
        // The default hem lies above 1022, where Belted starts to draw cloth in, so this top does
        // without it.
        var t = new Tailor(false) { Off = _ => 6, Sleeve = _ => 6, Cell = 12 };
        t.Edges.AddRange([t.Above(hem), t.Armhole(4, 50), Tailor.Neck(80, 92, 1322, 82)]);
        return t.Worn(t.Sew());
    }

    /// <summary>Held by two thin straps: everything above the bust is cut away but them.</summary>
    public static Field Strapped(Body body, float bust, float dip, float strap, float at) => p =>
    {
        float x = MathF.Abs(p.X), back = p.Z < 0 ? 16 : 0;
        var edge = bust - back - p.Y + (p.Z > 0 ? dip * (Bell(x, 46, 26) - 0.6f * Bell(x, 0, 16)) : 0);
        // A strap's centre moves outwards by 0.22 for each millimetre above the bust: with strap
        // 13 and at 52, cloth 100 above it stays between x 67.5 and 80.5.
        var line = strap / 2 - MathF.Abs(x - at - 0.22f * MathF.Max(0, p.Y - bust));
        // The larger value joins body and straps. Straps count from 25 below the bust, which still
        // overlaps the back, whose edge is only 16 lower.
        return MathF.Max(edge, p.Y > bust - 25 ? line : -100);
    };

    public static Sculpt Camisole(float hem = 1046, float bust = 1186)
    {
        var t = new Tailor(false) { Off = _ => 6, Cell = 13 };
        t.Edges.AddRange([t.Above(hem), Strapped(t.Body, bust, 14, 13, 52)]);
        return t.Worn(t.Sew());
    }

    public static Sculpt Bra()
    {
        var t = new Tailor(false) { Off = _ => 4, Cell = 13 };
        t.Edges.AddRange([t.Above(1108), Strapped(t.Body, 1176, 16, 12, 54)]);
        return t.Worn(t.Sew());
    }

    /// <summary>A shirt with a collar, its front buttoned.</summary>
    public static Sculpt ButtonUp(bool male)
    {
        var t = new Tailor(male) { Off = Hanging(9, 11, 880), Sleeve = s => 13 + 6 * s + 2 * MathF.Sin(s * 26) * Bell(s, 1, 0.2f) };
        // The hem is cut at 858 in the middle and 874 at the sides. Neck and notch share one edge,
        // so they form a single opening.
        t.Edges.AddRange([p => p.Y - 858 - 16 * Step(40, 120, MathF.Abs(p.X)), t.SleeveTo(262), p => MathF.Min(Tailor.Neck(62, 60)(p), V(p, 1296, 1228, 30))]);
        var shape = t.Sew();
        shape.Append(Collar(t, 12, 40, 1228, 30));
        shape.Append(Placket(t, 860, 1226));
        return t.Belted(t.Worn(shape));
    }

    /// <summary>Above zero outside a notch that narrows downwards from the neck.</summary>
    public static float V(Vector3 p, float top, float bottom, float half) =>
        p.Z < 0 || p.Y < bottom ? 200 : MathF.Abs(p.X) - half * Math.Clamp((p.Y - bottom) / (top - bottom), 0, 1.2f);

    /// <summary>The strip with the buttons.</summary>
    public static Shape Placket(Tailor t, float from, float to)
    {
        float Strip(Vector3 p) => t.Field(p) - 2.5f;
        var shape = Mesher.Mesh(Strip, new(-24, from - 20, 20), new(24, to + 20, 190), 9, 1, 3)
            .Cut(p => MathF.Min(MathF.Min(p.Y - from, to - p.Y), p.Z - 30)).Cut(p => 11 - MathF.Abs(p.X), true);
        // From 860 to 1226 this sets six buttons, at 1200 down to 890.
        for (var y = to - 26; y > from + 20; y -= 62)
        {
            float z = 190;
            // Walks in from the front until 3.5 off the shirt, which is 1 outside the strip, so
            // the button sits half sunk in it.
            while (z > 0 && t.Field(new(0, y, z)) > 3.5f)
                z -= 0.5f;
            float Knob(Vector3 p) => Egg(p - new Vector3(0, y, z), new(6.5f, 6.5f, 3.4f));
            var button = Mesher.Mesh(Knob, new(-11, y - 11, z - 9), new(11, y + 11, z + 9), 4.2f, 1);
            // A line runs round each.
            for (var i = 0; i < button.Points.Count; i++)
                button.Edge[i] = MathF.Max(0, 5.6f - Vector2.Distance(new(button.Points[i].X, button.Points[i].Y), new(0, y)));
            shape.Append(button);
        }
        return shape;
    }

    /// <summary>A folded collar: a strip of the shirt's own surface further out, round the neck.</summary>
    public static Shape Collar(Tailor t, float off, float high, float bottom, float half)
    {
        float Body(Vector3 p) => MathF.Min(t.Body.Torso(p) - off - 4, t.Body.Neck(p) - off);
        float Line(Vector3 p)
        {
            var r = MathF.Sqrt(p.X * p.X + (p.Z + 8) * (p.Z + 8));
            // Out to the collar's points in front, narrower behind.
            var wide = 88 + 16 * Step(-20, 60, p.Z);
            // With high 40 the collar lies between 1212 and 1310, reaching 88 from the neck's axis
            // behind and 104 in front.
            return MathF.Min(MathF.Min(1290 + high * 0.5f - p.Y, wide - r), p.Y - 1212);
        }
        var shape = Mesher.Mesh(Body, new(-130, 1190, -130), new(130, 1340, 130), 10, 2, 4);
        return shape.Cut(p => MathF.Min(Line(p), V(p, 1310, bottom, half) - 1), true).Hemmed(4).Seamless();
    }
}
