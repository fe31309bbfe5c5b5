namespace KEL;

public partial class MainViewModel
{
    /// <summary>Asks the player what they think of the game.</summary>
    [Later] public void ShowAndroidReviewPromptDialog() { }
}
