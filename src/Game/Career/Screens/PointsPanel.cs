namespace KEL;

/// <summary>The player's skill points and skills.</summary>
public partial class PointsPanel : SceneComponent
{
    private const int SkillsOfAll = 10;

    public static int pointsLeft { get => Experience.Left; set => Experience.Left = value; }

    /// <summary>The number of skills that the player has: one more with an instrument.</summary>
    public static int totalSkills => SkillsOfAll + (HasInstrument(Jobs.Find(Attributes.job)) ? 1 : 0);

    internal static bool HasInstrument(Jobs? job) => !string.IsNullOrEmpty(job?.Instrument);
}
