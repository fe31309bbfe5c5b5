namespace KEL;

/// <summary>Gives a career back to the guest who began it.</summary>
public static class ZorezOruziGuestRecoveryRuntime
{
    /// <summary>A recovery is running.</summary>
    [Later] public static bool Busy => false;
}
