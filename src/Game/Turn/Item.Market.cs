using System.Collections;

namespace KEL;

/// <summary>The weekly market pass: one step a frame, so that the screen keeps drawing.</summary>
public partial class Item
{
    /// <summary>The order matters: each step reads what those before it wrote. A failing one is undone and costs only itself.</summary>
    public static IEnumerator EndOfWeekDbTask()
    {
        foreach (var (name, work) in Releases.MarketPass())
        {
            Step(name, () => InTransaction(work));
            yield return null;
        }
    }

    private static void InTransaction(Action work)
    {
        var db = Db;
        var began = db.BeginTransaction();
        try
        {
            work();
            if (began) db.Commit();
        }
        catch
        {
            if (began) db.Rollback();
            throw;
        }
    }
}
