namespace KEL.Desktop;

using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Markup.Xaml;
using Avalonia.Threading;
using KEL.Engine;

public partial class App : Application
{
    private PosixSignalRegistration? _end;

    public override void Initialize() => AvaloniaXamlLoader.Load(this);

    public override void OnFrameworkInitializationCompleted()
    {
        if (ApplicationLifetime is IClassicDesktopStyleApplicationLifetime desktop)
        {
            Log.Written += (level, line) => Console.WriteLine($"{level}: {line}");
            Dispatcher.UIThread.UnhandledException += (_, failure) =>
            {
                Log.Error(failure.Exception.ToString());
                failure.Handled = true;
            };
            var window = new MainWindow();
            desktop.MainWindow = window;

            // Ended from outside, such as by the end of the session, the game saves as on closing its window.
            _end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
            {
                signal.Cancel = true;
                Dispatcher.UIThread.Post(window.Close);
            });
        }
        base.OnFrameworkInitializationCompleted();
    }
}
