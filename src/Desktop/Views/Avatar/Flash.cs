/*
 * Covers its bounds in white that fades within Lasts seconds, begun when IsTaking goes back to
 * false.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>The lamps go off as soon as the picture is taken: never in it.</summary>
public sealed class Flash : Moving
{
    public static readonly StyledProperty<bool> IsTakingProperty = AvaloniaProperty.Register<Flash, bool>(nameof(IsTaking));

    public bool IsTaking { get => GetValue(IsTakingProperty); set => SetValue(IsTakingProperty, value); }

    protected override double Lasts => 0.4;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // A change to true begins nothing, so the white waits until the taking is over.
        if (change.Property == IsTakingProperty && !IsTaking)
            Begin();
    }

    protected override void Draw(DrawingContext context, double seconds)
    {
        // Opacity is 0.9 where Ease gives 0 and nothing where it gives 1.
        if (seconds < Lasts)
            context.FillRectangle(new ImmutableSolidColorBrush(Colors.White, 0.9 * (1 - Ease(seconds, 0, Lasts))), new Rect(Bounds.Size));
    }
}
