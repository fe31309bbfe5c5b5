/*
 * Holds one switch that is kept in the preferences as 1 or 0. It is read when the class is
 * initialised, and a set that changes it is saved and logged at once.
 */
namespace KEL;

/// <summary>Whether loading a look tells every step in the log.</summary>
public static class CharacterLoadLog
{
    private const string Key = "KEL.VerboseCharacterLoadLogging";

    public static bool Verbose
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Prefs.Set(Key, value ? 1 : 0);
            Prefs.Save();
            Log.Info($"[CharacterLoadLog] Verbose character load logging {(value ? "enabled" : "disabled")}.");
        }
    } = ReadInitialVerbose();

    public static bool ReadInitialVerbose() => Prefs.Int(Key, 0) == 1;
}
