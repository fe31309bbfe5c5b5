namespace KEL;

/// <summary>Which samples the player may sell. Buyers get a copy, the sample stays.</summary>
public static class SampleSale
{
    private const string Free = "FROM SampleLibrary WHERE IsActiveLibrary = 1 AND COALESCE(IsListedForSale, 0) = 0";

    public static bool MaySell => AchievementManager.playerStats.ProducesForOthers;

    public static bool CanSell(SampleItem sample) => MaySell && Db.ExecuteScalar<bool>($"SELECT EXISTS (SELECT 1 {Free} AND SampleID = ?)", sample.SampleID);

    /// <summary>How many samples can be put up for sale.</summary>
    public static int CountFree() => MaySell ? Db.ExecuteScalar<int>("SELECT COUNT(*) " + Free) : 0;

    /// <summary>The next one down the library, which has the newest first and begins anew at its end.</summary>
    internal static int FreeBelow(int sample) => Db.ExecuteScalar<int>($"SELECT SampleID {Free} ORDER BY SampleID >= ?, SampleID DESC LIMIT 1", sample);
}
