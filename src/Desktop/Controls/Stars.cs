/*
 * Builds a fixed row of five star icons once, then only recolours them when Value changes.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Layout;

namespace KEL.Desktop;

/// <summary>A rating in whole stars.</summary>
public class Stars : StackPanel
{
    /// <summary>
    /// Starts at -1 so that a first rating of 0 still counts as a change and colours the stars.
    /// </summary>
    public static readonly StyledProperty<int> ValueProperty = AvaloniaProperty.Register<Stars, int>(nameof(Value), -1);

    private const int Most = 5;

    public Stars()
    {
        (Orientation, Spacing) = (Orientation.Horizontal, 2);
        for (var i = 0; i < Most; i++)
            Children.Add(new Icon { Text = "star", FontSize = 14 });
    }

    public int Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != ValueProperty)
            return;
        // A value of 3 lights indexes 0 to 2; above 5 lights all, 0 or less none.
        for (var i = 0; i < Most; i++)
            ((Icon)Children[i]).Foreground = Look.Brush(i < Value ? "Creativity" : "Line");
    }
}
