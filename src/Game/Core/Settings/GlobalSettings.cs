/*
 * Carries the settings between GameManager and the sealed file: createSettingsObject fills a new
 * object for each save, and ApplySettings copies a loaded one back into the game's own state. The
 * initial values stand for whatever the reader leaves unset, so a property added later should
 * start with the value that suits an older file.
 */
namespace KEL;

/// <summary>What belongs to the installation and not to a career, as "Settings.kel" holds it.</summary>
public sealed class GlobalSettings
{
    public bool isFirstTimeWithUpdate { get; set; } = true;
    public int hasRatedGame { get; set; }
    public string uniqueID { get; set; } = "";
    public string AnonUsername { get; set; } = "";
    public string LastKnownUser { get; set; } = "";
    public bool DarkMode { get; set; } = true;
    public bool VedizaDarkMode { get; set; }
    public string ReleaseAlertsSetting { get; set; } = "";
    public string ChartAlertsSetting { get; set; } = "";
    public string EventSpeedSetting { get; set; } = "";
    public int GameSessions { get; set; }
    public bool AskedforReview { get; set; }
    public bool hasZizivEzive { get; set; }
    public bool hasDozuradIvudo { get; set; }
    public bool hasZorezOruzi { get; set; }
    public bool UseDaririvCharacterModel { get; set; }
    public bool BackgroundMusicEnabled { get; set; } = true;
    public bool SoundEffectsEnabled { get; set; } = true;
    /// <summary>
    /// Shares its default with the fallback in LoadGlobalSettings.
    /// </summary>
    public string CharacterDisplayMode { get; set; } = GameManager.CharacterDisplayModeAuto;
}
