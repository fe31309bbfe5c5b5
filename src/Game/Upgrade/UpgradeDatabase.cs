using System.Collections;

namespace KEL;

/// <summary>
/// Brings the open save to today's structure and content. All of it belongs to the transaction that ends with the
/// career's first save: an upgrade that fails leaves the file as it was.
/// </summary>
public partial class UpgradeDatabase : SceneComponent
{
    public const int CurrentVersion = 209;

    private const string VersionRow = "DatabaseVersion";

    /// <summary>Games up to this version don't say that they have saved a career.</summary>
    private const int LastUnnamed = 206;

    /// <summary>Playlists that the upgrade adds are no news for the player.</summary>
    public static bool isUpgrading { get; private set; }

    /// <summary>The loading screen, which tells the player how far it has got.</summary>
    public ProgressBarControllerUpgradeDb? _ProgressBarControllerUpgradeDb { get; set; }

    private int dbVersion;

    /// <summary>The career that was opened last had been saved by an earlier version of the game, and must be saved anew.</summary>
    public static bool IsOld { get; private set; }

    public IEnumerator UpgradeDatabaseProgress()
    {
        yield return null;
        isUpgrading = Db.IsLenient = true;
        try
        {
            Prepare();
            Db.IsLenient = false;
            using var template = new DataService(GameManager.TemplateName);
            template.OpenInEditor($"{Folders.Data}/{GameManager.TemplateName}", GameManager.TemplateName, GameManager.pData);
            IsOld = dbVersion < CurrentVersion;
            if (IsOld)
            {
                new SaveSlot(GameManager.savefileNum).KeepOldFiles();
                SettleOldTables();
            }
            yield return AddWhatIsNew(template);
            if (IsOld)
                yield return TakeSteps(template);
            // Each opening does this anew: what fails now costs the career nothing.
            TurnTable.Settle("open.catalogue", () => FollowCatalogue(template));
            TurnTable.Settle("open.careerType", NormalizeCareerType);
            TurnTable.Settle("open.achievements", Misc.checkLocalAchievements);
            yield return null;
            TurnTable.Settle("open.cards", Misc.checkBaseEvents);
            yield return null;
            TurnTable.Settle("open.playlists", Misc.CheckAndUpdatePlaylists);
            if (IsOld)
                yield return StartTheWorldAgain();
            Db.Execute("UPDATE DatabaseSettings SET SettingValue = ? WHERE SettingName = ?", Math.Max(dbVersion, CurrentVersion), VersionRow);
            GameManager.Career.version = CurrentVersion;
        }
        finally
        {
            isUpgrading = Db.IsLenient = false;
        }
    }

    private void Prepare()
    {
        const string settings = "(SettingName TEXT NOT NULL UNIQUE, SettingValue TEXT, PRIMARY KEY(SettingName))";
        Db.Execute("CREATE TABLE IF NOT EXISTS DatabaseSettings " + settings);
        Db.Execute("CREATE TABLE IF NOT EXISTS SavedState (Id INTEGER PRIMARY KEY, State TEXT NOT NULL)");

        var named = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM pragma_table_info('DatabaseSettings') WHERE name = 'SettingName'");
        Log.Info("Pragma Count:" + named);
        if (named == 0)
        {
            Db.Execute($"""
                ALTER TABLE DatabaseSettings RENAME TO DatabaseSettings_Old;
                CREATE TABLE DatabaseSettings {settings};
                INSERT OR REPLACE INTO DatabaseSettings (SettingName, SettingValue) SELECT field1, field2 FROM DatabaseSettings_Old WHERE field1 IS NOT NULL ORDER BY rowid;
                DROP TABLE DatabaseSettings_Old;
                """);
        }

        var row = Db.QueryFirstRecord<DatabaseSetting>(out var exists, "SELECT * FROM DatabaseSettings WHERE SettingName = ?", VersionRow);
        dbVersion = exists ? VersionOf(row!.SettingValue) : 1;
        Log.Info("Database is currently at version " + (exists ? dbVersion : -1));
        if (exists)
        {
            // An earlier game that has played on since leaves the row as it is, but writes other rows in its own way.
            dbVersion = Math.Min(dbVersion, Math.Max(GameManager.Career.version, LastUnnamed));
            return;
        }
        Db.Execute("INSERT INTO DatabaseSettings (SettingName, SettingValue) VALUES (?, ?)", VersionRow, dbVersion);
        Log.Info("Upgraded database to version 1");
    }

    private static int VersionOf(string? setting) => short.TryParse(setting ?? "0", out var version)
        ? version
        : throw new InvalidDataException($"This career doesn't tell which version of the game has saved it (\"{setting}\"). It has been left unchanged.");

    /// <summary>The career's type stands in two tables, in older saves under two spellings; the latest one holds.</summary>
    private static void NormalizeCareerType()
    {
        try
        {
            var type = Db.ExecuteScalar<string>("SELECT Value FROM PlayerStats WHERE StatName IN ('CareerType', 'careerType') ORDER BY rowid DESC LIMIT 1");
            if (string.IsNullOrEmpty(type))
                type = CareerKind.Artist;
            AchievementManager.playerStats.CareerType = type;
            Db.Execute("""
                DELETE FROM PlayerStats WHERE StatName = 'careerType';
                INSERT INTO PlayerStats (StatName, Value) VALUES ('CareerType', ?) ON CONFLICT DO UPDATE SET Value = excluded.Value;
                DELETE FROM PlayerState WHERE StateKey IN ('CareerType', 'careerType') AND Id IS NOT (SELECT MIN(Id) FROM PlayerState WHERE StateKey = 'CareerType')
                """, type);
            Log.Info("Synced PlayerState CareerType from PlayerStats: " + type);
        }
        catch (DatabaseException failure)
        {
            Log.Warn("Could not initialize CareerType in PlayerStats: " + failure.Message);
        }
    }
}
