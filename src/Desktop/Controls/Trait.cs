/*
 * Carries a glyph, a word and a hue as styled properties for a control template to show.
 */
namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls.Primitives;
using Avalonia.Media;

/// <summary>A small coloured word, such as a song's trait.</summary>
public class Trait : TemplatedControl
{
    public static readonly StyledProperty<string?> GlyphProperty = AvaloniaProperty.Register<Trait, string?>(nameof(Glyph));
    public static readonly StyledProperty<string?> TextProperty = AvaloniaProperty.Register<Trait, string?>(nameof(Text));
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<Trait, IBrush?>(nameof(Hue));

    /// <summary>
    /// Bindings and styles set the property without passing through these setters, so a reaction to
    /// a change belongs in OnPropertyChanged.
    /// </summary>
    public string? Glyph { get => GetValue(GlyphProperty); set => SetValue(GlyphProperty, value); }
    public string? Text { get => GetValue(TextProperty); set => SetValue(TextProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
}
