/*
 * Takes a contract from the offer through haggling and signature to the buyout, on a phone and on
 * a wide window, and checks that typing into the terms doesn't move the page by itself. The offers
 * are made directly through ContractManager, all that follows goes through the screens. The
 * outcome is read from Attributes and ContractManager.playerContract, which change only when the
 * paper is submitted or the contract bought out, so the order of the presses matters.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class DealTests
{
    /// <summary>
    /// The suffix keeps the pictures of the two sizes apart and also decides below how the paper is
    /// signed.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void An_offer_is_haggled_over_signed_and_bought_out(double width, double height, string suffix)
    {
        using var player = Player.AtHome(width, height);
        Given.Fame(70);
        foreach (var label in (string[])["Harbor & Pine", "Left Turn at the Silo", "Empire Records"])
            ContractManager.MakeOffer(LabelRows.InCatalogue(label)!.Recid);
        // Character and planned single are there before the contract is opened, which has to warn
        // that the plan breaks the house rules.
        Db.Execute("UPDATE recordlabels SET WorkEthic = 'Lazy', Artistic = 'Indie', Management = 'Controlling'");
        Given.Song("Every Umbrella in Town Is Broken", 46);
        Given.Plan("Single", "Every Umbrella in Town Is Broken", 12, "Every Umbrella in Town Is Broken");
        player.Press("Plan your week");
        player.Press("Back");
        player.Press("View Offers");
        player.Save("deal-offers" + suffix);
        player.Press("Empire Records");
        player.Save("deal-contract" + suffix);
        Assert.True(player.Sees("This will break their house rules"));
        player.Press("Help");
        player.Save("deal-help" + suffix);
        player.Press("OK");
        // The twelve million are only there for the picture of a refusal; the 100,000 typed over
        // them are what is paid in the end.
        player.Type("Advance per album", "$12,000,000");
        player.Save("deal-contract-refused" + suffix);
        player.Type("Advance per album", "$100,000");
        player.Type("Record royalty", "10%");
        player.Type("Stream royalty", "10%");
        var contract = KEL.Engine.Scene.First<ContractUI>()!;
        contract.KLength.Choice!.Selected = 0;
        player.Rest();
        player.Save("deal-contract-accepted" + suffix);
        player.Press("Sign");
        player.Save("deal-letter" + suffix);
        // Enter alone signs nothing.
        player.Strike(Key.Enter);
        // On the phone the signature is drawn, on the wide window a button puts it there.
        if (suffix == "")
            player.Sign();
        else
            player.Press("Sign on the paper");
        player.Save("deal-signed" + suffix);
        // Read between signature and Submit, because the money comes with Submit.
        var cash = Attributes.money;
        player.Press("Submit");
        player.Save("deal-congratulations" + suffix);
        player.Press("OK");
        var bonus = ContractManager.playerContract.SigningBonus;
        // With a bonus of 0 the sum below couldn't show that it was paid.
        Assert.True(bonus > 0);
        Assert.Equal(("Empire Records", cash + 100_000 + bonus), (Attributes.recordLabel, Attributes.money));
        Assert.True(File.Exists(Path.Combine(KEL.Engine.Folders.Data, "Save 1", "Default", "Signature.png")));

        KEL.Engine.Loop.Call(UIMaster.ShowContractDetails);
        player.Rest();
        player.Save("deal-details" + suffix);
        player.Strike(Key.PageDown);
        // Some visible page must have moved, which shows that the key reaches the contract without
        // a click into it.
        Assert.Contains(player.Window.GetVisualDescendants().OfType<ScrollViewer>(), page => page.IsEffectivelyVisible && page.Offset.Y > 0);
        player.Press("Buy out the contract");
        player.Save("deal-buyout" + suffix);
        // The first try, with the money at hand, ends in a notice and not in a question. Only with
        // 100 million does "Buy out" ask.
        player.Press("Buy out");
        player.Press("OK");
        Attributes.money = 100_000_000;
        player.Press("Buy out");
        player.Consider();
        // Enter closes the question without buying anything: the label is still there, and "Buy
        // out" has to be pressed again.
        player.Strike(Key.Enter);
        Assert.Equal("Empire Records", Attributes.recordLabel);
        player.Press("Buy out");
        player.Press("Yes");
        player.Save("deal-ended" + suffix);
        Assert.Equal("", Attributes.recordLabel);
        Assert.Empty(player.Errors);
    }

    /// <summary>Else the next press would miss its field.</summary>
    [AvaloniaFact]
    public void A_press_on_a_term_doesnt_scroll_back_to_the_one_before()
    {
        using var player = Player.AtHome(1366, 768);
        Given.Fame(12);
        ContractManager.MakeOffer(LabelRows.InCatalogue("Pop Sounds")!.Recid);
        player.Press("Plan your week");
        player.Press("Back");
        player.Press("View Offers");
        player.Press("Pop Sounds");
        player.Type("Signing bonus", "$300");
        // Typing leaves the focus in the text box, and the page to watch is the one that holds it.
        var page = ((TextBox)player.Window.FocusManager.GetFocusedElement()!).FindAncestorOfType<ScrollViewer>()!;
        // Unless the page has scrolled down to the bonus, going back to the top would prove
        // nothing.
        Assert.True(page.Offset.Y > 0);
        page.ScrollToHome();
        player.Type("Record royalty", "3%");
        // The bonus field had the focus while the page was moved to the top; leaving it for the
        // royalty must not pull the page down again.
        Assert.Equal(0, page.Offset.Y);
    }
}
