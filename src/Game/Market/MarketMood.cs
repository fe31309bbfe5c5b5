namespace KEL;

/// <summary>What the public's mood does to the player's releases this week: factors by a release's standing, and on those under half a year old.</summary>
internal sealed record MarketMood(SalesEffect Trend, float SmashHit, float NewSingles, float NewReleases)
{
    public static MarketMood ForStreams() => Now(2, opinion => opinion.IsAffectsStreams || opinion.IsAffectsSales);
    public static MarketMood ForSales() => Now(1.5f, opinion => opinion.IsAffectsSales);

    // A clown is laughed at everywhere; the opinions on videos alone have no such limit in time.
    public static MarketMood ForViews() => Now(1, opinion => opinion.IsAffectsSales && (opinion.IsAffectsViews || !opinion.IsAffectsStreams));

    private static MarketMood Now(float smashHit, Func<Opinion, bool> affects)
    {
        float Factor(bool singlesOnly) =>
            Math.Max(0, 1 + PublicOpinionsManager.SumEffects(opinion => affects(opinion) && opinion.isAffectNewSinglesOnly == singlesOnly));
        return new MarketMood(CareerTrendManager.currentTrend.Sales, smashHit, Factor(true), Factor(false));
    }

    /// <summary>The mood as a one-row table that a statement joins under this name, with the values to bind.</summary>
    public static string Table(string name) =>
        $"(SELECT ? AS NonLegacy, ? AS Flop, ? AS NonFlop, ? AS Viral, ? AS OneHitWonder, ? AS SmashHit, ? AS NewSingles, ? AS NewReleases, {Market.Each(r => "? AS Pop" + r)}) {name}";

    public object?[] Values =>
    [
        (decimal)Trend.IsNonLegacyNonPrimeModifier, (decimal)Trend.IsFlopModifier, (decimal)Trend.IsNonFlopModifier, (decimal)Trend.IsViralModifier,
        (decimal)Trend.IsOneHitWonderModifier, (decimal)SmashHit, (decimal)NewSingles, (decimal)NewReleases,
        .. Regions.Codes.Select(r => (object)(decimal)Attributes.GetPopularityForRegion(r)),
    ];
}
