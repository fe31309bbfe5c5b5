/*
 * Decides by the game week which uploads are due and passes them to InTurn. That starts an upload
 * at once if the slot is free, and otherwise queues it in due, which EndUpload empties.
 */
namespace KEL;

public static partial class SalesUploader
{
    /// <summary>
    /// In week 52 sales, band and appearance are all due, as 52 divides by 4 and by 26. In week 20
    /// sales and band are due, and the appearance only if it was never uploaded.
    /// </summary>
    private const int SalesWeeks = 4, AppearanceWeeks = 26, FirstAppearanceWeek = 13;

    /// <summary>Starts what is due this week, one after the other.</summary>
    public static void UploadResults()
    {
        if (GameManager.week % SalesWeeks == 0)
        {
            if (GameManagerAdvancedSettings.ChartUpdateFrequencyWeeks > 0)
                InTurn(UploadSales);
            InTurn(UploadBandData);
        }
        var stats = AchievementManager.playerStats;
        if (GameManager.week % AppearanceWeeks != 0 && (stats.hasUploadedAvatar || GameManager.week < FirstAppearanceWeek))
            return;
        if (!CloudAuthManager.Instance.IsLoggedIn)
            return;
        InTurn(() => _ = UploadArtistAppearanceAsync(BuildActiveArtistAppearance(Attributes.gameID, GameManager.bandName, PlayersArtist, 1),
            includeAvatarMedia: false));
        if (!stats.hasUploadedAvatarMedia)
            InTurn(() => _ = UploadAvatarMediaBackupAsync(includeFullBodyRender: true, includeProfilePhoto: true));
    }

    public static void UploadDueCharts()
    {
        if (GameManagerAdvancedSettings.ShouldUploadChartAnalytics(GameManager.week))
            InTurn(UploadCharts);
    }

    /// <summary>What waits already sends all there is when its turn comes.</summary>
    private static void InTurn(Action upload)
    {
        // Contains compares delegates, so the same method waits only once however often it is
        // asked for.
        if (!isUploading)
            upload();
        else if (!due.Contains(upload))
            due.Enqueue(upload);
    }
}
