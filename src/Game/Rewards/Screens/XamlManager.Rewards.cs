/*
 * Opens the reward screens and dialogs on the Shell: the hub, the trophy room and the daily reward
 * get a new view model per call, the challenge details and the claim result take the caller's.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToChallengesHub() => Shell.Open(new ChallengesHubViewModel());
    public static void NavigateToChallengeDetail(ChallengeDetailViewModel viewModel) => Shell.Open(viewModel);
    public static void NavigateToChallengeTaskDetail(ChallengeTaskDetailViewModel viewModel) => Shell.Open(viewModel);
    public static void NavigateToTrophyRoom() => Shell.Open(new TrophyRoomViewModel());
    public static void ShowChallengeRewardClaimResult(ChallengeRewardClaimResultViewModel dialog) => Shell.Open(dialog);
    public static void ShowDailyRewardDialog() => Shell.Open(new DailyRewardViewModel());
}
