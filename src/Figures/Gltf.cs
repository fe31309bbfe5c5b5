using System.Buffers.Binary;
using System.Numerics;
using System.Text;
using System.Text.Json.Nodes;

namespace KEL.Figures;

/// <summary>One finished object of the rig: its mesh, who moves it and how it changes.</summary>
internal sealed record Piece(string Name, Shape Shape, Hold[] Holds, IReadOnlyList<Morph> Morphs, Skeleton Skeleton)
{
    /// <summary>Hair, hats and faces know a single bone.</summary>
    public string? Bone { get; init; }
}

internal sealed record Morph(string Name, Vector3[] Moves);

/// <summary>Writes a piece as a binary glTF file with small numbers: 24 bytes a vertex and 8 more a shape.</summary>
internal sealed class Gltf
{
    private const float Unit = 1 / 16f;
    private readonly MemoryStream data = new();
    private readonly JsonArray views = [], accessors = [];

    public static byte[] Write(Piece piece) => new Gltf().File(piece);

    private byte[] File(Piece piece)
    {
        var shape = piece.Shape;
        int n = shape.Points.Count;
        if (n > 65535) throw new InvalidOperationException($"{piece.Name} has {n} points");
        // What stands by itself hangs on the armature, whose place is the ground.
        var bones = piece.Bone switch
        {
            null => piece.Skeleton.Bones,
            "Armature" => [new("Armature", -1, default)],
            _ => [piece.Skeleton.Bones[piece.Skeleton[piece.Bone]]],
        };
        var attributes = new JsonObject
        {
            ["POSITION"] = Shorts(shape.Points, true),
            ["NORMAL"] = Bytes(n, i => shape.Normals[i], 5120, "VEC3", v => (byte)(sbyte)MathF.Round(Math.Clamp(v, -1, 1) * 127)),
            ["COLOR_0"] = Colours(shape),
        };
        attributes["JOINTS_0"] = Quads(n, i => piece.Bone is null ? (piece.Holds[i].A, piece.Holds[i].B, piece.Holds[i].C, piece.Holds[i].D) : default, false);
        attributes["WEIGHTS_0"] = Quads(n, i => piece.Bone is null ? Whole(piece.Holds[i].Weights) : (255, 0, 0, 0), true);
        var targets = new JsonArray([.. piece.Morphs.Select(m => new JsonObject { ["POSITION"] = Shorts(m.Moves, true) })]);
        var primitives = new JsonArray();
        foreach (var slot in shape.Triangles.GroupBy(t => t.Slot).OrderBy(g => g.Key))
        {
            var primitive = new JsonObject { ["attributes"] = attributes.DeepClone(), ["indices"] = Indices([.. slot]), ["material"] = slot.Key };
            if (targets.Count > 0) primitive["targets"] = targets.DeepClone();
            primitives.Add((JsonNode)primitive);
        }
        int slots = shape.Triangles.Max(t => t.Slot) + 1;
        var nodes = new JsonArray(new JsonObject { ["name"] = piece.Name, ["mesh"] = 0, ["skin"] = 0 });
        var inverse = new List<float>();
        int first = nodes.Count;
        foreach (var bone in bones)
        {
            var at = piece.Bone is null && bone.Parent >= 0 ? bone.Place - bones[bone.Parent].Place : bone.Place;
            var node = new JsonObject { ["name"] = bone.Name, ["translation"] = Numbers(at / 1000) };
            var children = piece.Bone is null ? bones.Select((b, i) => (b, i)).Where(b => b.b.Parent == bones.IndexOf(bone)).Select(b => b.i + first).ToArray() : [];
            if (children.Length > 0) node["children"] = new JsonArray([.. children.Select(c => (JsonNode)c)]);
            nodes.Add((JsonNode)node);
            const float s = Unit / 1000;
            inverse.AddRange([s, 0, 0, 0, 0, s, 0, 0, 0, 0, s, 0, -bone.Place.X / 1000, -bone.Place.Y / 1000, -bone.Place.Z / 1000, 1]);
        }
        var mesh = new JsonObject { ["name"] = piece.Name, ["primitives"] = primitives };
        if (piece.Morphs.Count > 0) mesh["extras"] = new JsonObject { ["targetNames"] = new JsonArray([.. piece.Morphs.Select(m => (JsonNode)m.Name)]) };
        var root = new JsonObject
        {
            ["asset"] = new JsonObject { ["version"] = "2.0" },
            ["extensionsUsed"] = new JsonArray("KHR_mesh_quantization"),
            ["extensionsRequired"] = new JsonArray("KHR_mesh_quantization"),
            ["scene"] = 0,
            ["scenes"] = new JsonArray(new JsonObject { ["nodes"] = new JsonArray(0, first) }),
            ["nodes"] = nodes,
            ["skins"] = new JsonArray(new JsonObject
            {
                ["joints"] = new JsonArray([.. Enumerable.Range(first, bones.Count).Select(i => (JsonNode)i)]),
                ["inverseBindMatrices"] = Floats(inverse),
            }),
            ["materials"] = new JsonArray([.. Enumerable.Range(0, slots).Select(i => new JsonObject { ["name"] = piece.Name + " " + i })]),
            ["meshes"] = new JsonArray(mesh),
            ["accessors"] = accessors,
            ["bufferViews"] = views,
        };
        root["buffers"] = new JsonArray(new JsonObject { ["byteLength"] = data.Length });
        return Pack(root);
    }

