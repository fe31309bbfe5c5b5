namespace KEL;

/// <summary>The way back to the main menu.</summary>
public partial class GameManager
{
    /// <summary>Saves the running career and goes back to the slots. A career that can't be saved stays open.</summary>
    public static void ReturnToMainMenu()
    {
        if (isGameActive && !TrySave())
            return;
        try
        {
            savefileNum = 0;
            isGameActive = false;
            LeaveCareer();
            Attributes.resetGame();
            OpenTemplate();
            Views.Hide("Main", "Points");
            Views.Hide("Main", "CharacterCreation");
            new ScreenTransition("Home", "MainMenu").TransitionScreens();
            UIMaster.showGameViewActive();
            CheckSavedGames();
        }
        finally
        {
            currentState = State.Running;
        }
    }
}
