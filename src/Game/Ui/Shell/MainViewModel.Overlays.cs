namespace KEL;

public partial class MainViewModel
{
    /// <summary>Go back to the legacy layer when the dialog queue runs dry.</summary>
    private bool _songCreditReturnToUGUI;

    /// <summary>An overlay that makes other dialogs wait, as an active dialog does.</summary>
    private bool IsOverlayOpen => false;

    public bool IsWorkRequestInputVisible => false;

    /// <summary>What a dialog's kind needs when it leaves the slot.</summary>
    private void LeaveDialog(ViewModelBase? previous, ViewModelBase? next) { }

    /// <summary>What a dialog's kind needs when it takes the slot.</summary>
    private void EnterDialog(ViewModelBase? dialog) { }
}
