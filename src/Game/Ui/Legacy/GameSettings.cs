/*
 * Asks before leaving for the main menu, and only a yes calls ExitMainMenuConfirmed; while the
 * game is in its Loading state, the request ends in a notice to wait.
 */
namespace KEL;

/// <summary>The settings tab of the legacy home screen.</summary>
public partial class GameSettings : SceneComponent
{
    public void ExitMainMenu()
    {
        if (GameManager.currentState == GameManager.State.Loading)
        {
            UIMaster.ShowPopupNoPause("Main Menu", "Please wait until the days have passed.");
            return;
        }
        UIMaster.ShowPopupTwoButtonsHome("Main Menu", "Are you sure that you wish to exit to the main menu?", new UiEvent(ExitMainMenuConfirmed), new UiEvent());
    }

    public void ExitMainMenuConfirmed() => GameManager.ReturnToMainMenu();
}
