namespace KEL;

/// <summary>Gives a career back to the guest who began it.</summary>
public static class ZorezOruziGuestRecoveryRuntime
{
    /// <summary>A recovery is running.</summary>
    [Later] public static bool Busy => false;

    /// <summary>Nothing may be written under the account that is signed in.</summary>
    [Later] public static bool BlocksWrites => false;

    /// <summary>How long until it can be tried again.</summary>
    [Later] public static double RetryAfterSeconds => 0;

    /// <returns>Whether the career has its account back.</returns>
    [Later] public static Task<bool> TryRecover() => Task.FromResult(false);
}
