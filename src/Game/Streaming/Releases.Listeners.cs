namespace KEL;

/// <summary>An act's standing on Ruveveriv.</summary>
public static partial class Releases
{
    private sealed class Rank
    {
        public int YourRank { get; set; }
        public long TotalStreams { get; set; }
    }

    public static long getMonthlyListeners(string artist) => Db.ExecuteScalar<long>(StreamingStatsSql.MonthlyListenersQuery, artist);

    /// <returns>The place among all acts, from 1; 0 for one without a song.</returns>
    public static int getWorldRank(string artist, out long windowStreams)
    {
        var rank = Db.QueryFirstRecord<Rank>(StreamingStatsSql.WorldRankQuery, artist);
        windowStreams = rank?.TotalStreams ?? 0;
        return rank?.YourRank ?? 0;
    }
}
