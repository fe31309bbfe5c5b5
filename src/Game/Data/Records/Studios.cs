/*
 * Holds studios for hire, the player's own studio and its upgrade levels, and turns their stored
 * numbers into weekly costs and display text on each read.
 */
namespace KEL;

public partial class RecordingStudio
{
    public string? studio { get; set; }
    public int quality { get; set; }
    public int minpop { get; set; }
    public int cost { get; set; }
    public string location { get; set; } = "";

    /// <summary>
    /// A null studio name adds no text, leaving only the bracketed part after a space.
    /// </summary>
    public string DisplayName => $"{studio} (Quality: {quality})";
}

public partial class PlayerStudio
{
    public int StudioID { get; set; } = 1;
    public int CurrentLevel { get; set; }
    public string StudioName { get; set; } = "My Studio";
    public int Quality { get; set; }
    public double TotalInvested { get; set; }
    public string? PurchaseDate { get; set; }
    public string? LastUpgradeDate { get; set; }
    public double MonthlyMaintenanceCost { get; set; }

    /// <summary>
    /// Treats a month as four weeks, so 1000 a month costs 250 a week, and 52 weeks add up to
    /// 13000.
    /// </summary>
    internal double WeeklyCost => MonthlyMaintenanceCost / 4;
    /// <summary>
    /// A new object has level 0 and so shows the purchase text; from level 1 on it shows the name
    /// and quality.
    /// </summary>
    public string DisplayName => CurrentLevel < 1 ? "Purchase Studio" : $"🏠 {StudioName} (Quality: {Quality}%)";
}

public partial class StudioUpgradeLevel
{
    public int Level { get; set; }
    public string LevelName { get; set; } = "";
    public double UpgradeCost { get; set; }
    public double MonthlyMaintenanceCost { get; set; }
    public int Quality { get; set; }
    public string? Description { get; set; }
    public string? UnlockMessage { get; set; }

    internal double WeeklyCost => MonthlyMaintenanceCost / 4;
    /// <summary>
    /// N0 rounds to whole units and groups digits by the current culture: 12500 shows as $12,500
    /// under US settings.
    /// </summary>
    public string DisplayCost => $"${UpgradeCost:N0}";
    public string DisplayMonthlyCost => $"${MonthlyMaintenanceCost:N0}/month";
}
