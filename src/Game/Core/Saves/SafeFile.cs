namespace KEL;

/// <summary>
/// Files that are rewritten whole. The new text is written beside the old file and read back before it takes its place;
/// the old one stays as a backup. So at every moment one of the two is complete.
/// </summary>
internal static class SafeFile
{
    private const string Backup = ".bak";
    private const string Beside = ".new";

    private static readonly Lock writing = new();

    public static void Write(string path, string text)
    {
        var beside = path + Beside;
        File.WriteAllText(beside, text);
        if (File.ReadAllText(beside) != text)
            throw new IOException($"\"{Path.GetFileName(path)}\" can't be written.");
        if (File.Exists(path))
            File.Copy(path, path + Backup, overwrite: true);
        File.Move(beside, path, overwrite: true);
    }

    /// <summary>For pictures and journals, which have no backup: the old file stays until the new one is on the disk.</summary>
    /// <exception cref="IOException">Also when there is a file already and it isn't to be replaced.</exception>
    public static void Write(string path, byte[] content, bool replaces = true)
    {
        var beside = path + Beside;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Two who write the same file would meet in the one beside it.
        lock (writing)
        {
            try
            {
                using (var file = File.Create(beside))
                {
                    file.Write(content);
                    file.Flush(flushToDisk: true);
                }
                File.Move(beside, path, replaces);
            }
            finally
            {
                File.Delete(beside);
            }
        }
    }

    /// <summary>What the reader makes of the file, or of its neighbours where it makes nothing of the file.</summary>
    public static T? Read<T>(string path, Func<string, T?> read) where T : class
    {
        foreach (var candidate in (string[])[path, path + Beside, path + Backup])
        {
            try
            {
                if (File.Exists(candidate) && read(File.ReadAllText(candidate)) is { } content)
                    return content;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Log.Warn("[Saves] A file can't be read: " + failure.Message);
            }
        }
        return null;
    }

    public static void Delete(string path)
    {
        File.Delete(path);
        File.Delete(path + Backup);
        File.Delete(path + Beside);
    }
}
