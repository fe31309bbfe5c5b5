/*
 * Turns a model into a view: setting Model asks ViewFinder for the matching control, makes it the
 * child and, on screen, plays the shared entrance on it.
 */
namespace KEL.Desktop;

using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Styling;

/// <summary>Shows the view of whatever object it holds; a new one comes in with a short movement.</summary>
public class Slot : Decorator
{
    /// <summary>
    /// The view fades in while it rises 14 units to its place, fast at first and slower towards the
    /// end.
    /// </summary>
    private static readonly Animation Entrance = new()
    {
        Duration = TimeSpan.FromMilliseconds(200),
        Easing = new CubicEaseOut(),
        Children =
        {
            new KeyFrame { Cue = new Cue(0), Setters = { new Setter(OpacityProperty, 0.0), new Setter(TranslateTransform.YProperty, 14.0) } },
            new KeyFrame { Cue = new Cue(1), Setters = { new Setter(OpacityProperty, 1.0), new Setter(TranslateTransform.YProperty, 0.0) } },
        },
    };

    public static readonly StyledProperty<object?> ModelProperty = AvaloniaProperty.Register<Slot, object?>(nameof(Model));

    public object? Model { get => GetValue(ModelProperty); set => SetValue(ModelProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != ModelProperty)
            return;
        // Null empties the slot.
        Child = change.NewValue is null ? null : ViewFinder.For(change.NewValue);
        // A slot not yet in a window takes its view without movement. The animation is not
        // awaited, so the property change returns at once.
        if (Child is { } view && TopLevel.GetTopLevel(this) is not null)
            _ = Entrance.RunAsync(view);
    }
}
