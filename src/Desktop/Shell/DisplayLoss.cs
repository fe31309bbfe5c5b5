using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Avalonia.Threading;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>
/// Some sessions end by taking the display away. Its library then ends the process from every thread that notices, which
/// crashes when two do at once; here the career is saved first, and one thread ends it.
/// </summary>
internal static unsafe partial class DisplayLoss
{
    /// <summary>Longer than any save takes.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    public static void Watch()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out _))
            SetHandler(&Lost);
    }

    /// <summary>The process ends when this returns.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Lost(nint display)
    {
        if (Dispatcher.UIThread.CheckAccess())
            End();
        Dispatcher.UIThread.Post(End);
        Thread.Sleep(patience);
        return 0;
    }

    private static void End()
    {
        Console.Error.WriteLine("Backline has lost its display.");
        Loop.Quit();
        ToonStage.Close();
        Environment.Exit(1);
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XSetIOErrorHandler")]
    private static partial nint SetHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
