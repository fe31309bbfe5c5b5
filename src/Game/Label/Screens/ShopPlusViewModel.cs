/*
 * Gives the label's shop screen its navigation bar, whose two callbacks leave this screen or open
 * the label hub.
 */
namespace KEL;

/// <summary>The label's shop, still without goods.</summary>
public sealed class ShopPlusViewModel : ViewModelBase
{
    public ShopPlusViewModel() => NavBar = LabelHubNavBarViewModel.ConfigureForShopPlus(() => Shell.Leave(this), XamlManager.NavigateToLabelHub);

    public LabelHubNavBarViewModel NavBar { get; }
}
