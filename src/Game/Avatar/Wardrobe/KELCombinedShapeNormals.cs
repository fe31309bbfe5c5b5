/*
 * Replaces the normals, tangents and outline of fitted meshes while their build shapes add up to
 * more than one full shape, and puts the learnt ones back otherwise. Each late frame Refresh goes
 * through the bridge's entries, learns a mesh when it first meets it, and acts only if its shape
 * weights have changed. Correct and Restore both write to the mesh data that the renderer draws,
 * and State holds what is needed to undo that.
 */
using System.Numerics;

namespace KEL;

/// <summary>
/// Light and outline of fitted meshes when several body shapes are strong at once: adding up each shape's own turn of
/// the normals goes wrong there, so they are worked out anew.
/// </summary>
public sealed class KELCombinedShapeNormals : SceneComponent
{
    // Together they are more than one full shape.
    private const float Strong = 100.001f;
    private static readonly string[] builds = ["Skinny", "Skinny1", "Fat1", "Muscle1", "Obese1"];

    private sealed class State
    {
        public required Mesh Target { get; init; }
        /// <summary>The template's triangles: what clothes cover has its normals too.</summary>
        public required int[][] Triangles { get; init; }
        /// <summary>
        /// These are the mesh's own arrays, not copies. They stay intact because Correct assigns
        /// new arrays instead of writing into them.
        /// </summary>
        public required Vector3[] Normals { get; init; }
        public required Vector4[] Tangents { get; init; }
        public required Vector3[] Outline { get; init; }
        public required int[][] Groups { get; init; }
        /// <summary>
        /// The weights handled last. They start as NaN, which equals no real weight, so a newly
        /// learnt mesh with shapes is dealt with at once.
        /// </summary>
        public required float[] Weights { get; init; }
        public bool Corrected { get; set; }
    }

    private readonly Dictionary<SkinnedRenderer, State> states = [];

    public LiveWardrobeRendererBridge? bridge { get; set; }

    protected override void LateFrame() => Refresh();

    /// <summary>
    /// Restoring has to come before forgetting: after the next enabling, Learn would otherwise take
    /// corrected normals for the original ones.
    /// </summary>
    protected override void Disabling()
    {
        foreach (var state in states.Values)
        {
            Restore(state);
        }

        states.Clear();
    }

    public void Refresh()
    {
        foreach (var (renderer, state) in states.ToArray())
        {
            // A state fits one mesh only; an output that has got another is learnt anew below.
            if (renderer.OrNone()?.Mesh.OrNone() != state.Target)
            {
                states.Remove(renderer);
            }
        }

        foreach (var entry in bridge?.entries ?? [])
        {
            if (bridge!.OutputFor(entry.source).OrNone() is not { } output || output.Mesh.OrNone() is not { } mesh)
            {
                continue;
            }

            if (!states.TryGetValue(output, out var state))
            {
                states[output] = state = Learn(mesh, entry.Template!);
            }

            // A correction holds for exactly one set of weights, so a change in any shape, not
            // just in a build, calls for a new one.
            if (output.Weights.AsSpan().SequenceEqual(state.Weights))
            {
                continue;
            }

            output.Weights.CopyTo(state.Weights, 0);
            // Fat1 at 60 and Muscle1 at 50 give 110 and are corrected; Fat1 alone at 100 is
            // restored. Amounts count without their sign.
            var much = state.Weights.Where((_, i) => builds.Contains(mesh.ShapeName(i))).Sum(MathF.Abs);
            if (much > Strong)
            {
                Correct(state);
            }
            else
            {
                Restore(state);
            }
        }
    }

    private static State Learn(Mesh target, Mesh template)
    {
        var data = target.Data;
        return new()
        {
            Target = target,
            Triangles = template.Data.SubMeshes,
            Normals = data.Normals,
            Tangents = data.Tangents,
            Outline = data.Outline,
            Groups = [.. Enumerable.Range(0, data.Positions.Length).GroupBy(i => Key(data.Positions[i], data.Normals[i])).Select(g => g.ToArray())],
            Weights = [.. Enumerable.Repeat(float.NaN, target.ShapeCount)],
        };

        // Vertices with the same rounded place and normal form one group, such as those doubled
        // along a texture seam. Normals of (0, 0, 1) and (0, 1, 0) at one place stay apart, which
        // keeps a hard edge hard.
        static (Vector3, Vector3) Key(Vector3 place, Vector3 normal) => (Vector3.Round(place * 1_000_000), Vector3.Round(normal * 1_000));
    }

    private static void Restore(State state)
    {
        if (!state.Corrected || state.Target.OrNone() is not { } target)
        {
            return;
        }

        (target.Data.Normals, target.Data.Tangents, target.Data.Outline, state.Corrected) = (state.Normals, state.Tangents, state.Outline, false);
        target.Apply();
    }

    private static void Correct(State state)
    {
        var data = state.Target.Data;
        var shaped = new MeshData { Positions = [.. data.Positions], Uv = data.Uv, SubMeshes = state.Triangles };
        // Sums of what the active shapes add to normals and tangents, needed below to take it off
        // again.
        var turned = new Vector3[data.Positions.Length];
        var bent = new Vector3[data.Positions.Length];
        for (var j = 0; j < state.Weights.Length; j++)
        {
            var shape = data.Shapes[j];
            // Turns a weight into a share of the shape's frame: 60 of 100 gives 0.6. Shapes at
            // zero are passed over.
            if (state.Weights[j] / shape.Frame is not (not 0 and var much))
            {
                continue;
            }

            for (var i = 0; i < turned.Length; i++)
            {
                shaped.Positions[i] += shape.Points[i] * much;
                turned[i] += shape.Normals[i] * much;
                bent[i] += shape.Tangents.Length > 0 ? shape.Tangents[i] * much : default;
            }
        }

        shaped.Normals = MeshShading.Normals(shaped.Positions, shaped.SubMeshes);
        foreach (var group in state.Groups)
        {
            var sum = Vector3.Zero;
            foreach (var i in group)
            {
                sum += shaped.Normals[i];
            }

            // Opposite normals can cancel out, and normalizing a zero vector would give NaN.
            sum = sum.Length() <= 0.00001f ? Vector3.Zero : Vector3.Normalize(sum);
            foreach (var i in group)
            {
                shaped.Normals[i] = sum;
            }
        }

        // Tangents and outline come after the groups have been joined, so that they rest on the
        // final normals.
        shaped.Tangents = MeshShading.Tangents(shaped);
        shaped.Outline = MeshShading.Outline(shaped.Positions, shaped.Normals);
        CopyOutlineData(new(state.Target.Name, shaped), state.Target);
        // What the shapes add when they are drawn is taken off before.
        data.Normals = [.. shaped.Normals.Zip(turned, Vector3.Subtract)];
        // If 1 is wanted and the shapes add 0.3, then 0.7 is stored. The fourth tangent component
        // is left as it was computed.
        data.Tangents = [.. shaped.Tangents.Zip(bent, (t, b) => t - new Vector4(b, 0))];
        state.Corrected = true;
        state.Target.Apply();
    }

    public static void CopyOutlineData(Mesh source, Mesh target) => target.Data.Outline = [.. source.Data.Outline];
}
