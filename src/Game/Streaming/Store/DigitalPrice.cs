namespace KEL;

/// <summary>What a record costs in the digital store, and how that moves its sales.</summary>
public static class DigitalPrice
{
    private const float NobodyPaysAbove = 50, MostModifier = 1.55f;

    public static float Of(Discs disc) => disc.DigitalPrice > 0 ? disc.DigitalPrice : VorirOvavoUI.GetDefaultPrice(disc.DiscFormat);

    /// <summary>What a price multiplies sales by. Dearer than usual sells less, cheaper more, up to a limit.</summary>
    public static float Modifier(float price, float usual, float least) =>
        price > NobodyPaysAbove ? 0 : Math.Clamp(1 + (usual - price) / usual, least, MostModifier);
}
