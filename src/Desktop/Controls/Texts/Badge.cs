/*
 * Holds a number as a styled property, for bindings to set and a control template to show.
 */
using Avalonia;
using Avalonia.Controls.Primitives;

namespace KEL.Desktop;

/// <summary>How many are waiting; nothing at 0.</summary>
public class Badge : TemplatedControl
{
    public static readonly StyledProperty<int> CountProperty = AvaloniaProperty.Register<Badge, int>(nameof(Count));

    public int Count { get => GetValue(CountProperty); set => SetValue(CountProperty, value); }
}
