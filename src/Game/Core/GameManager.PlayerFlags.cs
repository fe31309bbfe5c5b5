namespace KEL;

/// <summary>The player's flags, which events test.</summary>
public partial class GameManager
{
    /// <param name="flagContext">With a context, only a flag of the same context is switched on again.</param>
    public static bool CreateNewFlag(string flagKey, string? flagContext = null)
    {
        if (!HasFlag(flagKey))
        {
            Db.Execute("INSERT INTO PlayerFlags (FlagKey, IsActive, FlagContext) VALUES (?, 1, ?)", flagKey, flagContext);
            Log.Info("Flag created:" + flagKey);
            return true;
        }
        if (flagContext is null)
            Db.Execute("UPDATE PlayerFlags SET IsActive = 1 WHERE FlagKey = ?", flagKey);
        else
            Db.Execute("UPDATE PlayerFlags SET IsActive = 1 WHERE FlagKey = ? AND FlagContext = ?", flagKey, flagContext);
        Log.Info("Flag already exists -- updated for" + flagKey);
        return true;
    }

    /// <returns>Whether the flag existed.</returns>
    public static bool RemoveFlag(string flagKey)
    {
        if (!HasFlag(flagKey))
            return false;
        Db.Execute("DELETE FROM PlayerFlags WHERE FlagKey = ?", flagKey);
        return true;
    }

    /// <summary>The flag is up; one that was cleared may still have its row.</summary>
    public static bool IsFlagUp(string flagKey) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerFlags WHERE FlagKey = ? AND IsActive = 1", flagKey) > 0;

    internal static bool HasFlag(string flagKey) =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerFlags WHERE FlagKey = ?", flagKey) > 0;
}
