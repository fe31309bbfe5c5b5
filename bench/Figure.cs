using System.Diagnostics;

namespace KEL.Bench;

internal static class Figure
{
    public static void Print(string name, double value) =>
        Console.WriteLine($"{name} = {value.ToString(value < 10 ? "0.00" : "0")}");

    public static double Time(Action work)
    {
        var watch = Stopwatch.StartNew();
        work();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>The middle one of several runs, which a busy machine disturbs least.</summary>
    /// <param name="after">Puts things back between two runs, unmeasured.</param>
    public static double Median(int runs, Action work, Action? after = null) => Enumerable.Range(0, runs).Select(_ =>
    {
        var time = Time(work);
        after?.Invoke();
        return time;
    }).Order().ElementAt(runs / 2);
}
