/*
 * Decides how strongly each bone holds each point of skin, clothes and hands. The constructor
 * meshes the body, gives each point one bone by Nearest, blurs those weights along the surface and
 * sorts the points into a grid. Skin, Clothes and Hands then look up new points with Mean, which
 * blends nearby body points, change the blend where needed and let Best cut it to four bones. One
 * instance per sex is built on first use and shared; after the constructor nothing writes to its
 * weights.
 */
using System.Numerics;

namespace KEL.Figures;

/// <summary>
/// A to D are bone numbers in the order of Skeleton.Bones, strongest first, and Weights follow the
/// same order with a sum of one. An unused place holds bone 0 with weight 0.
/// </summary>
internal readonly record struct Hold(int A, int B, int C, int D, Vector4 Weights);

/// <summary>Which bones move a point. Skin and clothes ask the same body, so they move together.</summary>
internal sealed class Rigging
{
    private const float Cell = 40;
    private readonly Skeleton skeleton;
    private readonly Body body;
    private readonly List<Vector3> points;
    private readonly float[][] weights;
    private readonly Dictionary<(int, int, int), List<int>> grid = [];

    private static readonly Lazy<Rigging> male = new(() => new(Body.Man)), female = new(() => new(Body.Woman));
    public static Rigging Of(bool male) => (male ? Rigging.male : female).Value;

    private Rigging(Body body)
    {
        this.body = body;
        skeleton = body.Skeleton;
        var shape = Mesher.Mesh(body.Whole, new(-460, -10, -170), new(460, 1440, 170), 15, 1);
        points = shape.Points;
        var near = shape.Neighbours();
        var bones = skeleton.Bones.Count;
        weights = new float[points.Count][];
        for (var i = 0; i < weights.Length; i++)
        {
            weights[i] = new float[bones];
            weights[i][Nearest(points[i])] = 1;
        }
        // The first 14 rounds blur the whole body, the last 12 only where Broad says so. Each
        // round reads the old rows and writes new ones, so the outcome does not hang on the order
        // of the points.
        for (var round = 0; round < 26; round++)
        {
            var next = new float[weights.Length][];
            for (var i = 0; i < next.Length; i++)
            {
                // Shoulder, hip and torso bend over a longer stretch than elbow and knee.
                if (round >= 14 && !Broad(points[i]))
                {
                    next[i] = weights[i];
                    continue;
                }
                var sum = new float[bones];
                foreach (var j in near[i])
                {
                    for (var b = 0; b < bones; b++)
                        sum[b] += weights[j][b];
                }

                for (var b = 0; b < bones; b++)
                    sum[b] = 0.5f * weights[i][b] + 0.5f * sum[b] / Math.Max(1, near[i].Length);
                next[i] = sum;
            }
            weights = next;
        }
        for (var i = 0; i < points.Count; i++)
        {
            var key = Key(points[i]);
            if (!grid.TryGetValue(key, out var list))
                grid[key] = list = [];
            list.Add(i);
        }
    }

    private bool Broad(Vector3 p) => body.OnArm(p).Along < 0.45f || body.OnLeg(p).Along < 0.4f && p.Y > 640 || body.Torso(p) < 6;

    /// <summary>
    /// The order of the tests is part of the result, since the first that fits wins. Along runs
    /// from 0 at the top joint over 1 at elbow or knee to 2 at the hand or foot joint, so an arm
    /// value of 1.6 gives Twist. Finger bones are never returned here; they get their weight only
    /// in Hands.
    /// </summary>
    private int Nearest(Vector3 p)
    {
        var side = p.X >= 0 ? "Left" : "Right";
        var (arm, armAt) = body.OnArm(p);
        var (leg, legAt) = body.OnLeg(p);
        float torso = body.Torso(p), toArm = armAt - body.ArmRadius(arm), toLeg = legAt - body.LegRadius(leg);
        if (body.HandField(p) < MathF.Min(torso, toArm) && arm > 1.9f)
            return skeleton[side + "Hand"];
        if (p.Y < 110)
            return skeleton[side + (p.Z > 52 ? "Toes" : "Foot")];
        if (toArm < torso && toArm < toLeg)
            return skeleton[side + (arm < 1 ? "UpperArm" : arm < 1.5f ? "LowerArm" : arm < 1.97f ? "Twist" : "Hand")];
        if (toLeg < torso && p.Y < 850 || p.Y < 800)
            return skeleton[side + (leg < 1 ? "UpperLeg" : "LowerLeg")];
        if (p.Y > 1372)
            return skeleton["Head"];
        if (p.Y > 1292)
            return skeleton["Neck"];
        if (p.Y > 1215 && MathF.Abs(p.X) > 75)
            return skeleton[side + "Shoulder"];
        return skeleton[p.Y > 1062 ? "Chest" : p.Y > 945 ? "Spine" : "Hips"];
    }

