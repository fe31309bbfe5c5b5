/*
 * Works out how far a label carries a release in a region, as a factor that callers can apply to
 * projected figures through ScaleProjection. There is one factor for everywhere and another for
 * the label's home region. A label the player owns gets both from its level or size, any other
 * label from its own stored multipliers.
 */
namespace KEL;

/// <summary>How far a record label's reach carries a release in each region.</summary>
public static partial class Releases
{
    public static float GetLabelInfluenceMultiplier(RecordLabels? labelData, string regionName, bool isPlayerOwnedLabel)
    {
        if (labelData is null)
            return 1;
        var (everywhere, home) = isPlayerOwnedLabel ? GetPlayerOwnedLabelInfluenceMultipliers(labelData) : InfluenceOf(labelData);
        // The larger one counts, so stored factors of 0.8 everywhere and 0.5 at home still give
        // 0.8 at home.
        return IsLabelHomeRegion(labelData, regionName) ? Math.Max(everywhere, home) : everywhere;
    }

    /// <summary>
    /// Level 3 with size "National", worth 4, counts as 4 and gives 0.4 and 0.65.
    /// </summary>
    public static (float Base, float Home) GetPlayerOwnedLabelInfluenceMultipliers(RecordLabels labelData) =>
        Math.Max(labelData.LabelLevel, GetLevelValueFromLabelSize(labelData.Size)) switch
        {
            >= 10 => (1, 1),
            >= 8 => (0.65f, 0.85f),
            >= 4 => (0.4f, 0.65f),
            _ => (0.2f, 0.55f),
        };

    public static int GetLevelValueFromLabelSize(string? size) => size?.Trim() switch
    {
        "Global" => 10,
        "International" => 8,
        "National" => 4,
        "Regional" => 1,
        _ => 0,
    };

    public static bool IsLabelHomeRegion(RecordLabels labelData, string regionName)
    {
        var home = NormalizeInfluenceRegion(labelData.Location);
        // A label without a location has no home, even when the region's name is empty too.
        return home != "" && home == NormalizeInfluenceRegion(regionName);
    }

    public static string NormalizeInfluenceRegion(string? regionName) => Regions.Name((regionName ?? "").Trim());

    public static int ScaleProjection(int value, float multiplier) =>
        (int)Math.Clamp(Math.Round((double)(value * multiplier)), 0, int.MaxValue);

    private static (float Base, float Home) InfluenceOf(RecordLabels label)
    {
        var everywhere = label.InfluenceMultiplier > 0 ? label.InfluenceMultiplier : 1;
        return (everywhere, label.HomeVisibilityMultiplier > 0 ? label.HomeVisibilityMultiplier : everywhere);
    }
}
