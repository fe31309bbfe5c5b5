namespace KEL;

public partial class XamlManager
{
    public static void ShowGameSettingsDialog() => Shell.Open(main => new GameSettingsDialogViewModel(main));
    public static void ShowAdvancedSettingsDialog() => Shell.Open(main => new AdvancedSettingsDialogViewModel(main));
}

public partial class UIMaster
{
    public static void ShowPopupAlerts() => Shell.Open<Alerts>();
    public static void ShowAbout() => Shell.Open<About>();
    public static void ShowAdvancedSettings() => XamlManager.ShowAdvancedSettingsDialog();
}
