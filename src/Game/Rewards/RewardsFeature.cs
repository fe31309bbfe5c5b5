/*
 * Wires achievements, challenges, daily rewards and video gifts into the game. Join registers the
 * home screen's entries, the rules of the gift activities and what happens at sign-in; Configure
 * hands over the ad units, and Begin sets the hot-swappable unlock service. Most conditions are
 * passed as lambdas, so they are evaluated when the game asks, not while Join runs.
 */
namespace KEL;

/// <summary>How rewards join the game.</summary>
internal sealed class RewardsFeature : Feature
{
    /// <summary>Videos are asked for in the name of whoever signs in.</summary>
    protected override int Order => 5;

    public override void Join()
    {
        // The news stays empty until something is done; with 3 rows of 22 achieved it reads "3 of
        // 22 done".
        HomeScreen.Add(Tab.Profile, 77, "Achievements", "What you can say you've done", "medal", UIMaster.ShowAchievements, group: HomeScreen.Legacy,
            news: () => AchievementManager.Listed() is var all && all.Count(row => row.Status) is > 0 and var done ? $"{done} of {all.Count} done" : "");
        HomeScreen.Add(Tab.World, 45, "Challenges", "Goals for all players, and prizes for reaching them", "flag-checkered",
            XamlManager.NavigateToChallengesHub, group: HomeScreen.Prizes, isThere: () => CloudAuthManager.CanSignIn);
        HomeScreen.Add(Tab.World, 46, "Daily reward", "Something for each day you play", "gift",
            XamlManager.ShowDailyRewardDialog, group: HomeScreen.Prizes, isThere: () => CloudAuthManager.CanSignIn);
        ActivityRules.Add("Gift", new()
        {
            OpensFor = PlayerActions.ReceiveGift, IsThere = HasGifts,
            Label = gift => AdsManager.IsInitialized ? SongCreditRewards.Ensure().GiftText(gift) : gift
        });
        foreach (var gift in (string[])["Watch Ad for Bonus", "Watch Ad for XP"])
        {
            // While a song credit offer is busy its message locks the gift; null leaves it open.
            ActivityRules.Add(gift, new()
            {
                IsThere = () => HasGifts() && !SongCreditRewards.Ensure().SuppressGift(gift),
                Lock = () => SongCreditRewards.Ensure() is { IsSongCreditOffer: true, Busy: true } offers ? offers.Message : null,
            });
        }

        CloudAuthManager.AtSignIn(() =>
        {
            // Confirmations that failed earlier wait in a queue; signing in is the occasion to
            // send them again, before the row on the home screen is refreshed.
            ChallengeService.Instance.RetryQueuedRewardRedeemConfirmations();
            DailyRewardService.Instance.RetryQueuedConfirmations();
            HomeScreen.instance?.ChallengeRow.Refresh();
        });
    }

    /// <summary>One a turn, and only where a video can pay for it.</summary>
    private static bool HasGifts() => AdsManager.IsInitialized && GameManager.adRewardReset < 1;

    public override void Configure(ConfigData config)
    {
        (AdsManager.RewardedUnit, AdsManager.InterstitialUnit, AdsManager.RewardedInterstitialUnit) =
            (config.rewardedAdUnit, config.interstitialAdUnit, config.rewardedInterstitialAdUnit);
        // Comes after the assignment, so that the units are in place when the ads start.
        AdsManager.Initialize();
    }

    public override void Begin() => HotSwap.Set(DaririvUnlockService.Instance);
}
