namespace KEL;

/// <summary>The labels that want to sign the player now.</summary>
[PopupTemplate("ContractOffers", Layer = "Foremost")]
public sealed class ContractOffersUI : SceneComponent
{
    public ContractOffersAdapter contractOffersAdapter { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>For whoever has had a deal, as the first one is asked for on the way up; empty for all others.</summary>
    public string Note { get; } = AchievementManager.playerStats.hasSignedRecordDealBefore ? "You don't have to sign. Offers run out by themselves." : "";

    public void GetContractOffers() => contractOffersAdapter.RetrieveDataAndUpdate();

    protected override void Created()
    {
        contractOffersAdapter = new ContractOffersAdapter(Object);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}
