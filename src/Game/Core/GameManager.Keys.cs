namespace KEL;

public partial class GameManager
{
    /// <summary>Key and initialisation vector of the start-up file, as hexadecimal pairs. A new pair needs a newly encrypted file.</summary>
    public const string hKey = "32-4E-7E-7E-B4-AC-DB-3E-28-93-DC-3C-2D-EE-A9-21-D0-63-75-09-EE-83-CD-C1-3A-88-C1-30-BD-2C-EB-AB";
    public const string iKey = "4F-BD-36-75-49-FD-C4-11-E1-82-C9-17-F5-84-07-39";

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

    public static byte[] ConvertHexStringToByteArray(string hexString)
    {
        if (hexString.Length % 2 != 0) throw new ArgumentException("The hex string must have an even length", nameof(hexString));
        return Convert.FromHexString(hexString);
    }
}
