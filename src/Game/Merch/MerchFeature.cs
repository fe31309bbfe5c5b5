namespace KEL;

/// <summary>How merch joins the game.</summary>
internal sealed class MerchFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Lifestyle, 30, "Merch", "What fans take home from a show", "shirt", UIMaster.ShowShop);
        HomeScreen.Add(Tab.Lifestyle, 40, "Web Store", "Your products, sold every Thursday", "store", UIMaster.LaunchWebStore,
            news: () => GameManager.currentWebstoreLevel > 0 ? "" : "Sell to your followers every week");
    }
}
