/*
 * Derives the frame rate from one stored preference and hands it to Loop. Initialize applies it at
 * the start, and SetHighFrameRateEnabled stores a new choice before applying it, because Apply
 * reads the preference again.
 */
namespace KEL;

/// <summary>The game's rate: 30 frames a second, or 60 when the player switches performance mode off.</summary>
public static class MobileThermalFrameRateController
{
    public const string HighFrameRatePrefKey = "KEL.HighFrameRateEnabled";
    /// <summary>
    /// Without a stored choice the game runs at 30.
    /// </summary>
    public const int DefaultHighFrameRateEnabled = 0;
    public const int CoolFrameRate = 30;
    public const int HighFrameRate = 60;

    /// <summary>
    /// Only a stored 1 means 60; any other number gives 30.
    /// </summary>
    public static bool HighFrameRateEnabled => Prefs.Int(HighFrameRatePrefKey, DefaultHighFrameRateEnabled) == 1;

    public static void Initialize() => Apply("initialize");

    public static void SetHighFrameRateEnabled(bool enabled)
    {
        Prefs.Set(HighFrameRatePrefKey, enabled ? 1 : 0);
        Prefs.Save();
        Apply("preference changed");
    }

    public static int GetTargetFrameRate() => HighFrameRateEnabled ? HighFrameRate : CoolFrameRate;

    private static void Apply(string reason)
    {
        // Setting the same rate again neither touches Loop nor writes to the log.
        if (Loop.TargetFrameRate == GetTargetFrameRate())
            return;
        Loop.TargetFrameRate = GetTargetFrameRate();
        Log.Info($"[MobileThermalFrameRateController] Frame rate set to {Loop.TargetFrameRate} FPS ({reason}, highFrameRate={HighFrameRateEnabled})");
    }
}
