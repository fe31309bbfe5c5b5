/*
 * Measures a copy of the player's figure in its current pose each frame and logs the box when it
 * moves or changes size. Going through all vertices each time would be slow, so Measure does it
 * once per mesh and keeps a box for each bone; after that CalculateTotalBounds only carries eight
 * corners per box along with the bones.
 */
using System.Numerics;

namespace KEL;

/// <summary>The box around all that the player's figure shows, and word of it whenever it changes.</summary>
public sealed class BoundsCalculator : DeveloperTool
{
    private const float Still = 0.00001f;

    // What each bone holds of a mesh, as it lies on that bone.
    private readonly Dictionary<Mesh, (int Bone, Vector3[] Corners)[]> held = [];
    /// <summary>
    /// The box last reported, in world space. Extents are half the size, which is why Size doubles
    /// them.
    /// </summary>
    private (Vector3 Centre, Vector3 Extents) cachedBounds;

    public string Size =>
        $"{cachedBounds.Extents.X * 2:0.000} x {cachedBounds.Extents.Y * 2:0.000} x {cachedBounds.Extents.Z * 2:0.000} m";

    public (Vector3 Centre, Vector3 Extents) CalculateTotalBounds()
    {
        // Starting the wrong way round lets the first corner set both ends.
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var part in Object.Below<SkinnedRenderer>())
        {
            if (part.Mesh is not { } mesh)
                continue;
            if (!held.TryGetValue(mesh, out var boxes))
                held[mesh] = boxes = Measure(mesh.Data);
            foreach (var (bone, corners) in boxes)
            {
                foreach (var corner in corners)
                {
                    var at = Vector3.Transform(corner, part.Bones[bone].World);
                    (low, high) = (Vector3.Min(low, at), Vector3.Max(high, at));
                }
            }
        }
        // Low is still above high only if no corner was found; the answer is then a box without
        // size at the object's own place. Otherwise a low of 0 and a high of 2 give centre 1 and
        // extent 1.
        return low.X > high.X ? ((Object as Node)?.WorldPosition ?? default, default) : ((low + high) / 2, (high - low) / 2);
    }

    protected override void Created()
    {
        if (GameManager.ActiveChar is { } player)
            Figures.Copy(player).MoveTo(Object);
    }

    protected override void LateFrame()
    {
        var now = CalculateTotalBounds();
        // Compared with the last reported box and not with the last frame's, so a slow drift adds
        // up until it is told.
        if (Vector3.Distance(now.Centre, cachedBounds.Centre) < Still && Vector3.Distance(now.Extents, cachedBounds.Extents) < Still)
            return;
        cachedBounds = now;
        Log.Info($"[BoundsCalculator] Bounds updated to: Center: {now.Centre}, Extents: {now.Extents}");
    }

    private static (int, Vector3[])[] Measure(MeshData data)
    {
        var boxes = new Dictionary<int, (Vector3 Low, Vector3 High)>();
        for (var at = 0; at < data.Positions.Length; at++)
        {
            // A mesh without weights hangs from bone 0 alone, as its other three weights are zero
            // and Hold skips those.
            var weights = data.Weights.Length == 0 ? new BoneWeights(0, 0, 0, 0, 255, 0, 0, 0) : data.Weights[at];
            Hold(weights.A, weights.OfA, data.Positions[at]);
            Hold(weights.B, weights.OfB, data.Positions[at]);
            Hold(weights.C, weights.OfC, data.Positions[at]);
            Hold(weights.D, weights.OfD, data.Positions[at]);
        }
        return [.. boxes.Select(box => (box.Key, Corners(box.Value.Low, box.Value.High)))];

        void Hold(int bone, int weight, Vector3 point)
        {
            if (weight == 0)
                return;
            // The bind pose takes the point into the bone's own space, where it stays put however
            // the bone moves; the bone's World brings it back later.
            var on = Vector3.Transform(point, data.BindPoses[bone]);
            var box = boxes.GetValueOrDefault(bone, (Low: on, High: on));
            boxes[bone] = (Vector3.Min(box.Low, on), Vector3.Max(box.High, on));
        }
    }

    private static Vector3[] Corners(Vector3 low, Vector3 high) =>
    [
        low, high, low with { X = high.X }, low with { Y = high.Y }, low with { Z = high.Z },
        high with { X = low.X }, high with { Y = low.Y }, high with { Z = low.Z }
    ];
}
