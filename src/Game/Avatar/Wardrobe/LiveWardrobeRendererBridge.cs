/*
 * Replaces chosen renderers of a rig with copies that draw fitted meshes. Initialize checks every
 * entry, builds one State for each and synchronizes once; after that each late frame runs
 * Synchronize. That picks the template, copies pose, materials and shape weights from the source,
 * removes covered triangles and keeps the source from being drawn. The list of states is what
 * marks the bridge as running, and Release empties it and gives the sources back their former
 * setting. RegisterCoverage may be called before or during this.
 */
using System.Runtime.InteropServices;

namespace KEL;

/// <summary>
/// Draws fitted meshes in place of a rig's own. The rig's renderers stay, are dressed and shaped as ever, and are only
/// kept from being drawn; what draws instead follows them in every frame.
/// </summary>
public sealed class LiveWardrobeRendererBridge : SceneComponent
{
    public sealed class Entry
    {
        public string stableId { get; set; } = "";
        /// <summary>The place in the rig's hair list, or -1.</summary>
        public int legacyHairIndex { get; set; } = -1;
        public SkinnedRenderer? source { get; set; }
        /// <summary>The layout that the source has to have.</summary>
        public Mesh? expectedMesh { get; set; }
        /// <summary>
        /// Needs as many points, submeshes and bind poses as expectedMesh, since bones and triangle
        /// indexes of the source are used with it.
        /// </summary>
        public Mesh? replacementMesh { get; set; }
        /// <summary>Drawn instead while <see cref="fitTrigger"/> is shown.</summary>
        public Mesh? fittedVariant { get; set; }
        public SkinnedRenderer? fitTrigger { get; set; }
        /// <summary>Hides <see cref="hiddenTriangles"/> while it is shown.</summary>
        public SkinnedRenderer? coverageTrigger { get; set; }
        /// <summary>
        /// Null makes Check fail; an empty array means nothing is hidden.
        /// </summary>
        public int[]? hiddenTriangles { get; set; } = [];
        public CoverageRule[]? additionalCoverage { get; set; } = [];

        /// <summary>What is to be drawn now.</summary>
        public Mesh? Template => fittedVariant is not null && IsWorn(fitTrigger) ? fittedVariant : replacementMesh;
    }

    /// <summary>Points of a mesh, three a triangle, that are hidden while the trigger is shown.</summary>
    public sealed class CoverageRule
    {
        public SkinnedRenderer? trigger { get; set; }
        public int[]? hiddenTriangles { get; set; } = [];
    }

    /// <summary>Equal only with the same corners in the same order.</summary>
    public readonly record struct Triangle(int a, int b, int c)
    {
        /// <summary>
        /// Depends on the order of corners, as equality does: (1, 2, 3) gives 158400, and (2, 3, 1)
        /// is a different triangle even though it has the same corners.
        /// </summary>
        public override int GetHashCode() => unchecked(((a * 397) ^ b) * 397 ^ c);
    }

    /// <summary>
    /// What the bridge keeps for one running entry. Build it only after Check, because the
    /// initializers rely on source, meshes and hidden triangles being there.
    /// </summary>
    private sealed class State(Entry entry, SkinnedRenderer output, Mesh mesh)
    {
        public Entry Entry => entry;
        public SkinnedRenderer Output => output;
        public Mesh Mesh { get; set; } = mesh;
        public Mesh Template { get; set; } = entry.replacementMesh!;
        /// <summary>
        /// Read when the state is built, before Synchronize forces the source off. Read later, it
        /// would hold the bridge's own change and the source could not be restored.
        /// </summary>
        public bool OriginalForceOff { get; } = entry.source!.ForceOff;
        public HashSet<Triangle> Hidden { get; } = Triples(entry.hiddenTriangles!);
        public List<(SkinnedRenderer? Trigger, HashSet<Triangle> Hidden)> Coverage { get; } = [];
        /// <summary>
        /// Working list, cleared and filled again for each submesh to spare allocations; nothing
        /// may hold on to it.
        /// </summary>
        public List<int> Filtered { get; } = [];
        /// <summary>
        /// The indexes last written to Mesh, by submesh. Cover compares against them to tell
        /// whether the mesh has to be applied again.
        /// </summary>
        public List<int>[] Applied { get; set; } = [];
        /// <summary>Held, so that a shipped mesh isn't read anew in every frame.</summary>
        public MeshData Expected { get; } = entry.expectedMesh!.Data;
        /// <summary>
        /// The source mesh last seen and its data, read again only when the renderer gets another
        /// mesh.
        /// </summary>
        public (Mesh? Mesh, MeshData? Data) Source { get; set; }
    }

