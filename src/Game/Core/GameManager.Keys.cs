namespace KEL;

public partial class GameManager
{
    /// <summary>Keys of the state files, the save databases, the game's content and the achievements; none until the start-up file is read.</summary>
    public static string tSessionData { get; set; } = "";
    public static string pData { get; set; } = "";
    public static string gData { get; set; } = "";
    public static string aData { get; set; } = "";

    /// <summary>The key of a database file.</summary>
    public static string GetData(string databaseName)
    {
        if (databaseName.Contains("GameData")) return gData;
        return databaseName.Contains("AchievementData") ? aData : pData;
    }
}
