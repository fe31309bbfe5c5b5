/*
 * Carries a glyph, a word, a hue and two flags as styled properties. It neither draws nor reacts
 * to them itself; its look is up to a control template.
 */
using Avalonia;
using Avalonia.Controls.Primitives;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A small coloured word, such as a song's trait.</summary>
public class Trait : TemplatedControl
{
    public static readonly StyledProperty<string?> GlyphProperty = AvaloniaProperty.Register<Trait, string?>(nameof(Glyph));
    public static readonly StyledProperty<string?> TextProperty = AvaloniaProperty.Register<Trait, string?>(nameof(Text));
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<Trait, IBrush?>(nameof(Hue));

    /// <summary>Its glyph stands on a medal of its own.</summary>
    public static readonly StyledProperty<bool> HasBadgeProperty = AvaloniaProperty.Register<Trait, bool>(nameof(HasBadge));
    /// <summary>
    /// AddOwner takes over the property that TraitBadge registered instead of making a second one,
    /// so both controls share one property and its default, false. A change to that registration
    /// therefore reaches this class as well.
    /// </summary>
    public static readonly StyledProperty<bool> IsRareProperty = TraitBadge.IsRareProperty.AddOwner<Trait>();

    public string? Glyph { get => GetValue(GlyphProperty); set => SetValue(GlyphProperty, value); }
    public string? Text { get => GetValue(TextProperty); set => SetValue(TextProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public bool HasBadge { get => GetValue(HasBadgeProperty); set => SetValue(HasBadgeProperty, value); }
    public bool IsRare { get => GetValue(IsRareProperty); set => SetValue(IsRareProperty, value); }
}
