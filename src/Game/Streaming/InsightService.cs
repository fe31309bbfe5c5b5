/*
 * Finds songs whose streams have passed a milestone and stores an insight for each new one.
 * CheckForInsights draws a random handful of songs above a minimum total and passes them, with all
 * thresholds, to CheckThresholdsForAllSongs. That method compares each song with the highest
 * milestone already stored for it, so the Insights table is the memory that prevents repeats.
 * GetAvailableInsights reads the stored ones back for display.
 */
namespace KEL;

/// <summary>Songs that have passed a milestone on Ziziv Ezive, whoever made them. Each milestone is told of once.</summary>
public static class InsightService
{
    private const int LookedAt = 10, NewAtOnce = 3, Shown = 6;
    private const long Noteworthy = 10_000_000;
    /// <summary>
    /// Serves as column prefix, as alias in the query and as the metric name a threshold must
    /// carry, so the three have to stay equal.
    /// </summary>
    private const string Metric = "totalZizivEzive";

    /// <summary>
    /// An SQL expression adding up the regional columns. COALESCE counts a missing region as 0;
    /// otherwise one NULL would make the whole sum NULL.
    /// </summary>
    private static readonly string total = Market.Sum(region => $"COALESCE({Metric}{region}, 0)");

    public static void CheckForInsights()
    {
        // The alias carries the computed sum into the totalZizivEzive that SongReachedThreshold
        // reads.
        var songs = Db.Query<Songs>(
            $"SELECT SongID, Song, Band, {total} AS {Metric} FROM Songs WHERE {total} > {Noteworthy} ORDER BY RANDOM() LIMIT {LookedAt}");
        CheckThresholdsForAllSongs(songs, Db.Query<Threshold>("SELECT * FROM Thresholds"));
    }

    /// <returns>The milestones that are new.</returns>
    public static List<Insight> CheckThresholdsForAllSongs(List<Songs> songs, List<Threshold> thresholds)
    {
        var insights = new List<Insight>();
        foreach (var song in songs)
        {
            // Read once, before this song's new insights are saved. With 10 million known and 60
            // million reached, thresholds of 50 and 20 million are both stored, the higher first.
            var known = GetHighestThresholdAchieved(song.SongID)?.Value ?? 0;
            foreach (var threshold in thresholds.OrderByDescending(threshold => threshold.Value))
            {
                if (threshold.Value <= known || !SongReachedThreshold(song, threshold))
                    continue;
                var insight = new Insight
                {
                    Type = "song", Song = song.Song, Metric = threshold.Metric, Value = threshold.Value, DateAchieved = GameCalendar.Today,
                    Platform = "Ziziv Ezive", SongID = song.SongID, ThresholdID = threshold.ThresholdID, Description = $"\"{song.Song}\" by {song.Band} hit {threshold.Value:N0} {threshold.MetricLabel?.ToLowerInvariant()}!"
                };
                SaveInsight(insight);
                insights.Add(insight);
                // The limit counts over all songs in the call, not per song.
                if (insights.Count == NewAtOnce)
                    return insights;
            }
        }
        return insights;
    }

    /// <summary>
    /// Null when the song has no insight yet, which the caller turns into 0.
    /// </summary>
    public static Threshold? GetHighestThresholdAchieved(int songId) => Db.QueryFirstRecord<Threshold>(
        "SELECT t.* FROM Insights i JOIN Thresholds t ON t.ThresholdID = i.ThresholdID WHERE i.SongID = ? ORDER BY t.Value DESC LIMIT 1", songId);

    /// <summary>
    /// A threshold for another metric is never reached here, whatever its value; reaching the exact
    /// value counts.
    /// </summary>
    public static bool SongReachedThreshold(Songs song, Threshold threshold) => threshold.Metric == Metric && song.totalZizivEzive >= threshold.Value;

    public static void SaveInsight(Insight insight) => Db.Execute("""
        INSERT INTO Insights (Type, Metric, Value, DateAchieved, Description, Platform, SongID, ThresholdID, Song) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)
        """, insight.Type, insight.Metric, insight.Value, insight.DateAchieved,
        insight.Description, insight.Platform, insight.SongID, insight.ThresholdID, insight.Song);

    /// <summary>A few of them, the highest of each song.</summary>
    public static List<Insight> GetAvailableInsights() => [.. Db.Query<Insight>("SELECT * FROM Insights ORDER BY RANDOM()")
        .GroupBy(insight => insight.SongID).Select(song => song.MaxBy(insight => insight.Value)!).Take(Shown)];
}
