namespace KEL;

/// <summary>
/// Covers that the player has chosen. Each stands wherever its record is seen. A song has its own or, without one, its single's; a
/// single without one has its song's.
/// </summary>
public static class OwnCovers
{
    private sealed class Owner
    {
        public int DiscID { get; set; }
        public string Title { get; set; } = "";
        public string Artist { get; set; } = "";
        public string DiscFormat { get; set; } = "";
    }

    private static Dictionary<(string Title, string Act, string Format), string> files = [];
    private static Dictionary<(string Title, string Act), string> songs = [];
    private static (DataService?, int Slot, int Week) read;

    static OwnCovers() => Loop.OnReset(() => (files, songs, read) = ([], [], default));

    /// <summary>One was added or has changed.</summary>
    public static event Action? Changed;

    /// <param name="format">As on the record; a song has none.</param>
    /// <returns>The path of its file; none while the cover is the drawn one.</returns>
    public static string? Find(string? title, string? act, string? format)
    {
        if (GameManager.PlayerDataService is not { IsOpen: true } save || title is null || act is null)
            return null;
        if (read != (save, GameManager.savefileNum, GameManager.weekTotal))
            Read(save);
        // Charts call an EP an album, and editions have names of their own.
        var record = Of(format is null or "" ? "Single" : format) ?? (format is null or "" or "Single" or "EP" ? null : Of("Album") ?? OfEP());
        return format switch
        {
            null or "" => songs.GetValueOrDefault((title, act)) ?? record,
            "Single" => record ?? songs.GetValueOrDefault((title, act)),
            _ => record
        };

        string? Of(string kind) => files.GetValueOrDefault((title, act, kind));

        // An album of the same name is another record.
        string? OfEP() => Of("EP") is { } file && !HasAlbum() ? file : null;

        bool HasAlbum() => save.ExecuteScalar<bool>(
            "SELECT EXISTS (SELECT 1 FROM Discs WHERE Artist = ? AND Title = ? AND DiscFormat = 'Album')", act, title);
    }

    /// <summary>A painted picture lies nowhere else.</summary>
    public static void AskToDelete(Action delete) => Shell.Question("Use the Drawn Cover?", "Your picture will be deleted.", "Yes", "No", delete, isLoss: true);

    public static void Refresh()
    {
        read = default;
        Changed?.Invoke();
    }

    /// <summary>A record that goes on under another number keeps its cover.</summary>
    public static void Move(int from, int to)
    {
        try
        {
            if (!File.Exists(GridUtil.GetDiscCoverPath(from)))
                return;
            File.Move(GridUtil.GetDiscCoverPath(from), GridUtil.GetDiscCoverPath(to), overwrite: true);
            Refresh();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The cover of record {from} stays behind: {failure.Message}");
        }
    }

    private static void Read(DataService save)
    {
        read = (save, GameManager.savefileNum, GameManager.weekTotal);
        (files, songs) = ([], []);
        var folder = ImageController.PathOf("Covers");
        if (!Directory.Exists(folder))
            return;
        foreach (var path in Directory.EnumerateFiles(folder, "Disc*.png"))
        {
            if (int.TryParse(Path.GetFileNameWithoutExtension(path)[4..], out var id) &&
                save.QueryFirstRecord<Owner>("SELECT DiscID, Title, Artist, DiscFormat FROM AllDiscs WHERE DiscID = ?", id) is { } disc)
            {
                files[(disc.Title, disc.Artist, disc.DiscFormat)] = path;
            }
        }

        var ofSongs = $"{folder}/SongStudio/{Attributes.gameID}";
        if (!Directory.Exists(ofSongs))
            return;
        foreach (var path in Directory.EnumerateFiles(ofSongs, "*.png"))
        {
            if (int.TryParse(Path.GetFileNameWithoutExtension(path), out var id) && save.QueryFirstRecord<Songs>("SELECT Song, Band FROM AllSongs WHERE SongID = ?", id) is { Song: { } title, Band: { } act })
                songs[(title, act)] = path;
        }
    }
}
