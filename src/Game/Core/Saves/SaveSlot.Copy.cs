namespace KEL;

/// <summary>The career as it was when it was last opened, for the day on which its file is damaged.</summary>
internal sealed partial class SaveSlot
{
    private string CopyFile => DatabaseFile + ".bak";

    /// <summary>The day of the career on which the copy was made; none when there is no copy that can be read.</summary>
    public string? DateOfCopy => File.Exists(CopyFile) && TryReadDatabase(CopyFile, out var state) && state is not null ? DateOf(state) : null;

    /// <summary>Copies a file that has just been checked. Without room for it the career is played all the same.</summary>
    public void KeepCopy()
    {
        try
        {
            // A log that didn't fit into the file belongs to its career too.
            if (!DataService.HasLog(DatabaseFile))
                Copy(DatabaseFile, CopyFile);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"[Saves] No copy of slot {number} could be kept: {failure.Message}");
        }
    }

    /// <summary>Puts the copy in the place of the damaged file, which is kept aside.</summary>
    public void RestoreCopy()
    {
        foreach (var file in (string[])[DatabaseFile + "-wal", DatabaseFile])
        {
            if (File.Exists(file))
                Deprecate(file);
        }
        Copy(CopyFile, DatabaseFile);
        // The file beside it tells of days that are gone.
        if (TryReadDatabase(DatabaseFile, out var state) && state is not null)
            WriteStateFile(Seal(state));
    }

    /// <summary>Puts aside what an earlier version of the game has saved, before it is brought up to date.</summary>
    public void KeepOldFiles()
    {
        Directory.CreateDirectory($"{Folders.Data}/{DeprecatedFolder}");
        // The log went into the file when the file was checked.
        foreach (var (file, kept) in OldFiles.Where(pair => File.Exists(pair.File)))
            File.Copy(file, kept, overwrite: true);
    }

    /// <summary>The career has opened again in its new form.</summary>
    public void ForgetOldFiles()
    {
        foreach (var (_, kept) in OldFiles.Where(pair => File.Exists(pair.Kept)))
            File.Delete(kept);
    }

    private IEnumerable<(string File, string Kept)> OldFiles =>
        new[] { DatabaseFile, StateFile }.Select(file => (file, $"{Folders.Data}/{DeprecatedFolder}/Old {Path.GetFileName(file)}"));

    /// <summary>A program killed while it copies must not leave half a database: it would look like a damaged career.</summary>
    private void Copy(string from, string to)
    {
        try
        {
            File.Copy(from, UnfinishedFile, overwrite: true);
            File.Move(UnfinishedFile, to, overwrite: true);
        }
        finally
        {
            File.Delete(UnfinishedFile);
        }
    }
}
