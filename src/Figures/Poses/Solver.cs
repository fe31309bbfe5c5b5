/*
 * Poses one body in world space and hands back turns within the parent bones. Solve runs Turns for
 * the plain body, then with a fresh Solver for heavier builds and for a full breath; those read
 * the plain solver's reached, so it has to go first. Turns fills world and place from the hips
 * outwards, trunk, arms, then legs, because Follow needs the parent's entries. Arm looks for a
 * goal and an elbow free of the body, and both kinds of limb bend through Bend and Between.
 */
using System.Numerics;
using KEL.Engine;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Turns a description into bone angles for one body: limbs reach their goals as two-bone chains and keep clear of the body.</summary>
internal sealed class Solver
{
    private readonly Body body;
    private readonly Skeleton skeleton;
    private readonly Build? build;
    private readonly Solver? plain;
    /// <summary>
    /// How far the palm ended from the body or the other arm, by side. Later solvers hold Fixed
    /// hands to it through plain.
    /// </summary>
    private readonly Dictionary<string, float> reached = [];
    /// <summary>
    /// Indexed like skeleton.Bones: turns in the world, counted from the rest pose. A child's entry
    /// can be worked out only once its parent's has been set in this run.
    /// </summary>
    private readonly Quaternion[] world;
    private readonly Vector3[] place;

    private Solver(Body body, Build? build = null, Solver? plain = null)
    {
        this.body = body;
        this.build = build;
        this.plain = plain;
        skeleton = body.Skeleton;
        world = new Quaternion[skeleton.Bones.Count];
        place = new Vector3[skeleton.Bones.Count];
    }

    public static RigPlan.Stance Solve(Stance stance, bool male)
    {
        var body = Body.Of(male);
        var solver = new Solver(body);
        var plain = solver.Turns(stance, 0);
        var clearance = new Dictionary<string, float[]>();
        foreach (var build in Build.All)
        {
            if (build.Limb < 0)
                continue;
            var heavy = new Solver(body, build, solver).Turns(stance, 0);
            // The turn that takes the plain pose to the heavy one: plain times this gives heavy,
            // bone by bone, so the order of the product matters.
            clearance[build.Name] = Pack([.. plain.Zip(heavy, (a, b) => Quaternion.Normalize(Quaternion.Inverse(a) * b))]);
        }
        // X changes sign to suit the game's axis, and thousandths become units: standing's 30, -6,
        // 0 gives -0.03, -0.006, 0.
        float[] hips = [-stance.Hips.X / 1000, stance.Hips.Y / 1000, stance.Hips.Z / 1000];
        if (stance.Breath == 0)
            return new(stance.Name, 0, [0], [hips], [Pack(plain)], clearance, stance.Form);
        var full = new Solver(body, null, solver).Turns(stance, 1);
        // Two keys, rest and full breath: a Breath of 4.2 puts the second at 4.2 * 0.42 = 1.764.
        // The hips' place is the same in both, so only the turns breathe.
        return new(stance.Name, stance.Breath, [0, stance.Breath * 0.42f], [hips, hips], [Pack(plain), Pack(full)], clearance);
    }

    /// <summary>The game's x runs to the figure's right.</summary>
    private static float[] Pack(Quaternion[] turns) => [.. turns.SelectMany(q => new[] { Round(q.X), Round(-q.Y), Round(-q.Z), Round(q.W) })];

    private static float Round(float v) => MathF.Round(v, 5);

    /// <summary>
    /// Positive X bows forwards, Y turns to the figure's left and Z, negated here, leans to its
    /// left. Roll acts first, then pitch, then yaw.
    /// </summary>
    private static Quaternion Euler(Vector3 degrees)
    {
        var r = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(r.Y, r.X, -r.Z);
    }

