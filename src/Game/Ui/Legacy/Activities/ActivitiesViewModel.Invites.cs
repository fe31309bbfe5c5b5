/*
 * Fills the list of pending invitations for the first level of the hub, whenever LoadActivities
 * rebuilds the page and after an answer.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Pending invitations stand above the activities.</summary>
public sealed partial class ActivitiesViewModel
{
    public ObservableCollection<InviteEntryViewModel> Invites { get; } = [];
    public bool HasInvites => Invites.Count > 0;
    public DelegateCommand<InviteEntryViewModel?> InviteClickCommand { get; }

    /// <summary>After an answer.</summary>
    public void RefreshInvites()
    {
        LoadInvites();
        UIMaster.RefreshInviteNotifications();
    }

    private void LoadInvites()
    {
        Invites.Clear();
        // LoadActivities sets IsRoot before it calls this, so a deeper level is left with an empty
        // list.
        if (IsRoot) foreach (var invite in InviteEntryViewModel.Pending()) Invites.Add(invite);
        // HasInvites is computed from the count and has no setter to announce a change.
        OnPropertyChanged(nameof(HasInvites));
    }
}
