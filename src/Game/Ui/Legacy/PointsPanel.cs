namespace KEL;

/// <summary>The player's skill points and skills.</summary>
public partial class PointsPanel : SceneComponent
{
    public static int pointsLeft { get; set; }

    /// <summary>The number of skills that the player has.</summary>
    [Later] public static int totalSkills => 10;
}
