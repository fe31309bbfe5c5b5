/*
 * Opens both settings dialogs through Shell, whose callback supplies what their view models need.
 */
namespace KEL;

public partial class XamlManager
{
    public static void ShowGameSettingsDialog() => Shell.Open(main => new GameSettingsDialogViewModel(main));
    public static void ShowAdvancedSettingsDialog() => Shell.Open(main => new AdvancedSettingsDialogViewModel(main));
}
