using System.Diagnostics;

namespace KEL.Engine;

/// <summary>Scaled time stands still while the game is paused; real time never does.</summary>
public static class FrameClock
{
    private static long begun;
    private static double inside;
    private static double lead;
    private static double told;

    /// <summary>Scaled seconds since the start.</summary>
    public static float Time => (float)Now;

    /// <summary>Scaled seconds since the frame before.</summary>
    public static float Delta => (float)Step;

    /// <summary>Real seconds since the start. Runs on inside a frame, so that steps can measure themselves.</summary>
    public static double Real
    {
        get
        {
            if (IsSteady)
                return RealNow;
            var elapsed = begun == 0 ? inside : Stopwatch.GetElapsedTime(begun).TotalSeconds;
            return told = Math.Max(told, RealNow + lead + elapsed);
        }
    }

    /// <summary>Real time goes on from frame to frame only: the same frames then last as long on any machine. For tests, until the next reset.</summary>
    public static bool IsSteady { get; set; }

    public static float RealDelta => (float)RealStep;

    public static float Scale { get; set; } = 1;

    public static int Frame { get; private set; }

    /// <summary>The times at the start of this frame; all waits go by them.</summary>
    internal static double Now { get; private set; }
    internal static double Step { get; private set; }
    public static double RealNow { get; private set; }
    internal static double RealStep { get; private set; }

    internal static void Begin(double seconds)
    {
        Frame++;
        RealStep = seconds;
        RealNow += seconds;
        Step = seconds * Scale;
        Now += Step;
        // A frame may have lasted longer than the caller counts it: real time then goes on from what it has already told.
        lead = Math.Max(0, told - RealNow);
        begun = Stopwatch.GetTimestamp();
        inside = 0;
    }

    internal static void End()
    {
        inside = Stopwatch.GetElapsedTime(begun).TotalSeconds;
        begun = 0;
    }

    internal static void Reset()
    {
        begun = 0;
        inside = lead = told = 0;
        Now = Step = RealNow = RealStep = 0;
        Scale = 1;
        IsSteady = false;
        Frame = 0;
    }
}
