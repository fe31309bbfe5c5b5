/*
 * Builds hair of many small, plaited or wound pieces in two ways. Coils and FlatTop mesh a
 * distance field and Rows raises ridges on a scalp cap; these rewrite light and detail point by
 * point and return a Shape. Corded and Ringlets lay paths over the scalp, let Hang lengthen them
 * downwards, and add the cords or curls to the Strands they are given, with a Scalp.Cap beneath.
 * Random numbers come from seeds, so equal arguments repeat the same hair.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Coils, locs, braids and ringlets.</summary>
internal static partial class Styles
{
    /// <summary>Small balls on an egg: tight curls.</summary>
    public static Shape Coils(Vector3 centre, Vector3 radii, int count, float ball, float cell, Func<Vector3, bool>? keep = null, int seed = 5)
    {
        var random = new Random(seed);
        var balls = new List<Vector3>();
        for (var i = 0; i < count; i++)
        {
            // Evenly spread over a sphere, a little shaken.
            float y = 1 - 2 * (i + 0.5f) / count, a = i * 2.39996f, r = MathF.Sqrt(1 - y * y);
            // y falls in equal steps while a turns by the golden angle. With count 4, y is 0.75,
            // 0.25, -0.25 and -0.75, so no ball sits on a pole. The shake is drawn before keep is
            // asked, so another filter leaves the remaining balls where they were.
            var p = centre + new Vector3(MathF.Cos(a) * r, y, MathF.Sin(a) * r) * radii * (0.96f + 0.08f * random.NextSingle());
            if (keep?.Invoke(p) ?? true)
                balls.Add(p);
        }
        // A ball is listed in its own cell and the 26 around it, so a point finds the balls nearer
        // than 40 by looking in one cell. A ball at X 75 lies in cell 1 and is listed in 0 to 2.
        // Ball radius plus blend has to stay below Cell, or the field jumps at cell borders.
        var near = new Dictionary<(int, int, int), List<Vector3>>();
        const float Cell = 40;
        foreach (var b in balls)
        {
            for (var x = -1; x <= 1; x++)
            {
                for (var y = -1; y <= 1; y++)
                {
                    for (var z = -1; z <= 1; z++)
                    {
                        var key = ((int)MathF.Floor(b.X / Cell) + x, (int)MathF.Floor(b.Y / Cell) + y, (int)MathF.Floor(b.Z / Cell) + z);
                        if (!near.TryGetValue(key, out var list))
                            near[key] = list = [];
                        list.Add(b);
                    }
                }
            }
        }

        float Field(Vector3 p)
        {
            var d = Egg(p - centre, radii - new Vector3(ball * 0.3f));
            if (near.TryGetValue(((int)MathF.Floor(p.X / Cell), (int)MathF.Floor(p.Y / Cell), (int)MathF.Floor(p.Z / Cell)), out var list))
            {
                foreach (var b in list)
                    d = Smin(d, Vector3.Distance(p, b) - ball, 6);
            }
            // The face stays free.
            return Smax(d, -Egg(p - Body.HeadCentre - new Vector3(0, -52, 128), new(84, 122, 116)), 14);
        }
        // Ball centres reach at most 1.04 of radii. With a radius of 100 and balls of 20 the
        // surface ends near 124, inside a box of 132; the smaller the balls, the thinner this
        // margin.
        var far = radii + new Vector3(ball * 1.6f);
        var shape = Mesher.Mesh(Field, centre - far, centre + far, cell, 1);
        for (var i = 0; i < shape.Points.Count; i++)
        {
            // Each ball keeps some of its own roundness, the whole keeps one side of shadow.
            shape.Normals[i] = Vector3.Normalize(Vector3.Lerp(shape.Normals[i], Vector3.Normalize((shape.Points[i] - centre) / radii), 0.45f));
            shape.Light[i] = Mix(0.5f, 1, shape.Light[i]);
            shape.Detail[i] = Vector2.Zero;
        }
        return shape;
    }

    /// <summary>
    /// Clears the detail in place and returns the same shape, so that a fresh mesh can pass through
    /// it on the way to Append, as in Bun.
    /// </summary>
    public static Shape Detailed(Shape shape)
    {
        for (var i = 0; i < shape.Points.Count; i++)
            shape.Detail[i] = Vector2.Zero;
        return shape;
    }

    /// <summary>Cords hung as combed hair is: locs and braids.</summary>
    public static void Corded(Strands hair, float length, float radius, bool plait,
        int side = 9, int layers = 2, float spread = 126, int seed = 6, float front = 1)
    {
        var random = new Random(seed);
        hair.Sides((s, _) =>
        {
            for (var layer = 0; layer < layers; layer++)
            {
                for (var i = 0; i < side; i++)
                {
                    // Layer 1 stands half a place on, between the cords of layer 0. With side 9
                    // its last u would be 8.5 / 8, past the back of the head, and is skipped. side
                    // has to be at least 2, since side - 1 divides.
                    var u = (i + 0.5f * layer) / (side - 1f);
                    if (u > 1)
                        continue;
                    var lift = 8 + radius + 9 * layer;
                    var path = new List<Vector3>
                    {
                        Scalp.At(Mix(2, 120, u), Mix(39, 88, MathF.Sqrt(u)), lift - 9),
                        Scalp.At(Mix(24, 150, u), Mix(41, 62, u), lift),
                        Scalp.At(Mix(46, 168, u), Mix(29, 36, u), lift),
                        Scalp.At(Mix(64, 177, u), 6, lift),
                    };
                    // Hang goes on from the last point of path, so the scalp points must be there
                    // first. front scales the length at the face and fades out by u 0.4: length
                    // 600 with front 0.5 gives 300 at u 0, or 270 to 330 once shaken.
                    Hang(path, Mix(67, 178, u), spread + 6 * layer,
                        length * Mix(front, 1, Step(0, 0.4f, u)) * (layer == 0 ? 1 : 0.86f) * (0.9f + 0.2f * random.NextSingle()));
                    s.Cord(path, radius, plait);
                }
            }
        });
        hair.Shape.Append(Scalp.Cap(8));
    }

    /// <summary>Wound locks instead of straight ones.</summary>
    public static void Ringlets(Strands hair, float length, float radius = 13, float turn = 42, int side = 8, int layers = 2, float width = 17)
    {
        hair.Sides((s, sign) =>
        {
            for (var layer = 0; layer < layers; layer++)
            {
                for (var i = 0; i < side; i++)
                {
                    var u = (i + 0.5f * layer) / (side - 1f);
                    if (u > 1)
                        continue;
                    var path = new List<Vector3>
                    {
                        Scalp.At(Mix(4, 120, u), Mix(40, 88, MathF.Sqrt(u)), 4),
                        Scalp.At(Mix(24, 150, u), Mix(43, 62, u), 17 + 8 * layer),
                        Scalp.At(Mix(48, 168, u), Mix(29, 36, u), 20 + 8 * layer),
                        Scalp.At(Mix(65, 177, u), 6, 21 + 8 * layer),
                    };
                    Hang(path, Mix(68, 178, u), 136 + 8 * layer, length * (layer == 0 ? 1 : 0.7f));
                    s.Curl(path, radius, turn, width, u * 9 + layer * 2 + sign);
                }
            }
        });
        // A straight layer below closes the gaps between the curls.
        hair.Sides((s, _) => CombedSide(s, new(length * 0.62f, Layers: 1, Locks: 8, Radius: 112, Lift: 7, Width: 42)));
        hair.Shape.Append(Scalp.Cap(11));
    }

    /// <summary>Rows plaited close to the head, straight back.</summary>
    public static Shape Rows(float deep = 7, float apart = 17)
    {
        float Ridge(Vector3 p)
        {
            var q = p - Body.HeadCentre;
            // The valleys lie where q.X is a multiple of apart, so the rows run from front to
            // back. knot swells them between 0.72 and 1 of their height, and the Step below
            // flattens them towards the hairline.
            float row = MathF.Abs(MathF.Sin(q.X / apart * MathF.PI + 0.001f)), knot = 0.72f + 0.28f * MathF.Abs(MathF.Sin((q.Z + q.Y * 0.4f) / 9));
            return deep * row * knot * Step(4, 22, Scalp.Grows(p));
        }
        var shape = Scalp.Cap(3, 0, 7, Ridge);
        for (var i = 0; i < shape.Points.Count; i++)
        {
            // A sine like the one in Ridge darkens the valleys: light is 0.35 at X 0 and full a
            // quarter of apart further on, where the sine is 0.71.
            var row = MathF.Abs(MathF.Sin((shape.Points[i].X) / apart * MathF.PI));
            shape.Light[i] = Mix(0.35f, 1, Step(0.2f, 0.6f, row));
            shape.Detail[i] = Vector2.Zero;
        }
        return shape;
    }

    private static Vector3 Each(Vector3 v, Func<float, float> f) => new(f(v.X), f(v.Y), f(v.Z));

    /// <summary>Straight sides, flat on top.</summary>
    public static Shape FlatTop(float high)
    {
        float Block(Vector3 p)
        {
            var q = p - Body.HeadCentre;
            var box = Box(q - new Vector3(0, 40 + high / 2, -4), new(102 + 0.08f * high, 110 + high / 2, 104 + 0.06f * high), 70);
            // 62 - q.Y is positive below that height, which takes the lower part of the box away.
            // From there down the skull, swollen by 4, carries the hair and blends into the block.
            return Smin(Scalp.Skull(p) - 4, Smax(box, 62 - q.Y, 12), 14);
        }
        // The bounds are fixed and do not grow with high, so the block has to end below Y 1800.
        var shape = Mesher.Mesh(Block, new(-170, 1400, -170), new(170, 1800, 170), 7, 2, 6).Cut(p => Scalp.Grows(p) - 2);
        for (var i = 0; i < shape.Points.Count; i++)
        {
            // Curls too tight to stand out of the block: their shade alone.
            var (sin, cos) = (Each(shape.Points[i] / 5.2f, MathF.Sin), Each(shape.Points[i] / 5.2f, MathF.Cos));
            // This wave repeats about every 33 units, 2 pi times 5.2. Through the Min it can only
            // darken, by 9 percent at most.
            var curl = sin.X * cos.Y + sin.Y * cos.Z + sin.Z * cos.X;
            shape.Light[i] = MathF.Min(shape.Light[i], Mix(0.91f, 1, Step(-0.7f, 0.5f, curl)));
            shape.Detail[i] = Vector2.Zero;
        }
        return shape;
    }
}
