using System.Text.Json;

namespace KEL.Content;

/// <summary>
/// Turns the content folder into the files that the game ships with. `game`, `save` and `achievements` hold a database each;
/// `save/copies.txt` names the tables that a new save takes over from the others; `preconfig.json` holds the keys.
/// </summary>
public sealed class World
{
    private readonly string content;
    private readonly string shipped;
    private readonly List<ContentError> errors = [];

    public World(string content, string shipped) => (this.content, this.shipped) = (content, shipped);

    /// <summary>Writes all files, or none when something is wrong; returns what is wrong.</summary>
    public IReadOnlyList<ContentError> Build()
    {
        Directory.CreateDirectory(shipped);
        var unfinished = Directory.CreateDirectory(Path.Combine(shipped, "unfinished-" + Environment.ProcessId)).FullName;
        try
        {
            var keys = Keys(content);
            if (!Check())
                return errors;
            BuildDatabase("game", Path.Combine(unfinished, "GameData.db"), keys.gameDataKey);
            BuildDatabase("save", Path.Combine(unfinished, "PlayerData.db"), keys.playerDataKey);
            BuildDatabase("achievements", Path.Combine(unfinished, "AchievementData.db"), keys.achievementDataKey);
            var startUp = StartUpKey.Read(content);
            FileEncryption.EncryptFile_Aes(Settings(content), Path.Combine(unfinished, "config.json"), startUp.Key, startUp.Vector);
            File.Copy(Path.Combine(content, GameManager.StartUpSettings), Path.Combine(unfinished, GameManager.StartUpSettings));

            if (errors.Count > 0)
                return errors;
            foreach (var file in Directory.GetFiles(unfinished))
                File.Move(file, Path.Combine(shipped, Path.GetFileName(file)), overwrite: true);
            return errors;
        }
        finally
        {
            Directory.Delete(unfinished, recursive: true);
        }
    }

    public static ConfigData Keys(string content) => JsonSerializer.Deserialize<ConfigData>(File.ReadAllText(Settings(content)))!;

    private static string Settings(string content) => Path.Combine(content, "preconfig.json");

    /// <summary>Looks through the files before anything is built of them.</summary>
    private bool Check()
    {
        foreach (var (file, _) in new[] { "game", "save", "achievements" }.SelectMany(folder => TableFiles(Path.Combine(content, folder))))
        {
            try
            {
                foreach (var _ in TableFile.Read(file))
                {
                }
            }
            catch (ContentFormatException broken)
            {
                errors.Add(new ContentError(file, broken.Line, broken.Message));
            }
        }
        if (errors.Count > 0)
            return false;

        new Rules(content, errors).Check();
        new Placeholders(content, errors).Check();
        new EventCards(content, errors).Check();
        return errors.Count == 0;
    }

    private IEnumerable<TableRow> Rows(string file, string table) => table == EventCards.Table ? EventCards.Read(file) : TableFile.Read(file);

    private void BuildDatabase(string name, string databaseFile, string key)
    {
        var folder = Path.Combine(content, name);
        using var database = new DatabaseBuilder(databaseFile, key, Path.Combine(folder, "schema.sql"), errors);

        foreach (var (file, table) in CopiedFiles(folder))
            database.Fill(table, file, Rows(file, table), writtenForAnother: true);
        foreach (var (file, table) in TableFiles(folder))
            database.Fill(table, file, Rows(file, table));
        database.Finish();
    }

    // A line names a table of `game`, or "folder/table newname".
    private IEnumerable<(string File, string Table)> CopiedFiles(string folder)
    {
        var list = Path.Combine(folder, "copies.txt");
        if (!File.Exists(list))
            yield break;
        foreach (var line in File.ReadLines(list).Where(line => line.Length > 0))
        {
            var words = line.Split(' ');
            var source = words[0].Contains('/') ? words[0] : "game/" + words[0];
            var files = TableFiles(Path.Combine(content, Path.GetDirectoryName(source)!))
                .Where(file => file.Table.Equals(Path.GetFileName(source), StringComparison.OrdinalIgnoreCase));
            foreach (var (file, _) in files)
                yield return (file, words.Length > 1 ? words[1] : Path.GetFileName(source));
        }
    }

    /// <summary>A table's rows stand in a file of its name, or in all files of a folder of its name.</summary>
    private static IEnumerable<(string File, string Table)> TableFiles(string folder) =>
        Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Where(file => Path.GetExtension(file) is ".csv" or ".json").Order(StringComparer.Ordinal)
            .Select(file => (file, Path.GetFileNameWithoutExtension(Path.GetDirectoryName(file) == folder ? file : Path.GetDirectoryName(file)!)));
}
