/*
 * Turns questions about challenges and rewards into HTTP requests and hands the answers to
 * callbacks. The public methods build a path, with Query where it has parameters, and Ask sends it
 * through RewardCalls.Send and picks the callback. Requests with isGuarded set end without any
 * callback when the account changes while they run; the others still answer. Bundles are cached in
 * _bundleCache, so GetRewardBundle may answer without a request.
 */
namespace KEL;

/// <summary>The backend's challenges, and what they have brought the player. The backend counts and decides; the game asks and reports.</summary>
public sealed partial class ChallengeService : SceneComponent
{
    /// <summary>
    /// Keyed by the id that was asked for, which is what GetRewardBundle looks up, not by the id in
    /// the answer.
    /// </summary>
    private readonly Dictionary<string, RewardBundleData> _bundleCache = [];

    public static ChallengeService Instance => Scene.Ensure<ChallengeService>("ChallengeService");

    public void GetActiveChallenges(Action<IReadOnlyList<ChallengeData>>? onSuccess, Action<string>? onError) =>
        Ask<ChallengesResponse>("GET", "/challenges/active" + Query(ForGame), null, answer => onSuccess?.Invoke(answer.challenges), onError);

    /// <param name="status">"ACTIVE", "UPCOMING", "COMPLETED" or "VAULTED".</param>
    public void GetChallenges(string status, Action<ChallengesResponse>? onSuccess, Action<string>? onError, int limit = 50, int offset = 0) =>
        Ask("GET", "/challenges" + Query(("status", status), ForGame, ("limit", $"{limit}"), ("offset", $"{offset}")), null, onSuccess, onError);

    /// <summary>
    /// The id is escaped, so a slash in it can't change the path. A claim is guarded: a late answer
    /// for another account reaches nobody.
    /// </summary>
    public void ClaimChallenge(string challengeId, Action<ClaimResponse>? onSuccess, Action<string>? onError) =>
        Ask("POST", $"/challenges/{Uri.EscapeDataString(challengeId)}/claim", new { game_id = RewardCalls.GameId },
            onSuccess, onError, "Failed to parse claim response", isGuarded: true);

    public void GetClaimHistory(Action<IReadOnlyList<ClaimHistoryData>>? onSuccess, Action<string>? onError, int limit = 50, int offset = 0) =>
        Ask<ClaimsResponse>("GET", "/challenges/claims" + Query(ForGame, ("limit", $"{limit}"), ("offset", $"{offset}")), null,
            answer => onSuccess?.Invoke(answer.claims), onError, "Failed to parse claims response");

    /// <summary>A bundle that was fetched once is delivered within the call.</summary>
    public void GetRewardBundle(string bundleId, Action<RewardBundleData>? onSuccess, Action<string>? onError)
    {
        if (_bundleCache.TryGetValue(bundleId, out var known))
        {
            onSuccess?.Invoke(known);
            return;
        }
        Ask<RewardBundleData>("GET", "/challenges/rewards/bundles/" + Uri.EscapeDataString(bundleId), null, bundle =>
        {
            // A bundle without an id of its own is still delivered but not kept, so the next call
            // asks the backend again.
            if (bundle.reward_bundle_id != "")
                _bundleCache[bundleId] = bundle;
            onSuccess?.Invoke(bundle);
        }, onError, "Failed to parse bundle response");
    }

    /// <summary>What was granted and not yet confirmed.</summary>
    public void GetPendingRewards(Action<PendingRewardsResponse>? onSuccess, Action<string>? onError) =>
        Ask("GET", "/rewards/pending" + Query(ForGame), null, onSuccess, onError, "Failed to parse rewards response", isGuarded: true);

    /// <summary>
    /// Callers need to read only history.rewards: the first list that isn't empty is put there, in
    /// the order rewards, history, redeemed_rewards. If all three are empty, it becomes an empty
    /// list.
    /// </summary>
    public void GetRewardHistory(Action<RewardHistoryResponse>? onSuccess, Action<string>? onError) =>
        Ask<RewardHistoryResponse>("GET", "/rewards/history" + Query(ForGame), null, history =>
        {
            // Backends fill one of the three lists.
            history.rewards = new[] { history.rewards, history.history, history.redeemed_rewards }.FirstOrDefault(list => list.Count > 0) ?? [];
            // A missing total becomes the number of entries: with total 0 and three redeemed
            // rewards it is 3.
            if (history.total < 1)
                history.total = history.rewards.Count;
            onSuccess?.Invoke(history);
        }, onError, "Failed to parse reward history response", isGuarded: true);

    public void GetBadges(Action<BadgesResponse>? onSuccess, Action<string>? onError) =>
        Ask("GET", "/rewards/badges", null, onSuccess, onError, "Failed to parse badges response");

    public void GetTitles(Action<TitlesResponse>? onSuccess, Action<string>? onError) =>
        Ask("GET", "/rewards/titles", null, onSuccess, onError, "Failed to parse titles response");

    public void GetAttire(Action<AttireResponse>? onSuccess, Action<string>? onError) =>
        Ask("GET", "/rewards/attire", null, onSuccess, onError, "Failed to parse attire response");

    /// <summary>
    /// Read anew for each request, so it follows the running career. The value is null when there
    /// is none, and Query then leaves it out.
    /// </summary>
    private static (string Name, string? Value) ForGame => ("game_id", RewardCalls.GameId);

    private static string Query(params (string Name, string? Value)[] parts)
    {
        // Empty values are skipped and the rest escaped: GetChallenges("ACTIVE") with no career
        // gives ?status=ACTIVE&limit=50&offset=0.
        var told = string.Join('&', parts.Where(part => !string.IsNullOrEmpty(part.Value)).Select(part => $"{part.Name}={Uri.EscapeDataString(part.Value!)}"));
        return told == "" ? "" : "?" + told;
    }

    /// <summary>Calls one of the two, later; neither when the answer is for an account that is gone.</summary>
    private static async void Ask<T>(string method, string path, object? body, Action<T>? onSuccess,
        Action<string>? onError, string unreadable = "Failed to parse response", bool isGuarded = false) where T : new()
    {
        if (await RewardCalls.Send<T>(method, path, body, isGuarded, unreadable) is not { } answer)
            return;
        if (answer.Value is not { } value)
        {
            onError?.Invoke(answer.Message);
            return;
        }
        try
        {
            // If this callback throws, onError runs as well, so both can run for one request; what
            // the callback did before is not undone.
            onSuccess?.Invoke(value);
        }
        catch (Exception failure)
        {
            // Whoever waits for this must not wait for ever.
            Log.Fault($"[ChallengeService] {method} {path}", failure);
            onError?.Invoke(unreadable);
        }
    }
}
