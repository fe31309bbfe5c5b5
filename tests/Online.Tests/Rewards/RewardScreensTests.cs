/*
 * Visits the reward screens in a narrow and a wide window: challenges with their vault and
 * trophies, then achievements and the daily reward. Progress is made on the server, and the client
 * sees it after a refresh. Setting IsDown takes the whole server away for a while, so each walk
 * also meets its failure screens and recovers through Try again. The size suffix keeps the
 * pictures of the two runs apart.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class RewardScreensTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void A_challenge_is_played_claimed_and_kept(double width, double height, string size)
    {
        using var server = new TestServer();
        using var player = Player.AtHome(width, height);
        player.WaitFor(() => player.Sees("First Light"), "the running challenge on home");
        player.Save("challenge-home" + size);
        player.Press("World");
        player.Save("challenge-world" + size);
        player.Press("Challenges");
        player.Save("challenges" + size);
        player.Press("Vault");
        player.Save("challenges-vault" + size);
        player.Press("Active");
        // The server completes the challenge without telling the client, so the list changes only
        // after Refresh is pressed.
        server.Get<Rewards>().Complete("first_light");
        player.Press("Refresh");
        player.Save("challenges-done" + size);
        player.Press("First Light");
        player.Press("Release a song");
        player.Save("challenge-task" + size);
        player.Press("Back");
        player.Save("challenge" + size);
        // Read just before claiming, so both later checks measure this reward alone.
        var money = Attributes.money;
        player.Press("Claim Reward");
        player.Save("challenge-claimed" + size);
        Assert.Equal(money + 25_000, Attributes.money);
        player.Press("Trophy room");
        player.Save("trophies" + size);
        player.Press("First Light");
        player.Save("trophy" + size);
        player.Press("Close");
        player.Press("Badges");
        player.Save("trophies-badges" + size);
        // Badges were opened while the server still answered; Titles is the first tab opened
        // without it and has to show the failure.
        server.IsDown = true;
        player.Press("Titles");
        player.Save("trophies-failed" + size);
        player.Press("Back");
        player.Press("Back");
        player.Press("Refresh");
        player.Save("challenges-failed" + size);
        server.IsDown = false;
        player.Press("Try again");
        player.Press("Back");
        // Home must show the new sum as it is written there, with a dollar sign and grouped
        // digits: 1,000 before the claim would read $26,000.
        Assert.True(player.Sees($"${money + 25_000:#,0}"));
        Assert.Empty(player.Errors);
    }

    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void Each_day_brings_something(double width, double height, string size)
    {
        using var server = new TestServer();
        using var player = Player.AtHome(width, height);
        player.Press("Profile");
        player.Press("Achievements");
        player.Save("achievements" + size);
        player.Press("Back");
        player.Press("World");
        // The server goes down before the first visit, so the screen has nothing loaded earlier to
        // fall back on.
        server.IsDown = true;
        player.Press("Daily reward");
        player.Save("daily-failed" + size);
        server.IsDown = false;
        player.Press("Try again");
        player.Save("daily" + size);
        player.Press("Claim");
        player.Save("daily-claimed" + size);
        // The same button claims twice: the first press confirms the day, the second the
        // milestone. The list below checks both and their order.
        player.Press("Claim");
        Assert.Equal(["day-0-3", "milestone-0-three"], server.Get<DailyRewards>().Confirmed);
        player.Press("Back");
        Assert.Empty(player.Errors);
    }
}
