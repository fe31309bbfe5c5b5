namespace KEL;

/// <summary>What a label expects of the player.</summary>
public static partial class GoalsManager
{
    [Later] public static void CreateMandates() { }
    [Later] public static void CheckGoals() { }
}
