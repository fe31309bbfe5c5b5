namespace KEL;

/// <summary>The files of pictures that were seen last, for one account, up to a size.</summary>
internal static class ZorezOruziImageCache
{
    private const int CacheBudget = 16 * 1024 * 1024;

    /// <summary>The one used last stands at the end.</summary>
    private static readonly OrderedDictionary<string, byte[]> files = [];
    private static string? cachedUid;
    private static int cachedBytes;

    static ZorezOruziImageCache()
    {
        Loop.OnReset(() => SelectCacheAccount(null));
        Machine.Device.LowMemory += () => SelectCacheAccount(null);
    }

    /// <summary>Forgets what another account has seen.</summary>
    public static void SelectCacheAccount(string? uid)
    {
        if (uid is not null && uid == cachedUid)
            return;
        files.Clear();
        (cachedUid, cachedBytes) = (uid, 0);
    }

    public static byte[]? Find(string path) => files.GetValueOrDefault(path);

    public static void RememberImage(string path, byte[] bytes)
    {
        ForgetImage(path);
        while (files.Count > 0 && cachedBytes + bytes.Length > CacheBudget)
            ForgetImage(files.GetAt(0).Key);
        files.Add(path, bytes);
        cachedBytes += bytes.Length;
    }

    public static void ForgetImage(string path)
    {
        if (files.Remove(path, out var bytes))
            cachedBytes -= bytes.Length;
    }
}
