/*
 * Walks one player through trading in songs and samples, at a narrow and a wide window size. It
 * buys a song and a sample, lists a song for sale, cuts an unlicensed sample from a song and opens
 * the sample rack while writing. Captions that depend on generated data are read from the database
 * or the current view model just before each press. The steps build on one another, so their order
 * matters, and at the end no error may have been logged.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class MarketplaceTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void SongsAndSamplesChangeHands(double width, double height, string size)
    {
        using var player = new Player(width, height);
        player.StartCareer();
        // The career type is set in the stored row and in the loaded stats, so both sources agree.
        Db.Execute("UPDATE PlayerStats SET Value = 'Triple Threat' WHERE StatName = 'CareerType'");
        AchievementManager.playerStats.CareerType = "Triple Threat";
        Attributes.money = 900_000;
        // Five updates run for the same week, as the calendar isn't advanced, to put listings on
        // the market before it is opened.
        for (var week = 0; week < 5; week++) MarketplaceManager.Instance.ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);

        XamlManager.NavigateToMarketplace();
        player.Rest();
        player.Save("market" + size);
        // Takes the active listing with the highest ID. With none the query has no title, and
        // Press rejects an empty caption at once instead of waiting.
        player.Press(Db.ExecuteScalar<string>("SELECT m.Title FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID WHERE l.Status = 'Active' ORDER BY ListingID DESC LIMIT 1")!);
        player.Rest();
        player.Save("market-song" + size);
        // The caption comes from the open details, so the song must have been pressed first.
        player.Press((XamlManager.MainViewModel!.CurrentScreen as MarketplaceViewModel)!.Details!.BuyText);
        player.Rest();
        player.Press("Not now");
        player.Save("market-rename" + size);
        player.Press("Skip");
        player.Press("Samples");
        player.Press(Db.ExecuteScalar<string>("SELECT s.SampleName FROM MarketplaceSampleListings l JOIN SamplesMarketplace s ON s.SampleID = l.SampleID WHERE l.Status = 'Active' ORDER BY ListingID DESC LIMIT 1")!);
        player.Rest();
        player.Save("market-sample" + size);
        player.Press((XamlManager.MainViewModel!.CurrentScreen as MarketplaceViewModel)!.Details!.BuyText);
        player.Press("Purchase");
        player.Press("Back");

        XamlManager.NavigateToSongsCatalog();
        player.Press(Db.ExecuteScalar<string>("SELECT Song FROM Songs WHERE Player = 1")!);
        player.Press("Sell it");
        player.Save("market-list" + size);
        player.Press("List it");
        player.Rest();
        player.Save("market-listed" + size);
        player.Press("Back");
        player.Press("Samples");
        player.Save("samples" + size);
        player.Press("Create a sample");
        player.Save("sample-source" + size);
        player.Press((XamlManager.MainViewModel!.ActiveDialog as SampleCreationViewModel)!.AvailableSongs[0].Title);
        player.Rest();
        player.Save("sample-new" + size);
        player.Press("Vocals");
        player.Press("Unlicensed");
        player.Rest();
        player.Save("sample-stolen" + size);
        player.Press("Take it without a license");
        // The highest SampleID comes first, which picks the sample just taken.
        player.Press(Db.ExecuteScalar<string>("SELECT SourceSongTitle FROM SampleLibrary ORDER BY SampleID DESC")!);
        player.Save("sample" + size);
        player.Press("Close");
        player.Press("Back");
        player.Press("Write a song");
        player.Press("Choose a writer");
        player.Press("Add samples");
        player.Press(Db.ExecuteScalar<string>("SELECT SourceSongTitle FROM SampleLibrary ORDER BY SampleID DESC")!);
        player.Rest();
        player.Save("sample-rack" + size);
        player.Press("Buy a sample");
        player.Save("samples-for-sale" + size);
        player.Press("Back");
        Assert.Empty(player.Errors);
    }
}
