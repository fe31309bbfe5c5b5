using System.Collections;

namespace KEL;

public partial class XamlManager
{
    public static void NavigateToActivities() => Shell.Open(_ => new ActivitiesViewModel());

    /// <summary>Leaves the screen in front, the activities or another, with all that lies over it.</summary>
    public static void CloseActivitiesView()
    {
        Log.Info("[XamlManager] CloseActivitiesView called");
        if (MainViewModel?.CurrentScreen is { } screen) Shell.Leave(screen);
    }

    /// <summary>Goes on one frame later, when the legacy layer is in front again.</summary>
    public static void CloseActivitiesViewThen(Action? onClosed)
    {
        CloseActivitiesView();
        Instance?.Run(RunAfterActivitiesViewClosed());

        IEnumerator RunAfterActivitiesViewClosed()
        {
            yield return null;
            onClosed?.Invoke();
        }
    }
}

public partial class MainViewModel
{
    public void NavigateToActivities() => XamlManager.NavigateToActivities();

    public void RefreshActivitiesInvites() => (CurrentScreen as ActivitiesViewModel)?.RefreshInvites();
}
