namespace KEL;

/// <summary>The player's band, also those who have left it, in careers from before names told where people come from: they keep their faces.</summary>
public static class EarlierFaces
{
    private const string Setting = "EarlierFaces";

    internal static void Keep() => Db.Execute("""
        INSERT OR REPLACE INTO DatabaseSettings (SettingName, SettingValue) SELECT ?, json_group_array(name) FROM (
            SELECT COALESCE(originalname, name) AS name FROM bandmembers UNION SELECT json_extract(value, '$.Name') FROM Sleeves, json_each(Lineup))
        """, Setting);

    /// <param name="name">The first that somebody had.</param>
    public static bool Has(string name) => GameManager.PlayerDataService is { IsOpen: true } career && career.ExecuteScalar<bool>(
        "SELECT EXISTS (SELECT 1 FROM DatabaseSettings, json_each(SettingValue) WHERE SettingName = ? AND value = ?)", Setting, name);
}