    private readonly List<State> states = [];

    public Entry[] entries { get; set; } = [];

    protected override void Enabling()
    {
        if (!Initialize(out var error))
        {
            Log.Error("Live wardrobe bridge: " + error);
        }
    }

    protected override void LateFrame() => Synchronize();
    protected override void Disabling() => Release();
    protected override void Destroyed() => Release();

    /// <summary>
    /// Returns true at once when states exist, so changed entries take effect only after a Release.
    /// On failure everything built so far is undone and error holds the reason.
    /// </summary>
    public bool Initialize(out string error)
    {
        error = "";
        if (states.Count > 0)
        {
            return true;
        }

        try
        {
            foreach (var entry in entries)
            {
                Check(entry);
                states.Add(Build(entry));
            }
            // Inside the try on purpose: a fitted variant with a wrong layout shows only now and
            // must also undo the whole bridge.
            Synchronize();
            return true;
        }
        catch (Exception e) // Whatever went wrong, nobody may stay half replaced.
        {
            error = e.Message;
            Release();
            return false;
        }
    }

    private static void Check(Entry entry)
    {
        if (entry.source.OrNone() is not { } source || entry.expectedMesh.OrNone() is not { } expected || entry.replacementMesh.OrNone() is not { } replacement)
        {
            throw new InvalidOperationException("Missing bridge entry assets: " + entry.stableId);
        }

        if (entry.hiddenTriangles is not { } hidden || hidden.Length % 3 != 0)
        {
            throw new InvalidOperationException("Invalid triangle coverage data: " + entry.stableId);
        }

        var (now, layout, fitted) = (source.Mesh.OrNone()?.Data, expected.Data, replacement.Data);
        // Equal point counts let the source's triangles index the replacement's points. The
        // source's current mesh is compared as well, since it may no longer be the expected one.
        if (now?.Positions.Length != layout.Positions.Length || fitted.Positions.Length != layout.Positions.Length
            || fitted.SubMeshes.Length != layout.SubMeshes.Length)
        {
            throw new InvalidOperationException("Incompatible vertex layout: " + entry.stableId);
        }

        // The output borrows the source's bone array, so bone i has to mean the same in both
        // meshes.
        if (fitted.BindPoses.Length != layout.BindPoses.Length || source.Bones.Length != layout.BindPoses.Length)
        {
            throw new InvalidOperationException("Incompatible bone count");
        }

        // Zip would drop surplus poses, but the counts are known to be equal here.
        if (source.Bones.Any(b => b.OrNone() is null) || fitted.BindPoses.Zip(layout.BindPoses).Any(p => !PrototypeEquipment.MatrixMatches(p.First, p.Second)))
        {
            throw new InvalidOperationException("Incompatible bind poses");
        }
    }

    private static State Build(Entry entry)
    {
        var source = entry.source!;
        // Starts inactive, so nothing is drawn before Follow has given it pose and materials.
        var place = new Node("Modular " + entry.stableId, source.Object.Parent) { Active = false };
        // A copy, because Cover rewrites the submeshes and the template must stay whole for other
        // rigs and later use.
        var mesh = Instance(entry.replacementMesh!);
        var state = new State(entry, place.Add<SkinnedRenderer>(r => (r.Mesh, r.StandsFor) = (mesh, source.Name)), mesh) { Applied = Indices(mesh) };
        foreach (var rule in entry.additionalCoverage ?? [])
        {
            if (rule.hiddenTriangles is not { } hidden || hidden.Length % 3 != 0)
            {
                // This state isn't in the list yet, so Release would miss its node and mesh.
                Remove(state);
                throw new InvalidOperationException("Invalid additional coverage");
            }

            state.Coverage.Add((rule.trigger, Triples(hidden)));
        }
        return state;
    }

