using System.Numerics;

namespace KEL.Engine;

/// <summary>Puts the bones below its object into a pose.</summary>
public sealed class Animator : SceneComponent
{
    private static readonly string[] Bodies = ["body", "body_female"];

    private readonly Dictionary<string, (Node Bone, Vector3 Place)> bones = [];
    private float time;

    public Pose? Controller
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            time = 0;
        }
    }

    public float Speed { get; set; } = 1;

    public Node? Bone(string name)
    {
        if (bones.Count == 0) Rebind();
        return bones.GetValueOrDefault(name).Bone;
    }

    /// <summary>Looks the bones up anew. Their places at the first time count as the rest.</summary>
    public void Rebind()
    {
        var rest = bones.ToDictionary(b => b.Value.Bone, b => b.Value.Place);
        bones.Clear();
        if (Object.Child("Armature") is not { } root) return;
        void Visit(SceneObject at)
        {
            if (at is Node node) bones.TryAdd(node.Name, (node, rest.GetValueOrDefault(node, node.Position)));
            foreach (var child in at.Children) Visit(child);
        }
        Visit(root);
        time = 0;
    }

    public void Advance(float seconds)
    {
        if (Controller is not { } pose) return;
        if (bones.Count == 0) Rebind();
        time += seconds * Speed;
        var frame = pose.At(time);
        var body = Object.Below<SkinnedRenderer>(true).FirstOrDefault(r => Bodies.Contains(r.Name) && r.Object.IsShown);
        for (int i = 0; i < pose.Bones.Length; i++)
        {
            if (!bones.TryGetValue(pose.Bones[i], out var bone)) continue;
            var turn = frame.Turns[i];
            foreach (var (shape, clear) in pose.Clearance)
                if (body?.Shape(shape) is int at and >= 0 && body.Weights[at] != 0)
                    turn = Quaternion.Normalize(turn * Quaternion.Slerp(Quaternion.Identity, clear[i], body.Weights[at] / 100));
            bone.Bone.Rotation = turn;
            bone.Bone.Position = bone.Place + (pose.Bones[i] == "Hips" ? frame.Hips : Vector3.Zero);
        }
    }
}
