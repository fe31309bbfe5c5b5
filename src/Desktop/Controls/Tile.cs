namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls.Primitives;
using Avalonia.Media;

/// <summary>An icon on its colour.</summary>
public class Tile : TemplatedControl
{
    public static readonly StyledProperty<string?> GlyphProperty = AvaloniaProperty.Register<Tile, string?>(nameof(Glyph));
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<Tile, IBrush?>(nameof(Hue));
    public static readonly StyledProperty<double> SizeProperty = AvaloniaProperty.Register<Tile, double>(nameof(Size), 44);

    public string? Glyph { get => GetValue(GlyphProperty); set => SetValue(GlyphProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public double Size { get => GetValue(SizeProperty); set => SetValue(SizeProperty, value); }
}
