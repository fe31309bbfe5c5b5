namespace KEL;

/// <summary>Which samples the player may sell. Buyers get a copy, the sample stays.</summary>
public static class SampleSale
{
    private const string CountOfFree = "SELECT COUNT(*) FROM SampleLibrary WHERE IsActiveLibrary = 1 AND COALESCE(IsListedForSale, 0) = 0";

    public static bool MaySell => AchievementManager.playerStats.ProducesForOthers;

    public static bool CanSell(SampleItem sample) => MaySell && Db.ExecuteScalar<int>(CountOfFree + " AND SampleID = ?", sample.SampleID) > 0;

    /// <summary>How many samples can be put up for sale.</summary>
    public static int CountFree() => MaySell ? Db.ExecuteScalar<int>(CountOfFree) : 0;
}
