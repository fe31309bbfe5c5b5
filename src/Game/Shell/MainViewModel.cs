using System.Collections;

namespace KEL;

/// <summary>
/// The root view model: the current screen, the one dialog with the queue of those waiting for it, the answer
/// dialog and the toast (MainViewModel.Toasts.cs). The methods that fill the slots stand in files of their own.
/// </summary>
public partial class MainViewModel : ViewModelBase
{
    private readonly Queue<Action> dialogQueue = new();
    private ViewModelBase? currentScreen;
    private ViewModelBase? activeDialog;
    private ViewModelBase? storedCurrentScreen;
    private string currentPage = "Start";
    private bool isDialogActive;
    private int closedDialogs;

    public MainViewModel()
    {
        Log.Info("MainViewModel instance created: " + GetHashCode());
        HideToastCommand = new DelegateCommand(HideToast);
        CloseAnswerDialogCommand = new DelegateCommand(CloseAnswerDialog);
        Log.Info("[MainViewModel] Fresh start, using StartViewModel");
    }

    public ViewModelBase? CurrentScreen
    {
        get => currentScreen;
        set
        {
            if (ReferenceEquals(value, currentScreen)) return;
            var previous = currentScreen;
            currentScreen = value;
            currentPage = NameOf(value) ?? "None";
            Log.Info("CurrentScreen set to: " + (NameOf(value) ?? "null"));
            BeginPropertyChanges();
            OnPropertyChanged();
            EndPropertyChanges();
            HideDialog();
            ClearToast();
            if (previous != null && previous != storedCurrentScreen) DisposeLater(previous);
        }
    }

    public ViewModelBase? ActiveDialog
    {
        get => activeDialog;
        set
        {
            if (ReferenceEquals(value, activeDialog)) return;
            var previous = activeDialog;
            Log.Info($"Setting ActiveDialog from {NameOf(previous) ?? "null"} to {NameOf(value) ?? "null"}");
            LeaveDialog(previous, value);
            activeDialog = value;
            EnterDialog(value);
            BeginPropertyChanges();
            OnPropertyChanged();
            OnPropertyChanged(nameof(IsDialogVisible));
            OnPropertyChanged(nameof(IsFullScreenDialog));
            OnPropertyChanged(nameof(IsWorkRequestInputVisible));
            EndPropertyChanges();
            Log.Info($"ActiveDialog set. IsDialogVisible: {IsDialogVisible}, IsWorkRequestInputVisible: {IsWorkRequestInputVisible}");
            if (previous != null) DisposeDialog(previous);
            if (value is null) (CurrentScreen as ActivitiesViewModel)?.NoticeChanges();
            if (value is null) XamlRoutineRunner.Start(GoOnAfterDialog(closedDialogs));
        }
    }

    public bool IsDialogVisible => ActiveDialog != null;
    public bool IsFullScreenDialog => ActiveDialog is IFullScreenDialog;
    public bool HasQueuedDialogs => isDialogActive || dialogQueue.Count > 0;
    public bool IsLoadingIndicatorVisible { get; private set => SetProperty(ref field, value); }
    public bool IsGameTransitionOverlayVisible { get; set => SetProperty(ref field, value); }
    public bool IsAnswerDialogVisible { get; private set => SetProperty(ref field, value); }
    public string? AnswerDialogTitle { get; private set => SetProperty(ref field, value); }
    public string? AnswerDialogMessage { get; private set => SetProperty(ref field, value); }
    public DelegateCommand CloseAnswerDialogCommand { get; }

    public void SetLoading(bool isLoading) => IsLoadingIndicatorVisible = isLoading;

    public void HideDialog()
    {
        Log.Info("[MainViewModel] HideDialog called");
        try
        {
            if (dialogQueue.Count == 0) songCreditReturnToUGUI = false;
            ActiveDialog = null;
            Log.Info("[MainViewModel] Dialog hidden and screen restored");
        }
        catch (Exception e)
        {
            Log.Error("[MainViewModel] Error in HideDialog: " + e.Message);
            ActiveDialog = null;
        }
    }

