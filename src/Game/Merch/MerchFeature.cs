namespace KEL;

/// <summary>How merch joins the game.</summary>
internal sealed class MerchFeature : Feature
{
    private const string Store = "store";

    public override void Join()
    {
        HomeScreen.Add(Tab.Lifestyle, 30, "Merch", "What fans take home from a show", "tags", UIMaster.ShowShop);
        HomeScreen.Add(Tab.Lifestyle, 40, "Launch Webstore", "Sell to your followers every week", Store, UIMaster.LaunchWebStore, isThere: () => GameManager.currentWebstoreLevel == 0);
        HomeScreen.Add(Tab.Lifestyle, 40, "Revuduze", "Your products, sold every Thursday", Store, UIMaster.LaunchWebStore, isThere: () => GameManager.currentWebstoreLevel > 0);
    }
}
