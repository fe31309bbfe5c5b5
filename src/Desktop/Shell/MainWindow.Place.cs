using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Platform;
using Avalonia.Threading;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Where the window stands and how large it is: as the player left it.</summary>
public sealed partial class MainWindow
{
    private const string Remembered = "Window";
    private const double MostHeight = 1000, LeastHeight = 800, OfScreen = 0.82;

    private WindowState before;
    private PixelPoint corner;
    private Size size;

    /// <summary>The first shape: a desktop's, whatever the screen.</summary>
    internal static Size FirstSize(Size free)
    {
        var height = Math.Max(Math.Min(free.Height * OfScreen, MostHeight), LeastHeight);
        return new(Math.Min(height * 1.6, free.Width), Math.Min(height, free.Height));
    }

    /// <summary>The place that is nearest to where it was, on a screen that may be smaller now.</summary>
    internal static (PixelPoint Corner, Size Size) Fit(PixelPoint corner, Size size, PixelRect free, double scaling)
    {
        var fitting = new Size(Math.Min(size.Width, free.Width / scaling), Math.Min(size.Height, free.Height / scaling));
        return (new(Math.Clamp(corner.X, free.X, free.Right - (int)(fitting.Width * scaling)),
            Math.Clamp(corner.Y, free.Y, free.Bottom - (int)(fitting.Height * scaling))), fitting);
    }

    /// <summary>Before it is shown.</summary>
    private void Place()
    {
        if (Kept() is [var x, var y, > 0 and var width, > 0 and var height, var state]
            && Screens.ScreenFromPoint(new PixelPoint(x + width / 2, y + height / 2)) is { } kept)
        {
            KeepWithin(kept);
            WindowStartupLocation = WindowStartupLocation.Manual;
            (Position, (Width, Height)) = Fit(new PixelPoint(x, y), new Size(width, height), kept.WorkingArea, kept.Scaling);
            WindowState = (WindowState)state is WindowState.FullScreen or WindowState.Maximized ? (WindowState)state : WindowState.Normal;
        }
        else if ((Screens.Primary ?? Screens.All.FirstOrDefault()) is { } screen)
        {
            KeepWithin(screen);
            WindowStartupLocation = WindowStartupLocation.CenterScreen;
            (Width, Height) = FirstSize(screen.WorkingArea.Size.ToSize(screen.Scaling));
        }
        Opened += (_, _) => MakeRoomForFrame();
        PositionChanged += (_, _) => Follow();
        PositionChanged += (_, _) => KeepWithinScreen();
        SizeChanged += (_, _) => Follow();
        Screens.Changed += (_, _) => BringBack();
    }

    /// <summary>Where the system draws everything twice as large, a screen may be lower than the window otherwise gets.</summary>
    private void KeepWithin(Screen screen, double frame = 0) => MinHeight = Math.Clamp(screen.WorkingArea.Height / screen.Scaling - frame, 0, Column.Lowest);

    /// <summary>Another screen may be lower than the one where the window was.</summary>
    private void KeepWithinScreen()
    {
        if (WindowState == WindowState.Normal && Screens.ScreenFromWindow(this) is { } screen)
            KeepWithin(screen, FrameSize is { } whole ? whole.Height - ClientSize.Height : 0);
    }

    /// <summary>How much the system draws around the window is known only when it stands, on X11 when it has been put there.</summary>
    private void MakeRoomForFrame()
    {
        if (FrameSize is null)
            PositionChanged += MakeRoomOnce;
        if (WindowState != WindowState.Normal || FrameSize is not { } whole || Screens.ScreenFromWindow(this) is not { } screen)
            return;
        KeepWithin(screen, whole.Height - ClientSize.Height);
        var (corner, fitting) = Fit(Position, whole, screen.WorkingArea, screen.Scaling);
        if (fitting != whole)
            (Width, Height) = (Width - whole.Width + fitting.Width, Height - whole.Height + fitting.Height);
        if (corner != Position)
            Position = corner;
    }

    private void MakeRoomOnce(object? sender, PixelPointEventArgs e)
    {
        if (FrameSize is null)
            return;
        PositionChanged -= MakeRoomOnce;
        Dispatcher.UIThread.Post(MakeRoomForFrame);
    }

    private static int[] Kept() =>
        [.. Prefs.Text(Remembered).Split(' ').Select(part => int.TryParse(part, out var number) ? number : 0)];

    /// <summary>Full screen has a size of its own, which may be told before the state.</summary>
    private void Follow() => Dispatcher.UIThread.Post(() =>
    {
        if (WindowState == WindowState.Normal)
            (corner, size) = (Position, ClientSize);
    }, DispatcherPriority.Background);

    private void Remember()
    {
        if (size == default)
            return;
        Prefs.Set(Remembered, $"{corner.X} {corner.Y} {size.Width:0} {size.Height:0} {(int)WindowState}");
        Prefs.Save();
    }

    /// <summary>F11 and Alt+Enter.</summary>
    private void SwitchFullScreen(object? sender, KeyEventArgs e)
    {
        if (e.Key != Key.F11 && (e.Key, e.KeyModifiers) != (Key.Enter, KeyModifiers.Alt))
            return;
        e.Handled = true;
        (before, WindowState) = WindowState == WindowState.FullScreen ? (before, before) : (WindowState, WindowState.FullScreen);
        BringBack();
    }

    /// <summary>From full screen a window goes back to where it stood, also when that screen is gone.</summary>
    private void BringBack() => Dispatcher.UIThread.Post(() =>
    {
        var middle = PixelSize.FromSize(ClientSize / 2, RenderScaling);
        var isInSight = Screens.ScreenFromPoint(Position + new PixelVector(middle.Width, middle.Height)) is not null;
        if (isInSight || WindowState != WindowState.Normal || Screens.Primary is not { } screen)
            return;
        KeepWithin(screen);
        (Position, (Width, Height)) = Fit(Position, ClientSize, screen.WorkingArea, screen.Scaling);
    }, DispatcherPriority.Background);
}
