namespace KEL;

/// <summary>What it costs to leave a deal before its end.</summary>
public static partial class ContractManager
{
    private const int LeastBase = 100_000;
    private const int YearsForDiscount = 4;

    /// <summary>Whole years only.</summary>
    public static int YearsSinceSigning => playerContract.TimeSinceSigning / 52;

    /// <param name="label">The career's row.</param>
    public static long CalculateBuyoutCost(RecordLabels? label) => BuyoutCost(playerContract, label?.Relationship);

    /// <param name="relationship">None with a label that is gone.</param>
    internal static long BuyoutCost(PlayerContract deal, float? relationship) => deal.ContractLength switch
    {
        DealLength.OptionPeriods => CostOf(deal, deal.LabelOptionsLeft + Math.Max(deal.AlbumsLeft, 0), relationship),
        DealLength.AlbumCycles => CostOf(deal, deal.AlbumCyclesLeft, relationship),
        DealLength.FixedTerm => CostOf(deal, deal.FixedTermLeft, relationship),
        _ => 0
    } + deal.BonusPaid;

    /// <summary>By how much a buyout grows cheaper with each week that passes; 0 for a deal that isn't for a term.</summary>
    internal static long WeeklyFallOfBuyout(RecordLabels? label) =>
        playerContract is { ContractLength: DealLength.FixedTerm, FixedTermLeft: > 0 } deal ? CostOf(deal, 1, label?.Relationship) : 0;

    /// <summary>The next relationship from which on leaving is cheaper; none where it can't be.</summary>
    internal static int? GoodwillForDiscount(RecordLabels? label) =>
        label is null || !GoalsManager.SetsGoals(label) ? null : label.Relationship switch { < 50 => 50, < 75 => 75, _ => null };

    /// <param name="left">Weeks, cycles, or options and albums.</param>
    private static long CostOf(PlayerContract deal, int left, float? relationship)
    {
        var each = deal.KType == DealType.LabelServices ? ServicesBase() : Math.Max(deal.RecordAdvance, LeastBase);

        var factor = deal.TimeSinceSigning / 52 >= YearsForDiscount ? 0.75m : 1.2m;
        factor *= deal.AdvancesRecouped >= 5L * deal.RecordAdvance ? 0.85m : 1.2m;
        factor *= relationship switch { null => 1, >= 75 => 0.5m, >= 50 => 0.8m, >= 25 => 1.2m, < 20 => 1.5m, _ => 1 };
        return (long)(each * left * factor) * 4;
    }

    /// <summary>Pays and leaves, in one save; false when the cash doesn't reach.</summary>
    public static bool BuyOut(long cost)
    {
        if (!Attributes.CanPay(cost))
            return false;
        Db.InTransaction(() =>
        {
            Attributes.AddToMoney(-cost, Finances.Misc);
            EndCurrentContract(isBuyout: true);
        });
        return true;
    }

    /// <summary>What buying out a deal for services is reckoned from: it has no advance, so the last deal that had one tells what the player is worth.</summary>
    private static long ServicesBase()
    {
        var advance = Db.ExecuteScalar<long>("SELECT Advance FROM Contracts WHERE Advance > 0 ORDER BY ContractID DESC LIMIT 1");
        return advance > 0 ? advance * 3 + LeastBase : 3 * LeastBase;
    }
}
