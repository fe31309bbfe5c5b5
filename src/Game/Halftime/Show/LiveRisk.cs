namespace KEL;

/// <summary>What a halftime show's preparation does behind the scenes: the crowd's drift in every act, and risks that backfire.</summary>
internal static class LiveRisk
{
    /// <param name="guests">None when the artist plays alone.</param>
    public static int Drift(int setlist, int? guests, int risk, int actIndex, string? actType)
    {
        var drift = Quality(setlist) + (guests is { } score ? Quality(score)
            : string.Equals(actType, "SoloSpotlight", StringComparison.OrdinalIgnoreCase) ? -2
            : 0);
        if (risk > 0)
            drift -= Math.Min(Round(risk * 0.08), 3);
        else
            drift += Math.Min(Round(-risk * 0.06), 2);
        if (setlist < 72 && actIndex > 2)
            drift--;
        return Math.Clamp(drift, -6, 3);
    }

    /// <param name="piledUp">The risk of the show's earlier decisions.</param>
    /// <returns>In percent.</returns>
    public static int Chance(int choiceRisk, int setlist, int? guests, int risk, int piledUp) => choiceRisk <= 0 ? 0 : Math.Clamp(
        Math.Max(risk, 0) + choiceRisk * 8 + Round(Math.Max(55 - (guests ?? 55), 0) * 0.25)
            + Round(Math.Max(55 - setlist, 0) * 0.35) + Math.Max(piledUp, 0) * 2 + 10, 0, 85);

    /// <returns>What it costs with the crowd, 0 when it goes well.</returns>
    public static int Backfire(int choiceRisk, int chance)
    {
        if (choiceRisk <= 0 || Rand.Int(0, 100) >= chance)
            return 0;
        var low = Math.Max(Round(choiceRisk * 0.45), 2);
        var high = Math.Max(choiceRisk + 4, low + 1);
        return Math.Clamp(Rand.Int(low, high + 1), 2, 14);
    }

    private static int Quality(int score) => score switch { < 45 => -2, < 58 => -1, > 77 => 1, _ => 0 };
    private static int Round(double value) => (int)Math.Round(value);
}
