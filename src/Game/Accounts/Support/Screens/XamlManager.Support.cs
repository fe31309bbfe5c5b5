namespace KEL;

public partial class XamlManager
{
    public static void NavigateToCommunity() => Shell.Open(new CommunityViewModel());
    public static void ShowBugReportDialog() => Shell.Open(main => new BugReportViewModel(main));
    public static void ShowSupportPortalScreen() => Shell.Open(new SupportPortalViewModel());
}

public partial class MainViewModel
{
    /// <summary>Asks the player what they think of the game.</summary>
    public void ShowAndroidReviewPromptDialog() => Shell.Ask(() => new AndroidReviewPromptViewModel(this), "Rating");
}
