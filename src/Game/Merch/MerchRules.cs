namespace KEL;

/// <summary>What every screen about merch goes by.</summary>
internal static class MerchRules
{
    private static readonly Dictionary<string, string> icons = new()
    {
        ["Beanie"] = "hat-cowboy", ["Cassette"] = "tape", ["CD"] = "compact-disc", ["Hoodie"] = "vest", ["Keychain"] = "key",
        ["Pins"] = "thumbtack", ["Poster"] = "image", ["Shirt"] = "shirt", ["Stickers"] = "note-sticky", ["Vinyl"] = "record-vinyl"
    };

    public static int ActiveProducts => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM merchinventory WHERE isProduct = true AND isActive = true");

    /// <summary>How many products can be on sale at once.</summary>
    public static int MostProducts(int storeLevel) => storeLevel switch { 1 => 3, 2 => 5, 3 => 10, _ => 1 };

    public static string IconOf(string? type) => icons.GetValueOrDefault(type ?? "", "bag-shopping");

    public static MerchData LineOf(string type) =>
        Catalogue.QueryFirstRecord<MerchData>("SELECT * FROM merchinventory WHERE isProductLine = true AND ProductType = ? LIMIT 1", type)!;

    public static void Pay(float amount)
    {
        Attributes.AddToMoney(-amount, "Merch");
        UIMaster.updateHeaderUI();
        GameManager.SaveGame();
    }
}
