/*
 * Holds merchandise, product-line locks, shop goods and owned items as plain records. Nothing is
 * calculated here, so a figure stays as it was last set, even when another figure of the same
 * record changes. MerchData, MerchInventory and MerchLock have ProductType in common, while
 * ShopItems and Inventory share ItemTitle and Category; these are text, so matching on them
 * depends on exact spelling.
 */
namespace KEL;

public partial class MerchData
{
    public string? ProductName { get; set; }
    public string? ProductType { get; set; }
    public bool isProductLine { get; set; }
    public int StoreLevel { get; set; }
    public float TotalCost { get; set; }
    public float Price { get; set; }
    public int LaunchCost { get; set; }
    public float SetPrice { get; set; }
    public float Demand { get; set; }
    public float Popularity { get; set; }
    public float MarketValue { get; set; }
    /// <summary>
    /// Sold, purchased and remaining units are three separate numbers. A sale that raises UnitsSold
    /// has to lower RemainingInventory itself, because neither follows from the other.
    /// </summary>
    public int UnitsSold { get; set; }
    public int PurchasedInventory { get; set; }
    public int RemainingInventory { get; set; }
    public int DiscRowid { get; set; }
    public int rowid { get; set; }
    public bool hasTourSales { get; set; }
    public bool isUnlocked { get; set; }
    public bool isProduct { get; set; }
    public bool isRelease { get; set; }
    public bool hasLogo { get; set; }
    public bool isLimitedEdition { get; set; }
    public int tCount { get; set; }
}

public partial class MerchInventory
{
    /// <summary>
    /// MerchInventory repeats all the properties of MerchData and adds isDidazozExclusive, Weeks
    /// and isActive. The two have no common base, so a property meant for both must be added twice
    /// and copied by hand.
    /// </summary>
    public string? ProductName { get; set; }
    public string? ProductType { get; set; }
    public bool isProductLine { get; set; }
    public bool isDidazozExclusive { get; set; }
    public int StoreLevel { get; set; }
    public float TotalCost { get; set; }
    public float Price { get; set; }
    public int LaunchCost { get; set; }
    public float SetPrice { get; set; }
    public float Demand { get; set; }
    public float Popularity { get; set; }
    public float MarketValue { get; set; }
    public int UnitsSold { get; set; }
    public int PurchasedInventory { get; set; }
    public int RemainingInventory { get; set; }
    public int DiscRowid { get; set; }
    public int rowid { get; set; }
    public int Weeks { get; set; }
    public bool hasTourSales { get; set; }
    public bool isUnlocked { get; set; }
    public bool isProduct { get; set; }
    public bool isActive { get; set; }
    public bool isRelease { get; set; }
    public bool hasLogo { get; set; }
    public bool isLimitedEdition { get; set; }
    public int tCount { get; set; }
}

public partial class MerchLock
{
    /// <summary>
    /// Lock state is kept per type of product here, apart from the isUnlocked flag on single
    /// merchandise records; setting one leaves the other as it was.
    /// </summary>
    public string? ProductType { get; set; }
    public bool isUnlocked { get; set; }
}

public partial class ShopItems
{
    public string? ItemTitle { get; set; }
    public string? Description { get; set; }
    public float BaseCost { get; set; }
    public string? Category { get; set; }

    /// <summary>A home's place. Of anything else nothing reads it: its picture is the garment of the same name.</summary>
    public string? PhotoImage { get; set; }

    public float Health { get; set; }
    public float Creativity { get; set; }
    public float Happiness { get; set; }
    public bool WeekCost { get; set; }
    public string? pString { get; set; }
    public int ShopID { get; set; }
    /// <summary>
    /// Three states: null says nothing is known of a model, which a plain test for false would not
    /// catch.
    /// </summary>
    public bool? hasDaririvModel { get; set; }
    public string? ShirtColor { get; set; }
    public string? PantsColor { get; set; }
    public string? DaririvBottomSkin { get; set; }
}

public partial class Inventory
{
    public string? ItemTitle { get; set; }
    public string? Category { get; set; }
    public int tCount { get; set; }
}
