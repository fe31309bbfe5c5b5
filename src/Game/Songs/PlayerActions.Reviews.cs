namespace KEL;

/// <summary>What critics in each region make of a release.</summary>
public static partial class PlayerActions
{
    /// <summary>The songs' average review in each region; a song keeps the reviews it once got.</summary>
    public static Dictionary<string, float> GetSongReviews(IReadOnlyList<Songs> songs, float RecordingQuality)
    {
        string[] regions = ["USA", "Local", "UK", "EU", "CA", "AF", "SK", "JP", "OC"];
        var totals = new float[regions.Length];
        if (songs.Count == 0)
            Log.Error("[GetSongReviews] ERROR: No songs found for reviews.");

        foreach (var song in songs)
        {
            float[] scores =
            [
                song.ReviewUSA, song.ReviewLocal, song.ReviewUK, song.ReviewEU, song.ReviewCA, song.ReviewAF, song.ReviewSK, song.ReviewJP, song.ReviewOC
            ];
            if (!scores.Any(s => s > 0))
            {
                for (var i = 0; i < scores.Length; i++)
                    scores[i] = ProbablisticReviews(RecordingQuality);
            }

            Db.Execute($"UPDATE Songs SET {string.Join(", ", regions.Select(r => $"Review{r} = Round(?)"))} WHERE SongID = ?",
                [.. scores.Cast<object>(), song.SongID]);
            for (var i = 0; i < scores.Length; i++)
                totals[i] += scores[i];
        }
        return regions.Zip(totals).ToDictionary(region => region.First, region => region.Second / Math.Max(songs.Count, 1));
    }

    /// <summary>One review of a record of this quality; rivals' records are judged by the same rule.</summary>
    public static float ProbablisticReviews(float tQuality)
    {
        if (float.IsNaN(tQuality))
            return 0;
        var (from, to) = ReviewsOf(tQuality);
        return Rand.Real(from, to);
    }

    /// <summary>The worst and the best review that a record of this quality can get.</summary>
    internal static (float From, float To) ReviewsOf(float quality) => quality switch
    {
        <= 10 => (0.01f, 40f),
        <= 20 => (10, 40),
        <= 30 => (10, 50),
        <= 40 => (10, 60),
        <= 50 => (20, 70),
        <= 60 => (30, 95),
        <= 70 => (40, 90),
        <= 80 => (45, 100),
        <= 90 => (50, 100),
        <= 100 => (60, 100),
        _ => (80, 100),
    };
}
