namespace KEL;

/// <summary>How loudly a release is advertised in one region, and who pays for it.</summary>
public sealed class MarketingCampaign : Observable
{
    public static readonly string[] CampaignLevels = ["Word of Mouth", "Minor", "Regional", "National", "Major", "Massive"];
    public static readonly string[] CampaignColors = ["#10B981", "#3B82F6", "#8B5CF6", "#EF4444", "#F59E0B", "#DC2626"];
    public static readonly int[] BaseCosts = [0, 10_000, 100_000, 250_000, 500_000, 1_000_000];

    /// <summary>What the button says that schedules a release and pays for its marketing.</summary>
    public static string Schedule(long price) => price > 0 ? $"Pay {UIMaster.Dollars(price)} and schedule it" : "Schedule the release";

    private int campaignLevelIndex;
    private string selectedFormat = "Single";

    public required MarketingRegion Region { get; init; }

    /// <summary>The level up to which the label pays.</summary>
    public required int LabelLevel { get; init; }

    public string RegionName => Region.Name;
    public string CampaignLevel => CampaignLevels[CampaignLevelIndex];
    public string CampaignColor => CampaignColors[CampaignLevelIndex];

    /// <summary>None for what every release gets.</summary>
    public string? StatusColor => CanShrink ? CampaignColor : null;

    public bool CanShrink => CampaignLevelIndex > 0;
    public bool CanGrow => CampaignLevelIndex < CampaignLevels.Length - 1;

    public int CampaignLevelIndex
    {
        get => campaignLevelIndex;
        set
        {
            campaignLevelIndex = Math.Clamp(value, 0, CampaignLevels.Length - 1);
            Notify("");
        }
    }

    public string SelectedFormat
    {
        get => selectedFormat;
        set
        {
            selectedFormat = value;
            Notify("");
        }
    }

    public int PlayerCost => CampaignLevelIndex == 0 || LabelLevel >= CampaignLevelIndex ? 0 : Region.Rate * Total;

    /// <summary>What the player's share leaves of the total.</summary>
    public int LabelCost => PlayerCost == 0 ? 0 : Math.Max(Total - PlayerCost, 0);

    /// <summary>What the label pays of it, also when it pays everything.</summary>
    public int LabelShare => Math.Max(Total - PlayerCost, 0);

    public string CostDisplay => CampaignLevelIndex == 0 ? "$0"
        : PlayerCost == 0 ? "Label Perk"
        : LabelCost == 0 ? UIMaster.Dollars(PlayerCost)
        : $"{UIMaster.Dollars(PlayerCost)} (+{UIMaster.Dollars(LabelCost)} label)";

    /// <summary>How many more listeners a level usually wins here, in percent; none where it only sells copies.</summary>
    public Func<int, int>? ListenersWon { get; init; }

    /// <summary>What the level costs and will probably bring; before anything is chosen, what the first one would.</summary>
    public string PriceNote
    {
        get
        {
            var first = UIMaster.Dollars(FirstPrice(Region, SelectedFormat));
            if (ListenersWon?.Invoke(Math.Max(CampaignLevelIndex, 1)) is not { } won)
                return CanShrink || LabelLevel > 0 ? CostDisplay : "From " + first;
            return CanShrink ? $"{CostDisplay}: +{won}%" : LabelLevel > 0 ? $"Your label's ads: +{won}%" : $"+{won}% for {first}";
        }
    }

    private int Total => TotalOf(CampaignLevelIndex, SelectedFormat);

    internal static int FirstPrice(MarketingRegion region, string format) => region.Rate * TotalOf(1, format);

    private static int TotalOf(int level, string format) => BaseCosts[level] * (format == "Album" ? 2 : 1);
}
