/*
 * Holds a glyph, a hue, a text and a Close command as styled properties, so that the control's
 * template can bind to them; it has no logic and no drawing of its own.
 */
using System.Windows.Input;
using Avalonia;
using Avalonia.Controls.Primitives;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A short message at the top of the window.</summary>
public class ToastCard : TemplatedControl
{
    public static readonly StyledProperty<string?> GlyphProperty = AvaloniaProperty.Register<ToastCard, string?>(nameof(Glyph));
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<ToastCard, IBrush?>(nameof(Hue));
    public static readonly StyledProperty<string?> TextProperty = AvaloniaProperty.Register<ToastCard, string?>(nameof(Text));
    /// <summary>
    /// Nothing in this class runs the command, so the template has to bind it to something that can
    /// be pressed.
    /// </summary>
    public static readonly StyledProperty<ICommand?> CloseProperty = AvaloniaProperty.Register<ToastCard, ICommand?>(nameof(Close));

    public string? Glyph { get => GetValue(GlyphProperty); set => SetValue(GlyphProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public string? Text { get => GetValue(TextProperty); set => SetValue(TextProperty, value); }
    public ICommand? Close { get => GetValue(CloseProperty); set => SetValue(CloseProperty, value); }
}
