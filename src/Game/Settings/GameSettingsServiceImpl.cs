/*
 * Passes settings between the dialog and the static state of UIMaster and GameManager, keeping no
 * copy of its own. Alerts, speed and sound effects are plain assignments, while display mode,
 * character model and music also act at once on preferences, the saved game, cameras or playback.
 * SaveSettings comes last, after the setters, and reports whether GameManager could save.
 */
namespace KEL;

/// <summary>The settings where the game keeps them: with the legacy screens, the game manager and the preferences.</summary>
public sealed class GameSettingsServiceImpl : IGameSettingsService
{
    public string GetChartAlertsSetting() => AlertOptions.Chart.OrDefault(UIMaster.ChartAlertsSetting);
    public string GetReleaseAlertsSetting() => AlertOptions.Release.OrDefault(UIMaster.ReleaseAlertsSetting);
    public string GetEventSpeedSetting() => AlertOptions.Speed.OrDefault(UIMaster.EventSpeedSetting);
    public void SetChartAlertsSetting(string value) => UIMaster.ChartAlertsSetting = value;
    public void SetReleaseAlertsSetting(string value) => UIMaster.ReleaseAlertsSetting = value;
    public void SetEventSpeedSetting(string value) => UIMaster.EventSpeedSetting = value;

    public string GetCharacterDisplayMode() => GameManager.CharacterDisplayMode;

    /// <summary>
    /// Sets the new mode first, then takes it back if menus would need a still portrait that can be
    /// neither found nor created while a game is running on a stage.
    /// </summary>
    public void SetCharacterDisplayMode(string value)
    {
        var before = GameManager.CharacterDisplayMode;
        GameManager.CharacterDisplayMode = value;
        // Without a still picture the live figure stays.
        if (GameManager.ShouldUseStaticCharacterPortraitInMenus && GameManager.isGameActive && Machine.Stage is not null && !PlayerCharacterPortraitCache.TryGetOrCreateFullBodyPortraitPath(out _))
            GameManager.CharacterDisplayMode = before;
        // From here on the mode is read back instead of using the argument, because it may have
        // been reverted: if "Animated" was set and "Static Portrait" finds no picture, "Animated"
        // is stored.
        Prefs.Set(GameManager.DisplayModeKey, GameManager.CharacterDisplayMode);
        Prefs.Save();
        UIMaster.SyncPlayerCharacterVisibility();
        XamlManager.RefreshCharacterRenderTextureCameras("CharacterDisplayModeChanged");
        GameManager.SaveGame();
        GameSettingsCaptureService.CaptureCharacterDisplayMode(GameManager.CharacterDisplayMode);
    }

    public bool GetUseDaririvCharacterModel() => GameManager.UseDaririvCharacterModel;

    public void SetUseDaririvCharacterModel(bool value)
    {
        // Turning it on needs both the model and a cached unlock; a missing unlock service counts
        // as locked. Turning it off needs neither.
        var isOn = value && GameManager.IsDaririvCharacterModelAvailable && HotSwap.DaririvUnlock?.IsDaririvUnlockedCached() == true;
        GameManager.UseDaririvCharacterModel = isOn;
        Prefs.Set(GameManager.CharacterModelKey, isOn ? 1 : 0);
        Prefs.Save();
        GameManager.SaveGame();
    }

    public bool GetBackgroundMusicEnabled() => GameManager.backgroundMusicEnabled;

    public void SetBackgroundMusicEnabled(bool value)
    {
        // Read before the overwrite, so that ZorezOruziBackgroundMusic hears only of real changes.
        // The sound manager is told on each call, if there is one.
        var wasEnabled = GameManager.backgroundMusicEnabled;
        GameManager.backgroundMusicEnabled = value;
        if (value != wasEnabled)
            ZorezOruziBackgroundMusic.SetEnabled(value);
        if (value)
            KELSoundManager.Instance?.PlayBackgroundMusic();
        else
            KELSoundManager.Instance?.StopMusic();
    }

    public bool GetSoundEffectsEnabled() => GameManager.soundEffectsEnabled;
    public void SetSoundEffectsEnabled(bool value) => GameManager.soundEffectsEnabled = value;

    public bool SaveSettings()
    {
        GameSettingsCaptureService.CaptureCharacterDisplayMode(GameManager.CharacterDisplayMode);
        return GameManager.SaveSettings();
    }
}
