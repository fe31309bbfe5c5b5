using Avalonia.Layout;
using Avalonia.Threading;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>A page that can't be laid out costs the player that page, not the game.</summary>
public sealed partial class MainWindow
{
    /// <summary>So many times the way back is tried: a page may first ask whether it may go.</summary>
    private const int MostSteps = 4;

    /// <summary>Until a page that was left is out of sight.</summary>
    private static readonly TimeSpan leaving = TimeSpan.FromSeconds(0.5);

    private bool isRecovering;

    /// <param name="fault">Nobody has handled it.</param>
    internal void Recover(Exception fault)
    {
        if (fault.StackTrace?.Contains("Avalonia.Layout.LayoutManager.", StringComparison.Ordinal) != true)
            return;
        Dispatcher.UIThread.Post(() => TryLayOut());
        if (isRecovering)
            return;
        isRecovering = true;
        Dispatcher.UIThread.Post(() => GoOn(GoBack(), MostSteps));
    }

    /// <summary>Home has no way back: what can be seen of it stays.</summary>
    private void GoOn(bool hasLeft, int steps) => DispatcherTimer.RunOnce(() =>
    {
        // What lies above the fault counts as laid out, though it was given up half way.
        foreach (var part in this.GetVisualDescendants().OfType<Layoutable>())
            part.InvalidateMeasure();
        // By now a message may lie above the page: it is for the player to close.
        if (!TryLayOut() && hasLeft && steps > 1)
            GoOn(LeavePage(this), steps - 1);
        else
            isRecovering = false;
    }, leaving);

    /// <summary>After a fault the window waits for ever for its next layout, until one has come to its end. Each trial passes over what has failed before.</summary>
    /// <returns>Whether nothing has failed.</returns>
    private bool TryLayOut()
    {
        for (var trial = 0; trial < 10; trial++)
        {
            try
            {
                UpdateLayout();
                return trial == 0;
            }
            catch (Exception fault)
            {
                Log.Fault("The window can't be laid out", fault);
            }
        }
        return false;
    }
}
