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
        LocalFeed.CatchUp();
        VedizaMessages.newMessages = 0;
        GoalsManager.MarkGoalAsCompleted("BrowseVediza");
        Shell.Open(main => new VedizaHomeViewModel(main));
    }
}
