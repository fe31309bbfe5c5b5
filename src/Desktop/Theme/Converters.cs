namespace KEL.Desktop;

using Avalonia;
using Avalonia.Data.Converters;
using Avalonia.Media;

/// <summary>Small value converters that the theme and the views share.</summary>
public static class Converters
{
    /// <summary>The corner of the focus ring, which lies 4 outside its control.</summary>
    public static readonly IValueConverter Ring = new FuncValueConverter<CornerRadius, CornerRadius>(
        corner => new CornerRadius(corner.TopLeft + 4));

    public static readonly IValueConverter Upper = new FuncValueConverter<object?, object?>(
        value => value is string text ? text.ToUpperInvariant() : value);

    /// <summary>A colour as the ground under its own text or glyph.</summary>
    public static readonly IValueConverter Tint = new FuncValueConverter<IBrush?, double, IBrush?>(
        (brush, opacity) => brush is ISolidColorBrush solid ? new SolidColorBrush(solid.Color, opacity) : brush);

    public static readonly IValueConverter Any = new FuncValueConverter<object?, bool>(
        value => value is not (null or "" or 0 or false));

    public static readonly IValueConverter None = new FuncValueConverter<object?, bool>(
        value => value is null or "" or 0 or false);
}
