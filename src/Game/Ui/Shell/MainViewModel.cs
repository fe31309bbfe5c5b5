/*
 * Holds the slots CurrentScreen and ActiveDialog; the navigation methods fill the first by
 * assigning a new view model. The dialog, loading and toast methods have empty bodies:
 * ShowDialogQueued doesn't touch the action it gets, and NotifyDialogClosed answers true whatever
 * the state.
 */
namespace KEL;

/// <summary>The root view model: the current screen, the one dialog with its queue, and the toast.</summary>
public partial class MainViewModel : ViewModelBase
{
    [Later] public ViewModelBase? CurrentScreen { get; set; }
    [Later] public ViewModelBase? ActiveDialog { get; set; }

    [Later] public void HideDialog() { }
    [Later] public bool NotifyDialogClosed() => true;
    [Later] public void ShowDialogQueued(Action showDialogAction, string dialogName) { }
    [Later] public void SetLoading(bool isLoading) { }
    [Later] public void ShowToast(string message, string icon, string color, int durationMs) { }
    [Later] public void ShowErrorToast(string message, int durationMs) { }
    [Later] public void ShowSuccessToast(string message, int durationMs) { }
    [Later] public void ShowInfoToast(string message, int durationMs) { }
    [Later] public void ShowAnswerDialog(string title, string message) { }
}
