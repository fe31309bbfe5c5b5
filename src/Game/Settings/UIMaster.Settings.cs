namespace KEL;

public partial class UIMaster
{
    public static void ShowPopupAlerts() => Shell.Open<Alerts>();
    public static void ShowAbout() => Shell.Open<About>();
    public static void ShowAdvancedSettings() => XamlManager.ShowAdvancedSettingsDialog();

    /// <summary>For Escape, which may mean that one is done: what isn't saved yet isn't dropped without a question.</summary>
    internal static void LeaveSettings(bool areChanged, Action leave)
    {
        if (areChanged)
            Shell.Question("Leave the settings?", "Your changes aren't saved yet.", "Leave", "Stay", leave, isLoss: true);
        else
            leave();
    }
}
