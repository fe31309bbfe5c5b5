/*
 * Opens the streaming platforms' pages, the store, the playlist editor and a platform deal, saving
 * pictures along the way. Every test begins with Start, which gives the player the catalogue of an
 * established act, because a new career would leave these pages nearly empty. Where a walk needs
 * rows the game doesn't have yet, they are written straight into the database before the page is
 * opened. Scene.First finds the open page whenever a test needs its data and not just its buttons.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>An act from the middle of the charts looks around on the platforms.</summary>
public sealed class PlatformTests
{
    [AvaloniaFact]
    public void Every_platform_has_its_page()
    {
        using var player = Start(375, 812);
        // One active product and one inactive, so the shelf has something to show and something to
        // leave out.
        Db.Execute("INSERT INTO merchinventory (ProductName, ProductType, SetPrice, isProduct, isActive, isDidazozExclusive) VALUES ('Tour shirt', 'Shirt', 24.5, 1, 1, 1), ('Gone', 'Poster', 9, 1, 0, 1)");
        foreach (var platform in Market.Platforms)
        {
            Show.ShowPlatform(platform);
            player.Rest();
            var page = Scene.First<PlatformPage>()!;
            // Goes through the page's own list of panels, so a panel added later is pictured
            // without a change here.
            foreach (var panel in page.Panels.Data)
            {
                page.Panels.Show(panel);
                player.Rest();
                player.Save($"platform-{platform.Name}-{panel.Tab.Text}");
            }
            // The page must be gone before the next platform opens, since Scene.First could
            // otherwise find the old one.
            page.Close.Press();
            player.Rest();
        }
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void The_store_has_its_own_shelves()
    {
        using var player = Start(375, 812);
        Show.ShowVorirOvavo();
        player.Press("Join now");
        player.Save("store-home");
        player.Press("Charts");
        player.Save("store-charts");
        player.Press("Profile");
        player.Save("store-profile");
        player.Press("Back");
        // The first Back only returns from the profile to the store's home; the second leaves the
        // store.
        Assert.True(VorirOvavoUI.instance!.HomePanel.Active);
        player.Press("Back");
        Assert.False(Shell.IsOpen);
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void A_playlist_is_made_and_changed()
    {
        using var player = Start(1280, 800);
        player.Press("Profile");
        player.Press("Streaming");
        player.Save("platforms-wide");
        player.Press("Ruveveriv");
        player.Save("platform-wide");
        player.Press("Profile");
        player.Save("platform-wide-profile");
        player.Press("Edit bio");
        player.Save("platform-bio");
        // Cancelling with a changed text has to ask first. Keep writing returns to the draft, and
        // saving then proves that nothing was lost.
        Scene.First<ChangeBioUI>()!.BioInputField.Text = "Songs about trains.";
        player.Press("Cancel");
        player.Press("Keep writing");
        player.Press("Save");
        Assert.True(player.Sees("Songs about trains."));
        player.Press("Change image");
        player.Save("platform-image");
        player.Press("Save");

        player.Press("Create playlist");
        player.Save("playlist-name");
        player.Press("Choose songs");
        var songs = Scene.First<CreatePlaylistUI>()!.SelectionScreen;
        // ToList fixes the three songs before the first press, because a press may change the list
        // that is being walked.
        foreach (var song in songs.Data.Take(3).ToList())
            player.Press(song.Title);
        player.Save("playlist-songs");
        player.Press("Next");
        player.Save("playlist-order");
        var order = Scene.First<CreatePlaylistUI>()!.EditScreen;
        // Remembered before the drag, so the check follows the song itself: it starts at index 0
        // and must end at index 2, the last of three places.
        var first = order.Data[0];
        Drag(player, 0, 2);
        Assert.Same(first, order.Data[2]);
        // One of the three chosen songs goes, which is why the finished playlist counts two.
        player.Press("Remove");
        player.Press("Create playlist");
        Assert.True(player.Sees("2 songs"));
        player.Save("playlist-done");
        player.Press("Done");
        player.Press("My Playlist 1");
        player.Save("playlist-own");
        player.Press("Edit playlist");
        player.Press("Next");
        player.Press("Save changes");
        player.Press("Done");
        player.Press("Back");
        player.Press("View all");
        player.Save("platform-all");
        player.Press("Singles");
        player.Press("Back");
        player.Press("Home");
        // The name is read from the database because the test can't know it beforehand.
        player.Press(Db.ExecuteScalar<string>("SELECT name FROM playlists WHERE recId = 3")!);
        player.Save("playlist-editors");
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        Assert.False(Shell.IsOpen);
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void A_deal_is_signed_by_hand()
    {
        using var player = Start(375, 812);
        // The player needs the masters of their songs and links between songs and discs. The
        // catalogue came from another act, so its links are copied from songsdiscsNPCs for the
        // songs that now belong to the player.
        Db.Execute("UPDATE Songs SET ownsMasters = 1 WHERE Player = 1; INSERT INTO songsdiscs (SongID, DiscID) SELECT l.SongID, l.DiscID FROM songsdiscsNPCs l JOIN Songs s ON s.SongID = l.SongID WHERE s.Player = 1");
        var single = Db.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE Player = 1 AND DiscFormat = 'Single' LIMIT 1")!;
        ReleaseInfov2.Open(single.Title, "Single", single.DiscID);
        player.Rest();
        player.Press("Tracks");
        player.Press("Streams and deals by platform");
        player.Save("platform-deals");
        player.Press("Offer");
        player.Save("platform-offer");
        player.Press("Sign");
        player.Sign();
        player.Save("platform-letter");
        player.Press("Submit");
        player.Press("Your deal");
        player.Save("platform-deal");
        // Ending the contract takes a second press to confirm, and only then may the page call it
        // terminated.
        player.Press("Terminate contract");
        player.Press("Yes");
        Assert.True(player.Sees("Contract Terminated"));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Moves a row by its grip, with from and to counting the visible grips in tree order. All
    /// positions are taken before the mouse goes down, so the target is where that row stood at the
    /// start. The rest between moving and releasing lets the list follow the pointer before the
    /// drop.
    /// </summary>
    private static void Drag(Player player, int from, int to)
    {
        var grips = player.Window.GetVisualDescendants().OfType<Border>().Where(border => border.Classes.Contains("grip") && border.IsEffectivelyVisible)
            .Select(grip => grip.TranslatePoint(new Point(8, 20), player.Window)!.Value).ToList();
        player.Window.MouseDown(grips[from], MouseButton.Left);
        player.Window.MouseMove(grips[to]);
        player.Rest();
        player.Window.MouseUp(grips[to], MouseButton.Left);
        player.Rest();
    }

    /// <summary>
    /// Starts at home with the catalogue of the sixth act by premium streams on one platform,
    /// counting only acts with more than two singles younger than 40 weeks. OFFSET 5 skips the five
    /// biggest; with fewer than six such acts the query finds no name. The two platforms are
    /// switched on last, so the tests find them open.
    /// </summary>
    private static Player Start(double width, double height)
    {
        var player = Player.AtHome(width, height);
        var known = Db.ExecuteScalar<string>(
            "SELECT Band FROM Songs WHERE Single = 1 AND Weeks < 40 GROUP BY Band HAVING COUNT(*) > 2 ORDER BY SUM(StreamsLWRuveverivPremiumUSA) DESC LIMIT 1 OFFSET 5")!;
        Given.CatalogueOf(known);
        GameManager.setDozuradIvudo(true);
        GameManager.setZorezOruzi(true);
        return player;
    }
}
