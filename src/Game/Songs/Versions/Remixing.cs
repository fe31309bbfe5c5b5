/*
 * Turns the player's remix plan into a new recorded song and a SongRemixes row that ties it to the
 * original. Create reads the original and settles title, charting and quality first, then writes
 * the song, its remix row and any samples in one transaction. Producer, statistics and trait
 * follow only once that has succeeded. InsertCopy opens no transaction of its own, so a caller
 * that writes related rows with it has to wrap them, as Create does.
 */
using System.Text.Json;

namespace KEL;

/// <summary>Makes the remix that the player set up: a recorded song of the band, ready to be released.</summary>
public static class Remixing
{
    private const string RemixFailed = "There was an error creating your remix. Please try again.";

    /// <summary>Answers with the remix's id, or 0 when a message says why there is none.</summary>
    public static int Create(RemixTempData remix)
    {
        var original = Db.QueryFirstRecord<Songs>("SELECT * FROM AllSongs WHERE SongID = ?", remix.OriginalSongId);
        if (original is null)
        {
            Log.Error("[PlayerActions] Original song not found with SongID: " + remix.OriginalSongId);
            return PlayerActions.Refuse("Error", RemixFailed);
        }

        // A blank title falls back on the original's. The suffix is added before the search for a
        // free name, so a second remix of "Dawn" becomes "Dawn (Remix) 2".
        var title = FreeTitle((string.IsNullOrWhiteSpace(remix.RemixTitle) ? original.Song : remix.RemixTitle) + " (Remix)");
        var source = new RemixSource(original.SongID);
        var charting = RemixChartingService.Evaluate(remix, source.Remixes);
        var quality = source.QualityWith(remix);

        int songID;
        try
        {
            // The remix row and the samples need the new song's id, so the copy goes in first. An
            // exception in any of the three steps ends in the refusal below.
            songID = Db.InTransaction(() =>
            {
                var copy = InsertCopy(original, title, GameManager.bandName, (float)quality, remix.ProducerId, remix.ProducerName, remix.RemixEnergy);
                InsertRemix(remix, copy, quality, charting);
                if (remix.SelectedSampleIds.Count > 0)
                    PlayerActions.MixSamplesIn(copy, remix.SelectedSampleIds, "RecordedQuality");
                return copy;
            });
        }
        catch (Exception e)
        {
            Log.Fault("[PlayerActions] Error creating remix song", e);
            return PlayerActions.Refuse("Error", RemixFailed);
        }

        // The song is stored by now, and an exception from here on is no longer turned into a
        // refusal. A producer id of 0 or less leaves relationships alone.
        if (remix.ProducerId > 0)
            PlayerActions.UpdateProducerRelationship(remix.ProducerId, (float)quality);
        PlayerStatsService.IncrementStat("producer.remixesCreated", 1);
        RecordingSession.HearTrait(songID, (float)quality);
        Log.Info($"[PlayerActions] Remix song creation complete: {title} (Quality: {quality:F1}%)");
        return songID;
    }

    /// <summary>
    /// Looks only among the songs of the player's band. The number goes after the wanted title each
    /// time, not after the last attempt: "Dawn", "Dawn 2", "Dawn 3".
    /// </summary>
    internal static string FreeTitle(string wanted)
    {
        var title = wanted;
        for (var i = 2; Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Band = ? AND Song = ?", GameManager.bandName, title) > 0; i++)
            title = $"{wanted} {i}";
        return title;
    }

    /// <summary>A new recorded version of a song, with everything the market asks of one.</summary>
    public static int InsertCopy(Songs original, string title, string band, float quality, int producerID, string? producerName, int energy)
    {
        // Gaps in the original are filled here: a theme rating of 0 or less becomes 50, a length
        // of 0 or less becomes 180, and negative skill figures become 0.
        var songID = new NewSong
        {
            Band = band, Player = true, Song = title, Genre = original.Genre, Subject = original.Subject ?? "",
            ThemeID = Math.Max(original.ThemeID, 0), ThemeRating = original.ThemeRating > 0 ? original.ThemeRating : 50,
            SongLength = original.SongLength > 0 ? original.SongLength : 180, Energy = energy, WrittenQuality = Math.Max(original.WrittenQuality, 0),
            Lyrics = Math.Max(original.Lyrics, 0), Melody = Math.Max(original.Melody, 0), WrittenLike = original,
            Recorded = true, RecordedQuality = quality, ProducerID = Math.Max(producerID, 0), ProducerName = Credits.Of(producerName ?? ""),
        }.Add();
        RemasterManager.InitializePreparedSong(songID, true);
        return songID;
    }

    private static void InsertRemix(RemixTempData remix, int songID, double quality, RemixChartingDecision charting)
    {
        var row = new RowValues();
        row.Add("remixSongId", songID);
        row.Add("originalSongId", remix.OriginalSongId);
        row.Add("instrumentChanges", remix.InstrumentChanges.Count > 0 ? JsonSerializer.Serialize(remix.InstrumentChanges) : null);
        row.Add("originalEnergy", remix.OriginalEnergy);
        row.Add("remixEnergy", remix.RemixEnergy);
        row.Add("chartTreatment", charting.Treatment);
        row.Add("chartTreatmentReason", charting.Reason);
        // This column and the next are opposites drawn from one flag, so they have to change
        // together.
        row.Add("countsTowardOriginal", !charting.IsSeparateChartEntry);
        row.Add("isSeparateChartEntry", charting.IsSeparateChartEntry);
        row.Add("promotionalReturnMultiplier", charting.PromotionalReturnMultiplier);
        row.Add("createdDate", GameManager.week);
        remix.Fill(row, quality);
        row.InsertInto(Db, "SongRemixes");
    }
}
