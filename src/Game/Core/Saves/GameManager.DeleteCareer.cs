namespace KEL;

/// <summary>The player gives up a career for good.</summary>
public partial class GameManager
{
    public static void DeleteCareer()
    {
        var slot = new SaveSlot(savefileNum);
        isGameActive = false;
        ReturnToMainMenu();
        slot.Delete();
        CheckSavedGames();
    }
}
