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

    public static string Milliseconds(long since) => FormattableString.Invariant($"{Stopwatch.GetElapsedTime(since).TotalMilliseconds:F1}ms");

    public static Measured Phase(string name) => new(name, Stopwatch.GetTimestamp());

    public readonly struct Measured(string name, long start) : IDisposable
    {
        public void Dispose()
        {
            if (UIMaster.EnableUiRefreshPerfLogs)
                Log.Info($"[PERF][HeaderRefreshPhase] phase={name} {Now} took={Milliseconds(start)}");
        }
    }
}