    /// <summary>
    /// Floor, not a plain cast, keeps cells the same size across zero: X -5 falls in cell -1, where
    /// a cast would put it in cell 0 together with X 5.
    /// </summary>
    private static (int, int, int) Key(Vector3 p) => ((int)MathF.Floor(p.X / Cell), (int)MathF.Floor(p.Y / Cell), (int)MathF.Floor(p.Z / Cell));

    /// <summary>The mean of the nearest points of the body.</summary>
    private float[] Mean(Vector3 p)
    {
        const int Count = 6;
        Span<int> best = stackalloc int[Count];
        Span<float> far = stackalloc float[Count];
        var found = 0;
        var (x, y, z) = Key(p);
        // Widens the cube of cells until it holds six points. Each pass searches the whole cube
        // again, inner cells included, so found starts over; otherwise points would be listed
        // twice.
        for (var ring = 1; ring <= 12 && found < Count; ring++)
        {
            found = 0;
            for (var i = x - ring; i <= x + ring; i++)
            {
                for (var j = y - ring; j <= y + ring; j++)
                {
                    for (var k = z - ring; k <= z + ring; k++)
                    {
                        if (!grid.TryGetValue((i, j, k), out var list))
                            continue;
                        // The test on the product of both X values loosens towards the middle:
                        // cloth at X 20 ignores points beyond X -3, while cloth at X 0 takes both
                        // sides.
                        foreach (var at in list)
                        {
                            // The other leg never holds this one's cloth.
                            if (points[at].X * p.X < -60)
                                continue;
                            var d = Vector3.DistanceSquared(points[at], p);
                            // Insertion into a list sorted by distance. Once it is full, place
                            // starts one past the end, so a farther point changes nothing and a
                            // nearer one pushes the last out.
                            var place = found < Count ? found++ : Count;
                            while (place > 0 && far[place - 1] > d)
                            {
                                if (place < Count)
                                {
                                    far[place] = far[place - 1];
                                    best[place] = best[place - 1];
                                }
                                place--;
                            }
                            if (place < Count)
                            {
                                far[place] = d;
                                best[place] = at;
                            }
                        }
                    }
                }
            }
        }
        // A fresh array, which Clothes and Hands change in place without touching the shared
        // weights.
        var sum = new float[skeleton.Bones.Count];
        float total = 0;
        for (var n = 0; n < found; n++)
        {
            // The 25 keeps a point at distance 0 from dividing by zero and softens the falloff:
            // the weight is 1/25 there and 1/50 at distance 5.
            var w = 1 / (far[n] + 25);
            total += w;
            var from = weights[best[n]];
            for (var b = 0; b < sum.Length; b++)
                sum[b] += w * from[b];
        }
        for (var b = 0; b < sum.Length; b++)
            sum[b] /= total;
        return sum;
    }

    public Hold[] Skin(Shape shape) => [.. shape.Points.Select(p => Best(Mean(p)))];

