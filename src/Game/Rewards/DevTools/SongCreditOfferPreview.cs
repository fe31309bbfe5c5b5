namespace KEL;

/// <summary>Shows the offer of a song credit where there are no videos.</summary>
public sealed class SongCreditOfferPreview : DeveloperTool
{
    public void ShowEditorOfferPreview() => XamlManager.MainViewModel?.ShowSongCreditRewardDialog("Watch an ad to earn 1 Song Credit",
        "Editor preview only.\n2 of 3 completed\nNo ad will play and no credits will be granted.",
        () => Log.Info("[SongCreditRewards] editor_preview=no_ad_no_reward"));
}
