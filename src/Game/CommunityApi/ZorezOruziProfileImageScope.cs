/*
 * Loads pictures for one screen and one account, and owns those it has decoded until Dispose. Load
 * checks the address and runs Fetch, which confirms a kept file with the server or downloads it
 * anew; letters are parsed at once, while PNG files go through Decode. The file cache is shared by
 * all scopes, so Fetch selects the account before looking into it. After each wait IsAlive is
 * asked again, since the screen or the account may have gone meanwhile.
 */
using System.Collections;

namespace KEL;

/// <summary>Loads the platform's pictures for one screen and one account. They end with it.</summary>
/// <param name="current">Whether the screen is still there.</param>
/// <param name="premultiply">For those who blend the pictures themselves.</param>
public sealed partial class ZorezOruziProfileImageScope(string? uid, Func<bool> current, bool premultiply = false) : IDisposable
{
    private const float PatienceInSeconds = 20;

    private readonly List<Picture> textures = [];
    private readonly SignedCalls requests = new();
    private bool disposed;

    /// <summary>
    /// The account is compared as well, so a picture asked for by one player isn't handed over once
    /// another has signed in.
    /// </summary>
    private bool IsAlive => !disposed && current() && SignedCalls.CurrentUid == uid;

    /// <param name="done">Gets none when there is no such picture, and nothing once the screen has gone.</param>
    public void Load(string? address, Action<ZorezOruziProfileImage?> done)
    {
        if (disposed || !current())
            return;
        if (TryPath(address, out var path))
            ZorezOruziHttp.Ensure().Run(Fetch(path, done));
        else
            done(null);
    }

    public void Dispose()
    {
        if (disposed)
            return;
        // Set before the calls are aborted, so that whatever the aborting sets off already finds
        // the scope dead.
        disposed = true;
        requests.AbortAll();
        foreach (var texture in textures)
            texture.Destroy();
        textures.Clear();
    }

    private IEnumerator Fetch(string path, Action<ZorezOruziProfileImage?> done)
    {
        if (!IsAlive)
            yield break;
        ZorezOruziImageCache.SelectCacheAccount(uid);
        // A kept file is shown only after a HEAD call says that the picture is still there for
        // this account, which spares the download but not the question.
        if (Cacheable(path) && ZorezOruziImageCache.Find(path) is { } kept)
        {
            // A success shows the kept file. Status 405 or 501 only means that HEAD isn't
            // supported, so the download below decides. Anything else, no call included, such as
            // 404, forgets the file and gives none.
            var (isThere, isUnknown) = (false, false);
            yield return requests.Send(this, uid, () => Make("HEAD"),
                call => (isThere, isUnknown) = (call is { Succeeded: true }, call?.Status is 405 or 501), () => IsAlive);
            if (!IsAlive)
                yield break;
            // Remembering it again moves the file to the end of the cache, so that it is among the
            // last to be pushed out.
            if (isThere)
                ZorezOruziImageCache.RememberImage(path, kept);
            else
                ZorezOruziImageCache.ForgetImage(path);
            if (!isUnknown)
            {
                yield return Decode(isThere ? kept : null, done);
                yield break;
            }
        }
        var isAvatar = IsAvatar(path);
        byte[]? file = null;
        using var buffer = new MemoryStream();
        // The file stays null on failure or a wrong content type, and both branches below turn
        // that into no picture.
        yield return requests.Send(this, uid, MakeDownload, call => file = HasType(call) ? buffer.ToArray() : null, () => IsAlive);
        if (!IsAlive)
            yield break;
        if (isAvatar)
        {
            done(file is null ? null : ParseVirtualAvatar(file));
            yield break;
        }
        yield return Decode(file, image =>
        {
            // Kept only once it has been decoded, so a file that can't be shown never enters the
            // cache. An image implies a file, as Decode gives none for null.
            if (image is not null && Cacheable(path))
                ZorezOruziImageCache.RememberImage(path, file!);
            done(image);
        });

        WebCall Make(string method)
        {
            // Host ends in a slash when written out, so the path's own is cut off to avoid a
            // double one.
            var call = new WebCall(method, Host + path[1..]) { Timeout = PatienceInSeconds, Redirects = false };
            call.Header("Cache-Control", "no-store");
            return call;
        }

        WebCall MakeDownload()
        {
            // Empties what an earlier attempt may have written, should the call be made more than
            // once.
            buffer.SetLength(0);
            var call = Make("GET");
            call.Into = new BoundedStream(buffer, isAvatar ? LargestAvatar : LargestFile);
            return call;
        }

        // Compares only the beginning, so that parameters after the type, such as a charset, do no
        // harm.
        bool HasType(WebCall? call) => call is { Succeeded: true } && call.Answer("Content-Type") is { } type
            && type.StartsWith(isAvatar ? "image/svg+xml" : "image/png", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>On another thread: a large picture takes longer than a frame.</summary>
    private IEnumerator Decode(byte[]? file, Action<ZorezOruziProfileImage?> done)
    {
        // The header is checked first, so that no memory is spent on decoding a picture of
        // excessive size.
        if (file is null || !ValidPngSize(file))
        {
            done(null);
            yield break;
        }
        var decoding = Task.Run(() =>
        {
            var picture = Pictures.Decode(file);
            if (premultiply)
                picture?.PreMultiplyAlpha();
            return picture;
        });
        yield return Wait.For(decoding);
        if (!IsAlive)
            yield break;
        // Covers a decoder that threw as well as one that returned nothing.
        if (decoding is not { IsCompletedSuccessfully: true, Result: { } texture })
        {
            done(null);
            yield break;
        }
        // Listed before it is handed out, so that Dispose finds it even when done itself disposes
        // the scope.
        textures.Add(texture);
        done(new() { Source = new(texture) });
    }
}
