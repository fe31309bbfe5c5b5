/*
 * Starts the desktop program and ties its failures and its ending to the log and the window. Once
 * the framework is ready, the handlers for failures are set before the first window is made, so
 * that errors from its construction on can be logged. DataFolder.Claim then decides between the
 * game's window and one that shows the refusal.
 */
using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Markup.Xaml;
using Avalonia.Threading;
using KEL.Engine;

namespace KEL.Desktop;

public partial class App : Application
{
    private static readonly PosixSignal[] ends = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];

    /// <summary>
    /// Held in a field because a registration that is garbage collected stops listening for its
    /// signal.
    /// </summary>
    private PosixSignalRegistration[] endings = [];

    public override void Initialize() => AvaloniaXamlLoader.Load(this);

    public override void OnFrameworkInitializationCompleted()
    {
        if (ApplicationLifetime is IClassicDesktopStyleApplicationLifetime desktop)
        {
            Log.Written += (level, line) => Console.WriteLine($"{level}: {line} ({Log.Writer})");
            Dispatcher.UIThread.UnhandledException += (_, failure) =>
            {
                Log.Fault("The window failed", failure.Exception);
                // Marking the failure as handled keeps the program running; Recover is then called
                // only if the game's window is the main one.
                failure.Handled = true;
                (desktop.MainWindow as MainWindow)?.Recover(failure.Exception);
            };
            TaskScheduler.UnobservedTaskException += (_, failure) => Log.Fault("A task failed", failure.Exception);
            AppDomain.CurrentDomain.UnhandledException += (_, failure) => Log.Fault("The program ends", (Exception)failure.ExceptionObject);
            Window window = DataFolder.Claim() is { } refusal ? new RefusalWindow(refusal) : new MainWindow();
            desktop.MainWindow = window;

            // Ended from outside, such as by the end of the session or by Ctrl+C, the game saves as on closing its window.
            endings = [.. ends.Select(end => PosixSignalRegistration.Create(end, signal =>
            {
                // Cancelling the default action keeps the process alive long enough for the window
                // to close in the normal way.
                signal.Cancel = true;
                // Signal handlers run on another thread, and a window may only be touched on the
                // UI thread.
                Dispatcher.UIThread.Post(window.Close);
            }))];
            DisplayLoss.Watch();
        }
        base.OnFrameworkInitializationCompleted();
    }
}
