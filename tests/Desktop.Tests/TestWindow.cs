namespace KEL.Desktop.Tests;

using System.IO.Compression;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Media.Imaging;
using Avalonia.Threading;

/// <summary>Shows a view without a display and keeps a picture of it in artifacts/screens.</summary>
public static class TestWindow
{
    /// <summary>That of a telephone's screen.</summary>
    private const double Density = 1.5;

    public static AppBuilder BuildAvaloniaApp()
    {
        // As in the game: hundreds of windows would leave gigabytes between what is still used.
        Thrift.KeepHeapWhole();
        return AppBuilder.Configure<App>()
            .UseSkia()
            .WithInterFont()
            .WithAllScripts()
            // The tests say when a frame is drawn; more that nobody sees would take most of their time.
            .UseHeadless(new AvaloniaHeadlessPlatformOptions { UseHeadlessDrawing = false, Fps = 1 });
    }

    public static Window Show(object content, double width = 375, double height = 812)
    {
        var window = new Window { Width = width, Height = height, Content = content };
        window.Open();
        return window;
    }

    public static void Open(this Window window)
    {
        Curtain.Hang(window);
        window.SetRenderScaling(Density);
        window.Show();
        Dispatcher.UIThread.RunJobs();
    }

    /// <summary>Writes what the window shows now.</summary>
    public static string Save(this Window window, string name)
    {
        // Another density and back: what the window has kept of itself while nobody looked is drawn anew.
        window.SetRenderScaling(1);
        window.SetRenderScaling(Density);
        Motion.Settle(window);
        Curtain.Lift(window);
        var path = Path.Combine(Directory.CreateDirectory(Path.Combine(Root, "artifacts/screens")).FullName, name + ".png");
        using var frame = window.GetLastRenderedFrame() ?? throw new InvalidOperationException("nothing was drawn");
        frame.Save(path, new PngBitmapEncoderOptions { CompressionLevel = CompressionLevel.Fastest });
        return path;
    }

    public static string Root { get; } = FindRoot(new DirectoryInfo(AppContext.BaseDirectory));

    private static string FindRoot(DirectoryInfo? folder) => folder is null ? "."
        : File.Exists(Path.Combine(folder.FullName, "Backline.slnx")) ? folder.FullName : FindRoot(folder.Parent);
}
