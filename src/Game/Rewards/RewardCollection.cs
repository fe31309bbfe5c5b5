using static KEL.ChallengeService;

namespace KEL;

/// <summary>
/// The road of a challenge's rewards into the career: fetched, paid and saved, noted as unconfirmed, confirmed. Cut off
/// anywhere it can be walked again, and pays once.
/// </summary>
internal static class RewardCollection
{
    /// <param name="challengeId">None takes the rewards of all.</param>
    /// <param name="onDone">With those that the career has got, and whether each is new.</param>
    public static void Collect(string? challengeId, Action<IReadOnlyList<(PendingRewardData Reward, bool IsNew)>> onDone, Action<string>? onError = null)
    {
        var career = RewardCalls.GameId;
        ChallengeService.Instance.GetPendingRewards(answer =>
        {
            var (paid, unconfirmed) = (new List<(PendingRewardData, bool)>(), new Queue<PendingRewardData>());
            foreach (var reward in answer.rewards.Where(reward => reward.redeemed_at == "" && (challengeId ?? reward.source_id) == reward.source_id))
            {
                // It may have been paid into another career already, or wait for that one.
                if (career != RewardCalls.GameId || reward.game_id != "" && reward.game_id != career || ChallengeService.IsPaidElsewhere(reward))
                    continue;
                if (!RewardApplicationService.TryApplyPendingReward(reward, out var result, out _))
                    continue;
                ChallengeService.Instance.QueueRewardRedeemConfirmation(reward.reward_id, result.AppliedItems);
                paid.Add((reward, result.AppliedNow));
                unconfirmed.Enqueue(reward);
            }
            Confirm(unconfirmed, () => onDone(paid));
        }, onError);
    }

    /// <summary>One after another. When one fails, it and those behind it wait in the queue.</summary>
    private static void Confirm(Queue<PendingRewardData> rewards, Action onDone)
    {
        if (rewards.TryDequeue(out var reward))
            ChallengeService.Instance.RedeemReward(reward.reward_id, reward.items, _ => Confirm(rewards, onDone), _ => onDone());
        else
            onDone();
    }
}
