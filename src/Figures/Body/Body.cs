/*
 * Models a man's and a woman's body as signed distance functions: negative inside, positive
 * outside, with the surface at zero. The constructor takes the joints from the skeleton and sets
 * up curves of width, depth and radius, which the torso, limb and head fields read at each queried
 * point. Covered joins the torso with chosen limbs and moves them outwards for clothing, and Whole
 * adds hands and feet; the head is a separate field. The hip curves are measured from the finished
 * torso and legs, so they have to be built after the curves those fields read.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>What a garment does to one limb: how far it stands off along it (0 root, 1 elbow or knee, 2 end).</summary>
internal delegate float Stand(float along);

/// <summary>The naked body as a field. Everything worn is this field moved outwards.</summary>
internal sealed class Body
{
    /// <summary>
    /// HeadWith subtracts this first, so its other positions are relative to it. The crown lies at
    /// 1510 + 154 = 1664 for the man and 1660 for the woman.
    /// </summary>
    public static readonly Vector3 HeadCentre = new(0, 1510, 6);

    public bool Male { get; }
    public Skeleton Skeleton { get; }
    public HandFrame Hand { get; }
    public Curve Width { get; }
    public Curve Front { get; }
    public Curve Back { get; }

    /// <summary>Half width, front and back of hips and thighs together, for skirts.</summary>
    public Curve HipWidth { get; }
    public Curve HipFront { get; }
    public Curve HipBack { get; }

    /// <summary>
    /// Arm, leg and calf are read by the position along the limb, 0 to 2; the head curves by
    /// height, from -1 at the chin to 1 at the crown.
    /// </summary>
    private readonly Curve arm, leg, calf, headWidth, headFront, headBack;
    /// <summary>
    /// Joints of the left side only. The fields fold p.X to its absolute value before they use
    /// them, which gives the right side as a mirror image.
    /// </summary>
    private readonly Vector3 shoulder, elbow, wrist, hip, knee, ankle;

    /// <summary>
    /// Both bodies are built once, when the type is first initialised, and shared from then on;
    /// that includes the stepwise search in Silhouette.
    /// </summary>
    public static Body Man { get; } = new(true);
    public static Body Woman { get; } = new(false);
    public static Body Of(bool male) => male ? Man : Woman;

    private Body(bool male)
    {
        Male = male;
        Skeleton = new Skeleton(male);
        shoulder = Skeleton.At("LeftUpperArm");
        elbow = Skeleton.At("LeftLowerArm");
        wrist = Skeleton.At("LeftHand");
        hip = Skeleton.At("LeftUpperLeg");
        knee = Skeleton.At("LeftLowerLeg");
        ankle = Skeleton.At("LeftFoot");
        Hand = new HandFrame(wrist, Vector3.Normalize(wrist - elbow), male);
        // Pairs of height and half width. The heights run from 760 to 1300, the range to which
        // Torso clamps, so a change of either end has to be made there too.
        Width = male
            ? new((760, 95), (820, 122), (870, 127), (920, 123), (975, 117), (1030, 116), (1090, 123), (1160, 138), (1215, 142), (1255, 128), (1300, 70))
            : new((760, 100), (820, 131), (870, 140), (920, 132), (975, 109), (1030, 94), (1090, 99), (1160, 112), (1215, 113), (1255, 100), (1300, 60));
        Front = male
            ? new((760, 60), (820, 80), (870, 84), (920, 83), (975, 80), (1030, 80), (1090, 87), (1160, 96), (1215, 88), (1255, 68), (1300, 45))
            : new((760, 60), (820, 82), (870, 88), (920, 86), (975, 77), (1030, 72), (1090, 76), (1160, 84), (1215, 76), (1255, 60), (1300, 40));
        Back = male
            ? new((760, 70), (820, 88), (870, 90), (920, 84), (975, 77), (1030, 76), (1090, 84), (1160, 98), (1215, 100), (1255, 86), (1300, 55))
            : new((760, 70), (820, 92), (870, 96), (920, 86), (975, 72), (1030, 66), (1090, 70), (1160, 80), (1215, 82), (1255, 72), (1300, 50));
        // Pairs of position along the arm and radius. Upper arm and forearm share one curve, so
        // both have the same radius at the elbow, 33.5 for the man, and meet without a step.
        arm = male
            ? new((0, 50), (0.2f, 49), (0.5f, 42.5f), (0.8f, 36), (1, 33.5f), (1.22f, 38.5f), (1.5f, 34.5f), (1.8f, 27), (2, 24.5f))
            : new((0, 41), (0.2f, 40), (0.5f, 35.5f), (0.8f, 31), (1, 29), (1.22f, 32), (1.5f, 29), (1.8f, 22.5f), (2, 20.5f));
        leg = male
            ? new((0, 79), (0.2f, 76), (0.5f, 66), (0.8f, 53), (1, 47), (1.12f, 47), (1.33f, 50), (1.6f, 42), (1.85f, 32), (2, 31))
            : new((0, 79), (0.2f, 74.5f), (0.5f, 61.5f), (0.8f, 48.5f), (1, 42.5f), (1.12f, 42.5f), (1.33f, 45), (1.6f, 38), (1.85f, 28.5f), (2, 27.5f));
        // How far the leg's axis is moved in Z, forwards if positive: at 1.3, below the knee, it
        // lies 11 further back, which makes the calf bulge behind.
        calf = new((0, 0), (0.4f, 6), (1, 3), (1.3f, -11), (1.7f, -4), (2, 0));
        // Factors, not lengths: HeadWith multiplies them by 109 or 106. The man's jaw at -0.7 is
        // 0.915 * 109, about 100 to each side, the woman's 0.815 * 106, about 86.
        headWidth = male
            ? new((-1, 0.70f), (-0.9f, 0.93f), (-0.7f, 0.915f), (-0.45f, 0.92f), (-0.15f, 0.96f), (0.15f, 1), (0.5f, 1.02f), (1, 1))
            : new((-1, 0.70f), (-0.9f, 0.78f), (-0.7f, 0.815f), (-0.45f, 0.885f), (-0.15f, 0.965f), (0.15f, 1), (0.5f, 1.02f), (1, 1));
        headFront = new((-1, 1.30f), (-0.9f, 1.22f), (-0.7f, 1.08f), (-0.45f, 0.985f), (-0.15f, 0.945f), (0.15f, 0.94f), (0.5f, 0.99f), (1, 1));
        (HipWidth, HipFront, HipBack) = (Silhouette(Vector3.UnitX), Silhouette(Vector3.UnitZ), Silhouette(-Vector3.UnitZ));
        // Together with headFront this pushes the chin forwards: at -1 the head reaches 113 * 1.30
        // = 147 to the front but only 113 * 0.10 = 11 to the back.
        headBack = new((-1, 0.10f), (-0.9f, 0.12f), (-0.7f, 0.42f), (-0.45f, 0.72f), (-0.15f, 0.96f), (0.15f, 1.07f), (0.5f, 1.08f), (1, 1));
    }

    /// <summary>
    /// Measures the body from outside at 21 heights, 620 to 1020. It calls Covered and so needs the
    /// joints, the torso curves, leg and calf to be set already.
    /// </summary>
    private Curve Silhouette(Vector3 direction)
    {
        var points = new List<(float, float)>();
        for (float y = 620; y <= 1020; y += 20)
        {
            float far = 0;
            // Thighs stand apart: the widest of three lines counts.
            foreach (var x in new[] { 0f, 50, 90 })
            {
                // Sideways rays start from the middle line whatever x is; only the front and back
                // rays are spread over the three lines.
                var from = new Vector3(direction.X != 0 ? 0 : x, y, 0);
                float r = 260;
                // Steps inwards from 260 until the surface is less than about one unit away. Arms
                // are left out, as they would widen the hips. A ray that meets nothing, as between
                // the thighs, ends at 20.
                while (r > 20 && Covered(from + direction * r, 0, null, _ => 0) > 0.5f)
                    r -= 1;
                far = MathF.Max(far, r);
            }
            points.Add((y, far));
        }
        return new([.. points]);
    }

    /// <summary>Everything below the head.</summary>
    public float Whole(Vector3 p)
    {
        var d = Covered(p, 0, _ => 0, _ => 0);
        d = Smin(d, HandField(p), 12);
        return Smin(d, Foot(p), 20);
    }

    /// <summary>Torso and those limbs that are given a stand-off; null leaves a limb out.</summary>
    public float Covered(Vector3 p, float off, Stand? sleeve, Stand? trouser)
    {
        // The stand-off moves only the torso: with 10, a point 10 outside the skin gets 0. Limbs
        // get theirs from their own delegates.
        var d = Torso(p) - off;
        if (sleeve is not null)
            d = Smin(d, Arm(p, sleeve), 34);
        if (trouser is not null)
            d = Smin(d, Leg(p, trouser), 50);
        return d;
    }

    public float Torso(Vector3 p)
    {
        p.X = MathF.Abs(p.X);
        var y = Math.Clamp(p.Y, 760, 1300);
        float w = Width[y], depth = p.Z >= 0 ? Front[y] : Back[y];
        var d = Section(p.X, p.Z, w, depth, 2.35f);
        var over = p.Y - y;
        // Beyond the ends of the curves the height counts as well. Beside the section both
        // distances combine as in a right triangle; straight above or below it the torso ends 4
        // past the last height, so 10 above gives 6.
        if (over != 0)
            d = d > 0 ? MathF.Sqrt(d * d + over * over) : MathF.Max(d, MathF.Abs(over) - 4);
        d = Smin(d, Egg(p - new Vector3(62, 858, -50), new(62, 66, 58)), 45);
        d = Male
            ? Smin(d, Egg(p - new Vector3(60, 1190, 60), new(62, 40, 36)), 30)
            : Smin(d, Egg(p - new Vector3(50, 1150, 58), new(48, 46, 44)), 30);
        d = Smin(d, Neck(p), 55);
        var joint = shoulder + new Vector3(-8, 6, 0);
        return Smin(d, Cone(p, new(20, 1305, -20), joint, Male ? 40 : 30, Male ? 40 : 34), 45);
    }

    public float Neck(Vector3 p) => Cone(p, new(0, 1270, -20), new(0, 1420, -6), Male ? 63 : 50, Male ? 55 : 43);

    /// <summary>
    /// Distance to a rounded rectangle-like oval: the scaled radius s, less 1, divided by the
    /// length of its gradient. On an axis this is exact: with width 120, x = 132 and z = 0, s is
    /// 1.1 and the result 12.
    /// </summary>
    public static float Section(float x, float z, float width, float depth, float power)
    {
        float a = MathF.Abs(x) / width, b = MathF.Abs(z) / depth;
        float pa = MathF.Pow(a, power - 1), pb = MathF.Pow(b, power - 1);
        var sum = pa * a + pb * b;
        // At the centre the gradient vanishes and the division below would fail, so the smaller
        // half axis stands for the depth.
        if (sum < 1e-4f)
            return -MathF.Min(width, depth);
        var s = MathF.Pow(sum, 1 / power);
        var k = s / sum;
        float gx = k * pa / width, gz = k * pb / depth;
        return (s - 1) / MathF.Sqrt(gx * gx + gz * gz);
    }

    /// <summary>Where p lies along the left arm: 0 shoulder, 1 elbow, 2 wrist; and the distance to its axis.</summary>
    public (float Along, float Distance) OnArm(Vector3 p)
    {
        p.X = MathF.Abs(p.X);
        return OnChain(p, shoulder, elbow, wrist);
    }

    public (float Along, float Distance) OnLeg(Vector3 p)
    {
        p.X = MathF.Abs(p.X);
        // The first pass only finds the position along the straight leg, which tells how far the
        // calf curve shifts the axis there; the second measures from the shifted axis.
        var (t, _) = OnChain(p, hip, knee, ankle);
        p.Z -= calf[t];
        return OnChain(p, hip, knee, ankle);
    }

    private static (float, float) OnChain(Vector3 p, Vector3 a, Vector3 b, Vector3 c)
    {
        float t = Along(p, a, b), u = Along(p, b, c);
        float first = Vector3.Distance(p, a + (b - a) * t), second = Vector3.Distance(p, b + (c - b) * u);
        // The nearer bone decides, the first one on a tie. The second bone's share is raised by 1,
        // so 0.5 on the shin becomes 1.5.
        return first <= second ? (t, first) : (1 + u, second);
    }

    public float Arm(Vector3 p, Stand? off = null)
    {
        p.X = MathF.Abs(p.X);
        return Limb(p, shoulder, elbow, wrist, arm, off, 14);
    }

    /// <summary>Two cones with changing radii, rounded where they meet.</summary>
    private static float Limb(Vector3 p, Vector3 a, Vector3 b, Vector3 c, Curve radius, Stand? off, float join)
    {
        // Each bone reads radius and stand-off at its own position, so a sleeve may be asked about
        // both halves for a single point.
        float t = Along(p, a, b), u = 1 + Along(p, b, c);
        var first = Vector3.Distance(p, a + (b - a) * t) - radius[t] - (off?.Invoke(t) ?? 0);
        var second = Vector3.Distance(p, b + (c - b) * (u - 1)) - radius[u] - (off?.Invoke(u) ?? 0);
        return Smin(first, second, join);
    }

    public float Leg(Vector3 p, Stand? off = null)
    {
        p.X = MathF.Abs(p.X);
        var q = p with { Z = p.Z - calf[OnChain(p, hip, knee, ankle).Item1] };
        var d = Limb(q, hip, knee, ankle, leg, off, 20);
        // A plane between the legs keeps them apart at every size; cloth comes a little closer.
        var gap = off is null || off(1) <= 0 ? 6 : 3.5f;
        // Cuts away what lies closer to the middle than the gap. Above 775 the plane recedes by 2
        // per unit: the naked gap of 6 is used up at 778, so the thighs can join the torso.
        return Smax(d, gap - p.X - 2 * MathF.Max(0, p.Y - 775), 18);
    }

    public float ArmRadius(float along) => arm[along];
    public float LegRadius(float along) => leg[along];

    public float HandField(Vector3 p)
    {
        p.X = MathF.Abs(p.X);
        // Far from the wrist a rough distance spares the finger loop; at 260 it gives 90. It stays
        // a cautious estimate only while the hand fits within 170 of the wrist.
        if (Vector3.DistanceSquared(p, wrist) > 260 * 260)
            return Vector3.Distance(p, wrist) - 170;
        var q = Hand.Local(p);
        var d = Egg(q - new Vector3(46, 0, 0), new(46, 34, 15.5f));
        foreach (var finger in HandFrame.Fingers)
        {
            var one = Cone(q, finger.Root, finger.Middle, finger.Radius, finger.Radius * 0.95f);
            var two = Cone(q, finger.Middle, finger.Tip, finger.Radius * 0.95f, finger.Radius * 0.82f);
            // The thumb gets a wider blend, 16 instead of 7, into the palm; the narrower one keeps
            // the other fingers apart.
            d = Smin(d, MathF.Min(one, two), finger.Name == "Thumb" ? 16 : 7);
        }
        // The shapes above are measured in the hand's own units; the scale turns the distance back
        // into the body's.
        return d * Hand.Scale;
    }

    public float Foot(Vector3 p)
    {
        p.X = MathF.Abs(p.X);
        if (p.Y > 260)
            return p.Y - 140;
        var x = ankle.X;
        var d = Egg(p - new Vector3(x, 30, -30), new(29, 32, 36));
        d = Smin(d, Cone(p, new(x + 1, 52, -14), new(x + 6, 24, 62), 28, 24), 16);
        d = Smin(d, Egg(p - new Vector3(x + 7, 16, 84), new(38, 17, 42)), 18);
        // Cuts the sole flat at height 1, with a slightly rounded edge.
        return Smax(d, 1 - p.Y, 6);
    }

    /// <summary>The skull with its face, without a nose.</summary>
    public float Head(Vector3 p) => HeadWith(p, true);

    public float HeadWith(Vector3 p, bool ears)
    {
        var q = p - HeadCentre;
        var side = MathF.Abs(q.X);
        // The lower face is the same on both, so that every nose and mouth fits either.
        float high = Male && q.Y > 0 ? 154 : 150;
        var t = Math.Clamp(q.Y / high, -1, 1);
        float w = (Male ? 109 : 106) * headWidth[t], depth = 113 * (q.Z >= 0 ? headFront[t] : headBack[t]);
        float a = side / w, b = MathF.Abs(q.Z) / depth;
        var flat = MathF.Pow(MathF.Pow(a, 2.25f) + MathF.Pow(b, 2.25f), 1 / 2.25f);
        var v = q.Y / high;
        var k0 = MathF.Sqrt(flat * flat + v * v);
        float gx = a / w, gz = b / depth, gy = v / high;
        var k1 = MathF.Sqrt(gx * gx + gy * gy + gz * gz);
        // The usual ellipsoid estimate, with k1 near zero only at the centre. Straight above the
        // woman's centre at 300, k0 is 2 and k1 is 2 / 150, which gives the true 150.
        var d = k1 < 1e-6f ? -100 : k0 * (k0 - 1) / k1;
        var s = new Vector3(side, q.Y, q.Z);
        // Taking the maximum with a negated egg carves: this presses a shallow hollow into each
        // side of the upper face.
        d = Smax(d, -Egg(s - new Vector3(46, -14, 137), new(36, 26, 30)), 30);
        var cheek = Male ? 0.78f : 1;
        d = Smin(d, Egg(s - new Vector3(51, -52, 66), new(29 * cheek, 24 * cheek, 25 * cheek)), 30);
        return ears ? Smin(d, Ear(s), 8) : d;
    }

    private static float Ear(Vector3 s)
    {
        // Takes a point already relative to the head's centre and folded to one side, so one ear
        // serves for both.
        var e = s - new Vector3(105, -22, -10);
        // Leaning back by 20 degrees.
        e = new(e.X, e.Y * 0.94f - e.Z * 0.34f, e.Y * 0.34f + e.Z * 0.94f);
        var d = Egg(e, new(11, 31, 20));
        // Hollows the outer face of the ear, slightly towards the front, and leaves a rim.
        return Smax(d, -Egg(e - new Vector3(10, 2, 4), new(8, 20, 11)), 5);
    }
}
