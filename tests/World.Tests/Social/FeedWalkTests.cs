/*
 * Two tests of the Vediza feed. The first plays four weeks, likes a post, deletes the player's
 * own, and then meets a ban. The second fills the feed with 120 posts and scrolls it down and up
 * again, checking that rows stay in place while only part of the feed is loaded.
 */
using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class FeedWalkTests
{
    [AvaloniaFact]
    public void The_world_talks_and_the_player_listens()
    {
        using var player = Player.AtHome();
        player.PassWeeks(4, "Relax for Awhile");
        player.Press("World");
        player.Save("feed-door");
        player.Press("Vediza");
        player.Press("Like");
        player.Save("feed");
        player.Press("Following");
        player.Press("More");
        player.Press("Pin to Profile");
        player.Save("feed-own");
        player.Press("More");
        player.Press("Delete");
        player.Press("Delete");
        Assert.True(player.Sees("Nothing here yet"));

        player.Press("Back");
        // Added while the feed is closed, so that opening it again has to show the ban.
        KEL.Engine.Loop.Call(() => PublicOpinionsManager.AddOpinion(new DesperateOpinion()));
        player.Press("Vediza");
        Assert.True(player.Sees("weeks remaining on ban"));
        player.Save("feed-ban");
        player.Press("Close");
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void What_is_read_stays_where_it_is_while_pages_come_and_go()
    {
        using var player = Player.AtHome(1280, 800);
        // Lengths vary so that rows differ in height: post 29 repeats its text 30 times, post 30
        // only once. The numbered DisplayName is what tells rows apart later.
        for (var post = 1; post <= 120; post++)
            Feed.Add(new() { vedizaUser = "@somebody", DisplayName = $"Somebody {post}", isFan = true, vedizaMessage = string.Concat(Enumerable.Repeat($"number {post} ", 1 + post % 30)) });
        XamlManager.NavigateToVedizaHome();
        player.Rest();
        player.Save("feed-wide");
        var feed = (VedizaHomeViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        var list = player.Window.GetVisualDescendants().OfType<EndlessList>().Single();
        var seen = new HashSet<string>();
        foreach (var way in new[] { 1, -1 })
        {
            // Going down ends when no later posts remain and the scroll is at the bottom; going up
            // mirrors that. The cap of 400 steps makes a stuck feed fail the checks below instead
            // of running forever.
            for (var step = 0;
                step < 400 && (way > 0 ? feed.HasMorePosts || feed.ScrollPercentage < 0.99 : feed.HasEarlierPosts || feed.ScrollPercentage > 0.01); step++)
            {
                var before = Shown();
                list.Scroll!.Offset += new Vector(0, way * 250);
                player.Rest();
                Thread.Sleep(20);
                var after = Shown();
                // At least one row must be in view both before and after a step of 250; with none
                // in common, the content has moved under the reader.
                Assert.True(before.Intersect(after).Any(), $"jumped from {string.Join(", ", before)} to {string.Join(", ", after)}");
                seen.UnionWith(before.Concat(after));
            }
            // Each direction must show all 120 posts by itself, hence the clearing, yet no more
            // than 60 may be held when it ends.
            Assert.Equal(120, seen.Count);
            Assert.InRange(feed.Posts.Count, 1, 60);
            seen.Clear();
        }
        Assert.Empty(player.Errors);

        // A row counts when any part of it lies inside the list: one 50 high at -40 ends at 10 and
        // counts, one 40 high ends at 0 and does not.
        List<string> Shown() => [.. list.GetVisualDescendants().OfType<Avalonia.Controls.ListBoxItem>()
            .Where(row => row.IsEffectivelyVisible && row.TranslatePoint(default, list) is { } place
                && place.Y < list.Bounds.Height && place.Y + row.Bounds.Height > 0)
            .Select(row => ((VedizaPostViewModel)row.DataContext!).DisplayName)];
    }
}
