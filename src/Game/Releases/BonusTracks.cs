namespace KEL;

/// <summary>What makes a deluxe edition worth having: songs that no album has had. Old ones may come along.</summary>
internal static class BonusTracks
{
    public const int Least = 2;

    /// <summary>So many make an edition that counts towards a stage of the career.</summary>
    internal const int Asked = 10;

    /// <summary>A condition on <c>Songs</c>: the song is on no album and planned for none. A guest or a remaster makes no new one, a remix does.</summary>
    public const string AreNewToAlbums = $"""
        SongID NOT IN (
            WITH RECURSIVE {SongVersions.Links},
            heard(SongID) AS (
                SELECT SongID FROM Songs WHERE Player = 1 AND Album = 1
                UNION SELECT CASE WHEN Made = SongID THEN Source ELSE Made END FROM heard JOIN links ON SongID IN (Made, Source)
                    WHERE Made NOT IN (SELECT remixSongId FROM SongRemixes))
            SELECT SongID FROM heard)
        """;

    /// <summary>A condition on <c>Discs</c>: an album that can get more songs, as no former label holds any of its own.</summary>
    internal static string CanBeOn => $"""
        DiscFormat = 'Album' AND COALESCE(isDeluxe, 0) = 0 AND NOT EXISTS (
            SELECT 1 FROM songsdiscs JOIN Songs USING (SongID) WHERE DiscID = Discs.DiscID AND {Songs.AreFree} IS NOT TRUE)
        """;

    /// <summary>How many songs an album could get, old ones among them: of all albums the most.</summary>
    internal static int MostForOneAlbum => Db.ExecuteScalar<int>($"""
        SELECT MAX((SELECT COUNT(*) FROM Songs s WHERE Band = ?1 AND Recorded = 1 AND {Songs.AreFree}
            AND NOT EXISTS (SELECT 1 FROM songsdiscs l WHERE l.SongID = s.SongID AND l.DiscID = Discs.DiscID)))
        FROM Discs WHERE Artist = ?1 AND {CanBeOn}
        """, GameManager.bandName);
}
