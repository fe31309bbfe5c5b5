using System.Collections;

namespace KEL;

/// <summary>The weekly market pass: one step a frame, so that the screen keeps drawing.</summary>
public partial class Item
{
    /// <summary>The order matters: each step reads what those before it wrote. A failing one is undone and costs only itself.</summary>
    public static IEnumerator EndOfWeekDbTask()
    {
        foreach (var (name, work) in MarketPass.Steps())
        {
            TurnTable.Settle(name, work);
            yield return null;
        }
    }
}
