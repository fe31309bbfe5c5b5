namespace KEL;

/// <summary>Tells the host, by a file, whether the career's database is the game's at the moment.</summary>
public static class DBLockManager
{
    public static string LockFilePath => Folders.Data + "/db_access.lock";

    public static void LockDB() => Write(isLocked: true, "lock");
    public static void UnlockDB() => Write(isLocked: false, "unlock");

    /// <summary>Whether the database is locked; in doubt it is.</summary>
    public static bool IsLocked()
    {
        try
        {
            return !File.Exists(LockFilePath) || File.ReadAllText(LockFilePath).Contains("\"locked\": true");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    private static void Write(bool isLocked, string name)
    {
        try
        {
            File.WriteAllText(LockFilePath, isLocked ? """{"locked": true}""" : """{"locked": false}""");
            Log.Info($"[DBLockManager] The database was {name}ed for the host");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[DBLockManager] Failed to write {name} file: {failure.Message}");
        }
    }
}
