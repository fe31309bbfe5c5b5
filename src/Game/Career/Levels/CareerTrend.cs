namespace KEL;

/// <summary>A state of the career that colours its sales, streams and setlists.</summary>
public sealed record CareerTrend(string Name, string FlavorText, TrendRequirement[] Requirements, SalesEffect Sales, SetlistEffect? Setlist = null)
{
    /// <summary>What the trend does, in words for the player.</summary>
    public string[] EffectTexts { get; init; } = [];
}

/// <param name="Text">Its line on the trends screen; none for a silent one.</param>
public sealed record TrendRequirement(string? Text, Func<bool> Check);

/// <summary>Factors on the player's releases of each kind; 1 changes nothing.</summary>
public sealed record SalesEffect(float IsNonLegacyNonPrimeModifier, float IsFlopModifier,
    float IsNonFlopModifier, float IsViralModifier, float IsOneHitWonderModifier);

/// <summary>A factor on a setlist's rating, and what it depends on.</summary>
public sealed record SetlistEffect(bool IsPerSongAffect, float Effect, bool IsOneHitWonderAffect, bool IsFlopAffect, bool HasBonusForExcludingFlops);
