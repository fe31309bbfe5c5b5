namespace KEL;

/// <summary>Recordings that are one song: it, its remixes and remasters, and itself with guests.</summary>
internal static class SongVersions
{
    /// <summary>Each version of the player's songs with the song that it was made from, for a query that follows them.</summary>
    public const string Links = """
        links(Made, Source) AS MATERIALIZED (
            SELECT remixSongId, originalSongId FROM SongRemixes UNION SELECT remasteredSongId, originalSongId FROM SongRemasters
            UNION SELECT version.SongID, song.SongID FROM Songs version JOIN Songs song ON song.Band = version.Band AND song.Song = version.OriginalTitle
                WHERE version.Player = 1 AND version.FeaturedArtists = 1)
        """;
}
