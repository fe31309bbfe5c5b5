namespace KEL;

/// <summary>Where the player stands in the career that is played.</summary>
public static partial class LevelsManager
{
    /// <summary>Those behind the songs have ladders of their own; none for whoever is on stage.</summary>
    private static CareerLadder? SideCareer => AchievementManager.playerStats.CareerType switch
    {
        CareerKind.Songwriter => SongwriterLevelsManager.instance,
        CareerKind.Producer => ProducerLevelsManager.instance,
        _ => null
    };

    public static string StageOfCareer() => SideCareer is { } career ? career.GetLevelString() ?? "Unknown" : GetLevelString();

    /// <summary>The stage as a number.</summary>
    public static int LevelOfCareer => SideCareer?.levelValue ?? levelValue;

    /// <summary>How many of the ten steps to the top the player has taken.</summary>
    internal static int StepsOfCareer => Math.Clamp(LevelOfCareer, 1, 10);

    /// <summary>The stage above the player's; none at the top.</summary>
    internal static string? NextOfCareer => SideCareer is { } career ? career.GetNextLevelString()
        : RisesAbove is null ? null
        : NameOf(StageOf(CurrentLevel).RisesTo, Attributes.genre);

    /// <summary>The popularity that the next stage asks for; 0 at the top.</summary>
    internal static int NeededOfCareer => (SideCareer is { } career ? career.RiseAbove : RisesAbove) + 1 ?? 0;

    /// <summary>What it asks for beside that.</summary>
    internal static IEnumerable<DemandNow> DemandsOfCareer() => SideCareer?.Demands() ?? Demands();

    internal static float PopularityOfCareer => SideCareer?.ReturnPopularity() ?? ReturnPopularity();

    /// <summary>For how many weeks the player has been known well enough for the next stage.</summary>
    internal static int WeeksOfCareer => SideCareer?.weeks ?? Weeks;
}
