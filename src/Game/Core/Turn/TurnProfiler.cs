/*
 * Collects time and heap growth per named phase of a turn and logs them as a table. BeginTurn
 * empties the shared figures, scopes from Measure add to them when disposed, and EndTurnAndReport
 * prints them, the longest total first. The figures are static and have no lock, so calls belong
 * on one thread. Scopes may nest; the inner time then counts under both names, and the rows can
 * add up to more than the turn.
 */
using System.Diagnostics;
using System.Text;

namespace KEL;

/// <summary>Measures where the time of a turn goes. Switched off it costs a flag test.</summary>
public static class TurnProfiler
{
    private sealed class Entry
    {
        public long TotalTicks, MaxTicks, MemDeltaBytes;
        public int Calls;
    }

    private static readonly Dictionary<string, Entry> Entries = new(128);
    private static readonly Stopwatch TurnWatch = new();
    private static readonly StringBuilder Sb = new(4096);
    private static int dayIterations;

    public static bool Enabled { get; set; }

    public static void BeginTurn()
    {
        if (!Enabled)
            return;
        Entries.Clear();
        dayIterations = 0;
        TurnWatch.Restart();
    }

    /// <summary>
    /// The default scope has a null name, so its Dispose records nothing, even if Enabled was
    /// switched on in between.
    /// </summary>
    public static Scope Measure(string name) => Enabled ? new Scope(name, Stopwatch.GetTimestamp(), GC.GetTotalMemory(false)) : default;

    public static void MarkDayIteration()
    {
        if (Enabled)
            dayIterations++;
    }

    public static void EndTurnAndReport()
    {
        if (!Enabled)
            return;
        TurnWatch.Stop();
        Sb.Append($"[TURNPROF] ===== Turn report: total={TurnWatch.ElapsedMilliseconds}ms days={dayIterations} =====\n");
        Sb.Append("[TURNPROF] phase | total ms | calls | avg ms | max ms | ~alloc KB\n");
        foreach (var (name, entry) in Entries.OrderByDescending(pair => pair.Value.TotalTicks))
        {
            var average = entry.Calls < 1 ? 0 : Milliseconds(entry.TotalTicks) / entry.Calls;
            Sb.Append($"[TURNPROF] {name} | {Milliseconds(entry.TotalTicks):F1} | {entry.Calls} | {average:F2} | {Milliseconds(entry.MaxTicks):F1} | {entry.MemDeltaBytes / 1024}\n");
        }
        Log.Info(Sb.ToString());
        Sb.Clear();
    }

    private static Entry Find(string name)
    {
        if (!Entries.TryGetValue(name, out var entry))
            Entries[name] = entry = new Entry();
        return entry;
    }

    /// <summary>
    /// With a Frequency of 10,000,000, 25,000 ticks are 2.5 ms; 1000.0 keeps the fraction that
    /// integer division would drop.
    /// </summary>
    private static double Milliseconds(long ticks) => ticks * 1000.0 / Stopwatch.Frequency;

    public readonly struct Scope(string? name, long startTicks, long startMem) : IDisposable
    {
        public void Dispose()
        {
            if (!Enabled || name is null)
                return;
            var ticks = Stopwatch.GetTimestamp() - startTicks;
            var entry = Find(name);
            entry.TotalTicks += ticks;
            entry.MaxTicks = Math.Max(entry.MaxTicks, ticks);
            entry.Calls++;
            // A collection during the scope can shrink the heap; that counts as 0, so it doesn't
            // cancel the growth seen by other calls.
            entry.MemDeltaBytes += Math.Max(0, GC.GetTotalMemory(false) - startMem);
        }
    }
}
