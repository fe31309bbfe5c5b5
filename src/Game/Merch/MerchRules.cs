using System.Globalization;

namespace KEL;

/// <summary>What every screen about merch goes by.</summary>
internal static class MerchRules
{
    public static int ActiveProducts => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM merchinventory WHERE isProduct = true AND isActive = true");

    /// <summary>How many products can be on sale at once.</summary>
    public static int MostProducts(int storeLevel) => storeLevel switch { 1 => 3, 2 => 5, 3 => 10, _ => 1 };

    public static MerchData LineOf(string type) =>
        Catalogue.QueryFirstRecord<MerchData>("SELECT * FROM merchinventory WHERE isProductLine = true AND ProductType = ? LIMIT 1", type)!;

    /// <summary>What one of them costs: "$3", "$1.50".</summary>
    public static string Price(float price) => "$" + price.ToString(price % 1 == 0 ? "n0" : "n2", CultureInfo.InvariantCulture);

    public static void Pay(float amount)
    {
        Attributes.AddToMoney(-amount, "Merch");
        UIMaster.updateHeaderUI();
        GameManager.SaveGame();
    }
}
