/*
 * Builds the belt, the gloves and the shirt print as Sculpts. Each method sets up a Tailor, gets a
 * mesh from its field or from one combined with it, trims that with a cut and binds it to the
 * body.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

internal static class Extras
{
    /// <summary>Slot 0 is the belt, slot 1 its buckle.</summary>
    public static Sculpt Belt(bool male)
    {
        var t = new Tailor(male) { Off = _ => 12, Cell = 11, Low = new(-200, 930, -160), High = new(200, 1020, 170), Leg = _ => 12 };
        t.Edges.AddRange([t.Above(954), t.Below(984)]);
        var shape = t.Sew();
        // Walks in from 190 mm in half-millimetre steps at belt height until the belt's field
        // falls to 1, so the buckle is centred on the belt's front.
        float z = 190;
        while (z > 0 && t.Field(new(0, 969, z)) > 1)
            z -= 0.5f;
        float Buckle(Vector3 p)
        {
            var q = p - new Vector3(0, 969, z - 1);
            return MathF.Max(Box(q, new(25, 19, 3.4f), 2.6f), -Box(q, new(15, 10, 20), 2));
        }
        shape.Append(Mesher.Mesh(Buckle, new(-34, 940, z - 14), new(34, 998, z + 14), 4.5f, 2, 2), 1);
        return t.Tucked(t.Worn(shape), 2, 900);
    }

    /// <summary>To above the elbow, every finger in its own.</summary>
    public static Sculpt Gloves()
    {
        var t = new Tailor(false);
        var hand = t.Body.Hand;
        // The arm stands off 5 mm up to s = 0.8, thinning to 2.5 mm from s = 1.3, close to the
        // hand's 2.2 mm; the 12 mm blend hides the seam.
        float Skin(Vector3 p) => Smin(t.Body.Arm(p, s => 2.5f + 2.5f * Step(1.3f, 0.8f, s)), t.Body.HandField(p) - 2.2f, 12);
        var reach = hand.At(new(160, 0, 0));
        var shape = Mesher.Mesh(Skin, new(150, reach.Y - 70, -80), new(reach.X + 80, 1230, 90), 8, 2, 2).Cut(p => t.AlongArm(p) - 168, true).Hemmed(3);
        shape.Append(shape.Mirrored());
        var rig = Rigging.Of(false);
        return Sculpt.Worn(false, shape, rig.Hands(shape));
    }

    /// <summary>A thin sheet on the front of the plain shirt; what it shows is its material.</summary>
    public static Sculpt Print(bool male)
    {
        var t = new Tailor(male) { Off = Tops.Hanging(8, male ? 12 : 10, 890), Sleeve = s => 11 + 12 * s };
        // Lies 0.8 mm outside the shirt's field, so Off and Sleeve must match the shirt's. The cut
        // leaves a square 112 mm wide, from height 1066 to 1178, on the front only.
        var shape = Mesher.Mesh(p => t.Field(p) - 0.8f, new(-80, 1040, 20), new(80, 1200, 180), 11, 2, 5)
            .Cut(p => MathF.Min(56 - MathF.Abs(p.X), MathF.Min(56 - MathF.Abs(p.Y - 1122), p.Z - 30)));
        return t.Worn(shape);
    }
}
