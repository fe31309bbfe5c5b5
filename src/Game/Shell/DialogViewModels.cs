/*
 * Holds the texts and the outcome of dialogs that ask the player something. The two commands lead
 * to OnConfirmed and OnCancelled, which write a log line and then raise the matching event.
 * Derived dialogs add their input and may replace the log lines. Nothing here closes the dialog;
 * that is left to the handlers.
 */
namespace KEL;

/// <summary>What these dialogs have in common: texts and two outcomes. The opener closes them.</summary>
public abstract class QuestionDialogViewModel : ViewModelBase, IDialog
{
    protected QuestionDialogViewModel()
    {
        ConfirmCommand = new DelegateCommand(OnConfirmed);
        CancelCommand = new DelegateCommand(OnCancelled);
    }

    /// <summary>
    /// Raised with empty arguments, so a handler reads typed text from the sender's InputText.
    /// </summary>
    public event EventHandler? Confirmed;
    public event EventHandler? Cancelled;

    public string? Title { get; set => SetProperty(ref field, value); }
    public string? Message { get; set => SetProperty(ref field, value); }
    public string ConfirmText { get; set => SetProperty(ref field, value); } = "Confirm";
    public string CancelText { get; set => SetProperty(ref field, value); } = "Cancel";
    public string ConfirmColor { get; set => SetProperty(ref field, value); } = Tone.Good;

    public DelegateCommand ConfirmCommand { get; }
    public DelegateCommand CancelCommand { get; }
    /// <summary>
    /// Set from outside: raising either event leaves it as it is.
    /// </summary>
    internal bool IsAnswered { get; set; }

    /// <summary>Whether both are the same question.</summary>
    internal bool Asks(QuestionDialogViewModel other) => (GetType(), Title, Message) == (other.GetType(), other.Title, other.Message);

    protected virtual string ConfirmedLine => "OnConfirmed";
    protected virtual string CancelledLine => "OnCancelled";

    private void OnConfirmed()
    {
        // Logged before the handlers run, so the line is there even if one of them throws.
        Log.Info(ConfirmedLine);
        Confirmed?.Invoke(this, EventArgs.Empty);
    }

    private void OnCancelled()
    {
        Log.Info(CancelledLine);
        Cancelled?.Invoke(this, EventArgs.Empty);
    }
}

public class ConfirmationDialogViewModel : QuestionDialogViewModel
{
    public Visibility CancelVisibility { get; set => SetProperty(ref field, value); } = Visibility.Visible;
}

public class QuoteInputDialogViewModel : QuestionDialogViewModel
{
    public string InputText { get; set => SetProperty(ref field, value); } = "";
}

public class RenameInputDialogViewModel : QuestionDialogViewModel
{
    /// <summary>
    /// Runs after the base constructor and replaces the general defaults, such as "Confirm" and the
    /// good tone, with its own.
    /// </summary>
    public RenameInputDialogViewModel()
    {
        Title = "Rename";
        Message = "Enter a new name.";
        ConfirmText = "Rename";
        CancelText = "Skip";
        ConfirmColor = Tone.Plain;
    }

    public string InputText { get; set => SetProperty(ref field, value); } = "";
    public string Placeholder { get; set => SetProperty(ref field, value); } = "";
    public int MaxLength { get; set => SetProperty(ref field, value); } = 60;

    /// <summary>
    /// Built anew at each confirmation, so it holds the text as it is at that moment.
    /// </summary>
    protected override string ConfirmedLine => "[RenameInputDialog] Confirmed with text: " + InputText;
    protected override string CancelledLine => "[RenameInputDialog] Cancelled";
}
