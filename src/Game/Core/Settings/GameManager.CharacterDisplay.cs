namespace KEL;

/// <summary>Whether menus show the player's character live or as a picture.</summary>
public partial class GameManager
{
    public static void SetCharacterDisplayMode(string value)
    {
        CharacterDisplayMode = value;
        Prefs.Set(DisplayModeKey, CharacterDisplayMode);
        Prefs.Save();
        XamlManager.RefreshCharacterRenderTextureCameras("CharacterDisplayModeChanged");
        if (isGameActive) SaveGame();
    }
}
