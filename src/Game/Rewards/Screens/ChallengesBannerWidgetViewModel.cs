/*
 * Picks one challenge out of a list for a banner and offers a button that opens it. The choice is
 * made once, in the constructor, and the texts keep their defaults when nothing fits.
 */
using System.Collections.ObjectModel;
using static KEL.ChallengeService;

namespace KEL;

/// <summary>The first challenge that runs and isn't claimed.</summary>
public sealed class ChallengesBannerWidgetViewModel : NotifyPropertyChanged
{
    private const int MostTasks = 3;

    public ChallengesBannerWidgetViewModel(IEnumerable<ChallengeData> challenges)
    {
        // The order of the list decides between several that fit. A claimed_at that is null
        // doesn't match the pattern; only an empty one counts as unclaimed.
        var featured = challenges.FirstOrDefault(challenge =>
            challenge is { status: "ACTIVE", claimed_at: "" } && IsChallengeStarted(challenge.start_at) && !IsChallengeExpired(challenge.end_at));
        // Set before the early return below, so the button also works without a challenge and then
        // leads to the hub.
        OpenChallengesCommand = new(() =>
        {
            if (featured is null)
                XamlManager.NavigateToChallengesHub();
            else
                XamlManager.NavigateToChallengeDetail(ChallengeDetailViewModel.FromApiData(featured));
        });
        if (featured is null)
            return;
        (HasActiveChallenge, Title, TimeRemaining) = (true, featured.title, FormatTimeRemaining(featured.end_at));
        foreach (var task in featured.tasks.Take(MostTasks))
            TeaserTasks.Add((ChallengeCardViewModel.IsDone(task) ? "✓ " : "") + task.title);
    }

    public string Title { get; } = "Challenges";
    public string TimeRemaining { get; } = "";
    public ObservableCollection<string> TeaserTasks { get; } = [];

    /// <summary>All of it in one line.</summary>
    public string Detail => string.Join(" • ", TeaserTasks.Prepend(TimeRemaining));

    public bool HasActiveChallenge { get; }
    public DelegateCommand OpenChallengesCommand { get; }
}
