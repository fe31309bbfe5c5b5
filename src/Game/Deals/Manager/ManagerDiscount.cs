namespace KEL;

/// <summary>A manager who knows a guy gets studios, halls, opening acts and new merchandise for less.</summary>
public static class ManagerDiscount
{
    private const string Trait = "Knows a Guy";
    private const float Share = 0.85f;

    public static bool IsGiven => Attributes.GetManagerTraits().Contains(Trait);

    /// <summary>As it stands on a bill.</summary>
    public static string Text => $"−{(1 - Share) * 100:0}%";

    public static int Apply(int price) => Apply(price, Attributes.GetManagerTraits());

    /// <param name="managerTraits">For a list of prices, which reads them only once.</param>
    public static int Apply(int price, List<string> managerTraits) => managerTraits.Contains(Trait) ? (int)(price * Share) : price;
}
