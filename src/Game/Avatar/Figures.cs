namespace KEL;

/// <summary>The built figures: one plan for all rigs of the game.</summary>
public static class Figures
{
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

    /// <summary>Shows parts of a rig by name.</summary>
    public static void Show(Node rig, params IEnumerable<string> parts)
    {
        foreach (string part in parts)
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
