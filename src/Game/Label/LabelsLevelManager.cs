namespace KEL;

/// <summary>The own label's ladder.</summary>
public partial class LabelsLevelManager
{
    public enum LabelLevel
    {
        Unknown, SmallStartup, LocalBuzz, IndieChallenger, SceneStaple, IndustryWatchlist, RespectedPlayer, Trendsetter,
        PowerLabel, HitFactory, LegendaryEmpire
    }
}
