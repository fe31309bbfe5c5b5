namespace KEL;

/// <summary>Services for screens that don't know who offers them. A slot that nobody filled is empty.</summary>
public static class HotSwap
{
    public static IGameSettingsService? GameSettings { get; private set; }
    public static IDaririvUnlockService? DaririvUnlock { get; private set; }

    public static void Set(IGameSettingsService? service) => GameSettings = service;
    public static void Set(IDaririvUnlockService? service) => DaririvUnlock = service;
}

/// <summary>Settings of the installation. What is set counts at once and lasts from <see cref="SaveSettings"/> on.</summary>
public interface IGameSettingsService
{
    string GetChartAlertsSetting();
    string GetReleaseAlertsSetting();
    string GetEventSpeedSetting();
    void SetChartAlertsSetting(string value);
    void SetReleaseAlertsSetting(string value);
    void SetEventSpeedSetting(string value);
    string GetCharacterDisplayMode();
    void SetCharacterDisplayMode(string value);
    bool GetUseDaririvCharacterModel();
    void SetUseDaririvCharacterModel(bool value);
    bool GetBackgroundMusicEnabled();
    void SetBackgroundMusicEnabled(bool value);
    bool GetSoundEffectsEnabled();
    void SetSoundEffectsEnabled(bool value);
    bool SaveSettings();
}

/// <summary>Whether the player has earned the alternative character model.</summary>
public interface IDaririvUnlockService
{
    bool IsDaririvUnlockedCached();
    void SetDaririvUnlockedCached(bool value);
    void RefreshDaririvUnlockStatus(Action<bool>? onComplete);
    void ClearCache();
}
