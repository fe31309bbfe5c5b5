namespace KEL;

/// <summary>How good a scouted act is taken to be, what it may ask for, and who may sign it.</summary>
internal sealed record ScoutingTier(string Letter, LabelSize Needs, (int From, int To) Potential,
    (int From, int To) CostOfMember, string Colour, string TextColour)
{
    public static readonly IReadOnlyList<ScoutingTier> All =
    [
        new("S", LabelSize.Global, (90, 100), (500_000, 2_000_000), "#FFD700", "#000000"),
        new("A", LabelSize.International, (80, 90), (100_000, 500_000), "#C0C0C0", "#000000"),
        new("B", LabelSize.National, (70, 80), (50_000, 200_000), "#CD7F32", "#FFFFFF"),
        new("C", LabelSize.Regional, (60, 70), (10_000, 75_000), "#90EE90", "#000000"),
        new("D", LabelSize.Regional, (40, 60), (1_000, 25_000), "#D3D3D3", "#000000")
    ];

    /// <summary>The tiers from which a label of this size may sign, the best first.</summary>
    public static IEnumerable<ScoutingTier> For(LabelSize size) => All.Where(tier => tier.Needs <= size);

    /// <param name="talent">The region's: where there is much of it, the best come more often.</param>
    public float Weight(float talent) => Letter switch
    {
        "S" => 0.02f * talent,
        "A" => 0.08f * talent,
        "B" => 0.2f * ((talent - 1) * 0.5f + 1),
        _ => 0.35f
    };

    public static ScoutingTier Draw(LabelSize size, float talent)
    {
        ScoutingTier[] tiers = [.. For(size)];
        var left = Rand.Real(0, 1) * tiers.Sum(tier => tier.Weight(talent));
        return tiers.FirstOrDefault(tier => (left -= tier.Weight(talent)) <= 0) ?? tiers[^1];
    }
}
