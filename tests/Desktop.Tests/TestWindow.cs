using System.IO.Compression;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

/// <summary>Shows a view without a display and keeps a picture of it in artifacts/screens.</summary>
public static class TestWindow
{
    /// <summary>That of a telephone's screen.</summary>
    private const double Density = 1.5;

    private static readonly string wanted = Environment.GetEnvironmentVariable("PICTURES") ?? "";

    /// <summary>How sharply pictures are drawn that nobody looks at: they are waited for like all others, which would take two thirds of the time.</summary>
    private static readonly double unseen = wanted is "" or "once" ? 0.2 : 1;

    private static readonly List<Window> shown = [];
    private static readonly HashSet<Type> drawn = [];

    public static AppBuilder BuildAvaloniaApp()
    {
        MemoryCleaner.KeepMemory();
        PictureView.Sharpness = unseen;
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
        shown.Add(window);
        return window;
    }

    /// <summary>What is still being drawn needs the toolkit that its test ran with: it would never be done, and all others wait for it.</summary>
    public static void Leave()
    {
        if (shown.Count == 0)
            return;
        foreach (var window in shown)
            window.Close();
        shown.Clear();
        PictureStore.Settle();
    }

    public static void Open(this Window window)
    {
        Curtain.Hang(window);
        window.SetRenderScaling(Density);
        window.Show();
        Dispatcher.UIThread.RunJobs();
    }

    /// <summary>Somebody will look at what the tests leave in artifacts.</summary>
    public static bool HasViewer => wanted != "";

    /// <summary>Waits until all that can be seen is there. With PICTURES it is kept in artifacts/screens; PICTURES=once keeps each page once.</summary>
    public static void Save(this Window window, string name)
    {
        if (window.IsLookedAt())
            window.Draw(name);
        else
            window.PassOver(name);
    }

    /// <summary>Waits as if for a picture. One that was kept earlier goes: it would be taken for what is seen today.</summary>
    public static void PassOver(this Window window, string name)
    {
        Motion.Settle(window);
        if (!HasViewer)
            File.Delete(FileOf(name));
    }

    public static bool IsLookedAt(this Window window) => HasViewer && (wanted != "once" || window is not MainWindow || window.GetVisualDescendants()
        .OfType<Slot>().Count(page => page is { IsEffectivelyVisible: true, Model: { } model } && drawn.Add(model.GetType())) > 0);

    /// <summary>Keeps it in any case.</summary>
    /// <returns>The file.</returns>
    public static string Draw(this Window window, string name)
    {
        PictureView.Sharpness = 1;
        // Another density and back: what the window has kept of itself while nobody looked is drawn anew.
        window.SetRenderScaling(1);
        window.SetRenderScaling(Density);
        Motion.Settle(window);
        Curtain.Lift(window);
        PictureView.Sharpness = unseen;
        var path = FileOf(name);
        using var frame = window.GetLastRenderedFrame() ?? throw new InvalidOperationException("nothing was drawn");
        frame.Save(path, new PngBitmapEncoderOptions { CompressionLevel = CompressionLevel.Fastest });
        return path;
    }

    private static string FileOf(string name) => Path.Combine(Directory.CreateDirectory(Path.Combine(Root, "artifacts/screens")).FullName, name + ".png");

    public static string Root { get; } = FindRoot(new DirectoryInfo(AppContext.BaseDirectory));

    private static string FindRoot(DirectoryInfo? folder) => folder is null ? "."
        : File.Exists(Path.Combine(folder.FullName, "Backline.slnx")) ? folder.FullName : FindRoot(folder.Parent);
}
