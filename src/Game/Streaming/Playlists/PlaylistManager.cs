namespace KEL;

/// <summary>
/// The editors of the streaming platforms. Every fourth week they offer the recent singles of all acts to each of their
/// playlists, which keeps the best of those that fit its style.
/// </summary>
public static partial class PlaylistManager
{
    /// <summary>A single is news for so many weeks.</summary>
    private const int RecentWeeks = 12;

    private const int HypeForPlaylist = 2;

    /// <param name="checkAvailableSongs">Every single of the rivals in place of the recent ones of all acts.</param>
    /// <param name="specificPlatform">As players read it; null for all.</param>
    public static void UpdatePlaylists(bool checkAvailableSongs, string? specificPlatform)
    {
        Db.InTransaction(() =>
        {
            var songs = checkAvailableSongs ? GetAvailableSongs() : GetRecentSongs();
            var pitched = Pitch(checkAvailableSongs ? [] : songs);
            var genres = GenresByStyle();
            var added = Editorial(specificPlatform).SelectMany(playlist => AddOrUpdatePlaylistSongs(playlist, songs, pitched, genres)).ToList();
            foreach (var song in added.GroupBy(entry => entry.songId, entry => entry.Song))
            {
                TurnNews.TellMoment("Playlist", "music", $"\"{song.First()}\" is on {song.Count()} new playlist{(song.Count() == 1 ? "" : "s")}.",
                    "On a Playlist", "The editors like it, and word gets around."
                        + (GameManagerAdvancedSettings.IsPrestigeHypeEnabled ? " Every playlist means a little more hype for you." : ""), NewsWeight.Lasting);
            }
        });
    }

    /// <summary>Songs wear out on a playlist. An entry at 0 has been forgotten and grows no older.</summary>
    /// <param name="decayRate">The part of its score that an entry loses, from 0 to 1.</param>
    public static void ApplyScoreDecay(float decayRate) => Db.Execute("""
        UPDATE songstoplaylists SET weekCount = COALESCE(weekCount, 0) + 1, playlistScore = FLOOR(playlistScore * ?) WHERE playlistScore > 0
        """, 1 - Math.Clamp(decayRate, 0, 1));

    /// <summary>For developers: which songs the editors of a pop playlist would look at first.</summary>
    public static void GeneratePlaylists()
    {
        var pop = Catalogue.Query<string>("SELECT Genre FROM genrestostyles WHERE Style = 'Pop'");
        Log.Info("Songs for a pop playlist: "
            + string.Join(", ", GetAvailableSongs().Where(song => pop.Contains(song.Genre ?? "")).Take(10).Select(song => song.SongID)));
    }

    private static List<Songs> GetRecentSongs() => Candidates($"Weeks < {RecentWeeks}");

    private static List<Songs> GetAvailableSongs() => Candidates("(Player = 0 OR Player IS NULL)");

    private static List<Songs> Candidates(string condition) => Db.Query<Songs>($"""
        SELECT SongID, Song, RecordedQuality, Genre, Player, {string.Join(", ", Market.Platforms.Select(platform => platform.Listed))}
        FROM Songs WHERE {condition} AND Single = true AND Released = true ORDER BY RANDOM()
        """);

    private static List<Playlists> Editorial(string? platform) => Db.Query<Playlists>("""
        SELECT * FROM playlists WHERE active = 1 AND isPermanent = 1 AND COALESCE(isCalculated, 0) = 0 AND COALESCE(isPlayerCreated, 0) = 0
            AND platform = COALESCE(?, platform)
        """, platform);

    private static List<SongsToPlaylists> GetCurrentPlaylistSongs(int playlistId) =>
        Db.Query<SongsToPlaylists>("SELECT * FROM songstoplaylists WHERE playlistId = ? ORDER BY playlistScore DESC", playlistId);

    /// <returns>The player's songs that are new on it.</returns>
    private static List<SongsToPlaylists> AddOrUpdatePlaylistSongs(Playlists playlist, List<Songs> songs, Songs? pitched, ILookup<string, string> genres)
    {
        var current = GetCurrentPlaylistSongs(playlist.recId);
        var known = current.Select(entry => entry.songId).ToHashSet();
        var style = StyleOf(playlist, genres);
        var kept = current.ToList();
        foreach (var song in songs)
        {
            if (known.Contains(song.SongID) || !ConsiderSongForPlaylist(song, playlist, style, isPitched: song == pitched))
                continue;
            var score = GeneratePlaylistScore(song) + (song == pitched ? PitchBonus : 0);
            kept.Add(new SongsToPlaylists
            {
                playlistId = playlist.recId, songId = song.SongID, Song = song.Song, playlistScore = score, isPlayerSong = song.Player
            });
        }

        // Among equals the earlier one stays: who is on it already, then who was heard first.
        if (kept.Count > playlist.maxSongs)
            kept = kept.OrderByDescending(entry => entry.playlistScore).Take(playlist.maxSongs).ToList();
        if (pitched is not null)
            TellOfPitch(pitched, playlist, kept);

        Remove(playlist, kept, current.Where(entry => entry.paidUntil <= GameManager.weekTotal)
            .Select(entry => entry.songId).Except(songs.Select(song => song.SongID)).ToList());
        return Add(kept.Where(entry => !known.Contains(entry.songId)), playlist);
    }

    private static void Remove(Playlists playlist, List<SongsToPlaylists> kept, List<int> outdated)
    {
        if (outdated.Count == 0)
            return;
        foreach (var entry in kept.Where(entry => entry.isPlayerSong && outdated.Contains(entry.songId)))
            AddToPlaylistHistory(entry, isAdded: false);
        Db.Execute($"DELETE FROM songstoplaylists WHERE playlistId = ? AND songId IN ({string.Join(", ", outdated)})", playlist.recId);
    }

    private static List<SongsToPlaylists> Add(IEnumerable<SongsToPlaylists> entries, Playlists playlist)
    {
        var own = new List<SongsToPlaylists>();
        foreach (var entry in entries)
        {
            Db.Execute("INSERT INTO songstoplaylists (playlistId, songId, playlistScore, weekCount, isPlayerSong) VALUES (?, ?, ?, 0, ?)",
                entry.playlistId, entry.songId, entry.playlistScore, entry.isPlayerSong);
            if (!entry.isPlayerSong)
                continue;
            own.Add(entry);
            AddToPlaylistHistory(entry, isAdded: true);
            Attributes.AddArtistHype(null, HypeForPlaylist);
            if (playlist.platform != "Ruveveriv")
                continue;
            AchievementManager.playerStats.Ruveveriv.NumberOfSongsInPlaylist++;
            AchievementManager.playerStats.hasBeenOnRuveverivPlaylistLegitimately = true;
        }
        return own;
    }

    private static void AddToPlaylistHistory(SongsToPlaylists entry, bool isAdded) => Db.Execute("""
        INSERT INTO playlisthistory (playlistId, songId, actionType, playlistScore, weekCount, actionWeek) VALUES (?, ?, ?, ?, ?, ?)
        """, entry.playlistId, entry.songId, isAdded, entry.playlistScore, entry.weekCount, GameManager.weekTotal);
}
