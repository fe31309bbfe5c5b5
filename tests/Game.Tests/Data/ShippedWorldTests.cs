/*
 * Checks the shipped databases with queries for rows that break a rule, and checks that building
 * the content twice gives the same data. `ShippedWorld` opens the new-save template and attaches
 * the other two databases to it, so one query can span all three. xUnit shares that one instance
 * between the tests of the class, so rules should only read. The comparison of builds uses its
 * static `Open` and `Attach` on folders of its own.
 */
using KEL.Content;

namespace KEL.Tests;

/// <summary>
/// What the game's code relies on in the databases it ships with. Add a rule as a line: what must hold, and a query for
/// the rows that break it. The new-save template is `main`, the others are `game` and `achievements`.
/// </summary>
public sealed class ShippedWorldTests(ShippedWorld world) : IClassFixture<ShippedWorld>
{
    /// <summary>
    /// Some rules select the bad rows themselves, others use `Missing` to report that a row is
    /// lacking. The count in the desk rule also catches an empty table: the aggregate still gives
    /// one row, with a count of 0. A new save version has to be entered in the first rule.
    /// </summary>
    public static TheoryData<string, string> Rules => new()
    {
        { "The template is a save of today's version", Missing("DatabaseSettings", "SettingName = 'DatabaseVersion' AND SettingValue = '204'") },
        { "The weekly checks have their marks", "SELECT column1 FROM (VALUES ('IntegrityCheck1'), ('IntegrityCheck2'), ('IntegrityCheck3')) WHERE column1 NOT IN (SELECT SettingName FROM DatabaseSettings)" },
        { "The desk counts from week 1", "SELECT 'weekTotal ' || COUNT(*) FROM GlobalDesk HAVING COUNT(*) <> 1 OR MAX(weekTotal) <> 1" },
        { "The player has a home to move into", Missing("Inventory", "Category = 'Home'") },
        { "A new save knows nobody yet", "SELECT 'bandmembers' FROM bandmembers UNION SELECT 'recordlabels' FROM recordlabels UNION SELECT 'themetrends' FROM themetrends" },
        { "There are the nine places", "SELECT column1 FROM (VALUES ('Latin America'), ('USA'), ('UK'), ('Europe'), ('Canada'), ('Africa'), ('Japan'), ('South Korea'), ('Oceania')) WHERE column1 NOT IN (SELECT location FROM game.locations)" },
        { "Every genre names a job", "SELECT genre FROM game.genres WHERE Job_1 IS NULL OR Job_1 NOT IN (SELECT Job FROM game.jobs)" },
        { "There is a story to begin with", Missing("game.stories", "1") },
    };

    /// <summary>
    /// `is var found` keeps the result for the message, which names up to twenty offenders.
    /// </summary>
    [Theory]
    [MemberData(nameof(Rules))]
    public void Holds(string rule, string offenders) => Assert.True(world.Find(offenders) is var found && found.Count == 0, $"{rule}: {string.Join(", ", found.Take(20))}");

    [Fact]
    public void Two_builds_of_the_same_content_are_equal()
    {
        var (first, second) = (Directory.CreateTempSubdirectory("backline").FullName, Directory.CreateTempSubdirectory("backline").FullName);
        try
        {
            Assert.Empty(new World(ShippedWorld.Content, first).Build());
            Assert.Empty(new World(ShippedWorld.Content, second).Build());
            foreach (var name in (string[])["GameData.db", "PlayerData.db", "AchievementData.db"])
            {
                // The first build is `main` and the second is attached as `other`, so that SQL can
                // compare them directly.
                using var data = ShippedWorld.Open(first, name);
                ShippedWorld.Attach(data, second, name, "other");
                foreach (var table in data.Query<string>("SELECT name FROM main.sqlite_master WHERE type = 'table'"))
                {
                    // `EXCEPT` works one way, so both directions are added: a row that only the
                    // second build has counts 0 + 1. With the rowid included, equal rows in
                    // another order differ too.
                    var differing = data.ExecuteScalar<int>($"SELECT COUNT(*) FROM (SELECT rowid, * FROM main.\"{table}\" EXCEPT SELECT rowid, * FROM other.\"{table}\")")
                        + data.ExecuteScalar<int>($"SELECT COUNT(*) FROM (SELECT rowid, * FROM other.\"{table}\" EXCEPT SELECT rowid, * FROM main.\"{table}\")");
                    Assert.True(differing == 0, $"{table} of {name} differs");
                }
            }
        }
        finally
        {
            // The `using` in the loop has closed the databases by now, so no open file stands in
            // the way of deleting.
            Directory.Delete(first, recursive: true);
            Directory.Delete(second, recursive: true);
        }
    }

    /// <summary>
    /// Gives the row 'none' if nothing meets the condition and no row otherwise, which turns a lack
    /// into an offender. The condition `1` holds for any row, so it merely asks that the table
    /// isn't empty.
    /// </summary>
    private static string Missing(string table, string condition) => $"SELECT 'none' WHERE NOT EXISTS (SELECT 1 FROM {table} WHERE {condition})";
}

/// <summary>The three shipped databases, opened as one.</summary>
public sealed class ShippedWorld : IDisposable
{
    /// <summary>
    /// Has to stay above `keys`: static fields are set in the order of the text, and `ReadKeys`
    /// builds its path from this one.
    /// </summary>
    private static readonly string shipped = Folders.Shipped;
    private static readonly ConfigData keys = ReadKeys();
    /// <summary>
    /// Opened as the main database, which is why rules name the template's tables without a prefix.
    /// </summary>
    private readonly DataService data = Open(shipped, "PlayerData.db");

    public ShippedWorld()
    {
        Attach(data, shipped, "GameData.db", "game");
        Attach(data, shipped, "AchievementData.db", "achievements");
    }

    public static string Content { get; } = FindContent();

    public List<string> Find(string sql) => data.Query<string>(sql);

    public void Dispose() => data.Dispose();

    /// <summary>
    /// The caller owns the connection and has to dispose of it. The file's name also decides its
    /// key.
    /// </summary>
    public static DataService Open(string folder, string name)
    {
        var data = new DataService(name);
        data.OpenInEditor(Path.Combine(folder, name), name, Key(name));
        return data;
    }

    /// <summary>
    /// Path and key are bound as parameters, but the alias becomes part of the SQL and has to be a
    /// plain identifier.
    /// </summary>
    public static void Attach(DataService data, string folder, string name, string alias) =>
        data.Execute($"ATTACH DATABASE ? AS {alias} KEY ?", Path.Combine(folder, name), Key(name));

    private static string Key(string name) => name switch
    {
        "GameData.db" => keys.gameDataKey,
        "AchievementData.db" => keys.achievementDataKey,
        _ => keys.playerDataKey,
    };

    /// <summary>
    /// The two values are hex pairs joined by dashes, which have to go before they are converted to
    /// bytes.
    /// </summary>
    private static ConfigData ReadKeys()
    {
        var text = AESFileDecryption.DecryptFileToString(Path.Combine(shipped, "config.json"), Bytes(GameManager.hKey), Bytes(GameManager.iKey));
        return System.Text.Json.JsonSerializer.Deserialize<ConfigData>(text!)!;

        static byte[] Bytes(string pairs) => GameManager.ConvertHexStringToByteArray(pairs.Replace("-", ""));
    }

    /// <summary>
    /// Climbs from the test's output folder to the one that holds the solution, so the tests have
    /// to run from inside the repository. Above the root there is no folder left and `Path.Combine`
    /// throws.
    /// </summary>
    private static string FindContent()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Backline.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }
}
