namespace KEL.Desktop;

using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Avalonia;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Avalonia.Threading;
using SkiaSharp;

/// <summary>
/// Draws covers and portraits beside the screen's thread and keeps them: in memory for lists that scroll back,
/// as files for the next start. What nobody waits for any more is never drawn.
/// </summary>
static class PictureStore
{
    const long MostMemory = 96L << 20, MostDisk = 200L << 20;

    /// <summary>Part of every file's name; a change in how pictures look raises it.</summary>
    const int Edition = 1;

    sealed record Job(string Key, int Side, Func<SKBitmap> Draw)
    {
        public List<Action<Bitmap>> Waiting { get; } = [];
    }

    sealed record Kept(string Key, Bitmap Picture, long Bytes);

    static readonly object gate = new();
    static readonly Dictionary<string, Job> jobs = [];
    static readonly List<Job> queue = [];
    static readonly Dictionary<string, LinkedListNode<Kept>> kept = [];
    static readonly LinkedList<Kept> byUse = [];
    static long memory;
    static int working;

    /// <summary>Where finished pictures are kept as files.</summary>
    public static string Folder { get; set; } = Path.Combine(
        Environment.GetEnvironmentVariable("BACKLINE_DATA") ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Backline"),
        "cache", "art");

    /// <summary>The picture if it is at hand. Costs nothing.</summary>
    public static Bitmap? Find(string key, int side)
    {
        lock (gate)
        {
            if (!kept.TryGetValue(Name(key, side), out var node))
                return null;
            byUse.Remove(node);
            byUse.AddFirst(node);
            return node.Value.Picture;
        }
    }

    /// <summary>Asks for a picture; it arrives on the screen's thread. Dispose the answer to want it no longer.</summary>
    public static IDisposable Ask(string key, int side, Func<SKBitmap> draw, Action<Bitmap> ready)
    {
        Job? job;
        lock (gate)
        {
            if (!jobs.TryGetValue(Name(key, side), out job))
            {
                job = new(key, side, draw);
                jobs[Name(key, side)] = job;
                queue.Add(job);
                if (working < Math.Max(1, Environment.ProcessorCount / 2))
                {
                    working++;
                    new Thread(Work) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Pictures" }.Start();
                }
            }
            job.Waiting.Add(ready);
        }
        return new Wish(job, ready);
    }

    sealed class Wish(Job job, Action<Bitmap> ready) : IDisposable
    {
        public void Dispose()
        {
            lock (gate)
            {
                if (job.Waiting.Remove(ready) && job.Waiting.Count == 0 && queue.Remove(job))
                    jobs.Remove(Name(job.Key, job.Side));
            }
        }
    }

    /// <summary>Waits until every picture asked for is there: for pictures of whole screens.</summary>
    public static void Settle()
    {
        while (true)
        {
            lock (gate)
                if (jobs.Count == 0)
                    break;
            Thread.Sleep(2);
        }
        Dispatcher.UIThread.RunJobs();
    }

    /// <summary>The latest wish comes first: it is what the player looks at now.</summary>
    static void Work()
    {
        while (true)
        {
            Job job;
            lock (gate)
            {
                if (queue.Count == 0)
                {
                    working--;
                    return;
                }
                job = queue[^1];
                queue.RemoveAt(queue.Count - 1);
            }
            try
            {
                Finish(job, Make(job));
            }
            catch (Exception e)
            {
                Trace.TraceError($"The picture of {job.Key} can't be drawn: {e}");
                lock (gate)
                    jobs.Remove(Name(job.Key, job.Side));
            }
        }
    }

    static void Finish(Job job, Bitmap picture)
    {
        lock (gate)
        {
            jobs.Remove(Name(job.Key, job.Side));
            Keep(Name(job.Key, job.Side), picture, 4L * job.Side * job.Side);
            foreach (var ready in job.Waiting)
                Dispatcher.UIThread.Post(() => ready(picture));
        }
    }

    static void Keep(string name, Bitmap picture, long bytes)
    {
        kept[name] = byUse.AddFirst(new Kept(name, picture, bytes));
        memory += bytes;
        while (memory > MostMemory && byUse.Last is { } oldest)
        {
            byUse.RemoveLast();
            kept.Remove(oldest.Value.Key);
            memory -= oldest.Value.Bytes;
        }
    }

    static Bitmap Make(Job job)
    {
        using var full = Load(job.Key) ?? DrawAndSave(job);
        if (job.Side >= full.Width)
            return ToBitmap(full);
        using var small = new SKBitmap(job.Side, job.Side, SKColorType.Bgra8888, SKAlphaType.Premul);
        full.ScalePixels(small, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return ToBitmap(small);
    }

    static Bitmap ToBitmap(SKBitmap picture) => new(PixelFormat.Bgra8888, AlphaFormat.Premul, picture.GetPixels(),
        new PixelSize(picture.Width, picture.Height), new Vector(96, 96), picture.RowBytes);

    static SKBitmap? Load(string key)
    {
        var path = PathOf(key);
        if (!File.Exists(path))
            return null;
        using var data = SKData.Create(path);
        return data is null ? null : SKBitmap.Decode(data, new SKImageInfo(KEL.Art.Pictures.Side, KEL.Art.Pictures.Side, SKColorType.Bgra8888, SKAlphaType.Premul));
    }

    /// <summary>A full disk or a locked folder costs the file, never the picture.</summary>
    static SKBitmap DrawAndSave(Job job)
    {
        var picture = job.Draw();
        try
        {
            var path = PathOf(job.Key);
            Directory.CreateDirectory(Folder);
            var draft = $"{path}.{Environment.CurrentManagedThreadId}";
            using (var file = File.Create(draft))
                picture.Encode(file, SKEncodedImageFormat.Jpeg, 90);
            File.Move(draft, path, overwrite: true);
            tidied ??= Task.Run(Tidy);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
        }
        return picture;
    }

    static Task? tidied;

    /// <summary>Once a run the oldest files beyond the limit go.</summary>
    static void Tidy()
    {
        long sum = 0;
        foreach (var file in new DirectoryInfo(Folder).EnumerateFiles().OrderByDescending(f => f.LastWriteTimeUtc))
            if ((sum += file.Length) > MostDisk)
                file.Delete();
    }

    static string PathOf(string key) =>
        Path.Combine(Folder, $"{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)).AsSpan(0, 12))}-{Edition}.jpg");

    static string Name(string key, int side) => $"{side}|{key}";
}
