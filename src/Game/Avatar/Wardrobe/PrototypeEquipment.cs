/*
 * Keeps a body dressed with at most one garment per slot and saves or restores the whole look as
 * JSON. Equip and RestoreJson follow the same path: Resolve finds the catalogue entry, Prepare
 * builds and checks a bound copy, and only then does Remove clear the slot for it. Settle then
 * copies the body's shapes to the garments and hides covered body parts, while Tint applies the
 * slot's colour. These steps share three tables: what is worn, the body parts' former enabled
 * states, and the chosen colours. The catalogue, rest bones and base renderers must be filled
 * first, because garments are checked against them.
 */
using System.Numerics;
using System.Text.Json;

namespace KEL;

/// <summary>Dresses a body in garments with meshes of their own: bound to its bones, bent as it is, and tinted by where they are worn.</summary>
public sealed partial class PrototypeEquipment : SceneComponent
{
    /// <summary>
    /// Keyed by slot. The copies belong to this component, and Remove destroys them.
    /// </summary>
    private readonly Dictionary<string, (Node Copy, PrototypeWearable Wearable)> worn = [];
    /// <summary>
    /// Whether each hidden body part was enabled before a garment covered it, so that Uncover can
    /// give that state back.
    /// </summary>
    private readonly Dictionary<SkinnedRenderer, bool> covered = [];
    /// <summary>
    /// Keyed by slot and kept when a garment comes off. The order is that in which slots were first
    /// coloured, which CaptureJson preserves.
    /// </summary>
    private readonly OrderedDictionary<string, Rgba> colors = [];

    public string bodyFamily { get; set; } = "male";
    public List<PrototypeWearable> catalog { get; set; } = [];
    public List<RestBone> restBones { get; set; } = [];
    /// <summary>Garments are bent as this is.</summary>
    public SkinnedRenderer? body { get => field.OrNone(); set; }
    /// <summary>What garments may cover.</summary>
    public List<SkinnedRenderer> baseRenderers { get; set; } = [];

    public int EquippedCount => worn.Count;

    /// <summary>Whether two bind poses are the same but for rounding.</summary>
    public static bool MatrixMatches(Matrix4x4 a, Matrix4x4 b)
    {
        // Allowed per element, not in total: a difference of 0.0005 passes, one of 0.002 fails.
        // Index 6, for example, is row 1, column 2.
        const float Rounding = 0.001f;
        for (var at = 0; at < 16; at++)
        {
            if (MathF.Abs(a[at / 4, at % 4] - b[at / 4, at % 4]) > Rounding)
                return false;
        }

        return true;
    }

    /// <summary>A shape has one name, whatever a mesh calls it.</summary>
    public static string MorphName(string name) => name[(name.LastIndexOf('.') + 1)..] switch
    {
        "Skinny1" => "Skinny",
        "Fat1" => "Fat",
        "Muscle1" => "Muscle",
        "Obese1" => "Obese",
        var other => other,
    };

    public Node? GetInstance(string slot) => worn.TryGetValue(slot, out var garment) ? garment.Copy : null;
    public string? GetId(string slot) => worn.TryGetValue(slot, out var garment) ? garment.Wearable.stableId : null;

    public bool Equip(string id, out string error)
    {
        error = "";
        try
        {
            var wearable = Resolve(id);
            var copy = Prepare(wearable);
            // Comes after Prepare, so a garment that is refused leaves the former one on.
            Remove(wearable.slot);
            worn[wearable.slot] = (copy, wearable);
            copy.Active = true;
            Settle();
            // A colour chosen earlier for this slot, even while it was empty, reaches the new copy
            // here.
            Tint(wearable.slot);
            return true;
        }
        catch (InvalidOperationException failure)
        {
            error = failure.Message;
            return false;
        }
    }

    /// <summary>Takes a garment off. The next one there has its colour.</summary>
    public void Unequip(string slot)
    {
        Remove(slot);
        // Computed afresh, because another worn garment may still cover the same part.
        Cover();
    }

    public void SetMorph(string name, float value)
    {
        if (body is not { Mesh: { } mesh } bent)
            return;
        for (var at = 0; at < mesh.ShapeCount; at++)
        {
            // Both names are reduced first, so "Body.Fat1" and "Fat" meet. The loop goes on after
            // a match, since several shapes may reduce to one name. A value of 130 is stored as
            // 100.
            if (MorphName(mesh.ShapeName(at)) == MorphName(name))
                bent.Weights[at] = Math.Clamp(value, 0, 100);
        }

        SyncMorphs();
    }

