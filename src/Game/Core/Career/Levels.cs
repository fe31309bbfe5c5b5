namespace KEL;

public static partial class LevelsManager
{
    /// <summary>The stages of an artist's career, as the career keeps them.</summary>
    public enum Level
    {
        Unknown, LocalArtist, LocalHasBeen, LocalCelebrity, UndergroundArtist, UpAndComer, OnTheWayOut, MainstreamArtist,
        HouseholdName, RisingStar, PopularGenre, GenreStar, Superstar, LegacyArtist, PassedPrime
    }
}

public sealed partial class LabelsLevelManager
{
    /// <summary>The stages of the own label.</summary>
    public enum LabelLevel
    {
        Unknown, SmallStartup, LocalBuzz, IndieChallenger, SceneStaple, IndustryWatchlist, RespectedPlayer, Trendsetter,
        PowerLabel, HitFactory, LegendaryEmpire
    }
}
