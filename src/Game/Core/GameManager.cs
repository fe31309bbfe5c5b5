namespace KEL;

/// <summary>The hub of the running game: one component that boots it and lives as long as the process.</summary>
public partial class GameManager : SceneComponent
{
    public enum State { Loading, Running, Paused, Quitting, LoadingSave }

    public const string CharacterDisplayModeAuto = "Auto";
    public const string CharacterDisplayModeAnimated = "Animated";
    public const string CharacterDisplayModeStaticPortrait = "Static Portrait";
    public const string SettingsFilename = "Settings.kel";
    public const string SettingsEverSavedKey = "Settings.EverSaved";

    public static GameManager? instance { get => field.OrNone(); set; }

    public static State currentState { get; set; }
    public static State previousState { get; set; }

    public static Item? _Item { get => field.OrNone(); set; }

    public static bool ShouldUseStaticCharacterPortraitInMenus => CharacterDisplayMode == CharacterDisplayModeStaticPortrait;

    /// <summary>This build has no alternative character model, so the switch stays off.</summary>
    public static bool IsDaririvCharacterModelAvailable => false;

    public static bool UseDaririvCharacterModel { get; set => field = value && IsDaririvCharacterModelAvailable; }

    /// <summary>A career is loaded and playable.</summary>
    public static bool isGameActive { get; set; }

    public static int GameSessions { get; set; }
    public static bool AskedforReview { get; set; }

    public static string NormalizeCharacterDisplayMode(string? mode)
    {
        if (string.Equals(mode, CharacterDisplayModeAnimated, StringComparison.OrdinalIgnoreCase))
            return CharacterDisplayModeAnimated;
        if (string.Equals(mode, CharacterDisplayModeStaticPortrait, StringComparison.OrdinalIgnoreCase))
            return CharacterDisplayModeStaticPortrait;
        return CharacterDisplayModeAuto;
    }
}
