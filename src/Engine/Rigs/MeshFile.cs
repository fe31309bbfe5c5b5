using System.Buffers.Binary;
using System.Numerics;
using System.Text.Json.Nodes;

namespace KEL.Engine;

/// <summary>Reads the binary glTF files that the figures are built into.</summary>
public static class MeshFile
{
    public static MeshData Read(byte[] file)
    {
        int Number(int at) => BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(at));
        if (file.Length < 28 || Number(0) != 0x46546C67)
        {
            throw new InvalidDataException("Not a binary glTF file");
        }

        int text = Number(12), body = 28 + text;
        var root = JsonNode.Parse(file.AsSpan(20, text))!;
        ReadOnlySpan<byte> View(JsonNode accessor, out int stride)
        {
            var view = root["bufferViews"]![(int)accessor["bufferView"]!]!;
            stride = (int?)view["byteStride"] ?? 0;
            return file.AsSpan(body + (int)view["byteOffset"]!, (int)view["byteLength"]!);
        }
        JsonNode Accessor(JsonNode? index) => root["accessors"]![(int)index!]!;

        // Files have x to the figure's left; here it is to its right.
        Vector3[] Shorts(JsonNode accessor, float unit)
        {
            var bytes = View(accessor, out int stride);
            var result = new Vector3[(int)accessor["count"]!];
            for (int i = 0; i < result.Length; i++)
            {
                var at = bytes[(i * stride)..];
                result[i] = new Vector3(-BinaryPrimitives.ReadInt16LittleEndian(at), BinaryPrimitives.ReadInt16LittleEndian(at[2..]),
                    BinaryPrimitives.ReadInt16LittleEndian(at[4..])) * unit;
            }
            return result;
        }
        var primitives = root["meshes"]![0]!["primitives"]!.AsArray();
        var attributes = primitives[0]!["attributes"]!;
        var skin = root["skins"]![0]!;
        var binds = View(Accessor(skin["inverseBindMatrices"]), out _);
        float Float(ReadOnlySpan<byte> from, int i) => BinaryPrimitives.ReadSingleLittleEndian(from[(i * 4)..]);
        float unit = Float(binds, 0);
        int bones = skin["joints"]!.AsArray().Count;
        var poses = new Matrix4x4[bones];
        for (int b = 0; b < bones; b++)
        {
            poses[b] = Matrix4x4.CreateTranslation(-Float(binds, b * 16 + 12), Float(binds, b * 16 + 13), Float(binds, b * 16 + 14));
        }

        var data = new MeshData { Positions = Shorts(Accessor(attributes["POSITION"]), unit), BindPoses = poses };
        int count = data.Positions.Length;
        data.Normals = new Vector3[count];
        data.Detail = new Vector4[count];
        data.Weights = new BoneWeights[count];
        var normals = View(Accessor(attributes["NORMAL"]), out _);
        var colours = View(Accessor(attributes["COLOR_0"]), out _);
        var joints = View(Accessor(attributes["JOINTS_0"]), out _);
        var weights = View(Accessor(attributes["WEIGHTS_0"]), out _);
        for (int i = 0; i < count; i++)
        {
            int at = i * 4;
            data.Normals[i] = Vector3.Normalize(new(-(sbyte)normals[at], (sbyte)normals[at + 1], (sbyte)normals[at + 2]));
            data.Detail[i] = new Vector4(colours[at], colours[at + 1], colours[at + 2], colours[at + 3]) / 255;
            data.Weights[i] = new(joints[at], joints[at + 1], joints[at + 2], joints[at + 3],
                new Vector4(weights[at], weights[at + 1], weights[at + 2], weights[at + 3]) / 255);
        }
        data.SubMeshes = [.. primitives.Select(p =>
        {
            var accessor = Accessor(p!["indices"]);
            var bytes = View(accessor, out _);
            var indices = new int[(int)accessor["count"]!];
            for (int i = 0; i < indices.Length; i += 3)
            {
                // Mirrored, so every triangle turns round.
                indices[i] = BinaryPrimitives.ReadUInt16LittleEndian(bytes[(i * 2)..]);
                indices[i + 1] = BinaryPrimitives.ReadUInt16LittleEndian(bytes[(i * 2 + 4)..]);
                indices[i + 2] = BinaryPrimitives.ReadUInt16LittleEndian(bytes[(i * 2 + 2)..]);
            }
            return indices;
        })];
        if (primitives[0]!["targets"] is JsonArray targets)
        {
            var names = root["meshes"]![0]!["extras"]!["targetNames"]!;
            for (int i = 0; i < targets.Count; i++)
            {
                var moves = Shorts(Accessor(targets[i]!["POSITION"]), unit);
                data.Shapes.Add(new((string)names[i]!, moves, TurnedNormals(data, moves)));
            }
        }
        return data;
    }

    /// <summary>How the normals turn when a shape is fully on: as the triangles around each point do.</summary>
    private static Vector3[] TurnedNormals(MeshData data, Vector3[] moves)
    {
        var before = new Vector3[moves.Length];
        var after = new Vector3[moves.Length];
        foreach (var sub in data.SubMeshes)
        {
            for (int i = 0; i < sub.Length; i += 3)
            {
                int a = sub[i], b = sub[i + 1], c = sub[i + 2];
                Vector3 p = data.Positions[a], q = data.Positions[b], r = data.Positions[c];
                var old = Vector3.Cross(q - p, r - p);
                var now = Vector3.Cross(q + moves[b] - p - moves[a], r + moves[c] - p - moves[a]);
                foreach (int k in new[] { a, b, c }) { before[k] += old; after[k] += now; }
            }
        }

        for (int i = 0; i < moves.Length; i++)
        {
            float x = before[i].Length(), y = after[i].Length();
            before[i] = x < 1e-12f || y < 1e-12f ? Vector3.Zero : after[i] / y - before[i] / x;
        }
        return before;
    }
}
