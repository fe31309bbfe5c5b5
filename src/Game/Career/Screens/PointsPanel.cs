namespace KEL;

/// <summary>The player's skill points and skills.</summary>
public partial class PointsPanel : SceneComponent
{
    private const int SkillsOfAll = 10;

    public static int pointsLeft { get => GameManager.Career.skillPoints; set => GameManager.Career.skillPoints = value; }

    /// <summary>The number of skills that the player has: one more with an instrument.</summary>
    public static int totalSkills => SkillsOfAll + (HasInstrument(JobRow(Attributes.job)) ? 1 : 0);

    internal static Jobs? JobRow(string? job) => Catalogue.QueryFirstRecord<Jobs>("SELECT * FROM jobs WHERE Job = ? LIMIT 1", job);

    internal static bool HasInstrument(Jobs? job) => !string.IsNullOrEmpty(job?.Instrument);
}