    /// <summary>Brings everything drawn up to date with the rig.</summary>
    public void Synchronize()
    {
        foreach (var state in states)
        {
            if (state.Entry.source.OrNone() is not { } source || state.Output.OrNone() is not { } output)
            {
                continue;
            }

            if (source.Mesh != state.Source.Mesh)
            {
                state.Source = (source.Mesh, source.Mesh.OrNone()?.Data);
            }

            // The source may be given another mesh at any time. If its layout no longer fits, the
            // rig's own renderer takes over again; the test runs on every call, so the replacement
            // returns once a fitting mesh does.
            if (source.Mesh.OrNone() is null || state.Source.Data is not { } data
                || data.Positions.Length != state.Expected.Positions.Length || data.SubMeshes.Length != state.Mesh.Data.SubMeshes.Length)
            {
                source.ForceOff = state.OriginalForceOff;
                output.Object.Active = false;
                continue;
            }

            // Order matters: Follow sets weights by the shapes of the chosen mesh, and Cover
            // writes its triangles into that mesh. The source is forced off last, when the output
            // is ready.
            Choose(state);
            Follow(state, source, output);
            Cover(state, data);
            source.ForceOff = true;
        }
    }

    private static void Choose(State state)
    {
        var template = state.Entry.Template!;
        if (template == state.Template)
        {
            return;
        }

        // Check doesn't look at the variant, so its layout is tested here whenever it is chosen.
        if (template.Data.Positions.Length != state.Expected.Positions.Length || template.Data.SubMeshes.Length != state.Expected.SubMeshes.Length)
        {
            throw new InvalidOperationException("Invalid fitted variant layout");
        }

        // The output gets the new copy before the old one is destroyed. Applied is taken anew from
        // the full template, so Cover finds the difference and removes covered triangles again.
        var old = state.Mesh;
        state.Output.Mesh = state.Mesh = Instance(template);
        (state.Template, state.Applied) = (template, Indices(state.Mesh));
        old.Destroy();
    }

    private static void Follow(State state, SkinnedRenderer source, SkinnedRenderer output)
    {
        if (source.Object is Node from && output.Object is Node to)
        {
            (to.Position, to.Rotation, to.Scale) = (from.Position, from.Rotation, from.Scale);
        }

        // IsShown of the source decides, not just its own switch. ForceOff comes from the saved
        // value, because the source's own is true while it is replaced.
        output.Object.Active = source.Object.IsShown;
        (output.Enabled, output.ForceOff) = (source.Enabled, state.OriginalForceOff);
        (output.Bones, output.RootBone) = (source.Bones, source.RootBone);
        (output.Layer, output.CastsShadow, output.Presses, output.Hides) = (source.Layer, source.CastsShadow, source.Presses, source.Hides);
        output.Shared = source.Shared;
        output.CopyOverrides(source);
        for (var i = 0; i < output.Weights.Length; i++)
        {
            // Shapes are matched by name, since their order may differ: "Fat1" at 0 here and at 2
            // in the source takes the source's weight 2. A shape the source lacks gets 0.
            var at = source.Mesh!.Shape(state.Mesh.ShapeName(i));
            output.Weights[i] = at < 0 ? 0 : source.Weights[at];
        }
    }

    /// <summary>Draws what the source has now, less what clothes cover.</summary>
    private static void Cover(State state, MeshData source)
    {
        // Triangles are taken from the source's present mesh, not the replacement, so whatever the
        // rig has already cut away stays away. Synchronize has made sure that both have the same
        // number of submeshes.
        bool covered = IsWorn(state.Entry.coverageTrigger), changed = false;
        for (var s = 0; s < state.Applied.Length; s++)
        {
            var kept = state.Filtered;
            kept.Clear();
            var from = source.SubMeshes[s];
            // Leftover indexes that make no whole triangle are passed over: with seven, i takes 0
            // and 3 only.
            for (var i = 0; i + 2 < from.Length; i += 3)
            {
                var triangle = new Triangle(from[i], from[i + 1], from[i + 2]);
                if (covered && state.Hidden.Contains(triangle) || IsCovered(state, triangle))
                {
                    continue;
                }

                kept.Add(triangle.a);
                kept.Add(triangle.b);
                kept.Add(triangle.c);
            }

            // Same indexes in the same order need no write, which is the usual case while nobody
            // changes clothes.
            if (CollectionsMarshal.AsSpan(kept).SequenceEqual(CollectionsMarshal.AsSpan(state.Applied[s])))
            {
                continue;
            }

            // Two separate copies, as kept is cleared for the next submesh.
            state.Mesh.Data.SubMeshes[s] = [.. kept];
            state.Applied[s] = [.. kept];
            changed = true;
        }

        if (changed)
        {
            // Once for all submeshes together.
            state.Mesh.Apply();
        }
    }

