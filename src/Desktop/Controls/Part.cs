namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;

/// <summary>A part of a screen whose view is a file of its own, found by the name of what it shows.</summary>
public class Part : Decorator
{
    public static readonly StyledProperty<object?> OfProperty = AvaloniaProperty.Register<Part, object?>(nameof(Of));

    public object? Of { get => GetValue(OfProperty); set => SetValue(OfProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == OfProperty)
            Child = change.NewValue is null ? null : ViewFinder.For(change.NewValue);
    }
}
