using static KEL.ChallengeService;

namespace KEL;

public partial class HomeScreen
{
    /// <summary>What is new about challenges, above the way on.</summary>
    public ChallengeRow ChallengeRow => field ??= new(HomeObjects);
}

/// <summary>One line of home: a challenge that can be claimed, progress since the last week, or else the one that runs.</summary>
public sealed class ChallengeRow(SceneObject home) : UiElement("Challenges", home)
{
    private readonly Dictionary<string, long> progress = [];
    private string? career;

    /// <summary>A <see cref="ChallengeProgressToastViewModel"/> or a <see cref="ChallengesBannerWidgetViewModel"/>; none when there is nothing to tell.</summary>
    public ViewModelBase? Content { get; private set => Change(ref field, value); }

    public void Refresh()
    {
        if (career != RewardCalls.GameId)
        {
            (career, Content) = (RewardCalls.GameId, null);
            progress.Clear();
        }
        if (CloudAuthManager.CanSignIn && GameManager.savefileNum > 0)
            Instance.GetActiveChallenges(Show, _ => Content = null);
    }

    private void Show(IReadOnlyList<ChallengeData> challenges)
    {
        if (career != RewardCalls.GameId)
            return;
        var moved = challenges.SelectMany(challenge => challenge.tasks.Where(task => HasMoved(challenge, task)).Select(task => (challenge, task))).ToList();
        if (challenges.FirstOrDefault(challenge => challenge is { is_complete: true, claimed_at: "" }) is { } done)
            Content = ChallengeProgressToastViewModel.ForCompletion(done);
        else if (moved is [var (challenge, task), ..])
            Content = ChallengeProgressToastViewModel.ForChallenge(challenge, task.title);
        else
            Content = new ChallengesBannerWidgetViewModel(challenges) is { HasActiveChallenge: true } banner ? banner : null;
    }

    /// <summary>What was there before the first look is no news.</summary>
    private bool HasMoved(ChallengeData challenge, ChallengeTaskData task)
    {
        var (key, now) = ($"{challenge.challenge_id} {task.task_id}", task.progress?.progress_value ?? 0);
        var isKnown = progress.TryGetValue(key, out var before);
        progress[key] = now;
        return isKnown && now > before;
    }
}
