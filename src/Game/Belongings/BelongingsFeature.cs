/*
 * Puts homes and the shop on the home screen and adds weekly costs to the bills. Items at 100 and
 * 50 come to 600 for 4 weeks.
 */
namespace KEL;

/// <summary>How homes and the shop join the game.</summary>
internal sealed class BelongingsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Lifestyle, 10, "Homes", "Where you live, and where you could", "house", UIMaster.ShowHomeModal, news: Rent);
        HomeScreen.Add(Tab.Lifestyle, 20, "Shop", "Clothes, instruments and jewelry", "bag-shopping", UIMaster.ShowCashShop);
        Bills.Add(weeks => weeks * PlayerActions.PaidWeekly().Sum(paid => paid.Item.BaseCost));
    }

    /// <summary>
    /// Empty without a home, or when the home has no weekly price in the catalogue.
    /// </summary>
    private static string Rent() =>
        Catalogue.QueryFirstRecord<ShopItems>("SELECT * FROM ShopItems WHERE ItemTitle = ? AND WeekCost = 1", PlayerActions.GetHome()) is { } home
            ? $"{home.ItemTitle}, {UIMaster.Dollars(home.BaseCost)} a week" : "";
}
