namespace KEL;

/// <summary>The ways to sell merchandise.</summary>
internal static partial class NextStage
{
    /// <summary>Stock is ordered again when it lasts no longer than a small tour.</summary>
    private const int WeeksBetweenOrders = 3, WeeksOfStock = 6;

    /// <summary>Nobody who has less is sent to sell at a loss.</summary>
    private const int MoneyToLose = 30_000;

    private const int WeeksToWait = 26;

    /// <summary>A product that fans like is kept in stock; without one the line is launched, or launched again with a better design.</summary>
    private static Step ToSell(string product)
    {
        var (line, things) = (MerchRules.LineOf(product), product switch { "CD" => "CDs", "Vinyl" => "vinyl records", _ => product.ToLowerInvariant() + "s" });
        var products = Db.Query<MerchInventory>("SELECT * FROM merchinventory WHERE isProduct = true AND isActive = true AND ProductType = ?", product);
        if (products.FindLast(one => !MerchRules.IsUnloved(one) && !MerchRules.IsHardToSell(one.SetPrice, one.MarketValue)) is { } liked)
            return IsInStock(liked) ? ToFindFans(line, things) : UnlessAtLoss(ToOrder(liked, things), liked.SetPrice);
        if (MerchRules.IsTooEarly(line))
            return ToFame().Because("Too few know you yet");
        var price = MerchRules.ProposedPrice(line);
        if (line.StoreLevel > GameManager.currentWebstoreLevel)
            return ToUnlock() ?? UnlessAtLoss(To($"Your web store sells {things} from level {line.StoreLevel}", () => Shell.Open<UpgradeWebstore>()), price);
        return UnlessAtLoss(ToLaunch(line, things, isBetter: products.Count > 0) with { Price = MerchRules.CostToLaunch(line) }, price);

        // A deal that takes most of it can run for years: only its near end is awaited.
        Step UnlessAtLoss(Step way, float price) => !MerchRules.IsAtLoss(price, line.SetPrice) ? way
            : ContractManager.WillShareAllIncome(WeeksToWait) ? way with { Text = way.Text + ", even at a loss", Price = MoneyToLose }
            : way with { Awaits = $"You'd lose money on {things} until your deal ends" };
    }

    private static bool IsInStock(MerchInventory product) =>
        product.RemainingInventory > 0 && product.RemainingInventory >= WeeksBetweenOrders * Webstore.WantedOf(product);

    /// <summary>At first most is sold at gigs, later in the web store: that takes fans, and records win more of them.</summary>
    private static Step ToFindFans(MerchData line, string things) =>
        (line.hasTourSales ? BesideStudio(ToTour($"Fans buy {things} on tour"), LevelsManager.LevelValue < 4 ? 0 : 3) : null) ?? ToNextRecord().Because("Fame sells them");

    private static Step ToLaunch(MerchData line, string things, bool isBetter) =>
        MerchRules.ActiveProducts >= MerchRules.MostProducts(GameManager.currentWebstoreLevel) ? ToMakeRoom(line.ProductType!, things)
        : To(isBetter ? $"Design better {things}" : $"Sell {things} as merch", UIMaster.ShowShop) with { About = line };

    /// <summary>A dull design gives way to a better one, or else what neither a stage nor the web store's next plan asks for.</summary>
    private static Step ToMakeRoom(string product, string things)
    {
        var asked = Webstore.Missing().ConvertAll(demand => demand.Type);
        var old = Db.Query<MerchInventory>("SELECT * FROM merchinventory WHERE isProduct = true AND isActive = true ORDER BY Weeks DESC")
            .OrderBy(one => one.ProductType != product).ThenBy(one => asked.Contains(one.ProductType ?? "")).ThenBy(one => !MerchRules.IsUnloved(one)).First();
        return To($"Retire \"{old.ProductName}\", then sell {(old.ProductType == product ? "better " : "")}{things}", UIMaster.LaunchWebStore) with { About = old };
    }

    /// <summary>CDs sell slowly, and no web store grows without them: who sells shirts begins with them, too, and keeps them in stock.</summary>
    private static Step? ToSellAhead()
    {
        if (ContractManager.SharesAllIncome || !MerchRules.IsOnSale("Shirt") || MerchRules.Albums().Count == 0 || !Webstore.Missing().Exists(demand => demand.Type == "CD"))
            return null;
        var way = ToSell("CD");
        var isToLaunchOrOrder = way.About is MerchData || way is { About: MerchInventory, IsErrand: true };
        return way.Awaits == "" && isToLaunchOrOrder ? way with { Beside = "Your web store grows by them.", IsErrand = false } : null;
    }

    /// <summary>Fans of a web store buy thousands a week. Half of the money stays for everything else.</summary>
    private static Step ToOrder(MerchInventory product, string things)
    {
        var pack = MerchRules.PackOf(GameManager.currentWebstoreLevel);
        var missing = Math.Min(WeeksOfStock * Webstore.WantedOf(product) - product.RemainingInventory, Attributes.money / 2 / product.Price);
        if (missing > 10 * pack)
            pack *= 10;
        var units = Math.Max(1, (int)(missing / pack)) * pack;
        return To($"Order {units:N0} more {things}", () => Shell.Open<ShopUI>(setUp: shop => shop.Merch.ShowStock(units))) with
        {
            About = product,
            Price = units * product.Price,
            IsErrand = true
        };
    }

    /// <summary>Nobody hears the same songs again and again.</summary>
    private static Step ToTour(string why) => Repertoire.IsWorn ? ToWrite with { Text = "A new song brings people back to your gigs" }
        : ToPlay with { Text = why, Open = Through("Go on Tour"), Obstacle = NextTour };

    /// <summary>The way to the web store's next plan, while that is locked: all that it asks for is sold by the one below it. What isn't on sale yet comes first.</summary>
    private static Step? ToUnlock()
    {
        if (Webstore.Missing() is not { Count: > 0 } missing)
            return null;
        var next = missing.MinBy(demand => MerchRules.IsOnSale(demand.Type))!;
        var way = ToSell(next.Type);
        return way with { Text = $"First {next.InWords}. {way.Text}" };
    }
}
