using System.Collections;

namespace KEL;

/// <summary>
/// What is open in the markup layer. Everything opened lies over what was in front; only the topmost screen is shown,
/// and the topmost dialog over it. Setting one of the two slots closes all that was open there.
/// </summary>
public partial class MainViewModel
{
    private sealed class Opened(ViewModelBase view, bool isDialog)
    {
        public ViewModelBase View => view;
        public bool IsDialog => isDialog;

        /// <summary>Popups that lay above this layer, and wait below it now.</summary>
        public List<UiPopup> Covered { get; init; } = [];
    }

    private Opened[] open = [];
    private ViewModelBase? currentScreen;
    private ViewModelBase? activeDialog;
    private int popupsAbove;

    public ViewModelBase? CurrentScreen
    {
        get => currentScreen;
        set
        {
            if (value != currentScreen)
                Show(value is null ? [] : [new Opened(value, false)]);
        }
    }

    public ViewModelBase? ActiveDialog
    {
        get => activeDialog;
        set
        {
            if (value == activeDialog)
                return;
            var below = open[..(Array.FindLastIndex(open, entry => !entry.IsDialog) + 1)];
            Show(value is null ? below : [.. below, new Opened(value, true)]);
        }
    }

    /// <summary>The screen in front wants no dialog over it.</summary>
    private bool IsStageOpen => CurrentScreen is IStage;

    private bool IsSlotTaken => ActiveDialog is not null || IsStageOpen;

    internal void Open(ViewModelBase view)
    {
        var covered = Popups.Open.Where(popup => popup is { AboveMarkup: true, IsHighest: false }).ToList();
        foreach (var popup in covered)
            popup.AboveMarkup = false;
        Show([.. open, new Opened(view, view is IDialog) { Covered = covered }]);
    }

    internal void Leave(ViewModelBase view)
    {
        if (Array.Find(open, entry => entry.View == view) is not { } left)
            return;
        Show([.. open.Where(entry => entry != left)]);
        var letsDialogsIn = ActiveDialog is null && (left.IsDialog || view is IStage);
        if (!letsDialogsIn || NotifyDialogClosed())
            GoHome();
        view.TellClosed();
    }

    /// <summary>Closes all that lies over a screen that is open already.</summary>
    /// <returns>None when none of its kind is open.</returns>
    internal TScreen? ReturnTo<TScreen>() where TScreen : ViewModelBase
    {
        var index = Array.FindLastIndex(open, entry => entry.View is TScreen);
        if (index < 0)
            return null;
        Show(open[..(index + 1)]);
        return (TScreen)open[^1].View;
    }

    /// <summary>The last popup above this layer has gone.</summary>
    internal void NoticePopups()
    {
        var (before, now) = (popupsAbove, Popups.Open.Count(popup => popup.AboveMarkup));
        popupsAbove = now;
        if (now == 0 && before > 0 && open is [.., var front])
            front.View.ComeBack();
    }

    /// <summary>Whatever is open has done its work.</summary>
    internal void CloseAll()
    {
        ActiveDialog = null;
        Show([]);
    }

    /// <summary>An empty layer doesn't stay in front, and the days go on.</summary>
    private void GoHome()
    {
        if (open.Length == 0 && !HasQueuedDialogs && !IsAnswerDialogVisible)
            XamlManager.SwitchToUGUI();
        Shell.GoOn();
    }

    private void Show(Opened[] now)
    {
        var before = open;
        open = now;
        // A question over a full page leaves that page in sight.
        ShowScreen(now.LastOrDefault(entry => !entry.IsDialog || entry.View is IFullScreenDialog && entry != now[^1])?.View);
        ShowDialog(now is [.., { IsDialog: true } top] ? top.View : null);
        foreach (var gone in before.Except(now))
        {
            // Popups come up again, or wait for what was opened later.
            var later = before.SkipWhile(entry => entry != gone).FirstOrDefault(now.Contains);
            if (later is not null)
            {
                later.Covered.AddRange(gone.Covered);
            }
            else
            {
                foreach (var popup in gone.Covered)
                    popup.AboveMarkup = true;
            }

            XamlRoutineRunner.Start(Dispose(gone.View));
        }
        if (!IsSlotTaken && before.Except(now).Any(gone => gone.IsDialog || gone.View is IStage))
            XamlRoutineRunner.Start(GoOnAfterDialog(closedDialogs));
        if (now is [.., var front] && before.Contains(front) && before[^1] != front)
            front.View.ComeBack();
    }

    private void ShowScreen(ViewModelBase? screen)
    {
        if (screen == currentScreen)
            return;
        currentScreen = screen;
        Log.Info("CurrentScreen set to: " + (NameOf(screen) ?? "null"));
        OnPropertyChanged(nameof(CurrentScreen));
        ClearToast();
    }

    private void ShowDialog(ViewModelBase? dialog)
    {
        if (dialog == activeDialog)
            return;
        var previous = activeDialog;
        Log.Info($"Setting ActiveDialog from {NameOf(previous) ?? "null"} to {NameOf(dialog) ?? "null"}");
        previous?.LeaveSlot();
        activeDialog = dialog;
        BeginPropertyChanges();
        foreach (var name in (string[])[nameof(ActiveDialog), nameof(IsDialogVisible)])
            OnPropertyChanged(name);
        EndPropertyChanges();
    }

    /// <summary>Disposes a screen a little later: its view may still be moving out.</summary>
    private static IEnumerator Dispose(ViewModelBase gone)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        Loop.Call(() => gone.Dispose(), $"[MainViewModel] Error disposing {NameOf(gone)}");
    }
}

/// <summary>Lies over the screen in front, where others take its place.</summary>
public interface IDialog;

/// <summary>A dialog that fills the whole screen.</summary>
public interface IFullScreenDialog : IDialog;

/// <summary>A screen that dialogs wait for: a live show, a festival's day.</summary>
public interface IStage;
