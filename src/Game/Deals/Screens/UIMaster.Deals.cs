/*
 * Opens the screens of record deals, so that callers needn't know their types or how to fill them.
 * Screens that need data get it in the setUp callback given to Shell.Open. Only the contract
 * depends on a condition, and only the help is a plain message instead of a screen.
 */
namespace KEL;

/// <summary>The doors of record deals.</summary>
public partial class UIMaster
{
    public static void ShowDemoSelectionPopup() => Shell.Open<DemoSelectionPopup>();
    public static void ShowSubmitDemoSelection() => Shell.Open<SubmitDemoUI>(setUp: labels => labels.GetLabels());

    public static void ShowContractOffers() => Shell.Open<ContractOffersUI>(setUp: offers => offers.GetContractOffers());

    /// <summary>Nobody signs twice: no offer opens while the player has a label.</summary>
    public static void ShowContract(ContractOffersItemModel offer)
    {
        // With a label, the call returns without opening or reporting anything.
        if (Attributes.recordLabel == "")
            Shell.Open<ContractUI>(setUp: contract => contract.SetInitialOffer(offer));
    }

    public static void ShowContractDetails() => Shell.Open<ContractDetailsUI>(setUp: details => details.SetScreen());
    public static void ShowContractBuyout() => Shell.Open<ContractBuyoutUI>(setUp: buyout => buyout.SetScreen());

    /// <summary>
    /// The percentages, minutes and number of advances are typed into this text, so a change to the
    /// rules of haggling has to be repeated here by hand.
    /// </summary>
    public static void ShowContractHelp() => ShowMessage("ContractHelp", "Foremost3", ["Haggling", """
        Ask for anything. Whatever the label refuses is marked in red, mostly with a cross. A smaller advance buys you better royalties, and the other way round. If only the signing bonus or the catalogue rights are marked, the label signs anyway: you get the rights, and the bonus it had in mind.

        With a label that doesn't know you yet, your relationship starts at 65% if you keep the advance and record royalty it offers, and at 25% if you change either. Many changes take off 5%, and each digit you type is one. Taking longer than five minutes takes off 15%. Both start over when you open the offer again.

        The first advance comes when you sign, the next when an album comes out and you still owe another. A fixed term brings you six at most. The signing bonus is yours to keep, unless you buy yourself out.
        """]);
}
