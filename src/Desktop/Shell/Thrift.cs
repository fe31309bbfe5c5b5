namespace KEL.Desktop;

using System.Globalization;
using System.Runtime;
using System.Runtime.InteropServices;
using KEL.Engine;
using SkiaSharp;

/// <summary>Notices that nobody has played for a while, and gives memory back to the system then.</summary>
internal sealed partial class Thrift
{
    private const double Patience = 5;
    private const int NotNeeded = 4, MostHeaps = -8, OwnPagesFrom = -3;

    // Other C libraries for Linux answer to this name too, but know no trimming.
    private static readonly bool isGnu = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    private double quiet;

    /// <summary>Nobody plays.</summary>
    public bool IsResting { get; private set; }

    /// <summary>
    /// The C library would give threads heaps of their own, and put pictures among small things: what was freed stays between
    /// what is still used. To be called before anything has started.
    /// </summary>
    public static void KeepHeapWhole()
    {
        if (!isGnu)
            return;
        _ = Tune(MostHeaps, 1);
        _ = Tune(OwnPagesFrom, 64 * 1024);
    }

    /// <summary>The player did something.</summary>
    public void Wake() => (quiet, IsResting) = (0, false);

    /// <summary>Once a frame.</summary>
    public void Wait(double seconds)
    {
        if (ToonStage.IsLearning || GameManager.currentState == GameManager.State.Loading)
            Wake();
        quiet += seconds;
        if (IsResting || quiet < Patience)
            return;
        IsResting = true;
        ToonStage.Rest();
        PictureStore.Forget();
        Assets.ForgetPictures();
        // The database keeps what it has read of the career's file.
        if (GameManager.isGameActive)
            Databases.Db.Execute("PRAGMA shrink_memory");
        SKGraphics.PurgeAllCaches();
        // Pictures lie outside the managed memory, and are given back by their finalizers.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (isGnu)
        {
            Trim(0);
            LeaveLibraries();
        }
    }

    /// <summary>
    /// The code of libraries comes back from their files when it runs again. Most isn't needed while nobody plays: without
    /// a graphics card a compiler of fifty megabytes is among them, which draws the figures and can't be unloaded.
    /// </summary>
    private static void LeaveLibraries()
    {
        foreach (var line in File.ReadLines("/proc/self/maps").Where(line => line.Contains(" r-xp ") && line.Contains(".so")))
        {
            var range = line[..line.IndexOf(' ')].Split('-').Select(place => nint.Parse(place, NumberStyles.HexNumber)).ToArray();
            _ = Advise(range[0], range[1] - range[0], NotNeeded);
        }
    }

    /// <summary>The C library keeps what was freed until it is told.</summary>
    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nint kept);

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int Tune(int what, int value);

    [LibraryImport("libc.so.6", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nint length, int advice);
}
