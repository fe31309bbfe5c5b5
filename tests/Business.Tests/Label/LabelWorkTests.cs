/*
 * Runs a label from its first working act to a renewed contract. The label, its money and three
 * signed acts are set up in code, and from then on Player presses buttons while weeks pass in
 * between. The name of the first signed act ties the steps together, as button text and as the key
 * in the queries. Steps build on each other: the act's work yields the song, the song the single,
 * and the single the sales and royalties checked at the end.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>A founded label at work, by pressing buttons: its acts write, a single comes out, sells, streams and pays.</summary>
public class LabelWorkTests
{
    /// <summary>
    /// Asks for the instance at each use, so nothing here holds on to a manager from an earlier
    /// game.
    /// </summary>
    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    /// <summary>
    /// Adds up the transactions as a second opinion on GetCurrentBalance. The cast cuts the
    /// fraction off each amount before the sum, so 10.9 counts as 10.
    /// </summary>
    private static decimal Wallet => Db.ExecuteScalar<decimal>("SELECT SUM(CAST(Amount AS INTEGER)) FROM LabelWalletTransactions");

    /// <summary>
    /// The whole story runs twice, in a narrow and in a wide window. The size suffix goes into the
    /// names given to Save, which keeps the two runs apart.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void From_work_to_the_first_royalties(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        // The order matters: the deposit and the signings need a founded label, since Sign asks
        // for the current label's id. The hub is opened last, when there is something to show.
        Loop.Call(() =>
        {
            Manager.Found("Lantern House", ["Pop", "Soul"], "USA", "compact-disc");
            Manager.AddToLabelMoney(3_000_000, "Player deposit", TransactionCategory.PlayerToLabel);
            Sign(3);
            XamlManager.NavigateToLabelHub();
        });
        player.Rest();
        var act = Manager.GetSignedArtists().Keys.First();

        player.Press("Artists");
        player.Save("label-roster" + size);
        player.Press("Idle");
        player.Save("label-actions" + size);
        player.Press("Work on New Material");
        player.Press(act);
        player.WaitFor(() => player.Sees("Working on Material"), "the act at work");
        player.Press("Profile and contract");
        player.Save("label-profile" + size);
        player.Press("Contract");
        player.Save("label-contract" + size);
        player.Press("Close");
        player.Press("Back");
        player.Press("Back");
        player.Press("Finances");
        player.Type("Amount", "1000");
        player.Press("Deposit now");
        // Both balances are noted after the deposit, so the checks below measure the transfers
        // alone. Withdrawing 400 must raise the player's money by 400 and lower the label's by the
        // same amount.
        var (own, labels) = (Attributes.money, Manager.GetCurrentBalance());
        player.Type("Amount", "400");
        player.Press("Withdraw now");
        Assert.Equal((own + 400, labels - 400), (Attributes.money, Manager.GetCurrentBalance()));
        player.Type("Amount", "400");
        // Single throws unless exactly one drop-down is visible, which guards against setting a
        // list on a hidden screen. Index 1 is its second entry.
        player.Window.GetVisualDescendants().OfType<DropDown>().Single(list => list.IsEffectivelyVisible).SelectedIndex = 1;
        player.Press("Every week");
        player.Press("Send");
        // The weekly payment takes its first 400 as soon as it is sent. With the 400 withdrawn
        // before, the label stands 800 below the noted balance.
        Assert.Equal(labels - 800, Manager.GetCurrentBalance());
        player.Save("label-finances" + size);
        player.Press("See all");
        player.Save("label-transactions" + size);
        player.Press("Back");
        player.Press("Back");
        player.Press("Inbox");
        player.Save("label-inbox" + size);
        player.Press("Artist Signed Successfully!");
        player.Save("label-mail" + size);
        player.Press("Close");
        player.Press("Back");
        player.Press("Back");

        player.PassWeeks(2);
        player.Press("Manage Your Label");
        player.Press("Proposals");
        player.Save("label-proposals" + size);
        player.Press("Release music");
        player.Save("label-release-acts" + size);
        player.Press(act);
        player.Save("label-release-songs" + size);
        // The song's title is not known beforehand, so it is read from the database. By now the
        // act must have written at least one.
        player.Press(Db.ExecuteScalar<string>("SELECT Song FROM Songs WHERE Band = ? LIMIT 1", act)!);
        player.Press("Continue with 1 song");
        // Who wants to look at the songs once more finds them chosen.
        player.Press("Back");
        player.Press(act);
        player.Press("Continue with 1 song");
        player.Save("label-release" + size);
        // Enter, which went on from the songs, orders nothing that can't be called off.
        player.Strike(Key.Enter);
        player.Press("Release date");
        player.Save("label-release-date" + size);
        player.Press("Choose");
        player.Press("More marketing");
        player.Press("Confirm Release");
        player.WaitFor(() => player.Sees("scheduled for"), "the planned single");
        // Planning a release with marketing must leave the balance equal to the sum of the
        // recorded transactions.
        Assert.Equal(Wallet, Manager.GetCurrentBalance());

        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        // Nothing may be sold before the release date. This is the counterpart of the check at the
        // end, where the same column must be above zero.
        Assert.Equal(0, Db.ExecuteScalar<int>("SELECT SUM(TotalSalesUSA) FROM Discs WHERE Artist = ?", act));
        player.PassWeeks(4);
        player.Press("Manage Your Label");
        player.Press("Releases");
        player.Save("label-releases" + size);
        player.Press(Db.ExecuteScalar<string>("SELECT Title FROM Discs WHERE Artist = ?", act)!);
        player.WaitFor(() => player.Sees("It has earned you"), "what the single earned");
        player.Save("label-record" + size);
        player.Press("Back");
        player.Press("Home");
        player.Press("Manage Your Label");
        player.Press("Finances");
        player.Save("label-earnings" + size);
        player.Press("Back");
        player.Press("Artists");
        player.Press(act);
        player.Save("label-worth" + size);
        // What the act has earned or cost depends on the weeks played, so the button text comes
        // from the view model instead of being written out here.
        player.Press(ArtistItemViewModel.All().Single(one => one.Name == act).Result!.Text);
        player.WaitFor(() => player.Sees("Signing Bonus"), "what the money was for");
        player.Save("label-worth-details" + size);
        player.Press("Back");
        // Brings the end of the contracts within 20 days, so that a renewal can be tried without
        // playing through the full term. There is no WHERE, so the other acts' contracts move too.
        // The date is stored as yyyy-MM-dd text, and the artist list is opened anew after the
        // change.
        Db.Execute("UPDATE PlayerNPCContracts SET EndDate = ?", GameCalendar.Today.AddDays(20).ToString("yyyy-MM-dd"));
        player.Press("Back");
        player.Press("Artists");
        player.Press(act);
        player.Save("label-ending" + size);
        player.Press("Renew contract");
        player.Save("label-renewal" + size);
        player.Press("Renew");
        player.WaitFor(() => player.Sees($"Contract renewed with {act}!"), "the renewed contract");

        Assert.True(Db.ExecuteScalar<int>("SELECT TotalSalesUSA FROM Discs WHERE Artist = ?", act) > 0);
        Assert.True(Db.ExecuteScalar<int>("SELECT COUNT(*) FROM LabelWalletTransactions WHERE Description = 'Weekly signed artist royalties'") > 0);
        Assert.Empty(player.Errors);
    }

    private static void Sign(int acts)
    {
        // ToList settles which acts are meant before the first is signed, so signing can't disturb
        // the sequence being walked. If fewer are available than asked for, fewer are signed and
        // no error is raised.
        foreach (var act in Manager.GetAvailableScoutedArtists().Take(acts).ToList())
        {
            // Signing comes first because it returns the artist and band ids under which the
            // contract is then written.
            var (_, artist, band) = Manager.SignScoutedArtist(act.ScoutedBandID);
            ProposedSongsManager.CreatePlayerNPCContract(artist, band, Manager.GetCurrentLabelId(), 5_000, 0.25f, 2, 24, "Standard Deal");
        }
    }
}