    /// <summary>
    /// Triggers are asked anew each time, so taking a garment off brings its triangles back at the
    /// next Synchronize.
    /// </summary>
    private static bool IsCovered(State state, Triangle triangle)
    {
        foreach (var (trigger, hidden) in state.Coverage)
        {
            if (IsWorn(trigger) && hidden.Contains(triangle))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Hides more of a replaced renderer under a garment; false when nothing replaces it.</summary>
    public bool RegisterCoverage(SkinnedRenderer source, SkinnedRenderer? trigger, int[]? hiddenTriangles)
    {
        if (entries.FirstOrDefault(e => e.source == source) is not { } entry)
        {
            return false;
        }

        if (hiddenTriangles is null || trigger.OrNone() is null || hiddenTriangles.Length % 3 != 0)
        {
            throw new InvalidOperationException("Invalid additive coverage rule.");
        }

        // With 100 points, index 99 passes and 100 throws. An empty rule hides nothing and needs
        // no mesh to compare with.
        if (hiddenTriangles.Length > 0
            && (entry.expectedMesh is not { } mesh || mesh.Data.Positions.Length is var count && hiddenTriangles.Any(i => i < 0 || i >= count)))
        {
            throw new InvalidOperationException("Additive coverage does not match the target mesh.");
        }

        // One rule for each trigger. Registering the same indexes again is harmless; other
        // indexes, or the same in another order, throw.
        if (entry.additionalCoverage?.FirstOrDefault(r => r.trigger == trigger) is { } known)
        {
            return known.hiddenTriangles.AsSpan().SequenceEqual(hiddenTriangles) ? true
                : throw new InvalidOperationException("Conflicting additive coverage for " + trigger!.Name + ".");
        }

        // Kept in the entry so that a later Initialize builds it in again; the loop below adds it
        // to a state already running. The array is copied, so the caller may reuse its own.
        entry.additionalCoverage = [.. entry.additionalCoverage ?? [], new() { trigger = trigger, hiddenTriangles = [.. hiddenTriangles] }];
        foreach (var state in states.Where(s => s.Entry == entry))
        {
            state.Coverage.Add((trigger, Triples(hiddenTriangles)));
        }

        return true;
    }

    /// <summary>
    /// Null while the bridge isn't running or when no entry replaces this source.
    /// </summary>
    public SkinnedRenderer? OutputFor(SkinnedRenderer? source) => states.Find(s => s.Entry.source == source)?.Output;

    /// <summary>
    /// Runs on disabling and again on destruction; the second call finds no states and does
    /// nothing.
    /// </summary>
    private void Release()
    {
        foreach (var state in states)
        {
            Remove(state);
        }

        states.Clear();
    }

    /// <summary>
    /// Source and output are tested separately, as either may have been destroyed before the
    /// bridge. The mesh copy belongs to the state and is destroyed in any case.
    /// </summary>
    private static void Remove(State state)
    {
        if (state.Entry.source.OrNone() is { } source)
        {
            source.ForceOff = state.OriginalForceOff;
        }

        if (state.Output.OrNone() is { } output)
        {
            output.Object.Active = false;
            output.Object.Destroy();
        }

        state.Mesh.Destroy();
    }

    /// <summary>
    /// A trigger that is missing, destroyed, disabled or not shown hides nothing.
    /// </summary>
    private static bool IsWorn(SkinnedRenderer? garment) => garment.OrNone() is { Enabled: true } worn && worn.Object.IsShown;

    private static Mesh Instance(Mesh template)
    {
        var mesh = template.Copy();
        mesh.Name = template.Name + " (Live Bridge Instance)";
        return mesh;
    }

    private static List<int>[] Indices(Mesh mesh) => [.. mesh.Data.SubMeshes.Select(s => s.ToList())];

    /// <summary>
    /// Callers check for a multiple of three first, as a short last chunk would throw here. Six
    /// corners 0, 1, 2, 2, 1, 3 give two triangles.
    /// </summary>
    private static HashSet<Triangle> Triples(int[] corners) => [.. corners.Chunk(3).Select(c => new Triangle(c[0], c[1], c[2]))];
}
