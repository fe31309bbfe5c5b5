/*
 * Keeps the player's one studio in a single database row, where level 0 means that there is none.
 * Buying and upgrading both end in Build, which checks the price, writes the level's values and
 * takes the money. Each week's maintenance charges the upkeep, counts the weeks in debt and may
 * raise the event that threatens the studio. Stories answer through ApplyPaymentPlan, which halves
 * the upkeep for some weeks, or RemoveStudio, which sets the level back to 0. The plan and the
 * debt count live in the player's stats, not in the studio's row.
 */
namespace KEL;

public partial class PlayerStudio
{
    public const int TopLevel = 10;

    public bool IsOwned => CurrentLevel > 0;
    public bool IsMaxLevel => CurrentLevel >= TopLevel;
}

/// <summary>The player's own recording studio: bought and built up level by level, and kept up week by week.</summary>
public static class PersonalStudioManager
{
    /// <summary>
    /// The flag and the weeks belong together: HalvedWeeks reads the weeks only while the flag is
    /// 1, so a plan needs both to be set.
    /// </summary>
    private const string HasPlan = "finance.hasActivePaymentPlan", PlanWeeks = "finance.paymentPlanWeeksRemaining";
    private const string WeeksInDebt = "finance.consecutiveNegativeBalanceWeeks";

    /// <summary>How many weeks of debt the lenders bear.</summary>
    private const int PatientWeeks = 3;

    public static PlayerStudio GetPlayerStudio()
    {
        // The row is made on first use and left alone afterwards, so the query below finds one and
        // the result can't be null.
        Db.Execute("INSERT OR IGNORE INTO PlayerStudio (StudioID) VALUES (1)");
        return Db.QueryFirstRecord<PlayerStudio>("SELECT * FROM PlayerStudio WHERE StudioID = 1")!;
    }

    /// <summary>
    /// Null when the catalogue has no row for the level; callers must handle that.
    /// </summary>
    public static StudioUpgradeLevel? GetUpgradeLevel(int level) =>
        Catalogue.QueryFirstRecord<StudioUpgradeLevel>("SELECT * FROM StudioUpgradeLevels WHERE Level = ?", level);

    public static bool PurchaseStudio()
    {
        if (!GetPlayerStudio().IsOwned)
            return Build(1, "Studio Purchased!");
        Log.Warn("[PersonalStudioManager] Studio already purchased");
        return false;
    }

    public static bool UpgradeStudio()
    {
        var studio = GetPlayerStudio();
        if (studio is { IsOwned: true, IsMaxLevel: false })
            return Build(studio.CurrentLevel + 1, $"Studio Upgraded to Level {studio.CurrentLevel + 1}!");
        Log.Warn(studio.IsOwned ? "[PersonalStudioManager] Studio already at max level" : "[PersonalStudioManager] Studio not yet purchased");
        return false;
    }

    /// <param name="cost">The price of the next level, or 0 when there is none.</param>
    public static bool CanAffordNextLevel(out double cost)
    {
        var studio = GetPlayerStudio();
        // Without a studio the current level is 0, so this finds level 1 and the cost is the
        // purchase price.
        var next = studio.IsMaxLevel ? null : GetUpgradeLevel(studio.CurrentLevel + 1);
        cost = next?.UpgradeCost ?? 0;
        return next is not null && Attributes.CanPay(cost);
    }

    /// <summary>What the next week will charge.</summary>
    internal static double WeeklyUpkeep => GetPlayerStudio() is { IsOwned: true } studio ? studio.WeeklyCost * (HalvedWeeks > 0 ? 0.5 : 1) : 0;

    /// <summary>How many weeks of a payment plan are left.</summary>
    internal static int HalvedWeeks => PlayerStatsService.GetInt(HasPlan, 0) == 1 ? PlayerStatsService.GetInt(PlanWeeks, 0) : 0;

    /// <summary>Charges a week's upkeep and watches how long the player has been in debt.</summary>
    public static void ProcessWeeklyMaintenance()
    {
        var studio = GetPlayerStudio();
        if (!studio.IsOwned || studio.MonthlyMaintenanceCost <= 0)
            return;
        // Ask once a week and keep the answer, because asking uses up a week of the plan.
        // WeeklyUpkeep reads HalvedWeeks instead, so that showing the cost uses up nothing.
        var share = GetPaymentPlanMultiplier();
        Attributes.AddToMoney((float)(-studio.WeeklyCost * share), Finances.Album);
        // Money is read after the charge, so a debt that the upkeep itself causes counts at once.
        // One week without debt starts the count again from 0.
        var weeks = Attributes.money < 0 ? PlayerStatsService.GetInt(WeeksInDebt, 0) + 1 : 0;
        // Nobody comes for the studio while a plan runs.
        var haveCome = weeks > PatientWeeks && share == 1 && TellOfDebt(weeks);
        // The event is first tried in the fourth week of debt. The count restarts only if it came;
        // otherwise it goes on and the event is tried again next week.
        PlayerStatsService.SetStat(WeeksInDebt, haveCome ? 0 : weeks);
    }

