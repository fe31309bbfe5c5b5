/*
 * Shows one challenge and carries out its claim. PopulateFromData fills the page from a challenge,
 * both at the start and after a refresh, and loads the reward bundle separately. A claim takes two
 * steps: the service records it, then RewardCollection pays the pending rewards into the career.
 * IsClaiming spans both steps, blocking a second press and keeping a refresh from overwriting the
 * page; End closes a claim that was accepted, while a refused one leaves the button ready for
 * another try.
 */
using System.Collections.ObjectModel;
using static KEL.ChallengeService;

namespace KEL;

/// <summary>One challenge: its tasks, its rewards, and the button that claims them.</summary>
public sealed class ChallengeDetailViewModel : NotifyPropertyChanged
{
    public ChallengeDetailViewModel()
    {
        GoBackCommand = new(() => Shell.Leave(this));
        RefreshCommand = new(Refresh);
        ClaimRewardsCommand = new(OnClaimRewards);
    }

    public ChallengeData? BackingData { get; private set; }
    public string Title { get; private set => SetProperty(ref field, value); } = "Challenge Title";
    public string Description { get; private set => SetProperty(ref field, value); } = "Complete the checklist to unlock rewards.";
    public string WindowRuleLabel { get; private set => SetProperty(ref field, value); } = "Actions must be done during the challenge window";
    public string ScopeLabel { get; private set => SetProperty(ref field, value); } = "Career";
    public string TimeRemainingDisplay { get; private set => SetProperty(ref field, value); } = "";
    public ObservableCollection<ChallengeTaskViewModel> Tasks { get; } = [];
    public ObservableCollection<ChallengeRewardItemViewModel> RewardItems { get; } = [];
    public string ClaimStateLabel { get; private set => SetProperty(ref field, value); } = "Locked";
    public string ClaimCtaText { get; private set => SetProperty(ref field, value); } = "Claim Reward";

    public bool IsClaimable
    {
        get;
        private set
        {
            // CanPress is computed from this and IsClaiming, so each of the two must announce it
            // when it changes.
            if (SetProperty(ref field, value))
                OnPropertiesChanged(nameof(CanPress));
        }
    }

