/*
 * Leads to the activities screen and refreshes its invitations while it is current.
 */
namespace KEL;

public partial class MainViewModel
{
    public void NavigateToActivities() => XamlManager.NavigateToActivities();

    public void RefreshActivitiesInvites() => (CurrentScreen as ActivitiesViewModel)?.RefreshInvites();
}
