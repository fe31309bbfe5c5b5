namespace KEL;

/// <summary>Shows, once the game is there, what the operator has to say: each message once.</summary>
public static class AppBootstrap
{
    private const int ShownForMs = 8000;

    public static void Init()
    {
        if (Cloud.Start.IsConfigured)
            Loop.Call(() => _ = Show());
    }

    private static async Task Show()
    {
        try
        {
            await FeatureFlags.InitializeAsync(Machine.Device.IsDebugBuild);
            // The screens come with the first frames.
            while (!GameManager.IsReady)
                await Task.Yield();
            if (FeatureFlags.IncidentBannerEnabled && FeatureFlags.IncidentBannerMessage != "")
                ShowIncidentAlert(FeatureFlags.IncidentBannerMessage);
        }
        catch (Exception failure)
        {
            Log.Warn("[Incident] No message can be shown: " + failure.Message);
        }
    }

    private static void ShowIncidentAlert(string message)
    {
        var key = $"incident_shown_{Hash(message)}";
        if (Prefs.Int(key) == 1)
            return;
        if (XamlManager.MainViewModel is not { } main)
        {
            Log.Warn("[Incident] " + message);
            return;
        }
        main.ShowErrorToast(message, ShownForMs);
        Prefs.Set(key, 1);
        Prefs.Save();
    }

    /// <summary>A number for a text, which is the same in every run and every build.</summary>
    internal static int Hash(string text)
    {
        var (even, odd) = (5381, 5381);
        for (var i = 0; i < text.Length && text[i] != 0; i++)
        {
            if (i % 2 == 0)
                even = unchecked(even * 33) ^ text[i];
            else
                odd = unchecked(odd * 33) ^ text[i];
        }
        return unchecked(even + odd * 1566083941);
    }
}
