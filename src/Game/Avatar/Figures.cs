using System.Numerics;

namespace KEL;

/// <summary>The built figures: one plan for all rigs of the game.</summary>
public static class Figures
{
    /// <summary>How much a picture of a whole figure shows, and the height of its middle.</summary>
    private const float Tall = 1.86f, Wide = 0.95f, Chest = 0.855f;

    private static readonly Lock gate = new();
    private static RigPlan? plan;

    public static string File => Folders.Shipped + "/figures.zip";

    /// <summary>None where the program came without its figures. The stage asks from another thread, and both must get the same.</summary>
    public static RigPlan? Plan
    {
        get
        {
            lock (gate)
                return plan ??= System.IO.File.Exists(File) ? RigPlan.Load(File) : null;
        }
    }

    /// <summary>A rig that can be dressed and shaped.</summary>
    public static SaveCharacter Person(string name, SceneObject? parent = null) => Plan!.Build(name, parent).Add<SaveCharacter>();

    /// <summary>The player's own figure. It rests until somebody looks at it.</summary>
    public static Node Player(SceneObject parent)
    {
        var figure = (Node)Person("Player", parent).Object;
        // It faces the cameras, which look along z.
        figure.Rotation = Node.Euler(0, 180, 0);
        figure.Get<Animator>()!.Enabled = false;
        return figure;
    }

    /// <summary>Somebody who looks the same now. What happens to either is nothing to the other.</summary>
    public static Node Copy(Node figure)
    {
        var copy = Plan!.Build(figure.Name + " (Copy)");
        var worn = figure.Children.SelectMany(group => group.Children).Where(part => part.Get<SkinnedRenderer>() is not null)
            .DistinctBy(part => part.Name).ToDictionary(part => part.Name);
        foreach (var part in copy.Children.SelectMany(group => group.Children))
        {
            if (part.Get<SkinnedRenderer>() is not { } renderer || !worn.TryGetValue(part.Name, out var original))
                continue;
            var from = original.Get<SkinnedRenderer>()!;
            part.Active = original.Active;
            renderer.Shared = from.Shared;
            from.Weights.CopyTo(renderer.Weights, 0);
        }
        copy.Rotation = Node.Euler(0, 180, 0);
        copy.Get<Animator>()!.Enabled = false;
        return copy;
    }

    /// <summary>A second one of a part, with all that hangs on it and on the same bones. It isn't shown yet.</summary>
    public static Node CopyPart(SceneObject part, SceneObject? parent)
    {
        var copy = new Node(part.Name + "(Clone)", parent) { Active = false, Scale = part.Scale };
        if (part is Node node)
            (copy.Position, copy.Rotation) = (node.Position, node.Rotation);
        if (part.Get<SkinnedRenderer>() is { } from)
        {
            copy.Add<SkinnedRenderer>(renderer =>
            {
                (renderer.Mesh, renderer.Bones, renderer.RootBone, renderer.Shared) = (from.Mesh, from.Bones, from.RootBone, from.Shared);
                (renderer.Layer, renderer.CastsShadow, renderer.Presses, renderer.Hides) = (from.Layer, from.CastsShadow, from.Presses, from.Hides);
                from.Weights.CopyTo(renderer.Weights, 0);
            });
        }

        if (part.Get<PrototypeMeshBinding>() is { } bound)
            copy.Add<PrototypeMeshBinding>(binding => (binding.bonePaths, binding.boneRestMatrices, binding.rootBonePath) = (bound.bonePaths, bound.boneRestMatrices, bound.rootBonePath));
        foreach (var child in part.Children)
            CopyPart(child, copy).Active = child.Active;
        return copy;
    }

    /// <summary>Steps back until the whole figure is in view, eyes at the height of its chest; or head and shoulders alone.</summary>
    public static void Frame(Camera camera, Node figure, float aspect, bool isBust = false, float zoom = 1)
    {
        const float Opening = 20, Bust = 0.66f;
        camera.FieldOfView = Opening;
        var half = zoom * (isBust ? Bust / 2 : MathF.Max(Tall / 2, Wide / 2 / aspect));
        var away = half / MathF.Tan(Opening / 2 * MathF.PI / 180);
        var height = isBust && figure.Get<Animator>()?.Bone("Head") is { } head ? head.WorldPosition.Y - figure.WorldPosition.Y + 0.045f : Chest;
        ((Node)camera.Object).Position = figure.WorldPosition + new Vector3(0, height, -away);
    }

    /// <summary>Where a point of the figure, in metres from between its feet, lies in a picture of the whole that is half as wide as high.</summary>
    public static Closeness SeenAt(Vector3 point, float factor) => new(0.5f + point.X / Wide, 0.5f - (point.Y - Chest) / (2 * Wide), factor);

    /// <summary>Shows parts of a rig by name.</summary>
    public static void Show(Node rig, params IEnumerable<string> parts)
    {
        foreach (var part in parts)
        {
            Part(rig, part).Object.Active = true;
        }
    }

    public static SkinnedRenderer Part(Node rig, string name)
    {
        foreach (var group in rig.Children)
        {
            if (group.Child(name)?.Get<SkinnedRenderer>() is { } part)
            {
                return part;
            }
        }
        throw new ArgumentException($"No part is called {name}");
    }

    public static void Pose(Node rig, string pose)
    {
        var animator = rig.Get<Animator>()!;
        animator.Controller = Plan?.Pose(pose) ?? Plan?.Pose("standing");
        animator.Advance(0);
    }
}
