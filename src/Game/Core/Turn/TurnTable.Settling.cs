using System.Collections;

namespace KEL;

/// <summary>A failure costs only the piece of work in which it happens.</summary>
public static partial class TurnTable
{
    /// <summary>One piece of work: done whole, or undone and logged. Within another one it passes its failure on, and that one is undone.</summary>
    /// <returns>Whether it is done.</returns>
    public static bool Settle(string name, Action work)
    {
        using var scope = TurnProfiler.Measure(name);
        var db = Db;
        var isOwnTransaction = db.BeginTransaction();
        try
        {
            work();
            if (isOwnTransaction)
                db.Commit();
            return true;
        }
        catch (Exception failure)
        {
            // With a lost database nothing that follows would be kept.
            if (!isOwnTransaction || db.IsLost)
                throw;
            db.Rollback();
            Log.Fault($"[Turn] {name} failed", failure);
            return false;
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
