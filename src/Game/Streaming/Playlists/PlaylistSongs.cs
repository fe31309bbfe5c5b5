namespace KEL;

/// <summary>Which songs stand on a playlist now: those that were put there, or those that the platform counts out for it.</summary>
internal static class PlaylistSongs
{
    private const int Most = 50;

    /// <summary>In their order, with the streams that the list shows.</summary>
    public static List<PlatformRow> Of(Playlists playlist, MarketPlatform platform) =>
        Db.Query<PlatformRow>(PlatformSql.WithReleases(playlist.isCalculated
            ? Counted(playlist, platform) : Chosen(playlist, PlatformSql.AllTime(platform))), playlist.recId);

    /// <summary>Who is on it, a name for each song. The first one's face is on the cover.</summary>
    public static List<string> ActsOn(Playlists playlist, MarketPlatform platform) =>
        Db.Query<string>($"SELECT Band FROM ({(playlist.isCalculated ? Counted(playlist, platform) : Chosen(playlist, "0"))})", playlist.recId);

    /// <summary>The editors' own lists go by what they think of a song, the player's by the order in which they were written.</summary>
    private static string Chosen(Playlists playlist, string streams) => $"""
        SELECT s.SongID, s.Song, s.Band, {streams} AS Streams, 0 AS Before FROM songstoplaylists l JOIN Songs s ON s.SongID = l.songId
        WHERE l.playlistId = ? ORDER BY {(playlist.isPlayerCreated ? "l.recId" : "l.playlistScore DESC, l.recId")} LIMIT {Most}
        """;

    /// <summary>The list's number is bound here as well, so that both kinds are read alike.</summary>
    private static string Counted(Playlists playlist, MarketPlatform platform)
    {
        var streams = PlatformSql.LastWeek(platform);
        // Of each new release the song that is heard most.
        var (figure, group, order) = playlist.style switch
        {
            "Top 40" => (streams, "", "Streams DESC"),
            "NewReleases" => ($"MAX({streams})", "GROUP BY s.Band, s.Weeks", "s.Weeks, Streams DESC"),
            _ => (streams, "", "s.Weeks, Streams DESC")
        };
        return $"""
            SELECT s.SongID, s.Song, s.Band, {figure} AS Streams, {(platform.Name == "Ruveveriv" ? "s.StreamsLastWk" : "0")} AS Before
            FROM Songs s WHERE ? > 0 AND s.Released = true AND s.{platform.Listed} = 1 {group} ORDER BY {order} LIMIT {Most}
            """;
    }
}
