/*
 * Links rivals' singles to albums in both directions. TryUseRecentNPCAlbumTrackAsSingle takes a
 * track from an album already out, while MaybeQueueNPCSingleForAlbumCampaign may put a new single
 * in the queue for an album to come. The queue table PendingNPCSongsQueue is the shared state:
 * tracks queued here are counted and released by ProcessPendingNPCAlbums. Candidates carry their
 * own counts, which must be kept in step with the queue.
 */
namespace KEL;

/// <summary>Singles before and after an album.</summary>
public static partial class Releases
{
    /// <summary>
    /// Placeholder title; ResolveNPCAlbumTitle swaps it for a real one on release.
    /// </summary>
    internal const string UntitledAlbum = "Forthcoming Album";

    /// <summary>Tracks of albums, d, that are out for up to 24 weeks, and have given fewer than three singles. Its value is the week.</summary>
    private const string TracksToGive = """
        FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID
        WHERE d.Player = 0 AND d.Released = 1 AND d.DiscFormat IN ('Album', 'EP') AND ?1 - d.WkRelease BETWEEN 1 AND 24
            AND l.SongID NOT IN (SELECT SongID FROM singled)
            AND (SELECT COUNT(DISTINCT t.SongID) FROM songsdiscsNPCs t WHERE t.DiscID = d.DiscID AND t.SongID IN (SELECT SongID FROM singled)) < 3
            AND l.SongID NOT IN (SELECT SongId FROM PendingNPCSongsQueue WHERE Status = 'queued')
        """;

    /// <summary>
    /// Songs already on a released rival single. TracksToGive refers to "singled" twice, so it only
    /// works in a statement that defines it; materialized, the list is worked out once.
    /// </summary>
    private const string Singled =
        "singled AS MATERIALIZED (SELECT l.SongID FROM songsdiscsNPCs l JOIN Discs x ON x.DiscID = l.DiscID WHERE x.DiscFormat = 'Single' AND x.Player = 0 AND x.Released = 1)";

    /// <summary>The best track of a recent album that isn't a single yet.</summary>
    internal static int? TryUseRecentNPCAlbumTrackAsSingle(NPCReleaseArtistCandidate artist, ref string singleTitle)
    {
        // The same 1 to 24 weeks as in TracksToGive, checked first to spare the query.
        if (artist.AlbumCount < 1 || GameManager.weekTotal - artist.LastAlbumWeek is < 1 or > 24)
            return null;
        // The newest album goes first, then the best recording on it; chance only breaks ties.
        var track = Db.QueryFirstRecord<Songs>($"""
            WITH {Singled}, given AS (SELECT l.SongID, d.Title, d.WkRelease {TracksToGive} AND d.Artist = ?2)
            SELECT s.SongID, s.Song, given.Title AS AlbumTitle FROM given JOIN Songs s ON s.SongID = given.SongID
            ORDER BY given.WkRelease DESC, s.RecordedQuality DESC, RANDOM() LIMIT 1
            """, GameManager.weekTotal, artist.name);
        if (track is null)
            return null;
        Db.Execute("UPDATE Songs SET Single = 1 WHERE SongID = ?", track.SongID);
        Log.Info($"[AddAIRelease] Using post-album single '{track.Song}' from {artist.name}'s album '{track.AlbumTitle}'.");
        // The caller's title is changed only on success; both null returns leave it alone.
        singleTitle = track.Song;
        return track.SongID;
    }

    /// <summary>Some singles announce an album that isn't there yet.</summary>
    internal static void MaybeQueueNPCSingleForAlbumCampaign(NPCReleaseArtistCandidate artist, string singleTitle, int songId)
    {
        var sinceAlbum = GameManager.weekTotal - artist.LastAlbumWeek;
        // Order matters: more than 3 queued tracks stop further ones, 1 to 3 make another likely.
        // With none queued, an act without albums is caught before sinceAlbum is used. An act 30
        // weeks after its album gets 20, one after 10 weeks gets 0.
        var chance = artist.QueuedTrackCount switch
        {
            > 3 => 0,
            > 0 => 75,
            _ when artist.AlbumCount == 0 => 55,
            _ => sinceAlbum switch { > 51 => 40, > 25 => 20, _ => 0 }
        };
        // The roll starts at 1, so a chance of 0 never passes.
        if (Rand.Int(1, 101) > chance)
            return;
        // Read before the count goes up below: the first queued track is the lead single.
        var type = artist.QueuedTrackCount == 0 ? "lead_single" : "single";
        var album = GetOrCreateNPCAlbumCampaignTitle(artist.name);
        // OpenQueuedTracks clears isPendingRelease again when the album comes out.
        Db.Execute("UPDATE Songs SET Album = 1, AlbumTitle = ?, isPendingRelease = 1 WHERE SongID = ?", album, songId);
        QueueForAlbum(songId, artist.name, album, type, "ai_release");
        artist.QueuedTrackCount++;
        Log.Info($"[AddAIRelease] Queued NPC {type} '{singleTitle}' for {artist.name}'s album '{album}'.");
    }

    internal static void QueueForAlbum(long songId, string band, string album, string type, string source) => Db.Execute(
        "INSERT INTO PendingNPCSongsQueue (SongId, Band, AlbumTitle, ReleaseType, Source, Status, QueuedDay, QueuedWeek, QueuedYear) VALUES (?, ?, ?, ?, ?, 'queued', ?, ?, ?)",
        songId, band, album, type, source, GameManager.day, GameManager.week, GameManager.year);

    private static string GetOrCreateNPCAlbumCampaignTitle(string band)
    {
        // Picks the title with the most queued tracks, on a tie the one begun first. Year * 100 +
        // week sorts by time: year 3, week 12 is 312, year 4, week 1 is 401. A new title is stored
        // only by the caller's queue row.
        var filling = Db.ExecuteScalar<string>("""
            SELECT AlbumTitle FROM PendingNPCSongsQueue WHERE Band = ? AND Status = 'queued'
            GROUP BY AlbumTitle ORDER BY COUNT(*) DESC, MIN(QueuedYear * 100 + QueuedWeek) LIMIT 1
            """, band);
        return string.IsNullOrWhiteSpace(filling) ? Titles.ForRecord(band) : filling;
    }
}
