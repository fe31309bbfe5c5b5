/*
 * Walks through two popup feeds, opened directly through UIMaster, in a single session. Each is
 * posted to and has its profile editor opened, but only the first saves the editor. The one check
 * is at the end: no step may have left an error with the player.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class PopupWalkTests
{
    [AvaloniaFact]
    public void The_older_feeds_are_read_and_written_in_popups()
    {
        using var player = Player.AtHome();
        UIMaster.ShowVedizaModal();
        // The popup was opened by a call and not by a press, so the window is left to settle
        // before anything in it is pressed.
        player.Rest();
        player.Press("New post");
        player.Type("Your post", "Hello from the older feed");
        player.Save("popup-post");
        player.Press("Post");
        player.Press("Your Vediza");
        player.Press("More");
        player.Save("popup-feed");
        player.Press("Edit profile");
        player.Save("popup-profile");
        player.Press("Save");
        player.Press("Back");
        UIMaster.ShowVedizav2();
        player.Rest();
        player.Save("popup2-feed");
        player.Press("New post");
        player.Type("Your post", "Hello from the second one");
        player.Save("popup2-post");
        player.Press("Post");
        player.Rest();
        player.Save("popup2-profile");
        player.Press("Edit profile");
        player.Save("popup2-edit");
        Assert.Empty(player.Errors);
    }
}
