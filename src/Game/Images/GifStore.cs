/*
 * Turns files, assets, web addresses and raw bytes into timed frames, and keeps the decoded frames
 * in memory by key. Load finds the bytes, and Decode reads them unless the key is stored already.
 * The dictionary and the usage list hold the same keys, so both must change together; beyond
 * Capacity the key at the list's end goes. Frames handed out still belong to the store, which
 * destroys them on eviction and in Clear.
 */
using System.Collections;
using System.Security.Cryptography;

namespace KEL;

/// <summary>Moving pictures: their frames for as long as there is room, and a copy of each that came from outside.</summary>
public static class GifStore
{
    /// <summary>No view shows more of a moving picture: its longest side, and the pixels of all frames together.</summary>
    private const int LongestSide = 720, MostPixels = 1 << 24;

    private const float Shortest = 0.02f, Usual = 0.1f, Longest = 10, InPlaceOfLongest = 1;

    private static readonly WebCopies copies = new("GifStore", "VedizaGifCache", "gif");
    private static readonly Dictionary<string, List<(Picture Frame, float Seconds)>> stored = [];

    /// <summary>The latest first.</summary>
    private static readonly LinkedList<string> usage = [];

    static GifStore()
    {
        Machine.Device.LowMemory += Clear;
        Loop.OnReset(Clear);
    }

    private static int Capacity => Machine.Device.MemoryMb switch { >= 8000 => 32, >= 4000 => 24, >= 2000 => 16, _ => 8 };

    public static int Count => stored.Count;

    /// <summary>Hands out the frames of a file, a shipped picture or an address; none when there are none to be had.</summary>
    public static IEnumerator Load(string path, Action<IReadOnlyList<(Picture Frame, float Seconds)>> done)
    {
        // Stays empty for a known path, where Decode takes the stored frames, and when no source
        // has the file.
        byte[] file = [];
        var isKnown = stored.ContainsKey(path);
        if (!isKnown && path.StartsWith("http", StringComparison.OrdinalIgnoreCase))
            yield return Fetch(path, bytes => file = bytes);
        else if (!isKnown && (Read(ResourceImageConverter.NormalizeLocalPath(path)) ?? Assets.Bytes(path)) is { } own)
            file = own;
        yield return Decode(path, file, done);
    }

    /// <summary>Hands out the frames of a file that somebody holds already.</summary>
    public static IEnumerator Load(byte[] file, Action<IReadOnlyList<(Picture Frame, float Seconds)>> done) =>
        Decode("bytes_" + Convert.ToHexStringLower(SHA1.HashData(file)), file, done);

    /// <summary>
    /// Calls done with an empty list when nothing could be read. Such a list isn't stored, so a
    /// later request tries again.
    /// </summary>
    private static IEnumerator Decode(string path, byte[] file, Action<IReadOnlyList<(Picture Frame, float Seconds)>> done)
    {
        if (!stored.TryGetValue(path, out var frames))
        {
            var reading = Task.Run(() => ReadFrames(file));
            yield return Wait.For(reading);
            // Somebody else may have asked for it meanwhile.
            if (!stored.TryGetValue(path, out frames))
                frames = reading.Result;
            if (frames.Count > 0)
                Store(path, frames);
            else
                Log.Warn("[GifStore] Nothing to show in " + path.Split('?')[0]);
        }
        // Moves a stored picture to the front on a hit too; Touch ignores a path that yielded no
        // frames.
        Touch(path);
        done(frames);
    }

    /// <summary>A long film keeps every second frame, or fewer, each for as long as those that it stands for.</summary>
    private static List<(Picture Frame, float Seconds)> ReadFrames(byte[] file)
    {
        List<(Picture Frame, float Seconds)> frames = [];
        // count numbers the frames read and step is how many of them one kept frame stands for.
        var (count, step) = (0, 1);
        foreach (var (frame, told) in Pictures.Frames(file))
        {
            // A told time of 0.01 becomes 0.1 and one of 12 becomes 1, while 0.02 and 10 stay.
            var seconds = told < Shortest ? Usual : told > Longest ? InPlaceOfLongest : told;
            if (count++ % step == 0)
                frames.Add((Pictures.Shrink(frame, LongestSide), seconds));
            else
                frames[^1] = (frames[^1].Frame, frames[^1].Seconds + seconds);
            // A lone frame is kept whatever its size, as pairing can't shorten the list. The cast
            // makes the product a long, so it can't overflow an int.
            if (frames.Count < 2 || (long)frames.Count * frames[0].Frame.Width * frames[0].Frame.Height <= MostPixels)
                continue;
            // At 720 by 720 pixels 32 frames fit. The 33rd causes pairing, which leaves 17, the
            // last without a partner; with step now 2, the 34th adds its time to that one, and the
            // 35th is kept as new. The total time is unchanged.
            frames = [.. frames.Chunk(2).Select(pair => (pair[0].Frame, pair.Sum(part => part.Seconds)))];
            step *= 2;
        }
        // A file without frames is tried as a still picture, marked by a time of 0.
        if (frames.Count == 0 && Pictures.Decode(file, LongestSide) is { } still)
            frames.Add((still, 0));
        return frames;
    }

    /// <summary>
    /// Frees the frames in memory but leaves the copies of web pictures, from which Fetch can serve
    /// them again.
    /// </summary>
    public static void Clear()
    {
        foreach (var (frame, _) in stored.Values.SelectMany(frames => frames))
            frame.Destroy();
        stored.Clear();
        usage.Clear();
    }

    private static void Store(string path, List<(Picture, float)> frames)
    {
        // Has to come before Touch, which skips paths that aren't stored.
        stored[path] = frames;
        Touch(path);
        // The new picture stands at the front and Capacity is at least 8, so it is never the one
        // dropped here.
        while (stored.Count > Capacity)
        {
            var oldest = usage.Last!.Value;
            usage.RemoveLast();
            foreach (var (frame, _) in stored[oldest])
                frame.Destroy();
            stored.Remove(oldest);
            // An evicted web picture loses its copy as well, so showing it again means another
            // download.
            if (oldest.StartsWith("http", StringComparison.OrdinalIgnoreCase))
                copies.Forget(oldest);
        }
    }

    private static void Touch(string path)
    {
        if (!stored.ContainsKey(path))
            return;
        // Removing first keeps a path from standing in the list twice; for a new path it does
        // nothing.
        usage.Remove(path);
        usage.AddFirst(path);
    }

    /// <summary>
    /// Leaves done uncalled when the download fails, so Load goes on with its empty array.
    /// </summary>
    private static IEnumerator Fetch(string url, Action<byte[]> done)
    {
        if (copies.Read(url) is { } copy)
        {
            done(copy);
            yield break;
        }
        using var call = new WebCall("GET", url) { Redirects = true };
        yield return Wait.For(call.Send());
        if (!call.Succeeded)
        {
            Log.Error($"Failed to load GIF from URL: {call.Error}");
            yield break;
        }
        copies.Keep(url, call.Bytes);
        done(call.Bytes);
    }

    /// <summary>
    /// Null for a missing or unreadable file lets Load turn to the shipped assets.
    /// </summary>
    private static byte[]? Read(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[GifStore] " + failure.Message);
            return null;
        }
    }
}
