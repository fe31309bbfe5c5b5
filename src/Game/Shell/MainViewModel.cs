using System.Collections;

namespace KEL;

/// <summary>
/// The root view model: what is open (MainViewModel.Open.cs), the queue of dialogs that wait, the answer dialog and the
/// toast (MainViewModel.Toasts.cs).
/// </summary>
public partial class MainViewModel : ViewModelBase
{
    private readonly Queue<Action> dialogQueue = new();
    private bool isDialogActive;
    private int closedDialogs;
    private Routine? nextDialog;

    public MainViewModel()
    {
        Log.Info("MainViewModel instance created: " + GetHashCode());
        HideToastCommand = new DelegateCommand(HideToast);
        CloseAnswerDialogCommand = new DelegateCommand(CloseAnswerDialog);
    }

    public bool IsDialogVisible => ActiveDialog != null;
    public bool HasQueuedDialogs => isDialogActive || dialogQueue.Count > 0;

    /// <summary>A dialog or a popup lies over the screen in front, or a dialog waits; or that screen wants no dialog over it.</summary>
    public bool IsOverlayOpen => IsDialogVisible || HasQueuedDialogs || IsAnswerDialogVisible || IsStageOpen || Popups.Open.Count > 0;

    public bool IsLoadingIndicatorVisible { get; private set => SetProperty(ref field, value); }
    public bool IsGameTransitionOverlayVisible { get; set => SetProperty(ref field, value); }
    public bool IsAnswerDialogVisible { get; private set => SetProperty(ref field, value); }
    public string? AnswerDialogTitle { get; private set => SetProperty(ref field, value); }
    public string? AnswerDialogMessage { get; private set => SetProperty(ref field, value); }
    public DelegateCommand CloseAnswerDialogCommand { get; }

    public void SetLoading(bool isLoading) => IsLoadingIndicatorVisible = isLoading;

    /// <summary>Shows a dialog at once, or after those that came before it have reported their close.</summary>
    public void ShowDialogQueued(Action showDialogAction, string dialogName)
    {
        if (isDialogActive || IsSlotTaken)
        {
            Log.Info("[DialogQueue] Dialog is active, queuing: " + dialogName);
            dialogQueue.Enqueue(showDialogAction);
            return;
        }
        Log.Info("[DialogQueue] Showing immediately: " + dialogName);
        RunDialogAction(showDialogAction);
    }

    /// <summary>Reports a closed dialog; true when no queued dialog followed.</summary>
    public bool NotifyDialogClosed()
    {
        Log.Info($"[DialogQueue] Dialog closed. Queue count: {dialogQueue.Count}");
        isDialogActive = false;
        closedDialogs++;
        if (dialogQueue.TryDequeue(out var next))
        {
            Log.Info($"[DialogQueue] Processing next queued dialog. Remaining: {dialogQueue.Count}");
            // The slot is taken from now on, or somebody could step in during the frame until it opens.
            isDialogActive = true;
            nextDialog = XamlRoutineRunner.Start(ShowNextDialogRoutine(next));
            return false;
        }
        return true;
    }

    public void ShowAnswerDialog(string title, string message)
    {
        KELSoundManager.Instance?.PlayOpening();
        AnswerDialogTitle = title;
        AnswerDialogMessage = message;
        IsAnswerDialogVisible = true;
        XamlManager.SwitchToXaml();
        Log.Info($"[AnswerDialog] Showing: {title} - {message}");
    }

    /// <summary>A career ends: its dialogs and toasts must not appear in the next one.</summary>
    public void LeaveCareer()
    {
        dialogQueue.Clear();
        nextDialog?.Stop();
        isDialogActive = false;
        ClearDeferredToasts();
        ClearToast();
        IsAnswerDialogVisible = false;
        CloseAll();
    }

    private void CloseAnswerDialog()
    {
        KELSoundManager.Instance?.PlayClosing();
        IsAnswerDialogVisible = false;
        Log.Info("[AnswerDialog] Closed");
        GoHome();
    }

    private IEnumerator ShowNextDialogRoutine(Action action)
    {
        yield return null;
        XamlManager.SwitchToXaml();
        RunDialogAction(action);
    }

    /// <summary>However a dialog went, those behind it follow, and an empty layer doesn't stay in front.</summary>
    private IEnumerator GoOnAfterDialog(int closedDialogs)
    {
        yield return null;
        if (IsSlotTaken || closedDialogs != this.closedDialogs)
            yield break;
        if (!HasQueuedDialogs || NotifyDialogClosed())
            GoHome();
    }

    /// <summary>A dialog that can't be built must not block those behind it.</summary>
    private void RunDialogAction(Action action)
    {
        isDialogActive = true;
        var (before, closed) = (open, closedDialogs);
        try
        {
            action();
            if (!IsSlotTaken && closed == closedDialogs && NotifyDialogClosed())
                GoHome();
        }
        catch (Exception e)
        {
            Log.Fault("[DialogQueue] Dialog could not be shown", e);
            Show(before);
            NotifyDialogClosed();
        }
    }

    private static string? NameOf(ViewModelBase? viewModel) => viewModel?.GetType().Name;
}
