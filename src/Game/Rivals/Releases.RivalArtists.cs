/*
 * Decides which act is behind the next rival release. SelectRivalArtist loads the acts with their
 * history, keeps them for the game week, ranks them with GetNPCReleasePriority and breaks ties by
 * longest silence, then luck. Once the release is stored, MarkNPCReleaseArtistSelected must be
 * called with the same object: the list isn't read again that week, so only this update tells the
 * next selection that the act has had its turn.
 */
namespace KEL;

/// <summary>A rival act with its release history.</summary>
public class NPCReleaseArtistCandidate : Bands
{
    public int ReleaseCount { get; set; }
    public int SingleCount { get; set; }
    public int AlbumCount { get; set; }

    /// <summary>An album of the last months has a track that can still become a single.</summary>
    public bool HasTrackToGive { get; set; }

    /// <summary>Songs that wait for the act's next album.</summary>
    public int QueuedTrackCount { get; set; }

    /// <summary>
    /// The three weeks hold Never, not 0, for an act without such a release.
    /// </summary>
    public int LastReleaseWeek { get; set; }
    public int LastSingleWeek { get; set; }
    public int LastAlbumWeek { get; set; }
}

/// <summary>Chooses which rival releases next, so that the weekly releases look like careers.</summary>
public static partial class Releases
{
    /// <summary>
    /// Far enough back that a missing week passes as a very old one: at week 100 the distance is
    /// 1,000,099, beyond the 51-week limit and outside the window of 1 to 24.
    /// </summary>
    private const int Never = -999_999;

    /// <summary>
    /// Both left joins keep acts with no discs or no queue, and COALESCE turns their nulls into 0
    /// or Never. Only released discs of non-player acts count, and EPs count as albums.
    /// </summary>
    private static readonly string LoadArtists = $"""
        WITH {Singled}
        SELECT b.*, COALESCE(d.ReleaseCount, 0) AS ReleaseCount, COALESCE(d.SingleCount, 0) AS SingleCount, COALESCE(d.AlbumCount, 0) AS AlbumCount,
            COALESCE(q.QueuedTrackCount, 0) AS QueuedTrackCount, b.name IN (SELECT Artist {TracksToGive}) AS HasTrackToGive, COALESCE(d.LastReleaseWeek, {Never}) AS LastReleaseWeek,
            COALESCE(d.LastSingleWeek, {Never}) AS LastSingleWeek, COALESCE(d.LastAlbumWeek, {Never}) AS LastAlbumWeek
        FROM bands b
        LEFT JOIN (SELECT Artist, COUNT(*) AS ReleaseCount, SUM(DiscFormat = 'Single') AS SingleCount, SUM(DiscFormat IN ('Album', 'EP')) AS AlbumCount,
                MAX(WkRelease) AS LastReleaseWeek, MAX(CASE WHEN DiscFormat = 'Single' THEN WkRelease END) AS LastSingleWeek,
                MAX(CASE WHEN DiscFormat IN ('Album', 'EP') THEN WkRelease END) AS LastAlbumWeek
            FROM Discs WHERE Player = 0 AND Released = 1 GROUP BY Artist) d ON d.Artist = b.name
        LEFT JOIN (SELECT Band, COUNT(*) AS QueuedTrackCount FROM PendingNPCSongsQueue WHERE Status = 'queued' GROUP BY Band) q ON q.Band = b.name
        WHERE {RivalActs.NotOfOwnLabel}
        """;

    private static List<NPCReleaseArtistCandidate> npcReleaseArtistCache = [];
    private static int npcReleaseArtistCacheWeek = -1;

    /// <summary>Another career has other acts.</summary>
    public static void ForgetRivalArtists()
    {
        npcReleaseArtistCache = [];
        npcReleaseArtistCacheWeek = -1;
    }

