/*
 * Goes through the switches for career trends, public opinions and prestige, and has the manager
 * of a disabled feature clear its state. Features that are on are left alone.
 */
namespace KEL;

public static partial class GameManagerAdvancedSettings
{
    /// <summary>Undoes what features that are off now have left behind.</summary>
    public static void ResetDisabledFeatures()
    {
        Log.Info("[GameManagerAdvancedSettings] Checking for disabled features to reset");
        if (!CareerTrendsEnabled)
        {
            Log.Info("[GameManagerAdvancedSettings] Career trends disabled - resetting to Stable");
            CareerTrendManager.SwitchOff();
        }
        if (!PublicOpinionsEnabled)
        {
            Log.Info("[GameManagerAdvancedSettings] Public opinions disabled - deactivating all opinions");
            PublicOpinionsManager.DeactivateAllOpinions();
        }
        // Only logged: values that prestige and hype have reached already are not changed here.
        if (!PrestigeHypeEnabled)
            Log.Info("[GameManagerAdvancedSettings] Prestige/Hype disabled - stopping future updates");
    }
}
