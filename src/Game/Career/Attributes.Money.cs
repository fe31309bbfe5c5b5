namespace KEL;

/// <summary>Cash: it changes only here, and the books, the advance and the manager's cut follow it.</summary>
public static partial class Attributes
{
    /// <summary>Earns an amount, or spends a negative one, under a category of the books (see <see cref="CheckFinanceRecord"/>). Nobody books beside this.</summary>
    public static float AddToMoney(float value, string? category) => AddToMoney(value, FinanceLabel: category, IsExpense: value < 0);

    /// <param name="RecoupmentType">"Standard" for royalties, "360" for merch and tours, which recoup on wider deals only.</param>
    /// <returns>What arrived.</returns>
    public static float AddToMoney(float value, bool RequiresRecoupmentCheck = false, string? RecoupmentType = null, string? FinanceLabel = null, bool IsExpense = false, bool isShopPurchase = false)
    {
        Log.Info($"AddToMoney: {value} RequiresRecoupmentCheck: {RequiresRecoupmentCheck}");
        var amount = RequiresRecoupmentCheck ? Recoup(value, RecoupmentType) : value;
        CheckFinanceRecord(FinanceLabel, IsExpense, amount);
        if (RequiresRecoupmentCheck && amount > 0)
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
            case ("Album", false): Finances.albumIncome += value; Finances.albumIncomeLY += value; break;
            case ("Album", true): Finances.albumExpenses += value; Finances.albumExpensesLY += value; break;
            case ("Single", false): Finances.singleIncome += value; Finances.singleIncomeLY += value; break;
            case ("Single", true): Finances.singleExpenses += value; Finances.singleExpensesLY += value; break;
            case ("Streaming", false): Finances.streamingIncome += value; Finances.streamingIncomeLY += value; break;
            case ("Music Video", false): Finances.musicvideoIncome += value; Finances.musicvideoIncomeLY += value; break;
            case ("Music Video", true): Finances.musicvideoExpenses += value; Finances.musicvideoExpensesLY += value; break;
            case ("Tour", false): Finances.tourIncome += value; Finances.tourIncomeLY += value; break;
            case ("Tour", true): Finances.tourExpenses += value; Finances.tourExpensesLY += value; break;
            case ("Merch", false): Finances.merchIncome += value; Finances.merchIncomeLY += value; break;
            case ("Merch", true): Finances.merchExpenses += value; Finances.merchExpensesLY += value; break;
            case ("Misc", false): Finances.miscIncome += value; Finances.miscIncomeLY += value; break;
            case ("Misc", true): Finances.miscExpenses += value; Finances.miscExpensesLY += value; break;
            case ("Advance", false): Finances.advanceIncome += value; Finances.advanceIncomeLY += value; break;
            case ("Home", true): Finances.homeExpenses += value; Finances.homeExpensesLY += value; break;
            case ("Clothing", true): Finances.clothingExpenses += value; Finances.clothingExpensesLY += value; break;
            default: Finances.CountBeside(FinanceLabel, value); break;
        }
    }

    /// <summary>What is left for the player after a payment went towards the advance. A loss pays nothing back.</summary>
    private static float Recoup(float amount, string? type)
    {
        if (amount <= 0 || recordLabel == "" || recoupedAdvancesLeft < 1)
            return amount;
        Log.Info("RecoupedAdvancesLeft" + recoupedAdvancesLeft);
        if (type == "360" && kType is not ("360 Deal" or "Profit Split"))
        {
            Log.Info("Not Applicable 1");
            return amount;
        }
        if (type is not ("Standard" or "360"))
        {
            Log.Info("Not Applicable 2");
            return amount;
        }
        var before = recoupedAdvancesLeft;
        recoupedAdvancesLeft = (int)(before - amount);
        ContractManager.playerContract.AdvancesRecouped += before - Math.Max(recoupedAdvancesLeft, 0);
        if (recoupedAdvancesLeft >= 0)
            return 0;
        var beyond = -recoupedAdvancesLeft;
        recoupedAdvancesLeft = 0;
        return beyond;
    }

    /// <summary>The part of all income that the manager keeps, from 0 to 1.</summary>
    public static float ManagersPart() =>
        GetManager() is { } manager ? (float)manager.CutPercentage / 100 + (GetManagerTraits().Contains("Sticky Fingers") ? 0.1f : 0) : 0;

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
