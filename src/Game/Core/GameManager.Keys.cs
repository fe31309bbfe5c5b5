using System.Text.Json;

namespace KEL;

public partial class GameManager
{
    /// <summary>Holds the key and the initialisation vector of the start-up file, as hexadecimal pairs. A new pair needs a newly encrypted file.</summary>
    public const string StartUpSettings = "startup.json";

    /// <summary>Keys of the state files, the save databases, the game's content and the achievements; none until the start-up file is read.</summary>
    public static string tSessionData { get; set; } = "";
    public static string pData { get; set; } = "";
    public static string gData { get; set; } = "";
    public static string aData { get; set; } = "";

    /// <summary>Access keys of the services that paint covers. They are never logged.</summary>
    public static string imageData { get; set; } = "";
    public static string rDataAndroid { get; set; } = "";

    /// <summary>The key of a database file.</summary>
    public static string GetData(string databaseName)
    {
        if (databaseName.Contains("GameData"))
            return gData;
        return databaseName.Contains("AchievementData") ? aData : pData;
    }

    public static byte[] ConvertHexStringToByteArray(string hexString)
    {
        if (hexString.Length % 2 != 0)
            throw new ArgumentException("The hex string must have an even length", nameof(hexString));
        return Convert.FromHexString(hexString);
    }
}

/// <summary>What the start-up file is encrypted with.</summary>
public sealed record StartUpKey(string hKey, string iKey)
{
    public byte[] Key => Bytes(hKey);
    public byte[] Vector => Bytes(iKey);

    public static StartUpKey Read(string folder) => JsonSerializer.Deserialize<StartUpKey>(File.ReadAllText(Path.Combine(folder, GameManager.StartUpSettings)))
        ?? throw new InvalidDataException(GameManager.StartUpSettings + " is empty");

    private static byte[] Bytes(string pairs) => GameManager.ConvertHexStringToByteArray(pairs.Replace("-", ""));
}
