using System.Numerics;

namespace KEL.Engine;

/// <summary>A movement of every point, added in proportion to its weight.</summary>
public sealed record MeshShape(string Name, Vector3[] Points, Vector3[] Normals, float Frame = 100);

public readonly record struct BoneWeights(byte A, byte B, byte C, byte D, Vector4 Weights);

/// <summary>What a mesh holds. Shipped meshes read theirs from the file when it is first asked for.</summary>
public sealed class MeshData
{
    public Vector3[] Positions { get; set; } = [];
    public Vector3[] Normals { get; set; } = [];
    public Vector4[] Tangents { get; set; } = [];
    public Vector2[] Uv { get; set; } = [];
    /// <summary>Light, distance to a hem, and two numbers that are the material's own; 0 to 1 each.</summary>
    public Vector4[] Detail { get; set; } = [];
    public Vector3[] Outline { get; set; } = [];
    public BoneWeights[] Weights { get; set; } = [];
    public Matrix4x4[] BindPoses { get; set; } = [];
    public int[][] SubMeshes { get; set; } = [];
    public List<MeshShape> Shapes { get; set; } = [];
}

public sealed class Mesh : IMortal
{
    private readonly Func<MeshData>? load;
    private readonly string[]? shapeNames;
    private MeshData? data;

    public Mesh(string name, MeshData data)
    {
        Name = name;
        this.data = data;
    }

    /// <summary>A mesh that is read when something looks into it; its shapes' names and slots are known before.</summary>
    public Mesh(string name, string[] shapeNames, int slots, Func<MeshData> load)
    {
        Name = name;
        this.shapeNames = shapeNames;
        this.load = load;
        Slots = slots;
    }

    public string Name { get; set; }
    public bool IsAlive { get; private set; } = true;
    public MeshData Data => data ??= load!();
    public int Slots { get => data?.SubMeshes.Length ?? field; }
    public int Version { get; private set; }
    public int ShapeCount => data?.Shapes.Count ?? shapeNames!.Length;
    public string ShapeName(int index) => data?.Shapes[index].Name ?? shapeNames![index];

    public int Shape(string name)
    {
        for (int i = 0; i < ShapeCount; i++)
        {
            if (ShapeName(i) == name)
            {
                return i;
            }
        }

        return -1;
    }

    public (Vector3 Low, Vector3 High) Bounds
    {
        get
        {
            if (Data.Positions.Length == 0)
            {
                return default;
            }

            Vector3 low = Data.Positions[0], high = low;
            foreach (var p in Data.Positions)
            {
                (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
            }

            return (low, high);
        }
    }

    /// <summary>Tells the renderers that the data changed.</summary>
    public void Apply() => Version++;

    public Mesh Copy() => new(Name, new MeshData
    {
        Positions = [.. Data.Positions],
        Normals = [.. Data.Normals],
        Tangents = [.. Data.Tangents],
        Uv = [.. Data.Uv],
        Detail = [.. Data.Detail],
        Outline = [.. Data.Outline],
        Weights = [.. Data.Weights],
        BindPoses = [.. Data.BindPoses],
        SubMeshes = [.. Data.SubMeshes.Select(s => s.ToArray())],
        Shapes = [.. Data.Shapes],
    });

    public void Destroy() => IsAlive = false;
}
