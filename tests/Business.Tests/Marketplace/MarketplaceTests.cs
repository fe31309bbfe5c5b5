/*
 * Trades songs and samples through the marketplace screens and then uses a sample in songwriting.
 * Weekly market updates are called in code first, to fill the listings and to sell a song that
 * TestSong puts up. After that Player buys, lists and samples by button text, with titles looked
 * up in the database because the market makes them up. Drag sends real pointer events to move the
 * sample between slots. The steps depend on each other: the bought song is later listed and
 * sampled.
 */
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class MarketplaceTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void Songs_and_samples_change_hands(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        AchievementManager.playerStats.CareerType = "Triple Threat";
        Attributes.money = 900_000;
        // The counter merely repeats the update. The game's own week stays the same, so five
        // rounds of trade happen without time passing.
        for (var week = 0; week < 5; week++)
            MarketplaceManager.Instance.ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);

        // TestSong runs once, in the initialiser. The updates then repeat until the song no longer
        // belongs to the player, which means it was sold, or until 40 rounds are over.
        for (var (song, week) = (TestSong(), 0); week < 40 && Db.ExecuteScalar<bool>("SELECT Player FROM Songs WHERE SongID = ?", song); week++)
            MarketplaceManager.Instance.ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);

        player.Press("OK");
        player.Press("Plan your week");
        player.Press("Write Songs");
        player.Press("Buy Songs");
        player.Save("buy-songs" + size);
        player.Press("Song Marketplace");
        player.Rest();
        player.Save("market" + size);
        // The highest ListingID is the newest active listing, and its title is the text of the
        // button to press.
        player.Press(Db.ExecuteScalar<string>(
            "SELECT m.Title FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID WHERE l.Status = 'Active' ORDER BY ListingID DESC LIMIT 1")!);
        player.Rest();
        player.Save("market-song" + size);
        player.Press((XamlManager.MainViewModel!.CurrentScreen as MarketplaceViewModel)!.Details!.BuyText);
        player.Rest();
        player.Press("Not now");
        player.Save("market-rename" + size);
        player.Press("Skip");
        player.Press("My listings");
        player.Save("market-mine" + size);
        player.Press("Samples");
        player.Press(Db.ExecuteScalar<string>(
            "SELECT s.SampleName FROM MarketplaceSampleListings l JOIN SamplesMarketplace s ON s.SampleID = l.SampleID WHERE l.Status = 'Active' ORDER BY ListingID DESC LIMIT 1")!);
        player.Rest();
        player.Save("market-sample" + size);
        player.Press((XamlManager.MainViewModel!.CurrentScreen as MarketplaceViewModel)!.Details!.BuyText);
        player.Press("Purchase");
        player.Press("Back");

        XamlManager.NavigateToSongsCatalog();
        // This expects the player to own the song bought above. The test song is gone from the
        // result because its sale cleared the Player flag.
        player.Press(Db.ExecuteScalar<string>("SELECT Song FROM Songs WHERE Player = 1")!);
        player.Press("Sell it");
        player.Save("market-list" + size);
        player.Press((XamlManager.MainViewModel!.ActiveDialog as ListSongDialogViewModel)!.ListText);
        player.Rest();
        player.Save("market-listed" + size);
        player.Press("OK");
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
        // Sorted by SampleID downwards, so the first row is the sample just taken and not the one
        // bought earlier.
        player.Press(Db.ExecuteScalar<string>("SELECT SourceSongTitle FROM SampleLibrary ORDER BY SampleID DESC")!);
        player.Save("sample" + size);
        player.Press("Close");
        player.Press("Back");
        player.Press("Write a song");
        player.Press("Choose a writer");
        player.Press("Add samples");
        player.Press(Db.ExecuteScalar<string>("SELECT SourceSongTitle FROM SampleLibrary ORDER BY SampleID DESC")!);
        player.Rest();
        var rack = (XamlManager.MainViewModel!.ActiveDialog as SongwritingPopupViewModel)!.Samples.Selection.SampleSlots;
        // A vocal sample first lands in the Singing slot. Single also makes sure that no second
        // slot was filled.
        Assert.Equal("Singing", rack.Single(slot => slot.IsFilled).SlotType);
        // The place is found by its accessible name, "LEAD MELODY", while the slot calls itself
        // "LeadMelody".
        Drag(player.Window, rack.Single(slot => slot.IsFilled).Sample!, "LEAD MELODY");
        player.Rest();
        Assert.Equal("LeadMelody", rack.Single(slot => slot.IsFilled).SlotType);
        // A vocal sample doesn't fit the beat, so this drop must change nothing. The first slot is
        // expected to be the one that now holds the sample.
        Drag(player.Window, rack[0].Sample!, "BEAT");
        player.Rest();
        Assert.Equal("LeadMelody", rack.Single(slot => slot.IsFilled).SlotType);
        player.Save("sample-rack" + size);
        player.Press("Buy a sample");
        player.Save("samples-for-sale" + size);
        player.Press("Back");
        Assert.Empty(player.Errors);
    }

    private static int TestSong()
    {
        Db.Execute("INSERT INTO Songs (Band, Player, Song, Genre, WrittenQuality, Lyrics, Melody, Energy, PlayerWritten, ThemeID) VALUES (?, 1, 'The Ocean Is a Bad Listener', 'Pop', 60, 60, 60, 50, 1, 1)", GameManager.bandName);
        // The id has to be read right after the insert, before another insert replaces it.
        var song = (int)Db.getLastInsertRowId();
        // Runs the dialog's own command without showing the dialog, so the song is listed by the
        // same code a player would use.
        new ListSongDialogViewModel(song).ConfirmListingCommand.Execute();
        return song;
    }

    private static void Drag(MainWindow window, SampleItem sample, string place)
    {
        // Buttons on hidden screens are left out, since they could carry the same sample or name
        // and would be hit instead.
        var parts = window.GetVisualDescendants().OfType<Button>().Where(part => part.IsEffectivelyVisible).ToList();
        // TranslatePoint turns the button's centre into window coordinates, which the mouse calls
        // expect. A button of 100 by 40 is hit at 50, 20 from its own corner.
        Point Middle(Button part) => part.TranslatePoint(new Point(part.Bounds.Width / 2, part.Bounds.Height / 2), window)!.Value;
        var (from, to) = (Middle(parts.First(part => part is Row && part.DataContext == sample)),
            Middle(parts.First(part => AutomationProperties.GetName(part) == place)));
        window.MouseDown(from, MouseButton.Left);
        // A short move of 4 units with the button held comes before the long one, so the row sees
        // the pointer move before it is over the target.
        window.MouseMove(from + new Point(0, -4));
        window.MouseMove(to);
        window.MouseUp(to, MouseButton.Left);
    }
}
