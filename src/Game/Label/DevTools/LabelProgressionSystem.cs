namespace KEL;

/// <summary>The experience that each level of the own label stands for.</summary>
public static class LabelProgressionSystem
{
    private static readonly int[] _levelXPRequirements = [0, 670, 1_675, 3_350, 5_360, 8_040, 11_390, 15_410, 20_100, 26_800];

    public static int CalculateLevel(int totalXP) => Math.Max(1, _levelXPRequirements.Count(needed => needed <= totalXP));

    /// <summary>What the level after this one needs in total; the last level's own where there is none.</summary>
    public static int GetXPForNextLevel(int currentLevel) => _levelXPRequirements[Math.Min(currentLevel, _levelXPRequirements.Length - 1)];
}
