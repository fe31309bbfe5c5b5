/*
 * Keeps one mesh in graphics buffers and bends it there by shapes and bones. Refresh must run
 * before Draw: it uploads what stays the same when the mesh changes, filters out covered triangles
 * when the hidden points change, and calls Bend when the pose differs from the last one. Draw then
 * only issues the call, so several passes share one bend. Bend works in a static array shared by
 * all instances, so two meshes must not be bent at the same time.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using KEL.Engine;
using Silk.NET.OpenGL;

namespace KEL.Desktop;

/// <summary>A renderer's mesh on the graphics side: bent on the processor once, drawn in every pass.</summary>
internal sealed unsafe class DrawnMesh(GL gl) : IDisposable
{
    /// <summary>
    /// Bytes per point: Moving is a bent position and a normal, Still an unbent position and four
    /// bytes of detail.
    /// </summary>
    private const uint Moving = 6 * sizeof(float), Still = 3 * sizeof(float) + 4;

    // One mesh is bent at a time; what came of it lies on the graphics side.
    private static Vector3[] bent = [];

    private readonly uint array = gl.GenVertexArray(), points = gl.GenBuffer(), still = gl.GenBuffer(), outline = gl.GenBuffer(), indices = gl.GenBuffer();
    private Mesh? mesh;
    private MeshData data = new();
    private int version = -1;
    private Matrix4x4[] bones = [];
    private float[] weights = [];
    /// <summary>
    /// The range of each submesh in the index buffer, counted in indices.
    /// </summary>
    private (int From, int Count)[] slots = [];
    private byte[][] hidden = [];
    private bool isFiltered;

    /// <summary>
    /// The bounds of the mesh as last bent, bones included.
    /// </summary>
    public Vector3 Low { get; private set; }
    public Vector3 High { get; private set; }
    public int Seen { get; set; }

    /// <summary>Leaves out what clothes cover: a bit for every point.</summary>
    private void Hide(byte[][] by)
    {
        // The inner arrays are compared by reference, so changed bits are noticed only when they
        // come in a new array.
        if (by.AsSpan().SequenceEqual(hidden))
            return;
        hidden = by;
        isFiltered = false;
    }

    /// <summary>Bends the mesh when its bones or weights have moved.</summary>
    public void Refresh(Posed posed)
    {
        Hide(posed.Hidden);
        var now = posed.Mesh;
        var changed = false;
        // The version tells when the same mesh object has got other data.
        if (mesh != now || version != now.Version)
        {
            (mesh, data, version, changed) = (now, now.Data, now.Version, true);
            Upload();
            isFiltered = false;
        }
        if (!isFiltered)
        {
            Filter();
            changed = true;
        }
        // The bind pose takes a point into its bone's space, then the bone takes it to where it is
        // now. A bone that the pose lacks counts as identity.
        var placed = new Matrix4x4[data.BindPoses.Length];
        for (var i = 0; i < placed.Length; i++)
            placed[i] = data.BindPoses[i] * (i < posed.Bones.Length ? posed.Bones[i] : Matrix4x4.Identity);
        // The weights are kept as the array that came in, not as a copy, so new weights have to
        // come in a new array.
        if (!changed && placed.AsSpan().SequenceEqual(bones) && posed.Weights.AsSpan().SequenceEqual(weights))
            return;
        (bones, weights) = (placed, posed.Weights);
        Bend();
    }

    private void Upload()
    {
        var count = data.Positions.Length;
        var bytes = new byte[count * Still];
        fixed (byte* at = bytes)
        {
            for (var i = 0; i < count; i++)
            {
                *(Vector3*)(at + i * Still) = data.Positions[i] * 1000;
                *(PointDetail*)(at + i * Still + 12) = i < data.Detail.Length ? data.Detail[i] : new(255, 255, 255, 255);
            }
        }

        // The vertex array remembers which buffer was bound at each pointer call, so every bind
        // must stand before its pointers. Slots 0 and 1 read the bent points, which Bend fills
        // later, 2 and 3 the still data, and 4 the outline.
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, still);
        gl.BufferData<byte>(BufferTargetARB.ArrayBuffer, bytes, BufferUsageARB.StaticDraw);
        gl.VertexAttribPointer(2, 3, VertexAttribPointerType.Float, false, Still, (void*)0);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, Still, (void*)12);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, points);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, Moving, (void*)0);
        gl.VertexAttribPointer(1, 3, VertexAttribPointerType.Float, false, Moving, (void*)12);
        for (uint i = 0; i < 4; i++)
            gl.EnableVertexAttribArray(i);
        // Without data of its own the outline follows the normals.
        gl.DisableVertexAttribArray(4);
        // Slot 4 is turned off before this check because the mesh that was here earlier may have
        // had an outline.
        if (data.Outline.Length == 0)
            return;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, outline);
        gl.VertexAttribPointer(4, 3, VertexAttribPointerType.Float, false, 0, (void*)0);
        gl.EnableVertexAttribArray(4);
    }

    private void Filter()
    {
        isFiltered = true;
        var covered = new bool[data.Positions.Length];
        foreach (var bits in hidden)
        {
            // One bit a point, lowest first: point 10 is bit 2 of byte 1. Points beyond the end of
            // the bits stay visible.
            for (var i = 0; i < covered.Length && i / 8 < bits.Length; i++)
                covered[i] |= (bits[i / 8] >> i % 8 & 1) != 0;
        }

        slots = new (int, int)[data.SubMeshes.Length];
        var all = new List<int>();
        for (var s = 0; s < slots.Length; s++)
        {
            var from = all.Count;
            var triangles = data.SubMeshes[s];
            for (var i = 0; i < triangles.Length; i += 3)
            {
                // A triangle goes only when all three corners are covered; those at the border of
                // the clothes stay, so that no gap shows.
                if (!covered[triangles[i]] || !covered[triangles[i + 1]] || !covered[triangles[i + 2]])
                    all.AddRange(triangles.AsSpan(i, 3));
            }

            // A submesh left without triangles keeps its entry with count 0, so slot numbers still
            // match the submeshes.
            slots[s] = (from, all.Count - from);
        }
        // The index buffer's binding belongs to the vertex array, which therefore has to be bound
        // first.
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(all), BufferUsageARB.StaticDraw);
    }

    private void Bend()
    {
        // Frame is the weight at which a shape applies in full: 50 at a Frame of 100 moves points
        // half way. Shapes at 0 are dropped here, so the loop over the points doesn't touch them.
        var active = data.Shapes.Select((s, i) => (Shape: s, Amount: i < weights.Length ? weights[i] / s.Frame : 0)).Where(s => s.Amount != 0)
            .Select(s => (s.Shape.Points, s.Shape.Normals, s.Amount)).ToArray();
        var edges = new Vector3[data.Outline.Length];
        if (bent.Length < data.Positions.Length * 2)
            bent = new Vector3[data.Positions.Length * 2];
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (var i = 0; i < data.Positions.Length; i++)
        {
            Vector3 p = data.Positions[i], n = data.Normals[i];
            foreach (var (moves, turns, amount) in active)
            {
                p += moves[i] * amount;
                n += turns[i] * amount;
            }
            // A mesh without skin weights follows its first bone as a whole. This line runs for
            // every point, so a mesh with points needs at least one bind pose.
            var m = bones[0];
            if (data.Weights.Length > 0)
            {
                var hold = data.Weights[i];
                m = bones[hold.A];
                // Holds are in 255ths: 204 and 51 mix two bones at 0.8 and 0.2. They should add up
                // to 255, or the point is pulled towards the origin. A full first hold skips the
                // mixing.
                if (hold.OfA < 255)
                {
                    m *= hold.OfA / 255f;
                    if (hold.OfB > 0)
                        m += bones[hold.B] * (hold.OfB / 255f);
                    if (hold.OfC > 0)
                        m += bones[hold.C] * (hold.OfC / 255f);
                    if (hold.OfD > 0)
                        m += bones[hold.D] * (hold.OfD / 255f);
                }
            }
            p = Vector3.Transform(p, m);
            (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
            bent[i * 2] = p;
            // Shapes and mixed bones change a normal's length, so it is brought back to 1. The
            // outline below keeps its own length.
            bent[i * 2 + 1] = Vector3.Normalize(Vector3.TransformNormal(n, m));
            if (edges.Length > 0)
                edges[i] = Vector3.TransformNormal(data.Outline[i], m);
        }
        (Low, High) = (low, high);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, points);
        // The shared array may be longer, from a larger mesh, so only this mesh's part is sent.
        gl.BufferData<Vector3>(BufferTargetARB.ArrayBuffer, bent.AsSpan(0, data.Positions.Length * 2), BufferUsageARB.DynamicDraw);
        if (edges.Length == 0)
            return;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, outline);
        gl.BufferData<Vector3>(BufferTargetARB.ArrayBuffer, edges, BufferUsageARB.DynamicDraw);
    }

    /// <summary>One slot, or all of them.</summary>
    public void Draw(int slot = -1)
    {
        gl.BindVertexArray(array);
        // Slots lie end to end, so the end of the last one is the count of all: (0, 300) and (300,
        // 60) give 360. Slot 1 alone starts at byte 300 * 4 = 1200.
        var (from, count) = slot < 0 ? (0, slots[^1].From + slots[^1].Count) : slots[slot];
        gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(from * sizeof(int)));
    }

    public void Dispose()
    {
        gl.DeleteVertexArray(array);
        foreach (var buffer in new[] { points, still, outline, indices })
            gl.DeleteBuffer(buffer);
    }
}
