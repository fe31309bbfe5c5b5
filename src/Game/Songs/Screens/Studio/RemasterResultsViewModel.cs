/*
 * Shows what a remaster has brought, with the earlier quality of each song next to the new one.
 * The constructor reads the record's format and the pairs of songs, then works out the total and
 * the note, which need the songs to be there already. NextRelease later hands the same songs and
 * format on for a release.
 */
namespace KEL;

/// <summary>A finished remaster: each song beside its earlier recording.</summary>
public sealed class RemasterResultsViewModel : StudioResultsViewModel
{
    /// <summary>
    /// Query rows land here by column name, so Before has to match the alias in the SQL below.
    /// </summary>
    private sealed class Copy
    {
        public int SongID { get; set; }
        public string? Song { get; set; }
        public string? Genre { get; set; }
        public float RecordedQuality { get; set; }
        public float Before { get; set; }
    }

    private readonly string format;

    public RemasterResultsViewModel(RemasterTempData remaster)
    {
        format = Db.ExecuteScalar<string>("SELECT DiscFormat FROM Discs WHERE DiscID = ?", remaster.OriginalAlbumDiscId) ?? "Album";
        (StudioName, ProducerName) = (remaster.StudioName ?? "Unknown Studio", remaster.ProducerName ?? "Unknown Producer");
        // A record can have been remastered before. The highest remastered disc id picks its
        // latest remaster, and r.id keeps the songs in the order they were entered.
        RecordedSongs = Db.Query<Copy>("""
            SELECT s.SongID, s.Song, s.Genre, s.RecordedQuality, o.RecordedQuality AS Before FROM SongRemasters r
                JOIN Songs s ON s.SongID = r.remasteredSongId JOIN Songs o ON o.SongID = r.originalSongId
            WHERE r.remasteredAlbumDiscId = (SELECT MAX(remasteredAlbumDiscId) FROM SongRemasters WHERE originalAlbumDiscId = ?) ORDER BY r.id
            """, remaster.OriginalAlbumDiscId).ConvertAll(copy => new RecordedSongData(copy.SongID, copy.Song ?? "",
                copy.Genre ?? "", (int)MathF.Round(copy.RecordedQuality), (int)MathF.Round(copy.Before)));
        // Average throws on an empty list, so without songs the session's own quality stands in.
        TotalQuality = RecordedSongs.Count > 0 ? (float)RecordedSongs.Average(song => song.RecordingQuality) : (float)remaster.OverallQuality;
        Notes = $"{remaster.OriginalAlbumTitle}: {remaster.AverageOriginalQuality:F0}% → {TotalQuality:F0}%";
    }

    public override string RecordedSongsText => RecordedSongs.Count == 1 ? "1 Song" : $"{RecordedSongs.Count} Songs";
    protected override (string Word, string Color) Rating => VersionRating;

    /// <summary>Exactly its songs make the prepared record.</summary>
    protected override (string Format, IEnumerable<int> Songs) NextRelease => (format, RecordedSongs.Select(song => song.SongId));
}
