/*
 * Keeps named settings, achievements, statistics and career levels. Only DatabaseSetting reaches
 * the database itself: Write stores text under a name and Read fetches it again, so callers
 * convert numbers and flags to and from strings. The remaining classes are plain rows.
 */
namespace KEL;

public partial class DatabaseSetting
{
    public string? SettingValue { get; set; }
    public int tCount { get; set; }

    /// <summary>What the career keeps under this name; none when it has never been written.</summary>
    public static string? Read(string name) => Db.ExecuteScalar<string>("SELECT SettingValue FROM DatabaseSettings WHERE SettingName = ?", name);

    /// <summary>
    /// Inserts the name or, if it is already there, replaces its value in the same statement, so no
    /// prior Read is needed. Writing "a" and then "b" under one name leaves one row with "b".
    /// SQLite accepts this ON CONFLICT clause only if SettingName is unique or the primary key. The
    /// arguments fill the question marks in order, name first.
    /// </summary>
    public static void Write(string name, string value) => Db.Execute(
        "INSERT INTO DatabaseSettings (SettingName, SettingValue) VALUES (?, ?) ON CONFLICT (SettingName) DO UPDATE SET SettingValue = excluded.SettingValue",
        name, value);
}

public partial class LocalAchievement
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public string UnlockCondition { get; set; } = "";
    public bool Status { get; set; }
    public int SaveID { get; set; }
    public string? UnlockReward { get; set; }
    public int UnlockValue { get; set; }
    public string Tag { get; set; } = "";
    public string? Emoji { get; set; }
}

public partial class GlobalAchievement
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    public string? Description { get; set; }
    public string? UnlockCondition { get; set; }
    public bool Status { get; set; }
}

public partial class AllAchievements
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    public string? Description { get; set; }
    public string? UnlockCondition { get; set; }
    public bool Status { get; set; }
    public string? UnlockReward { get; set; }
    public int UnlockValue { get; set; }
    /// <summary>
    /// Marks which kind of achievement the row is, since both kinds share this one shape.
    /// </summary>
    public bool Global { get; set; }
}

public partial class PlayerStatsTable
{
    public string StatName { get; set; } = "";
    public long Value { get; set; }
}

public partial class CareerLevels
{
    public int Id { get; set; }
    public string CareerType { get; set; } = "";
    public string? CurrentLevel { get; set; }
    public string? CurrentTrendName { get; set; }
    public int Popularity { get; set; }
    public int Weeks { get; set; }
    public int LevelValue { get; set; } = 1;
    public int WeeksDown { get; set; }
    public int PopularityDown { get; set; }
    /// <summary>
    /// Starts at -1, so a fresh row differs from one last counted at 0.
    /// </summary>
    public int LastCounted { get; set; } = -1;
}
