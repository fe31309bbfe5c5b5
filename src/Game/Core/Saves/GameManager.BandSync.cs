namespace KEL;

/// <summary>The online services know a career by its game id. Without an account the game is offline, and nothing waits for them.</summary>
public partial class GameManager
{
    /// <summary>Registrations that still run; those that ended in any way are dropped first.</summary>
    public static bool IsBandSyncInProgress
    {
        get
        {
            pendingBandSyncs.RemoveAll(sync => sync.IsCompleted);
            return pendingBandSyncs.Count > 0;
        }
    }

    [Later] public static void SyncBandWithBackend() { }
}
