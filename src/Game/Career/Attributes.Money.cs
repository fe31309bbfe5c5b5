namespace KEL;

/// <summary>Cash: it changes only here, and the books, the advance and the manager's cut follow it.</summary>
public static partial class Attributes
{
    /// <summary>Whether the cash reaches. What costs nothing is to be had in debt, too.</summary>
    public static bool CanPay(double price) => price <= Math.Max(money, 0);

    /// <summary>Earns an amount, or spends a negative one. Nobody books beside this.</summary>
    /// <param name="FinanceLabel">Its category, one of <see cref="Finances"/>.</param>
    /// <param name="isShopPurchase">The manager has no part in it.</param>
    /// <returns>What arrived.</returns>
    public static float AddToMoney(float value, string? FinanceLabel = null, Recoupment RecoupmentType = Recoupment.None, bool isShopPurchase = false)
    {
        Log.Info($"AddToMoney: {value} Recoupment: {RecoupmentType}");
        var amount = Recoup(value, RecoupmentType);
        CheckFinanceRecord(FinanceLabel, value < 0, amount);
        if (IsRoyalty(RecoupmentType) && amount > 0)
            ContractManager.playerContract.RoyaltiesEarned += (long)amount;
        if (amount > 0 && !isShopPurchase)
            amount -= ManagerCut(amount);
        money += amount;
        StatsHooks.Tell(new MoneyMoved(amount, FinanceLabel));

        if (amount > 0)
        {
            Finances.totalIncome += amount;
            Finances.totalIncomeLY += amount;
        }
        else if (amount < 0)
        {
            Finances.totalExpenses += amount;
            Finances.totalExpensesLY += amount;
        }
        GameManager.SaveGame();
        return amount;
    }

    /// <summary>Books an amount under its category.</summary>
    public static void CheckFinanceRecord(string? FinanceLabel, bool isExpense, float value)
    {
        switch (FinanceLabel, isExpense)
        {
            case (Finances.Album, false): Finances.albumIncome += value; Finances.albumIncomeLY += value; break;
            case (Finances.Album, true): Finances.albumExpenses += value; Finances.albumExpensesLY += value; break;
            case (Finances.Single, false): Finances.singleIncome += value; Finances.singleIncomeLY += value; break;
            case (Finances.Single, true): Finances.singleExpenses += value; Finances.singleExpensesLY += value; break;
            case (Finances.Streaming, false): Finances.streamingIncome += value; Finances.streamingIncomeLY += value; break;
            case (Finances.MusicVideo, false): Finances.musicvideoIncome += value; Finances.musicvideoIncomeLY += value; break;
            case (Finances.MusicVideo, true): Finances.musicvideoExpenses += value; Finances.musicvideoExpensesLY += value; break;
            case (Finances.Tour, false): Finances.tourIncome += value; Finances.tourIncomeLY += value; break;
            case (Finances.Tour, true): Finances.tourExpenses += value; Finances.tourExpensesLY += value; break;
            case (Finances.Merch, false): Finances.merchIncome += value; Finances.merchIncomeLY += value; break;
            case (Finances.Merch, true): Finances.merchExpenses += value; Finances.merchExpensesLY += value; break;
            case (Finances.Misc, false): Finances.miscIncome += value; Finances.miscIncomeLY += value; break;
            case (Finances.Misc, true): Finances.miscExpenses += value; Finances.miscExpensesLY += value; break;
            case (Finances.Advance, false): Finances.advanceIncome += value; Finances.advanceIncomeLY += value; break;
            case (Finances.Home, true): Finances.homeExpenses += value; Finances.homeExpensesLY += value; break;
            case (Finances.Clothing, true): Finances.clothingExpenses += value; Finances.clothingExpensesLY += value; break;
            default: Finances.CountBeside(FinanceLabel, value); break;
        }
    }

    /// <summary>What is left for the player after a payment went towards the advance. A loss pays nothing back.</summary>
    private static float Recoup(float amount, Recoupment type)
    {
        if (!IsRoyalty(type) || amount <= 0 || recordLabel == "" || recoupedAdvancesLeft < 1)
            return amount;
        var before = recoupedAdvancesLeft;
        recoupedAdvancesLeft = (int)(before - amount);
        ContractManager.playerContract.AdvancesRecouped += before - Math.Max(recoupedAdvancesLeft, 0);
        if (recoupedAdvancesLeft >= 0)
            return 0;
        var beyond = -recoupedAdvancesLeft;
        recoupedAdvancesLeft = 0;
        return beyond;
    }

    /// <summary>Tours and merch are the player's own, but for deals that share them.</summary>
    private static bool IsRoyalty(Recoupment type) => type == Recoupment.Standard || type == Recoupment.SharedIncome && ContractManager.SharesAllIncome;

    /// <summary>The part of all income that the manager keeps, from 0 to 1.</summary>
    public static float ManagersPart() => GetManager() is { } manager ? (float)ManagerPay.PartOf(manager.ManagerID) / 100 : 0;

    /// <summary>Follows a fee that is told in full: what the manager gets of it. Empty without a manager.</summary>
    public static string ManagersPartOf(int fee) =>
        fee > 0 && ManagersPart() is > 0 and var part ? $" Your manager gets {UIMaster.Dollars(fee * part)} of the fee." : "";

    /// <summary>Said of a sum that the manager's part has been taken off; empty without a manager.</summary>
    internal static string AfterManager => ManagersPart() > 0 ? " after your manager's share" : "";

    private static float ManagerCut(float amount)
    {
        var rate = ManagersPart();
        var cut = amount * rate;
        Finances.managerCutPercentage += cut;
        Finances.managerCutPercentageLY += cut;
        Log.Info($"Value before cut: {amount} Manager Cut: {cut} Value after cut: {amount - cut} Manager Cut %: {rate}");
        return cut;
    }
}
