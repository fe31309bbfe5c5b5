/*
 * Builds the naked body as trunk, arms, hands and head and offers each as an Item. Divide meshes
 * the body once per sex, cuts trunk and arms out of it and adds finer hands; the result is kept
 * and shared by Items and by Parts, which Coverage reads. Items hands over functions that fetch
 * these shapes, and Dress asks Rigging for their bone weights. The head is meshed apart and is not
 * among Parts.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>The naked figures, in the four pieces that the game colours and tattoos separately.</summary>
internal static class Skins
{
    /// <summary>The shape that things made for both take on a woman.</summary>
    public const string OnHer = "OnHer";

    private sealed record Pieces(Shape Trunk, Shape Arms, Shape Hands);

    private static readonly Lazy<Pieces> male = new(() => Divide(Body.Man)), female = new(() => Divide(Body.Woman));

    private static Pieces Of(bool male) => (male ? Skins.male : female).Value;

    /// <summary>What clothes can cover.</summary>
    public static IEnumerable<(string Name, Shape Skin)> Parts(bool male) =>
    [
        (male ? "body" : "body_female", Of(male).Trunk), (male ? "maleArms" : "womanArms", Of(male).Arms), (male ? "maleHands" : "womanHands", Of(male).Hands),
    ];

    private static Pieces Divide(Body body)
    {
        // Adds the head to what Openness measures; the mesh itself comes from Whole alone.
        float Surroundings(Vector3 p) => MathF.Min(body.Whole(p), body.HeadWith(p, false));
        var whole = Mesher.Mesh(body.Whole, new(-480, -20, -180), new(480, 1440, 180), 14.5f);
        for (var i = 0; i < whole.Points.Count; i++)
            whole.Light[i] = Shape.Openness(Surroundings, whole.Points[i], whole.Normals[i]);

        var hand = body.Hand;
        // Above zero past the wrist towards the fingers; X without its sign makes it serve both
        // arms.
        float Wrist(Vector3 p) => Vector3.Dot(p with { X = MathF.Abs(p.X) } - hand.Wrist, hand.Along);
        float Arm(Vector3 p)
        {
            var (along, distance) = body.OnArm(p);
            // Above zero where the arm's surface is nearer than the torso's and the point is more
            // than 0.03 down the arm. Cut keeps the side above zero, so Arm gives the arms and
            // -Arm the trunk, along the same seam.
            return MathF.Min(body.Torso(p) - distance + body.ArmRadius(along), (along - 0.03f) * 230);
        }
        var arms = whole.Cut(Arm);
        float Lower(Vector3 p) => Smin(body.Arm(p), body.HandField(p), 12);
        // 160 along the hand lies past the longest fingertip at 145, so the box below takes in all
        // fingers.
        var reach = hand.At(new(160, 0, 0));
        var fine = Mesher.Mesh(Lower, Vector3.Min(hand.Wrist, reach) - new Vector3(90), Vector3.Max(hand.Wrist, reach) + new Vector3(70), 7, 3, 2);
        // One millimetre of overlap hides that the two meshes have other points along the wrist.
        fine = fine.Cut(p => Wrist(p) + 1);
        // Only the left hand is meshed; its mirror image is made before anything is appended.
        fine.Append(fine.Mirrored());
        return new(whole.Cut(p => -Arm(p)), arms.Cut(p => 1 - Wrist(p)), fine);
    }

    public static IEnumerable<Item> Items()
    {
        foreach (var male in new[] { true, false })
        {
            var name = male ? "male" : "woman";
            yield return new(male ? "body" : "body_female", "Skin", () => Dress(male, Of(male).Trunk, (r, s) => r.Skin(s)), "DefaultSkin")
            {
                Presses = male ? null : OnHer
            };
            yield return new(name + "Arms", "Skin", () => Dress(male, Of(male).Arms, (r, s) => r.Skin(s)), "DefaultSkin");
            yield return new(name + "Hands", "Skin", () => Dress(male, Of(male).Hands, (r, s) => r.Hands(s)), "DefaultSkin");
            yield return new(name + "Head", "Skin", () => Head(male), "DefaultSkin");
        }
    }

    private static Sculpt Dress(bool male, Shape shape, Func<Rigging, Shape, Hold[]> hold) => Sculpt.Worn(male, shape, hold(Rigging.Of(male), shape));

    private static Sculpt Head(bool male)
    {
        var body = Body.Of(male);
        var shape = Mesher.Mesh(body.Head, new(-150, 1340, -150), new(150, 1690, 160), 8);
        Field plain = p => body.HeadWith(p, false);
        for (var i = 0; i < shape.Points.Count; i++)
        {
            var p = shape.Points[i];
            // Broad normals on the face give one clean shadow edge over the cheek.
            var face = 0.8f * Step(10, 50, p.Z) * Step(100, 88, MathF.Abs(p.X));
            // face reaches 0.8 from Z 50 forward and within 88 of the middle, and is gone at Z 10
            // or X 100, so the broad normals run out softly towards ears and back.
            shape.Normals[i] = Vector3.Normalize(Vector3.Lerp(shape.Normals[i], Normal(plain, p, 16), face));
            shape.Light[i] = Mix(shape.Light[i], 1, face);
        }
        return Sculpt.OnHead(male, shape);
    }
}
