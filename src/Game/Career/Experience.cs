namespace KEL;

/// <summary>The points by which skills are raised. Players read "XP".</summary>
public static class Experience
{
    /// <summary>Earned, and not spent yet.</summary>
    public static int Left { get => GameManager.Career.skillPoints; set => GameManager.Career.skillPoints = value; }
}
