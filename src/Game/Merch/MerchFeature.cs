/*
 * Puts merch and the web store on the home screen and the store's fee among the bills. Join hands
 * over lambdas, so conditions, news and fee are worked out anew whenever they are called.
 */
namespace KEL;

/// <summary>How merch joins the game.</summary>
internal sealed class MerchFeature : Feature
{
    private const string Store = "store";

    public override void Join()
    {
        HomeScreen.Add(Tab.Lifestyle, 30, "Merch", "Stickers, CDs and more to sell", "tags", UIMaster.ShowShop, group: HomeScreen.Fans,
            isThere: () => MerchRules.IsOpen,
            news: () => MerchRules.SoldOut() switch
            {
                [] => "",
                [var product] => $"\"{product}\" is sold out",
                var products => $"{products.Count} products are sold out"
            });
        HomeScreen.Add(Tab.Lifestyle, 40, "Launch Webstore", "Sell to your followers every week", Store, UIMaster.LaunchWebStore, group: HomeScreen.Fans,
            isThere: () => GameManager.currentWebstoreLevel == 0 && MerchRules.ActiveProducts > 0);
        // Shares position 40 with the entry above, but their level conditions exclude each other.
        // At level 0 without active products, neither shows.
        HomeScreen.Add(Tab.Lifestyle, 40, "Revuduze", "", Store, UIMaster.LaunchWebStore,
            group: HomeScreen.Fans, isThere: () => GameManager.currentWebstoreLevel > 0, news: () => $"Your web store costs {UIMaster.Dollars(Webstore.Fee)} a week");
        // Four weeks come to four fees.
        Bills.Add(weeks => weeks * Webstore.Fee);
    }
}
