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

    /// <summary>A week of the market, without its days.</summary>
    public void TestCalculateSales() => Run(Item.EndOfWeekDbTask());

    public void CheckForNewTrend() => CareerTrendManager.CheckForNewTrend();
    public void CheckForInsights() => InsightService.CheckForInsights();
    public void PlaylistManagerTest() => PlaylistManager.GeneratePlaylists();
    public void UpdatePlaylist() => PlaylistManager.UpdatePlaylists(false, null);

    public void Relationships() => UIMaster.ShowRelationshipsModal();

    /// <summary>One more whom the player could hire.</summary>
    public void GenerateManager() => ManagerGenerator.GenerateManager();

    /// <summary>Lets go of the pictures and sounds that nobody uses.</summary>
    public void Unload() => Run(Assets.ReleaseUnused());
}
