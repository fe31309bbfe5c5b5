/*
 * Turns a challenge, or the record of a past claim, into a card for the hub's list. Both builders
 * end in WithReward, which puts a placeholder on the card and asks for the reward bundle, so the
 * card can be shown before the answer comes. Opening a card builds a detail page from its
 * BackingData; without that data the command does nothing.
 */
using System.Collections.ObjectModel;
using static KEL.ChallengeService;

namespace KEL;

/// <summary>A challenge in the hub's list.</summary>
public sealed class ChallengeCardViewModel : NotifyPropertyChanged
{
    public ChallengeCardViewModel() => OpenCommand = new(() =>
    {
        if (BackingData is { } challenge)
            XamlManager.NavigateToChallengeDetail(ChallengeDetailViewModel.FromApiData(challenge));
    });

    public ChallengeData? BackingData { get; init; }

    public string Title { get; init; } = "";
    public string ArtworkPath { get; init; } = "";
    public bool HasArtwork => !string.IsNullOrWhiteSpace(ArtworkPath);
    public string TimeWindowDisplay { get; init; } = "";
    public string ProgressSummary { get; init; } = "";
    public double ProgressPercent { get; init; }
    public string ScopeLabel { get; init; } = "";

    /// <summary>Until when, and for whom.</summary>
    public string Detail => string.Join(" • ", new[] { TimeWindowDisplay, ScopeLabel }.Where(text => text != ""));

    /// <summary>Done, and its rewards wait.</summary>
    public bool IsClaimable { get; init; }

    public string ActionLabel => IsClaimable ? "Claim" : "View";

    /// <summary>Begun, and not yet done.</summary>
    public bool IsFeatured { get; init; }

    public ObservableCollection<ChallengeRewardItemViewModel> RewardPreview { get; } = [];
    public DelegateCommand OpenCommand { get; }

    /// <summary>
    /// An empty claimed_at means not claimed. Claimed goes before ready, and ready before the time
    /// left. With 2 of 5 tasks done the card reads "2/5 tasks" and 40 percent; without tasks the
    /// percentage is 0, as dividing by zero would give no usable number.
    /// </summary>
    internal static ChallengeCardViewModel BuildCardFromApi(string currentTab, ChallengeData challenge)
    {
        var (done, total) = (challenge.tasks.Count(IsDone), challenge.tasks.Count);
        var isClaimable = challenge.is_complete && challenge.claimed_at == "";
        return new ChallengeCardViewModel
        {
            BackingData = challenge, Title = challenge.title, ArtworkPath = challenge.image_url,
            TimeWindowDisplay = challenge.claimed_at != "" ? "Claimed" : isClaimable ? "Ready to claim" : FormatTimeRemaining(challenge.end_at),
            ProgressSummary = $"{done}/{total} tasks", ProgressPercent = total > 0 ? 100.0 * done / total : 0,
            ScopeLabel = FormatScope(challenge.default_scope), IsClaimable = isClaimable,
            IsFeatured = done > 0 && currentTab == "Active" && !challenge.is_complete,
        }.WithReward(challenge.reward_bundle_id);
    }

    /// <summary>The backend forgets the tasks of an old challenge, but not that it was claimed.</summary>
    internal static ChallengeCardViewModel BuildCardFromClaim(ClaimHistoryData claim)
    {
        // Marked complete and given the time of the claim, so that a detail page opened from this
        // card shows it as claimed and offers no second claim. The id stands in for a missing
        // title.
        var challenge = new ChallengeData
        {
            challenge_id = claim.challenge_id, title = claim.challenge_title != "" ? claim.challenge_title : claim.challenge_id,
            description = claim.challenge_description,
            image_url = claim.challenge_image_url, reward_bundle_id = claim.reward_bundle_id, claimed_at = claim.claimed_at, is_complete = true,
        };
        return new ChallengeCardViewModel
        {
            BackingData = challenge, Title = challenge.title, ArtworkPath = challenge.image_url,
            TimeWindowDisplay = FormatDate(claim.claimed_at, "MMM d, yyyy") ?? "Claimed",
            ProgressSummary = "Completed", ProgressPercent = 100, ScopeLabel = "Standard",
        }.WithReward(challenge.reward_bundle_id);
    }

    internal static bool IsDone(ChallengeTaskData task) => task.progress is { is_complete: true };

    internal static string FormatScope(string scope) => scope switch
    {
        "CAREER" => "Career",
        "LEGACY" => "Legacy",
        "SEASON" => "Season",
        "CHALLENGE_WINDOW" => "Limited Time",
        _ => scope,
    };

    private ChallengeCardViewModel WithReward(string bundleId)
    {
        // Must be there before the request goes out, since the answer replaces the entry at index
        // 0.
        RewardPreview.Add(ChallengeRewardItemViewModel.Bundle("Reward"));
        if (bundleId != "")
        {
            Instance.GetRewardBundle(bundleId, bundle =>
        {
            // A single item is shown as itself, three as "3 rewards". An empty bundle leaves the
            // placeholder, and so does a failed request, for which no handler is given.
            if (bundle.items is [var item])
                RewardPreview[0] = ChallengeRewardItemViewModel.Of(item);
            else if (bundle.items.Count > 1)
                RewardPreview[0] = ChallengeRewardItemViewModel.Bundle($"{bundle.items.Count} rewards");
        }, null);
        }

        return this;
    }
}
