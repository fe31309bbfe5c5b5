/*
 * Walks through the award season and the music pages at a phone's and a desktop's size, saving a
 * picture at each stop. The first test has Nominate prepare a strong single and a show in the
 * current week, then goes from the nominees through the invitation and the song to the envelopes.
 * The second needs only a recorded single and visits the charts and encyclopedia pages that list
 * it. Both end by checking that the player met no errors.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>The player answers an invitation, sings, loses one award and wins another.</summary>
public class AwardWalkTests
{
    private const string Single = "Every Umbrella in Town Is Broken";

    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void From_the_invitation_to_the_trophy(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        // A soloist's evening looks different from a band's.
        if (width > 1000)
            Given.Band();
        Loop.Call(() => Nominate("LEGACY Awards"));
        player.Press("World");
        player.Press("Award shows");
        player.Save("award-shows" + size);
        player.Press("LEGACY Awards");
        player.Save("award-nominees" + size);
        // Nominees exist by now but the evening has not been played, so no winner may be shown
        // yet.
        Assert.False(player.Sees("Winner"));
        player.Press("Back");
        player.Press("Back");
        player.Press("Home");
        player.Press("Plan your week");
        // Assert.Single fails unless exactly one award invitation is pending, and hands that one
        // back; its title is the label of the button to press.
        player.Press(Assert.Single(Invitations.Pending(), card => card.InviteCategory == "Award Show").Title);
        player.Save("award-invitation" + size);
        player.Press("Perform");
        player.Press("OK");
        player.Press("Practice");
        player.PlayUntil("LEGACY Awards Performance");
        player.Save("award-night-song" + size);
        player.Press("Continue");
        // Each round opens one envelope and saves three pictures numbered from 0. The evening's
        // length is read from the screen: the loop goes on while Continue is offered.
        for (var award = 0; player.IsOffered("Continue"); award++)
        {
            player.Save($"award-night-nominees{award}{size}");
            player.Press("Continue");
            player.Save($"award-night-envelope{award}{size}");
            player.Press("Open the envelope");
            player.Save($"award-night-name{award}{size}");
            player.Press("Continue");
            // A bound against an endless evening: award is 4 in the fifth round, which is
            // therefore the last.
            if (award > 3)
                break;
        }
        player.PlayUntilHome();
        Assert.Empty(player.Errors);
    }

    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void The_radio_the_hall_of_fame_and_the_encyclopedia(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        Given.Single(Single);
        player.Press("World");
        player.Press("Hall of fame");
        player.Save("hall-of-fame" + size);
        player.Press("Back");
        player.Press("Radio");
        player.Save("radio" + size);
        player.Press("USA Top 40");
        player.Save("radio-chart" + size);
        player.Press("Back");
        player.Press("Your singles");
        player.Press(Single);
        player.Press("Send to Europe");
        player.Save("radio-single" + size);
        // Three steps back: out of the single, out of the list of singles and out of the radio.
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        player.Press("Profile");
        player.Press("Ruzorurez");
        player.Save("wiki" + size);
        player.Press("Singles");
        player.Save("wiki-singles" + size);
        player.Press("Awards");
        player.Save("wiki-awards" + size);
        Assert.Empty(player.Errors);
    }

    /// <summary>The show is at the end of this week.</summary>
    private static void Nominate(string name)
    {
        // Given.Single is evaluated as an argument, so the disc is there before the update that
        // looks for its id runs.
        Db.Execute("UPDATE Discs SET Quality = 99, TotalSalesUSA = 90000000 WHERE DiscID = ?", Given.Single(Single));
        var show = Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Awardshow = ?", name)!;
        // The calendar moves to the show's own week before the nominees are drawn up.
        GameManager.week = show.Week;
        Awards.getNominees(show);
        // The invitation is rewritten to include a performance, whatever getNominees made of it,
        // because the test goes on to press Perform. The notifications are refreshed afterwards,
        // since this SQL changes the row directly.
        Db.Execute("UPDATE Invites SET InviteType = 'Award Nomination and Performance' WHERE String1 = ?", name);
        UIMaster.RefreshInviteNotifications();
    }
}
