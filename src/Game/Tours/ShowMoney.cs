namespace KEL;

/// <summary>The money of one evening: the booking promises it, the show pays it.</summary>
public static class ShowMoney
{
    /// <summary>A fifth of the production was paid at booking; the rest is due on the evening, and so is the rent again.</summary>
    private const float DueOnTheEvening = 0.8f;

    internal const float ArtistsPart = 0.4f;

    private static readonly int[] productionCosts = [0, 5_000, 10_000, 25_000, 50_000, 100_000, 120_000, 200_000, 250_000, 300_000, 500_000];

    public static int ProductionCost(int level) => productionCosts.ElementAtOrDefault(level);
    public static int ProductionQuality(int level) => level is >= 0 and <= 10 ? level * 10 : 0;

    /// <summary>How much of a show's rating is its production: whoever is known is expected to bring one.</summary>
    public static double ProductionWeight(float popularity) => popularity switch { >= 80 => 0.6, >= 60 => 0.5, >= 20 => 0.2, _ => 0.1 };

    public static int Rent(Venues venue) => (int)(venue.Prestige / 100f * venue.Capacity * 2);
    public static int CostOf(int productionLevel, int rent) => (int)((ProductionCost(productionLevel) + rent) * DueOnTheEvening);

    /// <summary>What the player gets of what an evening leaves. A loss is charged as it is.</summary>
    /// <param name="share">The player's part, where a record deal has one too.</param>
    public static float Payout(int net, float share)
    {
        var royalties = net * ArtistsPart;
        return royalties >= 1 ? (int)(share * royalties) : royalties;
    }

    /// <summary>What goes towards the advance, of what the player earns on the road, before any of it reaches their pocket.</summary>
    /// <param name="before">What earlier evenings will have paid back.</param>
    /// <param name="weeks">How many weeks later it is earned.</param>
    public static float TowardsAdvance(float earned, float before = 0, int weeks = 0) =>
        ContractManager.WillShareAllIncome(weeks) ? Math.Clamp(earned, 0, Math.Max(Attributes.recoupedAdvancesLeft - before, 0)) : 0;

    /// <summary>The tickets of a full house.</summary>
    public static int SoldOut(int size, int capacity, IReadOnlyList<float> prices) =>
        (int)HallSize.Of(size).Shares.Zip(prices, (share, price) => (int)(share * capacity) * price).Sum();
}
