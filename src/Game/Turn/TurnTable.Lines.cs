using System.Collections;

namespace KEL;

/// <summary>How the lines run.</summary>
public static partial class TurnTable
{
    private readonly record struct Line(Place Place, string Name, Action? Work, Func<IEnumerator>? Routine)
    {
        public Line(Place place, string name, Action work) : this(place, name, work, null) { }
        public Line(Place place, string name, Func<IEnumerator> routine) : this(place, name, null, routine) { }
    }

    private static Item Running => GameManager._Item!;

    /// <summary>The lines of these places, in the table's order. What doesn't come every day has a frame of its own.</summary>
    internal static IEnumerator Run(params Place[] places)
    {
        foreach (var line in Lines)
        {
            if (!places.Contains(line.Place)) continue;
            if (line.Routine is { } routine) yield return Guard(line.Name, routine);
            else Settle(line.Name, line.Work!);
            if (line.Place is not (Place.EveryDay or Place.EveryMorning)) yield return null;
        }
    }

    /// <summary>One piece of work: done whole, or undone and logged.</summary>
    public static void Settle(string name, Action work)
    {
        using var scope = TurnProfiler.Measure(name);
        var db = Db;
        var told = TurnNews.List.Count;
        var isOwnTransaction = db.BeginTransaction();
        try
        {
            work();
            if (isOwnTransaction) db.Commit();
        }
        catch (Exception failure)
        {
            if (isOwnTransaction)
            {
                db.Rollback();
                TurnNews.List.RemoveRange(told, TurnNews.List.Count - told);
            }
            Log.Fault($"[Turn] {name} failed", failure);
        }
    }

    /// <summary>Work over several frames. Its failure is logged, and the turn goes on.</summary>
    internal static IEnumerator Guard(string name, Func<IEnumerator> routine)
    {
        using var scope = TurnProfiler.Measure(name);
        yield return Wait.Try(Begin(), failure => Log.Fault($"[Turn] {name} failed", failure));

        // A call that fails before it returns its routine is caught as well.
        IEnumerator Begin()
        {
            yield return routine();
        }
    }
}
