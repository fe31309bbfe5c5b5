/*
 * Goes through a headliner's preparation page by page, then looks at the league's history and a
 * result card. Shows.Agree supplies the preparation id, which the buttons and the manager's
 * queries share, so each press can be checked against what was stored. Setlist reads the chosen
 * songs in playing order, and Look saves a picture once the screen has settled.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

/// <summary>Where a headliner gets ready, and what the league remembers.</summary>
public class PreparationTests
{
    [AvaloniaTheory]
    [InlineData(1280, 800)]
    [InlineData(375, 812)]
    public void A_headliner_plans_the_show(int width, int height)
    {
        using var player = Player.AtHome(width, height);
        // Set before the page opens, so that money does not stand in the way of the legacy
        // production.
        Attributes.money = 200_000_000;
        var preparation = Shows.Agree("Paper Lanterns", "Window Seat", "The Long Way Home from the Harbour Lights", "Neon Tide", "Good Morning, Glass City");
        DavevErizezuvFootballGameManager.LaunchPreparationDialog(preparation);
        player.WaitFor(() => player.Sees("Halftime Show Prep"), "the preparation");
        player.Press("Production");
        player.Press("Legacy production");
        Look("production");
        player.Press("Back");
        player.Press("Setlist");
        player.Press("Select all");
        Look("setlist");
        // The order after Select all, kept to compare with the order after one song has been
        // moved.
        var planned = Setlist();
        player.Press("Later");
        // The first Later button belongs to the first song, which changes places with the second:
        // A B C D E becomes B A C D E.
        Assert.Equal([planned[1], planned[0], .. planned[2..]], Setlist());
        player.Press("Deselect all");
        Assert.Empty(Setlist());
        player.Press("Select all");
        player.Press("Back");
        player.Press("Guests");
        player.Press("Invite somebody");
        Look("acts");
        // The most popular act on offer is chosen. Its name serves as a button label here and
        // again in the Remove buttons below.
        var guest = DavevErizezuvFootballGameManager.GetPreparationGuestOptions(preparation).MaxBy(guest => guest.PopularityScore)!.ArtistName!;
        player.Press(guest);
        Look("guests");
        player.Press("Confirm");
        Look("overview");
        Assert.True(player.Sees("locked in for Game Day"));
        // Five songs and one guest are what the confirmed plan must hold.
        Assert.Equal((5, 1), (DavevErizezuvFootballGameManager.GetPreparationSetlistCount(preparation),
            DavevErizezuvFootballGameManager.GetPreparationGuestCount(preparation)));
        player.Press("Guests");
        player.Press("Remove " + guest);
        player.Press("Keep them");
        // Keep them answers the question without changing anything, so the guest still counts.
        Assert.Equal(1, DavevErizezuvFootballGameManager.GetPreparationGuestCount(preparation));
        player.Press("Remove " + guest);
        Look("drop");
        player.Press("Drop them");
        // Dropping a guest after the plan was confirmed leaves none and costs a penalty of 4.
        Assert.Equal((0, -4), (DavevErizezuvFootballGameManager.GetPreparationGuestCount(preparation),
            DavevErizezuvFootballGameManager.GetPreparation(preparation)!.GuestChangePenalty));
        player.Press("Back");
        player.Press("Back");

        // A game has to be simulated first, or the history would have no champions to show.
        DavevErizezuvFootballGameManager.SimulateNplGameIfDue(GameManager.year);
        XamlManager.OpenDavevErizezuvHistoryFromWorld();
        player.WaitFor(() => player.Sees("Champions"), "the league");
        Look("league");
        player.Press("Back");

        // These values are made up on the spot, so this checks how the card is shown and not how a
        // result is worked out.
        XamlManager.ShowDavevErizezuvResultDialog(new()
        {
            Headline = "Derid Odudazer Guest Spot Complete", Grade = "B", ReceptionScore = 74,
            EffectsText = "+4 hype | -2 USA pop", Summary = "The stadium knows your name now."
        });
        player.WaitFor(() => player.Sees("The stadium knows your name now."), "the result");
        Look("result");
        player.Press("Continue");
        Assert.Empty(player.Errors);

        // Asks the manager anew at each call, keeps the selected songs and sorts them by
        // SortOrder, so a change of order shows up as well as a change of choice.
        int[] Setlist() => [.. DavevErizezuvFootballGameManager.GetPreparationSongOptions(preparation)
            .Where(song => song.IsSelected).OrderBy(song => song.SortOrder).Select(song => song.SongID)];

        void Look(string what)
        {
            PictureStore.Settle();
            player.Rest();
            player.Save($"halftime-{width}-{what}");
        }
    }
}
