/*
 * Opens two overlays through Shell: the game settings dialog, with a view model built around the
 * main one, and the alerts popup.
 */
namespace KEL;

public partial class XamlManager
{
    public static void ShowGameSettingsDialog() => Shell.Open(main => new GameSettingsDialogViewModel(main));
}

public partial class MainViewModel
{
    public void ShowGameSettingsDialog() => XamlManager.ShowGameSettingsDialog();
}

public partial class UIMaster
{
    public static void ShowPopupAlerts() => Shell.Open<Alerts>();
}
