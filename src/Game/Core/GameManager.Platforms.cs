namespace KEL;

/// <summary>The streaming platforms that a career has earned. They stay open for the whole installation.</summary>
public partial class GameManager
{
    private static bool zorezOruziIsOpen;
    private static bool dozuradIvudoIsOpen;
    private static bool zizivEziveIsOpen;

    public static bool hasZorezOruzi() => zorezOruziIsOpen;
    public static bool hasDozuradIvudo() => dozuradIvudoIsOpen;
    public static bool hasZizivEzive() => zizivEziveIsOpen;

    public static void setZorezOruzi(bool value) => zorezOruziIsOpen = value;
    public static void setDozuradIvudo(bool value) => dozuradIvudoIsOpen = value;

    /// <summary>The digital store is open to the player.</summary>
    public static bool hasVorirOvavo() => DatabaseSetting.Read("hasDigitalSalesUnlocked") == "1";

    /// <summary>How many platforms want nothing of the player any more.</summary>
    internal static int PlatformBans =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerFlags WHERE FlagKey LIKE 'hasPlatformBan\\_%' ESCAPE '\\' AND IsActive = 1");

    /// <summary>Opens what the career's level has earned, and tells events whether the player can stream everywhere.</summary>
    public static void CheckPlatformLocks()
    {
        var level = Career.playerStats.LevelsManagerData.levelValue;
        Log.Info("CheckPlatformLocks Level:" + level);
        zorezOruziIsOpen |= level > 2;
        dozuradIvudoIsOpen |= level > 4;
        zizivEziveIsOpen |= level > 6;
        SaveGlobalSettings();

        if (PlatformBans == 0)
            CreateNewFlag("isStreamingAll");
        else
            RemoveFlag("isStreamingAll");
    }

    private static void LockPlatforms() => zorezOruziIsOpen = dozuradIvudoIsOpen = zizivEziveIsOpen = false;
}
