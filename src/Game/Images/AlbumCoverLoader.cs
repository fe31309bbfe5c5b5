namespace KEL;

/// <summary>
/// Covers that are fetched by address when somebody wants to see them. All who wait for one share its load, and a
/// plain sleeve stands in for what can't be had. No screen asks for one: the game draws its covers itself.
/// </summary>
public static class AlbumCoverLoader
{
    private const string Label = "AlbumCovers", DefaultCover = "Covers/Default_Cover";

    /// <summary>As long as anybody shows a cover it is handed out at once; the service keeps the rest on disk.</summary>
    private static readonly Dictionary<string, WeakReference<Picture>> loadedCovers = [];

    private static readonly Dictionary<string, List<Action<Picture?>>> inFlight = [];

    private static IReadOnlyList<string>? cachedAddresses;
    private static bool initialized, exceptionHandlerRegistered;

    static AlbumCoverLoader() => Loop.OnReset(() =>
    {
        loadedCovers.Clear();
        inFlight.Clear();
        (cachedAddresses, initialized, ForceFallbackOnly) = (null, false, false);
    });

    /// <summary>Everybody gets the plain sleeve, and nothing is fetched.</summary>
    public static bool ForceFallbackOnly { get; set; }

    public static void LoadAlbumCover(string? address, Action<Picture>? onLoaded, Action? onFailed = null)
    {
        if (ForceFallbackOnly || string.IsNullOrEmpty(address))
        {
            LoadFallback(onLoaded, onFailed);
            return;
        }
        if (loadedCovers.TryGetValue(address, out var held) && held.TryGetTarget(out var cover) && cover.IsAlive)
        {
            onLoaded?.Invoke(cover);
            return;
        }
        var isFirst = inFlight.TryAdd(address, []);
        inFlight[address].Add(loaded =>
        {
            if (loaded is null)
                LoadFallback(onLoaded, onFailed);
            else
                onLoaded?.Invoke(loaded);
        });
        if (isFirst)
            Fetch(address);
    }

    public static async void GetRandomAlbumCover(Action<Picture>? onLoaded, Action? onFailed = null)
    {
        if (!ForceFallbackOnly && !initialized)
        {
            try
            {
                cachedAddresses = await Cloud.Pictures.Find(Label);
                Log.Info($"[AlbumCoverLoader] Found {cachedAddresses.Count} album covers");
            }
            catch (Exception error)
            {
                Log.Warn($"[AlbumCoverLoader] Looking up {Label} failed: {error.Message}");
            }
            initialized = true;
        }
        var address = ForceFallbackOnly || cachedAddresses is not { Count: > 0 } addresses ? null : addresses[Rand.Int(0, addresses.Count)];
        LoadAlbumCover(address, onLoaded, onFailed);
    }

    /// <summary>Whatever the service fails at is told in the log, from the first call on.</summary>
    public static void RegisterExceptionLogger()
    {
        if (exceptionHandlerRegistered)
            return;
        exceptionHandlerRegistered = true;
        Cloud.Pictures.Failed += (key, error) => Log.Warn($"[AlbumCoverLoader] {key}: {error.Message}");
    }

    private static async void Fetch(string address)
    {
        Picture? cover = null;
        try
        {
            cover = await Cloud.Pictures.Load(address);
            loadedCovers[address] = new WeakReference<Picture>(cover);
        }
        catch (Exception error)
        {
            Log.Warn($"[AlbumCoverLoader] Loading {address} failed: {error.Message}");
        }
        if (!inFlight.Remove(address, out var waiting))
            return;
        foreach (var caller in waiting)
            Loop.Call(() => caller(cover));
    }

    private static void LoadFallback(Action<Picture>? onLoaded, Action? onFailed)
    {
        if (Assets.Picture(DefaultCover) is { } cover)
            onLoaded?.Invoke(cover);
        else
            onFailed?.Invoke();
    }
}
