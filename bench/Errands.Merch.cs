/*
 * Runs the player's web store through the same pages a player would use. Trade upgrades the plan,
 * then retires old products, launches new ones and restocks, in that order, because retiring frees
 * the room that launching fills. Prices and the choice of products rest on Worth, which turns
 * regional popularity into what fans would pay.
 */
namespace KEL.Bench;

/// <summary>What fans can buy beside tickets and records.</summary>
internal sealed partial class Errands
{
    /// <summary>
    /// Units sold by product name as of the last Restock, from which the next one works out recent
    /// sales.
    /// </summary>
    private readonly Dictionary<string, int> sold = [];

    /// <summary>The best plan that is open, as many products as it has room for, and enough of each in stock.</summary>
    private void Trade()
    {
        if (Attributes.money < 15_000)
            return;
        // Clamped to the plans that exist, 1 to 3, so a store with nothing unlocked still aims for
        // the first.
        var level = Math.Clamp(GameManager.webstoreLevelsUnlocked, 1, 3);
        if (GameManager.currentWebstoreLevel < level && Attributes.money > Webfee(level))
            Upgrade(level);
        Retire();
        Launch();
        Restock();
    }

    private static int Webfee(int level) => level switch { 3 => 250_000, 2 => 60_000, _ => 15_000 };

    private static void Upgrade(int level)
    {
        if (Visit<UpgradeWebstore>() is not { } store)
            return;
        store.ToggleGroup.Children.OfType<StorePlan>().First(plan => plan.Level == level).IsOn = true;
        store.CheckOut();
        Close();
    }

    /// <summary>After a year fans have seen a product; the rest of its stock is sold first. A design that sells less than most gives way to another.</summary>
    private static void Retire()
    {
        // The query gives a list of its own, so products can be retired while it is walked
        // through.
        foreach (var old in Db.Query<MerchInventory>("SELECT rowid AS rowid, * FROM merchinventory WHERE isProduct = 1 AND isActive = 1"))
        {
            var line = LineOf(old.ProductType!);
            var known = Worth(line) / line.MarketValue;
            // Expected weekly sales. The price term is 1 at market value, 0.75 at one and a half
            // times it and 0 at three times.
            var usual = Attributes.Followers * 0.005f * line.Popularity * known * (3 - old.SetPrice / old.MarketValue) / 2;
            var isDull = old.Weeks is > 4 and < 20 && known < 0.5f && old.ProductType is ("Shirt" or "Hoodie") && old.UnitsSold < old.Weeks * usual;
            // So a product goes when it is dull, from week 52 once at most 99 are left, and from
            // week 79 whatever is left.
            if (!isDull && old.Weeks < 79 && (old.Weeks < 52 || old.RemainingInventory > 99))
                continue;
            if (Visit<WebStoreUI>("revuduze") is not { } store)
                return;
            store.Products.Children.OfType<StoreProduct>().First(product => product.Text == old.ProductName || product.Name == old.ProductName).Press();
            ProductInfo.instance?.RetireProductConfirmed();
            Close();
        }
    }

