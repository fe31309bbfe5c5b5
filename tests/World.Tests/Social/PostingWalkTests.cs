/*
 * Three tests of writing on Vediza. The first makes a post through the composer's different kinds,
 * then edits the profile, in a narrow and a wide window. The second checks that Escape asks before
 * dropping written text, and leaves at once when there is none. The third scrolls a long profile
 * and checks when its head counts as gone. They drive the screens by label and reach into view
 * models or the list only for what labels cannot tell.
 */
using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class PostingWalkTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void The_player_speaks_and_says_who_they_are(double width, double height)
    {
        using var player = Player.AtHome(width, height);
        // Two records by the player's own act, one released with VedizaPromo set and one
        // unreleased without it. The second has a title long enough to strain the layout of the
        // record list.
        Db.Execute("""
            INSERT INTO Discs (Artist, Player, Title, DiscFormat, Genre, Released, yearRelease, VedizaPromo) VALUES
                (?1, 1, 'Night Drive', 'Single', 'Pop', 1, 1, 1), (?1, 1, 'The Longest Title That Anybody Has Ever Put on a Single', 'Single', 'Synthpop', 0, 1, NULL)
            """, GameManager.bandName);
        var size = width > 1000 ? "-wide" : "";
        player.Press("World");
        player.Press("Vediza");
        player.Press("New post");
        player.Save("post-new" + size);
        player.Press("Compliment");
        // The text ends in an unfinished name, so the next picture and the Enter after it catch
        // the composer in the middle of a mention.
        player.Type("Your post", "On repeat all week: @a");
        player.Save("post-names" + size);
        player.Strike(Key.Enter);
        player.Save("post-compliment" + size);
        player.Press("Promote");
        player.Press("Record");
        player.Save("post-record" + size);
        var composer = (VedizaNewPostViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        // Chosen through the view model, so the walk does not depend on which title is listed
        // first.
        composer.SelectedRecord = composer.AvailableRecords[0];
        player.Press("Choose this record");
        player.Save("post-promote" + size);
        player.Press("Freestyle");
        // One plain picture made in memory serves both the post and the profile, so no image file
        // is needed.
        var picture = new Picture(300, 200);
        Array.Fill(picture.Pixels, (byte)200);
        player.Pick("Add a picture", picture);
        player.Rest();
        player.Save("post-picture" + size);
        player.Press("Post");
        player.Rest();
        player.Save("profile" + size);
        player.Press("Media");
        player.Press("Edit profile");
        player.Pick("Change the picture", picture);
        player.Type("Bio", "Songs about trains, mostly.");
        player.Type("Location", "Leeds");
        player.Save("profile-edit" + size);
        player.Press("Save");
        player.Save("profile-own" + size);
        Assert.True(player.Sees("Leeds"));
        player.Press("Feed");
        Assert.True(player.Sees("Vediza"));
        player.Save("feed-after" + size);
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void One_key_gives_up_nothing_that_was_written()
    {
        using var player = Player.AtHome();
        XamlManager.NavigateToVedizaHome();
        player.Press("New post");
        var composer = (VedizaNewPostViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        player.Type("Your post", "Songs about trains");
        player.Strike(Key.Escape);
        player.Save("post-leave");
        player.Press("Keep writing");
        // Both halves matter: the text must be unchanged, and the screen must still be the same
        // composer, not a new one filled with the same words.
        Assert.Equal(("Songs about trains", composer), (composer.PostContent, XamlManager.MainViewModel.CurrentScreen));
        player.Strike(Key.Escape);
        player.Press("Leave");
        player.Press("Profile");
        player.Press("Edit profile");
        // Nothing has been typed in the editor yet, so this Escape must go straight back to the
        // profile, where Edit profile can be pressed again.
        player.Strike(Key.Escape);
        Assert.True(player.Sees("Edit profile"), "nothing was written, but leaving was asked about");
        player.Press("Edit profile");
        player.Type("Bio", "Mostly trains.");
        // The same key on the same editor, but now with a changed bio, so the question must
        // appear.
        player.Strike(Key.Escape);
        Assert.True(player.Sees("Keep writing"));
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void The_tabs_stay_in_sight_while_the_profile_scrolls()
    {
        using var player = Player.AtHome();
        // Seventy posts make the profile far taller than the window, which the scrolling below
        // relies on.
        for (var post = 1; post <= 70; post++)
            Feed.Add(new() { Player = true, vedizaUser = "@me", DisplayName = GameManager.bandName, vedizaMessage = $"number {post}" });
        XamlManager.NavigateToVedizaHome();
        player.Press("Profile");
        // Only the visible list is wanted; Single throws if there is none or more than one.
        var list = player.Window.GetVisualDescendants().OfType<EndlessList>().Single(list => list.IsEffectivelyVisible);
        list.Scroll!.Offset = new(0, 200);
        player.Rest();
        // At an offset of 200 the head still counts as present, so a second set of tabs must not
        // be shown yet.
        Assert.False(list.IsHeadGone, "the tabs stand there twice");
        // Scrolls until the first post written is seen, or gives up after 120 steps of 300.
        for (var step = 0; step < 120 && !player.Sees("number 1"); step++)
        {
            list.Scroll!.Offset += new Vector(0, 300);
            player.Rest();
        }
        player.Save("profile-scrolled");
        Assert.True(list.IsHeadGone);
        // The tabs must still work from far down the list. None of the posts has a picture, so
        // Media comes up empty.
        player.Press("Media");
        Assert.True(player.Sees("Nothing here yet"));
        Assert.Empty(player.Errors);
    }
}
