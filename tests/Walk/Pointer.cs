/*
 * Drives the real window with outside tools: xdotool for clicks and typing, import for pictures.
 * Whatever has to wait goes through Step, which keeps the window's thread working; Run and Draw
 * loop over it until the tool or the compositor is done.
 */
using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Rendering.Composition;
using Avalonia.Threading;

namespace KEL.Desktop.Tests;

/// <summary>Moves the display's own pointer and types on its keyboard; the game lives on between the presses.</summary>
internal sealed class Pointer : Hand
{
    private static readonly TimeSpan moment = TimeSpan.FromMilliseconds(30);

    public Pointer(MainWindow window)
    {
        Window = window;
        Begin();
    }

    public override MainWindow Window { get; }

    /// <summary>
    /// The picture is taken from the display, so the last changes must have been rendered there
    /// first; otherwise import would catch an older frame.
    /// </summary>
    public override void Draw(string name)
    {
        PictureStore.Settle();
        Rest();
        var drawn = ElementComposition.GetElementVisual(Window)!.Compositor.RequestCompositionBatchCommitAsync().Rendered;
        while (!drawn.IsCompleted)
            Step();
        Run("import", "-window", Window.TryGetPlatformHandle()!.Handle.ToString(),
            Path.Combine(Directory.CreateDirectory("artifacts/screens").FullName, name + ".png"));
    }

    protected override void Step(bool isSeen = true)
    {
        // A nested frame handles timers, input and drawing for 30 milliseconds and then returns
        // here. Sleeping instead would freeze the very window that is being tested.
        var frame = new DispatcherFrame();
        DispatcherTimer.RunOnce(() => frame.Continue = false, moment);
        Dispatcher.UIThread.PushFrame(frame);
    }

    protected override void Click(Point place)
    {
        var (on, corner) = (Window.PointToScreen(place), Window.PointToScreen(new Point(1, 1)));  // without the pointer over it the window hears no keys
        // The short sleeps keep move, press and release apart as separate events.
        Run("xdotool", "mousemove", $"{on.X}", $"{on.Y}", "sleep", "0.05", "mousedown", "1", "sleep",
            "0.05", "mouseup", "1", "sleep", "0.05", "mousemove", $"{corner.X}", $"{corner.Y}");
    }

    protected override void Write(string text) => Run("xdotool", "type", "--delay", "20", text);

    /// <summary>The window answers while the tool works.</summary>
    private void Run(string tool, params string[] arguments)
    {
        using var process = Process.Start(tool, arguments);
        while (!process.HasExited)
            Step();
    }
}
