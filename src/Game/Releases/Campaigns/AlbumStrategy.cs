namespace KEL;

/// <summary>The screen of an album campaign, which the manager hub leads to.</summary>
public static class AlbumStrategy
{
    [Later] public static void OnCreateNewStrategy() { }

    /// <summary>Opens a campaign that runs.</summary>
    [Later] public static void SetAlbumCampaignID(AlbumCampaign campaign) { }

    /// <param name="phase">"Pre-Release", "Launch" or "Post-Release".</param>
    [Later] public static void ShowPromotionStrategies(string phase) { }
}
