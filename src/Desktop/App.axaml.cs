namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Markup.Xaml;
using Avalonia.Threading;
using KEL.Engine;

public partial class App : Application
{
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
            desktop.MainWindow = new MainWindow();
        }
        base.OnFrameworkInitializationCompleted();
    }
}
