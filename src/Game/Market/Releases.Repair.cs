/*
 * Fills stream totals of discs that are NULL in a region, or zero on a single, with the sums of
 * the disc's songs. FixAllDiscsNullTotalStreams picks the discs and hands each to
 * FixDiscTotalStreamsIfNull, which writes, or in a dry run only logs. Both ways read songTotals,
 * so the log shows the sums a real run would use.
 */
namespace KEL;

/// <summary>Rebuilds missing stream totals of releases from their songs, for support; no step of the game needs it.</summary>
public static partial class Releases
{
    /// <summary>
    /// A SUM without GROUP BY yields a row even for a disc without songs, so its NULL totals become
    /// 0.
    /// </summary>
    private static readonly string songTotals = $"""
        (SELECT {Market.Each(r => $"COALESCE(SUM(COALESCE(TotalStreams{r}, 0)), 0) AS Sum{r}")} FROM Songs
            WHERE SongID IN (SELECT SongID FROM songsdiscsNPCs WHERE DiscID = ?)) sums
        """;

    /// <summary>
    /// Regions are judged one by one: a single at 0 whose songs sum to 500 gets 500, an album at 0
    /// keeps it. The id is bound twice, first inside songTotals.
    /// </summary>
    private static readonly string fillTotals = $"""
        UPDATE Discs SET {Market.Each(r => $"""
            TotalStreams{r} = CASE WHEN TotalStreams{r} IS NULL OR (DiscFormat = 'Single' AND TotalStreams{r} = 0 AND Sum{r} > 0) THEN Sum{r} ELSE TotalStreams{r} END
            """)}
        FROM {songTotals} WHERE Discs.DiscID = ?
        """;

    public static void FixAllDiscsNullTotalStreams(bool dryRun)
    {
        var discs = Db.Query<long>($"""
            SELECT DiscID FROM Discs WHERE {Market.Each(r => $"TotalStreams{r} IS NULL", " OR ")}
                OR (DiscFormat = 'Single' AND ({Market.Each(r => $"TotalStreams{r} = 0", " OR ")}))
            """);
        Log.Info("FixAllDiscsNullTotalStreams: " + discs.Count);
        foreach (var disc in discs)
            FixDiscTotalStreamsIfNull(disc, dryRun);
    }

    public static void FixDiscTotalStreamsIfNull(long discId, bool dryRun)
    {
        if (dryRun)
        {
            var sums = Db.ExecuteScalar<string>($"SELECT {Market.Each(r => $"'{r}=' || Sum{r}", " || ', ' || ")} FROM {songTotals}", discId);
            var missing = Db.ExecuteScalar<string>(
                $"SELECT {Market.Each(r => $"'{r}:' || (TotalStreams{r} IS NULL)", " || ', ' || ")} FROM Discs WHERE DiscID = ?", discId);
            Log.Info($"[DryRun] Disc {discId}: NullFlags({missing}) Sums({sums})");
            return;
        }
        Loop.Call(() =>
        {
            Db.Execute(fillTotals, discId, discId);
            Log.Info($"Disc {discId}: NULL stream totals filled from song sums; sales untouched.");
        }, $"FixDiscTotalStreamsIfNull failed for Disc {discId}");
    }
}
