namespace KEL;

public partial class MainViewModel
{
    /// <summary>What a dialog's kind needs when it leaves the slot.</summary>
    private void LeaveDialog(ViewModelBase? previous)
    {
        if (previous is LyricsViewModel editor) editor.ShutdownStudio();
        if (previous is EventCardDialogViewModel) XamlManager.SetCharacterRenderTextureCameraOwner("EventCardDialog", false);
    }
}
