/*
 * Takes a guest performer from the offer, through the answer and the week's practice, to the
 * halftime show itself. Setup forces an invitation to be considered; the labels to press are then
 * read from the game's own data, and the last check expects the history to say that the player
 * performed.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;
using Big = KEL.DavevErizezuvFootballGameManager;

namespace KEL.Desktop.Tests;

/// <summary>The player is asked into somebody's halftime show, and has a day at the big game.</summary>
public class InviteWalkTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void From_the_offer_to_the_day_of_the_game(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        Loop.Call(() =>
        {
            LevelsManager.LevelValue = 5;
            // Both counters get the same value, 6, so the week of the year and the running total
            // agree in this first year.
            GameManager.week = GameManager.weekTotal = 6;
            Big.EnsureAnnualGuestPerformerInviteConsidered(force: true);
        });
        player.Press("Plan your week");
        player.Save("halftime-invites" + size);
        player.Press(Big.GetPerformanceHistory(1)[0].InviteTitle!);
        player.Save("halftime-invite" + size);
        // The wording of the accepting answer depends on the variant that was drawn, so it is
        // looked up by the key stored with the invitation.
        player.Press(Big.FindGuestPerformerInviteSeed(Big.GetPerformanceHistory(1)[0].InviteVariantKey).AcceptOption);
        player.Save("halftime-answer" + size);
        player.Press("Continue");
        // Accepting does not settle who is chosen; the status is set here so that the day always
        // includes the performance.
        Loop.Call(() => Db.Execute("UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Selected'"));
        player.Press("Practice");
        player.PlayUntil("Halftime");
        player.Save("halftime-guest" + size);
        player.Press("Continue");
        player.Save("halftime-guest-result" + size);
        player.PlayUntilHome();
        Assert.Equal("Performed", Big.GetPerformanceHistory(1)[0].ResponseStatus);
        Assert.Empty(player.Errors);
    }
}
