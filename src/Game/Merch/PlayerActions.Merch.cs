namespace KEL;

/// <summary>What fans buy beside tickets and records.</summary>
public static partial class PlayerActions
{
    private const string World = "World";

    /// <summary>At three times its worth nobody buys a thing any more.</summary>
    internal const float DearestPrice = 3;

    /// <summary>The festival's share of what is sold there; its contract says so.</summary>
    internal const float FestivalsPart = 0.15f;

    private static readonly string addCopies = $"UPDATE Discs SET {Market.Each(r => $"PhysicalSales{r} = COALESCE(PhysicalSales{r}, 0) + ?")} WHERE DiscID = ?";

    /// <param name="PotentialPurchasers">How many people see what is for sale.</param>
    /// <param name="PurchasedPercent">The part of them that buys at a fair price.</param>
    /// <param name="location">A region, or "World" for the web store.</param>
    /// <param name="isTour">Sold at a show.</param>
    /// <param name="part">What is left after whoever owns the ground has had theirs.</param>
    public static void MerchSales(int PotentialPurchasers, float PurchasedPercent, string location, bool isTour, float part = 1)
    {
        var products = Db.Query<MerchInventory>("SELECT rowid AS rowid, * FROM merchinventory WHERE isProduct = true AND Demand > 0 AND isActive = true");
        var hasDidazoz = ContractManager.hasDidazozMerch();
        var share = part * MerchShare();
        var (totalUnits, totalMoney) = (0, 0);
        foreach (var product in products)
        {
            if (product.isDidazozExclusive && !hasDidazoz || isTour && !product.hasTourSales || product.RemainingInventory < 1)
                continue;
            var disc = product.isRelease ? Db.Query<Discs>("SELECT * FROM Discs WHERE DiscID = ?", product.DiscRowid).FirstOrDefault() : null;
            if (product.isRelease && disc is null)
                continue;

            var wanted = Wanted(product, PotentialPurchasers, PurchasedPercent);
            if (disc != null)
                wanted *= StandingOf(disc);
            var units = wanted >= product.RemainingInventory ? product.RemainingInventory : (int)wanted;
            Db.Execute("UPDATE merchinventory SET UnitsSold = UnitsSold + ?, RemainingInventory = RemainingInventory - ? WHERE rowid = ?",
                units, units, product.rowid);
            if (units == product.RemainingInventory)
                TurnNews.TellLine("shirt", $"\"{product.ProductName}\" is sold out.", NewsWeight.Lasting);

            var money = (int)(share * product.SetPrice * units);
            Attributes.AddToMoney(money, Finances.Merch, Recoupment.SharedIncome);
            totalUnits += units;
            totalMoney += money;
            if (disc != null && units > 0)
                AddCopies(disc.DiscID, units, location);
        }
        StatsHooks.OnMerchandiseSold(totalUnits, totalMoney, products.Count);
    }

    /// <summary>How many people would buy one, if there were enough. What holds a record sells by its standing, too.</summary>
    internal static float Wanted(MerchInventory product, int purchasers, float part)
    {
        var mood = Math.Max(0, 1 + PublicOpinionsManager.SumEffects(opinion => opinion.IsAffectMerch));
        return MathF.Truncate(mood * PriceFactor(product.SetPrice, product.MarketValue) * part * product.Demand * product.Popularity * purchasers);
    }

    /// <param name="visitors">Those who know the player.</param>
    /// <returns>What reached the player.</returns>
    internal static float SellMerchAtFestival(int visitors, string region)
    {
        var cash = Attributes.money;
        MerchSales(visitors, Rand.Real(Attributes.GetPopularityForRegion(region) / 10, 20) / 100, region, true, part: 1 - FestivalsPart);
        return Attributes.money - cash;
    }

    /// <summary>Whether enough has been sold for a plan of the web store.</summary>
    public static bool checkWebstoreLevel(int checkLevel) => Webstore.DemandsOf(checkLevel).TrueForAll(demand => demand.Sold >= demand.Units);

    public static void UpdateMerchWeeks() => Db.Execute("UPDATE merchinventory SET Weeks = Weeks + 1 WHERE isActive = true");

    public static void MerchDemandChange(int Week, float percentage) =>
        Db.Execute("UPDATE merchinventory SET Demand = Demand * ? WHERE isActive = true AND Weeks = ?", (decimal)percentage, Week);

    /// <summary>Fans have seen a product after half a year, a year and two.</summary>
    public static void MerchDemandWane()
    {
        MerchDemandChange(26, 0.9f);
        MerchDemandChange(52, 0.6f);
        MerchDemandChange(104, 0.6f);
        foreach (var product in Db.Query<string>("SELECT ProductName FROM merchinventory WHERE isProduct = true AND isActive = true AND RemainingInventory > 0 AND Weeks IN (52, 104)"))
            TurnNews.TellLine("shirt", $"\"{product}\" isn't new any more, and fewer fans buy it. A new product would sell better.", NewsWeight.Lasting);
    }

    /// <summary>1 at what a thing is worth to fans, 0 where nobody buys it.</summary>
    internal static float PriceFactor(float price, float marketValue) =>
        marketValue > 0 ? (DearestPrice - Math.Min(DearestPrice, price / marketValue)) * 0.5f : 0;

    /// <summary>What part of those who would usually buy a record do so today.</summary>
    internal static float StandingOf(Discs disc)
    {
        var trend = CareerTrendManager.currentTrend.Sales;
        return disc.isFlop ? trend.IsFlopModifier
            : disc.isNonLegacy || disc.isNonPrime ? trend.IsNonLegacyNonPrimeModifier
            : disc.isOneHitWonder ? trend.IsOneHitWonderModifier
            : disc.isViral ? trend.IsViralModifier
            : trend.IsNonFlopModifier;
    }

    /// <summary>The player's part of merch income: all of it, but for deals that share it.</summary>
    internal static float MerchShare() => ContractManager.SharesAllIncome ? Math.Min(1, ContractManager.playerContract.MerchRoyalties) : 1;

    /// <summary>Albums sold as merch count on the charts, where they were sold. Orders from the web store come from where the fans are.</summary>
    private static void AddCopies(int disc, int units, string location)
    {
        var fans = Regions.Codes.Select(code => location == World ? Attributes.GetPopularityForRegion(code) : code == Regions.Code(location) ? 1f : 0).ToList();
        if (fans.Sum() is var all && all > 0)
            Db.Execute(addCopies, [.. fans.Select(part => (object)(int)((double)part / all * units)), disc]);
    }
}
