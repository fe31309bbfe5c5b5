/*
 * Tests the screens on which a player chooses how to spend a week: pictures or plain lines, scroll
 * places, the question before a first week, and the way in from the legacy menus. The tests press
 * buttons by their captions as a player would, then compare what is on the window with static game
 * state such as the week and the money. That state is shared, so each test begins with a player of
 * its own and sets what it needs afterwards.
 */
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class ActivitiesTests
{
    /// <summary>What leads to a place is chosen by its picture; where only the time is left, each length has a line with its price.</summary>
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    [InlineData(1920, 1080)]
    public void Places_are_chosen_by_their_pictures(double width, double height)
    {
        using var player = Player.AtHome(width, height);
        Attributes.money = 5_000;
        player.Press("Plan your week");
        Look("week", true);
        player.Press("Write Songs");
        Look("writing", true);
        player.Press("Write Songs (solo)");
        Look("writing-length", false);
        player.Press("Back");
        player.Press("Back");
        player.Press("Take a Holiday");
        Look("holiday", true);
        player.Press("Lakeside Lodge");
        Look("holiday-length", false);
        Assert.True(player.Sees("$1,800"));
        Assert.Empty(player.Errors);

        // Saves the level that is open now and checks its kind. The cast also fails the test if
        // another screen than the activities is in front.
        void Look(string what, bool hasPictures)
        {
            PictureStore.Settle();
            player.Rest();
            player.Save($"activities-{what}-{width}");
            Assert.Equal(hasPictures, ((ActivitiesViewModel)XamlManager.MainViewModel!.CurrentScreen!).HasPictures);
        }
    }

    [AvaloniaTheory]
    [InlineData(375, 640, "Plan your week", "Take a Holiday")]
    [InlineData(1000, 560, "Plan your week", "Take a Holiday", "Private Yacht")]
    public void Each_level_begins_at_its_top_and_is_found_again_as_it_was_left(double width, double height, params string[] way)
    {
        using var player = Player.AtHome(width, height);
        // The last caption is the door under test, and those before it only lead there: with
        // three, two are pressed and "Private Yacht" is left.
        foreach (var choice in way[..^1])
            player.Press(choice);
        var door = player.Window.GetVisualDescendants().OfType<Button>().Single(button => AutomationProperties.GetName(button) == way[^1]);
        var list = door.FindAncestorOfType<ScrollViewer>()!;
        // Going to the end and then just far enough back to show the door leaves the list scrolled
        // with the door still in view, ready to be pressed.
        list.ScrollToEnd();
        player.Rest();
        door.BringIntoView();
        player.Rest();
        var place = list.Offset.Y;
        // At 0 the checks below would prove nothing, as a list that forgot its place would pass
        // too.
        Assert.True(place > 0);
        player.Press(way[^1]);
        // The same scroll viewer shows the next level, so its offset has to be reset on the way
        // in.
        Assert.Equal(0, list.Offset.Y);
        // The deeper level is moved from its top, so the place found after Escape must have been
        // restored and can't be a leftover.
        list.ScrollToEnd();
        player.Rest();
        player.Strike(Key.Escape);
        Assert.Equal(place, list.Offset.Y, 1.0);
        // Entered again, the deeper level starts at its top, although it was left at its end.
        player.Press(way[^1]);
        Assert.Equal(0, list.Offset.Y);
    }

    /// <summary>It lies among pictures that only lead on.</summary>
    [AvaloniaFact]
    public void A_first_week_isnt_spent_by_a_press_to_look()
    {
        using var player = Player.AtHome();
        // With this entry gone, pressing "Practice" brings up a question, which is answered below
        // first with "Cancel", then with "Go ahead".
        GameManager.Career.firsts!.Remove("Practice");
        player.Press("Plan your week");
        player.Press("Practice");
        player.Press("Cancel");
        player.Press("Practice");
        player.Press("Go ahead");
        player.PlayUntilHome();
        player.Press("Plan your week");
        player.Press("Relax for Awhile");
        player.PlayUntilHome();
        // The cancelled press cost nothing; practising and relaxing took one week each.
        Assert.Equal(3, GameManager.week);

        // Whoever has always pressed there isn't asked.
        Db.Execute("INSERT INTO Songs (Song, Band, Player, Recorded) VALUES ('One', ?1, 1, 1); INSERT INTO Discs (Title, Artist, DiscFormat, Player, isApproved, ownsMasters, musicvideo) VALUES ('One', ?1, 'Single', 1, 1, 1, 0)", GameManager.bandName);
        player.Press("Plan your week");
        player.Press("Practice");
        // No "Go ahead" comes before this: the press alone began the week, which takes the count
        // from 3 to 4.
        player.PlayUntilHome();
        Assert.Equal(4, GameManager.week);
    }

    /// <summary>Else a press for what was there before begins another week.</summary>
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void Who_comes_back_finds_each_picture_where_it_was(double width, double height)
    {
        using var player = Player.AtHome(width, height);
        player.Press("Plan your week");
        var before = PlaceOf("Practice");
        foreach (var door in (string[])["Write Songs", "Write Songs (solo)", "Back", "Back"])
            player.Press(door);
        player.Rest();
        Assert.Equal(before, PlaceOf("Practice"));
        player.Press("Back");
        // The single brings a further choice, "Make a Music Video". It has to appear without
        // moving "Practice", which is why both are compared at once.
        Given.Single("Tide");
        player.Press("Plan your week");
        Assert.Equal((before, true), (PlaceOf("Practice"), player.IsOffered("Make a Music Video")));

        Rect PlaceOf(string caption)
        {
            player.Rest();
            var tile = player.Window.GetVisualDescendants().OfType<Button>().Last(button => button.IsEffectivelyVisible && AutomationProperties.GetName(button) == caption);
            // Turns the tile's own rectangle into window coordinates, so a change of size is
            // noticed as well as a move.
            return new Rect(tile.Bounds.Size).TransformToAABB(tile.TransformToVisual(player.Window)!.Value);
        }
    }

    /// <summary>Songs that were chosen in a legacy popup go on to a studio there; the player sees the same list as in the hub.</summary>
    [AvaloniaFact]
    public void Chosen_songs_go_on_to_a_studio()
    {
        // Stands in for choosing songs in the popup: both values are set before the studio menu is
        // shown.
        using var player = Player.AtHome();
        (UIMaster.menuLink, GameManager.preMenuVariable1) = ("Recording", "Demo");
        UIMaster.showActivitiesMenu(3);
        player.Rest();
        player.Window.Save("activities-studio");
        // Read before booking, so that the check below sees just the 250 the session costs.
        var cash = Attributes.money;
        player.Press("Bedroom Session");
        player.Press("Book it");
        Assert.Equal(cash - 250, Attributes.money);
        player.PlayUntilHome();

        UIMaster.showActivitiesMenu(2);
        player.Rest();
        player.Window.Save("activities-legacy");
        player.Press("Back");
        player.Window.Save("activities-legacy-first");
        Assert.False(player.Sees("Bedroom Session"));
        player.Press("Back");
        player.Press("Plan your week");
        // After the legacy menu has been left by "Back", the week's plan must open as the
        // activities screen again.
        Assert.IsType<ActivitiesViewModel>(XamlManager.MainViewModel!.CurrentScreen);
        Assert.Empty(player.Errors);
    }
}