    /// <summary>
    /// Hands the weeks and the size of the debt to the event, the debt without its minus sign. The
    /// answer decides whether the count of weeks restarts.
    /// </summary>
    private static bool TellOfDebt(int weeks)
    {
        var context = new PlaceholderContext();
        context.SetValue("weeks", $"{weeks}");
        context.SetValue("debt", Math.Abs(Attributes.money).ToString("N0"));
        return GameEventsManager.TempEventCheck("studioLossRisk", context);
    }

    /// <summary>Half the upkeep during a payment plan; asking uses up one of its weeks.</summary>
    public static double GetPaymentPlanMultiplier()
    {
        // With 2 weeks left, the first call answers 0.5 and leaves 1, the second answers 0.5 and
        // ends the plan, and the third answers 1.
        var weeks = HalvedWeeks;
        if (weeks < 1)
            return 1;
        PlayerStatsService.SetStat(PlanWeeks, weeks - 1);
        if (weeks == 1)
        {
            // The plan ends here, yet this last week is still charged at half; the full price
            // returns with the next one.
            PlayerStatsService.SetStat(HasPlan, 0);
            TurnNews.TellLine("sliders", "Your studio maintenance payment plan has ended. Costs have returned to normal.");
        }
        return 0.5;
    }

    /// <summary>
    /// A new plan replaces the weeks that are left instead of adding to them. The story's handler
    /// lets only values of 1 or more through.
    /// </summary>
    public static void ApplyPaymentPlan(int weeks)
    {
        PlayerStatsService.SetStat(PlanWeeks, weeks);
        PlayerStatsService.SetStat(HasPlan, 1);
        TurnNews.TellMessage("Payment Plan Active", $"Your studio maintenance costs are reduced by 50% for the next {weeks} weeks.");
    }

    public static int GetStudioQuality() => GetPlayerStudio() is { IsOwned: true, Quality: var quality } ? quality : 0;

    public static double GetRemixQualityBonus() => QualityBonus;

    public static double GetRemasterQualityBonus() => QualityBonus;

    /// <summary>The equipment is repossessed; the player can start again from the first level.</summary>
    public static void RemoveStudio()
    {
        // The purchase date and the sum invested stay in the row; Build starts both afresh when it
        // finds level 0.
        Db.Execute("UPDATE PlayerStudio SET CurrentLevel = 0, Quality = 0, MonthlyMaintenanceCost = 0 WHERE StudioID = 1");
        TurnNews.TellMessage("Studio Repossessed", "Your personal studio equipment has been repossessed. You can rebuild when your finances improve.");
    }

    /// <summary>
    /// Goes in steps, not evenly: quality 49 gives nothing, 50 to 99 gives 5, and 100 or more gives
    /// 10. Without a studio the quality is 0, and so is the bonus.
    /// </summary>
    private static double QualityBonus => GetStudioQuality() switch { >= 100 => 10, >= 50 => 5, _ => 0 };

    /// <summary>
    /// Answers false before anything is changed if the level has no data or can't be paid. It
    /// trusts the caller to pass the next level in order.
    /// </summary>
    private static bool Build(int number, string title)
    {
        if (GetUpgradeLevel(number) is not { } level)
        {
            Log.Error($"[PersonalStudioManager] Upgrade data for level {number} not found");
            return false;
        }
        if (!Attributes.CanPay(level.UpgradeCost))
        {
            Log.Info($"[PersonalStudioManager] Insufficient funds. Need ${level.UpgradeCost:N0}, have ${Attributes.money:N0}");
            return false;
        }
        var now = DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss");
        // CurrentLevel inside IIF is still the old level, since an UPDATE reads the row as it was.
        // So a purchase from level 0 sets the date and counts the investment from 0, while an
        // upgrade keeps the date and adds its cost. The time is passed twice, for the upgrade and
        // for the purchase.
        Db.Execute("""
            UPDATE PlayerStudio SET CurrentLevel = ?, Quality = ?, MonthlyMaintenanceCost = ?, LastUpgradeDate = ?,
                PurchaseDate = IIF(CurrentLevel = 0, ?, PurchaseDate), TotalInvested = IIF(CurrentLevel = 0, 0, TotalInvested) + ?
            WHERE StudioID = 1
            """, number, level.Quality, level.MonthlyMaintenanceCost, now, now, level.UpgradeCost);
        Attributes.AddToMoney((float)-level.UpgradeCost, Finances.Album);
        // Whoever buys a studio means to record there, whatever they rented last time.
        if (number == 1)
            SessionPlan.ForgetStudios();
        UIMaster.ShowPopup(title, level.UnlockMessage ?? "");
        return true;
    }
}
