/*
 * Lays the child out at its natural size and enlarges or shrinks it with a render transform.
 * Measuring must come first, since arranging takes the child's desired size from it.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>Draws its child as large as there is room, whatever size it was made for. Unlike a Viewbox it lets go of its view when the screen closes.</summary>
public class Scaled : Decorator
{
    public static readonly StyledProperty<Stretch> StretchProperty = AvaloniaProperty.Register<Scaled, Stretch>(nameof(Stretch), Stretch.Uniform);
    public static readonly StyledProperty<StretchDirection> StretchDirectionProperty =
        AvaloniaProperty.Register<Scaled, StretchDirection>(nameof(StretchDirection), StretchDirection.Both);

    static Scaled() => AffectsMeasure<Scaled>(StretchProperty, StretchDirectionProperty);

    public Stretch Stretch { get => GetValue(StretchProperty); set => SetValue(StretchProperty, value); }
    public StretchDirection StretchDirection { get => GetValue(StretchDirectionProperty); set => SetValue(StretchDirectionProperty, value); }

    private Size Own => Child?.DesiredSize ?? default;

    protected override Size MeasureOverride(Size room)
    {
        // Endless room makes the child report its natural size instead of squeezing itself into
        // the room.
        Child?.Measure(Size.Infinity);
        return Stretch.CalculateSize(room, Own, StretchDirection);
    }

    protected override Size ArrangeOverride(Size size)
    {
        if (Child is null)
            return size;
        var scale = Stretch.CalculateScaling(size, Own, StretchDirection);
        Child.RenderTransformOrigin = RelativePoint.TopLeft;
        Child.RenderTransform = new ScaleTransform(scale.X, scale.Y);
        // The child gets its unscaled size, as the transform does the rest: 100 by 50 in a room of
        // 300 by 300 is drawn, with Uniform, at 300 by 150.
        Child.Arrange(new Rect(Own));
        return Own * scale;
    }
}