    public bool IsClaiming
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(CanPress));
        }
    }

    public bool CanPress => IsClaimable && !IsClaiming;
    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand RefreshCommand { get; }
    public DelegateCommand ClaimRewardsCommand { get; }

    public static ChallengeDetailViewModel FromApiData(ChallengeData challenge)
    {
        var page = new ChallengeDetailViewModel();
        page.PopulateFromData(challenge);
        return page;
    }

    /// <summary>
    /// The state is chosen in order: claimed, complete, expired, still open. A challenge completed
    /// before its end can therefore be claimed after it, while one with 2 of 5 tasks done reads
    /// "Challenge expired". Only the complete and unclaimed state makes the button claimable.
    /// </summary>
    private void PopulateFromData(ChallengeData challenge)
    {
        BackingData = challenge;
        (Title, Description, TimeRemainingDisplay) =
            (challenge.title, challenge.description, challenge.claimed_at != "" ? "" : FormatTimeRemaining(challenge.end_at));
        var isExpired = IsChallengeExpired(challenge.end_at);
        WindowRuleLabel = challenge.require_actions_in_window ? "Actions must be done during the challenge window" : isExpired ? "Expired" : "Live Challenge";
        ScopeLabel = ChallengeCardViewModel.FormatScope(challenge.default_scope);
        Tasks.Clear();
        foreach (var task in challenge.tasks)
            Tasks.Add(new ChallengeTaskViewModel(task, challenge));
        (ClaimStateLabel, ClaimCtaText, IsClaimable) =
            challenge.claimed_at != "" ? ("Rewards already claimed!", "Claimed", false)
            : challenge.is_complete ? ("All tasks complete! Claim your rewards now.", "Claim Reward", true)
            : isExpired ? ("Challenge expired", "Expired", false)
            : ($"Complete {challenge.tasks.Count(ChallengeCardViewModel.IsDone)}/{challenge.tasks.Count} tasks to unlock rewards", "Claim Reward", false);
        ShowRewards(challenge.reward_bundle_id);
    }

    /// <summary>
    /// Shows a loading entry until the bundle arrives. An empty bundle is shown by its title, or as
    /// "Rewards" when it has none, and a failure also gives "Rewards".
    /// </summary>
    private void ShowRewards(string bundleId)
    {
        RewardItems.Clear();
        if (bundleId == "")
            return;
        RewardItems.Add(ChallengeRewardItemViewModel.Bundle("Loading rewards..."));
        Instance.GetRewardBundle(bundleId, bundle =>
        {
            // Clears again, to remove the loading entry and whatever the answer to an overlapping
            // request has added.
            RewardItems.Clear();
            foreach (var item in bundle.items)
                RewardItems.Add(ChallengeRewardItemViewModel.Of(item));
            if (RewardItems.Count == 0)
                RewardItems.Add(ChallengeRewardItemViewModel.Bundle(bundle.title != "" ? bundle.title : "Rewards"));
        }, _ =>
        {
            RewardItems.Clear();
            RewardItems.Add(ChallengeRewardItemViewModel.Bundle("Rewards"));
        });
    }

    private void Refresh()
    {
        if (BackingData is not { } shown)
            return;
        // IsClaiming is checked when the answer comes, not when it is asked for, so a claim begun
        // in between keeps its texts.
        Instance.GetActiveChallenges(challenges =>
        {
            // One that was claimed or has ended is no longer among them.
            if (!IsClaiming && challenges.FirstOrDefault(challenge => challenge.challenge_id == shown.challenge_id) is { } now)
                PopulateFromData(now);
        }, message => Log.Warn("[ChallengeDetailViewModel] Refresh failed: " + message));
    }

    private void OnClaimRewards()
    {
        if (BackingData is not { } challenge || IsClaiming)
            return;
        // Asked before anything is sent, because RewardLedger.Pay refuses to pay for the same
        // reasons. The player reads why, and the button stays usable.
        if (RewardLedger.Obstacle is { } reason)
        {
            ClaimStateLabel = reason;
            return;
        }
        (IsClaiming, ClaimCtaText) = (true, "Claiming...");
        Instance.ClaimChallenge(challenge.challenge_id, answer =>
        {
            // A claimed_at that isn't empty is what marks a challenge as claimed, so the present
            // time stands in when the answer brings none.
            challenge.claimed_at = answer.claimed_at != "" ? answer.claimed_at : DateTime.UtcNow.ToString("O");
            if (DaririvUnlockService.IsEarnedBy(challenge.challenge_id))
                HotSwap.DaririvUnlock?.SetDaririvUnlockedCached(true);

            // Claimed before, its rewards may still be on their way: the game was closed, or an answer got lost.
            RewardCollection.Collect(challenge.challenge_id, rewards =>
            {
                // Late means claimed before and nothing newly paid now. If the game was closed
                // between claim and payment, already_claimed is true but a reward is new, so the
                // player still sees "Rewards claimed!" and the dialog.
                var isLate = answer.already_claimed && !rewards.Any(reward => reward.IsNew);
                End(isLate ? "Already claimed!" : rewards.Count > 0 ? "Rewards claimed!" : "Challenge claimed!");
                if (!isLate)
                    ShowRewardClaimResult([.. rewards.Select(reward => reward.Reward)]);
            }, message =>
            {
                // The claim itself has gone through by now, so the page ends as claimed although
                // the rewards could not be fetched.
                Log.Warn("[ChallengeDetailViewModel] Failed to fetch pending rewards: " + message);
                End("Claimed! Check your inventory.");
                ShowRewardClaimResult([]);
            });
        }, message =>
        {
            // IsClaimable is still true here, so taking back IsClaiming lets the player press
            // again.
            Log.Warn("[ChallengeDetailViewModel] Claim failed: " + message);
            (IsClaiming, ClaimCtaText, ClaimStateLabel) = (false, "Claim Reward", "Failed: " + message);
        });
    }

    private void End(string state)
    {
        (IsClaiming, ClaimStateLabel, ClaimCtaText, IsClaimable) = (false, state, "Claimed", false);
        HomeScreen.instance?.ChallengeRow.Refresh();  // it may still ask for this claim
    }

    /// <summary>
    /// Lists the items of the rewards that were collected. With none, it falls back on the bundle
    /// shown on the page, and the subtitle leaves out the sentence about the inventory.
    /// </summary>
    private void ShowRewardClaimResult(IReadOnlyList<PendingRewardData> rewards)
    {
        var rows = rewards.Count > 0 ? rewards.SelectMany(reward => reward.items).Select(ChallengeRewardItemViewModel.Of) : RewardItems;
        XamlManager.ShowChallengeRewardClaimResult(new([.. rows])
        {
            Subtitle = $"You completed {Title}!" + (rewards.Count > 0 ? " Items have been added to your inventory." : "")
        });
    }
}
