namespace KEL;

/// <summary>A song's title and cover, as long as they belong to the song alone.</summary>
public static class StudioSongMetadata
{
    private const int CoverSide = 512;

    /// <summary>The newest song at the last save.</summary>
    private static (DataService? Career, int Song) saved;

    static StudioSongMetadata() => GameManager.OnLeaveCareer(() => saved = default);

    private static ReadOnlySpan<byte> PngMark => [137, (byte)'P', (byte)'N', (byte)'G'];

    public static string? ValidateTitle(string? title) => string.IsNullOrWhiteSpace(title) ? "Enter a song title."
        : title.Trim().Length > SongIdeas.LongestTitle ? $"Use {SongIdeas.LongestTitle} characters or fewer."
        : null;

    /// <summary>A record that is to come counts, too: it would keep the old title.</summary>
    public static bool IsReleased(DataService connection, int songId) => connection.ExecuteScalar<int>("""
        SELECT EXISTS (SELECT 1 FROM AllSongs WHERE SongID = ?1 AND (Released = 1 OR Single = 1 OR EP = 1 OR Album = 1)) OR EXISTS (SELECT 1 FROM AllSongsDiscs WHERE SongID = ?1)
        """, songId) == 1;

    /// <returns>The rows changed: none when the title can't be had, or the song is somebody else's or on a record.</returns>
    public static int Rename(DataService connection, int songId, string band, string title)
    {
        if (ValidateTitle(title) is not null || SongIdeas.Refusal(songId, title.Trim()) is not null || IsReleased(connection, songId))
            return 0;
        connection.Execute("UPDATE Songs SET Song = ? WHERE SongID = ? AND Band = ? AND Player = 1", title.Trim(), songId, band);
        var renamed = connection.ExecuteScalar<int>("SELECT changes()");
        // Whoever buys the song puts it out under the title that the market has.
        if (renamed > 0)
            connection.Execute("UPDATE SongsMarketplace SET Title = ? WHERE SourcePlayerSongID = ? AND COALESCE(IsTransferred, 0) = 0", title.Trim(), songId);
        return renamed;
    }

    public static string CoverPath(string root, int slot, string? career, int songId)
    {
        if (slot < 1 || songId < 1 || !Guid.TryParse(career, out var id))
            throw new ArgumentException("Invalid song cover scope");
        return $"{root}/Save {slot}/Covers/SongStudio/{id:D}/{songId}.png";
    }

    /// <summary>Where the running career keeps the cover of a song.</summary>
    public static string CoverPath(int songId) => CoverPath(Folders.Data, GameManager.savefileNum, Attributes.gameID, songId);

    /// <summary>The song is on the disk. Before that a killed game loses it, and its id goes to another.</summary>
    public static bool IsKept(int songId) => saved.Career == Db && songId <= saved.Song;

    internal static void NoteSave() =>
        saved = (Db, Db.ExecuteScalar<int>("SELECT COALESCE(MAX(seq), 0) FROM sqlite_sequence WHERE name = 'songs' COLLATE NOCASE"));

    /// <summary>A career was loaded. Covers go whose songs were lost with a killed game, or thrown away since.</summary>
    internal static void Begin()
    {
        NoteSave();
        if (Path.GetDirectoryName(CoverPath(1)) is not { } folder || !Directory.Exists(folder))
            return;
        foreach (var path in Directory.EnumerateFiles(folder, "*.png"))
        {
            if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM AllSongs WHERE SongID = ?", Path.GetFileNameWithoutExtension(path)) == 0)
                File.Delete(path);
        }
    }

    public static void SaveCover(string path, byte[] png)
    {
        if (png.Length < 8 || !png.AsSpan().StartsWith(PngMark))
            throw new ArgumentException("Invalid PNG");
        SafeFile.Write(path, png);
    }

    /// <summary>The middle of a picture, as large as covers are kept.</summary>
    public static byte[] CutCover(Picture picture) => ZorezOruziImageEncoding.EncodeExact(picture, CoverSide, CoverSide, int.MaxValue, 0.5f, 0.5f, 1)!;
}
