namespace KEL;

public partial class XamlManager
{
    public static void NavigateToMarketplace() => Shell.Open(main => new MarketplaceViewModel(main));

    /// <summary>What the player has put there, and how it does.</summary>
    public static void NavigateToOwnListings() => Shell.Open(main =>
    {
        var market = new MarketplaceViewModel(main);
        market.SelectTabCommand.Execute("MyListings");
        return market;
    });

    public static void NavigateToSampleLibrary() => Shell.Open(main => new SampleLibraryViewModel(main));

    /// <param name="songRowID">The song that a part is taken from; below 1 the player looks for one.</param>
    public static void ShowSampleCreationDialog(int songRowID, string songTitle, string artistName, int sourcePopularity) =>
        Shell.Open(new SampleCreationViewModel(songRowID, songTitle, artistName, sourcePopularity));
}
