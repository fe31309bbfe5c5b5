/*
 * Deletes the running career's slot: the slot is fixed from savefileNum before the menu takes
 * over, isGameActive is cleared so that SaveGame and SaveNow write nothing more, and the slots are
 * checked again even when a file error stops the deletion.
 */
namespace KEL;

/// <summary>The player gives up a career for good.</summary>
public partial class GameManager
{
    public static void DeleteCareer()
    {
        var slot = new SaveSlot(savefileNum);
        isGameActive = false;
        ReturnToMainMenu();
        try
        {
            slot.Delete();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error("[GameManager] The career could not be deleted: " + failure.Message);
            UIMaster.ShowPopup("Error", "The saved game could not be deleted.\n" + failure.Message);
        }
        CheckSavedGames();
    }
}
