namespace KEL;

/// <summary>Decides when players are asked what they think of the game: at its first start, or after the tenth; once.</summary>
public static class ReviewPromptManager
{
    private const int EnoughSessions = 10;

    /// <summary>Without accounts nobody would hear the answer.</summary>
    public static bool ShouldAskForReviewAfterLoad() =>
        CloudAuthManager.CanSignIn && !GameManager.AskedforReview && GameManager.GameSessions is 1 or > EnoughSessions;

    public static void AskForReviewAfterLoad()
    {
        if (!ShouldAskForReviewAfterLoad() || XamlManager.MainViewModel is not { } main)
            return;
        Log.Info(GameManager.GameSessions == 1 ? "Asking for Review" : "Asking for Review - 10 Sessions");
        main.ShowAndroidReviewPromptDialog();
        GameManager.AskedforReview = true;
        GameManager.SaveGlobalSettings();
    }

    /// <summary>Leads to the game's page in the store.</summary>
    /// <returns>Whether there is one.</returns>
    public static bool RequestReviewFlow()
    {
        var page = CommunityAddresses.Current.storePage;
        if (page != "")
            CommunityViewModel.Open(page);
        return page != "";
    }
}
