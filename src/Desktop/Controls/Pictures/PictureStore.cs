using Avalonia;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Avalonia.Threading;
using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>
/// Makes pictures beside the screen's thread and keeps the last ones in memory, for lists that scroll back.
/// What nobody waits for any more is never made.
/// </summary>
internal static class PictureStore
{
    /// <summary>A row that is gone again after so many milliseconds was only scrolled past.</summary>
    internal static int Patience { get; set; } = 60;

    /// <summary>Whoever draws waits so many milliseconds for the next wish: scrolling asks and takes back all the time.</summary>
    private const int Rest = 3000;

    /// <summary>How many bytes of pictures are kept while pages open one after the other, and while one is read.</summary>
    private const long MostMemory = 64L << 20, MostAtRest = 32L << 20;

    private sealed record Job(string Name, Func<SKBitmap> Make)
    {
        public long Due { get; } = Environment.TickCount64 + Patience;
        public List<Action<Bitmap>> Waiting { get; } = [];
    }

    private sealed record Kept(string Name, Bitmap Picture, long Bytes);

    private static readonly object gate = new();
    private static readonly Dictionary<string, Job> jobs = [];
    private static readonly List<Job> queue = [];
    private static readonly Dictionary<string, LinkedListNode<Kept>> kept = [];
    private static readonly LinkedList<Kept> byUse = [];
    private static long memory;
    private static int working;

    /// <summary>The picture if it is at hand. Costs nothing.</summary>
    public static Bitmap? Find(string name)
    {
        lock (gate)
        {
            if (!kept.TryGetValue(name, out var node))
                return null;
            byUse.Remove(node);
            byUse.AddFirst(node);
            return node.Value.Picture;
        }
    }

    /// <summary>Asks for a picture; it arrives on the screen's thread. Dispose the answer to want it no longer.</summary>
    public static IDisposable Ask(string name, Func<SKBitmap> make, Action<Bitmap> ready)
    {
        lock (gate)
        {
            if (!jobs.TryGetValue(name, out var job))
            {
                job = new(name, make);
                jobs[name] = job;
                queue.Add(job);
                Monitor.Pulse(gate);
                if (working < Math.Clamp(Environment.ProcessorCount / 3, 1, 3))
                {
                    working++;
                    // Whoever starts a thread waits until it runs, which takes long on a busy machine.
                    Task.Run(() => new Thread(Work) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Pictures" }.Start());
                }
            }
            job.Waiting.Add(ready);
            return new Wish(job, ready);
        }
    }

    private sealed class Wish(Job job, Action<Bitmap> ready) : IDisposable
    {
        public void Dispose()
        {
            lock (gate)
            {
                if (job.Waiting.Remove(ready) && job.Waiting.Count == 0 && queue.Remove(job))
                    jobs.Remove(job.Name);
            }
        }
    }

    /// <summary>Keeps what was seen last.</summary>
    public static void Thin()
    {
        lock (gate)
            Shrink(MostAtRest);
    }

    /// <summary>Keeps only what is seen now; the rest comes from its file again.</summary>
    public static void Forget()
    {
        lock (gate)
            Shrink(0);
    }

    /// <summary>Waits until every picture asked for is there: for pictures of whole screens.</summary>
    public static void Settle()
    {
        while (true)
        {
            lock (gate)
            {
                if (jobs.Count == 0 && ToonStage.UnderWay == 0)
                    break;
            }
            // Figures are put together on the screen's thread.
            Dispatcher.UIThread.RunJobs();
            Thread.Sleep(2);
        }
        Dispatcher.UIThread.RunJobs();
    }

    private static void Work()
    {
        while (Next() is { } job)
        {
            Bitmap? picture = null;
            try
            {
                using var made = job.Make();
                picture = new(PixelFormat.Bgra8888, AlphaFormat.Premul, made.GetPixels(),
                    new PixelSize(made.Width, made.Height), new Vector(96, 96), made.RowBytes);
            }
            catch (Exception e)
            {
                Log.Fault($"The picture of {job.Name} can't be drawn", e);
            }
            Finish(job, picture);
        }
    }

    /// <summary>The latest wish that has lasted: it is what the player looks at now. None when nobody wants anything.</summary>
    private static Job? Next()
    {
        lock (gate)
        {
            while (true)
            {
                var now = Environment.TickCount64;
                var last = queue.FindLastIndex(j => j.Due <= now);
                if (last >= 0)
                {
                    var job = queue[last];
                    queue.RemoveAt(last);
                    return job;
                }
                var isIdle = queue.Count == 0;
                if (!Monitor.Wait(gate, isIdle ? Rest : (int)(queue[0].Due - now)) && isIdle && queue.Count == 0)
                {
                    working--;
                    return null;
                }
            }
        }
    }

    private static void Finish(Job job, Bitmap? picture)
    {
        lock (gate)
        {
            jobs.Remove(job.Name);
            if (picture is null)
                return;
            Keep(job.Name, picture);
            foreach (var ready in job.Waiting)
                Dispatcher.UIThread.Post(() => ready(picture));
        }
    }

    private static void Keep(string name, Bitmap picture)
    {
        if (kept.TryGetValue(name, out var before))
            Forget(before);
        var bytes = 4L * picture.PixelSize.Width * picture.PixelSize.Height;
        kept[name] = byUse.AddFirst(new Kept(name, picture, bytes));
        memory += bytes;
        Shrink(MostMemory);
    }

    private static void Shrink(long most)
    {
        while (memory > most && byUse.Last is { } oldest)
            Forget(oldest);
    }

    private static void Forget(LinkedListNode<Kept> node)
    {
        byUse.Remove(node);
        kept.Remove(node.Value.Name);
        memory -= node.Value.Bytes;
    }
}
