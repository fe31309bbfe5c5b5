/*
 * Opens the shipped player data and attaches the other two databases to the same connection, so
 * that one query can span all three. The keys come from the shipped config, which is decrypted
 * once with the start-up key and kept in a static field. Open and Attach also take other folders,
 * but look up the key by file name in the same way.
 */
namespace KEL.Tests;

/// <summary>The three shipped databases, opened as one.</summary>
public sealed class ShippedWorld : IDisposable
{
    private static readonly string shipped = Folders.Shipped;
    /// <summary>
    /// Must stay below the shipped field: static fields are initialised in textual order, and
    /// ReadKeys needs that path.
    /// </summary>
    private static readonly ConfigData keys = ReadKeys();
    private readonly DataService data = Open(shipped, "PlayerData.db");

    public ShippedWorld()
    {
        Attach(data, shipped, "GameData.db", "game");
        Attach(data, shipped, "AchievementData.db", "achievements");
    }

    public static string Content { get; } = FindContent();

    public List<string> Find(string sql) => data.Query<string>(sql);

    public void Dispose() => data.Dispose();

    public static DataService Open(string folder, string name)
    {
        var data = new DataService(name);
        data.OpenInEditor(Path.Combine(folder, name), name, Key(name));
        return data;
    }

    /// <summary>
    /// The alias is written into the statement itself, while path and key are bound as parameters.
    /// </summary>
    public static void Attach(DataService data, string folder, string name, string alias) =>
        data.Execute($"ATTACH DATABASE ? AS {alias} KEY ?", Path.Combine(folder, name), Key(name));

    private static string Key(string name) => name switch
    {
        "GameData.db" => keys.gameDataKey,
        "AchievementData.db" => keys.achievementDataKey,
        _ => keys.playerDataKey,
    };

    private static ConfigData ReadKeys()
    {
        var startUp = StartUpKey.Read(shipped);
        var text = AESFileDecryption.DecryptFileToString(Path.Combine(shipped, "config.json"), startUp.Key, startUp.Vector);
        return System.Text.Json.JsonSerializer.Deserialize<ConfigData>(text!)!;
    }

    /// <summary>
    /// Climbs from the test binaries until a folder holds the solution file, so the tests must run
    /// from somewhere below it.
    /// </summary>
    private static string FindContent()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Backline.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }
}
