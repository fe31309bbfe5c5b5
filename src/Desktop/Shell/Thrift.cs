namespace KEL.Desktop;

using System.Runtime;
using System.Runtime.InteropServices;
using KEL.Engine;

/// <summary>Gives memory back to the system when nobody has played for a while.</summary>
internal sealed partial class Thrift
{
    private const double Patience = 5;

    private double _quiet;
    private bool _hasRested;

    /// <summary>The player did something.</summary>
    public void Wake() => (_quiet, _hasRested) = (0, false);

    /// <summary>Once a frame.</summary>
    public void Wait(double seconds)
    {
        _quiet += seconds;
        if (_hasRested || _quiet < Patience || GameManager.currentState == GameManager.State.Loading)
            return;
        _hasRested = true;
        ToonStage.Rest();
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (OperatingSystem.IsLinux())
            Trim(0);
    }

    /// <summary>The C library keeps what was freed until it is told.</summary>
    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nint kept);
}
