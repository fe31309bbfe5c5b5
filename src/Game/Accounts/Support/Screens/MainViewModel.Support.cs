namespace KEL;

public partial class MainViewModel
{
    /// <summary>Asks the player what they think of the game.</summary>
    public void ShowAndroidReviewPromptDialog() => Shell.Ask(() => new AndroidReviewPromptViewModel(this), "Rating");
}
