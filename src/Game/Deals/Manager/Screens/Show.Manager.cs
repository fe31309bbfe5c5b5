namespace KEL;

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
