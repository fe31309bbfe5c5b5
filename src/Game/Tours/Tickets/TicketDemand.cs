namespace KEL;

/// <summary>How many tickets a show could sell, and how fast they go. Made once for all shows of a week: the player stays the same.</summary>
internal sealed class TicketDemand
{
    private const float GreedyLoss = 0.3f;
    private const float LeastValue = 10;

    /// <summary>For so many times what a ticket is worth nobody comes.</summary>
    internal const float TooDear = 3;

    /// <summary>A production of less quality halves the crowd, and what it would pay, where more people than <see cref="KnownFrom"/> know who plays.</summary>
    internal const int PlainBelow = 50;
    private const float KnownFrom = 0.2f;

    private const float PaceRange = 0.1f;

    private readonly Dictionary<string, float> popularity = Regions.Codes.ToDictionary(code => code, Attributes.PopularityIn);
    private readonly Dictionary<int, Bands?> acts = [];
    private readonly float live = LiveBand.Form(Attributes.talent);
    private readonly float mood = PublicOpinionsManager.IsOpinionActive<GreedyOpinion>() ? 1 - GreedyLoss : 1;

    /// <param name="Tiers">The most tickets that each part of the hall can sell at its price.</param>
    /// <param name="Pace">The part of what is left that goes in a week.</param>
    internal readonly record struct Demand(int[] Tiers, float Pace);

    internal Demand For(Tours tour, Venues venue)
    {
        var (tiers, pull, _) = Judge(tour, venue);
        return new(tiers, PaceAt(pull));
    }

    /// <summary>How many tickets of each part of the hall scalpers can count on selling until the show.</summary>
    /// <param name="sales">How often they still sell.</param>
    internal int[] ForScalpers(Tours tour, Shows show, Venues venue, int sales)
    {
        var (tiers, pull, _) = Judge(tour, venue);
        var sold = 1 - Math.Pow(1 - LeastPace(pull), sales);
        return [.. HallSize.Of(tour.VenueSize).Shares.Select((share, tier) => (int)Math.Clamp(
            sold * ((int)(share * venue.Capacity) - show.Presale()[tier] - show.General()[tier]), 0, Math.Max(tiers[tier] - show.General()[tier], 0)))];
    }

    /// <summary>What the whole sale would take in for a show, if the player stayed as known as today.</summary>
    /// <param name="presaleWeeks">How often the presale sells before the others do, who have the weeks until the show.</param>
    internal int LikelyRevenue(Tours tour, Venues venue, int presaleWeeks, int saleWeeks)
    {
        var (tiers, pull, _) = Judge(tour, venue);
        var sold = TicketSales.Foresee(tour, venue, new(tiers, LeastPace(pull) + PaceRange / 2), presaleWeeks, saleWeeks);
        return (int)sold.Zip(tour.Prices(), (count, price) => count * price).Sum();
    }

    /// <summary>What people there gladly pay for a ticket. Dearer ones sell worse and worse, until nobody comes.</summary>
    internal float WorthAt(Tours tour, Venues venue) => Judge(tour, venue).Value;

    internal bool IsTooPlain(Tours tour, Venues venue) =>
        ShowMoney.ProductionQuality(tour.ProductionLevel) < PlainBelow && PopularityAt(venue) + OpenersAt(tour, venue) > KnownFrom;

    private (int[] Tiers, float Pull, float Value) Judge(Tours tour, Venues venue)
    {
        var known = PopularityAt(venue) + OpenersAt(tour, venue);
        var economy = Catalogue.ExecuteScalar<float?>("SELECT economy FROM locations WHERE location = ?", PlayerActions.getTourLocation(tour.Location)) ?? 1;
        var quality = (float)ShowMoney.ProductionQuality(tour.ProductionLevel);
        var size = HallSize.Of(tour.VenueSize);
        var pull = known * (1 - size.Production.Pull) + size.Production.Pull * quality / 100;
        var playing = size.Production.Playing * quality + (1 - size.Production.Playing) * live;
        if (size.IsForTheFamous)
            pull *= known;
        if (IsTooPlain(tour, venue))
            pull *= 0.5f;

        var demand = (int)(playing * (known * economy * 10) * (pull * 100) * mood);
        var value = Math.Max(pull * (pull < 0.5f ? 100 : 200), LeastValue);
        return ([.. tour.Prices().Select(price => (int)((TooDear - Math.Min(price / value, TooDear)) * 0.5f * demand))], pull, value);
    }

    /// <summary>What the acts before the player add to their popularity. The first one on the bill draws least.</summary>
    internal float OpenersAt(Tours tour, Venues venue)
    {
        if (Regions.Code(venue.Location) is not { } code)
            return 0;
        var others = new[] { tour.OpenerId2, tour.OpenerId3 }.Where(id => id != 0).Select(Known).ToList();
        return 0.05f * (tour.OpenerId1 == 0 ? 0 : Known(tour.OpenerId1)) + 0.2f * (others.Count == 0 ? 0 : others.Average());

        float Known(int id) => (Act(id)?.PopularityIn(code) ?? 0) / 100f;
    }

    private Bands? Act(int id)
    {
        if (!acts.TryGetValue(id, out var act))
            acts[id] = act = Bands.Find(id);
        return act;
    }

    private float PopularityAt(Venues venue)
    {
        if (Regions.Code(venue.Location) is { } code)
            return popularity[code] / 100;
        Log.Info("Bug:PA 2027 Tour Location Missing");
        return (popularity["EU"] + popularity["UK"] + popularity["Local"] + popularity["USA"]) / 4 / 100;
    }

    private static float PaceAt(float pull)
    {
        var least = LeastPace(pull);
        return Rand.Real(least, least + PaceRange);
    }

    private static float LeastPace(float pull) => pull switch { >= 0.8f => 0.7f, >= 0.6f => 0.6f, >= 0.4f => 0.5f, >= 0.2f => 0.4f, _ => 0.3f };
}
