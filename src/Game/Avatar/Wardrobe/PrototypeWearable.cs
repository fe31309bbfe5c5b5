using System.Numerics;
using System.Text.Json;

namespace KEL;

/// <summary>A garment that is made for one family of bodies.</summary>
public sealed class PrototypeWearable
{
    public string stableId { get; set; } = "";
    /// <summary>One garment a slot: "top", "hair".</summary>
    public string slot { get; set; } = "";
    public string bodyFamily { get; set; } = "male";
    /// <summary>Copied when the garment is worn.</summary>
    public SceneObject? templateObject { get; set; }
    /// <summary>Parts of the body that are hidden meanwhile.</summary>
    public List<string> coveredBodyRenderers { get; set; } = [];
}

/// <summary>Which bones a garment's mesh hangs on, by their paths below the body, and how they lay when it was made.</summary>
public sealed class PrototypeMeshBinding : SceneComponent
{
    public List<string> bonePaths { get; set; } = [];
    public List<Matrix4x4> boneRestMatrices { get; set; } = [];
    public string rootBonePath { get; set; } = "";

    /// <summary>Writes down how a renderer hangs on its bones now.</summary>
    public static void Record(SkinnedRenderer renderer, SceneObject above) => renderer.Object.Add<PrototypeMeshBinding>(binding =>
    {
        binding.bonePaths = [.. renderer.Bones.Select(bone => PathOf(bone, above))];
        binding.boneRestMatrices = [.. renderer.Mesh!.Data.BindPoses];
        binding.rootBonePath = PathOf(renderer.RootBone!, above);
    });

    public static string PathOf(SceneObject bone, SceneObject above) =>
        bone.Parent is { } parent && parent != above ? $"{PathOf(parent, above)}/{bone.Name}" : bone.Name;
}

public sealed partial class PrototypeEquipment
{
    private static readonly JsonSerializerOptions format = new(Json.Plain) { WriteIndented = true };

    /// <summary>How a bone of the body lies at rest.</summary>
    public readonly record struct RestBone(string path, Matrix4x4 matrix);

    public readonly record struct Morph(string name, float value);

    public readonly record struct Tinted(string slot, Shade color);

    public readonly record struct Shade(float r, float g, float b, float a);

    /// <summary>A look as it is kept.</summary>
    public sealed class Appearance
    {
        public int version { get; set; } = 1;
        public string family { get; set; } = "";
        public List<string>? ids { get; set; }
        public List<Morph>? morphs { get; set; }
        public List<Tinted>? tints { get; set; }
    }
}
