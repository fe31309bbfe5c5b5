using static KEL.ChallengeService;

namespace KEL;

/// <summary>Brings a reward that the backend has granted into the running career, once.</summary>
public static class RewardApplicationService
{
    private const string AppliedRewardIdsSettingName = "AppliedRewardIds";

    private static readonly RewardLedger ledger = new(AppliedRewardIdsSettingName);

    public sealed class RewardApplyResult
    {
        /// <summary>The reward was paid before, so it brought nothing now.</summary>
        public bool WasAlreadyApplied { get; internal set; }

        public bool AppliedNow { get; internal set; }

        /// <summary>What the backend is to hear of.</summary>
        public IReadOnlyList<RewardItemData> AppliedItems { get; internal set; } = [];
    }

    /// <returns>Whether the career has it, now or from before.</returns>
    public static bool TryApplyPendingReward(PendingRewardData? reward, out RewardApplyResult result, out string? error)
    {
        (result, error) = (new(), null);
        if (reward is null || reward.reward_id < 1)
        {
            error = "Invalid reward";
            return false;
        }
        result.AppliedItems = reward.items;
        try
        {
            result.AppliedNow = ledger.Pay($"{reward.reward_id}",
                new() { ["source_type"] = reward.source_type, ["source_id"] = reward.source_id }, () => ApplyRewardItems(reward.items));
            result.WasAlreadyApplied = !result.AppliedNow;
            Log.Info($"[Rewards] Reward {reward.reward_id} is in the career; new: {result.AppliedNow}");
            return true;
        }
        catch (Exception failure) when (failure is InvalidOperationException or IOException or DatabaseException)
        {
            Log.Warn($"[Rewards] Reward {reward.reward_id} waits: {failure.Message}");
            error = failure.Message;
            return false;
        }
    }

    public static bool IsRewardAppliedLocally(int rewardId) => rewardId > 0 && ledger.Find($"{rewardId}") is not null;

    public static void ApplyRewardItems(IEnumerable<RewardItemData>? items)
    {
        foreach (var item in items?.OfType<RewardItemData>() ?? [])
            ApplyRewardItem(item);
    }

    /// <summary>Money goes to the player. Badges, titles and attire stay with the account, which keeps them for the trophy room.</summary>
    public static void ApplyRewardItem(RewardItemData item)
    {
        switch (item.type.ToUpperInvariant())
        {
            case "CASH" or "CURRENCY" or "MONEY" or "COINS":
                Attributes.AddToMoney(Math.Max(item.quantity, 1));
                break;
            case "COSMETIC" or "OUTFIT" or "CLOTHING" or "POWERUP" or "BOOST" or "CLIENT_ITEM" or "CONSUMABLE" or "ITEM" or "ACHIEVEMENT" or "BADGE" or "TITLE":
                Log.Info($"[Rewards] {item.type} {item.item_id} is kept by the account");
                break;
            default:
                Log.Warn($"[Rewards] Unknown reward item type: {item.type} {item.item_id}");
                break;
        }
    }
}
