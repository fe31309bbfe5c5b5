namespace KEL;

/// <summary>The player's records that are out, the newest first, as they stand in windows and hang on walls.</summary>
public static class OwnRecords
{
    /// <summary>As many as a wall shows.</summary>
    internal const int Many = 18;

    public static IReadOnlyList<GeneralDiscItemModel> All => Newest(Many);

    public static GeneralDiscItemModel? Latest => Newest(1).FirstOrDefault();

    public static IReadOnlyList<GeneralDiscItemModel> Newest(int count) =>
        [.. Db.Query<PlatformRow>("SELECT DiscID, Title, Artist AS Band, Genre, DiscFormat, yearRelease FROM Discs WHERE Released = true AND Player = true ORDER BY WkRelease DESC, DiscID DESC LIMIT ?", count)
            .Select(disc => disc.ToItem())];

    /// <summary>All streams of the player's released songs.</summary>
    public static long Streams()
    {
        try
        {
            return Db.ExecuteScalar<long>(
                $"SELECT COALESCE(SUM({Market.SumOf("TotalStreams")}), 0) FROM Songs WHERE Player = true AND Released = true AND Band = ?",
                GameManager.bandName);
        }
        catch (DatabaseException failure)
        {
            Log.Warn("[SalesAdapter] GetTotalPlayerStreams failed: " + failure.Message);
            return 0;
        }
    }
}
