namespace KEL;

/// <summary>What a contract says, and what can be haggled over.</summary>
public enum Term
{
    recordAdvance, signingBonus,
    royaltyRate, royaltyRateStreaming, royaltyRateTouring, royaltyRateMerch,
    albums, EPs, DeluxeAlbums, labelOptions,
    fixedTerm,
    albumCycles, cycleLength,
    KType, MastersRights, ReleaseControl, KLength
}
