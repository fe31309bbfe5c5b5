namespace KEL;

/// <summary>What the public's mood does to the player's releases this week: factors by a release's standing, and on new ones.</summary>
internal sealed record MarketMood
{
    public required float NonLegacy { get; init; }
    public required float Flop { get; init; }
    public required float NonFlop { get; init; }
    public required float Viral { get; init; }
    public required float OneHitWonder { get; init; }
    public required float SmashHit { get; init; }
    public float NewSingles { get; init; } = 1;
    public float NewReleases { get; init; } = 1;

    public static MarketMood ForStreams() =>
        new() { NonLegacy = 0.5f, Flop = 0.74f, NonFlop = 1.1f, Viral = 1.25f, OneHitWonder = 0.5f, SmashHit = 2 };

    public static MarketMood ForSales() =>
        new() { NonLegacy = 0.5f, Flop = 0.75f, NonFlop = 1, Viral = 1.25f, OneHitWonder = 0.5f, SmashHit = 1.5f };

    /// <summary>The mood as a one-row table that a statement joins under this name, with the values to bind.</summary>
    public static string Table(string name) =>
        $"(SELECT ? AS NonLegacy, ? AS Flop, ? AS NonFlop, ? AS Viral, ? AS OneHitWonder, ? AS SmashHit, ? AS NewSingles, ? AS NewReleases, {Market.Each(r => "? AS Pop" + r)}) {name}";

    public object?[] Values =>
    [
        (decimal)NonLegacy, (decimal)Flop, (decimal)NonFlop, (decimal)Viral, (decimal)OneHitWonder, (decimal)SmashHit, (decimal)NewSingles, (decimal)NewReleases,
        .. Regions.Codes.Select(r => (object)(decimal)Attributes.GetPopularityForRegion(r)),
    ];
}
