namespace KEL;

public partial class XamlManager
{
    public static void NavigateToActivities() => Shell.Open(_ => new ActivitiesViewModel());

    /// <param name="way">The entries that lead there, from the first level on.</param>
    internal static void NavigateToActivity(params string[] way)
    {
        var activities = new ActivitiesViewModel();
        Shell.Open(activities);
        activities.GoDown(way);
    }
}
