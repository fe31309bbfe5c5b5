namespace KEL;

/// <summary>A manager who knows a guy gets a session for less.</summary>
public static class StudioDiscount
{
    private const float Share = 0.85f;

    public static bool IsGiven => Attributes.GetManagerTraits().Contains("Knows a Guy");

    public static int Apply(int price) => IsGiven ? (int)(price * Share) : price;
}
