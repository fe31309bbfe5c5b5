namespace KEL;

/// <summary>Some weeks after its release the industry knows who wrote a song, and what it did.</summary>
public static partial class WorkRequestManager
{
    private sealed class DueReview
    {
        public int Id { get; set; }
        public int SongId { get; set; }
        public int DiscID { get; set; }
        public int Score { get; set; }
        public int ChartPeak { get; set; }
        public bool IsSingle { get; set; }
        public bool IsProduced { get; set; }
        public string Title { get; set; } = "";
        public string Act { get; set; } = "";
    }

    /// <summary>Up to this place a single is a hit.</summary>
    private const int LastPlaceOfHit = 10;

    /// <summary>What part of a song's fame reaches whoever sat at its desk, and the least that a hit brings them.</summary>
    private const float PartOfDesk = 0.15f, FameOfHit = 1;

    // An album track has no disc of its own, and its act's discs are linked elsewhere than the player's.
    private static readonly string reviewsDue = $"""
        SELECT r.Id, r.SongId, d.DiscID, {Releases.ReviewScore} AS Score, COALESCE(d.ChartPeakGlobal, 0) AS ChartPeak, r.ReleaseType <> 'album_track' AS IsSingle,
            EXISTS (SELECT 1 FROM AllSongs WHERE SongID = r.SongId AND PlayerProduced = 1) AS IsProduced,
            COALESCE((SELECT Song FROM AllSongs WHERE SongID = r.SongId), d.Title, '') AS Title, COALESCE(d.Artist, '') AS Act
        FROM WorkRequestPerformanceReviews r JOIN Discs d ON d.DiscID = COALESCE((SELECT MAX(DiscID) FROM songsdiscs WHERE SongID = r.SongId), (SELECT MAX(DiscID) FROM songsdiscsNPCs WHERE SongID = r.SongId))
        WHERE r.Processed = 0 AND d.Released = 1 AND d.Wks >= CASE r.ReleaseType WHEN 'album_track' THEN 4 ELSE 2 END AND {Releases.ReviewScore} >= 1
        """;

    /// <param name="inviteRowId">0 for a song that nobody asked for, but somebody bought.</param>
    internal static void EnqueueWorkRequestPerformanceReview(long songId, int inviteRowId, string releaseType)
    {
        if (releaseType == "demo")
            return;
        Db.Execute("INSERT INTO WorkRequestPerformanceReviews (SongId, InviteRowId, ReleaseType, Processed, CreatedDay, CreatedWeek, CreatedYear) VALUES (?, ?, ?, 0, ?, ?, ?)",
            songId, inviteRowId, releaseType, GameManager.day, GameManager.week, GameManager.year);
    }

    public static void ProcessPendingWorkRequestReviews()
    {
        foreach (var review in Db.Query<DueReview>(reviewsDue))
        {
            var delta = CalculatePopularityDelta(review.Score, review.ChartPeak, review.IsSingle);
            var desk = !review.IsProduced ? 0
                : Math.Max(PartOfDesk * delta, review is { IsSingle: true, ChartPeak: >= 1 and <= LastPlaceOfHit } ? FameOfHit : 0);
            var (producer, songwriter) = (BecomeKnown("Producer", desk, ApplyProducerPopularityDelta), BecomeKnown("Songwriter", delta, ApplySongwriterPopularityDelta));
            // No stage of a producer's career asks how known they are as a songwriter.
            var fame = AchievementManager.playerStats.CareerType == CareerKind.Producer ? producer : producer + songwriter;
            var place = ChartStanding.BestEver(review.DiscID) is { } best
                ? $", {(review.IsSingle ? "" : "its album's ")}best place #{best.Peak} {best.Chart}" : "";
            TurnNews.TellLine("star",
                $"\"{review.Title}\", your work for {review.Act}, got reviews of {review.Score} out of 100{place}.{fame}",
                fame != "" ? NewsWeight.Lasting : NewsWeight.Day);
            Db.Execute("UPDATE WorkRequestPerformanceReviews SET Processed = 1 WHERE Id = ?", review.Id);
            Log.Info($"[WorkRequestChange] Applied popularity delta {delta:0.##} for song {review.SongId} disc {review.DiscID} review {review.Id} single={review.IsSingle} peak={review.ChartPeak}.");
        }
    }

    /// <returns>What there is to tell of it: whom everybody knows can't become better known.</returns>
    private static string BecomeKnown(string trade, float by, Action<float> add)
    {
        if (by <= 0)
            return "";
        var before = Known();
        add(by);
        return Known() - before is >= 0.05f and var won ? $" {trade} popularity +{won:0.#}%." : "";

        float Known() => LevelsManager.RegionsThatCount.Max(region => Attributes.CareerPopularity(trade, region));
    }

    /// <param name="chartPeak">0 for a song that never charted.</param>
    public static float CalculatePopularityDelta(int score, int chartPeak, bool isSingle)
    {
        var byPress = Math.Clamp((score - 50) * 0.1f, 0, 5);
        var byCharts = isSingle && chartPeak >= 1 ? Math.Clamp((101 - Math.Min(chartPeak, 100)) * 0.05f, 0, 4) : 0;
        return Math.Clamp(byPress + byCharts, 0, 8);
    }
}
