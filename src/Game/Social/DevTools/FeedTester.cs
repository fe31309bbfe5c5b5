namespace KEL;

/// <summary>Fills the feed, bans the player from it, and opens it as it was shown before.</summary>
public sealed class FeedTester : DeveloperTool
{
    /// <summary>Below which the feed's service lies; empty where the game writes the posts itself.</summary>
    public string ServiceAddress { get => VedizaTurnService.Instance.baseUrl; set => VedizaTurnService.Instance.baseUrl = value; }

    public void OlderFeed() => UIMaster.ShowVedizaModal();
    public void FeedWithPages() => UIMaster.ShowVedizav2();
    public void TalkAboutTheWeek() => LocalFeed.WriteWeek();
    public void AskTheServiceAgain() => VedizaTurnService.Instance.PostGenerateVedizaTurn();
    public void Ban() => PublicOpinionsManager.AddOpinion(new DesperateOpinion());
}
