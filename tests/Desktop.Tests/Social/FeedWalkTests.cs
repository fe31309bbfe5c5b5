/*
 * Plays four quiet weeks, then opens the feed from the World page, likes a post and pins one to
 * the profile, saving pictures on the way. The menu is opened a second time so that the last
 * picture shows it after pinning. No errors may have gathered by the end.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class FeedWalkTests
{
    [AvaloniaFact]
    public void TheWorldTalksAndThePlayerListens()
    {
        using var player = new Player();
        player.StartCareer();
        for (var week = 0; week < 4; week++)
        {
            player.Press("Plan your week");
            player.Press("Relax for Awhile");
            player.PlayUntilHome();
        }
        player.Press("World");
        player.Window.Save("feed-door");
        player.Press("Vediza");
        player.Rest();
        player.Window.Save("feed");
        player.Press("Like");
        player.Press("Following");
        player.Window.Save("feed-own");
        player.Press("More");
        player.Press("Pin to Profile");
        player.Press("More");
        player.Window.Save("feed-pinned");
        Assert.Empty(player.Errors);
    }
}
