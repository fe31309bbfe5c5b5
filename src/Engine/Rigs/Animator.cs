/*
 * Plays a pose on the bones below "Armature" by turning them each frame and moving the hips.
 * Advance runs the clock, picks the variant for the shown body, fits the bones to that body's
 * mesh, switches the form's shapes and then writes the rotations. The bones are looked up by name
 * on first use, and Rebind must be called when they are replaced.
 */
using System.Numerics;

namespace KEL.Engine;

/// <summary>Puts the bones below its object into a pose.</summary>
public sealed class Animator : SceneComponent
{
    /// <summary>
    /// The first bone found under a name wins. Empty means not looked up yet or none found, so the
    /// next use tries again.
    /// </summary>
    private readonly Dictionary<string, Node> bones = [];
    /// <summary>
    /// The mesh that the bones were last fitted to; null makes the next Advance fit them again.
    /// </summary>
    private Mesh? frame;
    /// <summary>
    /// Where the hips stand without a pose. The pose's movement is added to this and not to the
    /// current position, or it would pile up frame by frame.
    /// </summary>
    private Vector3 rest;
    private float time;
    private string? form;

    public Pose? Controller
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            time = 0;
        }
    }

    public float Speed { get; set; } = 1;

    public Node? Bone(string name)
    {
        if (bones.Count == 0)
            Rebind();

        return bones.GetValueOrDefault(name);
    }

    /// <summary>Looks the bones up anew and starts the clip over.</summary>
    public void Rebind()
    {
        // The hips are where the last pose put them, not where they rest.
        if (bones.TryGetValue("Hips", out var moved))
            moved.Position = rest;

        bones.Clear();
        frame = null;
        time = 0;
        if (Object.Child("Armature") is not { } root)
            return;

        void Visit(SceneObject at)
        {
            if (at is Node node)
                bones.TryAdd(node.Name, node);

            foreach (var child in at.Children)
                Visit(child);
        }
        Visit(root);
        if (bones.TryGetValue("Hips", out var hips))
            rest = hips.Position;
    }

    internal override void Animate()
    {
        if (IsActive)
            Advance(FrameClock.Delta);
    }

    internal static bool IsBody(string part) => part is "body" or "body_female";

    public void Advance(float seconds)
    {
        if (Controller is not { } pose)
            return;

        if (bones.Count == 0)
            Rebind();

        // Within one round: a figure that stands there for days would lose its smoothness.
        time += seconds * Speed;
        if (pose.Length > 0)
            time %= pose.Length;

        var body = Object.Below<SkinnedRenderer>(true).FirstOrDefault(r => IsBody(r.Name) && r.Object.IsShown);
        if (body?.Name == "body" && pose.OfMen is { } men)
            pose = men;

        // Has to come before the bones are posed, as it overwrites their positions and the hips'
        // rest.
        if (body?.Mesh is { } mesh && mesh != frame)
            Measure(body, mesh);

        // The old form is taken off before the new one goes on; null stands for no form and
        // touches nothing.
        if (pose.Form != form)
        {
            Shape(form, 0);
            Shape(form = pose.Form, 100);
        }

        var now = pose.At(time);
        for (var i = 0; i < pose.Bones.Length; i++)
        {
            if (!bones.TryGetValue(pose.Bones[i], out var bone))
                continue;

            var turn = now.Turns[i];
            foreach (var (shape, clear) in pose.Clearance)
            {
                // A shape with weight 50 adds half of its clearance turn to this bone. The index i
                // is shared by the pose's bones, turns and clearances.
                if (body?.Shape(shape) is int at and >= 0 && body.Weights[at] != 0)
                    turn = Quaternion.Normalize(turn * Quaternion.Slerp(Quaternion.Identity, clear[i], body.Weights[at] / 100));
            }

            bone.Rotation = turn;
            if (bone.Name == "Hips")
                bone.Position = rest + now.Hips;
        }
    }

    private void Shape(string? name, float weight)
    {
        foreach (var part in name is null ? [] : Object.Below<SkinnedRenderer>(true))
        {
            if (part.Shape(name!) is >= 0 and var at)
                part.Weights[at] = weight;
        }
    }

    /// <summary>Both bodies hang on the same bones, which stand where the shown body wants them.</summary>
    private void Measure(SkinnedRenderer body, Mesh mesh)
    {
        frame = mesh;
        var at = new Dictionary<SceneObject, Vector3>();
        // A bind pose leads from the mesh to the bone, so a bone at height 1 has a translation of
        // -1. This holds for poses that only translate.
        for (var i = 0; i < body.Bones.Length && i < mesh.BindPoses.Length; i++)
            at[body.Bones[i]] = -mesh.BindPoses[i].Translation;

        // Places are in the mesh's space, positions relative to the parent: 1.2 below a parent at
        // 1 becomes 0.2. A bone whose parent isn't in the mesh takes its place as it is.
        foreach (var (bone, place) in at)
            ((Node)bone).Position = bone.Parent is { } above && at.TryGetValue(above, out var from) ? place - from : place;

        if (bones.TryGetValue("Hips", out var hips))
            rest = hips.Position;
    }
}