    private byte[] Pack(JsonObject root)
    {
        var json = Encoding.UTF8.GetBytes(root.ToJsonString());
        int text = (json.Length + 3) & ~3, body = (int)data.Length;
        var file = new byte[12 + 8 + text + 8 + body];
        void Put(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), value);
        Put(0, 0x46546C67);
        Put(4, 2);
        Put(8, file.Length);
        Put(12, text);
        Put(16, 0x4E4F534A);
        file.AsSpan(20, text).Fill((byte)' ');
        json.CopyTo(file, 20);
        Put(20 + text, body);
        Put(24 + text, 0x004E4942);
        data.ToArray().CopyTo(file, 28 + text);
        return file;
    }

    private int View(byte[] bytes, int stride, int target)
    {
        var view = new JsonObject { ["buffer"] = 0, ["byteOffset"] = data.Length, ["byteLength"] = bytes.Length };
        if (stride > 0) view["byteStride"] = stride;
        if (target > 0) view["target"] = target;
        data.Write(bytes);
        while (data.Length % 4 != 0) data.WriteByte(0);
        views.Add((JsonNode)view);
        return views.Count - 1;
    }

    private int Accessor(int view, int type, int count, string kind, bool normalized = false, (JsonArray Min, JsonArray Max)? bounds = null)
    {
        var accessor = new JsonObject { ["bufferView"] = view, ["componentType"] = type, ["count"] = count, ["type"] = kind };
        if (normalized) accessor["normalized"] = true;
        if (bounds is var (min, max)) (accessor["min"], accessor["max"]) = (min, max);
        accessors.Add((JsonNode)accessor);
        return accessors.Count - 1;
    }

    private int Shorts(IReadOnlyList<Vector3> values, bool bounded)
    {
        var bytes = new byte[values.Count * 8];
        var min = new int[3];
        var max = new int[3];
        for (int i = 0; i < values.Count; i++)
            for (int k = 0; k < 3; k++)
            {
                int v = (int)MathF.Round(values[i][k] / Unit);
                short s = checked((short)v);
                BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(i * 8 + k * 2), s);
                min[k] = i == 0 ? v : Math.Min(min[k], v);
                max[k] = i == 0 ? v : Math.Max(max[k], v);
            }
        return Accessor(View(bytes, 8, 34962), 5122, values.Count, "VEC3", false, ([min[0], min[1], min[2]], [max[0], max[1], max[2]]));
    }

    private int Bytes(int count, Func<int, Vector3> value, int type, string kind, Func<float, byte> pack)
    {
        var bytes = new byte[count * 4];
        for (int i = 0; i < count; i++)
            for (int k = 0; k < 3; k++) bytes[i * 4 + k] = pack(value(i)[k]);
        return Accessor(View(bytes, 4, 34962), type, count, kind, true);
    }

    private int Colours(Shape shape)
    {
        static byte Part(float v) => (byte)MathF.Round(Math.Clamp(v, 0, 1) * 255);
        var bytes = new byte[shape.Points.Count * 4];
        for (int i = 0; i < shape.Points.Count; i++)
        {
            bytes[i * 4] = Part(shape.Light[i]);
            bytes[i * 4 + 1] = Part(shape.Edge[i] / 64);
            bytes[i * 4 + 2] = Part(shape.Detail[i].X);
            bytes[i * 4 + 3] = Part(shape.Detail[i].Y);
        }
        return Accessor(View(bytes, 4, 34962), 5121, shape.Points.Count, "VEC4", true);
    }

    private int Quads(int count, Func<int, (int, int, int, int)> value, bool normalized)
    {
        var bytes = new byte[count * 4];
        for (int i = 0; i < count; i++)
        {
            var (a, b, c, d) = value(i);
            (bytes[i * 4], bytes[i * 4 + 1], bytes[i * 4 + 2], bytes[i * 4 + 3]) = ((byte)a, (byte)b, (byte)c, (byte)d);
        }
        return Accessor(View(bytes, 4, 34962), 5121, count, "VEC4", normalized);
    }

    /// <summary>Four bytes that sum up to exactly 255.</summary>
    private static (int, int, int, int) Whole(Vector4 w)
    {
        int b = (int)MathF.Round(w.Y * 255), c = (int)MathF.Round(w.Z * 255), d = (int)MathF.Round(w.W * 255);
        return (255 - b - c - d, b, c, d);
    }

    private int Indices(Shape.Corner[] triangles)
    {
        var bytes = new byte[triangles.Length * 6];
        int at = 0;
        foreach (var t in triangles)
            foreach (int i in new[] { t.A, t.B, t.C })
            {
                BinaryPrimitives.WriteUInt16LittleEndian(bytes.AsSpan(at), (ushort)i);
                at += 2;
            }
        return Accessor(View(bytes, 0, 34963), 5123, triangles.Length * 3, "SCALAR");
    }

    private int Floats(List<float> values)
    {
        var bytes = new byte[values.Count * 4];
        for (int i = 0; i < values.Count; i++) BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(i * 4), values[i]);
        return Accessor(View(bytes, 0, 0), 5126, values.Count / 16, "MAT4");
    }

    private static JsonArray Numbers(Vector3 v) => [v.X, v.Y, v.Z];
}
