namespace KEL;

public partial class UIMaster
{
    public static void ShowHomeModal() => Shell.Open<Home>();
    public static void ShowCashShop() => Shell.Open<ShopManager>();
}
