using System.Collections;

namespace KEL.Engine;

/// <summary>Shipped resources, named by their path without extension. A miss gives none.</summary>
public static class Assets
{
    private static readonly string[] PictureTypes = [".png", ".jpg", ".jpeg"];
    private static readonly string[] SoundTypes = [".ogg", ".mp3", ".wav"];
    private static readonly string[] OtherTypes = ["", ".json", ".txt", ".bytes", ".csv", ".gif"];

    private const int LargeSound = 1 << 20;

    private static readonly Dictionary<string, Picture> Pictures = [];
    private static readonly Dictionary<string, AudioClip> Sounds = [];
    private static readonly Dictionary<string, Surface> Surfaces = [];

    public static Picture? Picture(string path)
    {
        if (Pictures.TryGetValue(path, out var held))
        {
            return held;
        }
        var found = Read(path, PictureTypes) is { } file ? Engine.Pictures.Decode(file) : Machine.Painter?.Invoke(path);
        if (found is null)
        {
            return null;
        }
        return Pictures[path] = new Picture(found.Width, found.Height, found.Pixels) { Name = path, IsShipped = true };
    }

    /// <summary>The surfaces that exist from the start: "render_textures/character", "render_textures/character_portrait", "render_textures/preview".</summary>
    public static Surface? Surface(string path)
    {
        if (Surfaces.Count == 0)
        {
            Surfaces["render_textures/character"] = new Surface(750, 1000, 4);
            Surfaces["render_textures/character_portrait"] = new Surface(750, 1000, 4);
            Surfaces["render_textures/preview"] = new Surface(750, 1000, 4);
        }
        return Surfaces.GetValueOrDefault(path);
    }

    public static byte[]? Bytes(string path) => Read(path, OtherTypes) ?? Machine.Animator?.Invoke(Path.ChangeExtension(path, null));

    public static AudioClip? Sound(string path)
    {
        if (Sounds.TryGetValue(path, out var held))
        {
            return held;
        }
        if (Find(path, SoundTypes) is not { } file || Clip(file) is not { } clip)
        {
            return null;
        }
        clip.Name = path;
        return Sounds[path] = clip;
    }

    /// <summary>A routine that frees what nobody uses any more; it is read anew when asked for.</summary>
    public static IEnumerator ReleaseUnused()
    {
        yield return null;
        Pictures.Clear();
        Sounds.Clear();
        GC.Collect();
    }

    /// <summary>Pictures that nobody shows leave the memory; all are read anew when asked for.</summary>
    public static void ForgetPictures() => Pictures.Clear();

    internal static void Reset()
    {
        Pictures.Clear();
        Sounds.Clear();
        Surfaces.Clear();
    }

    /// <summary>Music stays in its file and is read while it plays.</summary>
    private static AudioClip? Clip(string file) =>
        (new FileInfo(file).Length > LargeSound ? Wave.Decode(() => File.OpenRead(file)) : null) ?? AudioClip.Decode(File.ReadAllBytes(file));

    private static byte[]? Read(string path, string[] types) => Find(path, types) is { } file ? File.ReadAllBytes(file) : null;

    private static string? Find(string path, string[] types) => string.IsNullOrEmpty(path) || path.Contains("..") ? null
        : types.Select(type => $"{Folders.Shipped}/resources/{path}{type}").FirstOrDefault(File.Exists);
}
