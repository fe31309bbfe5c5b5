namespace KEL;

public static partial class PaidPromotion
{
    private const float BoostPerSong = 2_000_000;

    /// <param name="isSingle">Singles; else albums and EPs.</param>
    public static List<Discs> ReleasesToBoost(bool isSingle) => Db.Query<Discs>($"""
        SELECT DiscID, Title, Artist, Genre, DiscFormat, AlbumCoverId, yearRelease, tracks FROM Discs
        WHERE Artist = ? AND Released = true AND DiscFormat IN ({(isSingle ? "'Single'" : "'Album', 'EP'")}) ORDER BY Wks
        """, GameManager.bandName);

    public static float BoostPrice(Discs disc) => disc.tracks * BoostPerSong;

    /// <summary>Every song of it is pushed already, through whichever record that was paid.</summary>
    public static bool IsBoosted(Discs disc) => Db.ExecuteScalar<int>(
        "SELECT COUNT(*) > 0 AND MIN(COALESCE(tBoost, 0)) = 1 FROM Songs JOIN songsdiscs USING (SongID) WHERE DiscID = ?", disc.DiscID) == 1;

    /// <summary>For the week's streams. Nobody ever finds out.</summary>
    public static void Boost(Discs disc) => Buy(BoostPrice(disc), disc.DiscFormat == "Single" ? Finances.Single : Finances.Album,
        () => Db.Execute($"UPDATE Songs SET tBoost = true WHERE {Releases.OnDisc}", disc.DiscID));

    /// <summary>The player's songs that would fit a playlist and aren't on it. A second bought place would bring nobody new.</summary>
    public static List<Songs> SongsToPlace(Playlists playlist)
    {
        var genres = PlaylistManager.GenresOf(playlist);
        return Db.Query<Songs>("""
            SELECT SongID, Song, Genre FROM Songs s WHERE Band = ? AND Player = true AND Released = true
                AND NOT EXISTS (SELECT 1 FROM songstoplaylists l WHERE l.songId = s.SongID AND (l.playlistId = ? OR l.paidUntil > ?))
            ORDER BY SongID DESC
            """, GameManager.bandName, playlist.recId, GameManager.weekTotal).FindAll(song => genres?.Contains(song.Genre ?? "") ?? true);
    }

    /// <summary>For as many weeks as the list has left, people hear the song who never looked for it.</summary>
    public static void Place(Songs song, Playlists playlist, float price)
    {
        Buy(price, Finances.Promotion, () =>
        {
            Db.Execute("INSERT INTO songstoplaylists (songId, playlistId, isPlayerSong, weekCount, paidUntil) VALUES (?, ?, true, 0, ?)",
                song.SongID, playlist.recId, GameManager.weekTotal + playlist.weeksLeft);
            Db.Execute("UPDATE Songs SET tBoost = true WHERE SongID = ?", song.SongID);
            AchievementManager.playerStats.Ruveveriv.NumberOfSongsInPlaylist++;
        });
        var isCaught = RandomHelper.CheckCaughtChance(UsualRisk);
        VedizaMessages.getVedizaMessage(isCaught ? "Ruveveriv Payola Caught" : "Ruveveriv Payola Not Caught",
            VedizaMessages.Fan, song.Song ?? "", playlist.name, isCaught);
        if (isCaught)
            Expose(new FraudOpinion());
    }
}
