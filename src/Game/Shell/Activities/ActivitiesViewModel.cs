namespace KEL;

/// <summary>The activity hub, where every week begins.</summary>
public sealed partial class ActivitiesViewModel : ActivityListViewModel
{
    private readonly Stack<ActivitiesMenuState> menuStack = new();
    private ActivitiesMenuState here = new(1, "", "", "", "");

    public ActivitiesViewModel()
    {
        GoBackCommand = new DelegateCommand(OnGoBack);
        ActivityClickCommand = new DelegateCommand<ActivityItemViewModel?>(OnActivityClick);
        LoadActivities();
    }

    public DelegateCommand<ActivityItemViewModel?> ActivityClickCommand { get; }

    /// <summary>What lay over the hub may have cost money, opened an activity or changed the career.</summary>
    public override void ComeBack()
    {
        LoadActivities();
        if (OnlyDoor is not null)
            OnGoBack();
        UIMaster.RefreshInviteNotifications();
    }

    /// <summary>After an answer.</summary>
    public void RefreshInvites()
    {
        LoadInvites();
        UIMaster.RefreshInviteNotifications();
    }

    /// <summary>The turn and the screens that open from here ask for the way down.</summary>
    private void LoadActivities()
    {
        (UIMaster.currentMenuLevel, UIMaster.menuLink) = (here.Level, here.MenuLink);
        Show(here.Level, here.MenuLink, here.Path, here.Chosen, _ => ActivityClickCommand, here);
    }
}
