/*
 * Leads to the event trigger, the band editor and the review prompt. Both pages are created anew
 * at each opening, so the editor starts from the current figures; the prompt is shown by the main
 * view model that the constructor receives.
 */
namespace KEL;

/// <summary>Where developers play any story, and make the band what they need.</summary>
public sealed class DevPanelViewModel : ViewModelBase
{
    public DevPanelViewModel(MainViewModel main)
    {
        OpenEventTriggerCommand = new DelegateCommand(() => Shell.Open(new DevInternalEventTriggerViewModel()));
        OpenBandEditorCommand = new DelegateCommand(() => Shell.Open(new DevInternalPlayerBandEditorViewModel()));
        PreviewAndroidReviewPromptCommand = new DelegateCommand(main.ShowAndroidReviewPromptDialog);
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public DelegateCommand OpenEventTriggerCommand { get; }
    public DelegateCommand OpenBandEditorCommand { get; }
    public DelegateCommand PreviewAndroidReviewPromptCommand { get; }
    public DelegateCommand GoBackCommand { get; }
}
