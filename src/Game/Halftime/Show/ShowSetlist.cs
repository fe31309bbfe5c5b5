/*
 * Keeps the songs a headliner sings in a database table, one row per song and place, and scores
 * the set. The object holds only the preparation's ID, so each read of All or Count runs a query.
 * Toggle and Move start from one such read, write single rows, and call Renumber after a removal
 * or a swap so that places run from 1 without gaps. Title, genre, quality and category are copied
 * into the row when a song is added, and Score works from those copies.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>What a headliner sings, in its order.</summary>
internal sealed class ShowSetlist(int preparationId)
{
    /// <summary>
    /// Score's fill term multiplies by 0.125, which is one eighth, so a set of this size earns the
    /// full 20 points. Change both together.
    /// </summary>
    public const int MostSongs = 8;

    private const int ShownOptions = 30;
    /// <summary>
    /// Inclusive: a released song still counts as new in its eighth week.
    /// </summary>
    private const int NewMusicWeeks = 8;

    /// <summary>The share of the player's songs that are hits.</summary>
    private const float HitShare = 0.25f;

    /// <summary>What the player wrote for other acts is theirs to sing.</summary>
    public const string OwnSongs = "Player = 1 AND Band = ?";

    // On the last of the eight platforms nobody is counted for life.
    private static readonly string lifetimeStreams = "(" + string.Join(" + ", from platform in Market.Platforms
                                                                              where platform.Name != "Dudo"
                                                                              from region in Regions.Codes
                                                                              select $"COALESCE({platform.Total(region)}, 0)") + ")";

    public int Count => All.Count;

    /// <summary>Without those that the player has sold or thrown away since.</summary>
    public List<DavevErizezuvFootballGameSetlistSong> All => Db.Query<DavevErizezuvFootballGameSetlistSong>($"""
        SELECT * FROM DavevErizezuvFootballGameSetlistSongs
        WHERE PreparationID = ? AND SongID IN (SELECT SongID FROM Songs WHERE {OwnSongs}) ORDER BY SortOrder, SetlistSongID
        """, preparationId, GameManager.bandName);

    /// <summary>The songs in the set in their order, then the best of the rest.</summary>
    /// <param name="most">-1 for all.</param>
    public List<DavevErizezuvFootballGameSongOption> Options(int most = ShownOptions) => Db.Query<DavevErizezuvFootballGameSongOption>($"""
        SELECT Songs.SongID, Songs.Song AS SongTitle, Songs.Genre AS SongGenre, CAST((COALESCE(WrittenQuality, 0) + COALESCE(RecordedQuality, 0)) / 2 AS INTEGER) AS QualityScore,
            {lifetimeStreams} AS StreamScore, COALESCE(ss.SortOrder, 0) AS SortOrder, ss.SongID IS NOT NULL AS IsSelected
        FROM Songs LEFT JOIN DavevErizezuvFootballGameSetlistSongs ss ON ss.PreparationID = ? AND ss.SongID = Songs.SongID
        WHERE {OwnSongs} AND (Recorded = 1 OR Released = 1)
        ORDER BY IsSelected DESC, ss.SortOrder ASC, Released DESC, StreamScore DESC, QualityScore DESC, Songs.SongID DESC LIMIT {most}
        """, preparationId, GameManager.bandName);

    /// <summary>
    /// True means that the set has changed. Bad IDs, a full set and an unknown song give false and
    /// write nothing.
    /// </summary>
    public bool Toggle(int songId)
    {
        if (preparationId < 1 || songId < 1)
            return false;
        var songs = All;
        // Removal is tried before the limit is checked, so a full set can still lose a song.
        if (songs.Exists(song => song.SongID == songId))
        {
            Db.Execute("DELETE FROM DavevErizezuvFootballGameSetlistSongs WHERE PreparationID = ? AND SongID = ?", preparationId, songId);
            Renumber();
            return true;
        }
        if (songs.Count >= MostSongs)
        {
            Warn($"Setlist limit reached for preparation {preparationId}.");
            return false;
        }
        if (Songs.Find(songId) is not { } added)
            return false;
        // Count + 1 is the last place only while the places have no gaps. No method here updates
        // the copied quality or category later.
        Db.Execute("INSERT INTO DavevErizezuvFootballGameSetlistSongs (PreparationID, SongID, SongTitle, SongGenre, SortOrder, QualityScore, SongCategory) VALUES (?, ?, ?, ?, ?, ?, ?)",
            preparationId, songId, added.Song, added.Genre, songs.Count + 1, Round((added.WrittenQuality + added.RecordedQuality) * 0.5f), CategoryOf(added));
        return true;
    }

    /// <param name="direction">Places towards the end; below 0 towards the opener.</param>
    public bool Move(int songId, int direction)
    {
        if (preparationId < 1 || direction == 0)
            return false;
        var songs = All;
        var from = songs.FindIndex(song => song.SongID == songId);
        var to = from + direction;
        // The song's own index needs its own test: a missing song has -1, and with direction 1 the
        // target would be 0, which looks valid.
        if (from < 0 || to < 0 || to >= songs.Count)
            return false;
        // The two songs swap places and those between stay: moving A by 2 in A, B, C gives C, B,
        // A. Place writes only to the database, so the second call still reads the old SortOrder
        // from the list.
        Place(songs[from], songs[to].SortOrder);
        Place(songs[to], songs[from].SortOrder);
        Renumber();
        return true;
    }

    /// <summary>Good songs, above all the first and the last, enough of them, and of more than one kind.</summary>
    public DavevErizezuvFootballGameSetlistScore Score()
    {
        var songs = All;
        // An empty set has no opener, no closer and no average, so it leaves before they are read.
        if (songs.Count == 0)
            return new DavevErizezuvFootballGameSetlistScore { ReadinessLabel = "No setlist" };
        var (hits, fresh) = (songs.Count(song => song.SongCategory == SetlistStance.Hits), songs.Count(song => song.SongCategory == SetlistStance.NewMusic));
        // Blank genres don't count, and spelling that differs only in case or outer spaces is one
        // genre.
        var genres = songs.Select(song => (song.SongGenre ?? "").Trim()).Where(genre => genre != "").Distinct(StringComparer.OrdinalIgnoreCase).Count();
        var average = Round((float)songs.Sum(song => song.QualityScore) / songs.Count);
        // Each song is worth 2.5 points before rounding: four songs give 10, eight give 20.
        var fill = Round(Math.Clamp(songs.Count * 0.125f, 0, 1) * 20);
        // The weights add up to 100 at best: 45 for the average, 10 for the opener, 13 for the
        // closer, 20 for fill and 12 for three or more genres. Eight songs of quality 80 in three
        // genres give 36 + 8 + 10.4 + 20 + 12 = 86.4. A single song counts as both opener and
        // closer.
        var quality = OutOf100(0.45f * average + 0.1f * songs[0].QualityScore + 0.13f * songs[^1].QualityScore + fill + Math.Clamp(4 * genres, 4, 12));
        var stance = SetlistStance.Of(hits, songs.Count - hits - fresh, fresh, songs.Count);
        return new DavevErizezuvFootballGameSetlistScore
        {
            SelectedSongCount = songs.Count, QualityScore = quality, AverageSongQuality = average,
            OpenerQuality = songs[0].QualityScore, CloserQuality = songs[^1].QualityScore,
            GenreVarietyCount = genres, BiggestHitCount = hits, DeepCutCount = songs.Count - hits - fresh, NewMusicCount = fresh,
            ReadinessLabel = ReadinessOf(quality, songs.Count), Stance = stance, StanceLabel = SetlistStance.LabelOf(stance)
        };
    }

    /// <summary>
    /// The arms are tried in order, so length outweighs quality: three songs at 90 are still "Too
    /// short". From four songs on, 50 to 69 falls through to "Promising".
    /// </summary>
    public static string ReadinessOf(int quality, int songs) => (songs, quality) switch
    {
        (0, _) => "No setlist",
        ( < 4, _) => "Too short",
        (_, >= 85) => "Stadium ready",
        (_, >= 70) => "Strong",
        (_, < 50) => "Needs work",
        _ => "Promising"
    };

    public static string CategoryOf(Songs? song)
    {
        if (song is null)
            return SetlistStance.DeepCuts;
        if (song.isPendingRelease || !song.Released || song.Weeks <= NewMusicWeeks)
            return SetlistStance.NewMusic;
        var released = Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE {OwnSongs} AND Released = 1", GameManager.bandName);
        if (released == 0)
            return SetlistStance.DeepCuts;
        // Only songs with strictly more streams count, so ties don't push a song down. Of eight
        // released songs, one above gives 0.125 and a hit, while two above give 0.25, which is no
        // longer below HitShare.
        var above = Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE {OwnSongs} AND Released = 1 AND {lifetimeStreams} > ?",
            GameManager.bandName, StreamsOf(song.SongID));
        return (float)above / released < HitShare ? SetlistStance.Hits : SetlistStance.DeepCuts;
    }

    public static long StreamsOf(int songId) =>
        songId < 1 ? 0 : Db.ExecuteScalar<long>($"SELECT {lifetimeStreams} FROM Songs WHERE SongID = ? LIMIT 1", songId);

    /// <summary>Songs that are gone leave no gaps.</summary>
    public void Renumber()
    {
        // All is read into a list before the first update, so the writes don't disturb the loop.
        foreach (var (i, song) in All.Index())
            Place(song, i + 1);
    }

    private static void Place(DavevErizezuvFootballGameSetlistSong song, int place) =>
        Db.Execute("UPDATE DavevErizezuvFootballGameSetlistSongs SET SortOrder = ? WHERE SetlistSongID = ?", place, song.SetlistSongID);
}
