/*
 * Lays chains on the torso and hangs pendants from them. Loop finds a closed path by feeling for
 * the body's surface, Links sweeps a tube along it, and Lowest gives the place for a pendant. The
 * finished shape goes through On, which binds it and adds a morph that brings it closer to the
 * woman's body.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Chains lie on the chest of either body, over whatever is worn.</summary>
internal static class Jewels
{
    /// <summary>
    /// Zero lies 13 mm outside whichever torso is further out, so one path clears both.
    /// </summary>
    private static float Chest(Vector3 p) => MathF.Min(Surface(Body.Man, p), Surface(Body.Woman, p)) - 13;

    private static float Surface(Body body, Vector3 p) => body.Torso(p);

    /// <summary>A loop that lies on both shoulders beside the neck and reaches down to a height in front.</summary>
    private static List<Vector3> Loop(float low, float wide, float apart)
    {
        // The loop's height at the nape and shoulders; from there it sinks to low in front.
        const float Root = 1262;
        // Half of it from the nape (-1) over the shoulder (0) to the lowest link (1).
        Vector3 At(float s)
        {
            // At s = -1 the point is in the middle behind, at 0 furthest out on the shoulder, and
            // at 1 in the middle in front, at height low.
            float turn = s * MathF.PI / 2, front = MathF.Max(0, MathF.Sin(turn));
            var from = new Vector3((wide + 12 * (1 - MathF.Abs(s))) * MathF.Cos(turn), Mix(Root, low, MathF.Pow(front, 1.5f)), -18);
            // The direction of search tips from back and up at the nape, over straight up on the
            // shoulder, to straight forwards from about s = 0.37.
            var lean = s < 0 ? MathF.Sin(turn) * 0.9f : MathF.Min(MathF.PI / 2, s * 4.2f);
            var outward = new Vector3(0, MathF.Cos(lean), MathF.Sin(lean));
            // Comes in from 240 mm outside in half-millimetre steps, so it meets the outer surface
            // first; it stops at 0 if it meets none.
            float far = 240;
            while (far > 0 && Chest(from + outward * far) > 0)
                far -= 0.5f;
            return from + outward * far;
        }
        var half = Enumerable.Range(0, 15).Select(i => At(-1 + i / 7f)).ToArray();
        // It closes where it runs straight, beside the collarbone.
        Vector3[] ring = [.. half, .. half[1..^1].Reverse().Select(Mirror)];
        // The ring has 28 points, 15 and 13 mirrored ones. Starting and ending at number 10 lets
        // the smoothing close there; the doubled last point is then dropped, because Sweep joins
        // the ends itself.
        var path = Strands.Smooth([.. ring[10..], .. ring[..11]], apart);
        path.RemoveAt(path.Count - 1);
        return path;
    }

    /// <summary>
    /// Thick and thin rings take turns, which gives the look of links: a radius of 3.4 becomes 4.25
    /// and 1.87.
    /// </summary>
    private static Shape Links(List<Vector3> path, float radius) =>
        Tube.Outwards(Tube.Sweep(path, i => radius * (i % 2 == 0 ? 1.25f : 0.55f), 5, true, 1, Strands.Outward));

    /// <summary>
    /// The field is centred on the pendant; size is half the box's edge and also sets the cells, so
    /// 22 gives about 3.1 mm.
    /// </summary>
    private static Shape Pendant(Vector3 at, Field shape, float size) =>
        Mesher.Mesh(p => shape(p - at), at - new Vector3(size), at + new Vector3(size), size / 7, 2, 1.5f);

    /// <summary>Made for the broader neck and shoulders; on hers it lies closer.</summary>
    private static Sculpt On(Shape shape)
    {
        var worn = Sculpt.Worn(false, shape, Rigging.Of(false).Clothes(shape));
        // Moves each point until it is as high over her torso as it was over the broader of the
        // two, so links keep their thickness. At 14 mm from his and 20 from hers, high is 1, and
        // the first step goes 20 - 13 - 1 = 6 mm inwards. Six rounds follow the curve of her body.
        var moves = shape.Points.Select(p =>
        {
            var high = Chest(p);
            var q = p;
            for (var i = 0; i < 6; i++)
                q -= Normal(Body.Woman.Torso, q, 8) * (Surface(Body.Woman, q) - 13 - high);
            return q - p;
        });
        return worn with { Morphs = [.. worn.Morphs, new Morph(Skins.OnHer, [.. moves])] };
    }

    /// <summary>
    /// Looks only at points in front; it throws if there are none.
    /// </summary>
    private static Vector3 Lowest(List<Vector3> path) => path.Where(p => p.Z > 0).MinBy(p => p.Y);

    public static Sculpt Single() => On(Links(Loop(1178, 74, 5.5f), 3.4f));

    public static Sculpt Deep()
    {
        var path = Loop(1092, 74, 5.5f);
        var shape = Links(path, 2.7f);
        // The smaller egg hollows the front by 3 mm without going through.
        shape.Append(Pendant(Lowest(path) + new Vector3(0, -14, 4), p => Smax(Egg(p, new(13, 17, 5)), -Egg(p - new Vector3(0, 0, 5), new(7, 10, 3)), 2), 22));
        return On(shape);
    }

    public static Sculpt Several()
    {
        // The deeper a chain hangs, the wider and thicker it is, which keeps the three apart.
        var shape = Links(Loop(1208, 72, 5.5f), 2.8f);
        shape.Append(Links(Loop(1164, 75, 5.5f), 3.0f));
        shape.Append(Links(Loop(1112, 78, 5.5f), 3.3f));
        return On(shape);
    }

    public static Sculpt Pearls()
    {
        var path = Loop(1204, 72, 13.5f);
        var shape = new Shape();
        foreach (var p in path)
        {
            // Pearls grow from a radius of 6.2 at height 1300 to 7.4 at 1204. With 13.5 mm between
            // centres, those in front touch.
            var size = 6.2f + 1.2f * Step(1300, 1204, p.Y);
            shape.Append(Mesher.Mesh(q => Vector3.Distance(q, p) - size, p - new Vector3(size + 4), p + new Vector3(size + 4), 5.2f, 1));
        }
        return On(shape);
    }

    /// <summary>A heavy chain with the company's three letters.</summary>
    public static Sculpt Letters()
    {
        var path = Loop(1140, 76, 6.5f);
        var shape = Links(path, 4.2f);
        var at = Lowest(path) + new Vector3(0, -22, 5);
        float Stroke(Vector3 p, float ax, float ay, float bx, float by) => Cone(p, new(ax, ay, 0), new(bx, by, 0), 3.6f, 3.6f);
        float Word(Vector3 p)
        {
            var k = MathF.Min(Stroke(p, -30, 14, -30, -14), MathF.Min(Stroke(p, -30, 0, -15, 14), Stroke(p, -27, 2, -15, -14)));
            var e = MathF.Min(MathF.Min(Stroke(p, -6, 14, -6, -14), Stroke(p, -6, 14, 7, 14)), MathF.Min(Stroke(p, -6, 0, 5, 0), Stroke(p, -6, -14, 7, -14)));
            var l = MathF.Min(Stroke(p, 17, 14, 17, -14), Stroke(p, 17, -14, 30, -14));
            // Its underside at 16.6 overlaps the letters' tops at 17.6, which holds all three
            // together. With the word 22 mm below the lowest link, the plate meets the chain.
            var plate = Box(p - new Vector3(0, 19, -1), new(34, 2.4f, 2.4f), 1.5f);
            return MathF.Min(MathF.Min(k, e), MathF.Min(l, plate));
        }
        shape.Append(Mesher.Mesh(p => Word(p - at), at - new Vector3(42, 26, 12), at + new Vector3(42, 30, 12), 3.4f, 2, 1.5f));
        return On(shape);
    }
}
