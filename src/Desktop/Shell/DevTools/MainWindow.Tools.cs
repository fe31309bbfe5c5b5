using Avalonia.Input;
using Avalonia.Interactivity;
using KEL.Art;
using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>F1 and F12, which a release doesn't know.</summary>
public sealed partial class MainWindow
{
    partial void HearDevelopers()
    {
        Machine.Letterer = Write;
        if (device.IsDebugBuild)
            AddHandler(KeyDownEvent, ShowTools, RoutingStrategies.Tunnel);
    }

    /// <summary>Those who make the game have a menu of their own, and a page that makes pictures of it.</summary>
    private static void ShowTools(object? sender, KeyEventArgs e)
    {
        if (e.Key is not (Key.F1 or Key.F12))
            return;
        e.Handled = true;
        Loop.Call(e.Key == Key.F1 ? XamlViewMenu.ToggleMenu : ScreenshotDesignerViewModel.Toggle);
    }

    private static Picture Write(Lettering line, int width, int height)
    {
        var colour = new SKColorF(line.Colour.R, line.Colour.G, line.Colour.B, line.Colour.A);
        using var drawn = Headline.Draw(line.Text, line.Size, (SKColor)colour, line.IsItalic, line.Glows, line.Outline, width, height);
        return new Picture(width, height, drawn.Bytes);
    }
}
