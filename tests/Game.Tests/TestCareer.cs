using System.Text.Json;

namespace KEL.Tests;

/// <summary>A career in its first week, on a copy of the shipped databases.</summary>
public sealed class TestCareer : IDisposable
{
    public const string Band = "The O'Haras";

    private static readonly string[] market =
    [
        "Songs", "Discs", "songsdiscs", "songsdiscsNPCs", "PlayerSongTraits", "musicvideos", "DiscsRadio", "artists_chart",
        "SongsArchive", "DiscsArchive", "songsdiscsNPCsArchive", "PendingNPCSongsQueue", "PendingNPCDiscsQueue",
    ];

    /// <summary>What a career begins with, prepared once for all: a test would spend most of its time on emptying charts, and on ciphers.</summary>
    private static readonly Lazy<string> prepared = new(Prepare);

    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;

    /// <param name="withRivals">Whether the shipped charts are full already; else nobody has released anything.</param>
    public TestCareer(bool withRivals = false)
    {
        Loop.Reset();
        Log.Failed += Faults.Add;
        Machine.Markup.DataContext = null;
        Rand.Seed(7);
        GameManager.GameDataService = OpenCopy(Path.Combine(prepared.Value, "GameData.db"), Path.Combine(folder, "GameData.db"));
        GameManager.PlayerDataService = OpenCopy(Path.Combine(prepared.Value, withRivals ? "PlayerData.db" : "Quiet.db"),
            Path.Combine(folder, "PlayerData.db"));
        Save.Remember = GameManager.RememberCareer;

        (GameManager.day, GameManager.week, GameManager.weekTotal, GameManager.year) = (1, 1, 1, 1);
        GameManager.currentState = GameManager.State.Running;
        GameManager.bandName = Band;
        GameManager.preMenuVariable1 = "";
        AchievementManager.playerStats = new PlayerStats();
        PublicOpinionsManager.opinionData = new OpinionData();
        Finances.reset();
        (Attributes.genre, Attributes.recordLabel, Attributes.recordLabelID, Attributes.money) = ("Pop", "", 0, 100_000);
        (Attributes.talent, Attributes.creativity, Attributes.health, Attributes.maxCreativity) = (60, 80, 100, 100);

        Save.Execute("INSERT OR REPLACE INTO DatabaseSettings (SettingName, SettingValue) VALUES ('StartYear', '2024')");
        Save.Execute($"""
            INSERT INTO bandmembers (name, player, role, bandpos, gender, age, lyrics, melody, songwriting, {string.Join(", ", Regions.Codes.Select(r => r + "Pop"))})
            VALUES ('Ana', 1, 'Singer', 1, 'Female', 20, 60, 60, 60, {string.Join(", ", Regions.Codes.Select(_ => "50"))})
            """);
        // The side careers live as long as the process: what an earlier test reached there would stay.
        SongwriterLevelsManager.instance.LoadFromDatabase();
        ProducerLevelsManager.instance.LoadFromDatabase();
    }

    public static DataService Save => Db;

    /// <summary>What has failed, though the game went on. It fails the test, too, unless the test expects it and clears the list.</summary>
    public List<Exception> Faults { get; } = [];

    public void Dispose()
    {
        Catalogue.Dispose();
        Db.Dispose();
        Directory.Delete(folder, recursive: true);
        Assert.Empty(Faults);
    }

    private static string Prepare()
    {
        var folder = Directory.CreateTempSubdirectory("backline").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        foreach (var name in (string[])["GameData.db", "PlayerData.db"])
        {
            using var shipped = ShippedWorld.Open(Folders.Shipped, name);
            shipped.Execute("VACUUM INTO ?", new Uri(Path.Combine(folder, name)).AbsoluteUri + "?key=");
        }
        using var quiet = OpenCopy(Path.Combine(folder, "PlayerData.db"), Path.Combine(folder, "Quiet.db"));
        foreach (var table in market)
            quiet.Execute($"DELETE FROM {table}");
        quiet.Save();
        return folder;
    }

    private static DataService OpenCopy(string of, string path)
    {
        File.Copy(of, path);
        var data = new DataService(path);
        data.OpenInEditor(path, path, "");
        return data;
    }

    /// <summary>A recorded song of the player.</summary>
    public static int RecordedSong(string title, float quality = 70)
    {
        Save.Execute("""
            INSERT INTO Songs (Band, Player, Song, Genre, WrittenQuality, RecordedQuality, Recorded, ThemeRating) VALUES (?, 1, ?, 'Pop', ?, ?, 1, 80)
            """, Band, title, quality, quality);
        return (int)Save.getLastInsertRowId();
    }

    /// <summary>An order as it comes back from a save: nothing may be lost.</summary>
    public static T Stored<T>(T order) => JsonSerializer.Deserialize<T>(JsonSerializer.Serialize(order, Json.Plain), Json.Plain)!;

    public static T Read<T>(string sql, params object?[] values) => Save.ExecuteScalar<T>(sql, values)!;
}
