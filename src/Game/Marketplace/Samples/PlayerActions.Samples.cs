namespace KEL;

/// <summary>Samples lift a song, and now and then spoil it.</summary>
public static partial class PlayerActions
{
    /// <param name="quality">The song's quality column that the samples work on.</param>
    internal static void MixSamplesIn(int songID, IEnumerable<int> sampleIDs, string quality)
    {
        var song = Db.ExecuteScalar<double>($"SELECT {quality} FROM Songs WHERE SongID = ?", songID);
        var (gained, lost) = (0, 0);
        foreach (var id in sampleIDs)
        {
            var sample = Db.QueryFirstRecord<SampleLibrary>("SELECT * FROM SampleLibrary WHERE SampleID = ? LIMIT 1", id)
                ?? throw new InvalidOperationException($"There is no sample {id}");
            var points = SamplePoints(sample, song);
            if (points > 0)
                gained += points = Math.Min(points, SampleBalanceConfig.MaxSampleBoostPerSong - gained);
            else
                lost -= points = Math.Max(points, lost - SampleBalanceConfig.MaxSamplePenaltyPerSong);

            song = Math.Clamp(song + points, 0, 100);
            Db.Execute("INSERT INTO SampleUsage (SongID, SampleID, DateUsed, YearUsed, QualityBoostApplied) VALUES (?, ?, ?, ?, ?)",
                songID, id, GameManager.week, GameManager.year, points);
        }
        Db.Execute($"UPDATE Songs SET {quality} = ? WHERE SongID = ?", song, songID);
    }

    private static int SamplePoints(SampleLibrary sample, double songQuality)
    {
        var chance = SampleBalanceConfig.BasePenaltyChance
            + (sample.WasLicensed == 0 ? SampleBalanceConfig.IllegalSamplePenaltyChance : 0)
            + (sample.SourcePopularity < SampleBalanceConfig.LowPopularityThreshold ? SampleBalanceConfig.LowPopularityPenaltyChance : 0);
        if (Rand.Real(0, 1) < chance)
            return -(int)MathF.Round(Math.Max(SampleBalanceConfig.PenaltyMagnitudeScale * sample.BoostAmount, SampleBalanceConfig.MinPenaltyMagnitude));
        var headroom = Math.Clamp(1 - songQuality / 100, 0, 1);
        return (int)Math.Round(Math.Pow(headroom, SampleBalanceConfig.DiminishingReturnsPower) * sample.BoostAmount);
    }
}
