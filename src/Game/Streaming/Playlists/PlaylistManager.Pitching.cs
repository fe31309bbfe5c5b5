namespace KEL;

/// <summary>A manager who has the task pitches one single of the player to all editors.</summary>
public static partial class PlaylistManager
{
    internal const string PitchTask = "pitchplaylists";
    private const int PitchBonus = 5;

    /// <summary>Of a hundred editors who wouldn't have listened.</summary>
    private const int WonByPitch = 40;

    /// <returns>The song that is pitched in this run, if any.</returns>
    private static Songs? Pitch(List<Songs> songs)
    {
        if (!Attributes.hasTask(PitchTask))
            return null;
        var log = Db.ExecuteScalar<int?>("SELECT LogID FROM ManagerLogs WHERE TaskType = ? AND LogStatus = ? LIMIT 1", PitchTask, "In Progress")
            ?? CalendarService.CreateManagerLog("Pitching Songs for Playlists", null, PitchTask);
        var song = songs.Find(song => song.Player);
        if (song is not null)
            Db.Execute("UPDATE ManagerLogs SET ReferenceVariable = ?, LogEntry = ? WHERE LogID = ?", song.SongID.ToString(), $"Pitching Song {song.Song} for Playlists", log);
        return song;
    }

    /// <summary>The manager takes the credit where the song wouldn't have come so far alone.</summary>
    private static void TellOfPitch(Songs pitched, Playlists playlist, List<SongsToPlaylists> kept)
    {
        var last = kept.OrderByDescending(entry => entry.playlistScore).ElementAtOrDefault(playlist.maxSongs - 1)?.playlistScore ?? 0;
        if (kept.Exists(entry => entry.songId == pitched.SongID && entry.playlistScore - PitchBonus < last))
            CalendarService.OnManagerActionCompleted(CalendarService.CreateManagerLog($"Successfully Pitched {pitched.Song} for {playlist.platform} Playlist {playlist.name}", "PlaylistTask"));
    }
}
