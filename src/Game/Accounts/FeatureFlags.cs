namespace KEL;

/// <summary>What the operator can switch on and off from afar.</summary>
public static class FeatureFlags
{
    /// <summary>Until the operator's values are there, everything is on.</summary>
    [Later] public static bool IsInitialized => false;

    [Later] public static bool WorldRumorsEnabled => false;
}
