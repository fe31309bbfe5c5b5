/*
 * Sends the daily reward requests: status, claims of a day or a milestone, and their
 * confirmations. A claim comes first, then the local payment with TryApplyCashLocally, then
 * Confirm; milestones run the same way through their own methods. Confirming also takes the claim
 * out of the stored queue that RetryQueuedConfirmations works through. The requests pass through
 * Ask, which reports either a value or a code with a message.
 */
namespace KEL;

/// <summary>Money for each real day on which somebody plays, and for many such days. The backend decides what; the game pays it once.</summary>
public sealed partial class DailyRewardService : SceneComponent
{
    public static DailyRewardService Instance => Scene.Ensure<DailyRewardService>("DailyRewardService");

    /// <param name="onError">With a text for the player; empty when nobody could sign in.</param>
    public void GetStatus(Action<StatusResponse> onSuccess, Action<string> onError) => Ask("GET", "/daily-rewards/status", null,
        onSuccess, (code, message) => onError(code == RewardCalls.SignedOut ? "" : message), "Failed to parse daily reward status.");

    /// <param name="onError">With a code and a message.</param>
    public void Claim(Action<ClaimResponse> onSuccess, Action<string, string> onError) =>
        Ask("POST", "/daily-rewards/claim", ClaimBody, onSuccess, onError, "Failed to parse claim response.");

    public void ClaimMilestone(string milestoneKey, Action<MilestoneClaimResponse> onSuccess, Action<string, string> onError)
    {
        // Without a key no request is sent, and onError runs within the call.
        if (milestoneKey == "")
            onError("MILESTONE_CLAIM_FAILED", "Invalid milestone.");
        else
            Ask("POST", $"/daily-rewards/milestones/{Uri.EscapeDataString(milestoneKey)}/claim", ClaimBody, onSuccess, onError, "Failed to parse milestone claim response.");
    }

    public void Confirm(string claimId, Action<ConfirmResponse> onSuccess, Action<string> onError) =>
        Confirm("/daily-rewards/claims/", claimId, onSuccess, onError, "Failed to parse confirm response.");

    public void ConfirmMilestone(string claimId, Action<ConfirmResponse> onSuccess, Action<string> onError) =>
        Confirm("/daily-rewards/milestone-claims/", claimId, onSuccess, onError, "Failed to parse milestone confirm response.");

    /// <summary>
    /// Built anew at each read, so a claim carries the career that runs at that moment.
    /// </summary>
    private static object ClaimBody =>
        new { game_id = RewardCalls.GameId, platform = RewardCalls.Platform, app_version = Machine.Device.Version, device_id = Machine.Device.Id };

    private static void Confirm(string path, string claimId, Action<ConfirmResponse> onSuccess, Action<string> onError, string unreadable)
    {
        var body = new { metadata = new { save_id = RewardCalls.GameId, save_version = GameManager.weekTotal } };
        Ask<ConfirmResponse>("POST", $"{path}{Uri.EscapeDataString(claimId)}/confirm", body, answer =>
        {
            // Comes before onSuccess, so the claim isn't sent again even if that callback throws.
            RemoveQueuedConfirm(claimId);
            onSuccess(answer);
        }, (code, message) =>
        {
            // The backend has taken the claim, even if its answer can't be read.
            if (code == RewardCalls.Unreadable)
                RemoveQueuedConfirm(claimId);
            // After any other failure the entry, if there is one, stays queued for the next retry.
            onError(message);
        }, unreadable);
    }

    private static async void Ask<T>(string method, string path, object? body,
        Action<T> onSuccess, Action<string, string> onError, string unreadable) where T : new()
    {
        // Send returns null only for a guarded call, and this one isn't, so there is an answer to
        // read.
        var answer = (await RewardCalls.Send<T>(method, path, body, isGuarded: false, unreadable))!;
        if (answer.Value is { } value)
            onSuccess(value);
        else
            onError(answer.Code, answer.Code == RewardCalls.SignedOut ? "Not authenticated." : answer.Message);
    }
}
