using System.ComponentModel;

namespace KEL;

public partial class MainViewModel
{
    public bool IsWorkRequestInputVisible => ActiveDialog is EventCardDialogViewModel { IsWorkRequestInputVisible: true };

    /// <summary>What a dialog's kind needs when it leaves the slot.</summary>
    private void LeaveDialog(ViewModelBase? previous)
    {
        if (previous is LyricsViewModel editor) editor.ShutdownStudio();
        if (previous is not EventCardDialogViewModel card) return;
        card.PropertyChanged -= OnEventDialogPropertyChanged;
        XamlManager.SetCharacterRenderTextureCameraOwner("EventCardDialog", false);
    }

    /// <summary>What a dialog's kind needs when it takes the slot.</summary>
    private void EnterDialog(ViewModelBase? dialog)
    {
        if (dialog is EventCardDialogViewModel card) card.PropertyChanged += OnEventDialogPropertyChanged;
    }

    private void OnEventDialogPropertyChanged(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName == nameof(IsWorkRequestInputVisible)) OnPropertyChanged(nameof(IsWorkRequestInputVisible));
    }
}
