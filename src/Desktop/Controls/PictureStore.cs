namespace KEL.Desktop;

using System.Security.Cryptography;
using System.Text;
using Avalonia;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Avalonia.Threading;
using KEL.Engine;
using SkiaSharp;

/// <summary>
/// Draws covers and portraits beside the screen's thread and keeps them: in memory for lists that scroll back,
/// as files for the next start. What nobody waits for any more is never drawn.
/// </summary>
static class PictureStore
{
    /// <summary>A row that is gone again after so many milliseconds was only scrolled past.</summary>
    const int Patience = 60;

    const long MostMemory = 96L << 20, MostDisk = 200L << 20;

    /// <summary>Part of every file's name; a change in how pictures look raises it.</summary>
    const int Edition = 1;

    sealed record Job(string Key, int Side, Func<SKBitmap> Draw)
    {
        public long Due { get; } = Environment.TickCount64 + Patience;
        public List<Action<Bitmap>> Waiting { get; } = [];
    }

    sealed record Kept(string Name, Bitmap Picture, long Bytes);

    static readonly object gate = new();
    static readonly Dictionary<string, Job> jobs = [];
    static readonly List<Job> queue = [];
    static readonly Dictionary<string, LinkedListNode<Kept>> kept = [];
    static readonly LinkedList<Kept> byUse = [];
    static long memory;
    static int working;

    static string Folder => Folders.Data + "/cache/art";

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
                if (working < Math.Clamp(Environment.ProcessorCount / 3, 1, 3))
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

    static void Work()
    {
        while (Next() is { } job)
        {
            try
            {
                Finish(job, Make(job));
            }
            catch (Exception e)
            {
                Log.Error($"The picture of {job.Key} can't be drawn: {e}");
                lock (gate)
                    jobs.Remove(Name(job.Key, job.Side));
            }
        }
    }

    /// <summary>The latest wish that has lasted: it is what the player looks at now. None when nobody wants anything.</summary>
    static Job? Next()
    {
        lock (gate)
        {
            while (queue.Count > 0)
            {
                var now = Environment.TickCount64;
                var last = queue.FindLastIndex(j => j.Due <= now);
                if (last < 0)
                {
                    Monitor.Wait(gate, (int)(queue[0].Due - now));
                    continue;
                }
                var job = queue[last];
                queue.RemoveAt(last);
                return job;
            }
            working--;
            return null;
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
        if (kept.TryGetValue(name, out var before))
            Forget(before);
        kept[name] = byUse.AddFirst(new Kept(name, picture, bytes));
        memory += bytes;
        while (memory > MostMemory && byUse.Last is { } oldest)
            Forget(oldest);
    }

    static void Forget(LinkedListNode<Kept> node)
    {
        byUse.Remove(node);
        kept.Remove(node.Value.Name);
        memory -= node.Value.Bytes;
    }

    static Bitmap Make(Job job)
    {
        using var full = Full(job.Key, job.Draw);
        if (job.Side >= full.Width)
            return ToBitmap(full);
        using var small = new SKBitmap(job.Side, job.Side, SKColorType.Bgra8888, SKAlphaType.Premul);
        full.ScalePixels(small, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return ToBitmap(small);
    }

    static Bitmap ToBitmap(SKBitmap picture) => new(PixelFormat.Bgra8888, AlphaFormat.Premul, picture.GetPixels(),
        new PixelSize(picture.Width, picture.Height), new Vector(96, 96), picture.RowBytes);

    /// <summary>The picture at full size, from its file or drawn now, on the caller's thread.</summary>
    public static SKBitmap Full(string key, Func<SKBitmap> draw) => Load(key) ?? DrawAndSave(key, draw);

    static SKBitmap? Load(string key)
    {
        var path = PathOf(key);
        if (!File.Exists(path))
            return null;
        using var data = SKData.Create(path);
        return data is null ? null : SKBitmap.Decode(data, new SKImageInfo(KEL.Art.Pictures.Side, KEL.Art.Pictures.Side, SKColorType.Bgra8888, SKAlphaType.Premul));
    }

    /// <summary>A full disk or a locked folder costs the file, never the picture.</summary>
    static SKBitmap DrawAndSave(string key, Func<SKBitmap> draw)
    {
        var picture = draw();
        try
        {
            var path = PathOf(key);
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
