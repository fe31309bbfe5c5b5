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
        PlayerActions.MerchSales(Visitors, BuyingFollowers, "World", false);
        if (owed > Attributes.recoupedAdvancesLeft)
            TurnNews.TellLine("shirt", $"Your web store paid off {UIMaster.Dollars(owed - Attributes.recoupedAdvancesLeft)} of your advance.");
    }

    /// <summary>How many of a product it would sell this week, if there were enough.</summary>
    public static int WantedOf(MerchInventory product) =>
        GameManager.currentWebstoreLevel == 0 ? 0 : (int)PlayerActions.Wanted(product, Visitors, BuyingFollowers);

    /// <summary>What followers would pay in a week for what is on sale today.</summary>
    public static float LikelyTakings => Db.Query<MerchInventory>("SELECT * FROM merchinventory WHERE isProduct = true AND isActive = true")
        .Sum(product => product.SetPrice * PlayerActions.Wanted(product, Visitors, BuyingFollowers));

    private static int Visitors => (int)Math.Min(Attributes.Followers, int.MaxValue);

    public static void PayPlan()
    {
        if (Fee > 0)
            Attributes.AddToMoney(-Fee, Finances.Merch);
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

    /// <summary>What has to be sold before a plan can be had.</summary>
    public static List<StoreDemand> DemandsOf(int level)
    {
        (string Type, string Things, int Units)[] demands = level switch
        {
            2 => [("Shirt", "T-Shirts", 50_000), ("CD", "CDs", 10_000)],
            3 => [("Hoodie", "Hoodies", 100_000), ("Poster", "Posters", 100_000), ("Vinyl", "Vinyl Records", 100_000)],
            _ => []
        };
        return [.. demands.Select(demand => new StoreDemand(demand.Type, demand.Things, LevelsManager.MerchSold(demand.Type), demand.Units))];
    }

    /// <summary>What of it is missing for the plan above the player's.</summary>
    public static List<StoreDemand> Missing() =>
        GameManager.currentWebstoreLevel + 1 is var next && GameManager.webstoreLevelsUnlocked >= next ? []
            : DemandsOf(next).FindAll(demand => demand.Sold < demand.Units);

    /// <summary>How the plan above the player's is come by.</summary>
    public static string WayToNextPlan()
    {
        var next = GameManager.currentWebstoreLevel + 1;
        if (next == 1)
            return $"Sign up for {UIMaster.Dollars(FeeOf(next))} a week";
        if (GameManager.webstoreLevelsUnlocked >= next)
            return $"\"Change Plan\" in your web store, {UIMaster.Dollars(FeeOf(next))} a week";
        return Missing() is { Count: > 0 } missing ? "First sell " + string.Join(", ", missing.Select(demand => demand.InWords)) : "Opens next week";
    }

    /// <summary>What the player's own costs a week.</summary>
    public static int Fee => GameManager.currentWebstoreLevel > 0 ? FeeOf(GameManager.currentWebstoreLevel) : 0;

    /// <summary>What a store of this level costs a week.</summary>
    public static int FeeOf(int level) => level switch { 2 => 999, 3 => 2499, _ => 99 };
}

/// <param name="Type">"Shirt", "Hoodie".</param>
/// <param name="Things">As players read it.</param>
internal sealed record StoreDemand(string Type, string Things, long Sold, int Units)
{
    public string InWords => $"{LevelsManager.Abbrev(Units)} {Things} ({LevelsManager.Abbrev(Sold)} now)";
}
