/*
 * Compares how many songwriters or producers the player knows with a limit kept in the player's
 * stats. A check reads the limit, counts the rows that ContactRow.IsKnown lets through and agrees
 * only while the count is below it; an exception skips both reads.
 */
namespace KEL;

/// <summary>How many songwriters and producers the player's address book has room for.</summary>
public static class ContactLimitHelper
{
    private const int UsualLimit = 50;

    public static int GetSongwriterLimit() => PlayerStatsService.GetInt(Counter("Songwriter"), UsualLimit);
    public static int GetProducerLimit() => PlayerStatsService.GetInt(Counter("Producer"), UsualLimit);
    public static void SetSongwriterLimit(int limit) => PlayerStatsService.SetStat(Counter("Songwriter"), limit);
    public static void SetProducerLimit(int limit) => PlayerStatsService.SetStat(Counter("Producer"), limit);
    public static int GetCurrentProducerCount() => Count("Producer");

    /// <param name="allowException">Some people can't be turned away.</param>
    public static bool CanAddSongwriter(bool allowException = false) => allowException || HasRoom("Songwriter", GetSongwriterLimit());

    /// <inheritdoc cref="CanAddSongwriter"/>
    public static bool CanAddProducer(bool allowException = false) => allowException || HasRoom("Producer", GetProducerLimit());

    /// <summary>
    /// The getters and setters share this key, so a limit is read under the name it was set with:
    /// "Producer" gives LibraryContactLimit_Producers.
    /// </summary>
    private static string Counter(string kind) => $"LibraryContactLimit_{kind}s";

    private static int Count(string kind) =>
        Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM {kind}s WHERE {ContactRow.IsKnown}");

    private static bool HasRoom(string kind, int limit)
    {
        // With a limit of 50, a count of 49 leaves room and a count of 50 doesn't.
        var count = Count(kind);
        if (count < limit)
            return true;
        Log.Info($"{kind} library limit reached: {count}/{limit}");
        return false;
    }
}
