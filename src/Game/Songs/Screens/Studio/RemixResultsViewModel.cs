/*
 * Shows the newest remix of a song with its quality and a line on what was changed. The
 * constructor looks the remix up by the original's id, and Changes lists energy, samples and
 * instruments for the note. If no row is found, the song list isn't set and the session's own
 * quality counts.
 */
namespace KEL;

/// <summary>A finished remix.</summary>
public sealed class RemixResultsViewModel : StudioResultsViewModel
{
    public RemixResultsViewModel(RemixTempData remix)
    {
        (StudioName, ProducerName) = (remix.StudioName ?? "Unknown Studio", remix.ProducerName ?? "Unknown Producer");
        var song = Db.QueryFirstRecord<Songs>("""
            SELECT s.SongID, s.Song, s.Genre, s.RecordedQuality FROM SongRemixes r JOIN Songs s ON s.SongID = r.remixSongId WHERE r.originalSongId = ? ORDER BY r.id DESC LIMIT 1
            """, remix.OriginalSongId);
        if (song is not null)
            RecordedSongs = [new RecordedSongData(song.SongID, song.Song ?? "", song.Genre ?? "", (int)MathF.Round(song.RecordedQuality))];
        TotalQuality = song?.RecordedQuality ?? (float)remix.OverallQuality;
        Notes = string.Join(" • ", Changes(remix));
    }

    public override string RecordedSongsText => "The remix";
    protected override (string Word, string Color) Rating => VersionRating;

    private static IEnumerable<string> Changes(RemixTempData remix)
    {
        // Levels are compared, not numbers, so a shift of energy within one level goes
        // unmentioned.
        var (before, now) = (SongEnergy.LevelOf(remix.OriginalEnergy), SongEnergy.LevelOf(remix.RemixEnergy));
        if (now != before)
            yield return $"{before} → {now}";
        if (remix.SelectedSampleIds.Count > 0)
            yield return remix.SelectedSampleIds.Count == 1 ? "1 Sample Used" : $"{remix.SelectedSampleIds.Count} Samples Used";
        foreach (var (part, instrument) in remix.InstrumentChanges)
            yield return $"{part}: {InstrumentOption.NameOf(instrument)}";
    }
}
