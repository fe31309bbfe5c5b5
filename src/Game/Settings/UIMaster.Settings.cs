namespace KEL;

public partial class UIMaster
{
    public static void ShowPopupAlerts() => Shell.Open<Alerts>();
    public static void ShowAbout() => Shell.Open<About>();
    public static void ShowAdvancedSettings() => XamlManager.ShowAdvancedSettingsDialog();
}
