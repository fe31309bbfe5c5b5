/*
 * Confirms rewards to the backend and keeps the unconfirmed ones as a JSON list in Prefs.
 * QueueRewardRedeemConfirmation puts a reward in the list, RedeemReward takes it out once its call
 * has succeeded, and RetryQueuedRewardRedeemConfirmations starts a coroutine that runs
 * RedeemReward for what is left. Each change loads the whole list, edits it and saves it back.
 * IsPaidElsewhere reads the same list to tell whether another career took a reward.
 */
using System.Text.Json;

namespace KEL;

/// <summary>
/// Tells the backend which rewards the career has got. One that it wasn't told of stands in a queue that outlives the game,
/// from the moment the reward was paid until the backend has heard of it.
/// </summary>
public sealed partial class ChallengeService
{
    private const string PendingRewardRedeemQueueKey = "Rewards.PendingRedeemConfirmations";

    /// <summary>
    /// Set while the Retry coroutine runs, so that a second call doesn't send the same entries
    /// twice.
    /// </summary>
    private bool isRetrying;

    public sealed class RedeemRewardResponse
    {
        /// <summary>
        /// True by default, so an empty body from a successful call, which becomes a new object,
        /// counts as success.
        /// </summary>
        public bool success { get; set; } = true;
        public int reward_id { get; set; }
        public string status { get; set; } = "";
    }

    public sealed class RedeemBatchResponse
    {
        public int redeemed_count { get; set; }
        public List<int> failed_ids { get; set => field = value ?? []; } = [];
    }

    public sealed class QueuedRewardRedeemData
    {
        public int reward_id { get; set; }
        public List<RewardItemData> applied_items { get; set => field = value ?? []; } = [];
    }

    /// <summary>Once the backend has accepted it, the reward leaves the queue.</summary>
    public void RedeemReward(int rewardId, IReadOnlyList<RewardItemData>? appliedItems, Action<RedeemRewardResponse>? onSuccess, Action<string>? onError)
    {
        if (rewardId < 1)
        {
            onError?.Invoke("Invalid reward id");
            return;
        }
        var body = new
        {
            game_id = RewardCalls.GameId,
            app_version = Machine.Device.Version,
            platform = RewardCalls.Platform,
            device_id = Machine.Device.Id,
            applied_items = appliedItems ?? []
        };
        // Guarded: if the account changes before the answer comes, neither callback runs and the
        // entry stays queued. An answer that can't be read goes to onError and leaves it there
        // too.
        Ask<RedeemRewardResponse>("POST", $"/rewards/{rewardId}/redeem", body, answer =>
        {
            // Comes before onSuccess, so the entry is gone even if the caller's callback throws.
            RemoveQueuedRewardRedeem(rewardId);
            // An empty answer leaves 0 here; redeeming reward 42 then still reports 42.
            if (answer.reward_id == 0)
                answer.reward_id = rewardId;
            onSuccess?.Invoke(answer);
        }, onError, "Failed to parse redeem response", isGuarded: true);
    }

    public void RedeemRewardsBatch(IReadOnlyList<int> rewardIds, Action<RedeemBatchResponse>? onSuccess, Action<string>? onError) =>
        Ask("POST", "/rewards/redeem-batch", new { reward_ids = rewardIds, app_version = Machine.Device.Version, platform = Machine.Device.Platform },
            onSuccess, onError, "Failed to parse redeem response", isGuarded: true);

    public void QueueRewardRedeemConfirmation(int rewardId, IReadOnlyList<RewardItemData>? appliedItems)
    {
        if (rewardId < 1)
            return;
        var queue = LoadQueuedRewardRedeems();
        // One entry for each reward: queueing reward 7 twice leaves one entry, with the items of
        // the second call.
        if (queue.Find(entry => entry.reward_id == rewardId) is not { } queued)
            queue.Add(queued = new() { reward_id = rewardId });
        queued.applied_items = [.. appliedItems ?? []];
        SaveQueuedRewardRedeems(queue);
    }

    /// <summary>Sends what waits, one after another. What fails again goes on waiting.</summary>
    public void RetryQueuedRewardRedeemConfirmations()
    {
        if (isRetrying || LoadQueuedRewardRedeems() is not { Count: > 0 } queue)
            return;
        isRetrying = true;
        Run(Retry(queue));
    }

    private System.Collections.IEnumerator Retry(List<QueuedRewardRedeemData> queue)
    {
        var session = AccountSession.Instance.CaptureSession();
        // This list is a copy read from Prefs. RedeemReward removes entries from a freshly loaded
        // one, so the loop isn't disturbed.
        foreach (var entry in queue)
        {
            var isDone = false;
            RedeemReward(entry.reward_id, entry.applied_items, _ => isDone = true, _ => isDone = true);
            // After an account change the guarded call stays silent, so waiting for isDone alone
            // would hang and leave isRetrying set.
            yield return Wait.Until(() => isDone || !AccountSession.Instance.IsCurrentSession(session));
            if (!isDone)
                break;
        }
        isRetrying = false;
    }

    /// <summary>What belongs to no career is offered to each, until the backend has heard that one of them has got it.</summary>
    internal static bool IsPaidElsewhere(PendingRewardData reward) =>
        reward.game_id == "" && LoadQueuedRewardRedeems().Exists(entry => entry.reward_id == reward.reward_id)
        && !RewardApplicationService.IsRewardAppliedLocally(reward.reward_id);

    /// <summary>
    /// Missing, null or unparsable text gives an empty list, never null.
    /// </summary>
    private static List<QueuedRewardRedeemData> LoadQueuedRewardRedeems()
    {
        try
        {
            return JsonSerializer.Deserialize<List<QueuedRewardRedeemData>>(Prefs.Text(PendingRewardRedeemQueueKey, "[]"), Json.Records) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private static void SaveQueuedRewardRedeems(List<QueuedRewardRedeemData> queue)
    {
        Prefs.Set(PendingRewardRedeemQueueKey, JsonSerializer.Serialize(queue, Json.Records));
        Prefs.Save();
    }

    private static void RemoveQueuedRewardRedeem(int rewardId)
    {
        var queue = LoadQueuedRewardRedeems();
        if (queue.RemoveAll(entry => entry.reward_id == rewardId) > 0)
            SaveQueuedRewardRedeems(queue);
    }
}
