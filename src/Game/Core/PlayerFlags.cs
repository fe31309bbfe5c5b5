/*
 * Keeps flags as rows of the PlayerFlags table in the player database, so PlayerDataService must
 * be open before any call.
 */
namespace KEL;

/// <summary>The player's flags, which events test.</summary>
public partial class GameManager
{
    /// <summary>
    /// The result is true for a new flag and an existing one alike, so it doesn't tell them apart.
    /// </summary>
    public static bool CreateNewFlag(string flagKey)
    {
        if (HasFlag(flagKey)) PlayerDataService.Execute("UPDATE PlayerFlags SET IsActive = 1 WHERE FlagKey = ?", flagKey);
        else PlayerDataService.Execute("INSERT INTO PlayerFlags (FlagKey, IsActive) VALUES (?, 1)", flagKey);
        return true;
    }

    /// <returns>Whether the flag existed.</returns>
    public static bool RemoveFlag(string flagKey)
    {
        if (!HasFlag(flagKey)) return false;
        PlayerDataService.Execute("DELETE FROM PlayerFlags WHERE FlagKey = ?", flagKey);
        return true;
    }

    /// <summary>
    /// Counts inactive rows too, which lets CreateNewFlag switch an old row on again instead of
    /// inserting a second one.
    /// </summary>
    private static bool HasFlag(string flagKey) =>
        PlayerDataService.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerFlags WHERE FlagKey = ?", flagKey) > 0;
}
