namespace KEL;

/// <summary>What was found is kept within bounds that follow the machine's memory.</summary>
public static partial class ResourceImageConverter
{
    private const string GrayEnding = "|gray";

    private static readonly PictureCache files = new(Scaled(48), Forget);
    private static readonly PictureCache gifs = new(Scaled(24), Forget);

    /// <summary>Files that hold no picture, until they are written anew.</summary>
    private static readonly HashSet<string> unreadable = [];

    /// <summary>Every source handed out that somebody still shows. A source never outlives its picture.</summary>
    private static readonly Dictionary<string, WeakReference<ImageSource>> sourceCache = [];

    static ResourceImageConverter()
    {
        Machine.Device.LowMemory += () => TrimLocalCachesToBudget();
        GameManager.OnLeaveCareer(ForgetFiles);
        Loop.OnReset(sourceCache.Clear);
        Loop.OnReset(ForgetWeb);
    }

    /// <summary>The next career of a slot has other pictures under the same names.</summary>
    private static void ForgetFiles()
    {
        unreadable.Clear();
        files.Clear();
        gifs.Clear();
    }

    /// <summary>Lowers how much is kept, for the rest of the run.</summary>
    public static void TrimLocalCachesToBudget(int? maxFileImages = null, int? maxGifFrames = null, int? maxUrlImages = null)
    {
        files.Capacity = Math.Max(maxFileImages ?? files.Capacity, 16);
        gifs.Capacity = Math.Max(maxGifFrames ?? gifs.Capacity, 8);
        web.Capacity = Math.Max(maxUrlImages ?? web.Capacity, 8);
        foreach (var cache in (PictureCache[])[files, gifs, web])
            cache.EnforceCapacity();
        Tell($"trim: files={files.Count}/{files.Capacity}, gifs={gifs.Count}/{gifs.Capacity}, urls={web.Count}/{web.Capacity}");
    }

    /// <summary>After a file was written anew.</summary>
    public static void InvalidateFileCache(string? filePath)
    {
        if (string.IsNullOrEmpty(filePath))
            return;
        var path = NormalizeLocalPath(filePath);
        unreadable.Remove(path);
        files.Remove(path);
        gifs.Remove(path);
        Forget(path);
        Tell($"Invalidated cache for: '{path}'");
    }

    /// <summary>The number for the smallest machines, and more for others.</summary>
    private static int Scaled(int least) =>
        Machine.Device.MemoryMb switch { >= 8000 => least * 8 / 3, >= 4000 => least * 2, >= 2000 => least * 4 / 3, _ => least };

    private static PictureCache CacheOf(string path) => path.EndsWith(".gif", StringComparison.OrdinalIgnoreCase) ? gifs : files;

    private static ImageSource? Known(string key, bool isGray) => Kept(isGray ? key + GrayEnding : key);

    private static ImageSource SourceOf(string key, Picture picture, bool isGray) =>
        isGray ? Keep(key + GrayEnding, () => new ImageSource(picture.DuplicateGray())) : Keep(key, () => new ImageSource(picture));

    private static ImageSource? Kept(string sourceKey) =>
        sourceCache.TryGetValue(sourceKey, out var known) && known.TryGetTarget(out var source) ? source.OrNone() : null;

    private static ImageSource Keep(string sourceKey, Func<ImageSource> make)
    {
        if (Kept(sourceKey) is { } known)
            return known;
        var source = make();
        sourceCache[sourceKey] = new(source);
        return source;
    }

    private static void Forget(string key)
    {
        sourceCache.Remove(key);
        if (sourceCache.Remove(key + GrayEnding, out var known) && known.TryGetTarget(out var gray))
            gray.Picture?.Destroy();
    }
}
