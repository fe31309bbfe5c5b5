namespace KEL;

/// <summary>Lets parts of a week happen now, and moves the career's level.</summary>
public sealed class HubTester : DeveloperTool
{
    private const float FameOfLevel = 11;
    private const int WeeksForLevel = 4;

    public void RaiseLevel()
    {
        Attributes.AddToUSAPop(FameOfLevel);
        LevelsManager.Weeks = WeeksForLevel;
        UIMaster.updateHeaderUI();
    }

    public void LowerLevel()
    {
        Attributes.AddToUSAPop(-FameOfLevel);
        AchievementManager.playerStats.LevelsManagerData.weeksDown = WeeksForLevel;
        UIMaster.updateHeaderUI();
    }

    public void TestCalculateSales()
    {
        Releases.CalculateSalesv4();
        Releases.CalculateAlbumCharts120();
        Releases.CalculateSingleCharts120();
    }

    public void TestMultipleUpdates() => Releases.CalculateAlbumCharts120();
    public void CheckForNewTrend() => CareerTrendManager.CheckForNewTrend();
    public void CheckForInsights() => InsightService.CheckForInsights();
    public void PlaylistManagerTest() => PlaylistManager.GeneratePlaylists();
    public void UpdatePlaylist() => PlaylistManager.UpdatePlaylists(false, null);
}
