using System.Numerics;

namespace KEL.Engine;

/// <summary>A movement of every point, added in proportion to its weight. Shipped ones are worked out when first used.</summary>
public sealed class MeshShape
{
    private readonly Lazy<(Vector3[] Points, Vector3[] Normals)> moves;

    public MeshShape(string name, Vector3[] points, Vector3[] normals, Vector3[]? tangents = null, float frame = 100)
        : this(name, () => (points, normals)) => (Tangents, Frame) = (tangents ?? [], frame);

    public MeshShape(string name, Func<(Vector3[] Points, Vector3[] Normals)> load) => (Name, moves) = (name, new(load));

    public string Name { get; }
    public Vector3[] Points => moves.Value.Points;
    public Vector3[] Normals => moves.Value.Normals;
    /// <summary>None where the tangents stay.</summary>
    public Vector3[] Tangents { get; } = [];
    /// <summary>The weight at which the shape is fully there.</summary>
    public float Frame { get; } = 100;
}

/// <summary>Up to four bones and how strongly each holds, in parts of 255.</summary>
public readonly record struct BoneWeights(byte A, byte B, byte C, byte D, byte OfA, byte OfB, byte OfC, byte OfD);

/// <summary>Light, distance to a hem, and two numbers that are the material's own.</summary>
public readonly record struct PointDetail(byte Light, byte Edge, byte One, byte Two);

/// <summary>What a mesh holds.</summary>
public sealed class MeshData
{
    public Vector3[] Positions { get; set; } = [];
    public Vector3[] Normals { get; set; } = [];
    public Vector4[] Tangents { get; set; } = [];
    public Vector2[] Uv { get; set; } = [];
    public PointDetail[] Detail { get; set; } = [];
    /// <summary>Where each point goes for the outline; none where that is along the normals.</summary>
    public Vector3[] Outline { get; set; } = [];
    /// <summary>None where the first bone holds everything.</summary>
    public BoneWeights[] Weights { get; set; } = [];
    public Matrix4x4[] BindPoses { get; set; } = [];
    public int[][] SubMeshes { get; set; } = [];
    public List<MeshShape> Shapes { get; set; } = [];
}

public sealed class Mesh : IMortal
{
    private readonly Func<MeshData>? load;
    private readonly string[] shapeNames = [];
    private readonly int slots;
    private readonly MeshData? own;
    private readonly WeakReference<MeshData?> read = new(null);
    private Matrix4x4[]? stance;

    public Mesh(string name, MeshData data)
    {
        Name = name;
        own = data;
    }

    /// <summary>
    /// A shipped mesh: read when something looks into it, and forgotten when nothing does any more. It isn't changed;
    /// who wants to makes a copy.
    /// </summary>
    public Mesh(string name, string[] shapeNames, int slots, Func<MeshData> load)
    {
        Name = name;
        this.shapeNames = shapeNames;
        this.slots = slots;
        this.load = load;
    }

    public string Name { get; set; }
    public bool IsAlive { get; private set; } = true;
    public int Slots => own?.SubMeshes.Length ?? slots;
    public int Version { get; private set; }
    public int ShapeCount => own?.Shapes.Count ?? shapeNames.Length;
    public string ShapeName(int index) => own?.Shapes[index].Name ?? shapeNames[index];

    public MeshData Data
    {
        get
        {
            if (own is not null)
                return own;

            if (!read.TryGetTarget(out var data))
                read.SetTarget(data = load!());

            return data;
        }
    }

    /// <summary>Where its bones stand. Every figure that is put together asks for it, so it stays when the rest is forgotten.</summary>
    public Matrix4x4[] BindPoses => own?.BindPoses ?? (stance ??= Data.BindPoses);

    public int Shape(string name)
    {
        for (var i = 0; i < ShapeCount; i++)
        {
            if (ShapeName(i) == name)
                return i;
        }

        return -1;
    }

    public (Vector3 Low, Vector3 High) Bounds
    {
        get
        {
            var points = Data.Positions;
            if (points.Length == 0)
                return default;

            Vector3 low = points[0], high = low;
            foreach (var p in points)
                (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));

            return (low, high);
        }
    }

    /// <summary>Tells the renderers that the data changed.</summary>
    public void Apply() => Version++;

    public Mesh Copy()
    {
        var data = Data;
        return new(Name, new MeshData
        {
            Positions = [.. data.Positions],
            Normals = [.. data.Normals],
            Tangents = [.. data.Tangents],
            Uv = [.. data.Uv],
            Detail = [.. data.Detail],
            Outline = [.. data.Outline],
            Weights = [.. data.Weights],
            BindPoses = [.. data.BindPoses],
            SubMeshes = [.. data.SubMeshes.Select(s => s.ToArray())],
            Shapes = [.. data.Shapes],
        });
    }

    public void Destroy() => IsAlive = false;
}
