/*
 * Shows the merch screen: Created builds the adapter and the back button and then loads the data,
 * and other screens reach it through instance to refresh the list.
 */
namespace KEL;

/// <summary>Where merch is ordered.</summary>
[PopupTemplate("Shop", Layer = "Foreground")]
public sealed class ShopUI : SceneComponent
{
    public static ShopUI? instance { get => field.OrNone(); private set; }

    public MerchAdapter Merch { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    public void ShowMerch()
    {
        Merch.Active = true;
        RefreshMerch();
    }

    public void RefreshMerch() => Merch.RefreshData();

    /// <summary>A new one hangs there.</summary>
    public void ShowProducts()
    {
        // The slider is set before the refresh, so that the list is loaded with the new category.
        Merch.CategorySlider.Set(1, quietly: true);
        RefreshMerch();
    }

    public void CloseButton() => Shell.Leave(this);

    protected override void Created()
    {
        instance ??= this;
        Merch = new MerchAdapter(Object);
        Back = Object.AddButton(nameof(Back), "", CloseButton);
        ShowMerch();
    }
}
