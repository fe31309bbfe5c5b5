/*
 * Keeps the installation's settings in a sealed JSON file and mirrors a few facts about it in
 * Prefs. Loading ends in one of three ways: the file is applied, it is marked unreadable and left
 * alone, or the game starts without one. settingsFileUnreadable carries that result to
 * SaveGlobalSettings, which refuses to write while it is set, so loading has to come before the
 * first save. The Prefs marks outlast the run and let the next start tell a lost file from a first
 * start.
 */
namespace KEL;

/// <summary>The settings file. One that exists and can't be read is never overwritten in the same run.</summary>
public partial class GameManager
{
    internal const string DisplayModeKey = "CharacterDisplayMode";
    internal const string CharacterModelKey = "UseDaririvCharacterModel";
    private const string SettingsUnreadableKey = "Settings.Unreadable";
    private const string SettingsPasswordEnding = "-kel1";

    private static string SettingsFile => $"{Folders.Data}/{SettingsFilename}";
    /// <summary>
    /// Reading and writing both take the password from here. If either part changes, files sealed
    /// before no longer open and loading treats them as unreadable.
    /// </summary>
    private static string SettingsPassword => tSessionData.Replace("\"", "") + SettingsPasswordEnding;

    public static bool isFirstTimeWithUpdate { get; set; } = true;

    public static void LoadGlobalSettings()
    {
        var settings = SafeFile.Read(SettingsFile, text => SealedJson.Read<GlobalSettings>(text, SettingsPassword));
        // The mark in Prefs comes from an earlier run, since this run's own failure would have set
        // settingsFileUnreadable. So the first failed start keeps the file, and the second moves
        // it away and falls through to the branch for a missing file.
        if (settings is null && !settingsFileUnreadable && Prefs.Has(SettingsUnreadableKey))
            PutSettingsAside();
        if (settings is not null)
        {
            ApplySettings(settings);
            settingsFileUnreadable = false;
            MarkSettingsFilePresent();
            Log.Info("[GameManager] Settings loaded");
        }
        else if (SettingsFileWasWrittenBefore())
        {
            // Also reached when the file is gone but Prefs remembers a save.
            settingsFileUnreadable = true;
            Log.Error("Settings file exists but could not be read - preserving it and suppressing settings writes for this session.");
            Prefs.Set(SettingsUnreadableKey, 1);
            Prefs.Save();
        }
        else
        {
            Log.Warn("Settings file not found or invalid.");
            settingsFileUnreadable = false;
            LockPlatforms();
        }
        // SetCharacterDisplayMode writes this preference at once but not the settings file, so
        // outside a career the preference wins over the value just applied. It also counts when no
        // settings could be read.
        if (!isGameActive && Prefs.Has(DisplayModeKey))
            CharacterDisplayMode = Prefs.Text(DisplayModeKey, CharacterDisplayModeAuto);
    }

    /// <returns>Whether they will be there at the next start.</returns>
    public static bool SaveGlobalSettings()
    {
        if (settingsFileUnreadable)
        {
            Log.Error("Skipping settings write: the existing settings file could not be read this session.");
            return false;
        }
        try
        {
            // The file goes first: if writing it throws, the preferences below keep their old
            // values and the method returns false.
            SafeFile.Write(SettingsFile, SealedJson.Write(createSettingsObject(), SettingsPassword));
            Prefs.Set(CharacterModelKey, 0);
            Prefs.Set(DisplayModeKey, CharacterDisplayMode);
            Prefs.Save();
            MarkSettingsFilePresent();
            Log.Info("[GameManager] Settings saved");
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error("[GameManager] The settings could not be saved: " + failure.Message);
            return false;
        }
    }

    public static bool SaveSettings() => SaveGlobalSettings();

    /// <summary>
    /// Either trace is enough: the preference still tells of a file that has vanished, and the file
    /// speaks for itself where the preference is missing.
    /// </summary>
    public static bool SettingsFileWasWrittenBefore() => Prefs.Int(SettingsEverSavedKey) == 1 || File.Exists(SettingsFile);

    public static void MarkSettingsFilePresent()
    {
        // Spares a write to Prefs when both marks already stand as they should.
        if (Prefs.Int(SettingsEverSavedKey) == 1 && !Prefs.Has(SettingsUnreadableKey))
            return;
        Prefs.Set(SettingsEverSavedKey, 1);
        Prefs.Delete(SettingsUnreadableKey);
        Prefs.Save();
    }

    /// <summary>A file that the start before couldn't read either: without a new one the player could never keep a setting again.</summary>
    private static void PutSettingsAside()
    {
        try
        {
            // Replaces an earlier ".damaged" copy, so just the latest one is kept.
            if (File.Exists(SettingsFile))
                File.Move(SettingsFile, SettingsFile + ".damaged", overwrite: true);
            SafeFile.Delete(SettingsFile);
            // Reached only once the file is out of the way. If moving or deleting throws, both
            // marks stay, and LoadGlobalSettings goes on to protect the file for this run.
            Prefs.Delete(SettingsEverSavedKey);
            Prefs.Delete(SettingsUnreadableKey);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[GameManager] The settings file can't be put aside: " + failure.Message);
        }
    }

    private static GlobalSettings createSettingsObject() => new()
    {
        isFirstTimeWithUpdate = isFirstTimeWithUpdate,
        hasRatedGame = hasRatedGame,
        uniqueID = Attributes.uniqueID,
        DarkMode = darkMode,
        VedizaDarkMode = UIMaster.VedizaDarkmode,
        ReleaseAlertsSetting = UIMaster.ReleaseAlertsSetting,
        ChartAlertsSetting = UIMaster.ChartAlertsSetting,
        EventSpeedSetting = UIMaster.EventSpeedSetting,
        GameSessions = GameSessions,
        AskedforReview = AskedforReview,
        hasZizivEzive = hasZizivEzive(),
        hasDozuradIvudo = hasDozuradIvudo(),
        hasZorezOruzi = hasZorezOruzi(),
        BackgroundMusicEnabled = backgroundMusicEnabled,
        SoundEffectsEnabled = soundEffectsEnabled,
        CharacterDisplayMode = CharacterDisplayMode,
    };

    /// <summary>
    /// Mirrors createSettingsObject: a setting that is to last needs a property in GlobalSettings
    /// and a line in both methods, or it falls back to its default after a restart.
    /// </summary>
    private static void ApplySettings(GlobalSettings settings)
    {
        darkMode = settings.DarkMode;
        UIMaster.VedizaDarkmode = settings.VedizaDarkMode;
        UIMaster.ReleaseAlertsSetting = settings.ReleaseAlertsSetting;
        UIMaster.ChartAlertsSetting = settings.ChartAlertsSetting;
        UIMaster.EventSpeedSetting = settings.EventSpeedSetting;
        GameSessions = settings.GameSessions;
        AskedforReview = settings.AskedforReview;
        hasRatedGame = settings.hasRatedGame;
        isFirstTimeWithUpdate = settings.isFirstTimeWithUpdate;
        setZorezOruzi(settings.hasZorezOruzi);
        setDozuradIvudo(settings.hasDozuradIvudo);
        zizivEziveIsOpen = settings.hasZizivEzive;
        Attributes.uniqueID = settings.uniqueID;
        backgroundMusicEnabled = settings.BackgroundMusicEnabled;
        soundEffectsEnabled = settings.SoundEffectsEnabled;
        // A running career keeps the display mode it has; the installation's value counts only
        // outside one.
        if (!isGameActive)
            CharacterDisplayMode = settings.CharacterDisplayMode;
    }
}
