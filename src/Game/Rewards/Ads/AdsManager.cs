/*
 * Keeps one loaded video per kind in ready and shows one at a time. Initialize must succeed first;
 * it starts a loading routine per kind, which tries every 30 seconds until it has a video. Show
 * takes a video out of ready, Play runs it, and when it ends the next load starts before the
 * caller hears the outcome. Song credit videos go through Play as well, but have a slot of their
 * own that is filled on request. Both routes share isShowing, so neither begins during the other's
 * video.
 */
using System.Collections;

namespace KEL;

/// <summary>
/// The one gateway to the advertising service, which shows one video at a time and keeps the next of each kind ready.
/// Without a service nothing is offered for a video, and what would ask for one is free.
/// </summary>
public static class AdsManager
{
    private const int LeastMemoryMb = 3800;
    private const float SecondsBetweenTries = 30;

    private static readonly Dictionary<AdKind, IAd> ready = [];
    /// <summary>
    /// Kinds whose loading routine is under way, its waits between tries included. Load starts a
    /// routine only when its kind is newly added, so two never run for one kind.
    /// </summary>
    private static readonly HashSet<AdKind> loading = [];
    private static bool isShowing;
    private static IAd? songCreditAd;
    private static bool isSongCreditLoading;

    static AdsManager() => Loop.OnReset(() =>
    {
        ready.Clear();
        loading.Clear();
        (IsInitialized, isShowing, songCreditAd, isSongCreditLoading) = (false, false, null, false);
    });

    public static bool IsInitialized { get; private set; }
    public static bool IsRewardedVideoAvailable => IsAvailable(AdKind.Rewarded);

    /// <summary>The service's names for the game's places for videos.</summary>
    public static string RewardedUnit { get; set; } = "";
    public static string InterstitialUnit { get; set; } = "";
    public static string RewardedInterstitialUnit { get; set; } = "";
    public static string SongCreditRewardAdUnit => RewardedUnit;

    /// <summary>Small devices show no videos.</summary>
    public static async void Initialize(Action? onComplete = null)
    {
        if (!IsInitialized && Machine.Device.MemoryMb >= LeastMemoryMb && await Cloud.Ads.Start())
        {
            IsInitialized = true;
            LoadAllAds();
            SongCreditRewards.Ensure();
        }
        // Runs also when the device is too small, the service didn't start or it was started
        // before, so it says only that the attempt is over.
        onComplete?.Invoke();
    }

    public static void LoadAllAds()
    {
        foreach (var kind in Enum.GetValues<AdKind>())
            Load(kind);
    }

    /// <param name="onComplete">Hears whether the video was watched to its reward.</param>
    public static void ShowRewardedVideo(Action<bool>? onComplete) => Show(AdKind.Rewarded, onComplete);

    /// <summary>A video that pays for a service.</summary>
    /// <param name="onComplete">Hears whether the player may go on.</param>
    public static void ShowRewardedInterstitial(Action<bool> onComplete)
    {
        if (IsInitialized)
            Show(AdKind.RewardedInterstitial, onComplete);
        else
            onComplete(true);
    }

    public static bool IsSongCreditUnit(string unit) => !string.IsNullOrWhiteSpace(unit) && unit == SongCreditRewardAdUnit;

    public static bool SongCreditAdReady(string unit) => IsInitialized && !isShowing && IsSongCreditUnit(unit) && songCreditAd is { CanShow: true };

    public static async void LoadSongCreditAd(string unit)
    {
        // A video that can still be shown is kept; one that no longer can is disposed of below and
        // replaced.
        if (!IsInitialized || isSongCreditLoading || !IsSongCreditUnit(unit) || SongCreditAdReady(unit))
            return;
        isSongCreditLoading = true;
        songCreditAd?.Dispose();
        // Null after a failure. Unlike Load, this doesn't try again by itself, so the caller has
        // to ask once more.
        songCreditAd = await TryLoad(AdKind.Rewarded, unit);
        isSongCreditLoading = false;
    }

