/*
 * Turns the bytes of a binary glTF file into a MeshData. The constructor checks the header and
 * parses the JSON, and Read then follows its accessors and buffer views into the binary part. Hold
 * finds the scale from whole numbers to metres, which Vectors applies while it mirrors x; bind
 * poses and triangles are adapted to the same mirroring. Shapes stay raw bytes until somebody asks
 * for their movements.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;

namespace KEL.Engine;

/// <summary>Reads the binary glTF files that the figures are built into.</summary>
public sealed class MeshFile
{
    private readonly byte[] file;
    private readonly JsonNode root;
    private readonly int body;

    private MeshFile(byte[] file)
    {
        int Number(int at) => BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(at));
        // The file header takes 12 bytes and the headers of the JSON and binary chunks 8 each, so
        // nothing shorter than 28 can be read.
        if (file.Length < 28 || Number(0) != 0x46546C67)
            throw new InvalidDataException("Not a binary glTF file");

        this.file = file;
        var text = Number(12);
        // With 1000 bytes of JSON, the text starts at 20 and the binary contents at 1028. Every
        // view's offset counts from there.
        body = 28 + text;
        root = JsonNode.Parse(file.AsSpan(20, text))!;
    }

    public static MeshData Read(byte[] file) => new MeshFile(file).Read();

    private MeshData Read()
    {
        var primitives = root["meshes"]![0]!["primitives"]!.AsArray();
        // Points come from the first primitive alone. The others add only triangles, so their
        // indices must refer to the same points.
        var attributes = primitives[0]!["attributes"]!;
        var (unit, poses) = Hold();
        var data = new MeshData { BindPoses = poses };
        data.Positions = Vectors(Raw.Of(this, attributes["POSITION"]), unit);
        var count = data.Positions.Length;
        // Only the direction counts, so the whole numbers stay unscaled and are brought to length
        // 1 below.
        data.Normals = Vectors(Raw.Of(this, attributes["NORMAL"]), 1);
        for (var i = 0; i < count; i++)
            data.Normals[i] = Vector3.Normalize(data.Normals[i]);

        data.Detail = MemoryMarshal.Cast<byte, PointDetail>(View(Accessor(attributes["COLOR_0"])["bufferView"]))[..count].ToArray();
        if (attributes["JOINTS_0"] is { } joints)
        {
            var bones = View(Accessor(joints)["bufferView"]);
            var weights = View(Accessor(attributes["WEIGHTS_0"])["bufferView"]);
            data.Weights = new BoneWeights[count];
            for (int i = 0, at = 0; i < count; i++, at += 4)
                data.Weights[i] = new(bones[at], bones[at + 1], bones[at + 2], bones[at + 3], weights[at], weights[at + 1], weights[at + 2], weights[at + 3]);
        }
        data.SubMeshes = [.. primitives.Select(p => Triangles(Accessor(p!["indices"])))];
        if (primitives[0]!["targets"] is JsonArray targets)
        {
            var names = root["meshes"]![0]!["extras"]!["targetNames"]!;
            for (var i = 0; i < targets.Count; i++)
            {
                // Few shapes are ever used: they stay small until then.
                var raw = Raw.Of(this, targets[i]!["POSITION"]);
                // The function holds on to its own copied bytes and the mesh data, not to the
                // whole file. It reads positions and triangles when the shape is first used, so
                // those must still be the ones the shape belongs to.
                data.Shapes.Add(new((string)names[i]!, () =>
                {
                    var moves = Vectors(raw, unit);
                    return (moves, TurnedNormals(data, moves));
                }));
            }
        }
        data.Outline = MeshShading.Outline(data.Positions, data.Normals);
        return data;
    }

    /// <summary>
    /// Callers take an accessor to start where its view does; an offset of its own isn't read.
    /// </summary>
    private ReadOnlySpan<byte> View(JsonNode? index)
    {
        var view = root["bufferViews"]![(int)index!]!;
        return file.AsSpan(body + (int)view["byteOffset"]!, (int)view["byteLength"]!);
    }

    private JsonNode Accessor(JsonNode? index) => root["accessors"]![(int)index!]!;

    /// <summary>Metres in a whole number, and where the bones are at rest. Files have x to the figure's left; here it is to its right.</summary>
    private (float Unit, Matrix4x4[] Poses) Hold()
    {
        // Without a skin the second node carries the scale and the place, which becomes the only
        // bind pose.
        if (root["skins"] is not { } skins)
        {
            var node = root["nodes"]![1]!;
            float Part(int i) => (float)node["translation"]![i]!;
            return ((float)node["scale"]![0]!, [Matrix4x4.CreateTranslation(-Part(0), Part(1), Part(2))]);
        }

        // Each matrix is 16 floats, column by column: 12 to 14 are the translation, and 0 is the
        // scale along x. The first matrix's scale serves for the whole mesh, and rotations are not
        // taken over.
        var binds = MemoryMarshal.Cast<byte, float>(View(Accessor(skins[0]!["inverseBindMatrices"])["bufferView"]));
        var poses = new Matrix4x4[binds.Length / 16];
        for (var b = 0; b < poses.Length; b++)
            poses[b] = Matrix4x4.CreateTranslation(-binds[b * 16 + 12], binds[b * 16 + 13], binds[b * 16 + 14]);

        return (binds[0], poses);
    }

    /// <summary>An accessor's own bytes, cut out of the file.</summary>
    private sealed record Raw(int Count, int Size, int Stride, byte[] Values, byte[]? Places)
    {
        public static Raw Of(MeshFile from, JsonNode? index)
        {
            var accessor = from.Accessor(index);
            // 5120 is glTF's signed byte; anything else is read as 16-bit numbers.
            int count = (int)accessor["count"]!, size = (int)accessor["componentType"]! == 5120 ? 1 : 2;
            // Sparse values are packed, three numbers each, so 6 bytes for 16-bit ones. Full lists
            // are padded to four numbers, so 8 bytes.
            return accessor["bufferView"] is null && accessor["sparse"] is null ? new(count, size, 0, [], [])
                : accessor["sparse"] is { } sparse ? new(count, size, size * 3,
                    from.View(sparse["values"]!["bufferView"]).ToArray(), from.View(sparse["indices"]!["bufferView"]).ToArray())
                : new(count, size, size * 4, from.View(accessor["bufferView"]).ToArray(), null);
        }
    }

    private static Vector3[] Vectors(Raw raw, float unit)
    {
        var result = new Vector3[raw.Count];
        var places = MemoryMarshal.Cast<byte, ushort>(raw.Places);
        var given = raw.Places is null ? raw.Count : places.Length;
        for (var i = 0; i < given; i++)
        {
            var at = raw.Values.AsSpan(i * raw.Stride);
            var v = raw.Size == 1
                ? new Vector3(-(sbyte)at[0], (sbyte)at[1], (sbyte)at[2])
                : new Vector3(-BinaryPrimitives.ReadInt16LittleEndian(at),
                    BinaryPrimitives.ReadInt16LittleEndian(at[2..]), BinaryPrimitives.ReadInt16LittleEndian(at[4..]));
            // Points that aren't listed keep the zero vector. A stored x of 100 with a unit of
            // 0.001 becomes -0.1.
            result[raw.Places is null ? i : places[i]] = v * unit;
        }
        return result;
    }

    private int[] Triangles(JsonNode accessor)
    {
        var from = MemoryMarshal.Cast<byte, ushort>(View(accessor["bufferView"]));
        var indices = new int[(int)accessor["count"]!];
        // Expects 16-bit indices and a count divisible by three; 0, 1, 2 becomes 0, 2, 1.
        for (var i = 0; i < indices.Length; i += 3)
        {
            // Mirrored, so every triangle turns round.
            (indices[i], indices[i + 1], indices[i + 2]) = (from[i], from[i + 2], from[i + 1]);
        }

        return indices;
    }

    /// <summary>How the normals turn when a shape is fully on: as the triangles around each point do.</summary>
    private static Vector3[] TurnedNormals(MeshData data, Vector3[] moves)
    {
        var before = MeshShading.Normals(data.Positions, data.SubMeshes);
        var after = MeshShading.Normals([.. data.Positions.Zip(moves, Vector3.Add)], data.SubMeshes);
        // The difference is what gets added at full weight: from (0, 1, 0) to (1, 0, 0) it is (1,
        // -1, 0). A point without a normal before or after doesn't turn.
        for (var i = 0; i < moves.Length; i++)
            before[i] = before[i] == default || after[i] == default ? default : after[i] - before[i];

        return before;
    }
}