    private static void Launch()
    {
        var onSale = Db.Query<string>("SELECT ProductType FROM merchinventory WHERE isProduct = 1 AND isActive = 1");
        // Places of the plan less those taken: plan 2 with four products on sale leaves one.
        var room = GameManager.currentWebstoreLevel switch { 1 => 3, 2 => 5, 3 => 10, _ => 1 } - onSale.Count;
        foreach (var type in products.Where(type => !onSale.Contains(type) && IsWorthwhile(type)))
        {
            if (room < 1)
                return;
            var line = LineOf(type);
            // Product and launch together may take a fifth of the money, and three times the worth
            // must exceed the base price by 30 %. With a base price of 20 and a worth of 10, 30
            // passes against 26, and the price below becomes (30 + 20) / 2 = 25.
            if (line.StoreLevel > GameManager.currentWebstoreLevel || line.Price + line.LaunchCost > Attributes.money / 5 || 3 * Worth(line) < line.SetPrice * 1.3)
                continue;
            // A product made from a release needs an approved album to choose on the page.
            if (line.isRelease && Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE DiscFormat = 'Album' AND isApproved = true AND Artist = ?", GameManager.bandName) == 0)
                continue;
            // Nobody sells below cost, and fans pay a little more than a thing is worth.
            Launch(line, ((3 * Worth(line) + line.SetPrice) / 2).ToString("0.##"));
            room--;
        }
    }

    /// <param name="price">Without one, what the page proposes.</param>
    private static void Launch(MerchData line, string price = "")
    {
        // Unlocking comes first because it visits the shop, and the product line must be selected
        // before the page for adding a product opens.
        Unlock(line);
        UIMaster.SelectedProductLine = line.ProductType!;
        if (Visit<AddProduct>() is not { } product)
            return;
        product.ProductName.Text = $"{line.ProductType} {GameManager.weekTotal}";
        // Takes the last album in the list.
        if (line.isRelease)
            product.SelectAlbum.Set(product.SelectAlbum.Options.Count - 1);
        if (price != "")
            product.SellPrice.Text = price;
        product.AddProductButton();
        Close();
    }

    /// <summary>While a label takes most of the income and none of the costs, only what the next stage asks for.</summary>
    private static bool IsWorthwhile(string type) => Attributes.recordLabel == "" || Attributes.kType != DealType.ThreeSixty
        || Chronicle.Missing.Exists(demand => demand.Contains(type, StringComparison.OrdinalIgnoreCase));

    private static MerchData LineOf(string type) =>
        Catalogue.QueryFirstRecord<MerchData>("SELECT * FROM merchinventory WHERE isProductLine = true AND ProductType = ?", type)!;

    /// <summary>What fans find fair: they are counted where records are sold most.</summary>
    private static float Worth(MerchData line)
    {
        float[] known = [Attributes.UsaPop, Attributes.LocalPop, Attributes.UkPop, Attributes.EuPop];
        // The best region counts for half and the other three for a sixth each. Popularities of
        // 80, 20, 20 and 20 give 40 + 10 = 50, thus half the market value.
        return line.MarketValue * (known.Max() / 2 + (known.Sum() - known.Max()) / 6) / 100;
    }

    private static void Unlock(MerchData line)
    {
        // The database is asked first, so the shop is not opened for a line that is already
        // unlocked.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM merchLock WHERE isUnlocked = 1 AND ProductType = ?", line.ProductType) > 0 || Visit<ShopUI>() is not { } shop)
            return;
        shop.Merch.CategorySlider.Set(0);
        Buy(shop.Merch.Cells.Children.OfType<MerchCell>().First(cell => cell.Title == line.ProductName).BuyButton);
        Shell.Leave(shop);
    }

    /// <summary>Never less than six weeks' sales.</summary>
    private void Restock()
    {
        foreach (var product in Db.Query<MerchInventory>("SELECT rowid AS rowid, * FROM merchinventory WHERE isProduct = 1 AND isActive = 1"))
        {
            var name = product.ProductName ?? "";
            // Sales since the last call; for a product seen for the first time, all its sales so
            // far. The new total is stored before any skip, so the next difference starts from
            // here.
            var weekly = product.UnitsSold - sold.GetValueOrDefault(name);
            sold[name] = product.UnitsSold;
            // With 10 sold a week, 61 in stock are enough and 60 are not. An empty shelf is filled
            // even if nothing was sold.
            if (product.RemainingInventory > 6 * weekly && product.RemainingInventory > 0 || product.Weeks > 45 || !IsWorthwhile(product.ProductType!))
                continue;
            var unit = MerchAdapter.getUnits(1);
            // The large pack holds ten small ones. It is taken only if six weeks' sales exceed
            // three small packs and it costs less than a quarter of the money.
            var isLarge = weekly * 6 > unit * 3 && product.Price * unit * 10 < Attributes.money / 4;
            if (product.Price * unit > Attributes.money / 4 || Visit<ShopUI>() is not { } shop)
                continue;
            shop.Merch.CategorySlider.Set(1);
            shop.Merch.Amount.Set(isLarge ? 1 : 0);
            // Buys until stock covers eight weeks, five packs at most. The stock was read before,
            // so the loop adds the packs itself: 10 left, 20 sold a week and packs of 50 give a
            // goal of 161 and four packs.
            for (var pack = 0; pack < 5 && product.RemainingInventory + pack * unit * (isLarge ? 10 : 1) < 8 * weekly + 1; pack++)
                Buy(shop.Merch.Cells.Children.OfType<MerchCell>().First(cell => cell.Title == name).BuyButton);
            Shell.Leave(shop);
            Close();
        }
    }
}