    /// <summary>Bends everything else as the body is.</summary>
    public void SyncMorphs()
    {
        if (body is not { Mesh: { } mesh } bent)
            return;
        var weights = new Dictionary<string, float>();
        for (var at = 0; at < mesh.ShapeCount; at++)
            weights[MorphName(mesh.ShapeName(at))] = bent.Weights[at];
        foreach (var part in baseRenderers.Concat(worn.Values.SelectMany(garment => garment.Copy.Below<SkinnedRenderer>(true))))
        {
            if (part == bent || part.Mesh is not { } own)
                continue;
            for (var at = 0; at < own.ShapeCount; at++)
            {
                // Shapes that the body lacks keep the weight they have.
                if (weights.TryGetValue(MorphName(own.ShapeName(at)), out var weight))
                    part.Weights[at] = weight;
            }
        }
    }

    public void SetColor(string slot, Rgba color)
    {
        colors[slot] = color;
        Tint(slot);
    }

    /// <summary>
    /// Ids are sorted, so the order of dressing doesn't change the text. Tints include slots where
    /// nothing is worn now.
    /// </summary>
    public string CaptureJson() => JsonSerializer.Serialize(new Appearance
    {
        family = bodyFamily, ids = [.. worn.Values.Select(garment => garment.Wearable.stableId).Order(StringComparer.CurrentCulture)],
        morphs = body is { Mesh: { } mesh } bent
            ? [.. Enumerable.Range(0, mesh.ShapeCount).Select(at => new Morph(MorphName(mesh.ShapeName(at)), bent.Weights[at]))] : [],
        tints = [.. colors.Select(tint => new Tinted(tint.Key, new(tint.Value.R, tint.Value.G, tint.Value.B, tint.Value.A)))],
    }, format);

    /// <summary>Puts a whole look on, or leaves everything as it is.</summary>
    public bool RestoreJson(string json, out string error)
    {
        error = "";
        var staged = new OrderedDictionary<string, (Node Copy, PrototypeWearable Wearable)>();
        try
        {
            // JSON "null" or a look without ids is refused, but an empty id list is valid and
            // undresses the body.
            if (JsonSerializer.Deserialize<Appearance>(json, format) is not { version: 1, ids: { } ids } look || look.family != bodyFamily)
                throw new InvalidOperationException("Unsupported appearance");
            PrototypeWearable[] wearables = [.. ids.Select(Resolve)];
            // Two garments for "top" make two wearables but one distinct slot, and are refused;
            // otherwise the second would replace the first in staged.
            if (wearables.DistinctBy(wearable => wearable.slot).Count() < wearables.Length)
                throw new InvalidOperationException("Duplicate appearance slot");
            // Written as a negated range so that NaN fails too.
            if (look.morphs?.Exists(morph => !(morph.value is >= 0 and <= 100)) == true)
                throw new InvalidOperationException("Invalid morph value");
            // Nothing worn has changed yet. If the third garment is refused, the first two copies
            // are destroyed in the catch below.
            foreach (var wearable in wearables)
                staged[wearable.slot] = (Prepare(wearable), wearable);

            foreach (var slot in worn.Keys.ToArray())
                Remove(slot);
            colors.Clear();
            foreach (var (slot, garment) in staged)
            {
                worn[slot] = garment;
                garment.Copy.Active = true;
            }
            // Shapes that the look doesn't name must fall back to zero rather than keep their old
            // weight.
            if (body is { } bent)
                Array.Clear(bent.Weights);
            foreach (var morph in look.morphs ?? [])
                SetMorph(morph.name, morph.value);
            // Comes after worn is filled, because Tint looks for the copy there.
            foreach (var tint in look.tints ?? [])
                SetColor(tint.slot, new(tint.color.r, tint.color.g, tint.color.b, tint.color.a));
            // Still needed after SetMorph: a look without morphs has synced nothing, and covering
            // hasn't been done.
            Settle();
            return true;
        }
        catch (Exception failure) when (failure is InvalidOperationException or JsonException)
        {
            foreach (var (copy, _) in staged.Values)
                copy.DestroyNow();
            error = failure.Message;
            return false;
        }
    }

