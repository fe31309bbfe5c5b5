namespace KEL;

/// <summary>The player gives up a career for good.</summary>
public partial class GameManager
{
    public static void AskToDelete(string career, Action delete) =>
        Shell.Question("Delete Save?", $"Are you sure that you wish to delete your saved game \"{career}\"?", "Yes", "No", delete, isLoss: true);

    public static void DeleteCareer()
    {
        var number = savefileNum;
        isGameActive = false;
        ReturnToMainMenu();
        DeleteSlot(number);
    }

    /// <summary>Empties a slot of the main menu, whatever state its files are in.</summary>
    public static void DeleteSlot(int number)
    {
        var slot = new SaveSlot(number);
        ForgetBand(slot.GameId);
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
