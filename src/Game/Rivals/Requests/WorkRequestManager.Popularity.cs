/*
 * Moves the player's songwriter or producer popularity by one delta in all regions, then has that
 * trade's levels manager check it. The write comes first, so that the check follows the new
 * values.
 */
namespace KEL;

/// <summary>Other artists' requests for songs and productions.</summary>
public static partial class WorkRequestManager
{
    public static void ApplySongwriterPopularityDelta(float delta)
    {
        ApplyPopularityDelta("Songwriter", delta);
        SongwriterLevelsManager.instance.PopularityCheck();
    }

    public static void ApplyProducerPopularityDelta(float delta)
    {
        ApplyPopularityDelta("Producer", delta);
        ProducerLevelsManager.instance.PopularityCheck();
    }

    /// <summary>Word about work for others travels to all regions alike.</summary>
    private static void ApplyPopularityDelta(string career, float delta)
    {
        // The numbered ?1 lets one bound delta serve each region's column. Null counts as 0, and
        // the sum stays within 0 and 100: 98 with a delta of 5 becomes 100.
        var columns = Regions.Codes.Select(region => $"{career}{region}Pop = MAX(0, MIN(100, COALESCE({career}{region}Pop, 0) + ?1))");
        Db.Execute($"UPDATE bandmembers SET {string.Join(", ", columns)} WHERE player = true", delta);
        Log.Info($"[WorkRequestChange] {career} popularity changed by {delta}.");
    }
}
