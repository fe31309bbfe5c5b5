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
        if (Attributes.recordLabel == "")
            Shell.Open<ContractUI>(setUp: contract => contract.SetInitialOffer(offer));
    }

    public static void ShowContractDetails() => Shell.Open<ContractDetailsUI>(setUp: details => details.SetScreen());
    public static void ShowContractBuyout() => Shell.Open<ContractBuyoutUI>(setUp: buyout => buyout.SetScreen());

    public static void ShowContractHelp() => ShowMessage("ContractHelp", "Foremost3", ["Haggling",
        "Ask for anything: what the label refuses turns red. A small advance buys better royalties, and the other way round. Each album has its advance: one when you sign, the next when an album comes out and another is owed, in a fixed term up to six in all. They are earned back from your royalties before you see any of them. The signing bonus is yours to keep. It and the masters may stay red: the label signs anyway, sighs, and pays the bonus that it would have paid. With album cycles an EP or a deluxe edition buys time, only new albums count."]);
}
