using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>
/// A part of a screen whose view is a file of its own, found by the name of what it shows, or named where several screens share it.
/// Its view is made when it is first seen.
/// </summary>
public class Part : Decorator
{
    public static readonly StyledProperty<object?> OfProperty = AvaloniaProperty.Register<Part, object?>(nameof(Of));

    public object? Of { get => GetValue(OfProperty); set => SetValue(OfProperty, value); }

    /// <summary>The file's name, where what is shown doesn't tell it.</summary>
    public string? View { get; set; }

    /// <summary>Only what is seen is asked for.</summary>
    public override void ApplyTemplate()
    {
        base.ApplyTemplate();
        if (Child is null && Of is { } shown)
            Child = View is null ? ViewFinder.For(shown) : ViewFinder.Named(View, shown);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == OfProperty)
        {
            Child = null;
            InvalidateMeasure();
        }
    }
}
