namespace KEL;

/// <summary>What the own label is worth in a region, from 0 to 100.</summary>
/// <param name="IsRelevantForCalculation">Whether the label's reputation as a whole depends on it.</param>
public sealed record RegionReputation(string RegionName, float Reputation, bool IsHomeRegion, bool IsRelevantForCalculation)
{
    /// <summary>What has been reached, as on the label's own page.</summary>
    public int Points => (int)Reputation;

    public string ReputationLevel => Reputation switch
    {
        >= 80 => "Legendary",
        >= 60 => "Renowned",
        >= 40 => "Respected",
        >= 20 => "Known",
        >= 10 => "Emerging",
        > 0 => "Starting",
        _ => "Unknown"
    };

    public static List<RegionReputation> All()
    {
        PlayerLabelManager.Instance.CheckLabelPopValues();
        if (RecordLabel_Player.Own is not { } label)
            return [];
        var home = Regions.Code(label.Location) ?? "Local";
        var isWorldwide = LabelsLevelManager.instance.CurrentLevel >= LabelsLevelManager.LabelLevel.Trendsetter
            || PlayerLabelManager.Instance.GetCurrentLabelSize() >= LabelSize.International;
        return [.. Regions.Listed.Select(code => new RegionReputation(Regions.Name(code),
            (float)LabelsLevelManager.GetRegionalPopulation(label, code), code == home, isWorldwide || code == home))];
    }
}
