/*
 * Opens the marketplace's sample screens and dialogs for the rest of the program, through Shell or
 * XamlManager.
 */
namespace KEL;

public partial class MainViewModel
{
    public void NavigateToMarketplaceSamples() => Shell.Open(main =>
    {
        var market = new MarketplaceViewModel(main);
        // A new MarketplaceViewModel begins on the songs, so the tab is changed before the shell
        // gets to show it.
        market.SelectTabCommand.Execute("Samples");
        return market;
    });

    public void NavigateToSampleLibrary() => XamlManager.NavigateToSampleLibrary();
    public void ShowSampleMarketplaceDialog() => Shell.Open(new SampleMarketplaceViewModel());
    public void ShowSampleDetailsDialog(SampleItem sample) => Shell.Open(main => new SampleDetailsDialogViewModel(main, sample));

    public void ShowSampleCreationDialog(int sourceSongRowID, string songTitle, string artistName, int songPopularity) =>
        XamlManager.ShowSampleCreationDialog(sourceSongRowID, songTitle, artistName, songPopularity);
}
