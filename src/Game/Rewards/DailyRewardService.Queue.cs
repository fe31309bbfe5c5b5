using System.Collections;
using System.Text.Json;

namespace KEL;

/// <summary>Claims that were paid, and of which the backend hasn't heard yet. They outlive the game.</summary>
public sealed partial class DailyRewardService
{
    private const string PendingConfirmQueueKey = "DailyRewards.PendingConfirmations";

    private bool isRetrying;

    public void QueueConfirm(string claimId) => Queue(claimId, "daily", null);

    public void QueueMilestoneConfirm(string claimId, string milestoneKey) => Queue(claimId, "milestone", milestoneKey);

    /// <summary>Sends what waits, one after another. What fails again goes on waiting.</summary>
    public void RetryQueuedConfirmations()
    {
        if (isRetrying || LoadQueuedConfirms() is not { Count: > 0 } queue)
            return;
        isRetrying = true;
        Run(Retry(queue));
    }

    private IEnumerator Retry(List<QueuedConfirmData> queue)
    {
        foreach (var entry in queue.Where(entry => entry.claim_id != ""))
        {
            var isDone = false;
            Action<string, Action<ConfirmResponse>, Action<string>> confirm = entry.claim_type.Equals("milestone", StringComparison.OrdinalIgnoreCase)
                ? ConfirmMilestone : Confirm;
            confirm(entry.claim_id, _ => isDone = true, _ => isDone = true);
            yield return Wait.Until(() => isDone);
        }
        isRetrying = false;
    }

    /// <summary>Until the backend has heard of it, it offers the same claim to every career of the account.</summary>
    private static bool IsPaidElsewhere(string claimId) =>
        LoadQueuedConfirms().Exists(entry => entry.claim_id == claimId && entry.save_id != (RewardCalls.GameId ?? ""));

    private static void Queue(string claimId, string type, string? milestoneKey)
    {
        if (claimId == "")
            return;
        var queue = LoadQueuedConfirms();
        // Where it was paid first is where it belongs.
        if (queue.Exists(entry => entry.claim_id == claimId))
            return;
        queue.Add(new()
        {
            claim_id = claimId, save_id = RewardCalls.GameId ?? "", save_version = GameManager.weekTotal, claim_type = type, milestone_key = milestoneKey
        });
        SaveQueuedConfirms(queue);
    }

    private static void RemoveQueuedConfirm(string claimId)
    {
        var queue = LoadQueuedConfirms();
        if (queue.RemoveAll(entry => entry.claim_id == claimId) > 0)
            SaveQueuedConfirms(queue);
    }

    private static List<QueuedConfirmData> LoadQueuedConfirms()
    {
        try
        {
            return JsonSerializer.Deserialize<List<QueuedConfirmData>>(Prefs.Text(PendingConfirmQueueKey, "[]"), Json.Records) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private static void SaveQueuedConfirms(List<QueuedConfirmData> queue)
    {
        Prefs.Set(PendingConfirmQueueKey, JsonSerializer.Serialize(queue, Json.Records));
        Prefs.Save();
    }
}
