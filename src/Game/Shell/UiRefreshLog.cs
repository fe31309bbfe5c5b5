using System.Diagnostics;

namespace KEL;

/// <summary>Timings of header and menu refreshes, written while <see cref="UIMaster.EnableUiRefreshPerfLogs"/> is on.</summary>
internal static class UiRefreshLog
{
    public static void Write(string message)
    {
        if (UIMaster.EnableUiRefreshPerfLogs)
            Log.Info(message);
    }

    /// <summary>What every line says of the moment.</summary>
    public static string Now => $"state={GameManager.currentState} day={GameManager.day} week={GameManager.week}";

    public static string Milliseconds(long since) => $"{Stopwatch.GetElapsedTime(since).TotalMilliseconds:F1}ms";

    /// <summary>Shows a part of the header; one that fails stays as it was, and stops no other.</summary>
    public static void Phase(string name, Action show)
    {
        var start = Stopwatch.GetTimestamp();
        Loop.Call(show);
        Write($"[PERF][HeaderRefreshPhase] phase={name} {Now} took={Milliseconds(start)}");
    }
}
