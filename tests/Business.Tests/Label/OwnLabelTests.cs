/*
 * Founds a label through its form, signs a scouted act and then lets the player's own act join and
 * leave. Player does this by button text, typed names and sliders, once in a narrow and once in a
 * wide window. Money for the signing is written into the database between founding and scouting.
 * The end compares Attributes.recordLabel and the contract table with what the presses should have
 * led to.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using KEL.Art;

namespace KEL.Desktop.Tests;

/// <summary>The player founds a label and signs a first act, by pressing buttons.</summary>
public class OwnLabelTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void From_the_founding_to_the_first_act(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        Given.Single("Old Umbrella");
        player.Press("World");
        player.Press("Start Your Own Label");
        player.Type("Name", "Lantern House");
        player.Press("Vinyl");
        // Leaving a form that has been begun brings up a question. "Keep writing" returns to it
        // with the name and the record still chosen, so Next works without entering them again.
        player.Press("Back");
        player.Press("Keep writing");
        player.Save("label-founding" + size);
        player.Press("Next");
        player.Press("Pop");
        player.Press("Indie");
        player.Press("Soul");
        player.Save("label-genres" + size);
        player.Press("Next");
        player.Press("USA");
        player.Save("label-base" + size);
        player.Press("Create Label");
        player.WaitFor(() => player.Sees("$100K"), "the hub");
        player.Save("label-hub-new" + size);
        player.Press("Colors");
        player.Save("label-colours" + size);
        player.Press("Lagoon");
        player.Press("Unknown");
        player.Save("label-level" + size);
        player.Press("View all regions");
        player.Save("label-reputation" + size);
        player.Press("Close");
        player.Press("Close");

        Db.Execute("UPDATE recordlabels SET Finances = 3000000 WHERE isPlayerOwned = 1");  // whoever is found first can be paid
        player.Press("Scouting");
        player.Save("label-scouting" + size);
        // On the club's stage stand the people of the act's picture.
        Assert.All(PlayerLabelManager.Instance.GetAvailableScoutedArtists(), act => Assert.All(new ScoutableArtistViewModel(act, _ => { }).OnStage.Index(),
            one => Assert.Equal(Looks.Of(ActBook.Find(act.BandName)!, one.Index), Looks.Of(ActBook.Find(one.Item)!))));
        // These three positions together form the offer that the screen must call excellent, which
        // is what lets the act sign at the first attempt.
        player.Slide("Advance", 1);
        player.Slide("Royalty", 1);
        player.Slide("Commitment", 0);
        Assert.True(player.Sees("These terms look excellent!"));
        player.Save("label-scouting-agreed" + size);
        player.Press("Sign contract");
        // The signing shows on the screen as one place taken out of three.
        player.WaitFor(() => player.Sees("1/3"), "the signed act");
        player.Save("label-scouting-signed" + size);
        player.Press("Back");
        player.Save("label-hub" + size);

        XamlManager.NavigateToManageArtists();
        player.Press(GameManager.bandName);
        player.Press("Sign to Label");
        player.Save("label-sign-own" + size);
        player.Press("Sign");
        player.Press("End Contract");
        player.Save("label-end-contract" + size);
        // Enter must not confirm the end of the contract. The question is still open afterwards,
        // so Cancel can be pressed, and the label is still in place.
        player.Strike(Key.Enter);
        player.Press("Cancel");
        Assert.Equal("Lantern House", Attributes.recordLabel);
        // The first press opens the question again, and the second one, inside it, ends the
        // contract.
        player.Press("End Contract");
        player.Press("End Contract");
        Assert.Equal("", Attributes.recordLabel);
        player.Press("Back");
        player.Press("Home");
        player.WaitFor(() => player.Sees("Manage Your Label"), "home");

        // The player's own act has left by now, so the scouted act's contract has to be the one
        // active contract whose band belongs to the label.
        Assert.Equal(1, Db.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM PlayerNPCContracts c JOIN bands b ON b.BandId = c.BandID WHERE c.Status = 'Active' AND b.company = 'Lantern House'"));
        Assert.Empty(player.Errors);
    }
}
