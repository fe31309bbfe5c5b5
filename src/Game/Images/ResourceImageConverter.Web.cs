using System.Collections;

namespace KEL;

/// <summary>Pictures from the web are fetched once, kept as files, and announced when they are there.</summary>
public static partial class ResourceImageConverter
{
    private const float Patience = 30;

    /// <summary>After so many seconds an address is asked again that nobody has answered for.</summary>
    private const double Pause = 60;

    private static readonly WebCopies copies = new("ResourceImageConverter", "VedizaImageCache", "png");
    private static readonly PictureCache web = new(Scaled(24), Forget, copies.Forget);
    private static readonly HashSet<string> downloadingUrls = [];

    /// <summary>With the real time from which each may be asked again.</summary>
    private static readonly Dictionary<string, double> failedUrls = [];

    /// <summary>The picture of this address or file has arrived: who shows it asks for it again.</summary>
    public static event Action<string>? OnImageLoaded;

    /// <summary>Whether there is nothing to wait for.</summary>
    public static bool HasImageFailed(string? url) => url is not null && failedUrls.ContainsKey(url);

    public static bool IsDownloading(string? url) => url is not null && downloadingUrls.Contains(url);

    public static bool TryGetLoadedTexture(string? url, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Picture? picture) =>
        (picture = url is null ? null : web.Find(url)) is not null;

    private static ImageSource? LoadingPlaceholder => FindResource("ZovoRidira/loading_placeholder", isGray: false);

    /// <param name="isBadge">Asks again for one that couldn't be fetched.</param>
    /// <param name="isQuiet">Nothing stands in for a picture that isn't there.</param>
    private static ImageSource? FindOnWeb(string url, bool isGray, bool isBadge, bool isQuiet)
    {
        // A moving picture comes from GifStore.
        if (WithoutQuery(url).EndsWith(".gif", StringComparison.OrdinalIgnoreCase))
            return null;
        if (web.Find(url) is { } picture)
            return SourceOf(url, picture, isGray);
        if (failedUrls.TryGetValue(url, out var next) && !isBadge && FrameClock.Real < next)
            return isQuiet ? null : ErrorPlaceholder;
        failedUrls.Remove(url);
        if (downloadingUrls.Add(url))
            XamlRoutineRunner.Start(DownloadImageRoutine(url));
        return isQuiet ? null : LoadingPlaceholder;
    }

    private static IEnumerator DownloadImageRoutine(string url)
    {
        var copy = Task.Run(() => ReadCopy(url));
        // Whoever asks shows what stands in for it before it is told that the picture is there.
        yield return null;
        yield return Wait.For(copy);
        if (copy.Result is { } known)
        {
            downloadingUrls.Remove(url);
            web.Add(url, known);
            OnImageLoaded?.Invoke(url);
            yield break;
        }
        using var call = new WebCall("GET", url) { Timeout = Patience, Redirects = true };
        yield return Wait.For(call.Send());
        var reading = Task.Run(() => Read(call));
        yield return Wait.For(reading);
        downloadingUrls.Remove(url);
        if (reading is not { IsCompletedSuccessfully: true, Result: var (picture, file) })
        {
            failedUrls[url] = call.Status == 0 ? FrameClock.Real + Pause : double.PositiveInfinity;
            var line = $"Download failed: {WithoutQuery(url)} | {(call.Succeeded ? "No picture" : call.Error)}";
            if (call.Status == 0)
                Tell(line);
            else
                Log.Error("[ResourceImageConverter] " + line);
            yield break;
        }
        copies.Keep(url, file);
        web.Add(url, picture);
        OnImageLoaded?.Invoke(url);
    }

    /// <summary>The picture with its copy, which holds the colours as they came.</summary>
    private static (Picture Picture, byte[] File)? Read(WebCall call)
    {
        if (!call.Succeeded || Pictures.Decode(call.Bytes) is not { } picture)
            return null;
        var file = Pictures.EncodePng(picture);
        picture.PreMultiplyAlpha();
        return (picture, file);
    }

    private static Picture? ReadCopy(string url)
    {
        var picture = copies.Read(url) is { } file ? Pictures.Decode(file) : null;
        picture?.PreMultiplyAlpha();
        return picture;
    }

    /// <summary>What follows the path may be a key to it, which no log shall hold.</summary>
    private static string WithoutQuery(string url) => url.Split('?')[0];

    private static void ForgetWeb()
    {
        web.Clear();
        downloadingUrls.Clear();
        failedUrls.Clear();
        OnImageLoaded = null;
    }
}
