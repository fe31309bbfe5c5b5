namespace KEL;

/// <summary>How rewards join the game.</summary>
internal sealed class RewardsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Profile, 77, "Achievements", "What you can say you've done", "medal", UIMaster.ShowAchievements);
        HomeScreen.Add(Tab.World, 45, "Challenges", "Goals for everybody who plays, and their prizes", "flag-checkered", XamlManager.NavigateToChallengesHub, group: HomeScreen.Prizes, isThere: () => CloudAuthManager.CanSignIn);
        HomeScreen.Add(Tab.World, 46, "Daily reward", "Something for each day you play", "gift", XamlManager.ShowDailyRewardDialog, group: HomeScreen.Prizes, isThere: () => CloudAuthManager.CanSignIn);
        ActivityRules.Add("Gift", new() { OpensFor = PlayerActions.ReceiveGift, IsThere = () => GameManager.adRewardReset < 1 });

        CloudAuthManager.AtSignIn(() =>
        {
            ChallengeService.Instance.RetryQueuedRewardRedeemConfirmations();
            DailyRewardService.Instance.RetryQueuedConfirmations();
            HomeScreen.instance?.ChallengeRow.Refresh();
        });
    }
}
