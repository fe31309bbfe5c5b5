/*
 * Starts the header's video gift and pays out for videos that were completed. WatchAdForReward
 * leaves a song credit offer to SongCreditRewards and otherwise requests the XP or bonus gift from
 * PlayerActions. The Add methods each wrap their reward in Grant, whose coroutine counts the
 * video, applies the reward, saves the game and refreshes the header.
 */
using System.Collections;

namespace KEL;

public partial class UIMaster
{
    internal const string RewardTitle = "Rewarded Video Ad";

    private const int Bonus = 5, Xp = 3;

    /// <summary>The header's offer. It stays until a video can be shown.</summary>
    public void WatchAdForReward()
    {
        CrashBreadcrumbs.SetKey("Last Event", "Watch Ad for Reward");
        var offers = SongCreditRewards.Ensure();
        if (offers.SelectingOrShowing)
            return;
        if (offers.IsSongCreditOffer)
        {
            offers.PromptWatch();
            return;
        }
        // Before the first turn there is no choice, and the gift is a bonus.
        var isXp = offers.Choice is { xp: true };
        if (AdsManager.IsRewardedVideoAvailable)
            offers.ConsumeNormal();
        PlayerActions.ReceiveGift(isXp ? "Watch Ad for XP" : "Watch Ad for Bonus");
        HomeScreen.instance?.Header.WatchAdForRewardButton.Refresh();
    }

    public void Add10K(bool completed) => Grant(completed, () => Attributes.AddToMoney(10_000));

    public void Add100K(bool completed) => Grant(completed, () => Attributes.AddToMoney(100_000));

    public void AddBonus(bool completed) => Grant(completed, () =>
    {
        // The last arm takes whatever isn't 0 or 1. The cast gives the tuples a delegate type that
        // the other method groups convert to.
        var (name, add) = Rand.Int(0, 3) switch
        {
            0 => ("Health", (Action<float>)Attributes.AddToHealth),
            1 => ("Creativity", Attributes.AddToCreativity),
            _ => ("Happiness", Attributes.AddToHappiness),
        };
        add(Bonus);
        ShowPopup(RewardTitle, $"You Received {Bonus} {name} Points!");
    });

    public void AddBonusXP(bool completed) => Grant(completed, () =>
    {
        Experience.Left += Xp;
        ShowPopup(RewardTitle, $"You Received {Xp} <color={Tone.Experience}>XP</color> Points!");
    });

    /// <summary>
    /// A video that wasn't completed changes nothing, not even the counters.
    /// </summary>
    private void Grant(bool completed, Action reward)
    {
        if (completed)
            Run(GrantAfterDelay(reward));
    }

    private static IEnumerator GrantAfterDelay(Action reward)
    {
        yield return null;
        AchievementManager.playerStats.AdsWatchedForReward++;
        AchievementManager.CheckAchievements("RewardAds");
        StatsHooks.Tell(new RewardAdWatched());
        GameManager.adRewardReset++;
        // Runs before SaveGame, so that the reward and the counters above are saved together.
        reward();
        GameManager.SaveGame();
        updateHeaderUI();
        RequestActivitiesMenuRefresh(1, "reward");
    }
}
