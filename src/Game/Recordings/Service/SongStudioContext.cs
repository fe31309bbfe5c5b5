namespace KEL;

public static class SongStudioContext
{
    /// <summary>Whether an answer still belongs to whoever plays, to their career as it is open now, and to the song that is shown.</summary>
    public static bool SameOrigin(string? uid, string? currentUid, string? career, string? currentCareer,
        DataService? database, DataService? currentDatabase, int song, int currentSong) =>
        !string.IsNullOrEmpty(uid) && uid == currentUid && !string.IsNullOrEmpty(career) && career == currentCareer &&
        song > 0 && song == currentSong && database is not null && ReferenceEquals(database, currentDatabase);

    /// <summary>Names a song to the studio.</summary>
    internal static string Query(string career, int song) => $"?career_id={Uri.EscapeDataString(career)}&song_id={song}";
}
