/*
 * Sells merchandise through the weekly sales, the web store, a gig and a festival, and checks
 * units, stock, money and what goes to the label. Launch writes the product straight into
 * merchinventory, and the expected figures rest on the values it sets. Tests then change single
 * columns or the contract before they call the game's code. Money, contract and store level are
 * static state, so a test sets them before the sale that reads them.
 */
namespace KEL.Tests;

public sealed class MerchSalesTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// 100,000 people at a rate of 0.005 make 500, and Launch's demand of 0.5 leaves 250 buyers at
    /// the market value of 10. Twice that price halves them to 125, and three times ends sales. A
    /// stock of 80 caps the sale at 80. The show sells nothing because Launch sets hasTourSales to
    /// false.
    /// </summary>
    [Theory]
    [InlineData(1000, 10, false, 250, 2500)]
    [InlineData(80, 10, false, 80, 800)]
    [InlineData(1000, 20, false, 125, 2500)]
    [InlineData(1000, 30, false, 0, 0)]
    [InlineData(1000, 10, true, 0, 0)]
    public void Fans_buy_by_price_and_stock(int stock, float price, bool atShow, int sold, float earned)
    {
        Launch("Tee", "Shirt", stock, price);
        PlayerActions.MerchSales(100_000, 0.005f, atShow ? "UK" : "World", atShow);
        Assert.Equal((sold, stock - sold), (TestCareer.Read<int>("SELECT UnitsSold FROM merchinventory"),
            TestCareer.Read<int>("SELECT RemainingInventory FROM merchinventory")));
        Assert.Equal((100_000 + earned, earned), (Attributes.money, Finances.merchIncome));
        // Sold and stock are equal only in the case with 80 shirts; there the news line and the
        // list of sold out goods must both appear, and in the other cases neither.
        Assert.Equal(sold == stock, TurnNews.List.Exists(line => line.Text.Contains("sold out")));
        Assert.Equal(sold == stock, MerchRules.SoldOut().Count == 1);
    }

    [Theory]
    [InlineData("360 Deal", "Your web store paid off $2,500 of your advance.")]
    [InlineData("Standard Deal", null)]
    public void What_goes_towards_the_advance_is_told(string deal, string? line)
    {
        (Attributes.recordLabel, Attributes.kType, Attributes.recoupedAdvancesLeft) = ("Scene", deal, 500_000);
        ContractManager.playerContract.MerchRoyalties = 1;
        GameManager.currentWebstoreLevel = 1;
        Launch("Tee", "Shirt", 250, 10);
        // Demand this high empties the stock, which fixes the takings at 250 x 10 = 2,500. With
        // MerchRoyalties at 1, the whole sum goes towards the advance under the 360 deal.
        Db.Execute("UPDATE merchinventory SET Demand = 1000000");
        Webstore.Sell();
        Assert.Equal(line, TurnNews.List.Find(news => news.Text.Contains("advance"))?.Text);
    }

    [Fact]
    public void What_a_web_store_would_sell_is_known_before_it_is_paid_for()
    {
        // A stock without a practical limit keeps the estimate and the sale from being cut short
        // by it.
        Launch("Tee", "Shirt", int.MaxValue, 10);
        Db.Execute("UPDATE merchinventory SET Demand = 1000");
        // Read before the store level is raised, since the player sees the figure while still
        // deciding.
        var likely = Webstore.LikelyTakings;
        GameManager.currentWebstoreLevel = 1;
        Webstore.Sell();
        // Without this, an estimate and a sale of nothing would agree and the test would pass.
        Assert.True(likely > 0);
        Assert.Equal(likely, Finances.merchIncome);
    }

    [Fact]
    public void Merch_at_a_gig_pays_the_advance_back_and_a_festival_keeps_its_part()
    {
        (Attributes.recordLabel, Attributes.kType, Attributes.recoupedAdvancesLeft) = ("Scene", "360 Deal", 500_000);
        (ContractManager.playerContract.MerchRoyalties, ContractManager.playerContract.TourRoyalties) = (1, 1);
        Launch("Tee", "Shirt", 11, 10);
        Db.Execute("UPDATE merchinventory SET Demand = 1000000, hasTourSales = true");
        var gig = Gigs.PlayGig(new MenuPath("USA", "Bars & Clubs"))!;
        // All 11 shirts at 10 make 110, which goes to the advance and leaves the player nothing.
        // What was paid back and what is still owed must add up to the 500,000 from before.
        Assert.Equal((110f, 0f, 500_000f), (gig.MerchToAdvance, gig.Earned, gig.PaidBack + Attributes.recoupedAdvancesLeft));

        Attributes.recordLabel = "";
        // The gig sold the stock, so it is filled up again. Without a label the same 110 is taken
        // at the festival, of which the player gets 93 and the festival keeps 17.
        Db.Execute("UPDATE merchinventory SET RemainingInventory = 11");
        Assert.Equal(93, PlayerActions.SellMerchAtFestival(1_000, "UK"));
    }

    [Fact]
    public void Albums_sold_as_merch_count_where_they_are_sold()
    {
        // Disc 0 matches no row in Discs. Such a product counts as a release but has no album
        // behind it, and it must not sell.
        Launch("No album", "CD", 1000, 10, disc: 0);
        Launch("The CD", "CD", 1000, 10, disc: 7);
        TestCareer.Save.Execute("INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, isFlop) VALUES (7, 'First', ?, 'Album', 0)", TestCareer.Band);
        PlayerActions.MerchSales(100_000, 0.005f, "Japan", false);
        Assert.Equal((250, 0), (Copies("JP"), Copies("UK")));
        PlayerActions.MerchSales(100_000, 0.005f, "World", false);
        // Sales in Japan go to that region alone. Sales to the world are spread out: 27 more reach
        // Japan, which makes 250 + 27 = 277, and 27 reach the UK.
        Assert.Equal((277, 27), (Copies("JP"), Copies("UK")));
        Assert.Equal(0, TestCareer.Read<int>("SELECT UnitsSold FROM merchinventory WHERE ProductName = 'No album'"));

        static int Copies(string region) => TestCareer.Read<int>($"SELECT PhysicalSales{region} FROM Discs WHERE DiscID = 7");
    }

    [Fact]
    public void Demand_wanes_once_at_each_age_and_sales_open_the_next_plan()
    {
        // One shirt stays in stock while the CD has none, so only the shirt can be missed by
        // buyers.
        Launch("Tee", "Shirt", 1, 10);
        Launch("The CD", "CD", 0, 10, disc: 7);
        Db.Execute("UPDATE merchinventory SET MarketValue = ? WHERE ProductName = 'Tee'", MerchRules.LineOf("Shirt").MarketValue / 2);
        Assert.False(IsUnloved());
        for (var week = 0; week < 60; week++)
        {
            // The weeks must move on before demand is looked at, because waning depends on the
            // product's age.
            PlayerActions.UpdateMerchWeeks();
            PlayerActions.MerchDemandWane();
        }
        Assert.True(IsUnloved());
        // Nobody misses buyers for what is sold out.
        Assert.Contains("\"Tee\"", Assert.Single(TurnNews.List, news => news.Text.Contains("A new product")).Text);
        Assert.Equal(0.27, TestCareer.Read<double>("SELECT Demand FROM merchinventory WHERE ProductName = 'Tee'"), 4);

        (GameManager.currentWebstoreLevel, GameManager.webstoreLevelsUnlocked) = (1, 1);
        // 9,999 CDs and 50,000 shirts are not enough for the next plan; one more of each is. The
        // two calls of UnlockPlan stand on either side of that border.
        TestCareer.Save.Execute("UPDATE merchinventory SET UnitsSold = CASE ProductType WHEN 'CD' THEN 9999 ELSE 50000 END");
        Webstore.UnlockPlan();
        Assert.Equal(1, GameManager.webstoreLevelsUnlocked);
        TestCareer.Save.Execute("UPDATE merchinventory SET UnitsSold = UnitsSold + 1");
        Webstore.UnlockPlan();
        Assert.Equal(2, GameManager.webstoreLevelsUnlocked);

        // Reads the row afresh at each call, so that it judges the product as the weeks have left
        // it.
        static bool IsUnloved() => MerchRules.IsUnloved(Db.QueryFirstRecord<MerchInventory>("SELECT * FROM merchinventory WHERE ProductName = 'Tee'")!);
    }

    [Fact]
    public void Who_has_opened_a_line_still_pays_for_the_product()
    {
        var line = MerchRules.LineOf("Shirt");
        Assert.Equal(line.Price + line.LaunchCost, MerchRules.CostToLaunch(line));
        // The row in merchLock takes the line's price off the bill; the launch cost stays due for
        // each product.
        Db.Execute("INSERT OR REPLACE INTO merchLock (ProductType, isUnlocked) VALUES ('Shirt', true)");
        Assert.Equal(line.LaunchCost, MerchRules.CostToLaunch(line));
    }

    /// <summary>A label that shares all income pays nothing for the goods.</summary>
    [Theory]
    [InlineData("360 Deal", 2, 0, "Your label keeps 70% of the price: you'd lose money on each one.")]
    [InlineData("360 Deal", 4, 0, "Your label keeps 70% of the price.")]
    [InlineData("Profit Split", 4, 500, "Your label keeps 70% of the price, and your share pays the advance back first.")]
    [InlineData("Standard Deal", 2, 500, "")]
    public void What_the_label_keeps_of_merch_is_told_before_it_is_paid_for(string deal, float price, int owed, string told)
    {
        (Attributes.recordLabel, Attributes.kType, Attributes.recoupedAdvancesLeft) = ("Scene", deal, owed);
        // The player's share is 30%: 0.60 of a price of 2, which is below the cost of 1 for each
        // item, and 1.20 of a price of 4, which is above it. Hence only the cheaper one warns of a
        // loss.
        ContractManager.playerContract.MerchRoyalties = 0.3f;
        Assert.Equal(told, MerchRules.WhatIsLeft(price, 1));
    }

    /// <summary>Launched for the few who knew the player, reordered for many: worth and demand grow alike, and never fall.</summary>
    [Fact]
    public void New_stock_is_made_for_the_fans_of_today()
    {
        var line = MerchRules.LineOf("Shirt");
        Db.Execute("UPDATE bandmembers SET USAPop = 40, LocalPop = 40, UKPop = 40, EUPop = 40");
        var worth = MerchRules.WorthOf(line);
        Launch("Tee", "Shirt", 10, 3);
        // Worth and demand start at a quarter of what they should reach, so the first restock
        // brings them to the full worth and to 0.4.
        Db.Execute("UPDATE merchinventory SET MarketValue = ?, Demand = 0.1, PurchasedInventory = 10, TotalCost = 0", worth / 4);
        // The second round comes after popularity in the USA has dropped to 10. The same figures
        // are expected again, as a restock may raise them but not lower them.
        foreach (var popularity in new[] { 40, 10 })
        {
            Db.Execute($"UPDATE bandmembers SET USAPop = {popularity}");
            // SELECT * leaves out SQLite's implicit rowid, so the query names it.
            MerchRules.Restock(Db.QueryFirstRecord<MerchInventory>("SELECT rowid AS rowid, * FROM merchinventory")!, 100, 50);
            Assert.Equal((worth, 0.4), (TestCareer.Read<float>("SELECT MarketValue FROM merchinventory"),
                TestCareer.Read<double>("SELECT ROUND(Demand, 4) FROM merchinventory")));
        }
        // Two restocks of 100 on top of 10 make 210, and each costs 50.
        Assert.Equal((210, 100_000f - 100), (TestCareer.Read<int>("SELECT RemainingInventory FROM merchinventory"), Attributes.money));
    }

    /// <summary>
    /// Goes past the game's own launch, so no cost is taken from the player's money. A given disc,
    /// even 0, marks the product as a release; null leaves it plain merchandise.
    /// </summary>
    private static void Launch(string name, string type, int stock, float price, int? disc = null) => TestCareer.Save.Execute("""
        INSERT INTO merchinventory (ProductName, ProductType, isProduct, isActive, SetPrice, MarketValue, Demand, Popularity, UnitsSold, RemainingInventory, hasTourSales, isRelease, DiscRowid)
        VALUES (?, ?, true, true, ?, 10, 0.5, 1, 0, ?, false, ?, ?)
        """, name, type, price, stock, disc != null, disc);
}
