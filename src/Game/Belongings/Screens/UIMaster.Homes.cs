/*
 * Opens the list of homes and the shop, which ShowInstruments sets to the category "Instrument".
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowHomeModal() => Shell.Open<Home>();
    public static void ShowCashShop() => Shell.Open<ShopManager>();

    internal static void ShowInstruments() =>
        Shell.Open<ShopManager>(setUp: shop => shop.CategoryMenu.Set(shop.CategoryMenu.Options.ToList().IndexOf("Instrument")));
}
