/*
 * Holds the text, icon and button of a short challenge notice. The private constructor ties the
 * button to the challenge, so notices come from the two factory methods, one for progress and one
 * for completion.
 */
using static KEL.ChallengeService;

namespace KEL;

/// <summary>A short notice about a challenge, which leads to it.</summary>
public sealed class ChallengeProgressToastViewModel : NotifyPropertyChanged
{
    /// <summary>
    /// The detail page is built on the press, not with the notice, so its remaining time is worked
    /// out then.
    /// </summary>
    private ChallengeProgressToastViewModel(ChallengeData challenge) =>
        ViewCommand = new(() => XamlManager.NavigateToChallengeDetail(ChallengeDetailViewModel.FromApiData(challenge)));

    public string IconGlyph { get; private init; } = "\uf0c8";
    public string Message { get; private init; } = "Challenge progress updated.";
    public string ActionText { get; private init; } = "View";
    public DelegateCommand ViewCommand { get; }

    public static ChallengeProgressToastViewModel ForChallenge(ChallengeData challenge, string taskTitle) =>
        new(challenge) { Message = $"{challenge.title}: {taskTitle} updated!" };

    public static ChallengeProgressToastViewModel ForCompletion(ChallengeData challenge) =>
        new(challenge) { IconGlyph = ChallengeRewardItemViewModel.Trophy, Message = $"{challenge.title} complete! Claim your reward.", ActionText = "Claim" };
}
