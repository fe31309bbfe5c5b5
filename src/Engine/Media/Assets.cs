using System.Collections;

namespace KEL.Engine;

/// <summary>Shipped resources, named by their path without extension. A miss gives none.</summary>
public static class Assets
{
    private static readonly string[] pictureTypes = [".png", ".jpg", ".jpeg"];
    private static readonly string[] soundTypes = [".ogg", ".mp3", ".wav"];
    private static readonly string[] otherTypes = ["", ".json", ".txt", ".bytes", ".csv", ".gif"];

    private const int LargeSound = 1 << 20;

    private static readonly Dictionary<string, Picture> pictures = [];
    private static readonly Dictionary<string, AudioClip> sounds = [];
    private static readonly Dictionary<string, Surface> surfaces = [];

    public static Picture? Picture(string path)
    {
        if (pictures.TryGetValue(path, out var held))
            return held;
        var found = Read(path, pictureTypes) is { } file ? Engine.Pictures.Decode(file) : Machine.Painter?.Invoke(path);
        if (found is null)
            return null;
        return pictures[path] = new Picture(found.Width, found.Height, found.Pixels) { Name = path, IsShipped = true };
    }

    /// <summary>The surfaces that exist from the start: "render_textures/character", "render_textures/character_portrait", "render_textures/preview".</summary>
    public static Surface? Surface(string path)
    {
        if (surfaces.Count == 0)
        {
            surfaces["render_textures/character"] = new Surface(750, 1000, 4);
            surfaces["render_textures/character_portrait"] = new Surface(750, 1000, 4);
            surfaces["render_textures/preview"] = new Surface(750, 1000, 4);
        }
        return surfaces.GetValueOrDefault(path);
    }

    public static byte[]? Bytes(string path) => Read(path, otherTypes) ?? Machine.Animator?.Invoke(Path.ChangeExtension(path, null));

    public static AudioClip? Sound(string path)
    {
        if (sounds.TryGetValue(path, out var held))
            return held;
        if (Find(path, soundTypes) is not { } file || Clip(file) is not { } clip)
            return null;
        clip.Name = path;
        return sounds[path] = clip;
    }

    /// <summary>A routine that frees what nobody uses any more; it is read anew when asked for.</summary>
    public static IEnumerator ReleaseUnused()
    {
        yield return null;
        pictures.Clear();
        sounds.Clear();
        GC.Collect();
    }

    /// <summary>Pictures that nobody shows leave the memory; all are read anew when asked for.</summary>
    public static void ForgetPictures() => pictures.Clear();

    internal static void Reset()
    {
        pictures.Clear();
        sounds.Clear();
        surfaces.Clear();
    }

    /// <summary>Music stays in its file and is read while it plays.</summary>
    private static AudioClip? Clip(string file) =>
        (new FileInfo(file).Length > LargeSound ? Wave.Decode(() => File.OpenRead(file)) : null) ?? AudioClip.Decode(File.ReadAllBytes(file));

    private static byte[]? Read(string path, string[] types) => Find(path, types) is { } file ? File.ReadAllBytes(file) : null;

    private static string? Find(string path, string[] types) => string.IsNullOrEmpty(path) || path.Contains("..") ? null
        : types.Select(type => $"{Folders.Shipped}/resources/{path}{type}").FirstOrDefault(File.Exists);
}
