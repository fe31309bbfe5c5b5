using Avalonia;
using Avalonia.Controls.Primitives;

namespace KEL.Desktop;

/// <summary>A figure over the small word that says what it counts; several stand side by side.</summary>
public class Fact : TemplatedControl
{
    public static readonly StyledProperty<object?> ValueProperty = AvaloniaProperty.Register<Fact, object?>(nameof(Value));
    public static readonly StyledProperty<string?> LabelProperty = AvaloniaProperty.Register<Fact, string?>(nameof(Label));

    /// <summary>"N/A", "None" and nothing at all are a dash.</summary>
    public object? Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }
    public string? Label { get => GetValue(LabelProperty); set => SetValue(LabelProperty, value); }
}
