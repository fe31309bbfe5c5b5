/*
 * Turns a Piece into the bytes of a binary glTF file. Write creates a fresh Gltf for each piece,
 * because data, views and accessors grow as the file is built and refer to each other by index.
 * File encodes the vertex attributes, morphs and triangles, adds either a single bone or the whole
 * skeleton through Hang, and lastly lets Pack join the JSON and the data. Each encoder writes its
 * bytes through View, describes them through Accessor and returns the accessor's index. Lengths
 * are stored as whole multiples of unit, and node scales or bind matrices turn them into metres.
 */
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

/// <summary>
/// Moves holds one offset in millimetres for each point of the shape, in the same order.
/// </summary>
internal sealed record Morph(string Name, Vector3[] Moves);

/// <summary>
/// Writes a piece as a binary glTF file with small numbers: 24 bytes a vertex, 16 where a single bone moves it, and at
/// most 8 more a shape.
/// </summary>
internal sealed class Gltf
{
    // Millimetres. With the coarser one most shapes need a byte a number.
    private const float Fine = 1 / 16f, Coarse = 1 / 5f;
    /// <summary>
    /// The binary chunk so far. View alone appends to it and keeps its length a multiple of four.
    /// </summary>
    private readonly MemoryStream data = new();
    private readonly JsonArray views = [], accessors = [];
    private readonly float unit;

    /// <summary>
    /// One unit serves positions and morphs alike, since the same scale is applied to both. A byte
    /// reaches 127 / 16 = 7.9 mm in fine steps and 25.4 mm in coarse ones. A single move of 20 mm
    /// therefore makes the whole piece coarse, where it is stored as 100.
    /// </summary>
    private Gltf(Piece piece) => unit = piece.Morphs.Any(m => m.Moves.Any(v => Largest(v) > 127 * Fine)) ? Coarse : Fine;

    public static byte[] Write(Piece piece) => new Gltf(piece).File(piece);

    private byte[] File(Piece piece)
    {
        var shape = piece.Shape;
        var n = shape.Points.Count;
        // Indices are 16 bits wide, and glTF keeps 65535 free as the restart value, so the highest
        // usable index is 65534.
        if (n > 65535)
            throw new InvalidOperationException($"{piece.Name} has {n} points");
        // These accessors are written once and shared by the primitives of all slots.
        var attributes = new JsonObject
        {
            ["POSITION"] = Positions(shape.Points),
            ["NORMAL"] = Normals(shape.Normals),
            ["COLOR_0"] = Colours(shape),
        };
        // Only a piece on the whole skeleton needs holds, four bytes of joints and four of weights
        // a vertex. Joint numbers must fit a byte.
        if (piece.Bone is null)
        {
            attributes["JOINTS_0"] = Quads(n, i => (piece.Holds[i].A, piece.Holds[i].B, piece.Holds[i].C, piece.Holds[i].D), false);
            attributes["WEIGHTS_0"] = Quads(n, i => Whole(piece.Holds[i].Weights), true);
        }
        var targets = new JsonArray([.. piece.Morphs.Select(m => new JsonObject { ["POSITION"] = Moves(m.Moves) })]);
        var primitives = new JsonArray();
        // Each slot becomes a primitive of its own with the slot number as its material index.
        foreach (var slot in shape.Triangles.GroupBy(t => t.Slot).OrderBy(g => g.Key))
        {
            // A JSON node can have only one parent, so each primitive gets a copy; the accessor
            // indices in it stay the same.
            var primitive = new JsonObject { ["attributes"] = attributes.DeepClone(), ["indices"] = Indices([.. slot]), ["material"] = slot.Key };
            if (targets.Count > 0)
                primitive["targets"] = targets.DeepClone();
            primitives.Add((JsonNode)primitive);
        }
        // Counts up to the highest slot, so that a slot number remains a valid material index even
        // if one below it has no triangles. Max throws on a shape without triangles.
        var slots = shape.Triangles.Max(t => t.Slot) + 1;
        var mesh = new JsonObject { ["name"] = piece.Name, ["primitives"] = primitives };
        // glTF has no field of its own for morph names; loaders look for them here, in the order
        // of the targets.
        if (piece.Morphs.Count > 0)
            mesh["extras"] = new JsonObject { ["targetNames"] = new JsonArray([.. piece.Morphs.Select(m => (JsonNode)m.Name)]) };
        var root = new JsonObject
        {
            ["asset"] = new JsonObject { ["version"] = "2.0" },
            ["extensionsUsed"] = new JsonArray("KHR_mesh_quantization"),
            ["extensionsRequired"] = new JsonArray("KHR_mesh_quantization"),
            ["scene"] = 0,
            ["materials"] = new JsonArray([.. Enumerable.Range(0, slots).Select(i => new JsonObject { ["name"] = piece.Name + " " + i })]),
            ["meshes"] = new JsonArray(mesh),
        };
        if (piece.Bone is null)
            Hang(root, piece);
        else
            Hang(root, piece, piece.Bone);
        // Set only after Hang, which may still add the bind matrices to accessors, views and data.
        root["accessors"] = accessors;
        root["bufferViews"] = views;
        root["buffers"] = new JsonArray(new JsonObject { ["byteLength"] = data.Length });
        return Pack(root);
    }

