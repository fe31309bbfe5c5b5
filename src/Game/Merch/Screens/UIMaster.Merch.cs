namespace KEL;

public partial class UIMaster
{
    /// <summary>The type of the line that a new product is made from: the simplest one until another is chosen.</summary>
    public static string SelectedProductLine { get; set; } = "Stickers";

    public static void ShowShop() => Shell.Open<ShopUI>();
    public static void ShowAddProduct() => Shell.Open<AddProduct>();

    /// <summary>The web store, or its plans while there is none.</summary>
    public static void LaunchWebStore()
    {
        if (GameManager.currentWebstoreLevel > 0)
            ShowRevuDuze();
        else
            Shell.Open<UpgradeWebstore>();
    }

    public static void ShowRevuDuze() =>
        Shell.Open<WebStoreUI>(GameManager.currentWebstoreLevel switch { 2 => "revuduzelevel2", 3 => "revuduzelevel3", _ => "revuduze" });
}
