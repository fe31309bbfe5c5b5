namespace KEL;

public static partial class AnalyticsService
{
    private const string OpenedVersion = "KEL_FirstTimeAppOpenVersion";

    /// <summary>Tells once that a version of the game is used here; before somebody is signed in nobody would hear it.</summary>
    private static void TryTrackFirstTimeAppOpen()
    {
        var device = Machine.Device;
        var version = device.Version is { Length: > 0 } known ? known : "unknown";
        var before = Prefs.Text(OpenedVersion, "");
        if (before == version) return;
        Track("first_time_app_open", new { appVersion = version, platform = device.Platform, deviceModel = device.Model, operatingSystem = device.System, previousVersion = Some(before) },
            $"first_time_app_open-{(string.IsNullOrEmpty(device.Id) ? "unknown" : device.Id)}-{version}");
        Prefs.Set(OpenedVersion, version);
        Prefs.Save();
    }
}
