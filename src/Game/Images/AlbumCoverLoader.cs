namespace KEL;

/// <summary>
/// Covers that are fetched by address when somebody wants to see them. All who wait for one share its load, and a
/// plain sleeve stands in for what can't be had.
/// </summary>
public static class AlbumCoverLoader
{
    private const string Label = "AlbumCovers", DefaultCover = "Covers/Default_Cover";

    /// <summary>As long as anybody shows a cover it is handed out at once; the service keeps the rest on disk.</summary>
    private static readonly Dictionary<string, WeakReference<Picture>> _loadedCovers = [];

    private static readonly Dictionary<string, List<Action<Picture?>>> _inFlight = [];

    private static IReadOnlyList<string>? _cachedAddresses;
    private static bool _initialized, _exceptionHandlerRegistered;

    static AlbumCoverLoader() => Loop.OnReset(() =>
    {
        _loadedCovers.Clear();
        _inFlight.Clear();
        (_cachedAddresses, _initialized, ForceFallbackOnly) = (null, false, false);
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
        if (_loadedCovers.TryGetValue(address, out var held) && held.TryGetTarget(out var cover) && cover.IsAlive)
        {
            onLoaded?.Invoke(cover);
            return;
        }
        var isFirst = _inFlight.TryAdd(address, []);
        _inFlight[address].Add(loaded =>
        {
            if (loaded is null) LoadFallback(onLoaded, onFailed);
            else onLoaded?.Invoke(loaded);
        });
        if (isFirst) Fetch(address);
    }

    public static async void GetRandomAlbumCover(Action<Picture>? onLoaded, Action? onFailed = null)
    {
        if (!ForceFallbackOnly && !_initialized)
        {
            try
            {
                _cachedAddresses = await Cloud.Pictures.Find(Label);
                Log.Info($"[AlbumCoverLoader] Found {_cachedAddresses.Count} album covers");
            }
            catch (Exception error)
            {
                Log.Warn($"[AlbumCoverLoader] Looking up {Label} failed: {error.Message}");
            }
            _initialized = true;
        }
        var address = ForceFallbackOnly || _cachedAddresses is not { Count: > 0 } addresses ? null : addresses[Rand.Int(0, addresses.Count)];
        LoadAlbumCover(address, onLoaded, onFailed);
    }

    /// <summary>Whatever the service fails at is told in the log, from the first call on.</summary>
    public static void RegisterExceptionLogger()
    {
        if (_exceptionHandlerRegistered) return;
        _exceptionHandlerRegistered = true;
        Cloud.Pictures.Failed += (key, error) => Log.Warn($"[AlbumCoverLoader] {key}: {error.Message}");
    }

    private static async void Fetch(string address)
    {
        Picture? cover = null;
        try
        {
            cover = await Cloud.Pictures.Load(address);
            _loadedCovers[address] = new WeakReference<Picture>(cover);
        }
        catch (Exception error)
        {
            Log.Warn($"[AlbumCoverLoader] Loading {address} failed: {error.Message}");
        }
        if (!_inFlight.Remove(address, out var waiting)) return;
        foreach (var caller in waiting) Loop.Call(() => caller(cover));
    }

    private static void LoadFallback(Action<Picture>? onLoaded, Action? onFailed)
    {
        if (Assets.Picture(DefaultCover) is { } cover) onLoaded?.Invoke(cover);
        else onFailed?.Invoke();
    }
}
