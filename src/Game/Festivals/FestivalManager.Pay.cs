namespace KEL;

/// <summary>What a slot of a festival pays.</summary>
public static partial class FestivalManager
{
    /// <param name="careerLevel">Only the player's counts.</param>
    public static int CalculateSlotPayment(FestivalLineupSlot slot, float popularity, int careerLevel = 0)
    {
        var known = popularity switch { > 90 => 5, > 85 => 2, > 80 => 1.5, > 70 => 1.25, > 60 => 1.1, >= 50 => 1, _ => 0.6 };
        return (int)((int)(slot.PaymentMultiplier * 100 * known) * GetCareerLevelMultiplier(careerLevel));
    }

    public static float GetCareerLevelMultiplier(int careerLevel) => 1 + 0.5f * Math.Max(careerLevel - 5, 0);
}