    /// <summary>On a single bone, or on the armature, whose place is the ground.</summary>
    private void Hang(JsonObject root, Piece piece, string bone)
    {
        // Places are in millimetres, glTF wants metres.
        var at = bone == "Armature" ? default : piece.Skeleton.At(bone) / 1000;
        // The arrays hold node indices, not capacities: node 0 is the bone, node 1 the mesh below
        // it. Points are given from the figure's origin, so the mesh is moved back by the bone's
        // place and stays put at rest: a bone 1.5 m up gets a mesh at -1.5.
        root["nodes"] = new JsonArray(
            new JsonObject { ["name"] = bone, ["translation"] = Numbers(at), ["children"] = new JsonArray(1) },
            new JsonObject { ["name"] = piece.Name, ["mesh"] = 0, ["translation"] = Numbers(-at), ["scale"] = Numbers(new(unit / 1000)) });
        root["scenes"] = new JsonArray(new JsonObject { ["nodes"] = new JsonArray(0) });
    }

    /// <summary>On the whole skeleton.</summary>
    private void Hang(JsonObject root, Piece piece)
    {
        var bones = piece.Skeleton.Bones;
        var nodes = new JsonArray(new JsonObject { ["name"] = piece.Name, ["mesh"] = 0, ["skin"] = 0 });
        var inverse = new List<float>();
        // The mesh is node 0, so bone i becomes node i + 1.
        var first = nodes.Count;
        foreach (var bone in bones)
        {
            // Place is measured from the origin, while a node's translation is relative to its
            // parent. A bone without a parent keeps its place as it is.
            var at = bone.Parent >= 0 ? bone.Place - bones[bone.Parent].Place : bone.Place;
            var node = new JsonObject { ["name"] = bone.Name, ["translation"] = Numbers(at / 1000) };
            var children = bones.Select((b, i) => (b, i)).Where(b => b.b.Parent == bones.IndexOf(bone)).Select(b => b.i + first).ToArray();
            if (children.Length > 0)
                node["children"] = new JsonArray([.. children.Select(c => (JsonNode)c)]);
            nodes.Add((JsonNode)node);
            var s = unit / 1000;
            // Column by column: scale, then translation. A skinned mesh ignores its node's
            // transform, so the step from units to metres has to happen here. With fine units a
            // height stored as 16000 becomes 1 m, less the height of the bone.
            inverse.AddRange([s, 0, 0, 0, 0, s, 0, 0, 0, 0, s, 0, -bone.Place.X / 1000, -bone.Place.Y / 1000, -bone.Place.Z / 1000, 1]);
        }
        root["nodes"] = nodes;
        // The mesh and the first bone are the scene's roots, so the other bones must descend from
        // bone 0.
        root["scenes"] = new JsonArray(new JsonObject { ["nodes"] = new JsonArray(0, first) });
        // Joints are listed in the order of Bones, which lets a hold's bone number serve as its
        // joint index.
        root["skins"] = new JsonArray(new JsonObject
        {
            ["joints"] = new JsonArray([.. Enumerable.Range(first, bones.Count).Select(i => (JsonNode)i)]),
            ["inverseBindMatrices"] = Floats(inverse),
        });
    }