    /// <summary>
    /// Repeated every late frame, so weights written to the body without SetMorph reach the
    /// garments too.
    /// </summary>
    protected override void LateFrame() => SyncMorphs();

    protected override void Destroyed() => Uncover();

    /// <summary>
    /// Exactly one entry must match; none and several are refused alike.
    /// </summary>
    private PrototypeWearable Resolve(string id) => catalog.FindAll(wearable => wearable.stableId == id) is [var only] ? only
        : throw new InvalidOperationException("Unknown or duplicate wearable ID: " + id);

    /// <summary>Builds a garment whole before anything that is worn changes.</summary>
    private Node Prepare(PrototypeWearable wearable)
    {
        if (wearable is not { templateObject: { IsAlive: true } template, slot: not "" } || wearable.bodyFamily != bodyFamily)
            throw new InvalidOperationException("Invalid wearable or unsupported body family: " + wearable.stableId);
        var copy = Figures.CopyPart(template, Object);
        try
        {
            PrototypeMeshBinding[] bindings = [.. copy.Below<PrototypeMeshBinding>(true)];
            // Each skinned renderer needs its own binding: two renderers with one binding are
            // refused.
            if (bindings.Length == 0 || bindings.Length != copy.Below<SkinnedRenderer>(true).Count())
                throw new InvalidOperationException("Incomplete skin bindings");
            foreach (var binding in bindings)
                Bind(binding);
            // Checked here because Cover simply finds nothing for an unknown name, and the part
            // would stay visible.
            foreach (var name in wearable.coveredBodyRenderers)
            {
                if (!baseRenderers.Exists(part => part.Name == name))
                    throw new InvalidOperationException("Unknown covered body renderer: " + name);
            }

            return copy;
        }
        catch (InvalidOperationException)
        {
            copy.DestroyNow();
            throw;
        }
    }

    private void Bind(PrototypeMeshBinding binding)
    {
        // The three lists are read by the same index, so their lengths must agree.
        if (binding.Object.Get<SkinnedRenderer>() is not { Mesh: { } mesh } renderer || binding.bonePaths.Count != mesh.Data.BindPoses.Length || binding.boneRestMatrices.Count != binding.bonePaths.Count)
            throw new InvalidOperationException("Invalid bind pose count");
        // Bones keep the order of the recorded paths, which the mesh's bone indices rely on. Each
        // path needs a node, exactly one rest entry and a matching matrix; a different rest pose
        // would distort the mesh.
        renderer.Bones = [.. binding.bonePaths.Select((path, at) =>
            Object.Child(path) is Node bone && restBones.FindAll(rest => rest.path == path) is [var rest]
            && MatrixMatches(rest.matrix, binding.boneRestMatrices[at])
                ? bone : throw new InvalidOperationException("Missing or incompatible rest bone: " + path))];
        renderer.RootBone = Object.Child(binding.rootBonePath) as Node ?? throw new InvalidOperationException("Missing root bone");
    }

    private void Remove(string slot)
    {
        if (!worn.Remove(slot, out var garment))
            return;
        garment.Copy.Active = false;
        garment.Copy.DestroyNow();
    }

    private void Settle()
    {
        SyncMorphs();
        Cover();
    }

    private void Cover()
    {
        // Parts must have their own state back before it is recorded again below.
        Uncover();
        foreach (var part in worn.Values.SelectMany(garment => garment.Wearable.coveredBodyRenderers)
            .SelectMany(name => baseRenderers.FindAll(part => part.Name == name)))
        {
            // When two garments cover one part, the second finds it already disabled. TryAdd keeps
            // the first record, so the part can come back.
            covered.TryAdd(part, part.Enabled);
            part.Enabled = false;
        }
    }

    private void Uncover()
    {
        foreach (var (part, wasEnabled) in covered)
        {
            // A part may have been destroyed while it was covered.
            if (part.IsAlive)
                part.Enabled = wasEnabled;
        }

        covered.Clear();
    }

    private void Tint(string slot)
    {
        if (!colors.TryGetValue(slot, out var color) || GetInstance(slot) is not { } copy)
            return;
        foreach (var part in copy.Below<SkinnedRenderer>(true))
            part.Overrides(make: true)!.Set("_BaseColor", color);
    }
}
