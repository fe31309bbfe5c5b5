namespace KEL;

/// <summary>Where the player lives, and what belongings cost and do.</summary>
public static partial class PlayerActions
{
    public static string GetHome() => Db.ExecuteScalar<string>("SELECT ItemTitle FROM Inventory WHERE Category = 'Home' LIMIT 1") ?? "";

    /// <summary>The player has one home; the one before is given up.</summary>
    public static void MoveTo(string home)
    {
        if (GetHome() == "")
            Db.Execute("INSERT INTO Inventory (ItemTitle, Category) VALUES (?, 'Home')", home);
        else
            Db.Execute("UPDATE Inventory SET ItemTitle = ? WHERE Category = 'Home'", home);
    }

    /// <summary>The week's bill for what the player owns, and what it does for them.</summary>
    public static void Inventory()
    {
        foreach (var (owned, item) in PaidWeekly())
        {
            Attributes.AddToMoney(-item.BaseCost, owned.Category == "Home" ? Finances.Home : null);
            Attributes.AddToHealth(item.Health);
            Attributes.AddToCreativity(item.Creativity);
            Attributes.AddToHappiness(item.Happiness);
        }
    }

    internal static IEnumerable<(Inventory Owned, ShopItems Item)> PaidWeekly() => Db.Query<Inventory>("SELECT * FROM Inventory")
        .Join(Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE WeekCost = 1"),
            owned => owned.ItemTitle, item => item.ItemTitle, (owned, item) => (owned, item));
}