    /// <summary>The act whose turn it is to release something; nobody releases twice in a week while others wait.</summary>
    internal static NPCReleaseArtistCandidate? SelectRivalArtist(string discFormat, bool preferPostAlbumSingle)
    {
        EnsureNPCReleaseArtistCache();
        // Luck is drawn once per act before sorting, so it stays fixed while entries are compared.
        var waiting = npcReleaseArtistCache.Where(artist => artist.LastReleaseWeek < GameManager.weekTotal)
            .Select(artist => (Artist: artist, Priority: GetNPCReleasePriority(artist, discFormat, preferPostAlbumSingle), Luck: Rand.Real(0, 1))).ToList();
        if (waiting.Count > 0)
            return waiting.OrderBy(entry => entry.Priority).ThenBy(entry => entry.Artist.LastReleaseWeek).ThenBy(entry => entry.Luck).First().Artist;
        // Every act has released this week, so any of them may go again; null only when there are
        // no acts at all.
        return npcReleaseArtistCache.Count == 0 ? null : npcReleaseArtistCache[Rand.Int(0, npcReleaseArtistCache.Count)];
    }

    private static void EnsureNPCReleaseArtistCache()
    {
        // An empty list is read again on each call, even within the same week.
        if (npcReleaseArtistCacheWeek == GameManager.weekTotal && npcReleaseArtistCache.Count > 0)
            return;
        npcReleaseArtistCache = Db.Query<NPCReleaseArtistCandidate>(LoadArtists, GameManager.weekTotal, GameManager.bandName);
        npcReleaseArtistCacheWeek = GameManager.weekTotal;
        Log.Info($"[AddAIRelease] Loaded NPC release artist cache: artists={npcReleaseArtistCache.Count}, weekTotal={GameManager.weekTotal}");
    }

    /// <summary>The lowest goes first: an album that is being filled, then singles after an album, then newcomers. The slots kept for album tracks are theirs.</summary>
    public static int GetNPCReleasePriority(NPCReleaseArtistCandidate artist, string discFormat, bool preferPostAlbumSingle)
    {
        var sinceAlbum = GameManager.weekTotal - artist.LastAlbumWeek;
        if (discFormat != "Single")
        {
            return artist switch
            {
                { ReleaseCount: 0 } => 1,
                { AlbumCount: 0 } => 2,
                _ => sinceAlbum > 51 ? 3 : 5
            };
        }

        // An album from this very week has a distance of 0 and doesn't count as out yet; its
        // singles can follow a week later.
        var albumIsOut = artist.AlbumCount > 0 && sinceAlbum is >= 1 and <= 24;
        if (albumIsOut && preferPostAlbumSingle && artist.HasTrackToGive)
            return -1;
        // Four or more queued tracks earn no push here; past the checks for newcomers and recent
        // albums, such an act ends at 5 or 6.
        if (artist.QueuedTrackCount is >= 1 and <= 3)
            return 0;
        if (albumIsOut && preferPostAlbumSingle)
            return 1;
        if (artist.ReleaseCount == 0)
            return preferPostAlbumSingle ? 2 : 1;
        if (artist.SingleCount == 0)
            return preferPostAlbumSingle ? 3 : 2;
        if (albumIsOut)
            return 3;
        // Left here are acts that have a single but no album in the window. With an album 30 weeks
        // old they get 5 or 6; at 52 weeks they get 4 if nothing is queued.
        if (artist.QueuedTrackCount == 0 && (artist.AlbumCount == 0 || sinceAlbum > 51))
            return 4;
        return GameManager.weekTotal - artist.LastReleaseWeek <= 25 ? 6 : 5;
    }

    internal static void MarkNPCReleaseArtistSelected(NPCReleaseArtistCandidate artist, string discFormat)
    {
        artist.ReleaseCount++;
        artist.LastReleaseWeek = GameManager.weekTotal;
        if (discFormat == "Single")
        {
            artist.SingleCount++;
            artist.LastSingleWeek = GameManager.weekTotal;
            return;
        }
        // Every format but Single counts as an album, as in GetNPCReleasePriority.
        artist.AlbumCount++;
        artist.LastAlbumWeek = GameManager.weekTotal;
    }
}
