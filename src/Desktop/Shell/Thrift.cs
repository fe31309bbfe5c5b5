namespace KEL.Desktop;

using System.Runtime;
using System.Runtime.InteropServices;
using Avalonia.Controls;
using KEL.Engine;
using SkiaSharp;

/// <summary>Notices that nobody has played for a while, and gives memory back to the system once the player has turned to something else.</summary>
internal sealed partial class Thrift(Window window)
{
    /// <summary>Seconds. Giving back holds the window up, so one that can still be seen waits longer.</summary>
    private const double Patience = 5, PatienceInSight = 60;

    /// <summary>The player reads what has opened.</summary>
    private const double Breath = 0.7;

    /// <summary>A page takes twice as much memory: cleaning up in the middle of its opening holds it up.</summary>
    private const long WorthCleaning = 8 << 20;

    private const int MostHeaps = -8, OwnPagesFrom = -3;

    // Other C libraries for Linux answer to this name too, but know no trimming.
    private static readonly bool isGnu = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    private double quiet, away;
    private bool hasGivenBack, hasCleaned;
    private long cleaned;

    /// <summary>Nobody plays.</summary>
    public bool IsResting => quiet >= Patience;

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
    public void Wake() => (quiet, away, hasGivenBack, hasCleaned) = (0, 0, false, false);

    /// <summary>Once a frame.</summary>
    public void Wait(double seconds)
    {
        if (ToonStage.IsLearning || GameManager.currentState == GameManager.State.Loading)
            Wake();
        quiet += seconds;
        if (quiet >= Breath && !hasCleaned && !Loop.IsHurrying)
            CleanUp();
        var isMinimised = window.WindowState == WindowState.Minimized;
        if (window.IsActive && !isMinimised)
        {
            (away, hasGivenBack) = (0, false);
            return;
        }
        away += seconds;
        if (hasGivenBack || away < (isMinimised ? Patience : PatienceInSight))
            return;
        hasGivenBack = true;
        GiveBack();
    }

    private void CleanUp()
    {
        hasCleaned = true;
        if (GC.GetTotalAllocatedBytes() - cleaned < WorthCleaning)
            return;
        GC.Collect(1);
        cleaned = GC.GetTotalAllocatedBytes();
    }

    private static void GiveBack()
    {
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
            _ = Trim(0);
    }

    /// <summary>The C library keeps what was freed until it is told.</summary>
    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nint kept);

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int Tune(int what, int value);
}
