namespace KEL;

public partial class XamlManager
{
    public static void NavigateToActivities() => Shell.Open(_ => new ActivitiesViewModel());
}

public partial class MainViewModel
{
    public void NavigateToActivities() => XamlManager.NavigateToActivities();

    public void RefreshActivitiesInvites() => (CurrentScreen as ActivitiesViewModel)?.RefreshInvites();
}
