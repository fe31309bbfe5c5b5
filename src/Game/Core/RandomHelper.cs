namespace KEL;

public static class RandomHelper
{
    private const int Parts = 1_000_000;

    /// <param name="caughtChance">From 0, never, to 1, always.</param>
    public static bool CheckCaughtChance(float caughtChance) => Rand.Int(0, Parts) < caughtChance * Parts;
}
