namespace KEL;

/// <summary>
/// Album remasters. The turn makes a prepared album of improved copies; releasing exactly its tracks takes the place of it.
/// </summary>
public static class RemasterManager
{
    /// <summary>What part of a new record's listeners a remaster reaches.</summary>
    internal const double ReissueReach = 0.35;

    /// <summary>A remastered copy that still waits in a prepared album, and on no other that is out or on its way, as a condition on <c>Songs</c>.</summary>
    public const string PendingTrackCondition = """
        EXISTS (SELECT 1 FROM SongRemasters sm JOIN Discs prepared ON prepared.DiscID = sm.remasteredAlbumDiscId
            WHERE sm.remasteredSongId = Songs.SongID AND prepared.Released = 0 AND COALESCE(prepared.ReleaseDateString, '') = '')
        AND NOT EXISTS (SELECT 1 FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID
            WHERE l.SongID = Songs.SongID AND (d.Released = 1 OR COALESCE(d.ReleaseDateString, '') <> '') AND d.DiscFormat IN ('Album', 'EP'))
        """;

    /// <summary>What studio and producer add to each song; half of it takes a good mix.</summary>
    public static double Gain(double mix, int studio, int production) => (studio * 0.15 + production * 0.1) * (0.5 + mix / 200);

    public static List<Discs> GetEligibleAlbumsForRemaster() => Db.Query<Discs>("""
        SELECT * FROM Discs WHERE Player = 1 AND Released = 1 AND DiscFormat IN ('Album', 'EP')
            AND NOT EXISTS (SELECT 1 FROM SongRemasters sm WHERE sm.remasteredAlbumDiscId = Discs.DiscID)
            AND NOT EXISTS (SELECT 1 FROM songsdiscs l JOIN SongRemasters sm ON sm.remasteredSongId = l.SongID WHERE l.DiscID = Discs.DiscID)
        ORDER BY YearRelease DESC, WkRelease DESC
        """);

    /// <summary>An album's tracks; one from before tracks were linked finds them by title.</summary>
    public static List<Songs> GetAlbumSongs(int discId) => Db.Query<Songs>("""
        SELECT s.* FROM Songs s JOIN Discs d ON d.DiscID = ? LEFT JOIN songsdiscs l ON l.DiscID = d.DiscID AND l.SongID = s.SongID
        WHERE s.Player = 1 AND s.Band = d.Artist AND (l.SongID IS NOT NULL
            OR NOT EXISTS (SELECT 1 FROM songsdiscs any WHERE any.DiscID = d.DiscID)
                AND (d.Title IN (s.AlbumTitle, s.DeluxeTitle) OR s.DeluxeTitle = NULLIF(d.DeluxeAlias, '')))
        GROUP BY s.SongID ORDER BY COALESCE(l.TrackNumber, s.AlbumOrder), s.SongID
        """, discId);

    public static bool HasAlbumBeenRemasteredInYear(int originalDiscId, int gameYear) => Db.ExecuteScalar<int>(
        $"SELECT COUNT(*) FROM SongRemasters WHERE originalAlbumDiscId IN ({Releases.Editions}) AND remasterYear = ?", originalDiscId, gameYear) > 0;

    public static int? GetMostRecentRemasterYear(int originalDiscId) => Db.ExecuteScalar<int?>(
        $"SELECT NULLIF(MAX(remasterYear), 0) FROM SongRemasters WHERE originalAlbumDiscId IN ({Releases.Editions})", originalDiscId);

    /// <summary>The prepared album that holds these songs and no others; one already on its way out doesn't count.</summary>
    public static Discs? GetPreparedAlbum(IEnumerable<int> songIds, string format)
    {
        var ids = songIds.Distinct().ToList();
        if (format is not ("Album" or "EP") || ids.Count == 0)
            return null;
        return Db.QueryFirstRecord<Discs>($"""
            SELECT * FROM Discs WHERE Released = 0 AND DiscFormat = ? AND COALESCE(ReleaseDateString, '') = '' AND DiscID IN (
                SELECT remasteredAlbumDiscId FROM SongRemasters GROUP BY remasteredAlbumDiscId
                HAVING COUNT(DISTINCT remasteredSongId) = ? AND COUNT(DISTINCT CASE WHEN remasteredSongId IN ({string.Join(", ", ids)}) THEN remasteredSongId END) = ?)
            """, format, ids.Count, ids.Count);
    }

