namespace KEL;

/// <summary>The player's folder belongs to one running game at a time: a second one would overwrite or delete what the first one plays.</summary>
public static class DataFolder
{
    private static FileStream? claim;

    static DataFolder() => Loop.OnReset(() => claim?.Dispose());

    public static string UnwritableMessage =>
        $"Backline can't write to its folder:\n{Folders.Data}\nPlease make sure that you're allowed to change it and that there is free space on your device.";

    /// <summary>Takes the folder until the process ends, in whatever way.</summary>
    /// <returns>What is in the way, in the player's words; null when the folder is taken.</returns>
    public static string? Claim()
    {
        if (!IsWritable)
            return UnwritableMessage;
        try
        {
            // The system itself locks the open file, so a killed game leaves nothing that must be cleared away.
            claim = new FileStream(Folders.Data + "/Backline.lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return null;
        }
        catch (IOException)
        {
            return "Backline is already open.";
        }
        catch (UnauthorizedAccessException)
        {
            return UnwritableMessage;
        }
    }

    public static bool IsWritable
    {
        get
        {
            try
            {
                using var trial = new FileStream($"{Folders.Data}/{Guid.NewGuid():N}.trial", FileMode.CreateNew,
                    FileAccess.Write, FileShare.None, bufferSize: 0, FileOptions.DeleteOnClose);
                trial.WriteByte(0);
                return true;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                return false;
            }
        }
    }
}
