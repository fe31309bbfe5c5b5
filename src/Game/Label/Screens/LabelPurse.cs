namespace KEL;

/// <summary>A question before the label pays what hurts it, in the words in which the player's own cash is asked about.</summary>
internal static class LabelPurse
{
    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    /// <summary>It takes a tenth of what the label has.</summary>
    private static bool IsDear(decimal price) => price > 0 && price * 10 > Manager.GetCurrentBalance();

    /// <param name="pay">Follows at once where the price isn't dear and there is nothing else to tell.</param>
    /// <param name="more">What else there is to know first.</param>
    public static void AskFirst(string title, decimal price, string yes, Action pay, string more = "")
    {
        if (more == "" && !IsDear(price))
            pay();
        else
            Shell.Question(title, $"It costs {UIMaster.Dollars((long)price)}. {BalanceFor(price)} {more}".TrimEnd(), yes, "Cancel", pay);
    }

    /// <summary>What there is to pay it with. What is left may be spoken for.</summary>
    private static string BalanceFor(decimal price)
    {
        var (balance, bills) = (Manager.GetCurrentBalance(), Manager.CalculateWeeklyOperatingCosts());
        return $"The label has {UIMaster.Dollars((long)balance)}." + (balance - price < bills ? $" Bills of {UIMaster.Dollars((long)bills)} are due by Sunday." : "");
    }
}
