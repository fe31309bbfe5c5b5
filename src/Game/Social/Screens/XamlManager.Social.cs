namespace KEL;

public partial class XamlManager
{
    /// <summary>Who is banned from the feed only reads how long that lasts.</summary>
    public static void NavigateToVedizaHome()
    {
        if (PublicOpinionsManager.opinionData.VedizaBan)
        {
            UIMaster.ShowVedizaBan();
            return;
        }
        VedizaMessages.newMessages = 0;
        GoalsManager.MarkGoalAsCompleted("BrowseVediza");
        Shell.Open(main => new VedizaHomeViewModel(main));
    }
}

public partial class MainViewModel
{
    public void NavigateToVedizaHome() => XamlManager.NavigateToVedizaHome();

    public void NavigateToVedizaComments(VedizaPostViewModel post) => Shell.Open(new VedizaCommentsViewModel(this, post));

    /// <summary>The player's own page.</summary>
    [Later] public void NavigateToVedizaProfile(object? existingProfileViewModel) { }

    [Later] public void NavigateToVedizaNewPost() { }
}
