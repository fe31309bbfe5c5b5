namespace KEL;

/// <summary>The player's own web store, Thursday by Thursday. Without a plan there is none.</summary>
internal static class Webstore
{
    private const float BuyingFollowers = 0.005f;

    public static void Sell()
    {
        if (GameManager.currentWebstoreLevel == 0)
            return;
        var owed = Attributes.recoupedAdvancesLeft;
        PlayerActions.MerchSales((int)Math.Min(Attributes.Followers, int.MaxValue), BuyingFollowers, "World", false);
        if (owed > Attributes.recoupedAdvancesLeft)
            TurnNews.TellLine("shirt", $"Your web store paid ${owed - Attributes.recoupedAdvancesLeft:N0} of your advance back.");
    }

    public static void PayPlan()
    {
        if (GameManager.currentWebstoreLevel > 0)
            Attributes.AddToMoney(-FeeOf(GameManager.currentWebstoreLevel), Finances.Merch);
    }

    /// <summary>The next plan is earned with the one below it.</summary>
    public static void UnlockPlan()
    {
        var next = GameManager.currentWebstoreLevel + 1;
        if (next is not (2 or 3) || GameManager.webstoreLevelsUnlocked >= next || !PlayerActions.checkWebstoreLevel(next))
            return;
        GameManager.webstoreLevelsUnlocked = next;
        TurnNews.TellMessage("Webstore Unlocked", $"You've sold enough merchandise to unlock level {next} of the webstore.");
    }

    /// <summary>Of a week.</summary>
    public static int FeeOf(int level) => level switch { 2 => 999, 3 => 2499, _ => 99 };
}
