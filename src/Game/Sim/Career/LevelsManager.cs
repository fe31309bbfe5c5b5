/*
 * Names the rungs of the career; Unknown comes first, so an unset Level, being 0, reads as
 * Unknown.
 */
namespace KEL;

/// <summary>The artist's career ladder.</summary>
public partial class LevelsManager
{
    public enum Level
    {
        Unknown, LocalArtist, LocalHasBeen, LocalCelebrity, UndergroundArtist, UpAndComer, OnTheWayOut, MainstreamArtist,
        HouseholdName, RisingStar, PopularGenre, GenreStar, Superstar, LegacyArtist, PassedPrime
    }
}
