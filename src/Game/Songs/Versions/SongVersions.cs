namespace KEL;

/// <summary>Recordings that are one song: it, its remixes and remasters, and itself with guests.</summary>
internal static class SongVersions
{
    /// <summary>Each version of the player's songs with the song that it was made from, for a query that follows them.</summary>
    public const string Links = """
        links(Made, Source) AS MATERIALIZED (
            SELECT remixSongId, originalSongId FROM SongRemixes UNION SELECT remasteredSongId, originalSongId FROM SongRemasters
            UNION SELECT SongID, OriginalSongRowid FROM Songs WHERE Player = 1 AND FeaturedArtists = 1 AND OriginalSongRowid IS NOT NULL)
        """;
}