    /// <summary>Remastered songs have a reissue's reach, and a record as far as it is made of them.</summary>
    public static void LimitReach(int discId)
    {
        const string copies = "SELECT SongID FROM songsdiscs WHERE DiscID = ?1 AND SongID IN (SELECT remasteredSongId FROM SongRemasters)";
        var share = Db.ExecuteScalar<double>($"SELECT 1.0 * (SELECT COUNT(*) FROM ({copies})) / COUNT(*) FROM songsdiscs WHERE DiscID = ?1", discId);
        if (share == 0)
            return;
        Db.Execute($"UPDATE Discs SET {Market.Each(r => $"max{r} = COALESCE(max{r}, 0) * ?2")} WHERE DiscID = ?1", discId, 1 - (1 - ReissueReach) * share);
        Db.Execute($"""
            UPDATE Songs SET {string.Join(", ", from r in Regions.Codes from ceiling in Market.Ceilings(r) select $"{ceiling} = COALESCE({ceiling}, 0) * {ReissueReach}")}
            WHERE COALESCE(Released, 0) = 0 AND SongID IN ({copies}) AND NOT EXISTS (SELECT 1 FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID
                WHERE l.SongID = Songs.SongID AND l.DiscID <> ?1 AND COALESCE(d.ReleaseDateString, '') <> '')
            """, discId);
    }

    /// <summary>The release takes over the prepared album's links and cover.</summary>
    public static void CompletePreparedAlbum(Discs? draft, int releasedDiscId)
    {
        if (draft is null)
            return;
        Db.Execute("UPDATE Discs SET AlbumCoverId = ? WHERE DiscID = ? AND COALESCE(AlbumCoverId, 0) = 0", draft.AlbumCoverId, releasedDiscId);
        Db.Execute("UPDATE SongRemasters SET remasteredAlbumDiscId = ? WHERE remasteredAlbumDiscId = ?", releasedDiscId, draft.DiscID);
        Db.Execute("DELETE FROM songsdiscs WHERE DiscID = ?", draft.DiscID);
        Db.Execute("DELETE FROM Discs WHERE DiscID = ? AND Released = 0", draft.DiscID);
        Db.WhenKept(() => OwnCovers.Move(draft.DiscID, releasedDiscId));
    }

    /// <summary>A prepared album is done with once all of its songs came out on other records.</summary>
    public static void DropEmptyAlbums()
    {
        foreach (var album in Db.Query<int>($"""
            SELECT DiscID FROM Discs WHERE Released = 0 AND COALESCE(ReleaseDateString, '') = '' AND DiscID IN (SELECT remasteredAlbumDiscId FROM SongRemasters)
                AND NOT EXISTS (SELECT 1 FROM songsdiscs own JOIN Songs ON Songs.SongID = own.SongID WHERE own.DiscID = Discs.DiscID AND {PendingTrackCondition})
            """))
        {
            Db.Execute("UPDATE SongRemasters SET remasteredAlbumDiscId = NULL WHERE remasteredAlbumDiscId = ?; DELETE FROM songsdiscs WHERE DiscID = ?; DELETE FROM Discs WHERE DiscID = ?", album);
        }
    }

    /// <summary>The market expects numbers where a song made outside the recording flow may have none.</summary>
    public static void InitializePreparedSong(int songId, bool setRecordingDate)
    {
        Db.Execute($"""
            UPDATE Songs SET {Market.Each(r => $"maxStreams{r} = COALESCE(maxStreams{r}, 0), StreamsLW{r} = COALESCE(StreamsLW{r}, 0), TotalStreams{r} = COALESCE(TotalStreams{r}, 0)")},
                Single = COALESCE(Single, 0), EP = COALESCE(EP, 0), Album = COALESCE(Album, 0), Weeks = COALESCE(Weeks, 0)
            WHERE SongID = ?
            """, songId);
        if (setRecordingDate)
            Db.Execute("UPDATE Songs SET RecordedYear = ?, RecordedWeek = ?, RecordedDay = ? WHERE SongID = ?", GameManager.year, GameManager.week, GameManager.day, songId);
    }

    public static void RepairPreparedSongs()
    {
        var waiting = Db.Query<int>("""
            SELECT SongID FROM Songs WHERE Recorded = 1 AND COALESCE(Released, 0) = 0 AND (SongID IN (SELECT remixSongId FROM SongRemixes)
                OR SongID IN (SELECT remasteredSongId FROM SongRemasters JOIN Discs ON DiscID = remasteredAlbumDiscId WHERE Released = 0))
            """);
        foreach (var song in waiting)
            InitializePreparedSong(song, false);
    }
}
