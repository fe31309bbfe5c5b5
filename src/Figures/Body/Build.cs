using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>
/// How a heavier, stronger or thinner body differs, as a movement of space: whatever lay outside
/// the skin still does, so clothes follow without fitting.
/// </summary>
internal sealed record Build(string Name, float Limb, float Width, float Belly, float BellyFront, float Hips, float Chest, float ChestFront, float UpperArm)
{
    public static readonly Build[] All =
    [
        new("Skinny", -0.21f, -0.14f, 0, 0, 0, 0, 0, 0),
        new("Fat1", 0.22f, 0.12f, 26, 40, 15, 0, 0, 0),
        new("Muscle1", 0.08f, 0, 0, 0, 0, 28, 12, 12),
        new("Obese1", 0.40f, 0.18f, 60, 105, 30, 0, 0, 0),
    ];

    public Vector3 Move(Body body, Vector3 p)
    {
        float side = p.X < 0 ? -1 : 1;
        var q = p with { X = MathF.Abs(p.X) };
        var (arm, armAt) = body.OnArm(q);
        var (leg, legAt) = body.OnLeg(q);
        float torso = body.Torso(q), toArm = armAt - body.ArmRadius(arm), toLeg = legAt - body.LegRadius(leg);
        // Soft shares of the three regions, the same for skin and for the cloth over it.
        var least = MathF.Min(torso, MathF.Min(toArm, toLeg));
        float a = MathF.Exp((least - torso) / 26), b = MathF.Exp((least - toArm) / 26), c = MathF.Exp((least - toLeg) / 26);
        var move = (a * Torso(body, q) + b * Arm(body, q, arm) + c * Leg(body, q, leg)) / (a + b + c);
        // Near the middle both sides meet: nothing crosses over.
        if (move.X < 0)
            move.X = MathF.Max(move.X, -q.X * 0.8f);
        move.X *= Step(0, 14, q.X);
        return move with { X = move.X * side };
    }

    private Vector3 Torso(Body body, Vector3 p)
    {
        var y = Math.Clamp(p.Y, 760, 1300);
        var fade = Step(1290, 1190, p.Y) * Step(700, 800, p.Y);
        float w = body.Width[y], depth = p.Z >= 0 ? body.Front[y] : body.Back[y];
        float belly = Bell(p.Y, 985, 100), hips = Bell(p.Y, 870, 90), chest = Bell(p.Y, 1170, 80);
        var wide = w * Width * fade + Belly * belly + Hips * hips + Chest * chest * Step(1290, 1200, p.Y);
        var deep = depth * Width * fade + (p.Z >= 0 ? BellyFront * belly + ChestFront * chest
            : 0.35f * Hips * hips + 0.25f * Belly * belly + 0.6f * ChestFront * chest);
        return new(wide * MathF.Min(p.X / w, 1.25f), 0, deep * Math.Clamp(p.Z / depth, -1.25f, 1.25f));
    }

    private Vector3 Arm(Body body, Vector3 p, float along)
    {
        var a = body.Skeleton.At("LeftUpperArm");
        var b = body.Skeleton.At("LeftLowerArm");
        var c = body.Skeleton.At("LeftHand");
        var axis = along < 1 ? a + (b - a) * along : b + (c - b) * (along - 1);
        var joint = 0.5f + 0.5f * Step(0, 0.35f, MathF.Abs(along - 1));
        var r = body.ArmRadius(along);
        var more = r * Limb * joint * Step(2, 1.7f, along) + UpperArm * Bell(along, 0.42f, 0.35f);
        return (p - axis) / r * more * Limit(p - axis, r);
    }

    private Vector3 Leg(Body body, Vector3 p, float along)
    {
        var a = body.Skeleton.At("LeftUpperLeg");
        var b = body.Skeleton.At("LeftLowerLeg");
        var c = body.Skeleton.At("LeftFoot");
        var axis = along < 1 ? a + (b - a) * along : b + (c - b) * (along - 1);
        var joint = 0.5f + 0.5f * Step(0, 0.35f, MathF.Abs(along - 1));
        var r = body.LegRadius(along);
        var more = r * Limb * joint * Step(2, 1.6f, along);
        return (p - axis) with { Y = 0 } / r * more * Limit(p - axis, r);
    }

    /// <summary>Loose cloth moves as far as the skin below it, not further.</summary>
    private static float Limit(Vector3 from, float radius) => MathF.Min(1, 1.25f * radius / MathF.Max(from.Length(), 1));
}

/// <summary>Shorter and narrower feet, with the shoes on them.</summary>
internal static class SmallFeet
{
    public static Vector3 Move(Body body, Vector3 p)
    {
        var x = body.Skeleton.At("LeftFoot").X * MathF.Sign(p.X);
        return new Vector3((x - p.X) * 0.10f, 0, (-30 - p.Z) * 0.13f) * Fields.Step(130, 70, p.Y);
    }
}

/// <summary>How a face differs, as a movement of space that heads, beards and hair share.</summary>
internal sealed record FaceBuild(string Name, float Wide, float Cheek, float Jaw)
{
    public static readonly FaceBuild[] All = [new("FatFace", 0.06f, 0.10f, 0.05f), new("SkinnyFace", -0.13f, 0, 0), new("Angle", 0, 0, -0.10f)];

    public Vector3 Move(Vector3 p)
    {
        var t = (p.Y - Body.HeadCentre.Y) / 150;
        var by = Wide + Cheek * Bell(t, -0.42f, 0.3f) + Jaw * Bell(t, -0.62f, 0.28f);
        // Hair that hangs below the chin goes only as far as the jaw does; the neck stays.
        var reach = MathF.Min(MathF.Abs(p.X), 118) * MathF.Sign(p.X);
        return new(reach * by * Step(-2.2f, -1.05f, t), 0, 0);
    }
}
