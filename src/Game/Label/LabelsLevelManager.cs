namespace KEL;

/// <summary>The own label's ladder. Its state lives in the career's counters, so that it is saved with them.</summary>
public sealed partial class LabelsLevelManager
{
    public enum LabelLevel
    {
        Unknown, SmallStartup, LocalBuzz, IndieChallenger, SceneStaple, IndustryWatchlist, RespectedPlayer, Trendsetter,
        PowerLabel, HitFactory, LegendaryEmpire
    }

    private LabelsLevelManager() { }

    public static LabelsLevelManager instance { get; } = new();

    private static LabelsLevelManagerData Data => AchievementManager.playerStats.LabelsLevelManagerData;

    public LabelLevel CurrentLevel { get => Data.currentLevel; set => Data.currentLevel = value; }
    public int LevelValue { get => Data.levelValue; set => Data.levelValue = value; }
    public int Reputation { get => Data.reputation; set => Data.reputation = value; }

    /// <summary>Weeks since the last change in which the label had its level's reputation; not necessarily in a row.</summary>
    public int Weeks { get => Data.weeks; set => Data.weeks = value; }

    [Later] public void ReputationCheck() { }
    [Later] public bool UpdateLevel(out int previousLevelNumber, out int currentLevelNumber, out string currentLevelName)
    {
        (previousLevelNumber, currentLevelNumber, currentLevelName) = (LevelValue, LevelValue, "");
        return false;
    }
}
