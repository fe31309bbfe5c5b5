/*
 * Lists the rewards of a claim in a dialog, which can be closed or left for the trophy room.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What a claimed challenge has brought.</summary>
public sealed class ChallengeRewardClaimResultViewModel : NotifyPropertyChanged, IDialog
{
    public ChallengeRewardClaimResultViewModel(IReadOnlyList<ChallengeRewardItemViewModel> rewards)
    {
        // Copied into a collection of its own, so entries later added to the caller's list don't
        // appear here.
        RewardItems = [.. rewards];
        CloseCommand = new(() => Shell.Leave(this));
        ViewTrophyRoomCommand = new(() =>
        {
            Shell.Leave(this);
            XamlManager.NavigateToTrophyRoom();
        });
    }

    public string Subtitle { get; init; } = "Items have been added to your inventory.";
    public ObservableCollection<ChallengeRewardItemViewModel> RewardItems { get; }
    public DelegateCommand ViewTrophyRoomCommand { get; }
    public DelegateCommand CloseCommand { get; }
}