    private byte[] Pack(JsonObject root)
    {
        var json = Encoding.UTF8.GetBytes(root.ToJsonString());
        // Chunks must be multiples of four long: 101 bytes of JSON take up 104. The data needs no
        // rounding because View has padded it.
        int text = (json.Length + 3) & ~3, body = (int)data.Length;
        // Twelve bytes of file header, then the JSON and the binary chunk, each behind eight bytes
        // for length and kind.
        var file = new byte[12 + 8 + text + 8 + body];
        void Put(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), value);
        Put(0, 0x46546C67);
        Put(4, 2);
        Put(8, file.Length);
        Put(12, text);
        Put(16, 0x4E4F534A);
        // JSON is padded with spaces. They go in first and the text then overwrites all but the
        // last few.
        file.AsSpan(20, text).Fill((byte)' ');
        json.CopyTo(file, 20);
        Put(20 + text, body);
        Put(24 + text, 0x004E4942);
        data.ToArray().CopyTo(file, 28 + text);
        return file;
    }

    /// <summary>
    /// Appends bytes and returns the index of their view. Zero for stride or target leaves that
    /// entry out.
    /// </summary>
    private int View(byte[] bytes, int stride, int target)
    {
        // The offset is the length before writing, so this must precede the write below. The
        // padding that follows is not counted in byteLength.
        var view = new JsonObject { ["buffer"] = 0, ["byteOffset"] = data.Length, ["byteLength"] = bytes.Length };
        if (stride > 0)
            view["byteStride"] = stride;
        if (target > 0)
            view["target"] = target;
        data.Write(bytes);
        while (data.Length % 4 != 0)
            data.WriteByte(0);
        views.Add((JsonNode)view);
        return views.Count - 1;
    }

    /// <summary>
    /// Without a view the accessor reads as zeros, which Moves makes use of. The object is returned
    /// so that callers can add bounds or sparse values.
    /// </summary>
    private JsonObject Accessor(int? view, int type, int count, string kind, bool normalized = false)
    {
        var accessor = new JsonObject();
        if (view is not null)
            accessor["bufferView"] = view;
        accessor["componentType"] = type;
        accessor["count"] = count;
        accessor["type"] = kind;
        if (normalized)
            accessor["normalized"] = true;
        accessors.Add((JsonNode)accessor);
        return accessor;
    }

    /// <summary>
    /// Right as long as no other accessor has been added since; View does not add any.
    /// </summary>
    private int Last => accessors.Count - 1;

    private int Positions(IReadOnlyList<Vector3> points)
    {
        // Three shorts take six bytes, but vertex data must be aligned to four, hence the stride
        // of 8. glTF requires bounds for positions.
        var values = Round(points);
        Bound(Accessor(View(Pack(values, 2, 8), 8, 34962), 5122, values.Length, "VEC3"), values);
        return Last;
    }

    /// <summary>A byte a number where that is enough, and only the points that move where those are few.</summary>
    private int Moves(IReadOnlyList<Vector3> moves)
    {
        var values = Round(moves);
        // Decided for the morph as a whole: one value beyond 127 units makes all its numbers two
        // bytes wide.
        int size = values.All(v => Math.Max(Math.Max(Math.Abs(v.X), Math.Abs(v.Y)), Math.Abs(v.Z)) < 128) ? 1 : 2, type = size == 1 ? 5120 : 5122;
        // Looks at the rounded values, so a point moving less than half a unit counts as still.
        int[] moving = [.. Enumerable.Range(0, values.Length).Where(i => values[i] != default)];
        // A sparse accessor needs at least one entry, so a morph that moves nothing becomes plain
        // zeros without any data.
        if (moving.Length == 0)
        {
            Bound(Accessor(null, type, values.Length, "VEC3"), values);
            return Last;
        }
        // Sparse costs two bytes of index and three numbers for each moving point, full costs four
        // numbers for each point. With 1000 points and one-byte numbers, sparse pays up to 799
        // moving points.
        if (moving.Length * (2 + 3 * size) >= values.Length * 4 * size)
        {
            Bound(Accessor(View(Pack(values, size, size * 4), size * 4, 34962), type, values.Length, "VEC3"), values);
            return Last;
        }
        var accessor = Accessor(null, type, values.Length, "VEC3");
        Bound(accessor, values);
        // Indices must rise strictly, which they do because moving was filtered from an ascending
        // range.
        var places = new byte[moving.Length * 2];
        for (var i = 0; i < moving.Length; i++)
            BinaryPrimitives.WriteUInt16LittleEndian(places.AsSpan(i * 2), (ushort)moving[i]);
        accessor["sparse"] = new JsonObject
        {
            ["count"] = moving.Length,
            ["indices"] = new JsonObject { ["bufferView"] = View(places, 0, 0), ["componentType"] = 5123 },
            ["values"] = new JsonObject { ["bufferView"] = View(Pack([.. moving.Select(i => values[i])], size, size * 3), 0, 0) },
        };
        return Last;
    }

    private static float Largest(Vector3 v) => MathF.Max(MathF.Max(MathF.Abs(v.X), MathF.Abs(v.Y)), MathF.Abs(v.Z));

    private (int X, int Y, int Z)[] Round(IReadOnlyList<Vector3> values)
    {
        int Whole(float v) => (int)MathF.Round(v / unit);
        return [.. values.Select(v => (Whole(v.X), Whole(v.Y), Whole(v.Z)))];
    }

    /// <summary>
    /// Bounds are in stored units, not millimetres, and cover the zeros of points that stay still.
    /// An empty list throws.
    /// </summary>
    private static void Bound(JsonObject accessor, (int X, int Y, int Z)[] values)
    {
        accessor["min"] = new JsonArray(values.Min(v => v.X), values.Min(v => v.Y), values.Min(v => v.Z));
        accessor["max"] = new JsonArray(values.Max(v => v.X), values.Max(v => v.Y), values.Max(v => v.Z));
    }

    /// <summary>
    /// Bytes between the three numbers and the next stride stay zero.
    /// </summary>
    private static byte[] Pack((int X, int Y, int Z)[] values, int size, int stride)
    {
        var bytes = new byte[values.Length * stride];
        for (var i = 0; i < values.Length; i++)
        {
            var at = i * stride;
            foreach (var v in new[] { values[i].X, values[i].Y, values[i].Z })
            {
                // The byte cast is unchecked and relies on callers keeping within 127. Shorts are
                // checked: a position beyond about 2048 mm in fine units throws instead of
                // wrapping round.
                if (size == 1)
                    bytes[at] = (byte)(sbyte)v;
                else
                    BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(at), checked((short)v));
                at += size;
            }
        }
        return bytes;
    }

    private int Normals(IReadOnlyList<Vector3> normals)
    {
        // Scales by 127 so that -1 and 1 come out symmetric; as the accessor is normalized,
        // readers divide by 127 again.
        static int Part(float v) => (int)MathF.Round(Math.Clamp(v, -1, 1) * 127);
        Accessor(View(Pack([.. normals.Select(v => (Part(v.X), Part(v.Y), Part(v.Z)))], 1, 4), 4, 34962), 5120, normals.Count, "VEC3", true);
        return Last;
    }

    private int Colours(Shape shape)
    {
        static byte Part(float v) => (byte)MathF.Round(Math.Clamp(v, 0, 1) * 255);
        var bytes = new byte[shape.Points.Count * 4];
        for (var i = 0; i < shape.Points.Count; i++)
        {
            bytes[i * 4] = Part(shape.Light[i]);
            // Edge distances are stored up to 64 and flattened beyond: 5.6 becomes 22, and a
            // reader multiplies by 64 to get back.
            bytes[i * 4 + 1] = Part(shape.Edge[i] / 64);
            bytes[i * 4 + 2] = Part(shape.Detail[i].X);
            bytes[i * 4 + 3] = Part(shape.Detail[i].Y);
        }
        Accessor(View(bytes, 4, 34962), 5121, shape.Points.Count, "VEC4", true);
        return Last;
    }

    /// <summary>
    /// Joints pass false and are read as whole numbers, weights pass true and are read as fractions
    /// of 255.
    /// </summary>
    private int Quads(int count, Func<int, (int, int, int, int)> value, bool normalized)
    {
        var bytes = new byte[count * 4];
        for (var i = 0; i < count; i++)
        {
            var (a, b, c, d) = value(i);
            (bytes[i * 4], bytes[i * 4 + 1], bytes[i * 4 + 2], bytes[i * 4 + 3]) = ((byte)a, (byte)b, (byte)c, (byte)d);
        }
        Accessor(View(bytes, 4, 34962), 5121, count, "VEC4", normalized);
        return Last;
    }

    /// <summary>Four bytes that sum up to exactly 255.</summary>
    private static (int, int, int, int) Whole(Vector4 w)
    {
        // The first weight takes what rounding leaves over. Two halves would both round to 128 and
        // make 256; here they become 127 and 128. The weights must already sum to about 1.
        int b = (int)MathF.Round(w.Y * 255), c = (int)MathF.Round(w.Z * 255), d = (int)MathF.Round(w.W * 255);
        return (255 - b - c - d, b, c, d);
    }

    /// <summary>
    /// Three 16-bit indices a triangle, which fit because File has limited the number of points.
    /// </summary>
    private int Indices(Shape.Corner[] triangles)
    {
        var bytes = new byte[triangles.Length * 6];
        var at = 0;
        foreach (var t in triangles)
        {
            foreach (var i in new[] { t.A, t.B, t.C })
            {
                BinaryPrimitives.WriteUInt16LittleEndian(bytes.AsSpan(at), (ushort)i);
                at += 2;
            }
        }

        Accessor(View(bytes, 0, 34963), 5123, triangles.Length * 3, "SCALAR");
        return Last;
    }

    private int Floats(List<float> values)
    {
        var bytes = new byte[values.Count * 4];
        for (var i = 0; i < values.Count; i++)
            BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(i * 4), values[i]);
        // Sixteen floats make one matrix, so the count is that of the bones.
        Accessor(View(bytes, 0, 0), 5126, values.Count / 16, "MAT4");
        return Last;
    }

    private static JsonArray Numbers(Vector3 v) => [v.X, v.Y, v.Z];
}
