namespace KEL;

/// <summary>What fans buy beside tickets and records.</summary>
public static partial class PlayerActions
{
    /// <param name="PotentialPurchasers">How many people see what is for sale.</param>
    /// <param name="PurchasedPercent">The part of them that buys at a fair price.</param>
    /// <param name="location">A region, or "World" for the web store.</param>
    /// <param name="isTour">Sold at a show.</param>
    [Later] public static void MerchSales(int PotentialPurchasers, float PurchasedPercent, string location, bool isTour) { }
}
