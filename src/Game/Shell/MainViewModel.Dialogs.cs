/*
 * Builds the dialogs that ask the player something and routes the answers to callbacks. The
 * confirmation and the acknowledgement go through ShowDialogQueued, while the Direct variant and
 * the two input dialogs open at once. The view models built here pass through Ask, which ties both
 * answers to one Close and opens the dialog; confirmations go to Shell.Question instead.
 */
namespace KEL;

/// <summary>One method for each dialog. Queued ones wait for those before them; direct ones lie over them.</summary>
public partial class MainViewModel
{
    public void ShowConfirmationDialog(string title, string message, string confirmText,
        string cancelText, string confirmColor, Action? onConfirm, Action? onCancel) =>
        ShowDialogQueued(() => ShowConfirmationDialogDirect(title, message, confirmText, cancelText, confirmColor, onConfirm, onCancel), "ConfirmationDialog");

    /// <summary>
    /// The colour serves only to tell whether a yes is a loss: Tone.Danger marks one, and other
    /// values change nothing.
    /// </summary>
    public void ShowConfirmationDialogDirect(string title, string message, string confirmText,
        string cancelText, string confirmColor, Action? onConfirm, Action? onCancel) =>
        Shell.Question(title, message, confirmText, cancelText, onConfirm, onCancel, isLoss: confirmColor == Tone.Danger);

    /// <summary>A message with one button.</summary>
    public void ShowAcknowledgementDialog(string title, string message, string? confirmText, Action? onAcknowledged) => ShowDialogQueued(() =>
    {
        var dialog = new ConfirmationDialogViewModel
        {
            Title = title, Message = message, ConfirmText = string.IsNullOrEmpty(confirmText) ? "OK" : confirmText, CancelVisibility = Visibility.Collapsed
        };
        Ask(dialog, onAcknowledged, null);
    }, "AcknowledgementDialog");

    public void ShowQuoteInputDialog(string title, string message, string confirmText, string cancelText, string confirmColor, Action<string>? onConfirm)
    {
        Log.Info($"Creating quote input dialog with title: {title}, message: {message}");
        var dialog = new QuoteInputDialogViewModel
        {
            Title = title, Message = message, ConfirmText = confirmText, CancelText = cancelText, ConfirmColor = confirmColor
        };
        // Reads InputText when the player confirms, not when the dialog opens, and passes it on
        // untrimmed, so it may be blank.
        Ask(dialog, () => onConfirm?.Invoke(dialog.InputText), null);
    }

    /// <param name="onSkip">Also runs when the new name is blank.</param>
    public void ShowRenameInputDialog(string title, string message, string? currentName, Action<string>? onConfirm, Action? onSkip)
    {
        Log.Info("[MainViewModel] Showing rename dialog: " + title);
        var dialog = new RenameInputDialogViewModel { Title = title, Message = message, InputText = currentName ?? "" };
        Ask(dialog, Rename, onSkip);

        void Rename()
        {
            // A typed " Neon " reaches onConfirm as "Neon", while spaces alone trim to nothing and
            // take the skip path.
            var name = dialog.InputText.Trim();
            if (name == "")
                onSkip?.Invoke();
            else
                onConfirm?.Invoke(name);
        }
    }

    /// <summary>The first answer counts. What it opens stays.</summary>
    private static void Ask(QuestionDialogViewModel dialog, Action? onConfirm, Action? onCancel)
    {
        // An impatient hand presses a second time before the question lies over the button.
        if (XamlManager.MainViewModel?.ActiveDialog is QuestionDialogViewModel { IsAnswered: false } asked && asked.Asks(dialog))
            return;
        dialog.Confirmed += (_, _) => Close(onConfirm);
        dialog.Cancelled += (_, _) => Close(onCancel);
        Shell.Open(dialog);

        void Close(Action? answer)
        {
            if (dialog.IsAnswered)
                return;
            // Set before the callback runs, so a further answer raised during it returns at the
            // check above.
            dialog.IsAnswered = true;
            try
            {
                answer?.Invoke();
            }
            finally
            {
                // Stands in the finally block so that the dialog is left even when the callback
                // throws.
                Shell.Leave(dialog);
            }
        }
    }
}
