namespace KEL;

/// <summary>Starts the recovery of a career's earlier guest account, and keeps everybody from writing under the wrong one meanwhile.</summary>
public static partial class ZorezOruziGuestRecoveryRuntime
{
    private const double Pause = 300, PauseForSupport = 900;

    private static ZorezOruziGuestRecovery? flow;
    private static Adapter? adapter;
    private static Task<bool>? pending;
    private static double retryAt;
    private static bool blocked;

    static ZorezOruziGuestRecoveryRuntime() =>
        Loop.OnReset(() => (flow, adapter, pending, retryAt, blocked, Busy, IdentityRevision) = (null, null, null, 0, false, false, 0));

    /// <summary>A recovery is running.</summary>
    public static bool Busy { get; private set; }

    /// <summary>Grows whenever an account has come back: whoever is bound to one binds anew.</summary>
    public static int IdentityRevision { get; private set; }

    /// <summary>Nothing may be written under the account that is signed in.</summary>
    public static bool BlocksWrites => Busy || (blocked && IsSameContext);

    public static double RetryAfterSeconds => Math.Max(0, retryAt - FrameClock.Real);

    private static bool IsSameContext =>
        adapter is { LocalCurrent: true } && SignedCalls.CurrentUid is { } uid && (uid == adapter.Guest || uid == flow?.Checkpoint?.Uid);

    /// <summary>The signed-in player has no account of their own, only this device.</summary>
    public static bool IsGuest() => CloudBootstrap.IsCoreReady && Cloud.Accounts.User is { IsAnonymous: true, Email: null or "" };

    /// <summary>Starts a recovery, or joins the one that runs.</summary>
    /// <param name="isNeeded">Without it the career can't be used. Else it goes on under this account when there is no other to come back.</param>
    /// <returns>Whether the career has its account back.</returns>
    public static Task<bool> TryRecover(bool isNeeded = true)
    {
        if (Busy)
            return pending ?? Task.FromResult(false);
        if (IsSameContext)
        {
            if (FrameClock.Real < retryAt)
                return Task.FromResult(false);
        }
        else
        {
            if (!IsGuest() || !PlatformId.IsGuid(Attributes.gameID) || string.IsNullOrWhiteSpace(GameManager.bandName))
                return Task.FromResult(false);
            adapter = new();
            flow = new(adapter);
        }
        Busy = blocked = true;
        return pending = Attempt(adapter!, flow!, isNeeded);
    }

    private static async Task<bool> Attempt(Adapter context, ZorezOruziGuestRecovery recovery, bool isNeeded)
    {
        ZorezOruziRecoveryOutcome outcome;
        try
        {
            outcome = await recovery.Run(context.Local, context.Name);
        }
        catch (Exception failure)
        {
            Log.Info("[ZorezOruzi] The account could not be recovered yet: " + failure.GetType().Name);
            outcome = ZorezOruziRecoveryOutcome.Retry;
        }
        if (flow != recovery)
            return false;
        var isRestored = outcome is ZorezOruziRecoveryOutcome.Restored;
        (Busy, blocked) = (false, !isRestored && (isNeeded || recovery.Checkpoint is not null));
        retryAt = FrameClock.Real + Math.Max(outcome is ZorezOruziRecoveryOutcome.SupportRequired ? PauseForSupport : Pause, recovery.RetryAfterSeconds);
        if (!isRestored)
            return false;
        IdentityRevision++;
        ZorezOruziHttp.Ensure().ResetAccountContext();
        return true;
    }
}
