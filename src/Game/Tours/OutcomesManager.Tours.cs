namespace KEL;

/// <summary>What a story does to a tour.</summary>
public static partial class OutcomesManager
{
    internal static bool CancelTour(EffectData data)
    {
        PlayerActions.CancelTour();
        return true;
    }
}
