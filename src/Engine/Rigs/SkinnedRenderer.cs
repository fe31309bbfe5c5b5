namespace KEL.Engine;

/// <summary>Draws a mesh that bones move.</summary>
public sealed class SkinnedRenderer : SceneComponent
{
    private readonly HashSet<Material> owned = [];
    private PropertyBlock?[] overrides = [];

    public string Name => Object.Name;
    /// <summary>Drawn in place of another renderer, it is covered by what covers that one.</summary>
    public string? StandsFor { get; set; }

    public Mesh? Mesh
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (value is null || Weights.Length != value.ShapeCount)
                Weights = new float[value?.ShapeCount ?? 0];
        }
    }

    public Node[] Bones { get; set; } = [];
    public Node? RootBone { get; set; }
    /// <summary>One a slot; further ones are drawn over the whole mesh.</summary>
    public Material?[] Shared { get; set; } = [];
    /// <summary>Drawn as if it were this much nearer: cloth covers the skin below it in every pose.</summary>
    public float Layer { get; set; }
    public bool CastsShadow { get; set; } = true;
    /// <summary>Renderers on the same bone take on their shape of this name while this one is shown: hair gives way to a hat.</summary>
    public string? Presses { get; set; }
    /// <summary>Points of other renderers' meshes, by the renderer's name and a bit each, that this one covers while it is shown.</summary>
    public Dictionary<string, byte[]> Hides { get; set; } = [];
    /// <summary>Keeps it from being drawn, whatever else holds.</summary>
    public bool ForceOff { get; set; }
    /// <summary>By shape; 100 is the full shape, nothing is clamped.</summary>
    public float[] Weights { get; set; } = [];

    public int Shape(string name) => Mesh?.Shape(name) ?? -1;

    /// <summary>This renderer's private copy of a material, made when first asked for.</summary>
    public Material? Own(int slot)
    {
        if (slot >= Shared.Length || Shared[slot].OrNone() is not { } material)
            return null;

        if (owned.Contains(material))
            return material;

        var copy = material.Copy();
        owned.Add(copy);
        Shared = [.. Shared.Select((m, i) => i == slot ? copy : m)];
        return copy;
    }

    /// <summary>What this renderer shows in place of its materials' values, in one slot or, below zero, in all; none until asked to make it.</summary>
    public PropertyBlock? Overrides(int slot = -1, bool make = false)
    {
        if (slot + 1 >= overrides.Length && make)
            Array.Resize(ref overrides, slot + 2);

        return slot + 1 >= overrides.Length ? null : overrides[slot + 1] ??= make ? new() : null;
    }

    /// <summary>Where a slot's property is read from: the slot's own override, the renderer's, or the material.</summary>
    public PropertyBlock From(int slot, Material material, string property) =>
        overrides.Length == 0 ? material
        : Overrides(slot) is { } own && own.Has(property) ? own
        : Overrides() is { } all && all.Has(property) ? all
        : material;

    /// <summary>Shows exactly what another renderer shows in place of its materials' values.</summary>
    public void CopyOverrides(SkinnedRenderer other)
    {
        for (var slot = -1; slot < Math.Max(other.overrides.Length, overrides.Length) - 1; slot++)
        {
            if (other.Overrides(slot) is not { } from)
            {
                if (Overrides(slot) is not null)
                    overrides[slot + 1] = null;
            }
            else if (Overrides(slot, true) is { } to && to.Version != from.Version)
            {
                to.CopyFrom(from);
            }
        }
    }

    protected override void Destroyed()
    {
        foreach (var material in owned)
            material.Destroy();
    }
}
