namespace KEL;

/// <summary>The offers that stand, none while the player is signed.</summary>
public sealed class ContractOffersAdapter(SceneObject parent) : UiElement(nameof(ContractOffersAdapter), parent)
{
    public IReadOnlyList<ContractOffersItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>The labels whose people stand in the room: those with an offer.</summary>
    public IReadOnlyList<string> Labels => [.. Data.Select(offer => offer.recordCompanyName)];

    public DelegateCommand<ContractOffersItemModel> OpenContractOffer { get; } = new(UIMaster.ShowContract);

    public void RetrieveDataAndUpdate()
    {
        Data = ContractOffersItemModel.Open();
        Notify(nameof(Labels));
    }
}
