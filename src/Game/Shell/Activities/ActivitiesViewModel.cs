namespace KEL;

/// <summary>The activity hub, where every week begins.</summary>
public sealed partial class ActivitiesViewModel : ActivityListViewModel
{
    private readonly Stack<ActivitiesMenuState> menuStack = new();
    private int currentMenuLevel = 1;
    private string currentMenuLink = "";

    /// <param name="state">Where the player was when another screen took over; none opens the first level.</param>
    public ActivitiesViewModel(ActivitiesNavigationState? state = null)
    {
        GoBackCommand = new DelegateCommand(OnGoBack);
        ActivityClickCommand = new DelegateCommand<ActivityItemViewModel?>(OnActivityClick);
        if (state is not null) Restore(state);
        LoadActivities();
    }

    public DelegateCommand<ActivityItemViewModel?> ActivityClickCommand { get; }

    /// <summary>Back to the first level, as it stands now.</summary>
    public void Refresh()
    {
        menuStack.Clear();
        (currentMenuLevel, currentMenuLink) = (1, "");
        LoadActivities();
    }

    /// <summary>What lay over the hub may have cost money, opened an activity or changed the career.</summary>
    public override void ComeBack()
    {
        LoadActivities();
        UIMaster.RefreshInviteNotifications();
    }

    /// <summary>After an answer.</summary>
    public void RefreshInvites()
    {
        LoadInvites();
        UIMaster.RefreshInviteNotifications();
    }

    private void LoadActivities()
    {
        if (currentMenuLevel > 1 && currentMenuLink == "")
        {
            Log.Warn("[ActivitiesViewModel] Missing menu link for submenu; returning to root.");
            currentMenuLevel = 1;
        }
        Show(currentMenuLevel, currentMenuLink, menuStack.TryPeek(out var parent) ? parent.Chosen : currentMenuLink, _ => ActivityClickCommand);
    }
}
