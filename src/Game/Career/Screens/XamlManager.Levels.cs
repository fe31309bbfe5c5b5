/*
 * Shows the stage lists of songwriters and producers as the main view's active dialog. ShowLevels
 * gives each dialog a close action that clears ActiveDialog and then calls SwitchToUGUI.
 */
namespace KEL;

/// <summary>The ladders of the side careers.</summary>
public partial class XamlManager
{
    public static void ShowSongwriterLevelRequirementsDialog() => Open("show songwriter level requirements dialog", main => ShowLevels(main, close => new SongwriterLevelRequirementsDialogViewModel(close)));
    public static void ShowProducerLevelRequirementsDialog() => Open("show producer level requirements dialog", main => ShowLevels(main, close => new ProducerLevelRequirementsDialogViewModel(close)));

    private static void ShowLevels(MainViewModel main, Func<Action, CareerLevelsDialogViewModel> create) => main.ActiveDialog = create(() =>
    {
        main.ActiveDialog = null;
        SwitchToUGUI();
    });
}
