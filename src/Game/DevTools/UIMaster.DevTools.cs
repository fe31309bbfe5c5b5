/*
 * Creates invitations on demand through FileInvite, which gets the creating method and the two
 * messages for its outcome.
 */
namespace KEL;

/// <summary>Test invitations, filed at once.</summary>
public partial class UIMaster
{
    public static void DebugForceFeatureRequestInvite() => FileInvite(PlayerActions.DebugForceFeatureRequestInvite,
        "Feature request invite created. Open Home to see the invite badge.", "Unable to create a test feature request invite.");

    public static void DebugForceAwardPerformanceInvite() => FileInvite(Awards.DebugForceAwardPerformanceInvite,
        "Award performance invite created. Open Activities to see it.", "Unable to create test award performance invite.");

    public static void DebugForceAwardNominationAndPerformanceInvite() => FileInvite(Awards.DebugForceAwardNominationAndPerformanceInvite,
        "Award nomination and performance invite created. Open Activities to see it.", "Unable to create test award nomination and performance invite.");

    /// <summary>
    /// The creating method runs only here, and its result decides the rest: true refreshes the
    /// invite notifications and logs success, false logs a warning and leaves the notifications as
    /// they were.
    /// </summary>
    private static void FileInvite(Func<bool> invite, string success, string failure)
    {
        if (!invite())
        {
            Log.Warn("[UIMaster] " + failure);
            return;
        }
        UpdateInviteNotifications();
        Log.Info("[UIMaster] " + success);
    }
}
