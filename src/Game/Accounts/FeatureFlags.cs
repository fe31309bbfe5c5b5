/*
 * Reads remotely set switches as text from the cloud flag service and turns them into booleans, a
 * probability and ad unit ids. InitializeAsync waits for the cloud core, sets the fetch interval
 * and the defaults, fetches once and then completes the shared ready signal that IsInitialized
 * reads. The probability and the ad unit hold back until then, while the banner and rumor flags
 * ask the service at any time.
 */
using System.Globalization;

namespace KEL;

/// <summary>What the operator can switch on and off from afar.</summary>
public static class FeatureFlags
{
    private const string BannerKey = "incident_banner_enabled", MessageKey = "incident_banner_message", RumorsKey = "world_rumors_enabled",
        OfferKey = "song_credit_reward_offer_probability", AppleUnitKey = "song_credit_reward_ad_unit_ios", UnitKey = "song_credit_reward_ad_unit_android";

    private static readonly Dictionary<string, object> defaults = new()
    {
        [BannerKey] = false, [MessageKey] = "", [RumorsKey] = true, [OfferKey] = 0.2, [AppleUnitKey] = "", [UnitKey] = "",
    };

    private static TaskCompletionSource ready = new();

    /// <summary>
    /// After a reset IsInitialized is false again, so InitializeAsync does its work anew.
    /// </summary>
    static FeatureFlags() => Loop.OnReset(() => ready = new());

    /// <summary>Until the operator's values are there, everything is on.</summary>
    public static bool IsInitialized => ready.Task.IsCompleted;

    public static bool IncidentBannerEnabled => GetBool(BannerKey);
    public static string IncidentBannerMessage => Cloud.Flags.Text(MessageKey);
    public static bool WorldRumorsEnabled => GetBool(RumorsKey);

    /// <summary>0 to 1; whatever else stands there means never.</summary>
    public static double SongCreditRewardOfferProbability =>
        IsInitialized && double.TryParse(Cloud.Flags.Text(OfferKey), NumberStyles.Float, CultureInfo.InvariantCulture, out var share) && share is >= 0 and <= 1
            ? share : 0;

    /// <summary>
    /// Any platform but "IPhonePlayer" gets the id under UnitKey.
    /// </summary>
    public static string SongCreditRewardAdUnit =>
        IsInitialized ? Cloud.Flags.Text(Machine.Device.Platform == "IPhonePlayer" ? AppleUnitKey : UnitKey) : "";

    /// <summary>Fails when the online services don't start; without a network the values are the last known ones.</summary>
    public static async Task InitializeAsync(bool devMode)
    {
        if (IsInitialized)
            return;
        // Taken before the awaits: if a reset swaps the signal meanwhile, this run completes the
        // old one and the new one stays open.
        var signal = ready;
        await CloudBootstrap.WaitForInitializationAsync();
        Cloud.Flags.FetchAgainAfter = devMode ? TimeSpan.Zero : TimeSpan.FromHours(1);
        Cloud.Flags.SetDefaults(defaults);
        await RefreshAsync();
        // Two callers can both pass the check at the top and hold the same signal; SetResult would
        // throw for the second. A failed fetch gets here too, since RefreshAsync catches it.
        signal.TrySetResult();
        Log.Info("FeatureFlags initialized");
    }

    /// <returns>Whether new values came.</returns>
    public static async Task<bool> RefreshAsync()
    {
        try
        {
            return await Cloud.Flags.FetchAndActivate();
        }
        catch (Exception failure)
        {
            Log.Info("[FeatureFlags] No new values: " + failure.Message);
            return false;
        }
    }

    /// <summary>
    /// Case doesn't matter: "Yes" gives true, empty text gives false, and "2" throws a
    /// FormatException that reaches whoever reads the flag.
    /// </summary>
    private static bool GetBool(string key) => Cloud.Flags.Text(key).ToLowerInvariant() switch
    {
        "1" or "true" or "t" or "yes" or "y" or "on" => true,
        "0" or "false" or "f" or "no" or "n" or "off" or "" => false,
        var other => throw new FormatException($"\"{other}\" is neither yes nor no ({key})"),
    };
}
