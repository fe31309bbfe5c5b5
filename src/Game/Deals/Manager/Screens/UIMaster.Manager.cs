namespace KEL;

public partial class UIMaster
{
    /// <summary>The same people as the contacts, in plain lists; for developers.</summary>
    public static void ShowRelationshipsModal() => Shell.Open<RelationshipsUI>();
    public static void ShowMarketAnalysis() => Shell.Open<MarketAnalysisUI>(setUp: screen => screen.GetReleases());
}

public static partial class Show
{
    public static void ShowManagerHub() => ShowManagerHub("Dashboard");

    /// <summary>Nobody is there to visit before somebody is hired.</summary>
    public static void ShowManagerHub(string tab)
    {
        if (!Attributes.hasManager())
        {
            UIMaster.ResumeGame();
            return;
        }
        UIMaster.PauseGame();
        Shell.Open<ManagerHub>(setUp: hub => hub.SelectDefaultTab(tab));
    }
}
