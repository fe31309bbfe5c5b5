namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

/// <summary>The theme's tokens for controls that draw themselves.</summary>
public static class Look
{
    public static FontFamily IconFont => Font("IconFont");

    public static FontFamily Font(string token) => (FontFamily)Application.Current!.FindResource(token)!;

    public static IBrush Brush(string token) => (IBrush)Application.Current!.FindResource(token)!;

    public static Color Color(string token) => ((ISolidColorBrush)Brush(token)).Color;
}