    /// <summary>Clothes never follow hands, feet or head; a skirt's weights are evened out below the waist.</summary>
    public Hold[] Clothes(Shape shape, int smooth = 0, bool hands = false, bool feet = false, bool head = false)
    {
        var each = shape.Points.Select(Mean).ToArray();
        foreach (var w in each)
        {
            foreach (var side in new[] { "Left", "Right" })
            {
                if (!hands)
                    Move(w, skeleton[side + "Hand"], skeleton[side + "Twist"]);
                if (feet)
                    continue;
                Move(w, skeleton[side + "Foot"], skeleton[side + "LowerLeg"]);
                Move(w, skeleton[side + "Toes"], skeleton[side + "LowerLeg"]);
            }
        }

        if (!head)
        {
            foreach (var w in each)
                Move(w, skeleton["Head"], skeleton["Neck"]);
        }

        // Runs after the moves above, so weight taken from hands, feet or head does not come back.
        // Points above 960 keep their weights but still feed the neighbours below, which ties a
        // skirt to the waist.
        if (smooth > 0)
        {
            var near = shape.Neighbours();
            for (var round = 0; round < smooth; round++)
            {
                var next = new float[each.Length][];
                for (var i = 0; i < each.Length; i++)
                {
                    if (shape.Points[i].Y > 960 || near[i].Length == 0)
                    {
                        next[i] = each[i];
                        continue;
                    }
                    var sum = new float[each[i].Length];
                    foreach (var j in near[i])
                    {
                        for (var b = 0; b < sum.Length; b++)
                            sum[b] += each[j][b] / near[i].Length;
                    }

                    next[i] = sum;
                }
                each = next;
            }
        }
        return [.. each.Select(Best)];
    }

    /// <summary>A hand's points follow the nearest finger.</summary>
    public Hold[] Hands(Shape shape)
    {
        var result = new Hold[shape.Points.Count];
        for (var i = 0; i < result.Length; i++)
        {
            // Only this copy is folded onto the left side, because HandFrame describes a left
            // hand; Mean gets the real point.
            var p = shape.Points[i];
            var side = p.X >= 0 ? "Left" : "Right";
            p.X = MathF.Abs(p.X);
            var q = body.Hand.Local(p);
            var w = Mean(shape.Points[i]);
            // Nearest finger by its distance along the surface; between the knuckles the palm keeps hold.
            float best = 40;
            HandFrame.Finger? nearest = null;
            foreach (var f in HandFrame.Fingers)
            {
                var d = MathF.Min(Fields.Cone(q, f.Root, f.Middle, f.Radius, f.Radius), Fields.Cone(q, f.Middle, f.Tip, f.Radius, f.Radius));
                if (d < best)
                    (best, nearest) = (d, f);
            }
            if (nearest is not null)
            {
                var root = Vector3.Dot(q - nearest.Root, Vector3.Normalize(nearest.Middle - nearest.Root));
                var middle = Vector3.Dot(q - nearest.Middle, Vector3.Normalize(nearest.Tip - nearest.Middle));
                // first takes hold from the palm and fades as the distance to the finger rises
                // from 1 to 9; second passes it on to the outer bone. On the finger, well past the
                // root and exactly at the middle joint, first is 1 and second a half, so both
                // bones hold equally.
                float second = Fields.Step(-7, 7, middle), first = Fields.Step(-6, 10, root) * Fields.Step(9, 1, best);
                var fingers = new float[w.Length];
                fingers[skeleton[side + nearest.Name + "1"]] = first * (1 - second);
                fingers[skeleton[side + nearest.Name + "2"]] = first * second;
                for (var b = 0; b < w.Length; b++)
                    w[b] = w[b] * (1 - first) + fingers[b];
            }
            result[i] = Best(w);
        }
        return result;
    }

    private static void Move(float[] w, int from, int to)
    {
        w[to] += w[from];
        w[from] = 0;
    }

    /// <summary>
    /// Keeps the four largest weights, largest first, and scales them to sum to one: 0.4, 0.3, 0.2
    /// and 0.05 are each divided by 0.95. Equal weights stay in bone order. At least one weight
    /// must be above zero for the division.
    /// </summary>
    private static Hold Best(float[] w)
    {
        Span<int> best = [0, 0, 0, 0];
        Span<float> value = [0, 0, 0, 0];
        for (var b = 0; b < w.Length; b++)
        {
            var place = 4;
            while (place > 0 && w[b] > value[place - 1])
            {
                place--;
                if (place < 3)
                {
                    value[place + 1] = value[place];
                    best[place + 1] = best[place];
                }
            }
            if (place < 4)
            {
                value[place] = w[b];
                best[place] = b;
            }
        }
        var v = new Vector4(value[0], value[1], value[2], value[3]);
        return new(best[0], best[1], best[2], best[3], v / (v.X + v.Y + v.Z + v.W));
    }
}