    private Quaternion[] Turns(Stance s, float breath)
    {
        Array.Fill(world, Quaternion.Identity);
        // A full breath tips spine and chest back by 2 degrees together and neck and head forwards
        // by 1.8, so the face stays almost level.
        var turn = new Dictionary<string, Vector3>
        {
            ["Hips"] = s.HipsTurn,
            ["Spine"] = s.Spine + new Vector3(-0.8f * breath, 0, 0),
            ["Chest"] = s.Chest + new Vector3(-1.2f * breath, 0, 0),
            ["Neck"] = s.Neck + new Vector3(1.0f * breath, 0, 0),
            ["Head"] = s.Head + new Vector3(0.8f * breath, 0, 0),
        };
        foreach (var bone in new[] { "Hips", "Spine", "Chest", "Neck", "Head" })
        {
            int i = skeleton[bone], parent = skeleton.Bones[i].Parent;
            world[i] = (parent < 0 ? Quaternion.Identity : world[parent]) * Euler(turn[bone]);
            place[i] = Follow(i) + (parent < 0 ? s.Hips : Vector3.Zero);
        }
        // Twice: each arm has to know where the other one is.
        for (var pass = 0; pass < 2; pass++)
        {
            // In the second pass the left arm is measured against the right of the first pass, the
            // right against the left just placed.
            foreach (var side in new[] { "Left", "Right" })
                Arm(side, side == "Left" ? s.Left : s.Right, breath, pass > 0);
        }

        Leg("Left", s.LeftFoot, s.ToesOut);
        Leg("Right", s.RightFoot, s.ToesOut);
        // From turns in the world to turns within the parent.
        return [.. skeleton.Bones.Select((b, i) => b.Parent < 0 ? world[i] : Quaternion.Normalize(Quaternion.Inverse(world[b.Parent]) * world[i]))];
    }

    private Vector3 Follow(int bone)
    {
        var b = skeleton.Bones[bone];
        return b.Parent < 0 ? b.Place : place[b.Parent] + Vector3.Transform(b.Place - skeleton.Bones[b.Parent].Place, world[b.Parent]);
    }

    /// <summary>
    /// The shortest turn from one direction to the other. Cross product and 1 + dot give the half
    /// angle once normalised: at right angles, 1 and 1 become the sine and cosine of 45 degrees.
    /// Opposite directions leave no axis, hence the fixed half turn about Y. Neither vector may be
    /// zero.
    /// </summary>
    private static Quaternion Between(Vector3 from, Vector3 to)
    {
        from = Vector3.Normalize(from);
        to = Vector3.Normalize(to);
        var d = Vector3.Dot(from, to);
        if (d < -0.9999f)
            return Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        var c = Vector3.Cross(from, to);
        return Quaternion.Normalize(new(c, 1 + d));
    }

    /// <summary>
    /// Places the middle joint by the law of cosines, on the side of hint, which must not be
    /// parallel to the line from root to target.
    /// </summary>
    private static Vector3 Bend(Vector3 root, Vector3 target, float upper, float lower, Vector3 hint)
    {
        var to = target - root;
        // Keeps the triangle from collapsing: with lengths 300 and 250, a target 700 away counts
        // as 549, and the joint still bends about 16.5 aside.
        var far = Math.Clamp(to.Length(), MathF.Abs(upper - lower) + 1, upper + lower - 1);
        var along = Vector3.Normalize(to);
        var a = (upper * upper + far * far - lower * lower) / (2 * far);
        var aside = hint - along * Vector3.Dot(hint, along);
        return root + along * a + Vector3.Normalize(aside) * MathF.Sqrt(MathF.Max(0, upper * upper - a * a));
    }

    /// <summary>Distance to the posed torso and thighs of this build, clothes left out.</summary>
    private float Clear(Vector3 p)
    {
        float Near(string bone, Func<Vector3, float> field)
        {
            var i = skeleton[bone];
            var rest = Vector3.Transform(p - place[i], Quaternion.Inverse(world[i])) + skeleton.Bones[i].Place;
            var q = rest;
            // Back through the build's movement to the plain body.
            if (build is not null)
            {
                // Solves q + Move(q) = rest by repetition, as Move is asked from the plain body's
                // side.
                for (var k = 0; k < 6; k++)
                    q = rest - build.Move(body, q);
            }

            return field(q);
        }
        // The height bands overlap, 960 to 1010 and 1075 to 1150, so a point near a seam is
        // measured by both bones. Outside its band a bone answers 1000, which counts as far away
        // in the minimum.
        var chest = Near("Chest", q => q.Y > 1075 ? body.Torso(q) : 1000);
        var spine = Near("Spine", q => q.Y is > 960 and < 1150 ? body.Torso(q) : 1000);
        var hips = Near("Hips", q => q.Y < 1010 ? MathF.Min(body.Torso(q), body.Leg(q)) : 1000);
        return MathF.Min(chest, MathF.Min(spine, hips));
    }

    /// <summary>Distance to the other arm, as thick as this build has it.</summary>
    private float Other(string side, Vector3 p)
    {
        var other = side == "Left" ? "Right" : "Left";
        Vector3 a = place[skeleton[other + "UpperArm"]], b = place[skeleton[other + "LowerArm"]], c = place[skeleton[other + "Hand"]];
        float t = Along(p, a, b), u = Along(p, b, c), more = 1 + (build?.Limb ?? 0);
        return MathF.Min(Vector3.Distance(p, a + (b - a) * t) - body.ArmRadius(t) * more - (build?.UpperArm ?? 0) * Bell(t, 0.42f, 0.35f),
            Vector3.Distance(p, b + (c - b) * u) - body.ArmRadius(1 + u) * more);
    }

