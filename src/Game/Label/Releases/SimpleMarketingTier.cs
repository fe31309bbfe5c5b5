namespace KEL.LabelMode;

/// <summary>The promotion that a release gets in one region.</summary>
public sealed class SimpleMarketingTier
{
    public string Name { get; init; } = "";
    public string RegionName { get; init; } = "";
    public int TierLevel { get; init; }
    public long Cost { get; init; }
    public bool HasLabelPerk { get; init; }
}
