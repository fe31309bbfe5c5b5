/*
 * Models microphones, a stand, a bass and its strap. Microphone is shared by Hand and Stand, which
 * only place it differently. Bass and Strap share the point guitar, and Forwards tells how far a
 * body build pushes the bass out, so hands can follow by the same amount. Each public method that
 * makes a thing binds it: to a hand, the spine, the armature or the clothed body.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

internal static class Instruments
{
    /// <summary>Slot 0 is the grip, slot 1 the head's mesh. It lies across the palm.</summary>
    private static Shape Microphone(Vector3 from, Vector3 along)
    {
        // Counts millimetres from the held point towards the head, so along must have length 1.
        Vector3 At(float t) => from + along * t;
        var shape = new Shape();
        // The grip runs from -78 to 60 and ends in a collar of radius 16. The ball round 78
        // reaches back to 55, so the two overlap without a gap.
        float Grip(Vector3 p) => Smin(Cone(p, At(-78), At(52), 9.5f, 13), Cone(p, At(52), At(60), 16, 16), 4);
        // The direction is free, so the box is built from the smaller and larger coordinates of
        // both ends. The 26 mm of room covers the ball, which ends at 101.
        var low = Vector3.Min(At(-100), At(90)) - new Vector3(26);
        var high = Vector3.Max(At(-100), At(90)) + new Vector3(26);
        shape.Append(Mesher.Mesh(Grip, low, high, 7, 2, 3), 0);
        float Ball(Vector3 p) => Vector3.Distance(p, At(78)) - 23;
        shape.Append(Mesher.Mesh(Ball, low, high, 7, 2, 3), 1);
        return shape;
    }

    public static Sculpt Hand(bool left)
    {
        // The hand's points are those of the left one; for the right hand the finished shape is
        // mirrored.
        var hand = Body.Woman.Hand;
        var shape = Microphone(hand.At(new(62, 6, 19)), hand.Thumb);
        return Sculpt.On(left ? "LeftHand" : "RightHand", left ? shape : shape.Mirrored());
    }

    /// <summary>A stand before the singer; it doesn't move with her.</summary>
    public static Sculpt Stand(bool empty)
    {
        var foot = new Vector3(0, 0, 300);
        float Metal(Vector3 p)
        {
            // A foot plate of radius 120, from the floor up to 16 mm.
            var round = Smax(MathF.Sqrt(p.X * p.X + (p.Z - 300) * (p.Z - 300)) - 120, MathF.Abs(p.Y - 8) - 8, 5);
            var pole = Cone(p, foot, foot + new Vector3(0, 1268, 0), 9, 9);
            return MathF.Min(MathF.Min(round, pole), MathF.Min(Cone(p, foot + new Vector3(0, 700, 0), foot + new Vector3(0, 790, 0), 14, 14),
                Cone(p, foot + new Vector3(0, 1268, 0), foot + new Vector3(0, 1296, -34), 11, 14)));
        }
        var shape = new Shape();
        shape.Append(Mesher.Mesh(Metal, new(-140, -10, 160), new(140, 1330, 440), 10, 2, 3), 0);
        // Points up and back towards the singer; it is left off when the stand is empty, and the
        // clip stays.
        var mic = Microphone(foot + new Vector3(0, 1330, -70), Vector3.Normalize(new Vector3(0, 0.55f, -0.83f)));
        if (!empty)
            shape.Append(mic);
        return Sculpt.On("Armature", shape);
    }

    /// <summary>
    /// Middle of the bass's body and origin of its own coordinates; its height is also where
    /// Forwards measures the belly.
    /// </summary>
    private static readonly Vector3 guitar = new(-24, 968, 148);

    /// <summary>A belly pushes the bass forwards, and the hands on it.</summary>
    public static float Forwards(Build build) => new[] { Body.Man, Body.Woman }.Max(body => build.Move(body, guitar with { Z = body.Front[guitar.Y] }).Z);

    /// <summary>Across the belly, neck to the left and up: slots body, neck and metal.</summary>
    public static Sculpt Bass()
    {
        // This and up are at right angles (0.93 * -0.36 + 0.36 * 0.93 = 0), so In only turns and
        // shifts, and lengths stay millimetres. Changing one means changing the other.
        var along = Vector3.Normalize(new Vector3(0.93f, 0.36f, 0.05f));
        var up = Vector3.Normalize(new Vector3(-0.36f, 0.93f, 0));
        var front = Vector3.Cross(along, up);
        Vector3 In(Vector3 p) => new(Vector3.Dot(p - guitar, along), Vector3.Dot(p - guitar, up), Vector3.Dot(p - guitar, front));
        // A round column without end along the depth; Wood cuts it to 34 mm at its last step.
        float Flat(Vector3 q, float x, float y, float r) => MathF.Sqrt((q.X - x) * (q.X - x) + (q.Y - y) * (q.Y - y)) - r;
        float Wood(Vector3 p)
        {
            var q = In(p);
            // Two rounds melt into a waisted body, two small ones add the horns, and a last one is
            // carved away beside the neck.
            var d = Smin(Flat(q, -96, 0, 92), Flat(q, 22, 2, 70), 70);
            d = Smin(d, Flat(q, 96, 62, 22), 44);
            d = Smin(d, Flat(q, 76, -54, 20), 36);
            d = Smax(d, -Flat(q, 128, 4, 44), 20);
            return Smax(d, MathF.Abs(q.Z) - 17, 7);
        }
        float Neck(Vector3 p)
        {
            var q = In(p);
            // The half width tapers from 17 mm to about 11.5 at the far end. The top lies at 17 +
            // 8 = 25, just under frets and strings.
            var neck = Box(q - new Vector3(300, 0, 17), new(262, 17 - 0.012f * MathF.Max(0, q.X - 100), 8), 5);
            var head = Smin(Box(q - new Vector3(606, 8, 13), new(52, 26, 6), 8), Box(q - new Vector3(560, 0, 14), new(20, 16, 6), 4), 12);
            return MathF.Min(neck, head);
        }
        float Metal(Vector3 p)
        {
            var q = In(p);
            var d = Box(q - new Vector3(-128, 0, 20), new(14, 30, 5), 2);
            d = MathF.Min(d, MathF.Min(Box(q - new Vector3(-58, 0, 19), new(11, 30, 4), 2), Box(q - new Vector3(0, 0, 19), new(11, 30, 4), 2)));
            // Four tuning pegs along the head, 22 mm apart.
            for (var i = 0; i < 4; i++)
                d = MathF.Min(d, Cone(q, new(572 + i * 22, 30, 13), new(572 + i * 22, 46, 13), 4, 6));
            return d;
        }
        // One box in body space for all three parts, so it has to hold the slanted bass from end
        // to end. The finer the part, the smaller its cells.
        var low = new Vector3(-300, 780, 60);
        var high = new Vector3(680, 1330, 260);
        var shape = new Shape();
        shape.Append(Mesher.Mesh(Wood, low, high, 11, 2, 3), 0);
        shape.Append(Mesher.Mesh(Neck, low, high, 9, 2, 3), 1);
        shape.Append(Mesher.Mesh(Metal, low, high, 5, 1, 2), 2);
        // Strings and frets are too thin for a body of their own.
        void Strip(Vector2 from, Vector2 to, float wide, float high)
        {
            // At right angles to the strip and half its width long, which gives the four corners.
            var aside = Vector2.Normalize(new(from.Y - to.Y, to.X - from.X)) * wide / 2;
            int Corner(Vector2 at) => shape.Add(guitar + along * at.X + up * at.Y + front * high, front);
            shape.Quad(Corner(from - aside), Corner(to - aside), Corner(to + aside), Corner(from + aside), 2);
        }
        // Each fret shortens the string of 700 by a twelfth root of two: fret 0 lies at 566 and
        // fret 12, half the length on, at 216.
        for (var i = 0; i < 15; i++)
        {
            var x = 566 - 700 * (1 - MathF.Pow(2, -i / 12f));
            Strip(new(x, 14), new(x, -14), 2.2f, 26);
        }
        // The strings draw together from 9 mm apart at the bridge to 6.6 at the head, and lie 2 mm
        // over the frets.
        for (var i = 0; i < 4; i++)
            Strip(new(-120, (i - 1.5f) * 9), new(572, (i - 1.5f) * 6.6f), 1.8f, 28);
        // For each build the whole bass moves forwards as one, without bending. A negative value
        // counts as 0, so no build draws it back into the body.
        return Sculpt.On("Spine", shape, false,
            [.. Build.All.Select(b => new Morph(b.Name, [.. shape.Points.Select(_ => new Vector3(0, 0, MathF.Max(0, Forwards(b))))]))]);
    }

    /// <summary>Over the left shoulder, down to both ends of the bass.</summary>
    public static Sculpt Strap(bool male)
    {
        var body = Body.Of(male);
        float Cloth(Vector3 p) => MathF.Min(body.Torso(p) - 25, Egg(p - guitar, new(60, 40, 20)) + 20);
        // A plane through shoulder, breast and hip cuts the strap out of the body's shape.
        var normal = Vector3.Normalize(new Vector3(0.86f, -0.51f, 0.02f));
        // The band reaches 19 mm to either side of the plane through this point. The plane crosses
        // the whole torso, so front and back of the strap come from one cut, which ends at height
        // 940.
        var through = new Vector3(66, 1290, 0);
        var shape = Mesher.Mesh(Cloth, new(-230, 860, -190), new(230, 1400, 220), 11, 2, 5)
            .Cut(p => MathF.Min(19 - MathF.Abs(Vector3.Dot(p - through, normal)), p.Y - 940), true).Hemmed(3);
        return Sculpt.Worn(male, shape, Rigging.Of(male).Clothes(shape));
    }
}
