/*
 * Models headwear as distance fields or swept tubes and hands it to Wear, which binds it to the
 * head. Fields here take positions relative to the head's centre, and Make moves them into body
 * space; points added by hand add h themselves. Both hats share Brim as their lower line and Skull
 * as the form they must clear.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Hats, glasses and headphones. They sit over hair, which tucks itself in under a hat.</summary>
internal static class HeadWear
{
    /// <summary>
    /// Origin of the local coordinates: subtract it to enter a field, add it to place a point on
    /// the body.
    /// </summary>
    private static readonly Vector3 h = Body.HeadCentre;

    /// <summary>
    /// The corners low and high are relative to the head's centre too, and must enclose the whole
    /// form with some room around it.
    /// </summary>
    private static Shape Make(Field f, Vector3 low, Vector3 high, float cell, int rounds = 2) => Mesher.Mesh(p => f(p - h), h + low, h + high, cell, rounds, 3);

    private static Sculpt Wear(Shape shape) => Sculpt.On("Head", shape);

    /// <summary>The line round the head on which hats sit: lower behind.</summary>
    public static float Brim(Vector3 fromCentre) => 62 + 0.26f * fromCentre.Z;

    /// <summary>
    /// Scalp.Skull takes body positions, so the centre is added back.
    /// </summary>
    private static float Skull(Vector3 q) => Scalp.Skull(q + h);

    public static Sculpt Santa()
    {
        float Cap(Vector3 q)
        {
            // A shell 30 mm off the skull, closed below at 4 mm above the brim line. The later cut
            // at 12 mm takes that floor away and leaves the cap open.
            var d = Smax(Skull(q) - 30, Brim(q) + 4 - q.Y, 8);
            // The tip folds over to one side.
            d = Smin(d, Cone(q, new(0, 120, -16), new(46, 214, -34), 100, 46), 30);
            return Smin(d, Cone(q, new(46, 214, -34), new(122, 178, -44), 46, 20), 26);
        }
        var shape = Make(Cap, new(-170, 20, -190), new(190, 300, 170), 13).Cut(p => p.Y - h.Y - Brim(p - h) - 12);
        // Fur and ball are told from the cap by Edge alone: the cap gets 255, far from a hem, and
        // the white parts get 6. It has to happen before they are appended, while each is still a
        // shape of its own.
        for (var i = 0; i < shape.Edge.Count; i++)
            shape.Edge[i] = 255;
        // White is what lies near a hem.
        float Fur(Vector3 q) => Smax(Skull(q) - 42 - 2.5f * MathF.Sin(MathF.Atan2(q.X, q.Z) * 22), MathF.Abs(q.Y - Brim(q) - 12) - 19, 18);
        // Sits just past the end of the folded tip, with bumps of up to 2 mm on a radius of 25.
        float Ball(Vector3 q) => Vector3.Distance(q, new(134, 160, -46)) - 25 + 2 * MathF.Sin(q.X * 0.4f) * MathF.Sin(q.Y * 0.4f);
        foreach (var part in new[] { Make(Fur, new(-180, -10, -190), new(180, 150, 180), 11), Make(Ball, new(98, 122, -84), new(172, 198, -8), 8) })
        {
            for (var i = 0; i < part.Edge.Count; i++)
                part.Edge[i] = 6;
            shape.Append(part);
        }
        return Wear(shape);
    }

    /// <summary>Crown, dent and a brim that curls up at the sides; slot 1 is the band.</summary>
    public static Sculpt Brimmed(float crown, float brim, float curl, float dent, bool band = true)
    {
        float Crown(Vector3 q)
        {
            // The egg gives the outline, and the skull grown by 32 mm fills in wherever the egg
            // would run too close to the head.
            var d = Egg(q - new Vector3(0, 70, -10), new(141, crown, 146));
            d = Smin(d, Smax(Skull(q) - 32, 40 - q.Y, 10), 20);
            // The dent's egg is centred 8 mm above the crown's top, so it reaches dent - 8 mm down
            // before rounding: a dent of 30 goes 22 mm deep.
            d = Smax(d, -Egg(q - new Vector3(0, 70 + crown + 8, -6), new(20, dent, 92)), 26);
            // The dent ends above the hair.
            d = Smin(d, Smax(Skull(q) - 25, 60 - q.Y, 10), 6);
            return Smax(d, Brim(q) - q.Y, 8);
        }
        // The egg's top is at 70 + crown, so the box leaves 20 mm above it.
        var shape = Make(Crown, new(-190, 0, -210), new(190, 90 + crown, 190), 13);
        shape.Append(Rim(141, brim, curl));
        if (!band)
            return Wear(shape);
        // Stands 3.5 mm off the crown and runs from 2 to 32 mm above the brim line.
        float Ribbon(Vector3 q) => Smax(Crown(q) - 3.5f, MathF.Abs(q.Y - Brim(q) - 17) - 15, 3);
        shape.Append(Make(Ribbon, new(-170, 20, -180), new(170, 150, 170), 7), 1);
        return Wear(shape);
    }

    /// <summary>A brim's two faces, from under the crown outwards.</summary>
    private static Shape Rim(float inner, float wide, float curl)
    {
        const int Around = 44, Out = 7;
        var shape = new Shape();
        // At t = 0 the radius is 16 mm less than inner, hidden in the crown; at t = 1 it is inner
        // + wide.
        Vector3 At(int i, float t, float thick)
        {
            float a = MathF.Tau * i / Around, r = inner - 16 + (wide + 16) * t;
            var q = new Vector3(MathF.Sin(a) * r, 0, MathF.Cos(a) * r * 1.05f - 8);
            // The curl starts 96 mm to the side, reaches its full height at 206 and stops growing
            // at 1.69 times that, from 239 on. Front and back dip by up to 9 mm.
            var rise = curl * MathF.Pow(Math.Clamp((MathF.Abs(q.X) - 96) / 110, 0, 1.3f), 2) - 9 * Step(120, 230, MathF.Abs(q.Z));
            // Only the outermost ring is thinned, from 4.5 to about 1.6 mm on either side, which
            // tapers the edge.
            return q with { Y = Brim(q) + rise + thick * (t > 0.99f ? 0.35f : 1) };
        }
        // The upper face comes first, then the lower one with its quads wound the other way, so
        // that both look outwards.
        foreach (var thick in new[] { 4.5f, -4.5f })
        {
            var from = shape.Points.Count;
            for (var i = 0; i < Around; i++)
            {
                for (var j = 0; j <= Out; j++)
                    shape.Add(h + At(i, j / (float)Out, thick));
            }

            for (var i = 0; i < Around; i++)
            {
                for (var j = 0; j < Out; j++)
                {
                    // Each spoke holds Out + 1 = 8 points, and the modulo joins the last spoke to
                    // the first.
                    int a = from + i * (Out + 1) + j, b = from + (i + 1) % Around * (Out + 1) + j;
                    if (thick > 0)
                        shape.Quad(a, a + 1, b + 1, b);
                    else
                        shape.Quad(a, b, b + 1, a + 1);
                }
            }
        }
        // Both faces have the same layout, so adding 44 * 8 = 352 leads from an upper point to the
        // one below it. Only the outer edge is joined; the inner one stays open under the crown.
        var half = Around * (Out + 1);
        for (var i = 0; i < Around; i++)
        {
            int a = i * (Out + 1) + Out, b = (i + 1) % Around * (Out + 1) + Out;
            shape.Quad(a, a + half, b + half, b);
        }
        return shape.Faceted();
    }

    public static Sculpt Glasses(bool areClear)
    {
        // Measured from the face at the height of the eyes, so the glasses follow the face if that
        // changes.
        var front = Features.Lay(0, -21, 0).Z - h.Z + 15;
        // Bends the front back towards the temples: about 7 mm at x = 48 and 19 mm at x = 80.
        float Depth(float x) => front - 0.0030f * x * x;
        float Frame(Vector3 q)
        {
            // Folding x onto the positive side gives both halves of the frame from one set of
            // cones.
            var x = MathF.Abs(q.X);
            var s = q with { X = x };
            var bridge = Cone(s, new(0, -13, Depth(0)), new(18, -13, Depth(18)), 3, 3);
            var side = Cone(s, new(80, -12, Depth(80)), new(113, -14, 6), 3.2f, 3);
            return MathF.Min(bridge, MathF.Min(side, Cone(s, new(113, -14, 6), new(111, -32, -26), 3, 2.8f)));
        }
        const int Corners = 28;
        // A rounded square, narrower below.
        Vector3 Lens(int corner, float r, float z = 0)
        {
            // The power of 0.55 pushes a circle out towards a square. Corner 0 has c = 1 and n =
            // 0, so with r = 1 it lies at x = 48 + 33 = 81; the opposite corner is at 15.
            float a = MathF.Tau * corner / Corners, c = MathF.Cos(a), n = MathF.Sin(a);
            float x = MathF.Sign(c) * MathF.Pow(MathF.Abs(c), 0.55f) * 33 * (1 - 0.10f * MathF.Max(0, -n)) * r,
                y = MathF.Sign(n) * MathF.Pow(MathF.Abs(n), 0.55f) * 23 * r;
            return h + new Vector3(48 + x, -22 + y, Depth(48 + x) + z);
        }
        var shape = Make(Frame, new(-132, -60, -44), new(132, 14, 150), 4.6f);
        // Clear glasses have rims only, with no surface in them, and leave here.
        if (areClear)
        {
            var rim = Tube.Outwards(Tube.Sweep([.. Enumerable.Range(0, Corners).Select(corner => Lens(corner, 1))], _ => 2.7f, closed: true));
            shape.Append(rim);
            shape.Append(rim.Mirrored());
            return Wear(shape);
        }
        // Dark lenses are solid: a front and a back face of four rings each, ring 0 being all one
        // point in the middle.
        var lens = new Shape();
        foreach (var z in new[] { 2.4f, -1.5f })
        {
            // The outer ring takes 60% of the depth, so the lens gets thinner towards its edge.
            for (var ring = 0; ring <= 3; ring++)
            {
                for (var i = 0; i < Corners; i++)
                    lens.Add(Lens(i, ring / 3f, ring == 3 ? z * 0.6f : z));
            }
        }

        for (var side = 0; side < 2; side++)
        {
            for (var ring = 0; ring < 3; ring++)
            {
                for (var i = 0; i < Corners; i++)
                {
                    // A face has 4 * Corners = 112 points, so side picks the face, ring the circle
                    // and i the corner.
                    int a = side * 4 * Corners + ring * Corners + i, b = side * 4 * Corners + ring * Corners + (i + 1) % Corners;
                    if (side == 0)
                        lens.Quad(a, a + Corners, b + Corners, b);
                    else
                        lens.Quad(a, b, b + Corners, a + Corners);
                }
            }
        }

        for (var i = 0; i < Corners; i++)
        {
            // Closes the gap between the outer rings of the two faces.
            int a = 3 * Corners + i, b = 3 * Corners + (i + 1) % Corners;
            lens.Quad(a, a + 4 * Corners, b + 4 * Corners, b);
        }
        // The innermost quads have two corners in the same middle point. The triangle without area
        // that each yields has to go before Faceted works on the shape.
        lens.Triangles.RemoveAll(t => lens.Points[t.A] == lens.Points[t.B] || lens.Points[t.B] == lens.Points[t.C] || lens.Points[t.C] == lens.Points[t.A]);
        lens.Faceted();
        shape.Append(lens);
        shape.Append(lens.Mirrored());
        return Wear(shape);
    }

    public static Sculpt Headphones(bool cat)
    {
        const float Wide = 137, High = 158;
        // Slightly more than half a turn, so the bow's ends dip below its centre towards the cups.
        var arc = Tube.Circle(h + new Vector3(0, -4, -8), new(Wide, 0, 0), new(0, High + 6, 0), 26, -0.05f, MathF.PI + 0.05f);
        // Taking up as the direction from the head's centre turns the flattened side to the head:
        // 8 mm wide but 4.8 mm thick.
        var shape = Tube.Outwards(Tube.Sweep(arc, _ => 8, 7, false, 0.6f, p => p - h));
        foreach (var side in new[] { 1, -1 })
        {
            var at = new Vector3(side * (Wide - 3), -22, -8);
            float Cup(Vector3 q)
            {
                var s = q - at;
                // Weighting height by 0.86 makes the cup a little taller than it is deep.
                var r = MathF.Sqrt(s.Y * s.Y * 0.86f + s.Z * s.Z);
                // Adding to a distance moves the surface inwards, so the bell cuts a ring-shaped
                // groove at a radius of 22.
                return Smax(r - 34, MathF.Abs(s.X) - 13, 8) + 2.5f * Bell(r, 22, 5);
            }
            shape.Append(Make(Cup, at - new Vector3(24, 46, 44), at + new Vector3(24, 46, 44), 7));
            if (!cat)
                continue;
            var ear = new Vector3(side * 74, High - 24, -8);
            float Ear(Vector3 q)
            {
                var s = q - ear;
                // The half width falls from 31 mm at the base to about 2.5 mm at the top, 46 mm
                // up, which makes the ear pointed.
                var wide = 31 - 0.62f * MathF.Max(0, s.Y);
                return Smax(Smax(MathF.Abs(s.X - side * 0.18f * s.Y) - wide, MathF.Abs(s.Z) - 7, 5), MathF.Max(-14 - s.Y, s.Y - 46), 5) * 0.85f;
            }
            shape.Append(Make(Ear, ear - new Vector3(48, 26, 18), ear + new Vector3(48, 60, 18), 6));
        }
        return Wear(shape);
    }

    /// <summary>A singer's headset: a thin bow behind the head and a microphone at the cheek.</summary>
    public static Sculpt Headset()
    {
        var bow = new List<Vector3>();
        for (var i = 0; i <= 24; i++)
        {
            // Runs from 76 to 284 degrees, with 180 straight behind, so the bow leaves the face
            // free and ends at both sides.
            var a = MathF.PI * (0.42f + 1.16f * i / 24);
            bow.Add(h + new Vector3(MathF.Sin(a) * 124, -12 - 10 * MathF.Cos(a), MathF.Cos(a) * 126 - 4));
        }
        var shape = Tube.Outwards(Tube.Sweep(bow, _ => 3.2f, 6));
        // Laid on the face's surface, so the microphone and the end of the boom keep to the cheek.
        var mouth = Features.Lay(42, -88, 15);
        var boom = Strands.Smooth([h + new Vector3(121, -20, 18), h + new Vector3(116, -46, 56), Features.Lay(74, -78, 17), mouth], 9);
        shape.Append(Tube.Outwards(Tube.Sweep(boom, _ => 2.6f, 6)));
        shape.Append(Mesher.Mesh(p => Egg(p - mouth, new(11, 9, 9)), mouth - new Vector3(17), mouth + new Vector3(17), 4.5f, 1));
        var pad = h + new Vector3(119, -16, 8);
        shape.Append(Mesher.Mesh(p => Egg(p - pad, new(8, 17, 17)), pad - new Vector3(24), pad + new Vector3(24), 6, 1));
        return Wear(shape);
    }
}
