using System.Globalization;
using System.Runtime;
using System.Runtime.InteropServices;
using Avalonia.Controls;
using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>
/// Frees memory while nobody plays: piece by piece while the player reads, and all that can be spared once they have turned to
/// something else.
/// </summary>
internal sealed partial class MemoryCleaner(Window window)
{
    /// <summary>Seconds without play after which memory goes back to the system. That holds the window up, so one that can still be seen waits longer.</summary>
    private const double GiveBackAfter = 5, GiveBackInSightAfter = 60;

    /// <summary>Seconds after which it is collected: the player reads what has opened, or has been reading for so long that little of it all is needed.</summary>
    private const double CleanAfter = 0.7, TidyAfter = 10;

    /// <summary>Bytes: what two or three pages take.</summary>
    private const long WorthCleaning = 64 << 20;

    private const int MostHeaps = -8, OwnPagesFrom = -3, TakenAtOnce = -2, GivenBackFrom = -1, NotNeeded = 4;

    // Other C libraries for Linux answer to this name too, but know no trimming.
    private static readonly bool isGnu = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library)
        && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    private double quiet, away;
    private bool hasGivenBack, hasCleaned, hasTidied, isInCareer;
    private long cleaned;

    /// <summary>Nobody plays.</summary>
    public bool IsResting => quiet >= GiveBackAfter;

    /// <summary>
    /// One heap for all threads, and large pictures beside it. The C library would give threads heaps of their own, and put pictures
    /// among small things: what was freed stays between what is still used. To be called before anything has started.
    /// </summary>
    public static void KeepHeapWhole()
    {
        if (!isGnu)
            return;
        _ = Tune(MostHeaps, 1);
        _ = Tune(OwnPagesFrom, 64 * 1024);
    }

    /// <summary>
    /// Keeps freed memory for the next window. In place of <see cref="KeepHeapWhole"/>, for tests: hundreds of windows come and go there,
    /// and giving their pictures back to the system and taking the same memory again would take half of the time.
    /// </summary>
    public static void KeepMemory()
    {
        if (!isGnu)
            return;
        _ = Tune(MostHeaps, 1);
        _ = Tune(OwnPagesFrom, 32 << 20);
        _ = Tune(GivenBackFrom, 256 << 20);
        _ = Tune(TakenAtOnce, 16 << 20);
    }

    /// <summary>The player did something.</summary>
    public void Wake() => (quiet, away, hasGivenBack, hasCleaned, hasTidied) = (0, 0, false, false, false);

    /// <summary>Once a frame.</summary>
    public void Wait(double seconds)
    {
        if (ToonStage.IsLearning || GameManager.currentState == GameManager.State.Loading || GameManager.isGameActive != isInCareer)
            Wake();
        isInCareer = GameManager.isGameActive;
        quiet += seconds;
        if (quiet >= CleanAfter && !hasCleaned && !Loop.IsHurrying)
        {
            hasCleaned = true;
            if (GC.GetTotalAllocatedBytes() - cleaned >= WorthCleaning)
                CleanUp();
        }
        if (quiet >= TidyAfter && !hasTidied)
        {
            hasTidied = true;
            Loop.Call(GameManager.SaveForAbsence);  // the player may have left without a word
            Task.Run(Tidy);
        }
        var isMinimised = window.WindowState == WindowState.Minimized;
        if (window.IsActive && !isMinimised)
        {
            (away, hasGivenBack) = (0, false);
            return;
        }
        away += seconds;
        if (hasGivenBack || away < (isMinimised ? GiveBackAfter : GiveBackInSightAfter))
            return;
        hasGivenBack = true;
        GiveBack();
    }

    /// <summary>Collects what nobody holds any more, beside the window, which goes on. Pictures lie outside the managed memory, and are given back by their finalizers.</summary>
    private void CleanUp()
    {
        cleaned = GC.GetTotalAllocatedBytes();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>Forgets pictures that nobody looks at and program files that have done their work. For a thread of its own.</summary>
    private void Tidy()
    {
        PictureStore.Thin();
        CleanUp();
        if (!isGnu)
            return;
        _ = Trim(0);
        LeavePrograms();
    }

    /// <summary>
    /// Takes program files out of memory: they come back from the system's cache where they are needed again. Most is needed once:
    /// without a graphics card a compiler of fifty megabytes is among them, which can't be unloaded.
    /// </summary>
    private static void LeavePrograms()
    {
        var area = "";
        foreach (var line in File.ReadLines("/proc/self/smaps"))
        {
            if (!char.IsAsciiLetterUpper(line[0]))
                area = line;
            // Some drivers write into their own code, which no file brings back.
            else if (line.StartsWith("Anonymous:", StringComparison.Ordinal) && line.EndsWith(" 0 kB", StringComparison.Ordinal) && IsProgram(area))
                Leave(area);
        }
    }

    /// <summary>Machine code, and the game's own files.</summary>
    private static bool IsProgram(string area) =>
        (area.Contains(" r-xp ") || area.Contains(" r--s ")) && (area.EndsWith(".dll", StringComparison.Ordinal) || area.Contains(".so"));

    private static void Leave(string area)
    {
        var ends = Array.ConvertAll(area[..area.IndexOf(' ')].Split('-'), end => nint.Parse(end, NumberStyles.HexNumber));
        _ = Advise(ends[0], ends[1] - ends[0], NotNeeded);
    }

    /// <summary>Forgets all that can be read or drawn anew, and gives the memory back to the system.</summary>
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

    [LibraryImport("libc.so.6", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nint length, int advice);
}
