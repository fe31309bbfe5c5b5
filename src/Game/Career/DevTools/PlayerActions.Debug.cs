namespace KEL;

/// <summary>Requests that developers need now.</summary>
public static partial class PlayerActions
{
    /// <summary>A request at once, without any chance or manager in it.</summary>
    public static bool DebugForceFeatureRequestInvite()
    {
        if (RandomAct(FromLabelmate()) is not { } asker)
        {
            Log.Warn("[PlayerActions] No valid band found for feature invite.");
            return false;
        }
        if (getRelationship(asker) < 0)
        {
            Log.Warn($"[PlayerActions] Skipping feature invite due to negative relationship with {asker}.");
            return false;
        }
        Invite(asker);
        Log.Info($"[PlayerActions] Forced feature request invite from {asker}.");
        return true;
    }
}
