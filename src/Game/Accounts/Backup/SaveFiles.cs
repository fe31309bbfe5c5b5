namespace KEL;

/// <summary>The files of a career, as they can be sent.</summary>
internal static class SaveFiles
{
    /// <summary>The latest changes may stand only in the file beside the database.</summary>
    public static IEnumerable<FileInfo> Of(int slot) =>
        new[] { "db", "db-wal", "kel", "game" }.Select(type => File(slot, type)).Where(file => file is { Exists: true, Length: > 0 });

    public static FileInfo File(int slot, string type) => new($"{Folders.Data}/Save {slot}.{type}");

    /// <summary>A running career has its files open.</summary>
    public static byte[] Read(FileInfo file)
    {
        using var stream = new FileStream(file.FullName, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }
}
