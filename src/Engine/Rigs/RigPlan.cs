using System.Collections.Concurrent;
using System.IO.Compression;
using System.Numerics;
using System.Text.Json;

namespace KEL.Engine;

/// <summary>What the built figures consist of, in the order the game counts it. Meshes are read when they are first shown.</summary>
public sealed class RigPlan
{
    public sealed record Bone(string Name, string? Parent, float X, float Y, float Z, float Scale = 1);

    public sealed record Piece(string Name, string Group, string[] Slots, string[] Shapes, string? Bone, float Layer, bool Shadow, string? Presses,
        Dictionary<string, string> Hides);

    public sealed record Surfacing(string Name, string Shader, Dictionary<string, string> Colours,
        Dictionary<string, float> Numbers, string[]? Pictures = null);

    public sealed record Stance(string Name, float Length, float[] Times, float[][] Hips,
        float[][] Turns, Dictionary<string, float[]> Clearance, string? Form = null);

    /// <summary>Something to wear: which parts it shows on whom, in which materials. "BodyMaterial" is the wearer's own skin.</summary>
    public sealed record Garment(string Pack, string Name, string Category, string[] Objects, string[] Materials, string[] Male, string[] Female,
        bool GenderSpecific, bool Featured, bool HidesOthers);

    private static readonly JsonSerializerOptions format = new() { IncludeFields = true };

    public List<Bone> Bones { get; set; } = [];
    public List<Piece> Pieces { get; set; } = [];
    public List<Surfacing> Materials { get; set; } = [];
    public List<Stance> Poses { get; set; } = [];
    /// <summary>The poses once more, for the broader frame of men.</summary>
    public List<Stance> PosesOfMen { get; set; } = [];
    /// <summary>In the order in which it is listed.</summary>
    public List<Garment> Clothing { get; set; } = [];
    /// <summary>Names by the list they belong to; an entry's place is what saved looks remember.</summary>
    public Dictionary<string, string[]> Lists { get; set; } = [];

    private readonly ConcurrentDictionary<string, Mesh> meshes = [];
    private readonly Dictionary<string, Material> materials = [];
    private readonly Dictionary<string, Pose> poses = [];
    private ZipArchive? files;

    /// <summary>Opens the packed figures; the file stays open for the meshes.</summary>
    public static RigPlan Load(string path)
    {
        var files = ZipFile.OpenRead(path);
        using var stream = files.GetEntry("rig.json")!.Open();
        var plan = JsonSerializer.Deserialize<RigPlan>(stream, format)!;
        plan.files = files;
        return plan;
    }

    public void Save(Stream stream) => JsonSerializer.Serialize(stream, this, format);

    private MeshData Read(string name)
    {
        var entry = files!.GetEntry(name + ".glb")!;
        var bytes = new byte[entry.Length];
        // Figures are drawn beside the game's own thread, which measures bodies.
        lock (files)
        {
            using var stream = entry.Open();
            stream.ReadExactly(bytes);
        }
        return MeshFile.Read(bytes);
    }

    /// <summary>The shipped material of that name, the same for everyone who asks.</summary>
    public Material Material(string name)
    {
        if (materials.TryGetValue(name, out var material))
            return material;

        var from = Materials.Find(m => m.Name == name) ?? throw new ArgumentException($"No material is called {name}");
        material = new Material(name, from.Shader);
        foreach (var (key, value) in from.Colours)
            material.Set(key, Parse(value));

        foreach (var (key, value) in from.Numbers)
            material.Set(key, value);

        foreach (var key in from.Pictures ?? [])
            material.Set(key, (Picture?)null);

        return materials[name] = material;
    }

    public Mesh Mesh(Piece piece) => meshes.GetOrAdd(piece.Name, name => new(name, piece.Shapes, piece.Slots.Length, () => Read(name)));

    /// <summary>Reads what every figure is measured by, so that the first one doesn't wait for it.</summary>
    public void ReadBodies()
    {
        foreach (var body in Pieces.Where(piece => Animator.IsBody(piece.Name)))
            _ = Mesh(body).BindPoses;
    }

    public Pose? Pose(string name)
    {
        if (poses.TryGetValue(name, out var pose))
            return pose;

        if (Poses.Find(p => p.Name == name) is not { } from)
            return null;

        pose = Read(from);
        pose.OfMen = PosesOfMen.Find(p => p.Name == name) is { } men ? Read(men) : null;
        return poses[name] = pose;
    }

    private Pose Read(Stance from)
    {
        Quaternion[] Turns(float[] q) => [.. Enumerable.Range(0, q.Length / 4).Select(i => new Quaternion(q[i * 4], q[i * 4 + 1], q[i * 4 + 2], q[i * 4 + 3]))];
        var pose = new Pose(from.Name, [.. Bones.Select(b => b.Name)],
            [.. from.Times.Select((t, i) => new PoseFrame(t, Turns(from.Turns[i]), new(from.Hips[i][0], from.Hips[i][1], from.Hips[i][2])))], from.Length)
        { Form = from.Form };
        foreach (var (shape, turns) in from.Clearance)
            pose.Clearance[shape] = Turns(turns);

        return pose;
    }

    /// <summary>A whole rig: "Armature" and a group for each kind of part, every part hidden.</summary>
    public Node Build(string name, SceneObject? parent = null)
    {
        var root = new Node(name, parent);
        var armature = new Node("Armature", root);
        var bones = new Dictionary<string, Node> { ["Armature"] = armature };
        foreach (var bone in Bones)
        {
            bones[bone.Name] = new Node(bone.Name, bone.Parent is null ? armature : bones[bone.Parent])
            {
                Position = new(bone.X, bone.Y, bone.Z),
                Scale = new(bone.Scale),
            };
        }

        Node[] all = [.. Bones.Select(b => bones[b.Name])];
        foreach (var piece in Pieces)
        {
            var group = root.Child(piece.Group) ?? new Node(piece.Group, root);
            new Node(piece.Name, group) { Active = false }.Add<SkinnedRenderer>(r =>
            {
                r.Mesh = Mesh(piece);
                r.Bones = piece.Bone is null ? all : [bones[piece.Bone]];
                r.RootBone = r.Bones[0];
                r.Shared = [.. piece.Slots.Select(Material)];
                r.Layer = piece.Layer;
                r.CastsShadow = piece.Shadow;
                r.Presses = piece.Presses;
                r.Hides = piece.Hides.ToDictionary(h => h.Key, h => Convert.FromBase64String(h.Value));
            });
        }
        root.Add<Animator>();
        return root;
    }

    /// <summary>Red, green, blue and, when given, alpha: two digits each.</summary>
    public static Rgba Parse(string hex)
    {
        float Part(int i) => Convert.ToInt32(hex.Substring(i * 2, 2), 16) / 255f;
        return new(Part(0), Part(1), Part(2), hex.Length > 6 ? Part(3) : 1);
    }
}
