using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

/// <summary>An act with a single orders a video, and looks at what becomes of it.</summary>
public sealed class VideoTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void A_video_is_ordered_through_the_editor(double width, double height)
    {
        using var player = Player.AtHome(width, height);
        var single = Given.Single("Seventeen Ways to Leave a Party");
        Attributes.money = 120_000;
        player.Press("Profile");
        player.Press("DuvAvozi");
        player.Save($"video-channel-empty-{width}");
        player.Press("Back");
        player.Press("Home");
        player.Press("Plan your week");
        // A week's shoot takes the newest single for good: it says so first, however little it costs.
        player.Press("Record & Release");
        player.Press("DIY Video Shoot");
        Assert.True(player.Sees("you get a video for \"Seventeen Ways to Leave a Party\""));
        player.Press("Cancel");
        player.Press("Back");
        player.Press("Make a Music Video");
        player.Save($"video-editor-empty-{width}");
        player.Press("Tap to Select Song");
        player.Press("Seventeen Ways to Leave a Party");
        player.Press("Tap to Select Video Theme");
        player.Save($"video-themes-{width}");
        player.Press("Aquarium Tunnel");
        player.Press("Tap to Hire Director");
        player.Save($"video-directors-{width}");
        player.Press(Db.ExecuteScalar<string>("SELECT name FROM bands WHERE director = 1 ORDER BY name LIMIT 1")!);
        player.Press("Tap to Set Release Week");
        player.Save($"video-weeks-{width}");
        player.Press("Week " + VideoMaking.WeeksForVideo()[0]);
        var form = player.Window.GetVisualDescendants().OfType<Page>().Last(page => page is { IsEffectivelyVisible: true, Title: "DuvAvozi" })
            .GetVisualDescendants().OfType<Avalonia.Controls.ScrollViewer>().First(list => list.Name == "PART_Scroll");
        // A telephone doesn't hold the whole form: it stands where the player left it.
        Assert.Equal(width < 1000, form.Offset.Y > 0);
        player.Press("Budget");
        player.Save($"video-budgets-{width}");
        player.Press("$50,000");
        player.Save($"video-editor-{width}");
        // The song's row may be out of sight, and the video is for good.
        Assert.True(player.Sees("for \"Seventeen Ways to Leave a Party\"."));
        // Tags may stay empty: who can't pay the price, or finds it too high, isn't sent to them.
        foreach (var (cash, answer) in ((int, string)[])[(0, "OK"), (120_000, "Cancel")])
        {
            Attributes.money = cash;
            player.Press(EditVideo.instance!.Confirm.Text);
            player.Press(answer);
            player.Rest();
            Assert.IsNotType<Avalonia.Controls.TextBox>(player.Window.FocusManager!.GetFocusedElement(), exactMatch: false);
        }
        player.Press(EditVideo.instance!.Confirm.Text);
        player.Press("Film it");
        Assert.True(player.Sees("Awaiting Release"));
        Assert.Contains(player.Window.GetVisualDescendants().OfType<Page>(),
            page => page is { IsEffectivelyVisible: true, Title: "DuvAvozi" } && page.GetSelfAndVisualAncestors().All(part => part.Opacity == 1));
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM musicvideos WHERE DiscId = ? AND Player = 1 AND Released = 0", single));

        Db.Execute("UPDATE musicvideos SET Released = 1, Wks = 3, TotalViews = 1234567 WHERE Player = 1");
        var video = Db.QueryFirstRecord<MusicVideos>("SELECT *, rowid AS rowid FROM musicvideos WHERE Player = 1")!;
        for (var place = 0; place < 9; place++)
            Attributes.AddToPopularity(Regions.Name(Regions.Codes[place]), 80);
        Releases.getReactionVideos(video.SongId, video.DiscId, video.ThemeID, video);
        player.Press("Home");
        player.Save($"video-feed-{width}");
        player.Press("Your channel");
        player.Press("Light look");
        player.Save($"video-channel-{width}");
        player.Press("Back");
        Assert.Null(YoutubeUI.instance);
        Assert.Empty(player.Errors);
    }
}
