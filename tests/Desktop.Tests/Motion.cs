using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Threading;

namespace KEL.Desktop.Tests;

/// <summary>The time of transitions and animations.</summary>
internal static class Motion
{
    private static readonly Type context = typeof(Visual).Assembly.GetType("Avalonia.Media.MediaContext", throwOnError: true)!;
    private static readonly FieldInfo time = context.GetField("_time", BindingFlags.Instance | BindingFlags.NonPublic)!;
    private static readonly PropertyInfo instance = context.GetProperty("Instance")!;

    private static Stopwatch Time => (Stopwatch)time.GetValue(instance.GetValue(null))!;

    /// <summary>From now on time passes with the test's frames only, so that the same frames show the same on any machine.</summary>
    public static void Stop() => Time.Stop();

    public static void Pass(Window window, double seconds)
    {
        Elapsed(Time) += (long)(seconds * Stopwatch.Frequency);
        // Else what moves would wait for the machine's own time.
        window.RequestAnimationFrame(_ => { });
    }

    /// <summary>Until all pictures have come, and what they set in motion stands still.</summary>
    public static void Settle(Window window)
    {
        for (var moment = 0; moment < 5; moment++)
        {
            PictureStore.Settle();
            Pass(window, 0.3);
            // What has changed is handed on when what changed before it has been worked off.
            for (var turn = 0; turn < 2; turn++)
            {
                Dispatcher.UIThread.RunJobs();
                AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            }
        }
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_elapsed")]
    private static extern ref long Elapsed(Stopwatch watch);
}
