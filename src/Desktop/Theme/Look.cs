using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>The theme's tokens for controls that draw themselves.</summary>
public static class Look
{
    public static FontFamily IconFont => Font("IconFont");

    public static FontFamily Font(string token) => (FontFamily)Application.Current!.FindResource(token)!;

    public static IBrush Brush(string token) => (IBrush)Application.Current!.FindResource(token)!;

    public static Color Color(string token) => ((ISolidColorBrush)Brush(token)).Color;

    /// <param name="part">0 for the first colour, 1 for the second.</param>
    public static Color Mix(Color from, Color to, double part) => Avalonia.Media.Color.FromRgb(
        (byte)(from.R + (to.R - from.R) * part), (byte)(from.G + (to.G - from.G) * part), (byte)(from.B + (to.B - from.B) * part));
}
