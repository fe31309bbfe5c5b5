namespace KEL.Desktop;

using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Threading;
using KEL.Engine;

/// <summary>Where the window stands and how large it is: as the player left it.</summary>
public sealed partial class MainWindow
{
    private const string Remembered = "Window";
    private const double MostHeight = 1000, LeastWidth = 1000, LeastHeight = 640, OfScreen = 0.82;

    private WindowState before;
    private PixelPoint corner;
    private Size size;

    /// <summary>The first shape: a desktop's, whatever the screen.</summary>
    internal static Size FirstSize(Size free)
    {
        var height = Math.Max(Math.Min(free.Height * OfScreen, MostHeight), LeastHeight);
        return new(Math.Min(Math.Max(height * 1.6, LeastWidth), free.Width), Math.Min(height, free.Height));
    }

    /// <summary>Before it is shown.</summary>
    private void Place()
    {
        if (Kept() is [var x, var y, > 0 and var width, > 0 and var height, var state] && Screens.ScreenFromPoint(new PixelPoint(x + width / 2, y + height / 2)) is { } kept)
        {
            WindowStartupLocation = WindowStartupLocation.Manual;
            var free = kept.WorkingArea;
            (Width, Height) = (Math.Min(width, free.Width / kept.Scaling), Math.Min(height, free.Height / kept.Scaling));
            Position = new PixelPoint(Math.Clamp(x, free.X, free.Right - (int)(Width * kept.Scaling)), Math.Clamp(y, free.Y, free.Bottom - (int)(Height * kept.Scaling)));
            WindowState = (WindowState)state is WindowState.FullScreen or WindowState.Maximized ? (WindowState)state : WindowState.Normal;
        }
        else if ((Screens.Primary ?? Screens.All.FirstOrDefault()) is { } screen)
        {
            WindowStartupLocation = WindowStartupLocation.CenterScreen;
            (Width, Height) = FirstSize(screen.WorkingArea.Size.ToSize(screen.Scaling));
        }
        PositionChanged += (_, _) => Follow();
        SizeChanged += (_, _) => Follow();
    }

    private static int[] Kept() => [.. Prefs.Text(Remembered).Split(' ').Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : 0)];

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
        Prefs.Set(Remembered, string.Create(CultureInfo.InvariantCulture, $"{corner.X} {corner.Y} {size.Width:0} {size.Height:0} {(int)WindowState}"));
        Prefs.Save();
    }

    /// <summary>F11 and Alt+Enter.</summary>
    private void SwitchFullScreen(object? sender, KeyEventArgs e)
    {
        if (e.Key != Key.F11 && (e.Key, e.KeyModifiers) != (Key.Enter, KeyModifiers.Alt))
            return;
        e.Handled = true;
        (before, WindowState) = WindowState == WindowState.FullScreen ? (before, before) : (WindowState, WindowState.FullScreen);
    }
}
