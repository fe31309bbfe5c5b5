namespace KEL;

public static partial class SalesUploader
{
    private const int SalesWeeks = 4, AppearanceWeeks = 26, FirstAppearanceWeek = 13;

    /// <summary>Starts what is due this week. Only the first upload of a week gets through, the others come with a later one.</summary>
    public static void UploadResults()
    {
        if (GameManager.week % SalesWeeks == 0)
        {
            UploadSales();
            UploadBandData();
        }
        var stats = AchievementManager.playerStats;
        if (GameManager.week % AppearanceWeeks != 0 && (stats.hasUploadedAvatar || GameManager.week < FirstAppearanceWeek)) return;
        if (!CloudAuthManager.Instance.IsLoggedIn) return;
        _ = UploadArtistAppearanceAsync(BuildActiveArtistAppearance(Attributes.gameID, GameManager.bandName, PlayersArtist, 1), includeAvatarMedia: false);
        if (!stats.hasUploadedAvatarMedia) _ = UploadAvatarMediaBackupAsync(includeFullBodyRender: true, includeProfilePhoto: true);
    }

    /// <summary>Charts that are due in a week with other uploads go after them, or they never would.</summary>
    public static void UploadDueCharts()
    {
        if (!GameManagerAdvancedSettings.ShouldUploadChartAnalytics(GameManager.week)) return;
        if (isUploading) chartsAreDue = true;
        else UploadCharts();
    }
}
