/*
 * Starts the desktop app and turns its end into an exit code: the lifetime's own result, or 1
 * after an exception, which NoWindow reports. Main stays in StartWithClassicDesktopLifetime until
 * the app shuts down, and only then closes ToonStage.
 */
using Avalonia;

namespace KEL.Desktop;

internal static class Program
{
    /// <summary>
    /// On Windows the clipboard, drag and drop and file dialogs need a single-threaded apartment.
    /// </summary>
    [STAThread]
    public static int Main(string[] args)
    {
        MemoryCleaner.KeepHeapWhole();
        try
        {
            var result = BuildAvaloniaApp().StartWithClassicDesktopLifetime(args);
            ToonStage.Close();
            return result;
        }
        catch (Exception failure)
        {
            NoWindow.Tell(failure);
            return 1;
        }
    }

    /// <summary>Without a graphics card the window draws itself at once, instead of trying out drivers first.</summary>
    private static readonly X11RenderingMode[] rendering =
        Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl") ? [X11RenderingMode.Glx, X11RenderingMode.Software] : [X11RenderingMode.Software];

    /// <summary>
    /// Avalonia's design tools look for this method by name and call it without Main.
    /// </summary>
    public static AppBuilder BuildAvaloniaApp() => AppBuilder.Configure<App>()
        .UsePlatformDetect()
        .WithInterFont()
        .WithAllScripts()
        .With(new X11PlatformOptions { RenderingMode = rendering, OverlayPopups = true, UseRetainedFramebuffer = true })
        .With(new Win32PlatformOptions { OverlayPopups = true })
        .With(new AvaloniaNativePlatformOptions { OverlayPopups = true });
}
