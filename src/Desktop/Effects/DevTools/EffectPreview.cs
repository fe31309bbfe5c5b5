/*
 * Creates the effect control whose class is named Of plus "Effect" and keeps it as the only child.
 * When Of or the bounds change, the places and lengths that depend on the size are set again, by
 * property name, since the effects differ in what they have.
 */
using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>Lays the effect of a name over what is below, with its middle in the middle.</summary>
public sealed class EffectPreview : Decorator
{
    public static readonly StyledProperty<string?> OfProperty = AvaloniaProperty.Register<EffectPreview, string?>(nameof(Of));

    public string? Of { get => GetValue(OfProperty); set => SetValue(OfProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // An unknown name gives no type and so an empty preview, not an error.
        if (change.Property == OfProperty)
            Child = Type.GetType($"{typeof(ShaderEffect).Namespace}.{Of}Effect") is { } type ? (Control)Activator.CreateInstance(type)! : null;
        if (Child is { } effect && (change.Property == OfProperty || change.Property == BoundsProperty))
        {
            Set(effect, "CenterX", Bounds.Width / 2);
            Set(effect, "CenterY", Bounds.Height / 2);
            if (effect is VignetteEffect or CRTScanlinesEffect)
                Set(effect, "Radius", Bounds.Width / 2);
            if (effect is GlassBlurGradientEffect)
                Set(effect, "MaskEnd", Bounds.Height);
        }
    }

    private static void Set(Control effect, string name, double value)
    {
        // Effects without the property are passed over. The cast matters: the properties are
        // floats, and a boxed double would not be accepted.
        if (AvaloniaPropertyRegistry.Instance.FindRegistered(effect, name) is { } property)
            effect.SetValue(property, (float)value);
    }
}
