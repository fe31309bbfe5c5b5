/*
 * Turns each noticed unlicensed sample into a stored penalty, an angry post and a game event.
 * ProcessIllegalSamples goes through a list, such as the one that ApplySamplesToSong gathers, and
 * treats its samples one by one. The settlement is worked out and stored first; the post and the
 * event follow, and the event carries the penalty's row id along with the names and the sum. No
 * money is taken here.
 */
namespace KEL;

/// <summary>What follows when an unlicensed sample is noticed: posts, and what its owner asks for.</summary>
public static class IllegalSamplingManager
{
    public static void ProcessIllegalSamples(List<IllegalSampleInfo>? caughtSamples, int songId)
    {
        if (caughtSamples is not { Count: > 0 })
            return;
        Log.Info($"[IllegalSamplingManager] Processing {caughtSamples.Count} caught illegal sample(s)");
        foreach (var caught in caughtSamples)
            ProcessSingleIllegalSample(caught, songId);
    }

    public static void ProcessSingleIllegalSample(IllegalSampleInfo caughtSample, int songId)
    {
        var sample = caughtSample.Sample;
        // The try covers a single sample, so a failure is logged and the rest of the list still
        // gets its turn.
        try
        {
            if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE SongID = ?", songId) == 0)
            {
                Log.Warn($"[IllegalSamplingManager] Song {songId} not found for illegal sample processing");
                return;
            }
            var streams = Db.ExecuteScalar<long>($"SELECT {Market.SumOf("TotalStreams")} FROM Songs WHERE SongID = ?", songId);
            // Sales count as 0, and streams are capped before the cast, which could otherwise
            // overflow. With popularity 40, a license of 20,000 and 100,000 streams it is about
            // 2.1 * 20,000 * 2 = 84,000; a license of 5,000 would give 21,000 and is lifted to the
            // least sum, 50,000.
            var settlement = sample.CalculateSettlementAmount((int)Regions.Codes.Average(Attributes.PopularityIn), 0, (int)Math.Min(streams, int.MaxValue));
            var penalty = 0L;
            // The penalty and the mark on the transaction belong together, so they are written as
            // one.
            Db.InTransaction(() =>
            {
                Db.Execute("""
                    INSERT INTO IllegalSamplePenalties (SampleID, SongRowID, CaughtDate, CaughtYear, SuedByArtist, SettlementAmount) VALUES (?, ?, ?, ?, 1, ?)
                    """, sample.SampleID, songId, GameManager.week, GameManager.year, settlement);
                // Read right after the INSERT, since another insert would replace it. The event's
                // context needs it below.
                penalty = Db.getLastInsertRowId();
                // Marks only the sample's newest unlicensed use. If there is none, the subquery is
                // null and no row changes.
                Db.Execute("""
                    UPDATE SampleTransactions SET CaughtIllegal = 1 WHERE TransactionID = (SELECT MAX(TransactionID) FROM SampleTransactions WHERE SampleID = ? AND TransactionType = 'IllegalSample')
                    """, sample.SampleID);
            });
            PostVedizaCallout(sample);

            var context = new PlaceholderContext();
            context.SetValue("originalArtist", sample.SourceArtistName ?? "Unknown Artist");
            context.SetValue("originalSong", sample.SourceSongTitle ?? "Unknown Song");
            context.SetValue("settlementAmount", settlement.ToString("N0"));
            context.SetValue(OutcomesManager.Penalty, penalty.ToString());
            if (GameEventsManager.TempEventCheck("illegalSamplingCaught", context))
                Log.Info("[IllegalSamplingManager] ✅ Illegal sampling event triggered for sample from " + sample.SourceArtistName);
            else
                Log.Warn("[IllegalSamplingManager] ⚠️ Failed to trigger illegal sampling event");
        }
        catch (Exception e)
        {
            Log.Fault("[IllegalSamplingManager] Error processing illegal sample", e);
        }
    }

    public static void PostVedizaCallout(SampleItem sample)
    {
        var (band, artist) = (GameManager.bandName, sample.SourceArtistName);
        string[] callouts =
        [
            $"Did {band} really think they could steal from {artist}? 😤",
            $"Copyright infringement alert: {band} got caught illegally sampling {artist.Possessive()} work!",
            $"Shame on {band} for stealing from {artist}! This is why we need better copyright protection.",
            $"{band} just got exposed for illegally sampling {artist}. This is embarrassing.",
            $"Legal drama: {band} caught red-handed stealing from {artist}. The audacity!",
        ];
        Loop.Call(() =>
        {
            // Drawn anew for each call, so two samples of one song may bring the same text.
            var text = callouts[Rand.Int(0, callouts.Length)];
            VedizaMessages.addToVedizaQueue(text, "IllegalSampling", artist ?? "Music Industry", caught: false, "");
            Log.Info("[IllegalSamplingManager] Posted Vediza callout: " + text);
        }, "[IllegalSamplingManager] Error posting Vediza callout");
    }
}
