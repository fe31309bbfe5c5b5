namespace KEL.Desktop;

using System.Numerics;
using System.Runtime.InteropServices;
using KEL.Engine;
using Silk.NET.OpenGL;

/// <summary>A renderer's mesh on the graphics side: bent on the processor once, drawn in every pass.</summary>
internal sealed unsafe class DrawnMesh(GL gl) : IDisposable
{
    private const uint Moving = 6 * sizeof(float), Still = 3 * sizeof(float) + 4;

    private readonly uint array = gl.GenVertexArray(), points = gl.GenBuffer(), still = gl.GenBuffer(), indices = gl.GenBuffer();
    private Mesh? mesh;
    private int version = -1;
    private Matrix4x4[] bones = [];
    private float[] weights = [];
    private Vector3[] bent = [];
    private (int From, int Count)[] slots = [];
    private byte[][] hidden = [];
    private bool isFiltered;

    public Vector3 Low { get; private set; }
    public Vector3 High { get; private set; }
    public int Seen { get; set; }

    /// <summary>Counts up with every change of its form.</summary>
    public int Changes { get; private set; }

    /// <summary>Leaves out what clothes cover: a bit for every point.</summary>
    public void Hide(byte[][] by)
    {
        if (by.AsSpan().SequenceEqual(hidden))
            return;
        hidden = by;
        isFiltered = false;
    }

    /// <summary>Bends the mesh when its bones or weights have moved. Some shapes are pressed on by what is worn above.</summary>
    public void Refresh(SkinnedRenderer renderer, IEnumerable<int> pressed)
    {
        var now = renderer.Mesh!;
        var data = now.Data;
        bool changed = false;
        if (mesh != now || version != now.Version)
        {
            (mesh, version, changed) = (now, now.Version, true);
            Upload(data);
            isFiltered = false;
        }
        if (!isFiltered)
        {
            Filter(data);
            changed = true;
        }
        var placed = new Matrix4x4[data.BindPoses.Length];
        for (int i = 0; i < placed.Length; i++)
            placed[i] = data.BindPoses[i] * (i < renderer.Bones.Length ? renderer.Bones[i].World : Matrix4x4.Identity);
        float[] wanted = [.. renderer.Weights];
        foreach (var shape in pressed)
            if (shape >= 0)
                wanted[shape] = 100;
        if (!changed && placed.AsSpan().SequenceEqual(bones) && wanted.AsSpan().SequenceEqual(weights)) return;
        bones = placed;
        weights = wanted;
        Changes++;
        Bend(data);
    }

    private void Upload(MeshData data)
    {
        int count = data.Positions.Length;
        bent = new Vector3[count * 2];
        var bytes = new byte[count * Still];
        fixed (byte* at = bytes)
            for (int i = 0; i < count; i++)
            {
                *(Vector3*)(at + i * Still) = data.Positions[i] * 1000;
                var d = i < data.Detail.Length ? data.Detail[i] * 255 : new Vector4(255);
                (at[i * Still + 12], at[i * Still + 13], at[i * Still + 14], at[i * Still + 15]) = ((byte)d.X, (byte)d.Y, (byte)d.Z, (byte)d.W);
            }
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, still);
        gl.BufferData<byte>(BufferTargetARB.ArrayBuffer, bytes, BufferUsageARB.StaticDraw);
        gl.VertexAttribPointer(2, 3, VertexAttribPointerType.Float, false, Still, (void*)0);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, Still, (void*)12);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, points);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, Moving, (void*)0);
        gl.VertexAttribPointer(1, 3, VertexAttribPointerType.Float, false, Moving, (void*)12);
        for (uint i = 0; i < 4; i++) gl.EnableVertexAttribArray(i);
    }

    private void Filter(MeshData data)
    {
        isFiltered = true;
        var covered = new bool[data.Positions.Length];
        foreach (var bits in hidden)
            for (var i = 0; i < covered.Length && i / 8 < bits.Length; i++)
                covered[i] |= (bits[i / 8] >> i % 8 & 1) != 0;
        slots = new (int, int)[data.SubMeshes.Length];
        var all = new List<int>();
        for (var s = 0; s < slots.Length; s++)
        {
            var from = all.Count;
            var triangles = data.SubMeshes[s];
            for (var i = 0; i < triangles.Length; i += 3)
                if (!covered[triangles[i]] || !covered[triangles[i + 1]] || !covered[triangles[i + 2]])
                    all.AddRange(triangles.AsSpan(i, 3));
            slots[s] = (from, all.Count - from);
        }
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(all), BufferUsageARB.StaticDraw);
    }

    private void Bend(MeshData data)
    {
        var active = data.Shapes.Select((s, i) => (Shape: s, Amount: i < weights.Length ? weights[i] / s.Frame : 0)).Where(s => s.Amount != 0).ToArray();
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (int i = 0; i < data.Positions.Length; i++)
        {
            Vector3 p = data.Positions[i], n = data.Normals[i];
            foreach (var (shape, amount) in active)
            {
                p += shape.Points[i] * amount;
                n += shape.Normals[i] * amount;
            }
            var hold = data.Weights[i];
            var m = bones[hold.A];
            if (hold.Weights.X < 0.999f)
            {
                m *= hold.Weights.X;
                if (hold.Weights.Y > 0) m += bones[hold.B] * hold.Weights.Y;
                if (hold.Weights.Z > 0) m += bones[hold.C] * hold.Weights.Z;
                if (hold.Weights.W > 0) m += bones[hold.D] * hold.Weights.W;
            }
            p = Vector3.Transform(p, m);
            (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
            bent[i * 2] = p;
            bent[i * 2 + 1] = Vector3.Normalize(Vector3.TransformNormal(n, m));
        }
        (Low, High) = (low, high);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, points);
        gl.BufferData<Vector3>(BufferTargetARB.ArrayBuffer, bent, BufferUsageARB.DynamicDraw);
    }

    /// <summary>One slot, or all of them.</summary>
    public void Draw(int slot = -1)
    {
        gl.BindVertexArray(array);
        var (from, count) = slot < 0 ? (0, slots[^1].From + slots[^1].Count) : slots[slot];
        gl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(from * sizeof(int)));
    }

    public void Dispose()
    {
        gl.DeleteVertexArray(array);
        foreach (uint buffer in new[] { points, still, indices }) gl.DeleteBuffer(buffer);
    }
}