    private void Arm(string side, Reach reach, float breath, bool other)
    {
        float sign = side == "Left" ? 1 : -1;
        Vector3 Side(Vector3 v) => v with { X = v.X * sign };
        int shoulder = skeleton[side + "Shoulder"], upper = skeleton[side + "UpperArm"],
            lower = skeleton[side + "LowerArm"], twist = skeleton[side + "Twist"], hand = skeleton[side + "Hand"];
        Vector3 Rest(int i) => skeleton.Bones[i].Place;
        // The goal moves with the chest bone's place but not with its turn: X, Y and Z stay along
        // the world's axes.
        var target = place[skeleton["Chest"]] + Side(new(reach.X, reach.Y, reach.Z)) + new Vector3(0, 2.5f * breath, 0);

        if (reach.OnBelly && build is not null)
            target.Z += MathF.Max(0, Instruments.Forwards(build));

        place[shoulder] = Follow(shoulder);
        var chest = world[skeleton["Chest"]];
        // A raised arm takes the collar bone along.
        var joint = place[shoulder] + Vector3.Transform(Rest(upper) - Rest(shoulder), chest);
        var raise = 24 * Step(-0.35f, 0.8f, Vector3.Normalize(target - joint).Y) + 0.8f * breath;
        var forward = 10 * Step(120, 260, target.Z - joint.Z) + 12 * Step(60, -120, (target.X - place[skeleton["Chest"]].X) * sign);
        var lift = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, sign * raise * MathF.PI / 180)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitY, -sign * forward * MathF.PI / 180);
        world[shoulder] = chest * lift;
        place[upper] = Follow(upper);

        float first = Vector3.Distance(Rest(upper), Rest(lower)), second = Vector3.Distance(Rest(lower), Rest(hand));
        const float Cloth = 16;
        float Free(Vector3 p) => other ? MathF.Min(Clear(p), Other(side, p)) : Clear(p);
        // Hands stay outside the body; when it grows, one that touches it goes along.
        var wish = reach.OnBelly ? -1000 : !reach.Fixed ? 30 + Cloth : plain?.reached.GetValueOrDefault(side, -1000) ?? -1000;
        for (var k = 0; k < 16; k++)
        {
            var palm = Palm();
            var d = Free(palm);
            if (d >= wish)
                break;
            // Steps out by 70 percent of what is missing plus 0.5, at most 30: with 16 of 46 it
            // goes 21.5. After 16 rounds it stops, whether or not the wish is met.
            target += Normal(Free, palm, 12) * MathF.Min(30, (wish - d) * 0.7f + 0.5f);
        }
        reached[side] = Free(Palm());

        // The goal is the wrist; the palm, which is what gets measured for clearance, lies 45
        // beyond it.
        Vector3 Palm() => target + Vector3.Normalize(reach.Fingers is { } to ? Side(to) : target - place[upper]) * 45;
        var hint = Side(reach.Elbow);
        Vector3 elbow = default;
        var best = float.MinValue;
        // The elbow swings out as far as it must and no further.
        for (var k = 0; k <= 8; k++)
        {
            var outwards = Vector3.Normalize(Vector3.Lerp(Vector3.Normalize(hint), Side(new(1, 0.25f, -0.1f)), k / 8f));
            var e = Bend(place[upper], target, first, second, outwards);
            var free = MathF.Min(Clear(e) - body.ArmRadius(1), Clear(Vector3.Lerp(e, target, 0.45f)) - body.ArmRadius(1.45f)) - Cloth * 0.7f;
            // A try must gain more than 4 to replace the best, so the elbow does not go wider for
            // next to nothing; the first with no overlap ends the search.
            if (free > best + 4)
                (best, elbow) = (free, e);
            if (free >= 0)
                break;
        }
        world[upper] = Quaternion.Normalize(Between(Vector3.Transform(Rest(lower) - Rest(upper), world[shoulder]), elbow - place[upper]) * world[shoulder]);
        place[lower] = Follow(lower);
        var along = Vector3.Normalize(target - place[lower]);
        world[lower] = Quaternion.Normalize(Between(Vector3.Transform(Rest(hand) - Rest(lower), world[upper]), along) * world[upper]);
        place[hand] = Follow(hand);

        // The palm's turn is shared along the arm: some in the upper arm, half in the forearm, the rest in the wrist.
        var frame = body.Hand;
        var palmRest = side == "Left" ? frame.Palm : Mirror(frame.Palm);
        var alongRest = side == "Left" ? frame.Along : Mirror(frame.Along);
        var look = reach.Fingers is { } f ? Vector3.Normalize(Side(f)) : along;
        float Roll(Vector3 now, Vector3 then, Vector3 axis)
        {
            now = Vector3.Normalize(now - axis * Vector3.Dot(now, axis));
            then = Vector3.Normalize(then - axis * Vector3.Dot(then, axis));
            return MathF.Atan2(Vector3.Dot(Vector3.Cross(now, then), axis), Vector3.Dot(now, then));
        }
        var roll = Roll(Vector3.Transform(palmRest, world[lower]), Side(reach.Palm), along);
        // With a roll of 2 radians, 0.5 goes to the forearm, the twist bone stands at 0.5 + 1.5 *
        // 0.55 = 1.325, and the hand makes the full 2. Sharing it out keeps the turn from falling
        // on the wrist alone.
        var early = Math.Clamp(roll, -2.6f, 2.6f) * 0.25f;
        world[lower] = Quaternion.CreateFromAxisAngle(along, early) * world[lower];
        world[twist] = Quaternion.CreateFromAxisAngle(along, (roll - early) * 0.55f) * world[lower];
        world[hand] = Quaternion.CreateFromAxisAngle(along, roll - early) * world[lower];
        // Comes after the roll, which turns about the forearm. Without Fingers, look is the
        // forearm's own direction and the wrist stays straight.
        world[hand] = Quaternion.Normalize(Between(Vector3.Transform(alongRest, world[hand]), look) * world[hand]);

        var thumbRest = side == "Left" ? frame.Thumb : Mirror(frame.Thumb);
        for (var n = 0; n < HandFrame.Fingers.Length; n++)
        {
            // Each, when given, overrides Curl and needs an entry for every finger in
            // HandFrame.Fingers.
            var curl = reach.Each?[n] ?? reach.Curl;
            var name = HandFrame.Fingers[n].Name;
            var thumb = name == "Thumb";
            // Fingers close about the line across the palm; the thumb comes over it.
            var axis = thumb ? Vector3.Normalize(alongRest * 0.9f + palmRest * 0.25f) * -1 : thumbRest;
            var strength = thumb ? 0.55f : 1.35f;
            // The signs multiply to the same for thumb and fingers. A curl of 1 bends a finger by
            // 1.35 radians at both joints, about 155 degrees in all.
            var one = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), sign * (thumb ? 1 : -1) * curl * strength * (thumb ? -1 : 1));
            // A thumb that is held out stands away from the fist.
            if (thumb && curl < 0)
                one = Quaternion.CreateFromAxisAngle(palmRest, sign * -curl * 1.9f);
            int a = skeleton[side + name + "1"], b = skeleton[side + name + "2"];
            world[a] = world[hand] * one;
            world[b] = world[a] * (thumb ? Quaternion.CreateFromAxisAngle(thumbRest, -sign * curl * 0.5f) : one);
        }
    }

    private void Leg(string side, Vector3 foot, float toesOut)
    {
        float sign = side == "Left" ? 1 : -1;
        int upper = skeleton[side + "UpperLeg"], lower = skeleton[side + "LowerLeg"], ankle = skeleton[side + "Foot"], toes = skeleton[side + "Toes"];
        Vector3 Rest(int i) => skeleton.Bones[i].Place;
        // Counted from the resting ankle, not the hips, so the feet stay put while the hips move
        // and the knees take up the difference.
        var target = Rest(ankle) + foot with { X = foot.X * sign };
        place[upper] = Follow(upper);
        float first = Vector3.Distance(Rest(upper), Rest(lower)), second = Vector3.Distance(Rest(lower), Rest(ankle));
        var knee = Bend(place[upper], target, first, second, new(sign * 0.12f, 0, 1));
        world[upper] = Quaternion.Normalize(Between(Vector3.Transform(Rest(lower) - Rest(upper), world[skeleton["Hips"]]), knee - place[upper])
            * world[skeleton["Hips"]]);
        place[lower] = Follow(lower);
        world[lower] = Quaternion.Normalize(Between(Vector3.Transform(Rest(ankle) - Rest(lower), world[upper]), target - place[lower]) * world[upper]);
        place[ankle] = Follow(ankle);
        // Set in the world, not from the shin, so the sole stays level however the leg bends.
        world[ankle] = Quaternion.CreateFromAxisAngle(Vector3.UnitY, sign * toesOut * MathF.PI / 180);
        world[toes] = world[ankle];
    }
}
