namespace KEL;

public partial class UIMaster
{
    /// <summary>The dressing room of the running career, or the first looks of a new one.</summary>
    public static void OnShowCharacterScreen()
    {
        if (!XamlManager.TryShowMainWardrobeEditor(null) && !GameManager.isGameActive)
            CharacterScreen.instance?.newGame();
    }
}