    /// <summary>A video whose end the service reports to the backend.</summary>
    /// <param name="customData">What the backend knows it by.</param>
    /// <returns>Whether it has begun.</returns>
    public static bool ShowSongCreditAd(string unit, string customData, Action earned, Action closed)
    {
        if (customData == "" || !SongCreditAdReady(unit))
            return false;
        var ad = songCreditAd!;
        // The slot is emptied before the video starts, because a LoadSongCreditAd during the show
        // would otherwise dispose of the one on screen. Play disposes of it at the end.
        songCreditAd = null;
        ad.CustomData = customData;
        // The closed callback also runs when the video fails. If showing it throws, closed has
        // already run by the time false is returned.
        return Play(ad, earned, _ => closed());
    }

    private static bool IsAvailable(AdKind kind) => ready.TryGetValue(kind, out var ad) && ad.CanShow;

    private static void Load(AdKind kind)
    {
        if (loading.Add(kind))
            XamlRoutineRunner.Start(LoadUntilThere(kind));
    }

    private static IEnumerator LoadUntilThere(AdKind kind)
    {
        // Whatever video of this kind is still held is given up first, even if it could be shown.
        if (ready.Remove(kind, out var old))
            old.Dispose();
        // Read once per routine: later tries keep this name even if the property changes
        // meanwhile, so the units should be set before Initialize.
        var unit = kind switch { AdKind.Rewarded => RewardedUnit, AdKind.Interstitial => InterstitialUnit, _ => RewardedInterstitialUnit };
        while (true)
        {
            var load = TryLoad(kind, unit);
            yield return Wait.For(load);
            if (load.Result is { } ad)
            {
                // Shared by the calls of this one video's Paid event. The exchange lets only the
                // first through, even if two come at once from different threads, so earnings
                // aren't counted twice.
                var isPaid = 0;
                ad.Paid += (micros, currency) =>
                {
                    if (Interlocked.Exchange(ref isPaid, 1) == 0)
                        AdRevenueReporter.QueueAdImpression(micros, currency);
                };
                ready[kind] = ad;
                loading.Remove(kind);
                yield break;
            }
            yield return Wait.RealSeconds(SecondsBetweenTries);
        }
    }

    private static async Task<IAd?> TryLoad(AdKind kind, string unit)
    {
        try
        {
            return await Cloud.Ads.Load(kind, unit);
        }
        catch (CloudException failure)
        {
            Log.Warn($"[AdsManager] No video ({kind}): {failure.Message}");
            return null;
        }
    }

    private static void Show(AdKind kind, Action<bool>? onComplete)
    {
        if (!isShowing && IsAvailable(kind) && ready.Remove(kind, out var ad))
        {
            var isEarned = false;
            Play(ad, () => isEarned = true, isWhole =>
            {
                Load(kind);
                // Both are needed: a video that was rewarded but then failed gives false, as does
                // one closed before its reward.
                onComplete?.Invoke(isEarned && isWhole);
            });
            return;
        }
        // Nothing can be shown now, so a load is asked for, which does nothing if one is under
        // way. The caller hears false at once instead of waiting for it.
        if (!isShowing && IsInitialized)
            Load(kind);
        onComplete?.Invoke(false);
    }

    /// <param name="ended">Runs once; false when the video failed.</param>
    private static bool Play(IAd ad, Action earned, Action<bool> ended)
    {
        var (isEarned, isOver) = (false, false);
        ad.Rewarded += () =>
        {
            if (isEarned)
                return;
            isEarned = true;
            earned();
        };
        ad.Closed += () => End(true);
        ad.Failed += reason =>
        {
            Log.Warn("[AdsManager] The video could not be shown: " + reason);
            End(false);
        };
        // Set before Show, since a handler may call End within that call. Set afterwards, it would
        // stay true and block later videos.
        isShowing = true;
        try
        {
            ad.Show();
            return true;
        }
        catch (CloudException failure)
        {
            Log.Warn("[AdsManager] The video could not be shown: " + failure.Message);
            End(false);
            return false;
        }

        void End(bool isWhole)
        {
            // Closed, Failed and the catch above can each arrive for one video; the first decides.
            // The showing flag is cleared before the callback, so that the callback may begin
            // another video.
            if (isOver)
                return;
            (isOver, isShowing) = (true, false);
            ad.Dispose();
            ended(isWhole);
        }
    }
}
