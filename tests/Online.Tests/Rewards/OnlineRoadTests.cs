/*
 * Plays the online road in one go: registering, releasing a single, winning a challenge with it,
 * claiming the reward and finding the single in the online charts. The order matters, because the
 * release completes the challenge and its title is what the test presses in the charts at the end.
 * Requests are broken on the way to show that the reward is paid once, however often the claim is
 * repeated.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class OnlineRoadTests
{
    [AvaloniaFact]
    public void A_player_registers_releases_a_single_wins_a_challenge_and_charts_among_others()
    {
        using var server = new TestServer();
        using var player = Player.AtHome();
        player.Register("mara@home.test", "Mara");
        player.WaitFor(() => player.Sees("mara@home.test"), "the profile");
        player.Press("Back");
        player.Press("Home");

        var single = SongWalk.Release(player, "online");
        player.PlayUntilHome();
        // Ends on a multiple of four after five to eight weeks: from week 10, 8 - 2 = 6 weeks lead
        // to week 16.
        player.PassWeeks(8 - GameManager.week % 4);  // its sales go up in every fourth week
        player.WaitFor(() => player.Sees("First Light complete! Claim your reward."), "the challenge on home");
        player.Save("online-home");
        player.Press("First Light complete! Claim your reward.");
        var money = Attributes.money;
        // The claim fails twice, once with the server unreachable and once with the answer lost,
        // and the button must stay usable after each.
        foreach (var (step, kind) in new[] { ("POST /challenges/{id}/claim", TroubleKind.Unreachable), ("POST /challenges/{id}/claim", TroubleKind.Lost) })
        {
            using (server.Trouble(step, kind))
            {
                player.Press("Claim Reward");
                Assert.True(player.Sees("Failed: "));
            }
        }

        // The claim itself now gets through, and the trouble moves to redeeming. The money must
        // still rise by exactly 25,000.
        using (server.Trouble("POST /rewards/{id}/redeem", TroubleKind.Lost))
            player.Press("Claim Reward");
        player.Press("OK");
        Assert.Equal(money + 25_000, Attributes.money);
        player.Press("Back");
        player.WaitFor(() => !player.Sees("First Light complete!"), "home without the claimed challenge");

        player.Press("World");
        player.Press("Online charts");
        player.Press(single);
        player.Save("online-chart");
        Assert.Empty(player.Errors);
    }
}
