namespace KEL;

/// <summary>How rewards join the game.</summary>
internal sealed class RewardsFeature : Feature
{
    public override void Join()
    {
        ActivityRules.Add("Gift", new() { OpensFor = PlayerActions.ReceiveGift, IsThere = () => GameManager.adRewardReset < 1 });
    }
}
