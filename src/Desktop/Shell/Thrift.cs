namespace KEL.Desktop;

using System.Globalization;
using System.Runtime;
using System.Runtime.InteropServices;
using KEL.Engine;

/// <summary>Notices that nobody has played for a while, and gives memory back to the system then.</summary>
internal sealed partial class Thrift
{
    private const double Patience = 5;
    private const int NotNeeded = 4;

    // Other C libraries for Linux answer to this name too, but know no trimming.
    private static readonly bool isGnu = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    private double quiet;

    /// <summary>Nobody plays.</summary>
    public bool IsResting { get; private set; }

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
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (isGnu)
        {
            Trim(0);
            LeaveCompiler();
        }
    }

    /// <summary>
    /// Without a graphics card figures are drawn by a compiler of fifty megabytes that can't be unloaded. Its code
    /// comes back from its file when the next one is drawn.
    /// </summary>
    private static void LeaveCompiler()
    {
        foreach (var line in File.ReadLines("/proc/self/maps").Where(line => line.Contains(" r-xp ") && line.Contains("/libLLVM")))
        {
            var range = line[..line.IndexOf(' ')].Split('-').Select(place => nint.Parse(place, NumberStyles.HexNumber)).ToArray();
            _ = Advise(range[0], range[1] - range[0], NotNeeded);
        }
    }

    /// <summary>The C library keeps what was freed until it is told.</summary>
    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nint kept);

    [LibraryImport("libc.so.6", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nint length, int advice);
}
