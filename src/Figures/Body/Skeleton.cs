/*
 * Places the bones of a man or a woman as absolute points and gives them the numbers that skin
 * weights refer to. The constructor builds from the hips outward and works out both sides from
 * left-hand values, mirroring the result for the right. HandFrame turns local finger positions
 * into points in space and back, so the finger bones here and the hand weights in Rigging rest on
 * the same table.
 */
using System.Numerics;

namespace KEL.Figures;

/// <summary>The 43 bones that everything hangs on, unrotated at rest.</summary>
internal sealed class Skeleton
{
    public sealed record Bone(string Name, int Parent, Vector3 Place);

    /// <summary>
    /// A parent stands before its children, because Add looks the parent up. The position in the
    /// list is the number that Hold stores, so inserting a bone shifts the later ones.
    /// </summary>
    public List<Bone> Bones { get; } = [];
    private readonly Dictionary<string, int> index = [];

    public Skeleton(bool male)
    {
        Add("Hips", null, new(0, 880, 0));
        Add("Spine", "Hips", new(0, 985, 0));
        Add("Chest", "Spine", new(0, 1110, -4));
        Add("Neck", "Chest", new(0, 1300, -16));
        Add("Head", "Neck", new(0, 1368, -4));
        foreach (var side in new[] { "Left", "Right" })
        {
            Vector3 At(float x, float y, float z) => new(side == "Left" ? x : -x, y, z);
            var arm = new Vector3(male ? 160 : 132, male ? 1244 : 1250, -10);
            // Both directions are close to unit length, so the two bones come out about 232 and
            // 208 long. Muscles.Arm repeats the 232.
            var elbow = arm + 232 * new Vector3(0.64f, -0.77f, 0.02f);
            var wrist = elbow + 208 * new Vector3(0.60f, -0.79f, 0.10f);
            Vector3 Side(Vector3 v) => side == "Left" ? v : Fields.Mirror(v);
            Add(side + "Shoulder", "Chest", At(30, 1255, -4));
            Add(side + "UpperArm", side + "Shoulder", Side(arm));
            Add(side + "LowerArm", side + "UpperArm", Side(elbow));
            // Twist and Hand both hang on LowerArm, so turning Twist does not carry the hand
            // along.
            Add(side + "Twist", side + "LowerArm", Side(Vector3.Lerp(elbow, wrist, 0.55f)));
            Add(side + "Hand", side + "LowerArm", Side(wrist));
            // Built from the left wrist in both passes; Side mirrors the finished points.
            var hand = new HandFrame(wrist, Vector3.Normalize(wrist - elbow), male);
            foreach (var finger in HandFrame.Fingers)
            {
                Add(side + finger.Name + "1", side + "Hand", Side(hand.At(finger.Root)));
                Add(side + finger.Name + "2", side + finger.Name + "1", Side(hand.At(finger.Middle)));
            }
            float thigh = male ? 76 : 78;
            Add(side + "UpperLeg", "Hips", At(thigh, 852, 2));
            Add(side + "LowerLeg", side + "UpperLeg", At(thigh + 12, 470, 10));
            Add(side + "Foot", side + "LowerLeg", At(thigh + 20, 78, -16));
            Add(side + "Toes", side + "Foot", At(thigh + 28, 22, 85));
        }
    }

    public int this[string name] => index[name];
    public Vector3 At(string name) => Bones[index[name]].Place;

    private void Add(string name, string? parent, Vector3 place)
    {
        index[name] = Bones.Count;
        Bones.Add(new(name, parent is null ? -1 : index[parent], place));
    }
}

/// <summary>A left hand's own directions: along the forearm, towards the thumb, out of the palm.</summary>
internal sealed class HandFrame
{
    public sealed record Finger(string Name, Vector3 Root, Vector3 Middle, Vector3 Tip, float Radius);

    public static readonly Finger[] Fingers =
    [
        new("Thumb", new(22, 26, 4), new(52, 46, 10), new(76, 52, 13), 10.8f),
        new("Index", new(78, 26, 0), new(108, 31, 2), new(135, 34, 6), 9.2f),
        new("Middle", new(83, 8, 0), new(115, 10, 2), new(145, 11, 6), 9.6f),
        new("Ring", new(80, -10, 0), new(110, -12, 2), new(137, -14, 6), 9.2f),
        new("Little", new(72, -26, 0), new(95, -31, 2), new(116, -35, 5), 8.2f),
    ];

    public Vector3 Wrist { get; }
    public Vector3 Along { get; }
    public Vector3 Thumb { get; }
    public Vector3 Palm { get; }
    public float Scale { get; }

    public HandFrame(Vector3 wrist, Vector3 along, bool male)
    {
        Wrist = wrist;
        Along = along;
        // What is left of the Z direction without its part along the forearm. along must have
        // length one and must not run along Z, or nothing is left to normalise.
        Thumb = Vector3.Normalize(Vector3.UnitZ - along * along.Z);
        Palm = Vector3.Cross(along, Thumb);
        Scale = male ? 1.08f : 0.94f;
    }

    /// <summary>
    /// At and Local undo each other, as the axes are perpendicular and of length one: a man's local
    /// X 100 lies 108 from the wrist, and Local divides it back to 100.
    /// </summary>
    public Vector3 At(Vector3 local) => Wrist + (Along * local.X + Thumb * local.Y + Palm * local.Z) * Scale;
    public Vector3 Local(Vector3 p) => new Vector3(Vector3.Dot(p - Wrist, Along), Vector3.Dot(p - Wrist, Thumb), Vector3.Dot(p - Wrist, Palm)) / Scale;
}
