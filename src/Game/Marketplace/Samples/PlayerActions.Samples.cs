namespace KEL;

/// <summary>Samples lift a song, and now and then spoil it.</summary>
public static partial class PlayerActions
{
    /// <param name="quality">The song's quality column that the samples work on.</param>
    internal static void MixSamplesIn(int songID, IEnumerable<int> sampleIDs, string quality)
    {
        var mix = new SampleMix(Db.ExecuteScalar<double>($"SELECT {quality} FROM Songs WHERE SongID = ?", songID));
        foreach (var id in sampleIDs)
        {
            var row = Db.QueryFirstRecord<SampleLibrary>("SELECT * FROM SampleLibrary WHERE SampleID = ? LIMIT 1", id)
                ?? throw new InvalidOperationException($"There is no sample {id}");
            var sample = SampleItem.Of(row);
            mix = mix.With(sample, fits: Rand.Real(0, 1) >= SampleMix.ChanceToSpoil(sample));
            Db.Execute("INSERT INTO SampleUsage (SongID, SampleID, DateUsed, YearUsed, QualityBoostApplied) VALUES (?, ?, ?, ?, ?)",
                songID, id, GameManager.week, GameManager.year, mix.Last);
        }
        Db.Execute($"UPDATE Songs SET {quality} = ? WHERE SongID = ?", mix.Song, songID);
    }
}

/// <summary>What samples have made of a song so far.</summary>
/// <param name="Song">Its quality.</param>
/// <param name="Last">The points that the last sample brought, or took.</param>
internal readonly record struct SampleMix(double Song, int Gained = 0, int Lost = 0, int Last = 0)
{
    public static float ChanceToSpoil(SampleItem sample) => SampleBalanceConfig.BasePenaltyChance
        + (sample.WasLicensed ? 0 : SampleBalanceConfig.IllegalSamplePenaltyChance)
        + (sample.SourcePopularity < SampleBalanceConfig.LowPopularityThreshold ? SampleBalanceConfig.LowPopularityPenaltyChance : 0);

    /// <summary>All samples of a song together add, and take, only so much.</summary>
    public SampleMix With(SampleItem sample, bool fits)
    {
        var points = fits
            ? Math.Min((int)Math.Round(Math.Pow(Math.Clamp(1 - Song / 100, 0, 1), SampleBalanceConfig.DiminishingReturnsPower) * sample.BoostAmount),
                SampleBalanceConfig.MaxSampleBoostPerSong - Gained)
            : -Math.Min((int)MathF.Round(Math.Max(SampleBalanceConfig.PenaltyMagnitudeScale * sample.BoostAmount, SampleBalanceConfig.MinPenaltyMagnitude)),
                SampleBalanceConfig.MaxSamplePenaltyPerSong - Lost);
        return new(Math.Clamp(Song + points, 0, 100), Gained + Math.Max(points, 0), Lost - Math.Min(points, 0), points);
    }
}