    /// <summary>Shows a dialog at once, or after those that came before it have reported their close.</summary>
    public void ShowDialogQueued(Action showDialogAction, string dialogName)
    {
        if (isDialogActive || ActiveDialog != null || IsOverlayOpen)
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
            XamlRoutineRunner.Start(ShowNextDialogRoutine(next));
            return false;
        }
        if (songCreditReturnToUGUI)
        {
            songCreditReturnToUGUI = false;
            XamlManager.SwitchToUGUI();
        }
        return true;
    }

    /// <summary>Puts the current screen aside, so that a dialog can be shown over an empty main area.</summary>
    public void ClearScreenForDialog()
    {
        if (CurrentScreen is null) return;
        Log.Info($"[MainViewModel] Clearing CurrentScreen ({NameOf(CurrentScreen)}) for dialog");
        PutScreenAside();
    }

    public void ClearStoredScreen()
    {
        if (storedCurrentScreen is null) return;
        Log.Info("[MainViewModel] Clearing stored screen: " + NameOf(storedCurrentScreen));
        DropStoredScreen();
    }

    public void ShowAnswerDialog(string title, string message)
    {
        AnswerDialogTitle = title;
        AnswerDialogMessage = message;
        IsAnswerDialogVisible = true;
        Log.Info($"[AnswerDialog] Showing: {title} - {message}");
    }

    /// <summary>A career ends: its dialogs and toasts must not appear in the next one.</summary>
    public void LeaveCareer()
    {
        dialogQueue.Clear();
        isDialogActive = false;
        songCreditReturnToUGUI = false;
        ClearDeferredToasts();
        ClearToast();
        ClearStoredScreen();
        IsAnswerDialogVisible = false;
        ActiveDialog = null;
        CurrentScreen = null;
    }

    private void PutScreenAside()
    {
        if (CurrentScreen is not { } screen) return;
        if (storedCurrentScreen != screen) DropStoredScreen();
        storedCurrentScreen = screen;
        CurrentScreen = null;
    }

    private void RestoreStoredScreen()
    {
        if (storedCurrentScreen is not { } screen) return;
        CurrentScreen = screen;
        storedCurrentScreen = null;
    }

    private void DropStoredScreen()
    {
        var screen = storedCurrentScreen;
        storedCurrentScreen = null;
        if (screen != null && screen != CurrentScreen) DisposeLater(screen);
    }

    private void CloseAnswerDialog()
    {
        IsAnswerDialogVisible = false;
        Log.Info("[AnswerDialog] Closed");
        if (CurrentScreen is not IStaysAfterAnswer) XamlManager.SmartUITransition(XamlManager.UIMode.UGUI, "AnswerDialog-Close");
        UIMaster.ResumeGame();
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
        if (ActiveDialog is not null || IsOverlayOpen) yield break;
        if (HasQueuedDialogs && closedDialogs == this.closedDialogs) NotifyDialogClosed();
        if (XamlManager.CurrentMode == XamlManager.UIMode.Xaml && CurrentScreen is null && !HasQueuedDialogs && !IsAnswerDialogVisible)
            XamlManager.SmartUITransition(XamlManager.UIMode.UGUI, "DialogClosed");
    }

    /// <summary>A dialog that can't be built must not block those behind it.</summary>
    private void RunDialogAction(Action action)
    {
        isDialogActive = true;
        var closed = closedDialogs;
        try
        {
            action();
            if (ActiveDialog is null && !IsOverlayOpen && closed == closedDialogs && NotifyDialogClosed() && CurrentScreen is null) LeaveEmptyLayer();
        }
        catch (Exception e)
        {
            Log.Error("[DialogQueue] Dialog could not be shown: " + e);
            ActiveDialog = null;
            NotifyDialogClosed();
        }
    }

    /// <summary>The last dialog of the queue had nothing to show.</summary>
    private static void LeaveEmptyLayer()
    {
        XamlManager.SwitchToUGUI();
        UIMaster.ResumeGame();
    }

    private static void DisposeLater(ViewModelBase screen)
    {
        Log.Info("Scheduling delayed disposal of previous screen: " + NameOf(screen));
        XamlRoutineRunner.Start(DelayedScreenDisposal(screen));
    }

    private static IEnumerator DelayedScreenDisposal(ViewModelBase screen)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        yield return Wait.Seconds(0.1f);
        Log.Info("[MainViewModel] 🗑️ Safely disposing screen after delay: " + NameOf(screen));
        try
        {
            screen.Dispose();
            Log.Info("[MainViewModel] ✅ Screen disposal completed: " + NameOf(screen));
        }
        catch (Exception e)
        {
            Log.Error("[MainViewModel] 💥 Error during delayed screen disposal: " + e.Message);
            Log.Error("[MainViewModel] 💥 Stack trace: " + e.StackTrace);
        }
    }

    private static void DisposeDialog(ViewModelBase dialog)
    {
        try
        {
            dialog.Dispose();
        }
        catch (Exception e)
        {
            Log.Error($"Error disposing previous dialog {NameOf(dialog)}: {e.Message}");
        }
    }

    private static string? NameOf(ViewModelBase? viewModel) => viewModel?.GetType().Name;
}

/// <summary>A dialog that fills the whole screen.</summary>
public interface IFullScreenDialog;

/// <summary>A screen that stays in front when an answer dialog above it closes.</summary>
public interface IStaysAfterAnswer;
