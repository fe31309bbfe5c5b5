namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;

/// <summary>A part of a screen whose view is a file of its own, found by the name of what it shows, or named where several screens share it.</summary>
public class Part : Decorator
{
    public static readonly StyledProperty<object?> OfProperty = AvaloniaProperty.Register<Part, object?>(nameof(Of));

    public object? Of { get => GetValue(OfProperty); set => SetValue(OfProperty, value); }

    /// <summary>The file's name; to be written before <see cref="Of"/>.</summary>
    public string? View { get; set; }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == OfProperty)
            Child = change.NewValue is not { } shown ? null : View is null ? ViewFinder.For(shown) : ViewFinder.Named(View, shown);
    }
}
