/*
 * Browses the in-game streaming platform against a signed-in TestServer and saves its pages by
 * name. The tests enter by the menus or straight through NavigateToZorezOruzi, wait for a text
 * that belongs to the expected page, and go back to where they came from or stop there. Changes to
 * the game's own state go through Loop.Call. Errors are joined into one string, so that a failed
 * assertion prints them; the last test needs neither server nor player and only draws the
 * collection pictures.
 */
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using KEL.Art;
using KEL.Backend;

namespace KEL.Desktop.Tests;

public sealed class BrowsingWalkTests
{
    [AvaloniaFact]
    public void The_platform_is_browsed_from_its_home_to_a_collection_and_back()
    {
        using var server = new TestServer();
        server.SignIn();
        using var player = Player.AtHome();
        KEL.Engine.Loop.Call(() => GameManager.setZorezOruzi(true));
        player.Press("Profile");
        player.Press("Streaming");
        player.Press("Zorez Oruzi");
        player.WaitFor(() => player.Sees("Fresh releases"), "the home");
        player.Rest();
        player.Save("platform-home");
        player.Press("See all");
        player.WaitFor(() => player.Sees("Hip-hop"), "the section");
        player.Save("platform-section");
        player.Press("Hip-hop");
        player.WaitFor(() => player.Sees("Shuffle"), "the collection");
        player.Rest();
        player.Save("platform-collection");
        player.Press("More");
        player.Save("platform-menu");
        // Escape closes only the menu; the two Backs after it lead from the collection to the
        // section and then home.
        player.Strike(Avalonia.Input.Key.Escape);
        player.Press("Back");
        player.Press("Back");
        // The number tells equal buttons apart: 2 opens the loved tracks, 1 further down the
        // artists.
        player.Press("See all", 2);
        player.WaitFor(() => player.Sees("Load more") || player.Sees("Your Old Street"), "loved tracks");
        player.Rest();
        player.Save("platform-favourites");
        player.Press("Back");
        player.Press("See all", 1);
        player.Rest();
        player.Save("platform-artists");

        player.Press("Back");
        // Taken before leaving, so that the same scroll can be asked again after the way back.
        var home = player.Window.GetVisualDescendants().OfType<KeptScroll>().First(scroll => scroll.IsEffectivelyVisible);
        player.Press("Late night");
        player.WaitFor(() => player.Sees("Shuffle"), "the collection");
        var left = home.Kept;
        player.Press("Back");
        player.Rest();
        // Without this, a home that was left at its top would pass the next check even if nothing
        // were restored.
        Assert.NotEqual(0, left);
        Assert.Equal(left, home.Offset.Y);
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    [AvaloniaTheory]
    [InlineData(360, 640)]
    [InlineData(1280, 800)]
    public void Without_an_answer_the_platform_says_so_and_leaves_ways_to_go_on(double width, double height)
    {
        using var server = new TestServer();
        server.SignIn();
        using var player = Player.AtHome(width, height);
        // The outage starts before the page is opened and ends before Refresh, so the first load
        // fails and the second works.
        var cut = server.Trouble("GET /zorezoruzi/v2/home", TroubleKind.Unreachable);
        KEL.Engine.Loop.Call(XamlManager.NavigateToZorezOruzi);
        player.WaitFor(() => player.Sees("Couldn’t connect. Check your connection and refresh."), "the failure");
        player.Save($"platform-failed-{width}");
        cut.Dispose();
        player.Press("Refresh");
        player.WaitFor(() => player.Sees("Fresh releases"), "the home");
        player.Rest();
        player.Save($"platform-{width}");
        player.Press("Back");
        player.WaitFor(() => player.Sees("Plan your week"), "home");
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    [AvaloniaFact]
    public void The_songs_of_a_release_tell_what_the_platform_has_played()
    {
        using var server = new TestServer();
        server.SignIn();
        using var player = Player.AtHome();
        KEL.Engine.Loop.Call(() =>
        {
            // Gives the song with the lowest id to the player's band with 12345 streams and puts
            // it on the disc with the lowest id, the one opened below. The rows have to be written
            // before the platform opens on that release.
            GameManager.PlayerDataService!.Execute("""
                UPDATE Songs SET Player = 1, Band = ?, totalZorezOruziUSA = 12345 WHERE SongID = (SELECT MIN(SongID) FROM Songs);
                INSERT INTO songsdiscs (SongID, DiscID) SELECT MIN(SongID), (SELECT MIN(DiscID) FROM Discs) FROM Songs
                """, GameManager.bandName);
            XamlManager.NavigateToZorezOruzi(GameManager.PlayerDataService.ExecuteScalar<int>("SELECT MIN(DiscID) FROM Discs"));
        });
        player.WaitFor(() => player.Sees("career streams"), "the songs");
        player.Rest();
        player.Save("platform-release");
        player.Press("Back");
        player.WaitFor(() => player.Sees("Plan your week"), "home");
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    [AvaloniaFact]
    public void A_server_without_collections_is_browsed_by_rows_of_tracks()
    {
        using var server = new TestServer();
        server.SignIn();
        // Set before the player starts. The heading New releases, instead of Fresh releases, tells
        // that the home without collections is up.
        server.Get<Platform>().HasCollections = false;
        using var player = Player.AtHome();
        KEL.Engine.Loop.Call(XamlManager.NavigateToZorezOruzi);
        player.WaitFor(() => player.Sees("New releases"), "the home");
        player.Rest();
        player.Save("platform-classic");
        player.Press("Hip-hop");
        player.WaitFor(() => player.Sees("Trapdoor Tia"), "the tracks");
        player.Rest();
        player.Save("platform-classic-collection");
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    [Fact]
    public void Every_collection_has_its_picture()
    {
        // A picture is made for each key, so one that throws fails the test here. The count below
        // has to follow when a collection is added or removed.
        ContactSheet.Save("collections", 4, 220, [.. Pictures.Collections.Order().Select(key => (key, Pictures.Collection(key)))]);
        Assert.Equal(12, Pictures.Collections.Count);
    }
}
