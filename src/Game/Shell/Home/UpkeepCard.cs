namespace KEL;

/// <summary>Something the player owns and pays for every week.</summary>
public sealed class UpkeepCard(ShopItems item, SceneObject tab) : UiElement("Upkeep", tab)
{
    public string Title => item.ItemTitle ?? "";
    public string Detail => item.Description ?? "";
    public string Cost => UIMaster.Dollars(item.BaseCost);
}
