/*
 * Ties the buyback window to its adapter: Created builds the adapter and the buttons, then SetData
 * names the label and loads its rows.
 */
namespace KEL;

/// <summary>Buys masters back from a label that the player has left.</summary>
[PopupTemplate("CatalogueRights", Layer = "Foremost2")]
public sealed class CatalogueRightsUI : SceneComponent
{
    public CatalogueRightsAdapter catalogueRightsAdapter { get; private set; } = null!;
    public UiButton Buy { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    public void SetData(string recordLabel)
    {
        // The label comes first because the load looks it up by this name.
        catalogueRightsAdapter.selectedLabel = recordLabel;
        catalogueRightsAdapter.RetrieveDataAndUpdate();
    }

    protected override void Created()
    {
        // Has to exist before the Buy button, which is bound to its method.
        catalogueRightsAdapter = new CatalogueRightsAdapter(Object);
        Buy = Object.AddButton(nameof(Buy), "Buy the songs back", catalogueRightsAdapter.ConfirmSelection);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}
