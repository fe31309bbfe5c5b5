/*
 * Holds the fixed table of productions and looks one up by its key, for ShowPreparation to store
 * and for ShowScore to start from.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>The ways of producing a show, the dearest first.</summary>
internal static class ShowProduction
{
    /// <summary>
    /// LeanPrep must stay last, since Find falls back to the last entry. Find hands out these very
    /// objects, so changing one would change it for everybody. On the base risk of 20 alone,
    /// LeanPrep makes 32, while LegacyProduction makes -5, which ShowScore raises to 5.
    /// </summary>
    private static readonly PreparationChoiceStats[] all =
    [
        new() { ChoiceKey = "LegacyProduction", RehearsalSpend = 100_000_000, CreativeDirectorHired = true, RiskModifier = -25, ReceptionModifier = 18 },
        new() { ChoiceKey = "BroadcastSpectacle", RehearsalSpend = 10_000_000, CreativeDirectorHired = true, RiskModifier = -18, ReceptionModifier = 12 },
        new() { ChoiceKey = "HeavyRehearsal", RehearsalSpend = 1_000_000, RiskModifier = -10, ReceptionModifier = 7 },
        new() { ChoiceKey = "CreativeDirector", RehearsalSpend = 500_000, CreativeDirectorHired = true, RiskModifier = -6, ReceptionModifier = 5 },
        new() { ChoiceKey = "LeanPrep", RiskModifier = 12, ReceptionModifier = -4 }
    ];

    /// <summary>Whoever hasn't chosen prepares leanly.</summary>
    public static PreparationChoiceStats Find(string? choice) => Array.Find(all, stats => Same(stats.ChoiceKey, choice)) ?? all[^1];
}
