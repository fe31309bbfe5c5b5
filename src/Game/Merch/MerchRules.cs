namespace KEL;

/// <summary>What every screen about merch goes by.</summary>
internal static class MerchRules
{
    /// <summary>By so much prices go up and down.</summary>
    public const float PriceStep = 0.5f;

    /// <summary>Where fewer than this part would buy it, it hardly sells.</summary>
    private const float HardToSell = 0.5f;

    /// <summary>Up to so many times its worth a thing sells, if not to everybody.</summary>
    private const float DearestEasyPrice = 2;

    /// <summary>The part of those who know the player that wants a good design.</summary>
    private const float WellLoved = 0.6f;

    public static int ActiveProducts => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM merchinventory WHERE isProduct = true AND isActive = true");

    /// <summary>Whoever works for others only keeps what is on sale already.</summary>
    public static bool IsOpen => AchievementManager.playerStats.IsOnStage || ActiveProducts > 0;

    /// <summary>What is on sale, but can't be had.</summary>
    public static List<string> SoldOut() =>
        Db.Query<string>("SELECT ProductName FROM merchinventory WHERE isProduct = true AND isActive = true AND RemainingInventory < 1");

    /// <param name="type">"Shirt", "Hoodie".</param>
    public static bool IsOnSale(string type) => Db.ExecuteScalar<int>(
        "SELECT COUNT(*) FROM merchinventory WHERE isProduct = true AND isActive = true AND RemainingInventory > 0 AND ProductType = ?", type) > 0;

    /// <summary>What a new product costs, with its line where that isn't open yet.</summary>
    public static float CostToLaunch(MerchData line)
    {
        var isUnlocked = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM merchLock WHERE isUnlocked = true AND ProductType = ?", line.ProductType) > 0;
        return (isUnlocked ? 0 : line.Price) + ManagerDiscount.Apply(line.LaunchCost);
    }

    /// <summary>How many products can be on sale at once.</summary>
    public static int MostProducts(int storeLevel) => storeLevel switch { 1 => 3, 2 => 5, 3 => 10, _ => 1 };

    /// <summary>A small pack of stock; a large one is ten of them.</summary>
    public static int PackOf(int storeLevel) => storeLevel switch { 2 => 1_000, 3 => 10_000, _ => 100 };

    public static MerchData LineOf(string type) =>
        Catalogue.QueryFirstRecord<MerchData>("SELECT * FROM merchinventory WHERE isProductLine = true AND ProductType = ? LIMIT 1", type)!;

    /// <summary>How known the player is to those who buy: the strongest region counts as much as the other three together.</summary>
    public static float Popularity => 0.5f * (Known.Best + Known.Elsewhere);

    /// <summary>Where most people know the player, and what the other regions that count come to.</summary>
    private static (float Best, float Elsewhere) Known
    {
        get
        {
            float[] regions = [.. LevelsManager.RegionsThatCount.Select(Attributes.PopularityIn)];
            return (regions.Max(), (regions.Sum() - regions.Max()) / 3);
        }
    }

    /// <summary>What fans of today would give for one.</summary>
    public static float WorthOf(MerchData line) => line.MarketValue * Popularity / 100;

    /// <summary>What earns most: the more a thing costs, the fewer buy it.</summary>
    public static float BestPrice(MerchData line) =>
        Math.Min((PlayerActions.DearestPrice * WorthOf(line) + line.SetPrice) / 2, DearestEasyPrice * WorthOf(line));

    /// <summary>What fans would give, but more than it costs to make.</summary>
    public static float ProposedPrice(MerchData line) =>
        Math.Max(MathF.Round(WorthOf(line) / PriceStep), MathF.Floor(line.SetPrice / PriceStep) + 1) * PriceStep;

    /// <summary>At a price that leaves a profit, hardly anybody would buy it yet.</summary>
    public static bool IsTooEarly(MerchData line) => IsHardToSell(ProposedPrice(line), WorthOf(line));

    /// <summary>What a CD, cassette or vinyl can hold.</summary>
    public static List<Discs> Albums() =>
        Db.Query<Discs>("SELECT * FROM Discs WHERE DiscFormat = 'Album' AND isApproved = true AND Artist = ?", GameManager.bandName);

    /// <summary>Few would pay so much.</summary>
    public static bool IsHardToSell(float price, float worth) => PlayerActions.PriceFactor(price, worth) < HardToSell;

    /// <summary>Why hardly anybody would pay so much.</summary>
    public static string WhyNot(MerchData line, float price)
    {
        var needed = MathF.Ceiling(100 * price / (DearestEasyPrice * line.MarketValue));
        if (WorthOf(line) > line.SetPrice || needed > 100)
            return "It's too expensive.";
        return $"Too few people know you yet: {LevelsManager.Percent(Popularity, (int)needed)} across {LevelsManager.AllPlacesThatCount}. "
            + $"To sell it at {Price(price)}, you need {needed:0}%.";
    }

    /// <summary>What a label that shares all income keeps of merch, in percent.</summary>
    public static string LabelsPart => $"{100 * (1 - PlayerActions.MerchShare()):0}%";

    /// <summary>Such a label has its part of the price, but pays nothing for the goods.</summary>
    public static bool IsAtLoss(float price, float cost) => PlayerActions.MerchShare() is < 1 and var share && share * price < cost;

    /// <summary>What becomes of a price under such a deal; empty where all of it is the player's.</summary>
    public static string WhatIsLeft(float price, float cost)
    {
        if (PlayerActions.MerchShare() >= 1)
            return "";
        var outcome = IsAtLoss(price, cost) ? ": you'd lose money on each one."
            : Attributes.recoupedAdvancesLeft > 0 ? ", and your share pays the advance back first." : ".";
        return $"Your label keeps {LabelsPart} of the price{outcome}";
    }

    /// <summary>Few of those who know the player want it: a dull design, or one that they have seen for long. More stock doesn't help.</summary>
    public static bool IsUnloved(MerchInventory product) =>
        product.Demand * LineOf(product.ProductType ?? "").MarketValue < WellLoved * product.MarketValue;

    /// <summary>New stock is made for the fans of today: who has become better known sells more of it. What they have seen for long stays so.</summary>
    public static void Restock(MerchInventory product, int units, float cost)
    {
        var worth = WorthOf(LineOf(product.ProductType ?? ""));
        Db.Execute("UPDATE merchinventory SET RemainingInventory = RemainingInventory + ?1, PurchasedInventory = PurchasedInventory + ?1, TotalCost = TotalCost + ?2 WHERE rowid = ?3",
            units, (decimal)cost, product.rowid);
        Db.Execute("UPDATE merchinventory SET MarketValue = ?1, Demand = MIN(1, Demand * ?1 / MAX(MarketValue, 0.01)) WHERE rowid = ?2 AND MarketValue < ?1",
            (decimal)worth, product.rowid);
        Pay(cost);
    }

    /// <summary>What one of them costs: "$3", "$1.50".</summary>
    public static string Price(float price) => "$" + price.ToString(price % 1 == 0 ? "n0" : "n2");

    public static void Pay(float amount)
    {
        Attributes.AddToMoney(-amount, Finances.Merch);
        GameManager.SaveGame();
    }
}
